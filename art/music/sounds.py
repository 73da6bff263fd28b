"""The sounds of the game: skin, wood, stone, papyrus, water and wind, and a few notes of its music.

Each function makes one clip as a mono array; the tables at the end give the file names. Loops are
written on a circle: noise is drawn as a spectrum and late echoes land at the start, so no join exists."""
import numpy as np
import audio
from audio import RATE
from score import *

TAU = 2 * np.pi


# ---- Materials

def seconds(length):
    return np.arange(round(length * RATE)) / RATE


def noise(length, low, high, rng):
    """Wind, sand, breath: noise between two pitches with soft shoulders, whose end meets its start."""
    n = round(length * RATE)
    f = np.maximum(np.fft.rfftfreq(n, 1 / RATE), 1)
    shape = 1 / np.sqrt((1 + (low / f) ** 6) * (1 + (f / high) ** 6))
    x = np.fft.irfft(np.fft.rfft(rng.normal(size=n)) * shape, n)
    return x / x.std()


def waves(length, slowest, fastest, rng):
    """A gust that comes and goes, 0 to 1, in whole turns of the circle."""
    t = seconds(length) / length * TAU
    turns = range(max(1, round(slowest * length)), round(fastest * length) + 1)
    x = sum(np.sin(k * t + rng.uniform(0, TAU)) / k ** .5 for k in turns)
    return (x - x.min()) / (x.max() - x.min())


def struck(length, modes):
    """A thing that is hit: (pitch, seconds until it is a thousandth, strength) of each of its tones."""
    t = seconds(length)
    return sum(strength * np.sin(TAU * pitch * t) * np.exp(-6.9 * t / ring) for pitch, ring, strength in modes)


def edged(x, attack=.002, release=.02):
    """Starts and ends at nothing."""
    a, b = round(attack * RATE), round(release * RATE)
    x = x.copy()
    x[:a] *= np.sin(np.linspace(0, np.pi / 2, a)) ** 2
    x[-b:] *= np.cos(np.linspace(0, np.pi / 2, b)) ** 2
    return x


def lay(ground, x, at, strength=1.):
    """Puts a sound on the circle; what runs over the end goes on at the start."""
    places = (round(at * RATE) + np.arange(len(x))) % len(ground)
    ground[places] += strength * x


def silence(length):
    return np.zeros(round(length * RATE))


def far(x, length, share):
    """Heard across a valley: the sound with its many echoes, on the circle."""
    echo = np.zeros(len(x))
    t = seconds(min(length, len(x) / RATE))
    echo[:len(t)] = np.random.default_rng(5).normal(size=len(t)) * np.exp(-6.9 * t / length)
    wet = np.fft.irfft(np.fft.rfft(x) * np.fft.rfft(echo), len(x))
    return x * (1 - share) + wet * share * x.std() / max(wet.std(), 1e-9)


def played(length, *parts):
    """A few notes at 120 beats a minute: (instrument, loudness in dB, tune as text, strength).
    A drum has strokes in place of a tune, four to a beat."""
    mix = silence(length)
    for instrument, level, text, *strength in parts:
        piece = Piece(120, bar=1, seed=7)
        part = piece.part(instrument, 0, hall=45)
        piece.section(int(length * 2) + 2)
        if instrument.drums:
            part.beat(*text.split())
        else:
            part.play(tune(text, None), *strength)
        x = audio.synthesize(piece.midi(part, 1)).mean(axis=1)[:len(mix)]
        x = np.pad(x, (0, len(mix) - len(x)))
        mix += x * 10 ** ((level - audio.loudest(x[:, None])) / 20)
    return edged(mix, .001, min(.5, length / 3))


def skin(pitch=95, ring=.5, tap=.25, seed=1):
    """A frame drum: its tone sinks a little after the blow."""
    t = seconds(ring)
    glide = np.cumsum(1 + .35 * np.exp(-t * 40)) / RATE * TAU
    tones = ((1, 1), (1.59, .5), (2.14, .3), (2.65, .15))
    x = sum(a * np.sin(glide * pitch * k) * np.exp(-6.9 * t * k / ring) for k, a in tones)
    slap = noise(ring, 900, 3500, np.random.default_rng(seed)) * np.exp(-t * 90)
    return x + tap * slap


