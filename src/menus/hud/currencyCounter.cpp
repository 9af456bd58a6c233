/*
 * Shows a sum of gold or diamonds, shortened when it is long, and can count towards a new one.
 * update picks the target and either shows it at once or sets a timer whose steps go through show,
 * which remembers the number on display. A count that is broken off by another therefore goes on
 * from what the player sees.
 */
#include "hud/currencyCounter.h"

#include "core/game.h"
#include "hud/slicedImage.h"
#include "profile/language.h"
#include "profile/profileManager.h"
#include "sprites/hudSheets.h"
#include "sprites/interfaceSheets.h"
#include "sprites/spriteLoader.h"

namespace {

constexpr double iconScale = 0.8;
constexpr double stepTime = 50; // ms
constexpr std::string_view unpressedFrame = "currencyButton_unpressed";

/// The diamond's frame is the smaller one, so it is shown in full size.
Ref<Image> newIcon(Game& game, Currency currency) {
    const SpriteData icons = game.spriteLoader->get(sprites::gameIcons);
    return currency == Currency::gold ? icons.newImage("goldIcon", iconScale) : icons.newImage("diamondIcon");
}

} // namespace

std::string formatCurrency(const ProfileManager& profile, Currency currency, int value) {
    const bool isGold = currency == Currency::gold;
    if (value < (isGold ? 10'000 : 1'000)) return formatNumber(profile, value);
    const bool isMillions = value >= 1'000'000;
    const std::string number = encode(value / (isMillions ? 1e6 : 1e3));
    // The point takes up one of the kept characters: 1,234 diamonds become 1.234, are cut to three
    // characters and read 1.2K.
    const std::size_t kept = isGold ? 4 : 3;
    return formatDigits(profile, number.substr(0, kept)) + (isMillions ? 'M' : 'K');
}

double CurrencyCounter::widthBesideText(Game& game, Currency currency) {
    const SpriteData icons = game.spriteLoader->get(sprites::gameIcons);
    return newIcon(game, currency)->width() + icons.newImage(unpressedFrame, iconScale)->width();
}

// The button is declared before the game member, so it is built first and has to take its sheet
// from host.game.
CurrencyCounter::CurrencyCounter(HudHost& host, Currency currency, double textWidth)
    : button(host, {.name = currency == Currency::gold ? "goldButton" : "diamondButton",
                    .sheet = host.game.spriteLoader->get(sprites::gameIcons),
                    .upFrame = unpressedFrame,
                    .downFrame = "currencyButton_pressed",
                    .toggleFrame = "currencyButton_locked"}),
      game(host.game),
      currency(currency),
      textWidth(textWidth),
      label(game, "", {.fontSize = 36}),
      timers(game.timeline) {
    const Ref<Image> icon = newIcon(game, currency);
    label.setAnchor(1, 0.5);
    // The text ends at a fixed right edge. With an icon 60 wide and a textWidth of 100 that is 30
    // - 4 + 100 = 126, and a button drawn 50 wide gets its middle at 126 + 4 + 25 = 155.
    label.view->x = icon->width() / 2 - 4 + textWidth;
    label.view->y = -3;
    button.view->xScale = button.view->yScale = iconScale;
    button.view->x = label.view->x + 4 + button.view->drawnWidth() / 2;

    const Ref<Image> strip = newPiece(game.spriteLoader->get(sprites::gameHudStretch), "currencySlice");
    strip->anchorX = 0;
    strip->imageWidth = button.view->x;

    view->insert(strip);
    view->insert(icon);
    view->insert(button.view);
    view->insert(label.view);
    view->anchor = Point{0.5, 0.5};
    update();
}

int CurrencyCounter::total() const {
    const ProfileManager& profile = *game.profileManager;
    return currency == Currency::gold ? profile.getGoldTotal() : profile.getDiamondTotal();
}

void CurrencyCounter::update(std::optional<int> value, double time) {
    const int target = value.value_or(total());
    counting.cancel();
    if (!(time > 0)) return show(target);
    const int steps = int(std::ceil(time / stepTime));
    // From 0 to 100 in 300 ms there are 6 steps of 16, which make 96, and the closing call shows
    // 100. From 100 to 0 the step is -17, and the sixth would reach -2. A rise smaller than the
    // number of steps gives a step of 0, so the number stands still until the closing call.
    const int step = int(std::floor((double(target) - shown) / steps));
    // A step that was rounded down would take a falling count below its target.
    const auto count = [this, step, target] { show(step < 0 ? std::max(target, shown + step) : shown + step); };
    counting = timers.newTimer(stepTime, steps, count, [this, target] { show(target); });
}

void CurrencyCounter::catchUp() {
    constexpr double time = 300; // ms
    if (shown != total() && !counting.isPending()) update({}, time);
}

void CurrencyCounter::show(int value) {
    shown = value;
    label.setText(formatCurrency(*game.profileManager, currency, value));
    // With a textWidth of 120 the room is 112, so a text 140 wide is scaled to 0.8. A shorter text
    // later sets the scale back to 1.
    const double width = label.textObject->width(), room = textWidth - 8;
    label.view->xScale = label.view->yScale = width > room ? room / width : 1;
}
