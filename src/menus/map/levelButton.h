// One level on the treasure map: a badge with the level's name, the icon of its mode, three stars and perhaps a
// crown. It shows what it is told and decides nothing about progress.
#pragma once

#include "core/dropShadowText.h"
#include "core/spineHelper.h"
#include "profile/levelGraph.h"
#include "sprites/spriteLoader.h"

class LevelButton {
public:
    /// Shows the level at rest in its state.
    LevelButton(Game& game, const LevelEntry& level);

    /// The lock springs off, and stars, icon and name come in.
    void unlock();
    /// Awards the stars and the crown that are new. Returns the ms after which its last beat is due.
    double clear(const LevelProgress& before, const LevelProgress& after);
    /// Shows a better record of a cleared level at once.
    void showRecord(const LevelProgress& record);

    int starsShown() const;
    bool isCrowned() const { return bool(crown); }

    /// The y of the top of its name, at which an arrow may point.
    double top() const { return nameY - 32; }

    const View view;
    const Ref<Rectangle> touchCatch = std::make_shared<Rectangle>(0, 0); ///< as large as the picture

private:
    void addIcon(LevelType type);
    void addStars(int count);
    void setCrowned();
    void setLocked();
    void playBadge(std::string_view animation);

    void popIn(const Ref<Sprite>& star, double delay);
    void pulse(const Ref<DisplayObject>& object, double restScale, double delay);
    void collect(const Ref<Sprite>& star, double pitch);
    void awardCrown(double delay, double pitch);
    void flashCrown(double delay, double pitch);
    void landCrown(const Ref<Image>& glow);

    Game& game;
    const SpriteData sheet;
    const std::string buttonType; ///< "puck" or "x", with which the names of the badge's animations begin
    Timers timers;
    Ref<SpineHelper> badge;
    DropShadowText name;
    Ref<Sprite> icon;
    std::array<Ref<Sprite>, 3> stars;
    Ref<Group> crown;
    double nameY, iconY = 0; ///< at rest
};
