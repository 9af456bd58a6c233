// Drawings of art/, turned into pictures.
#pragma once

#include <array>
#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <vector>

/// 0xAARRGGBB, the colours multiplied by their alpha.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<std::uint32_t> pixels = std::vector<std::uint32_t>(std::size_t(width) * height);

    std::uint32_t* row(int y) { return pixels.data() + std::size_t(y) * width; }
    const std::uint32_t* row(int y) const { return pixels.data() + std::size_t(y) * width; }
};

/// Draws the text of an SVG document as it stands, without motion.
Bitmap drawPage(const std::string& text, int width, int height);

/// A contact sheet in SVG: each frame is a nested <svg> that carries the frame's name as its id and is as
/// large as the untrimmed cell. One unit of the page is one unit of the game's screen.
///
/// What moves says so in SVG's own way, so that any browser plays it: <animate> and <animateTransform> with
/// values, keyTimes, calcMode and keySplines. The baker reads one run of them as a moment from 0 to 1,
/// whatever their `dur`.
///
/// One thread at a time may use a drawing.
class Drawing {
public:
    explicit Drawing(const std::filesystem::path& source, const std::filesystem::path& stylesheet = {});
    ~Drawing();

    struct Cell {
        double x = 0, y = 0, width = 0, height = 0;
        double originX = 0, originY = 0; ///< where its drawing has its 0,0, from the cell's corner
    };
    /// The whole page is there under an empty name.
    const std::map<std::string, Cell, std::less<>>& cells() const { return all; }

    struct Part {
        std::string id; ///< of something in the drawing
        std::array<double, 6> matrix;
        double alpha;
    };
    /// From now on the cell shows these, the first lowest, and nothing else.
    void fill(const std::string& cell, const std::vector<Part>& parts);

    /// The cell's sides are filled up to multiples of `multiple` pixels, the drawing stays in their middle.
    Bitmap draw(const std::string& cell, double pixelsPerUnit, int multiple = 1, double moment = 0);

private:
    struct Page;
    const std::string file;
    const std::unique_ptr<Page> page;
    std::map<std::string, Cell, std::less<>> all;
};
