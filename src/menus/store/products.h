// What the platform's store sells for real money, by its product ids.
#pragma once

#include <algorithm>
#include <span>
#include <string_view>

namespace products {

struct DiamondPack {
    std::string_view id;
    int diamonds;
};
inline constexpr DiamondPack diamondPacks[] = {
    {"kv_diamonds_100", 100},   {"kv_diamonds_550", 550},   {"kv_diamonds_1100", 1100},
    {"kv_diamonds_2900", 2900}, {"kv_diamonds_6100", 6100},
};

/// Doubles all gold and ends the interstitial ads. The store consumes it, and the profile keeps it as owned.
inline constexpr std::string_view starterPack = "kv_starter_pack_1";

/// Opens the areas of world 1 from the first to the last.
struct Map {
    std::string_view id;
    int firstArea, lastArea;
};
inline constexpr Map maps[] = {
    {"kv_maps_mine", 2, 2},
    {"kv_maps_bundle_1", 2, 4},
    {"kv_maps_ruins", 3, 3},
    {"kv_maps_pyramid", 4, 4},
};

struct Outfit {
    std::string_view id, outfit;
};
inline constexpr Outfit outfits[] = {
    {"kv_outfit_astronaut", "astronaut"}, {"kv_outfit_ninja", "ninja"},   {"kv_outfit_pajama", "pajama"},
    {"kv_outfit_tuxedo", "tuxedo"},       {"kv_outfit_viking", "viking"},
};

/// The row of a table that has this id, or null.
template <class Row, std::size_t count> const Row* find(const Row (&table)[count], std::string_view id) {
    const Row* row = std::ranges::find(table, id, &Row::id);
    return row == std::end(table) ? nullptr : row;
}

inline bool isConsumable(std::string_view id) { return id == starterPack || find(diamondPacks, id); }

} // namespace products
