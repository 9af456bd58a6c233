/*
 * Builds a paper scroll with a title between two rollers, then swings it in and unrolls it. The
 * constructor lays everything out at full size and afterwards squeezes it into a small, turned and
 * hidden roll. `swingIn` has to come first, since it makes the scroll visible and carries it to
 * its place, and `unroll` then parts the rollers. Nearly all heights follow from the paper's,
 * which is what the screen leaves between the two margins.
 */
#include "victory/victoryScroll.h"

#include "profile/profileManager.h"
#include "sprites/victorySheets.h"

namespace {

constexpr double rollerHeight = 54, rollerReach = 300; // the second from the middle to either end
constexpr double lift = 15;                            // of the whole scroll above its margins

// A content height of 1000 falls back on the least margins, 180 and 170, and leaves 650 for the
// paper. At 1400 the margins are 210 and 196, and the paper gets 994.
double topMargin(const ScreenSize& screen) { return std::max(180.0, std::round(0.15 * screen.contentHeight)); }
double bottomMargin(const ScreenSize& screen) { return std::max(170.0, std::round(0.14 * screen.contentHeight)); }

} // namespace

VictoryScroll::VictoryScroll(ShowKit& kit, const CurrentPosition& place)
    : paperHeight(kit.game.screen.contentHeight - topMargin(kit.game.screen) - bottomMargin(kit.game.screen)),
      content(addGroupTo(*fullScroll, {10, 0})),
      topScroll(addGroupTo(*fullScroll, {0, -rollerHeight / 2})),
      botScroll(addGroupTo(*fullScroll, {0, rollerHeight / 2})),
      kit(kit),
      timers(kit.game.timeline) {
    const SpriteData sheet = kit.sheet(sprites::victoryScroll);
    addPaper(sheet);
    addTitle(place);
    // Goes in before the roller's pieces, so it lies under them, and it travels with the top
    // roller.
    putInto(*topScroll, std::make_shared<Rectangle>(paperWidth, 30), {0, 28})->fill = rgb(168, 103, 58, 0.35);
    addRoller(sheet, *topScroll, "_down");
    addRoller(sheet, *botScroll, "_up");

    topScroll->yScale = botScroll->yScale = 1.2;
    // Squeezes the paper to 54, the distance between the middles of the two closed rollers. The
    // title is part of the content and is squeezed with it.
    content->yScale = rollerHeight / paperHeight;
    fullScroll->x = 500;
    fullScroll->y = 700;
    fullScroll->xScale = fullScroll->yScale = 0.01;
    fullScroll->rotation = -90;
    fullScroll->isVisible = false;
}

void VictoryScroll::addPaper(const SpriteData& sheet) {
    constexpr double square = 100;
    putInto(*content, std::make_shared<Rectangle>(paperWidth, paperHeight))->pattern =
        Pattern{.texture = kit.texture("images/FE/temp/mapSquare.png"),
                .scaleX = square / paperWidth,
                .scaleY = square / paperHeight,
                .offsetY = 0.5};

    for (const double side : {-1, 1}) {
        for (const double half : {-1, 1}) {
            // Each side is made of two pieces, each half the paper's height and centred a quarter
            // above or below the middle, so they meet there. The negative side mirrors the pieces
            // on the right.
            const Ref<Image> border =
                putInto(*content, sheet.newImage("mapBorder"), {side * paperWidth / 2, half * paperHeight / 4});
            border->imageHeight = paperHeight / 2;
            border->anchorX = 0.56; // on its ink line
            border->xScale = -side;
        }
    }
}

void VictoryScroll::addTitle(const CurrentPosition& place) {
    if (place.level.empty()) return; // A drawn level that borrows no place has no name.
    const ProfileManager& profile = *kit.game.profileManager;
    const auto addLine = [&](const std::string& text, double depth, double size) {
        const DropShadowStyle style{.fontSize = kit.sizeToFit(text, size, rowWidth), .color = victoryGold};
        // The depth counts from the paper's top edge, but the content's origin is its middle. On
        // paper 650 high, a depth of 64 lands at y = -261.
        kit.addText(*content, text, {0, depth - paperHeight / 2}, style);
    };
    addLine(profile.getText({"areaNames", std::to_string(place.world) + "-" + std::to_string(place.area)}), 64, 48);
    addLine(profile.getText({"level"}) + " " + place.level, 108, 40);
}

void VictoryScroll::addRoller(const SpriteData& sheet, Group& roller, const std::string& way) {
    const Ref<Sprite> middle = putInto(roller, sheet.newSprite("scrollMid" + way));
    // Stretches the middle piece to fill the 600 between the two ends: a piece 120 wide gets a
    // scale of 5.
    middle->xScale = 2 * rollerReach / middle->width();
    rollerPieces.push_back(middle);
    rollerPieces.push_back(putInto(roller, sheet.newSprite("scrollLeft" + way), {-rollerReach, 0}));
    rollerPieces.push_back(putInto(roller, sheet.newSprite("scrollRight" + way), {rollerReach, 0}));
}

void VictoryScroll::swingIn() {
    const ScreenSize& screen = kit.game.screen;
    fullScroll->isVisible = true;
    timers.newTransition(fullScroll,
                         {.time = 400, .x = screen.contentWidth / 2, .xScale = 1, .yScale = 1, .transition = outQuad});
    timers.newTransition(fullScroll, {.time = 300, .rotation = 0, .transition = outCubic});
    // Height, turn and sideways move have their own times and easings, which bends the path. With
    // a content height of 1000, y ends at 180 + 325 - 15 = 490.
    timers.newTransition(
        fullScroll, {.time = 300, .delay = 50, .y = topMargin(screen) + paperHeight / 2 - lift, .transition = outSine});
}

void VictoryScroll::unroll() {
    constexpr double time = 800;
    for (const Ref<Sprite>& piece : rollerPieces) piece->play();
    kit.play(victoryAudioData::sc_scrollIn);
    // The rollers and the paper must share their time and easing. The paper's edges start at the
    // rollers' middles, 27 either way, and end there too, so with equal progress they stay
    // together all the way. Otherwise a gap would open or paper would stick out.
    timers.newTransition(topScroll, {.time = time, .y = -paperHeight / 2, .yScale = 1, .transition = inOutExpo});
    timers.newTransition(botScroll, {.time = time, .y = paperHeight / 2, .yScale = 1, .transition = inOutExpo});
    timers.newTransition(content, {.time = time, .x = 0, .yScale = 1, .transition = inOutExpo});
}
