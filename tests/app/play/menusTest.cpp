// Journeys through the menus of the whole game, and monkeys that press anything. SEEDS=200 lets more of them in.
#include "core/scriptLine.h"
#include "core/spineHelper.h"
#include "hud/gameHud.h"
#include "adLog.h"
#include "profile/profileManager.h"
#include "script/script.h"
#include "sound/audioManager.h"
#include "textsIn.h"
#include "wipe/transitionManager.h"

#include <gtest/gtest.h>

#include <source_location>
#include <sstream>

namespace {

using namespace hudState;

constexpr std::string_view usualPlayer = R"(
    platform Android
    answer online true
    box profile firstPlay false
    box profile screenTutorials {"unlockedMap": true}
)";

// Runs the whole game from a script and finger presses, and notes the HUD states entered. The
// order of the members matters: the script uses lines and out, the game calls the script while it
// is prepared, and what follows refers to the game. Lambdas hold this, so a session must stay
// where it was made.
struct Session {
    /// The lines are those of a script.
    explicit Session(const std::string& text) : lines(std::string(usualPlayer) + text) {
        HudStates& states = *game.hudStates;
        // Wraps the maker of the Offscreen state to catch the newest GameHud. The old maker is
        // copied into the lambda before add replaces it. This has to come before the start-up,
        // which is why startUp is optional and made in the body.
        states.add<Offscreen>([this, make = *states.find(Offscreen::name)](GameHud& newest) {
            hud = &newest;
            return make(newest);
        });
        startUp.emplace(game, script.launch);
        listeners.listen<HudStateEntered>([this](const HudStateEntered& entry) { entries += std::string(entry.state) + ' '; });
    }

    ~Session() { takeAdLog(); }

    // One frame. The script and the presser put in their input first, so the game's step already
    // sees it.
    void step() {
        script.step(game, {});
        presser.step(game);
        game.step(frameTime);
    }
    void wait(double ms) {
        for (const double end = game.time() + ms; game.time() < end;) step();
    }
    // Looks at once and then after each 100 ms of game time, for 30 s at most. A state that lasts
    // less than 100 ms can slip through.
    [[nodiscard]] bool waitUntil(const std::function<bool()>& holds) {
        for (const double end = game.time() + 30'000; game.time() < end; wait(100)) {
            if (holds()) return true;
        }
        return false;
    }
    /// Without a name, whether any button does.
    bool answers(std::string_view name = {}) {
        return std::ranges::any_of(buttonsInView(game), [name](const ButtonInView& button) {
            return button.answers && (name.empty() || button.name == name);
        });
    }
    // Waits for each button to answer before it is pressed, so a test needs no times of its own. A
    // failed assertion leaves only this function; the test itself goes on.
    void route(std::initializer_list<const char*> names) {
        for (const char* name : names) {
            ASSERT_TRUE(waitUntil([&] { return answers(name); })) << name << " after " << entries;
            presser.press(game, name);
            wait(200);
        }
    }
    [[nodiscard]] bool playsOn() {
        return waitUntil([this] { return game.pages.currentOverlay().empty() && answers("pauseButton"); });
    }
    bool isOnMap() const { return game.pages.currentScene() == "mainMenu" && !game.transitionManager->isBusy(); }

    /// One press of a monkey. Answers whether some button answers within 30 s after it.
    [[nodiscard]] bool monkey(int seed) {
        // If buttons are in view, the thumb goes down at press 0, up at 5, down at 10 and so on,
        // so about half of the presses come while a button is held.
        if (monkeyPresses % 5 == 0) moveThumb(seed);
        presser.monkey(1, seed);
        while (!presser.isDone()) step();
        if (++monkeyPresses % 10 != 0) return true; // The others come at any moment.
        return waitUntil([this] { return answers(); });
    }

