// ProfileManager: the player's place on the map, the records of levels and artifacts, and the first run.
#include "profile/profileManager.h"

#include "core/game.h"
#include "core/loaderService.h"
#include "profile/achievementManager.h"
#include "profile/analyticsEvent.h"
#include "profile/artifactData.h"

#include <algorithm>

namespace {

/// The place of a level in the order of all levels. A lettered level comes right after its number.
double orderOf(int area, const std::string& level) {
    // Letters a to e add a tenth each and `atoi` stops at the letter, so "7b" in area 2 gives 200
    // + 7 + 0.2 = 207.2, between levels 7 and 8. Level "1" of area 1 gives 101, the initial value
    // of `FurthestLevel`. The name must not be empty, because `back()` reads its last character.
    const char last = level.back();
    const double letter = last >= 'a' && last <= 'e' ? (last - 'a' + 1) / 10.0 : 0;
    return 100 * area + std::atoi(level.c_str()) + letter;
}

KeyOf<savedKeys::progress, bool> keyOf(Video video) {
    if (video == Video::title) return "watchedVideo_title";
    return "watchedVideo_newGame";
}

} // namespace

// Place on the map

CurrentPosition ProfileManager::getCurrentPosition() const {
    // The level is read from `levelByArea`, not from the key "level", so each area keeps its own
    // last level.
    const int area = profile.get<int>("area");
    return {.world = 1, .area = area, .level = getLastLevel_byArea(area)};
}

void ProfileManager::changeWorld(int world) { profile.set("world", world); }

void ProfileManager::changeArea(int area) {
    profile.set("area", area);
    profile.set("level", getLastLevel_byArea(area));
}

void ProfileManager::changeLevel(const std::string& level) {
    const int area = getCurrentPosition().area;
    auto levels = profile.get<std::vector<std::string>>("levelByArea");
    // The list only ever grows. With 4 entries and area 6 it becomes 6 long, the new ones being
    // "1". Without this the next line could write past the end.
    levels.resize(std::max(levels.size(), std::size_t(area)), "1");
    levels[area - 1] = level;
    profile.set("level", level);
    profile.set("levelByArea", levels);

    const double value = orderOf(area, level);
    // Going back to an earlier level keeps the record: with 203 stored, choosing level 7 of area 1
    // gives 107 and ends here.
    if (value <= getFurthestLevel().value) return;
    progress.set("furthestLevel", FurthestLevel{.name = std::to_string(area) + "-" + level, .value = value});
}

std::string ProfileManager::getLastLevel_byArea(int area) const {
    const auto levels = profile.get<std::vector<std::string>>("levelByArea");
    // The range checks must stand before `isLevelName`, since areas count from 1 and a bad one
    // would index outside the list. An unknown area or a malformed name falls back to "1".
    const bool isKnown = area >= 1 && area <= std::ssize(levels) && isLevelName(levels[area - 1]);
    return isKnown ? levels[area - 1] : "1";
}

FurthestLevel ProfileManager::getFurthestLevel() const { return progress.get<FurthestLevel>("furthestLevel"); }

bool ProfileManager::getAreaUnlocks(int area) const { return profile.get<Value>("unlocks")[1][area] == true; }

void ProfileManager::setAreaUnlocks(int area, bool state) {
    auto unlocks = profile.get<Value>("unlocks");
    // The change is made in a local copy, which has to be set back into the box before the save.
    unlocks.make(1).make(area) = state;
    profile.set("unlocks", unlocks);
    profile.save();
}

// Levels

std::string ProfileManager::progressKey(const CurrentPosition& place) {
    // The world is always written as 1, whatever `place.world` holds. Records already saved are
    // found by this exact spelling.
    return "1-" + std::to_string(place.area) + "-" + place.level;
}

LevelProgress ProfileManager::getProgress(const CurrentPosition& place) {
    // The first look at a level creates its record, which is why this method isn't const. Only
    // level "1" of an area starts unlocked.
    progress.box.setIfAbsent(progressKey(place), LevelProgress{.unlocked = place.level == "1"});
    constexpr int mostStars = 4; // one for each key of an artifact level
    auto record = progress.box.get<LevelProgress>(progressKey(place));
    // The limit applies to the returned copy: a stored 6 is returned as 4, and the box keeps its
    // 6.
    record.stars = std::clamp(record.stars, 0, mostStars);
    return record;
}

void ProfileManager::setProgress(const CurrentPosition& place, const LevelProgress& record) {
    // The whole record is replaced, so a caller that changes one field should start from
    // `getProgress`.
    progress.box.set(progressKey(place), record);
    progress.save();
}

