/*
 * Builds a dialog out of stacked rounded rectangles: a board, a title ribbon over its top edge,
 * outlined labels and two-state buttons. All of it hangs in one view centred on the screen's
 * content, where later insertions are drawn over earlier ones. A press goes from PushButton
 * through newButton's handler to leave, which shrinks the board away and then runs the button's
 * own action. The constructor only builds the board; appear must be called for the entrance to
 * play.
 */
#include "hud/panel.h"

#include "core/game.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"

namespace {

constexpr double edge = 7;  // of ink, in units
constexpr double foot = 13; // under a button
constexpr double boardWidth = 600;
constexpr double almostNothing = 0.0001;

// Order in a list is drawing order, the first at the back. y stands before x so that a shape
// shifted only up or down can leave x out.
struct Shape {
    double width, height, cornerRadius;
    Colour fill;
    double y = 0, x = 0;
};

Ref<Group> newShapes(std::initializer_list<Shape> shapes) {
    const auto group = std::make_shared<Group>();
    for (const Shape& shape : shapes) {
        const auto rectangle = std::make_shared<Rectangle>(shape.width, shape.height, shape.cornerRadius);
        rectangle->fill = shape.fill;
        rectangle->x = shape.x;
        rectangle->y = shape.y;
        group->insert(rectangle);
    }
    return group;
}

Colour darker(const Colour& colour, double part) { return between(rgb(0, 0, 0), colour, part); }
Colour lighter(const Colour& colour, double part) { return between(colour, colours::white, part); }

// The bottom edge must stay put when the button is pressed, so what the outline loses in height is
// made up by a shift of drop / 2. At height 96 the outline runs from -54.5 to 54.5 at rest and
// from -41.5 to 54.5 when pressed. The face keeps its size and sinks by 13, from -6.5 to 6.5,
// where it covers the dark foot.
Ref<Group> newFace(Game& game, const std::string& text, const ButtonStyle& style, bool isPressed) {
    const double width = style.width, height = style.height, drop = isPressed ? foot : 0;
    const Colour face = isPressed ? darker(style.face, 0.78) : style.face;
    const Ref<Group> group = newShapes({
        {width, height + foot - drop, 26, colours::ink, drop / 2},
        {width - 2 * edge, height + foot - drop - 2 * edge, 20, darker(style.face, 0.5), drop / 2},
        {width - 2 * edge, height - 2 * edge, 20, face, (drop - foot) / 2 + drop / 2},
        {width - 56, 7, 3.5, lighter(face, 0.45), (drop - foot) / 2 + drop / 2 - height / 2 + edge + 9},
    });
    const Ref<Group> label = newLabel(game, text, {.size = style.fontSize});
    const double room = width - 36;
    if (label->width() > room) label->xScale = label->yScale = room / label->width();
    label->y = (drop - foot) / 2 + drop / 2 + 2;
    group->insert(label);
    return group;
}

/// Two tails behind, and the band in front.
Ref<Group> newRibbon(Game& game, const std::string& title) {
    const Ref<Group> label = newLabel(game, title, {.size = 60});
    // Each tail's centre lies 10 outside the band's end. At the least width, 280, a tail spans 100
    // to 200 from the middle, so 40 of it hides behind the band and 60 shows.
    const double width = std::max(280.0, label->width() + 70);
    const Ref<Group> ribbon = newShapes({
        {100, 76, 4, colours::ink, 20, -width / 2 - 10},
        {100, 76, 4, colours::ink, 20, width / 2 + 10},
        {100 - 2 * edge, 76 - 2 * edge, 2, rgb(170, 40, 56), 20, -width / 2 - 10},
        {100 - 2 * edge, 76 - 2 * edge, 2, rgb(170, 40, 56), 20, width / 2 + 10},
        {width, 88, 6, colours::ink},
        {width - 2 * edge, 88 - 2 * edge, 2, rgb(240, 86, 74)},
        {width - 2 * edge, 16, 2, rgb(206, 52, 62), 29},
        {width - 50, 6, 3, rgb(255, 160, 146), -28},
    });
    ribbon->insert(label);
    return ribbon;
}

} // namespace

