"""Kestro: the rally car. Upright nose, boxy shoulders, cladding round big arches."""
from Kit import mesh
from Kit.palette import INDEX
from Shop.design import Cut, Design, Wheels, disc, ring, row

def front(x, f, z, n): return f > 1.35
def rear(x, f, z, n): return f < -1.4
def side(x, f, z, n): return x > .6


def details(bm, detail, body, cabin):
    """Four rally lamps before the grille, bars in the intake, mud flaps behind the wheels."""
    mask = INDEX['mask']
    for x in (.14, .40):
        f = 2.03 if x < .3 else 2.0
        pod = mesh.bmesh.new()
        if detail.level == 0: mesh.lathe(pod, [(-.02, .10), (.014, .0001)], 6, INDEX['light'])
        else:
            steps = 10 * detail.level
            mesh.lathe(pod, [(-.10, .03), (-.07, .09), (0, .105), (.008, .098)], steps, mask)
            mesh.lathe(pod, [(.008, .098), (.004, .068)], steps, INDEX['metal'])
            mesh.lathe(pod, [(.004, .068), (.014, .0001)], steps, INDEX['light'])
        for v in pod.verts: v.co = mesh.Vector((x + v.co.y, -f - v.co.x, .665 + v.co.z))
        mesh.bmesh.ops.recalc_face_normals(pod, faces=pod.faces)
        mesh.merge(bm, pod)
    if detail.level == 0: return
    for f in (.80, -1.70): mesh.box(bm, (.72, .93), (f, f + .012), (.13, .36), INDEX['rubber'])
    mesh.box(bm, (0, .50), (1.985, 1.955), (.545, .57), mask)
    for z in (.34, .40, .455): mesh.box(bm, (0, .48), (1.91, 1.88), (z, z + .014), mask)


def tail_end(t):
    """A rally car's dark bumper, a skid plate and a loop to tow it by."""
    t.bumper(1.12, .47, .15, .055, INDEX['rubber'])
    t.ribs((.10, .24), .30, .39, .05, INDEX['dark'])


