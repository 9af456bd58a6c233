// ProfileManager: pays for a won level, and keeps what the win changed until the map has shown it.
#include "profile/profileManager.h"

#include "profile/earnedExperience.h"

#include <algorithm>

namespace {

/// Marks in `found` everything that was found in an earlier run.
void addFound(std::vector<bool>& found, const std::vector<bool>& before) {
    for (std::size_t i = 0; i < std::min(found.size(), before.size()); ++i) found[i] = found[i] || before[i];
}

} // namespace

void ProfileManager::passLevel(LevelResult result, Mode gameMode) {
    saveTogether([&] { recordWin(std::move(result), gameMode); });
}

void ProfileManager::recordWin(LevelResult result, Mode gameMode) {
    const CurrentPosition place = getCurrentPosition();
    cashInGold(result.gold);
    if (result.diamonds > 0) criticalSave.add("diamonds", result.diamonds);
    if (place.area == 1 && place.level == "2") setScreenTutorials("firstTimeLevel2", true);

    Updates updates{.levelJustPassed = place.level, .area = place.area, .levelToGrab = progressKey(place)};
    const auto pending = checkForUpdates();
    if (pending && pending->levelToGrab != updates.levelToGrab) {
        setProgress(pending->place(), pending->newProgress); // The map was not opened after that win.
    } else if (pending) {
        const LevelProgress& best = pending->newProgress;
        result.stars = std::max(result.stars, best.stars);
        result.isPerfect = result.isPerfect || best.isPerfect;
        result.gold = std::max(result.gold, best.highScore);
        addFound(result.keysFound, best.keysFound);
        addFound(result.coinsFound, best.coinsFound);
        addFound(result.diamondsFound, best.diamondsFound);
    }

    LevelProgress old =
        progress.box.get<std::optional<LevelProgress>>(progressKey(place)).value_or(LevelProgress{.unlocked = true});
    LevelProgress& next = updates.newProgress = old;
    next.unlocked = true;
    updates.clearLevel = !old.passed;
    next.passed = true;
    updates.awardStars = result.stars > old.stars;
    next.stars = std::max(result.stars, old.stars);
    updates.awardCrown = result.isPerfect && !old.isPerfect;
    next.isPerfect = result.isPerfect || old.isPerfect;
    next.highScore = std::max(result.gold, old.highScore);

    // Keys, coins and diamonds are stored at once, so that they stay found even if the map is never opened.
    const bool hasKeys = gameMode == Mode::artifact, hasCoins = gameMode == Mode::coin || gameMode == Mode::dig;
    if (hasKeys) old.keysFound = next.keysFound = result.keysFound;
    if (hasCoins) {
        old.coinsFound = next.coinsFound = result.coinsFound;
        old.diamondsFound = next.diamondsFound = result.diamondsFound;
    }
    const bool counts = (hasKeys || gameMode == Mode::coin) && !old.isPerfect;
    if (counts) old.sessionsToBeat = next.sessionsToBeat = old.sessionsToBeat.value_or(0) + 1;
    if (hasKeys || hasCoins) setProgress(place, old);
    next.sessionToBeat = counts ? std::optional(old.sessionToBeat.value_or(1)) : std::nullopt;

    const GameUnlocks unlocks{.type = hasKeys ? "artifact" : "scroll", .area = place.area, .level = place.level};
    if (hasKeys ? updates.awardCrown : gameMode == Mode::scroll && updates.clearLevel) setUnlocks(unlocks);

    profile.set("updates", updates);
    if (!pending || pending->levelToGrab != updates.levelToGrab) hideExperience(game, 0);
    loadExperience();
    profile.save();
}

std::optional<Updates> ProfileManager::checkForUpdates() const {
    const Value stored = profile.stored("updates");
    // Without its new progress, the record would replace the level's progress with an empty one.
    if (!stored["newProgress"].get<Value::Record>()) return {};
    return stored.as<Updates>();
}

void ProfileManager::clearUpdates() {
    profile.remove("updates");
    profile.save();
}

void ProfileManager::setUnlocks(const GameUnlocks& unlocks) {
    if (unlocks.type == "scroll" && (unlocks.area >= 4 || getAreaUnlocks(unlocks.area + 1))) return;
    saveTogether([&] {
        // A scroll that is replaced before it was shown still opens its area.
        const std::optional<GameUnlocks> waiting = getUnlocks();
        const bool isSameScroll = waiting && unlocks.type == "scroll" && unlocks.area == waiting->area;
        if (waiting && waiting->type == "scroll" && !isSameScroll) setAreaUnlocks(waiting->area + 1, true);
        profile.set("gameUnlocks", unlocks);
        profile.save();
    });
}

std::optional<GameUnlocks> ProfileManager::getUnlocks() const {
    return profile.get<std::optional<GameUnlocks>>("gameUnlocks");
}

void ProfileManager::clearUnlocks() {
    profile.remove("gameUnlocks");
    profile.save();
}
