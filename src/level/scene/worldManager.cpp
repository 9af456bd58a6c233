/*
 * Turns the level data into occupants of the scene, then passes time, digs, steps and pushes on to
 * them. `loadWorld` comes first: it rewrites the cells around start and exit, then makes the
 * tiles, the things and beasts, and last the scenery. `tileCount` marks where the tiles end in the
 * scene's list; the update begins behind it, and the search for a tile's offset stops there.
 * `initializeWorld` and `startGame` work on what was loaded and can run again for a new try.
 */
#include "scene/worldManager.h"

#include "base/log.h"
#include "core/game.h"
#include "digger/digger.h"
#include "items/item.h"
#include "kinds/alphabet.h"
#include "profile/profileManager.h"
#include "scene/digScreen.h"
#include "scene/gameScore.h"
#include "scene/scene.h"
#include "sound/audioManager.h"
#include "sound/worldAudio.h"
#include "startAreas/startArea.h"
#include "tiles/tile.h"
#include "world/banners.h"
#include "world/collapseWall.h"
#include "world/scenery.h"

#include <cmath>
#include <ranges>

namespace {

constexpr double focusLine = 300;       // where the camera holds the digger on the screen
constexpr double escapeFocusLine = 450; // and where it does while the cave falls
constexpr double exitLine = 720;        // where the exit stands in the end
constexpr double bannerLine = 500;      // of the names of area and level
constexpr double wallBannerLine = 265;  // the same in a collapse level, where nobody can wait until they have gone
constexpr double diggerOffsetY = 60;    // of his picture from the centre of his cell

bool hasTreasure(const LevelData& level) {
    return level.properties.mode == Mode::artifact || level.properties.mode == Mode::scroll;
}

struct GridPlace {
    int x, y;
};

/// Of several doors of one kind the last counts.
GridPlace findLast(const LevelData& level, std::string_view door) {
    // The search runs backwards, and the base of a reverse iterator lies one behind its element,
    // hence the - 1. In a level 9 cells wide, index 20 gives column 3 and row 3. The door must
    // exist: without one the index would be -1 and the column 0.
    const auto found = std::ranges::find(level.level | std::views::reverse, door, &TileProperties::name);
    const int index = int(found.base() - level.level.begin()) - 1;
    return {index % level.width + 1, index / level.width + 1};
}

/// The cells between a door and the nearer wall, if there are any.
template <class Call> void towardsWall(int doorX, Call&& call) {
    // The door itself is left out. A door in column 3 yields 1 and 2, one in column 6 the columns
    // from 7 on, and one in column 4 nothing.
    if (doorX < 4) {
        for (int x = 1; x < doorX; ++x) call(x);
    } else if (doorX > 4) {
        for (int x = doorX + 1; x <= levelWidth; ++x) call(x);
    }
}

void reportUnknown(const Scene& scene, const std::string& what, const std::string& kind) {
    const CurrentPosition& place = scene.setup.currentStage;
    const std::string level = place.level.empty() ? "a drawn level" : "level " + ProfileManager::progressKey(place);
    logLine(level + ": no " + what + " is called " + kind);
}

} // namespace

WorldManager::WorldManager(Scene& scene)
    : gearManager(scene), geyserManager(scene), lavaManager(scene), scene(scene), timers(scene.game.tnt) {}
// Defined here because the header only declares the classes behind the unique pointers, and
// deleting them needs their full definitions.
WorldManager::~WorldManager() = default;

std::string WorldManager::findFault(const LevelData& level) {
    if (level.width != levelWidth || level.height < 1 || int(level.level.size()) != level.width * level.height) {
        return "cells are missing";
    }
    for (const char* door : {"startTile", "exitTile"}) {
        if (std::ranges::find(level.level, door, &TileProperties::name) == level.level.end()) {
            return std::string("there is no ") + door;
        }
    }
    // In one row, the cells that `openWays` rewrites between a door and the wall could swallow the
    // other door. With the start in column 3 and the exit in column 1, the start's way covers 1
    // and 2, and so the exit. In a treasure level the exit gets no way, so only the start's is
    // tested.
    const GridPlace start = findLast(level, "startTile"), exit = findLast(level, "exitTile");
    if (start.y == exit.y) {
        bool isInTheWay = false;
        if (!hasTreasure(level)) towardsWall(exit.x, [&](int x) { isInTheWay |= x == start.x; });
        towardsWall(start.x, [&](int x) { isInTheWay |= x == exit.x; });
        if (isInTheWay) return "start and exit lie in each other's way to the wall";
    }
    if (level.properties.mode == Mode::dig && level.camera.empty()) return "no camera object grants any digs";
    return {};
}

