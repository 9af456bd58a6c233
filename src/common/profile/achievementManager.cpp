#include "profile/achievementManager.h"

#include "core/game.h"
#include "core/loaderService.h"
#include "ports/gameServicePort.h"
#include "profile/achievementTable.h"

#include <algorithm>

namespace {

// clang-format off
constexpr const char* counters[] = {
    "levelsPlayed_total", "coinAttackPlayed_total", "diggerFall_total", "stars_total", "perfect_total",
    "collapseEscaped_total", "bounces_total", "slides_total", "deaths_total", "death_boulderCrush_total",
    "death_collapseCrush_total", "death_moleCrush_total", "death_moleAttack_total", "death_batAttack_total",
    "death_frogCrush_total", "death_frogAttack_total", "death_gearCrush_total", "death_lavaBurn_total",
    "dirtTiles_total", "vineTiles_total", "goldTiles_total", "plankTiles_total", "dynamiteTiles_total",
    "boulderPushed_total", "boulderDist_total", "chestsDestroyed_total", "gold_total", "gold_max",
    "chestsCollected_total", "junk_total", "silverBar_total", "goldBar_total", "silverStack_total",
    "goldStack_total", "emerald_total", "ruby_total", "diamond_total", "junk_jackpot_total",
    "silverBar_jackpot_total", "goldBar_jackpot_total", "silverStack_jackpot_total",
    "goldStack_jackpot_total", "emerald_jackpot_total", "ruby_jackpot_total", "diamond_jackpot_total",
    "gems_jackpot_total", "artifacts_total", "outfits_purchased_total", "maps_purchased_total",
    "moleCrushed_total", "moleCrushed_max", "moleBurned_total", "moleBurned_max", "moleDrops_max",
    "batCrushed_total", "batCrushed_max", "frogCrushed_total", "frogCrushed_max", "frogBurned_total",
    "frogBurned_max", "frogDistance_total", "frogDistance_max", "frogEatMole_total", "frogEatBat_total",
    "frogEatChest_total", "frogEatArtifact_total"
};

constexpr const char* flags[] = {
    "outfits_ninja_purchased", "outfits_pajama_purchased", "outfits_viking_purchased",
    "outfits_astronaut_purchased", "outfits_tuxedo_purchased", "maps_area2_purchased",
    "maps_area3_purchased", "maps_area4_purchased", "likedUs"
};

// clang-format on

struct AreaStats {
    int totalCompleted = 0, totalPerfect = 0, total3Stars = 0, totalStars = 0;
    double totalHighScore = 0;
    static void fields(auto& self, auto&& each) {
        each("totalCompleted", self.totalCompleted), each("totalPerfect", self.totalPerfect);
        each("total3Stars", self.total3Stars), each("totalStars", self.totalStars);
        each("totalHighScore", self.totalHighScore);
    }
};

/// Calls with every entry, whether they stand in a list or a record.
void forEach(const Value& table, const auto& call) {
    for (const Value& entry : table.list()) call(entry);
    for (const Value::Field& entry : table.record()) call(entry.second);
}

void change(Value& field, const std::string& type, const Value& value) {
    if (!field || type == "bool") field = value;
    else if (type == "total") field = field.as<double>() + value.as<double>();
    else if (type == "max") field = std::max(field.as<double>(), value.as<double>());
}

bool isMet(const Requirement& requirement, const SavedBox& stats) {
    const auto category = stats.get<Value>(requirement.category);
    const Value* statistic = &category;
    for (const std::string_view key : requirement.path) {
        if (!key.empty()) statistic = &(*statistic)[key];
    }
    return requirement.atLeast ? statistic->as<double>() >= *requirement.atLeast : *statistic == true;
}

} // namespace

