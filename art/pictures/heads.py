"""Heads in profile, wigs, crowns and the beasts of the gods. Ten units here are one of a figure; the neck stands at (0, 0)."""
from brush import dot, shape, stroke
from palette import COLOURS as C, INK, blend

FACE = ('M-42 14C-40 -20 -50 -60 -62 -90C-92 -130 -88 -215 -30 -240C30 -262 78 -238 80 -198C80 -188 82 -180 85 -172'
        'C90 -160 100 -146 106 -133C106 -125 97 -123 89 -122C89 -117 95 -114 95 -108C94 -104 89 -102 85 -101'
        'C90 -99 93 -94 91 -89C89 -84 84 -83 82 -80C87 -74 87 -62 77 -56C62 -50 46 -54 36 -46C32 -30 34 -8 42 14Z')
HAIR = '#2b211c'
STRAND = '#77604d'


def face(skin, lashes=True):
    eye = (f'<path d="M24 -161Q48 -183 76 -164Q52 -148 24 -161Z" fill="{C["white"]}"/>' + dot(53, -165, 8.5, INK, 0)
           + stroke('M77 -164Q48 -186 22 -161', INK, 8) + stroke('M24 -160Q52 -146 76 -163', INK, 4)
           + (stroke('M24 -161L-6 -158', INK, 6) if lashes else ''))
    brow = stroke('M80 -188Q46 -206 8 -187', INK, 8)
    mouth = stroke('M85 -101L66 -98', INK, 5) + stroke('M90 -123Q80 -124 81 -132', INK, 4.5)
    ear = shape('M-22 -172C-44 -182 -48 -138 -30 -116C-16 -112 -12 -138 -12 -158Z', skin, 6) + stroke('M-22 -162Q-32 -150 -26 -130', INK, 4)
    return skull(skin) + eye + brow + mouth + ear


def skull(skin):
    """Open at the neck, where it melts into the shoulders."""
    return f'<path d="{FACE}" fill="{skin}"/>' + stroke(FACE[:-1], INK, 10)


def lines(*paths, tint=STRAND, width=5):
    return ''.join(stroke(p, tint, width) for p in paths)


def short_wig():
    return (shape('M80 -202C86 -252 20 -278 -34 -258C-98 -236 -112 -160 -100 -86C-74 -68 -36 -70 -14 -86C-12 -130 -8 -170 4 -188Q44 -194 80 -202Z', HAIR, 9)
            + lines('M-92 -206Q-30 -222 70 -226', 'M-102 -176Q-60 -182 -8 -178', 'M-104 -146Q-60 -150 -14 -144', 'M-104 -116Q-60 -116 -16 -112'))


def long_wig():
    return (shape('M80 -202C86 -254 20 -280 -36 -260C-104 -236 -118 -150 -116 -60L-112 78Q-76 92 -36 80C-38 20 -22 -60 -14 -112C-10 -150 -4 -178 6 -189Q44 -194 80 -202Z', HAIR, 9)
            + lines('M-94 -180Q-104 -60 -94 76', 'M-72 -200Q-84 -60 -72 80', 'M-48 -214Q-56 -60 -52 78', 'M-24 -220Q-34 -140 -38 -50', 'M20 -262Q-20 -250 -30 -222')
            + stroke('M78 -218Q0 -222 -104 -176', C['gold'], 9))


def cropped():
    return (shape('M79 -204C80 -246 20 -266 -34 -246C-84 -226 -92 -170 -80 -122L-46 -106L-40 -172L-6 -182L4 -198Q44 -198 79 -204Z', HAIR, 8)
            + lines('M-70 -196q8 -10 18 -4M-40 -220q8 -10 18 -4M-8 -234q8 -10 18 -4M28 -230q8 -10 18 -4M-74 -156q8 -10 18 -4M-34 -194q8 -10 18 -4M4 -212q8 -8 18 -4'))


def wild_hair():
    return (shape('M82 -200L70 -236L42 -232L24 -272L-2 -244L-40 -276L-50 -240L-92 -246L-86 -204L-122 -186L-96 -156L-122 -126L-92 -110L-104 -74L-62 -88L-30 -76L-16 -112L-8 -176L30 -204Z', HAIR, 9)
            + lines('M-80 -190Q-30 -220 30 -224', 'M-88 -140Q-60 -170 -20 -180', 'M-76 -106L-30 -120'))


