/*
 * Looks up the texts that outside services need. A key such as "ads/appstoreID" is a path, which
 * find follows group by group through nested records. textAt asks the engine's own settings first
 * and falls back on data/settings.json. That file is checked when it is read, and a wrong entry is
 * logged without stopping anything.
 */
#include "core/settings.h"

#include "base/log.h"
#include "core/loaderService.h"
#include "profile/achievementTable.h"

#include <algorithm>

namespace {

constexpr std::string_view googleCodeNames = "googleCodeName/";

bool isSetting(std::string_view path) {
    if (!path.starts_with(googleCodeNames)) return std::ranges::count(settingTable, path, &SettingRow::key) > 0;
    // These ids have no rows in settingTable; the code names of the achievements stand for them.
    return std::ranges::count(achievementTable, path.substr(googleCodeNames.size()), &AchievementRow::codeName) > 0;
}

bool isGroup(std::string_view path) {
    // "ads/" is a group because "ads/appstoreID" starts with it. The slash at the end keeps "ad"
    // from passing for one.
    return path == googleCodeNames ||
           std::ranges::any_of(settingTable, [&](const SettingRow& row) { return row.key.starts_with(path); });
}

const Value& find(const Value& settings, std::string_view path) {
    const std::size_t slash = path.find('/');
    const Value& found = settings[path.substr(0, slash)];
    return slash == path.npos ? found : find(found, path.substr(slash + 1));
}

std::string textAt(const Engine& engine, std::string_view path) {
    const std::string file = "data/settings.json";
    const auto settings = engine.files.once<Value>(file, [&] {
        Value read = loadJson(engine.files, file);
        checkSettings(read, file);
        return read;
    });
    return find(engine.settings, path).as(find(*settings, path).as<std::string>());
}

void check(const Value& group, const std::string& path, const std::string& source) {
    for (const auto& [key, value] : group.record()) {
        const std::string inner = path + key;
        // An unknown group is logged once by its own name, and nothing inside it is checked.
        if (value.get<Value::Record>() && isGroup(inner + '/')) check(value, inner + '/', source);
        else if (!isSetting(inner)) logLine(source + ": there is no setting \"" + inner + '"');
        else if (!value.get<std::string>()) logLine(source + ": \"" + inner + "\" is not a text");
    }
}

} // namespace

std::string getSetting(const Engine& engine, Setting setting) { return textAt(engine, setting->key); }

std::string getGoogleCodeName(const Engine& engine, std::string_view codeName) {
    return textAt(engine, std::string(googleCodeNames).append(codeName));
}

void checkSettings(const Value& settings, const std::string& source) { check(settings, "", source); }