    /// The monkey's thumb rests on a button during several presses. This lifts it, or puts it on the next one.
    void moveThumb(int seed) {
        constexpr int thumb = 1'000'000; // no finger of a `ButtonPresser`
        // The exchange empties thumbPlace and hands back the point, so the finger lifts where it
        // went down and the next call can put it down again.
        if (thumbPlace) return game.touches.add(Phase::ended, thumb, *std::exchange(thumbPlace, std::nullopt));
        const std::vector<ButtonInView> buttons = buttonsInView(game);
        if (buttons.empty()) return;
        // The choice moves on by one for every ten presses. With seed 3, 20 presses and 4 buttons
        // it is (3 + 2) % 4 = 1. The return above keeps the divisor from being 0.
        thumbPlace = buttons[std::size_t(seed + monkeyPresses / 10) % buttons.size()].middle;
        game.touches.add(Phase::began, thumb, *thumbPlace);
    }

    std::istringstream lines;
    std::ostringstream out;
    Script script{lines, out};
    Game game{{.resources = RESOURCES, .prepare = [this](Engine& engine) { script.prepare(engine); }}};
    ProfileManager& profile = *game.profileManager;
    std::optional<StartUp> startUp;
    Listeners listeners{game.bus};
    ButtonPresser presser;
    GameHud* hud = nullptr; ///< the last one that started
    std::string entries;
    int monkeyPresses = 0;
    std::optional<Point> thumbPlace;
};

constexpr double afterTheShield = 7000; // ms into a level

// While the shield at the start of a level runs, leaving is free and the player keeps 5 lives.
// After it, leaving costs one, which makes 4. The state useEnergy is entered either way, so only
// the number of lives tells the cases apart.
TEST(MenuOverlays, RetryAndExitCostOneLifeUnlessTheShieldRuns) {
    for (const bool isShielded : {true, false}) {
        for (const char* button : {"retry", "exitGame"}) {
            SCOPED_TRACE(button);
            Session session("level 1 1 3");
            if (!isShielded) session.wait(afterTheShield);
            session.route({"pauseButton", button});
            if (button == std::string_view("retry")) EXPECT_TRUE(session.playsOn());
            else EXPECT_TRUE(session.waitUntil([&] { return session.isOnMap(); }));
            EXPECT_TRUE(session.entries.starts_with("pauseMenu useEnergy offscreen ")) << session.entries;
            EXPECT_EQ(session.profile.getPlayerEnergy(), isShielded ? 5 : 4);
        }
    }
}

TEST(MenuOverlays, PlayGoesOnWithTheControlsChosenInThePause) {
    Session session("level\nD......\nssssss.\nssssssE\n");
    // Asks the game for its grid as a script's print does. The answer must arrive during send,
    // since told is read right after it.
    const auto grid = [&] {
        Value told;
        session.game.bus.send(ScriptLine{{"print", "grid"}, [&](const Value& answer) { told = answer; }});
        return encode(told);
    };
    session.wait(3000);
    // The controls button switches between the two kinds, so the first round turns touch on and
    // the second turns it off. The same touch must change the grid in the first and leave it alone
    // in the second.
    for (const bool isTouch : {true, false}) {
        session.route({"pauseButton", "gameSettings", "controls", "back", "resume"});
        ASSERT_TRUE(session.playsOn());
        const std::string before = grid();
        for (const Phase phase : {Phase::began, Phase::ended}) {
            session.game.touches.add(phase, 1, {600, 450}); // beside the digger, far above the buttons
            session.wait(50);
        }
        session.wait(1000);
        EXPECT_EQ(grid() != before, isTouch);
    }
}

TEST(MenuOverlays, PlaySpeaksTheLanguageChosenInThePause) {
    Session session("level 1 1 3");
    session.route({"pauseButton", "gameSettings", "language", "pt_br", "back", "back", "retry"});
    ASSERT_TRUE(session.playsOn());
    const std::string texts = textsIn(*session.game.stage.root);
    EXPECT_NE(texts.find("Mina Velha"), std::string::npos);
    EXPECT_EQ(texts.find("Old Mine"), std::string::npos);
}

