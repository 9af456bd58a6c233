// Play interrupted at awkward moments: by pause, undo, retry, more fingers and long frames.
#include "controls/uiManager.h"
#include "core/namedButton.h"
#include "digger/digger.h"
#include "display/sheet.h"
#include "log.h"
#include "play/gameScene.h"
#include "profile/profileManager.h"
#include "render/canvas.h"
#include "scene/gameManager.h"
#include "scene/letters.h"
#include "scene/rewindManager.h"
#include "script/script.h"
#include "sound/cue.h"
#include "textsIn.h"
#include "world/entity.h"

#include <gtest/gtest.h>

#include <map>
#include <source_location>
#include <sstream>

namespace {

constexpr Point undo{590, 60}, stepBack{80, 1050}, goOn{320, 1050}, undoDeath{320, 840};
// goOn and down lie 10 units apart, and so do stepBack and left: which button such a tap meets
// depends on the state of the game at that moment.
constexpr Point left{80, 1060}, right{560, 1060}, down{320, 1060}, middle{320, 600};

/// The real play scene, with access to what is inside it. The script names the level and fills the boxes.
struct LivePlay {
    explicit LivePlay(const std::string& text)
        : lines(text), script(lines, out), game({.resources = RESOURCES, .prepare = [this](Engine& engine) { script.prepare(engine); }}),
          startUp(game, script.launch) {
        game.bus.log = {};
        // The scene is made here so that its address can be kept. The pages are given the scene
        // itself, play merely points to the newest one, and a test that has been led to another
        // scene must not use it.
        game.pages.add(scenes::gameScene, [this](const PlayParams& params) {
            auto made = std::make_unique<GameScene>(game, params);
            play = made.get();
            return made;
        });
        while (!play) game.step(frameTime);
    }

    void wait(double ms) {
        for (const double end = game.time() + ms; game.time() < end;) game.step(frameTime);
    }
    /// Returns whether it came within 20 s.
    bool await(const std::function<bool()>& has) {
        // The condition is tested before the first frame and once more at the end. One that also
        // measures something has to bear being called twice in the same frame.
        for (int frame = 0; frame < 1200 && !has(); ++frame) game.step(frameTime);
        return has();
    }
    bool await(const GameScene::GameState& state) {
        return await([&] { return play->currentState == &state; });
    }
    void touch(Phase phase, Point place, int finger = 1) { game.touches.add(phase, finger, place); }
    void tap(Point place, double pause = 0) {
        touch(Phase::began, place);
        wait(30);
        touch(Phase::ended, place);
        // The extra millisecond makes at least one frame run, so the game has had a step to take
        // in the release when tap() returns, even with no pause.
        wait(pause + 1);
    }
    void back() {
        for (const bool isDown : {true, false}) game.keys.add({"back", isDown});
    }
    void swipeUp() {
        touch(Phase::began, middle);
        touch(Phase::ended, {middle.x, middle.y - 100});
    }
    void pauseFor(double ms) {
        back();
        wait(ms);
        play->resume();
        await(GameScene::playing);
    }

    Scene& scene() const { return *play->scene; }
    Digger& digger() const { return *scene().digger; }
    int tokens() const { return game.profileManager->getUndoTokens(); }

