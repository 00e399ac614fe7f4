"""Everything that is heard for a moment."""
import numpy as np

import engine
from kit import (RATE, above, add, below, decay, fade, hall, noise, only, random, save, saw, slide, times, tone)


def bell(pitch, seconds=0.6, partials=((1, 1), (2.76, 0.5), (5.4, 0.25))):
    return sum(a * tone(pitch * p, seconds) * decay(seconds, seconds / (5 * p ** 0.5)) for p, a in partials)


def explosion(seconds=1.6, depth=70):
    thump = tone(slide(depth * 2.2, depth * 0.5, seconds)) * decay(seconds, seconds / 9)
    body = below(noise(seconds), 900) * decay(seconds, seconds / 8) * 2.5
    crack = above(noise(seconds), 1500) * decay(seconds, 0.03)
    rubble = only(noise(seconds), 500, 4000) * decay(seconds, seconds / 5) * (random.random(int(seconds * RATE)) > 0.985) * 3
    return hall(fade(np.tanh(1.4 * (thump + body + 0.5 * crack + rubble)), out=0.3), 1.0)


def whoosh(seconds, low, high, peak=0.35):
    """Air that rushes past: noise whose colour opens and closes."""
    t = np.linspace(0, 1, int(seconds * RATE))
    shape = np.where(t < peak, (t / peak) ** 2, ((1 - t) / (1 - peak)) ** 1.5)
    x, bands = noise(seconds), np.geomspace(low, high, 7)
    colour = np.interp(shape, (0, 1), (0, len(bands) - 2))
    return shape * sum(only(x, a, b) * np.clip(1.4 - abs(colour - i), 0, 1) for i, (a, b) in enumerate(zip(bands, bands[1:])))


def notes(pitches, step, seconds=0.5, sound=bell):
    return add(*((i * step, sound(p, seconds)) for i, p in enumerate(pitches)))


def chord(root, steps, octave=1):
    return [root * octave * 2 ** (s / 12) for s in steps]


def buzz(seconds, pitch, rate):
    """Crackling electricity."""
    on = (random.random(int(seconds * rate) + 1) > 0.35).repeat(int(RATE / rate) + 1)[:int(seconds * RATE)]
    return (saw(2 * np.pi * pitch * times(seconds)) * 0.4 + above(noise(seconds), 2500) * 0.6) * on


def interface():
    click = add((0, tone(slide(900, 1500, 0.045)) * decay(0.045, 0.012)), (0.03, tone(2100, 0.06) * decay(0.06, 0.012) * 0.6))
    save("button", fade(click), -24)
    key = only(noise(0.05), 1800, 6000) * decay(0.05, 0.005) + 0.5 * tone(320, 0.05) * decay(0.05, 0.006)
    save("typewriter", fade(key), -28)
    tick = lambda pitch: fade((tone(pitch, 0.35) + 0.4 * tone(pitch * 2, 0.35) + 0.2 * tone(pitch * 3, 0.35)) * decay(0.35, 0.07))
    for number in (1, 2, 3):
        save(f"countdown_{number}", hall(tick(587), 0.4, 0.15), -19)
    save("award", hall(notes(chord(523.25, (0, 4, 7, 12, 16, 19)), 0.07, 0.9), 1.0), -19)
    moments = np.cumsum(np.geomspace(0.045, 0.28, 24))
    ticks = add(*((m, fade(bell(1500 if i % 4 else 2000, 0.06))) for i, m in enumerate(moments)))
    save("lottery", ticks, -22)


