"""The gauge behind the steering wheel. All of it lies in the plane x z, round the middle of the dial."""
import math

import bmesh

from Kit import mesh
from Kit.glb import Node
from Kit.surface import finish
from Shop.seat import INDEX

DIAL = (0, .716, -.251, .064)    # x, f, z and radius


def flat(bm, points, material, lift=.002):
    """A flat figure that faces the driver."""
    face = bm.faces.new([bm.verts.new((x, lift, z)) for x, z in points])
    face.normal_update()
    if face.normal.y < 0: face.normal_flip()
    face.material_index = INDEX[material]


def arc(bm, inner, outer, start, end, steps, material, lift=.002):
    """Part of a ring; angles from straight up to the driver's right."""
    at = [start + (end - start) * k / steps for k in range(steps + 1)]
    for a, b in zip(at, at[1:]):
        flat(bm, [(-r * math.sin(t), r * math.cos(t)) for r, t in ((inner, a), (outer, a), (outer, b), (inner, b))], material, lift)


SWEEP = 2.2             # radians from straight up to either end of the scale
REDLINE = .86


def dial():
    """Black glass with a scale of revolutions from 0 to 9."""
    bm = bmesh.new()
    r = DIAL[3]
    flat(bm, mesh.rounded([(-.150, -.085), (.150, -.085), (.150, .088), (-.150, .088)], .03, 3), 'gloss-screen', 0)
    arc(bm, r * .985, r, -SWEEP, SWEEP, 28, 'unlit-white')
    arc(bm, r * .90, r * .985, -SWEEP + 2 * SWEEP * REDLINE, SWEEP, 5, 'unlit-red')
    for k in range(LAMPS): nitro_arc(bm, k, 'gloss-off', .001)
    for k in range(19):
        a = -SWEEP + 2 * SWEEP * k / 18
        wide, deep = (.030, .78) if k % 2 == 0 else (.014, .87)
        arc(bm, r * deep, r * .97, a - wide, a + wide, 1, 'unlit-red' if k > 15 else 'unlit-white', .003)
    return bm


def needle():
    bm = bmesh.new()
    r = DIAL[3]
    flat(bm, [(-.0028, r * .56), (.0028, r * .56), (.0012, r * .96), (-.0012, r * .96)], 'unlit-red', .005)
    return bm


LAMPS = 8


def nitro_arc(bm, k, material, lift=.003):
    r, whole = DIAL[3], 1.75
    start = -.55 - whole + k * whole / LAMPS
    arc(bm, r * 1.12, r * 1.30, start + .02, start + whole / LAMPS - .02, 2, material, lift)


def nitro(k):
    """One of the lamps left of the dial that show how much nitro there is, from below."""
    bm = bmesh.new()
    nitro_arc(bm, k, 'unlit-blue')
    return bm


DIGIT = (.0165, .0310, .0040)    # width, height and half a stroke


def segment(name):
    """A stroke of a lit figure, a to g as everyone counts them: round from the top, then the middle."""
    bm = bmesh.new()
    w, h, t = DIGIT[0] / 2, DIGIT[1] / 2, DIGIT[2] / 2
    gap = .0006
    level = dict(a=h, g=0, d=-h).get(name)
    if level is not None: points = [(-w + gap, level), (-w + t + gap, level + t), (w - t - gap, level + t), (w - gap, level), (w - t - gap, level - t), (-w + t + gap, level - t)]
    else:
        x, low = (-w if name in 'bc' else w), (0 if name in 'bf' else -h)     # x runs to the left
        points = [(x, low + gap), (x + t, low + t + gap), (x + t, low + h - t - gap), (x, low + h - gap), (x - t, low + h - t - gap), (x - t, low + t + gap)]
    flat(bm, [(x + z * -.16, z) for x, z in points], 'unlit-white', .004)
    return bm


def build():
    parts = lambda make, names: [Node(str(name), mesh=finish(make(name), mirror=False)) for name in names]
    strokes = parts(segment, 'abcdefg')
    digit = lambda name, x: Node(name, [Node(s.name, mesh=s.mesh) for s in strokes], at=(x, -.002, 0))
    digits = [digit(name, x) for name, x in (('Hundreds', .0235), ('Tens', 0), ('Ones', -.0235))]
    x, f, z, _ = DIAL
    return Node('Gauge', [Node('Dial', mesh=finish(dial(), mirror=False)), Node('Needle', mesh=finish(needle(), mirror=False)),
                          Node('Speed', digits), digit('Gear', -.088), Node('Nitro', parts(nitro, range(LAMPS)))], at=(x, z, f), turn=[math.sin(.12), 0, 0, math.cos(.12)])
