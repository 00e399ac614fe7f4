"""Small things bolted to a body, and the parts a player can swap. All fit themselves to the car's own shape."""
import math

import bmesh
import numpy as np
from mathutils import Vector

from Kit import mesh
from Kit.palette import INDEX
from Shop.body import rings_of
from Shop.tail import DEPTH, Nose

MASK, DARK, METAL, ACCENT, PAINT, TAIL, BELLY, PIPE = (INDEX[k] for k in ('mask', 'dark', 'metal', 'accent', 'paint', 'tail', 'gloss-belly', 'gloss-pipe'))
# Round in front, falling towards whoever drives behind, and blunt: from there one sees a face in the car's colour and not an edge.
PROFILE = [(0, -.05), (.05, .45), (.27, 1), (.60, .78), (1, .12), (1, -.50), (.5, -.62), (.08, -.50)]
FAR_PROFILE = [(0, 0), (.27, 1), (1, .12), (1, -.50)]
BLUNT = 4    # the side of the profile that looks back


def blade(bm, sections, material, detail):
    """A wing through sections (x, f, z, chord, thickness, pitch in degrees), leading edge first."""
    rings = []
    if not detail.level: sections = [sections[0], sections[-1]]
    for x, f, z, chord, thick, pitch in sections:
        c, s = math.cos(math.radians(pitch)), math.sin(math.radians(pitch))
        rings.append([Vector((x, -(f - chord * u * c) + thick * v * s, z + chord * u * s + thick * v * c)) for u, v in (PROFILE if detail.level else FAR_PROFILE)])
    return mesh.skin(bm, rings, material)


def exhaust(bm, x, f, z, r, detail):
    pipe = bmesh.new()
    steps = (6, 10, 20)[detail.level]
    mesh.lathe(pipe, [(-.10, r * .82), (.0, r * .84), (.004, r * .92), (0, r), (-.10, r)] if detail.level else [(0, r * .75), (0, r), (-.10, r)], steps, METAL)
    inner = -.08 if detail.level else 0
    mesh.lathe(pipe, [(inner, r * .83), (inner, .0001)], steps, DARK)
    for v in pipe.verts: v.co = Vector((x + v.co.y, -f + v.co.x, z + v.co.z))
    bmesh.ops.recalc_face_normals(pipe, faces=pipe.faces)
    mesh.merge(bm, pipe)


def side_mirror(bm, x, f, z, detail, body):
    """A shell in the car's colour, its glass towards the driver, on an arm that reaches the skin."""
    head = bmesh.new()
    mesh.skin(head, [[(x + a, -f + b, z + d) for a, b, d in ring] for ring in (
        [(-.02, -.05, -.045), (-.02, .06, -.05), (-.02, .06, .05), (-.02, -.04, .03)],
        [(.07, -.075, -.055), (.07, .065, -.06), (.07, .065, .065), (.07, -.055, .045)],
        [(.18, -.03, -.035), (.18, .06, -.045), (.18, .06, .055), (.18, -.02, .03)])], PAINT)
    if detail.level == 2:
        crease = head.edges.layers.crease.verify()
        for e in head.edges:
            if all(v.co.y > -f + .05 for v in e.verts): e[crease] = .9
        smooth = mesh.evaluated(head, ('SUBSURF', dict(levels=1)))
        head.free()
        head = smooth
    glass = [head.verts.new((x + a, -f + .068, z + b)) for a, b in ((0, -.035), (0, .04), (.15, .04), (.15, -.03))]
    head.faces.new(glass).material_index = MASK
    elbow = Vector((x + .03, -f, z - .03))
    foot = body.tree.find_nearest(elbow + Vector((-.10, 0, -.05)))[0]
    foot += (foot - elbow).normalized() * .02
    mesh.skin(head, [[p + Vector(q) for q in ((0, -.03, -.012), (0, .03, -.012), (0, .03, .012), (0, -.03, .012))] for p in (foot, elbow)], MASK, caps=False)
    mesh.merge(bm, head)


