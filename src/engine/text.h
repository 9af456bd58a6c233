// Texts on the screen.
#pragma once

#include "engine/picture.h"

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
    std::optional<Emboss> emboss{};
};

class Fonts;

/// Measures alike on every screen. Scaling it makes no new glyphs.
class Text final : public Picture {
public:
    Text(Fonts& fonts, std::string text, TextStyle style);
    ~Text() override;
    Size size() const override;

    const std::string& text() const { return content; }
    void setText(std::string text);

protected:
    void draw(Painter&) const override;

private:
    struct Layout;
    const Layout& layout() const;

    Fonts& fonts;
    std::string content;
    TextStyle style;
    mutable std::shared_ptr<const Layout> laidOut;
};
