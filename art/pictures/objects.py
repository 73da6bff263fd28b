"""Boats, vessels, furniture and everything else that stands about."""
import math

import tools
from brush import dot, place, rod, shape, solid, stroke
from palette import COLOURS as C, INK, blend


def barque(tint='gold'):
    """A papyrus boat with both ends bound up, cabin and steering oar."""
    hull = 'M-66 -34C-62 -16 -46 -1 -22 0H22C46 -1 62 -16 66 -40C60 -38 58 -30 50 -24C38 -15 20 -14 0 -14C-20 -14 -36 -14 -48 -22C-56 -27 -58 -34 -66 -34Z'
    binds = stroke('M-54 -25L-49 -11M-42 -18L-38 -5M-26 -15L-24 -1M-8 -14V0M10 -14V0M28 -15L30 -2M43 -20L47 -8M54 -28L59 -20', 'red', 1.8)
    cabin = (shape('M-16 -15V-40H18V-15Z', 'white', 1.1) + shape('M-20 -40H22L19 -46H-17Z', 'blue', 1)
             + stroke('M-16 -34H18M-16 -20H18', 'red', 1.5) + shape('M-4 -15V-31H6V-15Z', 'ochre', .9))
    return (rod((-56, 2), (-34, -44), 1.8, 'brown') + shape('M-60 3L-53 -9L-49 -7L-54 6Z', 'brown', .9) + cabin + solid(hull, '#d8a447')
            + stroke('M-46 -18Q0 -6 48 -20', blend('gold', INK, .35), .8) + binds + place(tools.LOTUS, 66, -40, .8, 20))


def sail_boat(tint='blue'):
    """The long ship of the sea peoples."""
    hull = 'M-70 -44C-66 -20 -52 -2 -26 0H30C54 -2 66 -18 72 -48C62 -38 60 -26 48 -20C30 -14 -30 -14 -46 -20C-58 -26 -60 -40 -70 -44Z'
    sail = 'M-34 -98H36Q28 -70 34 -42H-32Q-26 -70 -34 -98Z'
    return (rod((0, -14), (0, -108), 2.4, 'brown') + shape(sail, 'white', 1.1)
            + f'<path d="M-31 -84H33Q31 -76 31 -70H-29Q-29 -76 -31 -84ZM-29 -58H31L33 -48H-31Z" fill="{C["red"]}"/>'
            + rod((-38, -98), (40, -98), 2, 'brown') + ''.join(rod((x, -12), (x - 9, 6), 1.4, 'brown') for x in range(-34, 44, 12))
            + solid(hull, '#6d5140')
            + ''.join(dot(x, -14, 5, t, .9) + dot(x, -14, 1.4, 'gold', .5) for x, t in zip(range(-38, 46, 13), ('red', 'white', 'blue', 'white', 'red', 'white', 'blue')))
            + shape('M70 -46Q80 -52 80 -42L72 -38Z', 'gold', .9))


def bier(tint='gold'):
    """A wrapped body on the lion bed."""
    import heads
    body = (solid('M-40 -34C-44 -44 -34 -48 -24 -47L34 -42Q44 -42 44 -36L42 -32H-36Z', '#ece0c0')
            + stroke('M-20 -46L-16 -33M-8 -45L-4 -33M6 -44L9 -33M19 -43L22 -33M31 -42L33 -33', 'ochre', 1.4))
    mask = place(f'<g transform="rotate(-90) scale(1 1)">{heads.head("none", "nemes", "#e0ac45", True)}</g>', -30, -39, .95)
    bed = (solid('M-62 -30H56Q60 -30 60 -26L58 -23H-60Z', 'gold')
           + ''.join(shape(f'M{x} -24L{x + 2} -8L{x - 1} 0H{x + 8}L{x + 7} -8L{x + 8} -24Z', 'gold', 1) for x in (-52, 42))
           + shape('M-64 -26C-72 -30 -72 -44 -62 -46C-54 -46 -52 -38 -55 -32Z', 'gold', 1) + dot(-64, -40, 1.2, INK, 0)
           + stroke('M60 -27C70 -30 66 -46 74 -50', INK, 4) + stroke('M60 -27C70 -30 66 -46 74 -50', 'gold', 2)
           + stroke('M-56 -26.6H56', 'blue', 1.6))
    jars = ''.join(place(shape('M-4 0Q-7 -10 -4 -15H4Q7 -10 4 0Z', 'cream', .8) + shape('M-4 -15Q-4 -21 0 -22Q4 -21 4 -15Z', t, .8), x, 0) for x, t in ((-24, 'blue'), (-8, 'gold'), (8, 'green'), (24, 'red')))
    return bed + jars + body + mask


