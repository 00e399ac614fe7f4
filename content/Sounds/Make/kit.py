"""What all sounds are made with: noise, tones, filters, loudness, files. Sounds are arrays of samples from -1 to 1."""
import subprocess
import wave
from pathlib import Path

import numpy as np
from scipy.signal import butter, lfilter, sosfilt

RATE = 44100
FOLDER = Path(__file__).resolve().parent.parent
random = np.random.default_rng(7)
beginning = random.bit_generator.state
written = ()    # the sounds to write; none: all


def start_anew():
    random.bit_generator.state = beginning


def times(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def noise(seconds):
    return random.standard_normal(int(seconds * RATE))


def tone(pitch, seconds=None, wave=np.sin):
    """A number or a curve of hertz."""
    pitch = np.full(int(seconds * RATE), float(pitch)) if np.isscalar(pitch) else pitch
    return wave(2 * np.pi * np.cumsum(pitch) / RATE)


def saw(phase):
    return 2 * (phase / (2 * np.pi) % 1) - 1


def slide(start, end, seconds, bend=1.0):
    """A curve from start to end; bend above 1 stays longer near the start."""
    return start * (end / start) ** (np.linspace(0, 1, int(seconds * RATE)) ** bend)


def fade(x, into=0.002, out=0.02):
    """Soft first and last moments, so that nothing clicks."""
    x = x.copy()
    n, m = int(into * RATE), int(out * RATE)
    x[:n] *= np.linspace(0, 1, n)
    x[len(x) - m:] *= np.linspace(1, 0, m) ** 2
    return x


def decay(seconds, half):
    return 0.5 ** (times(seconds) / half)


def only(x, low, high, order=2):
    """Keeps what lies between two frequencies."""
    return sosfilt(butter(order, (low, high), "bandpass", fs=RATE, output="sos"), x, axis=0)


def below(x, pitch, order=2):
    return sosfilt(butter(order, pitch, "lowpass", fs=RATE, output="sos"), x, axis=0)


def above(x, pitch, order=2):
    return sosfilt(butter(order, pitch, "highpass", fs=RATE, output="sos"), x, axis=0)


def shape_round(x, gain):
    """Filters a loop all round, so that its end still meets its start. gain: function of hertz."""
    pitches = np.fft.rfftfreq(len(x), 1 / RATE)
    return np.fft.irfft(np.fft.rfft(x) * gain(pitches), len(x))


def closed(x, length, over=0.02):
    """A loop of the last length samples: its end fades into what came before its start."""
    m, loop = int(over * RATE), x[-length:].copy()
    share = np.linspace(0, np.pi / 2, m)
    loop[-m:] = loop[-m:] * np.cos(share) + x[-length - m:-length] * np.sin(share)
    return loop


def from_quietest(x):
    """Begins a loop where it is quietest: packing spoils both ends a little, and elsewhere that ticks."""
    moment = int(0.005 * RATE)
    power = np.fft.irfft(np.fft.rfft(x ** 2) * np.fft.rfft(np.ones(moment), len(x)), len(x))
    return np.roll(x, moment // 2 - int(np.argmin(power)))


def add(*parts):
    """Mixes parts (start in seconds, sound)."""
    length = max(int(start * RATE) + len(sound) for start, sound in parts)
    mix = np.zeros(length)
    for start, sound in parts:
        first = int(start * RATE)
        mix[first:first + len(sound)] += sound
    return mix


def hall(x, seconds=0.8, wet=0.25):
    """The echo of a wide place."""
    tail = noise(seconds) * decay(seconds, seconds / 6)
    tail = only(tail, 250, 5000) / np.sqrt((tail ** 2).sum())
    length = len(x) + len(tail)
    size = 1 << length.bit_length()
    echo = np.fft.irfft(np.fft.rfft(x, size) * np.fft.rfft(tail, size), size)[:length]
    return np.pad(x, (0, len(tail))) + wet * echo


def rms(x):
    return np.sqrt((x ** 2).mean())


def loudness(x):
    """LUFS as broadcasters measure it (BS.1770)."""
    x = x.reshape(len(x), -1)
    if len(x) < 0.5 * RATE:
        x = np.pad(x, ((0, int(0.5 * RATE) - len(x)), (0, 0)))
    k = np.tan(np.pi * 1681.97 / RATE)
    high, band, q = 10 ** (3.99984 / 20), 10 ** (3.99984 / 20 * 0.49967), 0.70717
    a0 = 1 + k / q + k * k
    shelf = [(high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - band * k / q + k * k) / a0]
    x = lfilter(shelf, [1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0], x, axis=0)
    k, q = np.tan(np.pi * 38.1355 / RATE), 0.50033
    a0 = 1 + k / q + k * k
    x = lfilter([1, -2, 1], [1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0], x, axis=0)
    block = int(0.4 * RATE)
    energy = np.array([(x[i:i + block] ** 2).mean(0).sum() for i in range(0, len(x) - block + 1, block // 4)]) + 1e-12
    level = -0.691 + 10 * np.log10(energy)
    loud = energy[level > -70]
    gate = -0.691 + 10 * np.log10(loud.mean()) - 10 if len(loud) else -70
    return -0.691 + 10 * np.log10(energy[level > gate].mean())


def level(x, target):
    """Brings a sound to a loudness in LUFS; peaks are bent, not cut."""
    for _ in range(3):
        x = np.tanh(x * 10 ** ((target - loudness(x)) / 20) * 1.05) / 1.05
    return x


def save(name, x, target, quality=3):
    """Writes content/Sounds/NAME.ogg."""
    if written and name.split('-')[0] not in written: return
    x = level(x, target)
    samples = (np.clip(x, -1, 1) * 32767).astype("<i2")
    plain = FOLDER / f"{name}.wav"
    with wave.open(str(plain), "wb") as file:
        file.setnchannels(1 if x.ndim == 1 else x.shape[1])
        file.setsampwidth(2)
        file.setframerate(RATE)
        file.writeframes(samples.tobytes())
    subprocess.run(["oggenc", "-Q", "--serial", "1", "-q", str(quality), str(plain)], check=True)
    plain.unlink()
    size = plain.with_suffix(".ogg").stat().st_size // 1024
    print(f"{name:16} {len(x) / RATE:6.2f} s  {loudness(x):6.1f} LUFS  peak {20 * np.log10(abs(x).max()):5.1f} dB  {size:5} KB")
