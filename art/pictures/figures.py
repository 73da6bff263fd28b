"""A person in one of the poses of the reliefs: head and legs from the side, shoulders and eye from the front.

The neck of a standing person is at (0, -80). Workers get their heads put on there by the game, so it stays.
"""
import heads
import tools
from brush import joint, limb, place, rod, rotate, shape, solid, stroke
from palette import COLOURS as C, INK, blend
from people import PEOPLE

NECK, PIVOT = (0, -80), (0, -52)
SHOULDERS = (-12.2, -78.5), (12.2, -78.5)
UPPER, LOWER = 16.5, 15.5
TILT = {'bend': 28, 'lean': 14, 'run': 8}
DROP = {'kneel': 22, 'squat': 36, 'sit': 16}

# hip, knee, ankle, turn of the foot; the far leg first
LEGS = {
    'stand': (((-1.6, -50), (-7.4, -27), (-13, -4.6), 0), ((2.6, -50), (8.4, -27.4), (11, -4.6), 0)),
    'stride': (((-1.6, -50), (-11, -28), (-21, -5.2), 8), ((2.6, -50), (14, -29.5), (15.5, -4.6), 0)),
    'run': (((-1.6, -50), (-7, -28), (-27, -18), 62), ((2.6, -50), (19, -35), (17, -9), -12)),
    'bend': (((-1.6, -50), (-8, -27), (-13, -4.6), 0), ((2.6, -50), (10, -28), (9, -4.6), 0)),
    'lean': (((-1.6, -50), (-14, -30), (-29, -7), 18), ((2.6, -50), (15, -33), (10, -4.6), 0)),
    'kneel': (((-1.6, -28), (3, -5), (-17, -12.6), 80), ((2.6, -28), (23, -26), (19, -4.6), 0)),
    'sit': (((-1.6, -34), (17, -32.5), (16, -4.6), 0), ((2.6, -34), (21.5, -32.5), (21, -4.6), 0)),
    'squat': (((-1.6, -14), (20, -6.5), (-3, -3.4), 4), ((2.6, -14), (-20, -6.5), (4, -3.4), 180)),
}

# far hand with its elbow side, near hand with its elbow side, legs, what is held when nothing is said
POSE = {
    'walk': ((-15, -47), -1, (15, -47), -1, 'stand', ''),
    'stand': ((-15, -47), -1, (27, -72), 1, 'stand', 'staff'),
    'speak': ((-15, -47), -1, (33, -93), 1, 'stand', ''),
    'offer': ((31, -70), 1, (36, -78), 1, 'stand', 'bowl'),
    'praise': ((22, -99), 1, (33, -95), 1, 'stand', ''),
    'carry': ((-8, -106), -1, (10, -106), 1, 'stand', 'amphora'),
    'spear': ((-19, -93), -1, (27, -68), 1, 'stride', 'spear'),
    'bow': ((-8, -84), 1, (42, -84), 1, 'stride', 'bow'),
    'strike': ((-17, -108), 1, (39, -76), 1, 'stride', 'mace'),
    'work': ((-25, -99), 1, (36, -76), 1, 'stride', 'hammer'),
    'dig': ((26, -44), 1, (36, -40), 1, 'bend', 'hoe'),
    'pull': ((10, -78), 1, (24, -82), 1, 'lean', 'rope'),
    'kneel': ((28, -78), 1, (34, -84), 1, 'kneel', ''),
    'sit': ((13, -50), 1, (28, -68), 1, 'sit', ''),
    'write': ((-13, -51), -1, (13, -57), 1, 'squat', 'papyrus-roll'),
    'bound': ((-11, -60), 1, (-15, -60), 1, 'kneel', ''),
    'flee': ((-33, -96), 1, (36, -100), 1, 'run', ''),
    'mourn': ((-5, -107), -1, (17, -103), 1, 'stand', ''),
    'lie': ((-15, -47), -1, (15, -47), -1, 'stand', ''),
}
GRIPS = set(tools.SWUNG) | {'staff', 'was', 'spear', 'bow', 'rope', 'ankh', 'lotus', 'crook-flail', 'quill-ink', 'flax', 'fishing-net', 'full-wood-bucket', 'paint-brush'}


