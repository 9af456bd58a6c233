// The order of the rooms.
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <regex>

namespace fs = std::filesystem;

/// A room that needs one behind it is better moved, or hears of it by an event.
TEST(MenuRooms, IncludeOnlyThoseBeforeThem) {
    const std::vector<std::string> rooms{"ads", "wipe", "hud", "store", "museum", "panels", "outfits", "map"};
    // A name missing from the list gives 8, its size, which both checks below read as no room.
    const auto placeOf = [&](const std::string& room) { return std::ranges::find(rooms, room) - rooms.begin(); };
    const std::regex include(R"re(#include "(\w+)/.*)re");
    for (const auto& entry : fs::recursive_directory_iterator(PROJECT "/src/menus")) {
        if (!entry.is_regular_file()) continue;
        const fs::path path = entry.path().lexically_relative(PROJECT "/src/menus");
        // The first part of the relative path is the room; a file lying directly in menus gives
        // its own name and fails the next check.
        const auto own = placeOf(*path.begin());
        EXPECT_LT(own, std::ssize(rooms)) << path << " stands in a room without a place in the order";
        std::ifstream file(entry.path());
        std::smatch found;
        for (std::string line; std::getline(file, line);) {
            if (!std::regex_match(line, found, include)) continue;
            const auto other = placeOf(found[1]);
            // A file in store, place 3, may include hud, place 2, but not panels, place 5; folders
            // outside the list, such as common, pass.
            EXPECT_TRUE(other <= own || other == std::ssize(rooms)) << path << ": " << line;
        }
    }
}
