"""What the rules and the pictures expect of the cells of both maps."""
import math
from collections import defaultdict

SHORTEST_BORDER = 20  # world units; less is a corner, not a border
ICON_ROOM = 15        # world units between a cell's place, where its icons stand, and its border
RIVER_BANK = 11       # world units from the middle of the river

YAWS, SLANT = {'city': 45, 'varnu': 0}, .707  # how the camera sees each map
MARKER = (-24, -24, 20, 14)                   # what card and icons cover around a cell's place: left, bottom, right, top
# Tombs that take the ground of older ones.
BUILT_OVER = {'joser': 'Tomb_Raneb Tomb_Senedj', 'Tomb_Unas': 'Tomb_Hotepsekhemwy Tomb_Nynetjer'}


def cells(text):
    """'MS01-MS03 MV01' as a list of ids."""
    result = []
    for part in text.split():
        first, _, last = part.partition('-')
        result += [f'{first[:2]}{n:02}' for n in range(int(first[2:]), int((last or first)[2:]) + 1)]
    return result


def by_cell(rows):
    return {cell: value for text, value in rows for cell in cells(text)}


CITY = cells('MS01-MS09 MV01-MV04 MG01-MG22 MH11-MH17 MH01-MH05 MW01-MW05')
LAND = cells('ED01-ED14 EW01-EW07 EZ01-EZ15 EV01-EV13 EO01-EO06 ES01-ES04')

# The cells along the edge of each map, once round.
RIMS = {
    'city': cells('MS01 MS03 MS05 MV01 MS07 MV03 MS08 MS09 MH17 MG08 MW05 MG20 MG21 MG22 MG19 MG17 MG16 MG14 MG12 MG11 '
                  'MG10 MG09 MW01 MG02 MG01 MH11'),
    'varnu': cells('EW01 EW02 EZ01 EZ03 EO02 EZ08 EZ11 EZ14 EZ15 ED14 EV12 EV13 EV11 EV09 EW07 ES04 ES03 EV02 EV01 EW05 '
                   'EW03'),
}

# Places that pictures and camera moves count on, in world units from the middle of the map.
FIXED_PLACES = {
    'MH01': (273.6, 273.4), 'MH02': (296.1, 156.3), 'MH11': (-186.7, 467.6), 'MH12': (-131.9, 367),
    'MH15': (-134.5108, -35.61694), 'MH16': (-128.8273, -176.1902), 'MH17': (-98.89385, -352.3804),
    'MG08': (-17.42957, -409.216), 'MG13': (197.8, -12.7), 'MG15': (138.7, -122.7), 'MG20': (136.7842, -422.0987),
    'MG21': (266.7, -445.8), 'MW05': (59.86676, -371.3256), 'MV03': (-415.5, -247), 'MV04': (-291.5, -260.1),
    'MS05': (-428.9189, 92.7), 'MS07': (-252.4, -152.7), 'MS08': (-381.7, -395.3), 'MS09': (-212.6, -396.2),
}

# Start cell: the first cell that the tutorial explores, peoples that surely stand somewhere near, peoples that may.
STARTS = {
    'MH12': ('MG01', 'MH02 MH04', 'MS08 MH16'),
    'MH14': ('MG05', 'MH02 MH04', 'MS03 MS08 MH12 MH16'),
    'MH16': ('MG07', 'MH02 MH04', 'MS03 MH12'),
    'MH02': ('MG12', 'MH14', 'MH12 MS03 MH16 MS08'),
    'MH04': ('MG15', 'MH14', 'MH12 MS03 MH16 MS08'),
}
FIRST_VIEW = (320.9, 262.3)  # where the camera stands before a game has moved it