def sistrum(length, shakes, rng):
    """Small bronze discs on rods."""
    x = silence(length)
    for at, strength in shakes:
        for _ in range(26):
            ping = edged(struck(.12, [(rng.uniform(3200, 9500), rng.uniform(.04, .11), 1)]), .0005, .01)
            lay(x, ping, min(at + abs(rng.normal(0, .028)), length - .13), strength * rng.uniform(.2, 1))
    return x


def gong(length, pitch=98):
    t = seconds(length)
    x = struck(length, [(pitch * k, ring, a) for k, ring, a in (
        (1, 3.4, 1), (1.47, 2.8, .7), (2.09, 2.6, .6), (2.56, 2.2, .5),
        (3.39, 1.8, .4), (4.08, 1.5, .35), (5.21, 1.2, .25), (6.6, .9, .2))])
    shimmer = noise(length, 900, 3800, np.random.default_rng(3)) * np.minimum(1, t / .12) * np.exp(-t * 2.6)
    return x + .12 * shimmer


def stone(pitch, rng, ring=.07):
    x = struck(.16, [(pitch * k, ring / k ** .5, 1 / k) for k in (1, 1.72, 2.41, 3.9)])
    return edged(x + .8 * noise(.16, 1500, 6000, rng) * np.exp(-seconds(.16) * 160), .0005, .03)


def grains(length, rate, rng, low=1500, high=9000):
    """Papyrus, gravel: many tiny cracks."""
    x = silence(length)
    for _ in range(rng.poisson(rate * length)):
        size = rng.uniform(.002, .009)
        lay(x, edged(noise(size, low, high, rng), .0005, size * .7), rng.uniform(0, length - .01), rng.exponential(.5))
    return x


# ---- Hands and tools

def click():
    return edged(struck(.05, [(1150, .03, 1), (2380, .018, .5), (3720, .01, .3)]), .0006, .015)


def select():
    x = silence(.12)
    lay(x, click(), 0, .6)
    lay(x, click(), .055)
    return edged(x)


def card_taken():
    rng = np.random.default_rng(21)
    slide = grains(.2, 260, rng, 1800, 8000) * np.sin(np.linspace(0, np.pi, round(.2 * RATE)))
    lay(slide, click(), .1, .6)
    return edged(slide, .01, .05)


def card_dropped():
    x = silence(.22)
    lay(x, skin(150, .16, .3), 0)
    lay(x, struck(.05, [(720, .04, .7), (1490, .02, .3)]), .004)
    return edged(x, .0008, .06)


def hammer():
    rng, x = np.random.default_rng(22), silence(.4)
    lay(x, stone(1450, rng), .0, .8)
    lay(x, stone(1620, rng), .17, 1)
    return edged(far(x, .18, .2), .0006, .1)


def hired():
    x = silence(.5)
    lay(x, skin(105, .32), 0)
    lay(x, struck(.42, [(1760, .42, .3), (2637, .36, .25), (4186, .2, .12)]), .07)
    return edged(x, .0008, .12)


def whoosh():
    rng, x, t = np.random.default_rng(23), 0, seconds(.8)
    for i, pitch in enumerate((260, 420, 680, 1050, 1600, 2400)):     # the swell opens upwards and closes again
        moment = .3 + .035 * i
        x = x + noise(.8, pitch * .8, pitch * 1.3, rng) * np.exp(-((t - moment) / .15) ** 2) / (1 + i * .25)
    return edged(x, .05, .25)


def rustle():
    rng, t = np.random.default_rng(24), seconds(.3)
    sheet = grains(.3, 420, rng) + noise(.3, 2200, 7500, rng) * .16
    there, back = np.exp(-((t - .07) / .05) ** 2), np.exp(-((t - .19) / .05) ** 2)
    return edged(sheet * (there + .7 * back), .005, .06)


