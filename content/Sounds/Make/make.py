"""Makes all sounds anew: python3 make.py [effects] [engine] [ground] [music]. Needs numpy, scipy, oggenc (vorbis-tools);
music also fluidsynth with the free sound font of musescore-general-soundfont-small."""
import sys

import effects
import engine
import ground
import kit
import music

for part in (effects, engine, ground, music):
    if len(sys.argv) == 1 or part.__name__ in sys.argv[1:]:
        kit.start_anew()    # each part comes out the same, alone or with the others
        part.make()