def jar(tint='copper'):
    return place(tools.AMPHORA, 0, 0, 1.9)


def painted_jar(tint='copper'):
    body = 'M-8 -54H8L6 -46C26 -40 28 -16 12 0H-12C-28 -16 -26 -40 -6 -46Z'
    return (solid(body, '#e2c08c') + stroke('M-19 -32q5 -5 10 0t10 0t10 0t10 0M-19 -26q5 -5 10 0t10 0t10 0t10 0', 'rust', 1.6)
            + stroke('M-14 -10H14M-8 -50H8', 'rust', 1.6) + place(stroke('M-9 0Q0 5 9 0M-5 -1V-5M-2 0V-6M2 0V-6M5 -1V-5', 'rust', 1.5), 0, -17))


def urns(tint=''):
    return ''.join(place(solid('M-8 0Q-13 -20 -9 -30H9Q13 -20 8 0Z', 'cream') + shape('M-9 -30Q-9 -42 0 -44Q9 -42 9 -30Z', t, 1) + dot(4, -37, 1.2, INK, 0) + stroke('M0 -22V-6M-4 -20H4', 'blue', 1.2), x, 0) for x, t in ((-36, 'blue'), (-12, 'gold'), (12, 'black'), (36, 'red')))


def shards(tint=''):
    return (shape('M-30 0C-38 -14 -30 -30 -16 -32L-10 -22L-4 -28L0 -16L8 -20L6 0Z', 'copper', 1.1) + stroke('M-33 -16L2 -14', 'cream', 1.4)
            + shape('M12 0L18 -13L30 -8L28 0Z', 'copper', 1) + shape('M32 0L37 -7L43 0Z', 'copper', .9)
            + shape('M-46 0L-42 -8L-35 0Z', 'copper', .9))


def harp(tint='brown'):
    return (stroke('M-20 -2C10 4 28 -24 20 -92', INK, 8) + stroke('M-20 -2C10 4 28 -24 20 -92', 'ochre', 5.6)
            + shape('M-30 0Q-28 -14 -10 -13L8 -6Q2 2 -12 2Z', 'brown', 1.1)
            + stroke(''.join(f'M{-24 + i * 5} -8L{20.5 + i * .3:.1f} {-84 + i * 11}' for i in range(7)), INK, .7) + dot(20, -95, 4, 'gold', 1))


def chair(tint='brown'):
    return (shape('M-20 -62L-14 -62L-10 -32H18V-27L20 0H15L12 -22H-8L-12 0H-17L-14 -30Z', '#a5683a', 1.2)
            + shape('M-10 -32H18V-36H-9Z', 'red', .9) + stroke('M-9 -12H14', INK, 1.4))


def throne(tint='gold'):
    return (shape('M-24 0V-72H-14L-10 -38H26V0Z', 'gold', 1.2) + shape('M-16 -5V-32H20V-5Z', 'blue', 1)
            + stroke('M-10 -10V-28M-3 -10V-28M4 -10V-28M11 -10V-28', 'white', 1.6) + shape('M-10 -38H26V-43H-9Z', 'red', .9))


def block(tint=''):
    return (shape('M-34 0V-34H30V0Z', '#d8c49a', 1.2) + shape('M-34 -34L-24 -43H40L30 -34Z', '#efe0bb', 1.1)
            + shape('M30 0V-34L40 -43V-9Z', '#b49c70', 1.1) + stroke('M-28 -8l8 -4M-4 -20l9 -4M12 -10l7 -3M-22 -24l7 -3', 'brown', .9)
            + shape('M-44 3V0H44V3Z', 'brown', 1))


