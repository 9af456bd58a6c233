// Glyphs as they are drawn, each made once for its size on the screen and kept on the graphics card.
#pragma once

#include "display/fonts.h"

#include <memory>
#include <unordered_map>

class Surface;

class Glyphs {
public:
    struct Glyph {
        std::shared_ptr<const Surface> surface; ///< null for what shows nothing
        Box part;                               ///< of the surface, in fractions
        Box place;                              ///< in pixels, from its start on the baseline
    };

    Glyphs();
    ~Glyphs();

    /// The weight makes its strokes fatter on each side. Both are in pixels.
    const Glyph& get(const Font& font, unsigned index, double size, double weight);
    /// Before each of the renderer's frames: starts afresh when the surfaces hold too much.
    void tidy(long frame);

private:
    struct Key {
        const Font* font;
        unsigned index;
        int size, weight; ///< in 64ths of a pixel
        bool operator==(const Key&) const = default;
    };
    struct Hash {
        std::size_t operator()(const Key& key) const;
    };
    struct Maker;
    Glyph make(const Key& key);

    std::unordered_map<Key, Glyph, Hash> glyphs;
    const std::unique_ptr<Maker> maker;
};
