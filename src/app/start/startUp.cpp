#include "start/startUp.h"

#include "start/scenes.h"

#include "profile/profileManager.h"
#include "store/storeManager.h"

StartUp::StartUp(Game& game, const LaunchArguments& launch) : timers(game.tnt) {
    DevicePort& device = *game.ports.device;
    device.hideStatusBar();
    if (device.facts.platform == "Android") device.setImmersive();
    addScenes(game);
    game.seed(launch.seed.value_or(std::floor(game.calendar.time)));

    ProfileManager& profile = *game.profileManager;
    profile.loadLanguage();
    game.kv_storeManager->checkInternet();
    if (device.facts.platform == "Android") game.kv_storeManager->loadProducts();
    profile.setLastPlayedTime();
    if (!launch.notificationType && profile.getNotificationBools().weekly) profile.addWeeklyNotificationIndex();

    timers.newTimer(100, [&game, launch] {
        game.physics.start();
        if (launch.play) game.pages.open(scenes::gameScene, *launch.play);
        else if (launch.scene) launch.scene(game.pages);
        else if (game.profileManager->getFirstPlay()) game.pages.open(scenes::gameScene);
        else game.pages.open(scenes::mainMenu);
    });
}