def collapse():
    rng, t = np.random.default_rng(25), seconds(1.4)
    x = noise(1.4, 35, 240, rng) * np.minimum(1, t / .06) * np.exp(-t * 3) * .9
    for _ in range(46):
        at = min(rng.exponential(.33), 1.2)
        lay(x, stone(rng.uniform(170, 620), rng, .09), at, rng.uniform(.3, 1.3) * np.exp(-at * 1.6))
    return edged(x + grains(1.4, 160, rng, 500, 4000) * np.exp(-t * 2) * .35, .004, .5)


def falling_pipe():
    t = seconds(.7)
    pitch = 880 * 2 ** (-(t / .7) ** 1.5 * 14 / 12) * (1 + .012 * np.sin(TAU * 6.5 * t))
    turn = np.cumsum(pitch) / RATE * TAU
    breath = noise(.7, 700, 3000, np.random.default_rng(26)) * .05
    return edged((np.sin(turn) + .16 * np.sin(2 * turn) + .22 * np.sin(3 * turn) + breath) * (1 - .5 * t / .7), .03, .3)


# ---- News

def shaken():
    return edged(sistrum(.8, [(0, .6), (.14, 1), (.32, .5)], np.random.default_rng(31)), .001, .25)


def blessing():
    x = played(2.5, (CHOIR, -18, "D3:4", 70), (CHOIR, -19, "A3:4", 66), (CHOIR, -23, "-:1 D4:3", 62))
    shakes = sistrum(2.5, [(.05, 1), (.55, .5), (.8, .8), (1.3, .4)], np.random.default_rng(32))
    return edged(x + shakes * .05, .01, .7)


def achievement():
    x = played(3, (HARP, -17, "D4:.125 Eb4 F#4 G4 A4 Bb4 C5 D5 Eb5 F#5 G5 A5 D6:3", 92))
    lay(x, gong(2.25), .75, .09)
    return edged(x, .001, .9)


def quiz_best():
    x = played(3, (HORNS, -17, "D4:.5 F#4 G4 A4:1 D5:2.5", 90), (HARP, -20, "-:2 D4:.125 F#4 A4 D5 F#5 A5 D6:2", 90),
               (DRUMS, -22, "D... D... D.D. D..."))
    lay(x, sistrum(1, [(0, 1), (.2, .6), (.4, .8)], np.random.default_rng(33)), 1.25, .05)
    return edged(x, .001, .8)


# ---- Places. All of them are circles of 20 s

def wind():
    rng = np.random.default_rng(41)
    gust = waves(20, .05, .35, rng)
    x = noise(20, 60, 320, rng) * (.35 + .5 * gust)
    for pitch in (380, 560, 830):
        x += noise(20, pitch * .88, pitch * 1.12, rng) * (gust * waves(20, .1, .6, rng)) ** 1.5 * .55
    return x + noise(20, 2500, 6500, rng) * gust ** 3 * .05


def water():
    rng = np.random.default_rng(42)
    x = noise(20, 250, 1100, rng) * (.03 + .05 * waves(20, .1, .9, rng))
    x += noise(20, 70, 260, rng) * .08 * waves(20, .2, .6, rng)
    for _ in range(1300):                                             # bubbles rise in pitch as they close
        t = seconds(rng.uniform(.03, .11))
        pitch = np.exp(rng.uniform(np.log(350), np.log(1900)))
        bubble = np.sin(TAU * pitch * (t + t * t * rng.uniform(1, 5))) * np.exp(-t * 6.9 / t[-1])
        lay(x, edged(bubble, .002, .004), rng.uniform(0, 20), rng.exponential(.16) * (700 / pitch) ** .4)
    for _ in range(16):                                               # small waves against a hull
        slap = noise(.35, 180, 700, rng) * np.sin(np.linspace(0, np.pi, round(.35 * RATE))) ** 2
        lay(x, slap, rng.uniform(0, 20), rng.uniform(.08, .3))
    return x


