/*
 * Shows one outfit as a bag on a hanger with a price tag, placed by its offset from the selected
 * card, which has offset 0. `hangingAt` turns an offset into place, size, shadow and shade, which
 * `placeAt` applies at once and `moveTo` reaches by transitions. `view` moves as a whole and
 * `priceTag` sways within it. The movements run on `moveTimers`, which each `moveTo` clears, while
 * the tag's flip runs on `tagTimers` and so survives a move.
 */
#include "outfits/outfitCard.h"

#include "core/game.h"
#include "outfits/fittingRoom.h"
#include "profile/language.h"
#include "profile/profileManager.h"

namespace {

constexpr double hangerTop = 155; ///< above the middle of the bag
constexpr double tagY = 190, tagScale = 0.68, flipTime = 300;
constexpr double bagHalfWidth = 108, nameRoom = 190;
constexpr double outfitShadow = 0.25, shadowYAdjust = 10;

/// Where a card hangs, and how its shadow and its shade lie.
struct Hanging {
    Point place, scale;
    Point shadowPlace, shadowScale;
    double shade;
};

// Cards get narrower, higher and darker with distance. Offset -2 gives x -320, y -114.5, a width
// of 0.65 and a shade of 0.5. The shade is full from distance 4 on, and from 7 on the width stays
// at 0.15, where it would otherwise shrink to nothing and then turn negative.
Hanging hangingAt(int offset) {
    constexpr double line = FittingRoom::edgeTop;
    if (offset == 0) return {{0, line + 20}, {1.1, 1.1}, {0, 0}, {1, 1.1}, 0};
    const double distance = std::abs(offset), side = offset < 0 ? -1 : 1;
    return {.place = {side * (200 + 60 * distance), line - 3 * distance * distance - 5},
            .scale = {std::max(0.85 - 0.1 * distance, 0.15), 1},
            .shadowPlace = {side * 50 * distance, -shadowYAdjust * distance},
            .shadowScale = {1 + 0.15 * distance, 1 + 0.1 * distance},
            .shade = std::min(outfitShadow * distance, 1.0)};
}

/// Most cards hang beyond the screen's edge, where they are hidden so that they cost nothing.
bool isOnScreen(const Hanging& hanging, const Game& game) {
    // Compares the edge of the bag that is nearer to the middle, so a card that is partly in view
    // still counts.
    return std::abs(hanging.place.x) - bagHalfWidth * hanging.scale.x < game.screen.visible.width() / 2;
}

void put(DisplayObject& object, Point place, Point scale) {
    object.x = place.x;
    object.y = place.y;
    object.xScale = scale.x;
    object.yScale = scale.y;
}

// Gold prices are formatted as numbers, while premium ones are texts that are shown as they are,
// or as a dash if there is none.
std::string priceText(const ProfileManager& profile, const Outfit& outfit) {
    if (outfit.purchaseType != "premium") return formatNumber(profile, outfit.gold);
    return outfit.price.empty() || outfit.price == "nil" ? " - " : std::string(outfit.price);
}

struct Swing {
    double time, x, rotation;
};
// Written for direction 1 and mirrored for -1. The last swing must end at 0, or the tag would stay
// crooked.
constexpr std::array<Swing, 4> selectedTagSwings{{{100, 10, -10}, {150, -20, 10}, {200, 10, -6}, {250, 0, 0}}};
constexpr std::array<Swing, 4> otherTagSwings{{{100, 8, -4}, {150, -14, 3}, {180, 6, -2}, {200, 0, 0}}};

} // namespace

