"""Soline: the roadster. Round wings, no roof, two hoops behind the seats."""
import math

from Kit import mesh
from Kit.palette import INDEX
from Shop.design import Cut, Design, Wheels, row, scaled

def front(x, f, z, n): return f > 1.3
def rear(x, f, z, n): return f < -1.4
def side(x, f, z, n): return x > .55


def details(bm, detail, body, cabin):
    """Hoops behind the seats on a fairing that runs out over the tail."""
    steps = (3, 8, 12)[detail.level]
    tube = (3, 4, 6)[detail.level]
    rings = []
    for k in range(steps + 1):
        a = math.pi * k / steps
        x, z = .33 + .17 * math.cos(a), .80 + .30 * math.sin(a) ** .8
        rings.append([(x + .022 * math.cos(b) * math.cos(a), .80 + .022 * math.sin(b), z + .022 * math.cos(b) * math.sin(a)) for b in [2 * math.pi * i / tube for i in range(tube)]])
    mesh.skin(bm, rings, INDEX['metal'], caps=False)
    hump = []
    for t in (0, .3, .65, 1) if detail.level else (0, 1):
        f = -.86 - .62 * t
        base, high, wide = body.height(.33, f) or .86, .07 * (1 - t) ** .8, .20 * (1 - .35 * t)
        hump.append([(.33 + wide * u, -f, base - .015 + high * v) for u, v in ((-1, 0), (-.75, .75), (0, 1), (.75, .75), (1, 0))])
    mesh.skin(bm, hump, INDEX['paint'], closed=False)


EYE = mesh.rounded([(.60, 1.845), (.51, 1.70), (.575, 1.52), (.74, 1.43), (.81, 1.58), (.735, 1.75)], .09, 3)

def tail_end(t):
    """A soft bumper in the car's colour below a line of chrome."""
    t.bumper(1.08, .44, .13, .035, INDEX['paint'])
    if t.detail.level == 0: return
    t.strip(0, .98, .445, .016, .041, INDEX['metal'])


