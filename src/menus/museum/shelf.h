// One pack in the museum: a plaque with its name, a board with its artifacts, and a bar that fills with each coin.
#pragma once

#include "core/dropShadowText.h"
#include "museum/museumArt.h"
#include "profile/museumManager.h"

class ShelfPlaque;

class Shelf {
public:
    static constexpr double plaqueY = -214, barY = 79;

    Shelf(Game& game, const MuseumArt& art, const PackData& pack);
    ~Shelf();

    void showRate(double rate);
    /// The middle of an artifact's place, in the shelf's view.
    Point placeOf(int slot) const;
    /// Takes the grey off the artifacts that are not claimed yet.
    void lightUp();
    /// With sparks over the plaque: the first claim shows the pack's name, the last one turns the plaque golden.
    void revealName();
    void turnGolden();

    const View view;    ///< its origin is the middle of the board's top, on which the artifacts stand
    const double width; ///< between the two ends of the board
    FillBar bar;
    DropShadowText rateLabel;

private:
    void addBoard(const MuseumArt& art);
    void addArtifact(const MuseumArt& art, const PackData& pack, int slot);
    void addPlaques(const MuseumArt& art, const PackData& pack);
    void sparkle();

    Game& game;
    const double dividerX;
    std::vector<Ref<Image>> artifacts;
    std::unique_ptr<ShelfPlaque> plaque, goldenPlaque;
    std::vector<Ref<Sprite>> sparks;
    Timers timers;
};
