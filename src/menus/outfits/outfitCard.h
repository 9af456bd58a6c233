// One outfit on its hanger: a garment bag with a portrait and a name, and a price tag below.
#pragma once

#include "core/dropShadowText.h"
#include "display/picture.h"
#include "display/timeline.h"
#include "profile/skinShopData.h"

class Game;
struct SpriteData;

class OutfitCard {
public:
    enum class Tag { notOwned, owned, equipped };

    OutfitCard(Game& game, const SpriteData& sheet, const Outfit& outfit);

    const View view; ///< Its origin is the top of the hanger.

    /// `offset` is the number of rows from the selected one, negative to its left.
    void placeAt(int offset);
    /// Slides there and sways, for a step in this direction.
    void moveTo(int offset, int direction);
    void squash();

    void setTag(Tag tag);
    /// The tag goes up into the bag, and comes back changed.
    void flipTag(Tag tag);

private:
    void createPriceTag(const SpriteData& sheet);
    void createBag(const SpriteData& sheet);
    void tweenTo(int offset, int direction);
    void sway(bool isSelected, int direction);
    /// Runs the tweens one after the other.
    void playInTurn(const Ref<DisplayObject>& target, std::vector<Transition> steps);

    Game& game;
    const Outfit& outfit;
    const Ref<Group> body = std::make_shared<Group>(), priceTag = std::make_shared<Group>();
    const Ref<Image> shadow, shadowTint, tag, tagTint;
    DropShadowText name, price;
    Timers moveTimers, tagTimers;
};
