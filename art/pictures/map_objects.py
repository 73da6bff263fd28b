"""What people put on the maps, piece by piece; the game arranges the pieces on a cell.

A picture is a quarter higher than wide. The middle of its ground lies three tenths of its width above the lower edge.
"""
from random import Random

import animals as a
import buildings as b
import crafts
import figures
import objects as o
import plants as p
import scenes
import wonders
from brush import dot, place, rod, shape, solid, stroke
from masonry import (CLAY, DARK, LIME, MUD, STONE, at, awning, block, cornice, courses, dome, door, face, flag, flat, hoist, niches, panel,
                     post, ridge_tent, row, scaffold, smoke, square, stand, windows)
from palette import INK, blend

SOOT, SLATE, LAPIS = '#8a7462', '#7d7f8c', '#2456a6'


def room(u, v, wide, deep, high, tint, base=0, left='', right='', terrace='#b9793f'):
    return block(u, v, wide, deep, high, tint, base, 1, left=left, right=right, top=square(wide - 9, deep - 9, terrace))


def house():
    return (room(-4, -8, 48, 36, 30, LIME, left=door(-12) + windows(18, 12), right=windows(17, -8, 8))
            + room(14, 20, 26, 22, 17, MUD, left=windows(6, 0)) + stand(o.jar(), -22, 22, scale=.34))


def mud_house():
    return (room(0, 0, 54, 42, 25, MUD, left=door(10, 15, LIME) + windows(13, -14), right=windows(13, -9, 9), terrace='straw')
            + room(-13, -7, 24, 24, 16, LIME, 25, left=door(0, 9, 'blue')))


def town_house(cloth, high):
    storeys = lambda *xs: ''.join(windows(y, *xs) for y in range(24, high - 8, 15))
    band = panel(0, 0, 46, 7, cloth, .4)
    return (room(0, 0, 46, 46, high, LIME, left=band + door(0, 15, 'gold') + storeys(-13, 0, 13), right=band + storeys(-11, 11))
            + awning(-3, -3, 30, 30, 13, cloth, LIME, high))


def kiln():
    mouth = shape('M-15 13V0Q-7 -14 1 3V16Z', DARK, 1) + shape('M-12 13Q-12 2 -7 -3Q-2 5 -2 15Z', '#ffc233', 0)
    return smoke(0, -52) + dome(27, 46, CLAY, stroke('M-24 -18Q0 -6 24 -18', INK, 1) + mouth) + shape('M-8 -43V-52H8V-43Q0 -39 -8 -43Z', DARK, 1)


def jars():
    return ''.join(stand(o.jar(tint), u, v, scale=.62) for u, v, tint in ((-14, -14, CLAY), (12, -14, 'cream'), (-14, 12, 'cream'), (12, 12, CLAY)))


def workshop():
    bench = block(6, 22, 36, 12, 9, 'brown') + ''.join(stand(o.jar(CLAY), u, 22, 9, .3) for u in (-6, 6, 18))
    return (smoke(*at(-18, -20, 52)) + room(0, -14, 62, 32, 30, CLAY, right=door(0, 16, LIME), terrace='#7b3a22')
            + block(-18, -20, 12, 12, 20, CLAY, 30, 1.5, DARK) + awning(2, 14, 56, 22, 25, 'straw', 'ochre', under=bench))


def collar():
    rings = ''.join(stroke(f'M{-r} -42A{r} {r * 1.05:.0f} 0 0 0 {r} -42', tint, 6.4) for r, tint in ((27, 'gold'), (21, LAPIS), (15, 'red'), (9, 'gold')))
    return solid('M-30 -45H-5Q0 -34 5 -45H30A30 33 0 1 1 -30 -45Z', 'gold') + rings


def jeweller():
    band = panel(0, 22, 52, 5, 'gold', .4)
    return (block(0, 0, 52, 52, 30, LIME, left=band + door(0, 16, LAPIS), right=band + windows(10, -12, 12))
            + cornice(0, 0, 52, 52, 30, LAPIS, LAPIS) + stand(collar(), 4, 4, 27, .9))


