/*
 * Translates between letters, cell properties and the kinds of things in a level, all from one
 * constant table. A letter leads to its row, and the row to the properties of a cell; the other
 * way, a cell is scored against every row to find the letter that describes it best. The make
 * functions look up a kind by name and let its own make function build the object. Checks at
 * compile time keep letters and palette numbers unambiguous. Rows are handed out as pointers into
 * the table, which stay valid as long as the program runs.
 */
#include "kinds/alphabet.h"

#include "beasts/beast.h"
#include "items/item.h"
#include "tiles/tile.h"

#include <algorithm>

// Each kind is defined in its own file. A new one is declared here and gets a row below, with the next free number.
namespace tiles {
extern const TileKind boundry, deco, dirt, dirtGold, dynamite, exitTile, gear, geyser, ice, lava, mushroom, plank,
    pushGiant, stone, vine, vineGold;
}
namespace items {
extern const ItemKind artifact, boulder, chest, coin, diamond, key, scroll, timeExtension, timeFlag, trap, tutorial;
}
namespace beasts {
extern const BeastKind bat, frog, mole;
}

namespace {

/// The world turns it into an open cell and puts the digger there.
constexpr TileKind startTile{.name = "startTile"};

// Small letters are tiles. Capitals and digits stand in open cells.
constexpr Letter letters[] = {
    {.number = 0, .letter = '.', .weight = 11},
    {.number = 1, .letter = 'd', .tile = &tiles::dirt, .weight = 6},
    {.number = 2, .letter = 'g', .tile = &tiles::dirtGold, .weight = 2},
    {.number = 3, .letter = 'v', .tile = &tiles::vine},
    {.number = 4, .letter = 'w', .tile = &tiles::vineGold},
    {.number = 5, .letter = 's', .tile = &tiles::stone},
    {.number = 6, .letter = 'p', .tile = &tiles::plank, .weight = 2},
    {.number = 7, .letter = 'x', .tile = &tiles::dynamite, .weight = 2},
    {.number = 8, .letter = 'i', .tile = &tiles::ice, .weight = 2},
    {.number = 9, .letter = 'm', .tile = &tiles::mushroom, .direction = "right"},
    {.number = 10, .letter = 'n', .tile = &tiles::mushroom, .direction = "left"},
    {.number = 11, .letter = 'l', .tile = &tiles::lava},
    {.number = 12, .letter = 'o', .tile = &tiles::gear, .state = "Open", .isRestless = true},
    {.number = 13, .letter = 'c', .tile = &tiles::gear, .state = "Closed", .isRestless = true},
    {.number = 14, .letter = 'a', .tile = &tiles::deco},
    {.number = 15, .letter = 'u', .tile = &tiles::pushGiant, .weight = 0},
    {.number = 16, .letter = '#', .tile = &tiles::boundry, .weight = 0},
    {.number = 17, .letter = 'D', .tile = &startTile, .weight = 0},
    {.number = 18, .letter = 'E', .tile = &tiles::exitTile, .weight = 0},
    {.number = 19, .letter = 'O', .item = &items::boulder, .weight = 3},
    {.number = 20, .letter = 'C', .item = &items::chest, .weight = 2},
    {.number = 21, .letter = 'K', .item = &items::key, .weight = 2},
    {.number = 22, .letter = '1', .item = &items::coin, .ammount = 1},
    {.number = 23, .letter = '2', .item = &items::coin, .ammount = 2, .weight = 0},
    {.number = 24, .letter = '5', .item = &items::coin, .ammount = 5, .weight = 0},
    {.number = 25, .letter = 'J', .item = &items::diamond},
    {.number = 26, .letter = 'W', .item = &items::timeExtension},
    {.number = 27, .letter = 'T', .item = &items::trap, .weight = 2},
    {.number = 28, .letter = 'Y', .item = &items::tutorial, .weight = 0},
    {.number = 29, .letter = 'B', .beast = &beasts::bat, .isRestless = true},
    {.number = 30, .letter = 'M', .beast = &beasts::mole, .isRestless = true},
    {.number = 31, .letter = 'F', .beast = &beasts::frog, .isRestless = true},
    {.number = 32, .letter = 'Q', .beast = &beasts::frog, .state = "Ball", .direction = "left"},
    {.number = 33, .letter = 'y', .tile = &tiles::geyser, .state = "Off", .isRestless = true},
    {.number = 34, .letter = 'z', .tile = &tiles::geyser, .state = "On", .isRestless = true},
};

/// These have no letter, because the mode of a level places them.
constexpr const ItemKind* itemsOfModes[] = {&items::artifact, &items::scroll, &items::timeFlag};

// Takes a pointer to a member, so one check serves both letters and numbers. Every row must find
// its own value exactly once, namely in itself.
constexpr bool isUnique(auto field) {
    return std::ranges::all_of(letters, [=](const Letter& row) { //
        return std::ranges::count(letters, row.*field, field) == 1;
    });
}
// letterOf takes the first row that matches, so a second row with the same letter could never be
// reached.
static_assert(isUnique(&Letter::letter), "two rows of the alphabet have the same letter");
static_assert(isUnique(&Letter::number), "two rows of the alphabet have the same number");
// Numbers start at 0, so 64 places allow 0 to 63.
static_assert(std::ranges::max(letters, {}, &Letter::number).number < palettePlaces, "the palette has no such place");

// The column says which pointer of a row to look at: tile, item or beast. Several rows may share a
// kind, as the three coins do; the first match is enough, because they all point to the same
// object.
template <class Kind> const Kind* findKind(const Kind* Letter::* column, std::string_view name) {
    for (const Letter& row : letters) {
        const Kind* kind = row.*column;
        // Most rows leave the column empty, so the pointer is tested before its name is read.
        if (kind && kind->name == name) return kind;
    }
    return nullptr;
}

} // namespace

