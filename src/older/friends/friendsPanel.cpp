/*
 * Shows a scrolling list of friends, to be ticked by name or ranked by score. The constructor
 * orders the entries, asks for the pictures and puts the bars around a table that is still empty;
 * a timer adds the rows later. Row i belongs to entry i, and the entries hold what is selected.
 * Each change of the selection ends in redrawRows(), which brings colours, ticks and pictures up
 * to date.
 */
#include "friends/friendsPanel.h"

#include "art/shapes.h"
#include "art/stageSelect_data.h"
#include "base/centre.h"
#include "services/dormant/rewards.h"
#include "victory/showKit.h"

namespace older {

namespace {

constexpr Colour rowColour{0.9, 0.9, 0.9}, selectedColour{0.7, 0.7, 1}, ownColour{0.9, 0.9, 0.8};
constexpr Size pictureSize{50, 50};
constexpr double inset = 40; // of a picture's middle from the left, and of a checkbox's from the right

// The 150 above has room for the title bar of 60, and the 250 below for two more bars of 60 each.
Box listOn(const Box& screen) { return {screen.left + 50, screen.top + 150, screen.right - 50, screen.bottom - 250}; }

std::vector<FriendsPanel::Entry> orderedFor(FriendsMode mode) {
    std::vector<FriendsPanel::Entry> entries;
    for (const Friend& person : testFriends) {
        if (mode == FriendsMode::score || !person.me) entries.push_back({person});
    }
    // Highest score first. A stable sort leaves equal scores, or equal names below, in the order
    // of testFriends.
    if (mode == FriendsMode::score) std::ranges::stable_sort(entries, std::greater(), &Friend::score);
    else std::ranges::stable_sort(entries, {}, &Friend::name);
    return entries;
}

ShapeButtonOptions greenButton(const char* name, const char* label, double labelSize, double width) {
    return {.name = name,
            .label = label,
            .labelSize = labelSize,
            .size = {width, FriendsPanel::rowHeight},
            .fill = {0.5, 0.85, 0.5},
            .pressedFill = {0.7, 0.5, 0.5},
            .cornerRadius = 8};
}

} // namespace

FriendsPanel::FriendsPanel(Game& game, const FriendsOptions& options)
    : state(options.state),
      orderedList(orderedFor(state)),
      game(game),
      list(options.list.value_or(listOn(game.screen.visible))),
      pictures(game, options.pictures),
      tableView(game, {list.width(), list.height()}, rowHeight),
      timers(game.tnt) {
    for (const Friend& person : testFriends) pictures.fetch(std::string(person.id));
    putInto<Group>(*view, tableView.view, centreOf(list));
    addTitleBar();
    addInviteBar();
    if (state == FriendsMode::request) addActionBar();
    // A picture that arrives after the rows shows at the next redraw, which a tick brings.
    timers.newTimer(2000, [this] { addRows(); });
}

Ref<Group> FriendsPanel::addBar(double y, const Colour& fill) {
    // The origin of a bar is its middle, so what is put into it is placed from there.
    const Ref<Group> bar = addGroupTo(*view, {centreOf(list).x, y});
    bar->insert(newRectangle({list.width(), rowHeight}, fill));
    return bar;
}

void FriendsPanel::addTitleBar() {
    const Ref<Group> bar = addBar(list.top - rowHeight / 2, {0.6, 0.6, 0.6});
    bar->insert(newPlainText(game, state == FriendsMode::score ? "Friend Ranking" : "Select Friends", 24));
    if (state == FriendsMode::score) return;
    masterSelector.emplace(game, "selectAll", [this](bool isOn) { selectAll(isOn); });
    putInto<Group>(*bar, masterSelector->view, {list.width() / 2 - inset, 0});
}

void FriendsPanel::addInviteBar() {
    constexpr double buttonWidth = 200, lineY = 12;
    const Ref<Group> bar = addBar(list.bottom + rowHeight / 2, {0.65, 0.85, 0.65});
    // The player isn't counted as a friend. Both modes therefore get the same count, 17 of the 18
    // test entries, and a tier of 20 would ask for 3 more.
    const int count = int(std::ranges::count(orderedList, false, &Friend::me));
    if (const std::optional<FriendReward> reward = getNextFriendRewards(count)) {
        const std::string missing = "Invite " + std::to_string(reward->tier - count) + " more Friends and";
        // The words are centred on what the button leaves free: in a list 600 wide the button
        // covers 100 to 300, and -100 is the middle of the rest.
        putInto(*bar, newPlainText(game, missing, 20), {-buttonWidth / 2, -lineY});
        putInto(*bar, newPlainText(game, std::string(reward->text), 20), {-buttonWidth / 2, lineY});
    }
    inviteButton.emplace(game, greenButton("invite", "Invite", 24, buttonWidth));
    putInto<Group>(*bar, inviteButton->view, {(list.width() - buttonWidth) / 2, 0});
}

void FriendsPanel::addActionBar() {
    sendRequestButton.emplace(game, greenButton("sendRequest", "SEND REQUEST", 30, list.width()));
    // The middle lies one and a half rows below the list, because the invite bar fills the first
    // row.
    putInto<Group>(*view, sendRequestButton->view, {centreOf(list).x, list.bottom + 1.5 * rowHeight});
}

void FriendsPanel::addRows() {
    for (std::size_t i = 0; i < orderedList.size(); ++i) addRow(i);
    // Rows are made without their state. This also shows what "selectAll" ticked before they came.
    redrawRows();
    // Only the ranking holds the player. With the test scores that is index 8, shown as rank 9.
    const auto own = std::ranges::find(orderedList, true, &Friend::me);
    if (own != orderedList.end()) tableView.scrollToRow(int(own - orderedList.begin()), 300);
}

void FriendsPanel::addRow(std::size_t index) {
    constexpr double y = rowHeight / 2;
    // The checkbox keeps this reference, so orderedList must not be sorted or resized once rows
    // exist.
    Entry& entry = orderedList[index];
    // A checkbox's handler holds the checkbox's own address. A deque leaves its elements in place
    // as it grows, where a vector would move them.
    Row& row = rows.emplace_back(tableView.insertRow());
    Group& cell = *row.cell.view;
    // In the ranking the picture moves from 40 to 80, to make room for the rank at the left.
    const Point picturePlace{state == FriendsMode::score ? 2 * inset : inset, y}, end{list.width() - inset, y};
    row.defaultPortrait = putInto(cell, stageSelect_data::newSprite(game, "facebookPortrait"), picturePlace);
    putInto(cell, newPlainText(game, std::string(entry.name), 20), {list.width() / 2, y});

    if (state == FriendsMode::score) {
        putInto(cell, newPlainText(game, std::to_string(index + 1), 16), {15, y})->anchorX = 0;
        putInto(cell, newRectangle({50, 50}, {0.5, 0.8, 0.6}, 8), end);
        putInto(cell, newPlainText(game, std::to_string(entry.score), 16), end);
    } else {
        row.checkbox.emplace(game, std::string(entry.id), [this, &entry](bool isOn) { select(entry, isOn); });
        putInto<Group>(cell, row.checkbox->view, end);
    }
}

void FriendsPanel::redrawRows() {
    for (std::size_t i = 0; i < rows.size(); ++i) {
        const Entry& entry = orderedList[i];
        auto& [cell, defaultPortrait, checkbox] = rows[i];
        // The player's own colour goes before that of a selected row.
        cell.back->fill = entry.me ? ownColour : entry.isSelected ? selectedColour : rowColour;
        // This doesn't call the checkbox's handler, so a redraw can't lead back into select().
        if (checkbox) checkbox->setState(entry.isSelected);
        // The friend's picture is already in place. Without this check each redraw would put
        // another one over it.
        if (defaultPortrait->isRemoved()) continue;
        if (const Ref<Image> picture = pictures.newImage(std::string(entry.id), pictureSize)) {
            putInto(*cell.view, picture, {defaultPortrait->x, defaultPortrait->y});
            defaultPortrait->removeSelf();
        }
    }
}

void FriendsPanel::select(Entry& entry, bool isOn) {
    entry.isSelected = isOn;
    if (isOn) selectedFriends.push_back(entry.id);
    else std::erase(selectedFriends, entry.id);
    redrawRows();
}

void FriendsPanel::selectAll(bool isOn) {
    // Ids that were ticked one by one would otherwise stand in the list twice. After this they
    // follow the order of the rows.
    selectedFriends.clear();
    for (Entry& entry : orderedList) {
        entry.isSelected = isOn;
        if (isOn) selectedFriends.push_back(entry.id);
    }
    redrawRows();
}

} // namespace older
