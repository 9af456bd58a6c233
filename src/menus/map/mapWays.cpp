/*
 * Draws the ways, dots and level buttons of a map from its level graph and plays how they open.
 * The constructor draws every node and button first and then dims what lies behind each unlocked
 * level. Passing a level awards its button, then opens the following nodes one after another by
 * timers, and each opening brightens the ways ahead, shows dots or unlocks a button, and gives
 * experience. Pieces are found by the index of their node, and both colour and button alpha follow
 * from the distance to the open place. A separate set of timers runs the arrow's ping.
 */
#include "map/mapWays.h"

#include "core/colorUtilities.h"
#include "map/mapMoves.h"
#include "map/pathDots.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/hudSheets.h"
#include "sprites/mapSheets.h"

namespace {

constexpr int wayFadeCells = 8, buttonFadeCells = 10;
constexpr Colour pathLockedStart = rgb(220, 200, 180, 0.45), pathLockedTarget = rgb(44, 29, 13, 0.1);
constexpr double buttonTarget = 0.3; // alpha
constexpr double dotScale = 0.6;

// All in ms.
constexpr double cellTime = 750, dotTime = 250, brightenDelay = 100, pingPeriod = 2000;

/// The fill of a way or room that lies so many cells behind the last open one.
Colour fillAt(int cellsAway) {
    // An open cell gets the default colour, without a tint. The next one already has an eighth of
    // the change, the fourth half of it, and from the eighth on the target colour stays.
    if (cellsAway == 0) return {};
    return between(pathLockedStart, pathLockedTarget, std::min(1.0, double(cellsAway) / wayFadeCells));
}

// Falls evenly from 1: five cells away gives 0.65, and ten or more give 0.3.
double buttonAlphaAt(int cellsAway) {
    return std::lerp(1.0, buttonTarget, std::min(1.0, double(cellsAway) / buttonFadeCells));
}

} // namespace

MapWays::MapWays(Game& game, LevelGraph& graph, const MapLayout& layout)
    : game(game),
      layout(layout),
      sheet(game.spriteLoader->get(sprites::levelSelectMap)),
      timers(game.timeline),
      pingTimers(game.timeline),
      paths(*view),
      dots(*view),
      mapFxUnder(*view),
      buttonGroup(*view),
      mapFxOver(*view) {
    for (const MapNode& node : graph.nodes) {
        drawCell(node);
        if (!node.level) drawDots(node);
    }
    for (const LevelEntry& level : graph.levels) {
        const View& button = buttons.emplace_back(game, level).view;
        const Point centre = layout.centreOf(level.room.cell);
        button->x = centre.x;
        button->y = centre.y;
        buttonGroup->insert(button);
    }
    // A loop of its own, since fading one level reaches the buttons of others, which must all
    // exist by then.
    for (const LevelEntry& level : graph.levels) {
        if (level.state == LevelState::unlocked) fadeBehind(level.room, level.room.distance);
    }
}

// A room is wider than its cell on its closed sides, so each piece is laid against the edges at which it is open.
void MapWays::drawCell(const MapNode& node) {
    const sprites::PathName& piece = *node.tile.piece;
    const Ref<Image> image = sheet.newImage("map_path_" + std::string(piece.file), layout.contentScale);
    // An anchor of 0 lands on the cell's left or top edge, 0.5 on its centre and 1 on its right or
    // bottom edge, so the piece grows away from the edge it is laid against.
    const Point place =
        layout.gridToPixel(node.cell.gridX + piece.anchorX - 0.5, node.cell.gridY + piece.anchorY - 0.5);
    image->anchorX = piece.anchorX;
    image->anchorY = piece.anchorY;
    image->x = place.x;
    image->y = place.y;
    paths->insert(image);
    // Cells are looked up by the index of their node later, so nodes must be drawn in the order of
    // their indexes.
    cells.push_back({image});
}

void MapWays::drawDots(const MapNode& node) {
    // The result is used unchecked, so each sprite type of a way needs an entry in the table.
    const PathDots& shape = *std::ranges::find(pathDots, node.tile.spriteType, &PathDots::spriteType);
    const std::vector<Side>& sides = node.tile.openSides;
    // The place of the side towards the parent among the open sides, such as 1 for the second.
    // From it stepOf numbers the dots for the way in which they appear.
    const int entry = int(std::ranges::find(sides, node.parentDirection) - sides.begin());
    const Point corner = layout.gridToPixel(node.cell.gridX - 0.5, node.cell.gridY - 0.5);
    for (int i = 0; i < shape.count; ++i) {
        const Ref<Image> image = sheet.newImage("mapDot", layout.contentScale);
        image->x = corner.x + std::round(shape.places[i].x * layout.contentScale);
        image->y = corner.y + shape.places[i].y * layout.contentScale;
        image->xScale = image->yScale = dotScale;
        dots->insert(image);
        // The height at rest is kept, because showDot moves the dot before it hops.
        cells[node.index].dots.push_back({image, image->y, shape.stepOf(i, entry)});
    }
}

void MapWays::fadeBehind(const MapNode& node, int openDistance) {
    for (const auto& following : {node.children, node.levelToUnlock}) {
        for (const MapNode* next : following) {
            // What lies behind a level that is already open is not dimmed from here, so the
            // descent ends at it.
            if (next->level && next->level->state != LevelState::locked) continue;
            // Counted from the open level and not from the parent: a level at 6 and a node at 9
            // are three cells apart.
            const int cellsAway = next->distance - openDistance;
            cells[next->index].image->fill = fillAt(cellsAway);
            // The dots stay hidden until open shows them.
            for (const Dot& dot : cells[next->index].dots) dot.image->isVisible = false;
            if (next->level) buttonOf(*next->level).view->alpha = buttonAlphaAt(cellsAway);
            fadeBehind(*next, openDistance);
        }
    }
}

