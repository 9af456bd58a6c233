// What all parts of the victory show build with.
#pragma once

#include "core/dropShadowText.h"
#include "core/game.h"
#include "sound/menuAudio.h"
#include "sprites/spriteLoader.h"
#include "victory/entrances.h"

#include <deque>

constexpr Colour victoryGold = rgb(255, 210, 58);

/// Puts the object on top of the group's children, and multiplies its scale.
template <class T> Ref<T> putInto(Group& parent, Ref<T> object, Point place = {}, double scale = 1) {
    object->x = place.x;
    object->y = place.y;
    object->xScale *= scale;
    object->yScale *= scale;
    parent.insert(object);
    return object;
}

inline Ref<Group> addGroupTo(Group& parent, Point place = {}) {
    return putInto(parent, std::make_shared<Group>(), place);
}

/// Shows the sprite and plays its sequence from the start.
void playFromStart(Sprite& sprite);
/// Shows the sprite standing on the last frame of its sequence.
void showLastFrame(Sprite& sprite);

struct ShowKit {
    explicit ShowKit(Game& game);

    SpriteData sheet(const sprites::Definition& definition) const { return game.spriteLoader->get(definition); }
    /// The text lives as long as the kit.
    DropShadowText& addText(Group& parent, const std::string& text, Point place, DropShadowStyle style);
    /// A check mark or a cross, hidden until it is played.
    Ref<Sprite> addMark(Group& parent, bool isCheck, Point place, double scale = 1) const;
    void play(const Cue& cue, double pitch = 100) const;
    /// A sound on the timers of the count.
    void playAfter(double delay, const Cue& cue, int variant = 0);

    Game& game;
    const SpriteData assets;
    std::deque<DropShadowText> texts;
    Entrances entrances;
    Timers count; ///< everything that a tap cancels once the entrances are over
};
