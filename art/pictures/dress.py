"""What people wear, standing, bent, kneeling or on a seat."""
from body import leg, torso
from brush import place, shape, solid, stroke
from palette import COLOURS as C, INK, blend


def collar(kind):
    if kind == 'thin':
        return stroke('M-6.4 -83.4Q0 -75.6 6.4 -83.4', INK, 3.2) + stroke('M-6.4 -83.4Q0 -75.6 6.4 -83.4', 'teal', 1.8)
    if kind == 'broad':
        return (shape('M-5 -84.6C-8 -84.2 -11.4 -83.4 -12.6 -81.4C-9 -69.4 9 -69.4 12.6 -81.4C11.4 -83.4 8 -84.2 5 -84.6Q0 -80 -5 -84.6Z', 'teal', .9)
                + stroke('M-10.4 -81.8Q0 -70.6 10.4 -81.8', 'gold', 1.5) + stroke('M-7.6 -83Q0 -74.8 7.6 -83', 'red', 1.4)
                + stroke('M-11.8 -80.6Q0 -68.2 11.8 -80.6', 'white', .7))
    return ''


def spread(legs, y):
    """How far the legs reach to both sides at the height y."""
    xs = []
    for hip, knee, ankle, _ in legs:
        a, b = (hip, knee) if y <= knee[1] else (knee, ankle)
        t = min(1, max(0, (y - a[1]) / ((b[1] - a[1]) or 1)))
        xs.append(a[0] + (b[0] - a[0]) * t)
    return min(xs) - 5.4, max(xs) + 5.6


def pleats(x0, x1, top, hem, tint, count=7):
    o = ''
    for i in range(1, count):
        t = i / count
        o += f'M{-7.6 + 15.2 * t:.1f} {top + 2.5:.1f}L{x0 + (x1 - x0) * t:.1f} {hem - .8:.1f}'
    return stroke(o, tint, .5, .65)


def belt(top, tint='blue'):
    return shape(f'M-8.2 {top - 1.6}Q0 {top + .6} 8 {top - 1.6}L8.4 {top + 1.8}Q0 {top + 4} -8.6 {top + 1.8}Z', tint, .8)


def skirt(legs, hem, tint, belted='blue', royal=False, waist=-57, folds=True):
    x0, x1 = spread(legs, hem)
    shade = blend(tint, 'ochre' if tint == 'white' else INK, .5 if tint == 'white' else .3)
    o = ''
    if royal:                                  # the bull's tail of kings and gods
        o += (stroke(f'M-7 {waist + 3}Q-15 -36 -13 -14', INK, 2.6) + stroke(f'M-7 {waist + 3}Q-15 -36 -13 -14', 'brown', 1.3)
              + shape('M-14.6 -15L-11.4 -15L-12 -8Q-13 -6 -14 -8Z', 'black', .7))
    body = f'M-8 {waist}C-10 -50 {x0 - .8:.1f} {hem - 8} {x0:.1f} {hem}Q{(x0 + x1) / 2:.1f} {hem + 2.4} {x1:.1f} {hem - 1.4}C{x1 + .4:.1f} {hem - 9} 10 -50 8 {waist}Z'
    o += solid(body, tint)
    if folds: o += pleats(x0, x1, waist, hem, shade, 9 if royal else 6)
    fold = f'M7.8 {waist}C9 -48 {x1 - 1:.1f} {hem - 10} {x1:.1f} {hem - 1.4}Q{x1 - 5:.1f} {hem + 1} {x1 - 9:.1f} {hem + .6}C{x1 - 9:.1f} {hem - 10} 2 -50 -2 {waist + 1}Z'
    o += shape(fold, blend(tint, 'white', .25), .8)
    if royal: o += shape(f'M1 {waist + 1}L6.6 {waist + 1}L9 {hem - 1}L4.4 {hem + 1}Z', 'red', .7) + stroke(f'M3.8 {waist + 4}L6.8 {hem - 2}', 'gold', 1.2)
    return o + (belt(waist, belted) if belted else '')


