"""The notes of a tune, as the band of art/sounds/kit.inc reads them."""
import re

DRUMS = ('Pots', 'Gravel')


def bars(tune):
    """Who sings, in which bar, and what."""
    for who, first, notes in re.findall(r'^ *sing "(\w+)", *(\d+), "(.*?)"', tune, re.M):
        for bar, text in enumerate(notes.split('|'), int(first)):
            yield who, bar, text


def eighths(number, half):
    return int(number or 1) / (2 if half else 1)


def strokes(text):
    """When a drum is struck in a bar, and which. A faint stroke is left out now and then, so it makes no bar a new one."""
    at, found = 0, []
    for mark, key, number, half in re.findall(r"([!?]?)([\^_]?[A-Ga-gz][,']*)(\d*)(/?)", text):
        if key != 'z' and mark != '?':
            found.append((at, key))
        at += eighths(number, half)
    return found


def pasted_drums(tune, most):
    """Drums that play the same bar more than so many times in a row: who, from which bar, how many times."""
    played = {(who, bar): strokes(text) for who, bar, text in bars(tune) if who in DRUMS}
    for (who, bar), found in played.items():
        if not found or played.get((who, bar - 1)) == found:
            continue
        times = 1
        while played.get((who, bar + times)) == found:
            times += 1
        if times > most:
            yield who, bar, times
