/*
 * Covers the screen with a grid of falling cubes and clears it again by sliding them off to the
 * sides. The first fall() builds the cubes and the two words, and later falls use them again.
 * Every movement is a chain of transitions whose delays are worked out beforehand, and fall() and
 * slideAway() return how long the caller has to wait. hide() ends a round at any moment, because
 * the next fall() sets each cube and word to its starting pose.
 */
#include "wipe/cubeWall.h"

#include "sprites/mapSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr int columns = 5, middleColumn = 2;
constexpr double pitch = 100, cubeSize = 128; // units at a scale of 1; neighbours overlap
constexpr Colour cubeTint = rgb(188, 154, 130);

// All in ms.
constexpr double fallTime = 210, squashTime = 42, settleTime = 84, fallSpread = 150, rowDelay = 80;
constexpr double slideTime = 336, slideSpread = 250, columnDelay = 75;
constexpr double wordGrowTime = 315, wordSettleTime = 168, secondWordDelay = 200;
constexpr double margin = 100;

constexpr double tabletWidth = 768, slideWay = 600; // units; the way is long enough up to that width

} // namespace

// The screen is measured once, and scale and rows are derived from it, so these members must stay
// declared in this order. A screen of 500 by 900 has a scale of 1 and 900 / 95 = 9.47, hence 10
// rows. Dividing by 95 although rows stand 100 apart leaves some height to spare.
CubeWall::CubeWall(Game& game)
    : game(game),
      screen(game.screen.visible),
      scale(screen.width() / (columns * pitch)),
      rows(int(std::ceil(screen.height() / (95 * scale)))),
      view(*game.stage.cover),
      timers(game.timeline) {}

// The wall is built at its first use, so that a game that never leaves its level loads no picture for it.
void CubeWall::build() {
    const double size = cubeSize * scale;
    // The top row goes in first, so each cube comes later in the view than those above it.
    for (int row = rows - 1; row >= 0; --row) {
        for (int column = 0; column < columns; ++column) {
            const Ref<Image> image = game.newImage("images/FE/transitionCube.png", Size{size, size});
            // Placed by its foot, a cube stays on its ground while it is squashed.
            image->anchorY = 1;
            image->fill = cubeTint;
            view->insert(image);
            // At a scale of 1 the middles lie at 39, 139 and so on to 439. With cubes of 128 the
            // wall reaches from -25 to 503 and so past both edges of a screen of 500.
            const Point rest{screen.left + (39 + column * pitch) * scale, screen.bottom + (3 - row * pitch) * scale};
            cubes.push_back({image, column, row, rest});
        }
    }

    const SpriteData title = game.spriteLoader->get(sprites::swipeTitle);
    firstWord = title.newImage("kovSmall");
    secondWord = title.newImage("altSmall");
    // Both words get the same y. The first stands on that line and the second hangs below it.
    firstWord->anchorY = 1;
    secondWord->anchorY = 0;
    for (const Ref<Image>& word : {firstWord, secondWord}) {
        word->x = (screen.left + screen.right) / 2;
        view->insert(word);
    }
}

double CubeWall::fall(bool hasTitle) {
    if (cubes.empty()) build();
    view->isVisible = true;
    for (const Cube& cube : cubes) drop(cube);

    // The latest moment at which a cube of the top row can come to rest. For 10 rows it is 150 +
    // 720 + 336 = 1206, so the second word starts at 723.6 and the result is 1306.6.
    const double lastLanding = fallSpread + (rows - 1) * rowDelay + fallTime + squashTime + settleTime;
    const double titleDelay = 0.6 * lastLanding;
    // Also cleared when no title is wanted, since slideAway() tells by the alpha whether there is
    // one.
    firstWord->alpha = secondWord->alpha = 0;
    if (hasTitle) {
        popUp(firstWord, titleDelay - secondWordDelay);
        popUp(secondWord, titleDelay);
    }
    return titleDelay + wordGrowTime + wordSettleTime + margin;
}

