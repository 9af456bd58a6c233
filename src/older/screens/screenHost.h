// What the hosts of the older screens have in common.
#pragma once

#include "core/game.h"
#include "core/scriptLine.h"
#include "friends/friendPictures.h"

namespace older {

/// A page in front of an area's backdrop, which follows the lines of a script.
class ScreenHost : public Page {
protected:
    ScreenHost(Game& game, int area);

    /// Returns whether it has understood the line.
    virtual bool follow(const ScriptLine&) { return false; }
    /// Tells the script that something was asked of the host, which only a real scene could do.
    void announce(std::string_view name, const Value& details = {}) const;
    /// The word of a line at this place, as a whole number.
    static std::optional<int> numberIn(const ScriptLine& line, std::size_t place);

    Game& game;
    const Box visible;
    const Point centre;

private:
    Listeners listeners;
};

std::unique_ptr<Page> newStageSelectScreen(Game& game);
std::unique_ptr<Page> newMapScreen(Game& game);
std::unique_ptr<Page> newScrollScreen(Game& game);
std::unique_ptr<Page> newFriendsScreen(Game& game, const PictureSource& pictures);
std::unique_ptr<Page> newSocialScreen(Game& game, const PictureSource& pictures);

} // namespace older