void ProfileManager::clearProgress() {
    for (int area = 1; area <= areaCount; ++area) {
        for (int level = 1; level <= levelCount; ++level) {
            const CurrentPosition place{.area = area, .level = std::to_string(level)};
            progress.box.set(progressKey(place), LevelProgress{.unlocked = area == 1 && level == 1});
        }
    }
    progress.remove("artifacts");
    profile.set("area", 1);
    profile.set("level", "1");
    profile.set("stars", 0);
    // Gold is in the box that is saved after every change, while the resets above wait for the
    // next save.
    criticalSave.set("gold", 0);
}

ProfileManager::Total ProfileManager::sumUp(std::optional<int> only, int mostPerLevel,
                                            int (*wonIn)(const LevelProgress&)) const {
    Total total;
    // Both bounds come from `only`: area 3 runs from 3 to 3, and no area runs from 1 to
    // `areaCount`. Lettered levels are not visited.
    for (int area = only.value_or(1); area <= only.value_or(areaCount); ++area) {
        for (int level = 1; level <= levelCount; ++level) {
            total.won +=
                wonIn(progress.box.get<LevelProgress>(progressKey({.area = area, .level = std::to_string(level)})));
            total.possible += mostPerLevel;
        }
    }
    return total;
}

ProfileManager::Total ProfileManager::getStarsTotal(std::optional<int> area) const {
    // The lambda captures nothing, so it converts to the plain function pointer that `sumUp`
    // takes.
    return sumUp(area, 3, [](const LevelProgress& level) { return level.stars; });
}

ProfileManager::Total ProfileManager::getCrownsTotal(std::optional<int> area) const {
    // A perfect level counts as 1 and another as 0, so the sum is the number of crowns.
    return sumUp(area, 1, [](const LevelProgress& level) { return int(level.isPerfect); });
}

ProfileManager::Total ProfileManager::getArtifactsByArea(std::optional<int> area) const {
    const auto [owned, total] = artifactData::getArtifactCountbyArea(*this, area);
    return {owned, total};
}

ProfileManager::Total ProfileManager::getArtifactsTotal() const {
    const auto [owned, total] = artifactData::getArtifactCount(*this);
    return {owned, total};
}

bool ProfileManager::getArtifactProgress(const CurrentPosition& place) const {
    return progress.get<Value>("artifacts")[1][place.area][place.level] == true;
}

void ProfileManager::collectArtifact(const CurrentPosition& place) {
    auto artifacts = progress.get<Value>("artifacts");
    artifacts.make(1).make(place.area).make(place.level) = true;
    // The mark must be in the box before the packs are set up from this manager below, or the last
    // artifact of a pack would not complete it.
    progress.set("artifacts", artifacts);

    const artifactData::Entry* entry = artifactData::findEntry(place);
    // Packs count from 1 but the list from 0. A place without an entry stops here, before the null
    // pointer is used.
    if (!entry || !artifactData::setupPacks(*this)[entry->pack - 1].isAllFound()) return;
    game.achievementManager->recordStats({.category = "artifactPacks",
                                          .type = "table",
                                          .value = Value::List{true},
                                          .index = {entry->pack},
                                          .valueName = {"completed"},
                                          .valueType = {"bool"}});
}

// The first run

bool ProfileManager::getFirstPlay() const { return profile.get<bool>("firstPlay"); }

void ProfileManager::completeFirstPlay() {
    profile.set("firstPlay", false);
    profile.save();
}

void ProfileManager::addTry_firstStage() {
    // Before the first try no date is stored and this is the current time, which is then saved.
    // Later tries read that same date and write it back unchanged, so only the count moves.
    const Date first = getLastTryTimeStamp_firstStage(); // Despite its name, this is the date of the first try.
    game.bus.send(AnalyticsEvent{.type = "firstInteraction",
                                 .subType = "firstStageRetries",
                                 .details = {{"startedSessionTimeStamp", valueOf(first)}}});
    progress.set("lastTryFirstStageTimeStamp", first);
    progress.add("numberOfTriesToPassFirstStage");
    progress.save();
}

int ProfileManager::getNumberOfTries_firstStage() const { return progress.get<int>("numberOfTriesToPassFirstStage"); }

Date ProfileManager::getLastTryTimeStamp_firstStage() const {
    // The fallback is not stored here, so until a try is added each call returns a new time.
    return progress.get<std::optional<Date>>("lastTryFirstStageTimeStamp").value_or(game.calendar.now());
}

void ProfileManager::setVideoWatchedTrue(Video video) {
    // Videos are marked only during the first run, so this has to be called before
    // `completeFirstPlay`, after which it changes nothing.
    if (!getFirstPlay()) return;
    progress.set(keyOf(video), true);
    progress.save();
}

bool ProfileManager::getVideoWatched(Video video) const { return progress.get<bool>(keyOf(video)); }
