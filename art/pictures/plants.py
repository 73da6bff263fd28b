"""Trees, reeds and fields the way the reliefs show them."""
import math
import zlib

from brush import dot, place, rod, shape, solid, stroke
from palette import COLOURS as C, INK, blend, colour


def frond(angle, length, tint, droop=.55):
    """One palm leaf: a bowed rib with its leaflets."""
    a = math.radians(angle)
    tip = math.cos(a) * length, math.sin(a) * length + droop * length * abs(math.cos(a))
    bend = math.cos(a) * length * .55, math.sin(a) * length * .95 - 5
    spot = lambda t: tuple(2 * t * (1 - t) * b + t * t * e for b, e in zip(bend, tip))
    upper, lower = [], []
    steps = 8
    for i in range(1, steps + 1):
        t = i / steps
        x, y = spot(t)
        px, py = spot(t - .04)
        n = math.hypot(x - px, y - py) or 1
        nx, ny = -(y - py) / n, (x - px) / n
        w = length * .2 * math.sin(math.pi * min(1, t * .86 + .1)) + .6
        back = ((x - px) / n * w * .7, (y - py) / n * w * .7)
        upper += [(x + nx * w, y + ny * w), (x + nx * w * .45 - back[0] * .3, y + ny * w * .45 - back[1] * .3)]
        lower += [(x - nx * w, y - ny * w), (x - nx * w * .45 - back[0] * .3, y - ny * w * .45 - back[1] * .3)]
    pts = upper[:-1] + [tip] + lower[:-1][::-1]
    d = 'M0 0L' + 'L'.join(f'{x:.1f} {y:.1f}' for x, y in pts) + 'Z'
    return shape(d, tint, 1) + stroke(f'M0 0Q{bend[0]:.1f} {bend[1]:.1f} {tip[0]:.1f} {tip[1]:.1f}', blend(tint, INK, .5), .8)


def palm(tint='green', high=92):
    trunk = f'M-4.6 0C-3 -30 -4 -60 -2.6 {-high}L3 {-high}C3.4 -60 4.4 -30 5.4 0Z'
    o = shape(trunk, 'brown', 1.1) + stroke(''.join(f'M-4 {-y}L.4 {-y - 4}L4.4 {-y}' for y in range(5, high - 8, 8)), blend('brown', INK, .5), .9)
    crown = ''.join(frond(a, n, t) for a, n, t in ((-158, 44, 'green'), (-22, 44, 'green'), (-172, 34, 'leaf'), (-8, 34, 'leaf'), (-132, 46, 'leaf'), (-48, 46, 'leaf'), (-112, 40, 'green'), (-68, 40, 'green'), (-90, 38, 'leaf')))
    dates = ''.join(place(''.join(dot(x, y, 2, 'rust', .6) for x, y in ((-2, 0), (2, 1), (0, 4), (-3, 5), (3, 6), (0, 9))), s * 7, -high + 4) for s in (-1, 1))
    return o + place(crown, 0, -high) + dates


def umbel(x, y, lean, size=1.0):
    fan = 'M-2 0C-10 -8 -17 -15 -19 -22Q0 -31 19 -22C17 -15 10 -8 2 0Z'
    rays = stroke('M0 -1L-15 -21M0 -1L-10 -24M0 -1L-5 -25.6M0 -1L0 -26M0 -1L5 -25.6M0 -1L10 -24M0 -1L15 -21', blend('leaf', INK, .35), .6)
    return place(shape(fan, 'leaf', 1) + rays + shape('M-6 -5Q0 -12 6 -5L2 2H-2Z', 'green', .8), x, y, size, lean)


