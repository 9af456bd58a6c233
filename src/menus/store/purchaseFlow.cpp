/*
 * Carries a money purchase across two objects that know each other only through the bus.
 * PurchaseWait::start() sends the start phase; PurchaseStaging hears it, has the digger speak, and
 * asks the store after a delay, so without a staging the store is never asked. The store's answer
 * comes back as ConsumablePurchased to PurchaseWait, which turns it into success or fail, or sends
 * a timeout when its patience runs out. The staging answers each of these with the digger, and
 * after a failure gives the panel back.
 */
#include "store/purchaseFlow.h"

#include "core/game.h"
#include "hud/gameHud.h"
#include "profile/analyticsManager.h"
#include "profile/analyticsRecords.h"
#include "profile/profileManager.h"
#include "store/storeEvents.h"
#include "store/storeManager.h"

namespace {

// All three count from the same tap, so the store has 8000 - 1200 = 6800 ms to answer before the
// timeout.
constexpr double speechDelay = 700, storeDelay = 1200, patience = 8000; // ms from the tap
constexpr double apologyTime = 3000, remarkDelay = 500;                 // ms

} // namespace

std::string priceText(const Game& game, std::string_view productId) {
    const Product* product = game.kv_storeManager->getProductInfo(productId);
    // An unknown product and a known one with an empty price both give the dash.
    return product && !product->localizedPrice.empty() ? product->localizedPrice : "–";
}

// The panel's side

PurchaseWait::PurchaseWait(GameHud& hud) : hud(hud), game(hud.game), timers(game.timeline), listeners(game.bus) {}

void PurchaseWait::start(Order newOrder) {
    // Stored before the event goes out, because the listener and the timer below read the product
    // from here.
    order = std::move(newOrder);
    game.bus.send(Purchase{PurchasePhase::start, order.productId});
    isListening = true;
    game.kv_storeManager->awaitedProduct = order.productId;
    listeners.listen<ConsumablePurchased>([this](const ConsumablePurchased& event) { hear(event); });
    // After the timeout an answer is no longer heard here, so onBought does not run for it.
    timers.newTimer(patience, [this] {
        stopListening();
        game.bus.send(Purchase{PurchasePhase::timeout, order.productId});
    });
}

void PurchaseWait::hear(const ConsumablePurchased& event) {
    using enum TransactionState;
    // Skips answers about other products and about purchases that were paid before; the wait goes
    // on.
    if (event.transaction.productIdentifier != order.productId || event.wasPaidBefore) return;
    stopListening();
    // A state that is in neither branch leaves the timer running, so the wait then ends as a
    // timeout.
    if (event.state == purchased || event.state == restored || event.state == consumed) {
        timers.cancelAll();
        succeed();
    } else if (event.state == cancelled || event.state == failed) {
        timers.cancelAll();
        game.bus.send(Purchase{PurchasePhase::fail, order.productId});
    }
}

void PurchaseWait::succeed() {
    // Stands in when the store has no data on the product, so that the purchase is still reported
    // and counted. It adds 1 to the money counter.
    const Product unknown{.productIdentifier = {}, .title = {}, .localizedPrice = "NaN", .priceAmountMicros = 1};
    const Product* known = game.kv_storeManager->getProductInfo(order.productId);
    const Product& product = known ? *known : unknown;
    AnalyticsManager& counters = *game.profileManager->analyticsManager;

    // Pushed first, so that the report's path and those made in onBought() include the purchase,
    // as in "buy_550".
    hud.host.screenPath.push("buy_" + order.pathName);
    game.bus.send(Purchase{PurchasePhase::success, order.productId});
    game.bus.send(analytics::buy({.number = int(counters.get("numberOfBuys")),
                                  .buyPath = hud.host.getScreenPath(),
                                  .moneySpent = product.localizedPrice}));
    order.onBought();
    counters.add("totalMoneySpent", product.priceAmountMicros);
    // Comes last, so that it also saves what onBought() has counted.
    game.profileManager->saveData(SaveBox::analytics);
}

