/*
 * Gives the parts of the victory show one common way to load pictures, place text and marks, and
 * play sounds. Whatever comes through the sheet and texture loaders also joins a single preload.
 * Timed work is split between two sets of timers, so that cancelling the count leaves the
 * flourishes running.
 */
#include "victory/showKit.h"

#include "sound/audioManager.h"
#include "sprites/victorySheets.h"

void playFromStart(Sprite& sprite) {
    sprite.isVisible = true;
    sprite.setFrame(1);
    sprite.play();
}

void showLastFrame(Sprite& sprite) {
    sprite.isVisible = true;
    sprite.pause();
    // Frames count from 1, so the number of frames is also the last frame. StarRow takes a star on
    // that frame for a full one.
    sprite.setFrame(sprite.numFrames());
}

ShowKit::ShowKit(Game& game)
    : game(game),
      assets(sheet(sprites::victoryAssets)),
      entrances(game),
      count(game.timeline),
      flourishes(game.timeline) {}

SpriteData ShowKit::sheet(const sprites::Definition& definition) const {
    const SpriteData data = game.spriteLoader->get(definition);
    preload->add(data.sheet->texture);
    return data;
}

Ref<const Texture> ShowKit::texture(const std::string& path) const {
    const Ref<const Texture> found = game.textures.get(path);
    preload->add(found);
    return found;
}

Ref<Image> ShowKit::newPicture(const std::string& path) const {
    const Ref<const Texture> found = texture(path);
    return std::make_shared<Image>(found, found->size);
}

DropShadowText& ShowKit::addText(Group& parent, const std::string& text, Point place, DropShadowStyle style) {
    // A deque keeps its elements in place as it grows at the end, so callers may hold on to the
    // returned reference while more texts are added.
    DropShadowText& label = texts.emplace_back(game, text, style);
    if (style.align == Align::right) label.setAnchor(1, 0.5);
    putInto<Group>(parent, label.view, place);
    return label;
}

double ShowKit::sizeToFit(const std::string& text, double fontSize, double room) const {
    const DropShadowText trial(game, text, {.fontSize = fontSize});
    // A text 155 wide at size 45, with room for 124, gives floor(45 * 0.8) = 36. The min keeps
    // short texts from growing.
    return std::floor(fontSize * std::min(1.0, room / trial.view->width()));
}

void ShowKit::bump(const Ref<DisplayObject>& object, double scale, double time) {
    object->xScale = object->yScale = scale;
    flourishes.newTransition(object, {.time = time, .xScale = 1, .yScale = 1, .transition = inOutQuad});
}

Ref<Sprite> ShowKit::addMark(Group& parent, bool isCheck, Point place, double scale) const {
    const Ref<Sprite> mark = putInto(parent, assets.newSprite(isCheck ? "check" : "x"), place, scale);
    mark->isVisible = false;
    return mark;
}

void ShowKit::play(const Cue& cue, double pitch) const { game.audioManager->playSound({.cue = cue, .pitch = pitch}); }

void ShowKit::ringCoin() const { game.audioManager->playSound({.cue = victoryAudioData::goldCount, .volume = 45}); }

void ShowKit::playAfter(double delay, const Cue& cue, int variant) {
    // The timer holds the cue by reference, so pass one that outlives the delay, not a temporary.
    count.newTimer(delay, [this, &cue, variant] { game.audioManager->playSound({.cue = cue, .variant = variant}); });
}
