// The physics bodies of a level and their collision filters. No rule of play depends on physics.
#pragma once

#include "display/physics.h"
#include "world/grid.h"

#include <cstdint>

namespace bodies {

/// Two bodies meet when the mask of each holds the category of the other.
namespace category {
enum : std::uint16_t {
    player = 1,
    boulder = 2,
    item = 4,
    enemy = 8,
    tile = 16,
    debris = 32,
    audio = 64,
    audioList = 128, ///< the camera's ear
    collapse = 256,
    geyser = 512,
    movers = player | boulder | item | enemy,
    hazards = collapse | geyser
};
} // namespace category

namespace filters {
namespace bit = category;
inline constexpr Filter player{bit::player, bit::boulder | bit::item | bit::enemy | bit::audio | bit::hazards};
inline constexpr Filter boulder{bit::boulder, bit::movers | bit::debris | bit::hazards};
inline constexpr Filter iceBoulder = boulder;
inline constexpr Filter item{bit::item, bit::movers | bit::hazards};
inline constexpr Filter enemy{bit::enemy, bit::movers | bit::hazards};
inline constexpr Filter tile{bit::tile, bit::item | bit::debris | bit::collapse};
inline constexpr Filter debris{bit::debris, bit::player | bit::boulder | bit::tile | bit::debris};
inline constexpr Filter gold{bit::debris, bit::player};
inline constexpr Filter audio{bit::audio, bit::player | bit::audioList};
inline constexpr Filter audioList{bit::audioList, bit::audio};
inline constexpr Filter collapse{bit::collapse, bit::movers | bit::tile};
inline constexpr Filter geyser{bit::geyser, bit::movers};
} // namespace filters

inline constexpr Point cell[] = {{-cellSize / 2, -cellSize / 2},
                                 {cellSize / 2, -cellSize / 2},
                                 {cellSize / 2, cellSize / 2},
                                 {-cellSize / 2, cellSize / 2}};

/// What debris bounces off.
inline constexpr BodyShape tile{
    .isDynamic = false, .density = 5, .friction = 0.8, .bounce = 0.2, .shape = cell, .filter = filters::tile};
inline constexpr BodyShape debris{
    .density = 1, .friction = 0.8, .bounce = 0.3, .radius = 10, .filter = filters::debris};

} // namespace bodies
