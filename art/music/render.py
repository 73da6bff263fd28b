#!/usr/bin/python3
"""Renders the music and the sounds: render.py [name ...], everything without a name.

Needs python3-numpy, fluidsynth, fluid-soundfont-gm, vorbis-tools and ffmpeg."""
import os, sys
from concurrent.futures import ProcessPoolExecutor
import audio
from sounds import LOOPS, LOUDNESS, make
from tracks import TRACKS

DATA = os.path.join(os.path.dirname(os.path.abspath(__file__)), "..", "..", "data")
MUSIC_LUFS = -18


def music(name):
    """Every part is played alone and brought to its place before they meet, whatever the soundfont makes of it."""
    piece = TRACKS[name]()
    mix = 0
    for part in piece.parts:
        stem = audio.looped(audio.synthesize(piece.midi(part)), piece.seconds())
        mix = mix + audio.gain(stem, part.level - audio.loudness(stem))
    mix = audio.gain(mix, MUSIC_LUFS - audio.loudness(mix))
    mix = audio.limited(mix)
    audio.write_ogg(f"{DATA}/music/{name}.ogg", mix, quality=1)
    return f"{name}: {len(mix) / audio.RATE:.1f} s, {audio.loudness(mix):.1f} LUFS"


def sound(name):
    clip = make(name)[:, None]
    clip = audio.gain(clip, LOUDNESS[name] - (audio.loudness if name in LOOPS else audio.loudest)(clip))
    clip = audio.limited(clip, loop=name in LOOPS)
    path = f"{DATA}/sounds/{name}.wav"
    if name in LOOPS:       # long, and nothing in them is higher than half the rate can tell
        audio.write_wav(path, audio.halved(clip), audio.RATE // 2)
    else:
        audio.write_wav(path, clip)
    return f"{name}: {len(clip) / audio.RATE:.2f} s"


def render(name):
    return (music if name in TRACKS else sound)(name)


def main():
    wanted = sys.argv[1:] or [*TRACKS, *LOUDNESS]
    with ProcessPoolExecutor(2) as pool:
        for line in pool.map(render, wanted):
            print(line, flush=True)


if __name__ == "__main__":
    main()
