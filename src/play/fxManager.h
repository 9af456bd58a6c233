// Short effects over the cave: dust, sparks, puffs, and words. They come from pools and go by themselves.
#pragma once

#include "world/gridInfo.h"

#include <optional>
#include <string_view>

class Scene;

/// An effect by the name of its preset. What is left out is the preset's.
struct SpawnFx {
    std::string_view preset;
    double x, y; ///< units of the play field
    double delay = 0;
    std::optional<Tint> tint{};
    double scale = 1;
    double rotation = 0;
};

class FxManager {
public:
    explicit FxManager(Scene& scene) : scene(scene) {}

    void spawnFX(const SpawnFx& params);
    void spawnTextFx(const SpawnFx& params);
    void restartFX();

private:
    Scene& scene;
};
