"""Puts paint on the wall: plaster, carved lines, grain and the wear of ages."""
import io
import subprocess
from functools import cache

import numpy as np
from PIL import Image, ImageDraw, ImageFilter

TILE = 1024


def rgb(text):
    return np.array([int(text[i:i + 2], 16) for i in (1, 3, 5)], np.float32)


@cache
def noise(cells, octaves, seed):
    """Smooth noise between 0 and 1 that repeats after TILE pixels."""
    total, weight, result = 0.0, 1.0, np.zeros((TILE, TILE), np.float32)
    for octave in range(octaves):
        n = cells * 2 ** octave
        if n > TILE: break
        grid = np.random.RandomState(seed * 31 + octave).rand(n, n).astype(np.float32)
        grid = np.pad(grid, 2, 'wrap')
        scale = TILE // n
        big = Image.fromarray(grid).resize(((n + 4) * scale, (n + 4) * scale), Image.BICUBIC)
        layer = np.asarray(big)[2 * scale:2 * scale + TILE, 2 * scale:2 * scale + TILE]
        result += layer * weight
        total += weight
        weight *= .55
    result /= total
    low, high = np.percentile(result, (1, 99))
    return np.clip((result - low) / (high - low), 0, 1)


def patch(field, width, height, dx, dy):
    """A piece of a repeating field; the pictures take different ones."""
    return field[np.ix_((np.arange(height) + dy) % TILE, (np.arange(width) + dx) % TILE)]


def blur(field, radius):
    image = Image.fromarray(np.clip(field * 255, 0, 255).astype(np.uint8)).filter(ImageFilter.GaussianBlur(radius))
    return np.asarray(image, np.float32) / 255


def moved(field, dx, dy):
    return np.roll(np.roll(field, dy, 0), dx, 1)


def rasterise(svg, zoom=1.0):
    out = subprocess.run(['rsvg-convert', '-z', str(zoom)], input=svg.encode(), stdout=subprocess.PIPE, check=True).stdout
    return Image.open(io.BytesIO(out)).convert('RGBA')


def wobble(image, seed, amount):
    """The painter's hand: no line is quite straight."""
    big = np.asarray(image)
    h, w = big.shape[:2]
    y, x = np.mgrid[0:h, 0:w]
    sway = lambda n: (patch(noise(16, 2, n), w // 2 + 1, h // 2 + 1, seed * 37, seed * 91).repeat(2, 0).repeat(2, 1)[:h, :w] - .5) * 2 * amount * 2
    return Image.fromarray(big[np.clip(y + sway(2), 0, h - 1).astype(np.int32), np.clip(x + sway(1), 0, w - 1).astype(np.int32)])


def paint(svg, wall=None, seed=0, wear=1.0, hand=1.6, depth=1.0, vignette=.3, texture=1.0, guard=()):
    """The finished picture; without a wall its ground stays clear. `guard` lists circles (x, y, radius) that have not flaked."""
    big = rasterise(svg, 2)
    if hand: big = wobble(big, seed, hand)
    width, height = big.size[0] // 2, big.size[1] // 2
    art = np.asarray(big.convert('RGBa').resize((width, height), Image.BOX), np.float32)
    alpha = art[..., 3] / 255
    colour = art[..., :3] / np.maximum(alpha, 1e-3)[..., None]
    at = lambda field, k: patch(field, width, height, seed * 131 + k * 277, seed * 173 + k * 419)
    coarse, fine, grain = ((at(n, k) - .5) * texture + .5 for k, n in enumerate((noise(4, 4, 3), noise(32, 4, 4), noise(256, 2, 5))))

    ink = alpha * np.clip(1.35 - np.abs(colour - rgb('#3b2516')).sum(2) / 110, 0, 1)
    groove, swell = blur(ink, .8), blur(ink, 4)
    light = (moved(groove, 1, 1) - moved(groove, -1, -1)) * 34 + (moved(swell, 3, 3) - moved(swell, -3, -3)) * 46
    colour = colour * (1 + ((fine - .5) * .13 + (grain - .5) * .07 + (coarse - .5) * .12)[..., None]) + (light * depth)[..., None]

    if wall is None:
        return Image.fromarray(np.dstack([np.clip(colour, 0, 255), alpha * 255]).round().astype(np.uint8), 'RGBA')

    y, x = np.mgrid[-1:1:height * 1j, -1:1:width * 1j]
    rim = np.clip((np.maximum(np.abs(x), np.abs(y)) - .6) * 2.5, 0, 1)      # figures in the middle have lasted better
    flakes = at(noise(32, 4, 6), 3) * .62 + at(noise(4, 2, 7), 4) * .38
    chips = np.clip((flakes - .86 + rim * .1) * 26, 0, 1) * wear
    if guard and wear:
        kept = Image.new('L', (width, height))
        for cx, cy, r in guard: ImageDraw.Draw(kept).ellipse((cx - r, cy - r, cx + r, cy + r), fill=255)
        chips = chips * (1 - blur(np.asarray(kept, np.float32) / 255, 12))
    faded = np.clip((coarse - .5) * .5, 0, .16) * wear
    ground = rgb(wall) * (1 + ((coarse - .5) * .2 + (fine - .5) * .08 + (grain - .5) * .05)[..., None])
    ground = ground + ((moved(fine, 1, 1) - moved(fine, -1, -1)) * 40)[..., None]
    shadow = np.clip(moved(blur(alpha, 2.5), 3, 4) - alpha, 0, 1) * .34
    ground = ground * (1 - shadow)[..., None]
    cover = alpha * (1 - chips * .85) * (1 - faded)
    step = (moved(chips, 1, 1) - moved(chips, -1, -1)) * 30 * alpha
    out = ground * (1 - cover[..., None]) + colour * cover[..., None] - step[..., None]
    edge = np.clip((x ** 4 + y ** 4) - .45, 0, 2) * .55 * vignette + np.clip(.5 - coarse, 0, 1) * .16 * bool(vignette)
    out = out * (1 - edge[..., None] * (1 - rgb('#3b2516') / 255 * .9))
    return Image.fromarray(np.clip(out, 0, 255).round().astype(np.uint8), 'RGB')
