"""The gauge behind the steering wheel. All of it lies in the plane x z, round the middle of the dial."""
import math

import bmesh

from Kit import mesh
from Kit.glb import Node
from Kit.surface import finish
from Shop.seat import INDEX, to_eye

DIAL = (0, .716, -.247, .073)    # x, f, z and radius
# All that is read lies within the dial: turned however far, wheel and hands leave it free.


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


SLANT = -.16            # of figures and lamps
SWEEP = 2.2             # radians from straight up to either end of the scale
REDLINE = .86


def dial():
    """Framed black glass with a scale of revolutions from 0 to 9."""
    bm = bmesh.new()
    r = DIAL[3]
    glass = mesh.rounded([(-.102, -.085), (.102, -.085), (.102, .083), (-.102, .083)], .05, 4)
    flat(bm, glass, 'gloss-screen', 0)
    inner, lip, edge, back = ([(x * k, out, z * k) for x, z in glass] for k, out in ((1, 0), (1.02, .012), (1.06, .012), (1.08, -.10)))
    to_eye(mesh.skin(bm, [inner, lip], INDEX['gloss-panel'], caps=False))
    frame = mesh.skin(bm, [lip, edge, back], INDEX['gloss-panel'], caps=False)
    mesh.paint(frame[:len(glass)], INDEX['gloss-trim'])
    arc(bm, r * .965, r, -SWEEP, SWEEP, 28, 'unlit-white')
    arc(bm, r * .89, r * .965, -SWEEP + 2 * SWEEP * REDLINE, SWEEP, 5, 'unlit-red')
    for k in range(LAMPS): lamp(bm, k, 'gloss-off', .001)
    for k in range(19):
        a = -SWEEP + 2 * SWEEP * k / 18
        wide, deep = (.034, .81) if k % 2 == 0 else (.018, .88)
        arc(bm, r * deep, r * .97, a - wide, a + wide, 1, 'unlit-red' if k > 15 else 'unlit-white', .003)
    return bm


def needle():
    bm = bmesh.new()
    r = DIAL[3]
    flat(bm, [(-.0034, r * .70), (.0034, r * .70), (.0016, r * .97), (-.0016, r * .97)], 'unlit-red', .005)
    return bm


LAMPS = 8
BAR = (.088, -.0390, -.0245)    # width, lower and upper edge of the row of lamps


def lamp(bm, k, material, lift=.003):
    wide, low, high = BAR
    left, right = (wide / 2 - (k + gap) * wide / LAMPS for gap in (.08, .92))
    flat(bm, [(x + z * SLANT, z) for x, z in ((left, low), (right, low), (right, high), (left, high))], material, lift)


def nitro(k):
    """One of the lamps below the speed that show how much nitro there is, from the left."""
    bm = bmesh.new()
    lamp(bm, k, 'unlit-nitro')
    return bm


SPEED, GEAR = (.0172, .0325, .0046), (.0125, .0210, .0038)    # a figure's width and height between the middles of its strokes, and how thick they are


def segment(name, size):
    """A stroke of a lit figure, a to g as everyone counts them: round from the top, then the middle."""
    bm = bmesh.new()
    w, h, t = (length / 2 for length in size)
    level = dict(a=h, g=0, d=-h).get(name)
    if level is not None: x, wide, low, high = 0, w + t, level - t, level + t
    else: x, wide, low, high = (-w if name in 'bc' else w), t, *((-t, h + t) if name in 'bf' else (-h - t, t))     # x runs to the left
    points = [(x - wide, low), (x + wide, low), (x + wide, high), (x - wide, high)]
    flat(bm, [(x + z * SLANT, z) for x, z in points], 'unlit-white', .004)
    return bm


def figure(name, size, x, z):
    return Node(name, [Node(stroke, mesh=finish(segment(stroke, size), mirror=False)) for stroke in 'abcdefg'], at=(x, z, 0))


def build():
    speed = [figure(name, SPEED, x, .0030) for name, x in (('Hundreds', .0265), ('Tens', 0), ('Ones', -.0265))]
    lamps = [Node(str(k), mesh=finish(nitro(k), mirror=False)) for k in range(LAMPS)]
    x, f, z, _ = DIAL
    return Node('Gauge', [Node('Dial', mesh=finish(dial(), mirror=False)), Node('Needle', mesh=finish(needle(), mirror=False)),
                          Node('Speed', speed), figure('Gear', GEAR, 0, .0410), Node('Nitro', lamps)], at=(x, z, f), turn=[math.sin(.12), 0, 0, math.cos(.12)])
