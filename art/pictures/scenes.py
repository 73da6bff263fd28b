"""Wall paintings from one line of text.

  LAYOUT MOOD | FAR | MAIN | LOW
  LAYOUT  see LAYOUTS; `fg` and `side` have clear ground and no border
  FAR     pale things behind; MAIN people and things in front; LOW the strip below, beginning with water, field, sand or stone
  thing   [N*]NAME[.POSE][=HELD][<][+|-][~COLOUR]    '<' looks left, '+' bigger, '-' smaller
"""
import math
import re
import zlib
from collections import Counter
from random import Random

import figures
import signs
import things
import tools
from brush import place, shape, stroke
from palette import COLOURS as C, INK, blend
from people import KIN, PEOPLE

LAYOUTS = {
    'top': (1200, 560), 'left': (600, 940), 'full': (1920, 1080), 'card': (512, 512), 'fg': (1200, 560), 'side': (600, 560), 'tomb': (1200, 560),
    'worker': (320, 400),
}
TOMB_UNIT = 1.5            # people beside the tombs always have the same size
MOODS = {  # plaster, sky, ground, stars
    'day': ('#ecd3a0', '#2f6a93', '#b0432a', 'gold'), 'night': ('#b9ab8c', '#1f3a58', '#2f4a5f', 'white'), 'dry': ('#ebc084', '#b8642f', '#9a3d22', 'gold'),
    'flood': ('#e0d6ac', '#2f6a93', '#2f6a93', 'white'), 'green': ('#e9dba8', '#3f8f83', '#5f8845', 'gold'), 'war': ('#e6c092', '#7c2f22', '#7c2f22', 'gold'),
    'death': ('#d6cab0', '#33261e', '#4b3a30', 'white')}
TALL_HATS = {'white', 'red', 'double', 'disc', 'horns', 'star', 'papyrus', 'plumes', 'atef', 'feather'}
WIDTHS = {
    'spear': 76, 'bow': 76, 'strike': 72, 'work': 74, 'flee': 82, 'pull': 60, 'lie': 118, 'dig': 66, 'offer': 64, 'kneel': 62, 'bound': 52,
    'praise': 58, 'speak': 58, 'stand': 54, 'write': 56, 'sit': 62,
}
SHIFT = {
    'spear': -4, 'bow': -14, 'offer': -12, 'kneel': -8, 'praise': -8, 'speak': -10, 'stand': -7, 'strike': 0, 'dig': -12, 'sit': -6, 'work': 0,
    'pull': 8,
}
REACH = {'spear': 12, 'work': 10}
CLEAR = ('fg', 'side')
THING = re.compile(r'(?:(\d+)\*)?([a-z0-9]+(?:-[a-z0-9]+)*)(?:\.([a-z]+))?(?:=([a-z-]+))?(<)?([+-]*)(?:~([a-z]+))?')


class Item:
    """One person or thing with the room it takes, in units of a figure."""

    def __init__(self, name, pose, hold, left, size, tint):
        self.name, self.pose, self.hold, self.left, self.tint = name, pose, hold, bool(left), tint
        self.man = name in PEOPLE
        if not self.man and not things.known(name): raise ValueError(f'unknown thing {name}')
        if pose and pose not in figures.POSE: raise ValueError(f'unknown pose {pose}')
        if hold and hold not in tools.NAMES: raise ValueError(f'unknown tool {hold}')
        self.scale = 1.24 ** (size.count('+') - size.count('-')) * (PEOPLE[name].size if self.man else .9)
        if self.man:
            who = PEOPLE[name]
            high = 30 if pose == 'lie' else 138 if pose in ('carry', 'strike') else 126 if who.hat in TALL_HATS else 108
            if pose in ('kneel', 'bound'): high -= 22
            if pose == 'write': high -= 36
            if pose == 'sit': high += 4
            wide = WIDTHS.get(pose, 44)
        else:
            wide, high = things.size(name)
        self.wide, self.high = wide * self.scale, high * self.scale

    def draw(self):
        if not self.man: return things.draw(self.name, self.tint)
        body = figures.person(self.name, self.pose, self.hold)
        if self.pose == 'sit': body = seat(PEOPLE[self.name]) + place(body, 0, -8)
        return place(body, SHIFT.get(self.pose, 0), 0)


