// Each text fits the place where the game shows it, in every language, as the game itself measures it.
#include "core/game.h"
#include "core/kv_fonts.h"
#include "core/loaderService.h"
#include "display/text.h"

#include <gtest/gtest.h>

#include <regex>

namespace {

// One row of the table below. The pattern must match the whole path, so "free" doesn't take in a
// longer key that starts with it. A row that names no more than its first three values asks for
// one line in the title font.
struct Place {
    const char* texts; ///< a pattern for their paths of keys
    double size, room; ///< units; the room is the width of a line
    int lines = 1;
    std::string_view font = kv_fonts::title;
};

using kv_fonts::chat, kv_fonts::polaroid, kv_fonts::title;
constexpr std::string_view plain; ///< of the engine's notices

/// Buttons and boards shrink a label that is too long. By more than this it would look lost.
constexpr double leastScale = 0.85;

// Where a label may shrink, its room is the real width divided by leastScale: 162 / 0.85 is about
// 190, and a text of that width fits 162 once it is shrunk. The other rows give the width as it
// is. A text is measured for each row that matches its path, so a new key needs a row that takes
// it in.
constexpr Place places[] = {
    {"hud_(shop|resume|ok|retry|exit|play)", 55, 162 / leastScale},
    {"hud_collect", 46, 182 / leastScale},
    {"equip", 45, 162 / leastScale},
    {"comingSoon", 45, 272 / leastScale},
    {"claim|double", 38, 204 / leastScale},
    {"free", 30, 108 / leastScale},
    {"languages/.*", 30, 168 / leastScale},
    {"settings|languageButton", 60, 310 / leastScale},
    {"pause", 60, 260 / leastScale},
    {"soundButton|controls", 32, 200 / leastScale},
    {"restoreButton|cloudSync", 32, 200 / leastScale, 2},
    {"controls_\\w+", 40, 132 / leastScale},
    {"earnings|store/youGet", 60, 488 / leastScale},
    {"newCollection|collectionComplete", 60, 560 / leastScale},
    {"nextEnergyIn", 46, 277 / leastScale},
    {"fullRefill.", 60, 250 / leastScale},
    {"refill_.*|unlimited_undo", 32, 164 / leastScale, 2},
    {"coinDoubler|noAds", 40, 190 / leastScale, 2},
    {"offerExpires", 32, 245 / leastScale},
    {"store/(mostPopular|bestValue)", 28, 136 / leastScale},
    {"areaPrefix/.*", 80, 560 / leastScale},
    {"areaNames/.*", 70, 560 / leastScale},
    {"artifacts/.*", 38, 358 / leastScale},
    {"outfits/name/.*", 32, 190 / leastScale},

    {"unlockNow", 38, 280},
    {"equipped|owned", 30, 134},
    {"requiresRank", 30, 162},
    {"noConnection", 32, 204, 2},
    {"getEnergy|getUndos|getStarterPack|getMore\\w+|madeProfit|rankUp|dog\\w+Found|store/success", 50, 268, 2},
    {"areaDescriptions/.*", 26, 402, 2, polaroid},
    {"artifactPacks/.*", 38, 400},
    {"loading", 90, 500},
    {"tapToUndo", 50, 330}, // The player has three seconds to read it and act.
    {"tapToExit", 40, 600},
    {"outOfDigs", 40, 480},
    {"deathComments/.*", 50, 490},
    {"tutorials/.*", 34, 370, 4, chat},
    {"screenTutorials/.*", 34, 520, 3},
    {"refillEnergyDigger/.*|buyGold/.*|newOutfit|oneMoment|unable\\w+|noStore|restoringPurchases", 34, 520, 2},
    {"outfits/description/.*", 30, 378, 2},
    {"alerts/notSaved", 40, 480, 1, plain},
    {"alerts/(notSaved|noFolder)Why", 30, 480, 3, plain},
};

// Goes down to the strings and joins the keys on the way with '/'. A string youGet inside store is
// called with store/youGet, and the second entry of a list tutorials with tutorials/2, as lists
// count from 1. The top has an empty path, so no path begins with a '/'.
void forEachText(const Value& value, const std::string& path, const auto& call) {
    if (const auto* text = value.get<std::string>()) return call(path, *text);
    const std::string folder = path.empty() ? "" : path + '/';
    for (const Value::Field& field : value.record()) forEachText(field.second, folder + field.first, call);
    for (int i = 1; i <= std::ssize(value.list()); ++i) forEachText(value[i], folder + std::to_string(i), call);
}

} // namespace

TEST(Texts, FitTheirPlaces) {
    Game game({.resources = RESOURCES});
    for (const auto& [pattern, size, room, lines, font] : places) {
        const std::regex texts(pattern);
        int count = 0;
        for (const std::string language : {"en_us", "pt_br"}) {
            forEachText(loadLanguage(game.files, language), "", [&](const std::string& path, const std::string& text) {
                if (!std::regex_match(path, texts)) return;
                ++count;
                const auto measure = [&](const std::string& words, double width) {
                    return game.newText(words, {.font = std::string(font), .size = size, .width = width})->size();
                };
                // A width of 0 sets no room, so this is the height of the unwrapped text. Setting
                // the text twice, one above the other, shows how much a further line adds, which
                // needn't be the height of the first.
                const double line = measure(text, 0).height, step = measure(text + '\n' + text, 0).height - line;
                // With a line of 40, a step of 45 and a wrapped height of 130, this gives 1 + 90 /
                // 45 = 3 lines. Rounding takes up small differences in the measured heights.
                const double taken = 1 + std::round((measure(text, room).height - line) / step);
                std::istringstream words(text);
                double widest = 0;
                // The count of lines can't tell of a single word that is wider than the room, so
                // the widest word is measured by itself.
                for (std::string word; words >> word;) widest = std::max(widest, measure(word, 0).width);
                EXPECT_LE(taken, lines) << language << ' ' << path << ": " << text << " is " << measure(text, 0).width << " wide of " << room;
                EXPECT_LE(widest, room) << language << ' ' << path << ": " << text;
            });
        }
        // A misspelled or outdated pattern would otherwise pass without measuring anything. The
        // count covers both languages together.
        EXPECT_GT(count, 0) << "no text is called " << pattern;
    }
}