def foot(ankle, turn, skin):
    sole = 'M-2.7 -2.6C-4.8 .6 -5 4.2 -3 4.6L1.2 4.6Q4.6 2.6 7.6 4L12.6 4.6Q15 4.5 14.2 2.8Q12.6 .8 8.6 -.2Q4.4 -1.6 2.7 -4Z'
    return sole, place(stroke('M10.8 4Q10.2 2.6 11.6 1.8', INK, .55), *ankle, turn=turn), ankle, turn


def leg(hip, knee, ankle, turn, skin, slim):
    k = .88 if slim else 1
    sole, toe, _, _ = foot(ankle, turn, skin)
    parts = [limb(hip, knee, 6.2 * k, 3.9 * k, .3), limb(knee, ankle, 3.8 * k, 2.5 * k, .55 * k)]
    outline = ''.join(f'<path d="{d}" fill="{INK}" stroke="{INK}" stroke-width="2"/>' for d in parts) + place(f'<path d="{sole}" fill="{INK}" stroke="{INK}" stroke-width="2" stroke-linejoin="round"/>', *ankle, turn=turn)
    fill = ''.join(f'<path d="{d}" fill="{skin}"/>' for d in parts) + place(f'<path d="{sole}" fill="{skin}"/>', *ankle, turn=turn)
    shin = stroke(f'M{knee[0] + 1.2:.1f} {knee[1] + 2.4:.1f}q1.4 1.8 .4 4', blend(skin, INK, .45), .7) if knee[1] < -20 else ''
    return outline + fill + shin + toe


def hand(wrist, elbow, skin, grip, thumb_up=True):
    """A closed fist or an open hand in the direction of the arm."""
    import math
    turn = math.degrees(math.atan2(wrist[1] - elbow[1], wrist[0] - elbow[0]))
    side = -1 if thumb_up else 1
    if grip:
        d = f'M-1.8 {-1.8}Q2.6 -3.6 4.8 -2.2Q6 0 4.8 2.4Q2.4 3.6 -1.8 1.8Z'
        marks = stroke('M3 -2.4Q4 -1.6 3 -.8M3 -.6Q4 .2 3 1M3 1Q3.8 1.6 3 2.4', INK, .5)
    else:
        d = f'M-1.8 {-1.8 * side}Q2 {-2.6 * side} 9.6 {-1 * side}Q10.6 {0} 9 {.8 * side}Q6 {1.8 * side} 4.4 {1.8 * side}L5.8 {3.9 * side}Q5 {4.9 * side} 3.8 {4.1 * side}Q1 {2.8 * side} -1.8 {1.8 * side}Z'
        marks = stroke(f'M5.6 {.2 * side}L9.4 {-.2 * side}', INK, .45)
    return d, marks, turn


def arm(shoulder, wrist, side, skin, grip, slim=False, band=None):
    elbow, wrist = joint(shoulder, wrist, UPPER, LOWER, side)
    k = .84 if slim else 1
    parts = [limb(shoulder, elbow, 3.7 * k, 2.7 * k, .25 * k), limb(elbow, wrist, 2.7 * k, 1.9 * k, .3 * k)]
    palm, marks, turn = hand(wrist, elbow, skin, grip, wrist[1] < shoulder[1] + 12)
    o = ''.join(f'<path d="{d}" fill="{INK}" stroke="{INK}" stroke-width="2"/>' for d in parts) + place(f'<path d="{palm}" fill="{INK}" stroke="{INK}" stroke-width="2" stroke-linejoin="round"/>', *wrist, turn=turn)
    o += ''.join(f'<path d="{d}" fill="{skin}"/>' for d in parts) + place(f'<path d="{palm}" fill="{skin}"/>{marks}', *wrist, turn=turn)
    if band:                                   # bracelets
        for share, a, b, r in ((.82, elbow, wrist, 2.2 * k), (.45, shoulder, elbow, 3.3 * k)):
            o += place(shape(f'M-1.3 {-r}H1.3V{r}H-1.3Z', band, .6), a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share, turn=turn if a is elbow else _angle(a, b))
    return o, elbow, wrist


def _angle(a, b):
    import math
    return math.degrees(math.atan2(b[1] - a[1], b[0] - a[0]))