def sheath(legs, tint, hem=-9, patterned=True):
    """The women's close dress with two straps."""
    x0, x1 = spread(legs, hem)
    body = f'M-8.6 -68.4C-6.6 -62 -6 -60 -6.4 -57C-9.6 -50 -10.4 -40 {x0:.1f} {hem}Q{(x0 + x1) / 2:.1f} {hem + 2} {x1:.1f} {hem}C11 -38 9.6 -50 6.6 -57C7.2 -61 12.2 -64 12 -69Q2 -66.4 -8.6 -68.4Z'
    trim = 'red' if tint == 'white' else 'gold'
    o = shape('M-9 -68L-6.6 -83.4L-2.6 -83.8L-4 -68ZM4 -68L4.6 -83.6L8.2 -83L11 -68.6Z', tint, .8) + solid(body, tint)
    if patterned: o += stroke(f'M{x0 + .8:.1f} {hem - 2.4}Q0 {hem - .6} {x1 - .8:.1f} {hem - 2.4}', trim, 1.5) + stroke('M-8 -66.6Q2 -64.8 11.4 -67.2', trim, 1.4)
    if tint == 'white': o += stroke('M2.6 -54Q4.6 -36 4 -13M-3 -54Q-4 -36 -5.4 -13M6.6 -48Q8.4 -34 8.4 -14', 'ochre', .5, .7)
    else: o += stroke('M-8.8 -44Q0 -41.6 9.4 -44M-9.6 -34Q0 -31.6 10.4 -34M-10.4 -24Q0 -21.6 11.4 -24', trim, 1, .8)
    return o


def gown(legs, tint, cloak=False, hem=None):
    """The wrapped woollen dress of the neighbours; a cloak leaves one shoulder free and ends at the knee."""
    hem = hem or (-25 if cloak else -12)
    x0, x1 = spread(legs, hem)
    trim = 'white' if tint in ('green', 'ochre') else 'gold'
    body = f'M-15 -79C-12 -84 -4 -84.4 -2 -84.2L13 -74C9 -66 7.6 -62 8 -57C10 -46 {x1:.1f} {hem - 12} {x1:.1f} {hem}Q{(x0 + x1) / 2:.1f} {hem + 3} {x0:.1f} {hem - 1}C{x0 + 1:.1f} {hem - 14} -9 -48 -8 -57C-10 -64 -14.6 -72 -15 -79Z'
    o = solid(body, tint)
    for y in range(-50, int(hem) - 3, 9):
        t = (y + 57) / (hem + 57)
        a, b = -8 + (x0 + 8) * t, 8 + (x1 - 8) * t
        o += stroke(f'M{a + 1.4:.1f} {y}Q0 {y + 2.6} {b - 1.4:.1f} {y}', trim, 1.4)
        o += ''.join(stroke(f'M{a + (b - a) * s:.1f} {y + 3.4:.1f}l1.6 2 1.6 -2', 'blue' if tint != 'blue' else 'red', 1) for s in (.15, .38, .61, .82))
    return (o + stroke('M-2 -84L13 -74', trim, 2)
            + stroke(f'M{x0 + 1:.1f} {hem - 2.6}Q{(x0 + x1) / 2:.1f} {hem + .6} {x1 - 1:.1f} {hem - 2.4}', trim, 1.8))


def shroud(tint, skin):
    """Wrapped gods: one closed outline, hands in front."""
    body = 'M-4 -84C-10 -83.6 -15 -82 -15 -77C-13 -66 -9 -60 -8.6 -52C-9.6 -36 -8 -18 -7.6 -5Q-7.6 -.4 -3 0L16 0Q19 -1 17.4 -3.6Q12 -7 8.6 -9C9.6 -24 10 -40 8.6 -52C9.4 -62 15 -72 15 -77C15 -82 10 -83.6 4 -84Z'
    return solid(body, tint) + stroke('M-8 -40Q0 -37 9 -40M-8.2 -28Q0 -25 9 -28M-7.8 -16Q0 -13 8.6 -16M-8.6 -52Q0 -49 8.6 -52', 'ochre', .8)


def bandages():
    o = ''.join(f'M{-8.6 + (y % 3)} {-y}L8.8 {-y - 5}' for y in range(46, 80, 6))
    return stroke(o, C['gray'], .9)


def leg_wraps(hip, knee, ankle, turn):
    o = ''
    for a, b, ra, rb in ((hip, knee, 5.6, 3.8), (knee, ankle, 3.8, 2.5)):
        for t in (.3, .55, .8):
            x, y, r = a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t, ra + (rb - ra) * t
            o += f'M{x - r:.1f} {y + 1.2:.1f}L{x + r:.1f} {y - 1.2:.1f}'
    return stroke(o, C['gray'], .9)