AchievementManager::AchievementManager(Game& game)
    : game(game), stats(game.boxes.box("stats")), achievements(game.boxes.box("achievements")) {
    for (const char* key : counters) stats.setIfAbsent(key, 0);
    for (const char* key : flags) stats.setIfAbsent(key, false);
    for (const char* key : {"levelStats", "artifacts", "artifactPacks"}) stats.setIfAbsent(key, Value::Record());
    stats.setIfAbsent("areaStats", Value::List{Value::List(areaCount, Value::Record())});

    achievements.autoSave();
    for (const AchievementRow& row : achievementTable) achievements.setIfAbsent(row.codeName, false);
}

void AchievementManager::recordStats(const StatRecord& record) {
    if (record.value && !record.category.empty()) {
        if (record.type == "total") stats.add(record.category, record.value.as<double>());
        else if (record.type == "max") stats.setIfHigher(record.category, record.value.as<double>());
        else if (record.type == "bool") stats.set(record.category, record.value);
        else if (record.type == "table") changeEntry(record);
    }
    checkForAchievements(record);
}

void AchievementManager::changeEntry(const StatRecord& record) {
    auto table = stats.get<Value>(record.category);
    Value* entry = &table;
    for (const Key& key : record.index) entry = &entry->make(key);
    for (int i = 0; i < int(record.valueName.size()); ++i) {
        change(entry->make(record.valueName[i]), record.valueType[i], record.value[i + 1]);
    }
    stats.set(record.category, table);
    if (record.category == "levelStats") addUpArea(record.index[0], record.index[1]);
}

void AchievementManager::addUpArea(const Key& world, const Key& area) {
    AreaStats sum;
    forEach(stats.get<Value>("levelStats")[world][area], [&](const Value& level) {
        sum.totalCompleted += level["completed"] == true;
        sum.totalPerfect += level["perfect"] == true;
        sum.total3Stars += level["stars"] == 3;
        sum.totalStars += level["stars"].as<int>();
        sum.totalHighScore += level["highScore"].as<double>();
    });
    auto areas = stats.get<Value>("areaStats");
    areas.make(world).make(area) = valueOf(sum);
    stats.set("areaStats", areas);

    int perfect = 0;
    forEach(areas, [&](const Value& inWorld) {
        forEach(inWorld, [&](const Value& one) { perfect += one["totalPerfect"].as<int>(); });
    });
    stats.set("perfect_total", perfect);
}

void AchievementManager::saveStats() { stats.save(); }

// Achievements

void AchievementManager::checkForAchievements(const StatRecord& record) {
    // Every dig sends a record, and such a record can only meet a requirement on its own category. A level's record
    // changes other categories too, and the first record of a run may find statistics that were never tested.
    const bool changesOneValue = record.value && record.type != "table";
    if (!hasTestedAll || !changesOneValue) return checkAchievementCompletion();
    for (const AchievementRow& row : achievementTable) {
        if (row.requirement.category == record.category) earnIfMet(row);
    }
}

void AchievementManager::checkAchievementCompletion() {
    hasTestedAll = true;
    for (const AchievementRow& row : achievementTable) earnIfMet(row);
}

void AchievementManager::earnIfMet(const AchievementRow& row) {
    if (achievements.get<bool>(row.codeName) || !isMet(row.requirement, stats)) return;
    achievements.set(row.codeName, true);
    game.bus.send(AchievementEarned{row.codeName});
}

std::vector<std::string_view> AchievementManager::getEarnedCodeNames() const {
    std::vector<std::string_view> earned;
    for (const AchievementRow& row : achievementTable) {
        if (achievements.get<bool>(row.codeName)) earned.push_back(row.codeName);
    }
    return earned;
}

void AchievementManager::setupAchievements() { game.bus.send(AchievementListWanted{}); }

void AchievementManager::takeOverAchievements(std::span<const Achievement> list) {
    for (const Achievement& entry : list) {
        const bool isOurs = std::ranges::count(achievementTable, entry.id, &AchievementRow::codeName) > 0;
        if (isOurs) achievements.set(entry.id, entry.isCompleted);
    }
    checkAchievementCompletion();
}
