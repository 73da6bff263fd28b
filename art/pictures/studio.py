"""One picture: what is drawn, how it is painted, and a key that tells whether it is still the same."""
import hashlib
from dataclasses import dataclass, field
from functools import cache
from pathlib import Path

from PIL import Image

HERE = Path(__file__).parent


@cache
def source(module):
    return (HERE / f'{module}.py').read_bytes()


@dataclass
class Picture:
    folder: str
    name: str
    frames: list = field(default_factory=list)     # SVG texts, side by side when there are several
    wall: str | None = None
    seed: int = 0
    how: dict = field(default_factory=dict)        # settings of plaster.paint
    quality: int = 76
    crop: tuple | None = None                      # cut out, then size
    size: tuple | None = None
    make: tuple | None = None                      # module, function and arguments of a picture without drawing

    @property
    def path(self):
        return f'{self.folder}/{self.name}.webp'

    def key(self):
        text = repr((self.frames, self.wall, self.seed, sorted(self.how.items()), self.quality, self.crop, self.size, self.make))
        return hashlib.sha256(text.encode() + source('plaster') + (source(self.make[0]) if self.make else b'')).hexdigest()[:20]

    def render(self):
        if self.make:
            module, function, *arguments = self.make
            return getattr(__import__(module), function)(*arguments)
        import plaster
        parts = [plaster.paint(svg, self.wall, self.seed, **self.how) for svg in self.frames]
        image = parts[0]
        if len(parts) > 1:
            image = Image.new('RGBA', (sum(p.width for p in parts), image.height))
            x = 0
            for part in parts:
                image.paste(part, (x, 0))
                x += part.width
        if self.crop: image = image.crop(self.crop)
        return image.resize(self.size, Image.LANCZOS) if self.size else image

    def save(self, root):
        target = Path(root) / self.path
        target.parent.mkdir(parents=True, exist_ok=True)
        image = self.render()
        clear = image.mode == 'RGBA'
        image.save(target, quality=self.quality, method=6, **({'alpha_quality': 90} if clear else {}))
        return self.path
