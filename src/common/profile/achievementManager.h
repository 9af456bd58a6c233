// Counts what the player does.
#pragma once

#include "base/boxes.h"

class Game;

/// `type` tells what becomes of the value: "total" adds it, "max" keeps the higher, "bool" stores it. "table"
/// does that to fields of an entry further in: `index` leads there, `valueName`, `valueType` and the list
/// `value` go together.
struct StatRecord {
    std::string category;
    std::string type;
    Value value;
    std::vector<Key> index{};
    std::vector<std::string> valueName{}, valueType{};
};

class AchievementManager {
public:
    explicit AchievementManager(Game& game);

    /// In memory; `saveStats` takes it to the device.
    void recordStats(const StatRecord& record);
    void saveStats();

private:
    void addUpArea(const Key& world, const Key& area);

    SavedBox& stats;
};
