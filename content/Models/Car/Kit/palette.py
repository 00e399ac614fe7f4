"""The materials of all cars. The game sets their colours; the values here are only what a viewer shows."""
from dataclasses import dataclass


@dataclass(frozen=True)
class Material:
    color: tuple
    metallic: float = 0
    roughness: float = .5
    alpha: float = 1
    glow: tuple = None
    name: str = None    # what the game shall take it for, if not by its own name


CAR = dict(
    paint=Material((.60, .02, .01), .2, .25),
    accent=Material((.8, .8, .78), .1, .3),
    mask=Material((.016, .016, .02), .2, .25),
    dark=Material((.012, .012, .014), 0, .5),
    glass=Material((.012, .016, .022), 0, .03, alpha=.62),
    farglass=Material((.012, .016, .022), 0, .05),
    rubber=Material((.010, .010, .011), 0, .82),
    metal=Material((.72, .73, .77), .9, .28),
    light=Material((1, 1, 1), 0, .3, glow=(1, .97, .9)),
    tail=Material((.85, .02, .01), 0, .3, glow=(1, .02, .01)),
    **{
        'unlit-seam': Material((0, 0, 0), alpha=.99),
        'helmet': Material((.60, .02, .01), 0, .5, name='paint'),
        'suit': Material((.8, .8, .78), 0, .75, name='accent'),
        'gloss-cabin': Material((.46, .48, .55), 0, .9),    # light enough to make out the seats before it
        'gloss-seat': Material((.05, .052, .06), 0, .9),
        'gloss-plate': Material((.80, .82, .80), 0, .6),
        'gloss-belly': Material((.13, .14, .155), 0, .6),    # seen when a car is thrown over: lighter than what is seen from above
        'gloss-pipe': Material((.70, .70, .74), .3, .4),
    },
)

INDEX = {name: i for i, name in enumerate(CAR)}
