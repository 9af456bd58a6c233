// The keys, ids and hosts of the outside services. They stand in data/settings.json, empty where this build has none.
#pragma once

#include "base/log.h"
#include "core/loaderService.h"
#include "engine/engine.h"

/// All settings are texts.
inline void reportOtherThanTexts(const Value& settings, const std::string& path) {
    if (!settings.get<std::string>() && !settings.get<Value::Record>()) logLine(path + " is not a text");
    for (const auto& [key, value] : settings.record()) reportOtherThanTexts(value, path + '/' + key);
}

/// Returns the text at a path of keys, such as {"push", "applicationId"}, or an empty text.
inline std::string getSetting(const Engine& engine, std::initializer_list<Key> path) {
    const std::string file = "data/settings.json";
    const auto settings = engine.files.once<Value>(file, [&] {
        Value read = loadJson(engine.files, file);
        if (read) reportOtherThanTexts(read, file);
        return read;
    });
    const Value *inFile = settings.get(), *replacement = &engine.settings;
    for (const Key& key : path) {
        inFile = &(*inFile)[key];
        replacement = &(*replacement)[key];
    }
    return replacement->as(inFile->as<std::string>());
}
