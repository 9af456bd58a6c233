/*
 * Gathers figures about levels into a table and paints their opening moments into one picture. A
 * row of the table joins the checker's verdict, the presses and spare time of the ways that come
 * with the level, and the totals of a fresh playthrough. For the picture each level runs in a game
 * of its own up to a fixed moment, and a shot of it goes into the next place of a grid.
 */
#include "areaSurvey.h"

#include "profile/profileManager.h"
#include "render/canvas.h"
#include "scene/gameManager.h"
#include "script/playthrough.h"

#include <iomanip>
#include <numeric>
#include <ostream>

namespace {

// std::setw is spent on the next output, so it is set again for each cell. It cuts nothing: a
// longer cell pushes the rest to the right.
void printRow(std::ostream& out, const auto&... cells) {
    constexpr int columnWidth = 9;
    ((out << std::setw(columnWidth) << cells), ...) << std::endl;
}

// The smaller of the two when both ways have a figure: 300 and 120 give "120". A dash when neither
// has one.
std::string tellTimeToSpare(const Files& resources, const DrawnLevel& drawn) {
    const auto win = findTimeToSpare(resources, drawn.level, drawn.win);
    const auto all = findTimeToSpare(resources, drawn.level, drawn.all);
    if (!win && !all) return "-";
    return std::to_string(win && all ? std::min(*win, *all) : win ? *win : *all);
}

} // namespace

void printTable(const Files& resources, const std::vector<NamedLevel>& levels, Seconds patience, std::ostream& out) {
    printRow(out, "level", "mode", "rows", "win", "all", "spoil", "spare", "gold", "coins", "diamonds");
    for (const auto& [place, drawn] : levels) {
        const Verdict verdict = check(resources, drawn.level, patience);
        const std::string spoil = verdict.way && verdict.isExhaustive ? std::to_string(verdict.mistakes.size()) : "?";
        // The playthrough ends with this statement, so the score is copied out of it.
        const Score score = Playthrough(resources, drawn.level).scene.gameManager->getScore();
        printRow(out, place.level, nameOf(drawn.level.properties.mode), drawn.level.height, countPresses(drawn.win),
                 countPresses(drawn.all), spoil, tellTimeToSpare(resources, drawn), score.gold.total,
                 score.coin.valueInLevel(), score.diamond.valueInLevel());
    }
}

Pixels paintSheet(const Files& resources, const std::vector<NamedLevel>& levels) {
    constexpr int columns = 8, width = 240, height = 426, gap = 6; // pixels
    constexpr double screenWidth = 640;                            // units
    constexpr double openingTime = 280;                            // ms; the level's name slides in right after
    // Rounds up: 9 levels give (9 + 7) / 8 = 2 rows.
    const int rows = (int(levels.size()) + columns - 1) / columns;
    Pixels sheet = Pixels::clear(columns * (width + gap), rows * (height + gap));
    Canvas canvas;
    for (int i = 0; const auto& [place, drawn] : levels) {
        Game game({.resources = resources});
        game.profileManager->loadLanguage(); // The lines of a dig level carry a text.
        Scene scene(game, drawn.level, {.borrowedStage = place});
        Listeners frames(game.bus);
        // Stepping the game moves the scene only through this listener. It is declared after the
        // scene, so it goes before the scene does.
        frames.listen<Frame>([&](const Frame& frame) { scene.update(frame.dt); });
        scene.start();
        while (game.time() < openingTime) game.step(frameTime);
        canvas.forgetSurfaces();
        // 240 / 640 = 0.375 pixels for a unit, so the height of 426 shows 1136 units.
        const Transform toPixels{.a = width / screenWidth, .d = width / screenWidth};
        // Level 9, counted from 0, lands in column 1 and row 1, at 246, 432.
        sheet.paste(canvas.shot(*scene.view, toPixels, width, height), i % columns * (width + gap),
                    i / columns * (height + gap));
        ++i;
    }
    return sheet;
}
