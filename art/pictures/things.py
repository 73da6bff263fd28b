"""Everything that can stand in a picture beside people, by its name."""
import animals
import buildings
import crafts
import emblems
import objects
import plants
import symbols

DRAWN = {**plants.THINGS, **animals.THINGS, **buildings.THINGS, **objects.THINGS, **emblems.THINGS, **crafts.THINGS}


def known(name):
    return name in DRAWN or name in symbols.icon_set()


def size(name):
    return DRAWN[name][1:] if name in DRAWN else (74, 74)


def draw(name, tint=''):
    if name in DRAWN:
        make = DRAWN[name][0]
        return make(tint) if tint else make()
    return symbols.thing(name, 74, tint or symbols.TINT.get(name, 'red'))
