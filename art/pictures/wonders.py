"""The wonders on the maps: tombs in each form and finish, those left unfinished, and the great works that are one of a kind."""
from functools import partial

import buildings as b
from brush import place
from masonry import (DARK, LIME, MUD, STONE, block, cornice, courses, door, face, flag, hoist, niches, panel, scaffold, shade, square)

GOLD, CORE = '#f4c430', '#c9975a'
FINISHES = {'': '#e9b85f', '_white_stone': LIME, '_red_granite': '#c9553a'}


def tier(side, high, tint, base=0, lean=0, deep=None, more='', **rest):
    deep = deep or side
    return block(0, 0, side, deep, high, tint, base, lean, left=courses(side, high, lean, tint) + more, right=courses(deep, high, lean, shade(tint)), **rest)


def mastaba(tint):
    front = niches(112, 24, tint, 12) + panel(0, 28, 116, 3.5, 'blue', 0) + door(0, 22, GOLD)
    return (block(0, 0, 132, 100, 34, tint, lean=7, left=front, right=niches(84, 24, tint, 12) + panel(0, 28, 86, 3.5, 'blue', 0))
            + tier(96, 18, tint, 34, 5, 64, top=square(70, 38, tint)))


def step_pyramid(tint, steps=6):
    return ''.join(tier(118 - i * 19, 21, tint, i * 21, 3.5, more='' if i else door(0, 14, GOLD)) for i in range(steps))


def right_pyramid(tint):
    return tier(120, 105, tint, 0, 51, more=door(0, 13, GOLD)) + block(0, 0, 18, 18, 18.5, GOLD, 105, 9)


def works(half, high):
    """What the builders left: a ramp up the right side, poles before the left, blocks that never went up."""
    ramp = (face('#a9794a', (half, 12, high), (half, 12, 0), (92, 12, 0)) + face('#e6cfa0', (half, 12, high), (half, -8, high), (92, -8, 0), (92, 12, 0)))
    loose = ''.join(block(u, v, 14, 11, 9, LIME, h) for u, v, h in ((-half * .5, -half * .4, high), (-half * .5, half * .3, high), (76, 28, 0), (36, 68, 0)))
    return hoist(4, -6, high, 44) + ramp + loose + scaffold(-46, 22, 62, high + 20)


def unfinished(form, high):
    hollow = dict(roof='#a9794a')
    if form == 'mastaba': return tier(132, high * .5, CORE, 0, 4, 100, top=square(84, 52, '#5e4028')) + works(60, high * .5)
    if form == 'right_pyramid': return tier(120, high, CORE, 0, high * .48, **hollow) + works(60 - high * .48, high)
    steps = high // 21
    return step_pyramid(CORE, steps) + works(65 - steps * 9.5, steps * 21)


def court(tint, high, inside, towers=False):
    """A niched wall round a yard."""
    wall = lambda u, v, wide, deep, gate='': block(u, v, wide, deep, high, tint, left=niches(wide, high - 9, tint) + panel(0, high - 7, wide, 3.5, 'red', 0) + gate,
                                                   right=niches(deep, high - 9, tint) + panel(0, high - 7, deep, 3.5, 'red', 0))
    tower = lambda u, v: block(u, v, 18, 18, high + 14, tint, lean=1) + cornice(u, v, 16, 16, high + 14, 'blue') if towers else ''
    return (block(0, 0, 112, 112, 1, STONE) + tower(-52, -52) + wall(0, -52, 112, 8) + wall(-52, 4, 8, 104) + tower(52, -52) + inside
            + wall(52, 4, 8, 96) + tower(-52, 52) + wall(4, 52, 104, 8, door(0, high - 12, GOLD)) + tower(52, 52))


def hall(u, v, wide, deep, high):
    return (block(u, v, wide, deep, high, LIME, left=niches(wide - 6, high - 7, 'red'), right=niches(deep - 6, high - 7, 'red'))
            + cornice(u, v, wide, deep, high, 'blue', GOLD))


def needle(u, v, side, high, base=0, tint='#d9785a'):
    return block(u, v, side, side, high, tint, base, side * .16) + block(u, v, side * .68, side * .68, side * .8, GOLD, base + high, side * .34)


def main_temple():
    pylon = lambda u: (block(u, 36, 50, 24, 76, LIME, lean=5, left=''.join(panel(0, y, 38, 5, t, 0) for y, t in ((8, 'red'), (56, 'blue'), (64, GOLD))) + niches(30, 46, 'blue', 14))
                       + cornice(u, 36, 40, 14, 76, 'blue', GOLD) + flag(u, 36, 26, 'red', 81))
    return (block(0, 0, 124, 116, 4, STONE) + hall(0, -34, 60, 40, 66) + hall(0, 0, 92, 48, 44) + pylon(-34)
            + block(0, 38, 22, 16, 52, GOLD, left=panel(0, 0, 12, 40, DARK)) + pylon(34) + needle(-24, 60, 10, 56) + needle(24, 60, 10, 56))


def sun_temple():
    return court(LIME, 18, block(-6, -6, 58, 58, 36, LIME, lean=7, left=panel(0, 26, 44, 4, 'red', 0)) + needle(-6, -6, 30, 78, 36))


def sphinx():
    return block(0, 0, 116, 116, 8, STONE) + place(b.sphinx('#e9b85f'), -2, 0, 1.12)


PIECES = {
    **{f'wonder_{form.__name__}{finish}': (partial(form, tint), 200, 288) for form in (mastaba, step_pyramid, right_pyramid) for finish, tint in FINISHES.items()},
    **{f'wonder_{form}_{stage}': (partial(unfinished, form, high), 200, 256)
       for form in ('mastaba', 'step_pyramid', 'right_pyramid') for stage, high in (('begun', 28), ('unfinished', 63))},
    'wonder_site': (lambda: tier(104, 14, LIME, top=square(72, 72, '#a9794a')) + works(52, 14), 200, 256),
    'Sphinx': (sphinx, 200, 256), 'Temple_Userkaf': (sun_temple, 200, 256), 'main_temple': (main_temple, 204, 352),
    'great_enclosure': (lambda: court(MUD, 36, hall(-14, -14, 40, 34, 40)), 200, 352),
    'white_wall': (lambda: court(LIME, 32, hall(-14, -14, 44, 44, 62) + flag(-14, -14, 30, 'red', 67) + hall(24, -10, 26, 30, 36) + hall(-10, 24, 30, 26, 36), True), 204, 352),
    'Sneferu_House': (lambda: place(step_pyramid(LIME, 5), 0, -10, .8) + hall(44, 44, 34, 28, 22), 200, 224),
}
