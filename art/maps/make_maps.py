#!/usr/bin/env python3
"""Makes the maps of the game from the cells drawn in city_cells.json and land_cells.json.

make_maps.py          writes data/maps, data/terrain and the tables of neighbours and regions
make_maps.py --check  only says whether the cells are sound and the written files are up to date
"""
import json
import pathlib
import sys

from check_cells import check_city, check_land

HERE = pathlib.Path(__file__).parent
DATA = HERE.parent.parent / 'data'


def read(path):
    return json.loads(path.read_text(encoding='utf-8'))


def compact(value):
    return json.dumps(value, ensure_ascii=False)


def table(rows, indent=4):
    """One record a line."""
    space = ' ' * indent
    return '[\n' + ',\n'.join(space + compact(row) for row in rows) + '\n' + space[4:] + ']'


def members(pairs):
    return '{\n' + ',\n'.join(f'    {compact(key)}: {text}' for key, text in pairs.items()) + '\n}'


def cell_record(cell):
    return {
        'ID': cell['id'], 'LandTypeId': cell['land_type'], 'LandscapeId': cell['landscape'],
        'X': cell['x'], 'Y': cell['y'], 'Direction': cell['direction'], 'BaseCapacity': 1,
        'ThreatLevel': cell['threat'], 'Borders': [{'x': x, 'y': y} for x, y in cell['borders']],
    }


def city_objects(cells, improvements):
    for cell in cells:
        for improvement in improvements:
            if cell['landscape'] in improvement['Landscapes']:
                yield cell['id'].lower() + '_obj_' + improvement['MapObjectId']


def land_objects(cells):
    for cell in cells:
        if cell['landscape'] != 'landscape_sea':
            for look in ('Pasture', 'Houses'):
                for number in range(1, 5):
                    yield f'{cell["id"]}_obj_{look}_{number}'


def wonder_objects(cells):
    """The wonders of a map and, for each cell that holds some, its building site."""
    for cell in cells:
        yield from cell.get('stands', ())
    for cell in cells:
        if 'stands' in cell:
            yield cell['id'].lower() + '_wonder_site'


def map_text(source, objects):
    fields = {name: compact(source['map'][name]) for name in ('Name', 'BoundsX', 'BoundsY', 'ScaleX', 'ScaleY')}
    fields['Cells'] = table(map(cell_record, source['cells']), 8)
    fields['MapObjects'] = table(({'ID': id, 'IsVisible': False} for id in objects), 8)
    return members(fields)


def scenery_text(source):
    """What only the pictures need to know: the course of the river and where each wonder stands, and how wide."""
    stands = {id: place for cell in source['cells'] for id, place in cell.get('stands', {}).items()}
    return members({'River': table(source['river'], 8), 'Stands': compact(stands)})


def main():
    city, land = read(HERE / 'city_cells.json'), read(HERE / 'land_cells.json')
    faults = check_city(city) + check_land(land)
    improvements = read(DATA / 'config/improvements.json')
    texts = {
        'maps/city': map_text(city, [*city_objects(city['cells'], improvements), *wonder_objects(city['cells'])]),
        'maps/varnu': map_text(land, [*land_objects(land['cells']), *wonder_objects(land['cells'])]),
        'terrain/city_scenery': scenery_text(city),
        'terrain/varnu_scenery': scenery_text(land),
        'config/cell_connections': table({'CellId': cell['id'], 'ConnectedCellIds': cell['neighbours'], 'BlockedFrom': []}
                                         for cell in city['cells'] + land['cells']),
        'config/regions': table({'Id': cell['id'], 'Title': cell['title_key'], 'BlockedBy': cell['blocked_by']}
                                for cell in land['cells']),
    }
    for name, text in texts.items():
        path = DATA / (name + '.json')
        if '--check' not in sys.argv:
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_text(text + '\n', encoding='utf-8')
        elif not path.exists() or path.read_text(encoding='utf-8') != text + '\n':
            faults.append(f'{path}: not what make_maps.py writes')
    for fault in faults:
        print(fault)
    return 1 if faults else 0


if __name__ == '__main__':
    sys.exit(main())
