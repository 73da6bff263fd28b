"""Beasts of field, desert and river, always from the side and walking to the right."""
from brush import dot, limb, place, shape, solid, stroke
from palette import COLOURS as C, INK, blend, colour


def four_legs(tint, height, length, leg, hoof='black', thick=1.0, paws=False, stance=5):
    """Far pair darker, near pair light; all under one outline each."""
    o = ''
    half = length / 2
    for x, lean, near in ((half - 5, stance, False), (-half + 7, -stance, False), (half - 8, -stance * .4, True), (-half + 3, stance * .6, True)):
        hip, knee, ankle = (x, -height + 6), (x + lean * .4 - (1.5 if x < 0 else 0), -leg * .5), (x + lean, -3)
        fill = tint if near else blend(tint, INK, .22)
        parts = (limb(hip, knee, 5.6 * thick, 2.9 * thick), limb(knee, ankle, 2.8 * thick, 2 * thick))
        o += (''.join(f'<path d="{d}" fill="{INK}" stroke="{INK}" stroke-width="2"/>' for d in parts)
              + ''.join(f'<path d="{d}" fill="{colour(fill)}"/>' for d in parts))
        o += shape(f'M{ankle[0] - 2.6 * thick:.1f} -3.4H{ankle[0] + 2.6 * thick:.1f}L{ankle[0] + (4.6 if paws else 3.2) * thick:.1f} 0H{ankle[0] - 3 * thick:.1f}Z', tint if paws else hoof, .9)
    return o


def cattle(tint='white', spots='brown', horns='long'):
    body = 'M-30 -40C-30 -48 -22 -48 -12 -46C0 -45 10 -48 20 -50C27 -52 33 -56 37 -60L46 -50C42 -42 38 -34 33 -27C26 -19 10 -19 -4 -20C-16 -20 -26 -20 -30 -27C-32 -32 -31 -36 -30 -40Z'
    head = 'M36 -63C40 -68 48 -66 52 -60L61 -47Q62 -41 56 -41Q50 -42 46 -47C40 -50 36 -56 36 -63Z'
    tail = (stroke('M-30 -42Q-38 -36 -36 -14', INK, 3) + stroke('M-30 -42Q-38 -36 -36 -14', tint, 1.5)
            + shape('M-37.6 -15L-34.4 -15L-34 -7Q-36 -5 -38 -7Z', 'black', .7))
    horn = {
        'long': 'M42 -65C34 -76 38 -88 48 -92C42 -84 43 -74 47 -66ZM47 -65C50 -76 58 -82 66 -82C58 -78 53 -72 51 -63Z',
        'short': 'M43 -65C38 -72 40 -78 46 -80C43 -75 45 -70 47 -66ZM48 -64C50 -72 56 -75 61 -74C56 -71 53 -67 52 -62Z',
    }[horns]
    patch = f'<path d="M-24 -46C-12 -47 -8 -40 -14 -33C-22 -29 -29 -34 -28 -42ZM4 -47C14 -50 20 -44 17 -36C12 -29 2 -32 1 -40ZM-8 -21C-6 -28 4 -28 6 -21Z" fill="{colour(spots)}"/>' if spots else ''
    return (tail + four_legs(tint, 30, 56, 24) + shape(horn, 'cream', .9) + solid(body, tint) + patch + solid(head, tint)
            + shape('M37 -62L27 -64Q28 -57 37 -57Z', tint, .9) + dot(49, -57, 1.4, INK, 0) + stroke('M56 -45l3 1M46 -47Q50 -42 56 -41', INK, .8)
            + stroke('M41 -50Q36 -42 34 -36', blend(tint, INK, .4), .8))


def bull(tint='brown'):
    return place(cattle('#8a4a2e' if tint == 'brown' else colour(tint), None, 'short'), 0, 0, 1.08)


