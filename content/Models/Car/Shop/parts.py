"""Small things bolted to a body, and the parts a player can swap. All fit themselves to the car's own shape."""
import math

import bmesh
import numpy as np
from mathutils import Vector

from Kit import mesh
from Kit.palette import INDEX
from Shop.body import rings_of

MASK, DARK, METAL, ACCENT, PAINT = (INDEX[k] for k in ('mask', 'dark', 'metal', 'accent', 'paint'))
PROFILE = [(0, 0), (.06, .5), (.3, 1), (.7, .55), (1, .03), (1, -.05), (.55, -.25), (.15, -.35)]
FAR_PROFILE = [(0, 0), (.3, .9), (1, 0)]


def blade(bm, sections, material, detail):
    """A wing through sections (x, f, z, chord, thickness, pitch in degrees), leading edge first."""
    rings = []
    if not detail.level: sections = [sections[0], sections[len(sections) // 2], sections[-1]]
    for x, f, z, chord, thick, pitch in sections:
        c, s = math.cos(math.radians(pitch)), math.sin(math.radians(pitch))
        rings.append([Vector((x, -(f - chord * u * c) + thick * v * s, z + chord * u * s + thick * v * c)) for u, v in (PROFILE if detail.level else FAR_PROFILE)])
    return mesh.skin(bm, rings, material)


def exhaust(bm, x, f, z, r, steps=16):
    pipe = bmesh.new()
    mesh.lathe(pipe, [(-.10, r * .82), (.0, r * .84), (.004, r * .92), (0, r), (-.10, r)], steps, METAL)
    mesh.lathe(pipe, [(-.08, r * .83), (-.08, .0001)], steps, DARK)
    for v in pipe.verts: v.co = Vector((x + v.co.y, -f + v.co.x, z + v.co.z))
    bmesh.ops.recalc_face_normals(pipe, faces=pipe.faces)
    mesh.merge(bm, pipe)


def side_mirror(bm, x, f, z, detail):
    head = bmesh.new()
    mesh.skin(head, [[(x + a, -f + b, z + d) for a, b, d in ring] for ring in (
        [(-.02, -.05, -.045), (-.02, .06, -.05), (-.02, .06, .05), (-.02, -.04, .03)],
        [(.07, -.075, -.055), (.07, .065, -.06), (.07, .065, .065), (.07, -.055, .045)],
        [(.18, -.03, -.035), (.18, .06, -.045), (.18, .06, .055), (.18, -.02, .03)])], MASK)
    if detail.level == 2:
        crease = head.edges.layers.crease.verify()
        for e in head.edges:
            if all(v.co.y > -f + .05 for v in e.verts): e[crease] = .9
        smooth = mesh.evaluated(head, ('SUBSURF', dict(levels=1)))
        head.free()
        head = smooth
    if detail.level:
        mesh.skin(head, [[(x - .12, -f - .03, z - .10), (x - .12, -f + .03, z - .10), (x - .12, -f + .03, z - .08), (x - .12, -f - .03, z - .08)],
                         [(x + .05, -f - .02, z - .04), (x + .05, -f + .03, z - .04), (x + .05, -f + .03, z - .015), (x + .05, -f - .02, z - .015)]], MASK)
    mesh.merge(bm, head)


def underbody(bm, design, detail):
    """Flat floor from the nose to a rising diffuser, so that no light shows through."""
    first, last = design.wheels.front, design.wheels.rear
    radius = design.wheels.radius + .06
    nose, tail = max(design.outline[1]), min(design.outline[1])
    p = dict(floor=.135, tail=.37, fins=(.10, .30, .50), wide=.60) | design.belly
    floor, wide, rear = p['floor'], p['wide'], last - radius + .05

    def quad(*points):
        face = bm.faces.new([bm.verts.new(mesh.point(*q)) for q in points])
        face.normal_update()
        face.material_index = DARK
        if face.normal.z > 0: face.normal_flip()

    half = design.outline[0][7] - .03
    quad((0, nose - .15, floor), (0, first + radius, floor), (.80, first + radius, floor), (.62, nose - .19, floor))
    quad((0, first + radius, floor), (0, rear, floor), (.52, rear, floor), (.52, first + radius, floor))
    quad((.52, first - radius, floor), (.52, last + radius, floor), (half, last + radius, floor), (half, first - radius, floor))
    quad((0, rear, floor), (0, tail + .13, p['tail']), (wide, tail + .13, p['tail']), (wide, rear, floor))
    quad((wide, rear, floor), (wide, tail + .13, p['tail']), (wide + .02, tail + .13, p['tail']), (wide + .25, rear - .02, floor + .115))
    if detail.level:
        for x in p['fins'][:9 if detail.level == 2 else 2]:
            mesh.skin(bm, [[(a, -rear, floor), (a, -tail - .10, floor + .07), (a, -tail - .11, p['tail'] + .01)] for a in (x, x + .026)], MASK)


def number_plate(bm, z, body, detail):
    """A bright plate at the tail with a few dark strokes for its number."""
    wide, high = .21, .052
    low, top = (body.tree.ray_cast(Vector((.01, 9, z + h)), Vector((0, -1, 0)))[0].y for h in (-high, high))

    def quad(left, right, bottom, up, lift, material):
        corners = [(x, low + (top - low) * (h + 1) / 2 + lift, z + h * high) for x, h in ((left, bottom), (left, up), (right, up), (right, bottom))]
        face = bm.faces.new([bm.verts.new(c) for c in corners])
        face.material_index = material
        face.normal_update()
        if face.normal.y < 0: face.normal_flip()

    quad(0, wide, -1, 1, .014, METAL)
    if not detail.level: return
    quad(0, wide + .012, -1.2, 1.2, .011, MASK)
    for left, right in ((.018, .048), (.066, .096), (.114, .126), (.144, .178)): quad(left, right, -.55, .55, .016, MASK)


# Parts to swap. Each maker gets the design and the smooth masters of body and cabin.

def surface_height(x, f, body, cabin):
    return max((h for h in (body.height(x, f), cabin and cabin.height(x, f)) if h is not None), default=0)


def splitter(design, kind, detail):
    """Front spoiler along the nose: a blade, a blade with winglets, a deep one with struts."""
    bm = bmesh.new()
    p = dict(z=min(design.rings[0][1][:4]) - .015, out=.06, thick=.02) | design.parts.get('shovel', {})
    out = p['out'] + (0, .01, .035)[kind]
    nose = rings_of(design)[1][:4]
    line = [(x * 1.02, f + out * (1 if i < 3 else .6)) for i, (x, f, _) in enumerate(nose)][::1 if detail.level else 3]
    z, thick = p['z'], p['thick'] + (0, 0, .01)[kind]
    mesh.skin(bm, [[(x, -f, z), (x, -f, z + thick), (x * .9, -f + .3, z + thick + .015), (x * .9, -f + .3, z)] for x, f in line], MASK)
    x, f = line[-1]
    if kind == 1 and detail.level:
        for lift in (.10, .20):
            blade(bm, [(x - .06, f + .02 - lift * .4, z + lift, .16, .012, 12), (x + .07, f - .05 - lift * .4, z + lift + .02, .12, .008, 14)], MASK, detail)
    if kind == 2 and detail.level:
        mesh.skin(bm, [[(a, -f - .03, z), (a, -f + .26, z), (a, -f + .26, z + .17), (a, -f + .06, z + .10)] for a in (x - .005, x + .012)], ACCENT)
        x, f = line[1]
        mesh.skin(bm, [[(x + a, -f - .0 + .03, z + thick), (x + a, -f + .05, z + thick), (x + a, -f + .13, z + .15), (x + a, -f + .115, z + .15)] for a in (0, .012)], METAL)
    return bm


def tail_lip(design, kind, detail):
    """A low spoiler on the edge of boot or roof: a lip, a duck tail, a lip with upturned ends."""
    bm = bmesh.new()
    p = dict(edge='body', drop=0, chord=.30) | design.parts.get('spoiler', {})
    ring = design.cabin[-1] if p['edge'] == 'roof' else rings_of(design)[-1]
    edge = [Vector(q) for q in ring[::-1][:4]]
    rise, chord, pitch = ((0, p['chord'], 12), (.01, p['chord'] * 1.1, 24), (.005, p['chord'], 14))[kind]
    crown = design.roof if p['edge'] == 'roof' else 0
    sections = []
    for i, q in enumerate(edge):
        end = i / 3
        top = q.z + crown * (1 - end ** 2) + rise - p['drop']
        c = chord * (1 - .45 * end ** 3)
        sections.append((q.x, q.y + c * .62, top + (.035 * end ** 4 if kind == 2 else 0), c, .03 - .012 * end, pitch - 3 * end))
    blade(bm, sections, MASK if kind != 1 else PAINT, detail)
    if kind == 2:
        x, f, z, c, *_ = sections[-1]
        mesh.plate(bm, mesh.rounded([(f + .02, z - .03), (f + .02, z + .03), (f - c - .05, z + .13), (f - c - .05, z)], .02, detail.level and 1),
                   (x - .005, 0, 0), (0, -1, 0), (0, 0, 1), (.014, 0, 0), ACCENT)
    return bm


def wing(design, kind, detail, body, cabin):
    """A wing on stays: one blade, two blades, one hung from above with a curved span, or the painted one of the works."""
    bm = bmesh.new()
    tail = min(design.outline[1])
    p = dict(f=tail + .20, z=1.20, span=.86, chord=.30, stay=.44, pitch=9) | design.parts.get('empennage', {})
    f, z, span, chord, pitch = p['f'], p['z'], p['span'], p['chord'], p['pitch']
    lead = f + .17
    if kind == 2:
        z += .03
        blade(bm, [(0, lead, z + .05, chord, .03, pitch), (span * .45, lead, z + .04, chord, .03, pitch), (span * .8, lead - .02, z - .01, chord * .95, .028, pitch - 2),
                   (span * .97, lead - .05, z - .09, chord * .85, .025, pitch - 4), (span, lead - .07, z - .19, chord * .7, .02, pitch - 6)], MASK, detail)
    else:
        blade(bm, [(0, lead, z, chord, .03, pitch), (span * .6, lead, z, chord, .03, pitch), (span * .93, lead - .02, z - .01, chord * .93, .03, pitch), (span, lead - .04, z - .02, chord * .85, .024, pitch)], PAINT if kind == 3 else MASK, detail)
        if kind == 1: blade(bm, [(0, lead - .02, z - .13, chord * .8, .024, pitch + 4), (span, lead - .04, z - .14, chord * .75, .02, pitch + 4)], ACCENT, detail)
        if kind == 3: end = [(f + .20, z - .10), (f + .17, z + .05), (f - .17, z + .10), (f - .20, z - .06)]
        else:    # no longer than its own blades, and in the car's colour: on a small car more would look like a slab
            tip, back, low = lead - .02, lead - .05 - chord * .85, z - (.17 if kind == 1 else .045)
            end = [(tip, low), (tip - .01, z + .03), (back, z + .075), (back - .01, low + .025)]
        mesh.plate(bm, mesh.rounded(end, .02, detail.level and 1), (span, 0, 0), (0, -1, 0), (0, 0, 1), (.014, 0, 0), MASK if kind == 3 else PAINT)
    foot = min(surface_height(p['stay'], f + g, body, cabin) for g in (.02, .20)) - .03

    def stay(at, low, high, thick):
        return [(p['stay'] + a, -(f + g), at) for a, g in ((-thick, high), (thick, high), (thick, low), (-thick, low))]

    if kind == 2:    # the stay passes behind the blade and holds it from above
        top = z + .10
        mesh.skin(bm, [stay(foot, .05, .22, .012), stay((foot + z) / 2, .16, .30, .010), stay(z + .05, .20, .30, .009), stay(top, .10, .24, .009), stay(z + .055, .02, .10, .009)], MASK)
    else:
        mesh.skin(bm, [stay(foot, .02, .20, .012), stay((foot + z) / 2, .05, .16, .010), stay(z, -.04, .07, .009)], MASK)
    return bm


def intake(design, kind, detail, body, cabin):
    """An air intake on roof or bonnet: one scoop, a pair, a long fin."""
    bm = bmesh.new()
    p = dict(f=.02, length=.97, width=.17, height=.085, forward=1) | design.parts.get('airport', {})
    if kind == 2:
        f0, f1 = p['f'] - .05, p['f'] - p['length'] * 1.15
        line = np.linspace(f0, f1, 7 if detail.level else 3)
        top = (0, .45, .8, 1, 1.1, 1.15, 1.2)[::1 if detail.level else 3]
        mesh.skin(bm, [[(x, -f, surface_height(0, f, body, cabin) - .02), (x, -f, surface_height(0, f0, body, cabin) + p['height'] * 1.5 * t + .004)] for f, t in zip(line, top) for x in (.012,)], MASK, caps=False, closed=False)
        rows = [(f, surface_height(0, f, body, cabin) - .02, surface_height(0, f0, body, cabin) + p['height'] * 1.5 * t + .004) for f, t in zip(line, top)]
        mesh.skin(bm, [[(0, -f, high), (.012, -f, high)] for f, low, high in rows], MASK, caps=False, closed=False)
        f, low, high = rows[-1]
        mesh.skin(bm, [[(0, -f, low), (.012, -f, low)], [(0, -f, high), (.012, -f, high)]], MASK, caps=False, closed=False)
        face_out(bm)
        return bm
    middle = 0 if kind == 0 else p['width'] * 1.15
    width, height = (p['width'], p['height']) if kind == 0 else (p['width'] * .62, p['height'] * .8)
    shape = ((0, 1, 1), (.12, 1.12, 1.06), (.35, 1.05, 1.0), (.65, .7, .75), (1, .08, .3))
    if not detail.level: shape = shape[::3]
    rings = []
    for k, (t, high, wide) in enumerate(shape):
        f, h, w = p['f'] - p['length'] * t, height * high, width * wide
        lean = .03 if k == 0 else 0
        arc = [(0, h + .015, lean), (w * .62, h + .012, lean * .8), (w * .95, h * .62 + .01, 0), (w * 1.08, -.02, 0)]
        if middle: arc = [(-x, z, g) for x, z, g in arc[:0:-1]] + arc
        rings.append([(middle + x, -f - g * p['forward'], surface_height(middle + x, f, body, cabin) - .01 + z) for x, z, g in arc])
    mesh.skin(bm, rings, MASK, caps=False, closed=False)
    mouth = rings[0]
    centre = Vector((middle, mouth[0][1] + .05, mouth[-1][2] + height * .4))
    back = [Vector(q).lerp(centre, .12) + Vector((0, .05, 0)) for q in mouth]
    if detail.level: mesh.skin(bm, [mouth, back], MASK, caps=False, closed=False)
    else: back = [Vector(q) for q in mouth]
    base = [] if middle else [bm.verts.new((0, back[-1].y, back[-1].z))]
    plug = bm.faces.new([bm.verts.new(q) for q in back] + base)
    face_out(bm)
    plug.material_index = DARK
    plug.normal_update()
    if plug.normal.y > 0: plug.normal_flip()
    return bm


def face_out(bm):
    """Turns faces of an open shape away from the car's inside."""
    bmesh.ops.remove_doubles(bm, verts=bm.verts, dist=1e-5)
    bm.normal_update()
    middle = sum((v.co for v in bm.verts), Vector()) / len(bm.verts)
    middle.x, middle.z = 0 if abs(min(v.co.x for v in bm.verts)) < 1e-4 else middle.x, min(v.co.z for v in bm.verts)
    for f in bm.faces:
        away = f.calc_center_median() - middle
        if f.normal.dot(Vector((away.x, away.y * .2, away.z))) < 0: f.normal_flip()


def factory_tail(design, body, cabin, details):
    """What the car has at its tail until a player fits something else: its place and its halves, fine to coarse."""
    if design.tail == 'wing': return 'Empennage', [wing(design, 3, detail, body, cabin) for detail in details]
    return 'Spoiler', [tail_lip(design, 1, detail) for detail in details]


def swappable(design, detail, body, cabin):
    """Every part of a car: folder and file name to its half mesh."""
    made = {}
    for kind in range(3):
        made[f'shovel/splitter_{kind + 1}'] = splitter(design, kind, detail)
        made[f'spoiler/lip_{kind + 1}'] = tail_lip(design, kind, detail)
        made[f'empennage/wing_{kind + 1}'] = wing(design, kind, detail, body, cabin)
        made[f'airport/intake_{kind + 1}'] = intake(design, kind, detail, body, cabin)
    return made


def tube(bm, path, radius, material, detail):
    """A pipe along points (x, f, z)."""
    sides = (3, 4, 6)[detail.level]
    points = [mesh.point(*p) for p in path]
    rings = []
    for i, p in enumerate(points):
        along = (points[min(i + 1, len(points) - 1)] - points[max(i - 1, 0)]).normalized()
        across = along.cross(Vector((0, 0, 1)) if abs(along.z) < .9 else Vector((0, 1, 0))).normalized()
        up = along.cross(across)
        rings.append([p + (across * math.cos(a) + up * math.sin(a)) * radius for a in np.arange(sides) * 2 * math.pi / sides])
    mesh.skin(bm, rings, material)
