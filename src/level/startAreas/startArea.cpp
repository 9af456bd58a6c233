/*
 * Chooses the scene for the level's area and holds what the scenes share: placing pictures, bands,
 * the roof and the running of timers. Each add function ends in insert(), which remembers the
 * piece so that hide() can find it again. A scene has to be loaded before initialize(), since
 * start() works on the pieces that load() made.
 */
#include "startAreas/startArea.h"

#include "scene/scene.h"
#include "sprites/areaSheets.h"
#include "world/scenery.h"

namespace {

constexpr double roofTop = -600;
constexpr double duskHeight = 200; // from the roof's top

} // namespace

std::unique_ptr<StartArea> makeStartArea(Scene& scene) {
    // The order is that of the areas, which count from 1: area 4 takes makers[3], the storm
    // temple. An area of 6 or another world gets null.
    constexpr std::array makers{makeOldMine, makeSunkenRuins, makeGreenDeep, makeStormTemple, makeSnowyNorth};
    const CurrentPosition& stage = scene.setup.shownStage();
    if (stage.world != 1 || stage.area < 1 || stage.area > int(makers.size())) return nullptr;
    return makers[std::size_t(stage.area - 1)](scene);
}

StartArea::StartArea(Scene& scene, const sprites::Definition& sheet, const Offsets& offsets)
    : offsets(offsets), scene(scene), art(scene.game.spriteLoader->get(sheet)), timers(scene.game.tnt) {}

void StartArea::initialize() {
    // Without this, a level begun again would run its old animations beside the new ones.
    timers.cancelAll();
    start();
}

void StartArea::hide() {
    timers.cancelAll();
    for (const auto& piece : allPieces) piece->isVisible = false;
}

void StartArea::insert(const Ref<DisplayObject>& piece, ViewLayer layer, Point place) {
    piece->x = place.x;
    piece->y = place.y;
    scene.viewManager->insertObject(piece, layer);
    allPieces.push_back(piece);
}

Ref<Image> StartArea::add(std::string_view frame, ViewLayer layer, Point place) {
    return add(art.newImage(frame), layer, place);
}

Ref<Rectangle> StartArea::addBand(ViewLayer layer, double top, double height, const Gradient& gradient) {
    const auto band = std::make_shared<Rectangle>(scene.game.screen.visible.width(), height);
    band->gradient = gradient;
    // A piece is placed by its middle, hence the half height: a top of -490 and a height of 550
    // give y -215.
    return add(band, layer, {centre, top + height / 2});
}

void StartArea::addRoof() {
    const SpriteData props = scene.game.spriteLoader->get(areaArtOf(scene).props);
    // With its anchor at 0 the picture hangs down from roofTop and is not centred on it.
    add(props.newImage("endArea"), ViewLayer::foreground, {centre, roofTop})->anchorY = 0;
    const Colour dark = areaArtOf(scene).darkTint;
    // The far end is the same colour with no alpha, so the band fades without changing its hue.
    addBand(ViewLayer::foreground, roofTop, duskHeight, {dark, {dark.red, dark.green, dark.blue, 0}});
}

Ref<Sprite> StartArea::newGlow() const {
    const Ref<Sprite> glow = scene.game.spriteLoader->get(areaArtOf(scene).props).newSprite("glow");
    glow->play();
    return glow;
}