def goat(tint='cream', lyre=False):
    body = 'M-22 -34C-22 -40 -14 -40 -6 -39C4 -38 10 -41 16 -44L24 -56L33 -50C30 -42 28 -34 24 -27C18 -21 4 -22 -6 -22C-14 -21 -20 -22 -22 -26Z'
    head = 'M23 -58C26 -64 33 -63 36 -58L44 -50Q45 -46 41 -46L33 -48C27 -48 23 -52 23 -58Z'
    horn = 'M28 -62C26 -74 16 -80 8 -76C17 -74 22 -68 24 -59ZM32 -63C32 -76 24 -84 14 -84C24 -80 27 -72 28 -62Z'
    return (four_legs(tint, 25, 40, 22, thick=.72) + shape(horn, 'brown', .8) + shape('M-22 -37L-30 -42L-27 -33Z', tint, .8) + solid(body, tint)
            + solid(head, tint) + shape('M26 -58L16 -58Q18 -53 26 -53Z', tint, .8) + shape('M37 -46L36 -37L33 -47Z', 'brown', .7)
            + dot(33, -56, 1.2, INK, 0)
            + f'<path d="M-14 -39Q-4 -30 -12 -22H-20Q-24 -32 -14 -39Z" fill="{blend(tint, "brown", .5)}" opacity=".8"/>')


def gazelle(tint='#c98d52'):
    tint = '#c98d52' if tint in ('brown', '') else colour(tint)
    body = 'M-22 -40C-20 -45 -12 -44 -4 -43C4 -42 10 -45 15 -49L21 -66L28 -63C28 -50 27 -40 23 -33C17 -27 4 -28 -6 -28C-14 -27 -21 -28 -22 -33Z'
    head = 'M20 -67C22 -73 29 -73 32 -69L41 -62Q42 -58 38 -58L30 -59C24 -59 20 -62 20 -67Z'
    horn = 'M25 -71C20 -80 24 -88 19 -96C28 -90 27 -80 28 -72ZM29 -72C27 -82 32 -88 30 -97C37 -89 33 -80 32 -71Z'
    return (four_legs(tint, 31, 40, 28, thick=.58, stance=7) + shape(horn, 'black', .7)
            + shape('M-22 -43L-28 -40L-25 -33L-21 -36Z', 'white', .8) + solid(body, tint)
            + f'<path d="M-20 -31C-10 -33 6 -34 20 -33C14 -27 4 -28 -6 -28C-14 -27 -19 -28 -20 -31Z" fill="{C["white"]}"/>'
            + stroke('M-20 -33Q0 -37 21 -36', 'black', 1.5) + solid(head, tint) + shape('M21 -68L11 -71Q13 -64 21 -63Z', tint, .8)
            + dot(30, -67, 1.2, INK, 0) + stroke('M32 -67L38 -61', 'white', 1))


def donkey(tint='#9c9184', pack=True):
    body = 'M-28 -40C-28 -47 -18 -47 -8 -45C4 -44 12 -46 18 -49L29 -64L39 -58C35 -48 32 -38 28 -30C20 -23 4 -24 -8 -24C-18 -23 -27 -23 -28 -29Z'
    head = 'M28 -68C33 -74 40 -72 44 -66L54 -53Q55 -46 49 -46Q45 -47 41 -52C33 -56 27 -60 28 -68Z'
    ears = 'M31 -70C25 -80 25 -88 28 -94C34 -88 37 -80 37 -71ZM38 -71C36 -82 40 -90 45 -93C47 -86 45 -76 42 -69Z'
    load = (shape('M-22 -47C-26 -62 -18 -72 -8 -72H8C16 -72 20 -62 17 -48L14 -32Q0 -27 -16 -31Z', 'ochre', 1.1) + stroke('M-23 -56Q-2 -50 18 -56M-21 -42Q-2 -36 15 -41M-12 -71Q-15 -50 -12 -30M2 -72Q4 -50 3 -29', 'brown', .9) + shape('M-14 -72Q-3 -80 9 -72Q-3 -69 -14 -72Z', 'red', .9)) if pack else ''
    return (stroke('M-28 -42Q-35 -34 -33 -18', INK, 3) + stroke('M-28 -42Q-35 -34 -33 -18', tint, 1.5) + four_legs(tint, 28, 52, 26, thick=.84)
            + shape(ears, tint, .9) + solid(body, tint) + solid(head, tint) + shape('M45 -50L53 -54Q55 -46 49 -46Q46 -47 45 -50Z', 'white', .6)
            + dot(41, -63, 1.4, INK, 0) + stroke('M29 -66Q22 -56 15 -48', 'black', 2) + load)


