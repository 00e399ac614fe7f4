"""How players read a chart: one bar, one chord, one pattern of sixteen signs. "-" holds what sounds, "." is a rest."""
from song import Chord, STRENGTH, tune

DEGREES = {"1": 0, "5": 7, "8": 12, "0": -12, "6": 9, "4": 5, "2": 2}


def held(pattern, step):
    """Sixteenths until the note at a step ends."""
    length = 1
    while step + length < len(pattern) and pattern[step + length] == "-":
        length += 1
    return length


def bassline(play, bar, chord, pattern, lowest=28):
    """Digits are steps of the scale above the chord's bass; 3 and 7 follow the chord."""
    third, seventh = chord.steps[1], chord.steps[3] if len(chord.steps) > 3 else 10
    for step, sign in enumerate(pattern):
        if sign.isdigit():
            above = {"3": third, "7": seventh}.get(sign, DEGREES.get(sign, 0))
            play(bar * 16 + step, held(pattern, step) * 0.92, chord.bass(lowest) + above, 0.95 if step % 4 == 0 else 0.75)


def comp(play, bar, chord, pattern, around=60, count=4):
    """All notes of the chord, struck together."""
    for step, sign in enumerate(pattern):
        if sign in STRENGTH:
            for key in chord.keys(around, count):
                play(bar * 16 + step, held(pattern, step) * 0.95, key, STRENGTH[sign])


def run(play, bar, chord, pattern, around=64):
    """Digits are the chord's notes from below; beyond the last it goes on an octave higher."""
    keys = chord.keys(around)
    for step, sign in enumerate(pattern):
        if sign.isdigit():
            octave, note = divmod(int(sign) - 1, len(keys))
            play(bar * 16 + step, 1, keys[note] + 12 * octave, 0.85 if step % 4 == 0 else 0.55 + 0.1 * (step % 2 == 0))


def sing(play, bar, text, up=0, strength=0.85):
    for at, length, key in tune(text):
        play(bar * 16 + at, length * 0.95, key + up, strength + (0.1 if at % 8 == 0 else 0))


def chords(text):
    return [Chord(name) for name in text.split()]
