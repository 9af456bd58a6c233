"""What a sound of each family shall be like; art/sounds/style.md says why."""
from collections import namedtuple

# loud ± slack, attack ms, centre Hz from-to, phone dB, seconds at most
Family = namedtuple('Family', 'loud slack attack low high phone longest')
FAMILIES = {
    'dig':        Family(-24, 1.5, 10,  800, 1800, 5, .5),
    'step':       Family(-30, 1.5, 10, 1000, 2600, 5, .4),
    'earth':      Family(-24, 1.5, 10,  600, 1300, 5, 1.0),
    'stone':      Family(-23, 1.5, 10, 1300, 2600, 5, 1.2),
    'landing':    Family(-22, 1.5, 10,  450, 1300, 7, 1.2),
    'rumble':     Family(-30, 1.5, 999,  500, 1300, 7, 4),
    'push':       Family(-25, 1.5, 999,  500, 1300, 7, 1.5),
    'wood':       Family(-24, 1.5, 10,  500, 1300, 5, 1.0),
    'metal':      Family(-25, 1.5, 10, 1500, 4000, 3, 1.2),
    'blast':      Family(-17, 1.5, 10,  500, 1500, 7, 2.5),
    'avalanche':  Family(-26, 1.5, 30,  450, 1500, 7, 2.5),
    'gold':       Family(-25, 1.5, 10, 1400, 3500, 1, 1.5),
    'ice':        Family(-24, 1.5, 10, 2000, 5000, 1, 1.2),
    'fire':       Family(-27, 1.5, 30,  300, 4500, 8, 4),
    'murmur':     Family(-31, 1.5, 999,  300, 2500, 8, 12),
    'air':        Family(-27, 1.5, 250,  700, 3000, 3, .8),
    'beast':      Family(-25, 1.5, 40,  700, 2500, 4, 1.2),
    'voice':      Family(-26, 1.5, 40,  450, 1500, 5, 1.2),
    'interface':  Family(-26, 1.5, 10,  600, 2500, 3, .5),
    'show':       Family(-22, 1.5, 250,  600, 3500, 4, 3),
    'jingle':     Family(-17, 1.0, 999,  700, 2000, 4, 12),
    'ambience':   Family(-33, 1.0, 999,  400, 1200, 9, 60),
    'music':      Family(-21, 1.0, 999,  450, 1300, 6, 200),
    'foreground': Family(-19, 1.0, 999,  450, 1300, 6, 200),
}
