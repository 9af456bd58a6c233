/*
 * Builds a skeleton from its file and a sheet of images, and moves it by the game's clock. The
 * constructor picks skin and animation, then starts the Frame listener, which steps the skeleton
 * by the time since the last frame. isMoving tells whether that listener is there, so both change
 * together in playAnimation and stopAnimation.
 */
#include "core/spineHelper.h"

#include "base/log.h"
#include "sprites/spriteLoader.h"

namespace {

Skeleton::MakeImage imagesOf(const SpriteData& data) {
    return [data](const std::string& attachment) {
        // An index below 1 becomes 1, the first frame.
        const int position = std::max(1, data.getFrameIndex(attachment));
        const SheetFrame* frame = data.sheet->frame(position);
        // A frame 200 pixels wide in a sheet of scale 2 gives a width of 100.
        const Size size = frame ? Size{frame->width / data.scale, frame->height / data.scale} : Size{};
        return Skeleton::PartImage{.image = std::make_shared<Image>(data.sheet, position, size),
                                   .hasSourceSize = frame && frame->hasSourceSize()};
    };
}

} // namespace

SpineHelper::SpineHelper(Game& game, const SpineParams& params)
    : Skeleton(game.skeletons.get(params.spineJson, params.scale), imagesOf(game.spriteLoader->get(params.spriteData)),
               params.skin),
      game(game),
      listeners(game.bus) {
    const bool isSet = !params.animationName.empty() && setAnimation(params.animationName, params.animLoop);
    if (!isSet && hasAnimation(firstAnimation())) setAnimation(firstAnimation(), params.animLoop);
    playAnimation();
}

void SpineHelper::playAnimation() {
    // A second call must not add another Frame listener or set lastTime back to 0.
    if (isMoving || isRemoved()) return;
    isMoving = true;
    lastTime = 0;
    listeners.listen<Frame>([this](const Frame&) {
        if (!standsStill()) step(game.time() - lastTime);
        // This also runs while the skeleton stands still, so that the pause is not made up for in
        // one long step.
        lastTime = game.time();
    });
}

void SpineHelper::stopAnimation() {
    isMoving = false;
    listeners.removeAll();
}

void SpineHelper::changeSkin(std::string_view name) {
    if (!setSkin(name)) setSkin(firstSkin());
}

void SpineHelper::changeAnimation(const AnimationChange& change) {
    if (hasAnimation(change.newAnimation)) return void(setAnimation(change.newAnimation, change.loop, change.track));
    complaints.logOnce(change.newAnimation.empty()
                           ? "SpineHelper: Pleaes provide a valid animation name"
                           : "SpineHelper: Animation named: " + std::string(change.newAnimation) +
                                 " is not valid. Pleaese provide a valid animation name");
}

void SpineHelper::removeSelf() {
    stopAnimation();
    Skeleton::removeSelf();
}
