#include "start/saveWatch.h"

#include "core/scenes.h"
#include "play/overlays.h"
#include "profile/profileManager.h"

namespace {

/// A notice would cost him a life in the midst of play, and while a death can be taken back.
bool hasTimeToRead(const Pages& pages) {
    const std::string_view overlay = pages.currentOverlay();
    return pages.currentScene() != scenes::gameScene.name || (!overlay.empty() && overlay != overlays::death.name);
}

} // namespace

SaveWatch::SaveWatch(Game& game) : game(game), timers(game.timeline), listeners(game.bus) {
    game.boxes.onRefusal = [this] {
        if (!nextTry.isPending()) nextTry = timers.newTimer(0, [this] { tryAgain(); });
    };
    listeners.listen<System>([this](const System&) { // The game may be about to end.
        if (nextTry.isPending()) tryAgain();
    });
}

SaveWatch::~SaveWatch() { game.boxes.onRefusal = {}; }

void SaveWatch::tryAgain() {
    constexpr double pause = 5000; // ms
    const bool areAllSaved = game.boxes.saveRefused();
    nextTry.cancel();
    if (areAllSaved) {
        isTold = false;
        return;
    }
    nextTry = timers.newTimer(pause, [this] { tryAgain(); });
    if (hasTimeToRead(game.pages)) tellPlayer(game.boxes.hasLocked() ? "noFolderWhy" : "notSavedWhy");
}

void SaveWatch::tellPlayer(const char* why) {
    if (std::exchange(isTold, true)) return;
    const ProfileManager& profile = *game.profileManager;
    game.alerts.alert({.title = profile.getText({"alerts", "notSaved"}),
                       .message = profile.getText({"alerts", why}),
                       .buttons = {profile.getText({"alerts", "ok"})}});
}
