/*
 * Picks the tutorial that is due at a given moment of the map and turns its table row into a
 * script for the HUD. takeDueTutorial goes through the rows in order, isDue checks each against
 * the profile, and scriptOf builds the first match. Asking can change the profile, as the row
 * about rank grants its experience at once.
 */
#include "map/tutorialManager.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "profile/profileManager.h"

namespace {

using enum Mood;
using enum TutorialPhase;

/// A tutorial is due until the flag of its name is set in the profile.
struct TutorialRow {
    // Names both the flag in the profile and the texts of the steps.
    std::string_view name;
    TutorialPhase phase;
    std::string_view passed{}, notPassed{}; ///< levels of area 1; a tutorial that names none plays in any area
    // The first empty step ends the list. At least one is needed, since scriptOf uses the last.
    std::array<std::optional<Mood>, 2> steps;
    std::string_view levelButton{}; ///< the last step forces this level
    bool isAboutRank = false;       ///< it plays only at rank 1, gives rank 2, and points at the badge
    bool isMarkedElsewhere = false; ///< the rank-up popup or the victory sets its flag
};

// Order decides between rows of one phase: if several are due, the later ones wait for another
// call.
constexpr TutorialRow rows[] = {
    {.name = "unlockedMap", .phase = pre, .steps = {happy, happy}},
    {.name = "unlocked_1-2",
     .phase = post,
     .passed = "1",
     .notPassed = "2",
     .steps = {celebrating},
     .levelButton = "2"},
    {.name = "passed_1-2",
     .phase = post,
     .passed = "2",
     .steps = {happy, happy},
     .isAboutRank = true,
     .isMarkedElsewhere = true},
    {.name = "unlocked_1-14", .phase = post, .passed = "13", .notPassed = "14", .steps = {thinking}},
    {.name = "unlocked_1-19", .phase = post, .passed = "18", .steps = {celebrating}},
    {.name = "unlocked_1-2a",
     .phase = end,
     .passed = "2",
     .notPassed = "2a",
     .steps = {happy, thinking},
     .levelButton = "2a",
     .isMarkedElsewhere = true},
};

// "unlocked_1-14", for example, is due in area 1 once 13 is passed, but no longer when 14 is.
bool isDue(const TutorialRow& row, ProfileManager& profile, int area) {
    if (profile.getScreenTutorials(std::string(row.name))) return false;
    if (row.passed.empty()) return true;
    const auto isPassed = [&](std::string_view level) {
        // An empty name counts as not passed, so a row without `notPassed` isn't held back by it.
        return !level.empty() && profile.getProgress({.area = area, .level = std::string(level)}).passed;
    };
    if (area != 1 || !isPassed(row.passed) || isPassed(row.notPassed)) return false;
    return !row.isAboutRank || profile.getPlayerCurrentRank() < 2;
}

hudState::Tutorial scriptOf(const TutorialRow& row, GameHud& hud) {
    ProfileManager& profile = *hud.game.profileManager;
    const std::string name(row.name);
    hudState::Tutorial script{.tutorialType = name};
    for (const std::optional<Mood>& mood : row.steps) {
        if (!mood) break;
        // The size is read before the push, so the steps take the texts 1 and 2.
        script.sequence.push_back(
            {.speech = profile.getText({"screenTutorials", name, int(script.sequence.size()) + 1}),
             .type = *mood,
             .highlight = row.isAboutRank ? hud.upperHud.levelBarMasked : nullptr});
    }
    script.sequence.back().levelButton = row.levelButton;
    // These callbacks run later and hold references, so the HUD and the profile must outlive the
    // script.
    if (row.phase == pre) script.setScene = [&hud] { hud.toFront({hud.colorCard, hud.lowerHud.view}); };
    if (!row.isMarkedElsewhere) script.completeTutorial = [&profile, name] { profile.setScreenTutorials(name, true); };
    return script;
}

} // namespace

std::optional<hudState::Tutorial> takeDueTutorial(GameHud& hud, TutorialPhase phase) {
    ProfileManager& profile = *hud.game.profileManager;
    for (const TutorialRow& row : rows) {
        if (row.phase != phase || !isDue(row, profile, hud.host.area)) continue;
        // Once this has raised the rank to 2, isDue refuses the row, so the caller must show the
        // script it gets.
        if (row.isAboutRank) profile.completeXPforLevel2();
        return scriptOf(row, hud);
    }
    return {};
}
