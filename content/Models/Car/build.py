"""Builds the car models: blender -b -t 1 -P build.py -- [CODE ...]. Without codes, all of them.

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
designs = [importlib.import_module(f'Designs.{file.stem}').DESIGN for file in sorted((HERE / 'Designs').glob('*.py'))]
for design in designs:
    if wanted and design.code not in wanted: continue
    start = time.time()
    print(design.code, car.build(design, HERE), f'{time.time() - start:.1f} s', flush=True)
if not wanted or 'COCKPIT' in wanted: print('COCKPIT', cockpit.build(HERE))
catalogue.write(designs, HERE)
