"""Brondo: the muscle coupe. A bonnet as long as a boat, wide hips, a roof that falls into a short tail."""
from Kit import mesh
from Kit.palette import INDEX
from Shop.design import Cut, Design, Wheels, disc, row

def front(x, f, z, n): return f > 1.7
def rear(x, f, z, n): return f < -1.8
def side(x, f, z, n): return x > .6
def upper(x, f, z, n): return n.z > .35


def details(bm, detail, body, cabin):
    """Air scoop through the bonnet, grille bars."""
    mask = INDEX['mask']
    base = body.height(.1, 1.35)
    mesh.skin(bm, [[(x, -f, z) for f, z in ((1.66, base - .03), (1.62, base + .055), (1.30, base + .07), (.86, base + .03), (.86, base - .03))] for x in (0, .20)], mask)
    if detail.level == 0: return
    mesh.box(bm, (0, .18), (1.67, 1.60), (base - .02, base + .042), INDEX['dark'])
    for z in (.60, .66, .72):    # bent like the grille, which lies .05 behind the skin
        mesh.skin(bm, [[mesh.point(x, body.nose(x, z) - deep, z + up) for deep, up in ((.055, 0), (.025, 0), (.025, .012), (.055, .012))] for x in (0, .28, .50)], INDEX['metal'])


STRIPE = [(.10, 2.6), (.10, -2.6), (.30, -2.6), (.30, 2.6)]

def tail_end(t):
    """A chrome bumper from wheel to wheel, with two horns."""
    t.bumper(1.12, .525, .115, .06, INDEX['metal'])
    if t.detail.level == 0: return
    t.strip(.372, .428, .525, .165, .082, INDEX['metal'], fine=2)


