"""The two pieces of music and the jingles: notes written here, played by a free sound font, mixed here.

A piece is played twice in a row and the second time is kept: the last echoes then run into the first bar, and it loops
without a seam."""
import struct
import subprocess
import tempfile
from pathlib import Path

import numpy as np

from kit import RATE, above, below, loudness, noise, only, rms, save, tone
import wave

FONT = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3"
TICKS = 480
DRUMS = 9
KICK, SNARE, CLAP, HAT, OPEN_HAT, CRASH, RIDE, SHAKER = 36, 38, 39, 42, 46, 49, 51, 70
TOMS = (50, 48, 47, 45, 43, 41)


class Part:
    """One player: an instrument of the sound font, how loud it stands in the mix (dB), and its notes."""

    def __init__(self, program, loud, lowest=30, side=0.0, ducks=True):
        self.program, self.loud, self.lowest, self.side, self.ducks = program, loud, lowest, side, ducks
        self.notes = []  # (beat, length in beats, key, strength)

    def play(self, beat, length, *keys, strength=90):
        self.notes += [(beat, length, key, strength) for key in keys]


def number(n):
    data = [n & 127]
    while n > 127:
        n >>= 7
        data.insert(0, n & 127 | 128)
    return bytes(data)


def midi(part, tempo, beats, rounds):
    channel = DRUMS if part.program is None else 0
    events = [(0, 0, bytes((0xC0 | channel, part.program or 0))), (0, 0, bytes((0xB0 | channel, 91, 35)))]
    for turn in range(rounds):
        for beat, length, key, strength in part.notes:
            start = round((beat + turn * beats) * TICKS)
            events.append((start, 2, bytes((0x90 | channel, key, int(np.clip(strength, 1, 127))))))
            events.append((start + max(round(length * TICKS) - 2, 1), 1, bytes((0x80 | channel, key, 0))))
    events.sort(key=lambda e: e[:2])
    track, now = b"\0\xff\x51\x03" + int(6e7 / tempo).to_bytes(3, "big"), 0
    for time, _, message in events:
        track += number(time - now) + message
        now = time
    track += number(max(0, beats * rounds * TICKS - now)) + b"\xff\x2f\0"
    return b"MThd" + struct.pack(">IHHH", 6, 0, 1, TICKS) + b"MTrk" + struct.pack(">I", len(track)) + track


def perform(part, tempo, beats, loop):
    with tempfile.TemporaryDirectory() as folder:
        score, sound = Path(folder, "part.mid"), Path(folder, "part.wav")
        score.write_bytes(midi(part, tempo, beats, 2 if loop else 1))
        subprocess.run(["fluidsynth", "-ni", "-g", "0.6", "-r", str(RATE), "-F", str(sound), FONT, str(score)], check=True, capture_output=True)
        with wave.open(str(sound)) as file:
            x = np.frombuffer(file.readframes(file.getnframes()), "<i2").reshape(-1, 2) / 32768
    length = round(beats * 60 / tempo * RATE)
    return x[length:2 * length] if loop else x


def mix(parts, tempo, beats, loop=True, pump=0.0, kicks=()):
    """Each part at its loudness; all but the drums give way to the kick."""
    played = [perform(part, tempo, beats, loop) for part in parts]
    length = min(map(len, played)) if loop else max(map(len, played))
    quiet = np.ones(length)
    drum = np.zeros(length)
    shape = np.arange(int(0.32 * RATE)) / RATE
    thump = np.sin(2 * np.pi * (48 * shape + 3.1 * (1 - np.exp(-shape / 0.03)))) * np.exp(-shape / 0.11)
    for kick in kicks:
        at = (int(kick * 60 / tempo * RATE) + np.arange(len(shape))) % length
        drum[at] += thump
        quiet[at] = np.minimum(quiet[at], 1 - pump * np.exp(-shape * 14))
    total = np.repeat(drum[:, None] * 0.2, 2, axis=1)
    for part, x in zip(parts, played):
        x = np.pad(x, ((0, length - len(x)), (0, 0)))
        x = above(np.vstack((x, x)), part.lowest)[length:] if loop else above(x, part.lowest)
        heard = x[abs(x).max(1) > 1e-3]
        x = x / max(rms(heard), 1e-4) * 10 ** (part.loud / 20) * (1 - part.side, 1 + part.side)
        total += x * quiet[:, None] if part.ducks else x
    return total


