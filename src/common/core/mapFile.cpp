#include "core/mapFile.h"

#include "base/log.h"
#include "core/alphabet.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>
#include <sstream>

namespace {

constexpr int mapCell = TilePicture::tile;
constexpr int maxHeight = 1000;
constexpr std::string_view modes[] = {"normal", "scroll", "collapse", "time", "dig", "coin", "artifact"};

/// Turns one level file into the record, and tells what is wrong with it.
class LevelReader {
public:
    explicit LevelReader(std::string file) : file(std::move(file)) {}

    std::optional<DrawnLevel> read(const Value& map) {
        DrawnLevel drawn;
        LevelData& level = drawn.level;
        level = {.width = map["width"].as<int>(), .height = map["height"].as<int>()};
        if (level.width != levelWidth) return fail("width");
        if (level.height < 1 || level.height > maxHeight) return fail("height");

        const Value& layers = map["layers"];
        const Value::List& cells = layers[1]["data"].list();
        if (int(cells.size()) != level.width * level.height) return fail("layers/1/data");

        auto tileKey = readTileKey(map["tilesets"]);
        for (const Value& id : cells) {
            const auto [tile, isUnknown] = tileKey.try_emplace(id.as<int>());
            if (isUnknown) report("tile " + encode(id));
            level.level.push_back(tile->second);
        }

        readFields(map["properties"], "properties", level.properties);
        readFields(map["properties"], "properties", drawn);
        if (std::ranges::find(modes, level.properties.mode) == std::end(modes)) {
            report("properties/mode");
            level.properties.mode = "normal";
        }
        for (const Value& layer : layers.list()) {
            if (layer["name"] == "camera") level.camera = readCamera(layer["objects"]);
        }
        return drawn;
    }

private:
    void report(const std::string& key) const { logLine(file + ": bad or missing: " + key); }
    std::nullopt_t fail(const std::string& key) const {
        report(key);
        return std::nullopt;
    }

    /// What each tile of the map's sets means, by the id that cells name it with.
    std::map<int, TileProperties> readTileKey(const Value& sets) const {
        std::map<int, TileProperties> tileKey;
        const auto add = [&](const Value& set, int localId, const Value& properties) {
            const int id = localId + set["firstgid"].as(1);
            TileProperties& tile = tileKey[id] = {};
            readFields(properties, "tile " + std::to_string(id), tile);
        };
        for (const Value& set : sets.list()) {
            for (const auto& [id, properties] : set["tileproperties"].record())
                add(set, number(id).value_or(0), properties);
            for (const Value& tile : set["tiles"].list()) add(set, tile["id"].as<int>(), tile["properties"]);
        }
        return tileKey;
    }

    std::vector<CameraObject> readCamera(const Value& objects) const {
        std::vector<CameraObject> camera;
        for (const Value& object : objects.list()) {
            CameraObject& added = camera.emplace_back();
            added.posX = int(std::floor(object["x"].as<double>() / mapCell + 1.5));
            added.posY = int(std::floor(object["y"].as<double>() / mapCell + 0.5));
            readField(object["type"], "camera/type", added.type);
        }
        std::ranges::stable_sort(camera, {}, &CameraObject::posY);
        return camera;
    }

    /// The map editor has saved properties as a record, and since its version 1.2 as a list of names and
    /// values.
    template <class Record> void readFields(const Value& properties, const std::string& key, Record& into) const {
        Record::fields(into, [&](std::string_view name, auto& field) {
            const Value* found = &properties[name];
            for (const Value& property : properties.list()) {
                if (property["name"] == name) found = &property["value"];
            }
            if (*found) readField(*found, key + "/" + std::string(name), field);
        });
    }

    /// Numbers may stand as texts, and texts as numbers.
    void readField(const Value& from, const std::string&, std::string& into) const {
        if (!::read(from, into)) into = encode(from);
    }
    void readField(const Value& from, const std::string& key, int& into) const {
        const auto* text = from.get<std::string>();
        const auto found = text ? number(*text) : from.as<std::optional<int>>();
        if (found) into = *found;
        else report(key);
    }
    void readField(const Value& from, const std::string&, bool& into) const { into = from == true || from == "true"; }

    static std::optional<int> number(std::string_view text) {
        int found = 0;
        const auto end = text.data() + text.size();
        const auto [rest, error] = std::from_chars(text.data(), end, found);
        return error == std::errc() && rest == end ? std::optional(found) : std::nullopt;
    }

    const std::string file;
};

/// What differs from a record that says nothing.
template <class Record> Value::Record told(const Record& record) {
    Value::Record told;
    const Value usual = valueOf(Record{}), all = valueOf(record);
    for (const auto& [name, value] : all.record()) {
        if (usual[name] != value) told.emplace_back(name, value);
    }
    return told;
}

/// Every letter has its place in the picture, and so its number in a set of tiles. A cell that says more than its
/// letter takes the same place in a further set.
class TileKey {
public:
    TileKey() {
        std::vector<TileProperties>& letters = sets.emplace_back();
        for (const Letter& letter : alphabet) letters.push_back(letter.properties());
    }

