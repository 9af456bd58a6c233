// The digger's outfits: each is a sheet of skeleton parts and the skeleton's skin of the same name.
#pragma once

#include "sprites/definition.h"

#include <algorithm>

namespace sprites {

constexpr Definition outfitSheet(std::string_view sheetName, std::string_view path) {
    return {.sheetName = sheetName, .path = path, .hasReverse = false};
}

inline constexpr Definition outfits[] = {
    outfitSheet("AlpinistSkinSheet", "digger/Alpinist"), outfitSheet("AstronautSkinSheet", "digger/Astronaut"),
    outfitSheet("ExplorerSkinSheet", "digger/Explorer"), outfitSheet("GroovySkinSheet", "digger/Groovy"),
    outfitSheet("KnightSkinSheet", "digger/Knight"),     outfitSheet("LumberJackSkinSheet", "digger/Lumberjack"),
    outfitSheet("MimeSkinSheet", "digger/Mime"),         outfitSheet("NinjaSkinSheet", "digger/Ninja"),
    outfitSheet("PajamaSkinSheet", "digger/Pajama"),     outfitSheet("PandaSkinSheet", "digger/Panda"),
    outfitSheet("PirateSkinSheet", "digger/Pirate"),     outfitSheet("QuarterbackSkinSheet", "digger/Quarterback"),
    outfitSheet("TuxedoSkinSheet", "digger/Tuxedo"),     outfitSheet("VikingSkinSheet", "digger/Viking"),
};

/// By the skin's name; the explorer for an unknown one.
constexpr const Definition& outfit(std::string_view skin) {
    const auto named = [](std::string_view name) {
        return std::ranges::find(outfits, name, [](const Definition& sheet) { return sheet.path.substr(7); });
    };
    const auto found = named(skin);
    return found == std::end(outfits) ? *named("Explorer") : *found;
}

} // namespace sprites