def underbody(bm, design, detail):
    """Floor from the nose to a rising diffuser, so that no light shows through; and what hangs below it, for the moment when a car is thrown over."""
    first, last = design.wheels.front, design.wheels.rear
    radius = design.wheels.radius + .06
    nose, tail = max(design.outline[1]), min(design.outline[1])
    p = dict(floor=.135, tail=.37, wide=.60, engine=True) | design.belly
    floor, wide, rear = p['floor'], p['wide'], last - radius + .05

    def quad(*points, material=BELLY, above=False):
        face = bm.faces.new([bm.verts.new(mesh.point(*q)) for q in points])
        face.normal_update()
        face.material_index = material
        if (face.normal.z > .01) != above: face.normal_flip()

    half = design.outline[0][7] - .03
    quad((0, nose - .15, floor), (0, first + radius, floor), (.80, first + radius, floor), (.62, nose - .19, floor))
    quad((0, first + radius, floor), (0, rear, floor), (.52, rear, floor), (.52, first + radius, floor))
    quad((.52, first - radius, floor), (.52, last + radius, floor), (half, last + radius, floor), (half, first - radius, floor))
    diffuser = (((0, rear, floor), (0, tail + .13, p['tail']), (wide, tail + .13, p['tail']), (wide, rear, floor)),
                ((wide, rear, floor), (wide, tail + .13, p['tail']), (wide + .02, tail + .13, p['tail']), (wide + .25, rear - .02, floor + .115)))
    for above in (False, True) if detail.level == 2 else (False,):    # seen from behind; up close also by who looks down past a high bumper
        for corners in diffuser: quad(*corners, material=DARK, above=above)
    if not detail.level: return
    behind = last - radius - .03    # a wheel house has no outer side: the road would shine through between it and the diffuser
    low = floor + (p['tail'] - floor) * (rear - behind) / (rear - tail - .13)
    quad((0, behind, low), (0, behind, floor + .30), (half - .04, behind, floor + .30), (half - .04, behind, floor + .08), (wide, behind, low), material=DARK)
    axle = max(floor + .01, design.wheels.radius - .06)
    for f in (first, last): hang(bm, (0, design.wheels.track - .10), (f + .035, f - .035), (floor - .035, axle), PIPE)
    hang(bm, (0, .13), (last + .13, last - .13), (floor - .05, axle), PIPE)
    hang(bm, (.16, .46), (last + .92, last + .52), (floor - .03, floor + .01), PIPE)    # tank
    hang(bm, (0, .46), (last + .44, last + .28), (floor - .02, floor + .01), PIPE)    # silencer
    if not p['engine']: return
    hang(bm, (.035, .085), (first - .25, last + .14), (floor - .035, floor + .01), PIPE)
    if detail.level == 2: hang(bm, (0, .34), (first + .26, first - .42), (floor - .03, floor + .01), DARK)


def hang(bm, x, f, z, material):
    """A box under the floor, without the lid that nobody sees."""
    corners = [(x[0], -f[0]), (x[1], -f[0]), (x[1], -f[1]), (x[0], -f[1])]
    slope = .25 * (z[1] - z[0])
    low = [(a + (slope if a == x[0] and a > 0 else -slope if a == x[1] else 0), b + (slope if b == -f[0] else -slope), z[0]) for a, b in corners]
    faces = mesh.skin(bm, [low, [(a, b, z[1]) for a, b in corners]], material)
    bmesh.ops.delete(bm, geom=faces[-1:], context='FACES_ONLY')


# Parts to swap. Each maker gets the design and the smooth masters of body and cabin.

def surface_height(x, f, body, cabin):
    return max((h for h in (body.height(x, f), cabin and cabin.height(x, f)) if h is not None), default=0)


def splitter(design, kind, detail, body):
    """Front spoiler: the bumper's lower edge drawn out, a dark lip alone or under a chin in the car's colour. It ends in the bumper before the corner: in a drift nothing sticks out past the wheel."""
    bm = bmesh.new()
    p = dict(z=design.rings[1][1][0] + .02, out=0) | design.parts.get('shovel', {})
    nose, w = Nose(bm, design, detail, body.tree), design.wheels
    corner = .75 * (w.track + w.width / 2) / (w.front + w.radius + w.gap - nose.end + DEPTH) * DEPTH
    chin, lip = ((0, .04), (.03, .055), (.095, .075))[kind]
    profile = [(.010, lip), (-.018, lip), (-.024, -.08)]
    materials = [MASK, MASK]
    if chin and detail.level: profile, materials = [(chin + .018, -.015), (chin, lip * .45), (.016, lip * .55), *profile], [PAINT, PAINT, MASK, *materials]
    else: profile, materials = [(.020 + chin, -.015), *profile], [PAINT if chin else MASK, *materials]
    faces = nose.band(0, corner, p['z'], [(up, out + p['out'] * (out > 0)) for up, out in profile], MASK, fine=5, upright=True)
    for i, face in enumerate(faces): face.material_index = materials[i % len(materials)]
    return bm


