"""Dashboards: one shape, furnished by the kind of car."""
import math
from dataclasses import dataclass, replace

import bmesh

from Kit import mesh
from Kit.glb import Node
from Kit.surface import finish
from Shop import gauge
from Shop.seat import INDEX, MIDDLE, PALETTE, limb, to_eye

FACE = .742     # f of its front, where the driver looks at it


def ring(bm, x, z, steps):
    """A round thing on the board's face through (radius, how far it stands out, material)."""
    for (r0, out0, _), (r1, out1, material) in zip(steps, steps[1:]):
        rows = [[(x + r * math.cos(a), out - FACE, z + r * math.sin(a)) for a in (2 * math.pi * k / 14 for k in range(14))] for r, out in ((r0, out0), (r1, out1))]
        to_eye(mesh.skin(bm, rows, INDEX[material], caps=False))


def round_vents(bm):
    for x in (-.315, -.405, -.495):
        ring(bm, x, -.312, ((.036, 0, ''), (.036, .020, 'gloss-satin'), (.030, .020, 'gloss-satin'), (.029, .010, 'gloss-panel'), (.0005, .010, 'gloss-screen')))
        for k in (-1, 0, 1): mesh.box(bm, (x - .027, x + .027), (FACE - .010, FACE - .016), (-.313 + k * .014, -.311 + k * .014), INDEX['gloss-board'])


def switches(bm):
    """On a plate, the first under a red guard."""
    mesh.box(bm, (-.27, -.53), (FACE, FACE - .008), (-.345, -.285), INDEX['gloss-trim'], bevel=.003)
    for k in range(5):
        x = -.30 - k * .05
        mesh.box(bm, (x - .010, x + .010), (FACE - .008, FACE - .012), (-.330, -.300), INDEX['gloss-panel'])
        mesh.box(bm, (x - .005, x + .005), (FACE - .010, FACE - .032), (-.318 + k % 2 * .004, -.308 + k % 2 * .004), INDEX['tail' if k == 0 else 'gloss-satin'], bevel=.002)


def handle(bm):
    """For a passenger who needs it."""
    limb(bm, [(-.30, FACE, -.305, .010), (-.31, .705, -.295, .010), (-.34, .695, -.292, .010), (-.56, .695, -.292, .010), (-.59, .705, -.295, .010), (-.60, FACE, -.305, .010)], 8, 'gloss-leather')


SCREEN = (-.37, .735, -.265)    # x, f and z of its middle
ROUTE, STEP, ROAD = 8, .0092, .0048    # pieces of the way on it, the length of one and half its width
METRE = STEP / 14               # as long as it is there


def tablet(bm):
    """A screen, and on it the car below the way ahead."""
    x, f, z = SCREEN
    mesh.box(bm, (x + .100, x - .100), (f, f - .013), (z - .060, z + .060), INDEX['gloss-panel'], bevel=.005)
    mesh.box(bm, (x + .094, x - .094), (f - .013, f - .0145), (z - .054, z + .054), INDEX['gloss-screen'])


def route():
    """Pieces of road that the game lays one after the other, from the car on, and the car itself."""
    piece, sign = bmesh.new(), bmesh.new()
    bend = [(ROAD * math.cos(a), ROAD * math.sin(a)) for a in (math.pi * k / 4 for k in range(5))]
    gauge.flat(piece, [(x, z + STEP) for x, z in bend] + [(-x, -z) for x, z in bend], 'unlit-blue', 0)
    gauge.flat(sign, [(0, .0110), (.0080, -.0080), (0, -.0035), (-.0080, -.0080)], 'unlit-white', .004)
    for far in (50, 100): gauge.arc(sign, far * METRE - .0006, far * METRE + .0006, -1.1, 1.1, 10, 'gloss-board', -.0005)
    piece, sign = (finish(part, mirror=False) for part in (piece, sign))
    x, f, z = SCREEN
    return Node('Route', [Node('Way', [Node(str(k), mesh=piece) for k in range(ROUTE)]), Node('Car', mesh=sign)], at=(x, z - .042, f - .0155))


