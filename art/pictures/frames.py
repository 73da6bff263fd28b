"""Frames and buttons of the interface.

They are stretched by the program: corners stay, edges and middle grow. README.md says how wide the corners are.
"""
import scenes
from brush import dot
from palette import COLOURS as C, INK, blend

PAPER = '#eed9ac'


def box(x, y, w, h, fill, edge=0.0, round_=0.0, ink=INK):
    line = f' stroke="{ink}" stroke-width="{edge}"' if edge else ''
    return f'<rect x="{x:.1f}" y="{y:.1f}" width="{w:.1f}" height="{h:.1f}" rx="{round_}" fill="{fill}"{line}/>'


def rings(w, h, *bands, round_=0.0):
    """Boxes inside each other: (inset, colour, line)."""
    return ''.join(box(i, i, w - 2 * i, h - 2 * i, fill, edge, max(0, round_ - i)) for i, fill, edge in bands)


def panel(w=192):
    corner = lambda x, y: box(x - 13, y - 13, 26, 26, C['gold'], 2) + scenes.rosette(x, y, 9.5)
    return scenes.svg(w, w, rings(w, w, (2, C['gold'], 3), (8, C['white'], 1.6), (11, C['blue'], 1.6), (21, C['white'], 1.6), (24, C['gold'], 1.6), (28, PAPER, 2.4))
                      + ''.join(corner(x, y) for x in (16, w - 16) for y in (16, w - 16)))


def dialog(w=276):
    return scenes.svg(w, w, box(20, 20, w - 40, w - 40, PAPER) + scenes.border(w, w, 34))


def tooltip(w=96):
    return scenes.svg(w, w, rings(w, w, (2, C['gold'], 3), (6.5, '#f6e8c6', 2), round_=8))


def band(tint, w=512, h=40):
    """A strip of stars; its ends meet."""
    step = w / 16
    return scenes.svg(w, h, box(-4, 0, w + 8, h, C['gold']) + box(-4, 5, w + 8, h - 10, C[tint], 2) + ''.join(scenes.star(step * (i + .5), h / 2, h * .24, 'gold') for i in range(16)))


def border(tint, w=160):
    inner = f'M3 3H{w - 3}V{w - 3}H3ZM28 28V{w - 28}H{w - 28}V28Z'
    o = f'<path fill-rule="evenodd" d="{inner}" fill="{C["gold"]}" stroke="{INK}" stroke-width="3"/>'
    o += f'<path fill-rule="evenodd" d="M8 8H{w - 8}V{w - 8}H8ZM23 23V{w - 23}H{w - 23}V23Z" fill="{C[tint]}" stroke="{INK}" stroke-width="1.8"/>'
    return scenes.svg(w, w, o + ''.join(box(x - 12, y - 12, 24, 24, C['gold'], 2) + scenes.rosette(x, y, 9) for x in (15.5, w - 15.5) for y in (15.5, w - 15.5)))


BUTTON = {  # middle, ring
    'regular': (None, 'gold', 0), 'hover': ('white', '#f5d283', .2), 'pressed': (INK, '#b98a3a', .3), 'disabled': ('#8d867a', '#a89f8e', .82)}


def button(tint, state, w=112, h=68):
    """A name ring: lapis in a golden rope."""
    toward, ring, share = BUTTON[state]
    fill = blend(tint, toward, share) if toward else C[tint]
    r = h / 2 - 4
    o = (box(3, 3, w - 6, h - 6, ring if ring.startswith('#') else C[ring], 3, r) + box(7, 7, w - 14, h - 14, blend(fill, INK, .35), 1.6, r - 4)
         + box(10, 10, w - 20, h - 20, fill, 2, r - 7))
    if state != 'pressed': o += f'<path d="M{r} 14.5H{w - r}" stroke="{blend(fill, "white", .4)}" stroke-width="2.4" stroke-linecap="round"/>'
    return scenes.svg(w, h, o)


def worker(tint, lit, w=160, h=200):
    fill, edge = (blend(tint, 'white', .45), '#fff3cf') if lit else (C[tint], INK)
    ring = lambda a, b: f'M{a} {a}H{w - a}V{h - a}H{a}ZM{b} {b}V{h - b}H{w - b}V{b}Z'
    return scenes.svg(w, h, f'<path fill-rule="evenodd" d="{ring(1, 10)}" fill="{INK}"/><path fill-rule="evenodd" d="{ring(2.5, 8.5)}" fill="{fill}"/>' + (f'<path fill-rule="evenodd" d="{ring(4.4, 6)}" fill="{edge}"/>' if lit else '')
                      + ''.join(dot(x, y, 3.2, 'gold', 1.4) for x in (5.6, w - 5.6) for y in (5.6, h - 5.6)))


def slot(w=96):
    """An empty place for a card."""
    return scenes.svg(w, w, f'<rect x="3" y="3" width="{w - 6}" height="{w - 6}" rx="10" fill="{C["brown"]}" fill-opacity=".28" stroke="{INK}" stroke-width="3"/><rect x="8" y="8" width="{w - 16}" height="{w - 16}" rx="6" fill="none" stroke="{C["gold"]}" stroke-width="2"/>')


def toggle(on, w=96, h=52):
    x = w - 26 if on else 26
    return scenes.svg(w, h, box(9, 9, w - 18, h - 18, C['gold'], 2.6, 17) + box(13, 13, w - 26, h - 26, C['green'] if on else '#9a8f7d', 1.8, 13) + dot(x, h / 2, 20, C['cream'], 2.6) + scenes.rosette(x, h / 2, 13))


def slider_track(w=128, h=24):
    return scenes.svg(w, h, box(2, 5, w - 4, h - 10, C['gold'], 2, 7) + box(5, 8.5, w - 10, h - 17, C['blue'], 1.4, 4))


def slider_handle(w=48):
    return scenes.svg(w, w, dot(w / 2, w / 2, 21, C['gold'], 2.8) + scenes.rosette(w / 2, w / 2, 14.5))


def scroll_handle(w=28, h=96):
    return scenes.svg(w, h, box(3, 3, w - 6, h - 6, C['gold'], 2.4, 10) + box(7.5, 9, w - 15, h - 18, C['red'], 1.6, 6))


CARD = ('#8f8473', '#8a6a48', '#7f8a52', '#5f8845', '#3f8f83', '#3b7f93', '#2f6a93', '#75507a', '#9a4560', '#b0432a', '#d9a13a')


def card_frame(stars, w=192):
    """The tile behind a card's portrait with its stars below."""
    fill = CARD[stars]
    o = rings(w, w, (3, C['gold'] if stars else '#a79f91', 4), (11, fill, 3), round_=16)
    o += f'<rect x="20" y="20" width="{w - 40}" height="{w - 66}" rx="6" fill="{blend(fill, "white", .25)}" stroke="{INK}" stroke-width="2"/>'
    step = min(24, (w - 44) / max(1, stars))
    o += ''.join(f'<g stroke="{INK}" stroke-width="1.6">{scenes.star(w / 2 + (i - (stars - 1) / 2) * step, w - 28, 12 if stars < 7 else 9.5, "white")}</g>' for i in range(stars))
    if not stars: o += f'<path d="M{w / 2 - 22} 83H{w / 2 + 22}M{w / 2} 61V105" stroke="{INK}" stroke-width="8" stroke-linecap="round" opacity=".35"/>'
    return scenes.svg(w, w, o)
