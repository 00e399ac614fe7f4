"""What tells one car from another: a table of numbers. All lengths in metres."""
import math
from dataclasses import dataclass, field

import numpy as np


@dataclass(frozen=True)
class Detail:
    """How finely a body is built. Cuts whose own detail is higher than `level` are left out."""
    level: int
    budget: int          # triangles of the whole mesh, wheels not counted
    skin: int            # triangles of half the body's skin before cuts
    cabin: int
    arch: int            # steps round a wheel arch
    corner: int          # steps round a corner of an outline
    slack: float         # how far a cut surface may lie from the smooth one

    def coarse(self, point):
        """In a race cars are seen from behind: most triangles go there."""
        return min(1, max(.3, .6 - point.y * .35))


NEAR = Detail(2, 15000, 3000, 800, 28, 3, .016)
RACE = Detail(1, 4530, 700, 230, 14, 2, .03)
FAR = Detail(0, 1460, 200, 56, 6, 0, .06)


@dataclass
class Cut:
    """An outline cut into the skin, and what becomes of the faces within.

    Plain: they take `material`. With `rim`: a narrow frame, `depth` deep. With `push`: a hole with walls.
    `lamps` are further outlines within, each (material, outline).
    """
    view: str
    outline: list
    material: str = 'mask'
    detail: int = 0
    corner: float = .02
    rim: float = 0
    depth: float = .01
    push: tuple = None
    shrink: float = .93
    wall: str = 'dark'
    lamps: tuple = ()
    where: object = None     # (x, f, z, normal) -> whether a face may be cut
    facing: float = .05
    slack: float = 0


@dataclass
class Wheels:
    front: float             # f of the front axle
    rear: float
    track: float             # x of a wheel's middle
    radius: float = .37
    width: float = .27
    rim: float = .255
    gap: float = .035        # between tyre and arch
    flare: tuple = (.022, .14)    # how far the skin swells round an arch, and over what width
    design: str = 'blade'    # what the car stands on when it is new


@dataclass
class Design:
    code: str
    name: str
    character: str
    paint: tuple
    accent: tuple
    outline: tuple           # x and f of 16 points round the plan view, nose centre to tail centre
    rings: list              # from floor to top edge: (inset, height) of the 16 points
    lid: tuple               # f and height of the middle line of bonnet and tail
    wheels: Wheels
    cabin: list              # rings of 10 points (x, f, z), bottom to roof
    roof: float              # how much the roof swells
    creases: list = field(default_factory=list)
    taper: float = .065      # share of its width that the nose loses ahead of the front wheels
    valley: float = .03      # dip between bonnet and wings
    bend: float = .6         # cosine of the sharpest edge that light runs round: higher where a tail is cut off sharply
    cuts: list = field(default_factory=list)
    windows: list = field(default_factory=list)
    roof_material: str = 'paint'
    cabin_creases: list = field(default_factory=lambda: [(3, .3)])
    seams: list = field(default_factory=list)    # (view, line[, width])
    cockpit_opening: list = None                 # outline from above, sunk to the floor for the near body
    cockpit: tuple = (0, 0, 1)                   # shift of the seats: f, z, scale of x
    open_top: list = None                        # side outline of the windscreen, all that is left of the cabin
    floor: float = .36
    belly: dict = field(default_factory=dict)
    mirror: tuple = None                         # x, f, z
    exhausts: list = field(default_factory=list)    # (x, f, z, radius) on the left half
    extra: object = None     # (bmesh, detail, body master, cabin master): what only this car has
    tail_end: object = None  # (Tail): bumper, strips and badges
    parts: dict = field(default_factory=dict)    # numbers for wings, lips, intakes and splitters
    headlight: tuple = None  # (x, f, z) of the left lamp
    taillight: tuple = None
    plate: object = 0        # height of the number plate's middle, or its x and height
    number: str = ''         # what stands on it
    title: tuple = None      # the car's name on its tail: height of its middle, half a letter's width and height, material
    tail: str = None         # 'wing' or 'lip': what it leaves the works with, until the player fits another

    def arches(self):
        w = self.wheels
        return [(f, w.radius, w.radius + w.gap) for f in (w.front, w.rear)]


def row(text):
    """Sixteen numbers, written short: '0*4 .1 .2' repeats the first four times; the last fills up."""
    out = []
    for word in text.split():
        value, _, times = word.partition('*')
        out += [float(value)] * int(times or 1)
    return out + out[-1:] * (16 - len(out))


def ring(f, z, radius, bottom=.10, steps=17):
    """A half disc standing on a box: the outline of the cladding round a wheel."""
    arc = [(f + radius * math.cos(a), z + radius * math.sin(a)) for a in np.linspace(0, math.pi, steps)]
    return arc + [(f - radius, bottom), (f + radius, bottom)]


def disc(x, z, radius, steps=16):
    """A round outline: lamps, vents, pupils."""
    return [(x + radius * math.cos(a), z + radius * math.sin(a)) for a in np.arange(steps) * 2 * math.pi / steps]


def scaled(outline, factor, shift=(0, 0)):
    """An outline drawn smaller about its middle."""
    cx, cy = (sum(p[k] for p in outline) / len(outline) for k in (0, 1))
    return [(cx + (x - cx) * factor + shift[0], cy + (y - cy) * factor + shift[1]) for x, y in outline]
