"""All music: four pieces to race to, one for the lobby, and what is played behind the finish. Each is a chart that synth.py and band.py play."""
from functools import partial

import numpy as np

import synth
from arrange import bassline, chords, comp, run, sing
from band import BRASS, EPIANO, GUITAR, MUTED, PIANO, Player, STRINGS, VIBES, amplifier
from kit import RATE, save, start_anew
from song import Song

TOMS = [synth.tom(pitch) for pitch in (210, 165, 128, 98)]


def fill(song, bar, way=0):
    """The drummer leads into the next eight bars, each time in another way."""
    snares, toms = (("........x.xxX.XX", "..............xx"), ("........X..xX.x.", "..........x....X"), ("............XxXX", "........X.x.x..."))[way % 3]
    song.beat("drums", synth.snare, bar, snares)
    for i, tom in enumerate(TOMS):
        song.beat("drums", tom, bar, "".join(sign if step % 4 == i else "." for step, sign in enumerate(toms)))


# ---- Sun: disco by the sea, B minor and D, 126 beats a minute --------------------------------------------------------------

SUN_VERSE = """-.2 F#4.2 A4.2 B4.4 A4.2 F#4.4  -.2 G#4.2 B4.2 D5.6 B4.4  -.2 F#4.2 A4.2 B4.2 D5.2 B4.2 A4.4  G#4.6 E4.4 -.6
               -.2 B4.2 D5.2 F#5.6 D5.4  E5.6 C#5.4 A4.6  -.2 D5.2 E5.2 F#5.4 E5.2 D5.4  C#5.6 D5.2 E5.8"""
SUN_HOOK = """F#5.3 F#5.3 E5.2 D5.4 B4.4  C#5.3 C#5.3 D5.2 E5.6 -.2  E5.3 E5.3 D5.2 C#5.4 A4.4  B4.3 C#5.3 D5.2 F#5.6 -.2
              G5.3 F#5.3 E5.2 D5.4 B4.4  C#5.3 C#5.3 E5.2 A5.6 -.2  F#5.3 F#5.3 A5.2 F#5.4 D5.4  E5.6 C#5.2 E5.6 -.2"""
SUN_STRINGS = "B5.16 C#6.16 A5.16 F#5.8 B5.8 B5.16 E6.16 D6.8 A5.8 C#6.16"

SUN = (  # chords                                     tune        lead     drums   what else
    ("Bm7 Bm7 E9 E9",                                  None,       None,    "half", "guitar bass"),
    ("Bm7 E9 Bm7 E9 Gmaj7 A Bm7 A",                    SUN_VERSE,  "organ", "full", "guitar bass"),
    ("Gmaj7 A F#m7 Bm7 Gmaj7 A D A",                   SUN_HOOK,   "lead",  "full", "guitar bass stabs brass"),
    ("Bm7 E9 Bm7 E9 Gmaj7 A Bm7 A",                    SUN_VERSE,  "organ", "full", "guitar bass pluck"),
    ("Gmaj7 A F#m7 Bm7 Gmaj7 A D A",                   SUN_HOOK,   "lead",  "full", "guitar bass stabs brass strings"),
    ("Gmaj7 Gmaj7 F#m7 F#m7 Em7 Em7 A A",              None,       None,    "none", "pad pluck bass"),
    ("Gmaj7 A Bm7 Bm7 Gmaj7 A F#m7 A",                 None,       None,    "rise", "pad pluck guitar stabs"),
    ("Gmaj7 A F#m7 Bm7 Gmaj7 A D A",                   SUN_HOOK,   "lead",  "full", "guitar bass stabs brass strings pluck"))


