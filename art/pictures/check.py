#!/usr/bin/python3
"""Every id in ids.txt has exactly one picture, and every picture can be opened. Anything else is an error."""
import sys
from collections import Counter
from pathlib import Path

from PIL import Image

HERE = Path(__file__).parent
PICTURES = HERE.parents[1] / 'data/pictures'


def main():
    wanted = HERE.joinpath('ids.txt').read_text().split()
    files = sorted(p for p in PICTURES.rglob('*') if p.is_file())
    found = Counter(str(p.relative_to(PICTURES).with_suffix('')).lower() for p in files)      # keys do not heed case
    faults = [f'missing: {key}' for key in wanted if key.lower() not in found]
    faults += [f'two files: {key}' for key, count in found.items() if count > 1]
    faults += [f'not in ids.txt: {key}' for key in sorted(set(found) - {k.lower() for k in wanted})]
    faults += [f'twice in ids.txt: {key}' for key, count in Counter(map(str.lower, wanted)).items() if count > 1]
    for path in files:
        try: Image.open(path).load()
        except OSError as error: faults.append(f'cannot be read: {path}: {error}')
    print('\n'.join(faults) or f'{len(files)} pictures, {sum(p.stat().st_size for p in files) / 1e6:.1f} MB')
    return bool(faults)


if __name__ == '__main__':
    sys.exit(main())