def torso(skin, slim):
    if slim:
        d = 'M-3.6 -84C-8 -83.4 -13.4 -82.4 -14.8 -79C-13 -72 -8.4 -66 -6 -57L-7 -48H7.4L6.4 -57C7.4 -62 12.6 -66 11.8 -71C12.4 -75 15 -76 14.8 -79C13.4 -82.4 8 -83.4 3.6 -84Z'
        return solid(d, skin)
    d = 'M-4 -84C-9 -83.6 -14.6 -82.6 -15.8 -78.6C-14.6 -72 -10 -66 -7.6 -57L-8 -48H8.4L7.6 -57C8.6 -63 13 -69 14 -74C15.4 -76 16 -77 15.8 -78.6C14.6 -82.6 9 -83.6 4 -84Z'
    crease = blend(skin, INK, .45)
    return solid(d, skin) + stroke('M4.4 -59.6q.9 .8 0 1.6', crease, .9) + stroke('M11.6 -70.4Q8.6 -67.6 4 -68.6', crease, .7)


def collar(kind):
    if kind == 'thin':
        return stroke('M-6.4 -83.4Q0 -75.6 6.4 -83.4', INK, 3.2) + stroke('M-6.4 -83.4Q0 -75.6 6.4 -83.4', 'teal', 1.8)
    if kind == 'broad':
        return (shape('M-5 -84.6C-8 -84.2 -11.4 -83.4 -12.6 -81.4C-9 -69.4 9 -69.4 12.6 -81.4C11.4 -83.4 8 -84.2 5 -84.6Q0 -80 -5 -84.6Z', 'teal', .9)
                + stroke('M-10.4 -81.8Q0 -70.6 10.4 -81.8', 'gold', 1.5) + stroke('M-7.6 -83Q0 -74.8 7.6 -83', 'red', 1.4) + stroke('M-11.8 -80.6Q0 -68.2 11.8 -80.6', 'white', .7))
    return ''


def spread(legs, y):
    """How far the legs reach to both sides at the height y."""
    xs = []
    for hip, knee, ankle, _ in legs:
        a, b = (hip, knee) if y <= knee[1] else (knee, ankle)
        t = min(1, max(0, (y - a[1]) / ((b[1] - a[1]) or 1)))
        xs.append(a[0] + (b[0] - a[0]) * t)
    return min(xs) - 5.4, max(xs) + 5.6


def pleats(x0, x1, top, hem, tint, count=7):
    o = ''
    for i in range(1, count):
        t = i / count
        o += f'M{-7.6 + 15.2 * t:.1f} {top + 2.5:.1f}L{x0 + (x1 - x0) * t:.1f} {hem - .8:.1f}'
    return stroke(o, tint, .5, .65)


def belt(top, tint='blue'):
    return shape(f'M-8.2 {top - 1.6}Q0 {top + .6} 8 {top - 1.6}L8.4 {top + 1.8}Q0 {top + 4} -8.6 {top + 1.8}Z', tint, .8)


def skirt(legs, hem, tint, belted='blue', royal=False, waist=-57, folds=True):
    x0, x1 = spread(legs, hem)
    shade = blend(tint, 'ochre' if tint == 'white' else INK, .5 if tint == 'white' else .3)
    o = ''
    if royal:                                  # the bull's tail of kings and gods
        o += stroke(f'M-7 {waist + 3}Q-15 -36 -13 -14', INK, 2.6) + stroke(f'M-7 {waist + 3}Q-15 -36 -13 -14', 'brown', 1.3) + shape('M-14.6 -15L-11.4 -15L-12 -8Q-13 -6 -14 -8Z', 'black', .7)
    body = f'M-8 {waist}C-10 -50 {x0 - .8:.1f} {hem - 8} {x0:.1f} {hem}Q{(x0 + x1) / 2:.1f} {hem + 2.4} {x1:.1f} {hem - 1.4}C{x1 + .4:.1f} {hem - 9} 10 -50 8 {waist}Z'
    o += solid(body, tint)
    if folds: o += pleats(x0, x1, waist, hem, shade, 9 if royal else 6)
    fold = f'M7.8 {waist}C9 -48 {x1 - 1:.1f} {hem - 10} {x1:.1f} {hem - 1.4}Q{x1 - 5:.1f} {hem + 1} {x1 - 9:.1f} {hem + .6}C{x1 - 9:.1f} {hem - 10} 2 -50 -2 {waist + 1}Z'
    o += shape(fold, blend(tint, 'white', .25), .8)
    if royal: o += shape(f'M1 {waist + 1}L6.6 {waist + 1}L9 {hem - 1}L4.4 {hem + 1}Z', 'red', .7) + stroke(f'M3.8 {waist + 4}L6.8 {hem - 2}', 'gold', 1.2)
    return o + (belt(waist, belted) if belted else '')


