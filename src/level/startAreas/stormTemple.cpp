// The court of the storm temple: rain at three depths, lightning, and a giant asleep on the door.
#include "scene/scene.h"
#include "sprites/startAreaSheets.h"
#include "startAreas/giant.h"
#include "startAreas/startArea.h"

namespace {

struct Rain {
    ViewLayer layer;
    int columns;
    double scale;
    // It differs between the three depths, so they do not run through the animation in step.
    int firstFrame;
    double brightness;
    double bottom; ///< of its lowest row
};
constexpr Rain farRain{ViewLayer::background, 5, 0.6, 5, 0.7, -60};
constexpr Rain middleRain{ViewLayer::gameSpaceOver, 6, 1, 2, 0.85, 90};
// Columns, pitch and scale together give the width covered: 4 * 260 * 2 = 2080 units here, against
// 780 for the far rain.
constexpr Rain nearRain{ViewLayer::foreground, 4, 2, 1, 1, 90};
constexpr int rainRows = 3;
constexpr Size rainPitch{260, 192}; // unscaled; rows overlap by 3 units

constexpr double firstFlash = 4500, betweenFlashes = 22'000; // ms
// Two bursts, the second weaker, in 300 ms altogether. The last alpha has to be 0, or the court
// would stay lit until the next flash.
constexpr struct {
    double alpha, time;
} flashSteps[] = {{0.85, 60}, {0.2, 80}, {0.65, 80}, {0, 80}};

class StormTemple final : public StartArea {
public:
    explicit StormTemple(Scene& scene) : StartArea(scene, sprites::startArea4, {.bannerY = -225}) {}

private:
    void load() override {
        add("background", ViewLayer::background, {centre, -200});
        addRain(farRain);
        add("templeBack", ViewLayer::gameSpaceBack, {centre, -150});
        if (const auto cell = findGiant()) addGiant(*cell);
        addRain(middleRain);
        // The wall is kept at hand because its height sets that of the lightning.
        const Ref<Image> wall = add("templeFrontWall", ViewLayer::foreground, {centre, -118});
        addRoof();
        addRain(nearRain);
        // It fades out downwards, or it would end in a line across the cave.
        lightning = addBand(ViewLayer::foreground, -offsets.cameraStart, wall->imageHeight, {{}, {1, 1, 1, 0}});
        // Blending by addition lets the band brighten what lies under it, and at alpha 0 it adds
        // nothing.
        lightning->blend = Blend::add;
    }

    void start() override {
        if (giant) giant->show(false);
        // A restart can cut a flash short, so the band may still be bright here.
        lightning->alpha = 0;
        timers.newTimer(firstFlash, [this] { flash(0); });
    }

    void hide() override {
        // The timers stop before the giant is destroyed. Once he is gone, a later start() passes
        // him over.
        StartArea::hide();
        giant.reset();
    }

    /// The centre of his cell.
    std::optional<Point> findGiant() const {
        const LevelData& level = scene.levelData;
        const auto cell = std::ranges::find(level.level, "pushGiant", &TileProperties::name);
        if (cell == level.level.end()) return {};
        // The search gives an index from 0, while oneDToTwoD() is handed a number from 1, so the
        // first cell goes in as 1.
        const auto [x, y] = scene.grid->oneDToTwoD(int(cell - level.level.begin()) + 1);
        return Point{cellCentre(x), cellCentre(y)};
    }