def chirp(length, pitches, breath=0., rng=None):
    """A whistled line through the given pitches."""
    t = seconds(length)
    line = np.interp(t / length, np.linspace(0, 1, len(pitches)), pitches)
    x = np.sin(np.cumsum(line) / RATE * TAU)
    return edged(x * np.sin(np.pi * (t / length) ** .8) ** .7, .004, length * .3)


def birds():
    rng, x = np.random.default_rng(43), silence(20)
    for at in (1.2, 7.4, 14.9):                                       # hoopoe, three soft calls
        for i in range(3):
            lay(x, chirp(.14, (540, 560, 520)), at + .27 * i, .55)
    for at in (4.1, 11.3, 17.6):                                      # dove
        for i, (length, pitch) in enumerate(((.16, 610), (.42, 690), (.2, 600), (.2, 590))):
            lay(x, chirp(length, (pitch * .96, pitch, pitch * .93)), at + (0, .24, .78, 1.06)[i], .3)
    for at in (2.6, 5.9, 9.3, 12.6, 16.4, 18.9):                      # warbler, a new phrase each time
        motif = [rng.uniform(2600, 4600) for _ in range(4)]
        for i in range(rng.integers(5, 11)):
            a, b = motif[i % 4], motif[(i + 1) % 4]
            lay(x, chirp(rng.uniform(.05, .11), (a, b, a * .9)), at + .13 * i, rng.uniform(.12, .26))
    for at in (.3, 8.6, 13.8):                                        # bee-eater, far off
        for i in range(4):
            lay(x, chirp(.16, (2100, 2500, 2150)) * (1 + .5 * np.sin(TAU * 32 * seconds(.16))), at + .34 * i, .09)
    leaves = noise(20, 1800, 6000, rng) * (.006 + .022 * waves(20, .1, .5, rng) ** 2)
    return far(x, .9, .3) + leaves


def frogs():
    rng, x = np.random.default_rng(44), silence(20)
    for frog in range(7):
        pitch, pulse = rng.uniform(380, 900), rng.uniform(22, 42)
        length, pause, strength = rng.uniform(.25, .6), rng.uniform(.9, 2.1), rng.uniform(.2, .8)
        calls = round(20 / (length + pause))
        silent = rng.uniform(0, 20)
        for i in range(calls):
            at = i * 20 / calls + rng.normal(0, .06)
            if (at - silent) % 20 < 6:                                # each of them listens for a while
                continue
            t = seconds(length)
            throat = np.sin(TAU * pitch * t) + .7 * np.sin(TAU * pitch * 2.02 * t) + .35 * np.sin(TAU * pitch * 3.1 * t)
            croak = throat * np.maximum(0, np.sin(TAU * pulse * t)) ** 3 * np.sin(np.pi * t / length) ** .6
            lay(x, edged(croak, .01, .04), at, strength)
    crickets = noise(20, 4300, 4800, rng) * (.5 + .5 * np.sin(TAU * 17 * seconds(20))) ** 2 * waves(20, .1, .5, rng)
    ripples = noise(20, 250, 900, rng) * .035 * waves(20, .1, .6, rng)
    return far(x, .7, .3) + .03 * crickets + ripples


def sandstorm():
    rng = np.random.default_rng(45)
    gust = waves(12, .1, .7, rng)
    x = noise(12, 70, 420, rng) * (.6 + .4 * gust)
    for pitch in (520, 760, 1150):
        x += noise(12, pitch * .9, pitch * 1.1, rng) * (gust * waves(12, .2, .9, rng)) * .7
    return x + noise(12, 2600, 9000, rng) * (.1 + .3 * gust ** 2)


def earthquake():
    rng = np.random.default_rng(46)
    x = noise(8, 32, 130, rng) * (.5 + .5 * waves(8, .3, 3, rng))
    x += noise(8, 130, 500, rng) * .25 * waves(8, .5, 4, rng) ** 2
    for _ in range(90):
        lay(x, stone(rng.uniform(140, 520), rng, .08), rng.uniform(0, 8), rng.exponential(.22))
    return x


# ---- Battle: no beat of its own, for the music has one