// Returns when the button's award is over and when the last way has had its time. The old state
// and the old progress decide what is played, so both are overwritten at the end.
PassTimes MapWays::passLevel(LevelEntry& level, const LevelProgress& newProgress) {
    LevelButton& button = buttonOf(level);
    if (level.state == LevelState::locked) button.unlock();
    const double clearDelay = button.clear(level.currentProgress, newProgress);
    double endTime = clearDelay;
    if (level.state == LevelState::unlocked) {
        // Reads endTime at the moment of the call, while each step adds 750 ms to it. If the award
        // takes 1000 ms and three steps follow, endTime ends at 3250. The timers refer to the
        // nodes, so the graph must outlive them.
        const auto openInTurn = [&](MapNode& node) { timers.newTimer(endTime, [this, &node] { open(node); }); };
        forEachSubsequentChild(level.room, {.limitFunctionPerChild = [](const MapNode& node) { return !node.level; },
                                            .functionForEachChild = openInTurn,
                                            .functionForEachStep = [&] { endTime += cellTime; }});
    }
    level.state = LevelState::cleared;
    level.currentProgress = newProgress;
    return {clearDelay, endTime};
}

void MapWays::showRecord(LevelEntry& level, const LevelProgress& newProgress) {
    level.currentProgress = newProgress;
    buttonOf(level).showRecord(newProgress);
}

void MapWays::open(MapNode& node) {
    // A level that is open or cleared is left as it is, so it is not unlocked or rewarded twice.
    if (node.level && node.level->state != LevelState::locked) return;
    // The distance now counts from this node: if it lies at 7, a cell at 9 is two away and takes a
    // quarter of the fade.
    const auto comeCloser = [&](const MapNode& next) { brighten(next, next.distance - node.distance, 400); };
    forEachSubsequentChild(node, {.limit = wayFadeCells, .functionForEachChild = comeCloser});
    brighten(node, 0, 500);

    for (const Dot& dot : cells[node.index].dots) showDot(dot);
    if (node.level) {
        buttonOf(*node.level).unlock();
        node.level->state = LevelState::unlocked;
    }
    giveExperience(game, node.level ? XpSource::stageUnlock : XpSource::path, view, layout.centreOf(node.cell));
}

void MapWays::brighten(const MapNode& node, int cellsAway, double time) {
    if (node.level) {
        timers.newTransition(
            buttonOf(*node.level).view,
            {.time = time, .delay = brightenDelay, .alpha = buttonAlphaAt(cellsAway), .transition = outQuad});
    }
    // The colour is read when the timer fires, so a tint that follows another sets out from the
    // colour reached by then. The previous handle is passed in and replaced by the new one. The
    // timer refers to the cell, so the cells must stay in place meanwhile.
    timers.newTimer(brightenDelay, [this, &cell = cells[node.index], cellsAway, time] {
        cell.tint = transitionTint(timers, {.object = cell.image,
                                            .currentColor = cell.image->fill,
                                            .targetColor = fillAt(cellsAway),
                                            .time = time,
                                            .timerHandle = cell.tint});
    });
}

void MapWays::showDot(const Dot& dot) {
    Image& image = *dot.image;
    image.isVisible = true;
    image.alpha = 0;
    image.xScale = image.yScale = vanished;
    // Starts 10 units below its rest, clear and tiny, and hops up from there.
    image.y = dot.finalY + 10;

    // Dots follow each other by 250 ms. Step 2 fades in at 500, starts its hop at 580 and sounds
    // at 650 with a pitch of 100.
    const double delay = dot.step * dotTime;
    const auto sound = [this, pitch = 80.0 + 10 * dot.step] {
        game.audioManager->playSound({.cue = stageSelectAudioData::levelDotHop, .pitch = pitch});
    };
    timers.newTransition(dot.image,
                         {.time = 150, .delay = delay, .alpha = 1, .transition = outQuad, .onComplete = sound});
    playPoses(timers, dot.image, {.y = dot.finalY, .scale = dotScale, .delay = delay + 80}, hop);
}

void MapWays::pointAt(const LevelEntry& level) {
    // These timers are separate, so that cancelling them leaves tints and dots running. Emptying
    // both groups removes the former arrow and ping, so one level is pointed at.
    pingTimers.cancelAll();
    mapFxUnder->removeChildren();
    mapFxOver->removeChildren();
    const Point centre = layout.centreOf(level.room.cell);

    const auto arrow =
        std::make_shared<SpineHelper>(game, SpineParams{.spineJson = "data/spine/newsArrow/skeleton.json",
                                                        .spriteData = sprites::newsArrow,
                                                        .animationName = "pointDown"});
    arrow->x = centre.x;
    // The button's top counts from its centre, so the centre is added.
    arrow->y = centre.y + buttonOf(level).top();
    mapFxOver->insert(arrow);

    const Ref<Image> ping = sheet.newImage("tutorial_circle");
    ping->x = centre.x;
    ping->y = centre.y;
    ping->alpha = 0;
    mapFxUnder->insert(ping);
    // Each beat resets the ring, which grows for 1000 ms and has faded by 950, well before the
    // next beat at 2000.
    pingTimers.newTimer(pingPeriod, forever, [this, ping] {
        ping->xScale = ping->yScale = vanished;
        ping->alpha = 1;
        pingTimers.newTransition(ping, {.time = 1000, .xScale = 2, .yScale = 2, .transition = outExpo});
        pingTimers.newTransition(ping, {.time = 500, .delay = 450, .alpha = 0, .transition = outQuad});
    });
}
