"""Regalia: the showpiece. Endless bonnet, upright grille, boat tail, and a crown on the roof."""
import math

from Kit import mesh
from Kit.palette import INDEX
from Shop.design import Cut, Design, Wheels, disc, row, scaled

def front(x, f, z, n): return f > 1.9
def rear(x, f, z, n): return f < -1.9
def side(x, f, z, n): return x > .6


def details(bm, detail, body, cabin):
    """The crown, and the bars of the grille."""
    gold = INDEX['accent']
    foot = cabin.height(0, -.38)
    points = 10 if detail.level else 6
    rings = []
    for k in range(points + 1):    # half a circle; the mirror adds the rest
        a = math.pi * k / points
        high = .17 if k % 2 == 0 else .09
        out = (math.sin(a), math.cos(a))
        rings.append([(out[0] * r, .38 + out[1] * r, foot + z) for r, z in ((.165, -.03), (.165, .035), (.20, high), (.18, high), (.15, .035), (.15, -.03))])
    mesh.skin(bm, rings, gold, caps=False)
    if detail.level == 0: return
    for k in range(0, points + 1, 2):
        a = math.pi * k / points
        x, f = .19 * math.sin(a), -.38 - .19 * math.cos(a)
        pearl = mesh.bmesh.new()
        mesh.bmesh.ops.create_icosphere(pearl, subdivisions=1, radius=.022)
        for v in pearl.verts: v.co += mesh.point(x, f, foot + .185)
        for face in pearl.faces: face.material_index = INDEX['light'] if k % 4 == 0 else gold
        if k in (0, points): mesh.bmesh.ops.delete(pearl, geom=[v for v in pearl.verts if v.co.x < -.001], context='VERTS')
        mesh.merge(bm, pearl)
    for x in (.035, .105, .175, .24) if detail.level == 2 else (.07, .20):
        low = .40 if x < .11 else .46 if x < .21 else .56
        mesh.skin(bm, [[mesh.point(x + side, body.nose(x, z) + out, z) for side, out in ((-.009, -.02), (-.009, .016), (.009, .016), (.009, -.02))] for z in (low, .64, .76, .86)], gold)


GRILLE = [(-.2, .38), (.13, .38), (.23, .46), (.345, .80), (.33, .86), (-.2, .895)]

def tail_end(t):
    """A golden line over a dark bumper."""
    t.bumper(1.05, .415, .10, .035, INDEX['paint'])
    if t.detail.level: t.strip(0, .96, .46, .012, .040, INDEX['accent'])


