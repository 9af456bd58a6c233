// Enums that files, scripts or logs spell out. The names stand once, beside the enum and in its order:
//
//     enum class Fruit { apple, pear };
//     constexpr Names<2> namesOf(Fruit) { return {"apple", "pear"}; }
#pragma once

#include <array>
#include <optional>
#include <string_view>

template <std::size_t count> using Names = std::array<std::string_view, count>;

template <class T>
concept NamedEnum = requires(T value) { namesOf(value); };

constexpr std::string_view nameOf(NamedEnum auto value) { return namesOf(value)[std::size_t(value)]; }

/// The value that has this name, if there is one.
template <NamedEnum Enum> constexpr std::optional<Enum> named(std::string_view name) {
    const auto names = namesOf(Enum{});
    for (std::size_t i = 0; i < names.size(); ++i) {
        if (names[i] == name) return Enum(i);
    }
    return {};
}
