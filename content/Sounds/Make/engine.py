"""Engines with characters of their own, each recorded at four revs: pulling, and coasting with the throttle shut.

Every firing of every cylinder is one burst of gas. It runs through that cylinder's own bit of pipe, then all share the
exhaust. No two cylinders are quite alike and no two firings either: that makes it a motor and not an organ.
"""
from dataclasses import dataclass

import numpy as np

from kit import RATE, above, add, below, decay, fade, noise, only, random, rms, save, shape_round, slide, tone

REVS = (1200, 3000, 5200, 7800)
SECONDS = 2
EXACT = 13          # turns of the camshaft that fill whole samples at each of the REVS: loops that run side by side stay in step
SOUND_SPEED = 500   # metres a second in hot gas


@dataclass
class Engine:
    banks: tuple        # how loud each firing in turn is heard: two banks with pipes of their own burble
    runners: float      # metres by which the cylinders' own pipes differ
    pipe: float         # metres of exhaust
    ring: float         # how long the exhaust rings, 0 to 1
    body: tuple         # resonances: (hertz, width in octaves, decibels)
    full: float         # hertz up to which it is equally strong
    lope: float         # decibels that single cylinders stay below the beat of all
    drive: float        # how hard it is pushed: grit
    roar: float         # air that is drawn in
    growl: float        # what is felt rather than heard
    whistle: float = 0  # the turbo
    swing: np.ndarray = None    # how its lowest tones swing: its first recording says it


FOUR = Engine((1, .7, .95, .6), .5, 1.9, .5, ((210, .6, 3), (560, .45, 5), (1250, .45, 6), (2700, .5, 5)), 1500, 13, 1.5, .30, .3, .05)
EIGHT = Engine((1, .35, .95, .8, .3, 1, .4, .85), .8, 2.7, .6, ((95, .7, 4), (250, .5, 4), (640, .5, 6), (1600, .5, 4)), 900, 7, 1.9, .24, .4)
TWELVE = Engine((1, .62, .9, .72, .97, .55) * 2, .35, 1.3, .45, ((240, .6, 2), (750, .5, 4), (1700, .45, 7), (3300, .5, 6)), 2300, 15, 1.3, .26, .25)


def burst(revs, pulls):
    """Gas that breaks out of a valve: a sharp front, then a rush. A shut throttle leaves little to break out."""
    front, rush = (0.00007, 0.0011) if pulls else (0.0003, 0.0016)
    t = np.arange(int(rush * 8 * RATE)) / RATE
    gas = (1 - np.exp(-t / front)) * np.exp(-t / rush * (revs / 3000) ** 0.4)
    return gas * (1 + 0.25 * random.standard_normal(len(t)))


def hum(engine, revs, cycles, length, pulls):
    """All firings of the loop, through their pipes."""
    count = len(engine.banks)
    pitches = np.fft.rfftfreq(length, 1 / RATE)
    late = 0.06 * random.standard_normal(count)
    longer = engine.runners * random.random(count)
    total = np.zeros(len(pitches), complex)
    for cylinder, loud in enumerate(engine.banks):
        x = np.zeros(length)
        for cycle in range(cycles):
            # A shut throttle burns badly: some firings hardly happen.
            strength = loud * (1 + 0.08 * random.standard_normal() if pulls else random.uniform(0.25, 1.1))
            start = (cycle + (cylinder + late[cylinder] + 0.008 * random.standard_normal()) / count) / cycles * length
            gas = burst(revs, pulls) * strength
            np.add.at(x, (int(start) + np.arange(len(gas))) % length, gas)
        total += np.fft.rfft(x) * (1 + 0.6 * delay(pitches, 0.3 + longer[cylinder]))
    back = engine.ring / (1 + (pitches / 1800) ** 2) ** 0.5 * delay(pitches, engine.pipe)
    return np.fft.irfft(total / (1 + back), length)


def delay(pitches, metres):
    """There and back through a pipe."""
    return np.exp(-2j * np.pi * pitches * metres * 2 / SOUND_SPEED)


