// One letter for everything that a drawn level can hold. Scripts, tests and level tools all read and write it.
#pragma once

#include "core/levelData.h"

#include <string_view>

/// What a cell of that letter holds. Small letters are tiles, the rest stands in open cells.
struct Letter {
    char letter;
    std::string_view name = "open";
    std::string_view item{};
    std::string_view enemy{};
    std::string_view state{};
    std::string_view direction{};
    int ammount = 0;

    TileProperties properties() const;
};

inline constexpr Letter alphabet[] = {
    {.letter = '.'},
    {.letter = 'd', .name = "dirt"},
    {.letter = 'g', .name = "dirtGold"},
    {.letter = 'v', .name = "vine"},
    {.letter = 'w', .name = "vineGold"},
    {.letter = 's', .name = "stone"},
    {.letter = 'p', .name = "plank"},
    {.letter = 'x', .name = "dynamite"},
    {.letter = 'i', .name = "ice"},
    {.letter = 'm', .name = "mushroom", .direction = "right"},
    {.letter = 'n', .name = "mushroom", .direction = "left"},
    {.letter = 'l', .name = "lava"},
    {.letter = 'o', .name = "gear", .state = "Open"},
    {.letter = 'c', .name = "gear", .state = "Closed"},
    {.letter = 'a', .name = "deco"},
    {.letter = 'u', .name = "pushGiant"},
    {.letter = '#', .name = "boundry"},
    {.letter = 'D', .name = "startTile"},
    {.letter = 'E', .name = "exitTile"},
    {.letter = 'O', .item = "boulder"},
    {.letter = 'C', .item = "chest"},
    {.letter = 'K', .item = "key"},
    {.letter = '1', .item = "coin", .ammount = 1},
    {.letter = '2', .item = "coin", .ammount = 2},
    {.letter = '5', .item = "coin", .ammount = 5},
    {.letter = 'J', .item = "diamond"},
    {.letter = 'W', .item = "timeExtension"},
    {.letter = 'T', .item = "trap"},
    {.letter = 'Y', .item = "tutorial"},
    {.letter = 'B', .enemy = "bat"},
    {.letter = 'M', .enemy = "mole"},
    {.letter = 'F', .enemy = "frog"},
};

/// Null for what is no letter.
const Letter* letterOf(char letter);
/// The one that tells most of a cell; null for what has none.
const Letter* letterOf(const TileProperties& cell);
