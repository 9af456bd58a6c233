"""Checks the game's texts: both languages hold the same ones, every key that the code asks for exists, and notifications
are short. Whether the others fit their places is for the game to measure: ./test Texts"""
import json, re, sys
from pathlib import Path

ROOT = Path(__file__).parent.parent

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


def read(file):
    try:
        return dict(leaves(json.loads((ROOT / file).read_text('utf-8-sig'), object_pairs_hook=unique)))
    except ValueError as fault:
        sys.exit(f'{file}: {fault}')


def asked():
    """The paths of all calls, as far as they are written out."""
    for file in sorted((ROOT / 'src').rglob('*.cpp')):
        for call in re.findall(r'\b(?:getTexts?|text)\(\s*\{(.*?)\}', file.read_text('utf-8'), re.S):
            written = re.match(r'\s*((?:(?:"[^"]*"|\d+)\s*(?:,\s*|$))*)', call)[1]
            if written:
                yield file.name, '/'.join(re.findall(r'[^",\s]+', written))


faults = []
texts = {code: read(f'data/language/{code}.json') for code in ('en_us', 'pt_br')}
english, brazilian = texts.values()
faults += [f'only in one file: {path}' for path in sorted(set(english) ^ set(brazilian))]
faults += [f'{file} asks for a text that is not there: {path}' for file, path in asked()
           if not any(f'{known}/'.startswith(f'{path}/') for known in english)]
for path in sorted(set(english) & set(brazilian)):
    marks = [re.findall(r'%\w|[{<]\w*[}>]|^\s|\s$', text[path]) for text in (english, brazilian)]
    if marks[0] != marks[1]:
        faults.append(f'placeholders or outer blanks differ: {path}')
faults += [f'{code} {path}: empty' for code, found in texts.items() for path, text in found.items() if not text.strip()]
faults += [f'{code} {path}: a notification has room for 70 letters, not {len(text)}'
           for code, found in texts.items() for path, text in found.items()
           if re.match(r'(n_\w+|notifications)/', path) and len(text) > 70]
print(f'{len(english)} texts', *faults, sep='\n')
sys.exit(bool(faults))
