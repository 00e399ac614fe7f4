"""A piece of music that goes round: whatever rings on behind its last bar is heard in the first, so it loops without a seam.

Rhythms are written in sixteenths, four to a beat: "X..x..o." is loud, rest, rest, normal …. Tunes are written "E5.3 -.1 G5.4":
note, dot, sixteenths. Chords are written "Em7 C G/B D", one a bar."""
import numpy as np
from scipy.fft import next_fast_len

from kit import RATE, only, random, rms, shape_round

STRENGTH = {"X": 1.0, "x": 0.78, "o": 0.45}
SCALE = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
KINDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11), "m9": (0, 3, 7, 10, 14), "maj9": (0, 4, 7, 11, 14),
         "sus": (0, 5, 7), "add9": (0, 4, 7, 14), "9": (0, 4, 7, 10, 14), "5": (0, 7), "7b9": (0, 4, 7, 10, 13)}


def split(name):
    """Letter with its sign, and the rest."""
    signed = 2 if len(name) > 1 and name[1] in "#b" else 1
    return SCALE[name[0]] + {"#": 1, "b": -1}.get(name[1:signed], 0), name[signed:]


def key_of(note):
    tone, octave = split(note)
    return tone + 12 * (int(octave) + 1)


def tune(text):
    """(sixteenth, length, key) of each note."""
    at, notes = 0, []
    for word in text.split():
        note, length = word.rsplit(".", 1)
        if note != "-":
            notes.append((at, int(length), key_of(note)))
        at += int(length)
    return notes


class Chord:
    def __init__(self, name):
        upper, _, low = name.partition("/")
        self.root, kind = split(upper)
        self.steps = KINDS[kind]
        self.low = split(low)[0] if low else self.root

    def keys(self, around, count=4):
        """Its notes, as near to a key as they get: hands move little from chord to chord."""
        keys = sorted((self.root + step) % 12 for step in self.steps)
        return sorted(min((k + 12 * o for o in range(11)), key=lambda key: abs(key - around - i * 1.5)) for i, k in enumerate(keys))[:count]

    def bass(self, lowest=28):
        return lowest + (self.low - lowest) % 12


