// The parts of the skeleton "lives": the bottle, the heart in it, and the shield.
#pragma once

#include "sprites/definition.h"

namespace sprites {

/// Baked larger than it stands in the top bar, since the popup shows it at almost twice that size.
constexpr Frames livesPart(std::string_view name, int count = 0) {
    return {.name = name, .count = count, .cut = Cut::wholeCell, .drawnAt = 0.6, .digits = 1};
}

inline constexpr Frames livesFrames[] = {
    livesPart("EnergyBottle_colour"), livesPart("EnergyBottle_glow"), livesPart("EnergyBottle_grey"),
    livesPart("EnergyHeart"),         livesPart("EnergyHeart_left"),  livesPart("EnergyHeart_right"),
    livesPart("EnergyShield"),        livesPart("EnergyShield_glow"), livesPart("EnergyShield_reflex", 7),
};

inline constexpr Definition lives{
    .sheetName = "LivesSheet",
    .path = "fe/lives",
    .resolutions = Resolutions::both,
    .frames = livesFrames,
};

inline constexpr std::string_view livesSkeleton = "data/spine/lives/skeleton.json";

} // namespace sprites
