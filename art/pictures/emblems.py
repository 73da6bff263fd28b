"""Signs of gods and powers, small creatures and odd things of the stories."""
import tools
from brush import dot, place, rod, shape, solid, stroke
from heads import bloom
from palette import COLOURS as C, INK, blend


def scorpion(tint='rust'):
    tail = 'M-26 -16C-52 -22 -58 -52 -38 -66C-26 -72 -14 -64 -16 -54'
    legs = ''.join(stroke(f'M{x} -14q{d} -12 {d * 2} 0l{d * .4:.0f} 13', INK, 2.6) for x, d in ((-14, -6), (-4, -5), (6, 5), (16, 6)))
    claw = lambda y, s: stroke(f'M22 -16Q34 {y} 46 {y - 4}', INK, 6) + stroke(f'M22 -16Q34 {y} 46 {y - 4}', tint, 3.6) + shape(f'M44 {y - 8}Q60 {y - 14 * s} 68 {y - 2}L58 {y - 3}L66 {y + 5}Q52 {y + 8} 44 {y}Z', tint, 1.2)
    return (stroke(tail, INK, 11) + stroke(tail, tint, 8) + stroke('M-44 -24l-7 5M-52 -38l-8 0M-46 -56l-7 -6M-32 -64l-1 -8', INK, 1.4)
            + shape('M-20 -56Q-14 -62 -10 -54L-12 -40Z', 'black', 1) + legs + claw(-26, 1) + claw(-6, .4)
            + solid('M-28 -16C-24 -28 18 -28 26 -16C18 -4 -24 -4 -28 -16Z', tint)
            + stroke('M-16 -24Q-12 -16 -16 -8M-6 -25Q-2 -16 -6 -7M5 -25Q9 -16 5 -7', INK, 1.1) + dot(20, -19, 1.6, 'white', .7))


def locust(tint='leaf'):
    far = 'M-6 -26L-26 -58L-40 -8'
    return (stroke('M20 -18L28 0M10 -16L10 0M-2 -16L-8 0', INK, 3) + stroke('M20 -18L28 0M10 -16L10 0M-2 -16L-8 0', 'green', 1.4)
            + solid('M-52 -20C-30 -34 4 -36 20 -32C34 -36 46 -30 46 -22C42 -12 26 -12 14 -14C-8 -12 -36 -12 -52 -20Z', tint)
            + shape('M12 -32C-10 -42 -40 -34 -60 -22C-38 -20 -10 -22 12 -26Z', 'cream', 1.1)
            + stroke('M6 -31Q-20 -34 -48 -24M4 -28Q-20 -30 -44 -23', 'brown', .9) + stroke(far, INK, 6) + stroke(far, 'green', 3.6)
            + stroke('M24 -33Q22 -22 26 -14', INK, 1.1) + dot(37, -26, 2.8, 'red', 1)
            + stroke('M40 -32Q52 -48 64 -50M38 -33Q46 -52 56 -60', INK, 1.4))


def frog(tint='green'):
    return (shape('M-34 0C-40 -12 -30 -22 -22 -24L-18 -4Z', blend(tint, INK, .15), 1.1)
            + solid('M-30 -6C-30 -28 -8 -40 8 -46C20 -50 34 -46 36 -36C36 -28 26 -26 22 -20C20 -10 14 -4 6 -3L-20 -2Z', tint)
            + shape('M-28 0C-36 -20 -14 -26 -8 -14C-6 -8 -8 -4 -4 0Z', tint, 1.2) + shape('M12 -20L18 -2L30 0H8L8 -14Z', tint, 1.1)
            + dot(22, -46, 5.4, 'gold', 1.2) + dot(23, -46, 2.4, INK, 0) + stroke('M20 -33Q30 -32 36 -36', INK, 1.2)
            + ''.join(dot(x, y, 2, blend(tint, INK, .3), 0) for x, y in ((-8, -34), (0, -38), (-16, -28))))


