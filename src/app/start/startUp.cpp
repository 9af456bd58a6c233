#include "start/startUp.h"

#include "start/scenes.h"

#include "ads/adsNetwork.h"
#include "ads/qvAds.h"
#include "profile/profileManager.h"
#include "services/analyticsService.h"
#include "services/dormant/adRecords.h"
#include "services/dormant/socialRecords.h"
#include "services/gameNetworkService.h"
#include "services/notificationsManager.h"
#include "sound/audioManager.h"
#include "store/storeManager.h"
#include "wipe/transitionManager.h"

namespace {

void startAds(Game& game) {
    game.adsNetwork = std::make_unique<AdsNetwork>(game);
    QVAds& ads = *game.adsNetwork->qvAds;
    game.transitionManager->ads = AdRequests{
        .showInterstitial = [&ads](std::string_view screenTag) { ads.showInterstitial(std::string(screenTag)); },
        .showIncentivizedOffer =
            [&ads](RewardCallback answer) {
                ads.showIncentivizedOffer(std::move(answer), kQVAdsIncentivizedInterstitialType);
            }};
}

bool isAndroid(const Game& game) { return game.ports.device->facts.platform == "Android"; }

/// The services reach out to their ports here, in an order in which each may rely on those before it.
void startServices(Game& game) {
    game.kv_gameNetworkService->initialize();
    AdRecords::layDownDefaults(game);
    SocialRecords::layDownDefaults(game);
    if (AdsNetwork::isSupported(game)) startAds(game);
    game.kv_storeManager->initialize();
    game.kv_analytics->initFlurry();
    game.profileManager->loadLanguage();
    game.kv_storeManager->checkInternet();
    game.profileManager->setLastPlayedTime();
}

/// A session is counted with the first scene, which is the logo unless a script names another.
void openFirstScene(Game& game, const LaunchArguments& launch) {
    game.physics.start();
    game.kv_analytics->checkIfIsRewardedVideoMilestone();
    game.kv_analytics->addNumberOfSessions();
    if (launch.play) game.pages.open(scenes::gameScene, *launch.play);
    else if (launch.scene) launch.scene(game.pages);
    else game.pages.open(scenes::splash_braskoLogo);
}

} // namespace

StartUp::StartUp(Game& game, const LaunchArguments& launch) : timers(game.tnt), saveWatch(game) {
    constexpr double firstSceneDelay = 100; // ms

    game.ports.device->hideStatusBar();
    if (game.ports.device->facts.platform == "iPhone OS") game.audioManager->audioExtension = ".m4a";
    if (isAndroid(game)) game.ports.device->setImmersive();
    game.seed(launch.seed.value_or(std::floor(game.calendar.time)));
    addScenes(game);
    startServices(game);
    if (!launch.hasFolder) saveWatch.tellPlayer("noFolderWhy");
    // Whether the device takes them shows before there is anything to lose. The last two are first used later, when a
    // full disk could no longer open them.
    for (const char* box : {"criticalSave", "profile", "progress", "museum", "scheduler", "specialOffer"})
        game.boxes.box(box).save();
    timers.newTimer(firstSceneDelay, [&game, launch] { openFirstScene(game, launch); });

    NotificationsManager& notifications = *game.notificationsManager;
    game.kv_analytics->museumEnteredViaNotification = launch.notificationType == "museum";
    notifications.handleLaunch(launch.notificationType);
    notifications.checkNotificationsLost();
    if (isAndroid(game)) game.kv_storeManager->loadProducts();
    notifications.signForPushNotification();
}
