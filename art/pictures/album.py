"""Which pictures there are: the two lists and what the program itself knows."""
import re
from pathlib import Path

import frames
import grounds
import map_objects
import scenery
import scenes
import symbols
import title
import workers
from studio import Picture

HERE = Path(__file__).parent
MARK = dict(wear=0, hand=.35, depth=.75, texture=.5)
PLATE = dict(wear=0, hand=0, depth=.8, texture=.35)


def rows(name):
    for line in (HERE / name).read_text(encoding='utf-8').splitlines()[1:]:
        if line.strip(): yield line.split('\t')


def small_pictures():
    for folder, name, what, tint, badge, *_ in rows('icons.tsv'):
        if folder in ('icons', 'text_icons', 'IconAchievements'):
            yield Picture(folder, name, [symbols.mark(what, tint, badge)], how=MARK, quality=82, size=(96, 96) if folder == 'text_icons' else None)
    for tint in 'gold green red blue brown yellow orange purple'.split():
        for state in ('', '_mouseover', '_mousedown', '_disabled'):
            yield Picture('IconBackgrounds', f'work_{tint}{state}', [symbols.tile(tint, state[1:])], how=PLATE, quality=84)
    for tint in 'blue gold gray green orange red violet'.split():
        for state in ('_regular', '_mouseover', '_mousedown'):
            yield Picture('buttons', f'menu_{tint}{state}', [symbols.tile(tint, state[1:], True)], how=PLATE, quality=84)


def paintings():
    for folder, name, text, *_ in rows('frescoes.tsv'):
        kind, _, rest = text.partition(' ')
        if kind == 'title':
            yield Picture(folder, name, [title.picture()], '#ecd3a0', 5, dict(wear=.12, vignette=.45, texture=.8), quality=84)
        elif kind == 'fig':
            who, swing, *own = rest.split()
            name_, pose, hold = re.fullmatch(r'([a-z0-9]+)(?:\.([a-z]+))?(?:=([a-z-]+))?', who).groups()
            strip = list(workers.frames(name_, pose, hold, int(swing), bool(own)))
            yield Picture(folder, name, strip, how=dict(wear=0, hand=0, depth=.8, texture=.6), quality=80)
        elif kind == 'head':
            yield Picture(folder, name, [workers.head(rest)], how=dict(wear=0, hand=0, depth=.8, texture=.6), quality=84)
        else:
            drawn, wall, faces = scenes.compose(text)
            yield Picture(folder, name, [drawn], wall, scenes.seed_of(text), dict(wear=.55 if kind == 'card' else 1, guard=faces), quality=74)
            if folder == 'cards/show' and name.startswith('101'):      # the small icon is the head of the portrait
                yield Picture('cards/icons', name, [drawn], wall, scenes.seed_of(text), dict(wear=0), quality=80, crop=(126, 70, 386, 330), size=(128, 128))


def interface():
    plate = lambda name, svg: Picture('interface', name, [svg], how=PLATE, quality=86)
    yield plate('panel', frames.panel())
    yield plate('dialog', frames.dialog())
    yield plate('tooltip', frames.tooltip())
    yield plate('slot', frames.slot())
    for tint in ('blue', 'red'):
        yield plate(f'border_{tint}', frames.border(tint))
        yield plate(f'band_{tint}', frames.band(tint))
        for state in frames.BUTTON:
            yield plate(f'button_{state}' if tint == 'blue' else f'button_red_{state}', frames.button(tint, state))
    for mood, tint in (('friendly', 'green'), ('neutral', 'ochre'), ('hostile', 'red')):
        yield plate(f'worker_{mood}', frames.worker(tint, False))
        yield plate(f'worker_{mood}_lit', frames.worker(tint, True))
    yield plate('toggle_off', frames.toggle(False))
    yield plate('toggle_on', frames.toggle(True))
    yield plate('slider_track', frames.slider_track())
    yield plate('slider_handle', frames.slider_handle())
    yield plate('scroll_handle', frames.scroll_handle())
    for stars in range(11):
        yield Picture('cards/frames', str(stars), [frames.card_frame(stars)], how=PLATE, quality=82)


def the_rest():
    drawn, wall = title.logo_card()
    yield Picture('logos', 'logo_tolvane', [drawn], wall, 3, dict(wear=.5), quality=84)
    yield Picture('logos', 'logo_title', [title.logo()], how=dict(wear=0, hand=.5), quality=88)
    yield Picture('logos', 'game_icon', [title.game_icon()], how=dict(wear=0, hand=0, texture=.6), quality=88)
    for name in map_objects.names():
        yield Picture('map_objects', name, [map_objects.draw(name)], how=dict(wear=0, hand=.4, depth=.5), quality=82)
    for name in scenery.PLANTS:
        yield Picture('scenery', name, [scenery.draw(name)], how=dict(wear=0, hand=.7), quality=80)
    for name in scenery.CLOUDS:
        yield Picture('scenery', name, [scenery.draw(name)], how=dict(wear=0, hand=1.4, texture=.3), quality=86)
    for name in grounds.NAMES:
        yield Picture('ground', name, make=('grounds', 'ground', name), quality=78)
    for name in ('clouds', 'clouds_high'):
        yield Picture('ground', name, make=('grounds', name), quality=88)


def pictures():
    for part in (small_pictures, paintings, interface, the_rest):
        yield from part()