TEST(MenuOverlays, TheBackKeyReplaysThePauseMenuAndLeavesItsShops) {
    Session session("level 1 1 3\n5000 key back\n12000 key back");
    // The script presses the key at 5 s and at 12 s. The first wait passes the one, which enters
    // the pause menu a second time. The second wait passes the other, which leads from the gold
    // shop back to the pause menu.
    session.route({"pauseButton"});
    session.wait(6000);
    session.route({"goldButton"});
    session.wait(6000);
    session.route({"resume"});
    EXPECT_TRUE(session.playsOn());
    EXPECT_EQ(session.entries, "pauseMenu pauseMenu buyGoldMenu pauseMenu offscreen ");
}

TEST(BackKey, LeavesEachScreenAsItsBackButtonDoes) {
    const std::string map = "scene mainMenu\n", poor = "box criticalSave energyPoints 0\n", level = "level 1 1 3\n";
    const struct {
        std::string where;
        std::initializer_list<const char*> route;
        std::source_location line = std::source_location::current();
    } screens[] = {
        {map, {"settings"}},
        {map, {"settings", "language"}},
        {map, {"polaroid"}},
        {map, {"polaroid", "rightArrow", "polaroidBuy"}},
        {map, {"museum"}},
        {map, {"shop"}},
        {map, {"shop", "goldButton"}},
        {map, {"shop", "diamondButton", "goldButton"}},
        {map, {"goldButton"}},
        {map, {"goldButton", "buy5"}},
        {map, {"goldButton", "buy5", "goldButton"}},
        {map, {"diamondButton"}},
        {map + poor, {}},
        {map + poor, {"refill"}},
        {level, {"pauseButton", "gameSettings"}},
        {level, {"pauseButton", "buyUndos"}},
        {level, {"pauseButton", "buyUnlimited", "goldButton"}},
        {level + poor, {"refill"}},
        {level + "box criticalSave undoTokens 0\n", {"undoButton"}},
        {level + "box criticalSave undoTokens 0\n", {"undoButton", "buyUndos"}},
    };
    for (const auto& [where, route, line] : screens) {
        const testing::ScopedTrace trace(line.file_name(), int(line.line()), where);
        // Index 0 holds the way by the button and 1 the way by the key, each from a fresh session
        // with the same route. Both must enter the same states in the same order.
        std::string ways[2];
        for (const bool isKey : {false, true}) {
            Session session(where);
            session.route(route);
            // The comma makes the wait part of the condition, so 4 s pass before each look and the
            // screen can settle. The loop ends where no back button answers, or after five
            // screens.
            for (int screen = 0; screen < 5 && (session.wait(4000), session.answers("back")); ++screen) {
                if (isKey) session.game.keys.add({"back", false});
                else session.presser.press(session.game, "back");
            }
            ways[isKey] = session.entries;
        }
        EXPECT_EQ(ways[0], ways[1]);
    }
}

TEST(BackKey, DoesNotOpenAShopAgainThatWasReachedByAnotherWay) {
    Session session("scene mainMenu");
    // The gold shop is entered twice, the second time out of the diamond shop. One back key must
    // then lead to the map and not to either earlier shop.
    session.route({"goldButton", "buy5", "goldButton"});
    session.wait(2000);
    session.game.keys.add({"back", false});
    session.wait(2000);
    EXPECT_TRUE(session.entries.ends_with("mainMenu buyGoldMenu buyDiamondMenu buyGoldMenu mainMenu ")) << session.entries;
}

TEST(MenuOverlays, LeadFromNoLivesThroughTheShopBackIntoPlay) {
    Session session("level 1 1 3");
    session.profile.setEnergyPointsAndTimer(-5);
    session.route({"refill", "buy1", "claim", "refill"});
    EXPECT_TRUE(session.playsOn());
    // The first refill finds too few diamonds and leads to their shop; the second one pays.
    EXPECT_EQ(session.entries, "game_buyEnergy buyDiamondMenu game_buyEnergy getEnergy offscreen ");
    EXPECT_EQ(session.profile.getPlayerEnergy(), 5);
    EXPECT_EQ(session.profile.getDiamondTotal(), 20);
}

