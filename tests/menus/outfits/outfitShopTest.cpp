/*
 * Plays visits to the outfit shop with taps and drags and checks that money, ownership, the worn
 * skin and the loaded sprites agree. A ShopVisit sets the purse and starts the HUD. Its open
 * method then enters the shop, and step moves along the hangers before a button is pressed. Other
 * tests check the files behind each outfit, cut the power during a purchase, play random moves and
 * time the dog's sleep.
 */
#include "common/profile/powerCuts.h"
#include "menus/hudStage.h"
#include "outfits/shopDog.h"
#include "profile/skinShopData.h"
#include "sound/diggerAudio.h"
#include "sprites/outfitShopSheet.h"
#include "sprites/outfits.h"
#include "sprites/spriteLoader.h"

#include <filesystem>
#include <set>

namespace {

// Places for taps on parts that are reached by position. The diamond button is listed as well
// because the power cut test builds its own HUD and cannot use press.
constexpr Point formerHanger{140, 750}, nextHanger{500, 750}, diamondButton{540, 1080};
constexpr const char* withoutStore = "{}";
// The answers of the scripted ports, decoded from JSON when the engine is prepared.
constexpr const char* withStore =
    R"({"platform": "Android", "online": true,
        "products": [{"productIdentifier": "kv_diamonds_100", "localizedPrice": "$0.99"}]})";

struct ShopVisit : HudStage {
    ShopVisit(int gold, int diamonds, const char* answers = withoutStore)
        : HudStage(RootState::mainMenu, 1080, 1920,
                   [answers](Engine& engine) { useScriptedPorts(engine, decode(answers).value()); }) {
        // The purse is filled before the HUD starts, so the HUD shows these amounts from the
        // beginning.
        profile.setGoldTotal({.total = gold});
        profile.setDiamondTotal({.total = diamonds});
        hud.start();
        wait(1500);
    }
    void open() {
        enter(hudState::OutfitShop{});
        wait(1200);
    }
    void tap(Point place) {
        touch(Phase::began, place);
        touch(Phase::ended, place);
    }
    // Positive numbers go to the next hangers, negative ones to the former. The pause after each
    // tap lets that step be taken, and the longer one at the end lets the last come to rest before
    // a button is pressed.
    void step(int rows) {
        for (int i = 0; i < std::abs(rows); ++i) {
            tap(rows > 0 ? nextHanger : formerHanger);
            wait(250);
        }
        wait(700);
    }
    void back() { hud.hearBackKey({"back", false}); }
    // One use alone does not count: a sheet is loaded in this sense when something beyond the
    // handle looked at here holds on to it.
    bool isLoaded(const sprites::Definition& sheet) { return game.spriteLoader->get(sheet).sheet.use_count() > 1; }
    bool areBarsBack() const { return hud.upperHud.view->y == 0 && hud.lowerHud.view->y == 0 && !host.isHudBusy; }

    // Initialized after the base, which has created the game by then, and before the constructor
    // body that uses it.
    ProfileManager& profile = *game.profileManager;
};

} // namespace

TEST(OutfitShop, EveryOutfitHasItsPartsPortraitAndSounds) {
    constexpr int frameCounts[] = {34, 35, 32, 33, 38, 35, 34, 35, 32, 32, 37, 35, 34, 37};
    const std::filesystem::path resources = RESOURCES;
    HudStage stage;
    // The counts run parallel to `skins`, and the pointer moves on with each outfit. A new outfit
    // needs its number at the same place in the list.
    for (const int* count = frameCounts; const Outfit& outfit : skins) {
        SCOPED_TRACE(outfit.spine);
        // The index of this part is compared with the count above, so a part added or lost before
        // it in the sheet shows up as a shifted index. The Mime is checked by another part than
        // the rest.
        const std::string last = outfit.spine == "Mime" ? "/shovel_pole_upper" : "/sidedig_trail";
        const SpriteData sheet = stage.game.spriteLoader->get(sprites::outfit(outfit.spine));
        EXPECT_EQ(sheet.getFrameIndex(std::string(outfit.spine) + last), *count++);
        EXPECT_TRUE(exists(resources / ("assets/images/store/outfitShop/@1/portrait_" + std::string(outfit.file) + ".png")));
        const DiggerAudio& audio = diggerAudio(outfit.file);
        // Tries the highest variant of four cues for each outfit, not all of the sounds.
        for (const Cue& cue : {audio.moveA, audio.voxHappy, audio.voxJibb, audio.voxExert})
            EXPECT_TRUE(exists(resources / (cue.path(cue.variants()) + ".ogg"))) << cue.files;
    }
}

