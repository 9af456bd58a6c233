// A list of friends, over a bar that tells how many more earn the next reward. Inviting and sending do nothing.
#pragma once

#include "friends/friendPictures.h"
#include "friends/testFriends.h"
#include "friends/widgets.h"

#include <deque>

class Game;

namespace older {

enum class FriendsMode {
    request, ///< by name, each with a checkbox
    score    ///< a ranking, the player included
};

struct FriendsOptions {
    PictureSource pictures;
    FriendsMode state = FriendsMode::request;
    /// In the units of the panel's view. The title stands above it and the bars below. Otherwise it suits the screen.
    std::optional<Box> list{};
};

class FriendsPanel {
public:
    static constexpr double rowHeight = 60; ///< also of each bar

    /// The rows come two seconds later, so that the pictures have time to arrive.
    FriendsPanel(Game& game, const FriendsOptions& options);

    struct Entry : Friend {
        bool isSelected = false;
    };
    const FriendsMode state;
    std::vector<Entry> orderedList;
    std::vector<std::string_view> selectedFriends; ///< ids, in the order in which they were ticked
    const View view;

private:
    struct Row {
        explicit Row(TableView::Row cell) : cell(std::move(cell)) {}
        TableView::Row cell;
        Ref<DisplayObject> defaultPortrait{}; ///< removed when the friend's own picture is there
        std::optional<Checkbox> checkbox{};
    };

    Ref<Group> addBar(double y, const Colour& fill);
    void addTitleBar();
    void addInviteBar();
    void addActionBar();
    void addRows();
    void addRow(std::size_t index);
    void redrawRows();
    void select(Entry& entry, bool isOn);
    void selectAll(bool isOn);

    Game& game;
    const Box list;
    FriendPictures pictures;
    TableView tableView;
    std::deque<Row> rows;
    std::optional<Checkbox> masterSelector;
    std::optional<ShapeButton> inviteButton, sendRequestButton;
    Timers timers;
};

} // namespace older
