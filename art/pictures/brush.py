"""Strokes and shapes: the few ways in which everything is drawn. Feet stand at y = 0, up is negative."""
import math

from palette import INK, colour


def shape(d, fill, width=1.0):
    return f'<path d="{d}" fill="{colour(fill)}" stroke="{INK}" stroke-width="{width}" stroke-linejoin="round" stroke-linecap="round"/>'


def stroke(d, tint=INK, width=.8, opacity=1):
    faint = f' opacity="{opacity}"' if opacity < 1 else ''
    return f'<path d="{d}" fill="none" stroke="{colour(tint)}" stroke-width="{width}" stroke-linejoin="round" stroke-linecap="round"{faint}/>'


def solid(d, fill, width=1.0):
    """The outline lies under the fill, so parts that overlap melt into one body."""
    return (f'<path d="{d}" fill="{INK}" stroke="{INK}" stroke-width="{width * 2}" stroke-linejoin="round"/>'
            f'<path d="{d}" fill="{colour(fill)}"/>')


def rod(a, b, width, fill):
    """A pole, a stick, a handle."""
    d = f'M{a[0]:.1f} {a[1]:.1f}L{b[0]:.1f} {b[1]:.1f}'
    return stroke(d, INK, width + 1.8) + stroke(d, fill, width)


def dot(x, y, r, fill, width=.8):
    edge = f' stroke="{INK}" stroke-width="{width}"' if width else ''
    return f'<circle cx="{x:.1f}" cy="{y:.1f}" r="{r:.1f}" fill="{colour(fill)}"{edge}/>'


def place(body, x=0, y=0, scale=1.0, turn=0, mirror=False):
    flip = f'{-scale:.4f} {scale:.4f}' if mirror else f'{scale:.4f}'
    spin = f' rotate({turn:.1f})' if turn else ''
    return f'<g transform="translate({x:.1f} {y:.1f}){spin} scale({flip})">{body}</g>'


def limb(a, b, ra, rb, swell=0.0):
    """A tapered piece of arm or leg from a to b; `swell` is the muscle in its middle."""
    length = math.hypot(b[0] - a[0], b[1] - a[1]) or 1
    nx, ny = -(b[1] - a[1]) / length, (b[0] - a[0]) / length
    mx, my, rm = (a[0] + b[0]) / 2, (a[1] + b[1]) / 2, (ra + rb) / 2 + 2 * swell
    at = lambda p, r: f'{p[0] + nx * r:.2f} {p[1] + ny * r:.2f}'
    return (f'M{at(a, ra)}Q{mx + nx * rm:.2f} {my + ny * rm:.2f} {at(b, rb)}A{rb} {rb} 0 0 0 {at(b, -rb)}'
            f'Q{mx - nx * rm:.2f} {my - ny * rm:.2f} {at(a, -ra)}A{ra} {ra} 0 0 0 {at(a, ra)}Z')


def rotate(point, about, degrees):
    """Clockwise on the picture."""
    a = math.radians(degrees)
    x, y = point[0] - about[0], point[1] - about[1]
    return about[0] + x * math.cos(a) - y * math.sin(a), about[1] + x * math.sin(a) + y * math.cos(a)


def joint(a, c, first, second, side):
    """Elbow or knee between a and c; c comes nearer when the limb is too short for it."""
    dx, dy = c[0] - a[0], c[1] - a[1]
    far = math.hypot(dx, dy) or .01
    reach = min(far, (first + second) * .995)
    c = a[0] + dx / far * reach, a[1] + dy / far * reach
    along = (first ** 2 - second ** 2 + reach ** 2) / (2 * reach)
    off = math.sqrt(max(0, first ** 2 - along ** 2)) * side
    ux, uy = dx / far, dy / far
    return (a[0] + ux * along - uy * off, a[1] + uy * along + ux * off), c
