"""Checks the game's texts: both languages hold the same ones, every key that the code asks for exists, and each line
fits its place, measured in the panels' lettering in capitals. -v names the texts that have no place yet."""
import json, re, sys, unicodedata
from pathlib import Path

ROOT = Path(__file__).parent.parent
LETTERS = {'A': 14, 'B': 12, 'C': 13, 'D': 13, 'E': 11, 'F': 11, 'G': 13.5, 'H': 13, 'I': 0, 'J': 10, 'K': 12, 'L': 10,
           'M': 16, 'N': 12, 'O': 14, 'P': 12, 'Q': 14, 'R': 12, 'S': 12, 'T': 14, 'U': 13, 'V': 14, 'W': 20, 'X': 13,
           'Y': 14, 'Z': 12, '1': 5, '4': 13, '!': 0, '?': 11, "'": 0, '.': 0, ',': 0, '-': 8}
GAP, SPACE, INK = 8.4, 13.4, 14.8

# where a text stands: size, room in width, lines, outlined
PLACES = [
    (r'hud_(shop|resume|ok|retry|exit)', 55, 184, 1, 1), (r'hud_collect', 46, 204, 1, 1), (r'hud_play|equip|equipped', 45, 184, 1, 1),
    (r'comingSoon', 45, 294, 1, 1), (r'unlockNow', 38, 194, 2, 1), (r'claim|double', 38, 214, 1, 1), (r'noConnection', 32, 214, 2, 1),
    (r'getEnergy|getUndos|getStarterPack|getMore\w+|madeProfit|rankUp|dog\w+Found|store/success', 50, 288, 2, 0),
    (r'settings|earnings|pause', 60, 540, 1, 1), (r'store/youGet', 60, 410, 1, 1), (r'newCollection|collectionComplete', 60, 600, 1, 1),
    (r'soundButton|languageButton', 38, 236, 1, 1), (r'restoreButton|cloudSync', 38, 236, 2, 1), (r'controls', 38, 236, 1, 1),
    (r'controls_\w+', 40, 150, 1, 0), (r'languages/.*', 30, 184, 1, 1), (r'free', 30, 130, 1, 1),
    (r'nextEnergyIn', 46, 285, 1, 1), (r'fullRefill.', 60, 290, 1, 1), (r'refill_.*|unlimited_undo', 38, 188, 2, 1),
    (r'coinDoubler|noAds', 40, 240, 2, 1), (r'offerExpires', 32, 245, 1, 1), (r'store/\w+', 28, 190, 1, 1),
    (r'areaPrefix/.*', 80, 560, 1, 1), (r'areaNames/.*', 70, 600, 1, 1), (r'areaDescriptions/.*', 32, 390, 2, 0),
    (r'artifactPacks/.*', 46, 480, 1, 1), (r'artifacts/.*', 38, 480, 1, 1), (r'loading', 90, 500, 1, 1),
    (r'tapToUndo', 50, 600, 1, 1), (r'tapToExit', 40, 600, 1, 1), (r'outOfDigs', 40, 480, 1, 0),
    (r'deathComments/.*', 50, 490, 1, 0), (r'words/.*', 80, 560, 1, 1),
    (r'tutorials/.*', 34, 420, 4, 0), (r'screenTutorials/.*', 34, 568, 3, 0),
    (r'refillEnergyDigger/.*|buyGold/.*|oneMoment|unable\w+|restoringPurchases', 34, 568, 2, 0),
    (r'outfits/name/.*', 32, 200, 1, 0), (r'outfits/description/.*', 30, 398, 2, 0), (r'requiresRank', 40, 170, 1, 1),
    (r'(n_\w+|notifications)/.*', 10, 400, 1, 0),
]


def width(text, size, ink=0):
    pen = 0
    for c in unicodedata.normalize('NFD', text.upper()):
        if not unicodedata.combining(c):
            pen += SPACE if c == ' ' else LETTERS.get(c, 12) + GAP
    return (pen - GAP + ink * INK) * size / 38


def wrap(text, size, room, ink):
    rows = ['']
    for word in text.split():
        longer = (rows[-1] + ' ' + word).strip()
        if rows[-1] and width(longer, size, ink) > room:
            rows.append(word)
        else:
            rows[-1] = longer
    return rows


def leaves(value, path=''):
    if isinstance(value, str):
        yield path, value
    else:
        for key, part in value.items() if isinstance(value, dict) else enumerate(value, 1):
            yield from leaves(part, f'{path}/{key}'.strip('/'))


def unique(pairs):
    keys = [k for k, _ in pairs]
    assert len(keys) == len(set(keys)), f'a key stands twice: {keys}'
    return dict(pairs)


def asked():
    """The paths of all calls, as far as they are written out."""
    for file in sorted((ROOT / 'src').rglob('*.cpp')):
        for call in re.findall(r'getTexts?\(\s*\{(.*?)\}', file.read_text('utf-8'), re.S):
            written = re.match(r'\s*((?:(?:"[^"]*"|\d+)\s*(?:,\s*|$))*)', call)[1]
            if written:
                yield file.name, '/'.join(re.findall(r'[^",\s]+', written))


faults = []
texts = {code: dict(leaves(json.loads((ROOT / f'data/language/{code}.json').read_text('utf-8'), object_pairs_hook=unique)))
         for code in ('en_us', 'pt_br')}
english, brazilian = texts.values()
faults += [f'only in one file: {path}' for path in sorted(set(english) ^ set(brazilian))]
faults += [f'{file} asks for a text that is not there: {path}' for file, path in asked()
           if not any(f'{known}/'.startswith(f'{path}/') for known in english)]
for path in sorted(set(english) & set(brazilian)):
    marks = [re.findall(r'%\w|[{<]\w*[}>]|^\s|\s$', text[path]) for text in (english, brazilian)]
    if marks[0] != marks[1]:
        faults.append(f'placeholders or outer blanks differ: {path}')
for code, found in texts.items():
    for path, text in found.items():
        place = next((p for p in PLACES if re.fullmatch(p[0], path)), None)
        if not text.strip():
            faults.append(f'{code} {path}: empty')
        if place:
            _, size, room, most, ink = place
            rows = wrap(text, size, room, ink)
            wide = max(width(row, size, ink) for row in rows)
            if len(rows) > most or wide > room:
                faults.append(f'{code} {path}: {len(rows)} of {most} lines, {wide:.0f} of {room} wide: {" | ".join(rows)}')
        elif '-v' in sys.argv:
            print('not measured:', code, path)
print(f'{len(english)} texts', *faults, sep='\n')
sys.exit(bool(faults))
