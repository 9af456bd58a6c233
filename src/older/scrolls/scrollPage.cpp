/*
 * Builds a sheet of paper between two rolls and moves it between an open and a closed layout. The
 * constructor puts everything in its open place first, because registering a part records its
 * current y and y-scale as the open layout. Animated moves and jumps both read that list of parts,
 * so a new part has to be registered there to follow the rolls. Both end in `restIn`, which the
 * animated path reaches through a timer.
 */
#include "scrolls/scrollPage.h"

#include "art/hud_gameplay_data.h"
#include "victory/showKit.h"

namespace older {

ScrollPage::ScrollPage(Game& game, const ScrollMargins& margins)
    : RolledPage(game, margins),
      paperHeight(game.screen.visible.height() - margins.topSpacing - margins.botSpacing - topRoll.view->height()),
      topY(-paperHeight / 2 + 40) {
    const double rollHeight = topRoll.view->height();
    addPaper(margins);
    paper->y = topRoll.view->y + paperHeight / 2;
    btmRoll.view->y = game.screen.visible.height() / 2 - margins.botSpacing - rollHeight / 2;

    constexpr double thickRoll = 1.2; // A closed roll holds all the paper.
    // Closed, the paper keeps its y and is squeezed to the height of one roll: with a roll of 60
    // and paper of 600 the y-scale is 0.1.
    addPart(paper, {paper->y, rollHeight / paperHeight});
    addPart(contents_group, {0, rollHeight / paperHeight});
    addPart(btmRoll.view, {rollHeight / 3, thickRoll});
    addPart(shadow, {-rollHeight / 3 + shadowOffsetY, 1});
    addPart(topRoll.view, {-rollHeight / 3, thickRoll});
}

void ScrollPage::addPaper(const ScrollMargins& margins) {
    using namespace hud_gameplay_data;
    const auto addSlice = [this](std::string_view name, double x, double anchorX) {
        const Ref<BorrowedSprite> slice = putInto(*paper, newSprite(game, name), {x, 0}, pieceScale);
        slice->anchor = Point{anchorX, 0.5};
        slice->yScale = paperHeight / slice->height();
        return slice->drawnWidth();
    };
    constexpr double reach = 15; // of a slice beyond the inner edge of a roll's end
    double width = game.screen.visible.width() - margins.leftSpacing - margins.rightSpacing;
    // The middle sheet fills what the two end slices leave: of 1000, slices drawn 120 and 130 wide
    // leave 750.
    width -= addSlice("Paperslice_13", topRoll.right->x + reach, 0);
    width -= addSlice("Paperslice_11", topRoll.left->x - reach, 1);
    putInto(*paper, newPaper(game, {width, paperHeight}))->toBack();
}

/// The place that the part has now is its open one.
void ScrollPage::addPart(const Ref<DisplayObject>& object, Layout closed) {
    view->insert(object);
    parts.push_back({.object = object, .open = {object->y, object->yScale}, .closed = closed});
}

void ScrollPage::animate_open(double time, double delay) {
    // Closing hid them, so they must show before the paper starts to unroll.
    contents_group->isVisible = true;
    animate(ScrollState::open, time, delay);
}

void ScrollPage::animate_closed(double time, double delay) { animate(ScrollState::closed, time, delay); }

void ScrollPage::animate(ScrollState goal, double time, double delay) {
    startRolling(goal, delay, [this, goal, time] {
        for (const Part& part : parts) {
            const auto [y, yScale] = part.in(goal);
            animation.newTransition(part.object, {.time = time, .y = y, .yScale = yScale, .transition = outQuad});
        }
        // The extra 50 ms let the transitions finish before the contents vanish and the page comes
        // to rest.
        animation.newTimer(time + 50, [this, goal] {
            if (goal == ScrollState::closed) contents_group->isVisible = false;
            restIn(goal);
        });
    });
}

void ScrollPage::jumpTo(ScrollState goal) {
    for (const Part& part : parts) {
        part.object->y = part.in(goal).y;
        part.object->yScale = part.in(goal).yScale;
    }
    restIn(goal);
}

} // namespace older
