"""What the player sees of the own car from the driver's seat.

The cabin has the same shape in all cars, so that one finds one's way about in each, and is furnished by their kind.
The bonnet is the car's own, cut from its body.
"""
from dataclasses import replace

import bmesh
import numpy as np
from mathutils import Vector

from Kit import mesh
from Kit.glb import Node, write
from Kit.palette import CAR
from Kit.surface import blockers, finish, occlude
from Shop import body, cabin as roof, dashboard, gauge, grip
from Shop.design import NEAR
from Shop.seat import INDEX, MIDDLE, PALETTE, curve, limb, swept, to_eye

COWL = (.98, -.262)     # f and z of the bonnet's rear end
CREST = -.168           # how steeply one looks down at the bonnet's highest point: each is tilted until it shows
HIGHEST = -.105         # how steeply one looks down at the top of a wing: each is lowered until the road shows above it
RISE = .30              # over this length a wing comes up from behind the board
SHORTEST = .80          # where the screen reaches down to the nose, some of what lies under it is bonnet too


def bonnet(design):
    """All of the car's body that the driver sees, and nothing that he doesn't."""
    screen = max(p[1] for p in design.cabin[0])
    def halved(cut): return cut.view == 'top' and cut.push and min(p[1] for p in cut.outline) < screen < max(p[1] for p in cut.outline)
    whole = replace(design, cuts=[cut for cut in design.cuts if not halved(cut)])    # half a vent would look like a hole
    bm, master = body.build(whole, NEAR, 1500)
    if design.extra: design.extra(bm, NEAR, master, roof.build(design, NEAR, 100)[1])
    nose = master_end(master)
    cowl = min(screen, nose - SHORTEST)
    skin = finish(ahead_of(bm, cowl - .02, master.height(0, cowl) - .12), master=master, flat=.4, reach=.014)
    lines = finish(ahead_of(body.seams(design, NEAR, skin, master), cowl))
    height = master.height(0, cowl)

    def placed(points, tilt):
        x, f, z = points[..., 0], -points[..., 1], points[..., 2]
        return np.stack([x + MIDDLE, -(f - cowl + COWL[0]), z - height + COWL[1] + tilt * (f - cowl)], -1)

    ahead = [(0, -f, master.height(0, f)) for f in np.arange(cowl, nose, .05)]
    tilt = min(np.arange(-.1, .5, .005), key=lambda k: abs(max(p[2] / -p[1] for p in placed(np.array(ahead), k)[4:]) - CREST))
    occlude(skin, blockers(skin))
    shown = body.taper(design, skin + lines)
    shown.points = lowered(placed(shown.points, tilt), placed(np.array(ahead), tilt))
    shown.materials[np.isin(shown.materials, (INDEX['dark'], INDEX['mask']))] = INDEX['gloss-panel']    # so near, the others would mirror the sand
    solid = blockers(shown.where(shown.materials != INDEX['unlit-seam']), ground=False)
    return shown.where(np.array([is_seen(triangle, solid) for triangle in shown.points]))


def ahead_of(bm, f, down_to=None):
    """Cut straight across: whole faces would leave a jagged end. It is closed with a dark strip that goes down behind the board."""
    cut = bmesh.ops.bisect_plane(bm, geom=list(bm.verts) + list(bm.edges) + list(bm.faces), plane_co=(0, -f, 0), plane_no=(0, 1, 0), clear_outer=True)['geom_cut']
    if down_to is not None:
        edges = [e for e in cut if isinstance(e, bmesh.types.BMEdge) and len(e.link_faces) == 1 and min(v.co.z for v in e.verts) > down_to]
        verts, strip = mesh.extrude(bm, edges)
        for v in verts: v.co.z = down_to
        mesh.paint(strip, INDEX['dark'])
        bm.normal_update()
    return bm


def lowered(points, middle):
    """Wings stay whole, but rise above the bonnet's middle only as far as the road stays in sight."""
    f = -points[..., 1]
    base = np.interp(f, -middle[:, 1], middle[:, 2])
    t = np.clip((f - COWL[0]) / RISE, 0, 1)
    above = np.maximum(points[..., 2] - base, 0) * t * (2 - t)
    room = HIGHEST * f - base
    share = min(1, (room[above > .01] / above[above > .01]).min(initial=1))
    return np.stack([points[..., 0], points[..., 1], np.minimum(points[..., 2], base) + above * share], -1)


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


def wipers():
    bm = bmesh.new()
    for x in (.42, -.22):
        limb(bm, [(x, .985, -.259, .006), (x - .24, .985, -.256, .006), (x - .50, .985, -.259, .005)], 4, 'rubber')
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


def caster(open_top):
    """What keeps the sun out: roof, pillars, and the car below the windows."""
    bm = bmesh.new()
    for points in (LEFT, RIGHT): swept(bm, points, [(-.035, 0), (.035, 0), (0, .035)], 'dark')
    if not open_top:    # Sun falls in through the windscreen alone: on the board, what shone past pillars from behind would be blotches.
        around = [(1.20, .92, z) for z in (-.75, -.24)] + [*LEFT[1:], BROW[1], *reversed(RIGHT[1:])] + [(-1.32, 1.04, z) for z in (-.24, -.75)]
        rows = [[(x, -f, z + .04) for x, f, z in around], [(x, 1.6, z + .04) for x, _, z in around], [(MIDDLE, 1.6, -.2)] * len(around)]
        mesh.skin(bm, rows, INDEX['dark'], caps=False, closed=False)
    mesh.skin(bm, [[(MIDDLE + x, -f, z) for x, z in ((-.80, -.85), (-.80, top), (.80, top), (.80, -.85))] for f, top in ((-2.2, -.45), (.9, -.45), (2.0, -.74))], INDEX['dark'])
    return bm


def build(design, folder):
    """Writes one car's view from inside. Gives back how many triangles bonnet and cabin took."""
    kind = dashboard.KINDS.get(design.code, dashboard.Kind())
    cabin = finish(screen_frame(design.open_top), mirror=False, sharp=50)
    for part in (dashboard.build(kind), wipers(), mirror()): cabin += finish(part, mirror=False, sharp=40)
    occlude(cabin, blockers(cabin, ground=False), reach=.5)
    front = bonnet(design)
    parts = [Node('Bonnet', mesh=front), Node('Cabin', mesh=cabin), Node('Mirror', mesh=finish(pane(), mirror=False)),
             Node('m_s', mesh=finish(caster(design.open_top), mirror=False)), grip.column(), grip.arms(), gauge.build()]
    if dashboard.tablet in kind.things: parts.append(dashboard.route())
    colors = dict(paint=replace(CAR['paint'], color=design.paint), accent=replace(CAR['accent'], color=design.accent))
    write(folder / 'Cockpit' / f'{design.code}.glb', Node('cockpit', parts), PALETTE | colors | kind.palette())
    return dict(bonnet=len(front), cabin=len(cabin))