def folded(person, kind):
    """Dress of people who sit, kneel or squat."""
    tint, long = person.tint, person.dress in ('sheath', 'gown', 'cloak', 'spotted', 'skirt')
    shade = blend(tint, 'ochre' if tint == 'white' else INK, .45)
    if kind == 'sit':
        hem = -11 if long else -25
        d = f'M-8 -41C-9.4 -36 -9.6 -30 -8.4 -27.4L14 -26.4L{12.4 if long else 13} {hem}Q20 {hem + 1.6} 26.4 {hem}L26.6 -33Q26 -39 19 -39.6L8 -41Z'
        o = (solid(d, tint)
             + stroke('M-4 -38Q8 -34 20 -36M-6 -33Q6 -30.4 16 -31.6' + (f'M17.4 -30V{hem}M22.4 -32V{hem}' if long else ''), shade, .6, .8))
    elif kind == 'squat':
        o = (solid('M-8 -21C-15 -19 -22 -13 -23.4 -8.6Q-23.4 -3.4 -18 -3Q0 -6.4 18 -3Q23.4 -3.4 23.4 -8.6C22 -13 15 -19 8 -21Z', tint)
             + stroke('M-18 -7Q0 -11 18 -7M-13 -12Q0 -15 13 -12', shade, .6, .8))
    elif long:                                  # both knees on the ground, sitting on the heels
        o = (solid('M-8 -35C-11 -28 -14 -14 -14 -5Q-14 -1 -9 -1L18 -1Q23 -2 22 -7C20 -14 12 -26 8 -35Z', tint)
             + stroke('M-4 -30Q0 -14 12 -4M-8 -24Q-8 -12 -4 -3M3 -31Q10 -16 18 -6', shade, .7, .8))
    else:
        o = (solid('M-8 -35C-10.4 -29 -11.6 -20 -9.6 -14.6Q-2 -11.6 5.6 -13.4L8.4 -19.4L21 -20.6Q23.6 -27 18.6 -31L8 -35Z', tint)
             + stroke('M-3 -32Q-3 -22 -1 -14M3 -32Q10 -27 18 -27M0 -32Q3 -24 5 -16', shade, .6, .8))
    return o


LONG = ('sheath', 'spotted', 'gown', 'cloak')
STANDING = {  # what is worn over the body of somebody upright
    'sheath': lambda legs, tint: sheath(legs, tint),
    'spotted': lambda legs, tint: sheath(legs, tint, patterned=False) + spots([(x, y) for y in range(-62, -12, 7) for x in (-5, 0, 5)]),
    'gown': lambda legs, tint: gown(legs, tint),
    'cloak': lambda legs, tint: gown(legs, tint, True),
    'loin': lambda legs, tint: solid('M-8 -57L8 -57L9 -47Q0 -43 -9 -47Z', tint) + belt(-57, 'red'),
    'hide': lambda legs, tint: hide(tint),
    'kilt': lambda legs, tint: skirt(legs, -33, tint),
    'skirt': lambda legs, tint: skirt(legs, -17, tint),
    'shendyt': lambda legs, tint: skirt(legs, -33, tint, 'blue' if tint != 'white' else 'red', True),
    'leopard': lambda legs, tint: skirt(legs, -17, 'white', None) + leopard(-34),
}


def hide(tint):
    edge = 'M-8 -57L8 -57L14 -40L9 -36L5 -40L1 -33L-3 -39L-8 -34L-11 -41Z'
    return solid(edge, tint) + stroke('M-4 -52l2 3M3 -50l2 3M8 -45l1 3M-6 -45l2 3', blend(tint, INK, .5), 1) + stroke('M-8 -57L8 -57', INK, 2.2)


def bandaged(legs, skin):
    hips = solid('M-8 -58L8 -58L10 -38Q0 -35 -10 -38Z', skin) + stroke('M-8 -54L8 -57M-9 -48L9 -51M-9.6 -42L9.6 -45', C['gray'], .9)
    return ''.join(leg(*part, skin, False) + leg_wraps(*part) for part in legs), torso(skin, False) + bandages() + hips


def bent(person, legs):
    """Long clothes hang straight down when the body leans."""
    tint, dress = person.tint, person.dress
    hem = {'sheath': -9, 'spotted': -9, 'gown': -12, 'cloak': -25}.get(dress, -17)
    if dress == 'leopard': return hanging(legs, hem, tint, dress), leopard(-50, False)
    if dress == 'skirt': return hanging(legs, hem, tint, dress), belt(-57)
    seam = f'<path d="M-7 -59H7.4L8 -45H-7.8Z" fill="{C.get(tint, tint)}"/>' + stroke('M-7.2 -58L-7.6 -54M7.6 -58L7.9 -54')
    return hanging(legs, hem, tint, dress), bodice(person) + seam


