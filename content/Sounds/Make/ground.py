"""What wheels tell: rubber that slides, kerbs that rattle, grass, sand and snow. Nearly all are loops, recorded at 30 m/s."""
import numpy as np

import effects
from kit import RATE, add, fade, from_quietest, random, rms, save, shape_round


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


def squeal(length, pitch, seed):
    """Rubber that sticks and lets go, a thousand times a second: a voice with overtones that trembles, climbs and breaks."""
    turns = np.arange(length) / length * 2 * np.pi
    shiver = shape_round(random.standard_normal(length), lambda f: np.exp(-(f / 38) ** 2))
    climb = np.sin(2 * turns + seed) + 0.6 * np.sin(3 * turns + 2 * seed) + 0.4 * np.sin(7 * turns + 3 * seed)
    phase = np.cumsum(pitch * (1 + 0.05 * climb + 0.022 * shiver / rms(shiver)) / RATE)
    phase *= round(phase[-1]) / phase[-1] * 2 * np.pi
    tones = sum(a * np.sin(n * phase + n * seed) for n, a in enumerate((1, .75, .3, .42, .2, .12, .08), 1))
    breaks = np.clip(0.75 + 0.45 * np.sin(5 * turns + seed * 1.7) + 0.3 * np.sin(11 * turns + seed), 0.12, 1)
    return tones * breaks * rough(length, 62, .35)


def rubber(seconds, pitch):
    """Two tyres that slide, each in its own voice, and what they rub off."""
    n = int(seconds * RATE)
    voices = squeal(n, pitch, 1) + 0.8 * squeal(n, pitch * 1.19, 2.6) + 0.4 * squeal(n, pitch * 0.77, 4.4)
    scrub = band(n, 1900, 800) * rough(n, 70, .5) + 0.5 * band(n, 520, 240) * rough(n, 33, .5)
    x = voices / rms(voices) + 0.42 * scrub
    return np.tanh(0.55 * shape_round(x, lambda f: (1 + 1.2 * np.exp(-((f - 2300) / 500) ** 2)) / (1 + (f / 5200) ** 4)))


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


def swish():
    """Stalks that whip under the car."""
    t = np.arange(int(0.06 * RATE)) / RATE
    return random.standard_normal(len(t)) * np.sin(np.pi * t / t[-1]) ** 2 * (0.4 + 0.6 * np.sin(2 * np.pi * 900 * t))


def pebble():
    t = np.arange(int(0.012 * RATE)) / RATE
    return np.sin(2 * np.pi * random.uniform(900, 4800) * t) * 0.5 ** (t / random.uniform(0.0008, 0.003)) * random.random() ** 2


def around(length, parts):
    """Sounds at moments (seconds) of a loop; what is still heard at its end goes on at its start."""
    x = np.zeros(length)
    for start, one in parts:
        np.add.at(x, (int(start * RATE) + np.arange(len(one))) % length, one)
    return x


def crowd(seconds):
    """People in a stand: talk in which nobody is understood, hands, cheers, a whistle."""
    n = int(seconds * RATE)
    talk = sum(a * band(n, p, w) * rough(n, beat, .5) for p, w, beat, a in ((330, 140, 4, .7), (640, 260, 5, 1), (1150, 380, 5, .8), (2300, 600, 6, .35)))
    when = lambda count: random.random(count) * seconds
    clap = lambda: random.standard_normal(900) * 0.5 ** (np.arange(900) / 90)
    hands = shape_round(around(n, [(t, clap() * random.random()) for t in when(int(70 * seconds))]), lambda f: np.exp(-(np.log2(np.maximum(f, 1) / 1500) / 0.9) ** 2))
    shouts = around(n, [(t, fade(effects.voices(random.uniform(230, 560, 2), 1.3) * np.hanning(int(1.3 * RATE)), 0.01) * random.uniform(0.3, 1)) for t in when(int(1.8 * seconds))])
    whistle = lambda: fade(np.sin(2 * np.pi * np.cumsum(2100 + 500 * np.sin(np.linspace(0, np.pi, int(0.4 * RATE)))) / RATE) * np.hanning(int(0.4 * RATE)))
    whistles = around(n, [(t, whistle()) for t in when(2)])
    return talk / rms(talk) + 0.5 * hands / rms(hands) + 0.9 * shouts / rms(shouts) + 0.12 * whistles / rms(whistles)


def make():
    save("drift", rubber(3.1, 840), -18)
    skid = lambda seconds, pitch: fade(rubber(seconds, pitch) * np.sin(np.pi * np.linspace(0, 1, int(seconds * RATE)) ** 0.4) ** 0.6, 0.02, 0.3)
    save("skid", skid(2.4, 860), -18)
    save("go", add((0, effects.lamp(1174.66, 1.2)), (0, skid(1.9, 760))), -17)
    n = int(2.3 * RATE)
    roar = band(n, 260, 130) * rough(n, 24, .5) + 0.6 * band(n, 900, 420) * rough(n, 48, .6) + 0.3 * band(n, 3300, 1300) * rough(n, 80, .5)
    save("drift_deep", np.tanh(0.5 * roar), -20)
    n = int(1.7 * RATE)
    steel = sum(a * band(n, p, w, .015, p) for p, w, a in ((640, 30, .6), (1130, 40, 1), (1870, 70, .8), (2950, 120, .7), (4300, 300, .5)))
    stones = hits(1.7, 160, pebble, 1, 0)
    save("scrape", np.tanh(0.4 * (steel * rough(n, 47, .8) + 0.8 * band(n, 330, 180) * rough(n, 29, .6) + 0.7 * stones)), -18)
    n = int(3.4 * RATE)
    air = lambda: (band(n, 480, 330) + 0.5 * band(n, 1500, 800) * rough(n, 6, .25) + 0.25 * band(n, 4200, 1800) + 0.8 * band(n, 130, 70)) * rough(n, 1.2, .18)
    save("wind", np.tanh(0.35 * np.stack((air(), air()), 1)), -17)    # past either ear its own
    n = int(1.6 * RATE)
    rattle = hits(1.6, 25, lambda: knock(random.uniform(190, 240), 0.008, .6) + 1.1 * knock(random.uniform(520, 760), 0.008, 0), .04, .12)
    save("ground_kerb", np.tanh(0.8 * (rattle + 0.25 * band(n, 1500, 700))), -17)
    n = int(2.4 * RATE)
    tufts = hits(2.4, 34, lambda: random.random() ** 2 * swish(), .5, .3)
    grass = 0.9 * band(n, 190, 110) * rough(n, 14, .5) + 0.4 * band(n, 700, 380) * rough(n, 22, .4) + 0.7 * tufts
    save("ground_grass", np.tanh(0.5 * grass), -18)
    stones = hits(2.4, 420, pebble, 1, 0)
    save("ground_sand", np.tanh(0.5 * (stones + 0.8 * band(n, 240, 120) * rough(n, 18, .5) + 0.45 * band(n, 1900, 1100) * rough(n, 40, .5))), -18)
    crunch = band(n, 850, 420) * rough(n, 33, .8) + 0.7 * band(n, 210, 110) * rough(n, 16, .4) + 0.3 * band(n, 2700, 900) * rough(n, 55, .9)
    save("ground_snow", from_quietest(np.tanh(0.5 * crunch)), -18)
    save("ground_stone", from_quietest(np.tanh(0.5 * (band(n, 330, 160) * rough(n, 26, .7) + 0.5 * band(n, 1300, 700) * rough(n, 60, .5)))), -18)
    save("crowd", from_quietest(np.tanh(0.4 * crowd(6.5))), -20)
