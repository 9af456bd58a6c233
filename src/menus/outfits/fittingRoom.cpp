/*
 * Builds the shop's scenery from panels and stretched pictures in two views, `closet` and `stage`.
 * Later insertions cover earlier ones, so the order of the calls in the constructor is the order
 * of depth. Both sides of the room come from the same code, with a side of -1 or 1 that mirrors
 * the distances from the middle. Afterwards only the digger, who is rebuilt inside a group of his
 * own, and the curtains change.
 */
#include "outfits/fittingRoom.h"

#include "core/spineHelper.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/outfitShopSheet.h"
#include "sprites/outfits.h"

namespace {

constexpr double sides[] = {-1, 1};
constexpr double backWallX = 200;
// The heights at which the walls meet the ground. The digger's soles, at -180, lie between them,
// so he stands in front of the back wall.
constexpr double backWallFoot = -232, frontWallFoot = -142, skirtingHeight = 28;
constexpr double edgeMiddle = -40, edgeWidth = 384;
constexpr double poleY = -470, lampSpacing = 150, solesY = -180;
constexpr double diggerScale = 0.52, rootBelowSoles = 19;

Box centredScreen(const Box& visible) {
    return {-visible.width() / 2, -visible.height() / 2, visible.width() / 2, visible.height() / 2};
}

/// The upright strip between two distances from the middle, on one side.
Box strip(double side, double inner, double outer, double top, double bottom) {
    // On the left the outer distance is the smaller x: 200 and 285 become -285 and -200. Without
    // the min and max the box would have a negative width there.
    return {std::min(side * inner, side * outer), top, std::max(side * inner, side * outer), bottom};
}

/// Lifts the lower corner, and with `both` also the upper one, that is nearer to the middle of the room.
Corners slant(double side, double lift, bool both) {
    // The inner corner is the right one on the left side and the left one on the right side. With
    // a lift of 90, a foot at -142 rises to -232 at its inner end.
    const Point lower{0, -lift}, upper{0, both ? -lift : 0};
    if (side < 0) return {.topLeft = {}, .bottomLeft = {}, .bottomRight = lower, .topRight = upper};
    return {.topLeft = upper, .bottomLeft = lower, .bottomRight = {}, .topRight = {}};
}

// Only centres the picture on the box. The callers have already given it the box's size.
void place(Group& group, const Ref<Picture>& picture, const Box& box) {
    picture->x = (box.left + box.right) / 2;
    picture->y = (box.top + box.bottom) / 2;
    group.insert(picture);
}

} // namespace

FittingRoom::FittingRoom(Game& game, const SpriteData& sheet)
    : game(game), sheet(sheet), screen(centredScreen(game.screen.visible)) {
    createCloset();
    // The ground of the stage. The walls are drawn over it down to their feet, and the floor's
    // front edge covers its lower end at -40.
    addPanel(*stage, {screen.left, edgeMiddle - 400, screen.right, edgeMiddle})->fill = rgb(85, 123, 172);
    createWalls();
    createBeams();
    // The group goes in before the curtains, which must hide the digger. It keeps this depth when
    // `createDigger` refills it later.
    stage->insert(diggerGroup);
    createDigger();
    createCurtain();
    createLights();
    createFloor();
}

FittingRoom::~FittingRoom() = default;

// Without a pattern the panel is plain, and the caller sets a fill or a gradient on the result.
Ref<Rectangle> FittingRoom::addPanel(Group& group, const Box& box, std::string_view pattern) {
    const auto panel = std::make_shared<Rectangle>(box.width(), box.height());
    if (!pattern.empty()) {
        const std::string path = "assets/images/store/outfitShop/@1/" + std::string(pattern) + ".png";
        const Ref<const Texture> texture = game.textures.get(path, Magnify::nearest);
        // A texture that is missing counts as size 0 instead of being read through null.
        const Size tile = texture ? texture->size : Size{};
        // The scale is the share of the panel that one tile covers, so tiles keep their own size
        // on panels of any size. A tile of 64 on a width of 400 gives 0.16.
        panel->pattern =
            Pattern{.texture = texture, .scaleX = tile.width / box.width(), .scaleY = tile.height / box.height()};
    }
    place(group, panel, box);
    return panel;
}

