/*
 * Runs two ways of breaking lines, fullLines and evenLines, over one table of texts and widths;
 * since each letter is 1 wide, a width is simply a number of letters.
 */
#include "display/lineBreaks.h"

#include <gtest/gtest.h>

namespace {

/// Every letter is 1 wide. The cuts come back as bars.
std::string cut(decltype(fullLines) lines, const std::string& text, double width) {
    std::vector<Font::Glyph> glyphs;
    for (const char letter : text) glyphs.push_back({.character = char32_t(letter), .advance = 1});
    std::string marked;
    std::size_t start = 0;
    // Each end is the index just past a line's last letter, and the next line starts there, so no
    // letter is lost, spaces included.
    for (const std::size_t end : lines(glyphs, width)) {
        marked += (start > 0 ? "|" : "") + text.substr(start, end - start);
        start = end;
    }
    return marked;
}

TEST(LineBreaks, EvenLinesEndWithSentencesAndAreNeverMoreThanFullOnes) {
    // A space at a line's end may hang over: "one two six ten" fills all 15. A word longer than
    // the width is split, as "moustache" into 5 and 4 letters. A width below one letter still puts
    // one letter on each line, and width 0 means no limit.
    const struct {
        std::string text;
        double width;
        std::string full, even;
    } cases[] = {
        {"A map! I licked it.", 12, "A map! I |licked it.", "A map! |I licked it."},
        {"A map! I licked it.", 11, "A map! I |licked it.", "A map! I |licked it."}, // the sentence would need a third line
        {"one two six ten red", 15, "one two six ten |red", "one two |six ten red"},
        {"a moustache too", 5, "a |moust|ache |too", "a |moust|ache |too"},
        {"ab c", 0.5, "a|b |c", "a|b |c"},
        {"no width at all", 0, "no width at all", "no width at all"},
        {"", 10, "", ""},
    };
    for (const auto& [text, width, full, even] : cases) {
        EXPECT_EQ(cut(fullLines, text, width), full);
        EXPECT_EQ(cut(evenLines, text, width), even);
    }
}

} // namespace
