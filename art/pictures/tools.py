"""What people hold, drawn around the hand at (0, 0)."""
import math
from dataclasses import dataclass

from brush import dot, place, rod, shape, stroke
from heads import bloom
from palette import COLOURS as C, INK


def at(hand, body, turn=0):
    return place(body, *hand, turn=turn)


def staff(hand):
    return rod((hand[0], 0), (hand[0], -112), 1.9, 'brown') + dot(hand[0], -113, 1.9, 'brown', 1)


def sceptre(hand):
    """The gods' sceptre: a forked foot and the head of a beast."""
    x = hand[0]
    fork = stroke(f'M{x} -4L{x - 2.4:.1f} 0M{x} -4L{x + 2.4:.1f} 0', INK, 3) + stroke(f'M{x} -4L{x - 2.4:.1f} 0M{x} -4L{x + 2.4:.1f} 0', 'gold', 1.5)
    return (fork + rod((x, -3), (x, -106), 1.8, 'gold')
            + shape(f'M{x - 1.4:.1f} -105L{x - 4.5:.1f} -112L{x - .5:.1f} -109.5L{x + 8.5:.1f} -108Q{x + 9:.1f} -105.6 {x + 6:.1f} -105.6L{x + 1.4:.1f} -104Z', 'gold', .9))


def spear(hand, back):
    """Level over the shoulder, held by both hands; the front one carries the shield."""
    a = math.atan2(hand[1] - 8 - back[1], hand[0] - back[0]) * .35
    tip = lambda far, side=0: (back[0] + math.cos(a) * far - math.sin(a) * side, back[1] + math.sin(a) * far + math.cos(a) * side)
    p, q, r, s = tip(58, -2.6), tip(72), tip(58, 2.6), tip(55)
    return (rod(tip(-30), tip(58), 1.7, 'brown')
            + shape(f'M{s[0]:.1f} {s[1]:.1f}L{p[0]:.1f} {p[1]:.1f}L{q[0]:.1f} {q[1]:.1f}L{r[0]:.1f} {r[1]:.1f}Z', 'copper', .9))


def shield(hand):
    """Cowhide over a wooden frame."""
    spots = ''.join(f'<path d="{d}" fill="{C["brown"]}"/>' for d in ('M-6 -16Q-1 -18 0 -12Q-3 -8 -7 -10Z', 'M2 -3Q7 -5 7 1Q3 5 1 2Z', 'M-7 4Q-2 3 -2 9Q-5 12 -8 9Z', 'M2 -14Q6 -15 7 -11L3 -9Z'))
    return at(hand, shape('M-9 15V-12Q-8 -24 0 -24Q8 -24 9 -12V15Z', 'white', 1.1) + spots + stroke('M-9 15V-12Q-8 -24 0 -24Q8 -24 9 -12V15Z', 'red', 1.3, .9))


def bow(hand, back, drawn=True):
    x, y = hand
    mid = back if drawn else (x - 3, y)
    curve = f'M{x - 8:.1f} {y - 27:.1f}Q{x + 2:.1f} {y - 18:.1f} {x + 1:.1f} {y:.1f}Q{x + 2:.1f} {y + 18:.1f} {x - 8:.1f} {y + 27:.1f}'
    tip = f'M{x + 14:.1f} {y - 2:.1f}L{x + 20:.1f} {y:.1f}L{x + 14:.1f} {y + 2:.1f}Z'
    return (stroke(f'M{x - 8:.1f} {y - 27:.1f}L{mid[0]:.1f} {mid[1]:.1f}L{x - 8:.1f} {y + 27:.1f}', INK, .7)
            + rod(mid, (x + 14, y), .9, 'cream') + shape(tip, 'gray', .7) + stroke(curve, INK, 4) + stroke(curve, 'brown', 2.2))


def hoe(far, near, lift=0):
    """Handle and blade tied to an A, the blade in the ground until the hands lift it."""
    x, y = 17, -9
    blade = shape(f'M{x - 2} {y - 2}L{x + 2} {y + 1}L{x - 2} 37L{x - 7} 39Z', 'ochre', .9) + rod((5, -1), (x - 3, 17), .8, 'cream')
    return at(near, rod((0, 0), (x, y), 2, 'brown') + blade, lift) + rod(far, near, 2, 'brown')


def swung(hand, elbow, body):
    """A tool that goes on in the direction of the arm."""
    return at(hand, body, math.degrees(math.atan2(hand[1] - elbow[1], hand[0] - elbow[0])) + 90)


