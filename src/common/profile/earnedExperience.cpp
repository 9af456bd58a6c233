/*
 * Works out experience afresh from the player's records, and keeps the part not yet shown as a
 * number of its own in the box "profile". `earnedExperience` adds up the rank lesson, the
 * artifacts found and what `worthOf` gives for the levels of each opened area. `hideExperience`
 * and `showExperience` change only the hidden part, not the experience itself.
 */
#include "profile/earnedExperience.h"

#include "core/game.h"
#include "profile/artifactData.h"
#include "profile/levelGraph.h"
#include "profile/playerRankManager.h"
#include "profile/profileManager.h"
#include "profile/totals.h"

#include <algorithm>

namespace {

constexpr int mostStars = 3; // A coin or artifact level's fourth star is its crown.

constexpr KeyRow hiddenKeys[] = {{.key = "hiddenExperience", .initial = absent<int>, .least = 0}};

KeyedBox<hiddenKeys> hiddenBox(Game& game) { return KeyedBox<hiddenKeys>(game.boxes.box("profile")); }

int xpFor(XpSource source) { return PlayerRankManager::getXpValues(source); }

/// What the map gives for a level: its stars and its crown, and the ways and levels that its first win opens.
int worthOf(const LevelEntry& level, const LevelProgress& record) {
    // A record with 4 stars counts as 3 here, so that the crown is paid once, through `isPerfect`
    // below.
    int worth = std::clamp(record.stars, 0, mostStars) * xpFor(XpSource::star);
    if (record.isPerfect) worth += xpFor(XpSource::crown);
    // Stars and a crown count even without a pass, but only a passed level opens anything.
    if (!record.passed) return worth;
    const auto addWorth = [&](const MapNode& node) {
        // Two path nodes and one level, for instance, add the value of a path twice and that of an
        // unlocked stage once.
        worth += xpFor(node.level ? XpSource::stageUnlock : XpSource::path);
    };
    forEachSubsequentChild(level.room, {.limitFunctionPerChild = [](const MapNode& node) { return !node.level; },
                                        .functionForEachChild = addWorth});
    return worth;
}

} // namespace

int earnedExperience(Game& game, const ProfileManager& profile) {
    const std::optional<Updates> waiting = profile.checkForUpdates();
    const SavedBox& progress = game.boxes.box("progress");
    const auto recordOf = [&](const CurrentPosition& place) {
        const std::string key = ProfileManager::progressKey(place);
        // A win that waits for the map stands in for the stored record of its level. Both keys
        // must come from `progressKey`, or the waiting win would not be matched.
        return waiting && waiting->levelToGrab == key ? waiting->newProgress : progress.get<LevelProgress>(key);
    };

    int earned = recordOf({.level = "2"}).passed ? rankLessonXp : 0;
    for (const artifactData::Entry& artifact : artifactData::getArtifactList()) {
        if (artifactData::isFound(profile, artifact)) earned += xpFor(XpSource::artifact);
    }
    for (int area = 1; area <= areaCount; ++area) {
        // Skipping here also avoids building the graph of an area that is still closed.
        if (!recordOf({.area = area, .level = "1"}).passed) continue; // It opens all others of its area.
        const LevelGraph graph(game.files, area);
        for (const LevelEntry& level : graph.levels) {
            earned += worthOf(level, recordOf({.area = area, .level = level.name}));
        }
    }
    return earned;
}

int hiddenExperience(Game& game) { return hiddenBox(game).get<int>("hiddenExperience"); }

// Replaces the hidden amount. A caller that wants to add to it must pass the old amount plus the
// new, as `loadExperience` does.
void hideExperience(Game& game, int ammount) { hiddenBox(game).set("hiddenExperience", ammount); }

void showExperience(Game& game, int ammount) {
    const int hidden = hiddenExperience(game);
    if (hidden == 0) return;
    // The amount is lowered before the event goes out, so a listener that asks for the hidden part
    // gets the new one. With 350 hidden and 100 shown, 250 stay hidden.
    hideExperience(game, hidden - ammount);
    game.bus.send(XpValueChanged{.value = game.profileManager->getPlayerExperience()});
}
