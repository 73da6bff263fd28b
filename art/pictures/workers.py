"""Workers as six frames side by side, their heads apart, so that every people can do every work."""
import math

import figures
import heads
from brush import place
from people import PEOPLE

FRAMES, WIDE, HIGH = 6, 160, 200
SWAY = tuple(math.sin(2 * math.pi * i / FRAMES) for i in range(FRAMES))
BLOW = (0, -.4, -.7, 2.2, 4.4, 2)                          # lift, lift, lift, strike, hit, back
PULL = (0, .35, .75, 1, 1, .2)                             # draw, hold, loose
# rhythm, then how far the far and the near arm turn with it, and how far the hands move level
MOVES = {
    'strike': (BLOW, 1, .1, 0, 0), 'work': (BLOW, 1.1, 0, 0, 0), 'stand': (SWAY, 1, 0, 0, 0), 'speak': (SWAY, .3, 1.4, 0, 0),
    'walk': (SWAY, 1, -1, 0, 0), 'bow': (PULL, 0, 0, -13, 0), 'spear': (SWAY, 0, 0, 5, 2.5), 'write': (SWAY, 0, 1, 0, 1),
}


def frames(who, pose, hold, swing, own_head):
    """One SVG for each frame; the neck never moves, the heads are put on by the game."""
    rhythm, far, near, push_far, push_near = MOVES.get(pose, (SWAY, 1, 1, 0, 0))
    for beat in rhythm:
        slack = 13 if pose == 'bow' else 0                 # the string is drawn from rest
        body = figures.person(who, pose, hold, (swing * far * beat, swing * near * beat), headless=not own_head,
                              step=beat * 2.4 if pose == 'pull' else 0, push=(push_far * beat + slack, push_near * beat))
        yield f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDE}" height="{HIGH}">{place(body, 70, 192, 1.3)}</svg>'


def head(name):
    who = PEOPLE[name]
    return f'<svg xmlns="http://www.w3.org/2000/svg" width="64" height="80">{place(heads.head(who.hair, who.hat, who.skin, who.beard), 28, 74, 1.3)}</svg>'
