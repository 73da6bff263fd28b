"""Who lives in the pictures: skin, hair, dress and headdress of every person."""
from dataclasses import dataclass

BROWN, FAIR, DARK = '#a9512f', '#d9a05c', '#573223'


@dataclass(frozen=True)
class Person:
    skin: str
    hair: str
    dress: str
    tint: str = 'white'
    hat: str = ''
    beard: bool = False
    collar: str = ''
    size: float = 1.0
    slim: bool = False


def king(hat, **more):
    return Person(BROWN, 'none', 'shendyt', 'gold', hat, beard=True, collar='broad', size=1.18, **more)


def god(skin, hair, dress, tint, hat='', **more):
    return Person(skin, hair, dress, tint, hat, collar='broad', size=1.24, **more)


def goddess(hair, tint, hat=''):
    return god(FAIR, hair, 'sheath', tint, hat, slim=True)


PEOPLE = {
    'man': Person(BROWN, 'wig', 'kilt'), 'man2': Person('#b9653b', 'short', 'kilt'), 'man3': Person('#95452a', 'bald', 'kilt'),
    'man4': Person(BROWN, 'wig', 'kilt', 'white', 'band'), 'woman': Person(FAIR, 'long', 'sheath', 'white', collar='thin', slim=True),
    'lady': Person(FAIR, 'long', 'sheath', 'teal', 'lotus', collar='broad', slim=True),
    'woman2': Person('#cf9352', 'wig', 'sheath', 'cream', collar='thin', slim=True),
    'noble2': Person('#b05a36', 'short', 'skirt', collar='broad'), 'warrior2': Person('#a9512f', 'wig', 'kilt', 'red'),
    'child': Person('#b9653b', 'lock', 'loin', size=.64), 'noble': Person(BROWN, 'wig', 'skirt', collar='broad'),
    'priest': Person('#b05a36', 'bald', 'leopard', collar='thin'), 'king': king('double'), 'king1': king('white'), 'king2': king('red'),
    'pharaoh': king('nemes'), 'warrior': Person('#9c4729', 'short', 'kilt', 'red', 'band'), 'savage': Person('#8f4a2c', 'wild', 'hide', 'brown'),
    'captive': Person('#b9653b', 'wild', 'kilt', 'gray'), 'libyan': Person('#c98a55', 'wig', 'cloak', 'green', 'feather'),
    'libyan2': Person('#d39a66', 'long', 'cloak', 'green', 'feather'), 'libyan3': Person('#b97a48', 'beard', 'cloak', 'ochre', 'feather'),
    'libyan4': Person('#c98a55', 'short', 'cloak', 'green'), 'nubian': Person(DARK, 'short', 'kilt', 'ochre', 'feather', collar='thin'),
    'nubian2': Person('#6a3f2a', 'short', 'kilt', 'ochre', 'band', collar='thin'),
    'nubian3': Person('#4a2a1d', 'bald', 'kilt', 'red', collar='thin'), 'nubian4': Person(DARK, 'wig', 'kilt', 'ochre', collar='thin'),
    'asian': Person('#d2a066', 'beard', 'gown', 'red', 'band'), 'asian2': Person('#dcb27a', 'wild', 'gown', 'red', 'band'),
    'asian3': Person('#c79258', 'beard', 'gown', 'blue'), 'asian4': Person('#d2a066', 'long', 'gown', 'red'),
    'seaman': Person('#c48a60', 'short', 'kilt', 'blue', 'plumes', collar='thin'),
    'seaman2': Person('#b97a50', 'beard', 'kilt', 'blue', 'plumes'), 'mummy': Person('#e4d9bb', 'bandaged', 'wraps'),
    'alien': Person('#7fa050', 'alien', 'gown', 'violet', collar='broad'), 'alien2': Person('#6fa3a0', 'alien', 'gown', 'violet'),
    'horus': god(BROWN, 'falcon', 'shendyt', 'gold', 'double'), 'ra': god(BROWN, 'falcon', 'shendyt', 'white', 'disc'),
    'sokar': god('#5f8845', 'falcon', 'shroud', 'white', 'atef'), 'seth': god('#8a4030', 'sethbeast', 'shendyt', 'red'),
    'anubis': god('#3a3436', 'jackal', 'shendyt', 'gold'), 'thoth': god(BROWN, 'ibis', 'shendyt', 'white'),
    'sekhmet': goddess('lion', 'red', 'disc'), 'bastet': goddess('cat', 'green'), 'hathor': goddess('long', 'red', 'horns'),
    'neith': goddess('long', 'green', 'red'), 'seshat': god(FAIR, 'long', 'spotted', 'gold', 'star', slim=True),
    'hapi': god('#3c7ea6', 'long', 'kilt', 'white', 'papyrus', beard=True), 'ptah': god('#5f8845', 'cap', 'shroud', 'white', beard=True),
    'osiris': god('#5f8845', 'none', 'shroud', 'white', 'atef', beard=True),
}

# who follows when the same sort of person stands in a row more than once
KIN = {
    'man': ('man', 'man2', 'man4', 'man', 'man3'), 'woman': ('woman', 'woman2'), 'noble': ('noble', 'noble2'),
    'warrior': ('warrior', 'warrior2'), 'libyan': ('libyan', 'libyan3', 'libyan4'), 'nubian': ('nubian', 'nubian2', 'nubian4'),
    'asian': ('asian', 'asian3'), 'seaman': ('seaman', 'seaman2'),
}
