"""Buildings as the map sees them: from above and over a corner, lit from the left.

On the ground u runs to the lower right and v to the lower left. What is painted on a wall stands on (0, 0) in its middle.
"""
from brush import dot, place, rod, shape, stroke
from palette import INK, blend

ACROSS, DOWN = .8, .46
MUD, LIME, STONE, CLAY, DARK = '#dba765', '#fbf2dc', '#e6c587', '#c4572f', '#2b1c14'


def at(u, v, h=0):
    return (u - v) * ACROSS, (u + v) * DOWN - h


def path(*points):
    return 'M' + 'L'.join('{:.1f} {:.1f}'.format(*at(*p)) for p in points)


def face(fill, *points, line=1.0):
    return shape(path(*points) + 'Z', fill, line)


def shade(tint):
    return blend(tint, '#55384a', .36)


def stand(body, u, v, h=0, scale=1.0, mirror=False):
    """A flat drawing, set up on the ground."""
    return place(body, *at(u, v, h), scale, mirror=mirror)


def painted(body, origin, x_axis, y_axis):
    numbers = ' '.join(f'{n:.3f}' for n in (*x_axis, *y_axis, *at(*origin)))
    return f'<g transform="matrix({numbers})">{body}</g>' if body else ''


def flat(body, u=0, v=0, h=0):
    return painted(body, (u, v, h), (ACROSS, DOWN), (-ACROSS, DOWN))


def block(u, v, wide, deep, high, tint, base=0, lean=0, roof=None, left='', right='', top='', line=1.0):
    """Its walls lean in by `lean`: by half its width, it is a pyramid."""
    a, b, h, slope = wide / 2, deep / 2, base + high, lean / high
    c, d = a - lean, b - lean
    return (face(tint, (u - a, v + b, base), (u + a, v + b, base), (u + c, v + d, h), (u - c, v + d, h), line=line)
            + painted(left, (u, v + b, base), (ACROSS, DOWN), (-ACROSS * slope, 1 + DOWN * slope))
            + face(shade(tint), (u + a, v + b, base), (u + a, v - b, base), (u + c, v - d, h), (u + c, v + d, h), line=line)
            + painted(right, (u + a, v, base), (ACROSS, -DOWN), (ACROSS * slope, 1 + DOWN * slope))
            + face(roof or blend(tint, '#fffbe8', .4), (u - c, v - d, h), (u + c, v - d, h), (u + c, v + d, h), (u - c, v + d, h), line=line)
            + flat(top, u, v, h))


def panel(x, y, wide, high, fill, line=.7):
    """On a wall: its lower edge lies y above the foot."""
    return shape(f'M{x - wide / 2:.1f} {-y:.1f}h{wide}v{-high}h{-wide}Z', fill, line)


def square(wide, deep, fill, line=.7):
    return panel(0, -deep / 2, wide, deep, fill, line)


def row(count, step):
    return [(i - (count - 1) / 2) * step for i in range(count)]


def door(x=0, high=17, frame='red'):
    return panel(x, 0, high * .55 + 5, high + 3, frame) + panel(x, 0, high * .55, high, DARK)


def windows(y, *xs):
    return ''.join(panel(x, y, 5, 6, DARK, .4) for x in xs)


def niches(wide, high, tint, step=10):
    return ''.join(panel(x, 0, step * .42, high, blend(tint, INK, .42), .4) for x in row(int(wide / step), step))


def courses(wide, high, lean, tint, step=7):
    """The joints of a wall of stone."""
    d = ''
    for i in range(int(high / step)):
        y = (i + 1) * step
        half = wide / 2 - lean * y / high
        d += f'M{-half:.1f} {-y}H{half:.1f}' + ''.join(f'M{x + i % 2 * step:.1f} {-y}v{step}' for x in row(int(half / step), 2 * step) if x + step < half)
    return stroke(d, blend(tint, INK, .5), .6, .55)


