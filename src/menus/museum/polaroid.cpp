/*
 * Works out where every part of a photograph stands in its two looks, then either puts the parts
 * there at once with take() or moves them with morph(). dress() must come first: both looks
 * measure areaImage, and the polaroid look uses area as an index. After that showSceneMap()
 * followed by shrink() leads into the frame, and grow() leads back out. Sizes of the framed look
 * go through pScaleRatio, while the map look is measured from the screen.
 */
#include "museum/polaroid.h"

#include "base/centre.h"
#include "core/game.h"
#include "core/kv_fonts.h"
#include "profile/profileManager.h"
#include "sprites/mapSheets.h"
#include "sprites/polaroidSheets.h"

namespace {

// As the frame is drawn.
constexpr Size frameSize{477, 593};
constexpr Box opening{-184, -236, 184, 120}; // inside its ink

Point restOf(const Box& visible, double ratio) {
    // Puts the frame's lower edge 100 above the bottom of the screen: at ratio 1 and a bottom of
    // 500, the centre is at 500 - 296.5 - 100 = 103.5.
    return {centreOf(visible).x + 10 * ratio, visible.bottom - frameSize.height * ratio / 2 - 100};
}

/// A caption is two short sentences, and reads best with a line for each.
std::string breakAfterSentence(std::string caption) {
    // The space after the full stop becomes the line break: "One. Two." has its match at 3, so
    // index 4 is replaced. Later sentences and captions without a match stay as they are.
    if (const std::size_t end = caption.find(". "); end != std::string::npos) caption[end + 1] = '\n';
    return caption;
}

} // namespace

// The frame may take 52% of the visible height: 960 gives 499.2 / 593, about 0.84, and from about
// 1141 up it keeps its full size. rest is worked out from pScaleRatio, so that member must stay
// declared before it.
Polaroid::Polaroid(Game& game)
    : pScaleRatio(std::min(1.0, game.screen.visible.height() * 0.52 / frameSize.height)),
      rest(restOf(game.screen.visible, pScaleRatio)),
      slides(game.timeline),
      game(game),
      zoom(game.timeline),
      border(std::make_shared<Group>()),
      pContainer(std::make_shared<Window>(0, 0)),
      colorFill(std::make_shared<Rectangle>(2 * game.screen.visible.width(), 2 * game.screen.visible.height())),
      colorGradient(std::make_shared<Rectangle>(2 * game.screen.visible.width(), 0)) {
    const SpriteData assets = game.spriteLoader->get(sprites::polaroid);
    vignete = assets.newImage("polaroid_vignete", 1.05 * pScaleRatio);
    vignete->y = 4 * pScaleRatio;
    vignete->blend = Blend::multiply;
    // Goes in before the frame, which therefore covers its edges.
    border->insert(vignete);
    border->insert(assets.newImage("polaroid", pScaleRatio));

    description = game.newText("", {.font = std::string(kv_fonts::polaroid),
                                    .size = std::round(26 * pScaleRatio),
                                    .fill = rgb(42, 23, 18),
                                    .width = width() - 75 * pScaleRatio});
    // Anchored at its top, so that a longer caption grows downwards and away from the picture.
    description->anchorY = 0;
    description->y = 156 * pScaleRatio;
    description->rotation = 1;

    // The fill lies at the back of the window. No look moves it, so it is made twice the screen's
    // size to reach the window's edges in both.
    pContainer->insert(colorFill);
    view->insert(pContainer);
    view->insert(border);
    view->insert(description);
    view->y = rest.y;
}

double Polaroid::width() const { return frameSize.width * pScaleRatio; }

void Polaroid::dress(int newArea, const SpriteData& mapSheet) {
    area = newArea;
    const sprites::AreaInfo& info = sprites::areaInfo[area - 1];
    // The photograph can be dressed again for another area, and the old picture would otherwise
    // stay in the window.
    if (areaImage) areaImage->removeSelf();
    areaImage = mapSheet.newImage(sprites::mapWorld(area).picture);
    areaImage->anchorY = 0;
    pContainer->insert(areaImage);
    // Inserted after the picture, since the gradient has to lie over it.
    pContainer->insert(colorGradient);

    const Colour fadeTo = sprites::mapWorld(area).fadeTo;
    colorFill->fill = sprites::mapWorld(area).background;
    // Fills what the picture leaves free on the screen: a picture 700 high on a screen of 1000
    // needs 300. polaroidLook() and mapLook() read this height, so it must be set before take().
    colorGradient->rectHeight = game.screen.visible.height() - areaImage->height();
    colorGradient->gradient = Gradient{{fadeTo.red, fadeTo.green, fadeTo.blue, 0}, fadeTo};
    description->setText(breakAfterSentence(game.profileManager->getText({"areaDescriptions", info.stage})));
    take(polaroidLook());
}

