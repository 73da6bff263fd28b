"""What the people build, from reed hut to pyramid; hills and dunes stand here too."""
from brush import dot, place, rod, shape, solid, stroke
from palette import COLOURS as C, INK, blend

MUD = '#cfa46a'


def shaded(d, tint):
    """The side that turns away from the light."""
    return f'<path d="{d}" fill="{blend(tint, INK, .22)}"/>'


def bricks(x0, x1, top, bottom, tint, rows=7, long=13):
    o = ''
    for i in range(1, rows):
        y = bottom - (bottom - top) * i / rows
        o += f'M{x0} {y:.1f}H{x1}'
    for i in range(rows):
        y, h = bottom - (bottom - top) * i / rows, (bottom - top) / rows
        o += ''.join(f'M{x:.1f} {y:.1f}v{-h:.1f}' for x in _range(x0 + (long / 2 if i % 2 else long), x1, long))
    return stroke(o, blend(tint, INK, .35), .5, .7)


def _range(a, b, step):
    while a < b - 2:
        yield a
        a += step


def house(tint='', broken=False):
    tint = MUD if tint in ('', 'sand') else tint
    wall = 'M-40 0L-37 -54H38L41 0Z'
    o = solid(wall, tint) + shaded('M14 -54H38L41 0H17Z', tint) + bricks(-36, 12, -50, -4, tint)
    o += shape('M-41 -54H42V-61H-41Z', blend(tint, 'white', .25), 1) + shape('M-30 -61L-28 -76L-12 -70V-61ZM8 -61L10 -76L26 -70V-61Z', tint, 1)      # wind catchers
    o += shape('M-10 0V-32H8V0Z', 'brown', 1.1) + stroke('M-4 -31V-1M2 -31V-1', INK, .7) + shape('M-13 -32H11V-36.5H-13Z', 'cream', .9)
    o += ''.join(shape(f'M{x} -46h9v10h-9Z', 'black', .9) + stroke(f'M{x + 3} -46v10M{x + 6} -46v10', 'cream', .9) for x in (-30, 22))
    return o


def tall_house(tint=''):
    tint = MUD if tint in ('', 'sand') else tint
    low = solid('M-44 0L-42 -44H43L46 0Z', tint) + shaded('M18 -44H43L46 0H20Z', tint) + bricks(-40, 17, -40, -4, tint, 6)
    high = (solid('M-24 -44L-22 -88H28L31 -44Z', blend(tint, 'white', .12)) + shaded('M12 -88H28L31 -44H14Z', tint)
            + bricks(-20, 11, -84, -46, tint, 5))
    trims = ''.join(shape(d, blend(tint, 'white', .32), 1) for d in ('M-46 -44H-22V-50H-46ZM28 -44H48V-50H28Z', 'M-26 -88H32V-95H-26Z'))
    doors = shape('M-30 0V-28H-15V0Z', 'red', 1.1) + shape('M-33 -28H-12V-32H-33Z', 'cream', .9) + stroke('M-22.5 -27V-1', INK, .7)
    windows = ''.join(shape(f'M{x} {y}h9v11h-9Z', 'black', .9) + stroke(f'M{x + 3} {y}v11M{x + 6} {y}v11', 'cream', .9) for x, y in ((-2, -34), (26, -34), (-14, -78), (4, -78)))
    awning = rod((-42, -50), (-42, -66), 1.4, 'brown') + shape('M-48 -66H-22V-69.5H-48Z', 'blue', .9)
    return low + high + awning + trims + doors + windows


def ruined_house(tint=''):
    tint = MUD if tint in ('', 'sand') else tint
    return (solid('M-42 0L-40 -40L-30 -52L-22 -38L-12 -44L-6 -26L4 -22L12 -34L20 -30L26 -58L36 -50L42 0Z', tint)
            + bricks(-38, 38, -22, -3, tint, 4) + shape('M-14 0L-12 -18L-2 -16L2 0Z', 'black', 1)
            + stroke('M22 -48L16 -34L22 -22L16 -8M-30 -46L-27 -30L-33 -18', INK, 1.3)
            + ''.join(shape(f'M{x} 0l2 -7h9l3 7Z', t, .9) for x, t in ((-56, tint), (40, tint), (50, 'brown')))
            + rod((-26, -4), (-50, -30), 2.2, 'brown'))