def tail_lip(design, kind, detail, body, cabin):
    """A low spoiler that grows out of boot or roof: a hint of a tail, eaves that rise to their ends, a tall one cut off square with a lamp in it."""
    bm = bmesh.new()
    p = dict(edge='body', chord=.30, high=1, drop=0) | design.parts.get('spoiler', {})
    on_roof = p['edge'] == 'roof'
    ring = design.cabin[-1] if on_roof else rings_of(design)[-1]
    edge = [Vector(q) for q in ring[::-1][:4]]
    high, over = ((.035, .015), (.060, .03), (.085, .02))[kind]
    high *= p['high']
    if on_roof: high, over = high * .35, (.10, .17, .21)[kind]
    blunt, lamp = ((.025, 0), (.032, 0), (.030, .022))[kind]
    places = (0, .6, 1.2, 1.7, 2.1, 2.4, 2.6) if detail.level else (0, 1.5, 2.5)
    if on_roof: places = [t * .78 for t in places]    # eaves end at the corner, or they would hang down the sides
    rows = []
    for t in places:
        q = edge[int(t)].lerp(edge[int(t) + 1], t % 1)
        end = t / places[-1]
        f, x = q.y - over * (1 - .5 * end ** 4), q.x
        chord = p['chord'] * (1 - .35 * end ** 3)
        root = surface_height(x, f + over + chord, body, cabin) - .004
        foot = surface_height(x, q.y + .03, body, cabin) - p['drop']
        top = foot + high * (1 - .5 * end ** 4) + (.035 * end ** 2 if kind == 1 else 0)
        rows.append([(x, -(f + over + chord), root), (x, -(f + .45 * chord), max(root, surface_height(x, f + .45 * chord + .02, body, cabin)) + high * .40), (x, -f, top),
                     (x, -f - .004, top - blunt), *([(x, -f - .002, top - blunt - lamp)] if lamp else []), (x, -(q.y + .05), foot - .02)])
    faces = mesh.skin(bm, rows, PAINT, caps=False, closed=False)
    tip = [bm.verts.new(q) for q in rows[-1]]
    faces.append(bm.faces.new(tip))
    faces[-1].material_index = PAINT if kind else MASK
    bmesh.ops.remove_doubles(bm, verts=bm.verts, dist=1e-5)
    outwards(bm, Vector((0, -edge[0].y - .25, edge[0].z - .1)))
    sides = len(rows[0]) - 1
    for i, face in enumerate(faces[:-1]):
        side = i % sides
        if kind == 0 or side == sides - 1: face.material_index = MASK
        if lamp and side == 3: face.material_index = TAIL if places[i // sides + 1] < 1.8 else MASK
    return bm


def outwards(bm, middle):
    """Turns the faces of an open shape away from a point."""
    bm.normal_update()
    for f in bm.faces:
        if f.normal.dot(f.calc_center_median() - middle) < 0: f.normal_flip()


def wing(design, kind, detail, body, cabin):
    """A wing on stays: one dark blade, two blades between tall plates, a wide painted one hung from swans' necks; and the plain painted one of the works."""
    bm = bmesh.new()
    tail = min(design.outline[1])
    p = dict(f=tail + .04, z=1.20, span=.86, chord=.28, stay=.44) | design.parts.get('empennage', {})
    f, z, span, chord = p['f'], p['z'], p['span'], p['chord']
    lead, thick = f + .17, .050
    if kind == 1: z += .06
    if kind == 2: z, span, chord = z + .05, span + .05, chord * 1.08
    if kind == 0: chord *= .9
    back = lead - chord
    upper = blade(bm, [(x, lead, z, chord, thick, 0) for x in ((0, span * .26, span * .70, span * .86, span) if kind == 2 and detail.level else (0, span))], MASK if kind == 0 else PAINT, detail)
    if kind == 2 and detail.level:
        sides = len(PROFILE)
        mesh.paint(upper[2 * sides:3 * sides], ACCENT)
        upper[BLUNT].material_index = TAIL
        for strip in (0, 1, 3): mesh.paint(upper[strip * sides + BLUNT + 1:(strip + 1) * sides], MASK)
    if kind == 1: blade(bm, [(x, lead - .03, z - .11, chord * .75, thick * .7, 0) for x in (0, span)], MASK, detail)

    # End plates lean out a little, so that one sees them from behind too.
    outline = {
        0: [(lead + .01, z - .035), (lead, z + .055), (back - .02, z + .045), (back - .01, z - .045)],
        1: [(lead - .02, z - .13), (lead + .02, z + .035), (back - .03, z + .065), (back + .01, z - .13)],
        2: [(lead + .03, z - .07), (lead + .01, z + .045), (back - .05, z + .095), (back - .01, z - .10)],
        3: [(lead + .02, z - .07), (lead + .005, z + .05), (back - .03, z + .075), (back - .02, z - .06)],
    }[kind]
    mesh.plate(bm, mesh.rounded(outline, .02, detail.level and 1), (span - .004 - .12 * z, 0, 0), (0, -1, 0), (.12, 0, 1), (.024, 0, 0), MASK if kind == 3 else PAINT)

    foot = min(surface_height(p['stay'], f + g, body, cabin) for g in (.02, .16)) - .03
    if kind == 2:    # the neck rises before the blade and holds it from above
        neck = [(lead + .13, foot), (lead + .085, z + .04), (lead + .01, z + .080), (lead - .13, z + .035),
                (lead - .12, z + .010), (lead + .00, z + .050), (lead + .035, z + .01), (lead + .045, foot)]
        if not detail.level: neck = neck[::2] + neck[-1:]
    else: neck = [(lead + .02, foot), (lead - .03, z + .01), (lead - .15, z + .01), (lead - .13, foot)]
    mesh.plate(bm, neck, (p['stay'] - .015, 0, 0), (0, -1, 0), (0, 0, 1), (.03, 0, 0), MASK)
    return bm


def intake(design, kind, detail, body, cabin):
    """An air intake on roof or bonnet: one scoop, a pair, a painted one with a beak and a keel."""
    bm = bmesh.new()
    p = dict(f=.02, length=.97, width=.17, height=.085, forward=1) | design.parts.get('airport', {})
    middle = p['width'] * 1.15 if kind == 1 else 0
    width, height = ((p['width'], p['height']), (p['width'] * .62, p['height'] * .8), (p['width'] * 1.25, p['height'] * 1.2))[kind]
    keel = height * .15 if kind == 2 else 0
    skin = PAINT if kind == 2 else MASK
    shape = ((0, 1, 1), (.12, 1.12, 1.06), (.35, 1.05, 1.0), (.65, .7, .75), (1, .08, .3))
    if not detail.level: shape = shape[::3]
    rings = []
    for k, (t, high, wide) in enumerate(shape):
        f, h, w = p['f'] - p['length'] * t, height * high, width * wide
        lean = (.03 if kind < 2 else .10) if k == 0 else 0
        arc = [(0, h + .015 + keel, lean), (w * .62, h + .012, lean * .8), (w * .95, h * .62 + .01, 0), (w * 1.08, -.02, 0)]
        if middle: arc = [(-x, z, g) for x, z, g in arc[:0:-1]] + arc
        rings.append([(middle + x, -f - g * p['forward'], surface_height(middle + x, f, body, cabin) - .01 + z) for x, z, g in arc])
    mesh.skin(bm, rings, skin, caps=False, closed=False)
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
    return 'Spoiler', [tail_lip(design, 1, detail, body, cabin) for detail in details]


def swappable(design, detail, body, cabin):
    """Every part of a car: folder and file name to its half mesh."""
    made = {}
    for kind in range(3):
        made[f'shovel/splitter_{kind + 1}'] = splitter(design, kind, detail, body)
        made[f'spoiler/lip_{kind + 1}'] = tail_lip(design, kind, detail, body, cabin)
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
