#pragma once

#include <string>

/// Quotes a text, so that the shell takes it as one word whatever it holds.
inline std::string shellWord(const std::string& text) {
    std::string word = "'";
    for (const char c : text) word += c == '\'' ? std::string("'\\''") : std::string(1, c);
    return word + "'";
}