def slots(bm):
    """One long vent with slats."""
    mesh.box(bm, (-.27, -.57), (FACE, FACE - .010), (-.338, -.288), INDEX['gloss-trim'], bevel=.003)
    mesh.box(bm, (-.275, -.565), (FACE - .010, FACE - .0105), (-.334, -.292), INDEX['gloss-screen'])
    for k in range(3): mesh.box(bm, (-.275, -.565), (FACE - .0105, FACE - .016), (-.3255 + k * .011, -.3225 + k * .011), INDEX['gloss-board'])
    mesh.box(bm, (-.415, -.425), (FACE - .0105, FACE - .020), (-.330, -.296), INDEX['gloss-satin'])


@dataclass
class Kind:
    """How a cabin is furnished: colours of what is soft, of the roof's lining and of the wheel's rim; a strip across the board; and what else is on it."""
    board: tuple = PALETTE['gloss-board'].color
    lining: tuple = PALETTE['gloss-lining'].color
    rim: tuple = PALETTE['gloss-leather'].color
    trim: tuple = PALETTE['gloss-trim'].color
    strip: tuple = ('paint', -.300, -.322)
    things: tuple = ()

    def palette(self):
        colors = dict(board=self.board, lining=self.lining, leather=self.rim, trim=self.trim)
        return {f'gloss-{name}': replace(PALETTE[f'gloss-{name}'], color=color) for name, color in colors.items()}


WOOD, VENEER, CREAM = (.085, .030, .011), (.19, .070, .024), (.46, .40, .30)
KINDS = dict(
    MZD=Kind(board=(.13, .13, .135), lining=CREAM, strip=('paint', -.278, -.350), things=(round_vents,)),
    KESTRO=Kind(lining=(.10, .10, .11), strip=None, trim=(.05, .05, .055), things=(switches,)),
    BRONDO=Kind(board=(.055, .055, .062), strip=('gloss-trim', -.282, -.344), things=(round_vents,)),
    SOLINE=Kind(board=(.090, .040, .019), rim=WOOD, strip=('paint', -.280, -.346), things=(round_vents,)),
    EMBRA=Kind(things=(slots,)),
    REGALIA=Kind(board=(.075, .042, .028), lining=CREAM, rim=WOOD, trim=VENEER, strip=('gloss-trim', -.280, -.346), things=(round_vents,)),
    NEONA=Kind(board=(.20, .21, .23), lining=(.40, .41, .44), strip=('unlit-blue', -.300, -.304), things=(tablet,)),
    VEXYR=Kind(board=(.055, .055, .062), lining=(.07, .07, .08), trim=(.05, .05, .055), strip=('accent', -.277, -.285), things=(slots,)),
    QZBD=Kind(board=(.13, .115, .085), strip=('gloss-trim', -.280, -.350), trim=(.10, .10, .10), things=(handle,)),
)


def build(kind):
    """The board reaches past the widest screen."""
    bm = bmesh.new()
    profile = ((1.03, -.275), (.96, -.256), (.80, -.248), (.752, -.256), (.738, -.275), (.745, -.33), (.72, -.60))
    stations = [(x, min(.25, max(0, abs(x - MIDDLE) - .55) * .22)) for x in (1.9, .90, .62, .45, .27, .16, -.16, -.30, -.60, -.85, -1.15, -2.2)]
    mesh.skin(bm, [[(x, back - f, z) for f, z in profile] for x, back in stations], INDEX['gloss-board'], closed=False, caps=False)

    if kind.strip:
        material, high, low = kind.strip
        for m, top, bottom, out in ((material, high, low, .006), ('gloss-satin', high + .004, high, .007), ('gloss-satin', low, low - .004, .007)):
            to_eye(mesh.skin(bm, [[(x, back - FACE + out, z) for z in (top, bottom)] for x, back in stations], INDEX[m], closed=False, caps=False))
    for thing in kind.things: thing(bm)
    return bm
