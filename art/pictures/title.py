"""The first thing a player sees: the picture behind the menu, and the name of the game."""
import math
from random import Random

import animals
import buildings
import figures
import objects
import plants
import scenes
import signs
from brush import dot, place, shape, solid, stroke
from palette import COLOURS as C, INK

WIDE, HIGH = 1920, 1080
SUN = 960, 500
HORIZON, BANK, FLOOR = 640, 792, 918          # far shore, near shore, ground under the great figures

# one letter each: outline and width; the A is a pyramid with the sun in its gate
LETTERS = {
    'V': ('M-4 0H34Q29 5 32 13L54 70L76 13Q78 5 72 0H106Q99 5 94 16L61 102H47L10 16Q4 5 -4 0Z', 102),
    'A': ('M46 -10H58L95 84Q99 95 107 100H70Q76 95 73 87L52 33L31 87Q28 95 34 100H-3Q5 95 9 84Z', 104),
    'R': ('M-2 0H50Q86 2 86 30Q86 51 64 57L86 88Q92 96 101 100H68L42 60H28V84Q28 95 34 100H-2Q4 95 4 84V16Q4 5 -2 0ZM28 13V47H45Q60 46 60 30Q60 14 45 13Z', 96),
    'N': ('M-5 0H28L72 60V16Q72 5 66 0H98Q92 5 92 16V102H82L24 26V84Q24 95 30 100H-2Q4 95 4 84V12Q2 4 -5 0Z', 96),
    'U': ('M-2 0H34Q28 5 28 16V62Q28 85 49 85Q71 85 71 62V16Q71 5 65 0H98Q92 5 92 16V64Q92 103 48 103Q4 103 4 64V16Q4 5 -2 0Z', 96),
}


def name_sign(size=2.4, gap=20):
    """The name of the land in golden stone under a winged sun; centred, the letters' feet at y = 0."""
    total = sum(LETTERS[c][1] for c in 'VARNU') + gap * 4
    x, under, over = -total / 2, '', ''
    for c in 'VARNU':
        d, wide = LETTERS[c]
        at = f'<g transform="translate({x:.1f} -100)">'
        sun = (52, 82, 11) if c == 'A' else None
        under += at + f'<path d="{d}" fill="{INK}" stroke="{INK}" stroke-width="14" stroke-linejoin="round"/>' + '</g>'
        over += (at
                 + f'<path d="{d}" fill="{C["red"]}" stroke="{C["red"]}" stroke-width="8" stroke-linejoin="round"/><path d="{d}" fill-rule="evenodd" fill="#e9b850" stroke="{INK}" stroke-width="2.4" stroke-linejoin="round"/>'
                 + (dot(*sun, 'red', 2.4) + f'<circle cx="52" cy="82" r="7.4" fill="none" stroke="{C["gold"]}" stroke-width="1.8"/>' if sun else '')
                 + '</g>')
        x += wide + gap
    return place(place(buildings.winged_sun(430), 0, -146) + under + over, 0, 0, size)


def rays():
    """The morning light as broad painted beams."""
    o = ''
    for i in range(48):
        a, b = (math.pi * 2 * (i + k) / 48 for k in (0, .5))
        at = lambda t: f'{SUN[0] + math.cos(t) * 1400:.0f} {SUN[1] + math.sin(t) * 1400:.0f}'
        o += f'<path d="M{SUN[0]} {SUN[1]}L{at(a)}L{at(b)}Z" fill="#f7dfa4"/>'
    return f'<g opacity=".5">{o}</g>'


def sky():
    glow = ''.join(f'<circle cx="{SUN[0]}" cy="{SUN[1]}" r="{r}" fill="{f}" opacity="{a}"/>' for r, f, a in ((620, '#f2c878', .35), (450, '#f2c06a', .45), (310, '#f0b257', .6)))
    disc = dot(*SUN, 176, '#c64f2e', 5) + f'<circle cx="{SUN[0]}" cy="{SUN[1]}" r="158" fill="none" stroke="{C["gold"]}" stroke-width="6"/>'
    return f'<rect width="{WIDE}" height="{HIGH}" fill="#ecc888"/>' + rays() + glow + disc


def far_shore():
    o = ''
    for x, k in ((330, 2.5), (600, 1.7), (1540, 2.15), (1290, 1.45)):
        o += place(buildings.pyramid(), x, HORIZON + 6, k)
    o += (place(buildings.dunes(), 130, HORIZON + 6, 2.2) + place(buildings.dunes(), 1800, HORIZON + 6, 2.1, mirror=True)
          + place(buildings.hills(), 905, HORIZON + 6, 1.1) + place(buildings.dunes(), 1090, HORIZON + 6, 1.2))
    o = f'<g opacity=".82">{o}</g>'
    o += f'<path d="M0 {HORIZON}Q480 {HORIZON - 12} 960 {HORIZON}T1920 {HORIZON}V{HORIZON + 46}H0Z" fill="#a9ad5c" stroke="{INK}" stroke-width="3"/>'
    town = ((420, buildings.temple, .9), (742, buildings.house, .62), (800, buildings.tall_house, .66), (868, buildings.house, .56), (1060, buildings.house, .58), (1122, buildings.tall_house, .62), (1190, buildings.granary, .6), (1430, buildings.temple, .78))
    o += ''.join(place(draw(), x, HORIZON + 22, k) for x, draw, k in town)
    o += ''.join(place(plants.palm(), x, HORIZON + 26, k) for x, k in ((520, .8), (566, .66), (690, .7), (930, .6), (1010, .66), (1250, .74), (1330, .62), (1372, .8)))
    return o


