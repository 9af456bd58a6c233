// One running game: the engine it stands on, and the services that every room may ask. It only names them; a
// file includes those it calls. Many games can run side by side.
#pragma once

#include "engine/engine.h"

class AchievementManager;
class AdsNetwork;
class AnalyticsService;
class AudioManager;
class GameNetworkService;
class HudStates;
class MuseumManager;
class NotificationsManager;
class ProfileManager;
class SpriteLoader;
class StoreManager;
class TransitionManager;

class Game : public Engine {
public:
    explicit Game(const EngineSetup& setup);
    ~Game();

    // In the order they come into being; each may lean on those before it.
    std::unique_ptr<SpriteLoader> spriteLoader;
    std::unique_ptr<AudioManager> audioManager;
    std::unique_ptr<GameNetworkService> kv_gameNetworkService;
    std::unique_ptr<AnalyticsService> kv_analytics;
    std::unique_ptr<ProfileManager> profileManager;
    std::unique_ptr<MuseumManager> museumManager;
    std::unique_ptr<AchievementManager> achievementManager;
    std::unique_ptr<TransitionManager> transitionManager;
    std::unique_ptr<StoreManager> kv_storeManager;
    std::unique_ptr<NotificationsManager> notificationsManager;
    std::unique_ptr<HudStates> hudStates;
    std::unique_ptr<AdsNetwork> adsNetwork; ///< The start-up makes it, and only on a phone.
};
