/*
 * Passes earned achievements on to the platform's game service. An `AchievementEarned` event goes
 * through `report`, which picks the id that the service knows, to `earnAchievement`, which drops
 * it while nobody is signed in. The callback given in `initialize` keeps `loggedIntoGC` up to
 * date, and each sign-in reports all earned achievements, which makes up for those dropped before.
 */
#include "services/gameNetworkService.h"

#include "core/game.h"
#include "core/settings.h"
#include "ports/gameServicePort.h"
#include "profile/achievementManager.h"
#include "profile/profileManager.h"

GameNetworkService::GameNetworkService(Game& game) : game(game), listeners(game.bus) {
    listeners.listen<AchievementEarned>([this](const AchievementEarned& earned) { report(earned.codeName, true); });
    listeners.listen<AchievementListWanted>([this](const AchievementListWanted&) { loadAchievements(); });
}

void GameNetworkService::initialize() {
    game.ports.gameService->init([this](bool isSignedIn) {
        // The flag must be set before `onSignIn` runs, since `earnAchievement` sends nothing while
        // it is false.
        loggedIntoGC = isSignedIn;
        if (isSignedIn) onSignIn();
    });
}

/// The service has not heard of what was earned while the player was signed out, so everything is reported again.
void GameNetworkService::onSignIn() {
    // Without `false`, each sign-in would ask for a banner for every old achievement.
    for (const std::string_view codeName : game.achievementManager->getEarnedCodeNames()) report(codeName, false);
}

void GameNetworkService::report(std::string_view codeName, bool showBanner) {
    const bool hasOwnIds = game.ports.device->facts.targetStore == "google";
    const std::string id = hasOwnIds ? getGoogleCodeName(game, codeName) : std::string(codeName);
    // An achievement with an empty id is left out.
    if (!id.empty()) earnAchievement(id, showBanner);
}

void GameNetworkService::earnAchievement(const std::string& name, bool showBanner) {
    if (loggedIntoGC) game.ports.gameService->unlock(name, showBanner);
}

void GameNetworkService::loadAchievements() {
    if (!loggedIntoGC) return;
    game.ports.gameService->loadAchievements(
        [this](const std::vector<Achievement>& list) { game.achievementManager->takeOverAchievements(list); });
}

void GameNetworkService::showAchievements() {
    if (loggedIntoGC) return game.ports.gameService->show();
    const ProfileManager& profile = *game.profileManager;
    game.alerts.alert({.title = profile.getText({"alerts", "signedOut"}),
                       .message = "",
                       .buttons = {profile.getText({"alerts", "ok"})}});
}
