"""Picture writing that fills the air around kings, priests and gods. It says nothing; it looks like their script."""
from brush import dot, place, shape, stroke
from palette import COLOURS as C, INK

# each sign fits into 20 x 20 around (0, 0)
BIRD = shape('M-9 8L-7 -2C-6 -7 -2 -8 1 -6L2 -9Q6 -11 8 -8L10 -6L7 -5C7 -1 4 3 0 4L0 9H4H-2L-3 4Z', 'blue', .9)
SIGNS = [
    (stroke('M-9 -4l3 -3 3 3 3 -3 3 3 3 -3 3 3M-9 3l3 -3 3 3 3 -3 3 3 3 -3 3 3', 'blue', 1.9), 11),
    (shape('M-2 9V-4C-5 -8 -2 -11 1 -10C4 -8 3 -3 1 0V9Z', 'green', .9), 21),
    (BIRD, 20),
    (shape('M-8 3Q-8 -5 0 -5Q8 -5 8 3Z', 'ochre', .9), 11),
    (f'<path d="M-9 0Q0 -9 9 0Q0 8 -9 0Z" fill="{C["white"]}" stroke="{INK}" stroke-width="1"/>' + dot(0, 0, 3, 'black', 0), 12),
    (dot(0, 0, 6.5, 'red', 1) + dot(0, 0, 2, 'gold', .6), 15),
    (stroke('M0 -1V9M-5 2H5', INK, 3.4) + f'<path d="M0 -1C-5 -6 -3 -10 0 -10C3 -10 5 -6 0 -1Z" fill="none" stroke="{INK}" stroke-width="3.2"/>' + stroke('M0 -1V9M-5 2H5M0 -1C-5 -6 -3 -10 0 -10C3 -10 5 -6 0 -1Z', 'gold', 1.6), 21),
    (shape('M-9 4H9V0L-7 -3Z', 'red', .9), 10),
    (stroke('M-7 5H7M-7 0H7M-7 -5H7', INK, 1.7), 13),
    (shape('M-8 8V-7H8V8H4V-3H-4V8Z', 'cream', .9), 17),
    (stroke('M-9 -2C-5 6 0 -8 4 0Q7 5 9 -3', INK, 3.2) + stroke('M-9 -2C-5 6 0 -8 4 0Q7 5 9 -3', 'green', 1.6), 12),
    (shape('M-3 9L-5 -5Q0 -12 5 -5L3 9Z', 'white', .9) + stroke('M0 8V-7', INK, .8), 20),
    (shape('M-9 2H2Q4 -4 9 -3L8 0L4 5H-9Z', 'rust', .9), 10),
    (shape('M-7 8L-3 -8H3L7 8Z', 'sky', .9) + stroke('M-5 2H5', INK, .8), 18),
    (stroke('M0 -9V9M-4 -9H4M-4 -5H4', INK, 3) + stroke('M0 -9V9M-4 -9H4M-4 -5H4', 'teal', 1.5), 20),
]


def column(x, top, bottom, width, rnd, ring=False):
    """Signs from top to bottom between two thin lines; a ring stands round a king's name."""
    k = width / 24
    o, y, last = '', top + 6 * k, -1
    while True:
        pick = rnd.randrange(len(SIGNS))
        if pick == last: continue
        sign, high = SIGNS[pick]
        if y + high * k > bottom - 5 * k: break
        o += place(sign, x, y + high * k / 2, k, mirror=rnd.random() < .3 and pick != 6)
        y += (high + 3.5) * k
        last = pick
    if ring:
        r = width * .46
        frame = f'M{x - r:.1f} {top + r + 2:.1f}A{r:.1f} {r:.1f} 0 0 1 {x + r:.1f} {top + r + 2:.1f}V{y - 2:.1f}A{r:.1f} {r:.1f} 0 0 1 {x - r:.1f} {y - 2:.1f}Z'
        o = (f'<path d="{frame}" fill="{C["gold"]}" opacity=".35"/>' + o + stroke(frame, INK, 4.4) + stroke(frame, 'gold', 2.2)
             + stroke(f'M{x - r:.1f} {y + r:.1f}H{x + r:.1f}', INK, 4))
    return o
