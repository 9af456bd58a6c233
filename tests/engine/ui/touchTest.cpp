/*
 * Checks who hears a touch or a key, and in which order. A touch is added to Touches, waits in the
 * inbox and is handed out by deliver(): from the topmost object hit, through its groups, down to
 * what lies beneath, until somebody takes it. What nobody takes goes to the event bus, written
 * here as `*`. The tests write each hearing as a letter and the first letter of the phase, so "Bb
 * *e " reads as box B at the beginning and the bus at the end.
 */
#include "ui/button.h"
#include "display/picture.h"

#include <gtest/gtest.h>

namespace {

/// Boxes of 100 × 100 that note what they hear, and take it when their letter is large.
struct TouchTest : testing::Test {
    Inbox inbox;
    EventBus bus;
    const Ref<Group> stage = std::make_shared<Group>();
    // Declared after the inbox, the stage and the bus, since it is built from them and has to be
    // gone before they are.
    Touches touches{inbox, *stage, bus};
    Listeners listeners{bus};
    std::string heard;

    void SetUp() override {
        listeners.listen<Touch>([this](const Touch& touch) { note('*', touch); });
    }
    void note(char letter, const Touch& touch) {
        heard += letter;
        heard += phaseNames[int(touch.phase)][0];
        heard += ' ';
    }
    Ref<Rectangle> box(char letter, Group& group, double x = 50) {
        const auto box = std::make_shared<Rectangle>(100, 100);
        box->x = x, box->y = 50;
        box->onTouch = [=, this](const Touch& touch) {
            note(letter, touch);
            // Capital letters come before small ones in ASCII, so 'B' takes the touch and 'c' lets
            // it pass.
            return letter < 'a';
        };
        group.insert(box);
        return box;
    }
    std::string touch(Phase phase, Point place, int finger = 1) {
        heard.clear();
        touches.add(phase, finger, place);
        inbox.deliver();
        return heard;
    }
    std::string tap(Point place) {
        // Only the answer to the beginning is returned. The end is still delivered, so the finger
        // is up again for the next tap.
        const std::string began = touch(Phase::began, place);
        touch(Phase::ended, place);
        return began;
    }
};

TEST_F(TouchTest, GoesDownwardUntilSomebodyTakesIt) {
    const auto group = std::make_shared<Group>();
    box('a', *stage);
    box('B', *stage);
    stage->insert(group);
    box('c', *group);
    group->onTouch = [this](const Touch& touch) { return note('g', touch), false; };
    box('d', *group, 500);
    // The group lies above B, so its box and then the group itself are asked first. B takes the
    // touch, and neither a nor the bus hears of it.
    EXPECT_EQ(tap({50, 50}), "cb gb Bb ");
    EXPECT_EQ(tap({500, 50}), "db gb *b ");
    // Nothing is hit here, so the group is not asked either, although it has a listener.
    EXPECT_EQ(tap({300, 300}), "*b ");
}

TEST_F(TouchTest, MeetsTheBoxAsItIsDrawn) {
    const auto turned = box('A', *stage);
    turned->rotation = 45;
    turned->xScale = 0.1;
    // The box is drawn as a strip 10 wide and 100 long, leaning to the upper right. This place is
    // about 42 from its middle along the strip, inside its half length of 50. The next is as far
    // off across it. Unturned and unscaled, the box would hold both.
    EXPECT_EQ(tap({50 + 30, 50 - 30}), "Ab ");
    EXPECT_EQ(tap({50 + 30, 50 + 30}), "*b ");
}

TEST_F(TouchTest, HitTestableDecidesForWhatIsNotSeen) {
    const auto group = std::make_shared<Group>();
    stage->insert(group);
    const auto object = box('A', *group);
    struct Case {
        const char* name;
        std::function<void()> make;
        bool isTouched;
    };
    // The cases build on each other: "marked" is still hidden, and from there the mark stays set
    // until "never". It makes up for the object's own state, but not for a hidden or faded group.
    for (const Case& c : {Case{"hidden", [&] { object->isVisible = false; }, false},
                          Case{"marked", [&] { object->hitTestable = true; }, true},
                          Case{"faded", [&] { object->isVisible = true, object->alpha = 0; }, true},
                          Case{"in a hidden group", [&] { group->isVisible = false; }, false},
                          Case{"in a faded group", [&] { group->isVisible = true, group->alpha = 0; }, false},
                          Case{"seen", [&] { group->alpha = object->alpha = 1; }, true},
                          Case{"never", [&] { object->hitTestable = false; }, false}}) {
        c.make();
        EXPECT_EQ(tap({50, 50}), c.isTouched ? "Ab " : "*b ") << c.name;
    }
}

TEST_F(TouchTest, AWindowHidesItsOutside) {
    const auto window = std::make_shared<Window>(60, 200);
    window->x = 30, window->y = 50;
    stage->insert(window);
    box('A', *window, 0);
    EXPECT_EQ(tap({50, 50}), "Ab ");
    // The window spans 0 to 60 and the box within it -20 to 80, so 70 is on the box but cut off.
    EXPECT_EQ(tap({70, 50}), "*b ");
}

TEST_F(TouchTest, TheFocusHoldsItsFingerWhateverHappens) {
    const auto holder = box('a', *stage);
    box('b', *stage, 500);
    holder->onTouch = [&](const Touch& touch) {
        note('h', touch);
        if (touch.phase == Phase::began) touches.setFocus(touch.finger, holder);
        return false;
    };
    EXPECT_EQ(touch(Phase::began, {50, 50}), "hb ");
    holder->isVisible = false;
    // The focus belongs to finger 1 alone, so another finger still finds its box in the usual way.
    EXPECT_EQ(touch(Phase::began, {500, 50}, 2), "bb *b ");
    // The finger is now over b and the holder is hidden, yet only the holder hears it. The bus
    // hears nothing although the holder returns false.
    EXPECT_EQ(touch(Phase::moved, {500, 50}), "hm ");
    heard.clear();
    // The cancelling is heard at once, without a delivery, and the end of that finger is then told
    // to nobody.
    touches.cancelAll(&*stage);
    EXPECT_EQ(heard, "hc ");
    EXPECT_EQ(touch(Phase::ended, {500, 50}), "");
    EXPECT_EQ(touch(Phase::ended, {500, 50}, 2), "be *e ");
    holder->isVisible = true;
    touch(Phase::began, {50, 50});
    holder->removeSelf();
    // With the holder gone from the stage its focus is gone too, so the touch goes to the box
    // under the finger.
    EXPECT_EQ(touch(Phase::ended, {500, 50}), "be *e ");
}

TEST_F(TouchTest, APushButtonTellsWhereItWasReleased) {
    const auto frame = [] { return std::make_shared<Rectangle>(80, 40); };
    PushButton button(touches, "play", frame(), frame(), [this](const Touch& touch) { note('p', touch); });
    stage->insert(button.view);
    EXPECT_EQ(touch(Phase::began, {10, 10}), "pb ");
    EXPECT_EQ(touch(Phase::moved, {300, 10}), "pm ");
    // The button spans -40 to 40 across. It goes on hearing a finger that has left it, but a
    // release out there arrives as cancelled.
    EXPECT_EQ(touch(Phase::ended, {300, 10}), "pc ");
    touch(Phase::began, {10, 10});
    EXPECT_EQ(touch(Phase::ended, {-10, 10}), "pe ");
    touch(Phase::began, {300, 10});
    // The press began beside the button, so its release over the button means nothing to it and
    // goes on to the bus.
    EXPECT_EQ(touch(Phase::ended, {10, 10}), "*e ");
}

TEST(Keys, AskGuardsFirstThenTheNewest) {
    Inbox inbox;
    Keys keys(inbox);
    std::string asked;
    std::optional<KeyListener> newest;
    const auto press = [&] {
        asked.clear();
        keys.add({"back", true});
        inbox.deliver();
        return asked;
    };
    const KeyListener guard(keys, [&](const KeyEvent&) { return asked += 'g', false; }, KeyLayer::cover);
    const KeyListener old(keys, [&](const KeyEvent&) { return asked += 'o', false; });
    const KeyListener taker(keys, [&](const KeyEvent&) { return asked += 't', true; });
    newest.emplace(keys, [&](const KeyEvent&) {
        // This listener removes itself while it is being asked. The round still has to go on to
        // the next one, and the second press has to find it gone.
        newest.reset();
        return asked += 'n', false;
    });
    // The guard is the oldest but is asked first for its layer. Then come the others from the
    // newest back, until t takes the key and o is not asked.
    EXPECT_EQ(press(), "gnt");
    EXPECT_EQ(press(), "gt");
}

} // namespace