def gem_stall():
    gem = lambda tint: shape('M0 0L-7 -9L-4 -13H4L7 -9Z', tint, .9)
    table = block(0, 18, 44, 16, 11, LIME) + ''.join(stand(gem(t), u, 19, 10) for u, t in ((-14, 'red'), (0, '#3fc4b0'), (14, 'gold')))
    return awning(0, -8, 50, 34, 32, LAPIS, 'gold') + table


def gold_bars():
    bar = lambda u, h: block(u, 0, 15, 40, 10, '#f4c430', h, 2)
    return bar(-17, 0) + bar(0, 0) + bar(17, 0) + bar(-8.5, 10) + bar(8.5, 10) + bar(0, 20)


def soldiers():
    return ''.join(stand(figures.person('warrior', 'spear'), u, v, scale=.44) for v in (-12, 16) for u in row(3, 24))


def battlements(u, v, side, base, tint):
    edge = side / 2 - 3
    spots = sorted({(x, y) for x in (-edge, 0, edge) for y in (-edge, 0, edge)} - {(0, 0)}, key=sum)
    return ''.join(block(u + x, v + y, 6, 6, 6, tint, base, line=.7) for x, y in spots)


def tower(u=0, v=0, side=30, high=58, tint=MUD, banner=True):
    marks = panel(0, high - 9, side - 5, 5, 'red', .4) + windows(high - 22, 0)
    return (block(u, v, side, side, high, tint, lean=2, roof=blend(tint, INK, .4), left=marks, right=marks)
            + battlements(u, v, side - 4, high, tint) + (flag(u, v, 26, 'red', high) if banner else ''))


def shield_row(*xs):
    return ''.join(shape(f'M{x - 4.5} -6V-17Q{x} -25 {x + 4.5} -17V-6Z', LIME, .8) + dot(x, -14, 1.8, DARK, 0) for x in xs)


def barracks():
    yard = square(54, 46, 'red') + ''.join(panel(x, -23, 7, 46, LIME, 0) for x in row(2, 24))
    return (block(0, -4, 66, 58, 26, MUD, lean=1, left=door(0), right=shield_row(-18, -5, 8), top=yard) + tower(-30, 26, 22, 42) + tower(30, 26, 22, 42))


def fortress():
    tint = '#ecd9b0'
    corner = lambda u, v: tower(u, v, 22, 46, tint, False)
    return (corner(-30, -30) + block(0, 0, 66, 66, 30, tint, roof='red', left=door(0, 18), right=shield_row(-8, 8))
            + place(tower(0, 0, 28, 36, tint), 0, -30) + corner(30, -30) + corner(-30, 30) + corner(30, 30))


def stela(u, v, scale=1.0):
    return stand(shape('M-8 -3V-27Q0 -38 8 -24V3Z', LIME, 1.1) + shape('M8 3V-24L11 -26V1Z', SLATE, .8) + dot(0, -24, 2.6, 'red', 0)
                 + stroke('M-4 -18L4 -15M-4 -13L4 -10M-4 -8L4 -5', LAPIS, 1.5), u, v, scale=scale)


def graves():
    return ''.join(stela(u, -16) + block(u, 4, 17, 34, 7, SLATE, lean=2, top=stroke('M0 -3V11M-4 0H4', LIME, 1.6) + dot(0, -6.5, 3, LIME, 0)) for u in (-15, 15))


def mound():
    return dome(36, 30, '#9a7b5c', ''.join(dot(x, y, 4, SLATE) for x, y in ((-31, 5), (-22, 13), (22, 13), (31, 5), (-12, -16), (8, -20)))) + stela(20, 20, .95)


