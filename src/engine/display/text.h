// Texts on the screen.
#pragma once

#include "display/fonts.h"
#include "display/picture.h"

#include <string>

enum class Align : unsigned char { left, centre, right };

struct TextStyle {
    std::string font{};
    double size = 16;
    Colour fill{};
    Align align = Align::centre;
    double width = 0;  ///< 0: one line that grows about its anchor; else it wraps
    double height = 0; ///< 0: as high as its lines
    struct Emboss {
        Colour highlight, shadow;
    };
    std::optional<Emboss> emboss{}; ///< an edge of light at the top left and one of shade below
};

/// Measures alike on every screen. Scaling it makes no new glyphs.
class Text final : public Picture {
public:
    Text(Fonts& fonts, std::string text, TextStyle style);
    Size size() const override;

    const std::string& text() const { return content; }
    void setText(std::string text);

protected:
    void draw(Painter&) const override;

private:
    struct Glyph {
        const Font* font;
        unsigned index;
        Point place; ///< of its start on the baseline, from the top left of the text
    };
    struct Layout {
        std::vector<Ref<const Font>> fonts;
        std::vector<Glyph> glyphs;
        Size size;
    };
    const Layout& layout() const;
    void drawEdge(Painter& painter, double weight, Point offset, const Colour& colour) const;

    Fonts& fonts;
    std::string content;
    const TextStyle style;
    mutable std::optional<Layout> laidOut; ///< made when the text is first measured or drawn
};