def seat(who):
    """Kings sit on the block throne, others on a chair with lion's feet; both on a low step."""
    step = shape('M-26 0V-8H40V0Z', 'cream', 1) + stroke('M-24 -4H38', 'red', 1)
    if who.dress == 'shendyt':
        block = (shape('M-17 -8V-33H11V-8Z', 'gold', 1.1) + shape('M-13 -11V-30H7V-11Z', 'blue', .9)
                 + stroke('M-9 -13V-28M-5 -13V-28M-1 -13V-28M3 -13V-28', 'white', 1.2)
                 + shape('M-17 -33V-50Q-17 -53 -13 -53L-11 -36Z', 'gold', 1) + shape('M-18 -33H11V-36.5H-18Z', 'red', .9))
    else:
        block = (shape('M-16 -31H12V-35H-16Z', 'red', .9)
                 + ''.join(shape(f'M{x} -31L{x + 1.6} -16L{x} -8H{x + 5}L{x + 4.4} -16L{x + 5} -31Z', '#a5683a', .9) for x in (-14, 6))
                 + shape('M-16 -33L-20 -52H-16.4L-12 -34Z', '#a5683a', .9))
    return step + block


def read(text):
    items, seen = [], Counter()
    for word in text.split():
        match = THING.fullmatch(word)
        if not match: raise ValueError(f'cannot read {word}')
        count, name, pose, hold, left, size, tint = match.groups()
        for _ in range(int(count or 1)):
            kin = KIN.get(name, (name,))
            items.append(Item(kin[seen[name] % len(kin)], pose, hold, left, size, tint))
            seen[name] += 1
    return items


def row(text, x0, x1, base, height, most=9.0, gather=False, least=84, taken=None):
    """Side by side on a line, as large as height and width allow."""
    items = read(text)
    if not items: return '', 0
    reach = [REACH.get(i.pose, 0) * i.scale * (i.left == end) for i, end in ((items[0], False), (items[-1], True))]      # shafts and ropes behind the outer ones
    total = sum(i.wide for i in items)
    unit = min(height / max(least, *(i.high for i in items), 0), (x1 - x0) * .97 / (total + sum(reach)), most)
    x0, x1 = x0 + reach[0] * unit, x1 - reach[1] * unit
    gap = ((x1 - x0) - total * unit) / (len(items) + 1)
    if gather: gap = min(gap, 26 * unit)
    x = (x0 + x1 - total * unit - gap * (len(items) - 1)) / 2
    o = ''
    for i in items:
        o += place(i.draw(), x + i.wide * unit / 2, base, unit * i.scale, mirror=i.left)
        if taken is not None: taken.append((x, x + i.wide * unit, base - i.high * unit, i))
        x += i.wide * unit + gap
    return o, unit


def star(x, y, r, tint):
    arms = ('M'
            + 'L'.join(f'{x + r * k * math.sin(a * math.pi / 5):.1f} {y - r * k * math.cos(a * math.pi / 5):.1f}' for a, k in ((n, 1 if n % 2 == 0 else .3) for n in range(10)))
            + 'Z')
    return f'<path d="{arms}" fill="{C[tint]}"/>'


def sky(b, width, top, band, tint, stars):
    o = f'<rect x="{b}" y="{top}" width="{width - 2 * b}" height="{band}" fill="{tint}"/>'
    n = max(3, int((width - 2 * b) / (band * 1.1)))
    step = (width - 2 * b) / n
    o += ''.join(star(b + step * (i + .5), top + band * .5, band * .3, stars) for i in range(n))
    return o + f'<rect x="{b}" y="{top + band}" width="{width - 2 * b}" height="4" fill="{INK}"/>'