def hut(tint=''):
    straw = C['straw']
    o = solid('M-36 0C-38 -30 -28 -62 0 -68C28 -62 38 -30 36 0Z', straw) + shaded('M12 -66C30 -58 38 -30 36 0H18C20 -30 20 -50 12 -66Z', straw)
    o += stroke(''.join(f'M{x} 0C{x * 1.02:.0f} -30 {x * .8:.0f} -54 {x * .2:.0f} -66' for x in (-28, -20, -12, 12, 20, 28)), blend(straw, INK, .4), .8)
    o += (stroke('M-36 -18Q0 -12 36 -18M-33 -38Q0 -31 33 -38M-22 -56Q0 -50 22 -56', INK, 3.4)
          + stroke('M-36 -18Q0 -12 36 -18M-33 -38Q0 -31 33 -38M-22 -56Q0 -50 22 -56', 'ochre', 1.9))
    return (o + shape('M-11 0C-12 -20 -8 -30 0 -31C8 -30 12 -20 11 0Z', 'black', 1.1) + stroke('M-3 -67L-7 -77M0 -68V-79M3 -67L7 -76', INK, 2.4)
            + stroke('M-3 -67L-7 -77M0 -68V-79M3 -67L7 -76', straw, 1.2))


def tent(tint='red'):
    tint = 'cream' if tint in ('', 'brown') else tint
    stripe = 'white' if tint == 'red' else 'red'
    return (rod((0, -60), (0, -80), 1.6, 'brown') + shape('M1 -80L19 -75L1 -69Z', 'blue', .8)
            + solid('M-46 0L-40 -30Q-16 -42 0 -64Q16 -42 40 -30L46 0Z', tint) + shaded('M10 -50Q22 -38 40 -30L46 0H16Z', tint)
            + stroke('M-40 -30Q0 -20 40 -30', INK, 4.6) + stroke('M-40 -30Q0 -20 40 -30', stripe, 3)
            + stroke('M-20 -26L-23 0M20 -26L23 0M-30 -28L-34 0M30 -28L34 0M-7 -52L-12 -26M7 -52L12 -26', stripe, 1.6)
            + shape('M-10 0Q-6 -18 0 -25Q6 -18 10 0Z', 'black', 1) + stroke('M-40 -30L-56 0M40 -30L56 0', INK, 1))


def mastaba(tint='sand'):
    tint = MUD if tint in ('', 'sand') else tint
    o = solid('M-72 0L-60 -46H60L72 0Z', tint) + shaded('M36 -46H60L72 0H44Z', tint)
    o += bricks(-60, 36, -42, -3, tint, 6, 15)
    for x in (-46, -22, 22): o += shape(f'M{x - 5} 0V-32H{x + 5}V0Z', blend(tint, INK, .28), .9) + shape(f'M{x - 2} 0V-27H{x + 2}V0Z', blend(tint, INK, .5), .7)
    return (o + shape('M-8 0V-36H8V0Z', 'black', 1) + shape('M-11 -36H11V-41H-11Z', 'cream', .9)
            + shape('M-63 -46H63V-52H-63Z', blend(tint, 'white', .3), 1))


