"""Mesh building on bmesh. Points are authored as (x, f, z): x to the car's left, f forward, z up.

Collections of mesh elements are dicts, never sets: their order must not change from run to run.
For the same reason `extrude` and `push_in` make their walls themselves: Blender's extrusions do it in the order of memory addresses.
"""
import math

import bmesh
import bpy
from mathutils import Vector
from mathutils.bvhtree import BVHTree
from mathutils.geometry import barycentric_transform


def point(x, f, z):
    """An authored point in Blender's space."""
    return Vector((x, -f, z))


def unique(items):
    return list(dict.fromkeys(items))


def evaluated(bm, *modifiers):
    """The mesh after Blender modifiers, each given as (type, {setting: value})."""
    mesh = bpy.data.meshes.new('tmp')
    bm.to_mesh(mesh)
    holder = bpy.data.objects.new('tmp', mesh)
    if bm.verts.layers.deform: holder.vertex_groups.new(name='coarse')
    bpy.context.scene.collection.objects.link(holder)
    for kind, settings in modifiers:
        modifier = holder.modifiers.new(kind, kind)
        for key, value in settings.items():
            setattr(modifier, key, value)
    result = bmesh.new()
    result.from_mesh(holder.evaluated_get(bpy.context.evaluated_depsgraph_get()).to_mesh())
    bpy.data.objects.remove(holder)
    bpy.data.meshes.remove(mesh)
    return result


def merge(bm, other):
    """Moves all of `other` into `bm`."""
    mesh = bpy.data.meshes.new('tmp')
    other.to_mesh(mesh)
    other.free()
    bm.from_mesh(mesh)
    bpy.data.meshes.remove(mesh)


def reduce(bm, triangles, coarse=None):
    """Collapses edges until only so many triangles are left, fewest where `coarse`(point) is near 1."""
    bmesh.ops.triangulate(bm, faces=bm.faces)
    settings = dict(ratio=min(1, triangles / len(bm.faces)))
    if coarse:
        layer = bm.verts.layers.deform.verify()
        for v in bm.verts: v[layer][0] = coarse(v.co)
        settings |= dict(vertex_group='coarse', vertex_group_factor=.01)
    result = evaluated(bm, ('DECIMATE', settings))
    bm.free()
    if coarse: result.verts.layers.deform.remove(result.verts.layers.deform.active)
    result.normal_update()
    return result


class Master:
    """The untouched smooth surface: source of normals and target of ray casts."""

    def __init__(self, bm):
        bmesh.ops.triangulate(bm, faces=bm.faces)
        self.bm = bm
        self.refresh()

    def refresh(self):
        self.bm.faces.ensure_lookup_table()
        self.bm.normal_update()
        self.tree = BVHTree.FromBMesh(self.bm)

    def distance(self, p):
        return self.tree.find_nearest(p)[3] or 0

    def nearest(self, p):
        """Smooth normal at the closest point, and the distance to it."""
        co, _, index, distance = self.tree.find_nearest(p)
        a, b, c = (loop.vert for loop in self.bm.faces[index].loops)
        normal = barycentric_transform(co, a.co, b.co, c.co, a.normal, b.normal, c.normal)
        return normal.normalized(), distance

    def soft(self, p, reach):
        """The same, as a mean over the surface within a distance."""
        normal, distance = self.nearest(p)
        side = normal.orthogonal().normalized() * reach
        up = normal.cross(side)
        around = [self.nearest(p + o)[0] for o in (side, -side, up, -up, (side + up) * .35, -(side + up) * .35, (side - up) * .35, (up - side) * .35)]
        return sum((n for n in around if reach < .05 or n.dot(normal) > .85), normal).normalized(), distance

    def height(self, x, f):
        """Height of the surface seen from above, or None beside it."""
        hit = self.tree.ray_cast(Vector((x, -f, 9)), Vector((0, 0, -1)))[0]
        return hit and hit.z

    def nose(self, x, z):
        """How far ahead the surface reaches there."""
        return -self.tree.ray_cast(Vector((x, -9, z)), Vector((0, 1, 0)))[0].y


