// Short effects over the cave: dust, sparks, puffs, and words. They come from pools and go by themselves.
#pragma once

#include "base/log.h"
#include "sprites/presets.h"
#include "sprites/spriteLoader.h"
#include "world/gridInfo.h"

#include <string>

class Scene;

/// An effect by the name of its preset. What is left out is the preset's.
struct SpawnFx {
    std::string_view preset;
    double x, y;                ///< units of the play field
    double delay = 1;           ///< ms
    std::optional<Tint> tint{}; ///< without one, sprites are white and words have their preset's
    std::optional<sprites::Keys> scaleX{}, scaleY{}, offsetX{}, offsetY{}, rotation{}, alpha{};
};

class FxManager {
public:
    explicit FxManager(Scene& scene);
    ~FxManager();

    void spawnFX(const SpawnFx& params);
    void spawnTextFx(const SpawnFx& params);
    void restartFX();

private:
    struct Effect;
    /// Null while all fifty play.
    Effect* findFree(std::vector<std::unique_ptr<Effect>>& pool);
    void start(Effect& effect, const sprites::FxPreset& preset, const SpawnFx& params);
    void reportUnknown(std::string_view preset);

    Scene& scene;
    const SpriteData art;
    std::vector<std::unique_ptr<Effect>> sprites, texts;
    Complaints complaints;
};