def sheath(legs, tint, hem=-9, patterned=True):
    """The women's close dress with two straps."""
    x0, x1 = spread(legs, hem)
    body = f'M-8.6 -68.4C-6.6 -62 -6 -60 -6.4 -57C-9.6 -50 -10.4 -40 {x0:.1f} {hem}Q{(x0 + x1) / 2:.1f} {hem + 2} {x1:.1f} {hem}C11 -38 9.6 -50 6.6 -57C7.2 -61 12.2 -64 12 -69Q2 -66.4 -8.6 -68.4Z'
    trim = 'red' if tint == 'white' else 'gold'
    o = shape('M-9 -68L-6.6 -83.4L-2.6 -83.8L-4 -68ZM4 -68L4.6 -83.6L8.2 -83L11 -68.6Z', tint, .8) + solid(body, tint)
    if patterned: o += stroke(f'M{x0 + .8:.1f} {hem - 2.4}Q0 {hem - .6} {x1 - .8:.1f} {hem - 2.4}', trim, 1.5) + stroke('M-8 -66.6Q2 -64.8 11.4 -67.2', trim, 1.4)
    if tint == 'white': o += stroke('M2.6 -54Q4.6 -36 4 -13M-3 -54Q-4 -36 -5.4 -13M6.6 -48Q8.4 -34 8.4 -14', 'ochre', .5, .7)
    else: o += stroke('M-8.8 -44Q0 -41.6 9.4 -44M-9.6 -34Q0 -31.6 10.4 -34M-10.4 -24Q0 -21.6 11.4 -24', trim, 1, .8)
    return o


def gown(legs, tint, cloak=False, hem=None):
    """The wrapped woollen dress of the neighbours; a cloak leaves one shoulder free and ends at the knee."""
    hem = hem or (-25 if cloak else -12)
    x0, x1 = spread(legs, hem)
    trim = 'white' if tint in ('green', 'ochre') else 'gold'
    body = f'M-15 -79C-12 -84 -4 -84.4 -2 -84.2L13 -74C9 -66 7.6 -62 8 -57C10 -46 {x1:.1f} {hem - 12} {x1:.1f} {hem}Q{(x0 + x1) / 2:.1f} {hem + 3} {x0:.1f} {hem - 1}C{x0 + 1:.1f} {hem - 14} -9 -48 -8 -57C-10 -64 -14.6 -72 -15 -79Z'
    o = solid(body, tint)
    span = x1 - x0
    rows = range(-50, int(hem) - 3, 9)
    for i, y in enumerate(rows):
        t = (y + 57) / (hem + 57)
        a, b = -8 + (x0 + 8) * t, 8 + (x1 - 8) * t
        o += stroke(f'M{a + 1.4:.1f} {y}Q0 {y + 2.6} {b - 1.4:.1f} {y}', trim, 1.4)
        o += ''.join(stroke(f'M{a + (b - a) * s:.1f} {y + 3.4:.1f}l1.6 2 1.6 -2', 'blue' if tint != 'blue' else 'red', 1) for s in (.15, .38, .61, .82))
    return o + stroke('M-2 -84L13 -74', trim, 2) + stroke(f'M{x0 + 1:.1f} {hem - 2.6}Q{(x0 + x1) / 2:.1f} {hem + .6} {x1 - 1:.1f} {hem - 2.4}', trim, 1.8)


def shroud(tint, skin):
    """Wrapped gods: one closed outline, hands in front."""
    body = 'M-4 -84C-10 -83.6 -15 -82 -15 -77C-13 -66 -9 -60 -8.6 -52C-9.6 -36 -8 -18 -7.6 -5Q-7.6 -.4 -3 0L16 0Q19 -1 17.4 -3.6Q12 -7 8.6 -9C9.6 -24 10 -40 8.6 -52C9.4 -62 15 -72 15 -77C15 -82 10 -83.6 4 -84Z'
    return solid(body, tint) + stroke('M-8 -40Q0 -37 9 -40M-8.2 -28Q0 -25 9 -28M-7.8 -16Q0 -13 8.6 -16M-8.6 -52Q0 -49 8.6 -52', 'ochre', .8)