def riser(beats, tempo):
    """Rising noise that leads into the next part."""
    seconds = beats * 60 / tempo
    x = only(noise(seconds), 900, 9000)
    return x * np.linspace(0, 1, len(x)) ** 3


# ---- Race: E minor, 150 beats a minute, 64 bars ------------------------------------------------------------------

MINOR, MAJOR = (0, 3, 7), (0, 4, 7)
Em, C, G, D, Am, Bm, B, F = (40, MINOR), (36, MAJOR), (43, MAJOR), (38, MAJOR), (45, MINOR), (47, MINOR), (47, MAJOR), (41, MAJOR)

HOOK = ((0, .75, 76), (.75, .75, 79), (1.5, .5, 78), (2, 1, 74), (3, .5, 76), (3.5, .5, 71), (4, .75, 72), (4.75, .75, 76), (5.5, .5, 79),
        (6, 1.5, 78), (7.5, .5, 76), (8, .75, 74), (8.75, .75, 79), (9.5, .5, 83), (10, 1, 81), (11, .5, 79), (11.5, .5, 78),
        (12, 1, 74), (13, .5, 78), (13.5, .5, 81), (14, 1.75, 78))
ANSWER = ((0, 1.5, 83), (1.5, .5, 81), (2, .5, 79), (2.5, .5, 78), (3, 1, 79), (4, 1.5, 76), (5.5, .5, 79), (6, 2, 84), (8, 1.5, 83), (9.5, .5, 81),
          (10, .5, 79), (10.5, .5, 81), (11, 1, 83), (12, .5, 81), (12.5, .5, 78), (13, .5, 74), (13.5, .5, 78), (14, 2, 81))

#        bars of chords                 lead    drums   brass  arpeggio guitar
RACE = (((Em, C, G, D) * 2,             None,   "full", False, False,   True),
        ((Em, C, G, D) * 2,             HOOK,   "full", False, True,    True),
        ((Am, C, Em, D, Am, C, Bm, B),  ANSWER, "full", True,  True,    True),
        ((Em, C, G, D) * 2,             HOOK,   "full", True,  True,    True),
        ((C, C, D, D, Em, Em, G, G),    None,   "half", False, True,    False),
        ((C, D, Em, Em, C, D, B, B),    None,   "rise", False, True,    True),
        ((Em, C, G, D) * 2,             HOOK,   "full", True,  True,    True),
        ((Am, C, Em, D, Am, F, Bm, B),  ANSWER, "full", True,  True,    True))


