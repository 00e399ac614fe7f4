"""The steering wheel, and the driver's arms that hold it."""
import math

import bmesh

from Kit import mesh
from Kit.glb import Node
from Kit.surface import blockers, finish, occlude
from Shop import glove
from Shop.glove import RADIUS
from Shop.seat import INDEX, limb

WHEEL = (0, .55, -.272)
LEAN = .32              # radians that its upper edge leans away from the driver
DROOP = .34             # how far spokes fall towards the rim: turned into a bend, they pass below the gauge's figures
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
    for x, z in ((-1, -DROOP), (1, -DROOP), (0, -.86)):    # spokes
        rings = [[(x * r + (0 if x else w * s), t, z * r + (w * s if x else 0)) for s, t in ((1, 0), (1, .008), (-1, .008), (-1, 0))] for r, w in ((.03, .017), (.10, .012), (RADIUS, .015))]
        mesh.skin(bm, rings, INDEX['gloss-panel'])
    hub = [(math.sin(a) * .046, math.cos(a) * .040) for a in (2 * math.pi * k / 14 for k in range(14))]
    mesh.skin(bm, [[(x * k, y, z * k) for x, z in hub] for k, y in ((.9, -.018), (1, 0), (.94, .014), (.6, .022))], INDEX['gloss-leather'])
    mesh.box(bm, (-.014, .014), (-.0245, -.015), (-.007, .007), INDEX['accent'], bevel=.003)
    for x, material in ((.072, 'tail'), (.089, 'metal')):
        for side in (-1, 1): mesh.box(bm, (side * x - .006, side * x + .006), (-.012, 0), (-x * DROOP - .006, -x * DROOP + .006), INDEX[material], bevel=.002)
    return bm


# Corners of a sleeve, from its upper side; a seam runs between two that are close.
AROUND = [math.radians(a) for a in (0, 24, 45, 57, 85, 115, 148, 180, 212, 245, 275, 303, 315, 336)]
SEAMS = 2, 11
# Rings: shares of the forearm, its radius there and how far a fold leans forward on one side.
SLEEVE = ((-.13, .024, 0), (-.04, .043, 0), (.08, .047, .004), (.18, .0420, -.006), (.25, .0475, -.014), (.33, .0405, -.010), (.43, .0450, .012), (.50, .0380, .010),
          (.59, .0420, -.010), (.65, .0350, -.012), (.73, .0390, .008), (.79, .0335, .004), (.83, .0355, 0), (.84, .0300, 0))
CUFF = ((.80, .0280, 0), (.81, .0315, 0), (.87, .0300, 0), (.895, .0300, 0), (.91, .0300, 0), (.93, .0290, 0), (.985, .0290, 0), (1, .0305, 0), (1.005, .0270, 0), (.97, .0200, 0))
STRAP = 3    # the cuff's bright ring


def sleeve(bm, long, rings, material):
    """Half an arm, from its joint forwards: the game points it at the next one."""
    return mesh.skin(bm, [[mesh.point(r * math.sin(a), long * t + lean * math.sin(a + 4 * t), r * .94 * math.cos(a)) for a in AROUND] for t, r, lean in rings], INDEX[material])


def forearm():
    """A sleeve with folds and a seam on both sides, tucked into the glove's cuff."""
    bm = bmesh.new()
    cloth = sleeve(bm, FORE, SLEEVE, 'sleeve')[:-2]
    mesh.paint([face for k, face in enumerate(cloth) if k % len(AROUND) in SEAMS], INDEX['gloss-panel'])
    cuff = sleeve(bm, FORE, CUFF, 'gloss-glove')
    mesh.paint(cuff[STRAP * len(AROUND):(STRAP + 1) * len(AROUND)], INDEX['sleeve'])
    return bm


def arms():
    upper = bmesh.new()
    sleeve(upper, UPPER, ((-.12, .03, 0), (0, .054, 0), (.3, .058, 0), (.7, .050, 0), (1, .044, 0), (1.10, .026, 0)), 'sleeve')
    upper, fore = (finish(half, mirror=False, sharp=60) for half in (upper, forearm()))
    occlude(fore, blockers(fore, ground=False), reach=.05, lift=.001)
    x, f, z = SHOULDER
    return Node('Arms', [Node('Upper', [Node('Fore', mesh=fore, at=(0, 0, UPPER))], mesh=upper, at=(side * x, z, f)) for side in (1, -1)])


def column():
    """The wheel turns with the hands on it."""
    rim = finish(steering(), mirror=False, sharp=50)
    wrists = [Node('Wrist', at=(x, z, f)) for x, f, z in (glove.wrist(side) for side in (1, -1))]
    wheel = Node('Wheel', [Node('Rim', mesh=rim), Node('Hands', wrists, mesh=glove.build(rim))])
    return Node('Column', [wheel], at=(WHEEL[0], WHEEL[2], WHEEL[1]), turn=[math.sin(LEAN / 2), 0, 0, math.cos(LEAN / 2)])