def bandages():
    o = ''.join(f'M{-8.6 + (y % 3)} {-y}L8.8 {-y - 5}' for y in range(46, 80, 6))
    return stroke(o, C['gray'], .9)


def leg_wraps(hip, knee, ankle, turn):
    o = ''
    for a, b, ra, rb in ((hip, knee, 5.6, 3.8), (knee, ankle, 3.8, 2.5)):
        for t in (.3, .55, .8):
            x, y, r = a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t, ra + (rb - ra) * t
            o += f'M{x - r:.1f} {y + 1.2:.1f}L{x + r:.1f} {y - 1.2:.1f}'
    return stroke(o, C['gray'], .9)


def folded(person, legs, kind):
    """Dress of people who sit, kneel or squat."""
    tint, long = person.tint, person.dress in ('sheath', 'gown', 'cloak', 'spotted', 'skirt')
    shade = blend(tint, 'ochre' if tint == 'white' else INK, .45)
    if kind == 'sit':
        hem = -11 if long else -25
        d = f'M-8 -41C-9.4 -36 -9.6 -30 -8.4 -27.4L14 -26.4L{12.4 if long else 13} {hem}Q20 {hem + 1.6} 26.4 {hem}L26.6 -33Q26 -39 19 -39.6L8 -41Z'
        o = solid(d, tint) + stroke('M-4 -38Q8 -34 20 -36M-6 -33Q6 -30.4 16 -31.6' + (f'M17.4 -30V{hem}M22.4 -32V{hem}' if long else ''), shade, .6, .8)
    elif kind == 'squat':
        o = solid('M-8 -21C-15 -19 -22 -13 -23.4 -8.6Q-23.4 -3.4 -18 -3Q0 -6.4 18 -3Q23.4 -3.4 23.4 -8.6C22 -13 15 -19 8 -21Z', tint) + stroke('M-18 -7Q0 -11 18 -7M-13 -12Q0 -15 13 -12', shade, .6, .8)
    elif long:                                  # both knees on the ground, sitting on the heels
        o = solid('M-8 -35C-11 -28 -14 -14 -14 -5Q-14 -1 -9 -1L18 -1Q23 -2 22 -7C20 -14 12 -26 8 -35Z', tint) + stroke('M-4 -30Q0 -14 12 -4M-8 -24Q-8 -12 -4 -3M3 -31Q10 -16 18 -6', shade, .7, .8)
    else:
        o = solid('M-8 -35C-10.4 -29 -11.6 -20 -9.6 -14.6Q-2 -11.6 5.6 -13.4L8.4 -19.4L21 -20.6Q23.6 -27 18.6 -31L8 -35Z', tint) + stroke('M-3 -32Q-3 -22 -1 -14M3 -32Q10 -27 18 -27M0 -32Q3 -24 5 -16', shade, .6, .8)
    return o


