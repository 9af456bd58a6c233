/*
 * Runs the scene of the treasure map: it builds backdrop, map and HUD for the area at which the
 * profile stands, brings the map in, and lets the update sequence play what has changed. Control
 * passes from the wipe to the slide of the map, then to the scroll to the current level, and then
 * to the sequence, which is called on through nextUpdate whenever the map reports stored progress.
 * The HUD drives the map through the HudMap overrides, and a change of area saves the profile and
 * builds backdrop and map anew. Events from the bus open the energy menu and restart the tune
 * after others have silenced it.
 */
#include "map/mainMenu.h"

#include "core/scriptLine.h"
#include "hud/gameHud.h"
#include "map/mapPaper.h"
#include "map/updateSequence.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "wipe/transitionManager.h"

namespace {

// All in ms.
constexpr double delayAfterWipe = 450, slideTime = 600, scrollTime = 500;
constexpr double musicFade = 1000, musicReturnFade = 1500;

class MainMenu final : public Page, HudMap {
public:
    explicit MainMenu(Game& game)
        : game(game),
          profile(*game.profileManager),
          timers(game.timeline),
          listeners(game.bus),
          host{.game = game, .screenPath = "levelMap", .map = this},
          hud(host),
          updateSequence(hud, map),
          keys(game.keys, [this](const KeyEvent& key) {
              // The answer is true whatever the HUD makes of the key.
              hud.hearBackKey(key);
              return true;
          }) {}

private:
    void create() override { buildArea(); }

    /// Builds the area of the profile's position, in place of the one that is shown.
    void buildArea() {
        // The profile is the source of the position, so a change of area must be written there
        // before this is called.
        const CurrentPosition place = profile.getCurrentPosition();
        host.world = place.world;
        host.area = areaSelected = place.area;
        host.level = place.level;

        // The first build has no backdrop to remove. On later ones emplace destroys the old map
        // before it makes the new one, so no reference to the old map may be kept. The update
        // sequence is given the optional itself for that reason.
        if (backdrop) backdrop->removeSelf();
        backdrop = newMapBackdrop(game, place.area);
        map.emplace(game, MapParams{.world = place.world,
                                    .area = place.area,
                                    .level = host.level,
                                    .topSpacing = UpperHudBar::totalHeight + 80,
                                    .botSpacing = LowerHudBar::totalHeight,
                                    .onProgressStored = [this] { nextUpdate(); }});
        // The order counts: the map lies on the backdrop and the HUD on both, so the HUD goes in
        // again after each build.
        view->insert(backdrop);
        view->insert(map->view);
        view->insert(hud.view);
    }

    void willShow() override {
        hud.initialize();
        hud.button(BarButton::settings).onRelease([this] { hud.changeState(hudState::SettingsMenu{}); });
        hud.button(BarButton::museum).onRelease([this] { hud.changeState(hudState::MuseumMenu{}); });
        hud.button(BarButton::shop).onRelease([this] { hud.changeState(hudState::OutfitShop{}); });
        hud.button(BarButton::polaroid).onRelease([this] {
            map->changeState(MapState::polaroid);
            hud.changeState(hudState::PolaroidMenu{});
        });
    }

    void didShow() override {
        // The tune comes in on one channel while the other fades out over the same 1000 ms.
        playMusic(channels::musicCue, musicFade);
        game.audioManager->fadeOut(channels::music, musicFade);
        // Another scene may open while the wipe lifts.
        const auto comeIn = [this, scene = Ref<Group>(view)] {
            // The captured Ref keeps the group alive, so it can be asked whether the scene has
            // gone before anything of the page is touched.
            if (!scene->isRemoved()) bringMapIn(delayAfterWipe);
        };
        // Under a wipe the map waits until the wipe has lifted and 450 ms more. Without one it
        // comes in at once.
        if (game.transitionManager->isBusy()) game.transitionManager->uncover({comeIn});
        else bringMapIn(0);
        hud.changeState(hudState::NonInteractive{});
        listen();
    }

    void listen() {
        listeners.listen<NotEnoughEnergy>([this](const auto&) { hud.changeState(hudState::BuyEnergyMenu{}); });
        listeners.listen<HudStateEntered>([this](const auto&) { keepMusicPlaying(); });
        // Marks the tune as silenced, so that the next HUD state outside the shops starts it
        // again. Before the map has come in the flag stays false, and the tune begun in didShow is
        // left alone.
        listeners.listen<FinishedShowingAdd>([this](const auto&) { isSilenced = hasComeIn; });
        listeners.listen<ScriptLine>([this](const ScriptLine& line) {
            if (line.words[0] == "print" && line.words[1] == "map") line.answer(map->describe());
        });
    }

    void playMusic(Channel channel, double fadein) {
        game.audioManager->playSound(
            {.cue = polaroid_AudioData::outfitMusic, .channel = channel, .loops = -1, .fadein = fadein});
    }

    // The outfit shop and the polaroids have their own music, also while the player visits a shop from there. The wipe
    // stops all sound. After both the map's tune begins anew.
    void keepMusicPlaying() {
        const HudRequest& state = hud.currentState();
        // The exchange reads and clears the flag in one step, so the tune restarts once per
        // silence and not at every change of state. A visit to another shop in between leaves the
        // flag set.
        if (state.is<hudState::OutfitShop, hudState::PolaroidMenu>()) isSilenced = true;
        else if (!state.isShop() && std::exchange(isSilenced, false)) playMusic(channels::music, musicReturnFade);
    }

    void bringMapIn(double delay) {
        hasComeIn = true;
        // The updates start when the scroll has ended, and the scroll when the slide has, so that
        // they play on a map at rest.
        const auto scroll = [this] { map->scrollToCurrentLevel(scrollTime, [this] { updateSequence.start(); }); };
        timers.newTransition(
            map->view,
            {.time = slideTime, .delay = delay, .y = map->finalY(), .transition = outBack, .onComplete = scroll});
    }

    // What the HUD and its panels ask of the map.

    void nextUpdate() override { updateSequence.nextUpdate(); }
    // changeArea builds the new map but does not slide it in. This call does, and without a delay.
    void showMapStartUpdates() override { bringMapIn(0); }

    void changeArea(int area) override {
        // A pending slide would still move the old map and then scroll, so timers and updates end
        // before the map is replaced.
        timers.cancelAll();
        updateSequence.cancel();
        if (area == host.area) return;
        // Must come before buildArea, which reads the area back from the profile.
        profile.changeArea(area);
        profile.saveData(SaveBox::profile);
        buildArea();
    }

    void changeMapState(State state) override {
        // Indexed by the value of State, so the entries must keep the order of its enumerators.
        constexpr MapState states[] = {MapState::idle, MapState::nonInteractive, MapState::polaroid};
        map->changeState(states[int(state)]);
    }

    void lockMap() override { map->lockMap(); }
    void forceButton(const std::string& level) override { map->forceButton(level); }
    Ref<Group> mapView() const override { return map->view; }
    double finalY() const override { return map->finalY(); }

    Game& game;
    ProfileManager& profile;
    Timers timers;
    Listeners listeners;
    Ref<Group> backdrop;
    std::optional<TreasureMap> map;
    // Members are initialised in this order: the HUD is made from the host, and the update
    // sequence from the HUD and the map.
    HudHost host;
    GameHud hud;
    UpdateSequence updateSequence;
    KeyListener keys;
    bool hasComeIn = false; ///< The wipe under which the scene was built has gone.
    bool isSilenced = false;
};

} // namespace

std::unique_ptr<Page> newMainMenu(Game& game, const NoParams&) { return std::make_unique<MainMenu>(game); }
