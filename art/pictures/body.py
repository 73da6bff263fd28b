"""Arms, legs and trunk of a figure. Feet stand at y = 0, the shoulders are 78 units higher."""
import math

from brush import joint, limb, place, shape, solid, stroke
from palette import INK, blend

UPPER, LOWER = 16.5, 15.5                      # length of the arm's two pieces


SOLE = 'M-2.7 -2.6C-4.8 .6 -5 4.2 -3 4.6L1.2 4.6Q4.6 2.6 7.6 4L12.6 4.6Q15 4.5 14.2 2.8Q12.6 .8 8.6 -.2Q4.4 -1.6 2.7 -4Z'


def joined(parts, end, at, turn, skin, marks=''):
    """Pieces of a limb and its hand or foot under one outline."""
    dark = f'fill="{INK}" stroke="{INK}" stroke-width="2"'
    outline = ''.join(f'<path d="{d}" {dark}/>' for d in parts)
    outline += place(f'<path d="{end}" {dark} stroke-linejoin="round"/>', *at, turn=turn)
    fill = ''.join(f'<path d="{d}" fill="{skin}"/>' for d in parts)
    return outline + fill + place(f'<path d="{end}" fill="{skin}"/>{marks}', *at, turn=turn)


def leg(hip, knee, ankle, turn, skin, slim):
    k = .88 if slim else 1
    parts = [limb(hip, knee, 6.2 * k, 3.9 * k, .3), limb(knee, ankle, 3.8 * k, 2.5 * k, .55 * k)]
    crease = f'M{knee[0] + 1.2:.1f} {knee[1] + 2.4:.1f}q1.4 1.8 .4 4'
    shin = stroke(crease, blend(skin, INK, .45), .7) if knee[1] < -20 else ''
    toe = place(stroke('M10.8 4Q10.2 2.6 11.6 1.8', INK, .55), *ankle, turn=turn)
    return joined(parts, SOLE, ankle, turn, skin) + shin + toe


def angle(a, b):
    return math.degrees(math.atan2(b[1] - a[1], b[0] - a[0]))


def hand(grip, thumb_up):
    """A closed fist or an open hand that points to the right, and its fingers."""
    if grip:
        return ('M-1.8 -1.8Q2.6 -3.6 4.8 -2.2Q6 0 4.8 2.4Q2.4 3.6 -1.8 1.8Z',
                stroke('M3 -2.4Q4 -1.6 3 -.8M3 -.6Q4 .2 3 1M3 1Q3.8 1.6 3 2.4', INK, .5))
    s = -1 if thumb_up else 1
    return (f'M-1.8 {-1.8 * s}Q2 {-2.6 * s} 9.6 {-s}Q10.6 0 9 {.8 * s}Q6 {1.8 * s} 4.4 {1.8 * s}'
            f'L5.8 {3.9 * s}Q5 {4.9 * s} 3.8 {4.1 * s}Q1 {2.8 * s} -1.8 {1.8 * s}Z', stroke(f'M5.6 {.2 * s}L9.4 {-.2 * s}', INK, .45))


def arm(shoulder, wrist, bend, skin, grip, slim=False, bracelets=None):
    """The arm, and where its elbow and wrist have come to lie."""
    elbow, wrist = joint(shoulder, wrist, UPPER, LOWER, bend)
    k = .84 if slim else 1
    parts = [limb(shoulder, elbow, 3.7 * k, 2.7 * k, .25 * k), limb(elbow, wrist, 2.7 * k, 1.9 * k, .3 * k)]
    palm, fingers = hand(grip, wrist[1] < shoulder[1] + 12)
    o = joined(parts, palm, wrist, angle(elbow, wrist), skin, fingers)
    if bracelets:
        for share, a, b, r in ((.82, elbow, wrist, 2.2 * k), (.45, shoulder, elbow, 3.3 * k)):
            band = shape(f'M-1.3 {-r}H1.3V{r}H-1.3Z', bracelets, .6)
            o += place(band, a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share, turn=angle(a, b))
    return o, elbow, wrist


def torso(skin, slim):
    if slim:
        d = 'M-3.6 -84C-8 -83.4 -13.4 -82.4 -14.8 -79C-13 -72 -8.4 -66 -6 -57L-7 -48H7.4L6.4 -57C7.4 -62 12.6 -66 11.8 -71C12.4 -75 15 -76 14.8 -79C13.4 -82.4 8 -83.4 3.6 -84Z'
        return solid(d, skin)
    d = 'M-4 -84C-9 -83.6 -14.6 -82.6 -15.8 -78.6C-14.6 -72 -10 -66 -7.6 -57L-8 -48H8.4L7.6 -57C8.6 -63 13 -69 14 -74C15.4 -76 16 -77 15.8 -78.6C14.6 -82.6 9 -83.6 4 -84Z'
    crease = blend(skin, INK, .45)
    return solid(d, skin) + stroke('M4.4 -59.6q.9 .8 0 1.6', crease, .9) + stroke('M11.6 -70.4Q8.6 -67.6 4 -68.6', crease, .7)
