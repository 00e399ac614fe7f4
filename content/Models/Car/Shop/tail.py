"""What is bolted to tail and nose: bumpers, strips, badges, the number plate. All of it follows the body's own shape, and round its corners."""
import math

import bmesh
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from Kit import mesh
from Kit.palette import INDEX
from Shop import letters

DEPTH = 1.0    # from the end of the car to the point that its tail or nose is seen from within


class Tail:
    """Builds on the tail's skin. A place is (x, z); x beyond the corner goes on along the side, towards the wheel."""

    way = 1    # it looks backwards

    def __init__(self, bm, design, detail, tree):
        self.bm, self.detail, self.tree = bm, detail, tree
        self.end = self.way * min(f * self.way for f in design.outline[1])
        self.heart = -self.end - DEPTH * self.way

    def on(self, x, z, out=0):
        """The point on the skin, or `out` metres before it."""
        away = Vector((x, DEPTH * self.way, 0)).normalized()
        for higher in np.arange(0, .2, .02):    # what hangs below the skin follows its lower edge
            hit, normal, *_ = self.tree.ray_cast(Vector((0, self.heart, z + higher)) + away * 4, -away, 4)    # or it would go on to the nose
            if hit: break
        else: raise ValueError(f'no skin at {x}, {z}')
        hit.z = z
        flat = Vector((normal.x if x else 0, normal.y, 0))
        if x == 0: hit.x = 0
        return hit + (flat.normalized() if flat.length > .2 else away) * out

    def line(self, left, right, fine):
        """Places for sections from the middle outwards: few across the flat, most round the corner."""
        steps = max(1, round(fine * (.30, .7, 1)[self.detail.level]))
        first, last = math.atan(left / DEPTH), math.atan(right / DEPTH)
        return [math.tan(first + (last - first) * (1 - (1 - t) ** 1.5)) * DEPTH for t in np.linspace(0, 1, steps + 1)]

    def fade(self, left):
        """How far a bumper stands out so many sections before its end."""
        return (0, .62, .9, 1)[min(3, left)] if self.detail.level else min(1, left)

    def band(self, left, right, z, profile, material, fine=10, ends=True, upright=False):
        """Runs a profile of (up, out) along the tail. `z` may be a function of x. With `ends` it sinks into the skin there.
        An `upright` one measures `out` from the skin at `z`, whatever that does above and below."""
        places = self.line(left, right, fine)
        height = z if callable(z) else lambda x: z
        rows = []
        for i, x in enumerate(places):
            full = self.fade(len(places) - 1 - i) if ends else 1
            row = [self.on(x, height(x) + (0 if upright else up), out * full - .01 * (1 - full)) for up, out in profile]
            for p, (up, _) in zip(row, profile): p.z = height(x) + up
            rows.append(row)
        faces = mesh.skin(self.bm, rows, material, caps=False, closed=False)
        for f in faces: f.normal_update()
        if sum(f.normal.dot(f.calc_center_median() - Vector((0, self.heart, f.calc_center_median().z))) for f in faces) < 0:
            bmesh.ops.reverse_faces(self.bm, faces=faces)
        return faces

    def bumper(self, right, z, high, out, material, fine=11):
        """A step in the tail from the middle round the corner: its upper edge catches the light."""
        soft = min(.016, high * .3)
        profile = [(high / 2, -.01), (high / 2, out - soft), (high / 2 - soft, out), (-high / 2, out * .92), (-high / 2 - .01, -.02)]
        if material == INDEX['metal']:    # round, or chrome would mirror nothing but the road
            steps = 3 + 2 * self.detail.level
            profile = [(math.sin(a) * high / 2, math.cos(a) * out) for a in np.linspace(1.5, -1.5, steps)]
        elif self.detail.level == 0: profile = [profile[0], profile[2], profile[3]]
        self.band(0, right, z, profile, material, fine)

    def strip(self, left, right, z, high, out, material, fine=8):
        """A narrow bar: chrome, a row of light, a handle."""
        profile = [(high / 2, -.004), (high / 2, out), (-high / 2, out), (-high / 2, -.004)]
        if self.detail.level == 0: profile = profile[1:3]
        elif material == INDEX['metal']: profile[1:3] = (high / 2, out - high * .35), (high * .2, out), (-high * .2, out), (-high / 2, out - high * .35)
        self.band(left, right, z, profile, material, fine, ends=False)
        if left <= 0 or self.detail.level == 0: return
        for x in (left, right):
            face = self.bm.faces.new([self.bm.verts.new(self.on(x, z + up, o)) for up, o in profile])
            face.material_index = material
            face.normal_update()
            if face.normal.x * (x - (left + right) / 2) < 0: face.normal_flip()

    def badge(self, outline, z, out, material, x=0):
        """A flat shape, drawn from behind about (x, z)."""
        middle = self.on(x, z, out)
        slope = (self.on(x, z + .03) - self.on(x, z - .03)).normalized()
        across = Vector((1, 0, 0)) if x == 0 else (self.on(x + .02, z) - self.on(x - .02, z)).normalized()
        front = [middle + across * u + slope * v for u, v in outline]
        normal = across.cross(slope)
        if normal.y < 0: normal = -normal
        mesh.skin(self.bm, [[p - normal * (out + .01) for p in front], front], material)

    def ribs(self, places, low, high, out, material, thick=.016):
        """Upright fins of a diffuser. They end where the tail does and never hang below it."""
        if self.detail.level == 0: return
        for x in places:
            foot, head = self.on(x, low), self.on(x, high)
            side = Vector((thick / 2, 0, 0))
            outline = [head + Vector((0, -.01, 0)), head + Vector((0, out * .5, -.01)), foot + Vector((0, out, .01)), foot + Vector((0, -.01, 0))]
            mesh.skin(self.bm, [[p - side for p in outline], [p + side for p in outline]], material)


