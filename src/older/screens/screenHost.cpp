/*
 * Puts a host in front of its area's backdrop and passes each script line to the derived host,
 * answering only the lines that it accepts.
 */
#include "screens/screenHost.h"

#include "base/centre.h"
#include "map/mapPaper.h"

#include <charconv>

namespace older {

ScreenHost::ScreenHost(Game& game, int area)
    : game(game), visible(game.screen.visible), centre(centreOf(visible)), listeners(game.bus) {
    view->insert(newMapBackdrop(game, area));
    listeners.listen<ScriptLine>([this](const ScriptLine& line) {
        if (follow(line)) line.answer({});
    });
}

void ScreenHost::announce(std::string_view name, const Value& details) const {
    if (game.bus.log) game.bus.log(name, details);
}

// The number must use up the whole word: "12" gives 12, while "12a", an empty word, a missing
// place or a value too big for an int gives nothing.
std::optional<int> ScreenHost::numberIn(const ScriptLine& line, std::size_t place) {
    if (place >= line.words.size()) return {};
    const std::string& word = line.words[place];
    int number = 0;
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size()) return {};
    return number;
}

} // namespace older
