"""Tools and works of the crafts: what stands beside a person on the cards of knowledge."""
import tools
from brush import dot, place, rod, shape, solid, stroke
from palette import COLOURS as C, INK, blend


def scales(tint=''):
    """The balance that weighs a heart against a feather."""
    pan = lambda x, y, load: stroke(f'M{x} {y - 34}L{x - 14} {y}M{x} {y - 34}L{x + 14} {y}', INK, 1.2) + load + shape(f'M{x - 17} {y}H{x + 17}Q{x} {y + 13} {x - 17} {y}Z', 'gold', 1.2)
    heart = place(shape('M0 0C-10 -8 -9 -18 0 -14C9 -18 10 -8 0 0Z', 'red', 1.1), -34, -41)
    plume = place(shape('M0 0C-9 -10 -8 -26 2 -30C9 -26 7 -10 0 0Z', 'white', 1.1) + stroke('M0 0Q-1 -16 2 -28', INK, .9), 34, -47)
    return (rod((0, 0), (0, -94), 3.2, 'brown') + shape('M-16 0L-10 -7H10L16 0Z', 'brown', 1.1) + rod((-36, -76), (36, -82), 2.6, 'gold')
            + pan(-34, -42, heart) + pan(34, -48, plume) + dot(0, -96, 5, 'gold', 1.2))


def stela(tint=''):
    """A stone with rounded top, written all over."""
    signs_ = ''.join(f'M{x} {y}h{w}' for y in (-50, -40, -30, -20) for x, w in ((-20, 9), (-7, 5), (2, 12), (18, 4)))
    figure = lambda x, m: place(shape('M-3 0L-2 -8H2L4 0Z', 'white', .6) + shape('M-3 -8H3L4 -15H-4Z', 'red', .6) + dot(0, -18, 2.6, 'red', .6) + stroke('M3 -13L8 -16', 'red', 1.8), x, -59, 1, mirror=m)
    return (solid('M-30 0V-62Q-30 -92 0 -92Q30 -92 30 -62V0Z', '#dcc9a0') + stroke('M-25 -4V-62Q-25 -87 0 -87Q25 -87 25 -62V-4', 'ochre', 1.4)
            + figure(-11, False) + figure(11, True) + stroke('M-23 -57H23', 'brown', 1.3) + stroke(signs_, 'blue', 3)
            + shape('M-36 0H36V-5H-36Z', 'sand', 1.1))


def soul_bird(tint=''):
    """The soul: a bird with the head of its owner."""
    import heads
    body = (solid('M-46 -4C-30 -12 -22 -34 -4 -42C12 -46 22 -38 20 -24C18 -10 6 -4 -8 -6L-40 8Z', 'teal')
            + shape('M-34 0C-20 -10 -12 -28 4 -32C8 -18 -2 -8 -14 -6L-46 10Z', 'blue', 1.1)
            + stroke('M-12 -28Q-4 -20 -8 -12M-22 -16Q-14 -12 -18 -6', 'gold', 1.4))
    return (stroke('M0 -8V0H8M10 -10V0H18', INK, 4) + stroke('M0 -8V0H8M10 -10V0H18', 'gold', 2) + body
            + place(heads.head('wig', '', '#a9512f', True), 10, -36, 1.25))


def river_gauge(tint=''):
    """Steps with marks that tell how high the river stands."""
    return (solid('M-40 0V-80H-28V-64H-14V-48H0V-32H14V-16H28V0Z', 'cream')
            + stroke('M-40 -64H-28M-40 -48H-14M-40 -32H0M-40 -16H14', 'brown', 1, .6) + shape('M30 0V-92H42V0Z', 'sand', 1.2)
            + stroke(''.join(f'M31 {y}h{6 if i % 2 else 9}' for i, y in enumerate(range(-84, -4, 9))), 'red', 1.8)
            + f'<path d="M-10 0V-26H56V0Z" fill="{C["sky"]}" opacity=".72"/>'
            + stroke('M-8 -26l6 -4 6 4 6 -4 6 4 6 -4 6 4 6 -4 6 4 6 -4 6 4M-2 -14l6 -4 6 4 6 -4 6 4 6 -4 6 4 6 -4 6 4', 'blue', 1.8))


def toilet_table(tint=''):
    """Mirror, paint and ointment."""
    return (shape('M-32 -30H32V-25H-32Z', '#a5683a', 1.1)
            + ''.join(shape(f'M{x} -25H{x + 5}L{x + 4} 0H{x + 1}Z', '#a5683a', 1) for x in (-28, 23))
            + place(dot(0, -22, 11, 'gold', 1.4) + dot(0, -22, 8, '#f3dfa6', .6) + rod((0, -10), (0, 0), 2.2, 'brown'), -12, -30)
            + place(tools.FLASK, 10, -33, 1.1) + place(tools.JUG, 23, -31, .8))