def sun():
    song = Song(126, 60, swing=0.08)
    guitar, brass, strings = (Player(song, p) for p in (GUITAR, BRASS, STRINGS))
    bar = 0
    for number, (harmony, melody, singer, drums, others) in enumerate(SUN):
        first = bar
        for chord in chords(harmony):
            if "bass" in others:
                bassline(partial(song.note, "bass", synth.bass), bar, chord, "1.8.1.8.5.8.7.8." if drums == "none" else ("1.81..8.1.8.5.78", "1.81..8.1.85.6.8")[bar % 2])
            if "guitar" in others:
                comp(guitar.play, bar, chord, ("..x.o.xo..x.oxo.", "..x.o.xo.ox.x-o.")[bar % 2], 66, 3)
            if "stabs" in others:
                comp(partial(song.note, "stabs", synth.stab), bar, chord, "X--...X-....x-..", 62)
            if "brass" in others and bar % 4 in (1, 3):
                comp(brass.play, bar, chord, "......X-..X-.X--" if bar % 4 == 3 else "..........X-.X..", 67, 3)
            if "pad" in others:
                comp(partial(song.note, "pad", synth.pad), bar, chord, "x---------------", 60)
            if "pluck" in others:
                run(partial(song.note, "pluck", synth.pluck), bar, chord, ("1.3.2.4.5.4.3.2.", "1.35.2.46.4.3.5.")[bar % 2], 70)
            disco(song, bar, drums, bar - first)
            bar += 1
        if drums == "full":
            fill(song, bar - 1, number)
            song.beat("drums", synth.crash, first, "X")
        if melody:
            sing(partial(song.note, "lead", getattr(synth, singer)), first, melody)
        if "strings" in others:
            sing(strings.play, first, SUN_STRINGS, strength=0.7)
    song.rise("drums", 52, 4, 0.35)
    song.parts |= {"guitar": song.echo(guitar.perform(), 3, 0.2), "brass": song.hall(brass.perform(), 1.2), "strings": song.hall(strings.perform(), 2)}
    song.parts["lead"] = song.hall(song.echo(song.parts["lead"], 3, 0.3), 1.6, 0.2)
    song.parts["pluck"] = song.echo(song.parts["pluck"], 3, 0.45)
    levels = {"kick": -9, "drums": -16, "bass": -12, "guitar": -17, "stabs": -18, "brass": -19, "strings": -21, "pad": -20, "pluck": -21, "lead": -13}
    save("race_sun", song.mix(levels, 0.45), -16, quality=1.5)


def disco(song, bar, kind, within):
    if kind == "none":
        song.beat("drums", synth.shaker, bar, "xoXoxoXoxoXoxoXo")
        return
    if kind == "rise":
        song.beat("kick", synth.kick, bar, "X...X...X...X..." if within < 6 else "X.X.X.X.X.X.X.X." if within == 6 else "................")
        song.beat("drums", synth.snare, bar, ("....o.......o...", "....x.......x...", "..o...x...o...x.", "x.o.x.o.x.o.x.x.", "x.x.x.x.x.x.x.x.", "x.x.x.x.X.X.X.X.", "xxxxxxxxxxxxXXXX", "XXXXXXXXXXXX....")[within])
        return
    song.beat("kick", synth.kick, bar, "X...X...X...X..." if bar % 4 < 3 else "X...X...X...X.x.")
    song.beat("drums", synth.open_hat, bar, "..x...x...x...x.")
    song.beat("drums", synth.shaker, bar, "xooxxooxxooxxoox")
    if kind == "full":
        song.beat("drums", synth.clap, bar, "....X.......X..." if bar % 2 else "....X.......X..o")
        song.beat("drums", synth.hat, bar, "x.oox.oox.oox.oo")


# ---- Night: drum and bass between neon signs, D minor, 174 beats a minute ----------------------------------------------------

NIGHT_HOOK = """A4.6 F4.6 G4.4 A4.10 C5.6  D5.6 C5.6 A4.4 D5.8 C5.4 A4.4
                A4.6 G4.6 F4.4 C5.12 A4.4  G4.6 E4.6 G4.4 E5.8 D5.4 C5.4"""
