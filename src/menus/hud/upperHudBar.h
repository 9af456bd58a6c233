// The bar along the top of the menus: energy, gold, diamonds and rank. It keeps itself up to date from the events of
// the profile; the moves of the HUD slide it and its two sides.
#pragma once

#include "hud/currencyCounter.h"
#include "hud/feedbackLabels.h"
#include "hud/lowerHudBar.h"

class UpperHudBar {
public:
    /// It starts off the screen.
    explicit UpperHudBar(HudHost& host);
    ~UpperHudBar();

    static constexpr double totalHeight = 68; ///< what it takes of the screen
    static constexpr Positions viewY{0, -200};
    static constexpr Positions energyX{0, -150}, levelX{0, 150};
    static constexpr double badgeScale = 0.87;

    const View view;
    const Ref<Group> energy = std::make_shared<Group>(), level = std::make_shared<Group>(); ///< the two sides
    Ref<SpineHelper> levelBadge;
    Point badgePlace;          ///< in `level`, which are content units while bar and side are on the screen
    Ref<Group> levelBarMasked; ///< the experience bar, for a news arrow to point at
    CurrencyCounter gold, diamonds;

    /// Starts listening.
    void initialize();
    /// Locks or unlocks both currency buttons.
    void setIsBusy(bool isBusy);
    void changeSkin();

    /// Shows gold and diamonds as the profile has them, if nothing has announced their last change.
    void showPurse();
    void updateEnergy();
    void updateExp();

    /// The badge shakes once a second while a rank-up waits.
    void prepRankUp();
    void endPrepForRankUp();
    /// Takes the badge back from a popup, into its place under the experience bar.
    void returnBadge();

    const std::string& energyText() const { return energyBar.label.textObject->text(); }
    const std::string& rankText() const { return levelBar.label.textObject->text(); }

private:
    /// A progress bar with a number on it.
    struct Capsule {
        Capsule(Game& game, const Colour& colour, double fontSize);
        void setProgress(double part);

        const View view;
        const Ref<MaskedGroup> masked;
        const Ref<Rectangle> fill;
        DropShadowText label;
    };

    void createBar();
    void createSide(Group& group, double side);
    void placeCounters();
    void showRank();
    void shakeBadge();
    void settleBadge();

    HudHost& host;
    Game& game;
    const Box visible;
    std::vector<Ref<Picture>> tinted; ///< with the outfit's bar colour
    Capsule energyBar, levelBar;
    FeedbackLabels feedback;
    Timers timers, shakeTweens;
    Handle energyTicker, levelTint, shaking;
    Listeners listeners;
};
