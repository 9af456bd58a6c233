/*
 * Builds grey ads out of rectangles and labels inside a view on the stage's ads layer. The banner
 * stands alone, while the interstitial and the video share a base that supplies the background,
 * the close button and the way out. Touches that dismiss a full-screen ad end in close(), which
 * calls onClose. The owner has to set onClose before that, since calling an empty std::function
 * throws. The video also keeps a countdown that decides whether it counts as watched.
 */
#include "ads/networks/placeholderViews.h"

#include "ads/adLibrary.h"
#include "base/centre.h"
#include "core/kv_fonts.h"

#include <numbers>

namespace {

constexpr Colour grey{0.5, 0.5, 0.5}, black{0, 0, 0};
constexpr double closeButtonSide = 44;
constexpr int videoLength = 5;      // seconds
constexpr double videoLineGap = 20; // units from the middle of the screen to that of each line

Ref<Rectangle> newBackground(const Box& box) {
    const auto background = std::make_shared<Rectangle>(box.width(), box.height());
    // Objects are placed by their middle, so this makes the rectangle cover the box exactly.
    background->x = centreOf(box).x;
    background->y = centreOf(box).y;
    background->fill = grey;
    return background;
}

struct Label {
    std::string text;
    double size;
    Point middle;
    double width = 0; ///< 0 gives one line
};

Ref<Text> newLabel(Engine& engine, const Label& label) {
    const auto text = engine.newText(
        label.text, {.font = std::string(kv_fonts::chat), .size = label.size, .fill = black, .width = label.width});
    text->x = label.middle.x;
    text->y = label.middle.y;
    return text;
}

Point belowCentre(const Engine& engine, double distance) {
    const Point centre = centreOf(engine.screen.visible);
    return {centre.x, centre.y + distance};
}

Ref<Image> newCloseImage(const AdLibrary& library) {
    const std::string path = library.configQV.libAssetsFolder + "QVClose_button.png";
    return library.engine.newImage(path, Size{closeButtonSide, closeButtonSide});
}

void openPublisherSite(const AdLibrary& library) {
    const std::string& site = library.configQV.publisherSite;
    // Without a configured site nothing opens, but the interstitial still closes after the touch.
    if (!site.empty()) library.engine.ports.device->openUrl(site);
}

} // namespace

PlaceholderBanner::PlaceholderBanner(const AdLibrary& library, Point topLeft) : view(*library.engine.stage.ads) {
    // The box starts at 0, 0 because the children are placed relative to the view. Moving the view
    // to topLeft then brings the box's corner there.
    const Box box{0, 0, phoneBannerSize.width, phoneBannerSize.height};
    view->insert(newBackground(box));
    view->insert(newLabel(library.engine, {.text = "Dummy Banner Ad", .size = 30, .middle = centreOf(box)}));
    view->x = topLeft.x;
    view->y = topLeft.y;
    // Each phase is answered with true, but only the end of a touch opens the site. The library is
    // held by reference and has to outlive the view.
    view->onTouch = [&library](const Touch& touch) {
        if (touch.phase == Phase::ended) openPublisherSite(library);
        return true;
    };
}

PlaceholderScreen::PlaceholderScreen(const AdLibrary& library)
    : view(*library.engine.stage.ads),
      background(newBackground(library.engine.screen.visible)),
      closeButton(library.engine.touches, "closeAd", newCloseImage(library), newCloseImage(library),
                  [this](const Touch& touch) {
                      // The button keeps this pointer, so a screen has to stay at its address
                      // while it lives.
                      if (touch.phase == Phase::ended) close();
                  }),
      closeButtonName(library.engine, closeButton.id, closeButton.view) {
    const Box& visible = library.engine.screen.visible;
    // The button is placed by its middle, half a side in from both edges. With visible.right at
    // 320 its x is 298, and it spans 276 to 320.
    closeButton.view->x = visible.right - closeButtonSide / 2;
    closeButton.view->y = visible.top + closeButtonSide / 2;
    // Later children lie in front, so the background goes in first.
    view->insert(background);
    view->insert(closeButton.view);
}

void PlaceholderScreen::close() const {
    const auto call = onClose; // A copy, since the call may destroy this screen.
    call();
}

void PlaceholderScreen::add(const Ref<Text>& text) {
    view->insert(text);
    // The new text was inserted in front of the button, which has to come back to the top.
    closeButton.view->toFront();
}

PlaceholderInterstitial::PlaceholderInterstitial(const AdLibrary& library, const std::string& screen)
    : PlaceholderScreen(library) {
    const Box& visible = library.engine.screen.visible;
    // The text runs along the screen's diagonal and wraps at 80 percent of it. A screen of 300 by
    // 400 has a diagonal of 500, which gives a width of 400.
    const auto text = newLabel(library.engine, {.text = "Dummy Interstitial Ad\n" + screen,
                                                .size = 40,
                                                .middle = centreOf(visible),
                                                .width = 0.8 * std::hypot(visible.width(), visible.height())});
    // std::atan2 gives radians and the rotation is in degrees. For 300 by 400 it is about -53.1.
    text->rotation = -std::atan2(visible.height(), visible.width()) * 180 / std::numbers::pi;
    add(text);

    background->onTouch = [this, &library](const Touch& touch) {
        // In the simulator the touch is still taken but has no effect, which leaves the close
        // button as the way out.
        if (touch.phase == Phase::ended && !library.platform.simulator) {
            openPublisherSite(library);
            // This comes last because it may destroy the screen, so no member may be used after
            // it.
            close();
        }
        return true;
    };
}

PlaceholderVideo::PlaceholderVideo(const AdLibrary& library)
    : PlaceholderScreen(library),
      timeLeftText(
          newLabel(library.engine, {.text = "", .size = 20, .middle = belowCentre(library.engine, videoLineGap)})),
      timers(library.engine.timeline) {
    Engine& engine = library.engine;
    add(newLabel(engine,
                 {.text = "Dummy Interstitial Video", .size = 30, .middle = belowCentre(engine, -videoLineGap)}));
    add(timeLeftText);

    // The view starts one screen width to the right, and the transition brings it to 0.
    view->x = engine.screen.visible.width();
    timers.newTransition(view, {.time = 250, .x = 0});
    // The first text shows at once, and the timer then fires five times at intervals of a second.
    // It sets 4, 3, 2, 1 and 0, and watched() becomes true at 0.
    setTimeLeft(videoLength);
    timers.newTimer(1000, videoLength, [this] { setTimeLeft(timeLeft - 1); });
}

void PlaceholderVideo::setTimeLeft(int seconds) {
    // Stored before the text is chosen, because watched() reads it.
    timeLeft = seconds;
    timeLeftText->setText(watched() ? "Thanks for \"watching\"."
                                    : std::to_string(seconds) + " seconds left for reward");
}
