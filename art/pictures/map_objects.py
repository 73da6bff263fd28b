"""Small scenes that stand on the maps: 256 x 256, on a patch of trodden ground, all in one scale."""
import animals as a
import buildings as b
import objects as o
import plants as p
import scenes
import tools
from brush import place, rod, shape, solid, stroke
from palette import COLOURS as C, INK, blend


def fence(x0, x1):
    """A pen of stakes."""
    return (''.join(rod((x, 0), (x, -17), 2.6, '#b98050') for x in range(x0, x1 + 1, 11)) + rod((x0 - 3, -12), (x1 + 3, -12), 1.8, '#c9935c')
            + rod((x0 - 3, -6), (x1 + 3, -6), 1.8, '#c9935c'))


def furrows(tint, plant):
    """Beds in perspective, the crop in rows."""
    o_ = shape('M-112 0L-84 -62H84L112 0Z', tint, 1.6)
    for i, y in enumerate((-52, -39, -25, -9)):
        k, half = (.5, .58, .66, .76)[i], (86, 92, 99, 106)[i]
        o_ += stroke(f'M{-half} {y + 3}H{half}', blend(tint, INK, .35), 3)
        step = 30 * k * 1.45
        n = int(half * 2 / step)
        o_ += ''.join(place(plant(), -half + step * (j + .7), y + 3, k) for j in range(n))
    return o_


def mud_wall(x0, x1, high=26, tint=b.MUD):
    return (solid(f'M{x0} 0V{-high}H{x1}V0Z', tint) + b.bricks(x0 + 2, x1 - 2, -high + 5, -2, tint, 3)
            + shape(f'M{x0 - 2} {-high}H{x1 + 2}V{-high - 5}H{x0 - 2}Z', blend(tint, 'white', .25), 1))


def gate_tower(high=62):
    crest = ''.join(f'v-7h7v7h5' for _ in range(3))
    return (solid(f'M-17 0L-15 {-high}{crest}L17 0Z'.replace('h5L', 'L'), b.MUD) + shape(f'M-4 {-high + 14}h8v12h-8Z', 'black', .9)
            + stroke(f'M-15 {-high + 7}H15', 'red', 2))


def shields():
    return (''.join(place(tools.shield((0, 0)), x, -16, .95) for x in (-16, 6)) + rod((20, 0), (26, -46), 1.6, 'brown')
            + rod((30, 0), (22, -46), 1.6, 'brown'))


def jewels():
    """A broad collar on its stand."""
    rings_ = ''.join(f'<path d="M{-r} -30A{r} {r * 1.05:.0f} 0 0 0 {r} -30" fill="none" stroke="{C[t]}" stroke-width="5"/>' for r, t in ((20, 'gold'), (15, 'blue'), (10, 'red')))
    return shape('M-23 -34H23Q20 -2 0 -4Q-20 -2 -23 -34Z', 'black', 1.4) + rings_ + shape('M-6 -4H6V0H-6Z', 'brown', 1)


def building_site():
    """Half the courses, a ramp, scaffolding and a block on its way up."""
    half = (solid('M-86 0L-66 -44H40L62 0Z', '#d3a763') + b.bricks(-64, 38, -42, -2, '#d3a763', 4, 17)
            + solid('M-54 -44L-46 -62H22L30 -44Z', '#d3a763') + b.bricks(-44, 20, -60, -46, '#d3a763', 2, 17))
    ramp = solid('M30 0L112 0L34 -46Z', '#c08d4d') + stroke('M52 -8L96 -3M46 -20L70 -14', 'brown', 1.4)
    poles = (''.join(rod((x, 0), (x, -86), 2.4, 'brown') for x in (-92, -62, -30)) + rod((-98, -50), (-22, -50), 2.2, 'brown')
             + rod((-98, -78), (-22, -78), 2.2, 'brown') + rod((-92, -50), (-62, -78), 1.6, 'brown'))
    crane = (rod((-4, -62), (6, -104), 2.6, 'brown') + rod((16, -62), (6, -104), 2.6, 'brown') + stroke('M6 -102V-84', INK, 1.6)
             + shape('M-3 -84H15V-72H-3Z', '#efe0bb', 1.1))
    return half + poles + crane + ramp + place(o.block(), 66, -18, .5, 28) + place(o.block(), -58, 6, .42) + place(o.rubble(), 96, 8, .5)


