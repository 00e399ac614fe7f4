"""Makes all sounds anew: python3 make.py [effects] [engine] [music]. Needs numpy, scipy, oggenc (vorbis-tools);
music also fluidsynth with the free sound font of musescore-general-soundfont-small."""
import sys

import effects
import engine
import music

for part in (effects, engine, music):
    if len(sys.argv) == 1 or part.__name__ in sys.argv[1:]:
        part.make()
