// The offer of the starter pack, with a countdown to its end. It still sells when that has passed.
#pragma once

#include "hud/clocks.h"
#include "store/purchaseFlow.h"
#include "store/shopPanel.h"

class StarterPanel final : public ShopPanel {
public:
    StarterPanel(GameHud& hud, Size size, double timeStampExpire);

    /// Starts the countdown and the shines, and arms the button.
    void initialize(bool isUpdateSequence);

private:
    void addShines(Point holeCentre, double y);
    void addGoods(PanelBoard& board, double y, double scale);
    void addRibbon(double y);
    void buy();
    void showBought();

    Countdown countdown;
    PurchaseWait wait;
    Ref<Image> doublerShine, noAdsShine;
    SlicedButton* buyButton;
    bool isUpdateSequence = false;
};
