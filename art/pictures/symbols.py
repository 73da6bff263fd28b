"""Small signs: symbols of the icon set and own ones, with a badge where one is needed, and the tiles behind them."""
import json
import os
from functools import cache
from pathlib import Path

from brush import place
from palette import COLOURS as C, INK, blend, colour

HERE = Path(__file__).parent
# own symbols, drawn like those of the set: one tint, 512 units
OWN = {
    'mastaba': 'M40 430 96 190h320l56 240zM84 190v-44h344v44zM224 430v-130h64v130zM130 430l8-120h36v120zM338 430v-120h36l8 120z',
    'hoe': 'M70 452 300 76l52 32-230 376zM290 40l196 108q20 40-20 96L282 118zM196 262l190-58 8 22-214 66z',
    'flathouse': 'M60 440 76 200h360l16 240zM50 200v-46h412v46zM120 154l10-74 74 30v44zM300 154l10-74 74 30v44zM200 440V300h92v140zM118 250h48v56h-48zM346 250h48v56h-48z',
    'flathouse2': 'M44 450 56 270h400l12 180zM36 270v-36h100v36zM376 270v-36h100v36zM140 234l8-150h216l8 150zM128 84V46h256v38zM112 450V330h70v120zM190 130h40v60h-40zM284 130h40v60h-40zM250 310h44v60h-44zM350 310h44v60h-44z',
    'workshop': 'M40 450V200h36v250zM212 450V200h36v250zM20 200l30-60h200l30 60zM70 450v-90h150v90zM290 450c-30-90-6-160 40-190v-50h80v50c46 30 70 100 40 190zM340 450q0-80 32-80t32 80z',
    'barque': 'M20 190c16 130 70 200 150 210h180c80-10 130-80 142-230-40 20-50 110-120 140H146C74 290 60 200 20 190zM190 290V170h130v120zM170 170l10-40h150l10 40z',
    'ka': 'M70 470V420H120V120L96 60Q92 30 116 34L150 76L158 30Q176 10 188 34L192 130V360H320V130L324 34Q336 10 354 30L362 76L396 34Q420 30 416 60L392 120V420H442V470z',
    'banded': 'M60 180L256 80L452 180V360L256 460L60 360zM60 180L256 280L452 180L256 80zM256 280V460L452 360V180zM60 236L256 336V304L60 204zM60 306L256 406V374L60 274zM256 336L452 236V204L256 304zM256 406L452 306V274L256 374z',
    'dunes': 'M380 130a58 58 0 1 0 .1 0zM20 430C90 410 120 250 214 214C270 230 286 330 340 350C290 380 250 400 230 430zM214 430C260 400 300 330 360 300C430 310 460 400 494 430z',
    'tuft': 'M150 450C140 340 100 260 24 200C140 210 210 300 240 450zM270 450C300 300 370 220 488 190C410 260 372 340 362 450zM190 450C180 300 200 160 262 40C316 170 330 310 320 450z',
    'savanna': 'M372 40a92 92 0 1 0 .1 0zM70 460L14 250L130 400L130 110L220 380L290 210L310 400L470 290L400 460z',
    'hippo': 'M40 300C30 190 110 140 210 140c60 0 110 10 150 30 16-40 56-40 66-4 40 10 70 60 70 110 0 50-40 66-90 60-20 10-30 20-40 24v80h-70v-60H176v60h-70v-80C70 350 46 330 40 300zM392 226a14 14 0 1 0 .1 0zM436 280h44v-16h-44z',
    'crocodile': 'M8 330Q90 270 190 250l16-26 20 20 20-26 20 22 22-26 20 24 30-10 20 20 138 46q14 20-4 30l-130 10-30 50h-40l4-46H196l-16 46h-40l-10-54Q60 350 8 330zM372 262a12 12 0 1 0 .1 0z',
}


@cache
def icon_set():
    path = os.environ.get('ICONS') or HERE / 'node_modules/@iconify-json/game-icons/icons.json'
    return json.loads(Path(path).read_text())['icons']


TINT = {name: tint for names, tint in (
    ('djed-pillar anvil-impact furnace pulley-hook dig-dug plow stone-wheel', 'copper'), ('scorpion sand-castle seven-pointed-star sun-priest bird-scepter crook-flail gold-nuggets gold-bar falcon-moon', 'gold'),
    ('stone-crafting menhir dolmen earth-crack dust-cloud sandstorm', 'brown'), ('frog cricket swamp', 'green'), ('feather', 'white'), ('fluffy-cloud ankh', 'teal'), ('eclipse', 'black')) for name in names.split()}