def rubble(tint=''):
    stones = ((-30, 0, 15), (-8, 0, 17), (16, 0, 16), (34, 0, 10), (-18, -13, 14), (6, -15, 14), (-4, -27, 11))
    return ''.join(shape(f'M{x - s} {y}L{x - s * .8:.1f} {y - s * .7:.1f}L{x - s * .1:.1f} {y - s:.1f}L{x + s * .8:.1f} {y - s * .7:.1f}L{x + s} {y}Z', t, 1.1) + stroke(f'M{x - s * .1:.1f} {y - s:.1f}l{s * .2:.1f} {s * .6:.1f}', INK, .7) for (x, y, s), t in zip(stones, ('#b9a585', '#a5906f', '#c2ae8c', '#a5906f', '#c8b592', '#b09b7a', '#c2ae8c')))


def campfire(tint=''):
    from plants import flames
    return (place(flames(.78), 0, -5) + rod((-26, -1), (18, -11), 4, 'brown') + rod((26, -1), (-18, -11), 4, 'brown')
            + ''.join(shape(f'M{x - 5} 1Q{x} -8 {x + 5} 1Z', 'gray', .9) for x in (-30, -20, 20, 30)))


def fence(tint=''):
    return (''.join(shape(f'M{x - 3} 0V-34L{x} -40L{x + 3} -34V0Z', '#a5683a', 1) for x in range(-36, 40, 14))
            + ''.join(rod((-42, y), (42, y + 1), 2.6, '#b98050') for y in (-27, -12)))


def wave(tint='blue', light='sky', foam='white'):
    return (solid('M-62 0C-50 -50 -10 -78 30 -66C48 -60 54 -44 44 -36C34 -30 24 -38 30 -46C14 -50 0 -36 6 -18Q20 -4 62 0Z', tint)
            + stroke('M-44 -10C-34 -40 -8 -60 18 -60M-28 -6C-22 -28 -8 -42 6 -50M-10 -4Q-8 -16 -2 -26', light, 3)
            + ''.join(dot(x, y, r, foam, .9) for x, y, r in ((34, -68, 5), (46, -60, 5), (52, -48, 4), (44, -36, 4), (22, -74, 4))))


def saucer(tint=''):
    beam = f'<path d="M-18 -34L-40 0H40L18 -34Z" fill="{C["gold"]}" opacity=".45"/>'
    return (beam + solid('M-20 -56C-20 -76 20 -76 20 -56Z', 'sky') + solid('M-56 -46C-40 -62 40 -62 56 -46C40 -32 -40 -32 -56 -46Z', '#a79b8c')
            + stroke('M-50 -46Q0 -38 50 -46', INK, 1)
            + ''.join(dot(x, y, 3.2, t, .8) for x, y, t in ((-34, -47, 'red'), (-17, -44, 'gold'), (0, -43, 'red'), (17, -44, 'gold'), (34, -47, 'red')))
            + stroke('M-12 -64Q-8 -70 0 -70', 'white', 2))


def skull(tint=''):
    return (shape('M-20 -30C-40 -34 -48 -50 -40 -62C-38 -50 -28 -44 -16 -42ZM20 -30C40 -34 48 -50 40 -62C38 -50 28 -44 16 -42Z', 'cream', 1.1)
            + solid('M-18 -40C-12 -48 12 -48 18 -40C20 -28 12 -20 9 -6Q0 2 -9 -6C-12 -20 -20 -28 -18 -40Z', 'white')
            + shape('M-13 -33Q-7 -38 -5 -30Q-8 -24 -13 -33ZM13 -33Q7 -38 5 -30Q8 -24 13 -33Z', 'black', .7)
            + stroke('M-3 -8V-14M3 -8V-14M0 -20V-30', INK, 1.2) + stroke('M-30 1H34', 'ochre', 2))


