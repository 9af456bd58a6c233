// The screen on which outfits are looked through, bought and put on. Its buttons are those of the HUD's lower bar.
#pragma once

#include "hud/lowerHudBar.h"
#include "outfits/fittingRoom.h"
#include "outfits/outfitCard.h"
#include "outfits/shopDog.h"

#include <deque>

class GameHud;

class OutfitShop {
public:
    /// The worn outfit is selected, and the curtains are closed.
    explicit OutfitShop(GameHud& hud);

    static constexpr BarButton buttons[] = {BarButton::equip, BarButton::buyOutfitWithGold,
                                            BarButton::buyOutfitWithDiamonds};

    const View view; ///< Its origin is the middle of the screen.

    /// At every entry, also on the way back from the gold and diamond shops.
    void initialize(bool firstTime);
    /// Takes no more touches, and drops all that was still to happen.
    void stop();
    /// The same, and the curtains close and the dog falls asleep.
    void exit();
    /// Frees the HUD, unless a step or a change of outfit still needs it busy.
    void releaseHud();

    /// Shows the buttons that fit the selected outfit.
    void updateButtons();
    void showButtons(double delay = 0);
    void hideButtons(double delay = 0);
    /// +1 selects the next outfit and -1 the one before. False at the end of the row.
    bool scrollOutfits(int direction);

private:
    enum class Currency { gold, diamonds };

    void createTouchAreas(Group& group);
    void stackCards();
    void updateTag(int row);
    bool isOwned(int row) const;
    void describeSelected();
    void hearCarousel(const Touch& touch);
    void hearTap(const Touch& touch);

    void equip();
    void buy(Currency currency);
    void wearSelected();
    void reportPurchase(Currency currency);
    void lockForChange();
    void changeOutfit();
    void dressDigger();
    void revealOutfit();

    GameHud& hud;
    Game& game;
    const SpriteData sheet;
    FittingRoom room;
    ShopDog dog;
    const Ref<Group> outfits = std::make_shared<Group>();
    const Ref<Rectangle> carouselArea;
    std::deque<OutfitCard> cards;
    int worn, selected; ///< rows of the catalogue

    std::optional<double> startTouchX;
    bool isOpen = false;
    bool isScrolling = false; ///< for the first 200 ms of a step
    bool isChanging = false;  ///< from the press that leads to a change until its end
    bool isStepHoldingHud = false;
    Timers timers, stepTimers;
};
