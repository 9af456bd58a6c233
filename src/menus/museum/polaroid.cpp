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
constexpr double openingBottom = 120; // below the frame's centre

Point restOf(const Box& visible, double ratio) {
    return {centreOf(visible).x + 10 * ratio, visible.bottom - frameSize.height * ratio / 2 - 100};
}

/// A caption is two short sentences, and reads best with a line for each.
std::string breakAfterSentence(std::string caption) {
    if (const std::size_t end = caption.find(". "); end != std::string::npos) caption[end + 1] = '\n';
    return caption;
}

} // namespace

Polaroid::Polaroid(Game& game)
    : pScaleRatio(std::min(1.0, game.screen.visible.height() * 0.52 / frameSize.height)),
      rest(restOf(game.screen.visible, pScaleRatio)),
      slides(game.timeline),
      game(game),
      zoom(game.timeline),
      hanger(std::make_shared<Group>()),
      pContainer(std::make_shared<Window>(0, 0)),
      colorFill(std::make_shared<Rectangle>(2 * game.screen.visible.width(), 2 * game.screen.visible.height())),
      colorGradient(std::make_shared<Rectangle>(game.screen.visible.width(), 0)) {
    const SpriteData assets = game.spriteLoader->get(sprites::polaroid);
    vignete = assets.newImage("polaroid_vignete", 1.05 * pScaleRatio);
    vignete->y = 4 * pScaleRatio;
    vignete->blend = Blend::multiply;
    frame = assets.newImage("polaroid", pScaleRatio);

    description = game.newText("", {.font = std::string(kv_fonts::polaroid),
                                    .size = std::round(26 * pScaleRatio),
                                    .fill = rgb(42, 23, 18),
                                    .width = width() - 75 * pScaleRatio});
    description->anchorY = 0;
    description->y = 170 * pScaleRatio;
    description->rotation = 1;

    pContainer->insert(colorFill);
    hanger->insert(pContainer);
    view->insert(hanger);
    view->insert(vignete);
    view->insert(frame);
    view->insert(description);
    view->y = rest.y;
}

double Polaroid::width() const { return frameSize.width * pScaleRatio; }

void Polaroid::dress(int newArea, const SpriteData& mapSheet) {
    area = newArea;
    const sprites::AreaInfo& info = sprites::areaInfo[area - 1];
    if (areaImage) areaImage->removeSelf();
    areaImage = mapSheet.newImage(sprites::mapWorld(area).picture);
    areaImage->anchorY = 0;
    pContainer->insert(areaImage);
    pContainer->insert(colorGradient);

    const Colour fadeTo = sprites::mapWorld(area).fadeTo;
    colorFill->fill = sprites::mapWorld(area).background;
    colorGradient->rectHeight = game.screen.visible.height() - areaImage->height();
    colorGradient->gradient = Gradient{{fadeTo.red, fadeTo.green, fadeTo.blue, 0}, fadeTo};
    description->setText(breakAfterSentence(game.profileManager->getText({"areaDescriptions", info.stage})));
    take(polaroidLook());
}

Polaroid::Look Polaroid::polaroidLook() const {
    const sprites::AreaInfo& info = sprites::areaInfo[area - 1];
    const Size window{386 * pScaleRatio, 394 * pScaleRatio};
    const Point scale{info.pScaleX * pScaleRatio, info.pScaleY * pScaleRatio};
    const Point picture{info.pX * pScaleRatio, -areaImage->height() * scale.y / 2 + (info.pY - 5) * pScaleRatio};
    return {.frameScale = 1,
            .windowTop = -window.height / 2 - 50 * pScaleRatio,
            .window = window,
            .picture = picture,
            .pictureScale = scale,
            .gradient = {picture.x, picture.y + areaImage->height() / 2 + colorGradient->height() / 2 - 120}};
}

