// rig RIG.json SKELETON.json SHEETS: makes a skeleton of a rig, and a sheet and a shop portrait for each of its
// outfits. Parts are sized and placed as they are drawn. How a rig is written: art/player/README.md.

#include "baker/rig.h"
#include "baker/portrait.h"
#include "baker/sheetFile.h"

#include <nlohmann/json.hpp>

#include <fstream>
#include <future>
#include <iostream>
#include <set>

namespace fs = std::filesystem;
using Json = nlohmann::ordered_json;

namespace {

/// In play the figure is a quarter as large as its parts: there they need room around them, and stand on a
/// grid.
constexpr Density density{4, 1};

RigOutfit::Part draw(Drawing& drawing, const std::string& part, double pixelsPerUnit, SheetFile& sheet,
                     const std::string& name) {
    const Bitmap bitmap = drawing.draw(part, pixelsPerUnit, density.image);
    Area ink = sheet.add(name, bitmap, Cut::toInk);
    for (int* side : {&ink.left, &ink.top, &ink.width, &ink.height}) *side *= density.image;
    const Drawing::Cell& cell = drawing.cells().find(part)->second;
    // The drawing stands in the middle of its bitmap.
    const double x = (ink.left + ink.width / 2.0 - bitmap.width / 2.0) / pixelsPerUnit + cell.width / 2 - cell.originX;
    const double y =
        (ink.top + ink.height / 2.0 - bitmap.height / 2.0) / pixelsPerUnit + cell.height / 2 - cell.originY;
    return {x, y, ink.width / pixelsPerUnit, ink.height / pixelsPerUnit};
}

void writePortraits(const Json& rig, std::string name, const fs::path& sheets, Drawing& own,
                    const PartSource& sourceOf) {
    for (char& letter : name) letter = char(std::tolower(letter));
    const fs::path folder = sheets.parent_path() / "store/outfitShop/@1";
    fs::create_directories(folder);
    writePng(folder / ("portrait_" + name + ".png"), drawPortrait(rig, own, sourceOf, 1));
    writePng(folder / ("portrait_" + name + "@2x.png"), drawPortrait(rig, own, sourceOf, 2));
}

RigOutfit dress(const Json& rig, const fs::path& folder, const std::string& name, const fs::path& sheets) {
    Drawing common(folder / rig.at("drawing").get<std::string>(), folder / (name + ".css"));
    Drawing own(folder / (name + ".svg"), folder / (name + ".css"));
    std::set<std::string> parts = rig.at("common"); // in the order of their bytes, as frames are numbered
    for (const Json& part : rig.at("outfits").at(name)) parts.insert(part);

    RigOutfit outfit{name, {}};
    SheetFile sheet(density);
    for (const std::string& part : parts) {
        Drawing& drawing = own.cells().contains(part) ? own : common;
        outfit.parts[part] = draw(drawing, part, rig.at("pixelsPerUnit"), sheet, name + "/" + part);
    }
    sheet.write(sheets / (name + "@1"));
    writePortraits(rig, name, sheets, own, [&](const std::string& part) -> Drawing* {
        if (!parts.contains(part)) return nullptr;
        return own.cells().contains(part) ? &own : &common;
    });
    return outfit;
}

std::vector<RigOutfit> dressAll(const Json& rig, const fs::path& folder, const fs::path& sheets) {
    std::vector<std::future<RigOutfit>> work;
    for (const auto& [name, parts] : rig.at("outfits").items())
        work.push_back(std::async(std::launch::async, dress, std::cref(rig), folder, name, sheets));
    std::vector<RigOutfit> outfits;
    for (auto& outfit : work) outfits.push_back(outfit.get());
    return outfits;
}

} // namespace

int main(int count, char** arguments) try {
    if (count != 4) {
        std::cerr << "rig RIG.json SKELETON.json SHEETS\n";
        return 2;
    }
    const fs::path source = arguments[1], target = arguments[2], folder = source.parent_path();
    std::ifstream in(source);
    const Json file = Json::parse(in);
    const std::string skeleton = skeletonOfRig(file.dump(), dressAll(file, folder, arguments[3]));
    fs::create_directories(target.parent_path());
    std::ofstream(target) << skeleton << '\n';
    return 0;
} catch (const std::exception& fault) {
    std::cerr << arguments[1] << ": " << fault.what() << '\n';
    return 1;
}
