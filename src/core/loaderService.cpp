#include "core/loaderService.h"

#include "engine/log.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <map>

namespace {

constexpr double mapCell = 50; ///< pixels of the map editor
constexpr int maxHeight = 1000;
constexpr std::string_view modes[] = {"normal", "scroll", "collapse", "time", "dig", "coin", "artifact"};

/// Turns one level file into the record, and tells what is wrong with it.
class LevelReader {
public:
    explicit LevelReader(std::string file) : file(std::move(file)) {}

    std::optional<LevelData> read(const Value& map) {
        LevelData level{.width = map["width"].as<int>(), .height = map["height"].as<int>()};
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
        if (std::ranges::find(modes, level.properties.mode) == std::end(modes)) {
            report("properties/mode");
            level.properties.mode = "normal";
        }
        for (const Value& layer : layers.list()) {
            if (layer["name"] == "camera") level.camera = readCamera(layer["objects"]);
        }
        return level;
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
            added.posX = int(std::floor(object["x"].as<int>() / mapCell + 1.5));
            added.posY = int(std::floor(object["y"].as<int>() / mapCell + 0.5));
            readField(object["type"], "camera/type", added.type);
        }
        std::ranges::stable_sort(camera, {}, &CameraObject::posY);
        return camera;
    }

    /// The map editor has saved properties as a record, and since its version 1.2 as a list of names and
    /// values.
    template <class Record>
    void readFields(const Value& properties, const std::string& key, Record& into) const {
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
    void readField(const Value& from, const std::string&, bool& into) const {
        into = from == true || from == "true";
    }

    static std::optional<int> number(std::string_view text) {
        int found = 0;
        const auto end = text.data() + text.size();
        const auto [rest, error] = std::from_chars(text.data(), end, found);
        return error == std::errc() && rest == end ? std::optional(found) : std::nullopt;
    }

    const std::string file;
};

/// Nothing when the position names no level of ours: it may come from a file that anyone can write.
std::optional<std::string> pathOf(const CurrentPosition& position, const std::string& prefix) {
    if (position.world != 1 || position.area < 1 || position.area > areaCount ||
        !isLevelName(position.level)) {
        logLine("no such level: " + encode(valueOf(position)));
        return {};
    }
    return "data/levels/world1/area" + std::to_string(position.area) + "/" + prefix + position.level +
           ".json";
}

} // namespace

bool isLevelName(std::string_view name) {
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    const auto letter = std::ranges::find_if_not(name, isDigit);
    const auto rest = name.end() - letter;
    return letter != name.begin() && (rest == 0 || (rest == 1 && *letter >= 'a' && *letter <= 'z'));
}

bool isLanguage(std::string_view code) { return code == "en_us" || code == "pt_br"; }

Value loadJson(const Files& files, const std::string& path) {
    const auto text = files.read(path);
    if (!text) return {};
    const auto value = decode(*text);
    if (!value) logLine(path + ": not valid JSON");
    return value.value_or(Value());
}

std::optional<LevelData> loadStage(const Files& files, const CurrentPosition& position) {
    const auto path = pathOf(position, "");
    const Value map = path ? loadJson(files, *path) : Value();
    return map ? LevelReader(*path).read(map) : std::nullopt;
}

Value loadTutorial(const Files& files, const CurrentPosition& position) {
    const auto path = pathOf(position, "tut");
    return loadJson(files, path && files.exists(*path) ? *path : "data/levels/world1/area2/tut2.json");
}

Value loadLanguage(const Files& files, const std::string& code) {
    if (isLanguage(code)) return loadJson(files, "data/language/" + code + ".json");
    logLine("no such language: " + code);
    return {};
}
