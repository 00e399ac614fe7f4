"""The body: a smooth box from the ring table, with everything else cut into it."""
import math

import bmesh
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from Kit import mesh
from Kit.palette import INDEX

FRONT, SIDE = 3, 9    # cage steps across the nose and along a side


def rings_of(design):
    """Each ring: the plan outline moved inwards along its normal, at its height."""
    plan = [Vector(p) for p in zip(*design.outline)]
    rings = []
    for insets, heights in design.rings:
        ring = []
        for i, p in enumerate(plan):
            before = plan[i - 1] if i else Vector((-plan[1].x, plan[1].y))
            after = plan[i + 1] if i < len(plan) - 1 else Vector((-plan[-2].x, plan[-2].y))
            along = (after - before).normalized()
            inwards = Vector((along.y, -along.x))
            if inwards.dot(Vector((p.x, p.y * .3))) > 0: inwards = -inwards
            q = p + inwards * insets[i]
            ring.append((q.x if 0 < i < len(plan) - 1 else 0, q.y, heights[i]))
        rings.append(ring)
    return rings


def lid_of(top, front, side, height, ease):
    """Inner points of a lid: x in proportion, f blended from its edges."""
    def lid(i, j):
        t, edge, last = i / front, top[front + j], len(top) - 1
        near_front, near_rear = max(0, 1 - j / ease), max(0, 1 - (side - j) / ease)
        f = edge[1] + (top[i][1] - top[front][1]) * near_front + (top[last - i][1] - top[last - front][1]) * near_rear
        return edge[0] * (top[i][0] / top[front][0] if i else 0), f, height(i, j, t, f, edge[2])
    return lid


def swell(design, bm):
    """Pushes the skin outwards round the wheels."""
    amount, fade = design.wheels.flare
    for v in bm.verts:
        if abs(v.co.x) < .5: continue
        for f, z, radius in design.arches():
            k = 1 - max(0, min(1, (math.hypot(-v.co.y - f, v.co.z - z) - radius) / fade))
            v.co.x += math.copysign(amount * k * k * (3 - 2 * k) * min(1, (abs(v.co.x) - .5) / .3), v.co.x)
    bm.normal_update()


def taper(design, surface):
    """Draws the nose in ahead of the front axle, with everything on it. Who looks along the car from behind sees the wing and the tyre, and no bumper beyond them."""
    start, reach = design.wheels.front - .03, design.wheels.radius + .12
    x, f = surface.points[..., 0], -surface.points[..., 1]
    t = np.clip((f - start) / reach, 0, 1)
    share = 1 - design.taper * t * t * (3 - 2 * t)
    slope = design.taper * 6 * t * (1 - t) / reach    # how fast the share changes towards the tail
    normals = np.stack([surface.normals[..., 0] / share, surface.normals[..., 1] - x * slope / share * surface.normals[..., 0], surface.normals[..., 2]], -1)
    surface.points = np.stack([x * share, -f, surface.points[..., 2]], -1)
    surface.normals = normals / np.linalg.norm(normals, axis=-1, keepdims=True)
    return surface


def cut_arch(design, bm, f, z, radius, steps):
    """Opens the skin over a wheel and turns the edge inwards as a lip.
    In a drift one looks at what lies before the front wheels from behind: there it is painted, and as wide as a bumper's corner."""
    inner = design.wheels.track - .15
    outline = [(f + radius * math.cos(a), z + radius * math.sin(a)) for a in np.linspace(0, math.pi, steps + 1)]
    outline += [(f - radius * .99, 0), (f + radius * .99, 0)]
    faces = mesh.cut_outline(bm, outline, 'side', lambda c, n: c.x > inner and (n.x > .25 or c.z < .3), facing=-.3)
    edges = mesh.border(faces)
    bmesh.ops.delete(bm, geom=faces, context='FACES')
    edges = [e for e in edges if e.is_valid and len(e.link_faces) == 1]
    verts, lip = mesh.extrude(bm, edges)
    def before(co): return 0 < f < -co.y
    for face in lip:
        face.material_index = INDEX['paint' if before(face.calc_center_median()) else 'dark']    # elsewhere paint would mirror the floor
    for v in verts:
        away = Vector((v.co.y + f, v.co.z - z))
        k = 1 - .012 / max(away.length, .02)
        v.co = Vector((v.co.x - (.08 if before(v.co) else .035), away.x * k - f, max(.12, z + away.y * k)))


def wheel_houses(design, master, detail):
    """Dark half tubes behind the arches, kept below the skin. Where nose and sills hide them, their ends hang down to the floor."""
    bm = bmesh.new()
    width = design.wheels.width
    for f, z, radius in design.arches():
        r, inner = radius + .012, design.wheels.track - width - .10
        profile = [(inner, .03), (inner, r), (inner + .12, r), (inner + .25, r), (1.0, r)]
        if detail.level == 0: profile = profile[1::3]
        known = len(bm.verts)
        mesh.lathe(bm, profile, (5, 9, 14)[detail.level], INDEX['dark'], -math.pi * .58, math.pi * .58)
        rings = list(bm.verts)[known:]
        for v in rings: v.co += Vector((0, -f, z))
        for v in rings[:len(profile)] + rings[-len(profile):]:
            if f > 0 or -v.co.y > f: v.co.y, v.co.z = math.copysign(r, v.co.y + f) - f, design.belly.get('floor', .135) + .005
    deep = .03 if detail.level else .13    # the coarse skin lies deeper than the smooth one
    for v in bm.verts:
        if v.co.x > .9: v.co.x = min(.97, master.tree.find_nearest(v.co)[0].x - deep)
        top = master.height(v.co.x, -v.co.y)
        if top: v.co.z = min(v.co.z, top - deep / 2)
    bmesh.ops.reverse_faces(bm, faces=bm.faces)    # seen from within
    return bm


