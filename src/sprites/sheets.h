// All sheets of the game that are cut from one drawing each.
#pragma once

#include "sprites/tileSheets.h"

namespace sprites {

inline constexpr const Definition* sheets[] = {
    &tiles1,
};

} // namespace sprites
