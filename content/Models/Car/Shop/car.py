"""Puts a car together and writes its files."""
from dataclasses import replace
from pathlib import Path

import bmesh
import numpy as np

from Kit import mesh
from Kit.glb import Node, write
from Kit.palette import CAR, INDEX
from Kit.surface import Surface, blockers, finish, occlude
from Shop import body, cabin, driver, parts, tail, wheel
from Shop.design import FAR, NEAR, RACE

GLASS, SEAM = INDEX['glass'], INDEX['unlit-seam']
BELOW = [INDEX[k] for k in ('gloss-belly', 'gloss-pipe')]
BLACK = [INDEX[k] for k in ('dark', 'mask')]


def assemble(design, detail, skin, roof):
    """One level of detail of the body with everything fixed to it, wheels left out."""
    low, body_master = body.build(design, detail, skin)
    if design.mirror: parts.side_mirror(low, *design.mirror, detail, body_master)
    for pipe in design.exhausts: parts.exhaust(low, *pipe, detail)
    parts.underbody(low, design, detail)
    high, roof_master = cabin.build(design, detail, roof)
    if not design.open_top: body.trim_inside(design, low, body_master, roof_master, detail)
    cabin_master = roof_master
    if design.open_top:
        cabin_master = None    # nothing to bolt parts to
    if design.extra: design.extra(low, detail, body_master, cabin_master)
    reach, soft = ((.05, .12), (.03, .12), (.014, .04))[detail.level]
    flat = (1.5, .8, .4)[detail.level]
    surface = finish(low, master=body_master, flat=flat, reach=reach, soft=soft, bend=design.bend)
    surface += finish(tail.bolted(design, detail, body_master), sharp=40)
    surface += finish(tail.signs(design, detail, surface, body_master), mirror=False)
    seams = finish(body.seams(design, detail, surface, body_master)) if detail.level else Surface.empty()
    surface += finish(high, master=roof_master, flat=flat, reach=reach, soft=soft, bend=design.bend) + seams
    return body.taper(design, surface), body_master, cabin_master


def apart(surface, material):
    """What is made of a material, and the rest."""
    return surface.where(surface.materials == material), surface.where(surface.materials != material)


def fitted(design, detail):
    """Spends what the budget leaves after the cuts on the skin."""
    skin, roof = detail.skin, detail.cabin
    while True:
        made = assemble(design, detail, skin, roof)
        over = len(made[0]) - detail.budget
        if over <= 0: return made
        share = min(.96, max(.6, 1 - over / 3.6 / (skin + roof)))    # each triangle of the skin brings more with it where it is cut
        if skin * share < 45: raise ValueError(f'{design.code}: the cuts alone break the budget of level {detail.level}')
        skin, roof = int(skin * share), int(roof * share)


def part_levels(design, halves, shade):
    """A part's nodes from its fine and its coarse half."""
    part, far = (body.taper(design, finish(half)) for half in halves)
    for surface in (part, far): occlude(surface, shade, rays=24)
    return [Node(level, mesh=surface) for level, surface in (('near', part), ('race', part), ('far', far))]


def light_below(surface, *things):
    """The underside is only looked at when a car is thrown over. Then no ground shades it."""
    below = np.isin(surface.materials, BELOW)
    part = surface.where(below)
    occlude(part, blockers(*things, ground=False), lift=.02, rays=24)
    surface.colors[below] = part.colors
    # The sides of what hangs there show beside a wheel too, when the car stands.
    surface.colors[below & (surface.normals[..., 2].mean(1) > -.5)] *= .1
    # What is black there shows from behind, under the bumper, and would mirror the bright road.
    # Corner by corner: by triangles, sills had teeth.
    surface.colors[np.isin(surface.materials, BLACK)[:, None] & (surface.normals[..., 2] < -.5)] *= .25


def calm_light(surface, reach=.22):
    """Corners of a coarse skin lie far apart, and each that has a wheel before it would draw a dark streak along a door: paint takes the mean light around."""
    painted = surface.materials == INDEX['paint']
    corners = np.concatenate([surface.points[painted], surface.normals[painted]], -1).reshape(-1, 6)
    light = surface.colors[painted].reshape(-1, 3)[:, 0]
    places, first, each = np.unique(np.round(corners, 3), axis=0, return_index=True, return_inverse=True)
    calm = np.empty(len(places))
    for i, place in enumerate(places):
        weight = np.exp(-((places[:, :3] - place[:3]) ** 2).sum(1) / reach ** 2) * ((places[:, 3:] * place[3:]).sum(1) > .8)
        calm[i] = (weight * light[first]).sum() / weight.sum()
    surface.colors[painted] = calm[each.ravel()].reshape(-1, 3, 1)


def light_inside(surface):
    """Panes let more light into a cabin than rays find, who take them for walls. It comes from around: the sun would only draw the shadow's ragged edge there."""
    for material, least in ((INDEX['gloss-cabin'], .6), (INDEX['gloss-seat'], .75)):
        there = surface.materials == material
        surface.colors[there] = np.maximum(surface.colors[there], least)
        surface.normals[there] = surface.normals[there] * (.6, .6, 0) + (0, .05, -.8)