def lion(tint='gold'):
    body = 'M-34 -36C-34 -44 -24 -44 -14 -41C-2 -39 8 -42 16 -46L34 -48L32 -26C24 -19 6 -21 -6 -22C-18 -21 -31 -20 -34 -27Z'
    mane = 'M12 -44C14 -60 30 -68 42 -62C50 -56 48 -44 42 -38C38 -28 28 -22 20 -26C12 -30 11 -38 12 -44Z'
    head = 'M32 -58C38 -64 48 -62 50 -55L59 -50Q61 -45 57 -43L54 -38Q46 -36 40 -40C33 -44 30 -52 32 -58Z'
    return (stroke('M-34 -36C-46 -36 -44 -56 -52 -62', INK, 4) + stroke('M-34 -36C-46 -36 -44 -56 -52 -62', tint, 2)
            + shape('M-49 -58C-52 -62 -58 -66 -57 -70C-50 -71 -46 -64 -49 -58Z', 'brown', .9)
            + four_legs(tint, 28, 58, 24, thick=.98, paws=True, stance=8) + solid(body, tint) + shape(mane, 'ochre', 1.1)
            + stroke('M18 -50Q18 -38 26 -30M25 -57Q24 -44 32 -34M20 -42Q22 -34 28 -27', 'brown', .9) + solid(head, tint)
            + shape('M33 -59Q32 -66 39 -63Z', tint, .9) + dot(47, -54, 1.5, INK, 0) + dot(58, -48, 1.5, INK, 0)
            + stroke('M56 -43Q50 -42 46 -45', INK, .9))


def hyena(tint='#b0875a'):
    tint = '#b0875a' if tint in ('brown', '') else colour(tint)
    body = 'M-28 -28C-28 -36 -18 -38 -8 -40C4 -42 12 -48 18 -52L30 -50L28 -28C20 -20 4 -21 -8 -20C-18 -18 -26 -18 -28 -22Z'
    head = 'M20 -54C26 -62 36 -60 39 -54L51 -47Q52 -41 47 -40C38 -38 30 -38 25 -42C19 -46 18 -50 20 -54Z'
    return (shape('M-28 -30C-36 -32 -38 -22 -34 -16C-30 -20 -27 -22 -27 -26Z', 'brown', .9)
            + four_legs(tint, 26, 48, 22, thick=.84, paws=True, stance=7) + solid(body, tint)
            + shape('M-10 -41L-4 -46L0 -43L6 -50L11 -48L18 -57L24 -55L18 -49Q4 -42 -10 -41Z', 'brown', .8)
            + stroke('M-18 -34q3 6 1 12M-9 -37q3 8 1 15M1 -39q3 8 1 16M11 -43q3 9 1 18', 'brown', 1.8) + solid(head, tint)
            + shape('M23 -57Q20 -67 30 -63L31 -58Z', 'brown', .9) + dot(35, -53, 1.4, INK, 0) + dot(50, -45, 1.6, INK, 0)
            + stroke('M48 -41Q42 -44 37 -43', INK, .9))


def hippo(tint='#7f8fa0'):
    tint = '#7f8fa0' if tint in ('blue', '') else colour(tint)
    body = 'M-42 -22C-44 -42 -26 -50 -6 -50C10 -50 22 -46 30 -42L36 -18C28 -8 8 -9 -8 -9C-26 -8 -40 -10 -42 -22Z'
    head = 'M24 -44C30 -54 42 -52 46 -45C54 -44 62 -38 63 -28Q64 -18 56 -16C46 -14 36 -15 30 -20C22 -26 20 -36 24 -44Z'
    return (four_legs(tint, 22, 64, 14, tint, 1.5, True, 2) + solid(body, tint) + solid(head, tint)
            + shape('M29 -47Q27 -56 34 -53L35 -49Z', tint, .9) + dot(42, -44, 1.8, 'white', .8) + dot(42, -44, .8, INK, 0)
            + dot(59, -33, 1.3, INK, 0) + stroke('M63 -24Q52 -22 42 -25', INK, 1) + shape('M50 -22L51 -17L54 -22Z', 'white', .6)
            + stroke('M-30 -40Q-36 -30 -32 -20M26 -36Q24 -28 28 -22', blend(tint, INK, .4), .9) + shape('M-42 -30L-47 -26L-42 -24Z', tint, .8))