def apply_cut(bm, cut, master, detail):
    def accept(c, n):
        if cut.where and not cut.where(c.x, -c.y, c.z, n): return False
        return master.distance(c) < max(cut.slack, detail.slack)

    most = (10, 14, 99)[detail.level]
    outline = mesh.fewer_corners(mesh.rounded(cut.outline, cut.corner, min(2, detail.corner)), most)
    faces = mesh.cut_outline(bm, outline, cut.view, accept, cut.facing)
    if not faces: raise ValueError(f'a cut in {cut.view} view meets nothing: {cut.outline}')
    material, wall = INDEX[cut.material], INDEX[cut.wall]
    if cut.push and detail.level: faces = mesh.push_in(bm, faces, cut.push, cut.shrink, material, wall)
    elif cut.rim and detail.level: faces = mesh.inset(bm, faces, cut.rim, cut.depth, material, wall)
    else: mesh.paint(faces, material)
    region = bm.faces.layers.int['region']    # survives splitting, so that lamps can overlap each other
    number = max((f[region] for f in bm.faces), default=0) + 1
    for f in faces: f[region] = number
    for lamp, shape in cut.lamps if detail.level else cut.lamps[:2 if cut.view == 'rear' else 1]:
        mesh.paint(mesh.cut_outline(bm, mesh.fewer_corners(shape, most), cut.view, facing=-1, only=[f for f in bm.faces if f[region] == number]), INDEX[lamp])


def sink_cockpit(bm, outline, floor, material, detail):
    """Opens the body below the cabin down to a flat floor."""
    faces = mesh.cut_outline(bm, mesh.rounded(outline, .1, 2 if detail.level else 0), 'top', lambda c, n: c.z > floor + .1)
    faces = mesh.push_in(bm, faces, (0, 0, 0), .97, material, material)
    verts = mesh.unique(v for f in faces for v in f.verts)
    for v in verts: v.co.z = floor
    bmesh.ops.dissolve_limit(bm, angle_limit=.02, verts=verts, edges=mesh.unique(e for f in faces for e in f.edges))
    bm.normal_update()    # or later cuts would take its walls for skin


def trim_inside(design, bm, body, roof, detail):
    """What lies under the cabin is seen through its windows: no paint there, up to where the two meet."""
    deep = .01 if detail.level else .04
    def covered(x, f): return (roof.height(x, f) or 0) > (body.height(x, f) or 9) + deep
    middle = sum(f for _, f, _ in design.cabin[0]) / len(design.cabin[0])
    shares = np.arange(1.05, .5, -.01)
    outline = [next(((x * k, middle + (f - middle) * k) for k in shares if covered(x * k, middle + (f - middle) * k)), None) for x, f, _ in design.cabin[0]]
    outline = mesh.fewer_corners([p for p in outline if p], 10 if detail.level else 6)
    bm.normal_update()
    mesh.paint(mesh.cut_outline(bm, outline, 'top', lambda c, n: n.z > .3), INDEX['gloss-cabin'])


def cage_of(design):
    """The box that becomes the body when it is rounded."""
    rings = rings_of(design)
    line_f, line_z = zip(*sorted(design.lid))

    def height(i, j, t, f, edge):
        return np.interp(f, line_f, line_z) * (1 - t ** 3) + edge * t ** 3 - (design.valley if i == 2 and j < 5 else 0)

    return mesh.box_cage(rings, FRONT, SIDE, lid_of(rings[-1], FRONT, SIDE, height, 3), design.creases)


def build(design, detail, triangles):
    """The left half of the body, all cuts made, and its smooth master."""
    bm, master = mesh.smooth_half(cage_of(design), triangles, detail.level < 2 and detail.coarse)
    bm.faces.layers.int.new('region')
    swell(design, bm)
    swell(design, master.bm)
    master.refresh()
    for arch in design.arches(): cut_arch(design, bm, *arch, detail.arch)
    houses = wheel_houses(design, master, detail)
    if design.cockpit_opening:
        sink_cockpit(bm, design.cockpit_opening, design.floor, INDEX['dark' if design.open_top else 'gloss-cabin'], detail)
    for cut in design.cuts:
        if cut.detail <= detail.level: apply_cut(bm, cut, master, detail)
    mesh.merge(bm, houses)
    return bm, master


def seams(design, detail, surface, master):
    """Dark lines of doors, bonnet and boot, laid on the finished skin; in a race the doors' alone. Soft at both sides: from afar they fade instead of breaking up."""
    tree = BVHTree.FromPolygons([tuple(p) for p in surface.points.reshape(-1, 3)],
                                [(i, i + 1, i + 2) for i in range(0, len(surface) * 3, 3)])
    bm = bmesh.new()
    for view, line, *width in design.seams:
        if detail.level < 2 and (view != 'side' or abs(line[0][1] - line[-1][1]) < .12): continue
        mesh.ribbon(bm, tree, mesh.eased(line, .16), view, *(width or [.022]), INDEX['unlit-seam'], lambda p: master.distance(p) < detail.slack + .004, *((.05, .018), (.025, .010))[detail.level - 1])
    return bm
