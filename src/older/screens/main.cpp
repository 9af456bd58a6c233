/*
 * Shows the screen that the first word names, driven by a script from the remaining words. With no
 * such screen, or no status from the script, it prints the usage and returns 2.
 */
#include "screens/screens.h"

#include <iostream>

int main(int count, char** words) {
    const std::vector<std::string> options(words + 1, words + count);
    return exitStatusOf([&] {
        const BeforeStart start = options.empty() ? nullptr : older::startOn(options[0], programFolder() + "caches");
        if (const auto status = start ? playScript(std::span(options).subspan(1), start) : std::nullopt) return *status;
        std::cerr << "kovalt_older stageSelect|map|scroll|friends|social --script FILE [--window]\n";
        return 2;
    });
}
