"""The steering wheel, and the driver's arms that hold it."""
import math

import bmesh

from Kit import mesh
from Kit.glb import Node
from Kit.surface import finish
from Shop.seat import INDEX, limb

WHEEL = (0, .55, -.272)
LEAN = .32              # radians that its upper edge leans away from the driver
RADIUS = .165
SHOULDER = (.20, -.05, -.27)
UPPER, FORE = .34, .32           # lengths of an arm's halves


def rim(start, end, steps, thicker, material, bm):
    """Part of the rim, by angles from straight up: flat below, and thicker where the hands are."""
    rings = []
    for a in (start + (end - start) * k / steps for k in range(steps + 1)):
        low = 1 - .14 * min(1, max(0, (.85 - abs(a - math.pi)) / .4))
        thick = thicker + .003 * abs(math.sin(a)) ** 4
        rings.append([(math.sin(a) * (RADIUS + thick * math.cos(b)), thick * math.sin(b), math.cos(a) * (RADIUS + thick * math.cos(b)) * low) for b in (math.pi * i / 4 for i in range(8))])
    mesh.skin(bm, rings, INDEX[material], caps=False)


def steering():
    """Round its own middle, rim in the plane x z: it turns about the f axis."""
    bm = bmesh.new()
    rim(0, 2 * math.pi, 40, .0135, 'gloss-leather', bm)
    rim(-.1, .1, 4, .0150, 'accent', bm)
    for x, z in ((-1, -.10), (1, -.10), (0, -.86)):    # spokes
        rings = [[(x * r + (0 if x else w * s), t, z * r + (w * s if x else 0)) for s, t in ((1, 0), (1, .008), (-1, .008), (-1, 0))] for r, w in ((.03, .024), (.10, .013), (RADIUS, .015))]
        mesh.skin(bm, rings, INDEX['gloss-panel'])
    hub = [(math.sin(a) * .046, math.cos(a) * .040) for a in (2 * math.pi * k / 14 for k in range(14))]
    mesh.skin(bm, [[(x * k, y, z * k) for x, z in hub] for k, y in ((.9, -.018), (1, 0), (.94, .014), (.6, .022))], INDEX['gloss-leather'])
    mesh.box(bm, (-.014, .014), (-.0245, -.015), (-.007, .007), INDEX['accent'], bevel=.003)
    for x, material in ((.072, 'tail'), (.089, 'metal')):
        for side in (-1, 1): mesh.box(bm, (side * x - .006, side * x + .006), (-.012, 0), (-.016, -.004), INDEX[material], bevel=.002)
    return bm


def hand(side):
    """A glove that closes round the rim: its back outside, the thumb before, finger tips within."""
    bm = bmesh.new()
    x, z = side * RADIUS, .010
    back = bmesh.new()
    mesh.box(back, tuple(sorted((x + side * .004, x + side * .062))), (-.056, .036), (z - .058, z + .050), INDEX['sleeve'])
    mesh.merge(bm, mesh.evaluated(back, ('SUBSURF', dict(levels=2))))
    back.free()

    def bent(start, end, height, radius, rise=0):
        """A finger round the rim, by angles from outside over ahead."""
        steps, round_rim = 7, .0150 + radius
        path = []
        for k in range(steps + 1):
            a = math.radians(start + (end - start) * k / steps)
            thick = radius * {0: .5, steps - 1: .86, steps: .5}.get(k, 1)
            path.append((x + side * round_rim * math.cos(a), round_rim * math.sin(a), z + height + rise * k / steps, thick))
        limb(bm, path, 8, 'gloss-glove')

    for k in range(4): bent(-10, 232 - 6 * abs(k - 1.5), -.041 + k * .0235, .0125 - .0012 * (k == 0))
    bent(-35, -150, .020, .0135, rise=.036)    # the thumb
    wrist = wrist_of(side)
    limb(bm, [(x + side * .030, -.030, -.004, .030), (wrist[0] + side * .002, wrist[1], wrist[2] - .004, .032),
              (wrist[0] + side * .006, wrist[1] - .016, wrist[2] - .010, .027), (wrist[0] + side * .009, wrist[1] - .026, wrist[2] - .013, .012)], 12, 'gloss-glove')
    return bm


def wrist_of(side):
    """Where the sleeve begins, from the wheel's middle."""
    return side * (RADIUS + .038), -.058, -.016


SIDES = 12
FOLDS = ((-.13, .026), (-.04, .049), (.10, .056), (.20, .048), (.32, .054), (.44, .045), (.54, .050), (.66, .041), (.75, .045), (.85, .036),
         (.90, .040), (.91, .035), (1, .034), (1.01, .029))    # shares of the forearm and its radius there


def sleeve(long, folds):
    """Half an arm, from its joint forwards: the game points it at the next one. Dark panels run along its sides, and a cuff ends it."""
    bm = bmesh.new()
    faces = limb(bm, [(0, long * t, 0, r) for t, r in folds], SIDES, 'sleeve')
    for k, face in enumerate(faces[:(len(folds) - 1) * SIDES]):
        if k % SIDES in (2, 3, 8, 9) or k // SIDES >= len(folds) - 3: face.material_index = INDEX['gloss-panel']
    return bm


def arms():
    upper = finish(sleeve(UPPER, ((-.12, .03), (0, .056), (.3, .060), (.7, .054), (1, .050), (1.12, .03))), mirror=False, sharp=60)
    fore = finish(sleeve(FORE, FOLDS), mirror=False, sharp=60)
    x, f, z = SHOULDER
    return Node('Arms', [Node('Upper', [Node('Fore', mesh=fore, at=(0, 0, UPPER))], mesh=upper, at=(side * x, z, f)) for side in (1, -1)])


def column():
    """The wheel turns with the hands on it."""
    hands = finish(hand(1), mirror=False, sharp=70) + finish(hand(-1), mirror=False, sharp=70)
    wrists = [Node('Wrist', at=(x, z, f)) for x, f, z in (wrist_of(side) for side in (1, -1))]
    wheel = Node('Wheel', [Node('Rim', mesh=finish(steering(), mirror=False, sharp=50)), Node('Hands', wrists, mesh=hands)])
    return Node('Column', [wheel], at=(WHEEL[0], WHEEL[2], WHEEL[1]), turn=[math.sin(LEAN / 2), 0, 0, math.cos(LEAN / 2)])