void PurchaseWait::stopListening() {
    listeners.removeAll();
    // Clears the awaited product only if this wait has set it and not yet cleared it. The
    // destructor calls this too, and must not wipe an entry made by another wait.
    if (std::exchange(isListening, false)) game.kv_storeManager->awaitedProduct.clear();
}

// The state's side

PurchaseStaging::PurchaseStaging(GameHud& hud, Ref<DisplayObject> panel, std::function<void()> freeHud)
    : hud(hud),
      panel(std::move(panel)),
      freeHud(std::move(freeHud)),
      timers(hud.game.timeline),
      listeners(hud.game.bus) {
    listeners.listen<Purchase>([this](const Purchase& event) { hear(event); });
}

void PurchaseStaging::hear(const Purchase& event) {
    // Each phase first drops the pending timers and the "one moment" speech, so that an old delay
    // cannot cut into the new scene.
    stopWaiting();
    switch (event.phase) {
    case PurchasePhase::start:
        return begin(event.productID);
    case PurchasePhase::success:
        // The HUD is not freed here: freeHud belongs to the way back after a failure, and the
        // bought goods get their own scene.
        return hud.animateDigger(portrait::of(Mood::celebrating).loop);
    case PurchasePhase::fail:
        return apologize("unablePurchase", false);
    case PurchasePhase::timeout:
        return apologize("unableServer", true);
    }
}

void PurchaseStaging::begin(std::string_view productId) {
    hud.hudIsBusy(true);
    hud.toFront({hud.colorCard, hud.upperHud.view, hud.lowerHud.view});
    hud.showDigger();
    hud.animateDigger(portrait::moveLeft);
    hud.diggerHome();
    hud.hideButton(BarButton::back, {.time = 300});
    timers.newTimer(speechDelay, [this] {
        closeSpeech = hud.diggerTalk({.text = hud.game.profileManager->getText({"oneMoment"}),
                                      .type = Mood::happy,
                                      .finishOnIdle = true,
                                      .notSkippable = true});
    });
    // The lambda holds a view and no copy of the id, so the characters must outlive the delay, as
    // those of the constant ids in products do.
    timers.newTimer(storeDelay, [this, productId] { hud.game.kv_storeManager->purchase(productId); });
}

void PurchaseStaging::stopWaiting() {
    timers.cancelAll();
    // Emptied before the call, so the speech is closed once, however often this runs.
    if (closeSpeech) std::exchange(closeSpeech, nullptr)();
}

void PurchaseStaging::apologize(const char* textKey, bool isTimeOut) {
    hud.diggerTalk({.text = hud.game.profileManager->getText({textKey}), .type = Mood::sad, .finishOnIdle = true});
    // The apology stands for 3 seconds before the digger leaves and the back button returns.
    // freeHud waits until he is gone. Leaving the state in between cancels the timer through
    // stopWaiting().
    timers.newTimer(apologyTime, [this, isTimeOut] {
        if (!isTimeOut) hud.animateDigger(portrait::moveRight);
        hud.diggerAway({.delay = 100, .transition = outQuad, .onComplete = freeHud});
        hud.showButton(BarButton::back, {.time = 300, .transition = inBack});
        hud.toFront({hud.upperHud.view, hud.lowerHud.view, panel});
    });
}

// After the claim

void remarkOnClaim(GameHud& hud) {
    if (hud.host.rootState != RootState::mainMenu) return;
    // Uses the HUD's timers and captures only the HUD, so the remark does not depend on the shop
    // that is being left.
    hud.timers.newTimer(remarkDelay,
                        [&hud] { hud.diggerTalk({.text = pickText(hud.game, "buyGold"), .type = Mood::happy}); });
}

std::string pickText(Game& game, const char* listKey) {
    const Value::List& texts = game.profileManager->getTexts({listKey}).list();
    // An empty list gives "NaN", so the random pick always has something to choose from.
    return texts.empty() ? "NaN" : game.looks.pick(texts).as<std::string>();
}
