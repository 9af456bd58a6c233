/*
 * Shows frames of the live sheets under the older names. setSequence() looks up the row of a name,
 * and showRow() then replaces all children by new art for it. The sprite is therefore a new object
 * after each change.
 */
#include "art/borrowedSprite.h"

#include "core/game.h"
#include "sprites/spriteLoader.h"
#include "victory/showKit.h"

#include <numeric>

namespace older {

// Starts with an empty sprite, so that setSequence() has a time scale to read.
BorrowedSprite::BorrowedSprite(Game& game, std::span<const Borrowed> table, std::string_view name)
    : game(game), table(table), sprite(game.newSprite(nullptr, {})) {
    setSequence(name);
}

void BorrowedSprite::setSequence(std::string_view name) {
    const auto found = std::ranges::find(table, name, &Borrowed::name);
    if (found == table.end()) return logLine("no live art stands for \"" + std::string(name) + '"');
    row = &*found;
    // The new sprite would lose the speed set on the old one.
    const double timeScale = sprite->timeScale;
    showRow();
    sprite->timeScale = timeScale;
}

void BorrowedSprite::showRow() {
    const SpriteData data = game.spriteLoader->get(row->sheet);
    removeChildren();
    frames.resize(std::size_t(row->count));
    // Takes frames that follow each other in the sheet: index 7 and a count of 3 give 7, 8, 9.
    std::iota(frames.begin(), frames.end(), data.getFrameIndex(row->from));
    if (!row->then.empty()) frames.push_back(data.getFrameIndex(row->then));
    if (row->isBackwards) std::ranges::reverse(frames);
    // Refers to the member frames, which must live as long as the sprite.
    live = {.name = row->name, .frames = frames, .time = row->time, .loopCount = row->loopCount};

    const auto addArt = [&](bool isFlipped) {
        sprite = putInto(*this, game.newSprite(data.sheet, {&live, 1}), row->offset, row->scale / data.scale);
        sprite->fill = row->fill;
        if (isFlipped) sprite->xScale *= -1;
        // Both halves meet at the middle of the cell.
        if (row->mirror == Mirror::doubled) sprite->anchorX = 1;
    };
    if (!row->over.empty()) putInto(*this, data.newImage(row->over, row->scale), row->offset);
    if (row->mirror != Mirror::flipped) addArt(false);
    if (row->mirror != Mirror::none) addArt(true);
}

void BorrowedSprite::play(std::string_view name) {
    setSequence(name);
    sprite->play();
}

Box BorrowedSprite::bounds() const {
    const auto [width, height] = row ? row->cell : Size{};
    return {-width / 2, -height / 2, width / 2, height / 2};
}

} // namespace older