def dressed(person, legs, kind):
    """Legs and dress below, the body above."""
    skin, tint, dress = person.skin, person.tint, person.dress
    feet = ''.join(leg(*part, skin, person.slim) for part in legs)
    body = torso(skin, person.slim)
    if dress == 'wraps':
        return ''.join(leg(*part, skin, False) + leg_wraps(*part) for part in legs), body + bandages() + solid('M-8 -58L8 -58L10 -38Q0 -35 -10 -38Z', skin) + stroke('M-8 -54L8 -57M-9 -48L9 -51M-9.6 -42L9.6 -45', C['gray'], .9)
    if dress == 'shroud':
        return '', shroud(tint, skin)
    if kind in ('kneel', 'sit', 'squat'):
        drop = DROP[kind]
        long = dress in ('sheath', 'gown', 'cloak', 'spotted')
        if kind == 'kneel' and (long or dress == 'skirt'):
            feet = leg((-4, -12), (12, -5), (-13, -12.6), 80, skin, person.slim)
        lap = place(folded(person, legs, kind), 0, -drop)
        if long:
            body += _bodice(person)
        elif dress == 'leopard':
            body += leopard(-50, False)
        return feet, body + lap + ('' if long else belt(-57, 'red' if tint == 'gold' else 'blue'))
    if kind in TILT and dress in ('sheath', 'spotted', 'gown', 'cloak', 'skirt', 'leopard'):
        hem = {'sheath': -9, 'spotted': -9, 'gown': -12, 'cloak': -25}.get(dress, -17)
        top = leopard(-50, False) if dress == 'leopard' else belt(-57) if dress == 'skirt' else _bodice(person)
        waist = '' if dress in ('skirt', 'leopard') else solid('M-7.4 -57Q0 -55 7.6 -57L8.6 -47.4Q0 -45 -8.4 -47.4Z', tint)
        return feet + hanging(legs, hem, tint, dress), body + waist + top
    if dress == 'sheath': return feet, body + sheath(legs, tint)
    if dress == 'spotted': return feet, body + sheath(legs, tint, patterned=False) + spots([(x, y) for y in range(-62, -12, 7) for x in (-5, 0, 5)])
    if dress == 'gown': return feet, body + gown(legs, tint)
    if dress == 'cloak': return feet, body + gown(legs, tint, True)
    if dress == 'loin': return feet, body + solid('M-8 -57L8 -57L9 -47Q0 -43 -9 -47Z', tint) + belt(-57, 'red')
    if dress == 'hide': return feet, body + solid('M-8 -57L8 -57L14 -40L9 -36L5 -40L1 -33L-3 -39L-8 -34L-11 -41Z', tint) + stroke('M-4 -52l2 3M3 -50l2 3M8 -45l1 3M-6 -45l2 3', blend(tint, INK, .5), 1) + stroke('M-8 -57L8 -57', INK, 2.2)
    if dress == 'skirt': return feet, body + skirt(legs, -17, tint)
    if dress == 'shendyt': return feet, body + skirt(legs, -33, tint, 'blue' if tint != 'white' else 'red', True)
    if dress == 'leopard': return feet, body + skirt(legs, -17, 'white', None) + leopard(-34)
    return feet, body + skirt(legs, -33, tint)


def hanging(legs, hem, tint, dress):
    """A long skirt by itself, from the hips down."""
    x0, x1 = spread(legs, hem)
    x0 += 2 if dress != 'cloak' else 0
    trim = {'sheath': 'red' if tint == 'white' else 'gold', 'gown': 'gold', 'cloak': 'white'}.get(dress, 'ochre')
    o = solid(f'M-8.6 -58Q-11 -46 {x0:.1f} {hem}Q{(x0 + x1) / 2:.1f} {hem + 2.4} {x1:.1f} {hem}Q12 -46 9 -56Q0 -62 -8.6 -58Z', tint)
    o += stroke(f'M{x0 + 1:.1f} {hem - 2.6}Q{(x0 + x1) / 2:.1f} {hem - .2} {x1 - 1:.1f} {hem - 2.6}', trim, 1.5)
    for y in (range(-50, hem - 4, 9) if dress in ('gown', 'cloak') else ()):
        a, b = (e + (f - e) * (y + 58) / (hem + 58) for e, f in ((-8.6, x0), (9, x1)))
        o += stroke(f'M{a + 1.2:.1f} {y}Q{(a + b) / 2:.1f} {y + 2.4} {b - 1.2:.1f} {y}', trim, 1.3)
    return o + stroke(f'M-3 -52Q-5 -36 {x0 * .5:.1f} {hem - 4}M3 -52Q5 -36 {x1 * .5:.1f} {hem - 4}', blend(tint, INK, .3), .6, .7)


def _bodice(person):
    if person.dress in ('gown', 'cloak'):
        trim = 'white' if person.tint in ('green', 'ochre') else 'gold'
        return solid('M-15 -79C-12 -84 -4 -84.4 -2 -84.2L13 -74C9 -66 7.6 -62 8.4 -54H-8.4C-9 -62 -14.6 -72 -15 -79Z', person.tint) + stroke('M-2 -84L13 -74', trim, 2) + stroke('M-9.6 -64Q0 -61 8 -64', trim, 1.4)
    o = shape('M-9 -68L-6.6 -83.4L-2.6 -83.8L-4 -68ZM4 -68L4.6 -83.6L8.2 -83L11 -68.6Z', person.tint, .8)
    return o + solid('M-8.6 -68.4C-6.6 -62 -6 -60 -7.4 -54H8C6.6 -61 12.2 -64 12 -69Q2 -66.4 -8.6 -68.4Z', person.tint) + stroke('M-8 -66.6Q2 -64.8 11.4 -67.2', 'red' if person.tint == 'white' else 'gold', 1.4)