def pyramid(tint='sand', steps=9, bent=False, plain=False):
    tint = '#dcb56e' if tint in ('', 'sand') else tint
    w, h = 84, 104
    edge = 'M-84 0L-54 -52L0 -92L54 -52L84 0Z' if bent else f'M{-w} 0L0 {-h}L{w} 0Z'
    side = 'M0 -92L54 -52L84 0H26Z' if bent else f'M0 {-h}L{w} 0H26Z'
    o = solid(edge, tint) + shaded(side, tint)
    lines = ''
    top = 92 if bent else h
    for i in range(1, steps):
        y = -top * i / steps
        x = (84 - (-y) * 30 / 52 if -y < 52 else 54 * (92 + y) / 40) if bent else w * (1 + y / h)
        k = 26 * (1 + y / top)
        lines += f'M{-x:.1f} {y:.1f}H{k:.1f}L{x:.1f} {y:.1f}'
        lines += ''.join(f'M{q:.1f} {y:.1f}v{top / steps:.1f}' for q in _range(-x + (6 if i % 2 else 14), k, 19))
    o += stroke(lines, blend(tint, INK, .32), .7, .75)
    return o if bent else o + shape('M-11.3 -90L0 -104L11.3 -90L3.4 -89Z', 'gold', .9)


def step_pyramid(tint='sand'):
    tint = '#d3a763' if tint in ('', 'sand') else tint
    o, w = '', 82
    for i in range(6):
        y, h = -i * 15, 15
        k = w - i * 12.5
        o += (solid(f'M{-k} {y}L{-k + 3} {y - h}H{k - 3}L{k} {y}Z', tint)
              + shaded(f'M{k * .42:.1f} {y}L{k * .42 - 2:.1f} {y - h}H{k - 3}L{k} {y}Z', tint))
        o += stroke(f'M{-k + 2} {y - 7.5}H{k * .4:.1f}' + ''.join(f'M{q:.1f} {y - (7.5 if n % 2 else 0)}v-7.5' for n, q in enumerate(_range(-k + 10, k * .4, 9))), blend(tint, INK, .34), .6, .7)
    return o


def temple(tint='sand'):
    tint = '#dcbf86' if tint in ('', 'sand') else tint
    tower = lambda s: solid(f'M{s * 8} 0L{s * 11} -72H{s * 46}L{s * 54} 0Z', tint) + (shaded('M34 -72H46L54 0H40Z', tint) if s > 0 else '') + shape(f'M{s * 9} -72Q{s * 8} -78 {s * 6} -81H{s * 51}Q{s * 48} -78 {s * 48} -72Z', 'blue', 1) + stroke(f'M{s * 10} -74.5H{s * 48}', 'gold', 1.2)
    masts = ''.join(rod((x, -2), (x, -104), 1.6, 'brown') + shape(f'M{x + 1} -104L{x + 15} -100L{x + 1} -95Z', t, .8) for x, t in ((-40, 'red'), (-24, 'blue'), (24, 'red'), (40, 'blue')))
    gate = (solid('M-12 0V-52H12V0Z', 'cream') + shape('M-7 0V-42H7V0Z', 'black', 1) + shape('M-15 -52H15V-58H-15Z', 'blue', 1)
            + place(winged_sun(34), 0, -55))
    figure = lambda x, flip: place(shape('M-3 0L-1 -13H1L5 0Z', 'red', .6) + shape('M-3 -13H4L3 -24H-3Z', 'rust', .6) + dot(0, -27, 3, 'rust', .6) + stroke('M3 -22L10 -27', 'rust', 2.4), x, -22, 1, mirror=flip)
    return masts + tower(-1) + tower(1) + gate + figure(-30, False) + figure(29, True)


def wall(tint='white', high=66, wide=80):
    tint = 'white' if tint == '' else tint
    count = int((wide * 2 - 10) / 18)
    gap = (wide * 2 - 10) / count - 10
    crest = f'V{-high - 9}h10v9' + f'h{gap:.2f}v-9h10v9' * count
    o = solid(f'M{-wide} 0V{-high}{crest}V0Z', tint)
    for x in range(-wide + 10, wide - 4, 18): o += (shape(f'M{x} -2V{-high + 12}h7V-2Z', blend(tint, 'ochre' if tint == 'white' else INK, .35), .8)
        + stroke(f'M{x + 3.5} -6V{-high + 18}', blend(tint, INK, .4), .9))
    return (o + stroke(f'M{-wide} {-high + 6}H{wide}', 'red', 2.2) + shape('M-11 0V-40Q0 -48 11 -40V0Z', 'brown', 1.1)
            + stroke('M-4 -42V0M4 -42V0M-11 -22H11', INK, .8))


