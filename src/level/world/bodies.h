// The physics bodies of a level and their collision filters. No rule of play depends on physics.
#pragma once

#include "display/physics.h"
#include "world/grid.h"

namespace bodies {

inline constexpr Filter tileFilter{.categoryBits = 16, .maskBits = 292};
inline constexpr Filter debrisFilter{.categoryBits = 32, .maskBits = 51};

inline constexpr Point cell[] = {{-cellSize / 2, -cellSize / 2},
                                 {cellSize / 2, -cellSize / 2},
                                 {cellSize / 2, cellSize / 2},
                                 {-cellSize / 2, cellSize / 2}};

/// What debris bounces off.
inline constexpr BodyShape tile{
    .isDynamic = false, .density = 5, .friction = 0.8, .bounce = 0.2, .shape = cell, .filter = tileFilter};
inline constexpr BodyShape debris{.density = 1, .friction = 0.8, .bounce = 0.3, .radius = 10, .filter = debrisFilter};

} // namespace bodies
