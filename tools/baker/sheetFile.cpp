/*
 * Crops drawn cells, keeps one copy of equal pictures, and lays them out in one image with a text
 * table beside it. `add` only gathers: it stores the cropped picture and a frame that points to it
 * by index. `write` then has `pack` try a row of widths, and packs once more at the cheapest,
 * since `pack` overwrites the places held in `pictures`. Sides and places stay multiples of
 * `density.image`, so that dividing by it on the way to table pixels loses nothing.
 */
#include "baker/sheetFile.h"

#include <algorithm>
#include <cstring>
#include <fstream>
#include <numeric>
#include <png.h>
#include <stdexcept>

namespace {

constexpr int largestSide = 4096;
constexpr int usualHeight = 3072; // a large sheet grows in width before it grows beyond this

/// The smallest part that holds all ink, its sides on multiples of `grid`.
Area inkOf(const Bitmap& bitmap, int grid) {
    // The bounds start crossed, so the first row with ink sets them all. `right` and `bottom` lie
    // one past the last inked pixel.
    int left = bitmap.width, top = bitmap.height, right = 0, bottom = 0;
    for (int y = 0; y < bitmap.height; ++y) {
        const std::uint32_t* row = bitmap.row(y);
        // An alpha of 2 or less counts as empty, so a barely visible rim does not widen the area.
        const auto seen = [](std::uint32_t pixel) { return pixel >> 24 > 2; };
        const auto first = std::find_if(row, row + bitmap.width, seen) - row;
        if (first == bitmap.width) continue;
        const auto last =
            bitmap.width - (std::find_if(std::reverse_iterator(row + bitmap.width), std::reverse_iterator(row), seen) -
                            std::reverse_iterator(row + bitmap.width));
        left = std::min(left, int(first)), right = std::max(right, int(last));
        top = std::min(top, y), bottom = y + 1;
    }
    // A cell without ink still yields one square of the grid, so that its frame has a picture with
    // sides above zero.
    if (right <= left) return {0, 0, grid, grid};
    // The sides are measured from the lowered corner. With a grid of 4 and ink from 5 to 10, left
    // becomes 4 and the width 8. That ends at 12, still inside a cell whose width is a multiple of
    // 4.
    left -= left % grid, top -= top % grid;
    const auto up = [&](int side) { return (side + grid - 1) / grid * grid; };
    return {left, top, up(right - left), up(bottom - top)};
}

Bitmap crop(const Bitmap& bitmap, const Area& area) {
    Bitmap part{area.width, area.height};
    for (int y = 0; y < area.height; ++y) std::copy_n(bitmap.row(area.top + y) + area.left, area.width, part.row(y));
    return part;
}

/// Repeats the outermost pixels of an area once around it. A frame that is cut through its ink then meets its
/// neighbour without a seam, where smoothing would else mix in the empty margin.
void extendEdges(Bitmap& image, const Area& area) {
    // Writes one pixel outside the area on every side, which the margin of at least 3 left by
    // `pack` has room for.
    const int right = area.left + area.width, bottom = area.top + area.height;
    for (int y = area.top; y < bottom; ++y) {
        image.row(y)[area.left - 1] = image.row(y)[area.left];
        image.row(y)[right] = image.row(y)[right - 1];
    }
    // The rows go last and are two pixels wider, so they carry the new side pixels along and fill
    // the corners too.
    std::copy_n(image.row(area.top) + area.left - 1, area.width + 2, image.row(area.top - 1) + area.left - 1);
    std::copy_n(image.row(bottom - 1) + area.left - 1, area.width + 2, image.row(bottom) + area.left - 1);
}

} // namespace

Area SheetFile::add(const std::string& name, const Bitmap& cell, Cut cut) {
    const int grid = density.image;
    const Area kept = cut == Cut::wholeCell ? Area{0, 0, cell.width, cell.height} : inkOf(cell, grid);
    Bitmap bitmap = crop(cell, kept);
    // Equal width and equal pixels imply equal height, so the height needs no test.
    const auto same = std::ranges::find_if(pictures, [&](const Packed& other) {
        return other.bitmap.width == bitmap.width && other.bitmap.pixels == bitmap.pixels;
    });
    const auto table = [&](int pixels) { return pixels / density.image * density.table; };
    // If no equal picture was found, this index is the current size of `pictures`, which is where
    // the next line puts the new one. It must be taken first, as `push_back` invalidates `same`.
    frames.push_back({.name = name, .picture = int(same - pictures.begin())});
    if (same == pictures.end()) pictures.push_back({.bitmap = std::move(bitmap), .isWholeCell = cut == Cut::wholeCell});
    // For the other cuts `source` keeps its width of 0, by which `write` knows to leave the cell
    // out of the table.
    if (cut == Cut::trimmed)
        frames.back().source = {table(kept.left), table(kept.top), table(cell.width), table(cell.height)};
    return {table(kept.left), table(kept.top), table(kept.width), table(kept.height)};
}