def fort(tint='sand'):
    tint = MUD if tint in ('', 'sand') else tint
    hill = (solid('M-92 0C-70 -14 -58 -26 -40 -28H42C60 -24 74 -10 92 0Z', 'ochre')
            + stroke('M-66 -8q8 -6 18 -8M50 -14q10 4 18 9M-20 -12q16 -4 34 -2', 'brown', 1))
    tower = lambda x, h: solid(f'M{x - 12} -26L{x - 11} {-h}h-2v-9h6v5h5v-5h6v5h5v-5h6v9h-2L{x + 12} -26Z', tint) + shape(f'M{x - 2} {-h + 10}h4v9h-4Z', 'black', .7)
    return hill + place(wall(tint, 34, 44), 0, -25) + tower(-44, 78) + tower(44, 78)


def obelisk(tint='sand'):
    tint = '#d99a72' if tint in ('', 'sand') else tint
    return (solid('M-9 -6L-6 -104L0 -118L6 -104L9 -6Z', tint) + shaded('M2 -112L6 -104L9 -6H4Z', tint)
            + shape('M-6 -104L0 -118L6 -104Z', 'gold', 1) + shape('M-15 0V-7H15V0Z', blend(tint, INK, .15), 1)
            + stroke('M-3 -94h5M-1 -88v6M-4 -76q3 -4 6 0M-3 -70h6M-1 -64l2 5M-4 -52h7M-4 -48h7M0 -42v6M-4 -30q4 -4 8 0M-4 -22h8M-2 -17v5', blend(tint, INK, .6), 1.2))


def sun_temple(tint=''):
    return (place(obelisk(), 0, -24, .82) + solid('M-34 0L-28 -26H28L34 0Z', 'cream') + shaded('M14 -26H28L34 0H17Z', 'cream')
            + shape('M-7 0V-17H7V0Z', 'black', .9) + stroke('M-30 -21H30', 'red', 1.8))


def granary(tint=''):
    silo = lambda x, t: solid(f'M{x - 16} 0V-34C{x - 16} -56 {x - 6} -64 {x} -66C{x + 6} -64 {x + 16} -56 {x + 16} -34V0Z', t) + shaded(f'M{x + 5} -64Q{x + 16} -54 {x + 16} -34V0H{x + 8}V-34Z', t) + shape(f'M{x - 4} -50h8v8h-8Z', 'black', .8) + stroke(f'M{x - 15} -30H{x + 15}', 'red', 1.6) + shape(f'M{x - 5} 0V-12h10V0Z', 'brown', .9)
    return (silo(-34, C['cream']) + silo(34, C['cream']) + silo(0, C['white']) + rod((17, 0), (8, -56), 1.2, 'brown')
            + rod((25, 0), (14, -56), 1.2, 'brown')
            + stroke(''.join(f'M{16.6 - i * 1.6:.1f} {-6 - i * 8}l7.4 0' for i in range(6)), 'brown', 1.5))


def workshop(tint=''):
    kiln = (solid('M14 0C10 -20 16 -34 22 -40V-48H36V-40C44 -34 48 -20 44 0Z', '#b8673a')
            + shape('M22 0Q22 -14 29 -15Q36 -14 36 0Z', 'black', 1) + f'<path d="M25 0Q25 -8 29 -11Q33 -8 33 0Z" fill="{C["gold"]}"/>'
            + stroke('M17 -24Q29 -20 42 -24', INK, .9))
    smoke = stroke('M29 -50q-8 -8 0 -15t0 -14', 'gray', 3, .7)
    roof = (''.join(rod((x, 0), (x, -52), 2.4, 'brown') for x in (-48, 4)) + shape('M-56 -52H12L8 -60H-52Z', 'straw', 1.1)
            + stroke('M-46 -53l3 -6M-34 -53l3 -6M-22 -53l3 -6M-10 -53l2 -6M2 -53l1 -6', 'brown', .9))
    from tools import AMPHORA, JUG
    return (smoke + kiln + roof + shape('M-44 0V-18H-6V0H-10V-14H-40V0Z', 'brown', 1) + place(AMPHORA, -34, -18, .85) + place(JUG, -18, -18)
            + place(AMPHORA, -2, 0, .9))


