#include "map/mainMenu.h"

#include "core/game.h"
#include "core/loaderService.h"
#include "hud/gameHud.h"
#include "hud/panel.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/interfaceSheets.h"
#include "sprites/spriteLoader.h"
#include "ui/scrollView.h"
#include "wipe/transitionManager.h"

namespace {

constexpr int columns = 4;
constexpr double cellWidth = 148, cellHeight = 158, titleHeight = 120, margin = 20; // units

/// In the order in which they are played: each side level after the one it branches off.
std::vector<CurrentPosition> findLevels(const Files& files) {
    std::vector<CurrentPosition> levels;
    for (int area = 1; area <= areaCount; ++area) {
        for (int number = 1; number <= levelCount; ++number) {
            for (const char* letter : {"", "a", "b", "c", "d", "e"}) {
                const CurrentPosition place{.area = area, .level = std::to_string(number) + letter};
                if (hasStage(files, place)) levels.push_back(place);
            }
        }
    }
    return levels;
}

class MainMenu final : public Page, HudMap {
public:
    MainMenu(Game& game, const MenuParams& params) : game(game), params(params), levels(findLevels(game.files)) {}

private:
    void create() override {
        keepWin();
        if (params.isAfterWin && moveOn()) return game.pages.open(scenes::gameScene);
        build();
        view->insert(hud.view);
        hud.initialize();
        hud.button(BarButton::settings).onRelease([this] { hud.changeState(hudState::SettingsMenu{}); });
        hud.button(BarButton::polaroid).onRelease([this] { hud.changeState(hudState::PolaroidMenu{}); });
        hud.button(BarButton::museum).onRelease([this] { hud.changeState(hudState::MuseumMenu{}); });
        hud.button(BarButton::shop).onRelease([this] { hud.changeState(hudState::OutfitShop{}); });
    }

    void didShow() override {
        if (!list) return;
        if (game.transitionManager->isBusy()) game.transitionManager->uncover({});
        hud.start();
    }

    // A list has no pass of updates, and shows all areas at once.
    void nextUpdate() override { hud.changeState(hudState::MainMenu{}); }
    void showMapStartUpdates() override { nextUpdate(); }
    void changeArea(int area) override { host.area = area; }
    void changeMapState(State) override {}
    void lockMap() override {}
    void forceButton(const std::string&) override {}
    Ref<Group> mapView() const override { return list->view; }
    double finalY() const override { return hud.centre().y; }

    /// What the last victory changed becomes the level's record.
    void keepWin() {
        ProfileManager& profile = *game.profileManager;
        const auto updates = profile.checkForUpdates();
        if (!updates) return;
        profile.setProgress(updates->levelToGrab, updates->newProgress);
        profile.clearUpdates();
    }

    bool moveOn() {
        const auto here = std::ranges::find(levels, game.profileManager->getCurrentPosition());
        if (here == levels.end() || here + 1 == levels.end()) return false;
        choose(here[1]);
        return true;
    }

    void choose(const CurrentPosition& place) {
        game.profileManager->changeArea(place.area);
        game.profileManager->changeLevel(place.level);
        game.profileManager->saveData();
    }

    void build() {
        const Box& visible = game.screen.visible;
        const auto ground = std::make_shared<Rectangle>(visible.width(), visible.height());
        ground->gradient = Gradient{.from = rgb(122, 74, 116), .to = rgb(44, 29, 66)};
        ground->x = (visible.left + visible.right) / 2;
        ground->y = (visible.top + visible.bottom) / 2;
        view->insert(ground);

        double height = UpperHudBar::totalHeight;
        std::vector<std::pair<const CurrentPosition*, Point>> places;
        std::vector<std::pair<int, double>> titles;
        int area = 0, column = 0;
        for (const CurrentPosition& level : levels) {
            if (level.area != area) {
                if (area && column) height += cellHeight;
                area = level.area;
                titles.emplace_back(area, height + titleHeight / 2);
                height += titleHeight;
                column = 0;
            }
            places.push_back({&level, {(column + 0.5) * cellWidth, height + cellHeight / 2}});
            if (++column == columns) column = 0, height += cellHeight;
        }
        height += (column ? cellHeight : 0) + margin + 2 * LowerHudBar::totalHeight;

        list.emplace(game, ScrollOptions{.width = visible.width(),
                                         .height = visible.height(),
                                         .scrollHeight = std::max(height, visible.height())});
        list->view->x = ground->x;
        list->view->y = ground->y;
        view->insert(list->view);
        const double left = (visible.width() - columns * cellWidth) / 2;
        for (const auto& [number, y] : titles) {
            const std::string name = game.profileManager->getText({"areaNames", "1-" + std::to_string(number)});
            const Ref<Group> title = newLabel(game, name, {.size = 70});
            title->x = visible.width() / 2;
            title->y = y;
            list->content->insert(title);
        }
        const CurrentPosition here = game.profileManager->getCurrentPosition();
        for (const auto& [level, place] : places) {
            addLevel(*level, {left + place.x, place.y}, *level == here);
            if (*level == here) list->setPosition(std::min(0.0, visible.height() / 2 - place.y));
        }
    }

    void addLevel(const CurrentPosition& level, Point place, bool isCurrent) {
        const LevelProgress progress = game.profileManager->getProgress(level);
        const Colour face = isCurrent ? colours::sun : progress.passed ? colours::blue : colours::grey;
        buttons.push_back(newButton(game, level.level, {.face = face, .width = 116, .height = 104}, [this, &level] {
            game.audioManager->playSound({.cue = stageSelectAudioData::levelSelect});
            choose(level);
            game.pages.open(scenes::gameScene);
        }));
        const View& button = buttons.back()->view;
        button->x = place.x;
        button->y = place.y;
        list->content->insert(button);
        const SpriteData icons = game.spriteLoader->get(sprites::gameIcons);
        for (int i = 0; i < 3; ++i) {
            const Ref<Sprite> star = icons.newSprite("star");
            star->xScale = star->yScale = 0.75 / icons.scale;
            star->x = place.x + (i - 1) * 36;
            star->y = place.y + (i == 1 ? 66 : 60);
            if (i >= progress.stars) star->fill = rgb(52, 42, 150); // takes the gold out
            list->content->insert(star);
        }
    }

    Game& game;
    const MenuParams params;
    const std::vector<CurrentPosition> levels;
    std::optional<ScrollView> list;
    std::vector<std::unique_ptr<PushButton>> buttons;
    HudHost host{
        .game = game, .screenPath = "levelMap", .area = game.profileManager->getCurrentPosition().area, .map = this};
    GameHud hud{host};
    KeyListener keys{game.keys, [this](const KeyEvent& key) {
                         hud.hearBackKey(key);
                         return true;
                     }};
};

} // namespace

std::unique_ptr<Page> newMainMenu(Game& game, const MenuParams& params) {
    return std::make_unique<MainMenu>(game, params);
}
