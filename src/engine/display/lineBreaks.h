// Where a paragraph is cut into lines.
#pragma once

#include "display/fonts.h"

#include <span>
#include <vector>

/// For each line the index of the glyph after its last one.
using LineEnds = std::vector<std::size_t>;

/// Cuts where a line is full: after a space, or anywhere in a word that is longer than the line. `width` is in the
/// measure of the glyphs' advances, and 0 cuts nowhere.
LineEnds fullLines(std::span<const Font::Glyph> glyphs, double width);

/// As many lines as `fullLines` makes, cut as a letterer would: between sentences where that is possible, and else
/// into lines of about one length, so that no word stands alone below a full line.
LineEnds evenLines(std::span<const Font::Glyph> glyphs, double width);