NIGHT_ANSWER = """F5.6 E5.6 D5.4 A4.12 -.4  D5.6 F5.6 D5.4 C5.10 A4.6
                  C5.6 F5.6 C5.4 A5.12 G5.4  E5.6 G5.6 E5.4 C#5.8 E5.8"""
NIGHT_CALL = "-.4 A4.2 A4.2 C5.2 D5.2 -.4  -.16  -.4 A4.2 A4.2 F4.2 G4.2 -.4  -.16 " * 2

NIGHT = (
    ("Dm9 Dm9 Bbmaj7 Bbmaj7",                                         None,         "half", "arp pad"),
    ("Dm Dm Dm Dm Bbmaj7 Bbmaj7 C C",                                 NIGHT_CALL,   "full", "growl arp"),
    ("Dm9 Dm9 Bbmaj7 Bbmaj7 F F C C",                                 NIGHT_HOOK,   "full", "growl stabs arp"),
    ("Dm9 Dm9 Bbmaj7 Bbmaj7 F F A7b9 A7b9",                           NIGHT_ANSWER, "full", "growl stabs arp pad"),
    ("Dm Dm Dm Dm Bbmaj7 Bbmaj7 C C",                                 NIGHT_CALL,   "more", "growl arp"),
    ("Gm9 Gm9 Dm9 Dm9 Bbmaj7 Bbmaj7 C C",                             None,         "none", "piano pad"),
    ("Bbmaj7 C Dm9 Dm9 Bbmaj7 C A7b9 A7b9",                           None,         "rise", "piano pad arp stabs"),
    ("Dm9 Dm9 Bbmaj7 Bbmaj7 F F C C",                                 NIGHT_HOOK,   "more", "growl stabs arp pad"),
    ("Dm9 Dm9 Bbmaj7 Bbmaj7 F F A7b9 A7b9",                           NIGHT_ANSWER, "more", "growl stabs arp pad piano"))


def night():
    song = Song(174, 68)
    piano = Player(song, PIANO)
    bar = 0
    for number, (harmony, melody, drums, others) in enumerate(NIGHT):
        first = bar
        for chord in chords(harmony):
            if "growl" in others:
                bassline(partial(song.note, "growl", synth.growl), bar, chord, ("1-----1-..1---8-", "1---..1-3---5-7-", "1-----1-..1---8-", "1---8-1-..7-5---")[bar % 4], 26)
            if "arp" in others:
                run(partial(song.note, "arp", synth.pluck), bar, chord, ("1.4.3.5.1.4.3.6.", "1435214614352146")["stabs" in others], 68)
            if "stabs" in others:
                comp(partial(song.note, "stabs", synth.stab), bar, chord, "X-----..X---...." if bar % 2 == 0 else "....x---..x-....", 62)
            if "pad" in others:
                comp(partial(song.note, "pad", synth.pad), bar, chord, "x---------------", 62)
            if "piano" in others:
                run(piano.play, bar, chord, "1--3--4-5--4--3-", 65)
            breakbeat(song, bar, drums, bar - first)
            bar += 1
        if drums in ("full", "more"):
            fill(song, bar - 1, number)
            song.beat("drums", synth.crash, first, "X")
        if melody:
            sing(partial(song.note, "lead", synth.lead), first, melody)
    song.rise("drums", 4, 2, 0.3)
    song.rise("drums", 52, 6, 0.35)
    song.parts["piano"] = song.hall(piano.perform(), 2.5, 0.4)
    song.parts["lead"] = song.hall(song.echo(song.parts["lead"], 6, 0.35), 2, 0.25)
    song.parts["arp"] = song.echo(song.parts["arp"], 3, 0.4)
    song.parts["drums"] = song.hall(song.parts["drums"], 0.7, 0.1)
    levels = {"kick": -10, "drums": -12.5, "growl": -11, "arp": -21, "stabs": -18, "pad": -21, "piano": -17, "lead": -13}
    save("race_night", song.mix(levels, 0.4, ), -16, quality=1.5)


