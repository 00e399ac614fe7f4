"""Finished triangles as plain arrays: what is shaded, counted and written."""
import math

import bmesh
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from Kit.mesh import unique
from Kit.palette import INDEX

BLACK = INDEX['dark'], INDEX['gloss-cabin']


class Surface:
    """Triangles with a position, normal and colour per corner, and one material each."""

    def __init__(self, points, normals, materials, colors=None):
        self.points, self.normals, self.materials = points, normals, materials
        self.colors = np.ones_like(points) if colors is None else colors

    def __len__(self):
        return len(self.materials)

    def __add__(self, other):
        return Surface(*(np.concatenate([getattr(self, k), getattr(other, k)])
                         for k in ('points', 'normals', 'materials', 'colors')))

    def where(self, keep):
        return Surface(self.points[keep], self.normals[keep], self.materials[keep], self.colors[keep])

    def moved(self, offset):
        return Surface(self.points + np.array(offset), self.normals, self.materials, self.colors)

    def in_order(self):
        """Sorted by place: Blender's own order is not the same each time, and where light is shared between close corners the first one counts."""
        x, y, z = np.moveaxis(np.round(self.points * 1e5).astype(np.int64) + (1 << 20), -1, 0)
        places = x << 42 | y << 21 | z
        turned = np.arange(len(self))[:, None], (places.argmin(1)[:, None] + np.arange(3)) % 3
        order = np.lexsort((*self.normals[turned].reshape(-1, 9).T, self.materials, *places[turned].T[::-1]))
        return Surface(*(values[turned][order] for values in (self.points, self.normals)), self.materials[order], self.colors[turned][order])

    @staticmethod
    def empty():
        return Surface(np.zeros((0, 3, 3)), np.zeros((0, 3, 3)), np.zeros(0, int))


def mirrored(bm):
    """Adds the right half to a left half and joins them along the middle, where no wall may stand."""
    bmesh.ops.delete(bm, geom=[f for f in bm.faces if all(abs(v.co.x) < 1e-4 for v in f.verts)], context='FACES')
    for v in bm.verts:
        if abs(v.co.x) < .002: v.co.x = 0    # or a hair would stay open
    copy = bmesh.ops.duplicate(bm, geom=list(bm.verts) + list(bm.edges) + list(bm.faces))['geom']
    for v in copy:
        if isinstance(v, bmesh.types.BMVert): v.co.x = -v.co.x
    bmesh.ops.reverse_faces(bm, faces=[f for f in copy if isinstance(f, bmesh.types.BMFace)])
    bmesh.ops.remove_doubles(bm, verts=[v for v in bm.verts if abs(v.co.x) < 1e-4], dist=1e-4)
    return bm


def height(face):
    return 2 * face.calc_area() / max(e.calc_length() for e in face.edges)


def beside_sliver(face, thin=.017):
    """Faces too thin for a pixel are lit like the surface above them, or they would flash as dotted lines. What stands across, like an arch's lip, is another surface."""
    if height(face) > thin: return face
    near = [face]
    for _ in range(3):
        near = list(dict.fromkeys(near + [f for n in near for e in n.edges for f in e.link_faces if f.material_index == face.material_index and f.normal.dot(face.normal) > .3]))
        wide = [f for f in near if height(f) > thin]
        if wide: return max(wide, key=lambda f: f.calc_center_median().z)
    return face


def merge_black(bm):
    """What is black shows hardly any light that would need its corners: on a coarse skin it takes few."""
    for material in BLACK:
        inner = [e for e in bm.edges if len(e.link_faces) == 2 and all(f.material_index == material for f in e.link_faces)]
        verts = [v for v in unique(v for e in inner for v in e.verts) if all(f.material_index == material for f in v.link_faces)]
        inner.sort(key=lambda e: sorted(tuple(v.co) for v in e.verts))    # what goes first decides what stays
        verts.sort(key=lambda v: tuple(v.co))
        bmesh.ops.dissolve_limit(bm, angle_limit=math.radians(12), verts=verts, edges=inner)


def calmed(light, rounds):
    """Normals of a coarse skin, each drawn towards those of its neighbours: where few corners meet a fine swell, reflections would crumple."""
    for _ in range(rounds):
        near = {v: sorted((light[w] for w in (e.other_vert(v) for e in v.link_edges) if w in light and light[w].dot(light[v]) > .9), key=tuple) for v in light}    # sums depend on their order
        light = {v: (light[v] + sum(near[v], Vector()) / max(1, len(near[v]))).normalized() for v in light}
    return light