def tomb_chapel():
    jackal = solid('M-26 0Q-28 -13 -14 -14H4L9 -27L8 -42L14 -31L17 -41L19 -28L31 -23L30 -20L18 -19L16 -6H32V0ZM-25 -4Q-34 0 -31 14L-27 13Z', '#23202b')
    return (block(0, 0, 62, 46, 28, LIME, lean=3, left=door(0, 18, SLATE) + panel(-20, 4, 7, 17, SLATE) + panel(20, 4, 7, 17, SLATE), right=niches(36, 20, LIME))
            + cornice(0, 0, 56, 40, 28, SLATE, '#b9bac4') + stand(jackal + stroke('M7 -20L17 -16', 'gold', 3), 2, 2, 32))


def columns(wide, high, tint, step=11):
    return panel(0, 0, wide, high, DARK) + ''.join(panel(x, 0, 5, high - 4, tint, .5) + panel(x, high - 5, 8, 5, 'teal', .5) for x in row(int(wide / step) + 1, step))


def temple():
    def pylon(u):
        marks = panel(0, 5, 24, 3, 'red', 0) + place(figures.person('king', 'praise'), 0, -10, .22, mirror=u > 0)
        return block(u, 26, 32, 20, 52, LIME, lean=3.5, left=marks) + cornice(u, 26, 25, 13, 52, 'blue', 'gold')
    return (block(0, -14, 56, 62, 30, LIME, right=columns(48, 25, LIME)) + cornice(0, -14, 56, 62, 30, 'blue', top=square(34, 40, 'sky'))
            + flag(-24, 26, 22, 'red', 57) + pylon(-24) + block(0, 27, 20, 14, 34, 'gold', left=panel(0, 0, 10, 26, DARK)) + pylon(24) + flag(24, 26, 22, 'red', 57))


def shrine():
    return (block(0, 0, 54, 54, 5, STONE) + block(0, 0, 40, 40, 28, LIME, 5, left=columns(33, 25, LIME), right=columns(33, 25, STONE))
            + cornice(0, 0, 40, 40, 33, 'blue', top=dot(0, 0, 9, 'gold')))


def palace():
    band = lambda wide: panel(0, 23, wide, 4, 'blue', .4)
    pavilion = lambda u, v: block(u, v, 20, 20, 16, LIME, 28, left=windows(5, 0), right=windows(5, 0)) + block(u, v, 25, 25, 11, '#f4c430', 44, 12.5)
    return (block(0, 0, 88, 76, 28, LIME, roof='#b5482c', left=band(88) + niches(84, 19, 'red') + door(0, 19, 'gold'), right=band(76) + niches(72, 19, 'red'))
            + block(-6, -6, 48, 44, 30, LIME, 28, left=columns(44, 26, 'red'), right=columns(34, 26, 'red'))
            + cornice(-6, -6, 48, 44, 58, 'blue', '#f4c430') + block(-6, -6, 34, 30, 13, '#f4c430', 63, 14) + flag(-6, -6, 20, 'blue', 76)
            + pavilion(33, -27) + pavilion(-33, 27) + pavilion(33, 27))


def villa():
    return (block(0, 0, 54, 42, 26, LIME, left=columns(44, 22, 'red'), right=niches(38, 19, 'red')) + cornice(0, 0, 54, 42, 26, 'blue', '#b5482c')
            + block(0, 0, 30, 24, 10, '#f4c430', 31, 11))


def pond():
    lilies = ''.join(dot(x, y, 5, 'leaf') + dot(x, y, 2, LIME, 0) for x, y in ((-16, -8), (12, 10), (16, -11)))
    return block(0, 0, 68, 50, 4, LIME, top=square(58, 40, '#3f9fc4') + stroke('M-22 8l5 -3 5 3 5 -3 5 3M-4 -6l5 -3 5 3', LIME, 1.2) + lilies)