OutfitCard::OutfitCard(Game& game, const SpriteData& sheet, const Outfit& outfit)
    : game(game),
      outfit(outfit),
      shadow(sheet.newImage("clothShadow", 2)),
      shadowTint(sheet.newImage("clothShadow", 2)),
      tag(sheet.newImage("priceTag")),
      tagTint(sheet.newImage("priceTag")),
      name(game, game.profileManager->getText({"outfits", "name", std::string(outfit.file)}),
           {.fontSize = 32, .color = rgb(221, 215, 210)}),
      price(game, "", {.fontSize = 28}),
      moveTimers(game.timeline),
      tagTimers(game.timeline) {
    // Puts the origin of `view` at the hanger's top, so that the card swings and scales around the
    // point it hangs from.
    body->y = hangerTop;
    view->insert(body);

    shadow->imageHeight *= 0.9;
    shadow->fill = rgb(0, 0, 0, 50.0 / 255);
    body->insert(shadow);

    // The tag goes in before the bag, which therefore covers it when `flipTag` pulls it up. The
    // text on it stays empty until `setTag` is called.
    createPriceTag(sheet);
    createBag(sheet);

    tagTint->fill = rgb(16, 10, 32); // The tag has a shade of its own, because it sways.
    shadowTint->fill = rgb(30, 20, 60);
    shadowTint->blend = Blend::multiply;
    shadowTint->y = -24;
    // Inserted last, to darken the whole bag. Its strength is the shade from `hangingAt`.
    body->insert(shadowTint);
}

void OutfitCard::createPriceTag(const SpriteData& sheet) {
    const Ref<Image> chain = sheet.newImage("tagChain", tagScale);
    chain->y = tagY - 61;
    tag->y = tagTint->y = tagY;
    price.view->y = tagY + 10;
    priceTag->insert(chain);
    priceTag->insert(tag);
    priceTag->insert(price.view);
    // Over the text too, so that the price darkens together with its tag.
    priceTag->insert(tagTint);
    body->insert(priceTag);
}

void OutfitCard::createBag(const SpriteData& sheet) {
    constexpr double side = 130;
    const auto pictureBack = std::make_shared<Rectangle>(side, side);
    pictureBack->fill = rgb(200, 200, 200);
    const Ref<Image> picture = game.newImage(
        "assets/images/store/outfitShop/@1/portrait_" + std::string(outfit.file) + ".png", Size{side, side});
    pictureBack->y = picture->y = 10;

    const Ref<Image> plastic = sheet.newImage("cloth");
    plastic->fill = rgb(outfit.color.red, outfit.color.green, outfit.color.blue);
    const Ref<Image> hanger = sheet.newImage("hanger");
    hanger->x = 15;
    hanger->y = -135;
    name.view->y = 85;
    // Only names wider than the room are squeezed: 250 gives 0.76, while 150 stays at 1.
    name.view->xScale = std::min(1.0, nameRoom / name.textObject->width());

    for (const auto& part : std::initializer_list<Ref<DisplayObject>>{pictureBack, picture, plastic, hanger, name.view})
        body->insert(part);
}

void OutfitCard::setTag(Tag kind) {
    if (kind == Tag::notOwned) {
        price.setText(priceText(*game.profileManager, outfit));
        tag->fill = rgb(228, 138, 138);
    } else {
        price.setText(game.profileManager->getText({kind == Tag::equipped ? "equipped" : "owned"}));
        tag->fill = kind == Tag::equipped ? rgb(138, 228, 146) : rgb(109, 178, 227);
    }
    // The text must be set before it is measured here. On a tag 200 wide, a text of 160 needs 0.9,
    // while one of 100 would need 0.6 and gets the least scale, 0.68. The tint has to follow, or
    // it would not cover the tag.
    tag->xScale = tagTint->xScale = std::max(tagScale, (price.textObject->width() + 20) / tag->width());
}

// The tag rises behind the bag, changes there and comes down again after as long a pause, 900 in
// all. It uses only y, and `sway` only x and rotation, so the two can run together.
void OutfitCard::flipTag(Tag kind) {
    tagTimers.newTransition(priceTag,
                            {.time = flipTime, .y = -100, .transition = inBack, .onEnd = [=, this] { setTag(kind); }});
    tagTimers.newTimer(
        2 * flipTime, [this] { tagTimers.newTransition(priceTag, {.time = flipTime, .y = 0, .transition = outBack}); });
}

