"""What the player sees of the own car from the driver's seat. All places are measured from the eye: x to the left, f ahead, z up.

The cabin is the same in all cars, so that one finds one's way about in each; the bonnet is the car's own, cut from its body.
"""
import math
from dataclasses import replace

import bmesh
import numpy as np
from mathutils import Vector
from mathutils.bvhtree import BVHTree

from Kit import mesh
from Kit.glb import Node, write
from Kit.palette import CAR, Material
from Kit.surface import Surface, blockers, finish, occlude
from Shop import car
from Shop.design import NEAR

PALETTE = CAR | {
    'gloss-board': Material((.050, .051, .058), 0, .88),     # what is soft: it mirrors nothing
    'gloss-panel': Material((.016, .017, .020), 0, .9),
    'gloss-lining': Material((.22, .22, .235), 0, .9),
    'gloss-leather': Material((.014, .014, .016), 0, .72),
    'gloss-glove': Material((.060, .062, .070), 0, .85),
    'sleeve': Material((.8, .8, .78), 0, .9, name='accent'),
    'gloss-screen': Material((.002, .0025, .004), 0, .9),
    'gloss-off': Material((.020, .028, .042), 0, .9),
    'mirror': Material((1, 1, 1)),
    'unlit-white': Material((.86, .92, 1)),
    'unlit-red': Material((1, .05, .02)),
    'unlit-blue': Material((.02, .42, 1)),
}
INDEX = {name: i for i, name in enumerate(PALETTE)}

MIDDLE = -.20           # the car's middle: the driver sits left of it
COWL = (.98, -.262)     # f and z of the bonnet's rear end
CREST = -.168           # how steeply one looks down at the bonnet's highest point: each is tilted until it shows
HIGHEST = -.10          # what stands up further is beside the screen, and no part of the bonnet
BONNET = replace(NEAR, budget=0)

WHEEL = (0, .55, -.272)
LEAN = .32              # radians that its upper edge leans away from the driver
RADIUS = .165
DIAL = (0, .716, -.251, .064)    # x, f, z and radius of the gauge behind it
SHOULDER = (.20, -.05, -.27)
UPPER, FORE = .34, .32           # lengths of an arm's halves


# ---- The bonnet

def bonnet(design):
    """All of the car's body that the driver sees, and nothing that he doesn't."""
    body, master, _ = car.assemble(design, BONNET, 1500, 100)
    seams = body.materials == INDEX['unlit-seam']
    skin, lines = body.where(~seams), body.where(seams)
    cowl = max(p[1] for p in design.cabin[0])
    height = master.height(0, cowl)

    def placed(points, tilt):
        x, f, z = points[..., 0], -points[..., 1], points[..., 2]
        return np.stack([x + MIDDLE, -(f - cowl + COWL[0]), z - height + COWL[1] + tilt * (f - cowl)], -1)

    ahead = [(0, -f, master.height(0, f)) for f in np.arange(cowl, master_end(master), .05)]
    tilt = min(np.arange(-.1, .3, .005), key=lambda k: abs(max(p[2] / -p[1] for p in placed(np.array(ahead), k)[4:]) - CREST))
    occlude(skin, blockers(skin))
    shown = skin + lines
    shown.points = placed(shown.points, tilt)
    shown = shown.where(((-shown.points[:, :, 1]).max(1) > COWL[0]) & (shown.points[:, :, 2].max(1) < HIGHEST))
    shown.points[:, :, 1] = np.minimum(shown.points[:, :, 1], .02 - COWL[0])    # the board hides where it ends
    solid = blockers(shown.where(shown.materials != INDEX['unlit-seam']), ground=False)
    return shown.where(np.array([is_seen(triangle, solid) for triangle in shown.points]))


def master_end(master):
    """How far forward the body reaches in its middle."""
    return max(-v.co.y for v in master.bm.verts if abs(v.co.x) < .05 and master.height(0, -v.co.y - .02)) - .04


def is_seen(triangle, solid):
    """From where the head may be, whatever the car does."""
    a, b, c = map(Vector, triangle)
    middle = (a + b + c) / 3
    if (b - a).cross(c - a).dot(middle) > 1e-3 * (b - a).cross(c - a).length: return False
    for eye in (Vector((0, 0, .05)), Vector((.06, 0, 0)), Vector((-.06, 0, .02))):
        for corner in (middle, *(p.lerp(middle, .1) for p in (a, b, c))):
            way = corner - eye
            if solid.ray_cast(eye, way.normalized(), way.length - .012)[0] is None: return True
    return False


# ---- The cabin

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


LEFT, RIGHT = ((.64, .90, -.27), (.55, .70, .0), (.40, .46, .238)), ((-.87, 1.04, -.27), (-.76, .86, .03), (-.61, .62, .318))
BROW = (LEFT[2], (-.13, .60, .288), RIGHT[2])


