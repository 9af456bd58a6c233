#include "display/frameTable.h"

#include <array>
#include <charconv>

namespace {

/// Removes the text up to the mark from the front, and returns it.
std::string_view cut(std::string_view& text, char mark) {
    const std::size_t end = std::min(text.find(mark), text.size());
    const std::string_view part = text.substr(0, end);
    text.remove_prefix(std::min(end + 1, text.size()));
    return part;
}

/// Returns how many whole numbers the line holds, at most eight, or -1 if it holds anything else.
int readNumbers(std::string_view line, std::array<int, 8>& numbers) {
    int count = 0;
    while (!line.empty()) {
        const std::string_view word = cut(line, ' ');
        if (count == int(numbers.size())) return -1;
        const auto [end, error] =
            std::from_chars(word.data(), word.data() + word.size(), numbers[std::size_t(count++)]);
        if (error != std::errc() || end != word.data() + word.size()) return -1;
    }
    return count;
}

} // namespace

std::optional<FrameTable> readFrameTable(std::string_view text) {
    FrameTable table;
    std::array<int, 8> n{};
    if (readNumbers(cut(text, '\n'), n) != 2) return {};
    table.contentSize = {double(n[0]), double(n[1])};
    while (!text.empty()) {
        std::string_view line = cut(text, '\n');
        const std::string_view name = cut(line, ' ');
        n = {};
        const int count = readNumbers(line, n);
        if (count != 0 && count != 4 && count != 8) return {};
        if (count) table.frames.push_back({n[0], n[1], n[2], n[3], n[4], n[5], n[6], n[7]});
        table.frameIndex.emplace(name, int(table.frames.size()));
    }
    return table;
}