MACE = rod((0, 8), (0, -17), 1.8, 'brown') + shape('M-4.6 -20Q-5 -27 0 -28Q5 -27 4.6 -20Q3.4 -15 0 -15Q-3.4 -15 -4.6 -20Z', 'white', 1)
MALLET = rod((0, 5), (0, -9), 1.8, 'brown') + shape('M-5 -9L-4 -20Q0 -22 4 -20L5 -9Z', 'ochre', 1)
AXE = (rod((0, 8), (0, -19), 1.8, 'brown') + shape('M.6 -20C6 -22 10 -18 10 -13C9 -8 5 -8 .6 -9Z', 'gray', 1)
       + stroke('M-1.4 -18L1.6 -16M-1.4 -13L1.6 -11', 'cream', 1))
ADZE = rod((0, 8), (0, -17), 1.8, 'brown') + shape('M-1 -19L12 -15L11 -11L0 -14Z', 'gray', 1) + stroke('M-1.6 -17L2 -13', 'cream', 1)
BOARD = shape('M-3 -22L3 -23L6 16L-1 17Z', 'ochre', 1) + stroke('M.6 -18L2.4 12', 'brown', .7)
CHISEL = rod((0, 3), (0, -5), 2, 'brown') + shape('M-1.2 -5L-1.6 -13H1.6L1.2 -5Z', 'gray', .8)
SICKLE = rod((0, 4), (0, -4), 1.9, 'brown') + shape('M-1 -4C-2 -12 4 -20 14 -19C6 -16 3 -11 1.4 -4Z', 'cream', .9)
HOE = rod((0, 13), (0, -16), 1.9, 'brown') + shape('M-1 -17.5L13 4L8.6 5.4L1 -12Z', 'ochre', .9) + rod((0, -4), (6.5, -5), .8, 'cream')
ANKH = (stroke('M0 3V16M-4.4 6H4.4', INK, 4) + f'<path d="M0 4C-7 -3 -4 -9 0 -9C4 -9 7 -3 0 4Z" fill="none" stroke="{INK}" stroke-width="3.8"/>'
        + stroke('M0 3V16M-4.4 6H4.4', 'gold', 2.1) + stroke('M0 4C-7 -3 -4 -9 0 -9C4 -9 7 -3 0 4Z', 'gold', 2))
BOWL = (shape('M-9 -2H9Q7 5 2 6H-2Q-7 5 -9 -2Z', 'copper', .9) + shape('M-6 -2.6Q-5 -9 0 -9Q5 -9 6 -2.6Z', 'gold', .8)
        + shape('M-2.4 -8.4L0 -15L2.4 -8.4Z', 'white', .8))
BASKET = (shape('M-12 -13H12L9 0H-9Z', 'ochre', 1) + stroke('M-11 -9H11M-10 -5H10M-6 -12L-5 0M0 -12V0M6 -12L5 0', 'brown', .7)
          + ''.join(dot(x, -14 - (x % 2), 2.7, t, .7) for x, t in ((-8, 'red'), (-3, 'green'), (2, 'red'), (7, 'violet'))))
LOTUS = stroke('M0 14Q2 4 0 -4', INK, 2.6) + stroke('M0 14Q2 4 0 -4', 'green', 1.3) + place(bloom(0, 0, 1), 0, -4, .14)
JUG = shape('M-3 -16H3L2.4 -12C8 -9 8 -2 3 1H-3C-8 -2 -8 -9 -2.4 -12Z', 'copper', .9) + stroke('M-5.8 -7H5.8M-5.6 -5H5.6', 'cream', .7)
AMPHORA = (shape('M-3.6 -27H3.6L2.8 -22C10 -18 9 -7 2 0H-2C-9 -7 -10 -18 -2.8 -22Z', 'copper', 1)
           + stroke('M-7 -14H7M-6.6 -11.6H6.6', 'blue', 1) + stroke('M-3 -24C-9 -25 -10 -18 -7.4 -15M3 -24C9 -25 10 -18 7.4 -15', INK, 1.1))
FLAIL = (rod((-1, 6), (5, -13), 1.6, 'gold') + stroke('M5 -13L14 -9M5 -13L13 -5M5 -13L11 -2', INK, 2.4)
         + stroke('M5 -13L14 -9M5 -13L13 -5M5 -13L11 -2', 'blue', 1.1) + rod((-3, 8), (-9, -9), 1.6, 'gold')
         + stroke('M-9 -9Q-12 -17 -6 -17Q-2 -16 -3 -12', INK, 3) + stroke('M-9 -9Q-12 -17 -6 -17Q-2 -16 -3 -12', 'gold', 1.5))
ROLL = shape('M-13 -4H12Q15 0 12 4H-13Q-10 0 -13 -4Z', 'white', .9) + stroke('M-8 -1.4H8M-8 1.4H5', 'brown', .6)
LAP_SCROLL = (shape('M-13 -4L14 -5L15 4L-12 5Z', 'white', .9) + stroke('M-8 -1.6L9 -2.4M-8 1.4L4 .8', 'brown', .7)
              + shape('M-15 -5Q-12 -7 -11 -4L-10 5Q-13 7 -14 4Z', 'cream', .8))
