// One photograph of an area. In the polaroid look it sits in its frame; in the map look its picture fills the
// screen exactly as the backdrop of the treasure map does.
#pragma once

#include "sprites/spriteLoader.h"

class Game;
class Text;

class Polaroid {
public:
    explicit Polaroid(Game& game);

    /// Shows the area in the polaroid look.
    void dress(int area, const SpriteData& mapSheet);

    void showSceneMap(); ///< takes the map look at once
    /// From the map look to the polaroid look.
    void shrink(std::function<void()> onEnd);
    /// From the polaroid look to the map look.
    void grow();

    double width() const;

    const View view;
    int area = 0;
    const double pScaleRatio; ///< below 1 on low screens
    const Point rest;         ///< of the view while this is the photograph on show
    Timers slides;            ///< for the strip's moves of the view

private:
    /// Where the parts of the photograph stand in one look.
    struct Look {
        double frameScale;
        double windowTop;
        Size window;
        Point picture, pictureScale; ///< the place is that of its top edge
        Point gradient;
    };
    Look polaroidLook() const;
    Look mapLook() const;
    void take(const Look& look);

    Game& game;
    Timers zoom;
    const Ref<Group> hanger; ///< stands at the window's top edge
    const Ref<Window> pContainer;
    const Ref<Rectangle> colorFill, colorGradient;
    Ref<Image> areaImage, vignete, frame;
    Ref<Text> description;
};
