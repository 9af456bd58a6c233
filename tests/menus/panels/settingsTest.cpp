// The settings, on the map and in a pause.
#include "menus/hudStage.h"
#include "store/storeManager.h"
#include "textsIn.h"

namespace {

using namespace hudState;

// The assertion is fatal only to this helper: if the HUD stays busy, it returns and the calling
// test runs on to its own checks.
void waitUntilFree(HudStage& stage) { ASSERT_TRUE(stage.timeUntil([&] { return !stage.host.isHudBusy; })); }

void pressAndWait(HudStage& stage, std::string_view name) {
    stage.press(name);
    waitUntilFree(stage);
}

TEST(Settings, EachTapChangesItsOptionAtOnceAndThePanelOpensAsItWasLeft) {
    HudStage stage(RootState::pauseMenu);
    const auto shown = [&] {
        const Options options = stage.game.profileManager->getOptions();
        return std::tuple(options.sound, options.music, options.controls);
    };
    stage.enter(GameSettings{});
    waitUntilFree(stage);
    // No wait stands between the taps and the readings, so the tap itself has to change the option
    // in the profile, not the end of some animation.
    stage.press("sound");
    EXPECT_EQ(shown(), std::tuple(false, true, "oneHanded"));
    stage.press("music");
    stage.press("controls");
    EXPECT_EQ(shown(), std::tuple(false, false, "touch"));

    pressAndWait(stage, "back");
    stage.enter(GameSettings{});
    waitUntilFree(stage);
    stage.press("music");
    stage.press("controls");
    // Sound stays off from the first visit, while music and controls flip from what that visit
    // left: off to on, touch to oneHanded.
    EXPECT_EQ(shown(), std::tuple(false, true, "oneHanded"));
}

TEST(Settings, AChosenLanguageRenewsAllWordsAndBackClosesOnlyTheList) {
    HudStage stage;
    stage.enter(SettingsMenu{});
    waitUntilFree(stage);
    const ProfileManager& profile = *stage.game.profileManager;
    // Fetched before the change, because getText follows the chosen language afterwards. The bars
    // make each word match a whole text, not a part of a longer one.
    std::vector<std::string> oldWords;
    for (const char* key : {"settings", "soundButton", "languageButton", "controls", "controls_touch", "controls_button", "hud_shop", "hud_collect", "comingSoon", "unlockNow"})
        oldWords.push_back('|' + profile.getText({key}) + '|');
    const auto expectNoOldWord = [&] {
        const std::string texts = textsIn(*stage.hud.view);
        for (const std::string& word : oldWords) EXPECT_EQ(texts.find(word), std::string::npos) << word;
    };
    pressAndWait(stage, "language");
    stage.press("pt_br");
    EXPECT_TRUE(stage.host.isHudBusy);
    waitUntilFree(stage);
    expectNoOldWord();
    pressAndWait(stage, "back");
    EXPECT_TRUE(stage.hud.currentState().is<SettingsMenu>());
    expectNoOldWord();

    EXPECT_EQ(profile.getLanguage(), "pt_br");
    // An empty panel would have no old words either, so four new ones must be found as well.
    const std::string texts = textsIn(*stage.hud.view);
    for (const char* key : {"settings", "soundButton", "controls", "controls_button"})
        EXPECT_NE(texts.find(profile.getText({key})), std::string::npos) << key;
    pressAndWait(stage, "back");
    EXPECT_TRUE(stage.hud.currentState().is<MainMenu>());
}

TEST(Settings, LeftWithTheListOpenTheyLeaveNoWayBackToIt) {
    HudStage stage;
    stage.enter(SettingsMenu{});
    waitUntilFree(stage);
    const int depth = stage.host.backButtonActions.depth();
    // No wait follows, so the change of state falls while the list is still opening. An action
    // left behind by the list would make the depth at the end one greater.
    stage.press("language");
    stage.enter(MainMenu{});
    stage.wait(2000);
    EXPECT_EQ(stage.host.backButtonActions.depth(), depth);
}

TEST(Settings, WithoutAStoreTheDiggerSaysSoAndThePanelAnswersAgain) {
    HudStage stage;
    stage.enter(SettingsMenu{});
    waitUntilFree(stage);
    stage.press("restore");
    // At 3.3 s the refusal is still being spoken and the panel is still blocked; the sound button
    // has to work again once that is over.
    stage.wait(3300);
    EXPECT_TRUE(stage.host.isHudBusy);
    EXPECT_EQ(stage.hud.speechText(), stage.game.profileManager->getText({"noStore"}));
    waitUntilFree(stage);
    stage.press("sound");
    EXPECT_FALSE(stage.game.profileManager->getOptions().sound);
}

TEST(Settings, WithAStoreTheRestoreBringsBackWhatWasBought) {
    HudStage stage(RootState::mainMenu, 1080, 1920, [](Engine& engine) {
        engine.ports.device->facts.platform = "iPhone OS";
        useScriptedPorts(engine, *decode(R"({"online": true, "owned": ["kv_outfit_ninja"]})"));
    });
    stage.game.kv_storeManager->checkInternet();
    stage.enter(SettingsMenu{});
    waitUntilFree(stage);
    stage.press("restore");
    stage.wait(2000);
    EXPECT_EQ(stage.hud.speechText(), stage.game.profileManager->getText({"restoringPurchases"}));
    // Together with the 2000 ms above, the panel is blocked for about 3 s after the tap.
    EXPECT_NEAR(stage.timeUntil([&] { return !stage.host.isHudBusy; }).value_or(0), 1000, 2 * frameTime);
    EXPECT_TRUE(stage.game.profileManager->getPurchasedOutfits("kv_outfit_ninja"));
}

} // namespace