void OutfitCard::placeAt(int offset) {
    const Hanging hanging = hangingAt(offset);
    put(*view, hanging.place, hanging.scale);
    view->isVisible = isOnScreen(hanging, game);
    put(*shadow, hanging.shadowPlace, hanging.shadowScale);
    shadowTint->alpha = tagTint->alpha = hanging.shade;
}

// `direction` points back to where the card came from: offset 0 with direction 1 means that it was
// at 1. Old timers go first, as a late one could hide the card or continue an earlier swing.
void OutfitCard::moveTo(int offset, int direction) {
    moveTimers.cancelAll();
    tweenTo(offset, direction);
    sway(offset == 0, direction);
}

void OutfitCard::tweenTo(int offset, int direction) {
    const Hanging to = hangingAt(offset);
    const double time = offset == 0 ? 300 : 400;
    const bool endsOnScreen = isOnScreen(to, game);
    // The card is shown during the move if either end is on the screen, so it can slide in or out.
    // The timer hides it only after it has arrived outside.
    view->isVisible = isOnScreen(hangingAt(offset + direction), game) || endsOnScreen;
    moveTimers.newTimer(time, [=, this] { view->isVisible = endsOnScreen; });
    moveTimers.newTransition(view, {.time = time,
                                    .x = to.place.x,
                                    .y = to.place.y,
                                    .xScale = to.scale.x,
                                    .yScale = to.scale.y,
                                    .transition = outCirc});
    for (const Ref<Image>& shade : {shadowTint, tagTint})
        moveTimers.newTransition(shade, {.time = 400, .alpha = to.shade});
    // The shadow starts a little later than the card and so trails behind it.
    moveTimers.newTransition(shadow, {.time = time,
                                      .delay = offset == 0 ? 60.0 : 50.0,
                                      .x = to.shadowPlace.x,
                                      .y = to.shadowPlace.y,
                                      .xScale = to.shadowScale.x,
                                      .yScale = to.shadowScale.y});
}

void OutfitCard::sway(bool isSelected, int direction) {
    std::vector<Transition> steps;
    for (const Swing& swing : isSelected ? selectedTagSwings : otherTagSwings) {
        steps.push_back({.time = swing.time,
                         .x = swing.x * direction,
                         .rotation = swing.rotation * direction,
                         .transition = steps.empty() ? inOutQuad : inOutSine});
    }
    // The random delay keeps the tags of the other cards from swinging in step.
    steps.front().delay = isSelected ? 40 : game.looks.whole(30, 50);
    playInTurn(priceTag, std::move(steps));

    const Transition settle{.time = 250, .rotation = 0, .transition = inOutSine};
    if (!isSelected) return playInTurn(view, {settle}); // The step may have cut its swing short.
    // Rotation only, because `tweenTo` is moving and scaling the same view at this time.
    playInTurn(view, {{.time = 200, .rotation = -15 * direction, .transition = outCubic},
                      {.time = 200, .rotation = 6 * direction, .transition = inOutQuad},
                      settle});
}

// Ends at 1.1 by 1.1, the scale of offset 0, so it suits only the selected card.
void OutfitCard::squash() {
    playInTurn(view, {{.time = 100, .xScale = 1.2, .yScale = 1, .transition = outCirc},
                      {.time = 120, .xScale = 1.05, .yScale = 1.15, .transition = inOutCubic},
                      {.time = 180, .xScale = 1.1, .yScale = 1.1, .transition = inOutCubic}});
}

// Starts the first step and hands the rest to its `onEnd`, which calls this again until none is
// left. `steps` must not be empty. An `onEnd` that a step brings along is replaced, except on the
// last one.
void OutfitCard::playInTurn(const Ref<DisplayObject>& target, std::vector<Transition> steps) {
    Transition first = std::move(steps.front());
    steps.erase(steps.begin());
    if (!steps.empty()) first.onEnd = [this, target, rest = std::move(steps)] { playInTurn(target, rest); };
    moveTimers.newTransition(target, std::move(first));
}