def swamp(tint=''):
    from plants import papyrus, reeds
    pool = (solid('M-60 -3Q-30 -16 0 -13Q34 -16 60 -3Q30 8 0 7Q-30 8 -60 -3Z', '#6f8f86')
            + stroke('M-30 -3l5 -3 5 3 5 -3 5 3M6 0l5 -3 5 3 5 -3 5 3', 'blue', 1.4))
    return (place(papyrus(), -34, -6, .62) + place(reeds(), 28, -6, .9) + pool + place(bloom(0, 0, 1), 4, -6, .13)
            + shape('M-22 -2Q-12 -9 -2 -2Q-12 4 -22 -2Z', 'green', .9))


def broken_shield(tint=''):
    return (place(shape('M-24 0V-44Q-24 -64 -4 -68L2 -52L-8 -38L2 -24L-6 -12L0 0Z', 'white', 1.5) + f'<path d="M-18 -46Q-8 -50 -9 -38Q-14 -32 -19 -36ZM-17 -14Q-9 -16 -10 -6H-18Z" fill="{C["brown"]}"/>', -4, 0, 1, -9)
            + place(shape('M6 0L0 -12L8 -24L-2 -38L8 -52L4 -67Q26 -62 26 -44V0Z', 'white', 1.5) + f'<path d="M12 -50Q22 -52 20 -40L13 -38ZM12 -18Q21 -20 20 -8L11 -7Z" fill="{C["brown"]}"/>', 12, 0, 1, 12)
            + rod((-44, -2), (-16, -7), 2, 'brown') + rod((34, -3), (52, -14), 2, 'brown'))


def crossed_axes(tint=''):
    return place(tools.AXE, -8, -26, 2.5, 38) + place(tools.AXE, 8, -26, 2.5, -38, True)


def dolmen(tint=''):
    return (solid('M-42 0L-38 -44L-24 -46L-20 0Z', '#a89f8e') + solid('M20 0L23 -45L38 -44L43 0Z', '#988f7e')
            + solid('M-54 -44L-46 -62L8 -68L52 -60L58 -46L0 -42Z', '#b8af9d')
            + stroke('M-32 -36L-30 -16M30 -34L32 -14M-36 -54L-4 -58M14 -58L40 -54', INK, 1.1, .6)
            + ''.join(shape(f'M{x} 0q3 -7 8 -6q5 1 5 6Z', '#a89f8e', .9) for x in (-62, 52)))


def crack(tint=''):
    gap = 'M-62 0L-44 -9L-30 -4L-14 -14L-2 -5L16 -15L28 -6L46 -10L64 0L44 5L24 3L6 9L-12 4L-34 8Z'
    stones = ''.join(place(shape('M-9 0L-7 -11L3 -14L10 -6L8 2Z', t, 1.2), x, y, k, r) for x, y, k, r, t in ((-38, -26, 1, 20, 'sand'), (-12, -44, .8, -14, 'ochre'), (14, -34, 1.1, 30, 'sand'), (36, -50, .7, 8, 'ochre'), (46, -24, .9, -24, 'sand')))
    return shape(gap, 'black', 1.6) + stones + stroke('M-52 -16L-62 -30M-22 -24L-26 -38M4 -22L2 -40M28 -20L34 -36M52 -14L62 -28', 'rust', 2.2)


def storm(tint=''):
    """Sand that comes as a wall."""
    from objects import wave
    curl = wave('ochre', 'cream', '#d9a45c')
    return (place(wave('#d9a45c', 'cream', 'ochre'), -14, -34, 1.1) + place(curl, 22, -12, 1.0)
            + place(wave('#c48a45', 'cream', 'ochre'), -26, 0, .86)
            + ''.join(dot(x, y, 2.4, 'brown', .8) for x, y in ((74, -80), (60, -98), (84, -52), (52, -110), (70, -24), (88, -70))))