def items():
    save("item_pick", hall(notes(chord(880, (0, 7, 12)), 0.055, 0.4), 0.5, 0.15), -20)
    save("box_put", fade(add((0, tone(slide(260, 90, 0.2)) * decay(0.2, 0.04)), (0.08, bell(700, 0.25) * 0.3))), -21)
    launch = whoosh(1.1, 300, 6000, 0.12) * 2 + below(noise(1.1), 500) * decay(1.1, 0.25)
    save("rocket_launch", fade(launch, out=0.2), -18)
    save("rocket_explode", explosion(), -16)
    save("mine_explode", explosion(1.4, 95), -16)
    armed = add((0, only(noise(0.08), 300, 2500) * decay(0.08, 0.015) * 2), (0.12, bell(1400, 0.12)), (0.26, bell(1400, 0.2)))
    save("mine_set", fade(armed), -21)
    t = times(1.3)
    hum = sum(tone(slide(p, p * 1.5, 1.3, 0.4)) for p in (220, 277, 330)) * (1 + 0.4 * np.sin(2 * np.pi * 9 * t))
    save("shield", hall(fade(hum * np.minimum(t / 0.25, 1), out=0.5), 0.8), -20)
    beat = 0.5 + 0.5 * np.sin(2 * np.pi * 7 * times(2.2))
    ship = below(tone(slide(70, 95, 2.2), wave=saw) + 0.6 * tone(slide(105, 141, 2.2), wave=saw), 700) * beat + whoosh(2.2, 200, 1500, 0.5)
    blades = only(noise(2.2), 350, 1900) * (0.2 + beat ** 3) * 2.2 + 0.35 * tone(slide(420, 560, 2.2), wave=saw) * beat
    ship = 0.5 * ship + below(blades, 2400)
    save("airship", fade(ship, 0.15, 0.5), -19)
    drop = tone(slide(1800, 120, 0.9, 0.7)) * 0.5 + buzz(0.9, 90, 60) * decay(0.9, 0.3)
    save("airship_hit", hall(fade(drop, out=0.2), 0.7), -18)
    shards = add(*((random.random() * 0.5, bell(random.uniform(1800, 5200), 0.4) * random.random()) for _ in range(26)))
    save("freeze", hall(fade(shards + 0.6 * above(noise(len(shards) / RATE), 5000)[:len(shards)] * decay(len(shards) / RATE, 0.15)[:len(shards)]), 1.0, 0.4), -20)
    crack = add(*((random.random() ** 2 * 0.35, only(noise(0.06), 1200, 8000) * decay(0.06, 0.006)) for _ in range(18)))
    save("ice", hall(crack, 0.6), -19)
    choir = sum(tone(p * (1 + 0.004 * np.sin(2 * np.pi * 5.2 * times(1.8) + i))) for i, p in enumerate(chord(392, (0, 4, 7, 12, 16))))
    save("angel", hall(fade(choir, 0.25, 0.8), 1.6, 0.5), -20)
    cage = buzz(1.0, 110, 45) * decay(1.0, 0.4) + bell(180, 1.0, ((1, 1), (1.5, 0.7), (2.3, 0.5)))
    save("confine", hall(fade(cage, out=0.2), 0.6), -19)
    save("confine_hit", hall(fade(buzz(0.7, 150, 80) * decay(0.7, 0.2) + tone(slide(700, 90, 0.7)) * decay(0.7, 0.2)), 0.6), -18)


def cars():
    metal = sum(tone(p, 0.9) * decay(0.9, h) * a for p, h, a in ((180, 0.05, 1), (437, 0.06, 0.6), (911, 0.04, 0.4), (1630, 0.03, 0.3)))
    crash = metal + below(noise(0.9), 2200) * decay(0.9, 0.04) * 2 + only(noise(0.9), 2500, 7000) * decay(0.9, 0.07) * 0.5
    save("crash", hall(fade(np.tanh(crash)), 0.5, 0.2), -16)
    thud = tone(slide(130, 48, 0.45)) * decay(0.45, 0.06) + below(noise(0.45), 700) * decay(0.45, 0.03)
    springs = sum(tone(slide(p * 1.15, p, 0.4)) * decay(0.4, h) * a for p, h, a in ((330, 0.035, 1), (610, 0.03, 0.8), (1140, 0.02, 0.5)))
    slap = only(noise(0.4), 350, 2200) * decay(0.4, 0.035) * 2.6
    chirp = only(noise(0.3), 1300, 3400) * decay(0.3, 0.05) * 0.7
    save("landing", fade(np.tanh(add((0, thud * 0.8), (0, springs), (0, slap), (0.03, chirp), (0.11, (springs + slap) * 0.45)))), -16)
    ignition = add((0, explosion(0.5, 60)[:RATE // 2] * 0.6), (0.02, whoosh(2.4, 250, 7000, 0.1) * 2.2), (0, below(noise(2.4), 260) * decay(2.4, 0.7) * 1.5))
    whine = tone(slide(700, 2600, 2.0, 0.5)) * decay(2.0, 0.5) * 0.12
    save("nitro", fade(add((0, ignition), (0, whine)), out=0.5), -17)
    save("nitro_wind", fade(whoosh(2.8, 400, 5000, 0.4), 0.1, 0.6), -21)
    starter = add(*((i * 0.085, only(noise(0.07), 200, 1400) * decay(0.07, 0.02)) for i in range(7)))
    revs = np.concatenate([np.linspace(700, 6800, int(0.8 * RATE)), slide(6800, 2600, 0.7), np.linspace(2600, 7600, int(1.1 * RATE))])
    save("car_start", fade(add((0, starter), (0.5, engine.running(revs) * np.linspace(0.7, 1, len(revs)))), out=0.5), -18)
    t = np.linspace(0, 2 * np.pi, int(2.4 * RATE), endpoint=False)
    blips = 2600 + 1900 * np.maximum(np.sin(2 * t), 0) ** 2
    blips *= round(blips.sum() / RATE / 120) * 120 * RATE / blips.sum()
    save("motor", engine.running(np.tile(blips, 2))[len(t):], -20)


def make():
    interface()
    items()
    cars()