def shout(rng):
    """One man's cry: a rough throat through an open mouth."""
    length = rng.uniform(.3, .8)
    t = seconds(length)
    rise, tremble = np.sin(np.pi * (t / length) ** .6), np.sin(TAU * rng.uniform(5, 9) * t)
    pitch = rng.uniform(130, 230) * (1 + .35 * rise) * (1 + .02 * tremble)
    throat = (np.cumsum(pitch) / RATE) % 1 * 2 - 1 + rng.normal(0, .35, len(t))
    f = np.fft.rfftfreq(len(t), 1 / RATE)
    first, second = ((720, 1180), (480, 820), (560, 1750))[rng.integers(3)]          # a, o, e
    tones = ((first, 90, 1), (second, 110, .7), (2600, 200, .25))
    mouth = sum(a / (1 + ((f - centre * rng.uniform(.9, 1.1)) / width) ** 2) for centre, width, a in tones)
    x = np.fft.irfft(np.fft.rfft(throat) * mouth, len(t))
    return edged(x / np.abs(x).max() * np.sin(np.pi * (t / length) ** .5), .03, length * .4)


def fray(men, blows, rolls, seed):
    rng = np.random.default_rng(seed)
    arms, drums = silence(12), silence(12)
    people = noise(12, 280, 900, rng) * .05 * (.4 + waves(12, .1, .8, rng))
    for _ in range(men):
        lay(people, shout(rng), rng.uniform(0, 12), min(1, rng.exponential(.25)))
    for _ in range(blows):                                            # shields of hide, staves, a little copper
        at, kind = rng.uniform(0, 12), rng.random()
        if kind < .45:
            lay(arms, skin(rng.uniform(150, 260), .14, .6, int(at * 1000)), at, rng.uniform(.2, .8))
        elif kind < .85:
            staff = struck(.09, [(rng.uniform(500, 1100) * k, .06 / k, 1 / k) for k in (1, 2.3, 3.6)])
            lay(arms, edged(staff, .0005), at, rng.uniform(.2, .7))
        else:
            copper = struck(.4, [(rng.uniform(1700, 3200) * k, .3 / k, 1 / k) for k in (1, 1.51, 2.27)])
            lay(arms, edged(copper, .0005), at, rng.uniform(.05, .2))
    for roll in range(rolls):
        at, strokes = (roll + rng.uniform(-.2, .2)) * 12 / rolls, int(rng.integers(10, 20))
        for i in range(strokes):                                      # each roll grows and hurries
            stroke = skin(rng.uniform(62, 74), .6, .2, i) * (.3 + .7 * i / strokes) * rng.uniform(.8, 1)
            lay(drums, stroke, at + .16 * i ** .9 + rng.normal(0, .012))
    return far(people, 1.1, .5) * .9 + far(arms, .6, .3) * .6 + far(drums, .8, .25) * .8


# ---- All of them

