// The glade in the green deep: a waterfall under the leaves, and rays of light that come and go.
#include "sprites/startAreaSheets.h"
#include "startAreas/startArea.h"

namespace {

struct Ray {
    Point place;
    double xScale = 1;
    double alpha = 1, otherAlpha = 1; ///< it swings between the two
    double time = 0, wait = 0;        ///< ms of each swing, and before each
};
constexpr Ray rays[] = {
    {.place = {130, -200}, .otherAlpha = 0.1, .time = 2000, .wait = 1250},
    {.place = {260, -190}, .alpha = 0.4, .time = 1500, .wait = 500},
    {.place = {520, -180}, .otherAlpha = 0.1, .time = 2000},
    {.place = {390, -200}, .xScale = 1.5},
};

// `load` places the pictures and keeps those of the rays, and `start` sets them swinging. `load`
// has to run first, or `start` finds no images.
class GreenDeep final : public StartArea {
public:
    explicit GreenDeep(Scene& scene) : StartArea(scene, sprites::startArea3, {}) {}

private:
    void load() override {
        add("startArea_back", ViewLayer::gameSpaceBack, {centre, -145});
        for (const Ray& ray : rays) {
            const Ref<Image> image = add("ray", ViewLayer::gameSpaceOver, ray.place);
            image->rotation = 45;
            image->xScale = ray.xScale;
            image->blend = Blend::screen;
            // Kept in the order of `rays`, so that in `start` one index finds both the image and
            // its numbers.
            images.push_back(image);
        }
        const Ref<Sprite> glow = add(newGlow(), ViewLayer::gameSpaceOver, {100, 10});
        glow->xScale = 2;
        glow->yScale = 1.5;
        glow->alpha = 0.8;
        add("startArea_front", ViewLayer::foreground, {centre, -118});
        addRoof();
    }

    void start() override {
        for (std::size_t i = 0; i < images.size(); ++i) {
            const Ray& ray = rays[i];
            // The swing sets out from the alpha that the image has, so a new start must first undo
            // what an earlier swing left.
            images[i]->alpha = ray.alpha;
            // A time of 0 means a steady ray: the last one stays at alpha 1.
            if (ray.time == 0) continue;
            // The first ray waits 1250 ms, fades from 1 to 0.1 in 2000 ms and comes back; the
            // second grows from 0.4 to 1 instead.
            timers.newTransition(images[i], {.time = ray.time,
                                             .delay = ray.wait,
                                             .alpha = ray.otherAlpha,
                                             .transition = inOutQuad,
                                             .cycle = forever,
                                             .backAndForth = true});
        }
    }

    std::vector<Ref<Image>> images; ///< of the rays
};

} // namespace

std::unique_ptr<StartArea> makeGreenDeep(Scene& scene) { return std::make_unique<GreenDeep>(scene); }