OPEN_SCROLL = (shape('M-10 -14H10V10H-10Z', 'white', .9) + stroke('M-6 -9V6M-2 -9V4M2 -9V7M6 -9V5', 'brown', .8)
               + shape('M-12 -17H12V-13H-12ZM-12 9H12V13H-12Z', 'cream', .9))
PALETTE = (shape('M-2.6 -11H2.6V11H-2.6Z', 'ochre', .8) + dot(0, -7, 1.3, 'red', .5) + dot(0, -3.4, 1.3, 'black', .5)
           + rod((2, 2), (9, -10), .7, 'cream'))
NET = (stroke('M0 -2L-8 24M0 -2L0 28M0 -2L8 24M-3 8Q0 11 3 8M-5 15Q0 20 5 15M-7 22Q0 28 7 22', INK, 1) + shape('M-3 -4H3V0H-3Z', 'brown', .8)
       + place(shape('M-7 0Q-1 -5 5 0L9 -3V3L5 0Q-1 5 -7 0Z', 'sky', .7), 1, 20, .8))
BUCKET = (stroke('M-6 1Q0 -10 6 1', INK, 1.2) + shape('M-7 1H7L5.4 13H-5.4Z', 'brown', .9) + shape('M-6.6 1Q0 -2 6.6 1Q0 4 -6.6 1Z', 'sky', .7)
          + stroke('M-6 6H6M-5.6 10H5.6', 'ochre', .8))
FLAX = (''.join(stroke(f'M{x / 3:.1f} 8Q{x / 2:.1f} -4 {x} -14', 'green', 1.2) + dot(x, -15, 1.7, 'sky', .5) for x in (-7, -4, -1, 2, 5, 8))
        + stroke('M-3 0H3', INK, 2.6) + stroke('M-3 0H3', 'cream', 1.2))
NECKLACE = (stroke('M-8 -2Q0 14 8 -2', INK, 4.6) + stroke('M-8 -2Q0 14 8 -2', 'gold', 3)
            + ''.join(dot(x, y, 1.5, t, .5) for x, y, t in ((-5.6, 3, 'blue'), (-2, 5.6, 'red'), (2, 5.6, 'blue'), (5.6, 3, 'red'))))
TUSKS = (shape('M-3 4C-14 -4 -14 -18 -6 -26C-8 -16 -5 -6 3 0Z', 'white', .9) + shape('M3 4C14 -4 14 -18 6 -26C8 -16 5 -6 -3 0Z', 'white', .9)
         + stroke('M-5 0H5', 'red', 3))
TABLET = shape('M-8 -16Q0 -21 8 -16V8H-8Z', 'sand', .9) + stroke('M-5 -10l3 2 3 -2 3 2M-5 -5l3 2 3 -2 3 2M-5 0l3 2 3 -2 3 2', 'brown', .9)
GLOW = (''.join(stroke(f'M{9 * math.cos(a):.1f} {-10 + 9 * math.sin(a):.1f}L{14 * math.cos(a):.1f} {-10 + 14 * math.sin(a):.1f}', 'gold', 1.6) for a in (0, -.7, -1.4, -2.1, -2.8, .6, 2.5))
        + shape('M-3 -4C-8 -8 -6 -17 0 -17C6 -17 8 -8 3 -4Z', 'gold', .9) + shape('M-3 -4H3V2H-3Z', 'gray', .8))
GRAPES = (''.join(dot(x, y, 2.5, 'violet', .7) for x, y in ((-5, -2), (0, -2), (5, -2), (-2.5, 2), (2.5, 2), (0, 6)))
          + shape('M0 -5Q6 -11 10 -6Q6 -3 0 -5Z', 'green', .7))
FLASK = shape('M-2 -12H2V-8C6 -6 6 1 3 3H-3C-6 1 -6 -6 -2 -8Z', 'teal', .9) + stroke('M-4.4 -3H4.4', 'gold', 1)
BRUSH = rod((0, 8), (0, -8), 1.2, 'ochre') + shape('M-1.8 -8Q-2 -13 0 -16Q2 -13 1.8 -8Z', 'red', .7)
BOAT = (shape('M-32 -14C-26 0 -16 4 -6 4H6C16 4 26 0 32 -14C24 -8 20 -5 12 -5H-12C-20 -5 -24 -8 -32 -14Z', 'gold', 1)
        + shape('M-8 -5V-18H8V-5Z', 'white', .9) + shape('M-10 -18H10L8 -22H-8Z', 'blue', .9) + dot(0, -11, 3, 'red', .7))