def strip(kind, x0, x1, y, height, rnd):
    """The register under the feet."""
    wide = x1 - x0
    col = {'water': '#86b6c0', 'field': '#aebd70', 'sand': '#e3bd7c', 'stone': '#d3c19c'}[kind]
    o = f'<rect x="{x0}" y="{y}" width="{wide}" height="{height}" fill="{col}"/>'
    if kind == 'water':
        rows = max(3, round(height / 17))
        for i in range(rows):
            o += (f'<path d="M{x0} {y + height * (i + .62) / rows:.1f}' + 'l8 -6l8 6' * (int(wide / 16) + 1)
                  + f'" fill="none" stroke="{C["blue"]}" stroke-width="2.2" clip-path="url(#strip)"/>')
        o = f'<clipPath id="strip"><rect x="{x0}" y="{y}" width="{wide}" height="{height}"/></clipPath>' + o
    elif kind == 'field':
        for i, x in enumerate(range(int(x0) + 12, int(x1) - 6, 20)):
            h = height * (.62 + .12 * (i % 3))
            o += (f'<path d="M{x} {y + height}v{-h:.0f}" stroke="{C["green"]}" stroke-width="2.4"/>'
                  + ''.join(f'<path d="M{x} {y + height - h * t:.1f}q-7 -3 -8 -10q8 1 8 10q0 -9 8 -10q-1 7 -8 10Z" fill="{C["green"] if i % 2 else "#6f9150"}"/>' for t in (.35, .65, .95)))
    elif kind == 'sand':
        o += ''.join(f'<circle cx="{rnd.uniform(x0 + 3, x1 - 3):.0f}" cy="{rnd.uniform(y + 3, y + height - 3):.0f}" r="{rnd.choice((1.2, 1.6, 2.1))}" fill="{rnd.choice((C["red"], C["brown"], C["ochre"]))}"/>' for _ in range(int(wide * height / 260)))
        o += ''.join(f'<path d="M{x} {y + height * t:.0f}q18 -9 38 0" fill="none" stroke="{C["ochre"]}" stroke-width="2.2"/>' for x, t in ((rnd.uniform(x0 + 10, x1 - 60), rnd.uniform(.3, .85)) for _ in range(int(wide / 70))))
    else:
        rows = max(2, round(height / 26))
        h = height / rows
        lines = (''.join(f'M{x0} {y + h * j:.1f}H{x1}' for j in range(1, rows))
                 + ''.join(f'M{x:.0f} {y + h * j:.1f}v{h:.1f}' for j in range(rows) for x in range(int(x0) + (30 if j % 2 else 66), int(x1) - 8, 72)))
        o += f'<path d="{lines}" stroke="{C["brown"]}" stroke-width="1.8" opacity=".7"/>'
    return o


def rosette(x, y, r):
    return (f'<circle cx="{x}" cy="{y}" r="{r}" fill="{C["blue"]}" stroke="{INK}" stroke-width="1.6"/>'
            + ''.join(f'<ellipse cx="{x}" cy="{y - r * .56:.1f}" rx="{r * .2:.1f}" ry="{r * .38:.1f}" transform="rotate({a} {x} {y})" fill="{C["white"]}"/>' for a in range(0, 360, 45))
            + f'<circle cx="{x}" cy="{y}" r="{r * .26:.1f}" fill="{C["red"]}"/>')


