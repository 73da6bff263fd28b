"""Ground of the maps and the clouds over it. Every edge meets the opposite one."""
import math
from random import Random

import numpy as np
from PIL import Image, ImageFilter

import plaster
import scenery
import scenes
from brush import place
from palette import COLOURS as C, INK, blend

TILE, MARGIN = plaster.TILE, 64


def strewn(rnd, count, draw, gap=0):
    """Marks all over a tile, repeated beyond its edges so that it closes."""
    o, taken = '', []
    for _ in range(count * 6):
        if len(taken) == count: break
        x, y = rnd.uniform(0, TILE), rnd.uniform(0, TILE)
        if gap and any(min(abs(x - a), TILE - abs(x - a)) ** 2 + min(abs(y - b), TILE - abs(y - b)) ** 2 < gap ** 2 for a, b in taken): continue
        taken.append((x, y))
        mark = draw(rnd)
        for dx in (-TILE, 0, TILE):
            for dy in (-TILE, 0, TILE):
                if -MARGIN - 50 < x + dx < TILE + MARGIN + 50 and -MARGIN - 50 < y + dy < TILE + MARGIN + 50:
                    o += f'<g transform="translate({x + dx + MARGIN:.0f} {y + dy + MARGIN:.0f})">{mark}</g>'
    return o


def line(d, tint, width=2.4, opacity=1.0):
    return f'<path d="{d}" fill="none" stroke="{tint}" stroke-width="{width}" stroke-linecap="round" stroke-linejoin="round" opacity="{opacity}"/>'


def tuft(tints, high=20):
    def draw(rnd):
        t, k = rnd.choice(tints), rnd.uniform(.75, 1.2) * high
        return line(f'M0 0Q-2 {-k * .5:.0f} {-k * .42:.0f} {-k * .8:.0f}M2 0V{-k:.0f}M4 0Q6 {-k * .5:.0f} {k * .5:.0f} {-k * .75:.0f}', t, 3.4)
    return draw


def ripple(tint, long=30):
    return lambda rnd: line(f'M{-long} 0Q0 {-rnd.uniform(5, 11):.0f} {long} 0', tint, 3, .8)


def pebble(tints):
    def draw(rnd):
        r = rnd.uniform(3, 8)
        return f'<ellipse rx="{r:.1f}" ry="{r * .7:.1f}" fill="{rnd.choice(tints)}" stroke="{INK}" stroke-opacity=".35" stroke-width="1.6"/>'
    return draw


def boulder(tints):
    def draw(rnd):
        r = rnd.uniform(18, 40)
        pts = [(math.cos(a) * r * rnd.uniform(.8, 1.1), math.sin(a) * r * rnd.uniform(.55, .8)) for a in (i * math.pi / 3.5 for i in range(7))]
        return (f'<path d="M{"L".join(f"{x:.0f} {y:.0f}" for x, y in pts)}Z" fill="{rnd.choice(tints)}" stroke="{INK}" stroke-opacity=".45" stroke-width="2.4" stroke-linejoin="round"/>'
                + line(f'M{-r * .3:.0f} {-r * .2:.0f}L0 {r * .1:.0f}L{r * .35:.0f} {-r * .05:.0f}', INK, 1.8, .35))
    return draw


def bush(tints):
    def draw(rnd):
        t, r = rnd.choice(tints), rnd.uniform(14, 24)
        d = f'M{-r:.0f} 4Q{-r * 1.2:.0f} {-r * .7:.0f} {-r * .4:.0f} {-r * .8:.0f}Q0 {-r * 1.4:.0f} {r * .5:.0f} {-r * .8:.0f}Q{r * 1.3:.0f} {-r * .6:.0f} {r:.0f} 4Q0 {r * .5:.0f} {-r:.0f} 4Z'
        return (f'<path d="{d}" fill="{t}" stroke="{INK}" stroke-opacity=".5" stroke-width="2.2"/>'
                + line('M-8 -4l4 -4 4 4M2 -10l4 -4 4 4', blend(t, 'white', .3), 2.2, .8))
    return draw


