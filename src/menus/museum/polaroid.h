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
        Point borderScale;
        double borderY, vigneteAlpha;
        Size window;
        double windowY;
        Point picture, pictureScale; ///< the place is that of its top edge
        Point gradient;
    };
    Look polaroidLook() const;
    Look mapLook() const;
    void take(const Look& look);
    /// All parts move in step, so that no sky ever shows between the picture and its frame.
    void morph(const Look& look, double time, double delay, Ease ease);

    Game& game;
    Timers zoom;
    const Ref<Group> border; ///< the frame, and the shade in its opening
    const Ref<Window> pContainer;
    const Ref<Rectangle> colorFill, colorGradient;
    Ref<Image> areaImage, vignete;
    Ref<Text> description;
};