def coloured(x, engine, revs, pulls):
    """Gives an engine its voice: whatever the firings left of each part of the spectrum is brought to the loudness it should have."""
    pitches = np.maximum(np.fft.rfftfreq(len(x), 1 / RATE), 1)
    spectrum = np.fft.rfft(x)
    power = np.concatenate(((0,), np.cumsum(np.abs(spectrum) ** 2)))
    half = 2 ** 0.4
    reach = lambda f: np.interp(f / RATE * len(x), np.arange(len(power)), power)
    found = np.sqrt((reach(pitches * half) - reach(pitches / half)) / pitches + 1e-12)

    octaves = np.log2(pitches)
    firing = revs / 120 * len(engine.banks)
    full = engine.full * (0.75 + revs / 8000) * (1 if pulls else 0.55)
    level = sum(db * np.exp(-((octaves - np.log2(at)) / width) ** 2) for at, width, db in engine.body)
    level = level + 4 * np.exp(-((octaves - np.log2(firing)) / 0.7) ** 2) - np.clip(12 * (np.log2(firing * 0.9) - octaves), 0, engine.lope)
    level = level - 7.5 * np.log2(np.maximum(pitches / full, 1)) - 12 * np.log2(np.maximum(80 / pitches, 1)) - 12 * np.log2(np.maximum(pitches / 7000, 1))
    return np.fft.irfft(spectrum / found * 10 ** (level / 20) / np.sqrt(pitches), len(x))


def steady(engine, revs, pulls=True):
    """A loop of whole turns of the camshaft."""
    cycles = round(SECONDS * revs / 120 / EXACT) * EXACT
    length = round(cycles * 120 / revs * RATE)
    raw = hum(engine, revs, cycles, length, pulls)
    x = coloured(raw, engine, revs, pulls)
    x = np.tanh(engine.drive * (0.5 if pulls else 0.3) * x / rms(x))
    x /= rms(x)
    low = shape_round(raw, lambda f: np.exp(-(np.log2(np.maximum(f, 1) / 75) / 0.6) ** 2))
    x += engine.growl * low / rms(low)

    beat = np.abs(shape_round(raw, lambda f: f < revs / 60 * len(engine.banks)))
    air = shape_round(random.standard_normal(length), lambda f: np.exp(-(np.log2(np.maximum(f, 1) / 900) / 0.8) ** 2) + .35 * np.exp(-(np.log2(np.maximum(f, 1) / 4800) / 0.7) ** 2))
    air *= 0.3 + beat / beat.mean()
    x += engine.roar * (1 if pulls else 0.4) * air / rms(air)
    if engine.whistle and pulls:
        turns = np.arange(length) / length
        wobble = 2.2 * np.sin(2 * np.pi * 3 * turns) + 1.4 * np.sin(2 * np.pi * 7 * turns)
        x += engine.whistle * revs / 3000 * np.sin(2 * np.pi * round(revs / 60 * 31.4 * length / RATE) * turns + wobble)
    return in_step(x - x.mean(), cycles, engine)


def in_step(x, cycles, engine):
    """The game blends recordings, and tones that swing against each other would vanish: the lowest swing in all as in the first."""
    spectrum = np.fft.rfft(x)
    tones = spectrum[cycles:cycles * (4 * len(engine.banks) + 1):cycles]
    if engine.swing is None: engine.swing = tones / np.abs(tones)
    tones[:] = np.abs(tones) * engine.swing
    return np.fft.irfft(spectrum, len(x))


def running(revs, engine=EIGHT):
    """An engine that follows a curve of revs, one value a sample."""
    x = np.zeros(len(revs) + RATE)
    fired = np.floor(np.cumsum(revs) / RATE / 120 * len(engine.banks))
    for number, start in enumerate(np.flatnonzero(np.diff(fired))):
        gas = burst(revs[start], True) * engine.banks[number % len(engine.banks)] * (1 + 0.1 * random.standard_normal())
        x[start:start + len(gas)] += gas
    x = coloured(x, engine, float(np.mean(revs)), True)[:len(revs)]
    return np.tanh(engine.drive * 0.5 * x / rms(x))


