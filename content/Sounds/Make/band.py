"""Players of real instruments: their notes go to a free sound font and come back as sound."""
import struct
import subprocess
import tempfile
import wave
from pathlib import Path

import numpy as np

from kit import RATE, random
from song import shape_round_both

FONT = "/usr/share/sounds/sf3/MuseScore_General_Lite.sf3"
TICKS = 480     # a beat
DRUMS = 9
PIANO, EPIANO, VIBES, GUITAR, MUTED, STRINGS, BRASS = 0, 4, 11, 27, 28, 48, 61


class Player:
    def __init__(self, song, program):
        self.song, self.program, self.notes = song, program, []

    def play(self, at, length, key, strength=0.8):
        """In sixteenths. Nobody plays quite on time, or twice alike."""
        self.notes.append((max(at + random.normal(0, 0.03), 0), length, key, int(np.clip(strength * 118 + random.normal(0, 4), 1, 127))))

    def perform(self, loop=True):
        """The piece is played twice and the second time is kept: the last notes then ring into the first bar."""
        with tempfile.TemporaryDirectory() as folder:
            score, sound = Path(folder, "part.mid"), Path(folder, "part.wav")
            score.write_bytes(self.midi(2 if loop else 1))
            subprocess.run(["fluidsynth", "-ni", "-g", "0.6", "-R", "0", "-C", "0", "-r", str(RATE), "-F", str(sound), FONT, str(score)], check=True, capture_output=True)
            with wave.open(str(sound)) as file:
                x = np.frombuffer(file.readframes(file.getnframes()), "<i2").reshape(-1, 2) / 32768
        length = self.song.length
        x = x[length:] if loop else x
        return np.pad(x, ((0, max(0, length - len(x))), (0, 0)))[:length]

    def midi(self, rounds):
        channel = DRUMS if self.program is None else 0
        events = [(0, 0, bytes((0xC0 | channel, self.program or 0)))]
        for turn in range(rounds):
            for at, length, key, strength in self.notes:
                start = round((at + turn * self.song.bars * 16) * TICKS / 4)
                events.append((start, 2, bytes((0x90 | channel, key, strength))))
                events.append((start + max(round(length * TICKS / 4) - 2, 1), 1, bytes((0x80 | channel, key, 0))))
        events.sort(key=lambda e: e[:2])
        track, now = b"\0\xff\x51\x03" + int(6e7 / self.song.tempo).to_bytes(3, "big"), 0
        for time, _, message in events:
            track += number(time - now) + message
            now = time
        track += number(max(0, self.song.bars * rounds * 4 * TICKS - now)) + b"\xff\x2f\0"
        return b"MThd" + struct.pack(">IHHH", 6, 0, 1, TICKS) + b"MTrk" + struct.pack(">I", len(track)) + track


def number(n):
    data = [n & 127]
    while n > 127:
        n >>= 7
        data.insert(0, n & 127 | 128)
    return bytes(data)


def amplifier(x, drive, side):
    """A clean guitar, driven hard into a closed cabinet that stands to one side."""
    x = shape_round_both(x, lambda f: (f > 40) / (1 + (110 / np.maximum(f, 1)) ** 4) * (1 + 1.5 * np.exp(-(np.log2(np.maximum(f, 1) / 800) / 0.9) ** 2)))
    level = np.sqrt((x[np.abs(x).max(1) > 1e-3] ** 2).mean())
    x = np.tanh(drive * x.mean(1, keepdims=True) / level)
    x = shape_round_both(np.repeat(x, 2, 1), lambda f: (1 + 1.1 * np.exp(-(np.log2(np.maximum(f, 1) / 2600) / 0.5) ** 2)) / (1 + (95 / np.maximum(f, 1)) ** 4) / (1 + (f / 4600) ** 6))
    return x * (np.sqrt(0.5 - side / 2), np.sqrt(0.5 + side / 2))