def dressed(person, legs, kind, drop, leaning):
    """Legs and skirt first, then the body, which turns when the person leans."""
    skin, dress = person.skin, person.dress
    if dress == 'wraps': return bandaged(legs, skin)
    if dress == 'shroud': return '', shroud(person.tint, skin)
    feet = ''.join(leg(*part, skin, person.slim) for part in legs)
    body = torso(skin, person.slim)
    if kind in ('kneel', 'sit', 'squat'):
        if kind == 'kneel' and (dress in LONG or dress == 'skirt'):
            feet = leg((-4, -12), (12, -5), (-13, -12.6), 80, skin, person.slim)
        top = bodice(person) if dress in LONG else leopard(-50, False) if dress == 'leopard' else ''
        sash = '' if dress in LONG else belt(-57, 'red' if person.tint == 'gold' else 'blue')
        return feet, body + top + place(folded(person, kind), 0, -drop) + sash
    if leaning and dress in (*LONG, 'skirt', 'leopard'):
        low, top = bent(person, legs)
        return feet + low, body + top
    return feet, body + STANDING[dress](legs, person.tint)


def hanging(legs, hem, tint, dress):
    """A long skirt by itself, from the hips down."""
    x0, x1 = spread(legs, hem)
    x0 += 2 if dress != 'cloak' else 0
    trim = {'sheath': 'red' if tint == 'white' else 'gold', 'gown': 'gold', 'cloak': 'white'}.get(dress, 'ochre')
    o = solid(f'M-8.6 -58Q-11 -46 {x0:.1f} {hem}Q{(x0 + x1) / 2:.1f} {hem + 2.4} {x1:.1f} {hem}Q12 -46 9 -56Q0 -62 -8.6 -58Z', tint)
    o += stroke(f'M{x0 + 1:.1f} {hem - 2.6}Q{(x0 + x1) / 2:.1f} {hem - .2} {x1 - 1:.1f} {hem - 2.6}', trim, 1.5)
    for y in (range(-50, hem - 4, 9) if dress in ('gown', 'cloak') else ()):
        a, b = (e + (f - e) * (y + 58) / (hem + 58) for e, f in ((-8.6, x0), (9, x1)))
        o += stroke(f'M{a + 1.2:.1f} {y}Q{(a + b) / 2:.1f} {y + 2.4} {b - 1.2:.1f} {y}', trim, 1.3)
    return o + stroke(f'M-3 -52Q-5 -36 {x0 * .5:.1f} {hem - 4}M3 -52Q5 -36 {x1 * .5:.1f} {hem - 4}', blend(tint, INK, .3), .6, .7)


def bodice(person):
    if person.dress in ('gown', 'cloak'):
        trim = 'white' if person.tint in ('green', 'ochre') else 'gold'
        return (solid('M-15 -79C-12 -84 -4 -84.4 -2 -84.2L13 -74C9 -66 7.6 -62 8.4 -54H-8.4C-9 -62 -14.6 -72 -15 -79Z', person.tint)
                + stroke('M-2 -84L13 -74', trim, 2) + stroke('M-9.6 -64Q0 -61 8 -64', trim, 1.4))
    o = shape('M-9 -68L-6.6 -83.4L-2.6 -83.8L-4 -68ZM4 -68L4.6 -83.6L8.2 -83L11 -68.6Z', person.tint, .8)
    return (o + solid('M-8.6 -68.4C-6.6 -62 -6 -60 -7.4 -54H8C6.6 -61 12.2 -64 12 -69Q2 -66.4 -8.6 -68.4Z', person.tint)
            + stroke('M-8 -66.6Q2 -64.8 11.4 -67.2', 'red' if person.tint == 'white' else 'gold', 1.4))


def spots(places):
    return ''.join(f'<circle cx="{x}" cy="{y}" r="1.15" fill="none" stroke="{INK}" stroke-width=".8"/>' for x, y in places)


def leopard(hem, tail=True):
    """The priest's leopard skin, from the left shoulder over the hip."""
    o = solid(f'M-15 -79C-13 -84 -7 -84 -4 -83L9 -66C8 -60 9 -52 10.6 {hem}Q2 {hem + 4} -10.6 {hem + 1}C-9.6 -52 -12.6 -70 -15 -79Z', 'gold')
    o += spots([(x, y) for x, y in ((-10, -77), (-5, -78), (-8, -71), (-2, -72), (-6, -65), (1, -67), (5, -63), (-4, -58), (2, -59), (-7, -52), (-1, -52), (5, -54), (-7, -45), (0, -45), (6, -46), (-7, -38), (-1, -38), (5, -39)) if y < hem - 3])
    return o + (shape(f'M-2 {hem + 2}L-4 {hem + 16}L0 {hem + 14}L2 {hem + 2}Z', 'gold', .8) if tail else '')
