// The two shops with five packs each: diamonds for money, and gold for diamonds. A pack is in the profile from the
// purchase on, but the upper bar shows it only at the claim, or when the shop is left.
#pragma once

#include "store/purchaseFlow.h"
#include "store/shopPanel.h"

class PackShop : public ShopPanel {
protected:
    struct Goods {
        const sprites::Definition& sheet;
        std::string_view framePrefix, icon;
        CoinArt coins;
    };
    PackShop(GameHud& hud, Size size, const Goods& goods, const char* dogsWords, double bubbleOffset);

    /// Adds all of a row but its button, and returns the place for that. Rows count from 0.
    Point addRow(std::size_t row, int amount);
    static std::string buttonName(std::size_t row) { return "buy" + std::to_string(row + 1); }

    /// Builds the claim overlay with the row's pack, and announces it.
    void createPackOverlay(std::size_t row, int amount);
    void showAmount(int amount);
    /// Starts the shower, after which the shop is left. Returns the ms until then.
    double claimWithShower(int coins);

private:
    Ref<Image> newPack(std::size_t row) const;

    const Goods goods;
    Ref<Group> overlayAmount;
};

class DiamondShop final : public PackShop {
public:
    DiamondShop(GameHud& hud, Size size);

private:
    void showBought(std::size_t row);

    PurchaseWait wait;
};

class GoldShop final : public PackShop {
public:
    GoldShop(GameHud& hud, Size size);

private:
    void buy(std::size_t row);
    void claim(int gold);
    void stampDoubler(int gold);
};