Polaroid::Look Polaroid::polaroidLook() const {
    const sprites::AreaInfo& info = sprites::areaInfo[area - 1];
    const Size window{386 * pScaleRatio, 394 * pScaleRatio};
    const Point scale{info.pScaleX * pScaleRatio, info.pScaleY * pScaleRatio};
    // The picture hangs from its top edge, so half its scaled height lifts it to the middle before
    // the area's own shift: a height of 700 at scale 0.5 with pY 25 and ratio 1 gives -175 + 20 =
    // -155.
    const Point picture{info.pX * pScaleRatio, -areaImage->height() * scale.y / 2 + (info.pY - 5) * pScaleRatio};
    return {.borderScale = {1, 1},
            .borderY = 0,
            .vigneteAlpha = 1,
            .window = window,
            .windowY = -50 * pScaleRatio,
            .picture = picture,
            .pictureScale = scale,
            .gradient = {picture.x, picture.y + areaImage->height() / 2 + colorGradient->height() / 2 - 120}};
}

Polaroid::Look Polaroid::mapLook() const {
    // The frame's opening is as wide as the picture and as high as the screen.
    const Size window{std::max(areaImage->width(), game.screen.visible.width()), game.screen.visible.height()};
    // The opening measures 368 by 356, so a window of 736 by 1068 needs scales of 2 and 3. The
    // images in border already carry pScaleRatio, which is why it is divided out below. The
    // opening's centre lies at -58, and a borderY of 58 * 3 = 174 brings it to the middle.
    const Point scale{window.width / opening.width(), window.height / opening.height()};
    return {.borderScale = {scale.x / pScaleRatio, scale.y / pScaleRatio},
            .borderY = -centreOf(opening).y * scale.y,
            .vigneteAlpha = 0,
            .window = window,
            .windowY = 0,
            .picture = {0, -window.height / 2},
            .pictureScale = {1, 1},
            .gradient = {0, (window.height - colorGradient->height()) / 2}};
}

// Sets the same properties that morph() animates. A new field of Look has to be added to both, or
// the look would depend on the way it was reached.
void Polaroid::take(const Look& look) {
    border->xScale = look.borderScale.x;
    border->yScale = look.borderScale.y;
    border->y = look.borderY;
    vignete->alpha = look.vigneteAlpha;
    pContainer->windowWidth = look.window.width;
    pContainer->windowHeight = look.window.height;
    pContainer->y = look.windowY;
    areaImage->x = look.picture.x;
    areaImage->y = look.picture.y;
    areaImage->xScale = look.pictureScale.x;
    areaImage->yScale = look.pictureScale.y;
    colorGradient->x = look.gradient.x;
    colorGradient->y = look.gradient.y;
}

void Polaroid::morph(const Look& look, double time, double delay, Ease ease) {
    // Gives every part the same time, delay and ease, the condition for the frame and the picture
    // staying together.
    const auto move = [&](const Ref<DisplayObject>& part, Transition transition) {
        transition.time = time;
        transition.delay = delay;
        transition.transition = ease;
        zoom.newTransition(part, std::move(transition));
    };
    // The window's width and height are animated through pointers to its fields, so pContainer
    // must live as long as the zoom runs.
    move(border, {.y = look.borderY, .xScale = look.borderScale.x, .yScale = look.borderScale.y});
    move(vignete, {.alpha = look.vigneteAlpha});
    move(pContainer,
         {.y = look.windowY,
          .goals = {{&pContainer->windowWidth, look.window.width}, {&pContainer->windowHeight, look.window.height}}});
    move(areaImage,
         {.x = look.picture.x, .y = look.picture.y, .xScale = look.pictureScale.x, .yScale = look.pictureScale.y});
    move(colorGradient, {.x = look.gradient.x, .y = look.gradient.y});
}

void Polaroid::showSceneMap() {
    take(mapLook());
    // The map look is measured from the view's origin, so it fills the screen only with the view
    // centred and upright.
    view->x = centreOf(game.screen.visible).x;
    view->y = centreOf(game.screen.visible).y;
    view->rotation = 0;
    description->alpha = 0;
}

// The parts wait 750 ms and move until 1500. The caption fades in from 1600 to 1900, and onEnd
// runs after that.
void Polaroid::shrink(std::function<void()> onEnd) {
    constexpr double time = 750, delay = 750;
    morph(polaroidLook(), time, delay, outQuad);
    const double tilt = game.looks.whole(-1, 1);
    zoom.newTransition(
        view, {.time = time, .delay = delay, .x = rest.x, .y = rest.y, .rotation = tilt, .transition = outQuad});
    zoom.newTransition(description,
                       {.time = 300, .delay = 1600, .alpha = 1, .transition = outQuad, .onEnd = std::move(onEnd)});
}

// The photograph first swells to 1.2 and straightens, from 100 to 500 ms. The zoom runs from 850
// to 1350 and takes the view back to scale 1, without which the map look would overshoot the
// screen.
void Polaroid::grow() {
    constexpr double time = 500, delay = 850;
    const auto [x, y] = centreOf(game.screen.visible);
    zoom.newTransition(
        view, {.time = 400, .delay = 100, .xScale = 1.2, .yScale = 1.2, .rotation = 0, .transition = inOutBack});
    zoom.newTransition(description, {.time = 300, .delay = 800, .alpha = 0, .transition = outQuad});
    morph(mapLook(), time, delay, inQuad);
    zoom.newTransition(view,
                       {.time = time, .delay = delay, .x = x, .y = y, .xScale = 1, .yScale = 1, .transition = inQuad});
}
