// The grey ads of the placeholder networks. Each is on the screen for as long as it exists, above the wipe and below
// alerts. Scripts find the close button as "closeAd".
#pragma once

#include "core/namedButton.h"
#include "display/timeline.h"
#include "ui/button.h"

class AdLibrary;
class Text;

class PlaceholderBanner {
public:
    PlaceholderBanner(const AdLibrary& library, Point topLeft);

private:
    View view;
};

/// A grey screen with a close button in its top right corner.
class PlaceholderScreen {
public:
    virtual ~PlaceholderScreen() = default;

    /// It may destroy the screen.
    std::function<void()> onClose;

protected:
    explicit PlaceholderScreen(const AdLibrary& library);
    void close() const;
    /// Inserts the text below the close button.
    void add(const Ref<Text>& text);

    View view;
    const Ref<DisplayObject> background;

private:
    PushButton closeButton;
    NamedButton closeButtonName;
};

/// It takes every touch. Outside the simulator a touch opens the publisher's site and closes it.
class PlaceholderInterstitial final : public PlaceholderScreen {
public:
    PlaceholderInterstitial(const AdLibrary& library, const std::string& screen);
};

/// It slides in and counts down. Only its close button ends it.
class PlaceholderVideo final : public PlaceholderScreen {
public:
    explicit PlaceholderVideo(const AdLibrary& library);
    bool watched() const { return timeLeft <= 0; }

private:
    void setTimeLeft(int seconds);

    const Ref<Text> timeLeftText;
    int timeLeft = 0; ///< seconds
    Timers timers;
};