DESIGN = Design(
    code='SOLINE', name='Soline', character='open roadster: light as a breeze, dances through bends',
    paint=(.95, .14, .045), accent=(.80, .66, .48),
    outline=(row('0 .36 .66 .84 .895 .92 .885 .86 .865 .90 .93 .92 .84 .66 .36 0'),
             row('2.05 2.02 1.91 1.69 1.50 1.22 .80 .34 -.15 -.66 -1.12 -1.40 -1.70 -1.88 -1.96 -1.98')),
    rings=[
        (row('.12*4 .08*8 .18'), row('.17*4 .16*7 .20 .30')),
        (row('.02 .02 .02 .02 .015*8 .05'), row('.22*12 .34')),
        (row('.02 .02 .02 .02 .03 .03 .04 .08 .08 .05 .02 .02 .01'), row('.37*12 .46')),
        (row('0 0 0 .01 0 0 .015 .04 .04 .015 0 0 .01'), row('.50 .50 .52 .54 .57 .60 .60 .59 .60 .62 .64 .64 .62')),
        (row('.05*4 .05 .05 .04 .025 .025 .04 .05 .05 .04 .04'), row('.62 .625 .645 .69 .735 .775 .765 .735 .745 .79 .82 .81 .78 .765 .76')),
        (row('.16*3 .16 .15 .14 .12 .09 .09 .12 .14 .14 .10 .08'), row('.685 .69 .715 .755 .795 .83 .815 .785 .795 .845 .87 .865 .845 .83 .825')),
    ],
    lid=((-1.9, .82), (-1.5, .85), (-1.0, .86), (.4, .865), (.9, .85), (1.3, .81), (1.6, .765), (1.9, .70)), valley=.025,
    creases=[(4, [.2] * 5 + [.3, .6, .6, .3] + [.2] * 6), (1, .7), (0, .5), (5, [0] * 11 + [.3, .7, .7, .7])],
    taper=.075,
    wheels=Wheels(front=1.24, rear=-1.14, track=.79, radius=.335, width=.235, rim=.23, flare=(.022, .16), design='mesh'),
    cuts=[
        Cut('side', [(1.0, .10), (1.0, .21), (-.9, .24), (-.9, .10)], 'dark', corner=0, where=side, facing=-.5),
        Cut('front', [(-.2, .29), (.27, .29), (.43, .37), (.43, .42), (.27, .50), (-.2, .50)], 'dark', corner=.06, push=(0, .10, 0), shrink=.95, where=front),
        Cut('front', [(.58, .27), (.76, .29), (.77, .38), (.62, .38)], 'dark', detail=1, corner=.03, push=(-.01, .05, 0), shrink=.9, where=front),
        Cut('top', EYE, corner=0, rim=.012, depth=.004, wall='metal', where=front,
            lamps=[('light', scaled(EYE, .86)), ('mask', scaled(EYE, .66)), ('light', scaled(EYE, .34, (.02, -.03)))]),
        Cut('side', [(.76, .38), (.58, .42), (.54, .54), (.72, .56)], 'dark', detail=1, corner=.02, push=(-.02, .03, 0), shrink=.85, where=side),
        Cut('rear', [(.50, .62), (.70, .60), (.84, .64), (.84, .72), (.66, .74), (.50, .72)], corner=.04, rim=.010, depth=.006, wall='metal', where=rear, facing=.02,
            lamps=[('tail', [(.53, .645), (.82, .645), (.82, .715), (.53, .715)]), ('mask', [(.56, .67), (.76, .67), (.76, .69), (.56, .69)])]),
        Cut('top', [(-.1, 2.5), (-.1, -2.5), (.12, -2.5), (.12, 2.5)], 'accent', corner=0, where=lambda x, f, z, n: n.z > .3),
        Cut('rear', [(-.2, .18), (.95, .18), (.95, .35), (.5, .41), (-.2, .41)], corner=0, where=rear),
    ],
    seams=[('side', [(.60, .22), (.62, .55), (.50, .80)]), ('side', [(-.42, .24), (-.52, .45), (-.48, .80)]), ('top', [(0, 1.84), (.40, 1.80), (.52, 1.60), (.62, .84)]),
           ('side', [(-.20, .69), (-.36, .69)], .018), ('top', [(0, -1.0), (.55, -1.0), (.60, -1.2), (.52, -1.72), (0, -1.80)])],
    cabin=[
        [(0, .92, .78), (.40, .86, .78), (.68, .64, .78), (.74, .28, .78), (.74, -.15, .78), (.73, -.5, .78), (.70, -.8, .78), (.6, -1.0, .78), (.3, -1.1, .78), (0, -1.1, .78)],
        [(0, .80, .88), (.39, .74, .88), (.65, .54, .88), (.72, .24, .88), (.72, -.15, .88), (.71, -.5, .88), (.68, -.8, .88), (.58, -1.0, .88), (.3, -1.05, .88), (0, -1.05, .88)],
        [(0, .58, 1.03), (.37, .53, 1.03), (.61, .36, 1.025), (.67, .12, 1.02), (.68, -.16, 1.02), (.67, -.5, 1.02), (.64, -.75, 1.02), (.54, -.9, 1.02), (.3, -.95, 1.02), (0, -.95, 1.02)],
        [(0, .38, 1.15), (.35, .34, 1.15), (.56, .20, 1.14), (.62, .02, 1.13), (.63, -.2, 1.12), (.62, -.5, 1.12), (.59, -.7, 1.12), (.5, -.8, 1.12), (.28, -.85, 1.12), (0, -.85, 1.12)],
    ],
    roof=.01, cabin_creases=[(3, .3)], open_top=[(1.1, .60), (.48, .60), (.155, 1.118), (.30, 1.175), (1.1, 1.175)],
    windows=[
        Cut('side', [(1.1, .6), (-1.3, .6), (-1.3, 1.3), (1.1, 1.3)], corner=0, facing=-1),
        Cut('front', [(-.2, .85), (.60, .85), (.50, 1.10), (-.2, 1.12)], 'glass', corner=.05, rim=.010, facing=.1),
    ],
    cockpit=(-.10, -.01, .97), floor=.30,
    cockpit_opening=[(-.1, .58), (.48, .52), (.60, .34), (.62, -.70), (.52, -.80), (-.1, -.80)],
    mirror=(.77, .46, .90), exhausts=[(.30, -1.95, .325, .046), (.42, -1.94, .325, .046)],
    belly=dict(tail=.29),
    extra=details, tail_end=tail_end, number='SL 312',
    title=(.70, (.024, .030), 'mask'),
    parts=dict(empennage=dict(z=1.00, span=.76, chord=.26, stay=.40), airport=dict(f=1.45, length=.60, width=.14, height=.045), spoiler=dict(chord=.24)),
    headlight=(.62, 1.66, .76), taillight=(.68, -1.86, .68), plate=.55,
)
