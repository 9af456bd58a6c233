#include "world/scenery.h"

#include "core/game.h"
#include "scene/scene.h"
#include "scene/worldManager.h"
#include "sprites/areaSheets.h"
#include "startAreas/startArea.h"
#include "world/bodies.h"

namespace {

constexpr double margin = 300; ///< seen only when the camera leaves its way, as after a death
constexpr double overlap = 8;  ///< of the pieces of a wall
constexpr int middleColumn = 4;
constexpr Colour unlit = rgb(120, 96, 130); ///< tints the gallery of the way in

constexpr ViewLayer backLayers[] = {ViewLayer::backLayer1, ViewLayer::backLayer2, ViewLayer::backLayer3};
constexpr double farAlpha = 0.4; ///< of what lies in the back layers, so that the light of the backdrop shines through

} // namespace

const sprites::AreaArt& areaArtOf(const Scene& scene) { return sprites::areaArt(scene.setup.shownStage().area); }

double Scroll::atEnd(double y, ViewLayer layer) const {
    if (layer == ViewLayer::foreground) return y + (parallaxOf(layer) - 1) * std::max(0.0, way - foregroundStart);
    return y - (1 - parallaxOf(layer)) * way;
}

Scenery::Scenery(Scene& scene, const Scroll& scroll, const StartArea* startArea, bool hasExitArea)
    : scene(scene),
      art(areaArtOf(scene)),
      props(scene.game.spriteLoader->get(art.props)),
      scroll(scroll),
      visible(scene.game.screen.visible),
      start{cellCentre(scene.playerInfo.x), cellCentre(scene.playerInfo.y)},
      exit{cellCentre(scene.worldManager->exitTile.x), cellCentre(scene.worldManager->exitTile.y)},
      backdrop(scene, art, scroll) {
    makeStalactites(!startArea);
    for (std::size_t i = 0; i < std::size(backLayers); ++i)
        makeBeams(i, start.y + (startArea ? startArea->offsets.bgCeilingOffsetY : 0));
    makeSideWalls(startArea ? startArea->offsets.fgOffsetY : visible.top - scroll.start - margin);
    makeEdges();
    const bool isFalling = scene.levelData.properties.mode == Mode::collapse;
    if (!startArea && !isFalling) makeCeiling();
    makeFloor();
    makeGloom();
    makeGrid();
    if (!startArea) makeOpening(scene.playerInfo, false);
    if (hasExitArea) makeOpening(scene.worldManager->exitTile, true);
}

Ref<Image> Scenery::add(std::string_view frame, ViewLayer layer, Point place) {
    const Ref<Image> image = props.newImage(frame);
    image->x = place.x;
    image->y = place.y;
    scene.viewManager->insertObject(image, layer);
    return image;
}

/// In the middle of the back layer with that index, and in its colour.
Ref<Image> Scenery::addFarPart(std::string_view frame, std::size_t index, double y) {
    const Ref<Image> part = add(frame, backLayers[index], {0, y});
    part->fill = art.beams[index];
    part->alpha = farAlpha;
    return part;
}

/// One row hangs from the ceiling, and one stands on the floor. More rows make the cave restless and dear to paint.
void Scenery::makeStalactites(bool hasCeiling) {
    constexpr std::size_t index = 1;
    const auto addRow = [&](double y, double yScale) {
        const Ref<Image> row = addFarPart("bg_top", index, y);
        row->anchorY = 0;
        row->yScale = yScale;
        row->rotation = scene.game.looks.whole(-5, 5);
    };
    if (hasCeiling) addRow(start.y - 2 * cellSize + art.placement.ceilingPartOffsetY, 1);
    addRow(scroll.atEnd(exit.y, backLayers[index]) + art.placement.floorPartOffsetY, -1);
}

/// They lean left and right in turns, from `top` down to the floor.
void Scenery::makeBeams(std::size_t index, double top) {
    const auto& [step, rotation, scale] = art.placement.beams[index];
    const double bottom = scroll.atEnd(exit.y, backLayers[index]) - 2 * cellSize;
    Random& random = scene.game.looks;
    int side = random.whole(-1, 1) > 0 ? 1 : -1;
    for (double y = top + step / 2 * random.whole(1, 2); y < bottom; y += step * random.whole(1, 2)) {
        const Ref<Image> beam = addFarPart("bg_mid", index, y);
        beam->xScale = side * scale;
        beam->yScale = scale;
        beam->rotation = side * random.whole(rotation.min, rotation.max);
        side = -side;
    }
}

/// They stand beside the outer columns, however wide the screen is.
void Scenery::makeSideWalls(double top) {
    const double bottom = scroll.atEnd(exit.y, ViewLayer::foreground) + visible.height();
    const double inset = art.placement.foregroundOffsetX;
    double y = top;
    for (int i = 0; y < bottom; ++i) {
        const auto addSide = [&](bool isRight) {
            const Ref<Image> wall =
                add(i % 2 == int(isRight) ? "foreground_left_1" : "foreground_left_2", ViewLayer::foreground,
                    {isRight ? scene.game.screen.contentWidth - inset : inset, y});
            wall->fill = art.rock;
            wall->anchorX = 1;
            wall->anchorY = 0;
            if (isRight) wall->xScale = -1;
            return wall->imageHeight;
        };
        addSide(false);
        y += addSide(true) - overlap;
    }
}