def tumulus(tint=''):
    return (solid('M-52 0C-44 -22 -24 -38 0 -38C24 -38 44 -22 52 0Z', '#c79a5c')
            + shaded('M14 -36C32 -30 46 -16 52 0H26Q26 -22 14 -36Z', '#c79a5c')
            + ''.join(shape(f'M{x} {y}q4 -5 9 0q2 5 -4 5q-6 1 -5 -5Z', 'gray', .8) for x, y in ((-34, -9), (-20, -16), (-6, -9), (8, -20), (20, -9), (-8, -26)))
            + shape('M-3 -38V-54H3V-38Z', 'cream', .9))


def village(tint=''):
    return place(tall_house('cream'), -24, -8, .74) + place(house(), 38, -4, .62) + place(house('white'), -50, 0, .56) + place(house(), 6, 0, .6)


def ruins(tint=''):
    column = lambda x, h, tip: shape(f'M{x - 6} 0V{-h}{tip}V0Z', 'cream', 1.1) + stroke(f'M{x - 2} -2V{-h + 6}M{x + 2} -2V{-h + 6}', 'gray', .9) + shape(f'M{x - 9} 0V-5H{x + 9}V0Z', 'cream', 1)
    return (column(-38, 66, 'l4 -5 4 4 4 -6') + column(-14, 36, 'l5 -6 3 5 4 -4') + column(36, 58, 'l3 4 4 -8 5 6')
            + place(shape('M0 0H30V-12L26 -10L24 -13H0Z', 'cream', 1) + stroke('M2 -4H28M2 -8H26', 'gray', .9), -2, 0, 1)
            + shape('M-48 -70H-24L-22 -78L-30 -80L-36 -77L-50 -80Z', 'cream', 1)
            + ''.join(shape(f'M{x} 0l3 -7 7 1 2 6Z', 'sand', .9) for x in (-58, 12, 48)))


def column(tint='cream'):
    return (shape('M-7 -6L-5 -78H5L7 -6Z', 'cream', 1.1) + stroke('M-3 -8L-2 -76M3 -8L2 -76', 'ochre', 1)
            + shape('M-6 -78Q-7 -90 -16 -98H16Q7 -90 6 -78Z', 'green', 1) + stroke('M-4 -80L-9 -96M0 -80V-97M4 -80L9 -96', 'leaf', 1.2)
            + shape('M-9 -98H9V-104H-9Z', 'cream', 1) + shape('M-12 0V-6H12V0Z', 'cream', 1) + stroke('M-6 -72H6M-6 -68H6', 'red', 1.5))


def false_door(tint=''):
    return (shape('M-28 0V-86H28V0Z', 'sand', 1.2) + shape('M-33 -86Q-31 -94 -36 -99H36Q31 -94 33 -86Z', 'blue', 1.1)
            + shape('M-20 0V-70H20V0Z', 'cream', 1) + shape('M-13 0V-60H13V0Z', 'ochre', 1) + shape('M-7 0V-50H7V0Z', 'black', 1)
            + stroke('M-24 -78h48M-24 -10V-66M24 -10V-66M-16.5 -8V-56M16.5 -8V-56', 'brown', 1.2, .8) + stroke('M-30 -91H30', 'gold', 1.6))


