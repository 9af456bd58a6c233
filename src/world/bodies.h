// Who meets whom in the physics of a level, and in which shape. No rule of play hangs on it: that is the grid's.
#pragma once

#include "engine/physics.h"

namespace bodies {

inline constexpr Filter tile{.categoryBits = 16, .maskBits = 292};
inline constexpr Filter debris{.categoryBits = 32, .maskBits = 51};

inline constexpr Point tileShape[] = {{-47, -10}, {42, -10}, {42, 70}, {-47, 70}};
inline constexpr Point largeTileShape[] = {{-50, -12}, {44, -12}, {44, 72}, {-50, 72}};
inline constexpr Point gearShape[] = {{-30, -40}, {55, -40}, {55, 45}, {-30, 45}};

/// What debris bounces off.
inline BodyShape solid(std::span<const Point> shape) {
    return {.isDynamic = false, .density = 5, .friction = 0.8, .bounce = 0.2, .shape = shape, .filter = tile};
}

} // namespace bodies
