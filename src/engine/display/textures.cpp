#include "display/textures.h"

#include "base/log.h"
#include "display/frameTable.h"
#include "render/pixels.h"

namespace {

std::string withoutEnding(std::string_view path) { return std::string(path.substr(0, path.rfind('.'))); }

/// What a map of weak references holds under the key, or what `make` gives in its place.
template <class T>
Ref<const T> share(std::unordered_map<std::string, std::weak_ptr<const T>>& map, std::string key, const auto& make) {
    std::weak_ptr<const T>& place = map[std::move(key)];
    Ref<const T> held = place.lock();
    if (!held) place = held = make();
    return held;
}

std::string keyOf(std::string_view path, Magnify magnify) {
    return std::string(path) + (magnify == Magnify::nearest ? "|nearest" : "");
}

} // namespace

Ref<const Texture> Textures::get(std::string_view path, Magnify magnify) {
    return share(textures, keyOf(path, magnify), [&] {
        Size size;
        if (const auto png = files.read(path)) {
            size = readPngSize(*png);
            if (size == Size{}) logLine(std::string(path) + " is no PNG file");
        }
        const std::string twin = withoutEnding(path) + "@2x.png";
        const bool isTwinDrawn = isFine && size.width > 0 && files.exists(twin);
        return std::make_shared<const Texture>(files, isTwinDrawn ? twin : std::string(path), size, magnify);
    });
}

Ref<const Sheet> Textures::getSheet(std::string_view path, Magnify magnify) {
    return share(sheets, keyOf(path, magnify), [&] {
        const std::string tablePath = withoutEnding(path) + "_atlas.txt";
        std::optional<FrameTable> table;
        if (const auto text = files.read(tablePath)) {
            table = readFrameTable(*text);
            if (!table) logLine(tablePath + " is no frame table");
        }
        if (!table) table.emplace();
        return std::make_shared<const Sheet>(get(path, magnify), std::move(table->frames), std::move(table->frameIndex),
                                             table->contentSize);
    });
}