def eclipse(tint=''):
    rays = ''.join(f'<path d="M-5 -36L0 -62L5 -36Z" transform="translate(0 -62) rotate({a})" fill="{C["gold"]}" stroke="{INK}" stroke-width="1.4"/>' for a in range(0, 360, 24))
    return (rays + dot(0, -62, 36, 'gold', 1.8) + dot(0, -62, 31, '#2a2430', 1.4)
            + '<path d="M-24 -78A30 30 0 0 1 6 -92" fill="none" stroke="#6a5a6a" stroke-width="3" stroke-linecap="round"/>')


def falcon_standard(tint=''):
    """The falcon on its pole with a streamer."""
    bird = (shape('M-20 6C-14 -2 -14 -24 0 -34C4 -44 18 -44 20 -34L26 -28Q26 -22 20 -25C20 -12 14 0 4 6L-34 18Z', 'gold', 1.2)
            + shape('M-8 -20C-4 -6 -14 6 -34 16C-30 0 -22 -14 -8 -20Z', 'blue', 1) + dot(12, -34, 2.2, INK, 0)
            + stroke('M11 -30Q12 -24 8 -22', INK, 1.4) + stroke('M0 6V12H8M8 4V10H15', INK, 2))
    return (rod((0, 0), (0, -66), 3, 'brown') + shape('M-26 -66H28V-73H-26Z', 'ochre', 1.1) + place(bird, 0, -85)
            + stroke('M-20 -66Q-30 -46 -22 -26M-14 -66Q-20 -48 -14 -34', 'red', 3))


def neith_sign(tint=''):
    arrow = lambda turn: place(rod((-46, 0), (40, 0), 2.2, 'cream') + shape('M38 -5L54 0L38 5Z', 'gray', 1) + shape('M-46 0L-54 -6H-42L-36 0L-42 6H-54Z', 'red', 1), 0, -50, 1, turn)
    return (arrow(-42) + arrow(-138) + shape('M-22 -20V-66Q-22 -84 0 -84Q22 -84 22 -66V-20Q0 -10 -22 -20Z', 'white', 1.5)
            + f'<path d="M-14 -62Q-3 -66 -4 -54Q-10 -48 -15 -52ZM4 -38Q13 -42 14 -32Q10 -26 4 -29Z" fill="{C["brown"]}"/>'
            + stroke('M-22 -20V-66Q-22 -84 0 -84Q22 -84 22 -66V-20Q0 -10 -22 -20Z', 'red', 1.6))


def pillar(tint=''):
    """The pillar of lasting order."""
    bars = ''.join(shape(f'M{-w} {y}H{w}V{y - 7}H{-w}Z', t, 1.1) for y, w, t in ((-58, 17, 'blue'), (-68, 18, 'gold'), (-78, 19, 'green'), (-88, 20, 'red')))
    return (shape('M-16 0L-8 -14V-56H8V-14L16 0Z', 'gold', 1.3) + stroke('M-7 -50H7M-7 -45H7M-7 -40H7', 'blue', 2.2) + bars
            + shape('M-10 -95H10V-102H-10Z', 'gold', 1.1))


def life(tint=''):
    return place(tools.ANKH, 0, -46, 2.8)


def statue_at_work(tint=''):
    """A figure half out of its block."""
    import figures
    return (place(figures.person('king1', 'walk'), -2, -6, .72)
            + shape('M-24 0V-40L-14 -46L-18 -56L-8 -52L2 -60L10 -52L20 -54L18 -42L26 -36V0Z', '#cfc0a0', 1.4)
            + stroke('M-14 -30L-6 -22M8 -34L14 -22M-10 -12L0 -8', INK, 1, .6) + shape('M-32 2V-4H34V2Z', 'brown', 1.1))


