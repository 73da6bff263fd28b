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
from collections import Counter
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import album

HERE = Path(__file__).resolve().parent
TARGET, MEMORY = HERE.parents[1] / 'data/pictures', HERE / '.drawn.json'


def draw(picture):
    return picture.save(TARGET)


def arguments():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument('only', nargs='*')
    parser.add_argument('--jobs', type=int, default=3)
    return parser.parse_args()


def main():
    wanted = arguments()
    os.nice(10)
    everything = list(album.pictures())
    twice = [path for path, count in Counter(p.path.lower() for p in everything).items() if count > 1]
    if twice: sys.exit('two pictures of one name: ' + ', '.join(twice))
    pictures = {p.path: p for p in everything}

    drawn = json.loads(MEMORY.read_text()) if MEMORY.exists() else {}
    keys = {path: p.key() for path, p in pictures.items()}
    stale = [p for path, p in pictures.items() if drawn.get(path) != keys[path] or not (TARGET / path).exists()]
    todo = [p for p in stale if not wanted.only or p.path.startswith(tuple(wanted.only))]
    with ProcessPoolExecutor(wanted.jobs) as pool:
        for count, path in enumerate(pool.map(draw, todo, chunksize=4), 1):
            drawn[path] = keys[path]
            if count % 50 == 0: print(f'{count} of {len(todo)}', flush=True)
    for path in set(drawn) - set(pictures):        # no longer in the album
        (TARGET / path).unlink(missing_ok=True)
        del drawn[path]
    MEMORY.write_text(json.dumps(drawn, indent=0, sort_keys=True))
    print(f'{len(todo)} drawn, {len(pictures)} in all')


if __name__ == '__main__':
    main()