LANDS = by_cell([
    ('MS01-MS09', ('h_highlands', 'e_halfdesert')),
    ('MV01-MV04', ('h_wadi', 'e_wadi')),
    ('MW01-MW05', ('h_river', 'e_purewater')),
    ('MG01 MG03 MG10-MG12 MG14 MG16-MG19 MG21 MG22', ('h_floodplain', 'e_savanna')),
    ('MG02 MG04-MG09 MG13 MG15 MG20', ('h_shore', 'e_savanna')),
    ('MH01-MH05 MH11-MH17', ('h_hills', 'e_grassland')),
    ('ED01 ED02', ('h_floodplain', 'land_floodplain_lower')),
    ('ED03-ED14', ('h_floodplain', 'land_floodplain')),
    ('EW01-EW07', ('landscape_sea', 'land_sea')),
    ('EO01-EO06', ('landscape_oasis', 'land_oasis')),
    ('EZ01 EZ02 EV02-EV04 EV06 ES01 ES03 ES04', ('landscape_savannah', 'land_savannah')),
    ('EZ03-EZ15 EV10 EV12', ('landscape_desert', 'land_desert')),
    ('EV01', ('landscape_forest', 'land_forest')),
    ('EV05 EV07-EV09 EV11 EV13 ES02', ('landscape_mountains', 'land_mountains')),
])
THREATS = by_cell([
    ('ED01-ED10 EW02 EW04 EV05', 1),
    ('ED11-ED14 EW05 EZ02 EV02-EV04 EV06 EZ04-EZ07 EZ10 ES02 EO01-EO04', 2),
    ('EW06 EZ01 ES01 EZ03 EZ09 EZ11-EZ13 EZ15 EV10 EV12 EV07-EV09 EO05 EO06', 3),
    ('EW01 EW03 ES03 EZ08 EZ14 EV01 EV11 EV13', 4),
    ('EW07 ES04', 5),
])
LIE_TOGETHER = {
    'the necropolis': 'MS01-MS09 MV01-MV04',
    'the people of the river': 'ED01-ED10',
    'the people of the west': 'EZ01-EZ10 EO01-EO04',
    'the people of the east': 'EV01-EV07 ES01-ES04',
    'the people of the south': 'ED11-ED14 EO05 EO06 EZ11-EZ15 EV08-EV13',
    'the delta': 'ED01-ED03',
    'the valley': 'ED04-ED10',
    'the green south': 'ED11-ED14',
    'the western desert': 'EZ03-EZ10',
    'the southern savannah': 'EV11 EV13',
    'the southern oases': 'EO05 EO06',
    'the eastern savannah': 'EV02 EV03 ES01-ES04',
    'the savannah of the left bank': 'EZ01 EZ02',
    'the savannah of the right bank': 'EV04-EV09',
    'the southern desert, left bank': 'EZ11-EZ15',
    'the southern desert, right bank': 'EV10 EV12',
    'the north sea': 'EW01-EW05',
    'the east sea': 'EW06 EW07',
    'the way to the copper': 'EV04 ES01 ES02',
}


def area(outline):
    return sum(a[0] * b[1] - b[0] * a[1] for a, b in edges(outline)) / 2


def edges(outline):
    return zip(outline, outline[1:] + outline[:1])


def inside(point, outline):
    x, y = point
    crossed = [(a, b) for a, b in edges(outline) if (a[1] > y) != (b[1] > y)
               and x < (b[0] - a[0]) * (y - a[1]) / (b[1] - a[1]) + a[0]]
    return len(crossed) % 2 == 1


def distance_to_edge(point, a, b):
    along = (b[0] - a[0], b[1] - a[1])
    share = ((point[0] - a[0]) * along[0] + (point[1] - a[1]) * along[1]) / (along[0] ** 2 + along[1] ** 2)
    share = max(0, min(1, share))
    return math.dist(point, (a[0] + share * along[0], a[1] + share * along[1]))


def distance_to_border(point, outline):
    return min(distance_to_edge(point, *edge) for edge in edges(outline))


def cross(a, b, c, d):
    def side(p, q, r):
        return (q[0] - p[0]) * (r[1] - p[1]) - (q[1] - p[1]) * (r[0] - p[0])
    return side(a, b, c) * side(a, b, d) < 0 and side(c, d, a) * side(c, d, b) < 0


def steps(neighbours, start, allowed=None):
    """How many steps each cell lies from the start, over allowed cells only."""
    found, queue = {start: 0}, [start]
    for cell in queue:
        for other in neighbours[cell]:
            if other not in found and (allowed is None or other in allowed):
                found[other] = found[cell] + 1
                queue.append(other)
    return found