// The order matters: tiles are made from the names that `openWays` has changed, `tileCount` must
// be taken before the first thing or beast is added, and the scenery needs camera settings, which
// are reckoned from the start and exit that `openWays` found.
void WorldManager::loadWorld() {
    openWays();
    makeTiles();
    geyserManager.makeWater();
    if (scene.levelData.properties.mode == Mode::collapse) collapse = std::make_unique<CollapseWall>(scene);
    tileCount = scene.occupants.size();
    makeEntities();
    if (hasScenery()) makeScenery();
}

bool WorldManager::hasScenery() const { return !scene.setup.isBare && !scene.setup.isUnseen; }

bool WorldManager::isFirstLevel() const { return scene.setup.shownStage().level == "1"; }

void WorldManager::makeScenery() {
    // Must exist before the camera settings are asked for, because its offsets replace some of
    // them.
    if (isFirstLevel()) startArea = makeStartArea(scene);
    const CameraSettings camera = getCameraSettings();
    // The limit is negative when the exit lies too near the start. In classic mode without a start
    // area it is the exit's depth below the start less 480, so an exit 300 units below gives -180,
    // and the way becomes 0.
    scenery = std::make_unique<Scenery>(scene,
                                        Scroll{.start = camera.startPosition_Y,
                                               .way = std::max(0.0, camera.limitPosition_Y),
                                               .foregroundStart = -camera.startForegroundParallaxAt_Y},
                                        startArea.get(), !hasTreasure(scene.levelData));
    if (startArea) startArea->load();
    if (scene.setup.shownStage().level.empty()) return;
    // The gradient layer does not scroll, so a collapse level's banner takes its screen height as
    // it is. In the last case the camera's start is subtracted to get a height in the level: with
    // a start at -200, the line of 500 becomes 700.
    if (startArea) banners = std::make_unique<Banners>(scene, startArea->offsets.bannerY);
    else if (camera.cameraMode == CameraMode::escape)
        banners = std::make_unique<Banners>(scene, wallBannerLine, ViewLayer::gradient);
    else banners = std::make_unique<Banners>(scene, bannerLine - camera.startPosition_Y);
}

/// Finds the start and the exit, and opens the cells between each of them and the nearer wall.
void WorldManager::openWays() {
    LevelData& level = scene.levelData;
    TileProperties *start = nullptr, *exit = nullptr; // of several the last counts
    for (int y = 1; y <= level.height; ++y) {
        for (int x = 1; x <= level.width; ++x) {
            TileProperties& cell = level.at(x, y);
            if (cell.name == "startTile") {
                // An earlier start turns into open ground when a later one is found, which agrees
                // with `findLast`.
                if (start) start->name = "open";
                start = &cell;
                scene.playerInfo = {x, y};
            } else if (cell.name == "exitTile") {
                if (exit) exit->name = "open";
                exit = &cell;
                exitTile = {x, y};
            }
        }
    }
    // The start leaves no tile behind, while the exit keeps its name and gets one, as do the cells
    // of its way below.
    if (start) start->name = "open";
    if (scene.setup.isBare) return;
    towardsWall(scene.playerInfo.x, [&](int x) { level.at(x, scene.playerInfo.y).name = "open"; });
    if (hasTreasure(level)) return;
    towardsWall(exitTile.x, [&](int x) { level.at(x, exitTile.y).name = "exitTile"; });
}

void WorldManager::makeTiles() {
    for (int y = 1; y <= scene.levelData.height; ++y) {
        for (int x = 1; x <= scene.levelData.width; ++x) {
            const std::string& kind = scene.levelData.at(x, y).name;
            if (kind == "open") continue;
            if (auto tile = makeTile(scene, kind, {x, y})) scene.occupants.push_back(std::move(tile));
            else reportUnknown(scene, "tile", kind);
        }
    }
}