def smooth_half(cage, triangles, coarse=None):
    """Mirrors and rounds a cage. Gives its left half, reduced, and the full smooth surface as master."""
    mirror = ('MIRROR', dict(merge_threshold=1e-4, use_clip=True))
    half = evaluated(cage, mirror, ('SUBSURF', dict(levels=3)))
    fine = evaluated(cage, mirror, ('SUBSURF', dict(levels=4)))
    cage.free()
    bmesh.ops.recalc_face_normals(fine, faces=fine.faces)
    bmesh.ops.delete(half, geom=[f for f in half.faces if f.calc_center_median().x < 0], context='FACES')
    bmesh.ops.recalc_face_normals(half, faces=half.faces)
    half = reduce(half, triangles, coarse)
    for v in half.verts:
        if v.co.x < .004:
            v.co.x = 0
    return half, Master(fine)


def box_cage(rings, front, side, lid, creases):
    """Half a box from stacked rings, each running front centre, corner, side, corner, rear centre.

    `lid`(i, j) gives the inner points of the top; `creases` are (ring, value or value per edge).
    """
    bm = bmesh.new()
    count = front * 2 + side + 1
    rows = [[bm.verts.new(point(*p)) for p in ring] for ring in rings]
    for low, high in zip(rows, rows[1:]):
        for i in range(count - 1):
            bm.faces.new((low[i], low[i + 1], high[i + 1], high[i]))
    top = rows[-1]

    def lid_vertex(i, j):
        if j == 0: return top[i]
        if j == side: return top[count - 1 - i]
        if i == front: return top[front + j]
        return bm.verts.new(point(*lid(i, j)))

    grid = [[lid_vertex(i, j) for j in range(side + 1)] for i in range(front + 1)]
    for i in range(front):
        for j in range(side):
            bm.faces.new((grid[i][j], grid[i + 1][j], grid[i + 1][j + 1], grid[i][j + 1]))
    layer = bm.edges.layers.crease.verify()
    for ring, crease in creases:
        for i in range(count - 1):
            bm.edges.get((rows[ring][i], rows[ring][i + 1]))[layer] = crease[i] if isinstance(crease, list) else crease
    bm.normal_update()
    return bm


def rounded(outline, radius, steps):
    """A polygon with filleted corners."""
    if not radius or not steps: return list(outline)
    out = []
    for i, corner in enumerate(outline):
        p = Vector(corner)
        a, b = Vector(outline[i - 1]) - p, Vector(outline[(i + 1) % len(outline)]) - p
        d = min(radius, a.length * .48, b.length * .48)
        a, b = p + a.normalized() * d, p + b.normalized() * d
        for k in range(steps + 1):
            t = k / steps
            out.append(tuple(a * (1 - t) ** 2 + p * 2 * t * (1 - t) + b * t * t))
    return out


def eased(line, radius, steps=5):
    """An open line that takes its corners in curves."""
    out = [Vector(line[0])]
    for a, p, b in zip(line, line[1:], line[2:]):
        p = Vector(p)
        a, b = Vector(a) - p, Vector(b) - p
        reach = min(radius, a.length * .48, b.length * .48)
        a, b = p + a.normalized() * reach, p + b.normalized() * reach
        out += [a * (1 - t) ** 2 + p * 2 * t * (1 - t) + b * t * t for t in (k / steps for k in range(steps + 1))]
    return out + [Vector(line[-1])]


def fewer_corners(outline, most):
    """Drops the corners that matter least until no more than `most` are left."""
    outline = list(outline)

    def weight(i):
        a, b, c = outline[i - 1], outline[i], outline[(i + 1) % len(outline)]
        return abs((b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]))

    while len(outline) > most: outline.pop(min(range(len(outline)), key=weight))
    return outline


# A view is its two drawing axes and the direction towards the eye.
VIEWS = dict(
    side=(Vector((0, -1, 0)), Vector((0, 0, 1)), Vector((1, 0, 0))),
    front=(Vector((1, 0, 0)), Vector((0, 0, 1)), Vector((0, -1, 0))),
    rear=(Vector((1, 0, 0)), Vector((0, 0, 1)), Vector((0, 1, 0))),
    top=(Vector((1, 0, 0)), Vector((0, -1, 0)), Vector((0, 0, 1))),
)