def breakbeat(song, bar, kind, within):
    if kind == "none":
        song.beat("drums", synth.ride, bar, "x...o...x...o..." if within > 3 else "x.......o.......")
        return
    if kind == "half":
        song.beat("kick", synth.kick, bar, "X.........x.....")
        song.beat("drums", synth.hat, bar, "x.o.x.o.x.o.x.oo")
        return
    if kind == "rise":
        song.beat("drums", synth.snare, bar, ("x.......x.......", "x.......x.......", "x...x...x...x...", "x...x...x...x...", "x.x.x.x.x.x.x.x.", "x.x.x.x.x.x.x.x.", "xxxxxxxxxxxxxxxx", "XXXXXXXX........")[within])
        return
    song.beat("kick", synth.kick, bar, ("X.........X.....", "X.X.......X.....", "X.........X..x..", "X.X.....x.X.....")[bar % 4])
    song.beat("drums", synth.snare, bar, ("....X..o.o..X...", "....X..o....X..o", "....X..o.o..X...", "....X..o.o.oX.o.")[bar % 4])
    song.beat("drums", synth.hat, bar, "x.x.x.x.x.x.x.x." if kind == "full" else "xoxoxoxoxoxoxoxo")
    if kind == "more":
        song.beat("drums", synth.ride, bar, "X...x...X...x...")


# ---- Dust: guitars in the canyon, E minor, 150 beats a minute ------------------------------------------------------------------

DUST_HOOK = """E5.3 G5.3 F#5.2 D5.4 E5.2 B4.2  C5.3 E5.3 G5.2 E5.6 D5.2  D5.3 G5.3 B5.2 A5.4 G5.2 F#5.2  D5.4 F#5.2 A5.2 F#5.7 -.1
               E5.3 G5.3 F#5.2 D5.4 E5.2 B4.2  C5.3 E5.3 G5.2 E5.6 D5.2  G5.3 A5.3 B5.2 D6.4 B5.2 G5.2  A5.6 F#5.2 D5.7 -.1"""
DUST_ANSWER = """C5.6 B4.2 A4.2 B4.2 C5.4  E5.6 G5.2 E5.8  B5.6 A5.2 G5.2 A5.2 B5.4  A5.6 F#5.2 D5.2 F#5.2 A5.4
                 C6.6 B5.2 A5.2 B5.2 C6.4  G5.6 E5.2 G5.8  F#5.6 D5.2 B4.2 D5.2 F#5.4  D#5.4 F#5.4 B5.7 -.1"""

DUST = (
    ("Em Em Em D",                   None,        "toms", "riff"),
    ("Em Em G D Em Em C D",          None,        "full", "riff bass"),
    ("Em C G D Em C G D",            DUST_HOOK,   "full", "chords bass"),
    ("Am C Em D Am C Bm B",          DUST_ANSWER, "full", "chords bass organ"),
    ("Em Em G D Em Em C D",          None,        "full", "riff bass organ"),
    ("C C D D Em Em G G",            None,        "half", "clean bass pad"),
    ("C D Em Em C D B B",            None,        "rise", "clean bass pad chords"),
    ("Em C G D Em C G D",            DUST_HOOK,   "full", "chords bass organ"),
    ("Am C Em D Am C Bm B",          DUST_ANSWER, "full", "chords bass organ"))


