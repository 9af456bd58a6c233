// The outfits that the digger can wear, in the order of the shop.
#pragma once

#include <string_view>

struct OutfitColor {
    int red, green, blue;
};

struct Outfit {
    std::string_view name;
    std::string_view file;  ///< the outfit's id, in texts and saved boxes
    std::string_view spine; ///< its skin on the skeleton
    OutfitColor color;      ///< the colour of the garment bag in the shop
    std::string_view productID;
    std::string_view purchaseType;
    int gold, diamond;
    int rank;                 ///< the lowest rank at which it can be bought with gold
    std::string_view price{}; ///< what the tag of a "premium" row says
};

constexpr Outfit skins[] = {
    {"Default", "explorer", "Explorer", {236, 226, 142}, "kv_outfit_explorer", "gold", 0, 0, 1},
    {"Tuxedo", "tuxedo", "Tuxedo", {74, 74, 74}, "kv_outfit_tuxedo", "gold", 5000, 100, 3},
    {"Jammies", "pajama", "Pajama", {179, 202, 221}, "kv_outfit_pajama", "gold", 7000, 125, 4},
    {"Lumberjack", "lumberjack", "Lumberjack", {179, 202, 221}, "kv_outfit_lumberjack", "gold", 10000, 150, 5},
    {"Astronaut", "astronaut", "Astronaut", {204, 101, 79}, "kv_outfit_astronaut", "gold", 12000, 175, 6},
    // The quarterback shares its product id with the astronaut, so buying one gives both.
    {"Quarterback", "quarterback", "Quarterback", {204, 101, 79}, "kv_outfit_astronaut", "gold", 15000, 200, 7},
    {"Alpinist", "alpinist", "Alpinist", {104, 198, 212}, "kv_outfit_alpinist", "gold", 20000, 225, 8},
    {"Panda", "panda", "Panda", {149, 51, 51}, "kv_outfit_panda", "gold", 25000, 250, 9},
    {"Ninja", "ninja", "Ninja", {52, 87, 123}, "kv_outfit_ninja", "gold", 30000, 275, 10},
    {"Mime", "mime", "Mime", {149, 51, 51}, "kv_outfit_mime", "gold", 35000, 300, 11},
    {"Knight", "knight", "Knight", {104, 198, 212}, "kv_outfit_knight", "gold", 40000, 325, 12},
    {"Groovy", "groovy", "Groovy", {52, 87, 123}, "kv_outfit_groovy", "gold", 45000, 350, 13},
    {"Viking", "viking", "Viking", {147, 92, 70}, "kv_outfit_viking", "gold", 50000, 375, 14},
    {"Pirate", "pirate", "Pirate", {149, 51, 51}, "kv_outfit_pirate", "gold", 55000, 400, 15},
};