DESIGN = Design(
    code='KESTRO', name='Kestro', character='rally hatchback: grips everywhere, loves a slide',
    paint=(.86, .36, .01), accent=(.03, .035, .045),
    outline=(row('0 .42 .72 .88 .93 .955 .92 .895 .895 .92 .965 .96 .90 .72 .40 0'),
             row('2.00 1.98 1.89 1.70 1.52 1.27 .84 .35 -.2 -.74 -1.2 -1.50 -1.80 -1.93 -1.975 -1.98')),
    rings=[
        (row('.09*4 .07*8 .14'), row('.18*4 .17*7 .20 .26')),
        (row('0 0 .01 .02 .01'), row('.25*12 .32')),
        (row('.01 .01 .01 .02 .03 .03 .03 .05 .05 .03 .02 .02 0'), row('.42*4 .43*8 .50')),
        (row('.02*4 0 0 .01 .02 .02 .01 0 0 .03 .04'), row('.60 .60 .61 .62 .64 .66 .65 .63 .64 .67 .69 .70')),
        (row('.035*3 .03 .02 .02 .02 .015 .015 .02*3 .05 .06'), row('.735 .74 .755 .78 .81 .84 .845 .84 .85 .885 .905 .91 .91 .905 .90')),
        (row('.13*3 .12 .11 .10 .085 .075 .075 .09 .10'), row('.79 .795 .815 .84 .87 .90 .905 .89 .90 .94 .965 .97 .96 .955 .95')),
    ],
    lid=((-1.9, .95), (.4, .97), (.9, .955), (1.3, .91), (1.6, .865), (1.9, .80)), valley=.02,
    creases=[(4, [.7, .7, .6, .5, .5, .6, .8, .9, .9, .8, .7, .7, .6, .6, .6]), (1, .7), (2, .3), (0, .5), (5, [.4] * 3 + [0] * 9 + [.5] * 3)],
    taper=.075,
    wheels=Wheels(front=1.27, rear=-1.24, track=.86, radius=.36, width=.25, rim=.25, gap=.04, flare=(.05, .10), design='fork'),
    cuts=[
        Cut('top', [(.50, 2.1), (.16, .6), (.36, .6), (.70, 1.95)], 'accent', corner=0, where=lambda x, f, z, n: n.z > .3 and f > 0),
        Cut('side', [(.30, .28), (.02, .28), (-.46, .95), (-.18, .95)], 'accent', corner=0, where=side),
        Cut('side', [(-.06, .28), (-.16, .28), (-.64, .95), (-.54, .95)], 'accent', detail=1, corner=0, where=side),
        Cut('side', [(.95, .10), (.95, .275), (-.95, .275), (-.95, .10)], 'dark', detail=1, corner=0, where=side, facing=-.5),
        *(Cut('side', ring(f, .36, .465, steps=25), 'rubber', corner=0, where=side, facing=.35, slack=.06) for f in (1.27, -1.24)),
        Cut('front', [(-.2, .10), (1.0, .10), (1.0, .27), (-.2, .27)], detail=1, corner=0, where=front),
        Cut('front', [(-.2, .29), (.50, .29), (.56, .47), (-.2, .50)], 'dark', corner=.03, push=(0, .10, 0), shrink=.95, where=front),
        Cut('front', [(.66, .32), (.82, .34), (.83, .50), (.68, .48)], 'dark', detail=1, corner=.03, push=(-.01, .06, 0), shrink=.9, where=front),
        Cut('front', [(.40, .60), (.86, .64), (.875, .765), (.46, .68)], corner=.015, rim=.008, depth=.015, where=front,
            lamps=[('light', [(.45, .617), (.82, .652), (.825, .675), (.46, .64)]), ('light', [(.80, .652), (.825, .655), (.84, .74), (.815, .735)])]),
        Cut('front', [(-.2, .60), (.33, .60), (.37, .655), (-.2, .665)], 'dark', detail=1, corner=.01, push=(0, .04, 0), shrink=.97, where=front),
        Cut('top', [(-.1, 1.28), (.26, 1.28), (.30, 1.14), (-.1, 1.16)], 'dark', detail=1, push=(0, .02, -.03)),
        Cut('rear', [(-.2, .64), (.60, .64), (.62, .86), (-.2, .86)], corner=0, where=rear),
        Cut('rear', [(.58, .64), (.90, .66), (.90, .86), (.62, .86)], corner=.03, rim=.008, where=rear, facing=.02,
            lamps=[('tail', [(.615, .67), (.665, .67), (.695, .84), (.645, .84)]), ('tail', [(.615, .67), (.90, .68), (.90, .73), (.615, .72)])]),
        Cut('rear', [(-.2, .20), (1.05, .20), (1.05, .40), (.60, .46), (-.2, .46)], corner=0, where=rear),
    ],
    seams=[('side', [(.74, .28), (.76, .60), (.70, .92)]), ('side', [(-.50, .28), (-.60, .45), (-.58, .93)]), ('top', [(0, 1.80), (.52, 1.76), (.66, 1.55), (.70, .9)]),
           ('side', [(.25, .76), (-.40, .78)], .012), ('rear', [(0, .55), (.55, .55), (.56, .90)])],
    cabin=[
        [(0, .98, .86), (.42, .94, .86), (.72, .76, .86), (.80, .40, .84), (.80, -.20, .84), (.80, -.85, .86), (.78, -1.35, .87), (.70, -1.76, .88), (.38, -1.87, .88), (0, -1.88, .88)],
        [(0, .90, .96), (.41, .86, .96), (.69, .68, .95), (.765, .36, .94), (.77, -.20, .945), (.765, -.82, .95), (.745, -1.32, .96), (.665, -1.71, .96), (.37, -1.82, .96), (0, -1.83, .96)],
        [(0, .60, 1.17), (.38, .56, 1.17), (.615, .40, 1.16), (.685, .18, 1.165), (.695, -.26, 1.17), (.69, -.80, 1.17), (.665, -1.27, 1.165), (.585, -1.62, 1.155), (.33, -1.70, 1.155), (0, -1.71, 1.155)],
        [(0, .30, 1.345), (.34, .27, 1.345), (.545, .15, 1.325), (.60, 0, 1.34), (.61, -.32, 1.35), (.60, -.80, 1.345), (.575, -1.18, 1.33), (.50, -1.47, 1.31), (.28, -1.53, 1.31), (0, -1.54, 1.31)],
    ],
    roof=.05, roof_material='accent', cabin_creases=[(3, .45)],
    windows=[
        Cut('front', [(-.2, .88), (.76, .88), (.70, .97), (.54, 1.31), (-.2, 1.34)], corner=.03, facing=.02),
        Cut('side', [(.95, .84), (-1.35, .88), (-1.62, .97), (-1.48, 1.27), (.10, 1.335), (.62, 1.08)], corner=.04, facing=.02),
        Cut('front', [(-.2, .95), (.63, .95), (.50, 1.29), (-.2, 1.32)], 'glass', corner=.05, rim=.012, facing=.1),
        Cut('side', [(.45, .965), (-.52, .975), (-.52, 1.30), (.04, 1.295)], 'glass', corner=.04, rim=.012, facing=.3),
        Cut('side', [(-.60, .975), (-1.18, .985), (-1.36, 1.05), (-1.26, 1.265), (-.60, 1.295)], 'glass', corner=.04, rim=.012, facing=.3),
        Cut('rear', [(-.2, .98), (.55, .98), (.44, 1.27), (-.2, 1.29)], 'glass', corner=.05, rim=.012, facing=.1),
    ],
    cockpit=(-.10, .07, 1), cockpit_opening=[(-.1, .72), (.55, .66), (.70, .3), (.70, -1.2), (.58, -1.6), (-.1, -1.66)],
    mirror=(.83, .56, 1.01), exhausts=[(.42, -1.99, .345, .052)],
    belly=dict(tail=.30, wide=.58),
    extra=details, tail_end=tail_end, number='KS 204',
    title=(.60, (.024, .027), 'mask'),
    parts=dict(spoiler=dict(edge='roof', chord=.34), empennage=dict(z=1.44, span=.80, stay=.52, f=-1.72),
               airport=dict(f=.12, length=.57, width=.14, height=.06)),
    headlight=(.65, 1.92, .66), taillight=(.75, -1.92, .76), plate=.75, tail='wing',
)
