// ProfileManager: the chosen language and its texts.
#include "profile/profileManager.h"

#include "base/log.h"
#include "core/game.h"
#include "core/loaderService.h"
#include "profile/language.h"

namespace {

// Counts keys, not characters: getTexts accepts paths of one to six keys and answers a seventh
// with FAIL.
constexpr std::size_t longestTextPath = 6;

} // namespace

void ProfileManager::loadLanguage() {
    const std::string code = getLanguage();
    // The leading :: reaches the free function, since the plain name would find this method. Each
    // language is kept under its own code, so setLanguage can switch back to one without loading
    // it again.
    texts[code] = ::loadLanguage(game.files, code);
}

void ProfileManager::setLanguage(const std::string& code) {
    if (!isLanguage(code)) return logLine("no such language: " + code);
    // Stored before the load, because loadLanguage asks getLanguage for the code and would
    // otherwise load the previous language.
    settings.set("language", code);
    if (!texts[code]) loadLanguage();
    game.bus.send(LanguageChanged{});
}

std::string ProfileManager::getLanguage() const {
    const auto code = settings.get<std::string>("language");
    return isLanguage(code) ? code : "en_us";
}

std::string formatNumber(const ProfileManager& profile, double number) { return formatDigits(profile, encode(number)); }

std::string formatDigits(const ProfileManager& profile, std::string digits) {
    const bool isPortuguese = profile.getLanguage() == "pt_br";
    std::size_t place = std::min(digits.find('.'), digits.size());
    if (place < digits.size()) digits[place] = isPortuguese ? ',' : '.';
    // The place moves left before each insert: 1234567.5 starts at 7, gets commas at 4 and then 1,
    // and becomes 1,234,567.5, or 1.234.567,5 in Portuguese. Testing for more than 3 keeps a
    // separator from landing in front of 123.
    for (; place > 3; digits.insert(place, 1, isPortuguese ? '.' : ',')) place -= 3;
    return digits;
}

const Value* ProfileManager::findTexts(std::initializer_list<Key> path) const {
    const auto language = texts.find(getLanguage());
    if (language == texts.end()) return nullptr;
    const Value* text = &language->second;
    for (const Key& key : path) text = &(*text)[key];
    // The pointer leads into texts, so loading the same language again replaces what it points to.
    return *text ? text : nullptr;
}

const Value& ProfileManager::getTexts(std::initializer_list<Key> path) const {
    static const Value tooLong("FAIL"), missing("NaN");
    if (path.size() == 0 || path.size() > longestTextPath) return tooLong;
    if (const Value* text = findTexts(path)) return *text;
    if (texts.empty()) return missing; // A level can be played without start-up, and so without a language.
    std::string line = "there is no text";
    for (const Key& key : path) line += ' ' + key.text;
    complaints.logOnce(line);
    return missing;
}

std::string ProfileManager::getText(std::initializer_list<Key> path) const {
    return getTexts(path).as<std::string>("NaN");
}
