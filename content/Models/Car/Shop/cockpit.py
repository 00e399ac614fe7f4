"""What the player sees of the own car from inside: bonnet, dashboard and two hands on the wheel. One for all cars; it takes their paint."""
import math

import bmesh
from mathutils import Vector

from Kit import mesh
from Kit.glb import Node, write
from Kit.palette import CAR, INDEX
from Kit.surface import blockers, finish, occlude

WHEEL = (0, .66, .668)    # x, f, z of its middle
LEAN = .32               # radians that its upper edge leans away from the driver
RADIUS = .172
DIAL = (0, .722, .712, .047)    # x, f, z and radius of the gauge behind it
SHADE = .25              # it is dark under a roof
ELBOW = (.62, -.26, .010)      # from the wheel's middle: far out, so that the forearms leave the picture beside what is written there


def bonnet():
    """Left half: a flat swell with a dip beside the wing, and a stripe down the middle."""
    bm = bmesh.new()
    rows = []
    for f, z, wide in ((.92, .735, .74), (1.25, .74, .75), (1.6, .715, .74), (1.9, .665, .70), (2.12, .595, .62), (2.2, .52, .58)):
        rows.append([(wide * t, -f, z + rise) for t, rise in ((0, .012), (.14, .012), (.17, .010), (.42, .0), (.62, -.022), (.82, .028), (.94, .035), (1, -.03))])
    verts = [[bm.verts.new(p) for p in row] for row in rows]
    for a, b in zip(verts, verts[1:]):
        for i in range(len(a) - 1): bm.faces.new((a[i], a[i + 1], b[i + 1], b[i])).material_index = INDEX['accent' if i == 0 else 'paint']
    bmesh.ops.recalc_face_normals(bm, faces=bm.faces)
    if bm.faces[0].normal.z < 0: bmesh.ops.reverse_faces(bm, faces=bm.faces)
    return bm


def frame():
    """Left half of the dashboard with its hood, wider than any view."""
    bm = bmesh.new()
    hood = ((.98, .735), (.93, .770), (.80, .775), (.74, .755), (.73, .60))
    mesh.skin(bm, [[(x, back - f, z + up) for f, z in hood] for x, back, up in ((0, 0, .012), (.20, 0, .012), (.27, .02, -.012), (.60, .06, -.02), (1.3, .22, -.03))], INDEX['dark'])
    return bm


def dial():
    """A gauge with its ticks, facing the driver. Its needle is a node of its own."""
    bm = bmesh.new()
    x, f, z, r = DIAL

    def ring(inner, outer, start, end, steps, material, lift=0.):
        angles = [start + (end - start) * k / steps for k in range(steps + 1)]
        rows = [[bm.verts.new((x - q * math.sin(a), -f + lift, z + q * math.cos(a))) for q in (inner, outer)] for a in angles]
        for a, b in zip(rows, rows[1:]):
            face = bm.faces.new((a[0], a[1], b[1], b[0]))
            face.material_index = INDEX[material]
            face.normal_update()
            if face.normal.y < 0: face.normal_flip()

    ring(.0005, r, 0, 2 * math.pi, 20, 'dark')
    ring(r, r + .005, 0, 2 * math.pi, 20, 'metal', .004)
    for k in range(9):
        a = -2.2 + 4.4 * k / 8
        ring(r * (.68 if k % 2 == 0 else .78), r * .90, a - .035, a + .035, 1, 'tail' if k > 6 else 'light', .002)
    return bm


def needle():
    """Points up; the game turns it about the f axis."""
    bm = bmesh.new()
    r = DIAL[3]
    mesh.skin(bm, [[(-.0035, .004, -.008), (.0035, .004, -.008), (.0035, .008, -.008), (-.0035, .008, -.008)], [(-.001, .004, r * .86), (.001, .004, r * .86), (.001, .008, r * .86), (-.001, .008, r * .86)]], INDEX['tail'])
    mesh.box(bm, (-.008, .008), (-.009, -.004), (-.008, .008), INDEX['mask'], bevel=.003)
    return bm


def steering():
    """Round its own middle, rim in the plane x z: it turns about the f axis. Flat below, thicker where the hands are."""
    bm = bmesh.new()
    steps, sides = 32, 6
    tube = []
    for k in range(steps + 1):
        a = 2 * math.pi * k / steps
        flat = .84 if abs(a - math.pi) < .55 else 1
        thick = .0145 + .003 * abs(math.sin(a)) ** 4
        tube.append([(math.sin(a) * (RADIUS + thick * math.cos(b)), thick * math.sin(b), math.cos(a) * (RADIUS + thick * math.cos(b)) * flat) for b in (2 * math.pi * i / sides for i in range(sides))])
    mesh.skin(bm, tube, INDEX['rubber'], caps=False)
    for x, z in ((-1, 0), (1, 0), (0, -.84)):
        mesh.skin(bm, [[(x * r + z * w * s, t, z * r + x * w * s) for s, t in ((1, -.006), (1, .006), (-1, .006), (-1, -.006))] for r, w in ((.03, .028), (RADIUS, .014))], INDEX['mask'])
    mesh.box(bm, (-.048, .048), (-.018, .012), (-.042, .042), INDEX['mask'], bevel=.014)
    mesh.box(bm, (-.020, .020), (-.022, -.016), (-.010, .010), INDEX['accent'], bevel=.003)
    mesh.box(bm, (-.014, .014), (-.020, -.010), (RADIUS - .012, RADIUS + .012), INDEX['accent'])
    return bm