DESIGN = Design(
    code='BRONDO', name='Brondo', character='muscle coupe: endless torque, tail happy, deaf to advice',
    paint=(.012, .09, .62), accent=(.86, .87, .88),
    outline=(row('0 .50 .83 .935 .96 .975 .945 .915 .925 .98 1.005 .995 .94 .83 .46 0'),
             row('2.42 2.405 2.34 2.12 1.92 1.50 1.00 .42 -.2 -.80 -1.35 -1.75 -2.12 -2.30 -2.36 -2.37')),
    rings=[
        (row('.16*4 .07*8 .16'), row('.19*4 .17*7 .22 .32')),
        (row('.08 .08 .07 .05 .015*8 .05'), row('.25*12 .36')),
        (row('.05 .05 .05 .04 .03 .03 .03 .07 .07 .04 .02 .02 .02'), row('.42*12 .52')),
        (row('.02 .02 .02 .01 0 0 .01 .04 .04 .01 0 0 .01'), row('.62*4 .63 .65 .65 .64 .65 .68 .71 .72 .72')),
        (row('0*4 .01 .015 .015 .01 .01 .015 .015 .015 .02'), row('.80*4 .81 .84 .835 .825 .84 .89 .93 .935 .92')),
        (row('.08*3 .09 .09 .09 .09 .08 .08 .10 .11 .11 .07 .04 .03'), row('.84 .845 .85 .86 .875 .89 .885 .875 .885 .935 .975 .98 .975 .975')),
    ],
    lid=((-2.3, .965), (-1.6, .97), (.5, .95), (1.0, .95), (1.6, .935), (2.0, .905), (2.3, .86)), valley=.02, bend=.74,
    creases=[(4, [.9, .9, .8, .6, .4, .5, .8, .95, .95, .8, .6, .6, .8, .9, .9]), (3, [.5] * 3 + [0] * 12), (1, .7), (0, .5), (5, [.4] * 3 + [0] * 8 + [.6, .9, .9, .9])],
    wheels=Wheels(front=1.50, rear=-1.38, track=.845, radius=.365, width=.27, rim=.25, flare=(.018, .14), design='star'),
    cuts=[
        Cut('top', STRIPE, 'accent', corner=0, where=lambda x, f, z, n: n.z > .35 and f > -2.12),
        Cut('side', [(1.1, .10), (1.1, .235), (-1.0, .285), (-1.0, .10)], 'dark', corner=0, where=side, facing=-.5),
        Cut('front', [(-.2, .54), (.78, .54), (.885, .63), (.885, .75), (-.2, .765)], corner=.03, push=(0, .05, 0), shrink=.975, where=front, material='dark',
            lamps=[('metal', disc(.70, .655, .088, 14)), ('light', disc(.70, .655, .068, 12))]),
        Cut('front', [(-.2, .28), (.46, .28), (.54, .42), (-.2, .43)], 'dark', corner=.03, push=(0, .08, 0), shrink=.95, where=front),
        Cut('front', [(.64, .30), (.83, .32), (.84, .42), (.68, .42)], 'dark', detail=1, corner=.03, push=(0, .05, 0), shrink=.9, where=front),
        Cut('side', [(.93, .42), (1.01, .42), (1.03, .62), (.97, .62)], 'dark', detail=1, corner=.02, push=(-.02, .02, 0), shrink=.9, where=side),
        Cut('side', [(-.50, .60), (-.86, .60), (-.82, .76), (-.62, .76)], 'dark', detail=1, corner=.03, push=(-.05, .05, 0), shrink=.85, where=side),
        Cut('rear', [(-.2, .66), (.84, .66), (.87, .86), (-.2, .86)], corner=.03, rim=.010, depth=.015, where=rear,
            lamps=[('tail', [(.32, .70), (.475, .70), (.475, .825), (.32, .825)]), ('tail', [(.505, .70), (.655, .70), (.655, .825), (.505, .825)]), ('tail', [(.685, .70), (.82, .70), (.84, .825), (.685, .825)])]),
        Cut('rear', [(-.2, .20), (1.05, .20), (1.05, .38), (.64, .46), (-.2, .46)], corner=0, where=rear),
    ],
    seams=[('side', [(.84, .26), (.86, .60), (.74, .86)]), ('side', [(-.48, .28), (-.56, .45), (-.50, .92)]), ('top', [(0, 2.20), (.58, 2.16), (.70, 2.0), (.76, .86)]),
           ('side', [(-.22, .73), (-.40, .735)], .02), ('rear', [(0, .60), (.86, .60)])],
    cabin=[
        [(0, .92, .85), (.44, .88, .85), (.74, .66, .86), (.81, .28, .86), (.82, -.25, .86), (.81, -.80, .88), (.78, -1.30, .90), (.68, -1.88, .92), (.36, -2.05, .92), (0, -2.07, .92)],
        [(0, .80, .95), (.43, .76, .95), (.70, .55, .95), (.765, .22, .95), (.775, -.26, .955), (.765, -.80, .965), (.73, -1.28, .98), (.62, -1.78, .99), (.34, -1.93, .99), (0, -1.95, .99)],
        [(0, .46, 1.14), (.39, .42, 1.14), (.62, .26, 1.135), (.69, .04, 1.14), (.695, -.28, 1.145), (.68, -.78, 1.145), (.63, -1.16, 1.14), (.52, -1.44, 1.125), (.29, -1.53, 1.125), (0, -1.54, 1.125)],
        [(0, .16, 1.275), (.34, .13, 1.275), (.53, .02, 1.26), (.585, -.12, 1.27), (.59, -.34, 1.275), (.57, -.66, 1.27), (.52, -.88, 1.255), (.43, -1.04, 1.24), (.24, -1.09, 1.24), (0, -1.10, 1.24)],
    ],
    roof=.045, cabin_creases=[(3, .35)],
    windows=[
        Cut('top', STRIPE, 'accent', corner=0, facing=.3),
        Cut('front', [(-.2, .84), (.76, .84), (.70, .96), (.52, 1.245), (-.2, 1.275)], corner=.03, facing=.02),
        Cut('side', [(.95, .84), (-.75, .90), (-1.10, .985), (-.86, 1.20), (-.60, 1.245), (.06, 1.255), (.62, 1.02)], corner=.03, facing=.02),
        Cut('front', [(-.2, .94), (.62, .94), (.475, 1.225), (-.2, 1.255)], 'glass', corner=.05, rim=.012, facing=.1),
        Cut('side', [(.42, .965), (-.50, .98), (-.46, 1.235), (-.02, 1.235)], 'glass', corner=.04, rim=.012, facing=.3),
        Cut('side', [(-.57, .985), (-.94, 1.00), (-.80, 1.16), (-.55, 1.225)], 'glass', detail=1, corner=.03, rim=.010, facing=.3),
        Cut('rear', [(-.2, .99), (.50, .99), (.42, 1.215), (-.2, 1.24)], 'glass', corner=.04, rim=.012, facing=.1),
    ],
    cockpit=(-.10, .08, 1), cockpit_opening=[(-.1, .66), (.55, .58), (.68, .3), (.68, -.8), (.56, -1.4), (-.1, -1.5)],
    mirror=(.83, .46, .985), exhausts=[(.58, -2.33, .40, .055), (.70, -2.30, .40, .055)],
    belly=dict(tail=.32),
    extra=details, tail_end=tail_end, number='BR 427',
    title=(.76, (.030, .038), 'metal'),
    parts=dict(empennage=dict(z=1.13, span=.86, stay=.52), airport=dict(f=.0, length=.80, width=.15, height=.06)),
    headlight=(.70, 2.34, .655), taillight=(.60, -2.33, .76), plate=.42, tail='lip',
)
