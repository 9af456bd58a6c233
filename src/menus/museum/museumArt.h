// What the parts of the museum screen share: the sheets, bars that fill, and sparks.
#pragma once

#include "sprites/spriteLoader.h"

class Game;

struct MuseumArt {
    explicit MuseumArt(Game& game);

    /// Puts a left end into the group, and its mirror image as the right end, `gap` apart around `y`.
    void addEnds(Group& group, std::string_view frame, double gap, double y = 0) const;
    /// Puts a slice into the group that fills the gap between two ends.
    void addSlice(Group& group, std::string_view frame, double gap, double y = 0) const;
    /// It is hidden until `flash` shows it.
    Ref<Sprite> newSpark() const;

    const SpriteData parts, stretchParts, artifacts, coins, sparks;
};

/// A trough with a fill that grows from its left end.
class FillBar {
public:
    struct Style {
        std::string frames; ///< what the names of its frames begin with
        double gap;         ///< between its two ends
        Colour colour, shade;
    };
    FillBar(const MuseumArt& art, const Style& style);

    void show(double fraction);

    const View view;

private:
    const View fill;
};

/// Shows a spark, and turns it while it plays and grows by the factor. Then the spark is hidden again.
void flash(Game& game, Timers& timers, const Ref<Sprite>& spark, double growth = 1);

constexpr Colour rateColour = rgb(166, 232, 106), walletColour = rgb(255, 236, 169);