def thing(name, size, tint='red', outline=13):
    """A symbol of the set as a painted shape; stands on (0, 0), centred."""
    body = icon_set()[name]['body'].replace('currentColor', colour(tint))
    return (f'<g transform="translate({-size / 2:.1f} {-size * .97:.1f}) scale({size / 512:.4f})" stroke="{INK}" stroke-width="{outline}" '
            f'stroke-linejoin="round" style="paint-order:stroke">{body}</g>')


def symbol(what, tint, size):
    """Centred on (0, 0)."""
    if what.startswith('text:'):
        text = what[5:]
        em = size * (1.02, .86, .66, .5)[min(len(text), 4) - 1]
        return (f'<text text-anchor="middle" y="{em * .36:.1f}" font-family="Noto Serif" font-weight="bold" font-size="{em:.1f}" '
                f'fill="{tint}" stroke="{INK}" stroke-width="{em * .11:.1f}" stroke-linejoin="round" style="paint-order:stroke">{text}</text>')
    if what.startswith('piece:'):
        import map_objects
        drawing, wide, _ = map_objects.PIECES[what[6:]]
        return map_objects.outlined(place(drawing(), 0, size * .22, size / wide), 2.5)
    k = size / 512
    if what.startswith('own:'):
        # later parts lie on earlier ones, as in a drawing by hand
        parts = ['M' + p for p in OWN[what[4:]].split('M') if p]
        body = ''.join(f'<path d="{p}" fill="{tint}" stroke="{INK}" stroke-width="15" stroke-linejoin="round"/>' for p in parts)
        return f'<g transform="translate({-size / 2:.1f} {-size / 2:.1f}) scale({k:.4f})">{body}</g>'
    body = icon_set()[what]['body']
    under = f'<g stroke="{INK}" stroke-width="34" stroke-linejoin="round">{body.replace("currentColor", INK)}</g>'
    return f'<g transform="translate({-size / 2:.1f} {-size / 2:.1f}) scale({k:.4f})">{under}{body.replace("currentColor", tint)}</g>'


def mark(what, tint, badge=''):
    """128 x 128: one symbol, and a badge in the lower right corner."""
    o = symbol(what, tint, 108 if not badge else 104)
    if badge:
        o = (place(o, -4, -4)
             + f'<g transform="translate(36 35)"><circle r="25" fill="{C["red"]}" stroke="{INK}" stroke-width="4"/><circle r="20.5" fill="none" stroke="{C["gold"]}" stroke-width="2"/>{symbol(badge, "#fff6e0", 36)}</g>')
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="128" height="128" viewBox="-64 -64 128 128">{o}</svg>'


TILES = dict(gold='#c2923a', green='#5f8845', red='#a93f2c', blue='#2f6a93', brown='#7b4a2a', yellow='#d9b852', orange='#cb742f', purple='#75507a', violet='#75507a', gray='#8b8174')


def tile(tint, state, round_=False):
    """The painted tile behind a symbol: square for work on the map, round for news at the side."""
    fill, rim, sunk = TILES[tint], C['gold'], state == 'mousedown'
    if state == 'mouseover': fill, rim = blend(fill, 'white', .24), '#f3cf78'
    if sunk: fill, rim = blend(fill, INK, .28), blend('gold', INK, .2)
    if state == 'disabled': fill, rim = '#7d766b', '#a79f91'
    if round_:
        ring = lambda r, f, w: f'<circle r="{r}" fill="{f}" stroke="{INK}" stroke-width="{w}"/>'
        dots = ''.join(f'<circle cx="0" cy="-54.5" r="2.6" fill="{INK}" opacity=".55" transform="rotate({a})"/>' for a in range(0, 360, 30))
        body = (ring(60, rim, 4) + dots + ring(49, fill, 3)
                + f'<path d="M-38 -18A42 42 0 0 1 38 -18" fill="none" stroke="{blend(fill, "white", .35)}" stroke-width="4" opacity="{0 if sunk else .7}" stroke-linecap="round"/>')
    else:
        box = lambda r, f, w, c: f'<rect x="{-r}" y="{-r}" width="{2 * r}" height="{2 * r}" rx="{c}" fill="{f}" stroke="{INK}" stroke-width="{w}"/>'
        dots = ''.join(f'<circle cx="{x}" cy="{y}" r="3.2" fill="{INK}" opacity=".6"/>' for x in (-54, 54) for y in (-54, 54))
        body = (box(60, rim, 4, 12) + dots + box(49.5, fill, 3, 7)
                + f'<path d="M-40 -41H40" stroke="{blend(fill, "white", .35)}" stroke-width="4" opacity="{0 if sunk else .7}" stroke-linecap="round"/>')
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="128" height="128" viewBox="-64 -64 128 128">{body}</svg>'
