"""Bibo: the first car a player owns. Short, tall, wide-eyed, a wheel at each corner."""
from Kit import mesh
from Kit.palette import INDEX
from Shop.design import Cut, Design, Wheels, disc, ring, row

def front(x, f, z, n): return f > 1.1
def rear(x, f, z, n): return f < -1.2
def side(x, f, z, n): return x > .5


def details(bm, detail, body, cabin):
    if detail.level == 0: return
    for z in (.385, .435): mesh.box(bm, (0, .33), (1.625, 1.60), (z, z + .016), INDEX['mask'])


def tail_end(t):
    """Cream bumper with a black rub strip, a chrome handle, a round badge."""
    t.bumper(1.14, .425, .125, .05, INDEX['accent'])
    if t.detail.level: t.strip(0, 1.0, .425, .032, .056, INDEX['mask'])
    t.strip(0, .17, .70, .030, .030, INDEX['metal'], fine=3)
    t.badge(disc(0, 0, .055, 12 if t.detail.level else 8), .815, .010, INDEX['metal'])
    if t.detail.level: t.badge(disc(0, 0, .038, 10), .815, .014, INDEX['accent'])


DESIGN = Design(
    code='MZD', name='Bibo', character='cheeky little hatchback: light, forgiving, always in a good mood',
    paint=(.03, .50, .36), accent=(.85, .84, .78),
    outline=(row('0 .38 .62 .765 .825 .85 .83 .815 .815 .835 .86 .85 .785 .62 .35 0'),
             row('1.72 1.695 1.60 1.42 1.27 1.07 .72 .30 -.15 -.62 -1.05 -1.29 -1.53 -1.66 -1.715 -1.72')),
    rings=[
        (row('.09*4 .07*8 .12'), row('.19*4 .18*7 .20 .26')),
        (row('.01 .01 .01 .02 .01'), row('.26*12 .32')),
        (row('0 0 0 .01 .02 .02 .025 .035 .035 .025 .01 .01 0'), row('.43*12 .48')),
        (row('.01*3 .01 0 0 .005 .01 .01 .005 0 0 .01 .02'), row('.62*4 .64 .66 .65 .64 .65 .67 .69 .70 .70')),
        (row('.05*4 .03 .025 .025 .02 .02 .025 .025 .03 .05'), row('.79 .79 .80 .815 .835 .855 .85 .845 .855 .875 .89 .89 .885')),
        (row('.15*3 .14 .12 .11 .09 .08 .08 .09 .10 .11 .11'), row('.86 .865 .875 .89 .905 .925 .925 .92 .925 .945 .955 .955 .95')),
    ],
    lid=((-1.6, .96), (.5, 1.00), (.9, .98), (1.2, .945), (1.5, .885)), valley=.012,
    creases=[(4, [.3] * 3 + [.2] * 3 + [.5, .6, .6, .5] + [.2] * 5), (1, .7), (0, .5)],
    wheels=Wheels(front=1.06, rear=-1.05, track=.735, radius=.325, width=.22, rim=.225, gap=.03, flare=(.035, .09), design='block'),
    cuts=[
        Cut('side', [(.9, .10), (.9, .285), (-.9, .285), (-.9, .10)], 'dark', corner=0, where=side, facing=-.5),
        *(Cut('side', ring(f, .325, .405, steps=25), 'rubber', detail=1, corner=0, where=side, facing=.35, slack=.05) for f in (1.06, -1.05)),
        Cut('front', [(-.2, .10), (.9, .10), (.9, .29), (-.2, .29)], corner=0, where=front),
        Cut('front', [(-.2, .345), (.22, .345), (.38, .40), (.45, .50), (-.2, .485)], 'dark', corner=.04, push=(0, .05, 0), shrink=.97, where=front),
        Cut('front', disc(.555, .70, .135, 20), corner=0, rim=.012, depth=.006, wall='metal', where=front, facing=.02,
            lamps=[('light', disc(.555, .70, .108)), ('mask', disc(.555, .70, .082)), ('light', disc(.555, .695, .042, 10)), ('mask', [(.40, .748), (.70, .775), (.70, .84), (.40, .84)])]),
        Cut('front', [(-.2, .655), (.26, .665), (.30, .705), (-.2, .695)], 'dark', detail=1, corner=.01, push=(0, .03, 0), shrink=.97, where=front),
        Cut('rear', [(-.2, .515), (.455, .515), (.485, .88), (-.2, .89)], 'paint', detail=1, corner=.05, rim=.009, depth=.008, wall='dark', where=rear),
        Cut('rear', disc(.63, .72, .118, 18), detail=0, corner=0, rim=.012, depth=.006, where=rear, wall='metal', facing=.02,
            lamps=[('tail', disc(.63, .72, .078)), ('mask', disc(.63, .705, .050, 12)), ('tail', disc(.63, .705, .036, 8)), ('paint', [(.49, .752), (.77, .785), (.77, .86), (.49, .86)])]),
        Cut('rear', disc(.63, .555, .05, 12), detail=1, corner=0, rim=.010, depth=.006, where=rear, wall='metal', facing=.02,
            lamps=[('light', disc(.63, .555, .034, 8))]),
        Cut('rear', [(-.2, .15), (.95, .15), (.95, .36), (.45, .40), (-.2, .40)], corner=0, where=rear),
    ],
    seams=[('side', [(.66, .29), (.68, .60), (.60, .92)]), ('side', [(-.52, .29), (-.62, .50), (-.60, .92)]), ('top', [(0, 1.55), (.40, 1.50), (.56, 1.25), (.62, .85)]),
           ('side', [(-.30, .76), (-.46, .76)], .02)],
    cabin=[
        [(0, .98, .86), (.38, .94, .86), (.64, .76, .86), (.735, .38, .86), (.735, -.15, .86), (.73, -.72, .87), (.71, -1.18, .88), (.62, -1.50, .89), (.34, -1.61, .89), (0, -1.62, .89)],
        [(0, .90, .98), (.37, .86, .98), (.62, .69, .98), (.705, .34, .98), (.71, -.16, .98), (.705, -.72, .985), (.685, -1.16, .99), (.60, -1.47, .99), (.33, -1.575, .99), (0, -1.585, .99)],
        [(0, .66, 1.23), (.35, .62, 1.23), (.575, .46, 1.22), (.65, .20, 1.23), (.655, -.20, 1.235), (.65, -.70, 1.235), (.63, -1.12, 1.23), (.55, -1.40, 1.22), (.30, -1.49, 1.22), (0, -1.50, 1.22)],
        [(0, .36, 1.42), (.31, .33, 1.42), (.50, .20, 1.40), (.565, .04, 1.41), (.57, -.28, 1.42), (.565, -.70, 1.415), (.545, -1.04, 1.40), (.47, -1.27, 1.38), (.26, -1.34, 1.38), (0, -1.35, 1.38)],
    ],
    roof=.06, roof_material='accent', cabin_creases=[(3, .2)],
    windows=[
        Cut('front', [(-.2, .88), (.69, .88), (.66, .99), (.56, 1.37), (-.2, 1.40)], corner=.03, facing=.02),
        Cut('side', [(.95, .86), (-1.25, .89), (-1.42, .98), (-1.28, 1.33), (.15, 1.39), (.62, 1.14)], corner=.04, facing=.02),
        Cut('front', [(-.2, .97), (.585, .97), (.46, 1.345), (-.2, 1.375)], 'glass', corner=.07, rim=.012, facing=.1),
        Cut('side', [(.47, .95), (-.50, .96), (-.50, 1.355), (.08, 1.355)], 'glass', corner=.06, rim=.012, facing=.3),
        Cut('side', [(-.57, .96), (-1.08, .965), (-1.16, 1.06), (-1.06, 1.30), (-.57, 1.35)], 'glass', corner=.07, rim=.012, facing=.3),
        Cut('rear', [(-.2, 1.01), (.50, 1.01), (.39, 1.34), (-.2, 1.36)], 'glass', corner=.06, rim=.012, facing=.1),
    ],
    cockpit=(-.08, .18, .92), floor=.36,
    cockpit_opening=[(-.1, .74), (.48, .66), (.62, .3), (.62, -1.0), (.50, -1.38), (-.1, -1.42)],
    mirror=(.745, .52, 1.03), exhausts=[(.36, -1.72, .325, .042)],
    belly=dict(floor=.17, tail=.28),
    extra=details, tail_end=tail_end, number='BB 107',
    parts=dict(spoiler=dict(edge='roof', chord=.24), empennage=dict(z=1.46, span=.66, chord=.24, stay=.38, f=-1.56),
               airport=dict(f=.10, length=.50, width=.12, height=.055)),
    headlight=(.55, 1.60, .70), taillight=(.63, -1.66, .73), plate=.60,
)
