// Rows that code names by their key, and whose keys the compiler checks:
//
//     struct Fruit { std::string_view key; int price; };
//     inline constexpr Fruit fruits[] = {{"apple", 3}, {"pear", 4}};
//     int priceOf(TableRow<fruits> fruit) { return fruit->price; }
//     priceOf("pear"); // 4; "paer" would not compile
#pragma once

#include <iterator>

template <const auto& rows> class TableRow {
public:
    consteval TableRow(const char* key) {
        while (place < std::size(rows) && rows[place].key != key) ++place;
        if (place == std::size(rows)) throw "this table has no such key";
    }
    constexpr const auto* operator->() const { return &rows[place]; }
    bool operator==(const TableRow&) const = default;

private:
    std::size_t place = 0;
};