    // The order of these members matters: they are built from top to bottom, script needs both
    // streams, and game is given a callback into script.
    std::istringstream lines;
    std::ostringstream out;
    Script script;
    Game game;
    StartUp startUp;
    GameScene* play = nullptr;
};

// The exit lies under the floor, so he can walk along the top row without winning by accident.
const std::string corridor = "level\nD......\nsssssss\n...E...\nsssssss\n";

TEST(Interruptions, aDeathBeforeTheFirstPressIsTakenBackToTheStart) {
    for (const std::string& level : {std::string("level 1 1 18"), corridor + "mode time"}) {
        SCOPED_TRACE(level);
        LivePlay live(level);
        live.wait(4000);
        if (live.play->currentState == &GameScene::tutorial) live.tap(middle);
        ASSERT_TRUE(live.await([&] { return live.game.pages.currentOverlay() == "deathOverlay"; }));
        live.wait(1000);
        live.tap(undoDeath);
        ASSERT_TRUE(live.await(GameScene::rewind));
        live.wait(1500);
        live.tap(goOn);
        ASSERT_TRUE(live.await(GameScene::playing));
        live.wait(1000);
        EXPECT_TRUE(live.digger().isReady());
        // Nobody has pressed anything, so the start is all there is to return to, and going there
        // costs a token like any other undo.
        EXPECT_EQ(live.tokens(), 4);
        EXPECT_TRUE(live.await(GameScene::died)); // The wall and the clock run again.
    }
}

TEST(Interruptions, aLookAtTheUndoScreenCostsNothingAndLeavesNothing) {
    LivePlay live(corridor + "mode time");
    live.wait(14'000);
    // He looks in after 14 s and goes on without a step back, which is free. A keyframe left
    // behind by that look would be the place to which the later death is undone, with much less
    // time on the clock.
    live.tap(undo);
    ASSERT_TRUE(live.await(GameScene::rewind));
    live.wait(1000);
    live.tap(goOn);
    ASSERT_TRUE(live.await(GameScene::playing));
    EXPECT_EQ(live.tokens(), 5);
    ASSERT_TRUE(live.await([&] { return live.game.pages.currentOverlay() == "deathOverlay"; }));
    live.wait(1000);
    live.tap(undoDeath);
    ASSERT_TRUE(live.await(GameScene::rewind));
    live.wait(1500);
    live.tap(goOn);
    ASSERT_TRUE(live.await(GameScene::playing));
    live.wait(15'000); // He has the whole time of the level again.
    EXPECT_TRUE(live.digger().isAlive);
}

TEST(Interruptions, aLookAtTheUndoScreenStaysFreeWheneverTheGameIsKilled) {
    for (const bool isDead : {false, true}) {
        SCOPED_TRACE(isDead ? "after a death" : "in play");
        LivePlay live(corridor);
        live.wait(1500);
        live.tap(right, 500);
        if (isDead) {
            live.digger().sendCommand(Digger::dying);
            ASSERT_TRUE(live.await([&] { return live.game.pages.currentOverlay() == "deathOverlay"; }));
            live.wait(1000);
        }
        int left = 5;
        Listeners listeners(live.game.bus);
        // left is what he must own: 5 until the first step back, and 4 from then on, however many
        // steps follow.
        listeners.listen<RewindStep>([&](const RewindStep&) { left = 4; });
        listeners.listen<Frame>([&](const Frame&) { // after each of which he may be killed
            ASSERT_EQ(live.tokens(), left);
            // The counter on the screen is held to the same number: while 5 are left no text may
            // be 4, and the other way round. A failed ASSERT leaves just this call of the
            // listener, so the later frames are checked too.
            ASSERT_EQ(textsIn(*live.game.stage.root).find(left == 4 ? "|5|" : "|4|"), std::string::npos);
        });
        live.tap(isDead ? undoDeath : undo);
        ASSERT_TRUE(live.await(GameScene::rewind));
        live.wait(1500);
        for (const Point button : {stepBack, Point{560, 1050}, stepBack, goOn}) live.tap(button, 1000);
        EXPECT_EQ(live.play->currentState, &GameScene::playing);
        EXPECT_EQ(left, 4);
    }
}

TEST(Interruptions, aPressDuringTheWalkThatOpensALevelTakesHimOneCellFurther) {
    LivePlay live(corridor);
    ASSERT_TRUE(live.await(GameScene::playing));
    live.wait(100);
    // Makes sure that the press comes during the walk. The walk ends in column 2, and the press
    // must not be lost but add a step to 3.
    ASSERT_EQ(live.digger().currentState, &Digger::moveRight);
    live.tap(right, 1000);
    EXPECT_EQ(live.digger().posX, 3);
}

TEST(Interruptions, aPauseInTheMidstOfAStepMakesTheNextPressNoLeap) {
    LivePlay live("level\n.D.....\n..d....\nsssssss\n...E...\nsssssss\n");
    live.wait(2000);
    live.tap(down, 700); // He has landed, and gets up.
    live.tap(right, 0);
    ASSERT_TRUE(live.await([&] { return live.digger().currentState == &Digger::moveRight; }));
    // The pause falls into the step that the first press began. After it the second press must
    // start as an ordinary one, not join with the first into a leap.
    live.pauseFor(1000);
    live.tap(right, 0);
    EXPECT_EQ(live.digger().currentState, &Digger::moveRight);
}

TEST(Interruptions, theUndoButtonSleepsWhileNothingCanBeTakenBack) {
    for (const char* floor : {"ddddddd", "sssssss"}) {
        for (const int tokens : {0, 5}) {
            LivePlay live("box criticalSave undoTokens " + std::to_string(tokens) + "\nlevel\nD......\n" + floor + "\n...E...\nsssssss\n");
            live.wait(2000);
            // This tap comes when he has just walked in and must do nothing, whatever he stands
            // on. After one step the same button answers: with tokens by the undo screen, without
            // them by the offer to get one.
            live.tap(undo, 1000);
            EXPECT_EQ(live.play->currentState, &GameScene::playing) << floor;
            live.tap(right, 500);
            live.tap(undo, 1000);
            EXPECT_EQ(live.play->currentState, tokens ? &GameScene::rewind : &GameScene::buyUndo) << floor;
        }
    }
}

TEST(Interruptions, noLookAheadBeginsUnderAnOverlayOrAfterDeath) {
    for (double moment = 0; moment < 400; moment += 50) {
        LivePlay live(corridor);
        live.wait(2000);
        // The finger is down before the back key, and the release that completes the swipe comes
        // 20 to 370 ms after it, so it falls at different points of the opening of the menu. A
        // look ahead begun there would swallow the later press, and he would stay in column 2.
        live.touch(Phase::began, middle);
        live.back();
        live.wait(moment + 20);
        live.touch(Phase::ended, {middle.x, middle.y - 100});
        live.wait(1500);
        live.play->resume();
        live.await(GameScene::playing);
        live.wait(500);
        live.tap(right, 500);
        EXPECT_EQ(live.digger().posX, 3) << moment;
    }
    LivePlay live(corridor);
    live.wait(2000);
    live.digger().sendCommand(Digger::dying);
    live.wait(1000);
    live.swipeUp();
    live.await(GameScene::died);
    live.play->restartSession();
    live.await(GameScene::playing);
    live.wait(1500);
    live.tap(right, 500);
    EXPECT_EQ(live.digger().posX, 3);
}

TEST(Interruptions, theUndoButtonTakesNoTokenOutsidePlay) {
    for (double moment = 0; moment < 250; moment += 50) {
        LivePlay live(corridor);
        live.wait(1500);
        live.tap(right, 500);
        live.touch(Phase::began, undo);
        live.back();
        live.wait(moment + 20);
        live.touch(Phase::ended, undo);
        live.wait(1500);
        live.play->resume();
        live.wait(moment / 2);
        live.tap(undo, 1000);
        // Depending on the moment, the tap may open the undo screen or not, and both are allowed.
        // What must agree is the price: a token is gone if the step back was tapped in that
        // screen, and otherwise none.
        const bool isInUndo = live.play->currentState == &GameScene::rewind;
        live.tap(stepBack);
        EXPECT_EQ(live.tokens(), isInUndo ? 4 : 5) << moment;
    }
}

TEST(Interruptions, theShieldOutlastsAPauseAsItsIconDoes) {
    LivePlay live(corridor);
    live.wait(1000);
    // Ten seconds of pause must not count: with them the shield would be long over, but in play he
    // has had little more than 1 s. After 5 s more of play it has ended.
    live.pauseFor(10'000);
    EXPECT_TRUE(live.scene().hasLifeShield);
    live.wait(5000);
    EXPECT_FALSE(live.scene().hasLifeShield);
}

TEST(Interruptions, theUndoScreenAnswersOnceAndNothingCancelsAWin) {
    LivePlay live("level\nD..E...\nsssssss\n");
    live.wait(1500);
    live.tap(right, 500);
    live.tap(undo, 600);
    live.tap(goOn);
    // goOn has been answered, so the step back tapped right after it must not take him from column
    // 3 to 2.
    live.tap(stepBack);
    live.await(GameScene::playing);
    EXPECT_EQ(live.digger().posX, 3);
    live.tap(right);
    ASSERT_TRUE(live.await([&] { return live.scene().hasWon; }));
    // The win is decided, but its state hasn't begun. Neither a resume nor a change to another
    // state may take its place.
    live.play->resume();
    live.play->changeGameState(GameScene::getEnergy);
    EXPECT_TRUE(live.await(GameScene::victory));
}

TEST(Interruptions, lookingAheadKeepsEveryFingerFromTheButtons) {
    // Three ways to get a press past the look ahead: with the same finger after the swipe, after a
    // pause in its midst, and with a second finger. He must stay in column 2, where the opening
    // walk left him.
    const std::function<void(LivePlay&)> tries[] = {
        [](LivePlay& live) { live.swipeUp(), live.tap(right); },
        [](LivePlay& live) { live.swipeUp(), live.pauseFor(1500), live.wait(600), live.touch(Phase::began, right); },
        [](LivePlay& live) { live.swipeUp(), live.touch(Phase::began, right, 2); },
    };
    for (const auto& attempt : tries) {
        LivePlay live(corridor);
        live.wait(1500);
        attempt(live);
        live.wait(1000);
        EXPECT_EQ(live.digger().posX, 2) << &attempt - tries;
    }
    LivePlay live(corridor);
    live.wait(1500);
    // The other order: the button is held before the look begins, so the step under way counts,
    // but the hold adds no further one.
    live.touch(Phase::began, right, 2);
    live.swipeUp();
    live.wait(1500);
    EXPECT_EQ(live.digger().posX, 3); // He ends the step that he had begun.
}

TEST(Interruptions, everyLoopHasItsOwnVolumeInTheFirstFrameOfPlay) {
    for (const bool isRetry : {false, true}) {
        LivePlay live("level\nD....E.\nsssslss\n");
        live.wait(2000);
        const auto volumes = [&] {
            std::vector<double> all;
            for (const Channel channel : {channels::music, channels::musicCue, channels::tileAmbient})
                all.push_back(std::round(100 * live.game.sound.getVolume(channel.first)));
            return all;
        };
        const std::vector<double> before = volumes();
        live.back();
        live.wait(1500);
        isRetry ? live.play->restartSession() : live.play->resume();
        live.await(GameScene::playing);
        live.wait(300); // He walks in again after a retry, and the exit is heard by his distance.
        EXPECT_EQ(volumes(), before) << isRetry;
    }
}

TEST(Interruptions, whoLooksAheadHearsWhatHeSees) {
    std::string deep = "level\nD......\n";
    for (int row = 0; row < 10; ++row) deep += "sssssss\n";
    LivePlay live(deep + "l..E...\nsssssss\nsssssss\nsssssss\n");
    Sound& sound = live.game.sound;
    live.wait(2000);
    ASSERT_FALSE(sound.isPlaying(channels::tileAmbient.first));
    live.swipeUp();
    live.wait(100);
    // Dragging the finger 900 units up brings the deep rows into view. The lava is in row 12, too
    // far away to be heard from row 1.
    live.touch(Phase::began, {320, 1000});
    live.touch(Phase::moved, {320, 100});
    live.wait(1500);
    ASSERT_TRUE(sound.isPlaying(channels::tileAmbient.first));
    EXPECT_NEAR(sound.source(channels::tileAmbient.first).place.value().y, sound.listener.y, 150);
}

TEST(Interruptions, aLevelBeginsBlackAndClears) {
    for (const char* mode : {"", "mode dig\ndigs 1 5"}) {
        LivePlay live(corridor + mode);
        Canvas canvas;
        // A tenth of the size is enough: the pixel at 32, 40 stands for the point 320, 400.
        const auto light = [&] { return canvas.shot(*live.game.stage.root, {.a = 0.1, .d = 0.1}, 64, 113).at(32, 40).red; };
        EXPECT_EQ(light(), 0);
        live.wait(600);
        const double early = light();
        live.wait(400);
        EXPECT_GT(early, 0);
        EXPECT_LT(early, 0.9 * light()) << mode;
    }
}

TEST(Interruptions, aNewRunHearsNothingOfTheOldOne) {
    LivePlay live("level\nD......\nsssssss\nlllllll\n...E...\n");
    const auto sounds = [&] {
        int count = 0;
        for (int channel = channels::playerMoveH.first; channel <= Sound::channelCount; ++channel) count += live.game.sound.isPlaying(channel);
        return count;
    };
    ASSERT_TRUE(live.await(GameScene::playing));
    live.wait(3000);
    live.back();
    live.wait(2000);
    EXPECT_GT(sounds(), 0); // The lava is silent, and would go on.
    live.play->restartSession();
    // Waits for the first frame without the menu, so that the count below has as little as
    // possible of the new run in it.
    ASSERT_TRUE(live.await([&] { return live.game.pages.currentOverlay().empty(); }));
    EXPECT_EQ(sounds(), 0);
}

TEST(Interruptions, aMenuThatOpensByItselfComesWithoutAFlashOfPlay) {
    for (const int lives : {0, 1, 5}) {
        LivePlay live("box criticalSave energyPoints " + std::to_string(lives) + '\n' + corridor + "mode time");
        Canvas canvas;
        const auto light = [&] { return canvas.shot(*live.game.stage.root, {.a = 0.1, .d = 0.1}, 64, 113).at(61, 20).red; };
        const auto shows = [&](const char* overlay) { return live.game.pages.currentOverlay() == overlay; };
        ASSERT_TRUE(live.await([&] { return shows(lives == 0 ? "buyEnergyOverlay" : "deathOverlay"); }));
        live.wait(2000);
        if (lives == 0) live.game.calendar.time += 3600; // A life comes by waiting.
        else ASSERT_TRUE(live.await([&] { return shows(""); }));
        double brightest = 0;
        const char* menu = lives == 1 ? "buyEnergyOverlay" : "pauseOverlay";
        // The light is measured in each frame up to the one that shows the menu; the comma lets
        // that happen inside the condition. A flash of play on the way would be brighter than the
        // menu itself, which is measured last.
        ASSERT_TRUE(live.await([&] { return brightest = std::max(brightest, light()), shows(menu); }));
        EXPECT_LE(brightest, light()) << lives;
    }
}

TEST(BadFiles, aLevelThatCannotBePlayedSaysWhy) {
    for (const char* level : {"D.E....\nsssssss", "E.D....\nsssssss", "....E.D\nsssssss", "D......\nsssEsss\nmode dig"}) {
        LivePlay live("level\n" + std::string(level));
        live.wait(100);
        EXPECT_EQ(live.game.pages.currentScene(), "mainMenu") << level;
        EXPECT_EQ(takeLogLines("level "), 1) << level;
    }
}

TEST(BadFiles, savedNumbersOfAnySizeLeaveAWinWhole) {
    for (const std::string number : {"-200", "-2147483648", "2147483647", "1e300"}) {
        // 3000000000 is more than a 32-bit int can hold and above the 1000000000 expected at the
        // end, so the pay for the win must neither push the total past that limit nor turn it
        // negative.
        std::string script = "level 1 1 3\nbox criticalSave gold 3000000000\n";
        for (const char* key : {"profile luck ", "profile luckBonus ", "criticalSave undoTokens "}) script += "box " + (key + number) + '\n';
        script += "box profile lastTimeReceivedEnergyPoints {\"year\":" + number + ",\"month\":" + number + "}\n";
        script += "box progress 1-1-3 {\"stars\":" + number + "}\n";
        LivePlay live(script);
        for (const Loot* loot : live.scene().gameManager->getLootDrop()) EXPECT_LE(loot->points, 500) << number;
        live.await(GameScene::playing);
        live.scene().hasWon = true;
        live.game.bus.send(WinGame{});
        live.wait(2000);
        EXPECT_EQ(live.game.profileManager->getGoldTotal(), 1'000'000'000) << number;
    }
}

/// Says what stands between two cells although it is at rest.
std::string findStranded(const Scene& scene) {
    for (const auto& occupant : scene.occupants) {
        const auto* mover = dynamic_cast<const Mover*>(occupant.get());
        // Passed over are those off the grid, without a picture or in motion, and M. The rest may
        // be up to 25 units from the place of their cell, and the first one beyond that is named
        // by its letter.
        if (!mover || !mover->inGrid || !mover->graphic || mover->isBusy() || mover->letter() == 'M') continue;
        const Point rest = mover->posToPixel(mover->cell());
        if (std::hypot(mover->graphic->x - rest.x, mover->graphic->y - rest.y) > 25) return {mover->letter()};
    }
    return "";
}

/// Remembers how everybody looks at each keyframe, and compares that with what undo shows.
class Looks {
public:
    // Looks are kept under the number of their keyframe in the history. Undo may add one for the
    // present as it opens; newest, which update() sets in each frame of play, tells whether it
    // did.
    explicit Looks(LivePlay& played) : live(played), listeners(played.game.bus) {
        listeners.listen<CreateNewKeyframe>([this](const CreateNewKeyframe&) { keep(); });
        listeners.listen<GameStateChange>([this](const GameStateChange& change) {
            const int last = history().count() - 1;
            if (change.currentGameState == "Rewind" && last != newest) keep(); // Undo has added the present.
            cursor = last;
        });
        listeners.listen<RewindStep>([this](const RewindStep& step) {
            // Follows the player through the history, one keyframe to a step. The comparison waits
            // until the motion is over, plus 200 ms.
            cursor += step.direction;
            settledAt = live.game.time() + step.duration + 200;
        });
    }

    /// After every frame.
    void update() {
        if (live.play->currentState == &GameScene::playing) {
            newest = history().count() - 1;
            if (live.game.time() >= nextSample) sample();
        }
        if (live.game.time() < settledAt || live.play->currentState != &GameScene::rewind) return;
        // Reset before comparing, so a step is judged once and not in every frame after it.
        settledAt = never;
        compare();
    }

private:
    static constexpr double never = 1e18, period = 100; ///< ms
    // Four samples of 100 ms: what has kept its look for about 0.4 s counts as being at rest.
    static constexpr int samplesOfRest = 4;
    struct Look {
        std::vector<double> pose, frames;
        int poseAge = 0, framesAge = 0; ///< samples in which it hasn't changed
    };

    RewindManager& history() const { return *live.scene().rewindManager; }

    static void describe(const DisplayObject& object, Look& look) {
        look.pose.push_back(object.isVisible);
        if (!object.isVisible) return;
        // Brings equal turns to one number, such as 350 to -10.
        const double turn = std::remainder(object.rotation, 360);
        for (const double value : {object.x, object.y, turn, 100 * object.xScale, 100 * object.yScale}) look.pose.push_back(std::round(value));
        if (const auto* sprite = dynamic_cast<const Sprite*>(&object)) {
            const bool isRisenEarth = sprite->sequence().ends_with("stepOff"); // It looks as if nobody had trodden on it.
            const bool isSunkEarth = sprite->sequence().ends_with("stepOn");
            // The minus sign keeps frame 3 of sinking earth from passing for frame 3 of another
            // sequence.
            look.frames.push_back(isRisenEarth ? 1 : isSunkEarth ? -sprite->frame() : sprite->frame());
        }
        if (const auto* group = dynamic_cast<const Group*>(&object)) group->forEachChild([&](const DisplayObject& child) { describe(child, look); });
    }

    static Look lookOf(const Occupant& occupant) {
        Look look;
        // The collapse wall has no letter, and undo straightens it. A gear has several frames for the same picture, and
        // coins stay taken.
        const char letter = occupant.letter();
        // Whoever isn't compared gets an empty look, which equals any other empty one, so the
        // index of everybody else stays right.
        const bool isCompared = letter && std::string_view("oc125J").find(letter) == std::string_view::npos;
        if (occupant.graphic && occupant.inGrid && isCompared) describe(*occupant.graphic, look);
        return look;
    }

    void sample() {
        nextSample = live.game.time() + period;
        now.resize(live.scene().occupants.size());
        // Occupants are matched by index, so the list has to keep its order from keyframe to undo.
        for (std::size_t i = 0; i < now.size(); ++i) {
            Look look = lookOf(*live.scene().occupants[i]);
            look.poseAge = look.pose == now[i].pose ? now[i].poseAge + 1 : 0;
            look.framesAge = look.frames == now[i].frames ? now[i].framesAge + 1 : 0;
            now[i] = std::move(look);
        }
    }

    void keep() {
        now.resize(live.scene().occupants.size());
        for (std::size_t i = 0; i < now.size(); ++i) {
            // What is stored is the last sample, not this look, which merely checks it: if
            // something has changed since, its age becomes 0, and compare() passes over it.
            const Look look = lookOf(*live.scene().occupants[i]);
            if (look.pose != now[i].pose) now[i].poseAge = 0;
            if (look.frames != now[i].frames) now[i].framesAge = 0;
        }
        kept[history().count() - 1] = now;
    }

    void compare() const {
        const auto found = kept.find(cursor);
        if (found == kept.end()) return;
        for (std::size_t i = 0; i < found->second.size(); ++i) {
            const Occupant& one = *live.scene().occupants[i];
            const Look &then = found->second[i], shown = lookOf(one);
            // Whoever was moving at the keyframe is skipped, as the sample may be up to 100 ms
            // older than the keyframe itself.
            if (then.poseAge < samplesOfRest) continue;
            const std::string who = std::string(1, one.letter()) + " in " + std::to_string(one.posX) + ',' + std::to_string(one.posY);
            EXPECT_EQ(shown.pose, then.pose) << who;
            if (then.framesAge < samplesOfRest || one.replay.isResting) continue; // Breathing is no motion.
            EXPECT_EQ(shown.frames, then.frames) << who;
        }
    }

    LivePlay& live;
    Listeners listeners;
    std::vector<Look> now;
    std::map<int, std::vector<Look>> kept; ///< by keyframe
    int cursor = 0, newest = 0;
    double nextSample = 0, settledAt = never;
};

/// KOVALT_SEEDS sets how many games are played.
TEST(Interruptions, threeFingersTheBackKeyAndLongFramesLoseNothing) {
    const char* const seeds = std::getenv("KOVALT_SEEDS");
    const std::string levels[] = {
        "level\nD.O.C..\nsdxpmdi\n.O.d.B.\npd.sO.T\n.1.o..d\nnlvixsd\n.M.W.F.\nsdpsdsp\n...E...\nsssssss\n",
        "level 1 1 7", "level 1 1 13", "level 1 1 18"};
    // The seeds take the four levels in turn, so the usual 16 games play each of them four times.
    // The seed in the trace tells which game has failed.
    for (int seed = 0; seed < (seeds ? std::atoi(seeds) : 16); ++seed) {
        SCOPED_TRACE("seed " + std::to_string(seed));
        LivePlay live("box criticalSave undoTokens 99\n" + levels[seed % std::size(levels)]);
        Random random(seed);
        int undos = 0; // the screens that have taken something back
        bool hasStepped = false;
        Listeners listeners(live.game.bus);
        listeners.listen<GameStateChange>([&](const GameStateChange&) { hasStepped = false; });
        // Adds 1 for the first step after a change of state and 0 for the rest, as exchange
        // returns the old flag. The sum is compared with the tokens spent.
        listeners.listen<RewindStep>([&](const RewindStep&) { undos += !std::exchange(hasStepped, true); });
        Looks looks(live);

        const Point places[] = {left, right, right, goOn, goOn, goOn, undo, undoDeath, middle};
        std::optional<Point> fingers[3];
        double deadFor = 0;
        const auto step = [&](double ms) {
            live.game.step(ms);
            looks.update();
            const bool isWaiting = live.play->currentState == &GameScene::playing && !live.digger().isAlive && !live.scene().hasWon;
            deadFor = isWaiting ? deadFor + ms : 0;
        };
        for (int frame = 0; frame < 4000 && live.play->currentState != &GameScene::victory; ++frame) {
            const int id = random.whole(0, 40);
            // A finger that is down is lifted, and one that is up is put down. Now and then the
            // lift comes 100 units higher, which makes it a swipe.
            if (id < 3 && fingers[id]) {
                const double swipe = random.whole(0, 9) ? 0 : 100;
                live.touch(Phase::ended, {fingers[id]->x, fingers[id]->y - swipe}, id + 1);
                fingers[id].reset();
            } else if (id < 3) {
                live.touch(Phase::began, *(fingers[id] = random.pick(places)), id + 1);
            }
            if (random.whole(0, 300) == 0) live.back();
            // The menus over play have tests of their own, and their buttons would lead away.
            if (live.game.pages.currentOverlay() == "pauseOverlay") random.whole(0, 9) ? live.play->resume() : live.play->restartSession();
            // Lives are topped up below two, so that no death spends the last one.
            live.game.profileManager->setEnergyPointsAndTimer(live.game.profileManager->getPlayerEnergy() < 2 ? 3 : 0);
            step(random.whole(0, 60) ? frameTime : random.whole(67, 600));
            ASSERT_LT(deadFor, 6000) << "a dead digger never reached the death screen";
        }

        // Lifts all fingers, or a held button would go on moving him through the checks below.
        live.game.touches.cancelAll();
        live.wait(1500);
        if (live.play->currentState == &GameScene::rewind) live.tap(goOn), live.await(GameScene::playing);
        EXPECT_EQ(99 - live.tokens(), undos);
        live.wait(5000);
        // After a win, after a death or in another state the remaining checks don't apply.
        // Otherwise the level must first come to rest, since a thing still falling is rightly
        // between two cells.
        if (live.play->currentState != &GameScene::playing || !live.digger().isAlive) continue;
        EXPECT_TRUE(live.await([&] { return live.scene().isAtRest() || !live.digger().isAlive; }));
        EXPECT_EQ(findStranded(live.scene()), "");
    }
}

} // namespace
