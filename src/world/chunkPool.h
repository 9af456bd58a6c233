// Debris: forty small pieces that fly when something breaks, and vanish after a while.
#pragma once

#include "world/gridInfo.h"

#include <optional>
#include <string_view>

class Scene;

struct SpawnChunks {
    int number = 3;
    double x, y; ///< units of the play field
    std::string_view chunkType = "dirt";
    std::optional<Tint> tint{};
};

class ChunkPool {
public:
    explicit ChunkPool(Scene& scene) : scene(scene) {}

    void spawnChunks(const SpawnChunks& params);
    void restartChunks();

private:
    Scene& scene;
};