void Scenery::makeEdges() {
    const double width = 15 - visible.left;
    for (const double x : {visible.left + width / 2, visible.right - width / 2}) {
        const auto& edge = edges.emplace_back(std::make_shared<Rectangle>(width, exit.y));
        edge->x = x;
        edge->y = exit.y / 2;
        BodyShape solid = bodies::tile;
        solid.shape = {};
        scene.game.physics.addBody(*edge, solid);
    }
}

void Scenery::makeCeiling() {
    const Ref<Image> ceiling =
        add("endArea", ViewLayer::foreground, {(visible.left + visible.right) / 2, start.y - 35});
    ceiling->fill = art.rock;
    ceiling->anchorY = 1;
    // After a death in the first rows the camera looks above the ceiling. There the picture goes on, mirrored.
    const Ref<Image> above = add("endArea", ViewLayer::foreground, {ceiling->x, ceiling->y - ceiling->imageHeight + 1});
    above->fill = art.rock;
    above->anchorY = 0;
    above->yScale = -1;
}

void Scenery::makeFloor() {
    const double centre = (visible.left + visible.right) / 2;
    const double top = scroll.atEnd(exit.y + cellSize / 2, ViewLayer::foreground);
    const Ref<Image> floor = add("endArea", ViewLayer::foreground, {centre, top});
    floor->fill = art.rock;
    floor->anchorY = 1;
    floor->yScale = -1;
    const Colour dark = art.darkTint;
    const auto addDark = [&](double y, double height, double alpha) {
        const auto area = std::make_shared<Rectangle>(visible.width(), height);
        area->x = centre;
        area->y = y;
        area->anchorY = 0;
        area->gradient = {{dark.red, dark.green, dark.blue, alpha}, dark, Direction::down};
        scene.viewManager->insertObject(area, ViewLayer::foreground);
    };
    const double dusk = floor->imageHeight * 0.7;
    addDark(top + floor->imageHeight - dusk, dusk, 0);
    addDark(top + floor->imageHeight - 1, visible.height(), 1);
}

/// It lies over the foot of the screen, below the buttons.
void Scenery::makeGloom() {
    const Ref<Image> gloom = scene.game.newImage("images/world1/gradient.png", Size{visible.width(), 300});
    gloom->x = (visible.left + visible.right) / 2;
    gloom->y = visible.bottom;
    gloom->anchorY = 1;
    gloom->fill = art.gloom;
    scene.viewManager->insertObject(gloom, ViewLayer::gradient);
}

/// Faint lines between the cells. While the player looks ahead, a frame comes out around each.
void Scenery::makeGrid() {
    constexpr double thickness = 3;
    const double columns = scene.grid->width, rows = scene.grid->height;
    const double width = columns * cellSize, height = rows * cellSize;
    const auto grid = std::make_shared<Group>();
    const auto addLine = [&](Point middle, Size size) {
        const auto line = std::make_shared<Rectangle>(size.width, size.height);
        line->x = middle.x;
        line->y = middle.y;
        line->alpha = 0.05;
        grid->insert(line);
    };
    for (double x = 0; x <= width; x += cellSize) addLine({x, height / 2}, {thickness, height});
    for (double y = 0; y <= height; y += cellSize) addLine({width / 2, y}, {width, thickness});

    const auto frames = std::make_shared<Rectangle>(width, height);
    frames->anchorX = frames->anchorY = 0;
    frames->pattern = {.texture = scene.game.textures.get("images/FE/temp/gameGrid.png", Magnify::nearest),
                       .scaleX = 1 / columns,
                       .scaleY = 1 / rows};
    frames->alpha = 0;
    grid->insert(frames);
    scene.viewManager->insertObject(grid, ViewLayer::gameSpaceOver);
    scene.gridPropImage = frames;
}

/// An arch on the cell, and behind it a gallery that leads to the nearer wall. Only the way out is lit.
void Scenery::makeOpening(GridCell cell, bool isExit) {
    const auto& places = art.placement;
    const double side = cell.x < middleColumn ? 1 : -1;
    const Point centre{cellCentre(cell.x), cellCentre(cell.y)};
    const Point place{centre.x + side * places.openingOffset.x, centre.y + places.openingOffset.y};
    const Ref<Image> gallery = add("exitArea_back", ViewLayer::gameSpaceBack, place);
    const Ref<Image> arch = add("exitArea_front", ViewLayer::gameSpaceOver, place);
    for (const auto& part : {gallery, arch}) {
        part->anchorY = 1;
        part->xScale = side;
    }
    if (cell.x == middleColumn) keepInsideArch(gallery, centre);
    if (!isExit) {
        gallery->fill = unlit;
        return;
    }
    const Ref<Sprite> glow = props.newSprite("glow");
    glow->x = centre.x + side * places.exitGlowOffset.x;
    glow->y = centre.y + places.exitGlowOffset.y;
    glow->xScale = side * places.exitGlowScale.x;
    glow->yScale = places.exitGlowScale.y;
    glow->play();
    scene.viewManager->insertObject(glow, ViewLayer::gameSpaceBack);
}

/// In the middle column the cells on both sides are in play, so the gallery must not be seen in them.
void Scenery::keepInsideArch(const Ref<Image>& gallery, Point centre) {
    const auto window = std::make_shared<Window>(cellSize, 2 * cellSize);
    window->x = centre.x;
    window->y = centre.y;
    gallery->x -= centre.x;
    gallery->y -= centre.y;
    window->insert(gallery);
    scene.viewManager->insertObject(window, ViewLayer::gameSpaceBack);
}
