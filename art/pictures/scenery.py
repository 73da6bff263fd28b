"""What grows and lies about on the maps, and the clouds at the edge of the known land. Feet stand 10 above the lower edge."""
import math
from random import Random

import plants as p
import scenes
from brush import place, solid, stroke
from palette import INK, blend

LIGHT, SHADE, LINE = '#fffaec', '#e2d0b4', '#b8976f'
BILLOW = (f'<radialGradient id="billow" cx=".38" cy=".2" r=".9"><stop offset=".3" stop-color="{LIGHT}"/>'
          f'<stop offset=".68" stop-color="#f3e8d1"/><stop offset="1" stop-color="{SHADE}"/></radialGradient>')


def bush(tint):
    return p.canopy('M-30 0C-44 -4 -42 -24 -28 -26C-28 -42 -8 -48 0 -40C12 -50 30 -40 28 -27C44 -24 42 -2 28 0Q0 5 -30 0Z', tint, 9, -50, 6, 46)


def boulders():
    rock = lambda d, lit: solid(d, '#ab9270') + f'<path d="{lit}" fill="#d6bf96"/>'
    return (rock('M-34 -4L-30 -30L-10 -44L14 -38L26 -16L22 -2Z', 'M-33 -6L-30 -30L-10 -44L12 -38L-6 -28L-16 -5Z') + stroke('M-6 -28L4 -16L2 -5', INK, .8, .5)
            + rock('M12 1L16 -15L30 -21L43 -11L44 1Z', 'M13 0L16 -15L30 -21L36 -16L25 -11L23 0Z') + rock('M-48 2L-45 -8L-35 -10L-29 2Z', 'M-47 1L-45 -8L-36 -10L-41 1Z'))


def curl(x, y, r, turn):
    points = [(x + turn * math.cos(a) * r * (.62 - a * .062), y - math.sin(a) * r * (.62 - a * .062)) for a in (i * .25 - .4 for i in range(34))]
    return stroke('M' + 'L'.join(f'{u:.1f} {v:.1f}' for u, v in points), LINE, 1.7, .5)


def billows(rnd, line=True):
    """A cloud about 340 wide around the origin, from its top down to the small billows in front."""
    rows = ((2, 34, -30, 46), (4, 92, 0, 38), (7, 140, 24, 24))
    lobes = [(reach * (2 * i / (count - 1) - 1) + rnd.uniform(-9, 9), y + rnd.uniform(-9, 9), r * rnd.uniform(.85, 1.25))
             for count, reach, y, r in rows for i in rnd.sample(range(count), count)]
    oval = lambda x, y, r, paint: f'<ellipse cx="{x:.0f}" cy="{y:.0f}" rx="{r * 1.22:.1f}" ry="{r:.1f}" {paint}/>'
    o = ''.join(oval(*lobe, f'fill="{LINE}" stroke="{LINE}" stroke-width="3.4"') for lobe in lobes) if line else ''
    for i, lobe in enumerate(lobes):
        o += oval(*lobe, 'fill="url(#billow)"') + (curl(*lobe, rnd.choice((-1, 1))) if line and i in (1, 4, 5) else '')
    return o


PLANTS = {
    'palm': lambda: p.palm(), 'palms': lambda: place(p.palm(), -12, 0, .98, -7) + place(p.palm(high=70), 14, 0, .8, 9),
    'acacia': lambda: p.acacia('leaf'), 'fig_tree': p.fig_tree, 'cedar': p.cedar, 'bush': lambda: bush('green'),
    'dry_bush': lambda: bush(blend('leaf', 'ochre', .45)), 'papyrus': p.papyrus, 'reeds': p.reeds, 'grass': p.grass, 'boulders': boulders,
}
CLOUDS = ('cloud_1', 'cloud_2', 'cloud_3')


def draw(name):
    if name in CLOUDS: return scenes.svg(384, 192, BILLOW + place(billows(Random(name)), 192, 112))
    return scenes.svg(256, 256, place(PLANTS[name](), 128, 246, 1.7))