def side_lock():
    return (shape('M-8 -196C-40 -204 -62 -186 -66 -152C-70 -116 -86 -92 -78 -58C-72 -30 -40 -34 -44 -58C-48 -72 -60 -64 -56 -56C-50 -92 -36 -140 -12 -168Z', HAIR, 7)
            + lines('M-62 -160L-34 -148', 'M-66 -134L-42 -126', 'M-72 -108L-50 -100', 'M-78 -82L-56 -78')
            + stroke('M-22 -200L-40 -166', C['gold'], 8))


def eastern_hair():
    return (shape('M80 -202C82 -250 20 -272 -34 -252C-96 -230 -108 -150 -104 -64Q-70 -40 -36 -60L-24 -130L-6 -180L4 -190Z', HAIR, 9)
            + lines('M-96 -190Q-30 -214 60 -224', 'M-92 -150L-92 -64', 'M-66 -160L-66 -58') + full_beard())


def full_beard():
    return (shape('M-8 -130Q6 -92 40 -88Q62 -84 84 -84Q92 -60 84 -18Q70 14 52 0Q20 -32 -8 -92Z', HAIR, 8)
            + lines('M30 -72Q48 -40 60 -4', 'M52 -72Q66 -44 72 -10', 'M8 -86Q24 -56 44 -20'))


HAIRSTYLES = {'wig': short_wig, 'long': long_wig, 'short': cropped, 'wild': wild_hair, 'lock': side_lock, 'beard': eastern_hair,
              'cap': lambda: shape('M82 -202C80 -248 20 -266 -34 -248C-84 -228 -92 -160 -76 -104L-48 -100L-40 -180L-4 -184L6 -196Z', 'blue', 8)}


def kings_beard(tint='black'):
    return (shape('M62 -54L86 -62L112 -6Q106 20 88 12Z', tint, 7) + stroke('M66 -56Q30 -70 -6 -128', INK, 4)
            + lines('M70 -36L94 -44', 'M78 -12L104 -22', tint=C['gold'], width=3))


def white_crown():
    return (shape('M84 -198Q44 -192 4 -186C-4 -170 -12 -150 -46 -112L-72 -104C-96 -150 -100 -210 -78 -266C-62 -312 -44 -346 -30 -378C-42 -404 -20 -426 4 -420C28 -414 28 -392 16 -376C44 -334 84 -262 84 -198Z', 'white', 10) \
            + lines('M60 -232Q50 -290 18 -346', tint=C['sand'], width=7))


def red_crown(alone=True):
    d = 'M85 -198Q44 -192 4 -186C-4 -170 -12 -150 -46 -112L-74 -104C-98 -150 -104 -210 -112 -262L-138 -420L-98 -424L-74 -292Q0 -276 88 -286Z'
    curl = 'M-66 -290C-20 -320 30 -350 52 -396C62 -420 92 -414 86 -394C82 -380 66 -386 70 -396'
    return (stroke(curl, INK, 17) + stroke(curl, 'gold' if alone else 'red', 9) + shape(d, 'red', 10)
            + lines('M-84 -262Q0 -248 82 -256', tint=C['rust'], width=6))


def uraeus():
    return (stroke('M78 -204C100 -208 104 -226 92 -236C84 -246 92 -258 102 -252', INK, 16)
            + stroke('M78 -204C100 -208 104 -226 92 -236C84 -246 92 -258 102 -252', C['gold'], 9))


def nemes():
    cloth = 'M84 -200C84 -254 16 -276 -36 -256C-86 -240 -110 -190 -122 -130C-128 -90 -124 -50 -110 -30L-92 70L-26 74C-24 20 -28 -40 -22 -96L-8 -176L6 -190Z'
    stripes = ('M-112 -150Q-60 -160 -12 -152', 'M-120 -122Q-64 -130 -18 -124', 'M-122 -94Q-70 -100 -22 -96', 'M-118 -64Q-70 -70 -24 -66', 'M-112 -36Q-70 -40 -24 -38',
               'M-106 -8L-25 -10', 'M-101 20L-25 18', 'M-96 48L-25 46', 'M-96 -184Q-40 -206 0 -190', 'M-70 -226Q-10 -236 30 -204')
    return shape(cloth, 'gold', 10) + lines(*stripes, tint=C['blue'], width=10) + stroke('M84 -202Q44 -196 4 -188', C['blue'], 11) + uraeus()


