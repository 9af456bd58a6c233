// The keys, ids and hosts of the outside services. They stand in data/settings.json, empty where this build has none.
#pragma once

#include "core/loaderService.h"

/// Returns the text at a path of keys, such as {"push", "applicationId"}, or an empty text.
inline std::string getSetting(const Files& files, std::initializer_list<Key> path) {
    const std::string file = "data/settings.json";
    const auto settings = files.once<Value>(file, [&] { return loadJson(files, file); });
    const Value* setting = settings.get();
    for (const Key& key : path) setting = &(*setting)[key];
    return setting->as<std::string>();
}
