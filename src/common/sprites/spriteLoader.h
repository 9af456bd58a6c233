// Loads sheets by their definitions. Sprites and images are made from what it returns.
#pragma once

#include "display/sheet.h"
#include "sprites/definition.h"

#include <unordered_map>

class Engine;

/// A sheet in use. It is freed with the last of these and the last object that shows it.
struct SpriteData {
    /// On the sequence of this name or, without one, on the first. It stands still until it is played.
    Ref<Sprite> newSprite(std::string_view sequence = {}) const;
    /// A single frame, `factor` times as large as life.
    Ref<Image> newImage(std::string_view frame, double factor = 1) const;
    int getFrameIndex(std::string_view frame) const { return sheet->getFrameIndex(frame); }

    Engine& engine;
    Ref<const Sheet> sheet;
    std::span<const Sequence> animations;
    double scale; ///< frame pixels for one unit on the screen; 1 in tile sheets, which their tiles scale

    /// What tiles are scaled by, and the gold on them.
    double tileScale = 1, goldScale = 1;
};

class SpriteLoader {
public:
    explicit SpriteLoader(Engine& engine);
    ~SpriteLoader();

    SpriteData get(const sprites::Definition& definition);

    const int imageScale; ///< 2 on screens fine enough for the second resolution, else 1

private:
    struct Table;
    Engine& engine;
    std::unordered_map<const sprites::Definition*, std::unique_ptr<Table>> tables; ///< sprites point into these
};