def cut_outline(bm, outline, view, accept=lambda centre, normal: True, facing=.05, only=None):
    """Cuts a convex outline into the surface as seen from a view and gives back the faces inside.

    Only faces that an outline edge really crosses are split, so the rest of the surface stays as it was.
    """
    u, v, eye = VIEWS[view]
    area = sum(a[0] * b[1] - b[0] * a[1] for a, b in zip(outline, outline[1:] + outline[:1]))
    outline = outline if area > 0 else outline[::-1]
    low = [min(p[k] for p in outline) for k in (0, 1)]
    high = [max(p[k] for p in outline) for k in (0, 1)]
    edges = [(a, b) for a, b in zip(outline[-1:] + outline[:-1], outline) if math.dist(a, b) > 1e-5]

    def flat(face):
        return [(w.co.dot(u), w.co.dot(v)) for w in face.verts]

    def left_of(a, b, q):
        return (b[0] - a[0]) * (q[1] - a[1]) - (b[1] - a[1]) * (q[0] - a[0])

    def seen(face):
        if face.normal.dot(eye) < facing or not accept(face.calc_center_median(), face.normal): return False
        return all(max(q[k] for q in flat(face)) > low[k] and min(q[k] for q in flat(face)) < high[k] for k in (0, 1))

    def crosses(face, a, b):
        corners, length = flat(face), math.dist(a, b)
        s = [left_of(a, b, q) for q in corners]
        if min(s) > -3e-4 * length or max(s) < 3e-4 * length: return False
        t = [((q[0] - a[0]) * (b[0] - a[0]) + (q[1] - a[1]) * (b[1] - a[1])) / length ** 2 for q in corners]
        meets = [t[i - 1] + (t[i] - t[i - 1]) * s[i - 1] / (s[i - 1] - s[i]) for i in range(len(s)) if s[i - 1] * s[i] < 0]
        return bool(meets) and max(meets) > 0 and min(meets) < 1

    pool = [f for f in (bm.faces if only is None else only) if f.is_valid and seen(f)]
    for a, b in edges:
        hit = [f for f in pool if crosses(f, a, b)]
        if not hit: continue
        parts = unique([*hit, *(e for f in hit for e in f.edges), *(w for f in hit for w in f.verts)])
        normal = (u * (b[0] - a[0]) + v * (b[1] - a[1])).cross(eye).normalized()
        cut = bmesh.ops.bisect_plane(bm, geom=parts, dist=3e-4, plane_co=u * a[0] + v * a[1], plane_no=normal)
        pool = unique([f for f in pool if f.is_valid] + [g for g in cut['geom'] if isinstance(g, bmesh.types.BMFace)])

    def inside(face):
        c = face.calc_center_median()
        return all(left_of(a, b, (c.dot(u), c.dot(v))) > 0 for a, b in edges)

    return [f for f in pool if inside(f)]


def border(faces):
    """The edges round a region."""
    region = set(faces)
    return [e for e in unique(e for f in faces for e in f.edges) if any(f not in region for f in e.link_faces)]


def paint(faces, material):
    for f in faces:
        f.material_index = material


def extrude(bm, edges):
    """Draws a wall out of a mesh's open edges. It is as flat as they are until its new corners, which are given back with its faces, are moved."""
    corners = {v: bm.verts.new(v.co, v) for v in unique(v for e in edges for v in e.verts)}
    sides = [(loop.link_loop_next.vert, loop.vert, loop.face) for loop in (e.link_loops[0] for e in edges)]
    return list(corners.values()), [bm.faces.new((a, b, corners[b], corners[a]), face) for a, b, face in sides]


def push_in(bm, faces, offset, shrink, floor, walls):
    """Sinks a region by a vector and shrinks it towards its middle. Gives back the new floor."""
    region = set(faces)
    rim = [loop for f in faces for loop in f.loops if sum(g in region for g in loop.edge.link_faces) == 1]
    corners = {v: bm.verts.new(v.co, v) for v in unique(v for f in faces for v in f.verts)}
    new = [bm.faces.new([corners[v] for v in f.verts], f) for f in faces]
    sides = [bm.faces.new((a, b, corners[b], corners[a]), loop.face) for loop in rim for a, b in [(loop.vert, loop.link_loop_next.vert)]]
    verts = list(corners.values())
    bmesh.ops.delete(bm, geom=faces, context='FACES')
    middle = sum((v.co for v in verts), Vector()) / len(verts)
    for v in verts:
        on_middle = abs(v.co.x) < 1e-5
        v.co = middle + (v.co - middle) * shrink + Vector(offset)
        if on_middle: v.co.x = 0
    bmesh.ops.delete(bm, geom=[f for f in sides if all(abs(v.co.x) < 1e-4 for v in f.verts)], context='FACES')
    paint([f for f in sides if f.is_valid], walls)
    paint(new, floor)
    return new


