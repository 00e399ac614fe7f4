"""Engines with characters of their own, each recorded at four revs. Combustion is one burst for each cylinder's firing, coloured by pipe and intake."""
from dataclasses import dataclass

import numpy as np

from kit import RATE, fade, only, noise, decay, random, rms, save, shape_round, tone, slide, below, add

REVS = (1200, 3000, 5200, 7800)


@dataclass
class Engine:
    cylinders: int
    banks: tuple        # strength of each firing in turn: two banks that blow into pipes of their own burble
    uneven: float       # how unlike the cylinders are
    growl: float        # what lies below 150 Hz
    hiss: float         # intake and exhaust above 3 kHz
    pipe: tuple         # resonances: (hertz, width, strength)
    tilt: float = 1.0   # above 1: brighter


FOUR = Engine(4, (1, .92, 1, .88), .10, .55, .16, ((210, 90, .7), (540, 170, 1.0), (1250, 330, 1.0), (2900, 800, .6)), 1.15)
EIGHT = Engine(8, (1, .55, 1, 1, .5, 1, .55, .55), .13, .62, .15, ((95, 45, .7), (240, 90, .8), (560, 170, 1.1), (1300, 400, .9)), .95)
TWELVE = Engine(12, (1, .86, .95) * 4, .06, .5, .20, ((180, 80, .5), (620, 200, .7), (1650, 420, 1.1), (3300, 900, .8)), 1.25)


def burst(revs):
    t = np.arange(int(0.03 * RATE)) / RATE
    thump = np.exp(-t * (240 + revs * 0.10)) * np.sin(2 * np.pi * (90 + revs * 0.055) * t)
    return thump + 0.35 * np.exp(-t * 900) * random.standard_normal(len(t))


def voice(engine, x, revs):
    """Pipe and intake, applied all round so that a loop still joins."""
    firing = revs / 120 * engine.cylinders

    def gain(pitch):
        g = 0.25 + 0.9 / (1 + ((pitch - firing) / (firing * 0.35)) ** 2) + sum(a / (1 + ((pitch - c) / w) ** 2) for c, w, a in engine.pipe)
        g *= np.clip(pitch / firing, 0.4, 6) ** engine.tilt
        return g / ((1 + (pitch / (3500 + revs * 0.5)) ** 4) ** 0.5 * (1 + (38 / np.maximum(pitch, 1)) ** 4))

    def low(pitch): return (pitch > 35) * np.exp(-((pitch - 95) / 42) ** 2)
    body = shape_round(x, gain)
    rumble = shape_round(x, low)
    body = body / rms(body) + engine.growl * rumble / max(rms(rumble), 1e-9)
    beat = np.abs(shape_round(x, lambda f: 1 / (1 + (f / (firing * 1.5)) ** 2)))
    air = shape_round(random.standard_normal(len(x)), lambda f: np.exp(-((f - 5200) / 2100) ** 2)) * (0.35 + beat / beat.mean())
    body = np.tanh(body * 0.5) + engine.hiss * air / rms(air)
    return body - body.mean()


def steady(engine, revs, seconds=1.3):
    """A loop of whole crank cycles. No two cylinders are quite alike; that is what makes it a motor and not an organ."""
    cycles = max(1, round(seconds * revs / 120))
    length = int(round(cycles * 120 / revs * RATE))
    count = engine.cylinders
    strength = np.array(engine.banks) * (1 + engine.uneven * random.standard_normal(count))
    late = 0.006 * random.standard_normal(count)
    x = np.zeros(length)
    for firing in range(cycles * count):
        cylinder = firing % count
        start = int((firing + late[cylinder] * count) / (cycles * count) * length)
        sound = burst(revs) * strength[cylinder] * (1 + 0.07 * random.standard_normal())
        np.add.at(x, (start + np.arange(len(sound))) % length, sound)
    return voice(engine, x, revs)


def running(revs, engine=EIGHT):
    """An engine that follows a curve of revs, one value a sample."""
    x = np.zeros(len(revs) + RATE)
    fired = np.floor(np.cumsum(revs) / RATE / 120 * engine.cylinders)
    strength = np.array(engine.banks) * (1 + engine.uneven * random.standard_normal(engine.cylinders))
    for number, start in enumerate(np.flatnonzero(np.diff(fired))):
        sound = burst(revs[start]) * strength[number % engine.cylinders]
        x[start:start + len(sound)] += sound
    return voice(engine, x[:len(revs)], float(np.mean(revs)))


def electric(revs, seconds=1.3):
    """No bursts: teeth that sing, a current that whistles, and the air that cools them."""
    turns = revs / 60
    length = int(round(max(1, round(seconds * turns)) / turns * RATE))
    t = np.arange(length) / RATE

    def sing(order, strength, shiver=0.0):
        cycles = round(order * turns * length / RATE)
        return strength * np.sin(2 * np.pi * cycles * t / t[-1] * (length - 1) / length + shiver * np.sin(2 * np.pi * 3 * np.arange(length) / length))

    whine = sing(9, 1, .5) + sing(18, .5, .8) + sing(27.4, .38, 1.2) + sing(13.2, .35, .7) + sing(3, .5) + sing(41, .16, 2)
    whine *= 1 + 0.25 * np.sin(2 * np.pi * round(turns * length / RATE / 4) * np.arange(length) / length)
    hum = shape_round(random.standard_normal(length), lambda f: np.exp(-((f - 110) / 45) ** 2))
    air = shape_round(random.standard_normal(length), lambda f: np.exp(-((f - 4200) / 2200) ** 2) + .5 * np.exp(-((f - 900) / 500) ** 2))
    return np.tanh(0.6 * whine / rms(whine)) + 0.35 * hum / rms(hum) + 0.22 * air / rms(air)


def pops(moments, deep):
    """Unburnt fuel that goes off in the exhaust."""
    one = lambda: fade((tone(slide(deep * 2.4, deep, 0.09)) * decay(0.09, 0.016) + 2.6 * only(noise(0.09), 500, 3800) * decay(0.09, 0.012)) * (0.6 + 0.4 * random.random()))
    return np.tanh(1.6 * add(*((moment, one()) for moment in moments)))


def make():
    for name, engine in (("four", FOUR), ("eight", EIGHT), ("twelve", TWELVE)):
        for revs in REVS: save(f"engine_{name}_{revs}", steady(engine, revs), -20)
    for revs in REVS: save(f"engine_electric_{revs}", electric(revs), -22)
    blow = only(noise(0.32), 2600, 9000) * decay(0.32, 0.05)
    save("shift_pop", fade(add((0, pops((0, 0.05), 95)), (0.02, blow * 0.35))), -19)
    save("nitro_pop", fade(add((0, pops((0, 0.07, 0.12, 0.23, 0.41), 80)), (0, below(noise(0.6), 500) * decay(0.6, 0.09)))), -17)
