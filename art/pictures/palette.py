"""The colours of the wall painters. Everything in the game is painted with these."""

INK = '#3b2516'
COLOURS = dict(
    red='#b0432a', ochre='#cf9340', gold='#e0ac45', white='#f4e8cd', blue='#2f6a93', sky='#6fa3b8', teal='#3f8f83',
    green='#5f8845', leaf='#7fa050', black='#33261e', brown='#7b4a2a', gray='#8f8473', pink='#d98f6c', violet='#7a5277',
    sand='#d9b878', copper='#b8673a', cream='#e8d3a4', rust='#8a3322', night='#1f3a58', straw='#d3b04a')


def colour(name):
    """A colour by its name; a written value stays as it is."""
    return COLOURS.get(name, name)


def blend(a, b, share):
    """Between two colours: 0 gives the first, 1 the second."""
    a, b = colour(a), colour(b)
    return '#' + ''.join(f'{round(int(a[i:i + 2], 16) * (1 - share) + int(b[i:i + 2], 16) * share):02x}' for i in (1, 3, 5))
