"""A person in one of the poses of the reliefs: head and legs from the side, shoulders and eye from the front.

The neck of a standing person is at (0, -80). Workers get their heads put on there by the game, so it stays.
"""
from dataclasses import dataclass

import heads
import tools
from body import arm
from brush import place, rotate, shape, stroke
from dress import collar, dressed
from palette import INK
from people import PEOPLE

NECK, HIPS = (0, -80), (0, -52)
SHOULDERS = (-12.2, -78.5), (12.2, -78.5)
TILT = {'bend': 28, 'lean': 14, 'run': 8}      # degrees
DROP = {'kneel': 22, 'squat': 36, 'sit': 16}   # how much lower the body is

# hip, knee, ankle, turn of the foot; the far leg first
LEGS = {
    'stand': (((-1.6, -50), (-7.4, -27), (-13, -4.6), 0), ((2.6, -50), (8.4, -27.4), (11, -4.6), 0)),
    'stride': (((-1.6, -50), (-11, -28), (-21, -5.2), 8), ((2.6, -50), (14, -29.5), (15.5, -4.6), 0)),
    'run': (((-1.6, -50), (-7, -28), (-27, -18), 62), ((2.6, -50), (19, -35), (17, -9), -12)),
    'bend': (((-1.6, -50), (-8, -27), (-13, -4.6), 0), ((2.6, -50), (10, -28), (9, -4.6), 0)),
    'lean': (((-1.6, -50), (-14, -30), (-29, -7), 18), ((2.6, -50), (15, -33), (10, -4.6), 0)),
    'kneel': (((-1.6, -28), (3, -5), (-17, -12.6), 80), ((2.6, -28), (23, -26), (19, -4.6), 0)),
    'sit': (((-1.6, -34), (17, -32.5), (16, -4.6), 0), ((2.6, -34), (21.5, -32.5), (21, -4.6), 0)),
    'squat': (((-1.6, -14), (20, -6.5), (-3, -3.4), 4), ((2.6, -14), (-20, -6.5), (4, -3.4), 180)),
}


@dataclass(frozen=True)
class Pose:
    far: tuple                                 # the hands of somebody who stands upright
    near: tuple
    legs: str = 'stand'
    held: str = ''                             # when the picture does not say it
    bend: tuple = (1, 1)                       # to which side the elbows point
    far_arm: str = 'behind'                    # behind the body, across it, or over the head
    far_grips: bool = False


POSE = {
    'walk': Pose((-15, -47), (15, -47), bend=(-1, -1), far_grips=True),
    'stand': Pose((-15, -47), (27, -72), held='staff', bend=(-1, 1), far_grips=True),
    'speak': Pose((-15, -47), (33, -93), bend=(-1, 1)),
    'offer': Pose((31, -70), (36, -78), held='bowl', far_arm='across'),
    'praise': Pose((22, -99), (33, -95), far_arm='across'),
    'carry': Pose((-8, -106), (10, -106), held='amphora', bend=(-1, 1), far_arm='over'),
    'spear': Pose((-19, -93), (27, -68), 'stride', 'spear', bend=(-1, 1), far_grips=True),
    'bow': Pose((-8, -84), (42, -84), 'stride', 'bow', far_arm='across', far_grips=True),
    'strike': Pose((-17, -108), (39, -76), 'stride', 'mace', far_grips=True),
    'work': Pose((-25, -99), (36, -76), 'stride', 'hammer', far_arm='across', far_grips=True),
    'dig': Pose((26, -44), (36, -40), 'bend', 'hoe', far_arm='across', far_grips=True),
    'pull': Pose((10, -78), (24, -82), 'lean', 'rope', far_arm='across', far_grips=True),
    'kneel': Pose((28, -78), (34, -84), 'kneel', far_arm='across'),
    'sit': Pose((13, -50), (28, -68), 'sit', far_arm='across'),
    'write': Pose((-13, -51), (13, -57), 'squat', 'papyrus-roll', bend=(-1, 1), far_arm='across', far_grips=True),
    'bound': Pose((-11, -60), (-15, -60), 'kneel', far_arm='bound'),
    'flee': Pose((-33, -96), (36, -100), 'run'),
    'mourn': Pose((-5, -107), (17, -103), bend=(-1, 1), far_arm='over'),
    'lie': Pose((-15, -47), (15, -47), bend=(-1, -1), far_arm='across'),
}


