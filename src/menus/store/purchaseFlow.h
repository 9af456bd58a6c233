// A purchase with money, from the tap to the store's answer. The panel waits, the state has the digger talk meanwhile,
// and the store bridge gives the goods whether or not anybody still waits.
#pragma once

#include "base/events.h"
#include "display/timeline.h"

class Game;
class GameHud;
struct ConsumablePurchased;
struct Purchase;

/// The price as the store writes it, or a dash while the store has not told it.
std::string priceText(const Game& game, std::string_view productId);

/// The panel's side.
class PurchaseWait {
public:
    struct Order {
        std::string_view productId;
        std::string pathName;           ///< stands behind "buy_" on the screen path
        std::function<void()> onBought; ///< The goods are in the profile by then.
    };

    explicit PurchaseWait(GameHud& hud);
    ~PurchaseWait() { stopListening(); }

    void start(Order newOrder);

private:
    void hear(const ConsumablePurchased& event);
    void succeed();
    void stopListening();

    GameHud& hud;
    Game& game;
    Order order;
    bool isListening = false;
    Timers timers;
    Listeners listeners;
};

/// The state's side: it asks the store, and moves the digger and the bars. It lasts from the entry to the exit.
class PurchaseStaging {
public:
    /// `freeHud` runs when the panel can be used again after a failure.
    PurchaseStaging(GameHud& hud, Ref<DisplayObject> panel, std::function<void()> freeHud);
    ~PurchaseStaging() { stopWaiting(); }

private:
    void hear(const Purchase& event);
    void begin(std::string_view productId);
    void stopWaiting();
    void apologize(const char* textKey, bool isTimeOut);

    GameHud& hud;
    const Ref<DisplayObject> panel;
    const std::function<void()> freeHud;
    std::function<void()> closeSpeech;
    Timers timers;
    Listeners listeners;
};

/// On the map, the digger remarks on a purchase shortly after its claim.
void remarkOnClaim(GameHud& hud);
/// One of the texts in the list of this name.
std::string pickText(Game& game, const char* listKey);
