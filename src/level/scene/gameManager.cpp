/*
 * Keeps the score of a run from the events on the bus, and rolls the loot of chests. Things in the
 * level first report themselves, which fills the totals and the numbered lists; events of the
 * owner `collected` then count what the player takes and pass it on to the display. The mode of
 * the level decides which types count at all. A restart clears what was taken but keeps most
 * totals, so the reports must come before the collecting.
 */
#include "scene/gameManager.h"

#include "controls/hudEvents.h"
#include "core/game.h"
#include "core/timeStampUtility.h"
#include "profile/profileManager.h"
#include "scene/scene.h"

#include <numeric>

namespace {

// A loot roll runs from 0 to 100, less the player's luck. Below `jackpot` it resets the luck; above `poor` it adds to
// it.
constexpr double jackpot = 14, poor = 60;
constexpr int comfort = 3; // the luck added after a poor roll

/// Whether the tally counts this type in this mode.
bool counts(Mode mode, ScoreType type) {
    using enum ScoreType;
    const auto isOneOf = [type](auto... kinds) { return ((type == kinds) || ...); };
    if (mode == Mode::artifact) return type == key;
    if (mode == Mode::coin) return isOneOf(coin, diamond);
    if (mode == Mode::dig) return isOneOf(chest, dig, coin, diamond);
    return isOneOf(gold, chest) || (mode == Mode::time && type == time);
}

// The limits rise and belong to the shorter length: 0.5 minutes is still "<30s", 0.75 is "30s-1m",
// and 12 falls through to the last name.
std::string_view lengthOf(double minutes) {
    constexpr std::pair<double, std::string_view> lengths[] = {{0.5, "<30s"}, {1, "30s-1m"}, {2, "1-2m"},  {3, "2-3m"},
                                                               {4, "3-4m"},   {5, "4-5m"},   {10, "5-10m"}};
    for (const auto& [limit, name] : lengths) {
        if (minutes <= limit) return name;
    }
    return "10+ m";
}

} // namespace

int Bucket::valueInLevel() const { return std::accumulate(list.begin(), list.end(), 0); }

GameManager::GameManager(Scene& scene) : scene(scene), listeners(scene.game.bus), startTime(scene.game.calendar.time) {
    listeners.listen<GameScore>([this](const GameScore& event) { hear(event); });
}

// Indexed by the enumerator, so the list must follow the order of `ScoreType` and have an entry
// for each; `clearScore` walks through them by number.
Bucket& GameManager::bucketOf(ScoreType type) {
    Bucket* const buckets[] = {&score.gold,    &score.chest, &score.key, &score.coin,
                               &score.diamond, &score.time,  &score.dig};
    return *buckets[std::size_t(type)];
}

void GameManager::clearScore() {
    startTime = scene.game.calendar.time;
    for (std::size_t type = 0; type < namesOf(ScoreType{}).size(); ++type) {
        Bucket& bucket = bucketOf(ScoreType(type));
        bucket.collected = 0;
        // The length stays, because chests and keys keep their numbers into the next run. Three
        // chests remain three, all untaken.
        bucket.collectedList.assign(bucket.collectedList.size(), false);
    }
    score.coin = score.diamond = {}; // They report again, since the last run may have found some.
    score.goldChunks = score.timeTotal = 0;
    EventBus& bus = scene.game.bus;
    bus.send(ChangeGoldCount_Hud{.restart = true});
    bus.send(ChangeChestCount_Hud{.restart = true});
    bus.send(ChangeKeyCount_Hud{.restart = true});
    bus.send(ChangeCoinCount_Hud{.restart = true});
    bus.send(ChangeDiamondCount_Hud{.restart = true});
}

// The order of the reports gives things their numbers: the first chest to report is number 1.
void GameManager::hear(const GameScore& event) {
    Bucket& bucket = bucketOf(event.type);
    if (!counts(scene.levelData.properties.mode, event.type)) return;
    if (event.owner == ScoreOwner::collected) return collect(event, bucket);
    bucket.total += event.ammount;
    // These are mere amounts, without numbered pieces or qualities.
    if (event.type == ScoreType::gold || event.type == ScoreType::time || event.type == ScoreType::dig) return;
    bucket.list.push_back(event.quality);
    bucket.collectedList.push_back(false);
    // Found before this run. It goes into the value found, not into the count of this run.
    if (event.collected) bucket.valueFound += event.quality;
}

