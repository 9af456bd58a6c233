// The map shows what the last win has changed, and only then stores it. A game that ends in between shows it again.
#include "map/treasureMap.h"

#include "profile/earnedExperience.h"
#include "profile/profileManager.h"

namespace {

constexpr double scrollToPassedTime = 400; // ms
constexpr double lookBack = 150;           // units; the way to the next level stays in sight

} // namespace

void TreasureMap::enterProgressUpdate() {
    const Updates updates = game.profileManager->checkForUpdates().value();
    LevelEntry* passed = graph.find(updates.levelJustPassed);
    if (!passed) return storeProgress(updates);
    if (passed->name == params.level) return showClear(*passed, updates);
    scrollView.scrollTo(positionOf(*passed), scrollToPassedTime, [=, this] { showClear(*passed, updates); });
}

void TreasureMap::showClear(LevelEntry& passed, const Updates& updates) {
    if (!updates.clearLevel) {
        ways->showRecord(passed, updates.newProgress);
        return storeProgress(updates);
    }
    const PassTimes times = ways->passLevel(passed, updates.newProgress);
    const LevelEntry* next = levelAfter(passed);
    if (!next) { // The ways go on opening by themselves. A popup may open meanwhile, so no "+XP" shall fly.
        showExperience(game, hiddenExperience(game));
        return storeProgress(updates);
    }
    const double position = positionBehind(passed, positionOf(*next) + lookBack);
    timers.newTimer(times.clearDelay,
                    [=, this] { scrollView.scrollTo(position, times.endTime, [=, this] { storeProgress(updates); }); });
}

const LevelEntry* TreasureMap::nextNumber(const LevelEntry& level) {
    return graph.find(encode(std::stod(level.name) + 1));
}

// After "7" comes "8", and after "7a" comes "7b" or, if there is none, "7a" once more.
const LevelEntry* TreasureMap::levelAfter(const LevelEntry& passed) {
    std::string name = passed.name;
    if (std::isdigit(name.back())) return nextNumber(passed);
    name.back() = std::min(char(name.back() + 1), 'e');
    const LevelEntry* next = graph.find(name);
    return next ? next : &passed;
}

void TreasureMap::storeProgress(const Updates& updates) {
    ProfileManager& profile = *game.profileManager;
    profile.saveTogether([&] {
        profile.setProgress(updates.place(), updates.newProgress);
        profile.clearUpdates();
    });
    params.onProgressStored();
}
