// The gold or the diamonds in the upper bar: an icon, a number that counts, and a button that opens the shop.
#pragma once

#include "core/dropShadowText.h"
#include "display/timeline.h"
#include "hud/imageButton.h"

class ProfileManager;

enum class Currency { gold, diamonds };

/// Such as "9,999", "10.5K" or "1.25M". Long numbers are cut, not rounded, so 123,456 gold reads "123.K".
std::string formatCurrency(const ProfileManager& profile, Currency currency, int value);

class CurrencyCounter {
public:
    CurrencyCounter(HudHost& host, Currency currency, double textWidth);

    /// The width that icon and button take.
    static double widthBesideText(Game& game, Currency currency);

    const View view; ///< centred on its content
    ImageButton button;

    /// Without a value it shows the profile's total. With a time, in ms, it counts there in steps.
    void update(std::optional<int> value = {}, double time = 0);
    /// Counts to the profile's total, unless it already counts. For sums that were paid and never announced.
    void catchUp();
    const std::string& text() const { return label.textObject->text(); }

private:
    int total() const; ///< in the profile
    void show(int value);

    Game& game;
    const Currency currency;
    const double textWidth;
    DropShadowText label;
    Timers timers;
    Handle counting;
    int shown = 0;
};