def spots(places):
    return ''.join(f'<circle cx="{x}" cy="{y}" r="1.15" fill="none" stroke="{INK}" stroke-width=".8"/>' for x, y in places)


def leopard(hem, tail=True):
    """The priest's leopard skin, from the left shoulder over the hip."""
    o = solid(f'M-15 -79C-13 -84 -7 -84 -4 -83L9 -66C8 -60 9 -52 10.6 {hem}Q2 {hem + 4} -10.6 {hem + 1}C-9.6 -52 -12.6 -70 -15 -79Z', 'gold')
    o += spots([(x, y) for x, y in ((-10, -77), (-5, -78), (-8, -71), (-2, -72), (-6, -65), (1, -67), (5, -63), (-4, -58), (2, -59), (-7, -52), (-1, -52), (5, -54), (-7, -45), (0, -45), (6, -46), (-7, -38), (-1, -38), (5, -39)) if y < hem - 3])
    return o + (shape(f'M-2 {hem + 2}L-4 {hem + 16}L0 {hem + 14}L2 {hem + 2}Z', 'gold', .8) if tail else '')


def wrapped_hands(skin, sceptre):
    """Only the hands of a wrapped god are free: round a sceptre, or crossed with crook and flail."""
    fist = lambda x, y, turn: place(shape('M-3 -2.4Q2.4 -4 4.6 -2.4Q6.2 0 4.6 2.6Q2.4 4 -3 2.4Z', skin, .9) + stroke('M2.8 -2.4Q4 -1.6 2.8 -.6M2.8 -.6Q4 .2 2.8 1M2.8 1Q3.8 1.8 2.8 2.6', INK, .5), x, y, turn=turn)
    if sceptre: return tools.sceptre((20, 0)) + fist(16, -66, -8) + fist(16, -59, 4)
    crook = rod((-7, -56), (9, -80), 1.7, 'gold') + stroke('M9 -80Q13 -87 17 -82Q18 -79 15 -78', INK, 3.2) + stroke('M9 -80Q13 -87 17 -82Q18 -79 15 -78', 'gold', 1.6)
    flail = rod((8, -56), (-8, -80), 1.7, 'gold') + stroke('M-8 -80L-17 -74M-8 -80L-15 -70M-8 -80L-12 -68', INK, 2.4) + stroke('M-8 -80L-17 -74M-8 -80L-15 -70M-8 -80L-12 -68', 'blue', 1.2)
    return crook + flail + fist(-4, -62, 12) + fist(2, -66, -10)