def crocodile(tint='green'):
    back = 'M-66 -6C-50 -10 -40 -16 -24 -19C-8 -22 10 -21 20 -19L28 -22L34 -18L62 -11Q66 -8 62 -6L38 -4C20 -3 0 -3 -18 -4C-34 -4 -50 -2 -66 -6Z'
    ridge = ''.join(f'M{x} {y}l3 -5 3 4' for x, y in ((-46, -12), (-39, -14), (-32, -16), (-25, -18), (-18, -19), (-11, -20), (-4, -21), (3, -21), (10, -20)))
    legs = ''.join(shape(f'M{x} -8Q{x - 3} -3 {x - 6} 0H{x + 6}Q{x + 5} -4 {x + 8} -8Z', blend(tint, INK, .15), .9) for x in (-22, 14))
    return (f'<path d="{ridge}" fill="{colour(tint)}" stroke="{INK}" stroke-width="1.4"/>' + solid(back, tint) + legs
            + stroke('M-40 -9L-20 -10M-14 -13H14M-12 -9H16M-34 -13L-22 -14', blend(tint, INK, .4), 1) + dot(30, -18, 1.7, 'gold', .8)
            + stroke('M38 -9L62 -8.6', INK, .9) + stroke('M40 -8.8l2 2.4 2 -2.4 2 2.4 2 -2.4 2 2.4 2 -2.4 2 2.4 2 -2.4', 'white', 1))


def fish(tint='red'):
    tint = 'blue' if tint == '' else tint
    return (shape('M22 -16L36 -27Q32 -16 36 -5Z', 'red', .9) + shape('M-10 -28Q4 -40 16 -25Z', 'red', .9)
            + shape('M-4 -5L4 3L10 -6Z', 'red', .8) + solid('M-30 -15C-20 -32 8 -34 25 -16C8 0 -20 -1 -30 -15Z', '#8fb3ae')
            + f'<path d="M-28 -14C-18 -2 6 -1 24 -15C10 -10 -14 -8 -28 -14Z" fill="{C["white"]}"/>' + stroke('M-16 -25Q-10 -16 -16 -6', INK, 1)
            + stroke('M-6 -24q4 8 0 16M3 -24q4 8 0 15M12 -22q3 6 0 11', blend('#8fb3ae', INK, .4), .9) + dot(-21, -18, 2.4, 'white', .8)
            + dot(-21, -18, 1, INK, 0) + stroke('M-30 -14L-25 -13', INK, .8))


def wader(tint, bill, legs, long=True):
    """Ibis and heron."""
    leg = ''.join(stroke(f'M{x} -30L{x + d} -15L{x + d - 2} -1H{x + d + 4}', INK, 2.6) + stroke(f'M{x} -30L{x + d} -15L{x + d - 2} -1H{x + d + 4}', legs, 1.1) for x, d in ((-3, -4), (3, 4)))
    neck = 'M8 -44C18 -46 20 -56 14 -64C10 -72 16 -80 24 -78L27 -73C22 -74 18 -70 21 -64C27 -54 22 -40 10 -36Z' if long else 'M8 -44C16 -46 18 -54 14 -60C12 -68 20 -73 26 -69L26 -64C22 -66 19 -62 21 -58C25 -50 20 -40 10 -36Z'
    return (leg + solid('M-30 -34C-20 -50 2 -52 14 -44C16 -34 6 -26 -6 -27C-16 -28 -24 -30 -30 -34Z', tint) + solid(neck, tint) + bill
            + shape('M-34 -36L-16 -44Q-4 -44 0 -36Q-10 -28 -22 -31Z', 'black' if not long else blend(tint, INK, .3), .8))