Ref<Group> newLabel(Game& game, const std::string& text, const LabelStyle& style) {
    const auto group = std::make_shared<Group>();
    // With channels from 0 to 1, white adds up to 3 and is bright; brown gives about 0.67 and is
    // drawn once, without rim or shadow.
    const bool isBright = style.colour.red + style.colour.green + style.colour.blue > 1.6;
    TextStyle letters{.font = std::string(kv_fonts::title), .size = style.size, .width = style.width};
    if (isBright) letters.emboss = {.highlight = colours::ink, .shadow = colours::ink};
    if (isBright) {
        const Ref<Text> shadow = game.newText(text, letters);
        shadow->fill = colours::ink;
        shadow->y = style.size / 12;
        group->insert(shadow);
    }
    const Ref<Text> label = game.newText(text, letters);
    label->fill = style.colour;
    group->insert(label);
    return group;
}

// The handler holds the game by reference, so the game must outlive the button. The action runs on
// the ended phase alone, as the handler's last statement.
std::unique_ptr<PushButton> newButton(Game& game, const std::string& text, const ButtonStyle& style,
                                      std::function<void()> action) {
    return std::make_unique<PushButton>(game.touches, text, newFace(game, text, style, false),
                                        newFace(game, text, style, true),
                                        [&game, action = std::move(action)](const Touch& touch) {
                                            if (touch.phase == Phase::began)
                                                game.audioManager->playSound({.cue = buttons_audioData::buttonPress});
                                            if (touch.phase != Phase::ended) return;
                                            game.audioManager->playSound({.cue = buttons_audioData::buttonRelease});
                                            action();
                                        });
}

Panel::Panel(Game& game, Group& parent, double height, const std::string& title)
    : view(parent), game(game), timers(game.timeline), keys(game.keys, [](const KeyEvent&) { return true; }) {
    view->x = game.screen.contentWidth / 2;
    view->y = game.screen.contentHeight / 2;
    // Each layer leaves a rim of the one below it. The last two share their top edge, because 12
    // less height and a shift of -6 cancel out there; at the bottom 12 units of the darker one
    // show as a lip.
    view->insert(newShapes({
        {boardWidth, height, 56, colours::ink},
        {boardWidth - 2 * edge, height - 2 * edge, 50, rgb(252, 248, 231)},
        {boardWidth - 34, height - 34, 38, rgb(168, 103, 58)},
        {boardWidth - 44, height - 44, 34, rgb(207, 159, 98)},
        {boardWidth - 44, height - 56, 34, rgb(250, 226, 170), -6},
    }));
    const Ref<Group> ribbon = newRibbon(game, title);
    ribbon->y = -height / 2 + 10;
    view->insert(ribbon);
}

void Panel::addText(const std::string& text, double y, const LabelStyle& style) {
    const Ref<Group> label = newLabel(game, text, style);
    label->y = y;
    view->insert(label);
}

void Panel::addButton(const std::string& text, Point place, const ButtonStyle& style, std::function<void()> action) {
    // The action is handed to leave instead of being called here, so a second button pressed
    // during the exit has its action dropped.
    buttons.push_back(newButton(game, text, style, [this, action = std::move(action)] { leave(action); }));
    buttons.back()->view->x = place.x;
    buttons.back()->view->y = place.y;
    view->insert(buttons.back()->view);
}

void Panel::appear() {
    // The transition names only its targets, so the tiny scale has to be set first.
    view->xScale = view->yScale = almostNothing;
    timers.newTransition(view, {.time = 350, .xScale = 1, .yScale = 1, .transition = outBack});
}

void Panel::leave(std::function<void()> then) {
    // Nothing here resets the flag: a panel leaves once, and a later call returns without running
    // its callback.
    if (isLeaving) return;
    isLeaving = true;
    timers.newTransition(view, {.time = 300,
                                .y = game.screen.visible.top,
                                .xScale = almostNothing,
                                .yScale = almostNothing,
                                .transition = inBack,
                                .onEnd = std::move(then)});
}