def dust():
    song = Song(150, 68)
    left, right, clean, kit = (Player(song, p) for p in (GUITAR, MUTED, GUITAR, None))
    bar = 0
    for number, (harmony, melody, drums, others) in enumerate(DUST):
        first = bar
        for chord in chords(harmony):
            root = chord.bass(40)
            for player in (left, right):
                if "riff" in others:
                    for step, length, up in ((0, 2, 0), (2, 1, 0), (3, 3, 3), (6, 2, 5), (8, 2, 0), (10, 1, 0), (11, 2, 10), (13, 1, 7), (14, 2, 5)):
                        player.play(bar * 16 + step, length, root + up, 0.95 if step % 4 == 0 else 0.8)
                        player.play(bar * 16 + step, length, root + up + 7, 0.8)
                if "chords" in others:
                    for step, length in ((0, 3), (3, 3), (6, 2), (8, 3), (11, 1), (12, 4)):
                        for up in (0, 7, 12):
                            player.play(bar * 16 + step, length, root + up, 0.95 if step % 8 == 0 else 0.8)
            if "clean" in others:
                run(clean.play, bar, chord, "1.3.5.4.3.5.4.3.", 62)
            if "bass" in others:
                bassline(partial(song.note, "bass", synth.bass), bar, chord, ("1-1.1-1-1-1.1-5-", "1-1.1-1-1-1.5-7-")[bar % 2], 28)
            if "organ" in others:
                comp(partial(song.note, "organ", synth.organ), bar, chord, "X-----x---X---x-", 64)
            if "pad" in others:
                comp(partial(song.note, "pad", synth.pad), bar, chord, "x---------------", 60)
            rock(song, kit, bar, drums, bar - first)
            bar += 1
        if melody:
            sing(partial(song.note, "lead", synth.lead), first, melody, strength=0.9)
    song.rise("organ", 52, 4, 0.3)
    song.parts |= {"left": amplifier(left.perform(), 5, -0.75), "right": amplifier(right.perform(), 6, 0.75),
                   "clean": song.hall(song.echo(clean.perform(), 3, 0.4), 2), "drums": song.hall(kit.perform(), 0.9, 0.15)}
    song.parts["lead"] = song.hall(song.echo(song.parts["lead"], 4, 0.25), 1.5, 0.2)
    levels = {"kick": -14, "drums": -11, "bass": -12.5, "left": -17, "right": -17, "clean": -18, "organ": -22, "pad": -21, "lead": -13}
    save("race_dust", song.mix(levels, 0.2), -16, quality=1.5)


KICK, SNARE, HAT, OPEN, CRASH, RIDE = 36, 40, 42, 46, 49, 51
HIGH_TOM, MIDDLE_TOM, LOW_TOM, FLOOR_TOM = 50, 47, 45, 41