def heron(tint='sky'):
    tint = 'sky' if tint in ('green', '') else tint
    return wader(tint, shape('M26 -79L46 -74L27 -73Z', 'gold', .8) + dot(24, -76, 1, INK, 0) + stroke('M18 -78Q8 -84 2 -78', INK, 1.2), 'gold')


def ibis(tint='white'):
    return wader('white', stroke('M26 -67Q38 -66 41 -50', INK, 3.2) + shape('M20 -70Q27 -72 28 -66Q24 -62 20 -64Z', 'black', .6) + dot(24.6, -67.4, .9, 'gold', 0), 'black', False)


def goose(tint='white'):
    legs = ''.join(stroke(f'M{x} -12L{x + 1} -1H{x + 6}', INK, 2.8) + stroke(f'M{x} -12L{x + 1} -1H{x + 6}', 'ochre', 1.2) for x in (-5, 4))
    return legs + solid('M-30 -24C-22 -34 -4 -36 10 -30C16 -34 14 -42 12 -48C11 -56 20 -58 24 -52L32 -49L24 -46C22 -44 24 -34 20 -24C14 -12 -4 -9 -16 -14Q-24 -18 -30 -24Z', 'white') + shape('M24 -52L33 -49L24 -46Z', 'ochre', .8) \
        + dot(20, -51, 1.1, INK, 0) + shape('M-28 -24C-16 -32 -2 -30 6 -24Q-4 -15 -14 -17Z', 'brown', .8) + stroke('M-18 -24L-4 -22M-14 -20L-2 -19', 'cream', .8) + stroke('M12 -40Q17 -38 21 -40', 'brown', 1.6)


def cat(tint='gold'):
    return (stroke('M-12 -4C-26 -2 -26 -16 -20 -20', INK, 4.4) + stroke('M-12 -4C-26 -2 -26 -16 -20 -20', '#c98d52', 2.4)
            + solid('M-13 0C-17 -14 -12 -24 -4 -34L-4 -50L2 -57L5 -51H10L14 -57L17 -48C19 -42 15 -37 11 -35C14 -24 13 -12 12 0Z', '#c98d52')
            + stroke('M3 -30Q6 -14 4 0M12 -2H2', INK, 1) + stroke('M-10 -16l6 1M-11 -11l6 0M-7 -23l5 2', 'brown', 1.5) + dot(8, -46, 1, INK, 0)
            + dot(13, -46, 1, INK, 0) + stroke('M-4 -35Q3 -31 11 -35', 'blue', 2.2) + dot(4, -30, 1.6, 'gold', .5))


def ostrich(tint='black'):
    legs = ''.join(stroke(f'M{x} -38L{x + d} -20L{x + d - 3} -1H{x + d + 6}', INK, 4) + stroke(f'M{x} -38L{x + d} -20L{x + d - 3} -1H{x + d + 6}', 'pink', 2.2) for x, d in ((-6, -3), (3, 6)))
    return (legs + stroke('M12 -50C22 -60 14 -78 22 -92', INK, 6) + stroke('M12 -50C22 -60 14 -78 22 -92', 'pink', 4)
            + shape('M-26 -46C-40 -48 -40 -60 -30 -62C-24 -66 -18 -60 -18 -54Z', 'white', .9)
            + solid('M-28 -46C-24 -64 2 -68 14 -54C18 -42 8 -32 -6 -32C-18 -32 -26 -36 -28 -46Z', 'black')
            + stroke('M-18 -50q8 8 18 4M-14 -42q8 6 18 2', 'gray', 1.2)
            + shape('M18 -92C20 -98 28 -97 29 -92L37 -90L28 -87Q20 -86 18 -92Z', 'pink', .9) + dot(25, -92, 1, INK, 0))