def palms(*spots):
    return [(p.palm, x, y, k) for x, y, k in spots]


# back to front: drawing, x, y, scale, mirrored; y grows towards the player
SCENES = {
    'pasture': [(lambda: fence(-92, 92), 0, -62, 1), (a.cattle, -44, -34, .72), (a.goat, 40, -38, .72, True), (lambda: a.cattle('#a5683a', None), 42, 0, .8, True), (a.goat, -52, 2, .76)],
    'garden': [*palms((-70, -48, .92), (74, -50, .86)), (p.fig_tree, 0, -46, .86), (lambda: shape('M-84 0L-74 -26H74L84 0Z', '#8a6238', 1.4), 0, -10, 1), (p.lotus_pond, -48, -16, .74), (p.reeds, 0, -16, .56), (p.lotus_pond, 48, -16, .74), (p.vine, -82, 4, .62), (p.vine, 82, 4, .62)],
    'field_grain': [(lambda: furrows('#b98d3c', lambda: p.wheat('gold', 3)), 0, 0, 1)],
    'field_flax': [(lambda: furrows('#6d7f4a', lambda: p.flax('sky', 4)), 0, 0, 1)],
    'houses': [*palms((78, -44, .86)), (b.house, -36, -38, .8), (b.house, 32, -24, .84), (b.house, -50, 2, .86), *palms((-98, 0, .56)), (o.jar, 18, 2, .6)],
    'advanced_planning': [(b.tall_house, -56, -46, .74), (b.tall_house, 46, -46, .76), *palms((-4, -42, .8)), (b.house, -66, 2, .74), (b.house, 66, 2, .74), (lambda: shape('M-10 0L-6 -44H6L10 0Z', '#e3c88e', 1), 0, 4, 1)],
    'workshop': [(lambda: mud_wall(-92, 92, 20), 0, -46, 1), (b.workshop, 0, 0, 1.3)],
    'jewellery_workshop': [(lambda: mud_wall(-92, 92, 20), 0, -50, 1), (b.workshop, -22, -14, 1.1), (jewels, 70, 0, 1.15), (lambda: shape('M-15 0H15V-6H-15Z', 'red', 1), 70, 4, 1)],
    'barraks': [(lambda: mud_wall(-96, 96, 30), 0, -56, 1), (lambda: b.tent('red'), -34, -18, .86), (lambda: b.tent('red'), 48, -26, .7), (lambda: mud_wall(-96, -22, 22), 0, 0, 1), (lambda: mud_wall(24, 96, 22), 0, 0, 1), (shields, 0, 2, .8)],
    'advanced_barraks': [(lambda: mud_wall(-96, 96, 40), 0, -56, 1), (lambda: gate_tower(78), -92, -50, 1), (lambda: gate_tower(78), 92, -50, 1), (lambda: b.tent('red'), 0, -30, .9), (lambda: mud_wall(-86, -26, 28), 0, 0, 1), (lambda: mud_wall(26, 86, 28), 0, 0, 1), (gate_tower, -92, 2, 1), (gate_tower, 92, 2, 1), (shields, 0, 2, .8)],
    'cemetery': [(b.tumulus, -48, -46, .72), (b.tumulus, 44, -44, .78), (b.tumulus, -4, -14, .96), (lambda: o.jar(), -72, 2, .62), (o.shards, 68, 2, .5)],
    'temple': [*palms((-94, -12, .74), (94, -12, .74)), (b.temple, 0, -4, 1.34)],
    'palace': [*palms((-70, -50, .9), (72, -50, .9)), (b.tall_house, 0, -34, 1.05), (lambda: b.wall('ochre', 46, 104), 0, 0, 1)],
    'wonder_site': [(building_site, -8, 0, 1)], 'Sphinx': [(b.sphinx, -2, -8, 1.36)],
    'Temple_Userkaf': [(b.sun_temple, 0, -34, 1.3), (lambda: mud_wall(-98, -18, 26, '#e0cfa6'), 0, 0, 1), (lambda: mud_wall(18, 98, 26, '#e0cfa6'), 0, 0, 1), (o.barque, -60, 8, .46)],
    'great_enclosure': [(lambda: b.wall('#d8b880', 44, 82), 0, -56, 1), (b.house, -20, -34, .6), (lambda: b.wall('#d8b880', 56, 108), 0, 0, 1)],
    'white_wall': [(lambda: b.wall('white', 44, 84), 0, -58, 1), (b.temple, 0, -40, .62), (lambda: b.wall('white', 58, 108), 0, 0, 1)],
    'main_temple': [(b.temple, 0, -22, 1.5), (b.obelisk, -74, 2, .92), (b.obelisk, 74, 2, .92), (b.sphinx, -34, 4, .3), (b.sphinx, 34, 4, .3, True)],
    'Sneferu_House': [(b.step_pyramid, -22, -20, .98), (b.house, 62, 0, .72), *palms((98, -4, .56))],
    'Pasture_1': [(lambda: fence(-44, 44), 0, -40, 1), (a.goat, -26, -8, .74), (a.goat, 34, 0, .78, True)],
    'Pasture_2': [(lambda: fence(-66, 66), 0, -48, 1), (a.goat, -46, -18, .74), (a.cattle, 34, -14, .78), (a.goat, -8, 4, .76, True)],
    'Pasture_3': [(lambda: fence(-86, 86), 0, -58, 1), (a.cattle, -48, -30, .76), (a.goat, 40, -32, .74), (lambda: a.cattle('#a5683a', None), 44, 0, .8, True), (a.goat, -40, 4, .76)],
    'Pasture_4': [(lambda: fence(-98, 98), 0, -70, 1), (a.cattle, -58, -44, .74), (lambda: a.cattle('white', 'black'), 42, -46, .74, True), (a.goat, -74, -8, .76), (lambda: a.cattle('#a5683a', None), 0, -14, .8), (a.goat, 76, -12, .76, True), (b.hut, 84, 4, .5)],
    'Houses_1': [(b.hut, -40, -26, .8), (b.hut, 36, -14, .9), (o.campfire, -16, 4, .5)],
    'Houses_2': [*palms((76, -38, .8)), (b.hut, -62, -30, .76), (b.house, 18, -32, .78), (b.hut, -20, 2, .84), (b.house, 66, 2, .7)],
    'Houses_3': [*palms((-86, -40, .84)), (b.house, -30, -44, .76), (b.house, 48, -40, .8), (b.house, -60, 0, .8), (b.granary, 40, 4, .72)],
    'Houses_4': [*palms((86, -50, .8)), (b.tall_house, -52, -48, .78), (b.house, 34, -52, .78), (b.tall_house, 54, 0, .8), (b.house, -44, 2, .82), (o.jar, 2, 4, .5)],
}
FORMS = {'mastaba': (b.mastaba, 1.5), 'step_pyramid': (b.step_pyramid, 1.32), 'right_pyramid': (b.pyramid, 1.3)}
FINISHES = {'': '', '_white_stone': '#f1e6cc', '_red_granite': '#b8593f'}


def scene(name):
    parts = SCENES[name]
    reach = max(abs(part[1]) for part in parts)
    depth = 30 if len(parts) > 3 else 22
    body = f'<ellipse cx="0" cy="{2 - depth}" rx="{min(116, reach + 52)}" ry="{depth}" fill="{C["ochre"]}" opacity=".34"/>' if name not in ('field_grain', 'field_flax') else ''
    for draw, x, y, k, *mirror in parts:
        body += place(draw(), x, y, k, mirror=bool(mirror))
    return scenes.svg(256, 256, place(body, 128, 240, .98))


def wonder(form, finish):
    draw, k = FORMS[form]
    return scenes.svg(256, 256, place(draw(FINISHES[finish]) if finish else draw(), 128, 246, k * .98))


def names():
    yield from SCENES
    yield from (f'wonder_{form}{finish}' for form in FORMS for finish in FINISHES)


def draw(name):
    if name in SCENES: return scene(name)
    form = next(f for f in FORMS if name.startswith(f'wonder_{f}'))
    return wonder(form, name[len(f'wonder_{form}'):])