TileProperties Letter::properties() const {
    TileProperties cell;
    // For a row without a tile, the name keeps the default that TileProperties gives it.
    if (tile) cell.name = tile->name;
    if (item) cell.item = item->name;
    if (beast) cell.enemy = beast->name;
    cell.state = state;
    cell.direction = direction;
    cell.ammount = ammount;
    return cell;
}

std::span<const Letter> alphabet() { return letters; }

const Letter* letterOf(char letter) {
    const auto found = std::ranges::find(letters, letter, &Letter::letter);
    return found == std::end(letters) ? nullptr : found;
}

// Picks the row with the highest likeness, in two steps: isLike decides whether a row may stand
// for the cell at all, and the details then choose among those that may.
const Letter* letterOf(const TileProperties& cell) {
    // No kind counts as an empty name, so a row without an item or beast matches a cell that names
    // none.
    const auto nameOf = [](const auto* kind) { return kind ? kind->name : std::string_view(); };
    const auto isLike = [&](const Letter& row) {
        // For a tile the name alone decides, and an item in the same cell is ignored: an exit that
        // holds an artifact is still E. An open cell must match in both item and beast, so one
        // that holds both fits no row.
        if (row.tile) return row.tile->name == cell.name;
        return cell.name == "open" && nameOf(row.item) == cell.item && nameOf(row.beast) == cell.enemy;
    };
    const auto likeness = [&](const Letter& row) {
        if (!isLike(row)) return 0;
        // A fitting row gets 1 to 5 points, and the state weighs double. For a coin with ammount 2
        // and nothing else told, the row of '1' gets 1 + 2 + 1 + 0 = 4 and that of '2' gets 5.
        // With ammount 3 all three coins get 4, and the first row, '1', wins.
        return 1 + 2 * (row.state == cell.state) + (row.direction == cell.direction) + (row.ammount == cell.ammount);
    };
    const Letter* best = std::ranges::max_element(letters, {}, likeness);
    // If nothing fits, all rows score 0 and max_element still returns the first, so the winner has
    // to be tested once more.
    return isLike(*best) ? best : nullptr;
}

std::unique_ptr<Tile> makeTile(Scene& scene, std::string_view name, GridCell start) {
    const TileKind* kind = findKind(&Letter::tile, name);
    return kind ? kind->make(scene, *kind, start) : nullptr;
}

std::unique_ptr<Item> makeItem(Scene& scene, std::string_view name, GridCell start, const TileProperties& cell) {
    // Items placed by a mode have no row in the table, so findKind alone would not know them. The
    // projection works on pointers, since std::invoke follows them to the name.
    const auto ofMode = std::ranges::find(itemsOfModes, name, &ItemKind::name);
    const ItemKind* kind = ofMode != std::end(itemsOfModes) ? *ofMode : findKind(&Letter::item, name);
    return kind ? kind->make(scene, *kind, start, cell) : nullptr;
}

std::unique_ptr<Mover> makeBeast(Scene& scene, std::string_view name, GridCell start, const TileProperties& cell) {
    const BeastKind* kind = findKind(&Letter::beast, name);
    return kind ? kind->make(scene, *kind, start, cell) : nullptr;
}