def border(width, height, b):
    """Coloured blocks between white bars, a flower in each corner."""
    o = f'<path fill-rule="evenodd" d="M0 0H{width}V{height}H0ZM{b} {b}V{height - b}H{width - b}V{b}Z" fill="{C["gold"]}"/>'
    tints, s = (C['red'], C['blue'], C['green'], C['blue']), b - 13
    for level, length in ((True, width), (False, height)):
        n = max(4, round((length - 2 * b) / (s * 2.5) / 4) * 4)
        step = (length - 2 * b) / n
        for i in range(n):
            for q in (6.5, (height if level else width) - b + 6.5):
                p = b + step * i
                bar = step * .13
                for start, long, fill in ((p, bar, C['white']), (p + bar, bar, INK), (p + bar * 2, bar, C['white']), (p + bar * 3, step - bar * 3, tints[i % 4])):
                    x, y, w, h = (start, q, long, s) if level else (q, start, s, long)
                    o += f'<rect x="{x:.1f}" y="{y:.1f}" width="{w:.1f}" height="{h:.1f}" fill="{fill}"/>'
    for q in (0, 1):                              # ink lines along the blocks
        for inset in (6.5, 6.5 + s):
            o += f'<rect x="{inset}" y="{inset}" width="{width - 2 * inset}" height="{height - 2 * inset}" fill="none" stroke="{INK}" stroke-width="1.8"/>'
    for x in (0, width - b):
        for y in (0, height - b):
            o += (f'<rect x="{x + 2}" y="{y + 2}" width="{b - 4}" height="{b - 4}" fill="{C["gold"]}" stroke="{INK}" stroke-width="2"/>'
                  + rosette(x + b / 2, y + b / 2, b * .36))
    return (o
            + f'<rect x="{b}" y="{b}" width="{width - 2 * b}" height="{height - 2 * b}" fill="none" stroke="{INK}" stroke-width="3.6"/><rect x="2" y="2" width="{width - 4}" height="{height - 4}" fill="none" stroke="{INK}" stroke-width="4"/>')


LITERATE = {'king', 'king1', 'king2', 'pharaoh', 'noble', 'noble2', 'priest', 'lady'}


def inscription(taken, x0, x1, top, size, rnd):
    """Columns of signs beside the heads of the great, as long as there is room."""
    o = ''
    great = [(a, b, y, i) for a, b, y, i in taken if i.man and (i.name in LITERATE or PEOPLE[i.name].size > 1.2)]
    used = []
    for a, b, y, i in great[:4]:
        royal = PEOPLE[i.name].size > 1.1
        middle = (a + b) / 2 + (-1 if i.left else 1) * size * .7
        group = []
        for n in range(3 if royal else 2):
            x = middle + (n - .5) * size * 1.12 * (-1 if i.left else 1)
            if x - size * .6 < x0 or x + size * .6 > x1 or any(abs(x - u) < size * 1.08 for u in used): continue
            free = min([t for l, r, t, _ in taken if l - size * .4 < x < r + size * .4] or [top + size * 7]) - size * .35
            free = min(free, top + size * (6.2 if n % 2 else 5.4))
            if free - top < size * 4: continue
            group.append((x, free, royal and n == 1))
            used.append(x)
        if len(group) > 1:                         # a single column looks lost
            o += ''.join(signs.column(x, top + size * .2, free, size, rnd, ring) for x, free, ring in group)
    return o


FILLERS = {
    'field': ('papyrus', 'lotus', 'reed'), 'water': ('reed', 'papyrus', 'lotus'), 'sand': ('grass', 'rock', 'grass'),
    'stone': ('offering-table', 'flower-jar', 'offering-table'),
}


def fillers(taken, x0, x1, base, unit, low, rnd):
    """The painters left no wide gaps: plants outside, tables of gifts inside."""
    if not any(i.man for *_, i in taken): return ''
    kinds, o = FILLERS.get(low.split()[0] if low else '', ()), ''
    edges = [x0, *(e for l, r, *_ in taken for e in (l, r)), x1]
    for n, (left, right) in enumerate(zip(edges[::2], edges[1::2])):
        if not kinds or right - left < 52 * unit: continue
        name = kinds[(n + rnd.randrange(2)) % len(kinds)]
        wide, _ = things.size(name)
        scale = min(unit * (.62 if name in ('papyrus', 'rock') else .86), (right - left) * .7 / wide)
        o += place(things.draw(name), (left + right) / 2, base, scale)
    return o


