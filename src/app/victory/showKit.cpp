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
    sprite.setFrame(sprite.numFrames());
}

ShowKit::ShowKit(Game& game)
    : game(game), assets(sheet(sprites::victoryAssets)), entrances(game), count(game.timeline) {}

DropShadowText& ShowKit::addText(Group& parent, const std::string& text, Point place, DropShadowStyle style) {
    DropShadowText& label = texts.emplace_back(game, text, style);
    if (style.align == Align::right) label.setAnchor(1, 0.5);
    putInto<Group>(parent, label.view, place);
    return label;
}

Ref<Sprite> ShowKit::addMark(Group& parent, bool isCheck, Point place, double scale) const {
    const Ref<Sprite> mark = putInto(parent, assets.newSprite(isCheck ? "check" : "x"), place, scale);
    mark->isVisible = false;
    return mark;
}

void ShowKit::play(const Cue& cue, double pitch) const { game.audioManager->playSound({.cue = cue, .pitch = pitch}); }

void ShowKit::playAfter(double delay, const Cue& cue, int variant) {
    count.newTimer(delay, [this, &cue, variant] { game.audioManager->playSound({.cue = cue, .variant = variant}); });
}
