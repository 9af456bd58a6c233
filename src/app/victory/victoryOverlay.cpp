#include "victory/victoryOverlay.h"

#include "core/dropShadowText.h"
#include "core/game.h"
#include "core/scenes.h"
#include "hud/panel.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/interfaceSheets.h"
#include "sprites/spriteLoader.h"
#include "wipe/transitionManager.h"

namespace {

constexpr const char* rankNames[] = {"notBad", "great", "awesome", "perfect"};
constexpr double countTime = 40; // ms a step
constexpr int countSteps = 20;
constexpr double starDelay = 500, starTime = 300;

class VictoryOverlay final : public Page {
public:
    VictoryOverlay(Game& game, const VictoryParams& params)
        : game(game),
          win(params),
          timers(game.timeline),
          sum(game, "0", {.fontSize = 78, .shadowColor = colours::ink, .strokeColor = colours::ink}) {}

private:
    void create() override {
        const PlayerScore score = calculatePoints(win);
        paid = score.result.gold * (game.profileManager->getPurchases("kv_starter_pack_1") ? 2 : 1);
        if (!win.place.level.empty()) keep(win, score);
        build(win, score);
    }

    /// A level that is only a drawing pays nothing.
    void keep(const VictoryParams& win, const PlayerScore& score) {
        ProfileManager& profile = *game.profileManager;
        LevelResult result = score.result;
        result.gold = paid;
        profile.saveTogether([&] {
            if (win.gameMode == Mode::artifact && result.isPerfect) profile.collectArtifact(win.place);
            profile.passLevel(result, win.gameMode);
            if (profile.getFirstPlay()) profile.completeFirstPlay();
        });
        profile.saveData();
        saveStats(game, win, score);
    }

    void build(const VictoryParams& win, const PlayerScore& score) {
        const ProfileManager& profile = *game.profileManager;
        panel.emplace(game, *view, 640, profile.getText({"words", rankNames[score.oRank - 1]}));
        if (!win.place.level.empty()) {
            const std::string area = std::to_string(win.place.world) + "-" + std::to_string(win.place.area);
            panel->addText(profile.getText({"areaNames", area}), -205, {.size = 46, .colour = colours::brown});
            panel->addText(profile.getText({"level"}) + " " + win.place.level, -155,
                           {.size = 38, .colour = colours::clay});
        }
        showStars(std::min(3, score.result.stars));
        showSum();
        panel->addButton(profile.getText({"hud_retry"}), {-165, 215}, {.face = colours::yellow, .width = 190},
                         win.restart);
        panel->addButton(profile.getText({"hud_ok"}), {105, 215}, {.width = 310}, [this] { leave(); });
    }

    void leave() {
        const std::optional<Updates> updates = game.profileManager->checkForUpdates();
        if (win.place == CurrentPosition{} && updates && updates->clearLevel)
            return game.pages.open(scenes::splash_titleMovie, {.isFirstClear = true});
        const bool hasNoAds = game.profileManager->getPurchases("kv_starter_pack_1");
        game.transitionManager->cover({.showAd = hasNoAds ? std::nullopt : std::optional(ShowAd::interstitial),
                                       .callback = [&game = game] { game.pages.open(scenes::mainMenu); }});
    }

    void showStars(int count) {
        const SpriteData icons = game.spriteLoader->get(sprites::gameIcons);
        for (int i = 0; i < 3; ++i) {
            const Ref<Sprite> star = icons.newSprite("star");
            const double scale = (i == 1 ? 2.1 : 1.7) / icons.scale;
            star->x = (i - 1) * 140;
            star->y = i == 1 ? -48 : -32;
            star->rotation = (i - 1) * 12;
            star->xScale = star->yScale = scale;
            panel->view->insert(star);
            if (i >= count) {
                star->exposure = 1.2; // takes the gold out
                star->fill = rgb(41, 41, 255);
                continue;
            }
            star->xScale = star->yScale = 0.001;
            timers.newTransition(star, {.time = starTime,
                                        .delay = starDelay + i * starTime,
                                        .xScale = scale,
                                        .yScale = scale,
                                        .transition = outBack});
            timers.newTimer(starDelay + i * starTime, [this, i] {
                game.audioManager->playSound({.cue = victoryAudioData::starCount, .variant = i + 1});
            });
        }
    }

    void showSum() {
        const Ref<Sprite> coin = game.spriteLoader->get(sprites::gameIcons).newSprite("gold");
        coin->x = 75;
        coin->y = 90;
        coin->xScale *= 1.4;
        coin->yScale *= 1.4;
        panel->view->insert(coin);
        sum.setAnchor(1, 0.5);
        sum.view->x = 30;
        sum.view->y = 90;
        panel->view->insert(sum.view);
        timers.newTimer(countTime, countSteps, [this] { sum.setText(std::to_string(paid * ++step / countSteps)); });
    }

    void willShow() override {
        game.audioManager->stopChannel(channels::musicCue); // he is out
        game.audioManager->playSound({.cue = victoryAudioData::victory, .channel = channels::music});
        panel->appear();
    }

    Game& game;
    const VictoryParams win;
    Timers timers;
    std::optional<Panel> panel;
    DropShadowText sum;
    int paid = 0, step = 0;
};

} // namespace

std::unique_ptr<Page> newVictoryOverlay(Game& game, const VictoryParams& params) {
    return std::make_unique<VictoryOverlay>(game, params);
}