class Check:
    """One map's cells in world units round its middle, and everything found wrong with them."""

    def __init__(self, source, ids):
        self.map = source['map']
        self.name = self.map['Name']
        self.records = {cell['id']: cell for cell in source['cells']}
        self.neighbours = {id: cell['neighbours'] for id, cell in self.records.items()}
        self.faults = []
        self.need([cell['id'] for cell in source['cells']] == ids, 'other cells, or in another order')
        unit = self.map['s']
        self.places = {id: (cell['x'] * unit, cell['y'] * unit) for id, cell in self.records.items()}
        lines = [[(x * unit, y * unit) for x, y in line] for line in source['river']]
        self.river = [edge for line in lines for edge in zip(line, line[1:])]
        # Corners lie on a grid of half units, so that neighbours name the very same ones.
        self.outlines = {id: [(round((cell['x'] + x) * unit * 2) / 2, round((cell['y'] + y) * unit * 2) / 2)
                              for x, y in cell['borders']] for id, cell in self.records.items()}

    def need(self, holds, fault):
        if not holds:
            self.faults.append(f'{self.name}: {fault}')

    def check_map(self):
        need, map = self.need, self.map
        need(map['s'] == map['BoundsX'] ** 2 / map['half_height'], 'the scale does not fit the camera')
        need([2 * map['BoundsX'], 2 * map['BoundsY']] == map['terrain'], 'the bounds do not fit the terrain')
        need([2 * x for x in map['origin']] == map['terrain'], 'the origin is not the middle')
        for id in self.records:
            self.check_cell(id)
        self.check_borders()
        need(len(steps(self.neighbours, next(iter(self.records)))) == len(self.records), 'the map is not connected')
        for what, text in LIE_TOGETHER.items():
            group = cells(text)
            if group[0] in self.records:
                need(len(steps(self.neighbours, group[0], set(group))) == len(group), f'{what} does not lie together')

    def check_cell(self, id):
        cell, place, outline = self.records[id], self.places[id], self.outlines[id]
        need = self.need
        exact = [((cell['x'] + x) * self.map['s'], (cell['y'] + y) * self.map['s']) for x, y in cell['borders']]
        need(all(math.dist(a, b) < .01 for a, b in zip(exact, outline)), f'{id}: a corner lies off the grid')
        need(area(outline) > 0, f'{id}: the outline runs clockwise')
        need(all(abs(x) * 2 <= self.map['terrain'][0] and abs(y) * 2 <= self.map['terrain'][1] for x, y in outline),
             f'{id}: the outline leaves the terrain')
        sides = list(edges(outline))
        need(not any(cross(*a, *b) for n, a in enumerate(sides) for b in sides[:n]), f'{id}: the outline crosses itself')
        mean = sum(map(area, self.outlines.values())) / len(self.outlines)
        need(.45 <= area(outline) / mean <= 1.7, f'{id}: too small or too large')
        need(4 * math.pi * area(outline) > .3 * sum(math.dist(*side) for side in sides) ** 2, f'{id}: too long or ragged')
        need(inside(place, outline) and distance_to_border(place, outline) >= ICON_ROOM,
             f'{id}: its place is too near to the border')
        need((cell['landscape'], cell['land_type']) == LANDS[id], f'{id}: wrong land')
        need(cell['threat'] == THREATS.get(id, 0), f'{id}: wrong threat level')
        need(cell['direction'] in ('north', 'south', 'east', 'west'), f'{id}: unknown direction')
        self.check_stands(id)

    def check_stands(self, id):
        """Each wonder stands on dry land of its cell and can be seen: past the cell's marker and past the other wonders."""
        unit = self.map['s']
        stands = {name: ((x * unit, y * unit), width) for name, (x, y, width) in self.records[id].get('stands', {}).items()}
        for name, stand in stands.items():
            self.need(inside(stand[0], self.outlines[id]), f'{name} stands outside')
            self.need(self.room_to_river(*stand) >= 0, f'{name} stands in the river')
            self.need(self.room_to_marker(id, *stand) >= 0, f'{name} lies behind the marker')
            for other, its in stands.items():
                if name < other and other not in BUILT_OVER.get(name, '').split() and name not in BUILT_OVER.get(other, '').split():
                    self.need(self.room_between(stand, its) >= 0, f'{name} and {other} cover each other')

    def seen(self, start, end):
        """A way over the ground as it looks: to the right, and up."""
        x, y, yaw = end[0] - start[0], end[1] - start[1], math.radians(YAWS[self.name])
        return x * math.cos(yaw) - y * math.sin(yaw), (x * math.sin(yaw) + y * math.cos(yaw)) * SLANT

    def room_to_river(self, point, width):
        return min(distance_to_edge(point, *edge) for edge in self.river) - RIVER_BANK - width * .3

    def room_to_marker(self, id, point, width):
        x, y = self.seen(self.places[id], point)
        left, bottom, right, top = MARKER
        return max(left - x - width * .35, x - width * .35 - right, bottom - y - width * .45, y - width * .15 - top)

    def room_between(self, one, other):
        """Their grounds look like diamonds, and may just touch."""
        x, y = self.seen(one[0], other[0])
        return abs(x) + abs(y) / .6 - (one[1] + other[1]) * .46

    def check_borders(self):
        """Every edge belongs to one cell and, turned round, to at most one other: no gap, no overlap."""
        need = self.need
        owner = {}
        for id, outline in self.outlines.items():
            for edge in edges(outline):
                need(edge not in owner, f'{id} and {owner.get(edge)} overlap')
                owner[edge] = id
        shared, rim = defaultdict(float), {}
        for (a, b), id in owner.items():
            if (b, a) in owner:
                shared[id, owner[b, a]] += math.dist(a, b)
            else:
                need(a not in rim, 'the rim touches itself')
                rim[a] = b, id

        start = corner = next(iter(rim))
        line, along = [], []
        while not line or corner != start:
            line.append(corner)
            corner, id = rim[corner]
            if along[-1:] != [id]:
                along.append(id)
            if corner not in rim or len(line) > len(rim):
                break
        if along[0] == along[-1]:
            along.pop()
        need(len(line) == len(rim), 'the rim is not one closed line')
        need(abs(area(line) - sum(map(area, self.outlines.values()))) < 1, 'the cells do not fill the map')
        wanted = RIMS[self.name]
        turn = along.index(wanted[0]) if wanted[0] in along else 0
        need(along[turn:] + along[:turn] == wanted, f'other cells along the rim: {along}')

        for id in self.records:
            # Whatever spreads, flees or explores takes the first neighbour that fits: the longest border leads.
            order = sorted((b for a, b in shared if a == id), key=lambda other: (-round(shared[id, other]), other))
            need(self.neighbours[id] == order, f'{id}: its neighbours are {order}')
            need(all(shared[id, other] >= SHORTEST_BORDER for other in order), f'{id}: a border is too short')


