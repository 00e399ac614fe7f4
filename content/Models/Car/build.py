"""Builds the car models: blender -b -t 1 -P build.py -- [CODE ...]. Without codes, all of them.
With INSIDE among them, only what is seen of them from the driver's seat.

One thread (-t 1) makes the files come out the same, byte for byte, each time.
"""
import importlib
import sys
import time
from pathlib import Path

import bpy

HERE = Path(__file__).parent
sys.path.insert(0, str(HERE))
sys.dont_write_bytecode = True

from Shop import car, catalogue, cockpit  # noqa: E402

bpy.ops.wm.read_factory_settings(use_empty=True)
wanted = sys.argv[sys.argv.index('--') + 1:] if '--' in sys.argv else []
inside_alone = 'INSIDE' in wanted
if inside_alone: wanted.remove('INSIDE')
designs = [importlib.import_module(f'Designs.{file.stem}').DESIGN for file in sorted((HERE / 'Designs').glob('*.py'))]
for design in designs:
    if wanted and design.code not in wanted: continue
    start = time.time()
    if not inside_alone: print(design.code, car.build(design, HERE), flush=True)
    print(design.code, cockpit.build(design, HERE), f'{time.time() - start:.1f} s', flush=True)
catalogue.write(designs, HERE)