def rock(song, kit, bar, kind, within):
    """A real drummer; the synthetic kick only adds weight."""
    def hit(drum, pattern):
        for step, sign in enumerate(pattern):
            if sign in "Xxo":
                kit.play(bar * 16 + step, 1, drum, {"X": 1, "x": .8, "o": .45}[sign])

    def foot(pattern):
        hit(KICK, pattern)
        song.beat("kick", synth.kick, bar, pattern)

    last = within == 7 or kind == "toms" and within == 3
    if kind == "toms":
        hit(FLOOR_TOM, "X..X..X.X..X..X.")
        hit(LOW_TOM, "x..x..x.........")
        foot("X.......X.......")
    elif kind == "rise":
        foot("X...X...X...X..." if not last else "................")
        hit(SNARE, ("x...x...x...x...", "x.x.x.x.x.x.x.x.", "xoxoxoxoxoxoxoxo", "XxXxXxXxXxXxXxXx")[within // 2])
    elif kind == "half":
        foot("X.........x.....")
        hit(SNARE, "........X.......")
        hit(RIDE, "X...x...X...x.o.")
    else:
        foot(("X.....x.X.x.....", "X.....x...X...x.")[bar % 2])
        hit(SNARE, "....X..o....X..." if not last else "....X...X.xxXXxx")
        hit(OPEN if within >= 4 else HAT, "X.x.X.x.X.x.X.x." if not last else "X.x.X...........")
    if last and kind != "rise":
        for drum, pattern in ((HIGH_TOM, "........x.x....."), (MIDDLE_TOM, "..........xx...."), (FLOOR_TOM, "............XxXX")):
            hit(drum, pattern)
    if within == 0 and kind != "toms":
        hit(CRASH, "X")


# ---- Frost: cold air and wide valleys, A minor, 138 beats a minute -----------------------------------------------------------------

FROST_HOOK = """A4.3 C5.3 E5.4 D5.2 C5.4  D5.6 B4.4 G4.2 B4.4  C5.3 E5.3 A5.4 G5.2 E5.4  G5.6 E5.6 D5.4
                A4.3 C5.3 F5.4 E5.2 C5.4  D5.6 G5.6 D5.4  C5.3 B4.3 C5.4 E5.6  B4.8 G4.4 B4.4"""
FROST_HIGH = """F5.3 A5.3 C6.4 A5.6  B5.6 G5.4 D5.2 G5.4  A5.3 C6.3 E6.4 C6.6  B5.6 G5.6 E5.4
                F5.3 A5.3 C6.4 A5.6  B5.6 D6.6 B5.4  C6.8 A5.4 E5.4  G#5.8 B5.8"""

FROST = (
    ("Am Am F G",                    None,       "half", "piano arp"),
    ("Am Am F F C C G G",            None,       "full", "piano arp bass"),
    ("F G Am C F G Am Em",           FROST_HOOK, "full", "arp bass stabs"),
    ("F G Am C F G Am E",            FROST_HIGH, "full", "arp bass stabs strings"),
    ("Am Am F F C C G G",            None,       "full", "piano arp bass strings"),
    ("Fmaj7 Fmaj7 Em7 Em7 Dm7 Dm7 G G", None,    "none", "piano pad strings"),
    ("F G Am Am F G E E",            None,       "rise", "piano pad arp stabs"),
    ("F G Am C F G Am Em",           FROST_HOOK, "full", "arp bass stabs strings"),
    ("F G Am C F G Am E",            FROST_HIGH, "full", "arp bass stabs strings piano"))


def frost():
    song = Song(138, 68)
    piano, strings = Player(song, PIANO), Player(song, STRINGS)
    bar = 0
    for number, (harmony, melody, drums, others) in enumerate(FROST):
        first = bar
        for chord in chords(harmony):
            if "bass" in others:
                bassline(partial(song.note, "bass", synth.bass), bar, chord, ("..11..11..11..18", "..11..11..11..57")[bar % 2], 28)
            if "piano" in others:
                run(piano.play, bar, chord, ("1..3..5.4..3..2.", "1..3..6.5..4..3.")[bar % 2], 67)
                piano.play(bar * 16, 15, chord.bass(40), 0.7)
            if "arp" in others:
                run(partial(song.note, "arp", synth.pluck), bar, chord, ("1234512345123451", "1.3.5.3.1.3.5.6.")[drums == "half"], 69)
            if "stabs" in others:
                comp(partial(song.note, "stabs", synth.stab), bar, chord, "X--X--X-..X--X--", 64)
            if "pad" in others:
                comp(partial(song.note, "pad", synth.pad), bar, chord, "x---------------", 62)
            if "strings" in others:
                comp(strings.play, bar, chord, "x---------------" if bar % 2 else "x-------x-------", 76, 2)
            trance(song, bar, drums, bar - first)
            bar += 1
        if drums == "full":
            fill(song, bar - 1, number + 1)
            song.beat("drums", synth.crash, first, "X")
        if melody:
            sing(partial(song.note, "lead", synth.lead), first, melody)
    song.rise("drums", 4, 2, 0.3)
    song.rise("drums", 52, 6, 0.35)
    song.parts |= {"piano": song.hall(piano.perform(), 2.6, 0.4), "strings": song.hall(strings.perform(), 2.4, 0.35)}
    song.parts["lead"] = song.hall(song.echo(song.parts["lead"], 3, 0.4), 2.2, 0.3)
    song.parts["arp"] = song.echo(song.parts["arp"], 3, 0.45)
    levels = {"kick": -9, "drums": -15.5, "bass": -12, "piano": -17, "arp": -21, "stabs": -17, "pad": -20, "strings": -19, "lead": -13}
    save("race_frost", song.mix(levels, 0.55), -16, quality=1.5)


def trance(song, bar, kind, within):
    if kind in ("none", "rise"):
        disco(song, bar, kind, within)
        return
    song.beat("kick", synth.kick, bar, "X...X...X...X...")
    song.beat("drums", synth.open_hat, bar, "..x...x...x...x.")
    if kind == "full":
        song.beat("drums", synth.clap, bar, "....X.......X...")
        song.beat("drums", synth.snare, bar, ("....x..o....x...", "....x..o.o..x..o")[bar % 2])
        song.beat("drums", synth.hat, bar, "xoxoxoxoxoxoxoxo")


# ---- Lobby: evening in the workshop, D minor, 104 beats a minute ------------------------------------------------------------------

EASY = """A4.4 -.2 C5.2 D5.6 -.2  E5.2 D5.6 B4.6 -.2  G4.3 B4.3 D5.6 -.2 E5.2  C5.10 -.6
          A4.4 -.2 C5.2 D5.4 F5.4  E5.2 D5.6 B4.6 -.2  G4.3 B4.3 E5.6 D5.4  C5.8 -.8"""
HIGH = """F5.2 D5.4 -.2 C5.2 D5.4 -.2  E5.6 D5.4 C5.4 -.2  A4.3 C5.3 F5.6 -.4  E5.10 -.6
          F5.2 D5.4 -.2 C5.2 D5.4 F5.2  G5.6 E5.4 C5.4 -.2  A4.3 C5.3 D5.6 F5.4  E5.6 C#5.4 A4.6"""

LOBBY = (
    ("Dm9 G9 Cmaj9 Am9 Dm9 G9 Cmaj9 Am9",                   None, "soft", "keys bass pad"),
    ("Dm9 G9 Cmaj9 Am9 Dm9 G9 Cmaj9 Am9",                   EASY, "full", "keys bass"),
    ("Bbmaj9 Cmaj9 Dm9 Am9 Bbmaj9 Cmaj9 Dm9 A7",            HIGH, "full", "keys bass pad"),
    ("Dm9 G9 Cmaj9 Am9 Dm9 G9 Cmaj9 Am9",                   None, "full", "keys bass vibes"),
    ("Bbmaj9 Bbmaj9 Am9 Am9 Gm9 Gm9 A7 A7",                 None, "soft", "keys pad vibes"),
    ("Dm9 G9 Cmaj9 Am9 Dm9 G9 Cmaj9 Am9",                   EASY, "full", "keys bass pad"),
    ("Bbmaj9 Cmaj9 Dm9 Am9 Bbmaj9 Cmaj9 Dm9 A7",            HIGH, "full", "keys bass pad vibes"))


def lobby():
    song = Song(104, 56, swing=0.22)
    keys, vibes = Player(song, EPIANO), Player(song, VIBES)
    bar = 0
    for number, (harmony, melody, drums, others) in enumerate(LOBBY):
        first = bar
        for chord in chords(harmony):
            comp(keys.play, bar, chord, ("x-----..o-x---..", "x-----..o-..x---", "x---..x-..o---..", "x-----..o-x-o---")[bar % 4], 62, 5)
            if "bass" in others:
                bassline(partial(song.note, "bass", synth.bass), bar, chord, ("1----.1-..5-8-..", "1----.1-..5-7-5-")[bar % 2], 28)
            if "pad" in others:
                comp(partial(song.note, "pad", synth.pad), bar, chord, "x---------------", 64, 4)
            if "vibes" in others:
                run(vibes.play, bar, chord, ("..3...5.4.....2.", "....5.6...4.3...")[bar % 2], 72)
            song.beat("drums", synth.shaker, bar, "xoXoxoXoxoXoxoXo")
            song.beat("kick", synth.kick, bar, "x.........x....." if drums == "soft" else ("X......x..X.....", "X......x..X..o..")[bar % 2])
            if drums == "full":
                song.beat("drums", synth.clap, bar, "....x.......x...")
                song.beat("drums", synth.hat, bar, "o.x.o.xoo.x.o.x." if bar - first < 7 else "o.x.o.xoo.xoxxxx")
            bar += 1
        if melody:
            sing(partial(song.note, "lead", synth.pluck if number % 2 else synth.organ), first, melody, strength=0.7)
    song.parts |= {"keys": song.hall(keys.perform(), 1.4, 0.2), "vibes": song.hall(song.echo(vibes.perform(), 3, 0.35), 2.2, 0.35)}
    song.parts["lead"] = song.hall(song.echo(song.parts["lead"], 3, 0.35), 1.8, 0.3)
    levels = {"kick": -11, "drums": -19, "bass": -12, "keys": -14, "pad": -22, "vibes": -20, "lead": -17}
    save("lobby_music", song.mix(levels, 0.3), -19, quality=1.5)


# ---- Behind the finish: a fanfare, then something to read the result to ---------------------------------------------------------------

def result(name, tempo, fanfare, harmony, groove, bars=10):
    """fanfare: (sixteenth, length, chord), struck by everybody."""
    song = Song(tempo, bars + 2)
    brass, strings, keys = (Player(song, p) for p in (BRASS, STRINGS, EPIANO))
    for at, length, name_of_chord in fanfare:
        (chord,) = chords(name_of_chord)
        for key in chord.keys(64, 3):
            brass.play(at, length, key, 1)
            strings.play(at, length, key + 12, 0.8)
            song.note("stabs", synth.stab, at, length, key, 0.9)
        song.note("bass", synth.bass, at, length, chord.bass(), 0.9)
        song.beat("kick", synth.kick, 0, "." * at + "X")
        song.beat("drums", synth.crash if length > 4 else synth.snare, 0, "." * at + "X")
    for bar, chord in enumerate(chords(harmony * 4)[:bars - 2], 2):
        comp(keys.play, bar, chord, "x-----..o-x---..", 62, 4)
        bassline(partial(song.note, "bass", synth.bass), bar, chord, "1----.1-..5-8-..", 28)
        run(partial(song.note, "arp", synth.pluck), bar, chord, "1.3.2.4.5.4.3.2.", 70)
        if groove:
            song.beat("kick", synth.kick, bar, "X...X...X...X...")
            song.beat("drums", synth.clap, bar, "....x.......x...")
            song.beat("drums", synth.hat, bar, "..x...x...x...x.")
        else:
            song.beat("kick", synth.kick, bar, "x.........x.....")
            song.beat("drums", synth.shaker, bar, "xoXoxoXoxoXoxoXo")
    song.parts |= {"brass": song.hall(brass.perform(loop=False), 1.5, 0.3), "strings": song.hall(strings.perform(loop=False), 2, 0.3), "keys": keys.perform(loop=False)}
    song.parts["arp"] = song.echo(song.parts["arp"], 3, 0.4)
    x = song.mix({"kick": -10, "drums": -17, "bass": -12, "brass": -11, "strings": -16, "stabs": -16, "keys": -16, "arp": -21}, 0.3)
    end = int(bars * 16 * song.step)
    x = x[:end] * np.clip((end - np.arange(end)) / RATE / 7, 0, 1)[:, None] ** 1.3
    save(name, x, -18, quality=1.5)


def win():
    result("win", 126, ((0, 3, "G"), (4, 2, "G"), (6, 2, "A"), (8, 4, "Bm7"), (12, 4, "A"), (16, 14, "Dmaj9")), "Gmaj7 A F#m7 Bm7 ", True)


def fail():
    result("fail", 96, ((0, 6, "Em7"), (6, 6, "Dadd9"), (12, 4, "Cmaj7"), (16, 14, "Am9")), "Fmaj7 Em7 Dm7 G ", False, 8)


def make():
    for piece in (sun, night, dust, frost, lobby, win, fail):
        start_anew()
        piece()
