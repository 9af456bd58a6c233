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

} // namespace

StartUp::StartUp(Game& game, const LaunchArguments& launch) : timers(game.tnt) {
    DevicePort& device = *game.ports.device;
    device.hideStatusBar();
    if (device.facts.platform == "Android") device.setImmersive();
    addScenes(game);
    game.seed(launch.seed.value_or(std::floor(game.calendar.time)));

    if (AdsNetwork::isSupported(game)) startAds(game);
    AdRecords::layDownDefaults(game);
    SocialRecords::layDownDefaults(game);
    game.kv_gameNetworkService->initialize();
    game.kv_analytics->initFlurry();
    game.profileManager->loadLanguage();
    game.kv_storeManager->checkInternet();
    game.profileManager->setLastPlayedTime();

    NotificationsManager& notifications = *game.notificationsManager;
    game.kv_analytics->museumEnteredViaNotification = launch.notificationType == "museum";
    notifications.handleLaunch(launch.notificationType);
    notifications.checkNotificationsLost();
    if (device.facts.platform == "Android") game.kv_storeManager->loadProducts();
    notifications.signForPushNotification();

    timers.newTimer(100, [&game, launch] {
        game.physics.start();
        game.kv_analytics->checkIfIsRewardedVideoMilestone();
        game.kv_analytics->addNumberOfSessions();
        if (launch.play) game.pages.open(scenes::gameScene, *launch.play);
        else if (launch.scene) launch.scene(game.pages);
        else game.pages.open(scenes::splash_braskoLogo);
    });
}