# Clips that are only notes: length, then the players.
TUNES = {
    "ui_tech_buy": (.8, (HARP, 0, "D4:.125 F#4 G4 A4 C5 D5 F#5 A5:1", 96)),
    "task_positive_1": (.6, (HARP, 0, "A4:.3 D5:1", 92)),
    "task_positive_2": (.6, (HARP, 0, "G4:.3 D5:1", 88), (PIPE, -6, "G4:.3 D5:.6", 80)),
    "task_negative_1": (.6, (HARP, 0, "Eb4:.3 D4:1", 92), (DRUMS, -6, "D...")),
    "task_negative_2": (.6, (HARP, 0, "A4:.3 Eb4:1", 88), (LOW_REED, -6, "A3:.3 Eb3:.6", 80)),
    "event_positive": (1.5, (HARP, 0, "D4:.25 A4 D5 F#5:2", 88), (PIPE, -4, "-:.5 D5:.25 F#5:1.6", 80)),
    "event_positive_1": (1.5, (HARP, 0, "G4:.25 Bb4 D5:2", 88), (PIPE, -4, "-:.25 Bb4:.25 D5:1.8", 80)),
    "event_positive_2": (1.5, (HARP, 0, "D4:.25 F#4 A4 D5:2", 88), (PIPE, -4, "D5:.5 F#5:1.8", 80)),
    "event_negative": (1.5, (GREAT_DRUM, 0, "D2:.5 D2:2", 100), (LOW_STRINGS, -2, "Eb3:1 D3:1.6", 88)),
    "event_negative_1": (1.5, (GREAT_DRUM, 0, "D2:2", 104), (HORNS, -4, "Bb3:.75 A3:1.8", 80)),
    "event_negative_2": (1.5, (GREAT_DRUM, 0, "D2:2", 104), (LOW_STRINGS, -2, "D3:2.6", 88),
                         (LOW_REED, -5, "-:.5 Eb3:2", 80)),
    "event_finished_2": (1.2, (HARP, 0, "D3:.1 A3 D4 F#4 A4 D5:2", 90), (STRINGS, -7, "D4:2", 76),
                         (PIPE, -8, "-:.25 A4:1.8", 70)),
    "battle_win": (3, (HORNS, 0, "D4:.75 F#4:.25 G4:.5 A4 D5:3", 96), (HORNS, -4, "D3:.75 D3:.25 D3:.5 A3 F#4:3", 90),
                   (DRUMS, -5, "D..D D.D. DDD. M...")),
    "battle_defeat": (3, (GREAT_DRUM, 0, "D2:2 D2:1.5 D2:2", 100), (LOW_STRINGS, -1, "A3:1 G3 F3 Eb3:.5 D3:2", 86)),
    "Score8": (2, (HARP, 0, "D4:.25 F#4 G4 A4 D5:2", 92), (PIPE, -2, "-:.5 G4:.25 A4 D5:2", 84)),
    "Score5": (1.5, (HARP, 0, "D4:.25 G4 A4:2", 88), (DRUMS, -8, "D.t.")),
    "Score0": (1.8, (LOW_REED, 0, "A3:.5 G3 F3:.25 Eb3 D3:1.4", 86), (DRUMS, -6, ".... ..D. D...")),
}
MADE = {
    "ui_main_click": click, "SelectSound": select, "card_taken": card_taken, "card_dropped": card_dropped,
    "order_upgrade_click": hammer, "order_invite_click6": hired, "order_explore_whoosh": whoosh,
    "building_destroyed": collapse, "worker_disappear": falling_pipe,
    "event_neutral": shaken, "event_popup": rustle, "event_blessing": blessing,
    "achievement": achievement, "Score10": quiz_best}
LOOPS = {
    "district_wind": wind, "district_water": water, "district_birds": birds, "district_frogs": frogs,
    "weather_sandstorm": sandstorm, "weather_earthquake": earthquake,
    "battle/Battle5": lambda: fray(150, 90, 7, 51), "battle/Battle6": lambda: fray(45, 34, 4, 52)}

# In LUFS: loops as a whole, the others at their loudest moment. What is heard most often is softest;
# the sandstorm is loud because the game plays it at a fifth.
LOUDNESS = {
    "ui_main_click": -32, "SelectSound": -30, "card_taken": -30, "card_dropped": -27,
    "order_upgrade_click": -24, "order_invite_click6": -22, "order_explore_whoosh": -24, "ui_tech_buy": -20,
    "building_destroyed": -19, "worker_disappear": -24,
    "task_positive_1": -21, "task_positive_2": -21, "task_negative_1": -21, "task_negative_2": -21,
    "event_positive": -18, "event_positive_1": -18, "event_positive_2": -18,
    "event_negative": -18, "event_negative_1": -18, "event_negative_2": -18,
    "event_neutral": -24, "event_popup": -26, "event_finished_2": -19, "event_blessing": -19,
    "battle_win": -17, "battle_defeat": -18, "achievement": -18,
    "Score10": -17, "Score8": -18, "Score5": -19, "Score0": -19,
    "district_wind": -24, "district_water": -24, "district_birds": -26, "district_frogs": -26,
    "weather_sandstorm": -17, "weather_earthquake": -19, "battle/Battle5": -20, "battle/Battle6": -22}


def make(name):
    return played(*TUNES[name]) if name in TUNES else (MADE.get(name) or LOOPS[name])()