def kiln(tint=''):
    return (stroke('M0 -62q-9 -9 0 -17t0 -15', 'gray', 3.6, .7)
            + solid('M-26 0C-34 -28 -22 -44 -9 -50V-60H9V-50C22 -44 34 -28 26 0Z', '#b8673a')
            + shape('M-11 0Q-11 -19 0 -20Q11 -19 11 0Z', 'black', 1.1)
            + f'<path d="M-8 0Q-7 -11 0 -16Q7 -11 8 0Z" fill="{C["red"]}"/><path d="M-4 0Q-4 -6 0 -10Q4 -6 4 0Z" fill="{C["gold"]}"/>'
            + stroke('M-22 -32Q0 -26 22 -32M-27 -18H-13M13 -18H27', blend('#b8673a', INK, .45), 1.1))


def ingots(tint=''):
    bar = lambda x, y: shape(f'M{x - 15} {y}L{x - 19} {y - 11}Q{x} {y - 7} {x + 19} {y - 11}L{x + 15} {y}Q{x} {y - 3} {x - 15} {y}Z', 'copper', 1.1)
    return bar(-20, 0) + bar(20, 0) + bar(0, -10)


def plough_team(tint=''):
    from animals import cattle
    return (place(cattle(), 34, 0, .92) + rod((-50, -5), (18, -40), 2.4, 'brown') + shape('M-62 2L-40 -10L-34 -4L-52 4Z', 'ochre', 1.1)
            + stroke('M-48 -6C-54 -22 -62 -32 -72 -36', INK, 5) + stroke('M-48 -6C-54 -22 -62 -32 -72 -36', 'brown', 2.8)
            + shape('M14 -46L24 -52L28 -36L20 -33Z', 'brown', 1))


def glassware(tint=''):
    jar = lambda x, k, t: place(shape('M-5 -34H5L4 -27C14 -20 12 -4 5 0H-5C-12 -4 -14 -20 -4 -27Z', t, 1.1) + stroke('M-9 -18l4 4 5 -4 5 4 4 -4M-9 -11l4 4 5 -4 5 4 4 -4', 'gold', 1.5) + stroke('M-6 -22Q-8 -14 -6 -8', 'white', 1.4, .8), x, -22, k)
    return (shape('M-36 -22H36V-17H-36Z', '#a5683a', 1.1)
            + ''.join(shape(f'M{x} -17H{x + 5}L{x + 4} 0H{x + 1}Z', '#a5683a', 1) for x in (-32, 27)) + jar(-22, .92, 'blue')
            + jar(2, 1.2, 'teal') + jar(25, .8, 'sky'))


def potters_wheel(tint=''):
    return (shape('M-6 -6H6L4 -20H-4Z', 'brown', 1) + shape('M-14 0L-9 -7H9L14 0Z', 'gray', 1.1)
            + shape('M-22 -20Q0 -28 22 -20Q0 -13 -22 -20Z', 'gray', 1.1) + place(tools.JUG, 0, -21, 1.7) + place(tools.AMPHORA, 36, 0, 1.1))


def mural(tint=''):
    """A wall half painted."""
    import figures
    return (shape('M-40 0V-94H40V0Z', '#f0e0b8', 1.4) + shape('M-40 -94H40V-84H-40Z', 'blue', 1.1)
            + stroke('M-32 -89h2M-20 -89h2M-8 -89h2M4 -89h2M16 -89h2M28 -89h2', 'gold', 3)
            + place(figures.person('woman', 'offer', 'lotus'), -16, -12, .62)
            + stroke('M18 -12L20 -44L12 -56L28 -56L22 -44L26 -12M20 -62a6 6 0 1 0 .1 0', 'red', 1.2) + shape('M-40 -12H40V0H-40Z', 'red', 1.1))


def sledge_boat(tint=''):
    from objects import barque, block
    return place(barque(), 0, 0, 1) + place(block(), 2, -12, .62)


def standards(tint=''):
    """The signs of two districts."""
    import symbols
    pole = lambda x, sign, t: rod((x, 0), (x, -66), 2.6, 'brown') + shape(f'M{x - 20} -64H{x + 20}V-71H{x - 20}Z', 'ochre', 1.1) + place(symbols.thing(sign, 34, t, 20), x, -70) + stroke(f'M{x - 14} -64Q{x - 20} -50 {x - 15} -36', t, 2.8)
    return pole(-24, 'rabbit', 'red') + pole(24, 'ibis', 'blue')


def figs(tint=''):
    from plants import fig_tree
    return place(fig_tree(), -6, 0) + place(tools.BASKET, 32, 0, 1.1)


THINGS = {
    'scales': (scales, 100, 102), 'stela': (stela, 74, 93), 'soul-bird': (soul_bird, 74, 72), 'river-gauge': (river_gauge, 98, 93),
    'toilet-table': (toilet_table, 68, 66), 'kiln': (kiln, 62, 92), 'ingots': (ingots, 82, 24), 'plough-team': (plough_team, 150, 84),
    'glassware': (glassware, 76, 64), 'potters-wheel': (potters_wheel, 74, 54), 'mural': (mural, 82, 95), 'sledge-boat': (sledge_boat, 140, 56),
    'standards': (standards, 92, 104), 'figs': (figs, 86, 97),
}
