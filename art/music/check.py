#!/usr/bin/python3
"""Checks the rendered music and sounds: everything the game asks for is there, as long and as loud as
it should be, without clicks, clipping or torn loops. Prints a line for each file; fails when one is wrong."""
import os, re, subprocess, sys
import numpy as np
import audio
from render import DATA, MUSIC_LUFS
from sounds import LOOPS, LOUDNESS

LENGTHS = {   # in seconds, by the names the game plays them by
    "music": {
        "Menu_Theme_dlc": 120, "city": 210, "varnu": 210, "varnu2": 210, "battle": 90, "game": 90,
        "event_music_loop": 90, "event_music_loop2": 90, "event/event_music_loop4active_negative": 90},
    "sounds": {
        "ui_main_click": .05, "ui_tech_buy": .8,
        "order_upgrade_click": .4, "order_invite_click6": .5, "order_explore_whoosh": .8,
        "event_positive": 1.5, "event_positive_1": 1.5, "event_positive_2": 1.5,
        "event_negative": 1.5, "event_negative_1": 1.5, "event_negative_2": 1.5,
        "event_neutral": .8, "event_popup": .3, "event_finished_2": 1.2, "event_blessing": 2.5,
        "task_positive_1": .6, "task_positive_2": .6, "task_negative_1": .6, "task_negative_2": .6, "battle_win": 3,
        "battle_defeat": 3, "battle/Battle5": 12, "battle/Battle6": 12, "achievement": 3, "building_destroyed": 1.4,
        "worker_disappear": .7, "district_wind": 20, "district_water": 20, "district_birds": 20, "district_frogs": 20,
        "card_taken": .2, "card_dropped": .2, "weather_sandstorm": 12, "weather_earthquake": 8,
        "SelectSound": .1, "Score10": 3, "Score8": 2, "Score5": 1.5, "Score0": 1.8}}
MOST_BYTES = 20_000_000


def measured(path):
    """Loudness of the whole and of the loudest moment, and the true peak, as another program hears them."""
    command = ["ffmpeg", "-hide_banner", "-nostats", "-i", path, "-af", "apad=pad_dur=0.4,ebur128=peak=true"]
    log = subprocess.run([*command, "-f", "null", "-"], check=True, capture_output=True, text=True).stderr
    summary = log[log.rindex("Summary:"):]
    whole, top = (float(re.search(label + r":\s+(-?[\d.]+|-inf)", summary)[1]) for label in ("I", "Peak"))
    return whole, max(map(float, re.findall(r"M:\s*(-?[\d.]+)", log[:-len(summary)]))), top


def torn(x):
    """How much rougher the step from the last sample to the first is than the roughest hundredth around it."""
    around = np.concatenate([x[-2205:], x[:2205]])
    bends = np.abs(np.diff(around, 2, axis=0)).max(axis=1)
    return bends[2203:2205].max() / max(np.quantile(bends, .99), 1e-4)


def faults(kind, name, x, rate, loudness):
    wanted, is_music = LENGTHS[kind][name], kind == "music"
    is_loop = is_music or name in LOOPS
    whole, moment, top = loudness
    level = MUSIC_LUFS if is_music else LOUDNESS[name]
    if abs(len(x) / rate - wanted) > max(.03, wanted * .03):
        yield f"lasts {len(x) / rate:.2f} s instead of {wanted}"
    if abs((whole if is_loop else moment) - level) > 1:
        yield f"has {whole if is_loop else moment} LUFS instead of {level}"
    if is_music and moment > whole + 7:
        yield f"has a moment of {moment} LUFS that jumps out"
    if top > -1:
        yield f"peaks at {top} dB"
    if x.shape[1] != (2 if is_music else 1):
        yield f"has {x.shape[1]} channels"
    if is_loop and torn(x) > 2:
        yield f"is torn where it starts again: {torn(x):.1f}"
    if not is_loop and max(abs(x[0, 0]), abs(x[-1, 0])) > .001:
        yield "starts or ends with a click"
    tenth = rate // 10
    heard = np.abs(x).max(axis=1)[:len(x) // tenth * tenth].reshape(-1, tenth).max(axis=1) > .0005
    longest = max(map(len, "".join(" " if h else "X" for h in heard).split()), default=0) / 10
    if longest > (5 if is_music else .5):
        yield f"is silent for {longest:.1f} s"


def main():
    wrong, size = 0, 0
    for kind, ending in (("music", ".ogg"), ("sounds", ".wav")):
        folder = os.path.join(DATA, kind)
        there = {os.path.relpath(os.path.join(at, file), folder) for at, _, files in os.walk(folder) for file in files}
        for file in sorted(there ^ {name + ending for name in LENGTHS[kind]}):
            print(f"WRONG {kind}/{file}: {'nobody plays it' if file in there else 'is missing'}")
            wrong += 1
        for name in LENGTHS[kind]:
            path = os.path.join(folder, name + ending)
            if not os.path.exists(path):
                continue
            size += os.path.getsize(path)
            (x, rate), loudness = audio.read(path), measured(path)
            found = list(faults(kind, name, x, rate, loudness))
            wrong += len(found)
            print(f"{'WRONG' if found else 'ok   '} {kind}/{name}: {len(x) / rate:.2f} s, "
                  f"{loudness[0]:.1f} LUFS, loudest {loudness[1]:.1f}, peak {loudness[2]:.1f} dB {'; '.join(found)}")
    print(f"{size / 1e6:.1f} MB, {wrong} faults")
    return wrong > 0 or size > MOST_BYTES


if __name__ == "__main__":
    sys.exit(main())
