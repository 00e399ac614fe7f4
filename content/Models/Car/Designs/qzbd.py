"""Mungo: the off-roader. A box on tall wheels with its spare on the back door."""
from Kit import mesh
from Kit.palette import INDEX
from Shop.design import Cut, Design, Wheels, disc, ring, row
from Shop.parts import tube

def front(x, f, z, n): return f > 1.5
def rear(x, f, z, n): return f < -1.6
def side(x, f, z, n): return x > .6


def details(bm, detail, body, cabin):
    """Bull bar, side steps, axles, roof rack with a row of lamps, snorkel."""
    mask, metal, light = INDEX['mask'], INDEX['metal'], INDEX['light']
    mesh.box(bm, (0, .60), (2.10, 1.90), (.50, .66), mask)
    mesh.box(bm, (.80, .93), (.72, -.66), (.42, .47), mask)
    mesh.box(bm, (0, .62), (.50, .20), (1.80, 1.86), mask)
    mesh.box(bm, (0, .56), (.50, .42), (1.80, 1.945), mask)
    if detail.level == 0: return mesh.box(bm, (0, .52), (.512, .495), (1.87, 1.93), light)
    for f in (1.35, -1.30): mesh.box(bm, (0, .70), (f + .05, f - .05), (.37, .47), INDEX['dark'])
    for x in (.08, .24, .40): mesh.box(bm, (x - .062, x + .062), (.512, .495), (1.865, 1.935), light)
    tube(bm, [(0, 2.12, 1.00), (.34, 2.12, 1.00), (.42, 2.11, .94), (.44, 2.05, .64)], .024, metal, detail)
    tube(bm, [(0, 2.09, .80), (.43, 2.08, .80)], .018, metal, detail)
    rail = [(.60, .40, 1.90), (.60, -.50, 1.91), (.58, -1.50, 1.90)]
    tube(bm, rail, .018, mask, detail)
    for f in (.30, -.55, -1.45): tube(bm, [(.60, f, 1.78), (.60, f, 1.90)], .014, mask, detail)
    if detail.level == 1: return
    for f in (-.1, -.55, -1.0, -1.45): tube(bm, [(0, f, 1.90), (.60, f, 1.90)], .014, mask, detail)
    tube(bm, [(.80, .65, 1.10), (.785, .62, 1.22), (.71, .44, 1.72), (.70, .42, 1.84)], .030, mask, detail)


def tail_end(t):
    """A bumper like a sleeper."""
    t.bumper(1.05, .53, .16, .09, INDEX['rubber'])


