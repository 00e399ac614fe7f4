"""Electronic instruments. Each makes one note: (seconds × RATE, 2) samples. A note is a number of half tones as in MIDI."""
from functools import lru_cache

import numpy as np

from kit import RATE, above, noise, only, random, slide, times, tone

SIZE = 2048
STEPS = 2       # wave tables for each octave of the filter
HIGHEST = 15000


def hertz(key):
    return 440 * 2 ** ((key - 69) / 12)


@lru_cache(maxsize=None)
def tables(key, shape, peak):
    """One cycle of the wave behind ever more open filters: nothing above hearing, so nothing folds back."""
    n = np.arange(1, max(2, min(SIZE // 2 - 1, int(HIGHEST / hertz(key)))))
    strength = {"saw": 1 / n, "square": n % 2 / n, "soft": 1 / n ** 2}[shape]
    made = []
    for step in range(STEPS * 9):
        open_to = 2 ** (step / STEPS)
        filtered = strength / (1 + (n / open_to) ** 4) * (1 + peak * np.exp(-(np.log2(n / open_to) / 0.25) ** 2))
        spectrum = np.zeros(SIZE // 2 + 1, complex)
        spectrum[n] = -1j * filtered * SIZE / 2
        cycle = np.fft.irfft(spectrum, SIZE)
        made.append(np.append(cycle, cycle[0]))
    return np.array(made)


def wave(key, seconds, open_to, shape="saw", voices=1, detune=0.1, peak=0.0, bend=0.0):
    """open_to: hertz up to which the filter lets through, a number or a curve. Several voices spread from left to right, detuned by half tones."""
    t = times(seconds)
    waves = tables(key, shape, peak)
    at = np.clip(STEPS * np.log2(np.maximum(open_to, 1) / hertz(key)) + np.zeros(len(t)), 0, len(waves) - 1.001)
    lower, share = at.astype(int), at % 1
    out = np.zeros((len(t), 2))
    for voice in range(voices):
        off = 0 if voices == 1 else detune * (2 * voice / (voices - 1) - 1)
        phase = (np.cumsum(np.full(len(t), hertz(key + off)) * 2 ** (bend / 12)) / RATE + random.random()) % 1 * SIZE
        whole, part = phase.astype(int), phase % 1
        read = lambda row: waves[row, whole] * (1 - part) + waves[row, whole + 1] * part
        side = 0.5 if voices == 1 else 0.5 + 0.42 * (1 if voice % 2 else -1) * (abs(off) / detune if detune else 1)
        out += (read(lower) * (1 - share) + read(lower + 1) * share)[:, None] * (np.sqrt(1 - side), np.sqrt(side))
    return out / np.sqrt(voices)


def shaped(x, attack, release, fall=0.0, stays=1.0):
    """Loudness of a note: rises, falls to what stays, dies away at its end."""
    t = np.arange(len(x)) / RATE
    gain = np.minimum(t / attack, 1) * (stays + (1 - stays) * np.exp(-t / fall) if fall else 1)
    return x * (gain * np.clip((t[-1] - t) / release, 0, 1) ** 1.5)[:, None]


# ---- Instruments: (key, seconds, strength 0 to 1) ----------------------------------------------------------------------

def lead(key, seconds, strength):
    t = times(seconds + 0.12)
    bend = 0.18 * np.sin(2 * np.pi * 5.6 * t) * np.clip((t - 0.22) / 0.3, 0, 1) - 0.5 * np.exp(-t / 0.018)
    x = wave(key, seconds + 0.12, 1500 + 5200 * strength * np.exp(-t / 0.35) + 1200, voices=5, detune=0.11, bend=bend)
    return shaped(x + 0.5 * wave(key - 12, seconds + 0.12, 1800, "square", bend=bend), 0.006, 0.1, 0.25, 0.75)


def stab(key, seconds, strength):
    t = times(seconds + 0.15)
    return shaped(wave(key, seconds + 0.15, 500 + 7000 * strength * np.exp(-t / 0.16), voices=7, detune=0.16), 0.003, 0.13, 0.2, 0.6)


def pluck(key, seconds, strength):
    t = times(0.55)
    return shaped(wave(key, 0.55, 250 + 6500 * strength * np.exp(-t / 0.07), voices=2, detune=0.06, peak=0.8), 0.002, 0.2, 0.16, 0)


def pad(key, seconds, strength):
    t = times(seconds + 0.8)
    return shaped(wave(key, seconds + 0.8, 900 + 900 * strength * np.sin(np.pi * t / t[-1]), voices=6, detune=0.14), 0.35, 0.9)


def organ(key, seconds, strength):
    t = times(seconds + 0.05)
    click = np.exp(-t / 0.012)[:, None]
    x = sum(a * tone(hertz(key) * p, seconds + 0.05)[:len(t)] for p, a in ((0.5, .6), (1, 1), (2, .5), (3, .35), (4, .12)))
    return shaped(np.repeat(x[:, None], 2, 1) * (0.8 + 0.5 * click), 0.003, 0.04, 0.12, 0.5)


def bass(key, seconds, strength):
    t = times(seconds + 0.04)
    x = wave(key, seconds + 0.04, 180 + 2600 * strength * np.exp(-t / 0.09), peak=0.5)
    low = tone(hertz(key), seconds + 0.04)[:len(t), None]
    return shaped(np.tanh(1.6 * x + 0.9 * low), 0.003, 0.035, 0.3, 0.7)


def growl(key, seconds, strength):
    """Two saws that rub against each other, above a pure deep tone."""
    t = times(seconds + 0.05)
    moves = 380 + 1500 * strength * (0.5 - 0.5 * np.cos(2 * np.pi * 2.87 * t)) * np.exp(-t / 1.2)
    rubbing = wave(key, seconds + 0.05, moves, voices=4, detune=0.24, peak=0.7)
    return shaped(np.tanh(2.4 * rubbing) * 0.7 + 0.9 * tone(hertz(key), seconds + 0.05)[:len(t), None], 0.004, 0.05)


# ---- Drums: (strength) -------------------------------------------------------------------------------------------------

def fall(seconds, time):
    return np.exp(-times(seconds) / time)


def both(x):
    return np.repeat(x[:, None], 2, axis=1)


def kick(strength):
    t = times(0.36)
    body = np.sin(2 * np.pi * (47 * t + 4.6 * (1 - np.exp(-t / 0.022)) + 1.2 * (1 - np.exp(-t / 0.004)))) * np.exp(-t / 0.12)
    return both(np.tanh(1.9 * body) + 0.5 * only(noise(0.36), 1800, 7000) * fall(0.36, 0.003)) * strength


def snare(strength):
    skin = sum(a * tone(slide(p * 1.35, p, 0.3, 0.25)) for p, a in ((186, 1), (331, .55))) * fall(0.3, 0.045)
    wires = np.stack([only(noise(0.3), 900, 9500) for _ in range(2)], 1) * (0.75 * fall(0.3, 0.06) + 0.5 * fall(0.3, 0.008))[:, None]
    return np.tanh(1.5 * (both(0.8 * skin) + wires * (0.5 + 0.5 * strength))) * strength


def clap(strength):
    t = times(0.35)
    hands = sum((t >= at) * np.exp(-np.maximum(t - at, 0) / fade) for at, fade in ((0, .006), (.011, .006), (.021, .007), (.031, .07)))
    return np.stack([only(noise(0.35), 800, 5200) for _ in range(2)], 1) * hands[:, None] * 0.8 * strength


def metal(seconds, time, low):
    """Unrelated squares and hiss: what cymbals are made of."""
    t = times(seconds)
    ring = sum(np.sign(np.sin(2 * np.pi * p * t + p)) for p in (2121, 3037, 3947, 4513, 5531, 6917)) / 6
    return np.stack([above(ring * 0.6 + 0.5 * noise(seconds), low, 3) for _ in range(2)], 1) * np.exp(-t / time)[:, None]


def hat(strength):
    return metal(0.09, 0.011 + 0.012 * strength, 7500) * strength


def open_hat(strength):
    return metal(0.3, 0.085, 7000) * strength


def ride(strength):
    return metal(0.5, 0.14, 5500) * strength * 0.7


def crash(strength):
    return metal(2.4, 0.55, 3200) * strength


def tom(pitch):
    def drum(strength):
        return both(np.tanh(1.6 * tone(slide(pitch * 1.6, pitch, 0.4, 0.3)) * fall(0.4, 0.11) + 0.25 * only(noise(0.4), 300, 3000) * fall(0.4, 0.012))) * strength
    return drum


def shaker(strength):
    t = times(0.08)
    return both(only(noise(0.08), 4500, 11000) * np.sin(np.pi * np.minimum(t / 0.07, 1)) ** 2) * strength
