"""Wheels: a left wheel about the x axis, outer face towards +x, in three levels of detail."""
import math

import bmesh
import numpy as np
from mathutils import Vector

from Kit import mesh
from Kit.palette import INDEX
from Kit.surface import blockers, finish, occlude

METAL, DARK, RUBBER, MASK = (INDEX[k] for k in ('metal', 'dark', 'rubber', 'mask'))

# Spokes: count, and for each strand (turn at the hub, turn at the rim, half width at hub, at rim) in radians and metres.
DESIGNS = dict(
    blade=(5, [(-.0, -.26, .020, .014), (.0, .26, .020, .014)]),
    fork=(6, [(-.06, -.22, .013, .011), (.06, .22, .013, .011)]),
    turbine=(9, [(0, .42, .014, .020)]),
    star=(5, [(0, 0, .040, .026)]),
    dish=(12, [(0, 0, .010, .012)]),
    mesh=(10, [(-.0, .30, .009, .008), (.0, -.30, .009, .008)]),
    block=(6, [(0, 0, .045, .050)]),
)


def spokes(bm, design, rim, face, sections):
    count, strands = DESIGNS[design]
    hub = .045
    if design == 'dish':    # a solid plate under its ribs
        mesh.lathe(bm, [(face * .86 - .008, rim - .018), (.066 + (face * .86 - .066) * .3, rim * .55), (.056, hub)][::1 if sections > 3 else 2], 22 if sections > 3 else 12, METAL)
    for k in range(count):
        for start, end, wide, narrow in strands:
            rings = []
            for t in np.linspace(0, 1, sections):
                r = hub + (rim - .022 - hub) * t
                x = .066 + (face * .86 - .066) * t * t
                a = 2 * math.pi * k / count + start + (end - start) * max(0, t - .12) / .88
                out, along = Vector((0, math.sin(a), math.cos(a))), Vector((0, math.cos(a), -math.sin(a)))
                w = wide + (narrow - wide) * t
                edge = [(1.25, -.035), (1, -.004), (0, .002), (-1, -.004), (-1.25, -.035)]
                if sections < 4: edge = edge[1:4]
                rings.append([out * r + along * w * s + Vector((x + d, 0, 0)) for s, d in edge])
            mesh.skin(bm, rings, METAL, caps=False, closed=False)


def orient(bm):
    """Open strips have no inside: turn all faces that look inwards towards the outer face."""
    bm.normal_update()
    for f in bm.faces:
        c = f.calc_center_median()
        away = Vector((0, c.y, c.z))
        if f.material_index == METAL and f.normal.x < -.3: f.normal_flip()
        elif f.material_index == RUBBER and f.normal.dot(away) + f.normal.x * c.x * 2 < 0: f.normal_flip()
        elif f.material_index == DARK and f.normal.x < 0: f.normal_flip()
    bm.normal_update()


def near(w, design):
    bm = bmesh.new()
    h, r, rim, steps = w.width / 2, w.radius, w.rim, 28
    tyre = [(-h, rim + .03), (-h * .98, r - .03), (-h * .82, r - .004), (-h * .4, r), (h * .4, r), (h * .82, r - .004),
            (h * .98, r - .03), (h, rim + .03), (h * .93, rim - .004)]
    mesh.lathe(bm, tyre, steps, RUBBER)
    mesh.lathe(bm, [(h * .93, rim - .004), (h * .97, rim - .008), (h * .94, rim - .02), (h * .7, rim - .028)], steps, METAL)
    mesh.lathe(bm, [(h * .7, rim - .028), (-.03, rim - .03), (-.03, .0001)], steps, DARK)
    mesh.lathe(bm, [(.012, rim - .06), (.012, .08)], 20, METAL)
    mesh.lathe(bm, [(.02, .062), (.068, .056), (.078, .042), (.070, .034), (.070, .0001)], 11, METAL)
    spokes(bm, design, rim, h, 4)
    return bm


def race(w, design):
    bm = bmesh.new()
    h, r, rim, steps = w.width / 2, w.radius, w.rim, 22
    mesh.lathe(bm, [(-h, rim + .03), (-h * .85, r - .002), (h * .85, r - .002), (h, rim + .03), (h * .93, rim - .006)], steps, RUBBER)
    mesh.lathe(bm, [(h * .93, rim - .006), (h * .75, rim - .026)], steps, METAL)
    mesh.lathe(bm, [(h * .75, rim - .026), (-.01, .0001)], steps, DARK)
    mesh.lathe(bm, [(.068, .056), (.07, .0001)], 8, METAL)
    spokes(bm, design, rim, h, 2 if design in ('dish', 'mesh') else 3)
    return bm


def far(w, design):
    """Flat bright spokes on a dark disc."""
    bm = bmesh.new()
    h, r, rim, steps = w.width / 2, w.radius, w.rim, 12
    mesh.lathe(bm, [(-h, r), (h, r), (h * .9, rim)], steps, RUBBER)
    mesh.lathe(bm, [(h * .9, rim), (h * .85, rim * .9)], steps, METAL)
    mesh.lathe(bm, [(h * .85, rim * .9), (h * .5, .0001)], steps, DARK)
    count, strands = DESIGNS[design]
    for k in range(count):
        for start, end, wide, narrow in strands:
            a = 2 * math.pi * k / count
            corners = [(.02, start, -wide), (.02, start, wide), (rim, end, narrow), (rim, end, -narrow)]
            face = bm.faces.new([bm.verts.new((h * (.5 + .4 * d / rim) + .012, d * math.sin(a + turn) + side * 1.5 * math.cos(a + turn), d * math.cos(a + turn) - side * 1.5 * math.sin(a + turn)))
                                 for d, turn, side in corners])
            face.material_index = METAL
    return bm


def build(w, design):
    """The three levels by node name."""
    levels = {}
    for name, maker in (('near', near), ('race', race), ('far', far)):
        bm = maker(w, design)
        bmesh.ops.remove_doubles(bm, verts=bm.verts, dist=5e-4)
        orient(bm)
        levels[name] = finish(bm, mirror=False, sharp=32)
    for name, surface in levels.items():
        if name != 'far': occlude(surface, blockers(surface, ground=False), reach=.15, lift=.006)
    for surface in levels.values():    # what is black stays so on a bright road
        surface.colors[surface.materials == RUBBER] *= .6
        surface.colors[surface.materials == DARK] *= .3
    brake = np.abs(levels['near'].points[:, :, 0] - .012).max(1) < 1e-3
    levels['near'].colors[brake] *= .3    # spokes stand out before a dark disc
    return levels