    int idOf(const TileProperties& cell) {
        const Letter* letter = letterOf(cell);
        const std::size_t place = letter ? std::size_t(letter - alphabet) : 0;
        for (std::size_t set = 0;; ++set) {
            if (set == sets.size()) sets.emplace_back(std::size(alphabet));
            TileProperties& tile = sets[set][place];
            if (set > 0 && tile == TileProperties{}) tile = cell;
            if (tile == cell) return firstId(set) + int(place);
        }
    }

    Value::List tilesets() const {
        Value::List tilesets;
        for (std::size_t set = 0; set < sets.size(); ++set) {
            Value::Record tiles;
            for (std::size_t place = 0; place < sets[set].size(); ++place) {
                const TileProperties& tile = sets[set][place];
                if (set > 0 && tile == TileProperties{}) continue;
                Value::Record properties = told(tile);
                if (tile.name == "open") properties.insert(properties.begin(), {"name", tile.name});
                tiles.emplace_back(std::to_string(place), std::move(properties));
            }
            const int rows = (int(std::size(alphabet)) + TilePicture::columns - 1) / TilePicture::columns;
            tilesets.push_back(Value::Record{{"firstgid", firstId(set)},
                                             {"name", set ? "more " + std::to_string(set) : "tiles"},
                                             {"image", "../../tiles.png"},
                                             {"imagewidth", mapCell * TilePicture::columns},
                                             {"imageheight", mapCell * rows},
                                             {"tilewidth", mapCell},
                                             {"tileheight", mapCell},
                                             {"tilecount", rows * TilePicture::columns},
                                             {"columns", TilePicture::columns},
                                             {"margin", 0},
                                             {"spacing", 0},
                                             {"tileproperties", std::move(tiles)}});
        }
        return tilesets;
    }

private:
    static int firstId(std::size_t set) { return 1 + int(set * std::size(alphabet)); }
    std::vector<std::vector<TileProperties>> sets;
};

Value layer(const char* type, const char* name, Value::Record more) {
    Value::Record layer{{"type", type}, {"name", name}, {"x", 0}, {"y", 0}, {"opacity", 1}, {"visible", true}};
    std::ranges::move(more, std::back_inserter(layer));
    return layer;
}

/// What is short stands on one line, and so does each row of a level.
void layOut(std::ostream& text, const Value& value, std::size_t rowLength, const std::string& indent = "\n") {
    constexpr std::size_t lineLength = 100;
    const std::string line = encode(value);
    const bool isCells = value.list().size() > 1 && value.list()[0].get<double>();
    if (line.size() <= lineLength && !isCells) {
        text << line;
        return;
    }
    const std::string inner = indent + " ";
    if (value.get<Value::List>()) {
        text << '[';
        for (std::size_t i = 0; i < value.list().size(); ++i) {
            text << (i ? "," : "") << (isCells && i % rowLength ? " " : inner);
            layOut(text, value.list()[i], rowLength, inner);
        }
        text << ']';
    } else {
        const char* comma = "";
        text << '{';
        for (const auto& [name, held] : value.record()) {
            text << std::exchange(comma, ",") << inner << encode(name) << ": ";
            layOut(text, held, rowLength, inner);
        }
        text << '}';
    }
}

} // namespace

std::optional<DrawnLevel> readMap(const Value& map, const std::string& file) {
    return map ? LevelReader(file).read(map) : std::nullopt;
}

std::string writeMap(const DrawnLevel& drawn) {
    const LevelData& level = drawn.level;
    TileKey tileKey;
    Value::List cells, layers;
    for (const TileProperties& cell : level.level) cells.push_back(tileKey.idOf(cell));
    layers.push_back(
        layer("tilelayer", "level", {{"width", level.width}, {"height", level.height}, {"data", std::move(cells)}}));
    if (!level.camera.empty()) {
        Value::List objects;
        const int picture = tileKey.idOf(letterOf('D')->properties());
        for (const CameraObject& object : level.camera) {
            objects.push_back(Value::Record{{"id", int(objects.size()) + 1},
                                            {"gid", picture},
                                            {"type", std::to_string(object.type)},
                                            {"x", (object.posX - 1) * mapCell},
                                            {"y", object.posY * mapCell},
                                            {"width", mapCell},
                                            {"height", mapCell}});
        }
        layers.push_back(layer("objectgroup", "camera", {{"objects", std::move(objects)}}));
    }
    Value::Record properties = told(drawn);
    properties.emplace_back("mode", level.properties.mode);
    if (level.properties.collapse) properties.emplace_back("collapse", true);

    std::ostringstream text;
    layOut(text,
           Value::Record{{"type", "map"},
                         {"version", 1},
                         {"orientation", "orthogonal"},
                         {"renderorder", "right-down"},
                         {"width", level.width},
                         {"height", level.height},
                         {"tilewidth", mapCell},
                         {"tileheight", mapCell},
                         {"nextobjectid", int(level.camera.size()) + 1},
                         {"properties", std::move(properties)},
                         {"layers", std::move(layers)},
                         {"tilesets", tileKey.tilesets()}},
           std::size_t(level.width));
    return text.str() + '\n';
}