def feather(x, y, lean, tint='white', size=1.0):
    return (f'<g transform="translate({x} {y}) rotate({lean}) scale({size})">'
            + shape('M0 0C-26 -40 -30 -110 -8 -150C4 -166 24 -156 22 -136C26 -90 14 -40 0 0Z', tint, 8) + stroke('M0 0Q-4 -80 6 -146', INK, 5)
            + lines('M-18 -60L-2 -46M-20 -92L-1 -76M-14 -122L2 -106', tint=C['gray'], width=4) + '</g>')


def sun_disc(y=-300, r=62, horns=False):
    o = ''
    if horns:
        d = 'M-14 -226C-110 -250 -110 -350 -84 -408C-70 -340 -40 -280 4 -262C48 -280 78 -340 92 -408C118 -350 118 -250 22 -226Z'
        o = shape(d, 'gold', 9)
    return o + dot(4, y, r, C['red'], 10) + f'<circle cx="4" cy="{y}" r="{r - 12}" fill="none" stroke="{C["gold"]}" stroke-width="5"/>'


def bloom(x, y, size, turn=0):
    """A lotus flower from the side: green leaves outside, blue and white petals within."""
    petal = lambda a, long, wide, t: f'<path d="M0 0C{-wide} -{long * .3:.0f} {-wide * .8:.0f} -{long * .7:.0f} 0 -{long}C{wide * .8:.0f} -{long * .7:.0f} {wide} -{long * .3:.0f} 0 0Z" transform="rotate({a})" fill="{C[t]}" stroke="{INK}" stroke-width="5" stroke-linejoin="round"/>'
    return (f'<g transform="translate({x} {y}) rotate({turn}) scale({size})">'
            + ''.join(petal(a, n, w, t) for a, n, w, t in ((-34, 92, 22, 'white'), (34, 92, 22, 'white'), (0, 98, 24, 'white'), (-66, 92, 22, 'sky'), (66, 92, 22, 'sky'), (-18, 88, 18, 'sky'), (18, 88, 18, 'sky'), (-50, 70, 17, 'green'), (50, 70, 17, 'green'), (0, 66, 18, 'green')))
            + shape('M-15 0Q0 18 15 0Q0 -16 -15 0Z', 'green', 5) + '</g>')


def headdress(hat, hair):
    if hat == 'white': return white_crown()
    if hat == 'red': return red_crown()
    if hat == 'double': return f'<g transform="translate(6 -34)">{white_crown()}</g>' + red_crown(False)
    if hat == 'atef': return feather(-44, -190, -16, 'teal', 1.25) + feather(44, -200, 14, 'teal', 1.25) + white_crown()
    if hat == 'nemes': return nemes()
    if hat == 'band': return (shape('M-88 -196L-132 -150L-112 -146L-118 -118L-90 -164Z', 'red', 6) + stroke('M80 -214Q0 -214 -98 -182', INK, 20) + stroke('M80 -214Q0 -214 -98 -182', 'red', 12))
    if hat == 'feather': return feather(-10, -236, -24) + stroke('M80 -214Q0 -218 -98 -186', INK, 15) + stroke('M80 -214Q0 -218 -98 -186', 'ochre', 8)
    if hat == 'plumes':
        return (''.join(shape(f'M{x} -226L{x * 1.35 - 16:.0f} -330L{x * 1.35 + 12:.0f} -332L{x + 20} -226Z', t, 7) for x, t in zip(range(-86, 80, 23), ('red', 'white', 'blue', 'white', 'red', 'white', 'blue'))) \
                + shape('M84 -200L82 -232L-92 -222L-94 -186Z', 'gold', 8) + lines('M84 -216L-92 -204', tint=C['red'], width=6))
    if hat == 'disc': return sun_disc(-312 if hair in HAIRSTYLES or hair == 'bald' else -296)
    if hat == 'horns': return sun_disc(-330, 54, True)
    if hat == 'star':
        rays = ''.join(f'<path d="M0 -8L-9 -62L0 -76L9 -62Z" transform="rotate({a:.0f})" fill="{C["gold"]}" stroke="{INK}" stroke-width="6"/>' for a in range(-90, 91, 36))
        return (stroke('M4 -256V-316', INK, 14) + stroke('M4 -256V-316', C['gold'], 7)
                + f'<g transform="translate(4 -322)">{rays}{dot(0, 0, 12, C["red"], 5)}</g>')
    if hat == 'papyrus':
        stem = lambda x, t: stroke(f'M4 -250Q{x / 2 + 4} -300 {x + 4} -338', INK, 13) + stroke(f'M4 -250Q{x / 2 + 4} -300 {x + 4} -338', 'green', 6) + f'<g transform="translate({x + 4} -334) rotate({t})">' + shape('M-8 6C-20 -20 -40 -40 -44 -54Q0 -76 44 -54C40 -40 20 -20 8 6Z', 'leaf', 7) + '</g>'
        return stem(-64, -26) + stem(64, 26) + stem(0, 0)
    if hat == 'lotus': return bloom(70, -214, .62, 50) + stroke('M60 -214Q0 -230 -70 -206', 'green', 8)
    return ''


