// The opening of the victory show: the digger drops in and celebrates under the words "stage" and "clear".
#pragma once

#include "victory/showKit.h"

class SpineHelper;

/// A picture from the folder of the player's language.
std::string wordPicturePath(const Game& game, const std::string& name);

class StageClear {
public:
    explicit StageClear(ShowKit& kit);

    const View back;  ///< the rays, which lie under the scroll
    const View front; ///< all else

    void dropDigger();
    void showWords();
    void sendWordsAway();
    void sendDiggerAway();

private:
    struct Word {
        Ref<Image> picture;
        Ref<MaskedGroup> shine;
        double restY;
    };
    void addRays();
    void addGround();
    Word addWord(const std::string& name, double restY);
    void land();
    void raiseDust(double side);
    void celebrate();
    void flashShovel();
    void growWord(const Word& word, double delay, double shineDelay);
    void sweepShine(const Word& word, double delay);
    void twinkle(Point place, double scale, double delay);

    ShowKit& kit;
    Timers timers;
    const SpriteData effects;
    const Point centre, ground;
    Ref<Group> rays;
    Ref<Circle> lampLight, shadow;
    Ref<SpineHelper> digger;
    Ref<Image> spark;
    Word stage, clear;
};
