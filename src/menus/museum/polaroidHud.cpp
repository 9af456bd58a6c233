/*
 * Runs the screen on which the player looks through the areas and plays or buys one. A step of the
 * strip calls changeArea(), which stores areaSelected, swaps the button on offer and changes
 * titles, sky and clouds behind a black card. Both buttons end in enterArea(), which hands the
 * chosen area to the map. The HUD is busy from each step until the new button is in, and the strip
 * refuses steps meanwhile. show() starts the screen and exit() must end it, as it also stops a
 * plane that has yet to arrive.
 */
#include "museum/polaroidHud.h"

#include "core/loaderService.h"
#include "hud/gameHud.h"
#include "profile/achievementManager.h"
#include "profile/analyticsRecords.h"
#include "profile/language.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/polaroidSheets.h"

namespace {

// Looked up with area - 1, so area 3 costs 400. Area 5 gets no buy button from showOffer(),
// whatever its price here.
constexpr int areaPrices[areaCount] = {0, 300, 400, 500, 500}; // diamonds
constexpr int comingSoonArea = 5;

struct TitleColors {
    Colour text, shadow;
};
constexpr TitleColors titleColors[areaCount] = {
    {rgb(246, 222, 36), rgb(166, 95, 30)}, {rgb(224, 138, 88), rgb(44, 42, 93)}, {rgb(85, 206, 26), rgb(0, 124, 99)},
    {rgb(183, 13, 226), rgb(104, 2, 2)},   {rgb(74, 250, 235), rgb(1, 157, 52)},
};

constexpr double slideTime = 350;  // ms, of bars and buttons
constexpr double driftHeight = 15; // units up or down

DropShadowStyle titleStyle(double fontSize) { return {.fontSize = fontSize, .shadowOffsetX = 0, .shadowOffsetY = 15}; }

} // namespace

// The map's selection and this screen's both start at the area the player is in. The strip's
// callbacks reach back into this object and the HUD, so neither may go while the strip can still
// call them.
PolaroidHud::PolaroidHud(GameHud& hud)
    : hud(hud),
      game(hud.game),
      areaSelected(hud.host.map->areaSelected = hud.host.area),
      sky(game, areaSelected),
      clouds(game, areaSelected),
      plane(game, areaSelected),
      strip(game,
            {.area = areaSelected,
             .onAreaChange = [this](int area) { changeArea(area); },
             .mayStep = [&hud] { return !hud.host.isHudBusy && hud.currentState().is<hudState::PolaroidMenu>(); }}),
      pretitle(game, "", titleStyle(80)),
      title(game, "", titleStyle(70)),
      colorCard(std::make_shared<Rectangle>(hud.visible.width(), hud.visible.height())),
      timers(game.timeline) {
    titleGroup->x = colorCard->x = hud.centre().x;
    pretitle.view->y = 60;
    title.view->y = 138;
    titleGroup->insert(pretitle.view);
    titleGroup->insert(title.view);
    showTitles();
    moveTitles(0);
    colorCard->y = hud.centre().y;
    colorCard->fill = {0, 0, 0};
    colorCard->alpha = 0;
    stack();
    strip.showSceneMap();
    drift();

    constexpr double fadeTime = 1000;
    // The screen's music loops without end and fades in over the same second in which the other
    // music fades out.
    game.audioManager->playSound(
        {.cue = polaroid_AudioData::outfitMusic, .channel = channels::musicCue, .loops = -1, .fadein = fadeTime});
    game.audioManager->fadeOut(channels::music, fadeTime);
    hud.button(BarButton::polaroidBuy).onRelease([this] { buy(); });
    hud.button(BarButton::polaroidPlay).onRelease([this] { play(); });
}

