"""What everything seen from the driver's seat is built with. All places are measured from the eye: x to the left, f ahead, z up."""
import math

from mathutils import Vector

from Kit import mesh
from Kit.palette import CAR, Material

PALETTE = CAR | {
    'gloss-board': Material((.080, .081, .090), 0, .88),     # what is soft: it mirrors nothing
    'gloss-panel': Material((.016, .017, .020), 0, .9),
    'gloss-lining': Material((.22, .22, .235), 0, .9),
    'gloss-leather': Material((.014, .014, .016), 0, .72),
    'gloss-glove': Material((.044, .046, .053), 0, .88),
    'sleeve': Material((.8, .8, .78), 0, .9, name='accent'),
    'gloss-screen': Material((.002, .0025, .004), 0, .9),
    'gloss-off': Material((.020, .028, .042), 0, .9),
    'gloss-trim': Material((.30, .31, .34), 0, .78),
    'gloss-satin': Material((.46, .47, .50), 0, .7),         # metal that no street lamp flashes in
    'mirror': Material((1, 1, 1)),
    'unlit-white': Material((.86, .92, 1)),
    'unlit-red': Material((1, .05, .02)),
    'unlit-blue': Material((.02, .42, 1)),
    'unlit-nitro': Material((.10, .72, 1)),
}
INDEX = {name: i for i, name in enumerate(PALETTE)}

MIDDLE = -.20           # the car's middle: the driver sits left of it


def swept(bm, path, section, material, caps=True):
    """A bar through (x, f, z), its section given across and up."""
    points = [mesh.point(*p) for p in path]
    rings = []
    for i, p in enumerate(points):
        along = (points[min(i + 1, len(points) - 1)] - points[max(i - 1, 0)]).normalized()
        side = along.cross(-p).normalized()    # flat towards the eye
        deep = side.cross(along)
        rings.append([p + side * a + deep * b for a, b in section])
    return mesh.skin(bm, rings, INDEX[material], caps)


def to_eye(faces):
    """Open sheets are seen from the eye's side."""
    for face in faces:
        face.normal_update()
        if face.normal.dot(face.calc_center_median()) > 0: face.normal_flip()


def curve(*points, steps=6):
    """A smooth line through the first and last of three points, drawn to the middle one."""
    a, b, c = map(Vector, points)
    return [a * (1 - t) ** 2 + b * 2 * t * (1 - t) + c * t * t for t in (k / steps for k in range(steps + 1))]


def limb(bm, path, sides, material):
    """A round bar through (x, f, z, radius)."""
    points = [mesh.point(*p[:3]) for p in path]
    rings = []
    for i, (p, (*_, r)) in enumerate(zip(points, path)):
        along = (points[min(i + 1, len(points) - 1)] - points[max(i - 1, 0)]).normalized()
        across = along.cross(Vector((0, 0, 1)) if abs(along.z) < .9 else Vector((0, 1, 0))).normalized()
        up = across.cross(along)
        rings.append([p + (across * math.sin(a) + up * math.cos(a)) * r for a in (2 * math.pi * k / sides for k in range(sides))])
    return mesh.skin(bm, rings, INDEX[material])
