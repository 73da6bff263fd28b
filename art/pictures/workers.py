"""Workers as six frames side by side, their heads apart, so that every people can do every work."""
import math

import figures
import heads
from brush import place
from people import PEOPLE

FRAMES, WIDE, HIGH = 6, 160, 200
BLOW = (0, -.35, -.7, 1.2, 2.4, 1.0)                       # lift, lift, strike, rest
SWAY = tuple(math.sin(2 * math.pi * i / FRAMES) for i in range(FRAMES))
# how far the far and the near arm go along, and in which rhythm
MOVES = {'strike': (1, .12, BLOW), 'work': (1, 0, BLOW), 'stand': (1, 0, SWAY), 'speak': (.3, 1, SWAY), 'bow': (.7, 0, SWAY), 'spear': (.5, .5, SWAY)}


def frames(who, pose, hold, swing, own_head):
    """One SVG for each frame; the neck never moves, the heads are put on by the game."""
    far, near, rhythm = MOVES.get(pose, (1, 1, SWAY))
    for beat in rhythm:
        body = figures.person(who, pose, hold, (swing * far * beat, swing * near * beat), headless=not own_head, step=beat * 2.4 if pose == 'pull' else 0)
        yield f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDE}" height="{HIGH}">{place(body, 70, 192, 1.3)}</svg>'


def head(name):
    who = PEOPLE[name]
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="64" height="80">{place(heads.head(who.hair, who.hat, who.skin, who.beard), 28, 74, 1.3)}</svg>'
