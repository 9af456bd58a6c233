/*
 * Builds a tile's picture and body, puts them in place and takes the tile through its break, with
 * `breaking` as the state that showing, undo and breaking share. A break takes one of two ways. In
 * the slow one a subclass sets `begun`, and its `finishBreak` ends in `breakTile`; `resume` enters
 * there again after undo. In the quick one `breakAtOnce` goes through `destroy`, which drops
 * whatever was under way. A subclass calls `setGraphic` in its constructor, before any effect or
 * sound needs the graphic's place.
 */
#include "tiles/tile.h"

#include "core/game.h"
#include "kinds/alphabet.h"
#include "profile/achievementManager.h"
#include "scene/fxManager.h"
#include "scene/scene.h"
#include "scene/viewManager.h"
#include "sound/audioManager.h"
#include "sound/tileAudio.h"
#include "sprites/spriteLoader.h"
#include "world/chunkPool.h"

// The kind is held by reference and must outlive the tile, while grid properties and hp are copied
// for the tile to change. The scatter is drawn once, so `show` puts the graphic back in the same
// place each time.
Tile::Tile(Scene& scene, const TileKind& kind, GridCell start)
    : Rewinds(scene, start), kind(kind), offsetX(scene.game.looks.whole(-kind.scatter, kind.scatter)) {
    gridInfo = kind.gridInfo;
    currentHP = kind.hp;
}

// Looked up by the cell where the tile started, wherever it may be now.
const TileProperties& Tile::properties() const { return scene.levelData.at(startX, startY); }

// Zero means not looked up yet. The result of `letterOf` is used unchecked, so the tile's
// properties must have a letter.
char Tile::letter() const {
    if (!mark) mark = letterOf(properties())->letter;
    return mark;
}

Ref<Sprite> Tile::newSprite(const sprites::Definition& sheet, std::string_view sequence, double scale) const {
    const SpriteData data = scene.game.spriteLoader->get(sheet);
    const Ref<Sprite> sprite = data.newSprite(sequence);
    sprite->xScale = sprite->yScale = data.tileScale * scale;
    return sprite;
}

Ref<Image> Tile::newImage(const sprites::Definition& sheet, std::string_view frame, double scale) const {
    const SpriteData data = scene.game.spriteLoader->get(sheet);
    return data.newImage(frame, data.tileScale * scale);
}

// A lone part is itself the graphic; several go into a group, and replay is given each part as
// well as the group. The body belongs to the whole and must be added here, since `setShown` and
// `breakTile` reach through it.
void Tile::setGraphic(std::initializer_list<Ref<DisplayObject>> parts) {
    if (parts.size() == 1) {
        graphic = *parts.begin();
    } else {
        const auto group = std::make_shared<Group>();
        for (const auto& part : parts) {
            group->insert(part);
            replay.add(part);
        }
        graphic = group;
    }
    replay.add(graphic);
    scene.game.physics.addBody(*graphic, bodies::tile);
    scene.viewManager->insertObject(graphic, ViewLayer::gameSpace, sortOrder());
}

void Tile::setShown(bool isShown) {
    graphic->isVisible = isShown;
    graphic->body->setActive(isShown);
}

// A kind without a class of its own has no graphic, and nothing to place. For the others this
// wipes out what a movement cut short has left behind. A tile whose break has only begun stays
// visible.
void Tile::show() {
    if (!graphic) return;
    graphic->x = cellCentre(posX) + offsetX;
    graphic->y = cellCentre(posY);
    graphic->rotation = 0;
    setShown(breaking != Breaking::done);
}

/// Whoever has stepped on a whole tile has changed himself.
bool Tile::hasChanged() const {
    const bool isWhole = currentHP == kind.hp && breaking == Breaking::no;
    return isWhole ? Occupant::hasChanged() : Rewinds::hasChanged();
}

void Tile::resume() {
    if (breaking == Breaking::begun) finishBreak();
}

void Tile::playSound(const Cue& cue, Channel channel) const {
    scene.game.audioManager->playSound({.cue = cue, .channel = channel, .object = graphic});
}

void Tile::spawnFX(std::string_view preset, std::optional<Tint> tint) const {
    scene.fxManager->spawnFX({.preset = preset, .x = graphic->x, .y = graphic->y, .tint = tint});
}

void Tile::spawnChunks(std::string_view type, int number) const {
    scene.chunkPool->spawnChunks({.number = number, .x = graphic->x, .y = graphic->y, .chunkType = type});
}

void Tile::count(Statistic statistic) const {
    scene.game.achievementManager->recordStats({.category = statistic, .type = "total", .value = 1});
}

// The body goes at once and the picture after `removeDelay`. `breaking` is set before the record
// is kept, so undo knows the tile as broken. The cell is not opened here: callers that want that
// use `leaveGrid` themselves.
void Tile::breakTile() {
    breaking = Breaking::done;
    graphic->body->setActive(false);
    keepForUndo();
    timers.newTimer(kind.removeDelay, [this] { setShown(false); });
}

void Tile::breakAtOnce(Channel channel) {
    if (!graphic || breaking == Breaking::done) return;
    destroy();
    const bool lowPriority = kind.isBackground && channel == channels::tileBreakCollapse;
    // Set after `destroy`, which cancels all timers and would take this one too. The random wait
    // of up to 150 ms keeps tiles that break together from sounding in the same instant.
    timers.newTimer(scene.game.looks.whole(1, 150), [this, channel, lowPriority] {
        scene.game.audioManager->playSound(
            {.cue = breakSound(), .channel = channel, .lowPriority = lowPriority, .object = graphic});
    });
}

// Timers are cancelled first, or a break already under way would finish a second time later on.
// Unlike in `breakTile`, the picture goes at once.
void Tile::destroy() {
    cancelAllTimers();
    breaking = Breaking::done;
    keepForUndo();
    spawnBreakFX();
    spawnChunks(kind.chunkType);
    setShown(false);
}

const Cue& Tile::breakSound() const { return kind.breakSound; }

void Tile::spawnBreakFX() const {
    spawnFX("tileBreakFront", gridInfo.fxTint);
    spawnFX("tileBreakBack", gridInfo.fxTint);
}