    /// His toes are in his cell, and the rest of him fills the court to the right of it.
    void addGiant(Point cell) {
        const auto at = [=](double x, double y) { return Point{cell.x + x, cell.y + y}; };
        Giant::Pieces pieces;
        pieces.armBack = add("giantRightArm", ViewLayer::gameSpaceBack, at(56, -150));
        pieces.body = add("giantBack", ViewLayer::gameSpaceBack, at(125, -75));
        pieces.glow = add(newGlow(), ViewLayer::gameSpaceOver, at(0, 60));
        // The glow is made to shine to the right, and the quarter turn sets it upright.
        pieces.glow->rotation = -90;
        // The two kerbs leave a gap of 88 units around the middle of the cell. Both are anchored
        // at the picture's right edge: the left one ends at -44, and the right one, mirrored,
        // starts at 44 and runs the other way.
        for (const int side : {-1, 1}) {
            const Ref<Image> kerb = add("templeFrontFloor", ViewLayer::gameSpaceOver, at(side * 44, 65));
            kerb->anchorX = 1;
            kerb->xScale = -side;
        }
        pieces.armFront = add("giantLeftArm", ViewLayer::gameSpaceOver, at(170, -106));
        pieces.head = add("giantHead", ViewLayer::gameSpaceOver, at(88, -210));
        addShadows(at(cellSize / 2, 60));
        giant.emplace(scene, std::move(pieces));
    }

    /// The court darkens from this corner on the floor towards the right, where he is shoved: first a little, then
    /// more.
    void addShadows(Point corner) {
        constexpr double firstWidth = 170;
        const auto addShadow = [&](double left, double right, double fromAlpha, double toAlpha) {
            // Anchored at the bottom, each shadow stands on corner.y and reaches up to
            // -cameraStart: with corner.y at 110 it is 600 high and its top is at -490.
            const auto shadow = std::make_shared<Rectangle>(right - left, offsets.cameraStart + corner.y);
            shadow->gradient = {rgb(18, 10, 38, fromAlpha), rgb(18, 10, 38, toAlpha), Direction::right};
            shadow->anchorX = 0;
            shadow->anchorY = 1;
            add(shadow, ViewLayer::gameSpaceOver, {left, corner.y});
        };
        // Both shadows have an alpha of 0.2 at this border, so no seam shows between them.
        const double border = corner.x + firstWidth;
        addShadow(corner.x, border, 0, 0.2);
        // On a screen that ends before the border, max() makes the second shadow zero units wide,
        // where the bare difference would be negative.
        addShadow(border, std::max(border, scene.game.screen.visible.right), 0.2, 0.5);
    }

    void addRain(const Rain& rain) {
        for (int row = 0; row < rainRows; ++row) {
            for (int column = 0; column < rain.columns; ++column) {
                // The columns lie evenly about the centre. With 4 columns at scale 2 the offsets
                // run from -780 to 780; dividing by 2.0 keeps the half that an even number of
                // columns needs. Row 0 is the lowest, and its middle is half a pitch above bottom,
                // at -6 for the middle rain.
                const Point place{centre + (column - (rain.columns - 1) / 2.0) * rainPitch.width * rain.scale,
                                  rain.bottom - (row + 0.5) * rainPitch.height * rain.scale};
                const Ref<Sprite> drops = add(art.newSprite("rain"), rain.layer, place);
                drops->xScale = drops->yScale = rain.scale;
                drops->fill = {rain.brightness, rain.brightness, rain.brightness};
                drops->setFrame(rain.firstFrame);
                drops->play();
            }
        }
    }

    // Each step starts the next from its end, so a single transition at a time works on the
    // lightning. Past the last entry the sequence waits for betweenFlashes and begins again at 0.
    void flash(std::size_t step) {
        if (step == std::size(flashSteps)) {
            timers.newTimer(betweenFlashes, [this] { flash(0); });
            return;
        }
        timers.newTransition(lightning, {.time = flashSteps[step].time,
                                         .alpha = flashSteps[step].alpha,
                                         .transition = outQuad,
                                         .onEnd = [this, step] { flash(step + 1); }});
    }

    std::optional<Giant> giant; ///< none if the level has no cell for him
    Ref<Rectangle> lightning;
};

} // namespace

std::unique_ptr<StartArea> makeStormTemple(Scene& scene) { return std::make_unique<StormTemple>(scene); }
