// How the player's language writes numbers, and what follows when he chooses another one.
#pragma once

#include "base/events.h"

class ProfileManager;

/// Such as "22,000" and "1.75", or "22.000" and "1,75" in Portuguese.
std::string formatNumber(const ProfileManager& profile, double number);
/// The same for a number that is written already, such as "1.75".
std::string formatDigits(const ProfileManager& profile, std::string digits);

struct LanguageChanged {};

/// For texts that stay on the screen: writes them now, and again after every change of the language.
inline void keepTranslated(Listeners& listeners, std::function<void()> write) {
    write();
    listeners.listen<LanguageChanged>([write = std::move(write)](const LanguageChanged&) { write(); });
}
