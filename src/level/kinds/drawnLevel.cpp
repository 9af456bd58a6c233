/*
 * Turns a text drawing into level data and back. Reading goes line by line: lines with spaces
 * before the first row form the idea, lines of a single word are rows, and later lines with spaces
 * are options applied to the level built so far. What depends on the mode is filled in after the
 * last line, because the mode is only told below the rows. Writing gives each cell its closest
 * letter and adds an option for each property in which cell and letter differ.
 */
#include "kinds/drawnLevel.h"

#include "kinds/alphabet.h"

#include <algorithm>
#include <sstream>
#include <type_traits>

namespace {

/// The idea above the rows and the options below them have at least two words in a line.
bool isRow(const std::string& line) { return line.find(' ') == std::string::npos; }

/// Returns whether there is such a property, and the word is a value for it.
bool setProperty(TileProperties& cell, std::string_view name, const std::string& value) {
    // Stays false if no field has the given name, which makes the caller reject the line.
    bool isSet = false;
    // The lambda is compiled once for each type of field, so the choice between reading a number
    // and copying text is made at compile time.
    TileProperties::fields(cell, [&](std::string_view field, auto& held) {
        if (field != name) return;
        if constexpr (std::is_same_v<std::remove_reference_t<decltype(held)>, int>) {
            std::istringstream number(value);
            // The number must use up the whole word: "5x" yields 5 but stops before the end, and
            // is refused.
            isSet = bool(number >> held) && number.eof();
            held = std::clamp(held, -maxNumber, maxNumber);
            // Elsewhere an ammount of 0 means that none was given, as for the clock, which then
            // shows its usual number. A written 0 therefore needs a value of its own.
            if (held == 0 && name == "ammount") held = noAmmount;
        } else {
            held = value;
            isSet = true;
        }
    });
    return isSet;
}

/// One line below the rows. Returns whether it is understood.
bool readOption(DrawnLevel& drawn, const std::string& line) {
    LevelData& level = drawn.level;
    std::istringstream words(line);
    std::string word;
    words >> word;
    if (word == "mode") return words >> word && read(Value(word), level.properties.mode);
    if (word == "win") return bool(words >> drawn.win);
    if (word == "all") return bool(words >> drawn.all);
    if (word == "timed") return bool(words >> drawn.timed);
    if (word == "digs") {
        CameraObject checkpoint;
        if (!(words >> checkpoint.posY >> checkpoint.type)) return false;
        // Rows count from 1. Options are read only once a row exists, but this compares with the
        // rows read so far, so a checkpoint has to come below the row it names.
        if (checkpoint.posY < 1 || checkpoint.posY > level.height) return false;
        checkpoint.type = std::clamp(checkpoint.type, 0, maxDigs);
        level.camera.push_back(checkpoint);
        return true;
    }
    // Starts the line again, because the first word, here the column, has already been taken from
    // the other stream. "3 2 ammount 5" sets ammount to 5 in column 3 of row 2.
    std::istringstream place(line);
    int x = 0, y = 0;
    std::string property, value;
    if (!(place >> x >> y >> property >> value)) return false;
    // The order matters: the position is checked before at() is called with it.
    return x >= 1 && x <= level.width && y >= 1 && y <= level.height && setProperty(level.at(x, y), property, value);
}

} // namespace

// Gives the level, or nothing and the reason in fault, with the number of the line reached. On
// success fault is left as it was.
std::optional<DrawnLevel> readDrawnLevel(std::string_view text, std::string& fault) {
    DrawnLevel drawn;
    LevelData& level = drawn.level;
    std::istringstream lines{std::string(text)};
    int number = 0;
    const auto fail = [&](const std::string& why) {
        fault = "line " + std::to_string(number) + ": " + why;
        return std::nullopt;
    };
    for (std::string line; std::getline(lines, line);) {
        ++number;
        // Trimming comes before isRow, which would take an indented row for a line of words. On a
        // blank line the first erase removes everything; the second then gets npos + 1 = 0, which
        // is harmless on an empty string.
        line.erase(0, line.find_first_not_of(" \t"));
        line.erase(line.find_last_not_of(" \t\r") + 1);
        if (line.empty()) continue;
        if (isRow(line)) {
            // The first row sets the width that all later ones must have.
            if (level.height == 0) level.width = int(line.size());
            if (int(line.size()) != level.width) return fail("this row is not as wide as the first");
            ++level.height;
            for (const char letter : line) {
                const Letter* row = letterOf(letter);
                if (!row) return fail(std::string("the letter ") + letter + " has no row in kinds/alphabet.cpp");
                level.level.push_back(row->properties());
            }
        } else if (level.height == 0) {
            drawn.idea += (drawn.idea.empty() ? "" : "\n") + line;
        } else if (!readOption(drawn, line)) {
            return fail("\"" + line + "\" says nothing about a level");
        }
    }
    if (level.height == 0) return fail("no rows are drawn");
    // Checkpoints may be written in any order; those of the same row keep the order they were
    // written in.
    std::ranges::stable_sort(level.camera, {}, &CameraObject::posY);
    level.properties.collapse = level.properties.mode == Mode::collapse;
    if (level.properties.mode == Mode::artifact || level.properties.mode == Mode::scroll) {
        // The drawing shows only E for the exit, so the artifact or scroll it holds comes from the
        // mode.
        for (TileProperties& cell : level.level) {
            if (cell.name == "exitTile") cell.item = nameOf(level.properties.mode);
        }
    }
    return drawn;
}

std::string writeDrawnLevel(const DrawnLevel& drawn) {
    const LevelData& level = drawn.level;
    // Two streams, because options turn up while the rows are still being drawn but belong below
    // them.
    std::ostringstream rows, options;
    if (!drawn.idea.empty()) rows << drawn.idea << "\n\n";
    if (level.properties.mode != Mode::normal) options << "mode " << nameOf(level.properties.mode) << '\n';
    for (const CameraObject& checkpoint : level.camera) {
        options << "digs " << checkpoint.posY << ' ' << checkpoint.type << '\n';
    }
    for (int y = 1; y <= level.height; ++y) {
        for (int x = 1; x <= level.width; ++x) {
            const TileProperties& cell = level.at(x, y);
            const Letter* letter = letterOf(cell);
            rows << (letter ? letter->letter : '?');
            // Without a fitting letter the cell is compared with a default one, so the options
            // tell all that differs from that.
            TileProperties told = letter ? letter->properties() : TileProperties{};
            if (cell.name == "exitTile") told.item = cell.item; // the mode tells it
            TileProperties::fields(cell, [&](std::string_view name, const auto& value) {
                TileProperties::fields(told, [&](std::string_view other, const auto& known) {
                    // Values of different types could not be compared, so such pairs are dropped
                    // at compile time. Of the rest, only a field with the same name and another
                    // value is written: a coin with ammount 3 in column 4 of row 2 is drawn as '1'
                    // and gets the line "4 2 ammount 3".
                    if constexpr (std::is_same_v<decltype(value), decltype(known)>) {
                        if (name == other && value != known) {
                            options << x << ' ' << y << ' ' << name << ' ' << value << '\n';
                        }
                    }
                });
            });
        }
        rows << '\n';
    }
    if (!drawn.win.empty()) options << "win " << drawn.win << '\n';
    if (!drawn.all.empty()) options << "all " << drawn.all << '\n';
    if (drawn.timed) options << "timed " << drawn.timed << '\n';
    // The blank line between rows and options is for the eye; reading skips it.
    return rows.str() + (options.str().empty() ? "" : "\n" + options.str());
}