def person(name, pose='', hold='', swing=(0, 0), headless=False, step=0.0):
    """`swing` turns the far and the near arm about the shoulders, `step` moves the knees."""
    who = PEOPLE[name]
    far, far_side, near, near_side, kind, usual = POSE[pose or 'walk']
    held = hold or usual
    legs = LEGS[kind]
    drop, tilt = DROP.get(kind, 0), TILT.get(kind, 0)
    if who.dress == 'shroud' and kind == 'stand' and pose in ('walk', 'stand', None, ''):
        far, near = (20, -70), (24, -68)
    body_turn = lambda p: rotate(p, PIVOT, tilt)
    sink = lambda p: (p[0], p[1] + drop)
    shoulders = [sink(body_turn(s)) for s in SHOULDERS]
    if kind in ('kneel', 'squat', 'sit'): far, near = sink(far), sink(near)
    elif tilt and kind != 'bend': far, near = body_turn(far), body_turn(near)
    if step: legs = tuple((hip, (knee[0] + step, knee[1]), ankle, turn) for hip, knee, ankle, turn in legs)
    far = rotate(far, shoulders[0], swing[0])
    near = rotate(near, shoulders[1], swing[1])

    low, body = dressed(who, legs, kind)
    upper = body + collar(who.collar)
    crown = '' if headless else place(heads.head(who.hair, who.hat, who.skin, who.beard), *NECK)
    grip = held in GRIPS
    jewels = 'gold' if who.collar == 'broad' else None
    far_arm, far_elbow, far_hand = arm(shoulders[0], far, far_side, who.skin, grip and pose in ('spear', 'bow', 'strike', 'work', 'dig', 'pull', 'write') or pose in ('walk', 'stand'), who.slim, jewels)
    near_arm, near_elbow, near_hand = arm(shoulders[1], near, near_side, who.skin, grip, who.slim, jewels)
    wrap = lambda o: f'<g transform="translate(0 {drop}) rotate({tilt} {PIVOT[0]} {PIVOT[1]})">{o}</g>'

    behind, between, front = '', '', ''
    mid = ((far_hand[0] + near_hand[0]) / 2, (far_hand[1] + near_hand[1]) / 2)
    palm = lambda p, e: (p[0] + (p[0] - e[0]) * .25, p[1] + (p[1] - e[1]) * .25)
    if who.dress == 'shroud': pass
    elif held == 'staff': behind = tools.staff(palm(near_hand, near_elbow))
    elif held == 'was': behind = tools.sceptre(palm(near_hand, near_elbow))
    elif held == 'rope':
        a = palm(near_hand, near_elbow)
        rope = f'M{a[0]:.1f} {a[1]:.1f}L{far_hand[0]:.1f} {far_hand[1]:.1f}Q-20 -62 -78 -34'
        between = stroke(rope, INK, 3) + stroke(rope, 'sand', 1.6)
    elif held == 'spear': between, front = tools.spear(near_hand, palm(far_hand, far_elbow)), tools.shield((near_hand[0] + 5, near_hand[1] + 4))
    elif held == 'bow': front = tools.bow(palm(near_hand, near_elbow), palm(far_hand, far_elbow))
    elif held in tools.SWUNG:
        if pose in ('strike', 'work'): behind = tools.swung(palm(far_hand, far_elbow), far_elbow, tools.SWUNG[held])
        elif pose == 'dig' and held == 'hoe': between = tools.hoe(far_hand, palm(near_hand, near_elbow), swing[1])
        else: between = tools.swung(palm(near_hand, near_elbow), near_elbow, tools.SWUNG[held])
        if pose == 'work' and held == 'hammer': front = place(tools.CHISEL, *palm(near_hand, near_elbow), turn=80)
    elif held in tools.RESTING:
        if pose == 'write' and held == 'papyrus-roll':
            between = place(tools.LAP_SCROLL, 1, -13)
            front = rod((near_hand[0] + 1, near_hand[1] + 5), (near_hand[0] + 5, near_hand[1] - 8), .8, 'cream')
        elif pose == 'carry': behind = place(tools.RESTING[held], 1, -104.5 if held == 'amphora' else -106.5, 1.1)
        elif held == 'ankh': front = place(tools.ANKH, *palm(near_hand, near_elbow))
        elif pose in ('offer', 'dig') and held not in tools.HUNG: front = place(tools.RESTING[held], (mid[0] if pose == 'offer' else near_hand[0] - 8) + 6, mid[1] - 3)
        elif held in tools.HUNG: front = place(tools.RESTING[held], *palm(near_hand, near_elbow))
        else: front = place(tools.RESTING[held], near_hand[0] + 4, near_hand[1] - 2)
    elif held:
        import symbols
        front = place(symbols.thing(held, 30), near_hand[0] + 4, near_hand[1])

    far_behind = pose in ('walk', 'stand', 'speak', 'spear', 'strike', 'flee', 'bound') or pose in (None, '')
    ropes = stroke('M-17 -40L-8 -38M-17 -37.6L-8 -35.6', INK, 2.4) + stroke('M-17 -40L-8 -38M-17 -37.6L-8 -35.6', 'sand', 1.2) if pose == 'bound' else ''
    o = behind + low
    if who.dress == 'shroud':
        o += wrap(upper) + wrap(crown) + wrapped_hands(who.skin, held == 'was')
    elif pose == 'bound':
        o += near_arm + far_arm + ropes + wrap(upper) + wrap(crown)
    elif far_behind:
        o += (between if held == 'spear' else '') + far_arm + wrap(upper) + wrap(crown) + (between if held != 'spear' else '') + near_arm + front
    elif pose in ('carry', 'mourn'):
        o += wrap(upper) + wrap(crown) + far_arm + near_arm + between + front
    else:
        o += wrap(upper) + far_arm + wrap(crown) + between + near_arm + front
    if who.beard and not headless:                 # it falls over the shoulder
        o += wrap(place(f'<g transform="scale(.1)">{heads.kings_beard()}</g>', *NECK))
    if pose == 'lie':
        return f'<g transform="translate(-50 -9) rotate(90) scale(-1 1)">{o}</g>'
    return o
