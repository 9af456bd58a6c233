/*
 * Turns the name of a screen into a step that registers its page with a game and makes the launch
 * open that page.
 */
#include "screens/screens.h"

#include "core/settings.h"
#include "screens/screenHost.h"

namespace older {

namespace {

constexpr PageName<> olderScreen{"olderScreen"};

BeforeStart opening(std::function<std::unique_ptr<Page>(Game&)> make) {
    return [make](Game& game, LaunchArguments& launch) {
        // The factory is copied into the page's maker, which runs after this function has
        // returned.
        game.pages.add(olderScreen, [&game, make](const NoParams&) { return make(game); });
        launch.play.reset();
        launch.scene = [](Pages& pages) { pages.open(olderScreen); };
    };
}

} // namespace

BeforeStart startOn(std::string_view screen, const std::filesystem::path& caches) {
    // Makes a factory that needs only the game out of one that also needs pictures. The address is
    // read when the page is made, since there is no game yet when the screen is chosen.
    const auto withPictures = [caches](auto make) {
        return [caches, make](Game& game) {
            return make(game, {.address = getSetting(game, "social/pictureAddress"), .caches = caches});
        };
    };
    if (screen == "stageSelect") return opening(newStageSelectScreen);
    if (screen == "map") return opening(newMapScreen);
    if (screen == "scroll") return opening(newScrollScreen);
    if (screen == "friends") return opening(withPictures(newFriendsScreen));
    if (screen == "social") return opening(withPictures(newSocialScreen));
    return {};
}

} // namespace older