void WorldManager::makeEntities() {
    const LevelData& level = scene.levelData;
    const auto forEachCell = [&](const auto& make) {
        for (int y = 1; y <= level.height; ++y) {
            for (int x = 1; x <= level.width; ++x) make(x, y, level.at(x, y));
        }
    };
    const auto add = [&](std::unique_ptr<Mover> entity, const std::string& kind) {
        if (entity) scene.occupants.push_back(std::move(entity));
        else reportUnknown(scene, "item or beast", kind);
    };
    forEachCell([&](int x, int y, const TileProperties& cell) {
        // In an artifact or scroll level the exit cell gets the thing named after the mode,
        // whatever item the cell itself names.
        const bool isGoal = hasTreasure(level) && x == exitTile.x && y == exitTile.y;
        const std::string kind(isGoal ? nameOf(level.properties.mode) : cell.item);
        if (!kind.empty()) add(makeItem(scene, kind, {x, y}, cell), kind);
    });
    // A second pass, so that beasts come after the things in the occupants and are updated after
    // them.
    forEachCell([&](int x, int y, const TileProperties& cell) {
        if (!cell.enemy.empty()) add(makeBeast(scene, cell.enemy, {x, y}, cell), cell.enemy);
    });
    if (level.properties.mode == Mode::dig) {
        // Each camera object sends its `type` as an amount of digs, but the first gets no flag. So
        // `flags[0]` belongs to the second object, and `activateCheckpoint(1)` raises it.
        for (const CameraObject& checkpoint : level.camera) {
            scene.game.bus.send(
                GameScore{.type = ScoreType::dig, .owner = ScoreOwner::total, .ammount = checkpoint.type});
            if (&checkpoint == &level.camera.front()) continue;
            auto pair = makeItem(scene, "timeFlag", {checkpoint.posX, checkpoint.posY}, {});
            // The occupants own the flag. This plain pointer has to be taken before the ownership
            // moves on.
            flags.push_back(pair.get());
            scene.occupants.push_back(std::move(pair));
        }
    }
}

// The mode comes first, then the start area, whose offsets replace the start position but not the
// mode. The limit comes last, because it depends on the start position finally chosen.
CameraSettings WorldManager::getCameraSettings() const {
    const Mode mode = scene.levelData.properties.mode;
    const double digger = cellCentre(scene.playerInfo.y) + diggerOffsetY;
    CameraSettings settings{.cameraMode = CameraMode::classic,
                            .startPosition_Y = focusLine - digger,
                            .limitPosition_Y = 0,
                            .startTrackingTargetAt_Y = 0,
                            .startForegroundParallaxAt_Y = -600};
    if (mode == Mode::collapse) {
        settings.cameraMode = CameraMode::escape;
        settings.startPosition_Y = escapeFocusLine - digger;
    } else if (mode == Mode::dig && !scene.levelData.camera.empty()) {
        settings.cameraMode = CameraMode::puzzle;
        settings.startPosition_Y = -topOfDigScreen(scene.levelData.camera.front());
    }
    if (startArea) {
        const StartArea::Offsets& offsets = startArea->offsets;
        settings.startPosition_Y = offsets.cameraStart;
        settings.startTrackingTargetAt_Y = offsets.cameraStartsTrackingAtY;
        settings.startForegroundParallaxAt_Y = -offsets.fgStartMove;
    }
    // This is the distance travelled from the start, not a position. With the exit at 1500 and a
    // start at -100 it is 680, since 1500 - 100 - 680 leaves the exit at 720.
    settings.limitPosition_Y = cellCentre(exitTile.y) - (exitLine - settings.startPosition_Y);
    return settings;
}

void WorldManager::initializeWorld() {
    // Beginning again within the 500 ms must not leave the earlier timer to start the music a
    // second time.
    timers.cancelAll();
    if (!hasScenery()) return;
    timers.newTimer(500, [this] { playLevelMusic(); });
    if (startArea) startArea->initialize();
    if (banners) banners->initialize();
}

void WorldManager::startGame() {
    gearManager.startGears();
    geyserManager.startGeysers();
    if (collapse) collapse->startCollapse();
    if (banners) banners->start();
}

void WorldManager::playLevelMusic() {
    const auto& [world, area, level] = scene.setup.shownStage();
    const WorldAudio& audio = worldAudio(area);
    const auto loop = [this](const Cue& cue, Channel channel) {
        scene.game.audioManager->playSound({.cue = cue, .channel = channel, .loops = -1});
    };
    if (isFirstLevel()) {
        loop(audio.startArea, channels::ambient);
        loop(audio.gameplayMusic, channels::music);
    } else if (scene.levelData.properties.mode == Mode::collapse) {
        loop(area == 4 && level == "18" ? audio.final : audio.collapse, channels::music);
        loop(audio.ambient, channels::ambient);
    } else {
        loop(audio.gameplayMusic, channels::music);
    }
    // The way out is heard when he comes near.
    scene.game.audioManager->playSound({.cue = audio.exit, .channel = channels::musicCue, .loops = -1, .volume = 0});
}