DESIGN = Design(
    code='QZBD', name='Mungo', character='off-roader: climbs, wades, shoves; corners under protest',
    paint=(.16, .30, .035), accent=(.80, .76, .62),
    outline=(row('0 .48 .76 .87 .90 .91 .90 .895 .895 .90 .91 .91 .90 .80 .46 0'),
             row('2.02 2.01 1.97 1.84 1.68 1.35 .86 .40 -.15 -.72 -1.30 -1.62 -1.88 -2.00 -2.02 -2.02')),
    rings=[
        (row('.10*4 .06*8 .08'), row('.44*16')),
        (row('.02*4 .01*8 .02'), row('.50*16')),
        (row('0 0 0 .01'), row('.66*16')),
        (row('.01*4 .005'), row('.86*4 .87*12')),
        (row('.02*4 .015'), row('1.075*4 1.08 1.085 1.09*10')),
        (row('.07*4 .06*8 .05'), row('1.125*4 1.13 1.135 1.14*10')),
    ],
    lid=((-2.0, 1.15), (.4, 1.175), (1.0, 1.17), (1.6, 1.155), (2.0, 1.13)), valley=.012,
    creases=[(4, .85), (1, .8), (0, .6), (5, .7)],
    taper=.05,
    wheels=Wheels(front=1.35, rear=-1.30, track=.80, radius=.42, width=.29, rim=.235, gap=.055, flare=(.0, .08), design='block'),
    cuts=[
        *(Cut('side', ring(f, .42, .565, .38, 9), 'rubber', detail=0, corner=0, where=side, facing=-.3, slack=.05) for f in (1.35, -1.30)),
        Cut('side', [(1.0, .40), (1.0, .56), (-1.0, .56), (-1.0, .40)], corner=0, where=side, facing=-.5),
        Cut('front', [(-.2, .40), (1.0, .40), (1.0, .62), (-.2, .62)], corner=0, where=front),
        Cut('front', [(-.2, .76), (.79, .76), (.79, 1.03), (-.2, 1.03)], corner=.04, rim=.012, depth=.02, where=front,
            lamps=[('metal', disc(.645, .895, .115)), ('light', disc(.645, .895, .092))]),
        Cut('side', [(.72, .90), (.50, .90), (.50, 1.00), (.72, 1.00)], 'dark', detail=1, corner=.015, push=(-.01, 0, 0), shrink=.95, where=side),
        Cut('rear', [(.70, .72), (.84, .72), (.84, 1.02), (.70, 1.02)], corner=.02, rim=.008, depth=.006, where=rear,
            lamps=[('tail', [(.72, .82), (.82, .82), (.82, 1.0), (.72, 1.0)]), ('light', [(.72, .74), (.82, .74), (.82, .80), (.72, .80)])]),
        Cut('rear', [(-.2, .40), (1.0, .40), (1.0, .62), (-.2, .62)], corner=0, where=rear),
    ],
    seams=[('side', [(.44, .56), (.44, 1.12)]), ('side', [(-.36, .56), (-.36, 1.12)]), ('side', [(-1.30, 1.02), (-1.30, 1.12)]), ('side', [(-.12, .98), (-.28, .98)], .024),
           ('side', [(-.62, .98), (-.78, .98)], .024), ('top', [(0, 1.90), (.66, 1.88), (.74, 1.70), (.76, .60)]), ('rear', [(.64, .62), (.64, 1.12)])],
    cabin=[
        [(0, .72, 1.06), (.46, .71, 1.06), (.76, .64, 1.06), (.835, .46, 1.06), (.835, -.10, 1.06), (.835, -.85, 1.06), (.835, -1.55, 1.06), (.79, -1.88, 1.06), (.44, -1.96, 1.06), (0, -1.97, 1.06)],
        [(0, .68, 1.18), (.46, .67, 1.18), (.755, .60, 1.18), (.825, .42, 1.18), (.825, -.10, 1.18), (.825, -.85, 1.18), (.825, -1.54, 1.18), (.78, -1.86, 1.18), (.44, -1.94, 1.18), (0, -1.95, 1.18)],
        [(0, .50, 1.56), (.45, .49, 1.56), (.725, .43, 1.56), (.785, .28, 1.56), (.785, -.12, 1.56), (.785, -.85, 1.56), (.785, -1.50, 1.56), (.745, -1.80, 1.56), (.43, -1.88, 1.56), (0, -1.89, 1.56)],
        [(0, .38, 1.79), (.42, .37, 1.79), (.66, .31, 1.79), (.715, .18, 1.79), (.72, -.14, 1.79), (.72, -.85, 1.79), (.72, -1.46, 1.79), (.68, -1.72, 1.79), (.40, -1.80, 1.79), (0, -1.81, 1.79)],
    ],
    roof=.035, roof_material='accent', cabin_creases=[(3, .7), (2, .2)],
    windows=[
        Cut('side', [(1, 1.0), (-2.2, 1.0), (-2.2, 1.20), (1, 1.20)], 'paint', corner=0, facing=-1),
        Cut('front', [(-.2, 1.20), (.70, 1.20), (.63, 1.70), (-.2, 1.71)], 'glass', corner=.05, rim=.014, facing=.1),
        Cut('side', [(.46, 1.20), (-.34, 1.20), (-.34, 1.70), (.29, 1.70)], 'glass', corner=.05, rim=.014, facing=.3),
        Cut('side', [(-.42, 1.20), (-1.10, 1.20), (-1.10, 1.70), (-.42, 1.70)], 'glass', corner=.05, rim=.014, facing=.3),
        Cut('side', [(-1.18, 1.20), (-1.72, 1.20), (-1.68, 1.70), (-1.18, 1.70)], 'glass', corner=.05, rim=.014, facing=.3),
        Cut('rear', [(-.2, 1.24), (.66, 1.24), (.60, 1.69), (-.2, 1.69)], 'glass', corner=.05, rim=.014, facing=.1),
    ],
    cockpit=(.0, .38, 1.05), floor=.62,
    cockpit_opening=[(-.1, .50), (.60, .46), (.74, .3), (.74, -1.5), (.60, -1.74), (-.1, -1.76)],
    mirror=(.84, .52, 1.26), exhausts=[(.62, -2.02, .46, .045)],
    belly=dict(floor=.44, tail=.46),
    extra=details, tail_end=tail_end, number='MG 444',
    parts=dict(spare=dict(at=(0, 1.08, -2.19), turn=[0, .70711, 0, .70711]), spoiler=dict(edge='roof', chord=.26),
               empennage=dict(z=2.02, span=.74, chord=.26, stay=.46, f=-1.80), airport=dict(f=1.62, length=.70, width=.20, height=.07), shovel=dict(z=.49, out=.02)),
    headlight=(.645, 1.98, .895), taillight=(.77, -1.99, .91), plate=.515,
)
