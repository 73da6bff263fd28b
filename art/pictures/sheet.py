#!/usr/bin/python3
"""Contact sheets of data/pictures, to look at every picture in the size of the game.

  art/pictures/sheet.py FOLDER OUT.png [HEIGHT] [TILE]     TILE: a picture of IconBackgrounds laid under each
"""
import sys
from pathlib import Path

from PIL import Image, ImageDraw, ImageFont

ROOT = Path(__file__).resolve().parents[2] / 'data/pictures'


def sheet(paths, out, height=128, under=None, wide=1800):
    font = ImageFont.truetype('/usr/share/fonts/truetype/noto/NotoSans-Regular.ttf', 11)
    placed, x, y = [], 6, 6
    for path in paths:
        image = Image.open(path).convert('RGBA')
        image = image.resize((round(image.width * height / image.height), height), Image.LANCZOS)
        room = max(image.width, 76)
        if x + room > wide:
            x, y = 6, y + height + 20
        placed.append((image, x, y, path.stem))
        x += room + 8
    page = Image.new('RGB', (wide, y + height + 24), '#b9a888')
    pen = ImageDraw.Draw(page)
    tile = Image.open(ROOT / 'IconBackgrounds' / f'{under}.webp').convert('RGBA').resize((height, height), Image.LANCZOS) if under else None
    for image, x, y, name in placed:
        if tile:
            page.paste(tile, (x, y), tile)
            image = image.resize((round(image.width * .74), round(image.height * .74)), Image.LANCZOS)
            page.paste(image, (x + (height - image.width) // 2, y + (height - image.height) // 2), image)
        else:
            page.paste(image, (x, y), image)
        pen.text((x, y + height + 2), name[:max(12, image.width // 6)], '#20150c', font)
    page.save(out)


if __name__ == '__main__':
    folder, out, *more = sys.argv[1:]
    sheet(sorted((ROOT / folder).glob('*.webp')), out, int(more[0]) if more else 128, more[1] if len(more) > 1 else None)