TEST(MenuOverlays, TheOfferOfUndosOpensTheUndoOnlyAfterAPurchase) {
    Session session("level 1 1 3\nbox criticalSave gold 500\n1000 way L");
    // Takes away just as many tokens as there are, so the count is 0 whatever a new player starts
    // with. The undo button then leads to the offer.
    session.profile.addUndoTokens(-session.profile.getUndoTokens());
    session.route({"undoButton", "back"});
    EXPECT_TRUE(session.playsOn());
    // After the purchase the undo opens by itself, without another press of its button, and the
    // three new tokens are still there.
    session.route({"undoButton", "buyUndos"});
    EXPECT_TRUE(session.waitUntil([&] { return session.game.pages.currentOverlay() == "rewindOverlay"; }));
    EXPECT_EQ(session.profile.getUndoTokens(), 3);
}

TEST(MenuOverlays, AVideoPaysOneUndoAndTheMusicComesBackAfterIt) {
    Session session("level 1 1 3\nbox criticalSave gold 500");
    const auto hasMusic = [&] { return session.game.sound.isPlaying(channels::music.first); };
    const int tokens = session.profile.getUndoTokens();
    // Without music beforehand, the silence checked below would prove nothing.
    ASSERT_TRUE(session.waitUntil(hasMusic));
    session.route({"pauseButton", "free"});
    EXPECT_FALSE(hasMusic());
    EXPECT_FALSE(session.answers("buyUndos"));
    EXPECT_TRUE(session.playsOn());
    EXPECT_TRUE(session.waitUntil(hasMusic));
    EXPECT_EQ(session.profile.getUndoTokens(), tokens + 1);
}

int seeds() {
    // Without SEEDS there are six runs, enough to meet each of the five stores in luckOf. A text
    // that is no number gives 0, and then no monkey runs.
    const char* const wanted = std::getenv("SEEDS");
    return wanted ? std::atoi(wanted) : 6;
}

/// The store answers at once, late, or not at all, and the player is poor or rich.
std::string luckOf(int seed) {
    // Store, diamonds and gold repeat after 5, 3 and 4 seeds, so 60 seeds in a row meet every
    // combination. Seed 6 gives the purchase delay of 9000, 0 diamonds and 800 gold.
    constexpr std::string_view stores[] = {"answer purchaseDelay 0", "answer purchaseDelay 9000", "answer purchase failed",
                                           "answer purchase none", "answer online false"};
    return "seed " + std::to_string(seed) + '\n' + std::string(stores[seed % 5]) + "\nbox criticalSave diamonds " +
           std::to_string(seed % 3 * 90) + "\nbox criticalSave gold " + std::to_string(seed % 4 * 400) + '\n';
}

/// Where the parts of the HUD are, and how much lies on the screen.
std::string layoutOf(const GameHud& hud) {
    const LowerHudBar& lower = hud.lowerHud;
    const UpperHudBar& upper = hud.upperHud;
    // Counts direct children only, which is enough to show a popup that was left behind.
    const auto count = [](const Group& group) {
        int children = 0;
        group.forEachChild([&](const DisplayObject&) { ++children; });
        return children;
    };
    std::ostringstream text;
    text << "bars " << upper.view->y << ' ' << lower.view->y << ", sides " << upper.energy->x << ' ' << upper.level->x
         << ", digger " << lower.barGroup->x << ' ' << lower.portrait->x << ' ' << lower.portrait->y << ' '
         << lower.portraitFrame->y << ' ' << lower.diggerPortrait->isShown() << ", wallet " << lower.museumBarGroup->y
         << ", card " << hud.colorCard->alpha << ", back " << hud.host.backButtonActions.depth() << ", in the HUD "
         << count(*hud.view) << ", above it " << count(*hud.game.stage.free) << ", buttons";
    for (const BarButton name : lower.allButtons()) text << ' ' << lower.button(name).view->y;
    return text.str();
}

