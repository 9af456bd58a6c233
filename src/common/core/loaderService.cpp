/*
 * Turns a position into the path of its file and reads that as JSON. Stages and tutorials go
 * through pathOf, which checks the position before it becomes part of a path, and loadLanguage
 * checks its code likewise. Text that can't be decoded is logged and gives an empty value.
 */
#include "core/loaderService.h"

#include "base/log.h"
#include "core/mapFile.h"

#include <algorithm>

namespace {

/// Gives nothing for a position that names no level. It may come from a saved file, so it must not choose any path.
std::optional<std::string> pathOf(const CurrentPosition& position, const std::string& prefix) {
    if (position.world != 1 || position.area < 1 || position.area > areaCount || !isLevelName(position.level)) {
        logLine("no such level: " + encode(valueOf(position)));
        return {};
    }
    // World 1, area 2, level 2a with the prefix tut gives data/levels/world1/area2/tut2a.json.
    return "data/levels/world1/area" + std::to_string(position.area) + "/" + prefix + position.level + ".json";
}

} // namespace

bool isLevelName(std::string_view name) {
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    const auto letter = std::ranges::find_if_not(name, isDigit);
    const auto rest = name.end() - letter;
    // 12 and 2a pass, while an empty name, a2 and 2ab don't. The length is tested before letter is
    // read, since letter may be the end.
    return letter != name.begin() && (rest == 0 || (rest == 1 && *letter >= 'a' && *letter <= 'z'));
}

bool isLanguage(std::string_view code) { return code == "en_us" || code == "pt_br"; }

Value loadJson(const Files& files, const std::string& path) {
    const auto text = files.read(path);
    if (!text) return {};
    std::string fault;
    const auto value = decode(*text, fault);
    if (!value) logLine(path + ": " + fault);
    return value.value_or(Value());
}

bool hasStage(const Files& files, const CurrentPosition& position) {
    const auto path = pathOf(position, "");
    return path && files.exists(*path);
}

std::optional<LevelData> loadStage(const Files& files, const CurrentPosition& position) {
    const auto path = pathOf(position, "");
    const auto map = path ? readMap(loadJson(files, *path), *path) : std::nullopt;
    return map ? std::optional(map->level) : std::nullopt;
}

Value loadTutorial(const Files& files, const CurrentPosition& position) {
    const auto path = pathOf(position, "tut");
    if (path && files.exists(*path)) return loadJson(files, *path);
    const std::string other = "data/levels/world1/area2/tut2.json";
    // Without a path there is nothing to add, as pathOf has already logged the position.
    if (path) logLine(*path + " is missing, so the dog teaches " + other);
    return loadJson(files, other);
}

Value loadLanguage(const Files& files, const std::string& code) {
    if (isLanguage(code)) return loadJson(files, "data/language/" + code + ".json");
    logLine("no such language: " + code);
    return {};
}
