// How the buttons of the menus answer a finger. Unlike a `PushButton` they act wherever the finger lifts, and only
// if their host has not been busy since the press.
#pragma once

#include "core/namedButton.h"
#include "display/picture.h"
#include "hud/hudHost.h"

struct Cue;

class HudButton {
public:
    struct Functions {
        std::function<void()> pressFunction{};
        std::function<void()> releaseFunction{}; ///< may destroy the button
    };

    HudButton(const HudButton&) = delete;
    virtual ~HudButton() = default;

    const View view;

    /// From now on the button takes touches. A function that is left out stays as it was.
    void initialize(Functions functions);
    void onRelease(std::function<void()> action) { initialize({.releaseFunction = std::move(action)}); }
    /// Until the next `initialize`.
    void removeTouch();

    const std::string& name() const { return named.name; }
    bool isButtonOff = false; ///< An off button ignores touches without a sound.

protected:
    HudButton(HudHost& host, std::string name);

    /// Lays the touch area over all that the view holds.
    void addTouchCatch();
    void play(const Cue& cue) const;

    virtual bool isOn() const { return !isButtonOff; }
    virtual void showPress() = 0;
    virtual void showRelease() = 0;
    virtual void hearCancel() {}
    /// A touch has ended on the button while the host was busy.
    virtual void hearRefusal() {}

    HudHost& host;

private:
    bool onTouch(const Touch& touch);

    const Ref<Rectangle> touchCatch = std::make_shared<Rectangle>(0, 0);
    const NamedButton named;
    Functions functions;
    std::optional<int> heldBy; ///< a finger
    int timesBusyAtPress = 0;
};