def fist(skin, x, y, turn):
    closed = shape('M-3 -2.4Q2.4 -4 4.6 -2.4Q6.2 0 4.6 2.6Q2.4 4 -3 2.4Z', skin, .9)
    return place(closed + stroke('M2.8 -2.4Q4 -1.6 2.8 -.6M2.8 -.6Q4 .2 2.8 1M2.8 1Q3.8 1.8 2.8 2.6', INK, .5), x, y, turn=turn)


def wrapped_hands(skin, sceptre):
    """Only the hands of a wrapped god are free: round a sceptre, or crossed with crook and flail."""
    if sceptre: return tools.sceptre((20, 0)) + fist(skin, 16, -66, -8) + fist(skin, 16, -59, 4)
    return tools.CROSSED + fist(skin, -4, -62, 12) + fist(skin, 2, -66, -10)


def hands(pose, tilt, drop, swing, push):
    """Shoulders and hands after leaning, sinking and moving."""
    lean = lambda p: rotate(p, HIPS, tilt)
    sink = lambda p: (p[0], p[1] + drop)
    shoulders = [sink(lean(s)) for s in SHOULDERS]
    ends = [sink(h) if drop else lean(h) if pose.legs != 'bend' else h for h in (pose.far, pose.near)]
    return shoulders, [rotate((x + by, y), s, turn) for (x, y), s, turn, by in zip(ends, shoulders, swing, push)]


def person(name, pose='', hold='', swing=(0, 0), headless=False, step=0.0, push=(0, 0)):
    """`swing` turns the far and the near arm about the shoulders, `push` moves the hands level, `step` the knees."""
    who, stance = PEOPLE[name], POSE[pose or 'walk']
    held = hold or stance.held
    drop, tilt = DROP.get(stance.legs, 0), TILT.get(stance.legs, 0)
    legs = [(hip, (knee[0] + step, knee[1]), ankle, turn) for hip, knee, ankle, turn in LEGS[stance.legs]]
    turned = lambda o: f'<g transform="translate(0 {drop}) rotate({tilt} {HIPS[0]} {HIPS[1]})">{o}</g>' if o else ''

    skirt, body = dressed(who, legs, stance.legs, drop, bool(tilt))
    body = turned(body + collar(who.collar))
    head = '' if headless else turned(place(heads.head(who.hair, who.hat, who.skin, who.beard), *NECK))
    beard = turned(place(f'<g transform="scale(.1)">{heads.kings_beard()}</g>', *NECK)) if who.beard and not headless else ''
    if who.dress == 'shroud':
        return skirt + body + head + wrapped_hands(who.skin, held == 'was') + beard

    grip, gold = held in tools.GRIPPED, 'gold' if who.collar == 'broad' else None
    shoulders, ends = hands(stance, tilt, drop, swing, push)
    far, *far_joints = arm(shoulders[0], ends[0], stance.bend[0], who.skin, stance.far_grips and (grip or pose in ('', 'walk', 'stand')), who.slim, gold)
    near, *near_joints = arm(shoulders[1], ends[1], stance.bend[1], who.skin, grip, who.slim, gold)
    tool = tools.in_hands(held, pose, far_joints, near_joints, swing[1])

    layers = {
        'behind': (tool.shaft, far, body, head, tool.between, near, tool.front),
        'across': (body, far, head, tool.between, near, tool.front),
        'over': (body, head, far, near, tool.between, tool.front),
        'bound': (near, far, tools.FETTERS, body, head),
    }[stance.far_arm]
    drawn = tool.behind + skirt + ''.join(layers) + beard      # it falls over the shoulder
    return f'<g transform="translate(-50 -9) rotate(90) scale(-1 1)">{drawn}</g>' if pose == 'lie' else drawn