TEST(OutfitShop, APurchaseDressesHimBehindTheCurtainsAndHoldsTheHudUntilItsEnd) {
    ShopVisit visit(0, 100);
    visit.open();
    visit.step(1);
    visit.press("buyOutfitWithDiamonds");
    // The price is paid and the skin stored with the press itself. What he wears on the stage
    // follows about a second later, and the HUD is free again after 1150 ms more.
    EXPECT_EQ(visit.profile.getDiamondTotal(), 0);
    EXPECT_EQ(visit.profile.getSkin(), "tuxedo");
    EXPECT_NEAR(*visit.timeUntil([&] { return visit.host.spineSkin == "Tuxedo"; }), 1050, 35);
    EXPECT_NEAR(*visit.timeUntil([&] { return !visit.host.isHudBusy; }), 1150, 35);

    visit.wait(100);
    visit.step(-1);
    visit.press("equip");
    // Pressed right after equip, while the change is still going on. It must be ignored and not
    // carried out later, so the shop is still open 2100 ms afterwards.
    visit.back();
    visit.wait(2100);
    EXPECT_TRUE(visit.hud.currentState().is<hudState::OutfitShop>());
    EXPECT_EQ(visit.profile.getSkin(), "explorer");
    EXPECT_TRUE(visit.areBarsBack());
}

// One purchase for 175 diamonds leaves 825 of 1000 and brings two outfits. The second can be
// equipped without paying, or the total would be lower.
TEST(OutfitShop, TheAstronautBringsTheQuarterback) {
    ShopVisit visit(0, 1000);
    visit.open();
    visit.step(4);
    visit.press("buyOutfitWithDiamonds");
    visit.wait(2400);
    visit.step(1);
    visit.press("equip");
    visit.wait(2000);
    EXPECT_EQ(visit.profile.getSkin(), "quarterback");
    EXPECT_EQ(visit.profile.getDiamondTotal(), 825);
}

TEST(OutfitShop, GoldNeedsTheRankAndAShortPurseLeadsToItsShopAndBack) {
    ShopVisit visit(5000, 99);
    visit.open();
    visit.step(1);
    visit.press("buyOutfitWithGold");
    // The gold would still be there to spend, but without the rank the press takes nothing.
    EXPECT_EQ(visit.profile.getGoldTotal(), 5000);

    // With 99 diamonds the purse is one short of the price of 100, so the press leads to the
    // diamond shop.
    visit.press("buyOutfitWithDiamonds");
    visit.wait(2000);
    EXPECT_TRUE(visit.hud.currentState().is<hudState::BuyDiamondMenu>());
    visit.profile.setDiamondTotal({.total = 100});
    visit.wait(4500); // Without a store the diamond shop goes back by itself.
    // Pressed without stepping again: on the way back the shop must return to the outfit that was
    // being looked at.
    visit.press("buyOutfitWithDiamonds");
    visit.wait(2400);
    EXPECT_EQ(visit.profile.getSkin(), "tuxedo");
    EXPECT_EQ(visit.profile.getDiamondTotal(), 0);
}

