"""Makes all sounds anew: python3 make.py [effects] [engine] [ground] [music] [SOUND ...]. With SOUNDs, such as nitro, only
their files are written: the noise in all that follow would change too. Needs numpy, scipy, oggenc (vorbis-tools);
music also fluidsynth with the free sound font of musescore-general-soundfont-small."""
import sys

import effects
import engine
import ground
import kit
import music

parts = {part.__name__: part for part in (effects, engine, ground, music)}
kit.written = tuple(word for word in sys.argv[1:] if word not in parts)
for name, part in parts.items():
    if name in sys.argv[1:] or not parts.keys() & set(sys.argv[1:]):
        kit.start_anew()    # each part comes out the same, alone or with the others
        part.make()