void WorldManager::startMusic() {
    if (!isFirstLevel()) return;
    scene.game.audioManager->playSound({.cue = worldAudio(scene.setup.shownStage().area).ambient,
                                        .channel = channels::ambient,
                                        .loops = -1,
                                        .fadein = 300,
                                        .volume = 100});
}

void WorldManager::updateExitMusic() {
    const int columns = std::abs(scene.digger->posX - exitTile.x), rows = std::abs(scene.digger->posY - exitTile.y);
    // From seven cells away in either direction the volume stays as last set. Nearer, it falls by
    // 7.5 for each cell: 3 columns and 2 rows give 62.5, while 6 and 6 count as 10 and give 25.
    if (columns >= 7 || rows >= 7) return;
    const double volume = 100 - 7.5 * std::min(10, columns + rows);
    scene.game.audioManager->setVolume({.channel = channels::musicCue.first, .volume = volume});
}

void WorldManager::update(double dt) {
    if (hasScenery()) updateExitMusic();
    lavaManager.update();
    geyserManager.update(dt);
    // Tiles are passed over. The loop holds iterators into the occupants, so an update must not
    // add or remove any. The digger is skipped here and has his turn last.
    for (const auto& occupant : scene.occupants | std::views::drop(tileCount)) {
        if (occupant.get() != scene.digger) occupant->update(dt);
    }
    static_cast<Occupant*>(scene.digger)->update(dt);
    if (startArea) startArea->update();
}

void WorldManager::dig(GridCell cell, int power) {
    scene.grid->forEach(cell, [=](Occupant& occupant) { occupant.takeDig(power); });
}

void WorldManager::stepOn(GridCell cell, Occupant& mover) {
    scene.grid->forEach(cell, [&](Occupant& occupant) { occupant.stepOn(mover); });
}

void WorldManager::stepOff(GridCell cell, Occupant& mover) {
    scene.grid->forEach(cell, [&](Occupant& occupant) { occupant.stepOff(mover); });
}

void WorldManager::pushObjects(GridCell cell, int direction, double delay) {
    scene.grid->forEach(cell, [=](Occupant& occupant) { occupant.takePush(direction, delay); });
}

void WorldManager::checkForShatter(GridCell cell, const TileKind& kind) {
    constexpr int power = 10;
    for (const auto& [columns, rows] : {std::pair{1, 0}, {-1, 0}, {0, -1}, {0, 1}}) {
        scene.grid->forEach(cell.beside(columns).below(rows), [&](Occupant& occupant) {
            const auto* tile = dynamic_cast<const Tile*>(&occupant);
            // Kinds are compared by address, so both tiles must refer to the same `TileKind`
            // object; an equal copy would not match.
            if (tile && &tile->kind == &kind) occupant.takeDig(power);
        });
    }
}

void WorldManager::destroyTile(GridCell cell) {
    scene.grid->forEach(cell, [](Occupant& occupant) {
        if (auto* tile = dynamic_cast<Tile*>(&occupant)) tile->breakAtOnce(channels::tileBreak);
    });
}

std::vector<GridCell> WorldManager::getPath(GridCell from, GridCell to) const {
    return pathFind(*scene.grid, from, to);
}

// `line` must lie between 1 and the number of flags, which is one less than the number of camera
// objects.
void WorldManager::activateCheckpoint(int line) { flags[std::size_t(line - 1)]->take(); }

const DisplayObject* WorldManager::getCollapseGraphic() const { return collapse ? collapse->panel.get() : nullptr; }

Tint WorldManager::getTileTint(GridCell cell) const {
    const GridInfo* info = scene.grid->getGridInfo(cell);
    return (info ? info->fxTint : Tint{}).orWhite();
}

/// It also knows a tile that has left the grid, or has not entered it yet.
Point WorldManager::getTileOffset(GridCell cell) const {
    // Searches the occupants one by one instead of the grid. The tiles must therefore keep their
    // places at the front of the list. An occupant of the cell that is not a tile is passed over.
    for (const auto& occupant : std::span(scene.occupants).first(tileCount)) {
        if (occupant->cell() != cell) continue;
        if (const auto* tile = dynamic_cast<const Tile*>(occupant.get())) return {tile->offsetX, 0};
    }
    return {};
}
