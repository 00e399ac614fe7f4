"""Everything that is heard for a moment. What repeats often has several takes, NAME-2 and NAME-3: the game uses them in turn."""
import numpy as np

import engine
from kit import RATE, above, add, below, closed, decay, fade, from_quietest, hall, noise, only, random, save, saw, slide, times, tone

TAKES = ("", "-2", "-3")


# ---- Materials ------------------------------------------------------------------------------------------------------

def glass(pitch, seconds=0.5, soft=0.004):
    """The game's own instrument: a struck glass bar. Buttons, prizes and boxes all speak with it."""
    bar = sum(a * tone(pitch * p, seconds) * decay(seconds, seconds / h) for p, a, h in ((1, 1, 6), (2, .22, 9), (2.76, .3, 14), (5.4, .16, 24), (8.9, .06, 40)))
    felt = only(noise(0.02), 900, 5000) * decay(0.02, 0.003) * 0.5
    return add((0, bar * np.minimum(times(seconds) / soft, 1)), (0, felt))


def notes(steps, gap, root, seconds=0.5):
    """Half tones above a root, one after another."""
    return add(*((i * gap, glass(root * 2 ** (step / 12), seconds)) for i, step in enumerate(steps)))


def boom(seconds, deep, tight=9):
    """What is felt in the chest, audible on small speakers too."""
    low = tone(slide(deep * 3, deep, seconds, 0.3)) * decay(seconds, seconds / tight)
    return low + 0.35 * np.tanh(4 * low) * decay(seconds, seconds / tight / 2)


def bits(seconds, count, low, high, ring=0.012):
    """Small parts that fly and fall: many at first, then here and there."""
    def one():
        pitch, last = random.uniform(low, high), random.uniform(0.3, 1) * ring
        t = times(last * 8)
        return (np.sin(2 * np.pi * pitch * t) + 0.5 * np.sin(2 * np.pi * pitch * 1.71 * t) + 0.4 * random.standard_normal(len(t)) * 0.5 ** (t / 0.002)) * 0.5 ** (t / last)
    return add((0, np.zeros(int(seconds * RATE))), *((random.random() ** 2.2 * seconds * 0.85, one() * random.random() ** 1.5) for _ in range(count)))


def crunch(seconds, blows):
    """Sheet metal that folds: blows that follow each other ever more weakly."""
    x = np.zeros(int(seconds * RATE))
    for moment in np.sort(random.random(blows) ** 1.6) * seconds * 0.5:
        blow = only(noise(0.07), random.uniform(300, 900), random.uniform(2200, 5500)) * decay(0.07, random.uniform(0.004, 0.014))
        start = int(moment * RATE)
        x[start:start + len(blow)] += blow[:len(x) - start] * (1 - moment / seconds) ** 2 * random.uniform(0.5, 1)
    return x


def explosion(seconds=1.7, deep=45):
    blast = only(noise(seconds), 120, 1400) * decay(seconds, seconds / 10) * 2.4
    crack = above(noise(seconds), 1200) * decay(seconds, 0.02) * 1.4
    rumble = below(noise(seconds), 260) * decay(seconds, seconds / 4) * 2 * (1 + 0.5 * np.sin(2 * np.pi * 11 * times(seconds)))
    x = add((0, np.tanh(1.5 * (0.65 * boom(seconds, deep) + 1.2 * blast + crack + 0.6 * rumble))), (0.12, 0.5 * bits(seconds - 0.12, 46, 500, 3800)))
    return hall(fade(x, 0.0005, 0.4), 1.2, 0.3)


def whoosh(seconds, low, high, peak=0.35):
    """Air that rushes past: noise whose colour opens and closes."""
    t = np.linspace(0, 1, int(seconds * RATE))
    shape = np.where(t < peak, (t / peak) ** 2, ((1 - t) / (1 - peak)) ** 1.5)
    x, bands = noise(seconds), np.geomspace(low, high, 7)
    colour = np.interp(shape, (0, 1), (0, len(bands) - 2))
    return shape * sum(only(x, a, b) * np.clip(1.4 - abs(colour - i), 0, 1) for i, (a, b) in enumerate(zip(bands, bands[1:])))


def buzz(seconds, pitch, rate):
    """Crackling electricity."""
    on = (random.random(int(seconds * rate) + 1) > 0.35).repeat(int(RATE / rate) + 1)[:int(seconds * RATE)]
    return (below(saw(2 * np.pi * pitch * times(seconds)), 2600) * 0.5 + only(noise(seconds), 1800, 7000) * 0.5) * on


