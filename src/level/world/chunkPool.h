// Debris: forty small pieces that fly when something breaks, and vanish after a while.
#pragma once

#include "base/log.h"
#include "sprites/spriteLoader.h"
#include "world/gridInfo.h"

#include <memory>
#include <optional>
#include <string_view>
#include <vector>

class Scene;

struct SpawnChunks {
    int number = 3;
    double x, y; ///< units of the play field
    std::string_view chunkType = "dirt";
    std::optional<Tint> tint{};
};

class ChunkPool {
public:
    explicit ChunkPool(Scene& scene);
    ~ChunkPool();

    /// The oldest pieces make room for new ones.
    void spawnChunks(const SpawnChunks& params);
    void restartChunks();
    /// Gives each flying piece the depth of the cell that it is in now.
    void updateViewPlacement();

private:
    struct Chunk;
    void spawnChunk(const SpawnChunks& params);
    void takeSheetOf(std::string_view sequence);

    Scene& scene;
    std::vector<Sequence> sequences; ///< of all tile sheets; each has only its name until it is needed
    std::vector<const sprites::Definition*> sheetOfSequence;
    std::vector<std::unique_ptr<Chunk>> chunks;
    double tileScale = 1;
    std::size_t nextChunk = 0, nextLife = 0;
    Complaints complaints;
};
