/*
 * Runs a whole engine without a window and checks how its parts behave over frames: screen
 * fitting, the order inside a frame, sprites, physics, and pages with their overlays. The fixtures
 * build on EngineTest, whose frames steps the engine by a fixed sixtieth of a second. What happens
 * is written into the shared string calls as short codes, so that one comparison covers both which
 * calls came and in what order. Tests that continue with the same engine empty calls in between.
 */
#include "engine/engine.h"
#include "log.h"

#include <gtest/gtest.h>

namespace {

struct EngineTest : testing::Test {
    Engine engine{{.resources = RESOURCES}};
    std::string calls;

    void frames(int count) {
        for (int i = 0; i < count; ++i) engine.step(frameTime);
    }
};

TEST_F(EngineTest, FitsTheContentToEveryScreen) {
    const ScreenSize phone = ScreenSize::ofPixels(1080, 1920), tablet = ScreenSize::ofPixels(768, 1024);
    // The content is 640 wide: 640 * 1920 / 1080 = 1137.8, rounded to 1138. The tablet would come
    // to 853, but 1024 is the least height, so 64 more show on either side. A wider screen shows
    // no more than 70 on either side.
    EXPECT_EQ(phone.contentHeight, 1138);
    EXPECT_EQ(tablet.contentHeight, 1024);
    EXPECT_EQ(tablet.visible, (Box{-64, 0, 704, 1024}));
    EXPECT_EQ(ScreenSize::ofPixels(2048, 1024).visible, (Box{-70, 0, 710, 1024})) << "the rest stays black";
    EXPECT_EQ(ScreenSize::ofPixels(1179, 2556).visible.top, 0) << "without the rounding of a scale";
}

TEST_F(EngineTest, KeepsTheOrderOfAFrame) {
    Timers timers(engine.timeline), game(engine.tnt);
    Listeners listeners(engine.bus);
    // Registered in another order than the one expected, so the result shows the engine's order:
    // inbox, timeline, tnt, and the Frame event last.
    listeners.listen<Frame>([&](const Frame&) { calls += 'f'; });
    engine.inbox.add([&] { calls += 'i'; });
    game.newTimer(0, [&] { calls += 't'; });
    timers.newTimer(0, [&] { calls += 'e'; });
    frames(1);
    EXPECT_EQ(calls, "ietf");
}

struct SpriteTest : EngineTest {
    // Nine empty frames without a texture are enough, since these tests do not draw.
    const Ref<const Sheet> sheet = std::make_shared<Sheet>(nullptr, std::vector<SheetFrame>(9), std::map<std::string, int, std::less<>>{},
                                                           Size{});
    const int backwards[3] = {6, 5, 4};
    // Two sequences share the name "once"; the first is the one found, as its three frames show.
    // The time is for one run through all frames of a sequence: 100 over three frames is two steps
    // for each, 50 is one step.
    const Sequence sequences[4] = {{.name = "once", .start = 4, .count = 3, .time = 100, .loopCount = 1},
                                   {.name = "bounce", .count = 3, .time = 50, .loopCount = 2, .isBouncing = true},
                                   {.name = "list", .frames = backwards, .time = 50},
                                   {.name = "once", .count = 9}};
    const Ref<Sprite> sprite = engine.newSprite(sheet, sequences);

