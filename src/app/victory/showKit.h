// What all parts of the victory show build with.
#pragma once

#include "core/dropShadowText.h"
#include "core/game.h"
#include "display/preload.h"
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

    /// What is taken through these two while the show is built is decoded before its first frame.
    SpriteData sheet(const sprites::Definition& definition) const;
    Ref<const Texture> texture(const std::string& path) const;
    /// At its own size.
    Ref<Image> newPicture(const std::string& path) const;
    /// The text lives as long as the kit.
    DropShadowText& addText(Group& parent, const std::string& text, Point place, DropShadowStyle style);
    /// The font size, or the smaller one at which the text is no wider than the room.
    double sizeToFit(const std::string& text, double fontSize, double room) const;
    /// Swells a thing of scale 1 and lets it ease back. No tap cancels that, so nothing stays swollen.
    void bump(const Ref<DisplayObject>& object, double scale, double time);
    /// A check mark or a cross, hidden until it is played.
    Ref<Sprite> addMark(Group& parent, bool isCheck, Point place, double scale = 1) const;
    void play(const Cue& cue, double pitch = 100) const;
    /// One coin on the heap. It is soft, because a dozen of them ring at once.
    void ringCoin() const;
    /// A sound on the timers of the count.
    void playAfter(double delay, const Cue& cue, int variant = 0);

    Game& game;
    const Ref<Preload> preload = std::make_shared<Preload>();
    const SpriteData assets;
    std::deque<DropShadowText> texts;
    Entrances entrances;
    Timers count;      ///< everything that a tap cancels once the entrances are over
    Timers flourishes; ///< what runs to its end even after a tap
};
