"""Written music and the people who play it: tunes as text, parts with an instrument, MIDI at the end.

A tune reads "D4:1.5 F#4:.5 G4:1 A4 | ...": name, octave, beats. The beats of the note before hold
until others are named, "-" rests, "|" closes a bar and is checked."""
import math, random, struct
from dataclasses import dataclass

HIJAZ = (2, 3, 6, 7, 9, 10, 0)   # D, E flat, F sharp, G, A, B flat, C: the sound of the great river
MINOR = (2, 3, 5, 7, 9, 10, 0)   # with F instead, for the open land and for grief
NAMES = {"C": 0, "D": 2, "Eb": 3, "E": 4, "F": 5, "F#": 6, "G": 7, "A": 9, "Bb": 10}
CHORDS = {                       # root, third, fifth above it; D5 is open, with the fourth for a third
    "D": ("D", 4, 7), "Dm": ("D", 3, 7), "D5": ("D", 5, 7), "Gm": ("G", 3, 7), "Cm": ("C", 3, 7),
    "Eb": ("Eb", 4, 7), "F": ("F", 4, 7), "Bb": ("Bb", 4, 7)}
TICKS = 480


def pitch(name):
    return NAMES[name[:-1]] + 12 * (int(name[-1]) + 1)


def _timed(text, bar, read):
    found, beats, filled = [], 1.0, 0.0
    for word in text.split():
        if word == "|":
            assert filled == bar, f"bar of {filled} beats before {len(found)} in: {text}"
            filled = 0.0
            continue
        name, _, length = word.partition(":")
        beats = float(length) if length else beats
        found.append((None if name == "-" else read(name), beats))
        filled += beats
    assert bar is None or filled in (0, bar), f"last bar of {filled} beats in: {text}"
    return found


def tune(text, bar=4):
    """`bar` is its length in beats; None for a phrase without bars."""
    return _timed(text, bar, pitch)


def chords(text, bar=4):
    return _timed(text, bar, CHORDS.__getitem__)


def length(notes):
    return sum(beats for _, beats in notes)


def bars(notes, first, last, bar=4):
    """The notes of these bars, counted from 1."""
    out, beat = [], 0
    for p, beats in notes:
        if (first - 1) * bar <= beat < last * bar:
            out.append((p, beats))
        beat += beats
    return out


def octave(notes, by):
    return [(p and p + 12 * by, beats) for p, beats in notes]


def slower(notes, factor):
    return [(p, beats * factor) for p, beats in notes]


def in_minor(notes):
    return [(p - 1 if p and p % 12 == 6 else p, beats) for p, beats in notes]


def step(p, by, scale):
    """The note `by` steps of the scale away."""
    ladder = [n for n in range(128) if n % 12 in scale]
    return ladder[ladder.index(p) + by]


def shifted(notes, by, scale):
    return [(p and step(p, by, scale), beats) for p, beats in notes]


def adorned(notes, scale, longest=2.0):
    """Held notes begin with a turn to the note above, as a singer repeats a verse."""
    out = []
    for p, beats in notes:
        if p and 1.5 <= beats <= longest:
            out += [(p, .25), (step(p, 1, scale), .25), (p, beats - .5)]
        else:
            out.append((p, beats))
    return out


@dataclass
class Instrument:
    program: int
    rings: bool = False   # plucked and struck strings sound on after the finger has left
    drums: bool = False
    lifts: tuple = ()     # (from this pitch, dB): where the soundfont's samples are too soft or too loud

    def even(self, p, strength):
        lift = next((db for pitch, db in reversed(self.lifts) if p >= pitch), 0)
        return strength * 10 ** (lift / 40)


HARP = Instrument(46, rings=True, lifts=((43, 3), (48, 0), (60, -3), (63, 2), (69, 0), (72, 3), (77, 8), (82, 10)))
LUTE = Instrument(24, rings=True, lifts=((60, 4),))
PIPE = Instrument(75)
REED = Instrument(68, lifts=((65, 2), (69, -4), (72, -1)))
LOW_REED = Instrument(70, lifts=((53, 2), (57, -3)))
STRINGS = Instrument(48)
LOW_STRINGS = Instrument(42)
PLUCKED_STRINGS = Instrument(45, rings=True)
CHOIR = Instrument(52)
HORNS = Instrument(60)
DRONE = Instrument(95)
GREAT_DRUM = Instrument(116, rings=True)
DRUMS = Instrument(0, drums=True)

