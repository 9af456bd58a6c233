// The tree of the screen, as it is measured and as it is drawn.
#include "render/canvas.h"
#include "engine/engine.h"

#include <gtest/gtest.h>

namespace {

Ref<Rectangle> square(Group& group, double size, const Colour& fill = {}, Point place = {}) {
    const auto shape = std::make_shared<Rectangle>(size, size);
    shape->fill = fill;
    shape->x = place.x;
    shape->y = place.y;
    group.insert(shape);
    return shape;
}

void expectColour(const Pixels& picture, int x, int y, const Colour& wanted) {
    const Colour found = picture.at(x, y);
    // Alpha is not compared. The tolerance of 0.02 is about 5 steps of 255, which leaves room for
    // rounding in an 8-bit picture.
    for (const auto channel : {&Colour::red, &Colour::green, &Colour::blue}) {
        EXPECT_NEAR(found.*channel, wanted.*channel, 0.02) << "at " << x << ", " << y;
    }
}

struct Drawing : testing::Test {
    Canvas canvas;
};

constexpr Transform centred{.left = 50, .top = 50};
constexpr Colour black{0, 0, 0}, grey{0.5, 0.5, 0.5}, red{1, 0, 0};

} // namespace

TEST(Display, aGroupMeasuresAllItsChildrenAsScaled) {
    const View outer, inner(*outer);
    // Hidden children count too: this one spans 15 to 25 and the mirrored one below -15 to 15, so
    // together they are 40 wide.
    square(*inner, 10, {}, {20, 0})->isVisible = false;
    square(*inner, 10)->xScale = -3;
    EXPECT_DOUBLE_EQ(inner->width(), 40);
    inner->xScale = 0.5;
    inner->rotation = 90;
    // A group's own scale and rotation leave its own width alone; its parent sees them. Halved and
    // turned by 90 degrees, the 40 become a height of 20 in outer, and the point (20, 0) lands at
    // y = 10.
    EXPECT_DOUBLE_EQ(inner->width(), 40);
    EXPECT_NEAR(outer->height(), 20, 1e-9);
    EXPECT_NEAR(inner->toContent({20, 0}).y, 10, 1e-9);
    EXPECT_NEAR(inner->toLocal({0, 10}).x, 20, 1e-9);
}

TEST_F(Drawing, textsWrapAndKnowTheAccentsOfPortuguese) {
    Engine engine({.resources = RESOURCES});
    for (const char* font : {"Kickflip INT", "Chinacat", "Comic Book"}) {
        const auto text = [&](const char* words, double width = 0) {
            return engine.newText(words, {.font = font, .size = 40, .width = width});
        };
        // At this width each word needs a line of its own, so the text is three lines high.
        EXPECT_NEAR(text("dig dig dig", 90)->height(), 3 * text("dig")->height(), 1) << font;
        // A font that drew one and the same substitute for both letters would give equal pictures.
        EXPECT_NE(canvas.shot(*text("ã"), 1).bytes, canvas.shot(*text("ç"), 1).bytes) << font;
    }
}

TEST_F(Drawing, blendsAndLeavesAloneWhatIsTransparent) {
    const Colour top{0.5, 1, 0};
    // Worked on the grey of 0.5 below: multiply gives 0.5 * 0.5 = 0.25 for red, screen 1 - 0.5 *
    // 0.5 = 0.75, and add stops at 1, where green would reach 1.5.
    const std::pair<Blend, Colour> cases[] = {{Blend::normal, top},
                                              {Blend::multiply, {0.25, 0.5, 0}},
                                              {Blend::screen, {0.75, 1, 0.5}},
                                              {Blend::add, {1, 1, 0.5}}};
    for (const auto& [blend, mixed] : cases) {
        const View view;
        square(*view, 100, grey);
        square(*view, 20, top)->blend = blend;
        // With alpha 0 this square must leave the grey as it was in each blend mode. It lies 30
        // right of the centre, hence the look at x = 80.
        square(*view, 20, {top.red, top.green, top.blue, 0}, {30, 0})->blend = blend;
        const Pixels picture = canvas.shot(*view, centred, 100, 100);
        expectColour(picture, 50, 50, mixed);
        expectColour(picture, 80, 50, grey);
    }
}

TEST_F(Drawing, alphaMultipliesDownTheTreeAndLaterChildrenLieAbove) {
    const View view, inner(*view);
    const auto first = square(*inner, 20, red);
    square(*inner, 20, black);
    // Red was inserted first and so lies below black until this call. On top, with both alphas at
    // 0.5, it leaves 0.5 * 0.5 = 0.25 of its red.
    first->toFront();
    first->alpha = inner->alpha = 0.5;
    expectColour(canvas.shot(*view, centred, 100, 100), 50, 50, {0.25, 0, 0});
}

TEST_F(Drawing, windowsTurnAndNest) {
    const View view;
    const auto outer = std::make_shared<Window>(80, 20), inner = std::make_shared<Window>(100, 100);
    view->insert(outer);
    outer->insert(inner);
    outer->rotation = 45;
    inner->x = 50; // leaves the right half
    square(*inner, 400, red);
    const Pixels picture = canvas.shot(*view, centred, 100, 100);
    // In the turned axes of outer, red may show from 0 to 40 along and 10 to either side. This
    // pixel is 28 along; the next is at -28, which inner cuts off. The last is 21 along but 21
    // aside, and would be red had the window not turned.
    expectColour(picture, 70, 70, red);
    expectColour(picture, 30, 30, black);
    expectColour(picture, 80, 50, black);
}

TEST(Events, reachThoseWhoListenWhenTheirTurnComes) {
    struct Ping {
        int depth;
    };
    EventBus bus;
    Listeners first(bus), second(bus), third(bus), late(bus);
    std::string heard;
    first.listen<Ping>([&](const Ping& ping) {
        heard += "a" + std::to_string(ping.depth);
        // Ends the recursion: the Ping sent from inside this callback comes back here with depth
        // 1.
        if (ping.depth > 0) return;
        second.removeAll();
        bus.send(Ping{1});
        // Added while Ping 0 is still being delivered, and after Ping 1 has gone round, so it
        // hears neither. The removed second is skipped in both.
        late.listen<Ping>([&](const Ping&) { heard += "late"; });
    });
    second.listen<Ping>([&](const Ping&) { heard += "b"; });
    third.listen<Ping>([&](const Ping& ping) { heard += "c" + std::to_string(ping.depth); });
    bus.send(Ping{0});
    EXPECT_EQ(heard, "a0a1c1c0");
}