def limb(bm, path, sides, material):
    """A sleeve through (x, f, z, radius)."""
    points = [Vector((x, -f, z)) for x, f, z, _ in path]
    rings = []
    for i, (p, (*_, r)) in enumerate(zip(points, path)):
        along = (points[min(i + 1, len(points) - 1)] - points[max(i - 1, 0)]).normalized()
        across = along.cross(Vector((0, 0, 1))).normalized()
        up = across.cross(along)
        rings.append([p + (across * math.sin(a) + up * math.cos(a)) * r for a in (2 * math.pi * k / sides for k in range(sides))])
    mesh.skin(bm, rings, material)


def hand(side):
    """A glove that closes round the rim."""
    bm = bmesh.new()
    x, z = side * RADIUS * .99, .012
    black = INDEX['rubber']

    def at(dx, dz): return (x + side * dx, z + dz)

    def box(dx, f, dz, material=black, bevel=.008):
        (a, low), (b, high) = at(dx[0], dz[0]), at(dx[1], dz[1])
        mesh.box(bm, (min(a, b), max(a, b)), f, (low, high), material, bevel=bevel)

    box((-.020, .040), (-.042, .008), (-.040, .036), bevel=.014)                        # palm and back of the hand
    for k in range(4): box((-.034, .022), (.004, .030), (-.038 + k * .0195, -.0205 + k * .0195), bevel=.007)    # fingers round the rim
    box((-.044, -.010), (-.034, -.010), (.020, .042), bevel=.009)                       # thumb along it
    box((.000, .030), (-.047, -.038), (-.022, .020), INDEX['suit'], bevel=.004)
    limb(bm, [(*wrist_of(side, .01), .027), (*wrist_of(side, -.03), .032)], 10, black)
    return bm


def wrist_of(side, inwards=0):
    """Where a sleeve begins, from the wheel's middle."""
    return side * (RADIUS + .050 - inwards), -.030 - inwards * .2, .008


def sleeve(side):
    """From the elbow forwards to the wrist: the game points it at the hand."""
    bm = bmesh.new()
    x, f, z = wrist_of(side)
    long = (Vector((side * ELBOW[0], ELBOW[1], ELBOW[2])) - Vector((x, f, z))).length
    folds = ((1, .028), (.995, .037), (.93, .035), (.84, .041), (.76, .038), (.62, .047), (.53, .043), (.32, .053), (0, .056))
    limb(bm, [(0, long * t, 0, r) for t, r in folds], 10, INDEX['suit'])
    return bm


def build(folder):
    body = finish(bonnet(), sharp=60) + finish(frame(), sharp=40)
    occlude(body, blockers(body, ground=False), reach=.3)
    rim = finish(steering(), mirror=False, sharp=50)
    hands = finish(hand(1), mirror=False, sharp=50) + finish(hand(-1), mirror=False, sharp=50)
    sleeves = [finish(sleeve(side), mirror=False, sharp=50) for side in (1, -1)]
    for surface in (rim, hands, *sleeves): surface.colors *= SHADE
    wrists = [Node('Wrist', at=(x, z, f)) for x, f, z in (wrist_of(side) for side in (1, -1))]
    wheel = Node('Wheel', [Node('Rim', mesh=rim), Node('Hands', wrists, mesh=hands)])
    column = Node('Column', [wheel], at=(WHEEL[0], WHEEL[2], WHEEL[1]), turn=[math.sin(LEAN / 2), 0, 0, math.cos(LEAN / 2)])
    elbows = Node('Elbows', [Node('Elbow', mesh=surface, at=(side * ELBOW[0], ELBOW[2] + WHEEL[2], ELBOW[1] + WHEEL[1])) for side, surface in zip((1, -1), sleeves)])
    pointer = Node('Needle', mesh=finish(needle(), mirror=False), at=(DIAL[0], DIAL[2], DIAL[1]))
    write(folder / 'Cockpit' / 'cockpit.glb', Node('cockpit', [Node('Frame', mesh=body), column, elbows, Node('Dial', mesh=finish(dial(), mirror=False)), pointer]), CAR)
    return dict(frame=len(body), wheel=len(rim), hands=len(hands), sleeves=sum(map(len, sleeves)))