def papyrus(tint='green', count=5):
    stems, heads = '', ''
    for x, h, lean in ((-20, 60, -14), (20, 62, 14), (-9, 78, -6), (10, 76, 7), (0, 92, 0))[-count:]:
        d = f'M{x * .35:.1f} 0Q{x * .45:.1f} {-h * .5:.0f} {x} {-h}'
        stems += stroke(d, INK, 3.4) + stroke(d, 'green', 1.8)
        heads += umbel(x, -h, lean, .72)
    buds = ''.join(stroke(f'M0 0Q{x * .5} -20 {x} -38', INK, 3) + stroke(f'M0 0Q{x * .5} -20 {x} -38', 'green', 1.6) + place(shape('M-3 0Q-4 -10 0 -14Q4 -10 3 0Z', 'leaf', .8), x, -37, 1, x) for x in (-27, 27))
    return buds + stems + heads + shape('M-14 0Q-10 -14 -6 0Q-2 -18 2 0Q8 -15 12 0Z', 'green', .9)


def leaves(spots, tint, size=3.4):
    return ''.join(place(f'<path d="M0 0Q{size} {-size} {size * 2} 0Q{size} {size * .8} 0 0Z" fill="{colour(tint)}"/>', x, y, turn=t) for x, y, t in spots)


