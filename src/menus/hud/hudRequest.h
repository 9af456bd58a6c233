// The 25 states of the HUD, each as the record that asks for it:
//
//     hud.changeState(hudState::UseEnergy{.hasLifeShield = true, .callback = [this] { ... }});
//
// A record's `fields` are those that a script may set. app/start/hudStates.cpp tells who serves each state.
#pragma once

#include "hud/talk.h"
#include "profile/records.h"

#include <vector>

struct TutorialStep {
    std::string speech{};
    Mood type = Mood::happy;
    Ref<DisplayObject> highlight{}; ///< gets a news arrow
    std::string levelButton{};      ///< becomes the only level that the map accepts

    static void fields(auto& self, auto&& each) {
        each("speech", self.speech), each("type", self.type), each("levelButton", self.levelButton);
    }
};

namespace hudState {

// States without a panel.

struct Offscreen {
    static constexpr std::string_view name = "offscreen";
};

struct NonInteractive {
    bool isQuickReturn = false; ///< The polaroid screen has zoomed into the map already.
    static constexpr std::string_view name = "nonInteractive";
    static void fields(auto& self, auto&& each) { each("isQuickReturn", self.isQuickReturn); }
};

struct MainMenu {
    std::optional<Talk> diggerSpeech{};
    bool isQuickReturn = false; ///< The polaroid screen has zoomed into the map already.
    static constexpr std::string_view name = "mainMenu";
    static void fields(auto& self, auto&& each) {
        each("diggerSpeech", self.diggerSpeech), each("isQuickReturn", self.isQuickReturn);
    }
};

struct SimpleMenu {
    static constexpr std::string_view name = "simpleMenu";
};

struct JustSettings {
    static constexpr std::string_view name = "justSettings";
};

struct Tutorial {
    std::string tutorialType{};
    std::vector<TutorialStep> sequence{};
    std::function<void()> setScene{};         ///< runs before the first step, and may reorder card and bars
    std::function<void()> completeTutorial{}; ///< runs after the last step
    static constexpr std::string_view name = "tutorial";
    static void fields(auto& self, auto&& each) {
        each("tutorialType", self.tutorialType), each("sequence", self.sequence);
    }
};

struct ForceButton {
    std::string button = "museum"; ///< the name of the only bar button that stays on
    static constexpr std::string_view name = "forceButton";
    static void fields(auto& self, auto&& each) { each("button", self.button); }
};

struct VictoryMenu {
    static constexpr std::string_view name = "victoryMenu";
};

// Shops and offers.

struct PauseMenu {
    static constexpr std::string_view name = "pauseMenu";
};

struct GameBuyEnergy {
    static constexpr std::string_view name = "game_buyEnergy";
};

struct GameBuyUndo {
    static constexpr std::string_view name = "game_buyUndo";
};

struct BuyGoldMenu {
    static constexpr std::string_view name = "buyGoldMenu";
};

struct BuyDiamondMenu {
    static constexpr std::string_view name = "buyDiamondMenu";
};

struct BuyEnergyMenu {
    static constexpr std::string_view name = "buyEnergyMenu";
};

struct SpecialOffer {
    double timeStampExpire = 0; ///< the end of the running offer, in seconds since the epoch
    bool isUpdateSequence = false;
    static constexpr std::string_view name = "specialOffer";
    static void fields(auto& self, auto&& each) {
        each("timeStampExpire", self.timeStampExpire), each("isUpdateSequence", self.isUpdateSequence);
    }
};

struct OutfitShop {
    static constexpr std::string_view name = "outfitShop";
};

// The museum and the flight between areas.

struct MuseumMenu {
    bool newUnlock = false; ///< The artifact below has just been found, and is put on its shelf.
    std::string artifactName{};
    int artifactPack = 1;
    static constexpr std::string_view name = "museumMenu";
    static void fields(auto& self, auto&& each) {
        each("newUnlock", self.newUnlock), each("artifactName", self.artifactName);
        each("artifactPack", self.artifactPack);
    }
};

struct CollectMuseumProfit {
    int ammount = 360; ///< gold
    bool isUpdateSequence = false;
    static constexpr std::string_view name = "collectMuseumProfit";
    static void fields(auto& self, auto&& each) {
        each("ammount", self.ammount), each("isUpdateSequence", self.isUpdateSequence);
    }
};

struct PolaroidMenu {
    bool newUnlock = false; ///< A scroll has just opened the next area.
    static constexpr std::string_view name = "polaroidMenu";
    static void fields(auto& self, auto&& each) { each("newUnlock", self.newUnlock); }
};

// Popups of progress, and the settings.

struct RankUp {
    static constexpr std::string_view name = "rankUp";
};

struct Unlock {
    GameUnlocks record{.type = "scroll"};
    static constexpr std::string_view name = "unlock";
    static void fields(auto& self, auto&& each) { GameUnlocks::fields(self.record, each); }
};

struct UseEnergy {
    bool hasLifeShield = false;
    std::function<void()> callback{}; ///< runs when the animation has ended, and decides the next state
    static constexpr std::string_view name = "useEnergy";
    static void fields(auto& self, auto&& each) { each("hasLifeShield", self.hasLifeShield); }
};

struct GetEnergy {
    int currentLives = 0;             ///< before the refill
    std::function<void()> callback{}; ///< runs when the animation has ended, and decides the next state
    static constexpr std::string_view name = "getEnergy";
    static void fields(auto& self, auto&& each) { each("currentLives", self.currentLives); }
};

struct SettingsMenu {
    static constexpr std::string_view name = "settingsMenu";
};

struct GameSettings {
    static constexpr std::string_view name = "game_settings";
};

} // namespace hudState

template <class T>
concept HudRecord = !std::is_member_pointer_v<decltype(&T::name)>;

/// One of the records above. It never changes, so its copies share it.
class HudRequest {
public:
    template <HudRecord Record>
    HudRequest(Record record) : name(Record::name), record(std::make_shared<const Record>(std::move(record))) {}

    /// Whether it asks for one of these states.
    template <class... Records> bool is() const { return ((name == Records::name) || ...); }
    bool isShop() const { return is<hudState::BuyGoldMenu, hudState::BuyDiamondMenu>(); }
    /// Null when it asks for another state.
    template <class Record> const Record* get() const {
        return is<Record>() ? static_cast<const Record*>(record.get()) : nullptr;
    }

    std::string_view name;

private:
    std::shared_ptr<const void> record;
};
