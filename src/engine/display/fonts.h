// Fonts, and how a text stands in them. Each game has its own, so texts are measured on any thread.
#pragma once

#include "base/files.h"
#include "base/geometry.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct hb_font_t;

/// A font's lengths are fractions of the text's size.
class Font : public std::enable_shared_from_this<Font> {
public:
    struct Look {
        double weight = 0;
        bool isCapitals = false; ///< Small letters are shown as capitals.
        double lineHeight = 0;   ///< 0 keeps the file's own. Otherwise capitals stand in the middle of a line so high.
        Size scale{1, 1};        ///< of the file's letters, before they gain their weight
    };
    Font(std::string file, const Look& look);
    Font(const Font&) = delete;
    ~Font();

    const std::string file; ///< as read
    const double weight;    ///< by which strokes are made fatter on each side
    const Size scale;       ///< of the file's letters

    struct Glyph {
        unsigned index = 0; ///< 0: the font lacks it
        char32_t character = 0;
        double advance = 0;
        Point offset{}; ///< up is positive
    };
    std::vector<Glyph> shape(std::string_view text) const;
    Glyph glyphOf(char32_t character) const;

    double ascent() const { return top; }
    double lineHeight() const { return height; }

private:
    const bool isCapitals;
    hb_font_t* font = nullptr;
    Size perUnit{};
    double top = 0, height = 0;
};

/// Those that `fonts.json` names, each read when it is first used:
///
///     { "name": {"file": "fonts/Round.ttf", "weight": 0.02, "capitals": true, "lineHeight": 0.95,
///                "xScale": 0.8, "yScale": 0.9} }
class Fonts {
public:
    explicit Fonts(const Files& files) : files(files) {}

    /// The first font of the list serves for one that is missing, and for glyphs that the others lack. Null
    /// if there is none at all.
    std::shared_ptr<const Font> get(std::string_view name);
    std::shared_ptr<const Font> first();

private:
    struct Entry {
        std::string name, path;
        Font::Look look{};
        std::shared_ptr<const Font> font{};
        bool isRead = false;
    };
    std::shared_ptr<const Font> read(Entry& entry);
    void readList();

    const Files& files;
    std::vector<Entry> entries;
    bool isListRead = false;
};