TEST(OutfitShop, AHeldDragKeepsSteppingAndTwoRestingFingersDoNot) {
    ShopVisit visit(0, 1000);
    visit.open();
    visit.touch(Phase::began, formerHanger, 2);
    visit.touch(Phase::began, nextHanger, 1);
    // A movement of two units by one of two resting fingers is no drag and must not start a step.
    visit.touch(Phase::moved, {formerHanger.x + 2, formerHanger.y}, 2);
    EXPECT_FALSE(visit.host.isHudBusy);
    visit.touch(Phase::cancelled, formerHanger, 2);

    // The finger jumps to 400 and then creeps one unit per frame to 365. The steps therefore come
    // from holding the drag and not from the distance covered.
    for (int frame = 0; frame < 36; ++frame) visit.touch(Phase::moved, {400.0 - frame, 750}, 1);
    visit.touch(Phase::ended, {360, 750}, 1);
    visit.wait(900);
    visit.press("buyOutfitWithDiamonds");
    visit.wait(2400);
    EXPECT_EQ(visit.profile.getSkin(), "lumberjack"); // three steps in 600 ms
}

TEST(OutfitShop, APowerCutLeavesTheDiamondsOrTheOutfit) {
    // Works on a given Game and not on a HudStage, so it builds its own map, host and HUD and does
    // what HudStage would otherwise do.
    const auto buyTuxedo = [](Game& game) {
        game.profileManager->loadLanguage();
        NotingMap map;
        HudHost host{.game = game, .rootState = RootState::mainMenu, .level = "1", .map = &map};
        GameHud hud{host};
        game.stage.scenes->insert(hud.view);
        hud.initialize();
        hud.changeState(hudState::OutfitShop{});
        for (const Point place : {nextHanger, diamondButton}) {
            // Ninety frames let the shop open before the first tap and the hangers come to rest
            // before the second.
            for (int frame = 0; frame < 90; ++frame) game.step(frameTime);
            for (const Phase phase : {Phase::began, Phase::ended}) game.touches.add(phase, 1, place);
        }
        // Handles the tap on the diamond button. The diamonds must be gone after this one frame.
        game.step(frameTime);
        EXPECT_EQ(game.profileManager->getDiamondTotal(), 0);
    };
    // Accepts two outcomes: either the outfit is owned, worn, counted once and paid for, or
    // nothing has happened and the 100 diamonds are still there. A mixture of both fails.
    const auto check = [](Game& game) {
        const bool isOwned = game.profileManager->getPurchasedOutfits("kv_outfit_tuxedo");
        EXPECT_EQ(game.profileManager->getDiamondTotal(), isOwned ? 0 : 100);
        EXPECT_EQ(game.profileManager->getSkin() == "tuxedo", isOwned);
        EXPECT_EQ(game.boxes.box("stats").get<int>("outfits_purchased_total"), isOwned);
    };
    PowerCuts{.before = [](Game& game) { game.profileManager->setDiamondTotal({.total = 100}); },
              .deed = buyTuxedo,
              .check = check}
        .run();
}