    /// The frame after each step, with what the sprite told.
    std::string play(int steps) {
        // One letter for each phase, taken by its number: began, next, looped, ended.
        sprite->onSprite = [this](SpritePhase phase) { calls += "bnle"[int(phase)]; };
        calls.clear();
        sprite->play();
        for (int i = 0; i < steps; ++i) {
            frames(1);
            calls += std::to_string(sprite->frame());
        }
        return calls;
    }
};

TEST_F(SpriteTest, PlaysItsSequences) {
    // The numbers count within the sequence, from 1, and not within the sheet. The first step
    // shows the picture at time 0, so the change comes with the third and the end with the
    // seventh.
    EXPECT_EQ(play(8), "b11n22n33e33");
    EXPECT_EQ(play(1), "3") << "it is over";
    sprite->setFrame(2);
    EXPECT_EQ(play(3), "b22n3");
    sprite->setSequence("bounce");
    // A bounce runs 1, 2, 3, 2 and then starts over, without showing an outer frame twice in a
    // row. The last round therefore ends on 2.
    EXPECT_EQ(play(9), "b1n2n3n2l1n2n3n2e2");
    sprite->setSequence("list");
    sprite->timeScale = 2;
    // At double speed each step moves two frames on: 1, 3, then past the end to 2. The skipped
    // frame gets no call of its own.
    EXPECT_EQ(play(3), "b1n3l2");
    EXPECT_FALSE(sprite->setSequence("none"));
    EXPECT_EQ(sprite->sequence(), "list");
    sprite->setSequence("list");
    // Setting a sequence stops the sprite, even when it is the one already set.
    EXPECT_FALSE(sprite->isPlaying());
    EXPECT_EQ(takeLog(), "the sheet has no sequence \"none\"\n");
}

TEST_F(SpriteTest, AListenerMayChooseAnother) {
    sprite->onSprite = [this](SpritePhase phase) {
        if (phase != SpritePhase::ended) return;
        // The sprite is still inside its own step here, so it must cope with a new sequence and a
        // new start before the callback returns.
        sprite->setSequence("list");
        sprite->play();
    };
    sprite->play();
    frames(7);
    EXPECT_EQ(sprite->sequence(), "list");
    EXPECT_TRUE(sprite->isPlaying());
}

struct PhysicsTest : EngineTest {
    Ref<Rectangle> box(double x, double y, const BodyShape& shape) {
        const auto box = std::make_shared<Rectangle>(30, 30);
        box->x = x, box->y = y;
        engine.physics.addBody(*box, shape);
        return box;
    }
    void hear(DisplayObject& object, char letter) {
        // Needs the body that addBody gave the object, so box has to come first.
        object.body->onCollision = [=, this](const Collision& collision) {
            calls += letter;
            calls += collision.began ? '+' : '-';
        };
    }
};

TEST_F(PhysicsTest, FallsAsOnEarthAndRests) {
    const auto floor = box(0, 500, {.isDynamic = false}), stone = box(0, 0, {.bounce = 0});
    frames(10);
    EXPECT_EQ(stone->y, 0) << "before the start";
    engine.physics.start();
    frames(60);
    // One second of free fall at 30 units to the metre: 9.8 / 2 * 30 = 147.
    EXPECT_NEAR(stone->y, 9.8 / 2 * 30, 3);
    frames(120);
    // The floor's centre is at 500 and both boxes are 30 high, so the centres rest 15 + 15 apart.
    EXPECT_NEAR(stone->y, 470, 1);
    stone->y = 100;
    frames(1);
    // A position set on the object carries over to its body; otherwise the next step would put the
    // stone back on the floor.
    EXPECT_NEAR(stone->y, 100, 1);
}

TEST_F(PhysicsTest, TellsWhoMeetsAndParts) {
    // The two pairs mirror each other, which lets listener and circle meet. The coin lies in the
    // same place with the default filter and hears nothing.
    const Filter ear{1, 2}, noise{2, 1};
    const auto listener = box(0, 0, {.isSensor = true, .filter = ear});
    listener->body->setGravityScale(0);
    const auto circle = box(0, 0, {.isDynamic = false, .isSensor = true, .radius = 50, .filter = noise});
    const auto coin = box(0, 0, {.isDynamic = false});
    hear(*listener, 'l');
    hear(*circle, 'c');
    hear(*coin, 'x');
    engine.physics.start();
    frames(1);
    EXPECT_EQ(calls, "l+c+");
    calls.clear();
    // Ten seconds without movement: a body that had gone to sleep might miss that the circle
    // leaves.
    frames(600);
    circle->x = 300;
    frames(1);
    EXPECT_EQ(calls, "l-c-") << "it never sleeps";
    circle->x = 0;
    frames(1);
    calls.clear();
    circle->removeSelf();
    frames(1);
    // The one that stays is told of the parting, the removed one is not.
    EXPECT_EQ(calls, "l-");
}

struct PagesTest : EngineTest {
    static constexpr PageName<> a{"a"}, b{"b"}, o{"o"}, p{"p"};
    struct Noted : Page {
        // Each note is the page's name and a phase: n made, c created, w and s before and after
        // showing, h and d before and after hiding, x destroyed.
        Noted(std::string& calls, char name) : calls(calls), name(name) { note("n"); }
        ~Noted() override { note("x"); }
        void note(const char* phase) { (calls += name) += phase; }
        void create() override { note("c"); }
        void willShow() override { note("w"); }
        void didShow() override { note("s"); }
        void willHide() override { note("h"); }
        void didHide() override { note("d"); }
        std::string& calls;
        const char name;
    };
    void SetUp() override {
        for (const PageName<> page : {a, b, o, p}) {
            engine.pages.add(page, [=, this](NoParams) { return std::make_unique<Noted>(calls, page.name[0]); });
        }
        // Each test starts with scene a already shown and its notes thrown away.
        engine.pages.open(a);
        frames(1);
        calls.clear();
    }
    std::string after(int count) {
        frames(count);
        return std::exchange(calls, {});
    }
};

TEST_F(PagesTest, OpenTakesTheOverlayThenTheSceneThenLoads) {
    engine.pages.showOverlay(o);
    EXPECT_EQ(after(1), "onocowos");
    engine.pages.open(PageName<>{"none"});
    // An unknown scene is refused before anything is taken down, so the overlay and scene a are
    // still there for the next call.
    EXPECT_EQ(takeLog(), "no scene is called none\n");
    engine.pages.open(b);
    // The old overlay and scene are destroyed before b is made, so the two scenes do not exist at
    // the same time.
    EXPECT_EQ(after(1), "ohodoxahadaxbnbcbwbs");
}

TEST_F(PagesTest, OverlaysWaitForEachOther) {
    engine.pages.hideOverlay();
    engine.pages.showOverlay(o, {}, {Effect::fade, 50});
    engine.pages.showOverlay(p);
    // All requests are made before the first frame. The first hide finds nothing to hide; this one
    // lets o finish its 50 ms of fading in, three frames, and then takes it away. Only after o is
    // destroyed is p made, though it was asked for earlier.
    engine.pages.hideOverlay({Effect::zoomOutIn, 50});
    EXPECT_EQ(after(1), "onocow");
    EXPECT_EQ(after(3), "osoh");
    EXPECT_EQ(after(3), "odoxpnpcpwps");
}

TEST_F(PagesTest, AnOverlayKeepsTouchesFromTheScene) {
    const auto box = std::make_shared<Rectangle>(100, 100);
    box->onTouch = [&](const Touch& touch) {
        calls += phaseNames[int(touch.phase)][0];
        engine.touches.setFocus(touch.finger, box);
        return true;
    };
    engine.stage.scenes->insert(box);
    engine.touches.add(Phase::began, 1, {0, 0});
    EXPECT_EQ(after(1), "b");
    engine.pages.showOverlay(o);
    // The overlay cancels the touch that the box holds. Only the first letter is compared, because
    // the notes of the new page follow it.
    EXPECT_EQ(after(1).front(), 'c');
    engine.touches.add(Phase::began, 2, {0, 0});
    EXPECT_EQ(after(1), "");
}

} // namespace
