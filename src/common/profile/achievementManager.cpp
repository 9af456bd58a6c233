/*
 * Keeps the player's statistics and flags the achievements that they merit. recordStats applies a
 * record to the box of statistics and then tests the achievements. A record of levelStats also
 * renews the sums in areaStats and perfect_total before that test. earnIfMet flags a newly met
 * achievement and announces it on the bus. The achievements save themselves, while changed
 * statistics wait for saveStats.
 */
#include "profile/achievementManager.h"

#include "core/game.h"
#include "ports/gameServicePort.h"
#include "profile/achievementTable.h"

#include <algorithm>

namespace {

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

void change(Value& field, StatType type, const Value& value) {
    // The first value of a field is stored as it is, whatever the type.
    if (!field || type == "bool") field = value;
    else if (type == "total") field = field.as<double>() + value.as<double>();
    else if (type == "max") field = std::max(field.as<double>(), value.as<double>());
}

bool isMet(const Requirement& requirement, const KeyedBox<savedKeys::statistics>& stats) {
    const Value category = stats.stored(requirement.category);
    const Value* statistic = &category;
    // areaPerfect("2") walks from areaStats through "1", "2" and "totalPerfect"; the fourth key is
    // empty and left out. The pointer leads into `category`, which must live until the comparison.
    for (const std::string_view key : requirement.path) {
        if (!key.empty()) statistic = &(*statistic)[key];
    }
    return requirement.atLeast ? statistic->as<double>() >= *requirement.atLeast : *statistic == true;
}

} // namespace

AchievementManager::AchievementManager(Game& game)
    : game(game), stats(game.boxes.box("stats")), achievements(game.boxes.box("achievements")) {
    stats.layDownDefaults(game.calendar);
    achievements.autoSave();
    // Flags saved earlier stay; achievements new to the box start as not earned.
    for (const AchievementRow& row : achievementTable) achievements.setIfAbsent(row.codeName, false);
}

void AchievementManager::recordStats(const StatRecord& record) {
    // A record without a value changes nothing, but has all unearned achievements tested.
    if (record.value) {
        const std::string_view key = record.category->key;
        if (record.type == "total") stats.box.add(key, record.value.as<double>());
        else if (record.type == "max") stats.box.setIfHigher(key, record.value.as<double>());
        else if (record.type == "bool") stats.box.set(key, record.value);
        else if (record.type == "table") changeEntry(record);
    }
    checkForAchievements(record);
}

void AchievementManager::changeEntry(const StatRecord& record) {
    // This is a copy: the changes count only once the whole table is set again below.
    Value table = stats.stored(record.category);
    Value* entry = &table;
    for (const Key& key : record.index) entry = &entry->make(key);
    for (int i = 0; i < int(record.valueName.size()); ++i) {
        // The items of `value` are asked for from 1, so the first name goes with value[1].
        // valueType must be as long as valueName.
        change(entry->make(record.valueName[i]->key), record.valueType[i], record.value[i + 1]);
    }
    stats.box.set(record.category->key, table);
    // The sums read levelStats back from the box, so the table must be set by now. The index has
    // to begin with world and area.
    if (record.category == Statistic("levelStats")) addUpArea(record.index[0], record.index[1]);
}

void AchievementManager::addUpArea(const Key& world, const Key& area) {
    AreaStats sum;
    // All levels are summed anew, so that one won again doesn't count twice. Two levels with 3 and
    // 2 stars give a total3Stars of 1 and a totalStars of 5.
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
    // A record of gold_total tests the three gold rows and no others.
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
    // The flag is set before the message goes out, so that a listener that records statistics
    // can't have the same achievement awarded again.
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
        // The service's flag replaces the saved one, even with false. The test below then gives
        // back what the statistics merit.
        if (isOurs) achievements.set(entry.id, entry.isCompleted);
    }
    checkAchievementCompletion();
}