def granary():
    silo = lambda u, v: stand(dome(19, 52, LIME, stroke('M-18 -14Q0 -5 18 -14', 'red', 3) + panel(-3, 28, 8, 8, DARK) + panel(-4, -9, 9, 11, 'brown')), u, v)
    return silo(-14, -14) + silo(16, -20) + silo(-20, 16) + stand(dome(17, 17, '#f4c430'), 22, 22)


def sheaves():
    return ''.join(stand(dome(19, 38, '#ffe066', stroke('M-11 -24L-14 -4M-3 -28L-4 0M6 -26L8 -2', 'ochre', 1.4) + post(0, 0, 8, 37)), u, v) for u, v in ((-14, -8), (14, -12), (2, 20)))


def flax_bed():
    bloom = lambda x, y: stroke(f'M{x * .5} 0L{x} {y}', 'green', 2.4) + dot(x, y, 5.2, '#6aa5f0', .8) + dot(x, y, 1.5, LIME, 0)
    tuft = ''.join(bloom(*spot) for spot in ((-12, -24), (0, -33), (12, -25)))
    return ''.join(stand(tuft, u, v) for u, v in ((-14, -14), (14, -14), (-14, 14), (14, 14)))


def linen():
    def line(v, tints):
        cloths = ''.join(face(t, (u - 9, v, 33), (u + 9, v, 33), (u + 9, v, 8), (u - 9, v, 8)) for u, t in zip(row(3, 21), tints))
        return post(-34, v, 37) + post(34, v, 37) + rod(at(-34, v, 34), at(34, v, 34), 1.4, 'brown') + cloths
    return line(-14, (LIME, '#6aa5f0', LIME)) + line(14, ('#6aa5f0', LIME, LIME))


def byre():
    return awning(0, 0, 60, 44, 26, 'straw', '#b8923a', under=stand(dome(16, 18, '#f0cf62'), 4, 12)) + block(0, 0, 62, 46, 16, 'straw', 29, 20)


def vines():
    grapes = ''.join(stand(dot(-2.5, 0, 3.4, 'violet') + dot(2.5, 0, 3.4, 'violet') + dot(0, 4.6, 3.4, 'violet'), u, v, 21) for u, v in ((-18, 18), (0, 18), (18, 18), (28, 0)))
    return awning(0, 0, 56, 36, 26, 'green', 'leaf') + grapes


def totem():
    return post(0, 0, 74, width=3.4) + shape('M2 -70H34L26 -58L34 -46H2Z', 'violet', 1.1) + stroke('M-13 -90Q-12 -74 0 -75Q12 -74 13 -90', LIME, 4) + dot(0, -74, 5, LIME)


def broken_wall(points, along_u, where, tint):
    spot = (lambda x, h: (x, where, h)) if along_u else (lambda x, h: (where, x, h))
    return face(tint, spot(points[0][0], 0), *(spot(*point) for point in points), spot(points[-1][0], 0), line=1.2)


def stones(tint, *spots):
    return ''.join(block(u, v, 11, 8, 6, tint, line=.8) for u, v in spots)


def ruin():
    return (flat(square(52, 46, '#3d332e')) + broken_wall(((-26, 42), (-14, 36), (-9, 24), (4, 27), (12, 12), (26, 9)), True, -23, SOOT)
            + broken_wall(((-23, 42), (-10, 40), (-4, 26), (8, 30), (23, 14)), False, -26, blend(SOOT, DARK, .4))
            + rod(at(-18, -14, 36), at(14, 6, 0), 3, DARK) + rod(at(-22, 8, 26), at(8, -8, 0), 3, DARK)
            + broken_wall(((-26, 14), (-18, 22), (-10, 18), (-6, 6)), True, 23, '#c9ae88')
            + broken_wall(((8, 5), (14, 15), (20, 13), (26, 25)), True, 23, '#c9ae88')
            + broken_wall(((-10, 4), (2, 10), (10, 20), (23, 25)), False, 26, SOOT) + stones('#c9ae88', (36, -8), (0, 34)))


