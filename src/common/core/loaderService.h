// Reads the game's levels, their tutorials and its texts. What is missing or damaged is told once in the log,
// with the file and the key, and gives nothing.
#pragma once

#include "base/files.h"
#include "base/json.h"
#include "core/levelData.h"

constexpr int areaCount = 5;
constexpr int levelCount = 18; ///< numbered levels of every area

bool hasStage(const Files& files, const CurrentPosition& position);
std::optional<LevelData> loadStage(const Files& files, const CurrentPosition& position);
/// A level without a tutorial file gets that of the second area's level 2.
Value loadTutorial(const Files& files, const CurrentPosition& position);
/// For "en_us" and "pt_br".
Value loadLanguage(const Files& files, const std::string& code);
Value loadJson(const Files& files, const std::string& path);

/// Digits, and at most one letter after them. No other name becomes part of a path.
bool isLevelName(std::string_view name);
bool isLanguage(std::string_view code);
