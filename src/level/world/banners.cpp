/*
 * Announces a stage with two lines of text, the area's name from the left and the level from the
 * right, which meet in the middle, stay a while and leave on the far side. Each line is a text and
 * a shadow that move together. `initialize` parks them out of sight, and `start` expects them
 * there, since slides set out from where the texts are. A tutorial cuts the show short: `timers`
 * is emptied, and the way out runs on `leaving`.
 */
#include "world/banners.h"

#include "core/game.h"
#include "core/kv_fonts.h"
#include "items/tutorial.h"
#include "profile/language.h"
#include "profile/profileManager.h"
#include "scene/scene.h"

namespace {

// The lines arrive at 300 + 500 = 800 ms and 600 + 500 = 1100 ms; both set off again at 2600 ms
// and are gone at 3100 ms.
constexpr double slideTime = 500, stayTime = 1500; // ms
constexpr double shadowOffset = 4;
constexpr Colour ink = rgb(42, 23, 18); ///< around the letters, which would be lost before sand, sun and gold

} // namespace

Banners::Banners(Scene& scene, double y, ViewLayer layer)
    : scene(scene), timers(scene.game.tnt), leaving(scene.game.timeline), listeners(scene.game.bus) {
    banners = {newBanner(y, layer, -1, scene.game.screen.contentWidth - 120), newBanner(y + 10, layer, 1, 0)};
    // The first line grows upward from y and the second downward from y + 10, so an area name that
    // wraps does not run into the level.
    banners[0].text->anchorY = banners[0].shadow->anchorY = 1;
    banners[1].text->anchorY = banners[1].shadow->anchorY = 0;
    keepTranslated(listeners, [this] { writeNames(); });
    listeners.listen<Tutorial>([this](const Tutorial&) { leaveAtOnce(); });
    initialize();
}

// The area's key joins both numbers, as "2-3" for world 2, area 3. Text and shadow must always get
// the same string.
void Banners::writeNames() {
    const CurrentPosition& stage = scene.setup.shownStage();
    const ProfileManager& profile = *scene.game.profileManager;
    const std::string area = std::to_string(stage.world) + "-" + std::to_string(stage.area);
    const std::string names[] = {profile.getText({"areaNames", area}), profile.getText({"level"}) + "  " + stage.level};
    for (std::size_t i = 0; i < banners.size(); ++i) {
        for (const Ref<Text>& text : {banners[i].text, banners[i].shadow}) text->setText(names[i]);
    }
}

Banners::Banner Banners::newBanner(double y, ViewLayer layer, int side, double width) {
    const auto make = [&](const Colour& colour, double offset) {
        TextStyle style{.font = std::string(kv_fonts::title), .size = 72, .width = width};
        style.emboss = TextStyle::Emboss{.highlight = ink, .shadow = ink};
        const Ref<Text> made = scene.game.newText("", style);
        made->fill = colour;
        made->y = y + offset;
        scene.viewManager->insertObject(made, layer);
        return made;
    };
    // Made before the text, so that it is inserted first and lies beneath it.
    const Ref<Text> shadow = make(rgb(0, 0, 0), shadowOffset);
    return {make(rgb(255, 237, 113), 0), shadow, side};
}

// A whole text width outside the edge: a text 400 wide waits at -400 if the left edge is 0. The
// place depends on the words, and so changes with them.
double Banners::hiddenAt(const Banner& banner, int side) const {
    const Box& visible = scene.game.screen.visible;
    return side < 0 ? visible.left - banner.text->width() : visible.right + banner.text->width();
}

// Running slides are cancelled first, or they would pull the lines back into view.
void Banners::initialize() {
    timers.cancelAll();
    for (const Banner& banner : banners) {
        banner.text->x = hiddenAt(banner, banner.side);
        banner.shadow->x = banner.text->x - shadowOffset;
    }
}

void Banners::slide(const Banner& banner, double x, double delay, std::function<void()> onEnd) {
    timers.newTransition(banner.shadow,
                         {.time = slideTime, .delay = delay, .x = x - shadowOffset, .transition = outExpo});
    // Only the text carries `onEnd`, so it runs once for each banner and not again for the shadow.
    timers.newTransition(banner.text,
                         {.time = slideTime, .delay = delay, .x = x, .transition = outExpo, .onEnd = std::move(onEnd)});
}

/// Else they would stand over the level for the whole of a lesson.
void Banners::leaveAtOnce() {
    timers.cancelAll();
    for (const Banner& banner : banners) {
        // A line that has not set out yet stays on its own side, and one on its way goes on to the
        // other, so none crosses the screen just to leave. The exact comparison works because
        // `initialize` stored this very value.
        const int side = banner.text->x == hiddenAt(banner, banner.side) ? banner.side : -banner.side;
        for (const Ref<Text>& text : {banner.text, banner.shadow}) {
            leaving.newTransition(text, {.time = slideTime, .x = hiddenAt(banner, side), .transition = inQuad});
        }
    }
}

void Banners::start() {
    const double middle = scene.game.screen.contentWidth / 2;
    slide(banners[0], middle, 300);
    // The second line lands last, so its end sends both away together.
    slide(banners[1], middle, 600, [this] {
        for (const Banner& banner : banners) slide(banner, hiddenAt(banner, -banner.side), stayTime);
    });
}