def electric(revs, pulls=True):
    """No bursts: teeth that sing, a current that whistles, and the air that cools them."""
    turns = revs / 60
    length = round(round(SECONDS * turns, -1) / turns * RATE)   # in ten turns all its tones come round, and stay in step
    t = np.arange(length) / length

    def sing(order, strength, shiver=0.0):
        """Each tone wavers at its own pace."""
        return strength * np.sin(2 * np.pi * round(order * turns * length / RATE) * t + shiver * np.sin(2 * np.pi * (2 + order % 5 // 1) * t + order))

    teeth = sing(9, 1, .9) + sing(18, .55, 1.4) + sing(27, .3, 2) + sing(13.2, .4, 1.2) + sing(4.5, .6, .5) + sing(6, .35, .7)
    current = sing(41, .2, 3) + sing(43, .16, 3) + sing(57.3, .08, 4)
    load = 1 + 0.3 * np.sin(2 * np.pi * round(turns * length / RATE / 4) * t) + 0.2 * shape_round(random.standard_normal(length), lambda f: f < 25) * 6
    whine = np.tanh(0.7 * teeth * load) + current * (1.4 if pulls else 0.4)
    hums = shape_round(random.standard_normal(length), lambda f: np.exp(-((f - 110) / 45) ** 2))
    air = shape_round(random.standard_normal(length), lambda f: np.exp(-((f - 4200) / 2200) ** 2) + .7 * np.exp(-((f - 800) / 500) ** 2))
    return whine / rms(whine) * (1 if pulls else 0.6) + 0.45 * hums / rms(hums) + 0.3 * air / rms(air)


def pops(moments, deep):
    """Unburnt fuel that goes off in the exhaust."""
    def one():
        high = deep * random.uniform(0.85, 1.2)
        thump = tone(slide(high * 2.6, high, 0.14)) * decay(0.14, 0.022)
        crack = only(noise(0.14), high * 5, 4200) * decay(0.14, 0.011) * 2.4 + above(noise(0.14), 2500) * decay(0.14, 0.003)
        return fade((thump + crack) * random.uniform(0.6, 1), 0.0005)
    return np.tanh(1.6 * add(*((moment, one()) for moment in moments)))


def turbo():
    """The valve that lets the pressure go, fluttering."""
    t = np.arange(int(0.42 * RATE)) / RATE
    air = only(noise(0.42), 1700, 6500) * decay(0.42, 0.07) * (1 + 0.8 * np.sin(2 * np.pi * (34 * t - 22 * t * t)))
    return air * np.minimum(t / 0.02, 1) + 0.2 * tone(slide(3600, 1500, 0.42)) * decay(0.42, 0.05)


def make():
    for name, engine in (("four", FOUR), ("eight", EIGHT), ("twelve", TWELVE)):
        for revs in REVS:
            save(f"engine_{name}_{revs}", steady(engine, revs), -20)
            save(f"engine_{name}_coast_{revs}", steady(engine, revs, pulls=False), -22)
    for revs in REVS:
        save(f"engine_electric_{revs}", electric(revs), -22)
        save(f"engine_electric_coast_{revs}", electric(revs, pulls=False), -24)
    for take in ("", "-2", "-3"):
        near = lambda: random.uniform(0.04, 0.07)
        save(f"shift_four{take}", fade(add((0, pops((0,), 140) * 0.6), (0.02, turbo()))), -21)
        save(f"shift_eight{take}", fade(pops((0, near(), 2.4 * near()), 80)), -19)
        save(f"shift_twelve{take}", fade(pops((0, near() * 0.6), 170)), -20)
        rest = np.cumsum(random.uniform(0.035, 0.14, 5))
        save(f"nitro_pop{take}", fade(add((0, pops((0, *rest), 85)), (0, below(noise(0.6), 500) * decay(0.6, 0.09)))), -18)
