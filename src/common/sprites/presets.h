// How debris, dust and shouted words look and move, by name.
#pragma once

#include "base/geometry.h"
#include "display/timeline.h"

#include <optional>
#include <span>
#include <string_view>

namespace sprites {

/// One kind of debris.
struct ChunkPreset {
    std::string_view name;
    double gravity = 2; ///< 1 is the world's
    double scalar = 1;  ///< size
    double force;       ///< of the throw, on each axis
    double forceOffsetY = 0;
    double lifeTime = 0;       ///< ms until it fades; 0 takes the next one of the pool's own
    std::string_view sequence; ///< of the tile sheets
    int numberRandom = 0;      ///< a number from 1 to this one follows the sequence's name
    Colour tint{};
    bool col = true;       ///< it bumps into things
    bool noOffset = false; ///< it starts exactly where it is thrown
};

/// What an effect has at its start, after its first stretch and, if it has two, after its second. Places and
/// turns count from where the stretch began.
struct Keys {
    double start, end;
    std::optional<double> last{};
};

enum class FxLayer : unsigned char { gameSpaceBack, gameSpaceOver, fx, feedback };

struct FxPreset {
    std::string_view name;
    std::string_view fxType{}; ///< a sequence of the effects' sheet
    std::string_view text{};   ///< or words
    Colour tint{};
    Keys alpha{1, 1}; ///< decides whether there is a second stretch
    Keys scaleX{1, 1}, scaleY{1, 1};
    Keys offsetX{0, 0}, offsetY{0, 0};
    Keys rotation{0, 0};
    double lifeTime = 1000, lifeTime2 = 0; ///< ms
    Ease transition = outQuad, transition2 = outQuad;
    double anchorX = 0.5; ///< of a text
    FxLayer layer = FxLayer::fx;
};

/// Null for an unknown name.
const ChunkPreset* findChunk(std::string_view name);
const FxPreset* findFx(std::string_view name);
const FxPreset* findTextFx(std::string_view name);

std::span<const ChunkPreset> chunkPresets();
std::span<const FxPreset> fxPresets();

} // namespace sprites
