// Short effects over the cave: dust, sparks, puffs, and words. They come from pools and go by themselves.
#pragma once

#include "base/log.h"
#include "sprites/presets.h"
#include "sprites/spriteLoader.h"
#include "world/gridInfo.h"

#include <string>

class Mover;
class Scene;

/// An effect by the name of its preset. What is left out is the preset's.
struct SpawnFx {
    std::string_view preset;
    double x, y;                ///< units of the play field
    double delay = 1;           ///< ms
    std::optional<Tint> tint{}; ///< without one, sprites are white and words have their preset's
    std::optional<sprites::Keys> scaleX{}, scaleY{}, offsetX{}, offsetY{}, rotation{}, alpha{};
    std::optional<double> lifeTime{}; ///< ms of the first tween
    std::optional<sprites::FxLayer> layer{};
    std::string_view fxType{};
    std::string_view text{};
    std::optional<double> anchorX{}; ///< of a text
    int loops = 1;                   ///< how often each tween runs
    const Mover* parent = nullptr;   ///< the effect follows it instead of moving by its offsets
};

class FxManager {
public:
    explicit FxManager(Scene& scene);
    ~FxManager();

    void spawnFX(const SpawnFx& params);
    void spawnTextFx(const SpawnFx& params);
    void restartFX();
    /// Once a frame: effects follow their parents.
    void update();
    /// Gives each playing effect the depth of the cell that it is in now.
    void updateViewPlacement();

private:
    struct Effect;
    /// Null while all fifty play.
    Effect* findFree(std::vector<std::unique_ptr<Effect>>& pool);
    void start(Effect& effect, const sprites::FxPreset& preset, const SpawnFx& params);
    void place(Effect& effect, int sortOrder);
    void reportUnknown(std::string_view preset);

    Scene& scene;
    const SpriteData art;
    std::vector<std::unique_ptr<Effect>> sprites, texts;
    Complaints complaints;
};