def finish(bm, mirror=True, master=None, sharp=35, flat=0, reach=.012, soft=.008, bend=.6):
    """Turns a built mesh into a surface and frees it.

    Edges sharper than `sharp` degrees stay hard. Corners that still lie on the `master` take its normal: clean
    reflections on few triangles. It is a mean over `soft` metres: where few corners zigzag along a crease, the light would too.
    It counts only for faces that it leaves by less than the angle whose cosine is `bend`.
    `flat` merges coplanar left-overs of cuts, in degrees.
    """
    if flat:
        bmesh.ops.dissolve_limit(bm, angle_limit=math.radians(flat), verts=bm.verts, edges=bm.edges, delimit={'MATERIAL'})
        if soft > .05: merge_black(bm)
    if mirror: mirrored(bm)
    bmesh.ops.triangulate(bm, faces=[f for f in bm.faces if len(f.verts) > 3])
    bmesh.ops.dissolve_degenerate(bm, dist=1e-4, edges=bm.edges)
    bmesh.ops.triangulate(bm, faces=[f for f in bm.faces if len(f.verts) > 3])
    bm.normal_update()
    limit = math.cos(math.radians(sharp))
    cover = bm.verts.layers.float.get('cover')
    faces = [f for f in bm.faces if f.calc_area() > 1e-7]
    normals, light = [], {}
    if master:
        found = {v: master.soft(v.co, soft) for v in bm.verts}
        light = calmed({v: normal for v, (normal, distance) in found.items() if distance < reach}, rounds=3 if soft > .05 else 0)

    for sliver in faces:
        face = beside_sliver(sliver) if master else sliver
        own = face.normal
        for loop in sliver.loops:
            smooth = Vector()
            for other in loop.vert.link_loops:
                if other.face.normal.dot(own) > limit: smooth += other.face.normal * other.calc_angle()
            smooth = smooth.normalized() if smooth.length > 1e-6 else own
            normal = light.get(loop.vert)
            if normal and normal.dot(own) > bend: smooth = normal
            normals.append(tuple(smooth))
    points = np.array([tuple(loop.vert.co) for f in faces for loop in f.loops])
    materials = np.array([f.material_index for f in faces], int)
    colors = np.repeat([loop.vert[cover] for f in faces for loop in f.loops], 3).reshape(-1, 3, 3) if cover else None
    bm.free()
    # Rounded: sums come out a hair different each time, and rays along a wall would then find it or not.
    points, normals = (np.round(np.array(values).reshape(-1, 3, 3), 5) + 0. for values in (points, normals))
    return Surface(points, normals, materials, colors).in_order()


GROUND = np.array([[[-9., -9, 0], [9, -9, 0], [9, 9, 0]], [[-9, -9, 0], [9, 9, 0], [-9, 9, 0]]])


def blockers(*surfaces, ground=True):
    """Everything that light cannot pass, ready for ray casts."""
    points = np.concatenate([s.points for s in surfaces] + ([GROUND] if ground else []))
    corners = [tuple(p) for p in points.reshape(-1, 3)]
    return BVHTree.FromPolygons(corners, [(i, i + 1, i + 2) for i in range(0, len(corners), 3)])


def occlude(surface, tree, reach=.7, rays=48, lift=.012, darkest=.15):
    """Stores how much sky each corner sees, by cosine-weighted rays."""
    spiral = [(math.sqrt((i + .5) / rays), i * 2.399963) for i in range(rays)]
    fan = [(r * math.cos(a), r * math.sin(a), math.sqrt(1 - r * r)) for r, a in spiral]
    cache = {}

    def seen(p, n):
        key = (*(round(c * 5000) for c in p), *(round(c * 10) for c in n))
        if key not in cache:
            normal = Vector(n)
            side = normal.orthogonal().normalized()
            up = normal.cross(side)
            start = Vector(p) + normal * lift
            hits = (tree.ray_cast(start, side * a + up * b + normal * c, reach)[3] for a, b, c in fan)
            cache[key] = max(darkest, sum(1 if d is None else d / reach for d in hits) / rays)
        return cache[key]

    light = [seen(p, n) for p, n in zip(surface.points.reshape(-1, 3).tolist(), surface.normals.reshape(-1, 3).tolist())]
    surface.colors = np.repeat(np.array(light), 3).reshape(-1, 3, 3)
