// Tells the platform's game service which achievements the player has earned.
#pragma once

#include "base/events.h"

class Game;

class GameNetworkService {
public:
    explicit GameNetworkService(Game& game);

    /// Starts the game service, which signs the player in later or never.
    void initialize();
    /// Does nothing while the player is signed out. `name` is the achievement's id at the service.
    void earnAchievement(const std::string& name, bool showBanner = true);
    /// When the list arrives, the achievement manager takes it over. Does nothing while the player is signed out.
    void loadAchievements();
    /// Shows the service's own screen, or an alert while the player is signed out.
    void showAchievements();

    bool loggedIntoGC = false;

private:
    void onSignIn();
    void report(std::string_view codeName, bool showBanner);

    Game& game;
    Listeners listeners;
};