def rubble():
    return (flat(dot(0, 0, 30, '#3d332e', 0)) + stones(SOOT, (-14, -10), (6, -14)) + rod(at(-20, 10), at(10, -16, 22), 3, DARK)
            + stones('#c9ae88', (-12, 12), (4, 2), (18, -4), (12, 18)))


def rising_house():
    joints = courses(52, 18, 0, MUD, 6)
    return (block(0, -4, 52, 40, 18, MUD, left=joints + panel(0, 0, 10, 18, DARK), right=courses(40, 18, 0, MUD, 6), top=square(42, 30, '#7b5230'))
            + block(-21, -4, 10, 40, 12, MUD, 18) + hoist(6, -8, 18, 40) + scaffold(-26, 26, 22, 46))


def bricks():
    pile = lambda u, v, high: block(u, v, 24, 24, high, CLAY, left=courses(24, high, 0, DARK, 5), right=courses(24, high, 0, DARK, 5))
    return pile(-12, -12, 25) + pile(16, -8, 10) + ''.join(rod(at(-30, v, h), at(14, v, h), 4.5, '#c9935c') for v, h in ((14, 2), (21, 2), (17, 7)))


def stakes():
    corners = ((-26, -22), (26, -22), (26, 22), (-26, 22))
    return (flat(square(52, 44, '#7b5230') + stroke(''.join(f'M-22 {y}H22' for y in row(4, 10)), '#a9794a', 3))
            + face('none', *((u, v, 12) for u, v in corners)) + ''.join(post(u, v, 18, width=2.6, tint=LIME) for u, v in corners))


def upright(draw, x=0):
    return lambda: place(draw(), x, 4)


# drawing, its width, and the width of the picture in pixels
PIECES = {
    'house': (house, 92, 144), 'mud_house': (mud_house, 88, 144), 'hut': (upright(b.hut), 88, 112),
    'town_house': (lambda: town_house('blue', 58), 102, 160), 'low_town_house': (lambda: town_house('red', 42), 96, 160),
    'workshop': (workshop, 112, 208), 'kiln': (kiln, 90, 128), 'jars': (jars, 80, 96),
    'jeweller': (jeweller, 100, 208), 'gem_stall': (gem_stall, 86, 128), 'gold_bars': (gold_bars, 82, 96),
    'barracks': (barracks, 120, 224), 'fortress': (fortress, 144, 256), 'tower': (tower, 96, 144), 'soldiers': (soldiers, 104, 144),
    'war_tent': (lambda: ridge_tent(50, 42, 32, '#c93a24', LIME), 82, 128), 'hide_tent': (lambda: ridge_tent(50, 44, 30, '#6b4430', '#e8d3a4'), 84, 128),
    'tomb_chapel': (tomb_chapel, 96, 192), 'graves': (graves, 76, 128), 'mound': (mound, 80, 128),
    'temple': (temple, 132, 256), 'shrine': (shrine, 94, 144), 'obelisk': (upright(b.obelisk), 128, 160), 'guardian': (upright(lambda: b.sphinx(STONE)), 176, 112),
    'palace': (palace, 142, 256), 'villa': (villa, 92, 160), 'pond': (pond, 102, 160),
    'granary': (granary, 104, 176), 'sheaves': (sheaves, 84, 96), 'plough': (upright(crafts.plough_team, -12), 170, 160),
    'flax_bed': (flax_bed, 86, 112), 'linen': (linen, 88, 144), 'vines': (vines, 84, 128),
    'fruit_tree': (upright(lambda: p.fig_tree('leaf')), 102, 128), 'byre': (byre, 94, 160), 'cow': (upright(a.cattle, -13), 116, 128),
    'brown_cow': (upright(lambda: a.cattle('#8f4a26', None), -13), 116, 128), 'goat': (upright(a.goat), 96, 96), 'totem': (totem, 100, 128),
    'ruin': (ruin, 96, 160), 'rubble': (rubble, 76, 96), 'dead_tree': (upright(lambda: p.dead_tree('#6b5646')), 100, 112),
    'rising_house': (rising_house, 96, 176), 'bricks': (bricks, 84, 112), 'stakes': (stakes, 86, 128),
    **wonders.PIECES,
}