FETTERS = stroke('M-17 -40L-8 -38M-17 -37.6L-8 -35.6', INK, 2.4) + stroke('M-17 -40L-8 -38M-17 -37.6L-8 -35.6', 'sand', 1.2)
CROSSED = (rod((-7, -56), (9, -80), 1.7, 'gold') + stroke('M9 -80Q13 -87 17 -82Q18 -79 15 -78', INK, 3.2)
           + stroke('M9 -80Q13 -87 17 -82Q18 -79 15 -78', 'gold', 1.6) + rod((8, -56), (-8, -80), 1.7, 'gold')
           + stroke('M-8 -80L-17 -74M-8 -80L-15 -70M-8 -80L-12 -68', INK, 2.4)
           + stroke('M-8 -80L-17 -74M-8 -80L-15 -70M-8 -80L-12 -68', 'blue', 1.2))

# tools that go on in the direction of the forearm, and things that rest in the hand or hang from it
SWUNG = {'mace': MACE, 'hammer': MALLET, 'wood-axe': AXE, 'chisel': CHISEL, 'sickle': SICKLE, 'hoe': HOE, 'adze': ADZE, 'paint-brush': BRUSH}
HUNG = {
    'ankh': ANKH, 'lotus': LOTUS, 'crook-flail': FLAIL, 'papyrus-roll': ROLL, 'tied-scroll': ROLL, 'scroll-unfurled': OPEN_SCROLL,
    'quill-ink': PALETTE, 'fishing-net': NET, 'full-wood-bucket': BUCKET, 'flax': FLAX, 'gem-necklace': NECKLACE, 'pearl-necklace': NECKLACE,
    'stone-tablet': TABLET,
}
RESTING = {
    'bowl': BOWL, 'basket': BASKET, 'jug': JUG, 'amphora': AMPHORA, 'ivory-tusks': TUSKS, 'light-bulb': GLOW, 'grapes': GRAPES,
    'perfume-bottle': FLASK, 'barque': BOAT,
}
GRIPPED = {*SWUNG, 'staff', 'was', 'spear', 'bow', 'rope', 'ankh', 'lotus', 'crook-flail', 'quill-ink', 'flax', 'fishing-net', 'full-wood-bucket'}
NAMES = {*SWUNG, *HUNG, *RESTING, 'staff', 'was', 'spear', 'bow', 'rope'}


@dataclass
class Held:
    """A thing in its layers: behind everything, behind the far arm, between the arms, in front."""
    behind: str = ''
    shaft: str = ''
    between: str = ''
    front: str = ''


def rope(far, near):
    d = f'M{near[0]:.1f} {near[1]:.1f}L{far[0]:.1f} {far[1]:.1f}Q-20 -62 -78 -34'
    return stroke(d, INK, 3) + stroke(d, 'sand', 1.6)


def in_hands(name, pose, far, near, swing):
    """`far` and `near` are elbow and wrist of each arm."""
    (far_elbow, far_hand), (near_elbow, near_hand) = far, near
    far_palm, near_palm = ((h[0] + (h[0] - e[0]) * .25, h[1] + (h[1] - e[1]) * .25) for e, h in (far, near))
    if name == 'staff': return Held(behind=staff(near_palm))
    if name == 'was': return Held(behind=sceptre(near_palm))
    if name == 'rope': return Held(between=rope(far_hand, near_palm))
    if name == 'spear': return Held(shaft=spear(near_hand, far_palm), front=shield((near_hand[0] + 5, near_hand[1] + 4)))
    if name == 'bow': return Held(front=bow(near_palm, far_palm))
    if name in SWUNG:
        if pose in ('strike', 'work'):             # the far arm strikes, the near one holds the work
            work = {'hammer': place(CHISEL, *near_palm, turn=80), 'adze': place(BOARD, *near_palm)}.get(name, '') if pose == 'work' else ''
            return Held(behind=swung(far_palm, far_elbow, SWUNG[name]), front=work)
        return Held(between=hoe(far_hand, near_palm, swing) if pose == 'dig' and name == 'hoe' else swung(near_palm, near_elbow, SWUNG[name]))
    if pose == 'write' and name == 'papyrus-roll':
        pen = rod((near_hand[0] + 1, near_hand[1] + 5), (near_hand[0] + 5, near_hand[1] - 8), .8, 'cream')
        return Held(between=place(LAP_SCROLL, 1, -13), front=pen)
    thing = HUNG.get(name) or RESTING.get(name)
    if not thing: return Held()
    if pose == 'carry': return Held(behind=place(thing, 1, -104.5 if name == 'amphora' else -106.5, 1.1))
    if name in HUNG: return Held(front=place(thing, *near_palm))
    if pose == 'dig': return Held(front=place(thing, near_hand[0] + 1, near_hand[1] + 9))
    if pose == 'offer': return Held(front=place(thing, (far_hand[0] + near_hand[0]) / 2 + 6, (far_hand[1] + near_hand[1]) / 2 - 3))
    return Held(front=place(thing, near_hand[0] + 4, near_hand[1] - 2))
