// Above the old mine: hills, a sun, and three clouds that drift.
#include "scene/scene.h"
#include "sprites/startAreaSheets.h"
#include "startAreas/startArea.h"

namespace {

constexpr Gradient sky{rgb(94, 176, 232), rgb(196, 236, 246)};
constexpr double horizon = 60; // the hills hide the sky from here on

// The table's order is the link between a cloud and its picture: load() fills images in this
// order, and start() and drift() use one index for both.
struct Cloud {
    Point place, scale;
    Colour tint;
    double firstPass, laterPass; ///< ms; it is some way across already when the level begins
};
constexpr Cloud clouds[] = {
    {{290, -250}, {0.4, 0.2}, rgb(222, 238, 248), 90'000, 100'000},
    {{420, -390}, {0.85, 0.7}, rgb(236, 244, 250), 20'000, 60'000},
    {{170, -340}, {1.3, 1}, {}, 40'000, 40'000},
};

class OldMine final : public StartArea {
public:
    explicit OldMine(Scene& scene) : StartArea(scene, sprites::startArea1, {.fgStartMove = 800, .bannerY = -295}) {}

private:
    void load() override {
        // The band starts at -490 and is 490 + 60 = 550 high, so its lower edge lies exactly on
        // the horizon at y 60.
        addBand(ViewLayer::gameSpaceBack, -offsets.cameraStart, offsets.cameraStart + horizon, sky);
        add("startArea_sun", ViewLayer::gameSpaceBack, {325, -120});
        for (const Cloud& cloud : clouds) {
            const Ref<Image> image = add("startArea_cloud", ViewLayer::gameSpaceBack, cloud.place);
            image->xScale = cloud.scale.x;
            image->yScale = cloud.scale.y;
            image->fill = cloud.tint;
            images.push_back(image);
        }
        add("startArea_back", ViewLayer::gameSpaceBack, {centre, -5});
        add("startArea_front", ViewLayer::foreground, {centre, -113});
    }

    void start() override {
        // initialize() has cancelled the old transitions by now, so no two of them pull at the
        // same picture. Only x is put back, because drift() changes nothing else.
        for (std::size_t i = 0; i < images.size(); ++i) {
            images[i]->x = clouds[i].place.x;
            drift(i, clouds[i].firstPass);
        }
    }

    void drift(std::size_t index, double time) {
        const Ref<Image>& image = images[index];
        // The callback keeps a reference to the element of images, so the vector must not grow or
        // shrink once the clouds drift. At the end of a pass the cloud jumps beyond the right edge
        // and takes laterPass from there, as it then has the whole width to cross.
        timers.newTransition(image, {.time = time, .x = -image->imageWidth, .onEnd = [this, index, &image] {
                                         image->x = scene.game.screen.contentWidth + image->imageWidth;
                                         drift(index, clouds[index].laterPass);
                                     }});
    }

    std::vector<Ref<Image>> images; ///< of the clouds
};

} // namespace

std::unique_ptr<StartArea> makeOldMine(Scene& scene) { return std::make_unique<OldMine>(scene); }