def cornice(u, v, wide, deep, base, tint, roof=LIME, top=''):
    return block(u, v, wide, deep, 5, tint, base, -2, roof, top=top)


def post(u, v, high, base=0, width=2, tint='brown'):
    return rod(at(u, v, base), at(u, v, base + high), width, tint)


def flag(u, v, high, tint, base=0):
    return post(u, v, high, base, 1.4) + stand(shape('M1 0L19 4L1 11Z', tint, .9), u, v, base + high)


def awning(u, v, wide, deep, high, first, second, base=0, under=''):
    corners = [(u + x * (wide / 2 - 2), v + y * (deep / 2 - 2)) for x, y in ((1, -1), (-1, 1), (1, 1))]
    stripes = ''.join(panel(x, -deep / 2, wide / 7, deep, second, 0) for x in row(3, wide / 3.5))
    return under + ''.join(post(*c, high, base) for c in corners) + block(u, v, wide, deep, 3, first, base + high, roof=first, top=stripes)


def ridge_tent(wide, deep, high, tint, stripe):
    a, b = wide / 2, deep / 2
    slope = lambda u0, u1, fill, line: face(fill, (u0, b, 0), (u1, b, 0), (u1, 0, high), (u0, 0, high), line=line)
    return (face(shade(tint), (-a, -b, 0), (a, -b, 0), (a, 0, high), (-a, 0, high)) + slope(-a, a, tint, 1)
            + ''.join(slope(u - wide / 14, u + wide / 14, stripe, 0) for u in row(2, wide / 2.2))
            + face(shade(tint), (a, b, 0), (a, -b, 0), (a, 0, high)) + face(DARK, (a, b * .4, 0), (a, -b * .4, 0), (a, 0, high * .72))
            + post(-a, 0, 7, high) + post(a, 0, 7, high))


def dome(radius, high, tint, marks=''):
    """A round body with a round head: a silo, a kiln, a mound."""
    r, sag = radius, radius * .55
    return (shape(f'M{-r} 0C{-r} {-high * .7} {-r * .6} {-high} 0 {-high}C{r * .6} {-high} {r} {-high * .7} {r} 0A{r} {sag} 0 0 1 {-r} 0Z', tint, 1.1)
            + f'<path d="M{r * .1} {-high + 1}C{r * .62} {-high + 1} {r - .6} {-high * .68} {r - .6} 0Q{r * .9} {sag * .7} {r * .35} {sag * .9}Q{r * .7} {-high * .5} {r * .1} {-high + 1}Z" fill="{shade(tint)}"/>'
            + marks)


def scaffold(u0, u1, v, high, base=0):
    """Poles before the left wall."""
    us = [u0 + (u1 - u0) * i / 3 for i in range(4)]
    beam = lambda a, b: rod(at(*a), at(*b), 1.7, '#a9703c')
    return (''.join(post(u, v, high, base, 2, '#a9703c') for u in us)
            + ''.join(beam((u0 - 4, v, base + high * k), (u1 + 4, v, base + high * k)) for k in (.45, .85))
            + beam((us[0], v, base + high * .45), (us[1], v, base + high * .85)) + beam((us[2], v, base), (us[3], v, base + high * .45)))


def hoist(u, v, base, high=34):
    tip = at(u, v, base + high)
    return (rod(at(u - 7, v + 7, base), tip, 2, '#a9703c') + rod(at(u + 7, v - 7, base), tip, 2, '#a9703c')
            + stroke(f'M{tip[0]:.1f} {tip[1]:.1f}v{high * .4:.1f}', INK, 1.2) + block(u, v, 8, 8, 6, LIME, base + high * .3))


def smoke(x, y):
    return ''.join(dot(x + dx, y - dy, r, '#e9e4dc', 0) for dx, dy, r in ((0, 4, 4), (3, 11, 5.5), (9, 19, 7), (17, 23, 5.5)))