Polaroid::Look Polaroid::mapLook() const {
    const double height = game.screen.visible.height();
    // The map takes over shortly before the frame has finished growing. By then the frame must have left the screen.
    const double frameScale = 1.25 * height / 2 / (openingBottom * pScaleRatio);
    return {.frameScale = frameScale,
            .windowTop = -height / 2,
            .window = {1050 * pScaleRatio, height},
            .picture = {0, -height / 2},
            .pictureScale = {1, 1},
            .gradient = {0, height / 2 - colorGradient->height() / 2}};
}

void Polaroid::take(const Look& look) {
    frame->xScale = frame->yScale = vignete->xScale = vignete->yScale = look.frameScale;
    hanger->y = look.windowTop;
    pContainer->windowWidth = look.window.width;
    pContainer->windowHeight = look.window.height;
    pContainer->y = look.window.height / 2;
    areaImage->x = look.picture.x;
    areaImage->y = look.picture.y;
    areaImage->xScale = look.pictureScale.x;
    areaImage->yScale = look.pictureScale.y;
    colorGradient->x = look.gradient.x;
    colorGradient->y = look.gradient.y;
}

void Polaroid::showSceneMap() {
    take(mapLook());
    view->x = centreOf(game.screen.visible).x;
    view->y = centreOf(game.screen.visible).y;
    view->rotation = 0;
    description->alpha = vignete->alpha = 0;
}

void Polaroid::shrink(std::function<void()> onEnd) {
    const Look look = polaroidLook();
    const auto move = [this](const Ref<DisplayObject>& part, Transition transition) {
        transition.transition = outQuad;
        zoom.newTransition(part, std::move(transition));
    };
    move(frame, {.time = 835, .delay = 600, .xScale = 1, .yScale = 1});
    move(vignete, {.time = 835, .delay = 600, .xScale = 1, .yScale = 1, .alpha = 1});
    move(colorGradient, {.time = 600, .delay = 900, .x = 0, .y = look.gradient.y + 100});
    move(pContainer, {.time = 500, .delay = 950, .goals = {{&pContainer->windowWidth, look.window.width}}});
    move(pContainer, {.time = 450,
                      .delay = 980,
                      .y = look.window.height / 2,
                      .goals = {{&pContainer->windowHeight, look.window.height}, {&hanger->y, look.windowTop}}});
    move(areaImage, {.time = 500,
                     .delay = 1020,
                     .x = look.picture.x,
                     .y = look.picture.y,
                     .xScale = look.pictureScale.x,
                     .yScale = look.pictureScale.y});
    move(view, {.time = 750, .delay = 750, .x = rest.x, .y = rest.y, .rotation = game.looks.whole(-1, 1)});
    move(description, {.time = 300, .delay = 1600, .alpha = 1, .onEnd = std::move(onEnd)});
}

void Polaroid::grow() {
    const Look look = mapLook();
    const Point centre = centreOf(game.screen.visible);
    const auto move = [this](const Ref<DisplayObject>& part, Transition transition) {
        transition.transition = inQuad;
        zoom.newTransition(part, std::move(transition));
    };
    zoom.newTransition(
        view, {.time = 400, .delay = 100, .xScale = 1.2, .yScale = 1.2, .rotation = 0, .transition = inOutBack});
    zoom.newTransition(description, {.time = 300, .delay = 800, .alpha = 0, .transition = outQuad});
    move(frame, {.time = 900, .delay = 800, .xScale = look.frameScale, .yScale = look.frameScale});
    move(vignete, {.time = 900, .delay = 800, .xScale = look.frameScale, .yScale = look.frameScale, .alpha = 0});
    move(hanger, {.time = 500, .delay = 800, .y = look.windowTop});
    move(pContainer,
         {.time = 500,
          .delay = 850,
          .y = look.window.height / 2,
          .goals = {{&pContainer->windowWidth, look.window.width}, {&pContainer->windowHeight, look.window.height}}});
    move(areaImage, {.time = 500, .delay = 850, .x = 0, .y = look.picture.y, .xScale = 1, .yScale = 1});
    move(colorGradient, {.time = 500, .delay = 850, .x = 0, .y = look.gradient.y});
    move(view, {.time = 500, .delay = 850, .x = centre.x, .y = centre.y, .xScale = 1, .yScale = 1});
}