def beast_wig(tint='blue'):
    return (shape('M34 -226C-20 -272 -104 -234 -114 -140L-116 74Q-78 86 -34 74L-26 -40L20 -80Z', tint, 10)
            + lines(*(f'M{x} {-176 - (x + 70) / 3:.0f}Q{x - 8} -60 {x} 74' for x in (-92, -68, -46)), tint=C['gold'], width=5))


def beast(kind):
    eye = lambda x, y, rim: f'<path d="M{x - 22} {y}Q{x} {y - 20} {x + 20} {y}Q{x} {y + 13} {x - 22} {y}Z" fill="{C["white"]}" stroke="{rim}" stroke-width="6"/>' + dot(x, y - 2, 7.5, INK, 0)
    if kind == 'falcon':
        return (shape('M-36 18C-46 -60 -56 -206 12 -234C62 -248 94 -222 99 -190C124 -186 132 -150 118 -112C112 -136 100 -146 86 -142C82 -110 62 -88 46 -66C36 -40 40 -8 46 18Z', 'white', 10)
                + shape('M97 -192C126 -188 134 -150 118 -112C112 -136 100 -146 84 -142C88 -160 92 -176 97 -192Z', 'gold', 7)
                + dot(58, -184, 15, 'gold', 6) + dot(60, -184, 7.5, INK, 0)
                + shape('M52 -166C48 -140 70 -126 54 -92C30 -96 20 -124 32 -164Z', 'black', 4) + stroke('M84 -206Q50 -222 18 -196', INK, 8)
                + lines('M-10 -60q14 10 28 0M-16 -36q14 10 28 0M-20 -12q14 10 28 0M12 -40q12 8 24 0', tint=C['gray'], width=5))
    if kind == 'jackal':
        return (shape('M-36 18C-44 -60 -64 -150 -44 -204L-62 -340Q-18 -300 -6 -226L10 -344Q44 -290 36 -214C64 -204 86 -184 106 -162L184 -142Q200 -128 184 -116L112 -104C82 -96 60 -78 46 -48L46 18Z', '#2e2a2b', 10)
                + eye(56, -172, C['gold']) + stroke('M34 -172L2 -166', C['gold'], 6) + stroke('M184 -128L120 -122', C['gray'], 5)
                + stroke('M-46 -300Q-28 -260 -20 -222M18 -300Q26 -260 22 -222', C['gold'], 6))
    if kind == 'sethbeast':
        return (shape('M-36 18C-44 -60 -64 -150 -40 -200L-66 -352L-26 -360L-4 -226L14 -360L54 -350L36 -210C70 -206 98 -190 120 -164C150 -140 176 -110 186 -70Q180 -52 162 -58C140 -88 118 -98 92 -100C70 -92 56 -72 46 -48L46 18Z', '#8c4a36', 10)
                + eye(58, -172, INK) + stroke('M36 -172L2 -166', INK, 6) + stroke('M176 -72Q150 -104 116 -118', INK, 5)
                + stroke('M-46 -330L-24 -226M34 -330L18 -222', C['pink'], 8))
    if kind == 'ibis':
        return (shape('M74 -178C130 -172 196 -116 204 -22C172 -88 120 -130 62 -134Z', 'black', 8) + shape('M-36 18C-50 -80 -54 -192 2 -212C48 -224 78 -204 80 -176C78 -150 66 -134 52 -120C42 -90 42 -30 46 18Z', 'white', 10)
                + dot(46, -178, 10, 'gold', 5) + dot(47, -178, 5, INK, 0) + lines('M-14 -60q14 10 28 0M-18 -30q14 10 28 0M8 -84q12 8 24 0', tint=C['gray'], width=5))
    mane = '' if kind == 'cat' else shape('M10 -214C-40 -226 -76 -190 -74 -130C-76 -80 -62 -40 -44 -10L36 0L52 -60Z', 'ochre', 8) + lines('M-40 -180Q-56 -120 -36 -40', 'M-18 -196Q-36 -120 -14 -30', 'M8 -130Q-6 -80 10 -22', tint=C['brown'])
    ear = 'M-20 -206L-30 -292Q20 -270 36 -224Z' if kind == 'cat' else 'M-24 -200C-40 -250 0 -266 24 -224Z'
    return (mane + shape(ear, 'gold', 9)
            + shape('M-36 18C-40 -40 -50 -180 2 -216C44 -236 78 -214 90 -184L122 -152Q130 -136 118 -126L112 -102Q96 -90 70 -92C52 -80 44 -40 46 18Z', 'gold', 10)
            + eye(56, -176, INK) + stroke('M36 -176L6 -170', INK, 6) + dot(118, -146, 7, INK, 0) + stroke('M116 -124Q98 -112 82 -120', INK, 5)
            + stroke('M92 -130l36 6M92 -126l34 16', C['brown'], 3))