def screen_frame(open_top):
    """Pillars, the edge of the roof and its lining."""
    bm = bmesh.new()
    material = 'gloss-board' if open_top else 'gloss-lining'
    left, right, brow = curve(*LEFT), curve(*RIGHT)[::-1], curve(*BROW, steps=10)
    around = left[:-1] + curve(left[-2], BROW[0], brow[1], steps=4)[1:-1] + brow[1:-1] + curve(brow[-2], BROW[2], right[1], steps=4)[1:-1] + right[1:]
    swept(bm, around, [(-.024, -.014), (-.018, .016), (.018, .016), (.024, -.014)], material)
    if not open_top:
        edge = [(.47, -.10, .225), (.45, .20, .235), *brow, (-.76, .30, .30), (-.80, -.10, .29)]    # along both doors too
        crown = Vector((MIDDLE, 0, .40))
        rows = [[mesh.point(*Vector(p).lerp(crown, k)) + Vector((0, 0, up)) for p in edge] for k, up in ((0, .010), (.15, .028), (.5, .03), (.9, 0))]
        to_eye(mesh.skin(bm, rows, INDEX['gloss-lining'], caps=False, closed=False))
    return bm


def board():
    """The dashboard, with a hood over the gauge, and the doors' upper edges."""
    bm = bmesh.new()
    profile = ((1.03, -.275), (.96, -.256), (.80, -.248), (.752, -.256), (.738, -.275), (.745, -.33), (.72, -.60))
    stations = [(x, min(.25, max(0, abs(x - MIDDLE) - .55) * .22)) for x in (1.9, .90, .62, .45, .26, .10, -.10, -.30, -.60, -.85, -1.15, -2.2)]
    mesh.skin(bm, [[(x, back - f, z) for f, z in profile] for x, back in stations], INDEX['gloss-board'], closed=False, caps=False)
    for side, x in ((1, .70), (-1, -1.02)):
        mesh.skin(bm, [[(x - side * .05, -f, z - .30), (x - side * .05, -f, z - .02), (x - side * .02, -f, z), (x + side * .10, -f, z)] for f, z in ((1.0, -.265), (.3, -.25), (.05, -.25))], INDEX['gloss-board'], closed=False, caps=False)
    hood = [(a * math.pi / 12, 1 if a in (0, 12) else 1) for a in range(13)]

    def arch(f, wide, high, base): return [(wide * math.cos(a), -f, base + high * math.sin(a) ** .7) for a, _ in hood]

    mesh.skin(bm, [arch(.97, .19, .022, -.262), arch(.82, .170, .088, -.264), arch(.705, .164, .098, -.268), arch(.695, .158, .092, -.270), arch(.74, .152, .086, -.272)], INDEX['gloss-board'], closed=False, caps=False)
    # A strip of the car's own paint between two seams.
    for material, high, low, out in (('paint', -.300, -.322, .004), ('metal', -.2965, -.2990, .005), ('metal', -.3230, -.3255, .005)):
        to_eye(mesh.skin(bm, [[(x, back - .742 + out, z) for z in (high, low)] for x, back in stations], INDEX[material], closed=False, caps=False))
    return bm


def wipers():
    bm = bmesh.new()
    for x in (.42, -.22):
        limb(bm, [(x, .985, -.246, .004), (x - .22, 1.0, -.234, .004), (x - .48, 1.005, -.238, .0035)], 4, 'rubber')
    return bm


MIRROR = (-.186, .50, .210, .094, .0245)    # x, f, z and half its size


def in_mirror(a, b, out):
    """A point of the mirror: to the left, up, and out of its plane. It is turned so that its middle throws the eye's look straight back."""
    place = mesh.point(*MIRROR[:3])
    out_of = (Vector((0, 1, 0)) - place.normalized()).normalized()
    left = Vector((0, place.z, -place.y)).cross(out_of).normalized()    # level in the picture
    return place + left * a + out_of.cross(left) * -b + out_of * out


def oval(wide, high, corner): return mesh.rounded([(-wide, -high), (wide, -high), (wide, high), (-wide, high)], corner, 3)


def mirror():
    """Its housing; the glass is a node of its own."""
    bm = bmesh.new()
    x, f, z, wide, high = MIRROR
    outline = oval(wide + .005, high + .005, .02)
    mesh.skin(bm, [[in_mirror(a * k, b * k, out) for a, b in outline] for k, out in ((.98, .003), (1, -.002), (1, -.012), (.8, -.028))], INDEX['gloss-panel'])
    swept(bm, [(x, f + .02, z + .02), (x - .005, f + .06, z + .085)], [(-.008, -.008), (-.008, .008), (.008, .008), (.008, -.008)], 'gloss-panel')
    return bm


