"""What the player sees of the own car from inside: bonnet, dashboard and two hands on the wheel. One for all cars; it takes their paint."""
import math

import bmesh

from Kit import mesh
from Kit.glb import Node, write
from Kit.palette import CAR, INDEX
from Kit.surface import blockers, finish, occlude

WHEEL = (0, .66, .685)    # x, f, z of its middle
LEAN = .32               # radians that its upper edge leans away from the driver
RADIUS = .185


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


def steering():
    """Round its own middle, rim in the plane x z: it turns about the f axis."""
    bm = bmesh.new()
    steps, thick = 22, .016
    tube = []
    for k in range(steps + 1):
        a = 2 * math.pi * k / steps
        flat = .86 if abs(a - math.pi) < .55 else 1
        tube.append([(math.sin(a) * (RADIUS + thick * s), t * thick, math.cos(a) * (RADIUS + thick * s) * flat) for s, t in ((1, 0), (0, 1), (-1, 0), (0, -1))])
    mesh.skin(bm, tube, INDEX['rubber'], caps=False)
    for x, z in ((-1, 0), (1, 0), (0, -1)):
        mesh.skin(bm, [[(x * r + z * w * s, t, z * r + x * w * s) for s, t in ((1, -.008), (1, .008), (-1, .008), (-1, -.008))] for r, w in ((.03, .03), (RADIUS, .018))], INDEX['mask'])
    mesh.box(bm, (-.05, .05), (-.012, .02), (-.045, .045), INDEX['mask'], bevel=.012)
    mesh.box(bm, (-.016, .016), (-.024, -.012), (RADIUS - .012, RADIUS + .012), INDEX['accent'])
    return bm


def hand(side):
    """A glove that closes round the rim, and the sleeve behind it."""
    bm = bmesh.new()
    x, z = side * RADIUS * .985, .035
    mesh.box(bm, (x - .034, x + .034), (-.045, .03), (z - .045, z + .045), INDEX['rubber'], bevel=.014)
    for k in range(4): mesh.box(bm, (x - .040, x + .030) if side > 0 else (x - .030, x + .040), (.012, .040), (z - .042 + k * .022, z - .024 + k * .022), INDEX['rubber'], bevel=.006)
    mesh.box(bm, (x - side * .052 - .013, x - side * .052 + .013), (-.035, -.008), (z + .012, z + .055), INDEX['rubber'], bevel=.008)    # the thumb
    sleeve = [[(x + side * dx + r * math.sin(a), -f, z + dz + r * math.cos(a)) for a in (2 * math.pi * k / 8 for k in range(8))]
              for dx, f, dz, r in ((.0, -.03, -.01, .040), (.01, -.08, -.06, .045), (.05, -.24, -.30, .058))]
    mesh.skin(bm, sleeve, INDEX['accent'])
    return bm


def build(folder):
    body = finish(bonnet(), sharp=60) + finish(frame(), sharp=40)
    occlude(body, blockers(body, ground=False), reach=.3)
    rim = finish(steering(), mirror=False, sharp=50)
    hands = finish(hand(1), mirror=False, sharp=50) + finish(hand(-1), mirror=False, sharp=50)
    wheel = Node('Wheel', [Node('Rim', mesh=rim), Node('Hands', mesh=hands)])
    column = Node('Column', [wheel], at=(WHEEL[0], WHEEL[2], WHEEL[1]), turn=[math.sin(LEAN / 2), 0, 0, math.cos(LEAN / 2)])
    write(folder / 'Cockpit' / 'cockpit.glb', Node('cockpit', [Node('Frame', mesh=body), column]), CAR)
    return dict(frame=len(body), wheel=len(rim), hands=len(hands))
