#include "display/lineBreaks.h"

#include <algorithm>
#include <optional>

namespace {

using Glyphs = std::span<const Font::Glyph>;

Glyphs withoutLastSpaces(Glyphs line) {
    while (!line.empty() && line.back().character == ' ') line = line.first(line.size() - 1);
    return line;
}

double lengthOf(Glyphs line) {
    double length = 0;
    for (const Font::Glyph& glyph : withoutLastSpaces(line)) length += glyph.advance;
    return length;
}

/// How much a cut after this line disturbs the reader. An empty line would cost 1.
double costOfCutting(Glyphs line) {
    const Glyphs words = withoutLastSpaces(line);
    const char32_t last = words.empty() ? ' ' : words.back().character;
    if (last == '.' || last == '!' || last == '?') return 0;
    return last == ',' || last == ':' ? 0.15 : 0.4;
}

/// One way to cut the paragraph from its start up to some glyph.
struct Cutting {
    LineEnds ends;
    double cost = 0;

    std::size_t end() const { return ends.empty() ? 0 : ends.back(); }
    bool isBetterThan(const Cutting& other) const {
        return std::pair(ends.size(), cost) < std::pair(other.ends.size(), other.cost);
    }
};

} // namespace

LineEnds fullLines(Glyphs glyphs, double width) {
    LineEnds ends;
    std::size_t start = 0, afterSpace = 0;
    double length = 0;
    for (std::size_t i = 0; i < glyphs.size(); ++i) {
        const bool isSpace = glyphs[i].character == ' ';
        if (width > 0 && !isSpace && length + glyphs[i].advance > width && i > start) {
            start = afterSpace > start ? afterSpace : i;
            ends.push_back(start);
            length = 0;
            for (std::size_t j = start; j < i; ++j) length += glyphs[j].advance;
        }
        length += glyphs[i].advance;
        if (isSpace) afterSpace = i + 1;
    }
    ends.push_back(glyphs.size());
    return ends;
}

LineEnds evenLines(Glyphs glyphs, double width) {
    const LineEnds full = fullLines(glyphs, width);
    if (full.size() == 1) return full;

    // For each place where a line may end, this holds the best cutting that ends there.
    std::vector<Cutting> cuttings(1);
    for (std::size_t end = 1; end <= glyphs.size(); ++end) {
        const bool startsWord = end < glyphs.size() && glyphs[end - 1].character == ' ' && glyphs[end].character != ' ';
        if (!startsWord && !std::ranges::binary_search(full, end)) continue;
        std::optional<Cutting> best;
        for (const Cutting& before : cuttings) {
            const Glyphs line = glyphs.subspan(before.end(), end - before.end());
            const double empty = 1 - lengthOf(line) / width; // the share of the line that stays empty
            if (empty < 0) continue;
            Cutting longer{before.ends, before.cost + empty * empty + costOfCutting(line)};
            longer.ends.push_back(end);
            if (!best || longer.isBetterThan(*best)) best = std::move(longer);
        }
        if (!best) return full; // A single glyph is wider than the line.
        cuttings.push_back(std::move(*best));
    }
    return cuttings.back().ends;
}
