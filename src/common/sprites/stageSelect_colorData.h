// The colours that the menus take from the digger's outfit.
#pragma once

#include "base/geometry.h"

#include <string_view>

struct SkinColors {
    Colour bar;    ///< of both bars and the boards of the panels
    Colour circle; ///< behind the portrait
};

namespace stageSelect_colorData {

struct Row {
    std::string_view skin;
    SkinColors colors;
};

inline constexpr Row rows[] = {
    {"Explorer", {rgb(252, 248, 231), rgb(252, 248, 231)}},   {"Tuxedo", {rgb(110, 110, 134), rgb(184, 76, 76)}},
    {"Pajama", {rgb(164, 195, 225), rgb(233, 168, 240)}},     {"Viking", {rgb(184, 99, 73), rgb(49, 116, 172)}},
    {"Astronaut", {rgb(39, 39, 40), rgb(211, 100, 75)}},      {"Ninja", {rgb(76, 66, 91), rgb(18, 42, 69)}},
    {"Alpinist", {rgb(146, 234, 247), rgb(210, 210, 210)}},   {"Pirate", {rgb(34, 83, 153), rgb(136, 104, 70)}},
    {"Groovy", {rgb(135, 96, 192), rgb(253, 218, 97)}},       {"Panda", {rgb(50, 156, 255), rgb(181, 241, 73)}},
    {"Knight", {rgb(243, 238, 129), rgb(186, 220, 235)}},     {"Mime", {rgb(232, 232, 232), rgb(208, 95, 100)}},
    {"Lumberjack", {rgb(243, 238, 129), rgb(186, 220, 235)}}, {"Quarterback", {rgb(232, 232, 232), rgb(208, 95, 100)}},
};

/// By the name of the outfit's skin. Null for a name that is no outfit.
constexpr const SkinColors* getColors(std::string_view skin) {
    for (const Row& row : rows) {
        if (row.skin == skin) return &row.colors;
    }
    return nullptr;
}

} // namespace stageSelect_colorData