def voices(pitches, seconds, vowel=((650, 120, 1), (1080, 160, .6), (2600, 260, .25))):
    """A choir that sings ah: three singers a note, none quite in tune."""
    t, total = times(seconds), np.zeros(int(seconds * RATE))
    for i, pitch in enumerate(np.repeat(pitches, 3)):
        total += tone(pitch * random.uniform(0.994, 1.006) * (1 + 0.006 * np.sin(2 * np.pi * random.uniform(4.6, 5.8) * t + i)), wave=saw)
    return sum(a * only(total, middle - width, middle + width, 1) for middle, width, a in vowel) + 0.1 * below(total, 500)


# ---- Families -------------------------------------------------------------------------------------------------------

def interface():
    tap = add((0, tone(slide(620, 410, 0.05)) * decay(0.05, 0.009)), (0, only(noise(0.03), 1800, 6000) * decay(0.03, 0.0025) * 0.7), (0.012, glass(1568, 0.1) * 0.35))
    save("button", fade(tap, 0.0005), -26)
    for take in TAKES:
        key = only(noise(0.05), 1500, 5500) * decay(0.05, 0.004) + 0.5 * tone(random.uniform(280, 380), 0.05) * decay(0.05, 0.006)
        save(f"typewriter{take}", fade(key, 0.0005), -29)
    for number in (3, 2, 1):
        save(f"countdown_{number}", lamp(587.33, 0.4), -19)
    prize = add((0, notes((0, 4, 7, 12, 16, 19), 0.065, 523.25, 1.1)), (0.39, 0.5 * notes((24, 28, 31), 0.04, 523.25, 0.9)), (0.36, 0.12 * voices((523.25, 659.26, 783.99), 0.9) * decay(0.9, 0.3)))
    save("award", hall(fade(prize, out=0.1), 1.2, 0.3), -19)
    moments = np.cumsum(np.geomspace(0.045, 0.28, 24))
    ticks = add(*((m, fade(glass(1174.66 if i % 4 else 1567.98, 0.07, 0.001))) for i, m in enumerate(moments)), (moments[-1], glass(1567.98, 0.5)))
    save("lottery", ticks, -22)


def signals():
    """What the race itself says."""
    save("boost_ready", fade(add((0, notes((0, 7, 12, 19), 0.035, 1174.66, 0.35)), (0, 0.25 * whoosh(0.4, 2000, 9000, 0.4)))), -21)
    save("lap", hall(add((0, lamp(783.99, 0.5)), (0.11, lamp(1174.66, 0.6))), 0.5, 0.1), -20)
    save("last_lap", hall(add(*((i * 0.13, lamp(p, 0.45)) for i, p in enumerate((783.99, 783.99, 1174.66, 1567.98)))), 0.6, 0.15), -19)
    cheer = add(*((random.random() * 0.5, voices(random.uniform(260, 620, 2), 1.9) * np.hanning(int(1.9 * RATE)) ** 0.7) for _ in range(14)))
    crowd = cheer / np.abs(cheer).max() + 0.12 * only(noise(len(cheer) / RATE), 700, 4200)[:len(cheer)] * np.hanning(len(cheer))
    save("finish", hall(add((0, 0.5 * lamp(587.33, 0.9)), (0, 0.5 * lamp(880, 0.9)), (0, 0.4 * boom(0.6, 50)), (0.05, crowd)), 1.4, 0.3), -23)    # a fanfare sounds with it


def lamp(pitch, seconds):
    """A start lamp goes on: a firm tone with a knock."""
    body = sum(a * tone(pitch * p, seconds) for p, a in ((0.5, .5), (1, 1), (2, .45), (3, .25), (4, .1))) * decay(seconds, seconds / 5)
    return hall(fade(add((0, body), (0, only(noise(0.05), 400, 3000) * decay(0.05, 0.006))), 0.001, 0.06), 0.5, 0.2)


