// What killed the digger. The names are the keys of the death screen's comments.
#pragma once

#include "base/names.h"

enum class DeathCause {
    unknown,
    bat,
    moleCrush,
    moleFight,
    frogCrush,
    frogEat,
    boulderCrush,
    gear,
    gearCrush,
    burn,
    collapse
};
constexpr Names<11> namesOf(DeathCause) {
    return {"default",      "bat",  "moleCrush", "moleFight", "frogCrush", "frogEat",
            "boulderCrush", "gear", "gearCrush", "burn",      "collapse"};
}