def vulture(tint='black'):
    return (solid('M-20 -10C-22 -30 -8 -46 6 -44C12 -46 10 -54 16 -56C24 -58 28 -50 25 -46L32 -42Q32 -38 26 -40C22 -34 22 -20 12 -10L2 -4L-30 0Z', '#5a463a')
            + shape('M8 -44C10 -54 14 -57 18 -56C25 -57 28 -50 25 -46L18 -43Z', 'pink', .8) + shape('M25 -48L33 -43Q32 -38 27 -41Z', 'gold', .7)
            + dot(21, -51, 1.1, INK, 0)
            + stroke('M-14 -14Q-8 -30 4 -36M-6 -10Q0 -24 10 -32M-22 -4Q-16 -10 -8 -10M2 -8Q10 -16 14 -28', 'cream', .9)
            + stroke('M4 -5V0H10M-4 -5V0H2', INK, 2))


def camel(tint='#c9975c'):
    body = 'M-32 -44C-30 -54 -20 -54 -14 -58C-8 -72 4 -72 8 -58C14 -52 20 -52 24 -52C34 -52 32 -70 38 -78L46 -74C44 -62 44 -44 32 -36C20 -30 -10 -30 -24 -32Q-34 -34 -32 -44Z'
    return (four_legs('#c9975c', 38, 54, 34, thick=.8) + solid(body, '#c9975c')
            + solid('M36 -80C40 -87 48 -86 50 -80L60 -74Q60 -69 54 -69L44 -70Q36 -74 36 -80Z', '#c9975c')
            + shape('M38 -82L33 -87L41 -86Z', '#c9975c', .8) + dot(47, -80, 1.2, INK, 0)
            + shape('M-16 -56Q-4 -66 10 -56L12 -40Q-4 -34 -18 -40Z', 'red', 1)
            + stroke('M-17 -50Q-3 -44 11 -50M-18 -45Q-3 -38 12 -45', 'gold', 1.2) + stroke('M-32 -44Q-37 -36 -35 -24', INK, 2))


def pig(tint='pink'):
    return (four_legs('#b98a72', 18, 44, 14, thick=.8)
            + solid('M-28 -26C-26 -38 -8 -40 6 -38C20 -38 30 -32 40 -24L41 -17Q36 -14 30 -17C22 -11 -6 -9 -18 -12Q-28 -14 -28 -26Z', '#b98a72')
            + shape('M18 -36L16 -44L26 -37Z', '#b98a72', .8) + dot(30, -27, 1.2, INK, 0) + dot(40, -21, .9, INK, 0)
            + stroke('M-16 -38L-12 -44L-8 -39L-3 -45L1 -39L6 -45L10 -38', 'brown', 1.6) + stroke('M-28 -28Q-36 -32 -33 -24', INK, 1.6))


def snake(tint='green'):
    d = 'M-34 -6C-20 -18 -14 6 0 -6C10 -16 20 0 16 -18C14 -34 14 -48 26 -50'
    return (stroke(d, INK, 9) + stroke(d, tint, 6.6) + stroke(d, 'gold', 1.2)
            + shape('M18 -30C10 -42 16 -58 28 -58C38 -56 42 -50 36 -46C32 -44 32 -36 26 -30Z', tint, 1) + dot(31, -52, 1.4, 'gold', .6)
            + stroke('M39 -49l7 -2M39 -49l7 2', 'red', 1.2))


THINGS = {
    'cow': (lambda tint='': cattle(), 100, 92), 'bull': (bull, 104, 90), 'buffalo-head': (bull, 104, 90),
    'goat': (lambda tint='': goat(), 72, 84), 'deer': (gazelle, 70, 97), 'pack-donkey': (lambda tint='': donkey(), 92, 95),
    'donkey': (lambda tint='': donkey(pack=False), 92, 95), 'feline': (lion, 116, 70), 'lion': (lion, 116, 70), 'hyena-head': (hyena, 86, 66),
    'capybara': (hippo, 110, 56), 'crocodile': (crocodile, 130, 27), 'tropical-fish': (fish, 68, 38), 'heron': (heron, 80, 84),
    'ibis': (ibis, 76, 72), 'goose': (goose, 64, 58), 'cat': (cat, 44, 58), 'ostrich': (ostrich, 78, 100), 'vulture': (vulture, 64, 58),
    'camel': (camel, 94, 88), 'pig': (pig, 72, 46), 'snake-spiral': (snake, 80, 60),
}
