"""Samples: from MIDI, measured, levelled, looped, written. Arrays are (samples, channels)."""
import os, subprocess, tempfile, wave
import numpy as np

RATE = 44100
SOUNDFONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"


def synthesize(midi, hall=.62):
    """What the soundfont plays for the bytes of a MIDI file."""
    with tempfile.TemporaryDirectory() as folder:
        score, sound = os.path.join(folder, "a.mid"), os.path.join(folder, "a.raw")
        with open(score, "wb") as file:
            file.write(midi)
        command = ["fluidsynth", "-niq", "-g", "0.5", "-r", str(RATE), "-T", "raw", "-O", "float", "-F", sound]
        for option in (f"room-size={hall}", "damp=0.35", "width=0.8", "level=0.7"):
            command += ["-o", "synth.reverb." + option]
        command += ["-o", "synth.chorus.active=0"]
        subprocess.run([*command, SOUNDFONT, score], check=True, stdout=subprocess.DEVNULL)
        # Some of its samples carry a rumble below hearing.
        raw = ["-f", "f32le", "-ar", str(RATE), "-ac", "2", "-i", sound]
        return _floats(RATE, *raw, "-af", "highpass=28").reshape(-1, 2)


def _floats(rate, *source):
    command = ["ffmpeg", "-v", "error", *source, "-f", "f32le", "-ar", str(rate), "-"]
    return np.frombuffer(subprocess.run(command, check=True, stdout=subprocess.PIPE).stdout, np.float32)


def _k_weight(x, piece=1 << 19, lead=1 << 14):
    """The ear's weighting of ITU-R BS.1770, laid over the spectrum piece by piece."""
    z = np.exp(-2j * np.pi * np.fft.rfftfreq(piece))
    shelf = (1.5308412300 - 2.6509799952 * z + 1.1690790799 * z * z) / (1 - 1.6636551132 * z + .7125954281 * z * z)
    high = (1 - 2 * z + z * z) / (1 - 1.9891696736 * z + .9891990357 * z * z)
    curve, step = (shelf * high)[:, None], piece - 2 * lead
    x = np.pad(x, ((lead, lead), (0, 0)))
    done = [np.fft.irfft(np.fft.rfft(x[at:at + lead + step], piece, axis=0) * curve, piece, axis=0)[lead:lead + step]
            for at in range(0, len(x) - 2 * lead, step)]
    return np.concatenate(done)[:len(x) - 2 * lead]


def _blocks(x):
    """Power of 0.4 s windows, four a window length; a shorter sound counts as one window with silence after it."""
    x = np.pad(x, ((0, max(0, int(.4 * RATE) - len(x))), (0, 0)))
    power = np.concatenate([[0], np.cumsum((_k_weight(x) ** 2).sum(axis=1))])
    starts = np.arange(0, len(x) - int(.4 * RATE) + 1, int(.1 * RATE))
    return (power[starts + int(.4 * RATE)] - power[starts]) / (.4 * RATE)


def _lufs(power):
    return -.691 + 10 * np.log10(max(power, 1e-12))


def loudness(x):
    """Of the whole, in LUFS; silence does not count."""
    blocks = _blocks(x)
    blocks = blocks[blocks > 10 ** ((-70 + .691) / 10)]
    if not len(blocks):
        return -120.
    loud = blocks[blocks > blocks.mean() / 10]
    return _lufs(loud.mean())


def loudest(x):
    """Of the loudest moment, in LUFS."""
    return _lufs(_blocks(x).max())


def gain(x, db):
    return x * 10 ** (db / 20)


def limited(x, ceiling=-2., hold=.004, loop=True):
    """Leans on the few peaks above the ceiling so gently that no edge is heard."""
    top, block = 10 ** (ceiling / 20), int(hold * RATE)
    loud = np.abs(x).max(axis=1)
    wide = np.pad(loud, 2 * block, mode="wrap" if loop else "edge")
    peaks = wide[:len(wide) // block * block].reshape(-1, block).max(axis=1)
    peaks = np.maximum(np.maximum(peaks[:-2], peaks[1:-1]), peaks[2:])
    need = np.minimum(1, top / np.maximum(peaks, 1e-9))
    places = (np.arange(len(need)) - .5) * block
    return x * np.interp(np.arange(len(x)), places, need)[:, None]


def looped(x, seconds, join=.04):
    """The second round of music played twice, so that its first bar hears the last one die away.
    The end is eased into the sample that came before the start."""
    size, fade = round(seconds * RATE), int(join * RATE)
    out = x[size:2 * size].copy()
    mix = np.linspace(0, 1, fade)[:, None]
    out[-fade:] = out[-fade:] * (1 - mix) + x[size - fade:size] * mix
    return out


def halved(x):
    """At half the rate, for loops: their ends still meet."""
    return np.fft.irfft(np.fft.rfft(x, axis=0)[:len(x) // 4 + 1], len(x) // 2, axis=0) / 2


def write_wav(path, x, rate=RATE):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    noise = np.random.default_rng(1).triangular(-1, 0, 1, x.shape) if np.abs(x).max() else 0
    with wave.open(path, "wb") as file:
        file.setnchannels(x.shape[1])
        file.setsampwidth(2)
        file.setframerate(rate)
        file.writeframes(np.clip(np.round(x * 32767 + noise), -32768, 32767).astype("<i2").tobytes())


def write_ogg(path, x, quality):
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with tempfile.NamedTemporaryFile(suffix=".wav") as file:
        write_wav(file.name, x)
        subprocess.run(["oggenc", "-Q", "-q", str(quality), "--serial", "1", "-o", path, file.name], check=True)


def read(path):
    """Any sound file and its rate."""
    question = ["ffprobe", "-v", "error", "-show_entries", "stream=sample_rate,channels", "-of", "csv=p=0", path]
    stream = subprocess.run(question, check=True, stdout=subprocess.PIPE, text=True).stdout
    rate, channels = map(int, stream.split(","))
    return _floats(rate, "-i", path).reshape(-1, channels), rate
