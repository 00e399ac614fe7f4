"""A racing glove that is closed round the steering wheel's rim."""
import math

import bmesh

from Kit import mesh
from Kit.surface import Surface, blockers, finish, occlude
from Shop.seat import INDEX, limb

RADIUS = .165           # of the wheel
HEIGHT = .19            # radians that the middle of the fist is above the wheel's
TWIST = math.radians(-20)    # how far the fist is turned round the rim, to show the driver its back
WRIST = (.004, -.062, -.060)
PITCH = .0205           # from one finger to the next
TIPS = 138, 146, 140, 128    # how far fingers reach round the rim, from the little one up: what came out again would look like beads
# Sewn on the back of the hand, as the driver sees it.
PANEL = (.184, .006), (.183, .036), (.174, .066), (.166, .068), (.159, .034), (.157, .006), (.163, -.007)
TRIANGLES = 800


def at(out, f, along):
    """From the rim's middle: outwards, ahead and upwards along its bend."""
    out, f = out * math.cos(TWIST) - f * math.sin(TWIST), out * math.sin(TWIST) + f * math.cos(TWIST)
    a = HEIGHT + along / RADIUS
    return (RADIUS + out) * math.cos(a), f, (RADIUS + out) * math.sin(a)


def round_rim(degrees, far, along):
    """Beside the rim, by angles from outside over ahead."""
    a = math.radians(degrees)
    return far * math.cos(a), far * math.sin(a), along


def bar(bm, *path):
    """A limb with round ends."""
    (*first, a), (*last, b) = path[0], path[-1]
    limb(bm, [(*at(*p), r) for *p, r in path], 12, 'gloss-glove')
    for place, r in ((first, a), (last, b)):
        ball = bmesh.ops.create_icosphere(bm, subdivisions=3, radius=r)['verts']
        bmesh.ops.translate(bm, verts=ball, vec=mesh.point(*at(*place)))


def flesh():
    """Four fingers, what joins them to the wrist, and the thumb."""
    bm = bmesh.new()
    for k, tip in enumerate(TIPS):
        along, thick = (k - 1.5) * PITCH, .0090 if k == 0 else .0100
        knuckle = *round_rim(-32, .0315, along), thick + .0016
        bar(bm, knuckle, (*round_rim(48, .0320, along + .002), thick + .0006), (*round_rim(122, .0280, along + .004), thick), (*round_rim(tip, .0262, along + .005), thick - .0012))
        bar(bm, knuckle, (*(w + d for w, d in zip(WRIST, (.006, .008, .006 + k * .005))), .0165))
        bar(bm, (*round_rim(-26, .0345, along), .0115), (*round_rim(-24, .0345, along), .0115))    # its knuckle stands out
    # The thumb lies on the rim, just above the spoke.
    bar(bm, (*WRIST, .0205), (-.012, -.042, -.034, .0165), (-.023, -.029, -.012, .0130))
    bar(bm, (-.023, -.029, -.012, .0126), (-.0265, -.0215, .010, .0114), (-.0215, -.0185, .033, .0094))
    return bm


def build(wheel):
    """The left one, and its mirror image: soft shade lies between the fingers, and where they touch the wheel."""
    rough = flesh()
    smooth = mesh.evaluated(rough, ('REMESH', dict(mode='VOXEL', voxel_size=.0013)), ('SMOOTH', dict(factor=.5, iterations=5)))
    rough.free()
    master = mesh.Master(smooth.copy())
    bm = mesh.reduce(smooth, TRIANGLES)
    for face in bm.faces: face.material_index = INDEX['gloss-glove']
    panel = mesh.cut_outline(bm, mesh.rounded(PANEL, .005, 2), 'rear')
    mesh.inset(bm, panel, .0014, -.0012, INDEX['sleeve'], INDEX['gloss-panel'])
    left = finish(bm, mirror=False, master=master, soft=.001)
    occlude(left, blockers(left, wheel, ground=False), reach=.03, lift=.001, darkest=.3)
    return left + mirrored(left)


def mirrored(surface):
    flip = [-1, 1, 1]
    return Surface((surface.points * flip)[:, ::-1], (surface.normals * flip)[:, ::-1], surface.materials, surface.colors[:, ::-1])


def wrist(side):
    x, f, z = at(*WRIST)
    return side * x, f, z