def hall_of_the_east(tint=''):
    roof = lambda y, w: shape(f'M{-w - 12} {y - 2}Q{-w * .6:.0f} {y - 4} {-w * .5:.0f} {y - 18}H{w * .5:.0f}Q{w * .6:.0f} {y - 4} {w + 12} {y - 2}L{w} {y + 4}H{-w}Z', '#5a6f6a', 1.3)
    floor = lambda y, w, h: shape(f'M{-w} {y}V{y - h}H{w}V{y}Z', 'red', 1.2) + stroke(f'M{-w * .5:.0f} {y}V{y - h}M0 {y}V{y - h}M{w * .5:.0f} {y}V{y - h}', 'gold', 1.8)
    return (shape('M-46 0V-6H46V0Z', 'cream', 1.2) + floor(-6, 36, 24) + roof(-30, 42) + floor(-46, 27, 18) + roof(-64, 33) + floor(-80, 17, 14)
            + roof(-94, 23) + rod((0, -112), (0, -122), 2, 'gold'))


def treasure(tint=''):
    rings_ = ''.join(f'<circle cx="{x}" cy="{y}" r="6" fill="none" stroke="{INK}" stroke-width="5"/><circle cx="{x}" cy="{y}" r="6" fill="none" stroke="{C["gold"]}" stroke-width="3"/>' for x, y in ((-14, -30), (0, -34), (14, -30), (-7, -38), (8, -39)))
    return rings_ + shape('M-28 -28H28L22 0H-22Z', 'blue', 1.4) + stroke('M-26 -20H26M-23 -8H23', 'gold', 2.2)


def reed_leaves(tint=''):
    leaf = (shape('M-3 0V-44C-14 -60 -14 -86 2 -92C14 -82 12 -58 4 -44V0Z', 'leaf', 1.4)
            + stroke('M0 -40L2 -84M0 -52L-6 -62M1 -62L-6 -74M1 -52L7 -62M2 -64L8 -74', 'green', 1.4))
    return place(leaf, -13, 0) + place(leaf, 13, 0)


def rooster(tint='green'):
    tint = 'leaf' if tint in ('', 'green') else tint
    return (stroke('M-4 -18L-6 -1H2M8 -18L8 -1H16', INK, 4) + stroke('M-4 -18L-6 -1H2M8 -18L8 -1H16', 'gold', 2)
            + ''.join(shape(f'M-20 -36C-36 {-44 - k} -46 {-62 - k} {-40 + k} {-76 - k * .6:.0f}C-28 {-64 - k * .5:.0f} -20 -52 -12 -44Z', t, 1.2) for k, t in ((-14, 'green'), (-4, 'teal'), (8, 'green')))
            + solid('M-26 -36C-22 -20 -8 -12 4 -14C20 -16 26 -32 26 -46C26 -56 34 -60 30 -70C26 -78 12 -76 12 -64C12 -50 2 -44 -8 -44Z', tint)
            + shape('M12 -72L10 -84L18 -78L22 -88L26 -78L34 -80L30 -68Z', 'red', 1.1) + shape('M31 -69L42 -64L31 -62Z', 'gold', 1)
            + shape('M26 -61Q34 -54 28 -48Q22 -52 26 -61Z', 'red', 1) + dot(24, -68, 2, INK, 0)
            + shape('M-18 -34C-8 -42 8 -38 12 -30C6 -20 -8 -20 -18 -34Z', 'green', 1.1))


def rain_cloud(tint=''):
    drops = stroke('M-34 -34l-4 12M-18 -28l-4 12M-2 -32l-4 12M14 -28l-4 12M30 -34l-4 12M-26 -14l-4 12M-8 -10l-4 12M10 -14l-4 12M26 -12l-4 12', 'blue', 3)
    return (drops + solid('M-44 -40C-60 -44 -56 -66 -38 -64C-34 -84 -6 -88 4 -72C18 -84 42 -74 40 -58C58 -58 58 -40 42 -40Z', 'white')
            + stroke('M-30 -54Q-26 -64 -16 -62M6 -60Q14 -70 26 -62', 'sky', 2.4))


def mud_bricks(tint=''):
    brick = lambda x, y: shape(f'M{x - 19} {y}V{y - 13}H{x + 15}V{y}Z', '#b9793f', 1.3) + shape(f'M{x - 19} {y - 13}L{x - 13} {y - 19}H{x + 21}L{x + 15} {y - 13}Z', '#cf9452', 1.2) + shape(f'M{x + 15} {y}V{y - 13}L{x + 21} {y - 19}V{y - 6}Z', '#96602f', 1.2) + stroke(f'M{x - 12} {y - 4}l6 -2M{x + 2} {y - 7}l6 -2', 'straw', 1.3)
    return brick(-22, 0) + brick(22, 0) + brick(-1, -19)


