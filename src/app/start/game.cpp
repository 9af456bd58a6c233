/*
 * Completes the engine by making the game's services, and closes the pages before those services
 * go. Most of them are handed the game while it is still being built, so a constructor here can
 * count only on the services made above it.
 */
#include "core/game.h"

#include "ads/adsNetwork.h"
#include "hud/hudState.h"
#include "profile/achievementManager.h"
#include "profile/museumManager.h"
#include "profile/profileManager.h"
#include "services/analyticsService.h"
#include "services/gameNetworkService.h"
#include "services/notificationsManager.h"
#include "sound/audioManager.h"
#include "sprites/spriteLoader.h"
#include "start/hudStates.h"
#include "store/storeManager.h"
#include "wipe/transitionManager.h"

// Each room makes its service here, in this order.
Game::Game(const EngineSetup& setup) : Engine(setup) {
    spriteLoader = std::make_unique<SpriteLoader>(*this);
    audioManager = std::make_unique<AudioManager>(*this);
    kv_gameNetworkService = std::make_unique<GameNetworkService>(*this);
    kv_analytics = std::make_unique<AnalyticsService>(*this);
    profileManager = std::make_unique<ProfileManager>(*this);
    museumManager = std::make_unique<MuseumManager>(*this);
    achievementManager = std::make_unique<AchievementManager>(*this);
    transitionManager = std::make_unique<TransitionManager>(*this);
    kv_storeManager = std::make_unique<StoreManager>(*this);
    notificationsManager = std::make_unique<NotificationsManager>(*this);
    hudStates = std::make_unique<HudStates>();
    addHudStates(*hudStates);
    // Stands last, when all the services above exist.
    profileManager->applyAudioOptions();
}

// This body runs before the members are destroyed, so pages close while the services are still
// there.
Game::~Game() { pages.closeAll(); }