def canopy(outline, tint, step=9, top=-100, bottom=-40, wide=46):
    """A closed crown with rows of painted leaves, kept inside by a clip."""
    name = f'c{zlib.crc32((outline + tint).encode())}'
    spots = [(x + (step / 2 if (y // step) % 2 else 0), y, -35 if x < 0 else -145) for y in range(top, bottom, step - 2) for x in range(-wide, wide, step)]
    return (f'<clipPath id="{name}"><path d="{outline}"/></clipPath>' + solid(outline, tint)
            + f'<g clip-path="url(#{name})">{leaves(spots, blend(tint, INK, .32), step * .36)}{leaves([(x + 3, y + 3, t) for x, y, t in spots], blend(tint, "white", .28), step * .22)}</g>')


def acacia(tint='green'):
    trunk = (solid('M-5 0C-3 -18 -4 -28 -8 -38L-30 -60L-26 -63L-6 -46L-1 -64H3L4 -44L26 -64L30 -60L9 -36C5 -26 5 -14 7 0Z', 'brown')
             + stroke('M-1 -4Q1 -20 -1 -34M3 -6Q3 -16 3 -28', blend('brown', INK, .5), .7))
    return (trunk
            + canopy('M-46 -56C-54 -66 -44 -76 -34 -76C-30 -88 -12 -90 -4 -86C6 -94 26 -90 30 -80C44 -80 54 -68 46 -57C36 -50 22 -56 14 -53C4 -50 -8 -54 -16 -52C-28 -50 -40 -50 -46 -56Z', tint, 9, -96, -44, 54))


def fig_tree(tint='green'):
    trunk = solid('M-5 0C-3 -18 -4 -26 -7 -40H8C4 -26 5 -12 7 0Z', 'brown')
    crown = canopy('M0 -96C-24 -98 -36 -82 -34 -66C-40 -50 -28 -34 -12 -36Q0 -30 13 -36C28 -34 40 -50 34 -66C36 -82 24 -98 0 -96Z', tint, 9, -102, -30, 42)
    return (trunk + crown
            + ''.join(dot(x, y, 2.8, 'red', .8) for x, y in ((-20, -78), (-4, -86), (14, -80), (-24, -60), (-8, -64), (8, -60), (24, -66), (-14, -46), (4, -46), (18, -50))))


def cedar(tint='green'):
    o = solid('M-3.4 0L-2 -104H2L4 0Z', 'brown')
    for y, w in ((-22, 34), (-42, 30), (-61, 24), (-79, 17), (-95, 10)):
        d = f'M{-w} {y}Q{-w * .5:.0f} {y - 12} 0 {y - 20}Q{w * .5:.0f} {y - 12} {w} {y}Q{w * .6:.0f} {y + 4} {w * .3:.0f} {y + 1}Q0 {y + 5} {-w * .3:.0f} {y + 1}Q{-w * .6:.0f} {y + 4} {-w} {y}Z'
        o += shape(d, blend(tint, 'teal', .3), 1.1) + stroke(f'M{-w * .6:.0f} {y - 3}Q0 {y - 12} {w * .6:.0f} {y - 3}', blend(tint, INK, .45), .8)
    return o


def dead_tree(tint='brown'):
    return (solid('M-6 0C-3 -20 -3 -34 -7 -46L-28 -66L-24 -69L-9 -56L-14 -84L-9 -85L-3 -58L4 -92L8 -90L5 -52L26 -72L29 -68L8 -40C5 -26 5 -14 8 0Z', tint)
            + stroke('M-1 -4Q1 -22 -1 -40M3 -8Q4 -20 4 -34M-18 -63L-26 -78M18 -65L30 -84', blend(tint, INK, .4), 1))


def flames(size=1.0):
    return place(solid('M0 0C-24 0 -28 -22 -18 -36C-16 -28 -12 -28 -12 -34C-16 -52 -2 -62 0 -78C10 -64 8 -54 14 -44C18 -48 18 -54 16 -58C30 -42 28 0 0 0Z', 'red')
                 + f'<path d="M0 -3C-16 -3 -18 -18 -10 -28C-8 -20 -4 -22 -5 -30C-6 -42 0 -48 1 -56C8 -44 6 -36 11 -26C20 -14 14 -3 0 -3Z" fill="{C["ochre"]}"/><path d="M1 -5C-8 -5 -9 -14 -4 -20C-1 -16 1 -20 1 -30C9 -20 12 -6 1 -5Z" fill="{C["gold"]}"/>', 0, 0, size)


def burning_tree(tint='brown'):
    return dead_tree(tint) + place(flames(.62), -17, -50) + place(flames(.7), 13, -52) + place(flames(.5), 0, -2)


def wheat(tint='gold', count=7):
    o = ''
    for i in range(count):
        x = (i - (count - 1) / 2) * 8
        h = 44 + (i * 37 % 11)
        ear = ''.join(f'M0 {-y}q-4 -2 -4 -6q4 1 4 6M0 {-y}q4 -2 4 -6q-4 1 -4 6' for y in range(0, 18, 4))
        o += stroke(f'M{x} 0Q{x + 1} {-h / 2:.0f} {x + 2} {-h}', INK, 2.6) + stroke(f'M{x} 0Q{x + 1} {-h / 2:.0f} {x + 2} {-h}', 'straw', 1.2)
        o += stroke(f'M{x - .6} -14q-7 -4 -9 -13M{x + .6} -22q7 -4 8 -12', 'leaf', 1.4)
        o += place(f'<path d="{ear}" fill="{colour(tint)}" stroke="{INK}" stroke-width=".7"/>' + stroke('M0 -19L-3 -27M0 -19V-29M0 -19L3 -27', 'gold', .7), x + 2, -h + 6, 1, (i - count / 2) * 2)
    return o


def sheaf(tint='gold'):
    return place(wheat(tint, 5), 0, 0, .92) + shape('M-16 -22Q0 -16 16 -22L16 -17Q0 -11 -16 -17Z', 'red', .9)


def flax(tint='sky', count=8):
    o = ''
    for i in range(count):
        x = (i - (count - 1) / 2) * 6.6
        h = 42 + (i * 29 % 13)
        o += (stroke(f'M{x} 0Q{x - 1} {-h / 2:.0f} {x + 1} {-h}', INK, 2.4) + stroke(f'M{x} 0Q{x - 1} {-h / 2:.0f} {x + 1} {-h}', 'green', 1.2)
              + stroke(f'M{x} -14l-4 -5M{x} -21l4 -5M{x} -28l-4 -5', 'leaf', 1.1))
        o += place(''.join(f'<ellipse cx="0" cy="-3.2" rx="1.9" ry="3.2" transform="rotate({a})" fill="{colour(tint)}" stroke="{INK}" stroke-width=".6"/>' for a in range(0, 360, 72)) + dot(0, 0, 1.2, 'gold', .4), x + 1, -h)
    return o


def reeds(tint='green', count=9):
    o = ''
    for i in range(count):
        x = (i - (count - 1) / 2) * 6
        h = 40 + (i * 41 % 22)
        o += shape(f'M{x - 2} 0Q{x - 1} {-h * .6:.0f} {x + (i % 3 - 1) * 5} {-h}Q{x + 2} {-h * .5:.0f} {x + 2} 0Z', ('green', 'leaf')[i % 2], .9)
        if i % 3 == 1: o += rod((x + 1, -h + 8), (x + 2, -h - 9), 3, 'brown')
    return o


def grass(tint='leaf'):
    return ''.join(shape(f'M{x - 2.4} 0Q{x - 1} {-h * .6:.0f} {x + lean} {-h}Q{x + 2} {-h * .5:.0f} {x + 2.4} 0Z', t, .8) for x, h, lean, t in
                   ((-26, 20, -6, 'green'), (-19, 30, -5, tint), (-12, 22, 3, 'green'), (-5, 34, -3, tint), (2, 26, 4, 'green'), (9, 36, 5, tint), (16, 24, 1, 'green'), (23, 28, 7, tint)))


def lotus_pond(tint='sky'):
    from heads import bloom
    pads = ''.join(shape(f'M{x - 11} -1Q{x} -7 {x + 11} -1Q{x} 4 {x - 11} -1Z', 'green', .8) for x in (-18, 2, 20))
    stem = lambda x, h: stroke(f'M{x * .5} 0Q{x * .6} {-h / 2} {x} {-h}', INK, 2.6) + stroke(f'M{x * .5} 0Q{x * .6} {-h / 2} {x} {-h}', 'green', 1.3)
    return (stem(-17, 24) + stem(17, 26) + stem(0, 38) + place(bloom(0, 0, 1), -17, -23, .2, -14) + place(bloom(0, 0, 1), 17, -25, .2, 14)
            + place(bloom(0, 0, 1), 0, -37, .26) + pads)


def thicket(tint='green'):
    return place(acacia('green'), -20, 0, .8) + place(fig_tree('leaf'), 24, 0, .82) + place(reeds(), -2, 0, .8)


def vine(tint='green'):
    rods = (rod((-24, 0), (-24, -56), 1.8, 'brown') + rod((24, 0), (24, -56), 1.8, 'brown') + stroke('M-26 -54Q0 -66 26 -54', INK, 4)
            + stroke('M-26 -54Q0 -66 26 -54', 'brown', 2.2))
    bunch = ''.join(dot(x, y, 2.3, 'violet', .6) for x, y in ((-3, 0), (1, 0), (5, 0), (-1, 4), (3, 4), (1, 8)))
    return (rods
            + ''.join(place(shape('M0 0L-7 -4L-5 3L-9 8L0 7L7 9L5 3L8 -4Z', 'green', .8), x, y) for x, y in ((-17, -58), (-2, -62), (14, -60)))
            + ''.join(place(bunch, x, y) for x, y in ((-14, -46), (4, -48), (18, -44))))


THINGS = {  # picture, width, height
    'palm-tree': (palm, 74, 134), 'papyrus': (papyrus, 62, 112), 'baobab': (acacia, 98, 92), 'fruit-tree': (fig_tree, 72, 97), 'pine-tree': (cedar, 70, 118), 'dead-wood': (dead_tree, 62, 92),
    'burning-tree': (burning_tree, 66, 112), 'wheat': (wheat, 62, 72), 'grain-bundle': (sheaf, 44, 62), 'flax': (flax, 56, 58), 'reed': (reeds, 60, 66), 'grass': (grass, 58, 38), 'high-grass': (grass, 58, 38),
    'lotus-flower': (lotus_pond, 62, 62), 'lotus': (lotus_pond, 62, 62), 'lily-pads': (lotus_pond, 62, 62), 'flowers': (lotus_pond, 62, 62), 'jungle': (thicket, 100, 82), 'grapes': (vine, 56, 66), 'flame': (lambda tint='': flames(), 54, 80),
}