def pane():
    bm = bmesh.new()
    face = bm.faces.new([bm.verts.new(in_mirror(a, b, .0045)) for a, b in oval(*MIRROR[3:], .016)])
    face.material_index = INDEX['mirror']
    face.normal_update()
    if face.normal.y < 0: face.normal_flip()
    return bm


# ---- The gauge: all of it lies in the plane x z, round the middle of the dial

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


def gauge():
    parts = lambda make, names: [Node(str(name), mesh=finish(make(name), mirror=False)) for name in names]
    strokes = parts(segment, 'abcdefg')
    digits = [Node(name, [Node(s.name, mesh=s.mesh) for s in strokes], at=(x, -.002, 0)) for name, x in (('Hundreds', .0235), ('Tens', 0), ('Ones', -.0235))]
    x, f, z, _ = DIAL
    return Node('Gauge', [Node('Dial', mesh=finish(dial(), mirror=False)), Node('Needle', mesh=finish(needle(), mirror=False)),
                          Node('Speed', digits), Node('Nitro', parts(nitro, range(LAMPS)))], at=(x, z, f), turn=[math.sin(.12), 0, 0, math.cos(.12)])


# ---- Wheel, hands and arms

def steering():
    """Round its own middle, rim in the plane x z: it turns about the f axis. Flat below, thicker where the hands are."""
    bm = bmesh.new()
    steps, sides = 40, 8
    tube = []
    for k in range(steps + 1):
        a = 2 * math.pi * k / steps
        low = .86 if abs(a - math.pi) < .62 else 1
        thick = .0135 + .003 * abs(math.sin(a)) ** 4
        tube.append([(math.sin(a) * (RADIUS + thick * math.cos(b)), thick * math.sin(b), math.cos(a) * (RADIUS + thick * math.cos(b)) * low) for b in (2 * math.pi * i / sides for i in range(sides))])
    mesh.skin(bm, tube, INDEX['gloss-leather'], caps=False)
    for x, z in ((-1, -.10), (1, -.10), (0, -.86)):
        mesh.skin(bm, [[(x * r + (w * s if x == 0 else 0), t + .004, z * r + (w * s if x else 0)) for s, t in ((1, -.004), (1, .004), (-1, .004), (-1, -.004))] for r, w in ((.03, .024), (.10, .013), (RADIUS, .015))], INDEX['gloss-panel'])
    hub = [(math.sin(a) * .046, math.cos(a) * .040) for a in (2 * math.pi * k / 14 for k in range(14))]
    mesh.skin(bm, [[(x * k, y, z * k) for x, z in hub] for k, y in ((.9, -.018), (1, 0), (.94, .014), (.6, .022))], INDEX['gloss-leather'])
    mesh.box(bm, (-.014, .014), (-.0245, -.015), (-.007, .007), INDEX['accent'], bevel=.003)
    for side in (-1, 1):
        for k, material in enumerate(('tail', 'metal')): mesh.box(bm, (side * (.072 + k * .017) - .006, side * (.072 + k * .017) + .006), (-.012, 0), (-.016, -.004), INDEX[material], bevel=.002)
    mark = [k for k in range(-2, 3)]
    mesh.skin(bm, [[(math.sin(k * .05) * (RADIUS + .0150 * math.cos(b)), .0150 * math.sin(b), math.cos(k * .05) * (RADIUS + .0150 * math.cos(b))) for b in (2 * math.pi * i / 8 for i in range(8))] for k in mark], INDEX['accent'], caps=False)
    return bm


def soft(bm, boxes, levels=1):
    """Boxes of pairs of x, f, z become round and join `bm`."""
    part = bmesh.new()
    for x, f, z, material in boxes: mesh.box(part, tuple(sorted(x)), f, z, INDEX[material])
    smooth = mesh.evaluated(part, ('SUBSURF', dict(levels=levels)))
    part.free()
    mesh.merge(bm, smooth)


def hand(side):
    """A glove that closes round the rim: its back outside, the thumb before, finger tips within."""
    bm = bmesh.new()
    x, z = side * RADIUS, .010
    soft(bm, [([x + side * .004, x + side * .062], (-.056, .036), (z - .058, z + .050), 'sleeve')], 2)

    def bent(start, end, height, radius, material, rise=0):
        """A finger round the rim, by angles from outside over ahead."""
        steps, round_rim = 7, .0150 + radius
        path = []
        for k in range(steps + 1):
            a = math.radians(start + (end - start) * k / steps)
            path.append((x + side * round_rim * math.cos(a), round_rim * math.sin(a), z + height + rise * k / steps, radius * (1 if 0 < k < steps - 1 else .86 if k == steps - 1 else .5)))
        limb(bm, path, 8, material)

    for k in range(4): bent(-10, 232 - 6 * abs(k - 1.5), -.041 + k * .0235, .0125 - .0012 * (k == 0), 'gloss-glove')
    bent(-35, -150, .020, .0135, 'gloss-glove', .036)
    wrist = wrist_of(side)
    limb(bm, [(x + side * .030, -.030, -.004, .030), (wrist[0] + side * .004, wrist[1] - .016, wrist[2] - .006, .032)], 12, 'gloss-glove')
    return bm