def inset(bm, faces, width, depth, inner, rim):
    """Gives a region a narrow frame and sinks what is within."""
    made = bmesh.ops.inset_region(bm, faces=faces, thickness=width, depth=-depth, use_even_offset=True, use_boundary=False)
    paint(made['faces'], rim)
    faces = [f for f in faces if f.is_valid]
    paint(faces, inner)
    return faces


def skin(bm, sections, material, caps=True, closed=True):
    """A surface through point rings of equal count."""
    rows = [[bm.verts.new(p) for p in section] for section in sections]
    n = len(rows[0])
    faces = [bm.faces.new((a[i], a[(i + 1) % n], b[(i + 1) % n], b[i]))
             for a, b in zip(rows, rows[1:]) for i in range(n if closed else n - 1)]
    if caps: faces += [bm.faces.new(rows[0][::-1]), bm.faces.new(rows[-1])]
    bmesh.ops.recalc_face_normals(bm, faces=faces)
    paint(faces, material)
    return faces


def lathe(bm, profile, steps, material, start=0., end=2 * math.pi):
    """Turns a profile of (x, radius) about the x axis."""
    full = abs(end - start - 2 * math.pi) < 1e-6
    angles = [start + (end - start) * k / steps for k in range(steps if full else steps + 1)]
    rings = [[bm.verts.new((x, r * math.sin(a), r * math.cos(a))) for x, r in profile] for a in angles]
    faces = []
    for k in range(steps):
        a, b = rings[k], rings[(k + 1) % len(rings)]
        faces += [bm.faces.new((a[i], a[i + 1], b[i + 1], b[i])) for i in range(len(profile) - 1)]
    paint(faces, material)
    return faces


def box(bm, x, f, z, material, bevel=0, taper=1):
    """A box between pairs of x, f and z; its top may be smaller than its bottom."""
    corners = [(x[0], -f[0]), (x[1], -f[0]), (x[1], -f[1]), (x[0], -f[1])]
    cx, cy = (x[0] + x[1]) / 2, -(f[0] + f[1]) / 2
    faces = skin(bm, [[(a, b, z[0]) for a, b in corners],
                      [(cx + (a - cx) * taper, cy + (b - cy) * taper, z[1]) for a, b in corners]], material)
    if bevel:
        edges = unique(e for face in faces for e in face.edges)
        paint(bmesh.ops.bevel(bm, geom=edges, offset=bevel, segments=1, affect='EDGES')['faces'], material)


def plate(bm, outline, origin, u, v, thickness, material):
    """A flat outline drawn on the axes u and v, given a thickness vector."""
    origin, u, v, thickness = map(Vector, (origin, u, v, thickness))
    base = [origin + u * p[0] + v * p[1] for p in outline]
    return skin(bm, [base, [p + thickness for p in base]], material)


def ribbon(bm, tree, line, view, width, material, accept=lambda p: True, step=.025, lift=.010):
    """Lays a narrow band on a surface along a line drawn in a view. It covers in the middle and fades to its sides,
    and stands up like a tent: seen flatly it would else break up into dots."""
    u, v, eye = VIEWS[view]
    cover = bm.verts.layers.float.get('cover') or bm.verts.layers.float.new('cover')
    points = []
    for a, b in zip(line, line[1:]):
        a, b = Vector(a), Vector(b)
        n = max(1, round((b - a).length / step))
        points += [a.lerp(b, i / n) for i in range(n)]
    points.append(Vector(line[-1]))
    hits = [tree.ray_cast(u * p[0] + v * p[1] + eye * 6, -eye) for p in points]
    hits = [(h[0], h[1]) for h in hits if h[0] and accept(h[0])]
    previous = None
    for i, (p, normal) in enumerate(hits):
        along = hits[min(i + 1, len(hits) - 1)][0] - hits[max(i - 1, 0)][0]
        across = normal.cross(along).normalized() * width / 2
        row = [bm.verts.new(p + across * side + normal * (0 if side else lift)) for side in (1, 0, -1)]
        row[1][cover] = .9
        if previous:
            for a, b in ((0, 1), (1, 2)): bm.faces.new((previous[b], row[b], row[a], previous[a])).material_index = material
        previous = row