def bed(tint=''):
    import heads
    face = place(f'<g transform="rotate(-84)">{heads.head("wig", "", "#a9512f")}</g>', -24, -30, .9)
    return (face + solid('M-26 -36Q0 -46 30 -34L44 -30V-24H-28Z', 'white') + stroke('M-12 -40L-8 -25M4 -40L8 -25M20 -37L23 -25', 'red', 1.6)
            + shape('M-54 -24H50V-18H-54Z', '#a5683a', 1.1)
            + ''.join(shape(f'M{x} -18H{x + 6}L{x + 5} 0H{x}Z', '#a5683a', 1) for x in (-50, 42))
            + shape('M-46 -24Q-42 -34 -36 -24Z', 'ochre', 1))


def robber(tint=''):
    import figures
    return place(figures.person('savage', 'carry', 'basket'), -8, 0, .95)


def oasis(tint=''):
    from plants import palm, reeds
    return (place(palm('green', 78), -22, -8, .8) + place(palm('green', 84), 22, -8, .74) + place(reeds(), 0, -6, .5)
            + shape('M-56 -3Q-30 -14 0 -12Q34 -14 56 -3Q30 7 0 6Q-30 7 -56 -3Z', 'sky', 1.1)
            + stroke('M-34 -3l5 -3 5 3 5 -3 5 3 5 -3 5 3M6 0l5 -3 5 3 5 -3 5 3', 'blue', 1.4))


def chariot(tint=''):
    wheel = ''.join(stroke(f'M-26 -20L{-26 + 18 * math.cos(a):.1f} {-20 + 18 * math.sin(a):.1f}', 'brown', 2) for a in (i * math.pi / 3 for i in range(6)))
    from animals import donkey
    return (place(donkey('#b98a5e', False), 42, 0, .95) + rod((-20, -26), (46, -44), 2, 'brown')
            + shape('M-46 -26H-12V-58Q-16 -62 -22 -58Q-26 -40 -46 -36Z', 'red', 1.1) + stroke('M-18 -54Q-22 -38 -40 -32', 'gold', 2)
            + f'<circle cx="-26" cy="-20" r="18" fill="none" stroke="{INK}" stroke-width="5"/><circle cx="-26" cy="-20" r="18" fill="none" stroke="{C["ochre"]}" stroke-width="2.8"/>'
            + wheel + dot(-26, -20, 3.4, 'gold', .9))


def tablet(tint=''):
    signs = ''.join(stroke(f'M{x} -86v60', 'brown', .8) + stroke(''.join(f'M{x + 4} {y}h7M{x + 6} {y + 5}l4 4' for y in range(-84 + k, -30, 15)), 'rust', 1.4) for k, x in enumerate((-24, -9, 6)))
    return (shape('M-28 -92H28V-16H-28Z', 'white', 1.1) + signs + shape('M-33 -100H33V-91H-33Z', 'cream', 1.1)
            + shape('M-33 -17H33V-8H-33Z', 'cream', 1.1))


THINGS = {
    'barque': (barque, 140, 56), 'trireme': (sail_boat, 152, 110), 'galley': (sail_boat, 152, 110), 'sarcophagus': (bier, 146, 52),
    'amphora': (jar, 40, 52), 'jug': (jar, 40, 52), 'painted-pottery': (painted_jar, 52, 56), 'egyptian-urns': (urns, 96, 46),
    'broken-pottery': (shards, 92, 34), 'harp': (harp, 62, 100), 'wooden-chair': (chair, 44, 63), 'throne-king': (throne, 54, 73),
    'throne': (throne, 54, 73), 'stone-block': (block, 90, 46), 'stone-pile': (rubble, 92, 40), 'rock': (rubble, 92, 40),
    'campfire': (campfire, 70, 70), 'wooden-fence': (fence, 90, 42), 'big-wave': (wave, 128, 80), 'ufo': (saucer, 116, 76),
    'desert-skull': (skull, 90, 64), 'animal-skull': (skull, 90, 64), 'person-in-bed': (bed, 108, 48), 'robber': (robber, 62, 126),
    'oasis': (oasis, 116, 118), 'chariot': (chariot, 140, 92), 'scroll-unfurled': (tablet, 80, 104),
    'basket': (lambda tint='': place(tools.BASKET, 0, 0, 2), 50, 36),
}