class Nose(Tail):
    way = -1


def bolted(design, detail, body):
    """What the design has at its tail beyond the skin."""
    bm = bmesh.new()
    if design.tail_end: design.tail_end(Tail(bm, design, detail, body.tree))
    return bm


def signs(design, detail, surface, body):
    """What can be read: the number plate and the car's name. Not for mirrors, so in a mesh of its own."""
    bm = bmesh.new()
    if design.plate: number_plate(bm, design, detail, surface)
    if design.title:
        z, size, material = design.title
        skin = Tail(bm, design, detail, body.tree)
        letters.write(bm, design.name.upper(), size, size[1] * .40, lambda right, up: skin.on(-right, z + up, (.03, .014, .012)[detail.level]), INDEX[material])
    return bm


def number_plate(bm, design, detail, surface):
    """A bright plate with its number."""
    x, z = design.plate if isinstance(design.plate, tuple) else (0, design.plate)
    wide, high = .225, .058
    tree = BVHTree.FromPolygons([tuple(p) for p in surface.points.reshape(-1, 3)], [(i, i + 1, i + 2) for i in range(0, len(surface) * 3, 3)])

    def skin(dx, dz):
        hit = tree.ray_cast(Vector((x + dx, 9, z + dz)), Vector((0, -1, 0)))[0]
        return hit.y if hit else -9

    low, top = (max(skin(dx, dz) for dx in (-wide, -.1, 0, .1, wide)) for dz in (-high, high))
    low, top = max(low, top - .03), max(top, low - .03)    # a plate never lies flat
    bulge = max(0, max(skin(dx, dz) - (low + (top - low) * (dz / high + 1) / 2) for dx in (-.12, 0, .12) for dz in (-.03, 0, .03)))
    low, top = low + bulge, top + bulge

    def place(right, up, lift=.012): return Vector((x - right, low + (top - low) * (up / high + 1) / 2 + lift, z + up))

    def quad(left, right, bottom, up, lift, material):
        face = bm.faces.new([bm.verts.new(place(u, v, lift)) for u, v in ((left, bottom), (left, up), (right, up), (right, bottom))])
        face.material_index = INDEX[material]
        face.normal_update()
        if face.normal.y < 0: face.normal_flip()

    quad(-wide, wide, -high, high, .010, 'gloss-plate')
    quad(-wide - .010, wide + .010, -high - .010, high + .010, .005, 'mask')
    letters.write(bm, design.number, (.026, .040), .0165, lambda u, v: place(u, v, .013), INDEX['rubber'])
