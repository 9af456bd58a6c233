/*
 * Turns a pattern into real paths: the commas give the number of recordings, and the chosen item
 * is joined to the text before and after the braces.
 */
#include "sound/cue.h"

#include <algorithm>

int Cue::variants() const { return 1 + int(std::count(files.begin(), files.end(), ',')); }

std::string Cue::path(int variant) const {
    std::string path;
    writePath(variant, path);
    return path;
}

void Cue::writePath(int variant, std::string& path) const {
    const auto open = files.find('{');
    path = files.substr(0, open);
    if (open == files.npos) return;
    const auto close = files.find('}', open);
    auto from = open + 1;
    // Each round steps past one comma. Beyond the last item the position stops at the closing
    // brace, so variant 4 of {1,2,3} adds an empty item; a variant below 1 gives the first.
    for (int i = 1; i < variant; ++i) from = std::min(files.find(',', from), close - 1) + 1;
    const auto to = std::min(files.find(',', from), close);
    path.append(files.substr(from, to - from)).append(files.substr(close + 1));
}
