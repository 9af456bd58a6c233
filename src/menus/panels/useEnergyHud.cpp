/*
 * Plays one of three short scenes on the bottle of lives: a loss, a loss fended off by the shield,
 * or a refill. The constructor shows the state before the scene, and `initialize()` starts the one
 * in `params.show`. Each scene is a chain of timers that ends by calling `params.callback` once.
 * Only the loss changes the profile; the refill shows a count that the profile holds already.
 */
#include "panels/useEnergyHud.h"

#include "core/spineHelper.h"
#include "profile/profileManager.h"
#include "sprites/livesSheet.h"

namespace {

constexpr double bottleScale = 1.2, fontSize = 72;
constexpr double countY = 126, changeRise = 120;   // units; both leave room for the bottle to swell
constexpr double startDelay = 200, fadeTime = 500; // ms
constexpr double sceneTime = 1000;                 // ms for a loss, a restock or the shield

std::string_view idleOf(const UseEnergyHud::Params& params) {
    if (params.show == UseEnergyHud::Show::defendLife) return "Life_ShieldIdle";
    // The empty bottle appears only for a refill that starts from no lives.
    return params.show == UseEnergyHud::Show::refillLife && params.livesBefore == 0 ? "LifeEmpty_Idle" : "Life_Idle";
}

std::string countText(const EnergyStatus& energy) {
    return std::to_string(energy.energyPointsCurrent) + "/" + std::to_string(energy.energyPointsCap);
}

} // namespace

UseEnergyHud::UseEnergyHud(Game& game, Params given)
    : game(game),
      params(std::move(given)),
      timers(game.tnt),
      lives(std::make_shared<SpineHelper>(game, SpineParams{.spineJson = sprites::livesSkeleton,
                                                            .spriteData = sprites::lives,
                                                            .animationName = idleOf(params)})),
      livesCount(game, "", {.fontSize = fontSize}),
      livesChange(game, "-1", {.fontSize = fontSize}) {
    EnergyStatus energy = game.profileManager->getEnergyPointsAndTimer();
    // The profile already has the lives that were added, so the old count is put in its place
    // until `settle` shows the new one.
    if (params.show == Show::refillLife) energy.energyPointsCurrent = params.livesBefore;
    livesCount.setText(countText(energy));
    lives->xScale = lives->yScale = bottleScale;
    livesCount.view->y = countY;
    livesChange.view->alpha = 0;
    view->insert(lives);
    view->insert(livesCount.view);
    view->insert(livesChange.view);
}

void UseEnergyHud::initialize() {
    switch (params.show) {
    case Show::loseLife:
        return loseLife();
    case Show::defendLife:
        return defendLife();
    case Show::refillLife:
        return refillLife();
    }
}

void UseEnergyHud::animate(std::string_view animation) {
    lives->changeAnimation({.newAnimation = animation, .loop = false});
}

void UseEnergyHud::loseLife() {
    // The life is taken at once, but the text keeps the old count until the scene's end. The new
    // status is copied into the timer, so that the text and the choice there rest on the same
    // reading.
    game.profileManager->setEnergyPointsAndTimer(-1);
    const EnergyStatus energy = game.profileManager->getEnergyPointsAndTimer();
    timers.newTimer(startDelay, [this] { animate("Life_Lost"); });
    // The "-1" rises from 500 to 1000 ms, is full when the count changes, and fades by 1500.
    timers.newTransition(
        livesChange.view,
        {.time = fadeTime, .delay = sceneTime - fadeTime, .y = -changeRise, .alpha = 1, .transition = outQuad});
    timers.newTimer(sceneTime, [this, energy] {
        livesCount.setText(countText(energy));
        timers.newTransition(livesChange.view, {.time = fadeTime, .alpha = 0, .transition = outQuad});
        // From 3 lives to 2 the bottle is filled again and the callback comes at 2000 ms. From 1
        // to 0 it stays empty, and the callback comes at 1500.
        if (energy.energyPointsCurrent > 0) restockLife();
        else timers.newTimer(fadeTime, params.callback);
    });
}

void UseEnergyHud::restockLife() {
    animate("Life_Reload");
    timers.newTimer(sceneTime, [this] {
        // Given before the callback, so that the shield is in place when the caller goes on.
        game.profileManager->giveEnergyShield("lifeLost"); // again, so that its time counts from here
        params.callback();
    });
}

void UseEnergyHud::defendLife() {
    timers.newTimer(startDelay, [this] { animate("Life_Shielded"); });
    // The callback comes at 1200 ms; the count and the profile stay as they are.
    timers.newTimer(startDelay + sceneTime, params.callback);
}

void UseEnergyHud::refillLife() {
    constexpr double delay = 500, growTime = 300, rechargeTime = 1500; // ms
    // The status is read here, when `settle` is made, and not when it runs.
    const auto settle = [this, energy = game.profileManager->getEnergyPointsAndTimer()] {
        livesCount.setText(countText(energy));
        timers.newTransition(livesCount.view,
                             {.time = growTime, .delay = 400, .xScale = 1.1, .yScale = 1.1, .transition = inOutQuad});
    };
    // The count swells from 500 to 800 ms, changes its text there, and eases back to 1.1 from 1200
    // to 1500. The callback follows at 2000.
    timers.newTransition(
        livesCount.view,
        {.time = growTime, .delay = delay, .xScale = 1.2, .yScale = 1.2, .transition = outQuad, .onEnd = settle});
    // Goes with `idleOf()`: at 0 the bottle was drawn empty and needs the full recharge.
    timers.newTimer(delay, [this] { animate(params.livesBefore > 0 ? "Life_Recharge" : "Life_Full_Recharge"); });
    timers.newTimer(delay + rechargeTime, params.callback);
}
