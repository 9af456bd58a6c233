#include "world/scenery.h"

#include "core/game.h"
#include "scene/scene.h"
#include "scene/worldManager.h"
#include "sprites/areaSheets.h"
#include "startAreas/startArea.h"
#include "world/bodies.h"

#include <cmath>

namespace {

constexpr double margin = 300; ///< seen only when the camera leaves its way, as after a death
constexpr double overlap = 8;
constexpr int middleColumn = 4;
constexpr Colour unlit = rgb(120, 96, 130); ///< tints the gallery of the way in

constexpr ViewLayer backLayers[] = {ViewLayer::backLayer1, ViewLayer::backLayer2, ViewLayer::backLayer3};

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
      exit{cellCentre(scene.worldManager->exitTile.x), cellCentre(scene.worldManager->exitTile.y)} {
    makeBackdrop();
    for (int i = 0; i < 3; ++i) makeBeams(i, startArea);
    makeSideWalls(startArea ? startArea->offsets.fgOffsetY : visible.top - scroll.start - margin);
    makeEdges();
    const bool isFalling = scene.levelData.properties.mode == Mode::collapse;
    if (!startArea && !isFalling) makeCeiling();
    makeFloor();
    makeGloom();
    makeGrid();
    if (!startArea) makeOpening(scene.playerInfo.x, scene.playerInfo.y, false);
    if (hasExitArea) makeOpening(scene.worldManager->exitTile.x, scene.worldManager->exitTile.y, true);
}

Ref<Image> Scenery::add(std::string_view frame, ViewLayer layer, Point place) {
    const Ref<Image> image = props.newImage(frame);
    image->x = place.x;
    image->y = place.y;
    scene.viewManager->insertObject(image, layer);
    return image;
}

void Scenery::makeBackdrop() {
    const double top = visible.top - scroll.start - margin;
    const double bottom = scroll.atEnd(exit.y, ViewLayer::background) + visible.height() + margin;
    const auto shadeAt = [&](double y) {
        return between(art.top.background, art.bottom.background, std::min(1.0, (y - top) / (bottom - top)));
    };
    double y = top;
    for (int i = 0; y < bottom; ++i) {
        const int position = props.getFrameIndex(i % 2 ? "backdrawing_2" : "backdrawing_1");
        const SheetFrame* frame = props.sheet->frame(position);
        if (!frame) return;
        const double height = frame->height * visible.width() / frame->width;
        // Each panel carries its share of the gradient, which saves painting the screen a second time.
        const auto panel = std::make_shared<Rectangle>(visible.width(), height);
        panel->pattern = {.sheet = props.sheet, .position = position};
        panel->gradient = {shadeAt(y), shadeAt(y + height), Direction::down};
        panel->x = (visible.left + visible.right) / 2;
        panel->y = y;
        panel->anchorY = 0;
        panel->xScale = (i + 1) / 2 % 2 ? -1 : 1;
        scene.viewManager->insertObject(panel, ViewLayer::background);
        y += height - overlap;
    }
}

/// Stalactites below the ceiling, their like on the floor, and beams in between, the further back the
/// lighter.
void Scenery::makeBeams(int index, const StartArea* startArea) {
    const auto& places = art.placement;
    const ViewLayer layer = backLayers[index];
    const auto colour = std::array{&sprites::AreaColours::beamsFront, &sprites::AreaColours::beamsMid,
                                   &sprites::AreaColours::beamsBack}[std::size_t(index)];
    Random& random = scene.game.looks;
    const auto degrees = [&](const sprites::Range& range) { return random.whole(range.min, range.max); };
    const auto addEnd = [&](double y, const Point& scale, const sprites::Range& rotation, const Colour& tint) {
        const Ref<Image> part = add("bg_top", layer, {0, y});
        part->xScale = scale.x;
        part->yScale = scale.y;
        part->rotation = degrees(rotation);
        part->fill = tint;
        part->anchorY = 0;
    };
    const double lowered = startArea ? startArea->offsets.bgCeilingOffsetY : 0;
    const double top = start.y - 2 * cellSize + places.ceilingPartsOffsetY[index] + lowered;
    const double bottom = scroll.atEnd(exit.y, layer) + places.floorPartsOffsetY[index];
    if (!startArea) addEnd(top, places.ceilingPartsScale[index], places.ceilingPartsRotation[index], art.top.*colour);
    addEnd(bottom, places.floorPartsScale[index], places.floorPartsRotation[index], art.bottom.*colour);

    const double step = places.midgroundStepSize[index];
    int side = random.whole(-1, 1) > 0 ? 1 : -1;
    for (double y = top + step * random.whole(1, 2); y < bottom - step; y += step * random.whole(1, 2)) {
        const Ref<Image> beam = add("bg_mid", layer, {0, y});
        beam->xScale = side * places.midgroundScale[index];
        beam->yScale = places.midgroundScale[index];
        beam->rotation = side * degrees(places.midgroundRotation[index]);
        beam->fill = between(art.top.*colour, art.bottom.*colour, std::clamp(y / bottom, 0.0, 1.0));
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
    ceiling->anchorY = 1;
}

void Scenery::makeFloor() {
    const double centre = (visible.left + visible.right) / 2;
    const double top = scroll.atEnd(exit.y + cellSize / 2, ViewLayer::foreground);
    const Ref<Image> floor = add("endArea", ViewLayer::foreground, {centre, top});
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
    constexpr double thickness = 6;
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
void Scenery::makeOpening(int gridX, int gridY, bool isExit) {
    const auto& places = art.placement;
    const double side = gridX < middleColumn ? 1 : -1;
    const Point centre{cellCentre(gridX), cellCentre(gridY)};
    const Point place{centre.x + side * places.openingOffset.x, centre.y + places.openingOffset.y};
    const Ref<Image> gallery = add("exitArea_back", ViewLayer::gameSpaceBack, place);
    const Ref<Image> arch = add("exitArea_front", ViewLayer::gameSpaceOver, place);
    for (const auto& part : {gallery, arch}) {
        part->anchorY = 1;
        part->xScale = side;
    }
    if (gridX == middleColumn) keepInsideArch(gallery, centre);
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