def shade_of(design):
    """What casts the car's shadow: body and cabin without any detail, a little smaller, lest the car shade itself. The sun shines into an open car."""
    low, body_master = mesh.smooth_half(body.cage_of(design), 75)
    body.swell(design, low)
    if design.open_top: bmesh.ops.delete(low, geom=mesh.cut_outline(low, design.cockpit_opening, 'top'), context='FACES')
    surface = finish(low, master=body_master, reach=1)
    if not design.open_top: surface += finish(mesh.smooth_half(cabin.cage_of(design), 26)[0])
    surface.points -= surface.normals * .07
    if design.open_top:
        rest = bmesh.new()
        design.extra(rest, FAR, body_master, None)
        mesh.box(rest, (0, .74), (.95, -1.1), (design.floor - .02, design.floor), INDEX['dark'])
        surface += finish(rest)
    return body.taper(design, surface)


def build(design, folder):
    """Writes shell, wheels and parts of a car. Gives back how many triangles each took."""
    folder = Path(folder) / design.code
    palette = CAR | dict(paint=replace(CAR['paint'], color=design.paint), accent=replace(CAR['accent'], color=design.accent))
    near, body_master, cabin_master = fitted(design, NEAR)
    race, far = fitted(design, RACE)[0], fitted(design, FAR)[0]
    (near_seams, near), (race_seams, race) = (apart(surface, SEAM) for surface in (near, race))
    glass, near = apart(near, GLASS)
    head = driver.place_of(design, cabin_master, race)
    inside = finish(cabin.inside(design, NEAR, head)) + finish(cabin.steering_wheel(design), mirror=False)
    race += finish(cabin.inside(design, RACE, head))
    if design.open_top: far += finish(cabin.inside(design, FAR, head))
    if not design.open_top:
        inside += finish(cabin.lining(design, 60))
        race += finish(cabin.lining(design, 30))
        far += finish(cabin.lining(design, 16))
        for side in (-1, 1): inside += finish(cabin.headrest(design, head, side), mirror=False)    # on show both seats are empty
    wheels = {name: wheel.build(design.wheels, name) for name in wheel.DESIGNS}
    w = design.wheels
    joints = [('WheelFL', w.track, w.front), ('WheelFR', -w.track, w.front), ('WheelBL', w.track, w.rear), ('WheelBR', -w.track, w.rear)]
    tyres = wheels[design.wheels.design]['far']
    standing = [tyres.moved((x, -f, w.radius)) for _, x, f in joints]

    whole = blockers(near, glass, inside, *standing)
    occlude(near, whole)
    light_below(near, near, inside, *standing)
    occlude(glass, whole)
    occlude(inside, blockers(near, inside))
    occlude(race, blockers(race, *standing), lift=.02, rays=32)
    light_below(race, race, *standing)
    occlude(far, blockers(far, *standing), lift=.04, rays=32)
    for surface in (race, far): calm_light(surface)
    for surface in (near, inside, race, far): light_inside(surface)
    near += near_seams
    race += race_seams

    shade = blockers(near, glass)
    factory = {}
    if design.tail:
        slot, made = parts.factory_tail(design, body_master, cabin_master, (NEAR, FAR))
        factory[slot] = [Node('factory', part_levels(design, made, shade))]
    anim = Node('Anim', [
        Node('Base', [Node('Body', [Node('m_m', mesh=near), Node('m_r', mesh=race), Node('m_l', mesh=far), Node('m_s', mesh=shade_of(design)), Node('Glass', mesh=glass), Node('Inside', mesh=inside)]),
                      driver.build(design, head),
                      *(Node(slot, factory.get(slot, [])) for slot in ('Spoiler', 'Empennage', 'Airport', 'AirModel', 'SpareWheel'))]),
        Node('Parts', [*(Node(name, at=(x, w.radius, f), turn=[0, 0, 1, 0] if name == 'WheelBR' else None) for name, x, f in joints), Node('Shadow')])])
    spare = design.parts.get('spare')
    if spare: next(n for n in anim.children[0].children if n.name == 'SpareWheel').__dict__.update(at=spare['at'], turn=spare['turn'])
    write(folder / 'shell' / f'{design.code}.glb', Node(design.code, [Node('balance', [Node('body', [Node('model', [anim])])])]), palette)
    for name, levels in wheels.items():
        write(folder / 'wheel' / f'{name}.glb', Node('wheel', [Node(level, mesh=surface) for level, surface in levels.items()]), palette)
    count = dict(near=len(near), glass=len(glass), inside=len(inside), race=len(race), far=len(far),
                 **{f'wheel/{n}': [len(s) for s in levels.values()] for n, levels in wheels.items()})
    fine, coarse = (parts.swappable(design, detail, body_master, cabin_master) for detail in (NEAR, FAR))
    for path in fine:
        made = part_levels(design, (fine[path], coarse[path]), shade)
        write(folder / f'{path}.glb', Node(path.split('/')[1], made), palette)
        count[path] = [len(made[0].mesh), len(made[-1].mesh)]
    return count