def seed_of(text):
    return zlib.crc32(text.encode()) % 997


def svg(width, height, body):
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" viewBox="0 0 {width} {height}">{body}</svg>'


def behind_worker(width, height, far, main, low, wall, rnd):
    """A quiet piece of land without a border; the worker stands in its lower quarter."""
    ground = round(height * .8)
    o = strip(low, -4, width + 4, ground, height - ground + 4, rnd) + f'<path d="M0 {ground}H{width}" stroke="{INK}" stroke-width="3" opacity=".7"/>'
    back, _ = row(far, 4, width - 4, ground - 1, height * .62, 3.4)
    return svg(width, height, f'<g opacity=".6">{back}</g>' + o + (row(main, 4, width - 4, ground + 6, height * .2, least=1)[0] if main else ''))


def compose(text):
    """The painted part as SVG and the colour of the wall behind it, None for clear ground."""
    parts = [p.strip() for p in text.split('|')] + [''] * 3
    layout, mood = parts[0].split()
    far, main, low = parts[1:4]
    width, height = LAYOUTS[layout]
    rnd = Random(seed_of(text))
    wall, heaven, base, stars = MOODS[mood]
    if layout == 'worker': return behind_worker(width, height, far, main, low, wall, rnd), wall, ()
    b = round(min(width, height) * (.052 if layout != 'card' else .058))
    band = round(height * (.062 if layout != 'left' else .045))
    lower = round(height * ((.15 if layout != 'left' else .12) if low or layout in CLEAR else .045))
    floor = height - b - lower
    room = floor - b - band
    if layout in CLEAR:                            # they stand on the ground line of the land picture behind them
        return svg(width, height, row(main, b + 10, width - b - 10, floor - 1, room * .92, gather=True)[0]), None, ()
    tall, back = (.62, .6) if layout == 'full' else (.92, .84)      # a full screen keeps room for its caption
    o = sky(b, width, b, band, heaven, stars)
    taken = []
    front, unit = row(main, b + 10, width - b - 10, floor - 1, room * tall, TOMB_UNIT if layout == 'tomb' else 9, taken=taken)
    faces = tuple((round((l + r) / 2), round(t + (floor - t) * .2), round(26 * unit * i.scale)) for l, r, t, i in taken if i.man)
    if layout in ('top', 'left', 'full'): front = fillers(taken, b, width - b, floor - 1, unit, low, rnd) + front
    if far:
        line = floor - room * .1
        o += f'<path d="M{b} {line:.0f}H{width - b}V{floor}H{b}Z" fill="{blend(wall, base, .2)}"/><path d="M{b} {line:.0f}H{width - b}" stroke="{INK}" stroke-width="1.5" opacity=".45"/>'
        behind, _ = row(far, b + 6, width - b - 6, line, room * back, unit * 1.7 if unit else 9, taken=taken)
        o += f'<g opacity=".6">{behind}</g>'
    if layout in ('top', 'left'): o += inscription(taken, b, width - b, b + band + 6, 26 if layout == 'top' else 34, rnd)
    o += front
    o += f'<rect x="{b}" y="{floor}" width="{width - 2 * b}" height="{lower}" fill="{base}"/>'
    words = low.split()
    if words and words[0] in ('water', 'field', 'sand', 'stone'):
        o += strip(words.pop(0), b, width - b, floor, lower, rnd)
    if words: o += row(' '.join(words), b + 10, width - b - 10, height - b - lower * .1, lower * .8, least=1)[0]
    o += f'<rect x="{b}" y="{floor - 1}" width="{width - 2 * b}" height="5" fill="{INK}"/>' + border(width, height, b)
    return svg(width, height, o), wall, faces