TEST(Monkey, LeavesTheMapAsItFoundIt) {
    for (int seed = 1; seed <= seeds(); ++seed) {
        SCOPED_TRACE(seed);
        Session session(luckOf(seed) + "scene mainMenu");
        // Answers true when the map is free again or the session has left it, and false when no
        // button answers in time or twelve tries do not suffice. A try presses back, else the
        // colour card, else the back key.
        const auto goHome = [&] {
            for (int tries = 0; tries < 12 && session.isOnMap(); ++tries) {
                session.wait(4000); // for a talk to end
                if (session.answers("settings")) return true;
                if (!session.waitUntil([&] { return session.answers(); })) return false;
                if (session.answers("back")) session.presser.press(session.game, "back");
                else if (session.answers("colorCard")) session.presser.press(session.game, "colorCard");
                else session.game.keys.add({"back", false});
            }
            return !session.isOnMap();
        };
        session.wait(200);
        ASSERT_TRUE(goHome());
        const std::string atFirst = layoutOf(*session.hud);
        for (int round = 0; round < 4; ++round) {
            session.profile.setEnergyPointsAndTimer(-5); // A level then opens the energy shop.
            // No button opens the popups, so most rounds begin in one of them.
            const HudRequest starts[] = {MainMenu{}, RankUp{}, SpecialOffer{.isUpdateSequence = true}, Unlock{},
                                         hudState::CollectMuseumProfit{}};
            // Seed and round pick the start in turn. Seed 1 takes RankUp, SpecialOffer, Unlock and
            // CollectMuseumProfit in its four rounds.
            session.hud->changeState(starts[std::size_t(seed + round) % std::size(starts)]);
            for (int i = 0; i < 25 && session.isOnMap(); ++i) ASSERT_TRUE(session.monkey(seed)) << session.entries;
            // A thumb still down would carry over into the way home and the comparison of the
            // layout.
            if (session.thumbPlace) session.moveThumb(seed);
            ASSERT_TRUE(goHome()) << session.entries;
            if (!session.isOnMap()) break;
            session.wait(4000);
            ASSERT_EQ(layoutOf(*session.hud), atFirst) << session.entries;
        }
    }
}

TEST(Monkey, NeverGetsStuckInAnOverlay) {
    for (int seed = 1; seed <= seeds(); ++seed) {
        for (const std::string_view opener : {"pauseButton", "undoButton", "refill"}) {
            SCOPED_TRACE(std::to_string(seed) + ' ' + std::string(opener));
            Session session(luckOf(seed) + "level 1 1 3\n1000 way L");
            session.profile.addUndoTokens(-session.profile.getUndoTokens());
            if (opener == "refill") session.profile.setEnergyPointsAndTimer(-5);
            session.route({opener.data()});
            // The undo screen has no named buttons.
            const auto isInUndo = [&] { return session.game.pages.currentOverlay() == "rewindOverlay"; };
            // A press may itself open the undo screen. With no named button there, the monkey's
            // wait can run out and answer false, and the second isInUndo lets that pass.
            for (int i = 0; i < 40 && !isInUndo(); ++i) ASSERT_TRUE(session.monkey(seed) || isInUndo()) << session.entries;
        }
    }
}

TEST(Monkey, LeavesTheVictoryForPlayOrForTheMap) {
    for (int seed = 1; seed <= seeds(); ++seed) {
        SCOPED_TRACE(seed);
        Session session(luckOf(seed) + "level\n..D.E..\nsssssss\n\n1000 way R");
        const auto isInVictory = [&] { return session.game.pages.currentOverlay() == "victoryOverlay"; };
        ASSERT_TRUE(session.waitUntil(isInVictory));
        // Chance may need many presses to hit a way out, so there are up to 100. Wherever the last
        // one leads, some button must answer there in the end.
        for (int i = 0; i < 100 && isInVictory(); ++i) ASSERT_TRUE(session.monkey(seed)) << session.entries;
        EXPECT_FALSE(isInVictory());
        EXPECT_TRUE(session.waitUntil([&] { return session.answers(); })) << session.entries;
    }
}

} // namespace
