/*
 * Measures how much golden light the star feedback adds to the view. A helper sums the alpha of
 * the visible additive rectangles through all nested groups, and the test keeps the least and the
 * most of these sums over a stretch of frames. The long first stretch has to come first, because
 * its peak is the measure for the quick series after it.
 */
#include "scene/viewManager.h"

#include "play.h"

namespace {

/// How bright the golden flash is now, over all layers.
double goldenLight(const Group& group) {
    double light = 0;
    group.forEachChild([&](const DisplayObject& child) {
        if (const auto* inner = dynamic_cast<const Group*>(&child)) light += goldenLight(*inner);
        if (dynamic_cast<const Rectangle*>(&child) && child.blend == Blend::add && child.isVisible) light += child.alpha;
    });
    return light;
}

} // namespace

TEST(GoldenFlash, staysOnWhileHeCollectsAndFadesAfterTheLast) {
    Play play("D");
    struct {
        double least = 1, most = 0;
    } light;
    const auto collect = [&](double ms) {
        // Goes back to the defaults 1 and 0, not to zeros, so that the first frame can set both
        // ends.
        light = {};
        play.scene.viewManager->starFeedback();
        for (double time = 0; time < ms; time += frameTime) {
            play.wait(frameTime);
            light.least = std::min(light.least, goldenLight(*play.scene.view));
            light.most = std::max(light.most, goldenLight(*play.scene.view));
        }
    };
    collect(2000);
    const double alone = light.most;
    EXPECT_EQ(light.least, 0);

    constexpr double step = 220; // ms from key to key, as fast as he walks
    // Not checked, as the light still rises from nothing; the next four begin while it is on.
    collect(step);
    for (int i = 0; i < 4; ++i) {
        collect(step);
        EXPECT_GT(light.least, 0.8 * alone);
        EXPECT_NEAR(light.most, alone, 0.01);
    }
    collect(2000);
    EXPECT_EQ(light.least, 0);
}
