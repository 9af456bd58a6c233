// Values as files, saved boxes and scripts hold them, and their JSON text. A plain struct that names its
// fields once (see events.h) turns into one and back, and so do lists and maps of them:
//
//     const Value value = valueOf(progress);
//     const auto stars = value["stars"].as<int>();
//     const auto again = value.as<LevelProgress>();
#pragma once

#include "base/names.h"

#include <concepts>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

template <class T>
concept Number = std::is_arithmetic_v<T> && !std::same_as<T, bool>;

/// A place in a list, counted from 1, or a name in a record. A whole number and its decimal text are one key.
struct Key {
    Key(int place) : text(std::to_string(place)) {}
    Key(std::convertible_to<std::string_view> auto const& name) : text(std::string_view(name)) {}
    std::string text;
};

/// Nothing, a flag, a number, a text, a list or a record.
class Value {
public:
    struct List : std::vector<Value> {
        using vector::vector;
        /// For a list in a list write List{Value(List{…})}. Without `Value` some compilers copy the inner list instead.
        template <std::same_as<List> Inner> List(std::initializer_list<Inner>) = delete;
    };
    using Field = std::pair<std::string, Value>;
    using Record = std::vector<Field>; ///< in the order of the file

    Value() = default;
    Value(std::same_as<bool> auto flag) : held(flag) {}
    Value(Number auto number) : held(double(number)) {}
    Value(std::convertible_to<std::string_view> auto const& text) : held(std::string(std::string_view(text))) {}
    Value(std::string&& text) : held(std::move(text)) {}
    Value(List list) : held(std::move(list)) {}
    Value(Record record) : held(std::move(record)) {}

    /// What stands under the key, or nothing.
    const Value& operator[](const Key& key) const;
    /// Returns the value under the key for writing, and adds it if it is missing.
    Value& make(const Key& key);
    void remove(const Key& key);

    explicit operator bool() const { return !std::holds_alternative<std::monostate>(held); }
    template <class Kind> const Kind* get() const { return std::get_if<Kind>(&held); }
    template <class Kind> Kind* get() { return std::get_if<Kind>(&held); }
    /// The items of a list and the fields of a record. Both are empty for a value of another kind.
    const List& list() const;
    const Record& record() const;

    /// Converts the value. Whatever does not fit the type is taken from `otherwise`.
    template <class T> T as(T otherwise = {}) const {
        read(*this, otherwise);
        return otherwise;
    }

    bool operator==(const Value&) const = default;

private:
    std::variant<std::monostate, bool, double, std::string, List, Record> held;
};

/// `decode` gives nothing for a text that is not JSON, or is deeper or longer than this.
struct JsonLimits {
    std::size_t depth = 64, length = 1 << 24;
};
std::optional<Value> decode(std::string_view text, JsonLimits limits = {});
/// Also tells what is wrong, and in which line. It quotes nothing of the text, which may hold secret keys.
std::optional<Value> decode(std::string_view text, std::string& fault, JsonLimits limits = {});

/// Numbers take their shortest form, with at most 14 digits.
std::string encode(const Value& value);

// How C++ types and values turn into each other.

template <class T>
concept NamesFields = requires(T& record) { T::fields(record, [](auto&&...) {}); };
template <class T>
concept ListOf = requires(T& list) { list.push_back(typename T::value_type{}); };
template <class T>
concept MapOf = requires { typename T::mapped_type; };

template <class T> Value valueOf(const T& from) {
    if constexpr (std::convertible_to<const T&, Value>) {
        return from;
    } else if constexpr (NamedEnum<T>) {
        return nameOf(from);
    } else if constexpr (NamesFields<const T>) {
        Value::Record record;
        T::fields(from, [&](std::string_view name, const auto& field) {
            if (Value value = valueOf(field)) record.emplace_back(name, std::move(value));
        });
        return Value(std::move(record));
    } else if constexpr (MapOf<T>) {
        Value::Record record;
        for (const auto& [key, value] : from) record.emplace_back(Key(key).text, valueOf(value));
        return Value(std::move(record));
    } else if constexpr (ListOf<T>) {
        Value::List list;
        for (const typename T::value_type& item : from) list.push_back(valueOf(item));
        return Value(std::move(list));
    } else {
        return from ? valueOf(*from) : Value(); // an optional
    }
}

/// Returns whether the value fits the type. If not, `into` is unchanged; so are struct fields that the record lacks.
template <class T> bool read(const Value& from, T& into) {
    if constexpr (std::same_as<T, Value>) {
        into = from;
        return true;
    } else if constexpr (std::same_as<T, bool> || std::same_as<T, std::string>) {
        const auto* held = from.get<T>();
        if (held) into = *held;
        return held;
    } else if constexpr (NamedEnum<T>) {
        const auto* held = from.get<std::string>();
        const auto value = held ? named<T>(*held) : std::nullopt;
        if (value) into = *value;
        return value.has_value();
    } else if constexpr (Number<T>) {
        using Limits = std::numeric_limits<T>;
        const auto* held = from.get<double>();
        const bool fits = held && *held >= double(Limits::lowest()) && *held <= double(Limits::max());
        if (fits) into = T(*held);
        return fits;
    } else if constexpr (NamesFields<T>) {
        T::fields(into, [&](std::string_view name, auto& field) { read(from[name], field); });
        return from.get<Value::Record>();
    } else if constexpr (MapOf<T>) {
        const auto* record = from.get<Value::Record>();
        if (!record) return false;
        into.clear();
        for (const Value::Field& field : *record) read(field.second, into[field.first]);
        return true;
    } else if constexpr (ListOf<T>) {
        const auto* list = from.get<Value::List>();
        if (!list) return false;
        into.clear();
        for (const Value& value : *list) into.push_back(value.as<typename T::value_type>());
        return true;
    } else { // an optional
        typename T::value_type held{};
        const bool fits = read(from, held);
        if (fits) into = std::move(held);
        return fits;
    }
}
