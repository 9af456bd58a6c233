// The three stars on the lower roller, and the crown that takes the middle one's place. Stars count from 0.
#pragma once

#include "victory/showKit.h"

class StarRow {
public:
    static constexpr int starCount = 3;

    StarRow(ShowKit& kit, Group& roller);

    /// Adds the stars to the entrances. A crown that is worn already comes in place of the middle star.
    void enter();
    void fill(int star);
    /// Fills the star, and plays its own sound a little later.
    void fillAndRing(int star);
    void showFull(int star) { showLastFrame(*stars[star]); }

    void awardCrown();
    /// The same with the crown's fanfare.
    void awardCrownAndRing();
    /// The pose that `awardCrown` ends in.
    void showCrown();

    int fullStars() const;
    bool wearsCrown() const { return crown->isVisible; }

private:
    void popCrown();

    ShowKit& kit;
    Ref<Sprite> stars[starCount];
    Ref<Group> crown;
    Ref<Image> crownGlow;
    Ref<Sprite> crownFx;
};
