#!/usr/bin/python3
"""Draws the pictures of the game into data/pictures.

  art/pictures/draw.py                 everything that has changed
  art/pictures/draw.py frescs/nile …   only pictures whose path begins so
  art/pictures/draw.py --jobs 8        with more processes than three
"""
import argparse
import json
import os
import sys
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

sys.path.insert(0, str(Path(__file__).parent))
import album

ROOT = Path(__file__).resolve().parents[2]
TARGET, MEMORY = ROOT / 'data/pictures', Path(__file__).parent / '.drawn.json'


def draw(picture):
    return picture.save(TARGET)


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument('only', nargs='*')
    options.add_argument('--jobs', type=int, default=3)
    options = options.parse_args()
    os.nice(10)

    drawn = json.loads(MEMORY.read_text()) if MEMORY.exists() else {}
    everything = list(album.pictures())
    paths = [p.path for p in everything]
    twice = sorted({p.lower() for p in paths if [q.lower() for q in paths].count(p.lower()) > 1}) if len(set(map(str.lower, paths))) < len(paths) else []
    if twice: sys.exit('two pictures of one name: ' + ', '.join(twice))

    keys = {p.path: p.key() for p in everything}
    todo = [p for p in everything if (not options.only or p.path.startswith(tuple(options.only))) and (drawn.get(p.path) != keys[p.path] or not (TARGET / p.path).exists())]
    with ProcessPoolExecutor(options.jobs) as pool:
        for count, path in enumerate(pool.map(draw, todo, chunksize=4), 1):
            drawn[path] = keys[path]
            if count % 50 == 0: print(f'{count} of {len(todo)}', flush=True)
    for path in set(drawn) - set(paths):          # no longer in the album
        (TARGET / path).unlink(missing_ok=True)
        del drawn[path]
    MEMORY.write_text(json.dumps(drawn, indent=0, sort_keys=True))
    print(f'{len(todo)} drawn, {len(everything)} in all')


if __name__ == '__main__':
    main()