Ref<Image> FittingRoom::addStretched(Group& group, std::string_view frame, const Box& box) {
    const Ref<Image> image = sheet.newImage(frame);
    image->imageWidth = box.width();
    image->imageHeight = box.height();
    place(group, image, box);
    return image;
}

void FittingRoom::createCloset() {
    // The same colour twice, with different alpha, so that the gradient changes only in strength
    // and not in hue.
    constexpr Colour gloom = rgb(48, 20, 20, 0.5), clear = rgb(48, 20, 20, 0);
    addPanel(*closet, {screen.left, edgeMiddle, screen.right, screen.bottom}, "woodPattern");
    addPanel(*closet, {screen.left, edgeMiddle, screen.right, 110})->gradient = Gradient{gloom, clear};
    for (const double side : sides) {
        addPanel(*closet, strip(side, 60, screen.right, edgeMiddle, screen.bottom))->gradient =
            Gradient{clear, gloom, side < 0 ? Direction::left : Direction::right};
    }

    // On a short screen the shelf goes behind the bar rather than behind the price tags.
    const double shelfTop = std::max(screen.bottom - 214, 370.0);
    // On a screen narrower than 768 the bevel keeps its width and runs over the edges instead of
    // being squeezed.
    const double halfWidth = std::max(screen.right, 384.0);
    // Starts 10 above the bevel's lower end and is drawn first, so no gap shows between them. On a
    // tall screen it ends 6 below the bottom edge.
    addPanel(*closet, {screen.left, shelfTop + 140, screen.right, shelfTop + 220})->fill = rgb(90, 48, 34);
    addStretched(*closet, "bevel_full", {-halfWidth, shelfTop, halfWidth, shelfTop + 150});
}

void FittingRoom::createFloor() {
    // The 8 spare units make up for the shift towards the middle. A width of 1000 gives a scale of
    // 1.3125, so each half is 504 wide and reaches from 1 past the middle to 503.
    const double scale = std::max(1.0, (screen.width() + 8) / 2 / edgeWidth);
    for (const double side : sides) {
        const Ref<Image> half = sheet.newImage("outfitShop_floor");
        // The picture serves the left half as it is and is mirrored for the right one.
        half->xScale = -side * scale;
        half->yScale = scale;
        half->x = side * (edgeWidth * scale / 2 - 1); // They overlap a little, so that no seam shows.
        half->y = edgeMiddle;
        stage->insert(half);
    }
}

void FittingRoom::createWalls() {
    addPanel(*stage, {-backWallX, screen.top, backWallX, backWallFoot}, "pattern");
    addStretched(*stage, "rodape_slice_back", {-backWallX, backWallFoot - skirtingHeight, backWallX, backWallFoot});
    for (const double side : sides) createSideWall(side);
}

void FittingRoom::createSideWall(double side) {
    constexpr double depth = frontWallFoot - backWallFoot, skirtingTop = frontWallFoot - skirtingHeight;
    const Ref<Rectangle> slanted =
        addPanel(*stage, strip(side, backWallX, wallX, screen.top, frontWallFoot), "pattern");
    // Only the foot is slanted, and it climbs from -142 to the back wall's foot at -232. The
    // skirting below lifts both inner corners, so it keeps its height of 28 and meets the one on
    // the back wall.
    slanted->corners = slant(side, depth, false);
    slanted->fill = rgb(214, 208, 228);
    addStretched(*stage, "rodape_slice_diagonal", strip(side, backWallX, wallX, skirtingTop, frontWallFoot))->corners =
        slant(side, depth, true);

    addPanel(*stage, strip(side, wallX, screen.right, screen.top, frontWallFoot), "pattern");
    addStretched(*stage, "rodape_slice_front", strip(side, wallX, screen.right, skirtingTop, frontWallFoot));
    for (const Point corner : {Point{backWallX, backWallFoot}, Point{wallX, frontWallFoot}})
        addPanel(*stage, strip(side, corner.x - 2, corner.x + 2, screen.top, corner.y))->fill = rgb(51, 60, 75);
}