/// Lays the pictures, the highest first, as far up as they go on the ones before. Returns the size that they
/// take.
Area SheetFile::pack(int width) {
    std::vector<std::size_t> order(pictures.size());
    std::iota(order.begin(), order.end(), 0);
    // Being stable, the sort leaves pictures of equal height in the order they were added, so the
    // same input gives the same layout.
    std::ranges::stable_sort(order, std::greater(), [&](std::size_t i) { return pictures[i].bitmap.height; });

    const int grid = density.image;
    // Rounded up to the grid: 3 for a grid of 1, but 4 for a grid of 2 or 4. Each picture takes a
    // margin on both sides, hence the gap of two.
    const int margin = (3 + grid - 1) / grid * grid, gap = 2 * margin; // smaller copies mix what lies close
    // One entry for each grid step across, but its value counts pixels.
    std::vector<int> floor(std::size_t(width / grid), 0);              // how far down each column is taken
    Area used;
    for (const std::size_t i : order) {
        Packed& picture = pictures[i];
        const int columns = (picture.bitmap.width + gap) / grid;
        int best = -1, bestTop = 0;
        for (int column = 0; column + columns <= int(floor.size());) {
            const auto highest = std::max_element(floor.begin() + column, floor.begin() + column + columns);
            // Only a strictly higher place wins, so among equals the leftmost is kept.
            if (best < 0 || *highest < bestTop) best = column, bestTop = *highest;
            // Nothing lies higher before the column that stops it.
            column = std::max(column + 1, int(highest - floor.begin()) + 1);
        }
        // A picture wider than the whole width fits nowhere. The answer exceeds the limit on
        // purpose, so that `write` passes over this width.
        if (best < 0) return {0, 0, largestSide * 2, largestSide * 2};
        picture.left = best * grid + margin, picture.top = bestTop + margin;
        // All columns under the picture sink to its lower edge, even those that had room above it.
        // Such hollows are not filled later.
        std::fill_n(floor.begin() + best, columns, bestTop + picture.bitmap.height + gap);
        used.width = std::max(used.width, best * grid + picture.bitmap.width + gap);
        used.height = std::max(used.height, bestTop + picture.bitmap.height + gap);
    }
    return used;
}

void SheetFile::write(const std::filesystem::path& path) {
    int width = 0;
    double smallest = 0;
    // Tries 4096, 3584, 3136 and so on, each seven eighths of the one before.
    for (int tried = largestSide; tried >= 64; tried = tried * 7 / 8) {
        const Area size = pack(tried);
        if (size.width > largestSide || size.height > largestSide) continue;
        // The cost is the area, doubled if the image is too high, plus 2 percent for each time the
        // long side holds the short one. An image of 2048 by 1024 has a ratio of 2 and so costs
        // 1.04 times its area.
        const double cost = double(size.width) * size.height * (size.height > usualHeight ? 2 : 1) *
                            (1 + 0.02 * std::max(size.width, size.height) / std::min(size.width, size.height));
        if (width == 0 || cost < smallest) width = tried, smallest = cost;
    }
    if (width == 0) throw std::runtime_error("the frames need more than one image");

    // The places in `pictures` are still those of the last width tried, so the chosen one is
    // packed again. The image gets the size really used, which may be narrower than `width`.
    const Area size = pack(width);
    Bitmap image{size.width, size.height};
    for (const auto& [bitmap, left, top, isWholeCell] : pictures) {
        for (int y = 0; y < bitmap.height; ++y) std::copy_n(bitmap.row(y), bitmap.width, image.row(top + y) + left);
        if (isWholeCell) extendEdges(image, {left, top, bitmap.width, bitmap.height});
    }

    std::filesystem::create_directories(path.parent_path());
    writePng(path.string() + ".png", image);
    std::ofstream table(path.string() + "_atlas.txt");
    const auto pixels = [&](int inImage) { return inImage / density.image * density.table; };
    table << pixels(size.width) << ' ' << pixels(size.height) << '\n';
    for (const auto& [name, picture, source] : frames) {
        table << name;
        if (picture < 0) {
            table << '\n';
            continue;
        }
        const auto& [bitmap, left, top, isWholeCell] = pictures[std::size_t(picture)];
        table << ' ' << pixels(left) << ' ' << pixels(top) << ' ' << pixels(bitmap.width) << ' '
              << pixels(bitmap.height);
        if (source.width)
            table << ' ' << source.left << ' ' << source.top << ' ' << source.width << ' ' << source.height;
        table << '\n';
    }
    // A failed opening or an earlier failed write also shows here, because the stream stays in its
    // failed state.
    if (!table.flush()) throw std::runtime_error(path.string() + "_atlas.txt cannot be written");
}

void writePng(const std::filesystem::path& path, const Bitmap& bitmap) {
    const std::unique_ptr<FILE, int (*)(FILE*)> file(fopen(path.c_str(), "wb"), fclose);
    if (!file) throw std::runtime_error(path.string() + " cannot be written");
    png_structp png = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_infop info = png_create_info_struct(png);
    png_init_io(png, file.get());
    png_set_IHDR(png, info, png_uint_32(bitmap.width), png_uint_32(bitmap.height), 8, PNG_COLOR_TYPE_RGBA,
                 PNG_INTERLACE_NONE, PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    png_set_filter(png, 0, PNG_FILTER_NONE); // flat colours: small without one, and read faster
    png_write_info(png, info);
    std::vector<png_byte> line(std::size_t(bitmap.width) * 4);
    for (int y = 0; y < bitmap.height; ++y) {
        for (int x = 0; x < bitmap.width; ++x) {
            const std::uint32_t pixel = bitmap.row(y)[x], alpha = pixel >> 24;
            png_byte* const out = &line[std::size_t(x) * 4];
            for (int channel = 0; channel < 3; ++channel) {
                // Colours come multiplied by their alpha and PNG wants them plain, so they are
                // divided by it with rounding: 64 at alpha 128 becomes (16320 + 64) / 128 = 128.
                // The limit catches a colour larger than its alpha, and alpha 0 would divide by
                // zero.
                const std::uint32_t value = pixel >> (16 - 8 * channel) & 255;
                out[channel] = alpha ? png_byte(std::min(255u, (value * 255 + alpha / 2) / alpha)) : 0;
            }
            out[3] = png_byte(alpha);
        }
        png_write_row(png, line.data());
    }
    png_write_end(png, info);
    png_destroy_write_struct(&png, &info);
}
