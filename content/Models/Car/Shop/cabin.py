"""The cabin that stands on the body, its windows, and what is seen through them."""
import bmesh

from Kit import mesh
from Kit.palette import INDEX
from Shop.body import lid_of

FRONT, SIDE = 2, 5


def cage_of(design):
    """The box that becomes the cabin when it is rounded."""
    top = design.cabin[-1]
    lid = lid_of(top, FRONT, SIDE, lambda i, j, t, f, edge: edge + design.roof * (1 - t * t), 2)
    return mesh.box_cage(design.cabin, FRONT, SIDE, lid, design.cabin_creases)


def build(design, detail, triangles):
    """The left half of the cabin with its windows cut, and its smooth master. On the road the black band is all glass, or it would cut off who sits behind it."""
    bm, master = mesh.smooth_half(cage_of(design), triangles, detail.level < 2 and detail.coarse)
    mesh.paint(bm.faces, INDEX[design.roof_material])
    for window in design.windows:
        covered = window.rim and any(band.material == 'mask' and not band.rim and band.view == window.view for band in design.windows)
        if window.detail > detail.level or covered and detail.level < 2: continue
        outline = mesh.rounded(window.outline, window.corner, detail.corner)
        faces = mesh.cut_outline(bm, outline, window.view, facing=window.facing)
        if not faces: raise ValueError(f'a window in {window.view} view meets nothing: {window.outline}')
        material = window.material
        if material == 'mask' and detail.level < 2: material = 'glass'
        if window.rim and detail.level: mesh.inset(bm, faces, window.rim, .004, INDEX[material], INDEX['mask'])
        else: mesh.paint(faces, INDEX[material])
    if design.open_top: keep_screen(bm, design.open_top)
    return bm, master


def keep_screen(bm, outline):
    """Leaves only the windscreen, its frame seen from both sides."""
    screen = set(mesh.cut_outline(bm, outline, 'side', facing=-1))
    bmesh.ops.delete(bm, geom=[f for f in bm.faces if f not in screen], context='FACES')
    frame = [f for f in bm.faces if f.material_index != INDEX['glass']]
    back = bmesh.ops.duplicate(bm, geom=frame)['geom']
    bmesh.ops.reverse_faces(bm, faces=[f for f in back if isinstance(f, bmesh.types.BMFace)])


def lining(design, triangles):
    """The cabin's inner side. Whoever looks through a window sees it, and never the world behind the car."""
    bm, _ = mesh.smooth_half(cage_of(design), triangles)
    bm.normal_update()
    for v, inwards in [(v, -v.normal) for v in bm.verts]:
        v.co += inwards * .03
        if abs(v.co.x) < .031: v.co.x = 0
    bmesh.ops.reverse_faces(bm, faces=bm.faces)
    mesh.paint(bm.faces, INDEX['gloss-cabin'])
    return bm


SEAT = (  # half width, f, height, depth and what the back hangs lower: from knee to shoulder
    (.22, .33, .44, .0, .12), (.24, -.07, .42, .02, .12), (.24, -.17, .46, .12, .10),
    (.245, -.31, .74, .10, .02), (.17, -.35, .82, .08, 0))
NECK = .235    # below the middle of a driver's head: there the seat ends, so that one sees helmet and shoulders above it


def inside(design, detail, head):
    """Half a dashboard and one seat."""
    bm = bmesh.new()
    shift, rise, narrow = design.cockpit
    _, _, cushion, *_ = SEAT[2]
    grown = (head[2] - NECK - rise - cushion) / (SEAT[-1][2] - cushion)
    dash = ((.80, .60), (.80, .78), (.62, .80), (.50, .74), (.52, .62))
    mesh.skin(bm, [[(x, back - f, z) for f, z in dash] for x, back in ((0, 0), (.40, .04), (.62, .24))], INDEX['mask' if design.open_top else 'gloss-cabin'])
    x = .34
    seat = [(w, f, z if z < cushion else cushion + (z - cushion) * grown, t, u) for w, f, z, t, u in SEAT]
    mesh.skin(bm, [[(x - w, -f, z), (x + w, -f, z), (x + w * .9, -f + t, z - u), (x - w * .9, -f + t, z - u)]
                   for w, f, z, t, u in (seat, seat[2:], seat[2::2])[2 - detail.level]], INDEX['accent' if design.open_top else 'gloss-seat'])
    for v in bm.verts:
        v.co.x *= narrow
        v.co.y -= shift
        v.co.z += rise
    return bm


def headrest(design, head, side):
    """Only on show: on the road it would hide who drives."""
    shift, rise, narrow = design.cockpit
    x, f, z = side * .34 * narrow, shift - .35, head[2] - NECK
    bm = bmesh.new()
    mesh.skin(bm, [[(x - w, -f - .02 * t, z + up), (x + w, -f - .02 * t, z + up), (x + w, -f + .08 * t, z + up), (x - w, -f + .08 * t, z + up)]
                   for up, w, t in ((-.06, .13, 1), (.05, .105, 1), (.08, .125, 1.1), (.19, .12, 1), (.22, .09, .6))], INDEX['gloss-seat'])
    return bm


def steering_wheel(design):
    """Stands before the left seat."""
    import math
    bm = bmesh.new()
    shift, rise, narrow = design.cockpit
    steps, thick = 16, .013
    tube = []
    for k in range(steps + 1):
        a = 2 * math.pi * k / steps
        out = (math.sin(a), math.cos(a))
        tube.append([(out[0] * (.165 + thick * s), t * thick, out[1] * (.165 + thick * s)) for s, t in ((1, 0), (0, 1), (-1, 0), (0, -1))])
    mesh.skin(bm, tube, INDEX['rubber'], caps=False)
    mesh.box(bm, (-.16, .16), (-.01, .01), (-.03, .02), INDEX['mask'])
    for v in bm.verts:
        y, z = v.co.y, v.co.z
        v.co = mesh.point(.34 * narrow + v.co.x, shift + .40 - y * .95 + z * .35, rise + .80 + z * .94 + y * .35)
    return bm