def sphinx(tint='sand'):
    import heads
    tint = '#d9b172' if tint in ('', 'sand', 'gold') else tint
    body = 'M-66 -10C-68 -30 -54 -42 -36 -42C-16 -44 0 -42 12 -52L34 -50C38 -34 36 -24 34 -12H70Q76 -10 74 -4L72 0H-56Q-66 -2 -66 -10Z'
    head = heads.head('none', 'nemes', tint, True)
    return (shape('M-76 8V0H84V8Z', blend(tint, INK, .2), 1) + stroke('M-62 -18C-78 -20 -74 -2 -60 -3', INK, 5)
            + stroke('M-62 -18C-78 -20 -74 -2 -60 -3', tint, 2.8) + solid(body, tint)
            + stroke('M-36 -40C-22 -34 -20 -14 -34 -4H-14M18 -44Q24 -26 20 -12M34 -12Q26 -12 20 -12L18 -2M66 -9V-1M60 -9V-1', blend(tint, INK, .5), 1.2)
            + f'<g transform="translate(20 -44) scale(1.75)">{head}</g>')


def peaks(tint=''):
    a, b = '#b98d5e', '#a67a52'
    return (solid('M-86 0L-58 -44L-46 -38L-20 -84L-6 -66L6 -74L26 -36L40 -52L62 -24L88 0Z', a)
            + f'<path d="M-20 -84L-6 -66L6 -74L26 -36L10 0H-12L-20 -40ZM40 -52L62 -24L88 0H52Z" fill="{b}"/>'
            + stroke('M-58 -44L-50 -22L-56 -6M-20 -84L-22 -54L-14 -30L-20 -8M6 -74L2 -48L10 -28M40 -52L38 -28L46 -10', INK, 1, .7))


def dunes(tint=''):
    return (solid('M-96 0C-70 -8 -56 -34 -28 -40C-12 -40 0 -22 18 -16C34 -30 46 -32 56 -26C70 -18 84 -4 96 0Z', '#e0b169')
            + f'<path d="M-28 -40C-12 -40 0 -22 18 -16C10 -10 0 0 -14 0C-14 -16 -18 -30 -28 -40ZM56 -26C70 -18 84 -4 96 0H58Q62 -14 56 -26Z" fill="#c9934f"/>'
            + stroke('M-66 -6Q-50 -16 -36 -18M-58 -2Q-44 -9 -30 -9M28 -8Q40 -16 50 -16', 'brown', .9, .6))


def hills(tint=''):
    return (solid('M-92 0C-78 -26 -56 -36 -38 -30C-22 -54 8 -56 22 -34C40 -44 74 -32 92 0Z', '#a8a55e')
            + f'<path d="M22 -34C40 -44 74 -32 92 0H30Q36 -20 22 -34Z" fill="#8d9450"/>'
            + stroke('M-60 -16q4 -6 8 0M-30 -24q4 -6 8 0M-4 -34q4 -6 8 0M44 -20q4 -6 8 0M-14 -12q4 -6 8 0', 'green', 1.6))


def horizon(tint='gold'):
    """The sun between two hills."""
    return (dot(0, -44, 33, 'red', 1.6) + f'<circle cx="0" cy="-44" r="28" fill="none" stroke="{C["gold"]}" stroke-width="2"/>'
            + solid('M-62 0V-34C-62 -66 -26 -66 -24 -34Q-20 -14 0 -14Q20 -14 24 -34C26 -66 62 -66 62 -34V0Z', '#d9a95c')
            + stroke('M-60 -8H60', 'rust', 2.4)
            + stroke(''.join(f'M{x} {y}h1' for x in range(-54, 56, 9) for y in (-24, -36) if abs(x) > 26), 'red', 1.8))