def river():
    o = f'<path d="M0 {HORIZON + 36}Q480 {HORIZON + 24} 960 {HORIZON + 36}T1920 {HORIZON + 34}V{HIGH}H0Z" fill="#6fa7b5" stroke="{INK}" stroke-width="3"/>'
    o += f'<path d="M700 {HORIZON + 38}H1220L1420 {FLOOR + 4}H500Z" fill="#e9b873" opacity=".3"/>'        # the sun on the water
    for i in range(9):
        y = HORIZON + 52 + i * (9 + i * 1.7)
        long = 9 + i * 1.5
        o += (f'<path d="M{-long * (i % 2):.0f} {y:.0f}'
              + f'l{long:.1f} {-long * .55:.1f}l{long:.1f} {long * .55:.1f}' * int(WIDE / long / 2 + 2)
              + f'" fill="none" stroke="{C["blue"]}" stroke-width="{1.6 + i * .22:.1f}" opacity=".8"/>')
    return o


def goose_in_flight(flap):
    wing = 'M-6 -2C-10 -16 -22 -26 -34 -28C-24 -18 -16 -8 8 -1Z' if flap else 'M-6 0C-12 12 -22 18 -32 18C-22 10 -14 2 8 0Z'
    return (shape(wing, 'brown', 1) + solid('M-24 2C-14 -6 4 -7 14 -3L30 -7Q35 -8 36 -5L42 -4L35 -2L16 3C4 8 -12 7 -24 2Z', 'white', .9)
            + shape('M36 -6L43 -4L36 -2Z', 'ochre', .6) + shape('M-24 2L-34 -1L-33 6Z', 'brown', .8)
            + shape('M-4 -3C-4 -18 -14 -28 -24 -34C-10 -32 8 -20 9 -2Z' if flap else 'M-4 0C-6 14 -14 22 -22 26C-8 24 8 14 9 1Z', 'cream', 1))


def far_life():
    """Small people on the far shore: stone for the pyramid, cattle for the market."""
    y = HORIZON + 38
    haul = (place(objects.block(), 596, y, .34)
            + ''.join(place(figures.person('man' if i % 2 else 'man2', 'pull'), 636 + i * 24, y, .34) for i in range(3)))
    herd = (place(figures.person('man', 'stand'), 1330, y, .36, mirror=True)
            + ''.join(place(animals.cattle(*t), 1262 - i * 40, y, .34, mirror=True) for i, t in enumerate((('white', 'brown'), ('#a5683a', None), ('white', 'black')))))
    return haul + herd


def boats():
    steer = place(figures.person('man', 'speak'), -46, -20, .4)
    lord = place(figures.person('pharaoh', 'stand'), 38, -14, .44)
    big = place(objects.barque() + steer + lord, 960, BANK - 8, 1.75)
    return (place(objects.barque() + place(figures.person('man2', 'stand'), 36, -14, .4), 716, HORIZON + 100, .95, mirror=True)
            + place(objects.sail_boat(), 1190, HORIZON + 116, .8) + big)


def bank(side):
    """The near shore with its reeds; `side` is -1 for the left one."""
    edge = 730
    d = f'M0 {BANK + 14}C180 {BANK - 16} 420 {BANK + 6} 560 {BANK + 34}Q{edge - 60} {BANK + 62} {edge} {FLOOR + 8}H0Z'
    o = solid(d, '#d9ab62', 1.6) + stroke(f'M60 {BANK + 52}q40 -12 90 -6M300 {BANK + 60}q50 -10 96 0M470 {BANK + 74}q30 -8 60 2', 'brown', 2.4, .5)
    reeds = place(plants.papyrus(), 612, BANK + 62, 1.32) + place(plants.papyrus(), 682, BANK + 94, 1.08) + place(plants.reeds(), 558, BANK + 58, .95)
    return f'<g transform="translate({0 if side < 0 else WIDE} 0) scale({-side} 1)">{o}{reeds}</g>'


def great(name, pose, hold, x, k, left=False):
    return place(figures.person(name, pose, hold), x, FLOOR - 2, k, mirror=left)


