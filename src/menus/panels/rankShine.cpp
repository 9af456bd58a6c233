/*
 * Adds an endlessly turning image of rays to the board, clipped by a mask to the card's paper, and
 * then the stars around the same middle. The constructor does all the work, rays first, so that
 * the stars lie above them. The transitions belong to `timers`, which runs on the game's timeline.
 */
#include "panels/rankShine.h"

#include "base/centre.h"
#include "core/game.h"

namespace {

constexpr double raysSide = 1040;    // reaches the card's far corners
constexpr double turnTime = 56'000;  // ms
constexpr double rim = 7, foot = 10; // of the card, which the rays leave free

struct Star {
    Point place; ///< from the badge's middle
    double side;
    double twinkleTime; ///< ms; they differ, so that the stars never keep step
};
constexpr Star stars[] = {
    {{-118, -58}, 40, 700},
    {{124, -36}, 31, 560},
    {{112, 30}, 23, 830},
    {{-130, 22}, 25, 470},
};

} // namespace

RankShine::RankShine(Game& game, PanelBoard& board, Point middle) : game(game), board(board), timers(game.timeline) {
    addRays(middle);
    addStars(middle);
}

void RankShine::addRays(Point middle) {
    const Box& card = board.card;
    const Box paper{card.left + rim, card.top + rim, card.right - rim, card.bottom - rim - foot};
    const Ref<const Texture> mask = game.textures.get("assets/images/rankUp/cardMask.png");
    const Ref<MaskedGroup> clip = board.add(std::make_shared<MaskedGroup>(mask), centreOf(paper));
    // Fits the mask to the paper whatever the texture's size: a paper 500 wide and a mask 250 wide
    // give 2.
    clip->maskScaleX = paper.width() / mask->size.width;
    clip->maskScaleY = paper.height() / mask->size.height;

    const Ref<Image> rays = game.newImage("assets/images/rankUp/rays.png", Size{raysSide, raysSide});
    // The group stands at the paper's centre, so its children need that taken off. If the paper's
    // centre is at y = -5, a `middle.y` of -231 becomes -226.
    rays->x = middle.x - clip->x;
    rays->y = middle.y - clip->y;
    clip->insert(rays);
    timers.newTransition(rays, {.time = turnTime, .rotation = 360, .cycle = forever});
}

void RankShine::addStars(Point middle) {
    for (const Star& star : stars) {
        const Ref<Image> image = game.newImage("assets/images/rankUp/star.png", Size{star.side, star.side});
        board.add(image, {middle.x + star.place.x, middle.y + star.place.y});
        // Takes the star down to half its size and back: 40 becomes 20.
        timers.newTransition(image, {.time = star.twinkleTime,
                                     .xScale = 0.5,
                                     .yScale = 0.5,
                                     .transition = inQuad,
                                     .cycle = forever,
                                     .backAndForth = true});
    }
}
