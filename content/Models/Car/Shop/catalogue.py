"""Writes cars.json: what the car table and the effect points need to know of each model.

Points are in the game's space (x right, y up, z forward), from the middle of the car on the ground.
"""
import json
from pathlib import Path

# From the first car a player owns to the last; new ones follow by themselves.
ORDER = ('MZD', 'KESTRO', 'BRONDO', 'SOLINE', 'EMBRA', 'QZBD', 'NEONA', 'VEXYR', 'REGALIA')


def hex_color(linear):
    return '#' + ''.join(f'{round(255 * (12.92 * c if c < .0031308 else 1.055 * c ** (1 / 2.4) - .055)):02X}' for c in linear)


def pair(x, f, z):
    """The left and the right one of two mirrored points."""
    return [[round(s * x, 3), round(z, 3), round(f, 3)] for s in (-1, 1)]


def entry(design, folder):
    plan_x, plan_f = design.outline
    w = design.wheels
    files = {kind: sorted(p.stem for p in (folder / design.code / kind).glob('*.glb')) for kind in ('wheel', 'spoiler', 'empennage', 'airport', 'shovel')}
    return dict(
        folder=design.code, shell=design.code, name=design.name, character=design.character,
        paint=hex_color(design.paint), accent=hex_color(design.accent),
        length=round(max(plan_f) - min(plan_f), 2), width=round(2 * max(plan_x), 2),
        height=round(max(p[2] for p in design.cabin[-1]) + design.roof, 2),
        wheelbase=round(w.front - w.rear, 2), wheelRadius=w.radius,
        newWheel=w.design, **files,
        exhausts=[p for x, f, z, _ in design.exhausts for p in (pair(x, f - .05, z) if x else pair(x, f - .05, z)[:1])],
        headlights=pair(*design.headlight), taillights=pair(*design.taillight))


def write(designs, folder):
    known = {d.code: d for d in designs}
    cars = [entry(known[code], Path(folder)) for code in (*ORDER, *sorted(known.keys() - set(ORDER))) if code in known]
    lines = ',\n'.join('  {\n' + ',\n'.join(f'    {json.dumps(k)}: {json.dumps(v)}' for k, v in car.items()) + '\n  }' for car in cars)
    (Path(folder) / 'cars.json').write_text('[\n' + lines + '\n]\n')
