// Boxes whose keys stand in a table, each with its type, its default and its range. The compiler checks every key:
//
//     inline constexpr KeyRow walletKeys[] = {
//         {.key = "gold", .initial = 0, .least = 0},
//         {.key = "opened", .initial = now},
//     };
//     KeyedBox<walletKeys> wallet(boxes.box("wallet"));
//     wallet.layDownDefaults(calendar);
//     wallet.set("gold", wallet.get<int>("gold") + 5);
#pragma once

#include "base/boxes.h"
#include "base/calendar.h"
#include "base/tableRow.h"

#include <algorithm>

/// What a value of this type is stored as. Numbers of all types are one.
template <class T> struct StoredAs {
    using Type = T;
};
template <Number T> struct StoredAs<T> {
    using Type = double;
};
template <std::convertible_to<std::string_view> T> struct StoredAs<T> {
    using Type = std::string;
};
template <class T> struct StoredAs<std::optional<T>> : StoredAs<T> {};

template <class T> inline constexpr char typeMark = 0;
/// Equal for equal stored types, and for no others.
template <class T> constexpr const char* typeOf = &typeMark<typename StoredAs<T>::Type>;

/// What a new box holds under a key. It also tells the type of the key's values.
class Initial {
public:
    using Make = Value (*)(const Calendar&);

    constexpr Initial(std::same_as<bool> auto flag) : type(typeOf<bool>), held(flag) {}
    constexpr Initial(Number auto number) : type(typeOf<double>), held(double(number)) {}
    constexpr Initial(const char* text) : type(typeOf<std::string>), held(text) {}
    constexpr Initial(const char* type, Make make) : type(type), held(make) {}

    Value value(const Calendar& calendar) const {
        if (const Make* make = std::get_if<Make>(&held)) return (*make)(calendar);
        if (const auto* text = std::get_if<const char*>(&held)) return *text;
        if (const bool* flag = std::get_if<bool>(&held)) return *flag;
        return std::get<double>(held);
    }

    const char* type;

private:
    std::variant<bool, double, const char*, Make> held;
};

/// The result of a function without parameters.
template <auto make>
inline constexpr Initial made{typeOf<decltype(make())>, [](const Calendar&) { return valueOf(make()); }};
/// A default of its type: an empty table, a record with the defaults of its fields.
template <class T> inline constexpr Initial fresh{typeOf<T>, [](const Calendar&) { return valueOf(T{}); }};
/// For tables that are read piece by piece.
inline constexpr Initial emptyRecord{typeOf<Value>, [](const Calendar&) { return Value(Value::Record()); }};
/// The key is missing until it is set.
template <class T> inline constexpr Initial absent{typeOf<T>, [](const Calendar&) { return Value(); }};
/// The date of the first run.
inline constexpr Initial now{typeOf<Date>, [](const Calendar& calendar) { return valueOf(calendar.now()); }};

struct KeyRow {
    std::string_view key;
    Initial initial;
    double least = -9e15, most = 9e15; ///< Of a number. One that is out of range reads as the nearest that isn't.
};

/// A row whose values have this type.
template <const auto& rows, class Stored> class KeyOf : public TableRow<rows> {
public:
    consteval KeyOf(const char* key) : TableRow<rows>(key) {
        if ((*this)->initial.type != typeOf<Stored>) throw "the values of this key have another type";
    }
};

template <const auto& rows> class KeyedBox {
public:
    template <class T> using Key = KeyOf<rows, typename StoredAs<T>::Type>;

    explicit KeyedBox(SavedBox& box) : box(box) {}

    void layDownDefaults(const Calendar& calendar) {
        for (const KeyRow& row : rows) {
            if (const Value value = row.initial.value(calendar)) box.setIfAbsent(row.key, value);
        }
    }

    template <class T> T get(Key<T> key) const {
        if constexpr (Number<T>) return T(within<T>(*key.operator->(), box.get<double>(key->key)));
        else return box.get<T>(key->key);
    }
    template <class T> void set(Key<T> key, const T& value) {
        if constexpr (Number<T>) box.set(key->key, within<double>(*key.operator->(), value));
        else box.set(key->key, value);
    }
    /// What is stored, also if it has another type or is out of range.
    Value stored(TableRow<rows> key) const { return box.get<Value>(key->key); }
    void add(Key<double> key, double amount = 1) { set(key, get<double>(key) + amount); }
    template <class T> void setIfAbsent(Key<T> key, const T& value) { box.setIfAbsent(key->key, value); }
    bool has(TableRow<rows> key) const { return box.has(key->key); }
    void remove(TableRow<rows> key) { box.remove(key->key); }
    bool save() { return box.save(); }

    /// The box itself, also for keys that are made while the game runs.
    SavedBox& box;

private:
    template <Number T> static double within(const KeyRow& row, double value) {
        using Limits = std::numeric_limits<T>;
        return std::clamp(value, std::max(row.least, double(Limits::lowest())),
                          std::min(row.most, double(Limits::max())));
    }
};