class Song:
    def __init__(self, tempo, bars, swing=0.0):
        # A hair faster or slower, so that filters over the whole piece are quick to work out.
        self.length = next_fast_len(round(bars * 240 / tempo * RATE), real=True)
        self.step = self.length / bars / 16
        self.tempo, self.bars, self.swing = 15 * RATE / self.step, bars, swing
        self.parts = {}
        self.kicks = []
        self.made = {}

    def place(self, at):
        late = self.swing * self.step if int(at) % 2 else 0
        return int(at * self.step + late)

    def lay(self, part, at, sound, loud=1.0):
        """Puts a sound at a sixteenth of the piece."""
        x = self.parts.setdefault(part, np.zeros((self.length, 2)))
        start = self.place(at) % self.length
        rest = sound * loud
        while len(rest):
            now = min(len(rest), self.length - start)
            x[start:start + now] += rest[:now]
            rest, start = rest[now:], 0

    def note(self, part, instrument, at, length, key, strength=0.8):
        """Length in sixteenths. A note that was played before is played from memory, a little louder or softer."""
        which = instrument, key, round(length, 2), round(strength * 4)
        if which not in self.made:
            self.made[which] = instrument(key, length * self.step / RATE, round(strength * 4) / 4)
        self.lay(part, at, self.made[which], strength * random.uniform(0.93, 1.05))

    def beat(self, part, drum, bar, pattern):
        """A bar of one drum, or several bars."""
        for step, sign in enumerate(pattern):
            if sign not in STRENGTH:
                continue
            takes = self.made.setdefault((drum, sign), [drum(STRENGTH[sign]) for _ in range(4)])
            at = bar * 16 + step
            self.lay(part, at, takes[random.integers(4)], random.uniform(0.9, 1.05))
            if part == "kick":
                self.kicks.append(at)

    # ---- What a mixing desk does, all of it round the loop

    def echo(self, x, steps=3, again=0.4, width=0.7):
        """Left and right in turn, duller each time."""
        f = np.fft.rfftfreq(self.length, 1 / RATE)
        once = again / (1 + (250 / np.maximum(f, 1)) ** 2) / (1 + (f / 4500) ** 2) * np.exp(-2j * np.pi * f * round(steps * self.step) / RATE)
        turns = [sum(once ** turn * (1 if turn % 2 == side else 1 - width) for turn in range(1, 6)) for side in range(2)]
        return x + np.stack([np.fft.irfft(np.fft.rfft(x[:, side]) * turns[side], self.length) for side in range(2)], 1)

    def hall(self, x, seconds=1.8, wet=0.25):
        t = np.arange(int(seconds * 1.5 * RATE)) / RATE
        tail = np.stack([only(random.standard_normal(len(t)), 300, 6500) for _ in range(2)], 1) * (10 ** (-3 * t / seconds) * np.minimum(t / 0.015, 1))[:, None]
        tail = np.pad(tail / np.sqrt((tail ** 2).sum(0)), ((0, self.length - len(tail)), (0, 0)))
        return x + wet * np.fft.irfft(np.fft.rfft(x, axis=0) * np.fft.rfft(tail, axis=0), self.length, axis=0)

    def pump(self, depth, seconds=0.2):
        """Everything gives way to the kick."""
        gain, dip = np.ones(self.length), 1 - depth * (1 - np.linspace(0, 1, int(seconds * RATE)) ** 1.4)
        for kick in self.kicks:
            at = (self.place(kick) + np.arange(len(dip))) % self.length
            gain[at] = np.minimum(gain[at], dip)
        return gain[:, None]

    def rise(self, part, bar, bars, loud=1.0):
        """Noise that climbs into a bar."""
        n = int(bars * 16 * self.step)
        t = np.linspace(0, 1, n)[:, None]
        x = sum(np.stack([only(random.standard_normal(n), low, low * 2) for _ in range(2)], 1) * np.clip(1 - abs(t * 4 - i), 0, 1) for i, low in enumerate((400, 900, 1900, 3800, 6000)))
        self.lay(part, (bar - bars) * 16, x * t ** 2 * loud)

    def mix(self, levels, pump=0.5, steady=("kick", "drums")):
        """levels: decibels of each part, as loud as it is while it plays."""
        total, gap = np.zeros((self.length, 2)), self.pump(pump)
        for part, loud in levels.items():
            x = self.parts[part]
            heard = x[np.abs(x).max(1) > 0.02 * np.abs(x).max()]
            x = x * 10 ** (loud / 20) / rms(heard)
            total += x if part in steady else x * gap
        return master(total)


def shape_round_both(x, gain):
    return np.stack([shape_round(x[:, i], gain) for i in range(2)], 1)


# Loudness of each octave in a good modern mix, in decibels.
BALANCE = ((31, -11), (63, -1), (125, -1.5), (250, -2), (500, -2.5), (1000, -3), (2000, -4.5), (4000, -7), (8000, -11), (16000, -19))


def master(x):
    """Brings each octave nearer to where it stands in good mixes, then holds the whole together."""
    pitches = np.fft.rfftfreq(len(x), 1 / RATE)
    power = (np.abs(np.fft.rfft(x, axis=0)) ** 2).sum(1)
    middles, wanted = np.array(BALANCE).T
    found = np.array([10 * np.log10(power[(pitches > m / 1.41) & (pitches < m * 1.41)].sum() + 1e-9) for m in middles])
    off = wanted - found
    off = np.clip(off - np.median(off), -7, 7) * 0.75
    curve = lambda f: 10 ** (np.interp(np.log2(np.maximum(f, 20)), np.log2(middles), off) / 20) / (1 + (28 / np.maximum(f, 1)) ** 6)
    x = shape_round_both(x, curve)
    # Quiet parts come half the way up: a race is loud, and nobody hears a whisper in it.
    power = shape_round((x ** 2).mean(1), lambda f: np.exp(-(f / 0.5) ** 2))
    x *= (np.maximum(power, power.mean() / 100) / power.mean())[:, None] ** -0.25
    x /= rms(x) * 5.2
    return np.tanh(1.15 * x) / 1.15
