/*
 * Turns the JSON of a Tiled map into a StageMap. MapReader takes the sides first, because they
 * tell how long the tile layers must be and which cell an index means. A missing layer, an unknown
 * way piece or a bad level name ends the reading with a BadMapKey. A wrong type of a decoration or
 * level is only logged, and the reading goes on.
 */
#include "core/stageMap.h"

#include "base/log.h"
#include "core/loaderService.h"
#include "sprites/mapSheets.h"

#include <algorithm>

namespace {

constexpr double filePixelsPerCell = 100;
// This allows a million cells at most, so that width times height fits an int.
constexpr int largestSide = 1000; // cells
// Indexed by Side, so both must keep the same order.
constexpr std::string_view sideProperties[] = {"Top", "Left", "Right", "Bot"};

/// Sorts by the number first, then by the letter.
std::pair<double, char> levelOrder(const MapLevel& level) {
    const char last = level.name.back();
    // "2" gives {2, ' '} and "2a" gives {2, 'a'}. The blank sorts before the letters, and "10"
    // comes after both because numbers are compared, not texts.
    return {std::stod(level.name.substr(0, level.name.find_first_not_of("0123456789"))), last >= 'a' ? last : ' '};
}

/// The properties of each tile, by its id in the set. Since its version 1.2 the map editor saves them as lists.
Value readTileKey(const Value& tileset) {
    Value tileKey = tileset["tileproperties"];
    // The lists are brought into the form of "tileproperties", so that the rest of the reader
    // knows only one.
    for (const Value& tile : tileset["tiles"].list()) {
        for (const Value& property : tile["properties"].list())
            tileKey.make(encode(tile["id"])).make(property["name"].as<std::string>()) = property["value"];
    }
    return tileKey;
}

// Good for one read, which moves the map out. The JSON and the file name are only referred to and
// must outlive the reader.
class MapReader {
public:
    MapReader(const Value& json, const std::string& file)
        : json(json), tileKey(readTileKey(json["tilesets"][1])), file(file) {}

    StageMap read() {
        map.width = side("width");
        map.height = side("height");
        for (const Value& id : tileIds("Paths")) map.paths.push_back(readPathTile(id.as<int>()));
        int index = 0;
        for (const Value& id : tileIds("Decos")) readDecoration(id.as<int>(), index++);
        for (const Value& object : layer("Levels")["objects"].list()) readLevel(object);
        if (map.levels.empty()) throw BadMapKey("Levels/objects");
        std::ranges::stable_sort(map.levels, {}, levelOrder);
        return std::move(map);
    }

private:
    int side(const char* key) const {
        const int cells = json[key].as<int>();
        if (cells < 1 || cells > largestSide) throw BadMapKey(key);
        return cells;
    }

    const Value& layer(const std::string& name) const {
        for (const Value& layer : json["layers"].list()) {
            if (layer["name"] == name) return layer;
        }
        throw BadMapKey("layers/" + name);
    }

    const Value::List& tileIds(const std::string& name) const {
        const Value::List& ids = layer(name)["data"].list();
        if (int(ids.size()) != map.width * map.height) throw BadMapKey(name + "/data");
        return ids;
    }

    std::optional<PathTile> readPathTile(int id) const {
        // A layer holds 0 for an empty cell and numbers tiles one higher than the set does: an 8
        // leads to the properties of tile 7.
        if (id <= 0 || !tileKey[id - 1]) return {};
        const Value& properties = tileKey[id - 1];
        std::vector<Side> openSides;
        std::string sides;
        // The order of the sides makes the name. Top and Bot with the type "Room" and the subType
        // "a" give the key "topBot_Room_a" and the spriteType "topBot_a".
        for (const Side side : {Side::top, Side::left, Side::right, Side::bot}) {
            const std::string_view name = sideProperties[int(side)];
            if (properties[name] != "true") continue;
            openSides.push_back(side);
            sides += name;
        }
        if (!sides.empty()) sides[0] = char(std::tolower(sides[0]));

        const auto type = properties["Type"].as<std::string>(), subType = properties["subType"].as<std::string>();
        const std::string variant = subType.empty() ? "" : "_" + subType;
        const auto piece = std::ranges::find(sprites::pathNames, sides + "_" + type + variant, &sprites::PathName::key);
        if (piece == std::end(sprites::pathNames)) throw BadMapKey("tileproperties/" + std::to_string(id - 1));
        return PathTile{
            .openSides = openSides, .isRoom = type == "Room", .spriteType = sides + variant, .piece = piece};
    }

    void readDecoration(int id, int index) {
        if (id <= 0) return;
        const Value& properties = tileKey[id - 1];
        const auto type = properties["type"].as<std::string>();
        if (type.size() != 1 || !std::isdigit(static_cast<unsigned char>(type[0])))
            return reportBadMapKey(file, "Decos/data/" + std::to_string(index + 1));
        // In a map 5 cells wide, index 7 is column 3 of row 2.
        map.decos.push_back({.cell = {index % map.width + 1, index / map.width + 1},
                             .type = type[0] - '0',
                             .isMirrored = properties["side"] == "left"});
    }

    void readLevel(const Value& object) {
        const auto name = object["name"].as<std::string>();
        const bool isTaken = std::ranges::count(map.levels, name, &MapLevel::name) > 0;
        if (!isLevelName(name) || isTaken) throw BadMapKey("Levels/" + name + "/name");

        const auto typeName = object["type"].as<std::string>();
        // A level without a type is a normal one. An unknown type is logged and then taken as
        // normal too.
        const auto type = typeName.empty() ? LevelType::normal : named<LevelType>(typeName);
        if (!type) reportBadMapKey(file, "Levels/" + name + "/type");

        // An object stands on its left and bottom edges.
        const auto cells = [&](const char* key) { return int(std::lround(object[key].as<int>() / filePixelsPerCell)); };
        // An x of 200 and a y of 300 give column 3 and row 3: column 3 begins after two cells,
        // while row 3 ends after three.
        map.levels.push_back({name, type.value_or(LevelType::normal), {cells("x") + 1, cells("y")}});
    }

    const Value& json;
    const Value tileKey;
    const std::string& file;
    StageMap map;
};

} // namespace

const PathTile* StageMap::tileAt(MapCell cell) const {
    if (cell.gridX < 1 || cell.gridX > width || cell.gridY < 1 || cell.gridY > height) return nullptr;
    const std::optional<PathTile>& tile = paths[std::size_t((cell.gridY - 1) * width + cell.gridX - 1)];
    return tile ? &*tile : nullptr;
}

StageMap readStageMap(const Value& map, const std::string& file) { return MapReader(map, file).read(); }

void reportBadMapKey(const std::string& file, const std::string& key) { logLine(file + ": bad or missing: " + key); }
