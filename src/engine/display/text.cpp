#include "display/text.h"

#include "display/lineBreaks.h"
#include "render/painter.h"

#include <algorithm>

namespace {

// An embossed text has an outline, and under it the same outline once more, a little lower.
constexpr double edgeWeight = 0.11, edgeDrop = 0.068; // in parts of its size

/// From one baseline to the next, in parts of the size. In a tight font an accent would touch the line above it.
double lineStepOf(const Font& font, std::string_view text) {
    constexpr double roomForAccents = 1;
    const bool isPlain = std::ranges::all_of(text, [](unsigned char byte) { return byte < 0x80; });
    return isPlain ? font.lineHeight() : std::max(font.lineHeight(), roomForAccents);
}

} // namespace

Text::Text(Fonts& fonts, std::string text, TextStyle newStyle)
    : fonts(fonts), content(std::move(text)), style(std::move(newStyle)) {
    fill = style.fill;
}

void Text::setText(std::string text) {
    if (text == content) return;
    content = std::move(text);
    laidOut.reset();
}

Size Text::size() const { return layout().size; }

const Text::Layout& Text::layout() const {
    if (laidOut) return *laidOut;
    Layout& made = laidOut.emplace();
    made.size = {style.width, style.height};
    const Ref<const Font> font = fonts.get(style.font), spare = fonts.first();
    if (!font) return made;
    made.fonts = {font, spare};

    struct Line {
        std::size_t start;
        double width;
    };
    std::vector<Line> lines;
    const double lineStep = lineStepOf(*font, content);
    for (std::string_view rest = content;;) {
        const std::size_t end = std::min(rest.find('\n'), rest.size());
        std::vector<Font::Glyph> glyphs = font->shape(rest.substr(0, end));
        std::vector<const Font*> from(glyphs.size(), font.get());
        for (std::size_t i = 0; i < glyphs.size(); ++i) {
            if (glyphs[i].index) continue;
            glyphs[i] = spare->glyphOf(glyphs[i].character);
            from[i] = spare.get();
        }
        const auto cut = style.align == Align::centre ? evenLines : fullLines;
        std::size_t i = 0;
        for (const std::size_t lineEnd : cut(glyphs, style.width / style.size)) {
            const double baseline = (double(lines.size()) * lineStep + font->ascent()) * style.size;
            Line line{made.glyphs.size(), 0};
            double x = 0;
            for (; i < lineEnd; ++i) {
                const Font::Glyph& glyph = glyphs[i];
                const Point place{(x + glyph.offset.x) * style.size, baseline - glyph.offset.y * style.size};
                x += glyph.advance;
                if (glyph.character == ' ') continue;
                made.glyphs.push_back({from[i], glyph.index, place});
                line.width = x * style.size; // spaces at the end of a line don't count
            }
            lines.push_back(line);
        }
        if (end == rest.size()) break;
        rest.remove_prefix(end + 1);
    }

    if (style.width == 0) {
        for (const Line& line : lines) made.size.width = std::max(made.size.width, line.width);
    }
    if (style.height == 0) made.size.height = (double(lines.size() - 1) * lineStep + font->lineHeight()) * style.size;
    const double share = style.align == Align::left ? 0 : style.align == Align::centre ? 0.5 : 1;
    for (std::size_t i = 0; i < lines.size(); ++i) {
        const std::size_t end = i + 1 < lines.size() ? lines[i + 1].start : made.glyphs.size();
        for (std::size_t j = lines[i].start; j < end; ++j)
            made.glyphs[j].place.x += share * (made.size.width - lines[i].width);
    }
    return made;
}

void Text::draw(Painter& painter) const {
    if (style.emboss) {
        drawEdge(painter, edgeWeight, {0, edgeDrop * style.size}, style.emboss->shadow);
        drawEdge(painter, edgeWeight, {}, style.emboss->highlight);
    }
    drawEdge(painter, 0, {}, fill);
}

/// All glyphs, fatter by the weight and moved by the offset.
void Text::drawEdge(Painter& painter, double weight, Point offset, const Colour& colour) const {
    const Box box = bounds();
    for (const Glyph& glyph : layout().glyphs) {
        painter.drawGlyph(*glyph.font, glyph.index, style.size, weight,
                          {box.left + glyph.place.x + offset.x, box.top + glyph.place.y + offset.y}, colour, exposure);
    }
}
