// The sky behind the photographs: a gradient for each area, rain with lightning in area 4, an aurora in area 5.
#pragma once

#include "sprites/spriteLoader.h"

class Game;

class SkyModule {
public:
    /// Paints only the area's gradient. Its weather comes with `changeArea`.
    SkyModule(Game& game, int area);

    void changeArea(int area);

    /// From the back. The screen stacks them among its clouds.
    const View backView, propView_back, propView_mid, propView_front;

private:
    struct AuroraBand;

    void paint(int area);
    void createRain();
    Ref<Group> newRainLayer(std::string_view sequence, double tileScale) const;
    void startLightning();
    void flicker();
    Handle lightUp(double time, std::function<void()> onEnd = {});
    void createAurora(const AuroraBand& band);
    void drift(const Ref<Group>& fills, const AuroraBand& band);

    Game& game;
    const SpriteData props;
    const Ref<Rectangle> upper, lower;
    Ref<Rectangle> flash; ///< made with the rain
    Handle flashRise;
    Timers weather, lightning;
};
