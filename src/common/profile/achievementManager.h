// Counts what the player does, and awards the achievements that these statistics merit.
#pragma once

#include "profile/statistics.h"

#include <span>

class Game;
struct Achievement;
struct AchievementRow;

/// `type` says how `value` is applied: "total" adds it, "max" keeps the higher one, "bool" stores it. "table" changes
/// fields of a nested entry: `index` is the path to the entry, and `valueName`, `valueType` and the list `value` hold
/// one item for each field.
struct StatRecord {
    Statistic category;
    StatType type;
    Value value;
    std::vector<Key> index{};
    std::vector<EntryField> valueName{};
    std::vector<StatType> valueType{};
};

struct AchievementEarned {
    std::string_view codeName;
    static constexpr std::string_view name = "achievementEarned";
    static void fields(auto& self, auto&& each) { each("codeName", self.codeName); }
};

/// Asks the game service for the player's achievements. Its list goes to `takeOverAchievements`.
struct AchievementListWanted {};

class AchievementManager {
public:
    explicit AchievementManager(Game& game);

    /// Changes the statistics in memory and tests the achievements. `saveStats` saves the statistics.
    void recordStats(const StatRecord& record);
    void saveStats();

    /// Tests every achievement that is not earned yet. An earned one is saved at once.
    void checkAchievementCompletion();
    std::vector<std::string_view> getEarnedCodeNames() const;
    /// Takes over the flags that the game service holds, once its list has arrived.
    void setupAchievements();
    void takeOverAchievements(std::span<const Achievement> list);

private:
    void changeEntry(const StatRecord& record);
    void addUpArea(const Key& world, const Key& area);
    void checkForAchievements(const StatRecord& record);
    void earnIfMet(const AchievementRow& row);

    Game& game;
    KeyedBox<savedKeys::statistics> stats;
    SavedBox& achievements; ///< whether each is earned, by its code name
    bool hasTestedAll = false;
};