def plinth():
    """The painted base over the whole width: a frieze of boats, beasts and flowers."""
    y, h = FLOOR, HIGH - FLOOR
    o = f'<rect x="-4" y="{y}" width="{WIDE + 8}" height="{h + 4}" fill="{C["gold"]}" stroke="{INK}" stroke-width="4"/>'
    o += (f'<rect x="-4" y="{y + 9}" width="{WIDE + 8}" height="20" fill="{C["red"]}" stroke="{INK}" stroke-width="2.4"/>'
          + ''.join(f'<path d="M{x} {y + 12}h22v14h-22Z" fill="{t}"/>' for x, t in zip(range(6, WIDE, 34), (C['blue'], C['white'], C['green'], C['white']) * 20)))
    top, low = y + 38, HIGH - 20
    o += f'<rect x="-4" y="{top}" width="{WIDE + 8}" height="{low - top}" fill="#86b6c0" stroke="{INK}" stroke-width="3"/>'
    for i in range(6):
        o += f'<path d="M-8 {top + 14 + i * 17}' + 'l9 -6l9 6' * 108 + f'" fill="none" stroke="{C["blue"]}" stroke-width="2.2"/>'
    cast = ((70, animals.hippo, 1, False), (222, plants.lotus_pond, 1.1, False), (372, animals.fish, 1.15, False), (500, animals.fish, 1, False), (646, plants.lotus_pond, 1.1, False), (800, animals.crocodile, 1.1, False), (960, plants.lotus_pond, 1.28, False),
            (1120, animals.crocodile, 1.1, True), (1274, plants.lotus_pond, 1.1, False), (1420, animals.fish, 1, True), (1548, animals.fish, 1.15, True), (1698, plants.lotus_pond, 1.1, False), (1850, animals.hippo, 1, True))
    o += ''.join(place(draw(), x, low - (28 if draw is animals.fish else 8), k * 1.15, mirror=m) for x, draw, k, m in cast)
    return o + f'<rect x="-4" y="{low}" width="{WIDE + 8}" height="24" fill="{C["red"]}" stroke="{INK}" stroke-width="3"/>'


def heaven():
    o = (f'<rect x="-4" y="-4" width="{WIDE + 8}" height="62" fill="{C["blue"]}" stroke="{INK}" stroke-width="4"/>'
         + ''.join(scenes.star(24 + i * 48, 27, 15, 'gold') for i in range(40)))
    return o + f'<rect x="-4" y="56" width="{WIDE + 8}" height="12" fill="{C["gold"]}" stroke="{INK}" stroke-width="3"/>'


def picture():
    rnd = Random(7)
    flock = ''.join(place(goose_in_flight(i % 2), (560, 612, 668, 640, 590)[i], (376, 396, 420, 446, 472)[i], .8) for i in range(5))
    o = sky() + flock + far_shore() + river() + far_life() + boats() + bank(-1) + bank(1)
    o += place(plants.palm(), 66, BANK + 40, 4.1) + place(plants.palm(), WIDE - 66, BANK + 40, 4.1)
    left = great('lady', 'stand', 'lotus', 178, 4.3) + great('pharaoh', 'stand', '', 418, 4.75)
    right = great('hathor', 'walk', 'ankh', WIDE - 178, 4.25, True) + great('horus', 'stand', 'was', WIDE - 412, 4.55, True)
    text = ''.join(signs.column(x, 76, 76 + h, 36, rnd, r) for x, h, r in ((316, 200, False), (362, 250, True), (408, 200, False), (WIDE - 222, 190, False), (WIDE - 176, 240, True), (WIDE - 130, 190, False)))
    drawn = scenes.svg(WIDE, HIGH, o + text + left + right + plinth() + heaven())
    return drawn.replace('width="1920" height="1080"', 'width="2560" height="1440"', 1)


def logo_card():
    """The name on a wall, for credits and start."""
    text, wall, _ = scenes.compose('card day | | | stone 4*lotus')
    return text.replace('</svg>', place(name_sign(.68), 256, 306) + '</svg>'), wall


def logo():
    return scenes.svg(1400, 450, place(name_sign(2.2), 700, 426))


def game_icon():
    """The land in one small picture: sun, pyramid, river."""
    ring = f'<rect x="10" y="10" width="492" height="492" rx="92" fill="{C["gold"]}" stroke="{INK}" stroke-width="12"/>'
    inside = '<clipPath id="i"><rect x="44" y="44" width="424" height="424" rx="62"/></clipPath>'
    waves = ''.join(stroke(f'M20 {y}' + 'l22 -15l22 15' * 11, 'blue', 9) for y in (392, 426, 460))
    land = (f'<rect x="40" y="40" width="432" height="432" fill="#f3d592"/>' + dot(256, 196, 118, '#c64f2e', 9)
            + f'<circle cx="256" cy="196" r="101" fill="none" stroke="{C["gold"]}" stroke-width="8"/>' + place(buildings.pyramid(steps=5), 256, 366, 2.3)
            + f'<rect x="40" y="362" width="432" height="110" fill="#86b6c0" stroke="{INK}" stroke-width="9"/>' + waves)
    edge = f'<rect x="44" y="44" width="424" height="424" rx="62" fill="none" stroke="{INK}" stroke-width="10"/>'
    return scenes.svg(512, 512, inside + ring + f'<g clip-path="url(#i)">{land}</g>' + edge)