void CubeWall::drop(const Cube& cube) {
    Image& image = *cube.image;
    // The last slide left the cube beside the screen, so x has to be set again too.
    image.x = cube.rest.x;
    image.y = cube.rest.y - 300;
    image.xScale = 0.8;
    image.yScale = 1.2;
    image.alpha = 0;

    // A cube of row 3 starts between 240 and 390. The spread is larger than the delay of a row, so
    // neighbouring rows mingle.
    const double start = game.looks.whole(0, fallSpread) + cube.rowFromBottom * rowDelay;
    const double landing = start + fallTime;
    // Falls 10 too far, and the last transition takes that back. A start at 240 lands at 450, is
    // squashed until 492 and rests at 576.
    timers.newTransition(cube.image,
                         {.time = fallTime, .delay = start, .y = cube.rest.y + 10, .alpha = 1, .transition = inSine});
    timers.newTransition(cube.image,
                         {.time = squashTime, .delay = landing, .xScale = 1.1, .yScale = 0.9, .transition = inOutSine});
    timers.newTransition(cube.image, {.time = settleTime,
                                      .delay = landing + squashTime,
                                      .y = cube.rest.y,
                                      .xScale = 1,
                                      .yScale = 1,
                                      .transition = outSine});
}

void CubeWall::popUp(const Ref<Image>& word, double delay) {
    const double restY = (screen.top + screen.bottom) / 2;
    word->y = restY + 40;
    // Starts below the middle and almost without size, shoots 40 above it at 1.2 and then settles.
    word->xScale = word->yScale = 0.001;
    timers.newTransition(word, {.time = wordGrowTime,
                                .delay = delay,
                                .y = restY - 40,
                                .xScale = 1.2,
                                .yScale = 1.2,
                                .alpha = 1,
                                .transition = outQuad});
    timers.newTransition(word, {.time = wordSettleTime,
                                .delay = delay + wordGrowTime,
                                .y = restY,
                                .xScale = 1,
                                .yScale = 1,
                                .transition = inOutQuad});
}

// Needs a fall() before it, as the words do not exist until the wall is built. The result covers
// the longest wait, that of the middle column: 250 + 150 + 336 + 100 = 836.
double CubeWall::slideAway() {
    for (const Cube& cube : cubes) slide(cube);
    if (firstWord->alpha > 0) {
        blowAway(firstWord, 150);
        blowAway(secondWord, 300);
    }
    return slideSpread + middleColumn * columnDelay + slideTime + margin;
}

void CubeWall::slide(const Cube& cube) {
    // Only the sign counts. The middle column draws its side by chance, and 0 goes to the right.
    const int side = cube.column == middleColumn ? game.looks.whole(-1, 1) : cube.column - middleColumn;
    // A screen 1024 wide gives 600 * 1024 / 768 = 800.
    const double way = slideWay * std::max(1.0, screen.width() / tabletWidth);
    // Columns 0 to 4 give 0, 1, 2, 1, 0 and so wait 0, 75, 150, 75 and 0 ms longer.
    const int fromEdge = middleColumn - std::abs(middleColumn - cube.column);
    timers.newTransition(cube.image, {.time = slideTime,
                                      .delay = game.looks.whole(0, slideSpread) + fromEdge * columnDelay,
                                      .x = cube.rest.x + (side < 0 ? -way : way),
                                      .y = cube.rest.y - 0.1 * cubeSize * scale, // it flattens about its centre
                                      .xScale = 1.2,
                                      .yScale = 0.8,
                                      .transition = inCubic});
}

void CubeWall::blowAway(const Ref<Image>& word, double delay) {
    timers.newTransition(word, {.time = slideTime,
                                .delay = delay,
                                .y = word->y - 60,
                                .xScale = 2,
                                .yScale = 2,
                                .alpha = 0,
                                .transition = inQuad});
}

void CubeWall::hide() {
    // A lift may be cut short, and its transitions must not go on into the next fall.
    timers.cancelAll();
    view->isVisible = false;
}
