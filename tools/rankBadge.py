#!/usr/bin/env python3
"""rankBadge.py TABLE SKELETON.json: makes the skeleton of the rank badge from the table of ranks.

Each rank has "Idle_N". Each but the last also has "LevelUp_N", in which the badge becomes that of the next rank, grows
and unrolls its ribbon; "LevelUp_N_Loop"; and "LevelUp_N_RibbonOff", which ends as the next rank's "Idle".
"""
import json
import sys
from collections import namedtuple
from pathlib import Path

Rank = namedtuple("Rank", "number edge emblem rays crown")

GROWN = 1.45  # the badge's scale in the popup
RIBBON_Y = -66  # where the popup writes the rank
RIBBON_WIDTH = 164
SWAP_TIME = 300  # ms; the badge stands edge-on under a flash, and becomes the next one
EMBLEMS = ["Shovel", "SmallCompass", "BigCompass", "ChestIron", "ChestGold"]
SOFT, SLOWING = [0, 0], [2, 0]  # speeds at the start and the end of a key


def read_ranks(path):
    rows = [line.split() for line in Path(path).read_text().splitlines() if line and not line.startswith("#")]
    return [Rank(*row) for row in rows]


def part(name, width, height, x=0, y=0, scale_x=1, scale_y=1):
    """The place is that of the part's middle before it is mirrored."""
    return {"name": "badge" + name, "width": width, "height": height, "x": x * scale_x, "y": y * scale_y,
            "scaleX": scale_x, "scaleY": scale_y}


def slots():
    """Name, bone and looks of each slot, the lowest first."""
    sides = (("left", 1), ("right", -1))
    half = RIBBON_WIDTH / 2
    for side, mirror in sides:
        yield f"rays_{side}", "rays", {n: part(f"ShineHalf_0{n}", 100, 200, -50, 0, mirror) for n in "1234"}
    yield "edge", "medal", {n: part(f"Edge_0{n}", 132, 116) for n in "123456"}
    for side, mirror in sides:
        yield f"disc_{side}", "medal", {"on": part("CircleHalf", 35, 70, -17.4, 0, mirror)}
    yield "emblem", "emblem", {name: part(name, 60, 60) for name in EMBLEMS}
    yield "crown", "medal", {"yes": part("Crown", 60, 40, 0, 35)}
    for side, mirror in sides:
        yield f"tail_{side}", "ribbon", {"on": part("Ribbon_back", 42, 40, -half - 3, -6, mirror)}
    yield "band", "ribbon", {"on": part("Ribbon_slice", RIBBON_WIDTH - 18, 40)}
    for side, mirror in sides:
        yield f"end_{side}", "ribbon", {"on": part("Ribbon_front", 15, 40, -half + 2.5, 0, mirror)}
    for side, mirror in sides:
        for level, flip in (("top", 1), ("bottom", -1)):
            yield f"glow_{level}_{side}", "glow", {"on": part("GlowQuarter", 50, 50, -25, 25, mirror, flip)}


def showing(prefixes, keys):
    return {name: {"attachment": keys} for name, _, _ in slots() if name.startswith(prefixes)}


def wearing(*changes):
    """The slots of the medal, for pairs of a time and a rank."""
    return {
        "edge": {"attachment": [[at, rank.edge] for at, rank in changes]},
        "emblem": {"attachment": [[at, rank.emblem] for at, rank in changes]},
        "crown": {"attachment": [[at, "yes" if rank.crown == "yes" else None] for at, rank in changes]},
    }


def ribbon(keys):
    return showing(("tail", "band", "end"), keys)


def scaled(keys):
    return {"scaleX": keys, "scaleY": keys}


def idle(rank):
    return {"slots": wearing((0, rank))}


def level_up(rank, following):
    end = 2000
    settle = [[520, 1.15 * GROWN, SOFT], [680, 0.95 * GROWN, SOFT], [820, GROWN]]
    return {
        "duration": end,
        "bones": {
            "medal": {"scaleX": [[0, 1, SOFT], [140, 1.2, [0, 2]], [SWAP_TIME, 0.05, SLOWING], *settle],
                      "scaleY": [[0, 1, SOFT], [140, 0.8, SOFT], [SWAP_TIME, 1.6, SOFT], *settle]},
            "glow": scaled([[200, 0.2, SLOWING], [SWAP_TIME + 40, 1.9, [0, 2]], [500, 0.01]]),
            "rays": {**scaled([[SWAP_TIME, 0.2, SLOWING], [700, 1.4]]), "rotation": [[0, 0], [end, -40]]},
            "ribbon": {"scaleX": [[400, 0.01, SLOWING], [630, 1.1, SOFT], [800, 1]]},
        },
        "slots": {
            **wearing((0, rank), (SWAP_TIME, following)),
            **showing("glow", [[0, None], [200, "on"], [500, None]]),
            **rays_burst(following),
            **ribbon([[0, None], [400, "on"]]),
        },
    }


def rays_burst(rank):
    """The badge's own rays have faded when the dog's bubble opens above it. The popup's card shines on."""
    keys = {"attachment": [[0, None], [SWAP_TIME, rank.rays]], "alpha": [[0, 1], [1000, 1], [1450, 0]]}
    return {"rays_left": keys, "rays_right": keys}


def loop(following):
    return {
        "bones": {
            "medal": scaled([[0, GROWN, SOFT], [1000, 1.04 * GROWN, SOFT], [2000, GROWN]]),
            "emblem": {"rotation": [[200, 0, SOFT], [350, 14, SOFT], [550, -10, SOFT], [750, 4, SOFT], [900, 0]]},
        },
        "slots": {**wearing((0, following)), **ribbon([[0, "on"]])},
    }


def ribbon_off(following):
    return {
        "bones": {
            "medal": scaled([[0, GROWN, SOFT], [400, 1.04 * GROWN, SOFT], [733, 1]]),
            "ribbon": {"scaleX": [[250, 1, SOFT], [390, 1.1, [0, 2]], [590, 0.01]]},
        },
        "slots": {**wearing((0, following)), **ribbon([[0, "on"], [590, None]])},
    }


def skeleton(ranks):
    animations = {f"Idle_{rank.number}": idle(rank) for rank in ranks}
    for rank, following in zip(ranks, ranks[1:]):
        animations[f"LevelUp_{rank.number}"] = level_up(rank, following)
        animations[f"LevelUp_{rank.number}_Loop"] = loop(following)
        animations[f"LevelUp_{rank.number}_RibbonOff"] = ribbon_off(following)
    return {
        "bones": [
            {"name": "root"},
            {"name": "rays", "parent": "root"},
            {"name": "medal", "parent": "root"},
            {"name": "emblem", "parent": "medal"},
            {"name": "ribbon", "parent": "root", "y": RIBBON_Y, "scaleY": 1.4},
            {"name": "glow", "parent": "root"},
        ],
        "slots": [{"name": name, "bone": bone, **({"attachment": "on"} if name.startswith("disc") else {})}
                  for name, bone, _ in slots()],
        "skins": {"default": {name: looks for name, _, looks in slots()}},
        "animations": animations,
    }


if __name__ == "__main__":
    target = Path(sys.argv[2])
    target.parent.mkdir(parents=True, exist_ok=True)
    target.write_text(json.dumps(skeleton(read_ranks(sys.argv[1])), separators=(",", ":")))