# Strokes of the drum parts: key and strength. Capitals are accents.
STROKES = {"D": (41, 78), "d": (41, 54), "M": (43, 74), "t": (62, 62), "S": (54, 66), "s": (54, 42), "C": (39, 66)}


class Part:
    """One player. Everything is written relative to the piece's current section."""

    def __init__(self, piece, instrument, level, pan=0, hall=50):
        self.piece, self.instrument = piece, instrument
        self.level = level                  # loudness against the other parts, in dB
        self.pan, self.hall = pan, hall     # -1 left to 1 right; how far back in the hall, 0 to 127
        self.notes, self.controls = [], []  # (start, end, pitch, strength), (beat, number, value)

    def _add(self, start, beats, p, strength, loose=.008):
        rng, second = self.piece.rng, self.piece.bpm / 60
        start = max(0, start + rng.gauss(0, loose) * second)
        strength = max(12, min(122, round(self.instrument.even(p, strength + rng.gauss(0, 3)))))
        self.notes.append((start, start + beats, p, strength))

    def play(self, notes, strength=78, at=0, scale=None):
        """A melody, in phrases from rest to rest that rise and fall."""
        beat = self.piece.start + at
        self.piece.fits(at + length(notes))
        phrase = []
        for p, beats in list(notes) + [(None, 0)]:
            if p:
                phrase.append((beat, p, beats))
            elif phrase:
                self._phrase(phrase, strength)
                phrase = []
            beat += beats

    def _phrase(self, phrase, strength):
        first, total = phrase[0][0], phrase[-1][0] + phrase[-1][2] - phrase[0][0]
        middle = sum(p for _, p, _ in phrase) / len(phrase)
        for i, (beat, p, beats) in enumerate(phrase):
            arch = math.sin(math.pi * min(1, (beat - first) / total + .15))
            accent = 5 if (beat - self.piece.start) % self.piece.bar == 0 else 0
            force = strength - 6 + 12 * arch + accent + .5 * (p - middle)
            if self.instrument.rings:
                self._add(beat, max(beats, 2.5), p, force)
                continue
            last = i == len(phrase) - 1
            self._add(beat, beats * (.88 if last else .985), p, force)
            self._swell(beat, beats, last)

    def _swell(self, beat, beats, last):
        """Breath and bow: long notes grow, then fade; a slow vibrato comes in late."""
        if beats < 1:
            self.controls += [(beat - .02, 11, 104), (beat - .02, 1, 0)]
            return
        for i in range(int(beats * 4)):
            x = i / (beats * 4)
            value = 84 + 26 * math.sin(math.pi * min(1, x * .8 + .2)) - (20 * x * x if last else 0)
            self.controls.append((beat + i / 4 - .02, 11, round(value)))
            self.controls.append((beat + i / 4 - .02, 1, round(38 * max(0, x - .3)) if beats >= 1.5 else 0))

    def pluck(self, harmony, pattern, strength=58, at=0):
        """Broken chords: a word for each bar, in turn; each digit is a string of the chord from low to high,
        "." lets them ring."""
        patterns = pattern.split()
        size = len(patterns[0])
        slot = self.piece.bar / size
        self.piece.fits(at + length(harmony))
        place = round(at / slot)
        for chord, beats in harmony:
            for place in range(place, place + round(beats / slot)):
                digit = patterns[place // size % len(patterns)][place % size]
                forgotten = place % 2 and self.piece.rng.random() < .07
                if chord and digit != "." and not forgotten:
                    force = strength + (8 if place % size == 0 else 0) - 3 * (place % 2)
                    self._add(self.piece.start + place * slot, 2.2, voicing(chord)[int(digit)], force)
            place += 1

    def strum(self, chord, at=0, strength=66, strings="01234"):
        """One slow stroke across the strings."""
        notes = dict.fromkeys(voicing(CHORDS[chord])[int(digit)] for digit in strings)
        for i, p in enumerate(notes):
            self._add(self.piece.start + at + i * .07 * self.piece.bpm / 60, 4, p, strength - i, .003)

    def hold(self, harmony, strength=56, at=0, strings="02", by=0):
        """Sustained chords, each with its own breath."""
        beat = self.piece.start + at
        self.piece.fits(at + length(harmony))
        for chord, beats in harmony:
            if chord:
                for digit in strings:
                    self._add(beat, beats * .98, voicing(chord)[int(digit)] + 12 * by, strength, .02)
                self._swell(beat, beats, False)
            beat += beats

    def beat(self, *bars, times=1, at=0, push=0):
        """Drum strokes, one string for each bar, evenly spaced; `push` makes all of them stronger."""
        self.piece.fits(at + self.piece.bar * len(bars) * times)
        for number, strokes in enumerate(bars * times):
            for i, stroke in enumerate(strokes):
                if stroke != ".":
                    key, force = STROKES[stroke]
                    start = self.piece.start + at + self.piece.bar * (number + i / len(strokes))
                    self._add(start, .4, key, force + push, .005)


def voicing(chord):
    """The strings of a chord from low to high; the root lies between G2 and F#3."""
    root, third, fifth = chord
    low = 43 + (NAMES[root] - 7) % 12
    return tuple(low + n for n in (0, fifth, 12, 12 + third, 12 + fifth, 24, 24 + third, 24 + fifth))


class Piece:
    def __init__(self, bpm, bar=4, seed=1):
        self.bpm, self.bar, self.rng = bpm, bar, random.Random(seed)
        self.parts, self.start, self.beats, self.tempi, self.sections = [], 0, 0, [(0, bpm)], []

    def part(self, *args, **kw):
        self.parts.append(Part(self, *args, **kw))
        return self.parts[-1]

    def section(self, bars, name="", slowing=0):
        """What is written next belongs to these bars. `slowing`: the last bar gives up this share of its tempo."""
        self.start, self.beats = self.beats, self.beats + bars * self.bar
        self.sections.append((self.start, name))
        if slowing:
            for i in range(self.bar):
                self.tempi.append((self.beats - self.bar + i, self.bpm * (1 - slowing * (i + 1) / self.bar)))
            self.tempi.append((self.beats, self.bpm))

    def fits(self, beats):
        assert self.start + beats <= self.beats + 1e-6, f"{self.start + beats - self.beats} beats too long"

    def seconds(self, beat=None):
        """From the start to a beat, or to the end."""
        until = self.beats if beat is None else beat
        ends = [start for start, _ in self.tempi[1:]] + [until]
        return sum((min(end, until) - start) * _microseconds(bpm) / 1e6
                   for (start, bpm), end in zip(self.tempi, ends) if start < until)

    def midi(self, part, rounds=2):
        """The part played `rounds` times without a break, as the bytes of a MIDI file."""
        channel = 9 if part.instrument.drums else 0
        events = [(0, bytes([0xC0 | channel, part.instrument.program]))]
        for number, value in ((7, 100), (10, round(64 + 60 * part.pan)), (91, part.hall)):
            events.append((0, bytes([0xB0 | channel, number, value])))
        shifts = [i * self.beats for i in range(rounds)]
        for shift in shifts:
            events += [(shift + beat, b"\xff\x51\x03" + struct.pack(">I", _microseconds(bpm))[1:])
                       for beat, bpm in self.tempi if beat < self.beats]
            events += [(shift + max(0, beat), bytes([0xB0 | channel, number, max(0, min(127, value))]))
                       for beat, number, value in part.controls]
        again = {}                       # a string that is struck again ends its last note first
        notes = [(start + shift, end + shift, *rest) for shift in shifts for start, end, *rest in part.notes]
        for start, end, p, strength in sorted(notes, reverse=True):
            end = min(end, again.get(p, end) - .01)
            again[p] = start
            if end > start:
                events += [(start, bytes([0x90 | channel, p, strength])), (end, bytes([0x80 | channel, p, 0]))]
        events.append((rounds * self.beats, bytes([0xB0 | channel, 7, 100])))   # the last rest belongs to the music
        data, last = b"", 0
        for beat, message in sorted(events, key=lambda e: e[0]):
            tick = round(beat * TICKS)
            data += _variable(tick - last) + message
            last = tick
        data += b"\0\xff\x2f\0"
        return b"MThd" + struct.pack(">IHHH", 6, 0, 1, TICKS) + b"MTrk" + struct.pack(">I", len(data)) + data


def _microseconds(bpm):
    return round(60e6 / bpm)


def _variable(n):
    out = [n & 127]
    while n := n >> 7:
        out.insert(0, n & 127 | 128)
    return bytes(out)