BEASTS = {'falcon', 'jackal', 'sethbeast', 'ibis', 'lion', 'cat'}


def head(hair, hat, skin, beard=False):
    """The whole head, drawn in units of a figure."""
    if hair in BEASTS:
        drawn = beast_wig('green' if hair == 'cat' else 'blue') + beast(hair)
    elif hair == 'alien':
        drawn = (shape('M-34 14C-34 -20 -40 -50 -50 -80C-130 -150 -120 -270 -20 -276C70 -280 110 -210 96 -150C92 -110 74 -70 48 -58C36 -40 34 -10 38 14Z', skin, 10)
                 + shape('M30 -176Q66 -206 92 -168Q80 -118 40 -132Q20 -150 30 -176Z', 'black', 6) + dot(70, -166, 7, 'white', 0)
                 + stroke('M80 -92L62 -88', INK, 6)
                 + lines('M-70 -220Q-20 -250 40 -244', 'M-84 -180Q-70 -206 -40 -222', tint=blend(skin, INK, .35), width=6))
    elif hair == 'bandaged':
        wraps = ('M-88 -170L84 -214', 'M-86 -134L90 -158', 'M-74 -106L92 -112', 'M-58 -84L84 -78', 'M-48 -50L40 -44', 'M-44 -20L38 -16', 'M-60 -218L60 -240')
        drawn = (skull(skin) + lines(*wraps, tint=C['gray'], width=6) + shape('M26 -166Q50 -186 78 -168Q54 -148 26 -166Z', 'black', 5)
                 + dot(54, -168, 6, 'red', 0) + shape('M-80 -130L-124 -96L-110 -88L-128 -60L-76 -104Z', skin, 6))
    else:
        drawn = face(skin)
        if hat != 'nemes' and hair in HAIRSTYLES:
            drawn += HAIRSTYLES[hair]()
    lift = {'falcon': -34}.get(hair, 0)           # the falcon's brow is higher than a man's
    return f'<g transform="scale(.1)">{drawn}{kings_beard() if beard else ""}<g transform="translate(0 {lift})">{headdress(hat, hair)}</g></g>'