def wrist_of(side):
    """Where the sleeve begins, from the wheel's middle."""
    return side * (RADIUS + .038), -.058, -.016


def limb(bm, path, sides, material):
    """A round bar through (x, f, z, radius)."""
    points = [mesh.point(*p[:3]) for p in path]
    rings = []
    for i, (p, (*_, r)) in enumerate(zip(points, path)):
        along = (points[min(i + 1, len(points) - 1)] - points[max(i - 1, 0)]).normalized()
        across = along.orthogonal().normalized()
        up = across.cross(along)
        rings.append([p + (across * math.sin(a) + up * math.cos(a)) * r for a in (2 * math.pi * k / sides for k in range(sides))])
    mesh.skin(bm, rings, INDEX[material])


def sleeve(long, folds):
    """Half an arm, from its joint forwards: the game points it at the next one."""
    bm = bmesh.new()
    limb(bm, [(0, long * t, 0, r) for t, r in folds], 12, 'sleeve')
    return bm


def arms():
    upper = finish(sleeve(UPPER, ((-.12, .03), (0, .056), (.3, .060), (.7, .054), (1, .050), (1.12, .03))), mirror=False, sharp=60)
    fore = finish(sleeve(FORE, ((-.13, .026), (-.04, .048), (.10, .054), (.22, .048), (.34, .052), (.50, .044), (.62, .046), (.76, .038), (.88, .040), (.97, .034), (1, .037), (1.01, .030))), mirror=False, sharp=60)
    x, f, z = SHOULDER
    return Node('Arms', [Node('Upper', [Node('Fore', mesh=fore, at=(0, 0, UPPER))], mesh=upper, at=(side * x, z, f)) for side in (1, -1)])


# ---- All of it

def caster(open_top):
    """What keeps the sun out: roof, pillars, and the car below the windows."""
    bm = bmesh.new()
    for points in (LEFT, RIGHT): swept(bm, points, [(-.035, 0), (.035, 0), (0, .035)], 'dark')
    if not open_top: mesh.skin(bm, [[(x, -f - back, z + .06) for x, f, z in BROW] for back in (-1.6, 0)], INDEX['dark'], caps=False, closed=False)
    mesh.skin(bm, [[(MIDDLE + x, -f, z) for x, z in ((-.80, -.85), (-.80, top), (.80, top), (.80, -.85))] for f, top in ((-2.2, -.45), (.9, -.45), (2.0, -.74))], INDEX['dark'])
    return bm


def cabin(open_top):
    """Everything but the bonnet. Light that falls in from ahead is stored in its corners."""
    lining, rest = finish(screen_frame(open_top), mirror=False, sharp=50), finish(board(), mirror=False, sharp=40) + finish(wipers(), mirror=False) + finish(mirror(), mirror=False, sharp=40)
    fixed = lining + rest
    rim, hands = finish(steering(), mirror=False, sharp=50), [finish(hand(side), mirror=False, sharp=70) for side in (1, -1)]
    solid = blockers(fixed, ground=False)
    occlude(fixed, solid, reach=.5)
    wrists = [Node('Wrist', at=(x, z, f)) for x, f, z in (wrist_of(side) for side in (1, -1))]
    wheel = Node('Wheel', [Node('Rim', mesh=rim), Node('Hands', wrists, mesh=hands[0] + hands[1])])
    column = Node('Column', [wheel], at=(WHEEL[0], WHEEL[2], WHEEL[1]), turn=[math.sin(LEAN / 2), 0, 0, math.cos(LEAN / 2)])
    return [Node('Cabin', mesh=fixed), column, arms(), gauge(), Node('Mirror', mesh=finish(pane(), mirror=False)), Node('m_s', mesh=finish(caster(open_top), mirror=False))], len(fixed) + len(rim) + sum(map(len, hands))


def build(design, folder):
    """Writes one car's view from inside. Gives back how many triangles bonnet and cabin took."""
    parts, count = cabin(design.open_top)
    front = bonnet(design)
    palette = PALETTE | dict(paint=replace(CAR['paint'], color=design.paint), accent=replace(CAR['accent'], color=design.accent))
    write(folder / 'Cockpit' / f'{design.code}.glb', Node('cockpit', [Node('Bonnet', mesh=front), *parts]), palette)
    return dict(bonnet=len(front), cabin=count)
