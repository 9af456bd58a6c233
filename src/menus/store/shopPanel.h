// A panel that gives way to a claim overlay after a purchase.
#pragma once

#include "hud/coinShower.h"
#include "hud/panelBoard.h"
#include "store/sparks.h"

struct ClaimLayout {
    Size size;
    double holeHeight;
    Box prize;             ///< what the sparks twinkle over, about the middle of the hole
    double hideTime = 400; ///< ms
};

/// The card that shows what was bought. The shop puts the goods about `centre`.
class ClaimOverlay final : public PanelBoard {
public:
    ClaimOverlay(GameHud& hud, const ClaimLayout& layout);

    const ClaimLayout layout;
    const Point centre; ///< of the hole
    SlicedButton& claim;
    Sparks sparks;

    /// The coins are made now, so that the claim itself makes nothing.
    void prepareShower(const CoinArt& art);
    /// Throws coins from the prize, and returns the ms that this lasts.
    double shower(int count);
    void stop();

private:
    std::optional<CoinShower> coins;
};

class ShopPanel : public PanelBoard {
public:
    /// Shrinks the claim overlay away, if there is one. It ends with the panel.
    void hideSubPanel();

protected:
    ShopPanel(GameHud& hud, Size size);

    ClaimOverlay& createPurchaseOverlay(const ClaimLayout& layout);
    /// Stops all that moves on the panel, and swaps it for the overlay.
    void showSubPanel();

    std::optional<ClaimOverlay> overlay;
    Timers timers;

private:
    double yBelowTop(double offset) const;
};
