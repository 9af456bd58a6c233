/*
 * Turns the JSON of a map into a level. LevelReader first checks the size, then gathers what each
 * tile id means and copies that record into the cells that name the id; the map's properties and
 * the camera follow. A wrong width, height or number of cells gives nothing, while a fault in a
 * single tile, field or camera place is logged and the reading goes on.
 */
#include "core/mapFile.h"

#include "base/log.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <map>

namespace {

constexpr int maxHeight = 1000;

/// Turns one level file into the record, and tells what is wrong with it.
class LevelReader {
public:
    explicit LevelReader(std::string file) : file(std::move(file)) {}

    std::optional<DrawnLevel> read(const Value& map) {
        DrawnLevel drawn;
        LevelData& level = drawn.level;
        level = {.width = map["width"].as<int>(), .height = map["height"].as<int>()};
        if (level.width != levelWidth) return fail("width");
        // Checked before width and height are multiplied, so that the product stays small.
        if (level.height < 1 || level.height > maxHeight) return fail("height");

        const Value& layers = map["layers"];
        const Value::List& cells = layers[1]["data"].list();
        if (int(cells.size()) != level.width * level.height) return fail("layers/1/data");

        auto tileKey = readTileKey(map["tilesets"]);
        for (const Value& id : cells) {
            // An id that no set explains is added with defaults. So it is reported once, however
            // many cells name it, and those cells are open.
            const auto [tile, isUnknown] = tileKey.try_emplace(id.as<int>());
            if (isUnknown) report("tile " + encode(id));
            level.level.push_back(tile->second);
        }

        readFields(map["properties"], "properties", level.properties);
        // The same properties again, now for idea, win, all and timed.
        readFields(map["properties"], "properties", drawn);
        for (const Value& layer : layers.list()) {
            if (layer["name"] == "camera") level.camera = readCamera(layer["objects"], level.height);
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
    std::map<std::int64_t, TileProperties> readTileKey(const Value& sets) const {
        std::map<std::int64_t, TileProperties> tileKey;
        const auto add = [&](const Value& set, int localId, const Value& properties) {
            // With a firstgid of 101 the local id 4 becomes 105. The sum is made in 64 bits, where
            // two ints can't overflow.
            const std::int64_t id = std::int64_t(localId) + set["firstgid"].as(1);
            // An id that comes again starts from defaults and replaces the earlier record.
            TileProperties& tile = tileKey[id] = {};
            readFields(properties, "tile " + std::to_string(id), tile);
            // In the field 0 means not given, so a written 0 becomes noAmmount.
            if (readNumber(find(properties, "ammount")) == 0) tile.ammount = noAmmount;
        };
        for (const Value& set : sets.list()) {
            for (const auto& [id, properties] : set["tileproperties"].record())
                add(set, number(id).value_or(0), properties);
            for (const Value& tile : set["tiles"].list()) add(set, tile["id"].as<int>(), tile["properties"]);
        }
        return tileKey;
    }

    std::vector<CameraObject> readCamera(const Value& objects, int height) const {
        std::vector<CameraObject> camera;
        for (const Value& object : objects.list()) {
            // x is taken from a cell's left edge and y from its bottom, each rounded to the
            // nearest: x of 2 cells and y of 3 give column 3, row 3.
            const double column = std::floor(object["x"].as<double>() / mapCell + 1.5);
            const double row = std::floor(object["y"].as<double>() / mapCell + 0.5);
            // Tested as doubles, since converting one beyond the range of int is undefined.
            if (column < 1 || column > levelWidth || row < 1 || row > height) {
                report("camera/place");
                continue;
            }
            CameraObject& added = camera.emplace_back(CameraObject{.posX = int(column), .posY = int(row)});
            readField(object["type"], "camera/type", added.type, 0, maxDigs);
        }
        // Stable, so that places in the same row keep the file's order.
        std::ranges::stable_sort(camera, {}, &CameraObject::posY);
        return camera;
    }

    /// The map editor has saved properties as a record, and since its version 1.2 as a list of names and
    /// values.
    static const Value& find(const Value& properties, std::string_view name) {
        for (const Value& property : properties.list()) {
            if (property["name"] == name) return property["value"];
        }
        return properties[name];
    }

    // The field's type picks the readField below. A property that isn't found leaves the field as
    // it was.
    template <class Record> void readFields(const Value& properties, const std::string& key, Record& into) const {
        Record::fields(into, [&](std::string_view name, auto& field) {
            if (const Value& found = find(properties, name)) readField(found, key + "/" + std::string(name), field);
        });
    }

    /// Numbers may stand as texts, and texts as numbers.
    void readField(const Value& from, const std::string&, std::string& into) const {
        // Without the :: the class's own read would hide the free one.
        if (!::read(from, into)) into = encode(from);
    }
    void readField(const Value& from, const std::string& key, int& into, int least = -maxNumber,
                   int most = maxNumber) const {
        const auto found = readNumber(from);
        if (found) into = std::clamp(*found, least, most);
        // True for what is no number, which leaves the field alone, and for a clamped value, such
        // as a camera type of -3 that became 0.
        if (found != into) report(key);
    }
    void readField(const Value& from, const std::string& key, Mode& into) const {
        if (!::read(from, into)) report(key);
    }
    void readField(const Value& from, const std::string&, bool& into) const { into = from == true || from == "true"; }

    static std::optional<int> readNumber(const Value& from) {
        const auto* text = from.get<std::string>();
        return text ? number(*text) : from.as<std::optional<int>>();
    }

    static std::optional<int> number(std::string_view text) {
        int found = 0;
        const auto end = text.data() + text.size();
        const auto [rest, error] = std::from_chars(text.data(), end, found);
        // The whole text must be a number: 12 is read, while 12a, an empty text and a number too
        // large for int give nothing.
        return error == std::errc() && rest == end ? std::optional(found) : std::nullopt;
    }

    const std::string file;
};

} // namespace

std::optional<DrawnLevel> readMap(const Value& map, const std::string& file) {
    return map ? LevelReader(file).read(map) : std::nullopt;
}