def big_sun(tint='gold'):
    import math
    rays = ''.join(stroke(f'M{math.cos(a) * 38:.1f} {-48 + math.sin(a) * 38:.1f}L{math.cos(a) * 50:.1f} {-48 + math.sin(a) * 50:.1f}', INK, 6) + stroke(f'M{math.cos(a) * 38:.1f} {-48 + math.sin(a) * 38:.1f}L{math.cos(a) * 50:.1f} {-48 + math.sin(a) * 50:.1f}', 'gold', 3.6) for a in (i * math.pi / 8 for i in range(16)))
    return rays + dot(0, -48, 32, 'red', 1.6) + f'<circle cx="0" cy="-48" r="26" fill="none" stroke="{C["gold"]}" stroke-width="2.2"/>'


def winged_sun(width=150):
    """The sun between two wings, over every gate."""
    half, wing = width / 2, ''
    for tier, (count, long, tints) in enumerate(((15, .30, ('red', 'blue')), (13, .19, ('green', 'teal')), (11, .11, ('blue', 'sky')))):
        for i in range(count):
            t = i / (count - 1)
            x, y, n = half * (.1 + .54 * t), half * .012, half * (long + .1 * t * (tier == 0))
            turn = 82 - 76 * t ** .8
            w = half * .042
            wing += place(shape(f'M0 {-w:.2f}H{n:.1f}A{w:.2f} {w:.2f} 0 0 1 {n:.1f} {w:.2f}H0Z', tints[i % 2], half * .008 + .3), x, y, turn=turn)
    wing += shape(f'M0 {-half * .075:.1f}Q{half * .4:.1f} {-half * .14:.1f} {half * .76:.1f} {-half * .06:.1f}Q{half * .8:.1f} {half * .03:.1f} {half * .7:.1f} {half * .05:.1f}Q{half * .36:.1f} {-half * .03:.1f} 0 {half * .045:.1f}Z', 'gold', half * .01 + .3)
    r = half * .15
    snake = (stroke(f'M{r * .7:.1f} {r * .7:.1f}Q{r * 1.5:.1f} {r * 1.4:.1f} {r * 1.3:.1f} {r * .5:.1f}', INK, r * .42)
             + stroke(f'M{r * .7:.1f} {r * .7:.1f}Q{r * 1.5:.1f} {r * 1.4:.1f} {r * 1.3:.1f} {r * .5:.1f}', 'gold', r * .24))
    return (wing + place(wing, mirror=True) + snake + place(snake, mirror=True) + dot(0, 0, r, 'red', half * .014 + .4)
            + f'<circle r="{r * .78:.1f}" fill="none" stroke="{C["gold"]}" stroke-width="{r * .1:.2f}"/>')


THINGS = {
    'flathouse': (house, 84, 77), 'flathouse2': (tall_house, 94, 96), 'damaged-house': (ruined_house, 112, 60), 'hut': (hut, 76, 80),
    'barracks-tent': (tent, 104, 81), 'mastaba': (mastaba, 146, 53), 'pyramid': (pyramid, 170, 105), 'great-pyramid': (pyramid, 170, 105),
    'bent-pyramid': (lambda tint='': pyramid(tint, bent=True), 170, 93), 'steps': (step_pyramid, 166, 91),
    'mayan-pyramid': (step_pyramid, 166, 91), 'egyptian-temple': (temple, 110, 105), 'wall': (wall, 162, 76), 'defensive-wall': (wall, 162, 76),
    'hill-fort': (fort, 186, 96), 'obelisk': (obelisk, 32, 119), 'granary': (granary, 102, 67), 'workshop': (workshop, 108, 80),
    'tumulus': (tumulus, 106, 55), 'village': (village, 150, 80), 'ancient-ruins': (ruins, 118, 82), 'ionic-column': (column, 34, 105),
    'doorway': (false_door, 74, 100), 'crypt-entrance': (false_door, 74, 100), 'egyptian-sphinx': (sphinx, 162, 92), 'peaks': (peaks, 176, 85),
    'mountains': (hills, 186, 56), 'desert': (dunes, 194, 42), 'akhet': (horizon, 126, 78), 'sun': (big_sun, 104, 100),
    'sun-temple': (sun_temple, 70, 122),
}