void PolaroidHud::stack() {
    const auto fill = [](Group& group, std::initializer_list<Ref<DisplayObject>> layers) {
        for (const Ref<DisplayObject>& layer : layers) group.insert(layer);
    };
    // Layers go from back to front. What is in minusHud drifts together, while the layers outside
    // it keep still.
    fill(*minusHud, {sky.propView_mid, clouds.midView, plane.skeleton, clouds.frontView, sky.propView_front});
    const auto content = std::make_shared<Group>();
    // The card stands in front of the sky and the titles but behind the strip, so it hides their
    // change and leaves the photographs in view.
    fill(*content, {sky.backView, clouds.backView, sky.propView_back, minusHud, titleGroup, colorCard, strip.view});
    // The layers use screen coordinates, but the window has its origin in its middle. With the
    // centre at 320 the content moves by -320 and the view by +320, so nothing shifts, and the
    // view scales about the middle of the screen.
    content->x = -hud.centre().x;
    content->y = -hud.centre().y;

    // When the screen shrinks away, the clouds and photographs beside it must not come into view.
    const auto window = std::make_shared<Window>(hud.visible.width(), hud.visible.height());
    window->insert(content);
    view->insert(window);
    view->x = hud.centre().x;
    view->y = hud.centre().y;
    view->isVisible = false;
}

// Each timer starts one move of the layers and then asks for the next, after 850 to 1250 ms. The
// calls do not nest, because the next one comes from a new timer.
void PolaroidHud::drift() {
    const double time = game.looks.whole(800, 1200);
    timers.newTimer(time + 50, [this, time] {
        timers.newTransition(minusHud, {.time = time,
                                        .x = game.looks.whole(-10, 10),
                                        .y = game.looks.whole(-driftHeight, driftHeight),
                                        .transition = inOutSine});
        drift();
    });
}

void PolaroidHud::showTitles() {
    const auto write = [this](DropShadowText& line, std::string_view section) {
        line.setText(game.profileManager->getText({section, sprites::areaInfo[areaSelected - 1].stage}));
        line.setColor(titleColors[areaSelected - 1].text, titleColors[areaSelected - 1].shadow);
        line.view->xScale = line.view->yScale = std::min(1.0, (hud.visible.width() - 80) / line.view->width());
    };
    write(pretitle, "areaPrefix");
    write(title, "areaNames");
}

void PolaroidHud::show(bool newUnlock) {
    strip.exitPolaroid();
    view->isVisible = true;
    clouds.start();
    // Kept in arrival so that exit() can cancel it. Otherwise leaving within 1200 ms would bring
    // the plane in after it was sent away.
    arrival = timers.newTimer(1200, [this, newUnlock] {
        if (newUnlock) strip.movePolaroids(1);
        plane.arrive();
    });
}

void PolaroidHud::exit() {
    // Cancelled before the plane leaves, so that a late arrival cannot undo that.
    arrival.cancel();
    plane.leave();
    strip.fadeArrowsOut();
    // Both buttons stop taking presses, since a second one during the exit could buy or enter the
    // area again.
    hud.button(BarButton::polaroidBuy).removeTouch();
    hud.button(BarButton::polaroidPlay).removeTouch();
}

void PolaroidHud::changeArea(int area) {
    hud.hudIsBusy(true);
    // Set at once, as buy(), play() and the delayed changeSky read it, while the visible change
    // waits for the card.
    areaSelected = plane.area = area;
    showOffer(area);

    const auto changeSky = [this] {
        showTitles();
        sky.changeArea(areaSelected);
        clouds.changeArea(areaSelected);
        plane.idle();
    };
    // The card is black after 200 ms, the scene changes behind it, and from 400 to 600 ms it
    // clears again.
    timers.newTransition(colorCard, {.time = 200, .alpha = 1, .transition = outQuad, .onEnd = changeSky});
    timers.newTransition(colorCard, {.time = 200, .delay = 400, .alpha = 0, .transition = outQuad});
}

