// The flight between the areas: their photographs in front of sky, clouds and the dog's airplane. An open area can
// be entered, and a locked one bought with diamonds.
#pragma once

#include "core/dropShadowText.h"
#include "museum/cloudCreator.h"
#include "museum/polaroidPlane.h"
#include "museum/polaroidStrip.h"
#include "museum/skyModule.h"

class GameHud;

/// An area has been bought, and its photograph begins to grow into the map.
struct PolaroidPurchase {
    static constexpr std::string_view name = "polaroidPurchase";
    static void fields(auto&, auto&&) {}
};

class PolaroidHud {
public:
    /// Opens hidden on the map's area, looking like the map's backdrop. Its music starts, and play and buy are armed.
    explicit PolaroidHud(GameHud& hud);

    /// The map shrinks into its photograph. After a new unlock the strip then moves on to the next area.
    void show(bool newUnlock);
    /// The plane and the arrows leave, and nothing that was still to come begins.
    void exit();

    const View view; ///< its origin is the middle of the screen

private:
    void stack();
    void drift();
    void showTitles();
    void changeArea(int area);
    void showOffer(int area);
    void moveTitles(double drop);
    void buy();
    void play();
    void enterArea(double barDelay);

    GameHud& hud;
    Game& game;
    int& areaSelected;
    SkyModule sky;
    CloudCreator clouds;
    PolaroidPlane plane;
    PolaroidStrip strip;
    const View titleGroup;
    const View minusHud; ///< the layers that sway with the plane
    DropShadowText pretitle, title;
    const Ref<Rectangle> colorCard; ///< hides the change from one sky to the next
    Timers timers;
    Handle arrival;
};