void GameManager::collect(const GameScore& event, Bucket& bucket) {
    EventBus& bus = scene.game.bus;
    if (event.type == ScoreType::gold) {
        bucket.collected += event.ammount;
        score.goldChunks += event.chunks;
        // The bucket counts the amount, but the display is told points, worked out from the
        // chunks.
        return bus.send(ChangeGoldCount_Hud{.ammount = event.chunks * pointValues::perGold});
    }
    if (event.type == ScoreType::time) {
        bucket.collected += event.ammount;
        // A lap of 0 leaves the last total as it was.
        if (event.lap) score.timeTotal = event.lap;
        return;
    }
    if (event.type == ScoreType::dig) {
        bucket.collected += event.ammount;
        return bus.send(UpdateDigs{.total = bucket.collected, .dontCount = event.dontCount && event.ammount > 0});
    }
    const int number = event.numIndex;
    // Numbers start at 1, and one that no report has given is ignored.
    if (number < 1 || number > int(bucket.collectedList.size())) return;
    const bool isTaken = event.ammount == 1;
    // A repeated event changes nothing. Taking chest 2 twice counts it once, and an amount of -1
    // afterwards gives it back.
    if (bucket.collectedList[std::size_t(number - 1)] == isTaken) return;
    bucket.collectedList[std::size_t(number - 1)] = isTaken;
    bucket.collected += event.ammount;
    if (event.type == ScoreType::chest) bus.send(ChangeChestCount_Hud{.number = number, .ammount = event.ammount});
    else if (event.type == ScoreType::key) bus.send(ChangeKeyCount_Hud{.number = number, .ammount = event.ammount});
    else if (event.type == ScoreType::coin)
        bus.send(ChangeCoinCount_Hud{.number = number, .ammount = event.ammount, .quality = event.quality});
    else bus.send(ChangeDiamondCount_Hud{.number = number, .ammount = event.ammount, .quality = event.quality});
}

Score GameManager::getScore() const {
    Score result = score;
    // Filled in on the copy, as it depends on the moment of asking. 90 seconds are 1.5 minutes, so
    // "1-2m".
    result.sessionTime = lengthOf(getRealDifferenceInSeconds(scene.game.calendar.time, startTime) / 60);
    return result;
}

// Any kind but coin gives the diamonds. The collected part comes from the reports, so what is
// picked up during the run doesn't show here.
GameManager::Points GameManager::getPoints(ScoreType kind) const {
    const Bucket& bucket = kind == ScoreType::coin ? score.coin : score.diamond;
    return {.total = bucket.valueInLevel(), .collected = bucket.valueFound};
}

// One entry for each chest of the level, taken or not, in the order of their numbers. Every call
// rolls afresh and may change the player's luck, which already affects the next chest in the list.
std::vector<const Loot*> GameManager::getLootDrop() {
    std::vector<const Loot*> chestContents;
    for (const int quality : score.chest.list) chestContents.push_back(&roll(quality));
    return chestContents;
}

const Loot& GameManager::roll(int quality) {
    ProfileManager& profile = *scene.game.profileManager;
    double roll = scene.game.random.whole(0, 10000) / 100.0 - profile.getLuck();
    // Quality 1 is worse by 10 and can't get below 2, however great the luck.
    if (quality == 1) roll = std::max(roll + 10, 2.0);
    // Quality 3 is better by 5 and ends at 59 at most, so it is never poor: a roll of 80 without
    // luck becomes 75, then 59, and adds no luck.
    if (quality == 3) roll = std::min(roll - 5, poor - 1);
    if (roll > poor) profile.addLuck(comfort);
    else if (roll < jackpot) profile.resetLuck();
    const Loot* const junk = std::end(pointValues::perLoot) - 1; // It takes every roll that the others leave.
    // The first entry whose limit lies above the roll wins, so the order of the table matters. If
    // none does, the search returns its end, which is the last entry and can be read.
    return *std::find_if(pointValues::perLoot, junk, [=](const Loot& loot) { return loot.roll > roll; });
}
