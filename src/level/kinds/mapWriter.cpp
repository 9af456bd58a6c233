/*
 * Turns a level into the JSON text of a tile map. Each cell is first exchanged for a tile id by a
 * key that grows as it meets cells which its letters don't describe, and camera objects become
 * pictures in a second layer. The tile sets are taken from that key last, because a set added
 * later would be missing from the text while cells already point to it. The finished tree of
 * values is then printed with one line per row of cells.
 */
#include "kinds/mapWriter.h"

#include "kinds/alphabet.h"

#include <algorithm>
#include <map>
#include <sstream>

namespace {

/// The fields of a record that differ from their defaults.
template <class Record> Value::Record told(const Record& record) {
    // Both records are turned into values and compared field by field, so a default that changes
    // in the code also changes what older texts without that field mean.
    Value::Record told;
    const Value usual = valueOf(Record{}), all = valueOf(record);
    for (const auto& [name, value] : all.record()) {
        if (usual[name] != value) told.emplace_back(name, value);
    }
    return told;
}

/// Every letter has a place in the palette, which gives its number in a tile set. A cell with more properties than its
/// letter takes the same place in a further set.
class TileKey {
public:
    // The first set holds the plain letters, so a cell that is just its letter gets an id there
    // and needs no further set.
    TileKey() {
        Set& letters = sets.emplace_back();
        for (const Letter& letter : alphabet()) letters[letter.number] = letter.properties();
    }

    // Equal cells get equal ids. A cell without a letter goes to place 0.
    int idOf(const TileProperties& cell) {
        const Letter* letter = letterOf(cell);
        const int place = letter ? letter->number : 0;
        // The search ends at the latest in a new set, whose empty place takes the cell at once.
        // Two different variants of the letter at place 5 thus end up at place 5 of sets 1 and 2.
        for (std::size_t set = 0;; ++set) {
            if (set == sets.size()) sets.emplace_back();
            // Nothing is overwritten here: an occupied place gives back its old tile, which the
            // next line compares with the cell.
            const TileProperties& tile = sets[set].try_emplace(place, cell).first->second;
            if (tile == cell) return firstId(set) + place;
        }
    }

    // Call it after the last `idOf`, which may still add a set or a tile.
    Value::List tilesets() const {
        Value::List tilesets;
        for (std::size_t set = 0; set < sets.size(); ++set) {
            Value::Record tiles;
            for (const auto& [place, tile] : sets[set]) {
                Value::Record properties = told(tile);
                // `told` drops a name that equals the default, so this one is written by hand,
                // ahead of the other properties.
                if (tile.name == "open") properties.insert(properties.begin(), {"name", tile.name});
                tiles.emplace_back(std::to_string(place), std::move(properties));
            }
            constexpr int rows = palettePlaces / TilePicture::columns;
            tilesets.push_back(Value::Record{{"firstgid", firstId(set)},
                                             {"name", set ? "more " + std::to_string(set) : "tiles"},
                                             {"image", "../../tiles.png"},
                                             {"imagewidth", mapCell * TilePicture::columns},
                                             {"imageheight", mapCell * rows},
                                             {"tilewidth", mapCell},
                                             {"tileheight", mapCell},
                                             {"tilecount", palettePlaces},
                                             {"columns", TilePicture::columns},
                                             {"margin", 0},
                                             {"spacing", 0},
                                             {"tileproperties", std::move(tiles)}});
        }
        return tilesets;
    }

private:
    using Set = std::map<int, TileProperties>; ///< by place

    // Ids count from 1 because 0 means an empty cell in a Tiled map. The ranges of the sets follow
    // each other without overlap: set 1 begins at palettePlaces + 1.
    static int firstId(std::size_t set) { return 1 + int(set) * palettePlaces; }
    std::vector<Set> sets;
};

// The fields common to both kinds of layer come first, then those in `more`, in their given order.
Value layer(const char* type, const char* name, Value::Record more) {
    Value::Record layer{{"type", type}, {"name", name}, {"x", 0}, {"y", 0}, {"opacity", 1}, {"visible", true}};
    std::ranges::move(more, std::back_inserter(layer));
    return layer;
}

/// What is short stands on one line, and so does each row of a level.
void layOut(std::ostream& text, const Value& value, std::size_t rowLength, const std::string& indent = "\n") {
    constexpr std::size_t lineLength = 100;
    const std::string line = encode(value);
    // A list of at least two items that starts with a number is taken for the cells of a level. It
    // is broken into rows even if it would fit on one line.
    const bool isCells = value.list().size() > 1 && value.list()[0].get<double>();
    const bool hasParts = !value.list().empty() || !value.record().empty();
    if (!hasParts || (line.size() <= lineLength && !isCells)) {
        text << line;
        return;
    }
    const std::string inner = indent + " ";
    if (value.get<Value::List>()) {
        text << '[';
        for (std::size_t i = 0; i < value.list().size(); ++i) {
            // With a row length of 7, items 0, 7 and 14 start a new line and the others follow a
            // space. Other lists put each item on its own line.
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
            // The id is computed before the object is added, so ids run from 1 and `nextobjectid`
            // below is one more than the last. Tiled places a picture object by its bottom left
            // corner, which is why x takes the column less one and y the full row: column 4, row 2
            // gives 3 and 2 cells.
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
    // The mode is written even when it is the usual one, unlike the collapse flag.
    properties.emplace_back("mode", nameOf(level.properties.mode));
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
