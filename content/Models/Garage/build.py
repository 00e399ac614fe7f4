"""Builds the garage that cars are shown in: blender -b -t 1 -P build.py

The car stands at the origin and looks forward; behind it the wall is open towards the track.
"""
import math
import sys
from pathlib import Path

import bmesh
import bpy
import numpy as np
from mathutils import Vector

HERE = Path(__file__).parent
sys.path.insert(0, str(HERE.parent / 'Car'))
sys.dont_write_bytecode = True

from Kit import mesh  # noqa: E402
from Kit.glb import Node, write  # noqa: E402
from Kit.palette import Material  # noqa: E402
from Kit.surface import blockers, finish, occlude  # noqa: E402

bpy.ops.wm.read_factory_settings(use_empty=True)


def screen(rgb):
    """A colour as people write it, as light."""
    return tuple((c / 255) ** 2 for c in bytes.fromhex(rgb))


PALETTE = {
    **{f'{finish}-{name}': Material(screen(rgb), roughness=roughness)
       for finish, roughness in (('floor', .1), ('plain', 1))
       for name, rgb in (('night', '18203C'), ('white', '7C88A6'), ('sun', 'E0A412'), ('night-lit', '34457C'), ('white-lit', 'F2F4FA'), ('sun-lit', 'FFCB3A'))},
    'wall': Material(screen('2A3150'), roughness=1),
    'panel': Material(screen('3B456C'), roughness=1),
    'ceiling': Material(screen('181C2C'), roughness=1),
    'concrete': Material(screen('9097A6'), roughness=1),
    'sun': Material(screen('EBA912'), roughness=1),
    'red': Material(screen('E8402C'), roughness=1),
    'steel': Material(screen('59647E'), roughness=1),
    'tyre': Material(screen('1E2028'), roughness=1),
    'lamp': Material(screen('FFFFFF'), roughness=1, glow=(1, 1, 1)),
    'line': Material(screen('35D6FF'), roughness=1, glow=(.03, .66, 1)),
}
NAMES = {name: i for i, name in enumerate(PALETTE)}

WIDE, BACK, FRONT, HIGH = 12, -10, 12, 5.4      # half width, wall behind, wall ahead, ceiling
DOOR, LINTEL = 6, 3.2                         # half width and height of the open wall
CELL, COARSE = 1.5, 9                           # shade is stored at corners, so large faces are cut up; less for what is only mirrored
SUN_REACHES, SUN_LEANS = 4.4, .42               # metres that the sun comes in through the door, and how far aside for each of them


def divided(bm, longest=CELL):
    """Cuts large faces until their edges are short enough to carry shade."""
    while True:
        edges = [e for e in bm.edges if e.calc_length() > longest * 1.5]
        if not edges: return bm
        bmesh.ops.subdivide_edges(bm, edges=edges, cuts=1, use_grid_fill=True)


def face(bm, corners, material):
    made = bm.faces.new([bm.verts.new(c) for c in corners])
    made.material_index = NAMES[material]
    return made


def floor(surface, height=0, steps=18):
    """With the team's stripes running out into the sun; the finish is 'floor', which mirrors, or 'plain'."""
    bm = bmesh.new()
    size = 2 * WIDE / steps
    rows = round((FRONT - BACK) / size)
    grid = [[bm.verts.new((-WIDE + i * size, -(BACK + j * (FRONT - BACK) / rows), height)) for i in range(steps + 1)] for j in range(rows + 1)]
    for j in range(rows):
        for i in range(steps): bm.faces.new((grid[j][i], grid[j + 1][i], grid[j + 1][i + 1], grid[j][i + 1]))
    lean = Vector((math.cos(math.radians(28)), math.sin(math.radians(28)), 0))
    bands = [(-1.9, -1, 'white'), (-.75, .25, 'sun'), (.5, .65, 'white')]
    for start, end, _ in bands:
        for edge in (start, end):
            bmesh.ops.bisect_plane(bm, geom=[*bm.verts, *bm.edges, *bm.faces], plane_co=lean * edge, plane_no=lean, dist=1e-4)
    beside = Vector((1, SUN_LEANS, 0))
    edges = [(Vector((0, -BACK - SUN_REACHES, 0)), Vector((0, 1, 0))), *((Vector((side * DOOR, -BACK, 0)), beside) for side in (-1, 1))]
    for place, normal in edges: bmesh.ops.bisect_plane(bm, geom=[*bm.verts, *bm.edges, *bm.faces], plane_co=place, plane_no=normal, dist=1e-4)
    for f in bm.faces:
        middle = f.calc_center_median()
        lit = middle.y > -BACK - SUN_REACHES and abs((middle - Vector((0, -BACK, 0))).dot(beside)) < DOOR
        across = middle.dot(lean)
        f.material_index = NAMES[f"{surface}-{next((m for a, b, m in bands if a < across < b), 'night')}{'-lit' if lit else ''}"]
    bmesh.ops.recalc_face_normals(bm, faces=bm.faces)
    if bm.faces[:][0].normal.z < 0: bmesh.ops.reverse_faces(bm, faces=bm.faces)
    return finish(bm, mirror=False)