def race():
    drums = Part(None, -15, ducks=False)
    bass = Part(38, -19.5)
    guitar, second = Part(30, -22.5, 140, -0.5), Part(29, -22.5, 140, 0.5)
    arpeggio = Part(81, -26, 300, 0.25)
    lead, double = Part(80, -21, 300), Part(62, -24, 300, -0.2)
    brass = Part(61, -24, 250, 0.2)
    pad = Part(50, -25, 200)
    kicks = []
    for section, (chords, tune, beat, horns, runs, riff) in enumerate(RACE):
        for bar, (root, kind) in enumerate(chords):
            now = (section * 8 + bar) * 4
            for step in range(16):
                if beat != "half" or step % 4 == 0:
                    bass.play(now + step / 4, 0.2, root - 12 + (12 if step % 4 == 2 else 0), strength=112 if step % 4 == 0 else 88)
                if runs:
                    key = root + 24 + (*kind, 12)[step * 3 % 4] + (12 if step % 8 > 5 else 0)
                    arpeggio.play(now + step / 4, 0.22, key, strength=78 if step % 4 == 0 else 60)
            if riff:
                for at, length in ((0, .7), (.75, .7), (1.5, .45), (2, .45), (2.75, .2), (3, .9)):
                    for player in (guitar, second):
                        player.play(now + at, length, root, root + 7, root + 12, strength=92 if at else 108)
            if horns:
                for at in (0, 1.5) if bar % 2 == 0 else (0, 1.5, 3, 3.5):
                    brass.play(now + at, 0.3, *(root + 24 + k for k in kind), strength=92)
            if beat != "full":
                pad.play(now, 4, *(root + 12 + k for k in kind), strength=80)
            kicks += [now + k for k in drum_bar(drums, now, bar, beat)]
        if tune:
            for half in (0, 16):
                octave = 12 if section == 6 and half else 0
                for at, length, key in tune:
                    lead.play(section * 32 + half + at, length * 0.95, key + octave, strength=100)
                    double.play(section * 32 + half + at, length * 0.95, key - 12, strength=86)
    beats = len(RACE) * 32
    parts = (drums, bass, guitar, second, arpeggio, lead, double, brass, pad)
    x = mix(parts, 150, beats, pump=0.55, kicks=kicks)
    for section in (4, 6):  # noise leads into the break and out of the rise
        sweep = riser(8, 150)
        end = round(section * 32 * 60 / 150 * RATE)
        x[end - len(sweep):end] += sweep[:, None] * 0.05
    save("race_music", x, -16, quality=2)


def drum_bar(drums, now, bar, beat):
    """Writes one bar and returns where its kicks are."""
    if bar == 0:
        drums.play(now, 1, CRASH, strength=112)
    if beat == "half":
        drums.play(now + 2, 0.1, SNARE, CLAP, strength=112)
        for step in range(8):
            drums.play(now + step / 2, 0.1, RIDE, strength=70 if step % 2 else 84)
        return (0, 2.75)
    if beat == "rise":
        hits = (4, 4, 4, 4, 8, 8, 16, 16)[bar]
        for step in range(hits):
            drums.play(now + step * 4 / hits, 0.1, SNARE, strength=58 + bar * 6 + step * 16 / hits)
        return (0, 1, 2, 3) if bar < 7 else ()
    drums.play(now + 1, 0.1, SNARE, CLAP, strength=116)
    drums.play(now + 3, 0.1, SNARE, CLAP, strength=120)
    for step in range(16):
        accent = step % 4 == 2
        drums.play(now + step / 4, 0.1, OPEN_HAT if accent else HAT, strength=78 if accent else 66 - 14 * (step % 2))
    if bar % 4 == 3:
        for step, tom in enumerate((*TOMS, TOMS[-1], TOMS[-1])):
            drums.play(now + 2 + step / 4, 0.1, tom, strength=88 + 4 * step)
    return (0, 1, 2, 2.75, 3)


# ---- Lobby: D minor ninths, 108 beats a minute, 48 bars, easy going ------------------------------------------------

Dm9, G13, Cmaj9, Am9, Bbmaj9, A7 = (38, (0, 3, 7, 10, 14)), (43, (0, 4, 10, 14, 21)), (36, (0, 4, 7, 11, 14)), (45, (0, 3, 7, 10, 14)), (46, (0, 4, 7, 11, 14)), (45, (0, 4, 10, 13))
EASY = ((0, 1, 69), (1.5, .5, 72), (2, 1.5, 74), (4, .5, 76), (4.5, 1, 74), (6, 1.5, 71), (8, .75, 67), (8.75, .75, 71), (9.5, 1, 74), (11, .5, 76), (11.5, 2.5, 72))
HIGH = ((0, .5, 77), (.5, 1, 76), (2, .5, 74), (2.5, 1, 72), (4, 1.5, 74), (6, 1, 71), (7, 1, 74), (8, 2, 76), (10.5, .5, 79), (11, 1, 76), (12, 3, 72))

