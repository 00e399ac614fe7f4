"""Who sits in the car: helmet, shoulders and arms that hold the wheel. `paint` becomes the helmet's colour, `accent` the suit's."""
import math

import bmesh
import numpy as np
from mathutils import Vector

from Kit import mesh
from Kit.glb import Node
from Kit.palette import INDEX
from Kit.surface import blockers, finish

HELMET = (.128, .150, .136)    # half width, length and height
ROOF_GAP = .035
SHOULDERS = .150               # below the middle of the head
EYES = [Vector(eye) for eye in (    # where a player looks from: all race long, in drifts, beside another car, and at the finish
    (0, 5.8, 2.0), (3.4, 4.8, 2.2), (-3.4, 4.8, 2.2), (5.6, .5, 1.7), (2.6, -5.2, 1.3), (-2.6, -5.2, 1.3))]
SHADE = .6                     # of the daylight, under a roof
LOWEST = .18                   # how far a driver may sink to be seen whole


def place_of(design, roof, shell):
    """Middle of the head above the left seat: as high as the roof allows, and low enough to be seen whole through the windows."""
    shift, rise, narrow = design.cockpit
    x, f = .34 * narrow, shift - .20
    tops = [roof.height(x + dx, f + df) for dx in (-.08, .10) for df in (-.14, 0, .14)] if roof else []
    z = min(min((top for top in tops if top), default=9) - ROOF_GAP - HELMET[2], 1.05 + rise)
    solid = blockers(shell.where(shell.materials != INDEX['glass']), ground=False)
    outline = [(math.sin(a) * (HELMET[0] + .015), math.cos(a) * (HELMET[2] + .025)) for a in np.linspace(-1.9, 1.9, 9)]

    def hidden(lower):
        count, head = 0, Vector((x, -f, z - lower))
        for eye in EYES:
            ahead = head - eye
            across = ahead.cross(Vector((0, 0, 1))).normalized()
            count += sum(solid.ray_cast(eye, ahead + across * u + Vector((0, 0, v)), ahead.length - .2)[0] is not None for u, v in outline)
        return count

    return x, f, z - min(np.arange(0, LOWEST, .01), key=hidden)


def helmet(fine):
    """Round, with a chin in front, a dark visor and a stripe over the top."""
    bm = bmesh.new()
    columns, rows = (12, (-.80, -.42, .05, .42, .78)) if fine else (6, (-.75, .0, .62))
    rings = []
    for height in rows:
        out = math.sqrt(1 - height * height)
        ring = []
        for k in range(columns):
            a = 2 * math.pi * (k + .5) / columns
            chin = 1.08 if height < 0 and math.cos(a) > .5 else 1
            ring.append((HELMET[0] * out * math.sin(a), -HELMET[1] * out * math.cos(a) * chin, HELMET[2] * height))
        rings.append(ring)
    mesh.skin(bm, rings, INDEX['helmet'])
    for face in bm.faces:
        middle = face.calc_center_median()
        ahead, up = -middle.y / HELMET[1], middle.z / HELMET[2]
        if fine and ahead > .35 and -.25 < up < .3 or not fine and ahead > .4 and abs(up) < .45: face.material_index = INDEX['mask']
        elif fine and abs(middle.x) < .03 and up > .3: face.material_index = INDEX['suit']
    return bm


def limb(bm, points, material, sides):
    """A tube through (x, f, z, radius)."""
    rings = []
    for x, f, z, r in points:
        rings.append([(x + r * math.sin(a), -f, z + r * math.cos(a)) for a in (2 * math.pi * k / sides for k in range(sides))])
    mesh.skin(bm, rings, INDEX[material])


def harness(bm, x, f, top):
    """Two dark belts from the seat over the shoulders."""
    for side in (-1, 1):
        line = ((f - .135, top - .12), (f - .10, top + .005), (f + .02, top + .045), (f + .11, top - .02), (f + .15, top - .20))
        mesh.skin(bm, [[(x + side * u, -b, z) for u in (.075, .125)] for b, z in line], INDEX['rubber'], caps=False, closed=False)


def torso(design, head, fine):
    """Shoulders and arms in the car's own place, hands on the wheel."""
    shift, rise, _ = design.cockpit
    x, f, z = head
    top = z - SHOULDERS
    bm = bmesh.new()
    sides = 8 if fine else 5
    sections = ((-.40, .16, .11), (-.14, .245, .125), (-.02, .235, .11), (.035, .17, .10), (.06, .10, .08)) if fine else ((-.34, .16, .11), (-.05, .24, .125), (.05, .13, .09))
    mesh.skin(bm, [[(x + wide * math.sin(a), -f - .02 + deep * math.cos(a), top + up) for a in (2 * math.pi * (k + .5) / sides for k in range(sides))]
                   for up, wide, deep in sections], INDEX['suit'])
    if fine: harness(bm, x, f, top)
    # Seen from outside alone: nobody shall look at the driver through a wheel arch.
    corners = ((x - .29, f - .30), (x + .29, f - .30), (x + .29, f + .62), (x - .29, f + .62))
    mesh.skin(bm, [[(a, -b, z) for a, b in corners] for z in (.16, top - .19)], INDEX['dark'], caps=False)
    if not fine: return bm
    for side in (-1, 1):
        hand = x + side * .145, shift + .40, min(rise + .74, top - .17)
        limb(bm, [(x + side * .14, f + .03, top - .05, .050), (x + side * .16, f + .22, top - .20, .046), (hand[0], hand[1] - .06, hand[2] - .02, .042)], 'suit', 4)
        limb(bm, [(hand[0], hand[1] - .07, hand[2] - .02, .042), (hand[0], hand[1] + .03, hand[2] + .02, .040)], 'rubber', 4)
    return bm


def build(design, head):
    """The node of a driver: the head turns on its own."""

    def levels(make):
        made = [finish(make(fine), mirror=False, sharp=60) for fine in (True, False)]
        if not design.open_top:
            for surface in made: surface.colors *= SHADE
        return [Node(name, mesh=surface) for name, surface in zip(('race', 'far'), made)]

    return Node('Driver', [Node('Torso', levels(lambda fine: torso(design, head, fine))),
                           Node('Head', levels(helmet), at=(head[0], head[2], head[1]))])
