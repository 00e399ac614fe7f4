"""Combustion engines: one burst for each cylinder's firing, coloured by pipe and intake."""
import numpy as np

from kit import RATE, level, random, rms, save

CYLINDERS = 8
REVS = (1200, 3000, 5200, 7800)


def burst(revs):
    t = np.arange(int(0.03 * RATE)) / RATE
    thump = np.exp(-t * (240 + revs * 0.10)) * np.sin(2 * np.pi * (90 + revs * 0.055) * t)
    return thump + 0.35 * np.exp(-t * 900) * random.standard_normal(len(t))


def voice(x, revs):
    """Pipe and intake, applied all round so that a loop still joins."""
    firing = revs / 120 * CYLINDERS
    pitch = np.fft.rfftfreq(len(x), 1 / RATE)
    resonances = ((firing, firing * 0.35, 0.9), (260, 90, 0.45), (620, 160, 0.8), (1300, 320, 0.7), (2900, 800, 0.4))
    gain = 0.25 + sum(a / (1 + ((pitch - c) / w) ** 2) for c, w, a in resonances)
    gain *= np.clip(pitch / firing, 0.5, 6) ** 1.1
    gain /= (1 + (pitch / (3500 + revs * 0.5)) ** 4) ** 0.5 * (1 + (0.55 * firing / np.maximum(pitch, 1)) ** 4)
    x = np.fft.irfft(np.fft.rfft(x) * gain, len(x))
    x = np.tanh(x / rms(x) * 0.56)
    return x - x.mean()


def steady(revs, seconds=1.2):
    """A loop of whole crank cycles. No two cylinders are quite alike; that is what makes it a motor and not an organ."""
    cycles = max(1, round(seconds * revs / 120))
    length = int(round(cycles * 120 / revs * RATE))
    strength = 1 + 0.11 * random.standard_normal(CYLINDERS)
    late = 0.006 * random.standard_normal(CYLINDERS)
    x = np.zeros(length)
    for firing in range(cycles * CYLINDERS):
        cylinder = firing % CYLINDERS
        start = int((firing + late[cylinder] * CYLINDERS) / (cycles * CYLINDERS) * length)
        sound = burst(revs) * strength[cylinder] * (1 + 0.05 * random.standard_normal())
        np.add.at(x, (start + np.arange(len(sound))) % length, sound)
    return voice(x, revs)


def running(revs):
    """An engine that follows a curve of revs, one value a sample."""
    x = np.zeros(len(revs) + RATE)
    fired = np.floor(np.cumsum(revs) / RATE / 120 * CYLINDERS)
    strength = 1 + 0.11 * random.standard_normal(CYLINDERS)
    for number, start in enumerate(np.flatnonzero(np.diff(fired))):
        sound = burst(revs[start]) * strength[number % CYLINDERS]
        x[start:start + len(sound)] += sound
    return voice(x[:len(revs)], float(np.mean(revs)))


def make():
    for revs in REVS:
        save(f"engine_{revs}", steady(revs), -20)