def items():
    save("item_pick", hall(notes((0, 7, 12), 0.05, 880, 0.45), 0.5, 0.15), -20)
    drop = add((0, boom(0.22, 90, 7)), (0, only(noise(0.1), 400, 3000) * decay(0.1, 0.012)), (0.07, 0.45 * glass(783.99, 0.3)))
    save("box_put", fade(drop, 0.0005), -21)
    launch = add((0, whoosh(1.2, 300, 6000, 0.1) * 1.6), (0, boom(0.4, 80)), (0, only(noise(1.2), 180, 900) * decay(1.2, 0.25) * 1.5), (0.02, 0.25 * tone(slide(420, 1500, 1.1, 0.6), wave=saw) * decay(1.1, 0.2)))
    save("rocket_launch", fade(np.tanh(launch), 0.001, 0.2), -18)
    save("rocket_explode", explosion(), -16)
    save("mine_explode", explosion(1.4, 62), -16)
    armed = add((0, only(noise(0.08), 300, 2500) * decay(0.08, 0.012) * 2), (0, 0.8 * boom(0.12, 140, 6)), (0.14, 0.6 * glass(1318.5, 0.12)), (0.26, 0.6 * glass(1318.5, 0.2)))
    save("mine_set", fade(armed, 0.0005), -21)
    t = times(1.4)
    hum = sum(tone(slide(p, p * 1.5, 1.4, 0.4), wave=saw) for p in (146.8, 220, 293.7, 440.9)) * (1 + 0.4 * np.sin(2 * np.pi * 9 * t))
    dome = below(hum, 1900) + 0.8 * whoosh(1.4, 500, 5000, 0.3)
    save("shield", hall(fade(add((0, dome * np.minimum(t / 0.2, 1)), (0.1, 0.7 * notes((0, 7, 12, 19), 0.05, 880, 0.6))), out=0.5), 0.9), -20)
    beat = 0.5 + 0.5 * np.sin(2 * np.pi * 7 * times(2.2))
    ship = below(tone(slide(70, 95, 2.2), wave=saw) + 0.6 * tone(slide(105, 141, 2.2), wave=saw), 700) * beat + whoosh(2.2, 200, 1500, 0.5)
    blades = only(noise(2.2), 350, 1900) * (0.2 + beat ** 3) * 2.2 + 0.35 * tone(slide(420, 560, 2.2), wave=saw) * beat
    save("airship", fade(0.5 * ship + below(blades, 2400), 0.15, 0.5), -19)
    ray = below(tone(slide(1800, 120, 0.9, 0.7), wave=saw), 3000) * 0.4 + buzz(0.9, 90, 60) * decay(0.9, 0.3)
    save("airship_hit", hall(fade(add((0, ray), (0, boom(0.5, 55))), out=0.2), 0.7), -18)
    frost = add((0, 0.5 * bits(1.1, 70, 1800, 6200, 0.05)), (0, above(noise(0.9), 4500) * decay(0.9, 0.12) * 0.5), (0, 0.5 * whoosh(0.9, 300, 2500, 0.2)), (0.05, 0.4 * notes((0, 3, 7, 10), 0.06, 1046.5, 0.7)))
    save("freeze", hall(fade(frost, out=0.2), 1.0, 0.4), -20)
    crack = add((0, crunch(0.7, 14)), (0, 0.5 * bits(0.7, 40, 1400, 5600, 0.02)), (0, 0.5 * boom(0.2, 130)))
    save("ice", hall(fade(crack), 0.6), -19)
    save("angel", hall(fade(voices((392, 493.9, 587.3, 784), 1.9), 0.25, 0.8), 1.6, 0.5), -20)
    bars = add(*((i * 0.07, sum(a * tone(p * (1 + 0.06 * i), 0.7) * decay(0.7, h) for p, a, h in ((210, 1, .09), (547, .7, .12), (1130, .5, .1), (1890, .3, .06)))) for i in range(4)))
    save("confine", hall(fade(add((0, bars), (0, 0.5 * buzz(1.0, 110, 45) * decay(1.0, 0.3))), out=0.2), 0.6), -19)
    save("confine_hit", hall(fade(add((0, buzz(0.7, 150, 80) * decay(0.7, 0.2)), (0, below(tone(slide(700, 90, 0.7), wave=saw), 2200) * decay(0.7, 0.15)), (0, boom(0.4, 60)))), 0.6), -18)


