// The fonts of the game, as data/fonts.json names them.
#pragma once

#include <string_view>

namespace kv_fonts {
inline constexpr std::string_view title = "Kickflip INT", chat = "Chinacat", polaroid = "Comic Book";
}