def rows(tints, step=32, plant=None):
    """Furrows from edge to edge."""
    o, size = '', TILE + 2 * MARGIN
    for i in range(size // step + 1):
        y = i * step + MARGIN % step
        o += f'<path d="M0 {y}' + 'q16 -4 32 0t32 0' * (size // 64 + 1) + f'" fill="none" stroke="{tints[0]}" stroke-width="{step * .42:.0f}"/>'
        if plant: o += ''.join(line(f'M{x} {y + 4}v-13m-5 5l5 6 5 -6', plant, 3) for x in range(MARGIN % 32 + (16 if i % 2 else 0), size, 32))
    return o


def waves():
    size, step = TILE + 2 * MARGIN, 64
    return ''.join(line(f'M{-32 + (32 if i % 2 else 0)} {i * 32}' + f'l{step / 4:.0f} -9l{step / 4:.0f} 9' * (size * 2 // step + 3), C['blue'], 3.4, .5) for i in range(size // 32 + 1))


def draw(name):
    r = Random(name)
    grass, dry = ['#6f8f45', '#7d9c4e', '#9cae62'], ['#b39a52', '#a98d47', '#d3bd78']
    return {
        'sand': ('#e4c083', lambda: strewn(r, 90, ripple('#c99a55'), 70) + strewn(r, 260, lambda q: f'<circle r="{q.uniform(1.6, 3):.1f}" fill="{q.choice(("#b0432a", "#a9793f", "#c08d4d"))}" opacity=".6"/>')),
        'dry_grass': ('#c9b06a', lambda: strewn(r, 240, tuft(dry, 22), 42)),
        'green_grass': ('#8fa257', lambda: strewn(r, 270, tuft(grass, 22), 40) + strewn(r, 22, lambda q: f'<circle r="4" fill="{q.choice(("#f4e8cd", "#e0ac45"))}" stroke="{INK}" stroke-opacity=".4"/>', 120)),
        'tilled_soil': ('#8a6238', lambda: rows(['#76502c'])), 'grain_field': ('#c99f45', lambda: rows(['#a97f35'], plant='#e6c465')),
        'flax_field': ('#6d8a4c', lambda: rows(['#587540'], plant='#7fb0bd')),
        'mud': ('#6f6a45', lambda: strewn(r, 34, lambda q: f'<ellipse rx="{q.uniform(26, 50):.0f}" ry="{q.uniform(10, 18):.0f}" fill="#7c9a92" stroke="{INK}" stroke-opacity=".4" stroke-width="2"/>', 120) + strewn(r, 90, tuft(['#59683a', '#7c8a4a'], 20), 60)),
        'rock': ('#a08e70', lambda: strewn(r, 110, boulder(['#b09d7d', '#9a8768', '#8d7b5f']), 74) + strewn(r, 120, pebble(['#b8a687', '#87765a']))),
        'undergrowth': ('#5d7440', lambda: strewn(r, 190, bush(['#4f6a37', '#64803f', '#6f8b45', '#587a4a']), 54)), 'water': ('#7fb0bd', waves),
        'plaster': ('#eed9ac', lambda: ''),
    }[name]


NAMES = ('sand', 'dry_grass', 'green_grass', 'tilled_soil', 'grain_field', 'flax_field', 'mud', 'rock', 'undergrowth', 'water', 'plaster')


def ground(name, size=512):
    tint, marks = draw(name)
    wide = TILE + 2 * MARGIN
    svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="{wide}" height="{wide}"><rect width="{wide}" height="{wide}" fill="{tint}"/>{marks()}</svg>'
    image = plaster.paint(svg, tint, 0, wear=0, hand=0, depth=.8 if name != 'plaster' else 0, vignette=0, texture=.5)
    return image.crop((MARGIN, MARGIN, MARGIN + TILE, MARGIN + TILE)).resize((size, size), Image.LANCZOS)


def clouds(size=512):
    """A closed sheet of billows, calm enough to lie behind everything else."""
    rnd, o = Random('clouds'), ''
    for y, x in rnd.sample([(y, x) for y in range(9) for x in range(4)], 36):
        cloud, k = scenery.billows(rnd, line=False), rnd.uniform(.85, 1.3)
        x, y = (x + y % 2 / 2 + rnd.uniform(-.3, .3)) * TILE / 4, (y + rnd.uniform(-.3, .3)) * TILE / 9
        o += ''.join(place(cloud, x + dx + MARGIN, y + dy + MARGIN, k) for dx in (-TILE, 0, TILE) for dy in (-TILE, 0, TILE))
    wide = TILE + 2 * MARGIN
    image = plaster.rasterise(scenes.svg(wide, wide, f'{scenery.BILLOW}<rect width="{wide}" height="{wide}" fill="#efe6d2"/>{o}'))
    image = image.convert('RGB').filter(ImageFilter.GaussianBlur(2)).crop((MARGIN, MARGIN, MARGIN + TILE, MARGIN + TILE))
    return image.resize((size, size), Image.LANCZOS)


def clouds_high(size=256):
    """Where the sheet is thick and where it is thin: it frays the edges and lets the light wander."""
    body = plaster.noise(4, 3, 12) * .7 + plaster.noise(16, 3, 22) * .3
    return Image.fromarray((body * 255).round().astype(np.uint8)).convert('RGB').resize((size, size), Image.LANCZOS)
