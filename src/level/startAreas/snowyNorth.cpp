// The snowy north: mountains under two bands of northern light, a bank of fog before the cave, and a restart sensor.
// After a retry the lights and the fog go on from where they stood.
#include "scene/scene.h"
#include "sprites/startAreaSheets.h"
#include "startAreas/restartSensor.h"
#include "startAreas/startArea.h"

namespace {

constexpr Colour violet = rgb(44, 31, 92), deepBlue = rgb(40, 62, 140), paleBlue = rgb(120, 176, 226),
                 orange = rgb(247, 185, 138);

/// Two pictures side by side that slide by the width of one behind a mask, and so seem to have no end.
struct Aurora {
    ViewLayer layer;
    double y;
    double scale, maskScale;
    double alpha;  ///< at first
    int direction; ///< 1 is right
    double factor; ///< of all its times
};
constexpr Aurora farAurora{ViewLayer::gameSpaceBack, -330, 1, 1.15, 0.5, 1, 5};
constexpr Aurora nearAurora{ViewLayer::gameSpace, -360, 1.5, 1.5, 0.8, -1, 3};
constexpr Size auroraSize{728, 288};

/// A number of an aurora wanders to new random values, a few times in each slide.
struct Wander {
    double DisplayObject::* value;
    int steps;
    double time; ///< ms of a step, before the aurora's factor
    int min, max;
    double unit;
};
constexpr Wander brightness{&DisplayObject::alpha, 4, 980, 75, 100, 0.01};
constexpr Wander height{&DisplayObject::y, 2, 2400, -100, 100, 1};

constexpr double fogY = 330, fogHeight = 1000; // top and height of its flat middle
constexpr double fogAlpha = 0.22;
constexpr double fogTime = 20'000; // ms of one bob and one slide
constexpr Colour fogColour = rgb(220, 236, 250);

class SnowyNorth final : public StartArea {
public:
    explicit SnowyNorth(Scene& scene) : StartArea(scene, sprites::startArea5, {.bannerY = -215}) {}

private:
    /// Billows along one edge of the fog: two pictures, each the mirror image of the other.
    struct Billows {
        Ref<Group> group = std::make_shared<Group>();
        std::array<Ref<Image>, 2> halves{};
    };

    void load() override {
        sensor.emplace(scene, Box{centre - 250, 550, centre + 50, 650});
        addBand(ViewLayer::gameSpaceBack, -offsets.cameraStart, offsets.cameraStart - 350, {violet, deepBlue});
        addBand(ViewLayer::gameSpaceBack, -350, 130, {deepBlue, paleBlue});
        addBand(ViewLayer::gameSpaceBack, -220, 180, {paleBlue, orange});
        farStrip = addAurora(farAurora);
        add("mid_back", ViewLayer::gameSpaceBack, {centre, -15});
        add("left_back", ViewLayer::gameSpaceBack, {115, -35});
        add("right_back", ViewLayer::gameSpaceBack, {530, -35});
        nearStrip = addAurora(nearAurora);
        add("left_front", ViewLayer::foreground, {-10, 82});
        add("right_front", ViewLayer::foreground, {630, 7});
        addFog();
    }

    void start() override {
        fog->y = fogY;
        moveFog();
        moveAurora(farStrip, farAurora);
        moveAurora(nearStrip, nearAurora);
    }

    void hide() override {
        StartArea::hide();
        sensor->hide();
    }

    void update() override { sensor->update(); }

    /// Answers the strip that slides.
    Ref<Group> addAurora(const Aurora& aurora) {
        const Size size{auroraSize.width * aurora.scale, auroraSize.height * aurora.scale};
        const auto strip = std::make_shared<Group>();
        strip->alpha = aurora.alpha;
        for (const double x : {0.0, -aurora.direction * size.width}) {
            const Ref<Image> fill = scene.game.newImage("images/world1/area5/auroraFill.png", size);
            fill->x = x;
            fill->blend = Blend::add;
            strip->insert(fill);
        }
        const auto holder =
            std::make_shared<MaskedGroup>(scene.game.textures.get("images/world1/area5/auroraMask.png"));
        holder->maskScaleX = holder->maskScaleY = aurora.maskScale;
        holder->insert(strip);
        add(holder, aurora.layer, {centre, aurora.y});
        return strip;
    }

    void moveAurora(const Ref<Group>& strip, const Aurora& aurora) {
        timers.newTransition(strip, {.time = 5000 * aurora.factor,
                                     .x = aurora.direction * auroraSize.width * aurora.scale,
                                     .onEnd = [this, &strip, &aurora] {
                                         strip->x = 0;
                                         moveAurora(strip, aurora);
                                     }});
        for (const Wander& wander : {brightness, height}) {
            const double time = wander.time * aurora.factor;
            for (int step = 0; step < wander.steps; ++step) {
                const double end = scene.game.looks.whole(wander.min, wander.max) * wander.unit;
                timers.newTransition(strip,
                                     {.time = time, .delay = step * time, .goals = {{&(*strip.*wander.value), end}}});
            }
        }
    }

    void addFog() {
        fog->alpha = fogAlpha;
        add(fog, ViewLayer::foreground, {centre, fogY});
        const auto middle = std::make_shared<Rectangle>(scene.game.screen.visible.width(), fogHeight);
        middle->anchorY = 0;
        middle->fill = fogColour;
        fog->insert(middle);
        addBillows(billows[0], 0, 1);
        addBillows(billows[1], fogHeight, -1);
    }

    /// They rise from the height `y` of the fog, or hang from it with a `yScale` of -1.
    void addBillows(Billows& edge, double y, double yScale) const {
        for (std::size_t i = 0; i < edge.halves.size(); ++i) {
            const Ref<Image> half = edge.halves[i] = art.newImage("fog_front");
            half->anchorY = 1;
            half->x = i == 0 ? -half->imageWidth : 0;
            half->y = y;
            half->xScale = i == 0 ? 1 : -1;
            half->yScale = yScale;
            edge.group->insert(half);
        }
        fog->insert(edge.group);
    }

    void moveFog() {
        Random& looks = scene.game.looks;
        timers.newTransition(fog, {.time = fogTime / 2, .y = fogY + looks.whole(20, 40)});
        timers.newTransition(fog, {.time = fogTime / 2, .delay = fogTime / 2, .y = fogY + looks.whole(-30, 0)});
        for (const Billows& edge : billows) {
            timers.newTransition(edge.group, {.time = fogTime, .x = edge.halves[0]->imageWidth, .onEnd = [this, &edge] {
                                                  edge.group->x = 0;
                                                  for (const auto& half : edge.halves) half->xScale *= -1;
                                                  if (&edge == &billows.back()) moveFog();
                                              }});
        }
    }

    Ref<Group> farStrip, nearStrip;
    const Ref<Group> fog = std::make_shared<Group>();
    std::array<Billows, 2> billows;
    std::optional<RestartSensor> sensor;
};

} // namespace

std::unique_ptr<StartArea> makeSnowyNorth(Scene& scene) { return std::make_unique<SnowyNorth>(scene); }
