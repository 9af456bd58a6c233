/*
 * Renders glyph outlines with FreeType, packs the pictures onto shared pages and remembers where
 * each one stands. A lookup that misses loads the outline, strokes it if it has weight, renders it
 * and places it on the newest page. Cached glyphs and pages go together: tidying past the page
 * limit empties both, so references from earlier lookups end there.
 */
#include "render/glyphs.h"

#include "render/surface.h"

#include <cmath>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

namespace {

constexpr int pageSide = 1024, pageLimit = 4;

} // namespace

struct Glyphs::Maker {
    struct Face {
        std::shared_ptr<const Font> font; ///< whose file it reads
        FT_Face face = nullptr;
    };

    Maker() {
        FT_Init_FreeType(&library);
        FT_Stroker_New(library, &stroker);
    }
    ~Maker() {
        FT_Stroker_Done(stroker);
        FT_Done_FreeType(library); // with all faces
    }

    // FreeType reads the font's bytes as long as the face is open, so the entry keeps the font
    // alive. A file that fails leaves a null face and is not tried again.
    FT_Face faceOf(const Font& font) {
        Face& entry = faces[&font];
        if (!entry.font) {
            entry.font = font.shared_from_this();
            const auto* const data = reinterpret_cast<const FT_Byte*>(font.file.data());
            if (FT_New_Memory_Face(library, data, FT_Long(font.file.size()), 0, &entry.face)) entry.face = nullptr;
        }
        return entry.face;
    }

    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;
    std::unordered_map<const Font*, Face> faces;

    // Glyphs stand in rows on square pages.
    std::vector<std::shared_ptr<Surface>> pages;
    int x = 0, y = pageSide, rowHeight = 0;
    long frame = 0; ///< the renderer's
};

std::size_t Glyphs::Hash::operator()(const Key& key) const {
    const std::size_t numbers = std::size_t(key.index) << 40 ^ std::size_t(key.size) << 16 ^ std::size_t(key.weight);
    return (std::hash<const void*>()(key.font) ^ numbers) * 0x9E3779B97F4A7C15;
}

Glyphs::Glyphs() : maker(std::make_unique<Maker>()) {}

Glyphs::~Glyphs() {
    for (const auto& page : maker->pages) page->free();
}

// Pages may pass the limit during a frame, and a fifth one is noticed here. With y at the page's
// end the next glyph opens a page, which also resets x and rowHeight.
void Glyphs::tidy(long frame) {
    maker->frame = frame;
    if (maker->pages.size() <= pageLimit) return;
    glyphs.clear();
    for (const auto& page : maker->pages) page->free();
    maker->pages.clear();
    maker->y = pageSide;
}

// A size of 12.3 pixels becomes 787, so nearly equal sizes share one picture. Failures are kept
// too, as glyphs without a surface.
const Glyphs::Glyph& Glyphs::get(const Font& font, unsigned index, double size, double weight) {
    const auto parts = [](double pixels) { return int(std::lround(pixels * 64)); };
    const Key key{&font, index, parts(size), parts(weight)};
    const auto found = glyphs.find(key);
    return found != glyphs.end() ? found->second : glyphs.emplace(key, make(key)).first->second;
}

Glyphs::Glyph Glyphs::make(const Key& key) {
    const FT_Face face = maker->faceOf(*key.font);
    // At 72 dots per inch a point is a pixel, so the key's 64ths fit as they are. Sizes below one
    // pixel are raised to one.
    const auto scaled = [&](double scale) { return std::max(64L, std::lround(key.size * scale)); };
    const Size& scale = key.font->scale;
    if (!face || FT_Set_Char_Size(face, scaled(scale.width), scaled(scale.height), 72, 72)) return {};
    if (FT_Load_Glyph(face, key.index, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(face->glyph, &glyph)) return {};
    if (key.weight > 0) {
        FT_Stroker_Set(maker->stroker, key.weight, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, maker->stroker, false, true);
    }
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true)) {
        FT_Done_Glyph(glyph);
        return {};
    }
    const auto* const picture = reinterpret_cast<const FT_BitmapGlyphRec*>(glyph);
    const FT_Bitmap& bitmap = picture->bitmap;

    // A clear pixel all around keeps the edges soft where it stands between two pixels of the screen.
    const int width = int(bitmap.width) + 2, height = int(bitmap.rows) + 2;
    Glyph made;
    if (bitmap.width && width <= pageSide && height <= pageSide) {
        // At x 1000 a width of 30 would reach 1030, so a row begins below the tallest glyph of
        // this one. The page test comes after, as the new row may not fit.
        if (maker->x + width > pageSide) {
            maker->x = 0;
            maker->y += maker->rowHeight;
            maker->rowHeight = 0;
        }
        if (maker->pages.empty() || maker->y + height > pageSide) {
            maker->pages.push_back(std::make_shared<Surface>(pageSide));
            maker->pages.back()->changeFrame = maker->frame;
            maker->x = maker->y = maker->rowHeight = 0;
        }
        const int x = maker->x, y = maker->y;
        maker->x += width;
        maker->rowHeight = std::max(maker->rowHeight, height);
        maker->pages.back()->write(x + 1, y + 1, int(bitmap.width), int(bitmap.rows), bitmap.buffer);

        constexpr double side = pageSide;
        made.surface = maker->pages.back();
        made.part = {x / side, y / side, (x + width) / side, (y + height) / side};
        // FreeType counts the top upwards from the baseline, the screen downwards: a top of 10
        // gives -11 with the clear pixel.
        const double left = picture->left - 1, top = -picture->top - 1;
        made.place = {left, top, left + width, top + height};
    }
    FT_Done_Glyph(glyph);
    return made;
}