def wall(tint, high, marks, crest=''):
    return f'<path d="M-32 0V{-high}H32V0Z" fill="{tint}"/>' + marks + stroke(f'M-34 {-high}H34M-34 -1H34', INK, 2.2) + crest


# One length of a fence, 64 wide; the lengths join at both ends.
FENCES = {
    'fence': lambda: (''.join(rod((-34, y), (34, y), 3.2, '#e0b072') for y in (-9, -20)) + ''.join(rod((x, -2), (x, -27), 4.5, '#a9703c') for x in (-16, 16))),
    'palisade': lambda: ''.join(shape(f'M{x - 4} 0V-30L{x} -39L{x + 4} -30V0Z', '#96592e', 1.4) for x in row(8, 8)),
    'mud_wall': lambda: wall(MUD, 18, panel(0, 13, 70, 5, '#f3d9a4', 0)),
    'temple_wall': lambda: wall(LIME, 26, panel(0, 18, 70, 8, 'blue', 0)),
    'palace_wall': lambda: wall(LIME, 30, ''.join(panel(x, 0, 7, 19, 'red', 0) for x in row(4, 16)) + panel(0, 23, 70, 7, '#f4c430', 0)),
    'rampart': lambda: wall('#ecd9b0', 32, panel(0, 21, 70, 5, 'red', 0), ''.join(panel(x, 31, 11, 9, '#ecd9b0', 1.8) for x in row(3, 64 / 3))),
    'stone_wall': lambda: ''.join(shape(f'M{x - 8} 0V-9Q{x} -20 {x + 8} -9V0Z', '#b9bac4', 1.6) for x in row(4, 16)),
}


def paving(rnd):
    slab = lambda x, y: f'<rect x="{x}" y="{y}" width="16" height="12" fill="{blend("#ffffff", "#cbbba6", rnd.random() ** 2 * .8)}" stroke="#a8957e" stroke-width=".7"/>'
    return ''.join(slab(x - y // 12 % 2 * 8, y) for y in range(0, 384, 12) for x in range(0, 400, 16))


def earth(rnd):
    spot = lambda r, tint, opacity: f'<circle cx="{rnd.uniform(0, 384):.0f}" cy="{rnd.uniform(0, 384):.0f}" r="{r:.1f}" fill="{tint}" opacity="{opacity}"/>'
    return ('<rect width="384" height="384" fill="#f2ece4"/>' + ''.join(spot(rnd.uniform(5, 22), rnd.choice(('#ffffff', '#bfae98')), .2) for _ in range(520))
            + ''.join(spot(rnd.uniform(.7, 1.6), '#8a7660', .55) for _ in range(700)))


# The ground of a whole cell from above, nearly white: the game gives it its colour.
FLOORS = {'paving': paving, 'earth': earth}


def outlined(body, width):
    """A firm line round the whole, or it would melt into the land from afar."""
    return (f'<filter id="edge"><feMorphology in="SourceAlpha" operator="dilate" radius="{width:.1f}" result="wide"/><feFlood flood-color="{INK}"/>'
            f'<feComposite in2="wide" operator="in"/><feComposite in="SourceGraphic"/></filter><g filter="url(#edge)">{body}</g>')


def names():
    return [*PIECES, *FENCES, *FLOORS]


def draw(name):
    if name in FLOORS: return scenes.svg(384, 384, FLOORS[name](Random(name)))
    if name in FENCES: return scenes.svg(64, 80, place(FENCES[name](), 32, 80 - 64 * .3))
    drawing, wide, pixels = PIECES[name]
    return scenes.svg(pixels, pixels * 5 // 4, outlined(place(drawing(), pixels / 2, pixels * .95, pixels / wide), max(1.2, pixels / 150)))