def hits():
    """First the blow, then the weight of two cars, then what bends, then what falls off."""
    for take in TAKES:
        panels = random.uniform(150, 200) * np.array((1, 1.62, 2.41, 3.87, 5.3)) * random.uniform(0.95, 1.05, 5)
        ring = sum(a * tone(p, 0.5) * decay(0.5, h) for p, a, h in zip(panels, (1, .8, .7, .5, .35), (.05, .045, .04, .03, .022)))
        blow = above(noise(0.03), 700) * decay(0.03, 0.0025)
        x = add((0, blow * 1.5), (0, 0.7 * boom(0.4, random.uniform(56, 70), 8)), (0.002, 0.9 * ring), (0.004, 1.5 * crunch(0.5, 16)), (0.1, 0.4 * bits(0.55, 26, 900, 5200)))
        save(f"crash{take}", hall(fade(np.tanh(1.3 * x), 0.0003, 0.15), 0.35, 0.15), -16.5)
    for take in TAKES:
        springs = sum(tone(slide(p * 1.2, p, 0.4)) * decay(0.4, h) * a for p, h, a in ((random.uniform(300, 360), .03, 1), (610, .026, .8), (1140, .018, .5)))
        slap = only(noise(0.4), 350, 2200) * decay(0.4, 0.03) * 2.4
        chirp = only(noise(0.3), 1300, 3400) * decay(0.3, 0.045) * 0.7
        again = random.uniform(0.1, 0.15)
        save(f"landing{take}", fade(np.tanh(add((0, 0.75 * boom(0.4, 55)), (0, springs), (0, slap), (0.03, chirp), (again, (springs + slap) * 0.4), (0.02, 0.3 * bits(0.35, 12, 500, 2400)))), 0.0003), -16.5)


def nitro():
    """A valve, a bang, then a jet for as long as the push lasts."""
    for take in TAKES[:2]:
        seconds = 2.6
        t = times(seconds)
        held = np.minimum(t / 0.07, 1) * np.where(t < 1.4, 1, np.exp(-(t - 1.4) * 2.6))
        flutter = 1 + 0.35 * below(noise(seconds), 45) * 12
        jet = sum(a * only(noise(seconds), low, high) for a, low, high in ((3.2, 70, 190), (1.8, 240, 620), (1.1, 900, 2100), (.6, 2800, 7000)))
        turbine = sum(a * tone(slide(p, p * 2.1, seconds, 0.35) * (1 + 0.004 * np.sin(2 * np.pi * 6 * t))) for p, a in ((410, .3), (615, .2), (1230, .12)))
        bang = add((0, only(noise(0.05), 2500, 9000) * decay(0.05, 0.01)), (0.03, 1.5 * boom(0.6, 48)), (0.03, only(noise(0.5), 150, 2500) * decay(0.5, 0.06) * 2.2))
        x = add((0, bang), (0.03, held * (jet * flutter * 0.7 + turbine * 0.35)))
        save(f"nitro{take}", fade(np.tanh(x), 0.0005, 0.4), -17)
    save("nitro_wind", fade(whoosh(2.8, 300, 5000, 0.3), 0.1, 0.6), -22)


def start():
    starter = add(*((i * 0.085, only(noise(0.07), 200, 1400) * decay(0.07, 0.02)) for i in range(7)))
    revs = np.concatenate([slide(700, 6800, 0.8, 1.4), slide(6800, 2600, 0.7), slide(2600, 7600, 1.1, 1.3)])
    save("car_start", fade(add((0, starter), (0.5, engine.running(revs) * np.linspace(0.7, 1, len(revs)))), out=0.5), -18)
    # On the grid everybody plays with the throttle. Twice round, so that the second can join its own start.
    t = np.linspace(0, 2 * np.pi, int(3.6 * RATE), endpoint=False)
    blips = 1900 + 2600 * np.maximum(np.sin(2 * t), 0) ** 1.5 + 1300 * np.maximum(np.sin(3 * t + 2), 0) ** 2
    blips *= round(blips.sum() / RATE / 120) * 120 * RATE / blips.sum()
    save("motor", from_quietest(closed(engine.running(np.tile(blips, 2)), len(t))), -20)


def passing():
    """What one drives by closely: the air between is pressed, then torn."""
    for take in TAKES:
        press = below(noise(0.6), 220) * np.hanning(int(0.6 * RATE)) ** 3 * 3
        save(f"pass{take}", fade(whoosh(0.6, 260, random.uniform(3600, 5200), 0.42) + press, 0.01, 0.1), -19)


def make():
    interface()
    signals()
    items()
    hits()
    nitro()
    start()
    passing()