def check_city(source):
    check = Check(source, CITY)
    check.check_map()
    need, neighbours, records = check.need, check.neighbours, check.records
    for id, place in FIXED_PLACES.items():
        need(math.dist(check.places[id], place) < .01, f'{id}: not at its fixed place')

    river = cells('MW01-MW05')
    for start, (first, near, maybe) in STARTS.items():
        far = steps(neighbours, start)
        need(records[start].get('start') == first, f'{start}: another first cell')
        need(far[first] == 1, f'{start}: the first cell to explore is not beside it')
        need(first not in (near + ' ' + maybe).split(), f'{first}: a people stands on a first cell')
        need(min(far[id] for id in river) <= 3, f'{start}: too far from the river')
        need(min(far[id] for id in near.split()) <= 5, f'{start}: no people near')

    need(all((b in neighbours[a]) == (j - i == 1) for i, a in enumerate(river) for j, b in enumerate(river) if i < j),
         'the river is no chain')
    dry = set(CITY) - set(river)
    left = set(steps(neighbours, 'MS01', dry))
    need(left == set(cells('MS01-MS09 MV01-MV04 MH11-MH17 MG01-MG08')), 'other cells on the left bank')
    need(len(steps(neighbours, 'MH01', dry)) == len(dry) - len(left), 'the right bank is not connected')
    shore = {id for id in CITY if records[id]['landscape'] == 'h_shore'}
    need(all(set(river) & set(neighbours[id]) for id in shore), 'a shore without river')
    need(all(shore & left & set(neighbours[id]) for id in river), 'a river cell without shore on the left bank')
    green = {id for id in CITY if records[id]['landscape'] in ('h_shore', 'h_hills', 'h_floodplain')}
    need(all(len(green & set(neighbours[id])) >= 2 for id in green), 'nature cannot spread from a green cell')

    view = tuple(a - b for a, b in zip(FIRST_VIEW, check.map['origin']))
    need(inside(view, check.outlines['MH16']), 'the first view shows no start cell')
    return check.faults


def check_land(source):
    check = Check(source, LAND)
    check.check_map()
    need, neighbours, records = check.need, check.neighbours, check.records
    valley, sea = cells('ED03-ED14'), set(cells('EW01-EW07'))
    need(all(b in neighbours[a] for a, b in zip(valley, valley[1:])), 'the valley is broken')
    need({'ED01', 'ED02'} <= set(neighbours['ED03']), 'the delta does not join the capital')
    need(all(sea & set(neighbours[id]) for id in ('ED01', 'ED02')), 'the delta does not reach the sea')

    left = {id for id in LAND if id[:2] in ('EZ', 'EO')}
    for id in LAND:
        need(any((other in left) == (id in left) for other in neighbours[id]), f'{id}: alone on its bank')
    need(all(other in left or other in sea or other[:2] == 'ED' for id in left for other in neighbours[id]),
         'the banks touch')

    peopled = set(LAND) - sea - set(cells('ED01-ED10'))
    for id in set(LAND) - sea:
        need(any(0 < far <= 3 and other in peopled for other, far in steps(neighbours, id).items()),
             f'{id}: no people can live near')
    need(max(steps(neighbours, 'ED03').values()) >= 7, 'the land ends too near to the capital')

    # A cell is cut off when all neighbours one step nearer to the capital are. The way of a dry cell
    # leads over land only: a sea cell has no people that could close it.
    by_land, by_sea = steps(neighbours, 'ED03', set(LAND) - sea), steps(neighbours, 'ED03')
    for id in LAND:
        blocked_by, far = records[id]['blocked_by'], by_sea if id in sea else by_land
        nearer = [other for other in neighbours[id] if far.get(other) == far[id] - 1]
        need(sorted(blocked_by) == sorted(nearer), f'{id}: cut off by {nearer}')
        need(records[id]['title_key'] == id.lower() + '_title', f'{id}: another title')
    return check.faults
