"""What wheels tell: rubber that slides, kerbs that rattle, grass, sand and snow. All of them are loops, recorded at 30 m/s."""
import numpy as np

from kit import RATE, random, rms, save, shape_round


def band(length, middle, width, wander=0.0, seed=0):
    """Noise in a narrow band whose pitch wanders. Joins its own start."""
    t = np.arange(length) / length * 2 * np.pi
    drift = 1 + wander * (np.sin(2 * t + seed) + 0.7 * np.sin(5 * t + 2 * seed) + 0.4 * np.sin(11 * t + 3 * seed)) / 1.4
    phase = np.cumsum(middle * drift / RATE)
    phase *= round(phase[-1]) / phase[-1] * 2 * np.pi
    a, b = (shape_round(random.standard_normal(length), lambda f: np.exp(-(f / width) ** 2)) for _ in range(2))
    x = a * np.cos(phase) + b * np.sin(phase)
    return x / rms(x)


def rough(length, pitch, depth):
    """Sticking and slipping, never evenly."""
    x = shape_round(random.standard_normal(length), lambda f: np.exp(-((f - pitch) / (pitch * 0.5)) ** 2))
    return np.clip(1 + depth * x / rms(x), 0, None)


def rubber(seconds, pitch):
    """A tyre that slides at full load: hoarse, with a howl that comes and goes."""
    n = int(seconds * RATE)
    howl = band(n, pitch, 34, .10, 1) + 0.8 * band(n, pitch * 1.52, 60, .10, 2) + 0.5 * band(n, pitch * 2.03, 90, .10, 1)
    hoarse = band(n, 1700, 620) + 0.8 * band(n, 2900, 900) + 0.35 * band(n, 5200, 1500)
    scrub = band(n, 420, 200)
    return np.tanh(0.42 * (howl * rough(n, 45, .45) + 1.15 * hoarse * rough(n, 85, .5) + 0.6 * scrub * rough(n, 30, .5)))


def hits(seconds, rate, sound, spread=0.0, loud=0.3):
    """Blows one after another, round the loop."""
    n, x = int(seconds * RATE), np.zeros(int(seconds * RATE))
    for k in range(int(seconds * rate)):
        start = int((k + spread * random.standard_normal()) / rate * RATE)
        one = sound() * (1 + loud * random.standard_normal())
        np.add.at(x, (start + np.arange(len(one))) % n, one)
    return x / rms(x)


def knock(pitch, half, crack):
    t = np.arange(int(0.05 * RATE)) / RATE
    return np.sin(2 * np.pi * pitch * t) * 0.5 ** (t / half) + crack * random.standard_normal(len(t)) * 0.5 ** (t / 0.0025)


def pebble():
    t = np.arange(int(0.012 * RATE)) / RATE
    return np.sin(2 * np.pi * random.uniform(900, 4800) * t) * 0.5 ** (t / random.uniform(0.0008, 0.003)) * random.random() ** 2


def make():
    save("drift", rubber(2.6, 980), -13.5)
    save("tyre_slip", rubber(1.7, 1180), -18)
    n = int(1.6 * RATE)
    rattle = hits(1.6, 25, lambda: knock(random.uniform(190, 240), 0.008, .6) + 1.1 * knock(random.uniform(520, 760), 0.008, 0), .04, .12)
    save("ground_kerb", np.tanh(0.8 * (rattle + 0.25 * band(n, 1500, 700))), -17)
    grass = 0.9 * band(n, 190, 110) * rough(n, 14, .5) + 0.55 * band(n, 700, 380) * rough(n, 22, .4) + 0.5 * band(n, 3600, 1800) * rough(n, 30, .6)
    save("ground_grass", np.tanh(0.5 * grass), -18)
    stones = hits(1.6, 420, pebble, 1, 0)
    save("ground_sand", np.tanh(0.5 * (stones + 0.8 * band(n, 240, 120) * rough(n, 18, .5) + 0.6 * band(n, 1900, 1100) * rough(n, 40, .5))), -18)
    crunch = band(n, 850, 420) * rough(n, 33, .8) + 0.7 * band(n, 210, 110) * rough(n, 16, .4) + 0.3 * band(n, 2700, 900) * rough(n, 55, .9)
    save("ground_snow", np.tanh(0.5 * crunch), -18)
    save("ground_stone", np.tanh(0.5 * (band(n, 330, 160) * rough(n, 26, .7) + 0.5 * band(n, 1300, 700) * rough(n, 60, .5))), -18)