DESIGN = Design(
    code='REGALIA', name='Regalia', character='crowned showpiece: travels, never hurries, arrives first',
    paint=(.008, .018, .105), accent=(.88, .50, .09),
    outline=(row('0 .36 .70 .90 .955 .98 .955 .925 .92 .955 .99 .975 .86 .66 .34 0'),
             row('2.55 2.53 2.42 2.18 1.96 1.56 1.05 .45 -.2 -.85 -1.42 -1.85 -2.26 -2.50 -2.60 -2.62')),
    rings=[
        (row('.10*4 .07*8 .20'), row('.19*4 .17*7 .21 .30')),
        (row('.02*4 .015*8 .06'), row('.24*12 .34')),
        (row('.01 .01 .02 .02 .02 .03 .04 .06 .06 .04 .02 .02 .02'), row('.42*12 .46')),
        (row('0 0 .03 .02 0 0 .015 .03 .03 .015 0 0 .01 .02'), row('.64 .64 .63 .63 .64 .67 .67 .66 .66 .68 .69 .68 .62 .60')),
        (row('0 .01 .06 .05 .03 .02 .03 .02 .02 .02 .03 .04 .07 .08'), row('.86 .85 .78 .79 .82 .865 .865 .86 .86 .885 .89 .86 .79 .74 .73')),
        (row('.05 .07 .16 .16 .14 .12 .11 .09 .09 .12 .14 .17 .20 .20'), row('.92 .91 .85 .86 .89 .93 .925 .915 .915 .95 .955 .92 .845 .79 .775')),
    ],
    lid=((-2.5, .80), (-2.0, .90), (-1.5, .95), (.4, .985), (1.0, .985), (1.8, .975), (2.4, .945)), valley=.05,
    creases=[(4, [.6, .6, .3, .3, .4, .5, .8, .9, .9, .8, .5, .4, .3, .3, .3]), (1, .7), (0, .5), (5, [.5, .4] + [.1] * 13)],
    wheels=Wheels(front=1.62, rear=-1.50, track=.845, radius=.375, width=.25, rim=.26, flare=(.018, .16), design='turbine'),
    cuts=[
        Cut('side', [(1.2, .10), (1.2, .23), (-1.1, .23), (-1.1, .10)], 'dark', corner=0, where=side, facing=-.5),
        Cut('side', [(1.2, .232), (1.2, .255), (-1.1, .255), (-1.1, .232)], 'metal', detail=1, corner=0, where=side, facing=-.5),
        Cut('side', [(1.17, .78), (1.17, .80), (-1.0, .825), (-1.0, .80)], 'accent', detail=0, corner=0, where=side),
        Cut('side', [(1.16, .48), (.94, .48), (.92, .72), (1.10, .72)], 'dark', detail=1, corner=.03, push=(-.02, .02, 0), shrink=.92, wall='metal', where=side),
        Cut('front', GRILLE, 'dark', corner=.02, rim=.028, depth=.0, wall='metal', where=front),
        Cut('front', [(.40, .27), (.78, .29), (.80, .37), (.46, .37)], 'dark', detail=1, corner=.03, push=(0, .06, 0), shrink=.92, where=front),
        Cut('front', [(.45, .70), (.60, .50), (.67, .50), (.85, .70), (.83, .785), (.47, .785)], corner=.03, rim=.014, depth=.006, wall='metal', where=front, facing=.02,
            lamps=[('light', disc(.535, .715, .047, 12)), ('light', disc(.655, .715, .047, 12)), ('light', disc(.77, .715, .040, 12)), ('light', disc(.635, .595, .047, 12))]),
        Cut('rear', [(-.2, .49), (.60, .50), (.82, .56), (.85, .645), (-.2, .645)], corner=.02, rim=.012, depth=.006, wall='accent', where=rear, facing=.02,
            lamps=[('tail', [(.28, .54), (.58, .54), (.79, .59), (.805, .625), (.28, .615)])]),
        Cut('top', [(-.1, -1.2), (-.1, -2.7), (.035, -2.7), (.035, -1.2)], 'accent', corner=0, where=lambda x, f, z, n: n.z > .3),
        Cut('rear', [(-.2, .20), (1.05, .20), (1.05, .345), (-.2, .345)], corner=0, where=rear),
    ],
    seams=[('side', [(.78, .26), (.80, .60), (.70, .92)]), ('side', [(-.56, .26), (-.66, .50), (-.62, .92)]), ('top', [(.0, 2.36), (.34, 2.30), (.50, 1.9), (.64, .80)]),
           ('side', [(-.30, .76), (-.48, .765)], .02)],
    cabin=[
        [(0, .74, .88), (.42, .70, .88), (.70, .50, .89), (.775, .14, .89), (.785, -.40, .89), (.775, -.95, .90), (.73, -1.45, .90), (.54, -2.02, .86), (.26, -2.26, .83), (0, -2.30, .82)],
        [(0, .64, .99), (.41, .60, .99), (.665, .41, .99), (.735, .08, .99), (.745, -.42, .995), (.735, -.95, 1.0), (.68, -1.42, .995), (.49, -1.90, .96), (.24, -2.10, .94), (0, -2.13, .935)],
        [(0, .34, 1.20), (.37, .30, 1.20), (.59, .14, 1.195), (.655, -.10, 1.20), (.67, -.44, 1.205), (.655, -.90, 1.205), (.59, -1.28, 1.19), (.42, -1.58, 1.14), (.21, -1.70, 1.12), (0, -1.72, 1.115)],
        [(0, .06, 1.335), (.32, .03, 1.335), (.50, -.09, 1.32), (.555, -.24, 1.33), (.565, -.48, 1.34), (.55, -.80, 1.335), (.49, -1.02, 1.315), (.37, -1.18, 1.29), (.20, -1.24, 1.285), (0, -1.25, 1.285)],
    ],
    roof=.045, cabin_creases=[(3, .25)],
    windows=[
        Cut('side', [(.70, .90), (-1.50, .90), (-1.585, .955), (-1.39, 1.185), (-1.01, 1.30), (.0, 1.31), (.46, 1.10)], 'metal', corner=.05, facing=.25),
        Cut('front', [(-.2, .98), (.60, .98), (.45, 1.29), (-.2, 1.315)], 'glass', corner=.05, rim=.012, facing=.1),
        Cut('side', [(.40, .945), (-.62, .95), (-.58, 1.295), (-.04, 1.295)], 'glass', corner=.05, rim=.010, facing=.3),
        Cut('side', [(-.68, .95), (-1.54, .955), (-1.36, 1.17), (-1.00, 1.28), (-.64, 1.295)], 'glass', corner=.04, rim=.010, facing=.3),
        Cut('rear', [(-.2, 1.02), (.50, 1.02), (.43, 1.26), (-.2, 1.285)], 'glass', corner=.05, rim=.012, facing=.1),
    ],
    cockpit=(-.27, .07, .97), cockpit_opening=[(-.1, .46), (.50, .40), (.64, .15), (.66, -1.0), (.50, -1.6), (-.1, -1.7)],
    mirror=(.80, .34, 1.02), exhausts=[(.46, -2.625, .385, .05)],
    belly=dict(tail=.30),
    extra=details, tail_end=tail_end, number='RG 001',
    parts=dict(empennage=dict(z=1.06, span=.80, chord=.26, stay=.42, f=-2.50), airport=dict(f=1.85, length=.85, width=.15, height=.045), spoiler=dict(chord=.26)),
    headlight=(.60, 2.42, .685), taillight=(.55, -2.54, .58), plate=.57,
)