TEST(OutfitShop, RandomHandsPayExactlyForWhatTheyGet) {
    // The environment variable SEEDS asks for a longer run; without it there are four.
    const int seeds = std::getenv("SEEDS") ? std::atoi(std::getenv("SEEDS")) : 4;
    for (int seed = 1; seed <= seeds; ++seed) {
        SCOPED_TRACE(seed);
        Random random(seed);
        // Four seeds in a row cover each combination: 1 has a store and a high rank, 2 neither, 3
        // the rank alone and 4 the store alone.
        ShopVisit visit(random.whole(0, 60'000), random.whole(0, 1500), seed % 4 < 2 ? withStore : withoutStore);
        while (seed % 2 && visit.profile.getPlayerCurrentRank() < 8) {
            visit.profile.setPlayerExperience(500);
            visit.profile.claimRankUp();
        }
        // Read after the rank-ups, so that nothing they change is taken for a payment.
        int gold = visit.profile.getGoldTotal(), diamonds = visit.profile.getDiamondTotal();
        // The first outfit belongs to the player from the start and has no purchase to explain it.
        std::set<std::string_view> owned{skins[0].productID};

        for (int move = 0; move < 150; ++move) {
            if (visit.hud.currentState().is<hudState::MainMenu>() && !visit.host.isHudBusy)
                visit.hud.changeState(hudState::OutfitShop{});
            // 0 goes back, 1 to 4 drag along the hangers and the rest tap in the row of the buy
            // buttons. Taps are left out while another menu is open, as the accounts below do not
            // explain incoming money.
            const int choice = random.whole(0, 9);
            const Point start{double(random.whole(60, 580)), 750};
            if (choice == 0) {
                visit.back();
            } else if (choice < 5) {
                visit.touch(Phase::began, start);
                visit.touch(Phase::moved, {start.x + random.whole(-160, 80), start.y});
                visit.touch(Phase::ended, start);
            } else if (visit.hud.currentState().is<hudState::OutfitShop>()) {
                visit.tap({double(random.whole(200, 620)), 1080});
            }
            // The random pause, which may be nothing at all, lets the next move fall into the
            // middle of an animation.
            visit.wait(random.whole(0, 900));

            const int goldPaid = gold - visit.profile.getGoldTotal();
            const int diamondsPaid = diamonds - visit.profile.getDiamondTotal();
            // Since the last move either nothing was paid, or exactly the price of an outfit that
            // is owned now and was not before.
            bool isExplained = goldPaid == 0 && diamondsPaid == 0;
            for (const Outfit& outfit : skins) {
                const bool fits = (goldPaid == outfit.gold && !diamondsPaid) || (diamondsPaid == outfit.diamond && !goldPaid);
                // insert reports true for an outfit that is new to the set. The loop goes on after
                // a match, so one payment can account for more than one outfit.
                if (fits && visit.profile.getPurchasedOutfits(std::string(outfit.productID)))
                    isExplained |= owned.insert(outfit.productID).second;
            }
            ASSERT_TRUE(isExplained);
            // Catches an outfit that arrived without a payment to match it.
            ASSERT_EQ(visit.profile.getNumberOfSkinsOwned(), std::ssize(owned));
            gold -= goldPaid;
            diamonds -= diamondsPaid;
        }
        visit.wait(6000); // The diamond shop takes over five seconds to refuse and go back.
        EXPECT_TRUE(visit.areBarsBack());
        // After all the changes the sheet of the worn outfit is loaded and those of the others
        // have been let go.
        for (const Outfit& outfit : skins)
            EXPECT_EQ(visit.isLoaded(sprites::outfit(outfit.spine)), outfit.spine == visit.profile.getSkinSpine());

        // Three times back is enough from wherever the random moves ended. The shop's own sheet
        // must be released on the way out.
        for (int presses = 0; presses < 3; ++presses) {
            visit.back();
            visit.wait(2000);
        }
        EXPECT_TRUE(visit.hud.currentState().is<hudState::MainMenu>());
        EXPECT_FALSE(visit.isLoaded(sprites::outfitShop));
    }
}

TEST(OutfitShop, TheDogIsAwakeUntilHeHasFallenAsleepAndEverySpeechStartsOver) {
    HudStage stage;
    ShopDog dog(stage.game, -285);
    dog.createSpeech("Woof");
    EXPECT_EQ(dog.getState(), ShopDog::State::sleepToAwake);
    stage.wait(7800);
    EXPECT_EQ(dog.getState(), ShopDog::State::awake);
    // Speaks again while he is awake. The time below is counted from this call, so the end of the
    // first speech must not send him to sleep early.
    dog.createSpeech("Woof");
    EXPECT_NEAR(*stage.timeUntil([&] { return dog.getState() == ShopDog::State::sleeping; }), 8133, 50);
}
