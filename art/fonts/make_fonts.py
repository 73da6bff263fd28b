#!/usr/bin/python3
"""Cuts the fonts of the game to the characters it can show and writes them to data/fonts.

  art/fonts/make_fonts.py [FILE or FOLDER …]     more texts than those in data/languages

Run it again when texts have changed. It stops with an error when a text holds a character that no font has.
"""
import sys
from pathlib import Path

from fontTools import subset
from fontTools.ttLib import TTFont

ROOT = Path(__file__).resolve().parents[2]
NOTO = Path('/usr/share/fonts')
LATIN = [(0x20, 0x7e), (0xa0, 0x17f), (0x218, 0x21b), (0x300, 0x304), (0x306, 0x308), (0x30c, 0x30c), (0x327, 0x328), (0x2010, 0x2027), (0x202f, 0x203a), (0x20ac, 0x20ac), (0x20bd, 0x20bd), (0x2116, 0x2116), (0x2122, 0x2122),
         (0x2190, 0x2193), (0x2212, 0x2212), (0x221e, 0x221e), (0x2248, 0x2248), (0x2264, 0x2265)]
CYRILLIC = [(0x400, 0x45f), (0x490, 0x491)]
FONTS = {  # file: source, number in the collection, holds Chinese
    'NotoSans-Regular.ttf': ('truetype/noto/NotoSans-Regular.ttf', 0, False),
    'NotoSans-Bold.ttf': ('truetype/noto/NotoSans-Bold.ttf', 0, False),
    'NotoSerif-Bold.ttf': ('truetype/noto/NotoSerif-Bold.ttf', 0, False),
    'NotoSansCJKsc-Regular.otf': ('opentype/noto/NotoSansCJK-Regular.ttc', 2, True),
}


def common_chinese():
    """The 3755 everyday characters of GB 2312 and its punctuation; the rare ones come with the texts."""
    for row in [0xa1, 0xa3, *range(0xb0, 0xd8)]:
        for cell in range(0xa1, 0xff):
            try: yield ord(bytes((row, cell)).decode('gb2312'))
            except UnicodeDecodeError: pass


def in_texts(places):
    found = set()
    for place in places:
        for path in [place] if place.is_file() else sorted(p for p in place.rglob('*') if p.is_file()):
            try: found |= set(map(ord, path.read_text(encoding='utf-8')))
            except UnicodeDecodeError: print(f'not a text, left out: {path}')
    return {c for c in found if c > 0x20 and c != 0xfeff}


def main():
    latin = {c for first, last in LATIN + CYRILLIC for c in range(first, last + 1)}
    texts = in_texts([ROOT / 'data/languages', *map(Path, sys.argv[1:])])
    target, covered = ROOT / 'data/fonts', set()
    target.mkdir(parents=True, exist_ok=True)
    for name, (source, number, chinese) in FONTS.items():
        font = TTFont(NOTO / source, fontNumber=number, lazy=False)
        options = subset.Options(hinting=False, layout_features=['kern', 'liga', 'mark', 'mkmk', 'ccmp', 'locl'], name_IDs=[0, 1, 2, 3, 4, 5, 6, 13, 14], notdef_outline=True, drop_tables=subset.Options._drop_tables_default + ['DSIG', 'VORG', 'vhea', 'vmtx'])
        cutter = subset.Subsetter(options)
        cutter.populate(unicodes=latin | texts | (set(common_chinese()) if chinese else set()))
        cutter.subset(font)
        font.save(target / name)
        covered |= set(font.getBestCmap())
        print(f'{name}: {font["name"].getDebugName(1)}, {len(font.getBestCmap())} characters, {(target / name).stat().st_size // 1024} kB')
    missing = sorted(texts - covered)
    if missing: sys.exit('no font has: ' + ' '.join(f'{chr(c)} U+{c:04X}' for c in missing))


if __name__ == '__main__':
    main()