// Brings in the one button that the area has. The top bar shows only where there is something to buy.
void PolaroidHud::showOffer(int area) {
    using enum BarButton;
    // The coming area is tested first, so it offers neither play nor buy even if the profile has
    // it unlocked.
    const BarButton offer = area == comingSoonArea                      ? comingSoon
                            : game.profileManager->getAreaUnlocks(area) ? polaroidPlay
                                                                        : polaroidBuy;
    const bool isForSale = offer == polaroidBuy;
    if (isForSale) hud.showBar(Bar::upper, {.time = slideTime, .delay = 100});
    else hud.hideBar(Bar::upper, {.time = 450});
    // The titles move down by 50 to make room for the upper bar, which is there only when
    // something is for sale.
    moveTitles(isForSale ? 50 : 0);

    for (const BarButton other : {polaroidPlay, polaroidBuy, comingSoon}) {
        const Ease ease = isForSale && other == comingSoon ? outBack : inBack;
        if (other != offer) hud.hideButton(other, {.time = slideTime, .transition = ease});
    }
    // Captures the HUD itself instead of this, so the callback does not depend on the screen still
    // being there.
    hud.showButton(offer, {.time = slideTime, .delay = 200, .onComplete = [&hud = hud] { hud.hudIsBusy(false); }});
    const std::string price = formatNumber(*game.profileManager, areaPrices[area - 1]);
    if (isForSale) hud.button(polaroidBuy).setText({.textOn = price});
}

// On a low screen the titles shrink, or they would cover the dog. Their upper edge stays where it is.
void PolaroidHud::moveTitles(double drop) {
    constexpr double roomAbove = 25, height = 150; // of both lines
    // With the screen's top at 0, a drop of 50 and the plane's top at 210, top is 75 and the scale
    // (210 - 15 - 75) / 150 = 0.8. y becomes 75 - 0.8 * 25 = 55, which keeps the upper edge at 75.
    // driftHeight is taken off because the plane can float up by that much.
    const double top = hud.visible.top + drop + roomAbove;
    const double scale = std::min(1.0, (plane.top() - driftHeight - top) / height), y = top - scale * roomAbove;
    timers.newTransition(titleGroup,
                         {.time = 250, .delay = 200, .y = y, .xScale = scale, .yScale = scale, .transition = outQuad});
}

void PolaroidHud::buy() {
    hud.hudIsBusy(true);
    ProfileManager& profile = *game.profileManager;
    const int price = areaPrices[areaSelected - 1];
    // Handed to pay() along with the price, so that unlocking goes with the payment. It captures
    // by reference and must not be kept beyond this call.
    const auto openArea = [&] {
        profile.setAreaUnlocks(areaSelected, true);
        game.achievementManager->recordStats({.category = "maps_purchased_total", .type = "total", .value = 1});
        game.achievementManager->saveStats();
    };
    // Without enough diamonds the player is sent to the diamond menu, and neither the record of
    // the spending nor the change of area below is reached.
    if (!profile.pay({.diamonds = price}, openArea)) return hud.changeState(hudState::BuyDiamondMenu{});

    game.bus.send(
        analytics::diamondSink({.spendPath = hud.host.getScreenPath() + "/polaroid_" + std::to_string(areaSelected),
                                .spendValue = price,
                                .spendRank = profile.getPlayerCurrentRank()}));
    enterArea(300);
    // Sent after enterArea(), so that listeners find the map already changed to the new area.
    game.bus.send(PolaroidPurchase{});
}

void PolaroidHud::play() {
    hud.hudIsBusy(true);
    enterArea(100);
    // Leaves 1600 ms for the way into the area before the state changes and the map begins its
    // updates. It captures the HUD, as this screen may be gone by then.
    hud.after(1600, [&hud = hud] {
        hud.changeState(hudState::NonInteractive{.isQuickReturn = true});
        hud.host.map->showMapStartUpdates();
    });
}

// Shared by buy() and play(), which differ in how long the lower bar waits: 300 ms after a
// purchase, 100 ms otherwise.
void PolaroidHud::enterArea(double barDelay) {
    hud.host.map->changeArea(areaSelected);
    hud.hideBar(Bar::lower, {.time = slideTime, .delay = barDelay, .transition = outBack});
    exit();
    strip.enterPolaroid();
}
