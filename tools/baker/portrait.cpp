/*
 * Puts a portrait together from the backdrop and the resting parts of the rig. Slots are laid in
 * the order of the rig, so a later one covers an earlier one. Positions are sums of bone offsets,
 * taken relative to the head and scaled to pixels.
 */
#include "baker/portrait.h"

#include <cmath>
#include <nlohmann/json.hpp>

namespace {

using Json = nlohmann::ordered_json;

constexpr int side = 130; ///< in units of the screen

struct Place {
    double x = 0, y = 0;
};

// Adds up the offsets from the bone to its root: a head at y -20 on a body at -30 gives -50.
// Scales and turns of bones do not count here.
Place restOf(const Json& bones, const std::string& name) {
    const Json& bone = bones.at(name);
    const Place parent = bone.contains("parent") ? restOf(bones, bone["parent"]) : Place{};
    return {parent.x + bone.value("x", 0.0), parent.y + bone.value("y", 0.0)};
}

std::uint32_t over(std::uint32_t top, std::uint32_t below) {
    // Taken before the loop, which changes `top`. Half black, 0x80000000, over white lets 127 of
    // 255 through and gives 0xFF7F7F7F.
    const std::uint32_t showsThrough = 255 - (top >> 24);
    for (const int shift : {0, 8, 16, 24}) top += (below >> shift & 255) * showsThrough / 255 << shift;
    return top;
}

void lay(Bitmap& page, const Bitmap& part, Place middle, bool isMirrored) {
    const int left = int(std::lround(middle.x - part.width / 2.0));
    const int top = int(std::lround(middle.y - part.height / 2.0));
    // Keeps to the rows and columns on the page: with `top` at -5 the part starts at its row 5.
    for (int y = std::max(0, -top); y < std::min(part.height, page.height - top); ++y) {
        for (int x = std::max(0, -left); x < std::min(part.width, page.width - left); ++x) {
            std::uint32_t& pixel = page.row(top + y)[left + x];
            pixel = over(part.row(y)[isMirrored ? part.width - 1 - x : x], pixel);
        }
    }
}

} // namespace

Bitmap drawPortrait(const Json& rig, Drawing& outfit, const PartSource& sourceOf, int fineness) {
    if (!outfit.cells().contains("portrait")) throw std::runtime_error("an outfit has no cell \"portrait\"");
    const Drawing::Cell& frame = outfit.cells().at("portrait");
    // The backdrop's width fills the page: 65 units at fineness 2 give 260 / 65 = 4 pixels for a
    // unit.
    const double pixelsPerUnit = side * fineness / frame.width;
    Bitmap page{side * fineness, side * fineness};
    lay(page, outfit.draw("portrait", pixelsPerUnit), {page.width / 2.0, page.height / 2.0}, false);
    const Place neck = restOf(rig.at("bones"), "head");

    for (const Json& slot : rig.at("slots")) {
        if (slot.value("empty", false)) continue;
        // The first look is the one at rest. This needs ordered_json, which keeps the order of the
        // file.
        const Json& first = slot.at("shows").front();
        const Json look = first.is_object() ? first : Json{{"part", first}};
        const std::string part = look.at("part");
        Drawing* drawing = sourceOf(part);
        if (!drawing || part.starts_with("shovel")) continue;

        const Drawing::Cell& cell = drawing->cells().at(part);
        const Place joint = restOf(rig.at("bones"), slot.at("bone"));
        const bool isMirrored = look.value("scaleX", 1.0) < 0;
        // From the joint to the middle of the cell: a width of 40 with its origin at 10 lies 10 to
        // the right, or 10 to the left when mirrored.
        const double x = joint.x + look.value("x", 0.0) + (isMirrored ? -1 : 1) * (cell.width / 2 - cell.originX);
        const double y = joint.y + look.value("y", 0.0) + cell.height / 2 - cell.originY;
        const Place middle{(frame.originX + x - neck.x) * pixelsPerUnit, (frame.originY + y - neck.y) * pixelsPerUnit};
        lay(page, drawing->draw(part, pixelsPerUnit), middle, isMirrored);
    }
    return page;
}
