"""Takes pictures of a finished car: blender -b -P look.py -- CODE OUT.png [level] [parts 1-3 or 0] [view ...]

Levels: near, race, far, and light, which shows the stored ambient light of the near one.
"""
import json
import math
import sys
import tempfile
from pathlib import Path

import bpy

HERE = Path(__file__).parent
sys.path.insert(0, str(HERE))
sys.dont_write_bytecode = True

from Kit import studio  # noqa: E402

MESHES = dict(near=('m_m', 'Glass', 'Inside'), race=('m_r',), far=('m_l',))


def new_wheel(code):
    return next(car['newWheel'] for car in json.loads((HERE / 'cars.json').read_text()) if car['folder'] == code)


def assemble(code, level='near', kind=1, wheel=None, at=(0, 0), turn=0):
    """Loads shell, wheels and parts and puts them together as the game does."""
    folder = HERE / code
    shell = studio.load(folder / 'shell' / f'{code}.glb')
    named = {o.name.split('.')[0]: o for o in shell}
    root = named[code]
    for o in shell:
        if o.type == 'MESH' and o.name.split('.')[0] not in MESHES[level]: bpy.data.objects.remove(o)
    wheels = studio.load(folder / 'wheel' / f'{wheel or new_wheel(code)}.glb')
    tyre = next(o for o in wheels if o.name.split('.')[0] == level)
    joints = ['WheelFL', 'WheelFR', 'WheelBL', 'WheelBR'] + ['SpareWheel'] * (named['SpareWheel'].location.length > 0)
    for joint in joints:
        copy = tyre.copy()
        bpy.context.scene.collection.objects.link(copy)
        copy.parent, copy.location, copy.rotation_mode = named[joint], (0, 0, 0), 'XYZ'
        copy.rotation_euler = (0, 0, math.pi if joint == 'WheelFR' else 0)
        if joint == 'WheelBR': copy.rotation_euler = (0, 0, 0)
    for o in wheels: o.hide_render = True
    if kind:
        for path in sorted(folder.glob(f'*/*_{kind}.glb')):
            for o in studio.load(path):
                if o.type == 'MESH' and o.name.split('.')[0] != level: bpy.data.objects.remove(o)
                elif o.parent is None: o.parent = root
    root.rotation_mode = 'XYZ'
    root.location, root.rotation_euler = (*at, 0), (0, 0, turn)


def main(code, out, level='near', kind='1', *views):
    bpy.ops.wm.read_factory_settings(use_empty=True)
    assemble(code, 'near' if level == 'light' else level, int(kind))
    studio.light()
    if level == 'light':
        studio.show_light_only()
        bpy.context.scene.view_settings.view_transform = 'Standard'
    views = views or ('front', 'rear', 'side', 'nose')
    with tempfile.TemporaryDirectory() as folder:
        paths = [f'{folder}/{view}.png' for view in views]
        for path, view in zip(paths, views): studio.shoot(path, view)
        studio.sheet(paths, out)


if __name__ == '__main__': main(*sys.argv[sys.argv.index('--') + 1:])