/// The light of the two inner lamps lies behind the digger, where it does not pale his colours.
void FittingRoom::createBeams() {
    constexpr Colour bright = rgb(255, 246, 208, 0.5), faint = rgb(255, 246, 208, 0.04);
    for (const double side : sides) {
        const double lampX = side * lampSpacing / 2;
        const Ref<Rectangle> beam = addPanel(*stage, {lampX - 22, poleY + 20, lampX + 22, solesY});
        beam->gradient = Gradient{bright, faint};
        // These offsets count from the beam's own corners. For the lamp at 75, the lower left
        // corner moves from 53 to -128 and the right one from 97 to 128. So both beams end on the
        // same spot, as wide as the pool of light.
        beam->corners =
            Corners{.topLeft = {}, .bottomLeft = {-lampX - 106, 0}, .bottomRight = {-lampX + 106, 0}, .topRight = {}};
    }
    constexpr double poolRadius = 128;
    // A corner radius of half the side makes a circle, which `yScale` flattens to an ellipse lying
    // on the ground.
    const auto pool = std::make_shared<Rectangle>(2 * poolRadius, 2 * poolRadius, poolRadius);
    pool->fill = bright;
    pool->y = solesY;
    pool->yScale = 0.17;
    stage->insert(pool);
}

void FittingRoom::createLights() {
    constexpr int count = 4;
    for (int i = 0; i < count; ++i) {
        // Gives -1.5, -0.5, 0.5 and 1.5, so the lamps hang at -225, -75, 75 and 225. The inner two
        // must match the places in `createBeams`.
        const double fromMiddle = i - (count - 1) / 2.0;
        const Ref<Sprite> light = sheet.newSprite("lights_on");
        light->anchorY = 0.25; // the lamp, above its beam
        light->x = lampSpacing * fromMiddle;
        light->y = poleY + 4;
        light->rotation = 10 * fromMiddle;
        stage->insert(light);
    }
}

void FittingRoom::createCurtain() {
    for (std::size_t i = 0; i < curtains.size(); ++i) {
        curtains[i] =
            std::make_shared<SpineHelper>(game, SpineParams{.spineJson = "data/spine/outfitShop/curtain/skeleton.json",
                                                            .spriteData = sprites::outfitShop,
                                                            .animationName = "Close_Idle",
                                                            .animLoop = false});
        // `sides` and `curtains` run in step, the left one first. The right curtain is the left
        // one mirrored.
        curtains[i]->x = sides[i] * (wallX - 75);
        curtains[i]->y = poleY;
        curtains[i]->xScale = -sides[i];
        stage->insert(curtains[i]);
    }
}

void FittingRoom::createDigger() {
    // Takes away the old digger and his shadow, so this can be called again whenever the outfit
    // changes.
    diggerGroup->removeChildren();
    const Ref<Image> shadow = game.newImage("images/shadow.png");
    shadow->xScale = shadow->yScale = 2.3;
    shadow->alpha = 0.5;
    shadow->y = solesY;
    diggerGroup->insert(shadow);

    // The skin is read from the profile at each call. It picks both the sprites and the skin
    // within the skeleton, and the two must agree.
    const std::string skin = game.profileManager->getSkinSpine();
    const auto digger = std::make_shared<SpineHelper>(game, SpineParams{.spineJson = "data/spine/player/skeleton.json",
                                                                        .spriteData = sprites::outfit(skin),
                                                                        .skin = skin,
                                                                        .animationName = "Idle"});
    digger->xScale = digger->yScale = diggerScale;
    // The skeleton's root lies 19 below the soles, so it is lowered by that much to put the soles
    // on the shadow.
    digger->y = solesY + rootBelowSoles;
    diggerGroup->insert(digger);
}

void FittingRoom::playCurtains(std::string_view animation) {
    for (const Ref<SpineHelper>& curtain : curtains)
        curtain->changeAnimation({.newAnimation = animation, .loop = false});
}

// Whether the curtains are already open is not recorded, so each call starts the animation and the
// sound.
void FittingRoom::openCurtains() {
    playCurtains("Open");
    game.audioManager->playSound({.cue = outfitShop_AudioData::curtainOpen});
}

void FittingRoom::closeCurtains() {
    playCurtains("Close");
    game.audioManager->playSound({.cue = outfitShop_AudioData::curtainClose});
}