def ostrich_feather(tint=''):
    barbs = ''.join(f'M{x:.0f} {y}q{-9 - k} -2 {-11 - k} -11M{x:.0f} {y}q{8 + k} -4 {9 + k} -13' for y, x, k in ((-20, 0, 0), (-32, 1, 2), (-44, 2, 3), (-56, 3, 3), (-68, 5, 1)))
    return (solid('M-2 0C-20 -18 -24 -60 -8 -86C0 -100 22 -98 24 -84C24 -76 14 -76 15 -82C24 -58 18 -20 2 0Z', 'white')
            + stroke(barbs, 'gray', 1.3) + stroke('M0 2Q-2 -40 8 -84', INK, 1.7))


def offering_table(tint=''):
    """Bread, a jar and flowers, as before every great man."""
    loaf = lambda x, t, h: shape(f'M{x - 5} -36Q{x - 5} {-36 - h} {x} {-36 - h}Q{x + 5} {-36 - h} {x + 5} -36Z', t, 1)
    flowers = place(bloom(0, 0, 1), -14, -50, .16, -20) + place(bloom(0, 0, 1), 14, -50, .16, 20) + place(bloom(0, 0, 1), 0, -56, .19)
    return (flowers + loaf(-18, 'cream', 13) + loaf(-8, 'ochre', 15) + loaf(2, 'cream', 15) + loaf(12, 'ochre', 14) + loaf(21, 'cream', 12)
            + shape('M-28 -36H28V-31H-28Z', 'white', 1.1) + shape('M-5 -31L-9 0H9L5 -31Z', 'red', 1.1)
            + stroke('M-7 -10H7M-6 -20H6', 'gold', 1.4))


def flower_jar(tint=''):
    stems = ''.join(place(stroke('M0 0V-22', INK, 3) + stroke('M0 0V-22', 'green', 1.5) + place(bloom(0, 0, 1), 0, -20, .17), 0, -30, 1, t) for t in (-26, 26, 0))
    return (stems + shape('M-5 -34H5L4 -28C14 -22 12 -8 5 -4H-5C-12 -8 -14 -22 -4 -28Z', 'blue', 1.1)
            + stroke('M-9 -18H9M-8 -12H8', 'white', 1.3) + shape('M-10 0L-6 -8H6L10 0Z', 'brown', 1))


THINGS = {
    'scorpion': (scorpion, 130, 72), 'cricket': (locust, 122, 60), 'frog': (frog, 74, 52), 'swamp': (swamp, 122, 74),
    'broken-shield': (broken_shield, 96, 72), 'crossed-axes': (crossed_axes, 92, 82), 'menhir': (dolmen, 122, 68), 'dolmen': (dolmen, 122, 68),
    'earth-crack': (crack, 128, 60), 'sandstorm': (storm, 150, 106), 'eclipse': (eclipse, 124, 124), 'falcon-moon': (falcon_standard, 66, 128),
    'totem': (falcon_standard, 66, 128), 'arrows-shield': (neith_sign, 104, 92), 'djed-pillar': (pillar, 42, 103), 'ankh': (life, 40, 76),
    'stone-crafting': (statue_at_work, 68, 100), 'pagoda': (hall_of_the_east, 110, 122), 'gold-bar': (treasure, 60, 46),
    'hieroglyph-y': (reed_leaves, 52, 93), 'chicken': (rooster, 92, 90), 'fluffy-cloud': (rain_cloud, 104, 90),
    'clay-brick': (mud_bricks, 88, 38), 'feather': (ostrich_feather, 46, 98), 'gold-nuggets': (treasure, 60, 46),
    'offering-table': (offering_table, 62, 76), 'flower-jar': (flower_jar, 46, 72),
}