def shell(longest=CELL):
    bm = bmesh.new()
    w, b, f, h = WIDE, -BACK, -FRONT, HIGH     # Blender's y runs backwards
    face(bm, [(w, b, 0), (w, b, h), (w, f, h), (w, f, 0)], 'wall')
    face(bm, [(-w, b, 0), (-w, f, 0), (-w, f, h), (-w, b, h)], 'wall')
    face(bm, [(-w, f, 0), (w, f, 0), (w, f, h), (-w, f, h)], 'wall')
    face(bm, [(-w, b, h), (-w, f, h), (w, f, h), (w, b, h)], 'ceiling')
    face(bm, [(-w, b, LINTEL), (-w, b, h), (w, b, h), (w, b, LINTEL)], 'wall')
    for side in (-1, 1):
        corners = [(side * DOOR, b, 0), (side * DOOR, b, LINTEL), (side * w, b, LINTEL), (side * w, b, 0)]
        face(bm, corners if side > 0 else corners[::-1], 'wall')
    # Normals look into the room.
    middle = Vector((0, 0, h / 2))
    for made in bm.faces:
        made.normal_update()
        if made.normal.dot(middle - made.calc_center_median()) < 0: made.normal_flip()
    return finish(divided(bm, longest), mirror=False)


def fittings():
    bm = bmesh.new()
    box = lambda x, f, z, m, **more: mesh.box(bm, x, f, z, NAMES[m], **more)  # noqa: E731
    for side in (-1, 1):
        pair = sorted((side * DOOR, side * (DOOR + .8)))
        box(pair, (BACK - .6, BACK + .25), (0, LINTEL), 'concrete', bevel=.04)
        # A step of light along each wall, and slanted panels above it.
        wall = sorted((side * WIDE, side * (WIDE - .06)))
        box(wall, (BACK + .3, FRONT - .3), (1.06, 1.13), 'line')
        for k in range(4):
            start = BACK + 2.2 + k * 5
            u, v = (0, -1, 0), (0, 0, 1)
            mesh.plate(bm, [(start, 1.7), (start + 3.6, 1.7), (start + 4.4, 4.3), (start + .8, 4.3)], (side * WIDE, 0, 0), u, v, (-side * .08, 0, 0), NAMES['panel'])
            mesh.plate(bm, [(start + 3.85, 1.7), (start + 4.1, 1.7), (start + 4.9, 4.3), (start + 4.65, 4.3)], (side * WIDE, 0, 0), u, v, (-side * .09, 0, 0), NAMES['sun'])
    box((-DOOR - .8, DOOR + .8), (BACK - .7, BACK + .35), (LINTEL, LINTEL + .34), 'sun', bevel=.03)
    box((-DOOR, DOOR), (BACK - .2, BACK + .1), (0, .015), 'concrete')
    for k, x in enumerate((-6.5, -2.2, 2.2, 6.5)):
        long = 7.5 if k in (1, 2) else 6
        box((x - .28, x + .28), (1 - long, 1 + long), (HIGH - .16, HIGH - .1), 'lamp')
        box((x - .42, x + .42), (.8 - long, 1.2 + long), (HIGH - .1, HIGH), 'steel')
    # The shutter ahead, drawers, a bench.
    for k in range(12): box((-5, 5), (FRONT - .12, FRONT), (.05 + k * .34, .33 + k * .34), 'panel', bevel=.03)
    for x, m in ((-9.4, 'red'), (-8, 'red'), (8.1, 'sun'), (9.5, 'sun')):
        box((x - .62, x + .62), (FRONT - .8, FRONT - .1), (.1, 1.25), m, bevel=.04)
        for k in range(4): box((x - .54, x + .54), (FRONT - .84, FRONT - .78), (.18 + k * .26, .39 + k * .26), 'steel')
    for x, f, count in ((10.6, -7.9, 4), (10.4, -6.3, 3), (-10.7, -8, 4), (-10.5, 8.4, 3)):
        for k in range(count): tyre(bm, x, f, .14 + k * .275, 'sun' if k % 2 else 'steel')
    return finish(bm, mirror=False)


def tyre(bm, x, f, z, rim):
    """Lies flat on its stack."""
    start = set(bm.verts)
    mesh.lathe(bm, [(-.11, .2), (-.13, .34), (-.09, .38), (.09, .38), (.13, .34), (.11, .2)], 12, NAMES['tyre'])
    mesh.lathe(bm, [(.115, .21), (.115, .235)], 12, NAMES[rim])
    for v in bm.verts:
        if v not in start: v.co = Vector((x + v.co.y, -f + v.co.z, z + v.co.x))


def spotlight(surface):
    """The lamps are aimed at the car: the floor darkens around it, but for the day that comes in through the open wall."""
    x, y = surface.points[..., 0], surface.points[..., 1]
    around = np.clip((np.hypot(x, y) - 2.2) / 6, 0, 1)
    inside = np.clip((-BACK - y) / 4, 0, 1)
    surface.colors *= (1 - .62 * np.minimum(around, inside) ** .8)[..., None]


polished, walls, things = floor('floor'), shell(), fittings()
room = blockers(polished, walls, things, ground=False)
# What only mirrors the room needs little of it.
polished_far, walls_far = floor('floor', steps=4), shell(COARSE)
# Below the polished floor lies the same without a mirror, for machines that draw none.
plain, plain_far = floor('plain', -.012, steps=10), floor('plain', -.012, steps=4)
for part in polished, polished_far, walls, walls_far, things: occlude(part, room, reach=7, rays=64, lift=.02, darkest=.2)
for part in plain, plain_far: occlude(part, room, reach=7, rays=64, lift=.05, darkest=.2)
for part in polished, polished_far, plain, plain_far: spotlight(part)
write(HERE / 'Floor.glb', Node('Floor', [Node('near', mesh=polished), Node('far', mesh=polished_far)]), PALETTE)
write(HERE / 'Room.glb', Node('Room', [Node('near', mesh=walls + plain + things), Node('far', mesh=walls_far + plain_far)]), PALETTE)
print(dict(floor=len(polished), shell=len(walls), fittings=len(things), far=len(polished_far) + len(plain_far) + len(walls_far)))