LOBBY = (((Dm9, G13, Cmaj9, Am9) * 2,                            None, False),
         ((Dm9, G13, Cmaj9, Am9) * 2,                            EASY, True),
         ((Bbmaj9, Cmaj9, Dm9, Am9, Bbmaj9, Cmaj9, Dm9, A7),     HIGH, True),
         ((Dm9, G13, Cmaj9, Am9) * 2,                            EASY, True),
         ((Bbmaj9, Bbmaj9, Am9, Am9, Bbmaj9, Bbmaj9, G13, A7),   None, False),
         ((Dm9, G13, Cmaj9, Am9, Dm9, G13, Cmaj9, A7),           HIGH, True))


def lobby():
    drums = Part(None, -21, ducks=False)
    bass = Part(39, -20)
    keys = Part(4, -20.5, 150, -0.15)
    pad = Part(89, -25, 200)
    pluck = Part(11, -27, 300, 0.35)
    lead = Part(81, -25, 300, 0.1)
    kicks = []
    for section, (chords, tune, groove) in enumerate(LOBBY):
        for bar, (root, kind) in enumerate(chords):
            now = (section * 8 + bar) * 4
            for at, length, step in ((0, .9, 0), (1.5, .4, 0), (2, .7, 7), (2.75, .2, 12), (3.5, .4, 10)):
                bass.play(now + at, length, root - 12 + step if root - 12 + step < 48 else root - 24 + step, strength=100 if at == 0 else 84)
            voicing = [root + 12 + k for k in kind[1:]]
            for at, length in ((0, 1.2), (1.5, .4), (2.5, 1.3)):
                keys.play(now + at, length, *voicing, strength=82 if at else 92)
            pad.play(now, 4, *voicing[:3], strength=70)
            for step in range(8):
                pluck.play(now + step / 2 + (0.04 if step % 2 else 0), 0.3, root + 24 + kind[(step * 2 + bar) % len(kind)], strength=74 - 14 * (step % 2))
            for step in range(16):
                drums.play(now + step / 4 + (0.03 if step % 2 else 0), 0.1, SHAKER if not groove else HAT, strength=62 - 20 * (step % 2))
            if groove:
                drums.play(now + 1, 0.1, CLAP, strength=88)
                drums.play(now + 3, 0.1, CLAP, SNARE, strength=84)
                drums.play(now + 2.5, 0.1, OPEN_HAT, strength=60)
            kicks += [now + k for k in ((0, 1.75, 2.5) if groove else (0, 2.5))]
        if tune:
            for half in (0, 16):
                for at, length, key in tune:
                    lead.play(section * 32 + half + at, length * 0.95, key, strength=88)
    x = mix((drums, bass, keys, pad, pluck, lead), 108, len(LOBBY) * 32, pump=0.35, kicks=kicks)
    save("lobby_music", x, -19, quality=2)


# ---- Jingles ------------------------------------------------------------------------------------------------------

def jingle(name, chords, tempo, kicks):
    """Brass, strings and drums play a few chords: (beat, length, keys)."""
    brass, strings, drums = Part(61, -18, 100), Part(48, -22, 150), Part(None, -20)
    for beat, length, keys in chords:
        brass.play(beat, length, *keys, strength=108)
        strings.play(beat, length, *(k + 12 for k in keys), strength=96)
        drums.play(beat, 0.2, CRASH if length > 1 else SNARE, strength=100)
    beats = int(max(b + l for b, l, _ in chords)) + 1
    x = mix((brass, strings, drums), tempo, beats, loop=False, kicks=kicks)
    end = round((beats + 2) * 60 / tempo * RATE)
    x = x[:end] * np.minimum(np.linspace(4, 0, min(end, len(x))), 1)[:, None]
    save(name, x, -17)


def make():
    race()
    lobby()
    jingle("win", ((0, .4, (55, 59, 62)), (.5, .2, (55, 59, 62)), (.75, .2, (55, 59, 62)), (1, .7, (57, 60, 64)), (2, .7, (59, 62, 66)), (3, 3, (55, 62, 67, 71))), 132, (0, 1, 2, 3))
    jingle("fail", ((0, .8, (52, 55, 59)), (1, .8, (50, 54, 57)), (2, .8, (48, 52, 55)), (3, 3, (47, 52, 54, 59))), 104, (0, 3))
