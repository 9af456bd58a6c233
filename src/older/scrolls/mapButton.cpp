/*
 * Draws a level's badge in one of three states and animates the changes between them.
 * `setupButton` takes the state from the stored progress, and `showState` then puts every part in
 * its place for that state. A tap on an open level blocks the whole map through the host's
 * `isUpdating`, plays a squash, stores the level as the current one and hands over to the host.
 * The unlocking and the awards run on the button's own timers.
 */
#include "scrolls/mapButton.h"

#include "art/stageSelect_data.h"
#include "map/mapMoves.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "victory/showKit.h"

namespace older {

namespace {

constexpr Colour grey = rgb(180, 180, 180), green = rgb(36, 223, 33);

struct Placing {
    double x, y, scale;
    void put(DisplayObject& object) const {
        object.x = x;
        object.y = y;
        object.xScale = object.yScale = scale;
    }
};

/// A cleared level looks as an unlocked one does.
struct Layout {
    // Offsets from the middle of the button, with one scale for both directions.
    Placing locked, unlocked;
    const Placing& in(LevelState state) const { return state == LevelState::locked ? locked : unlocked; }
};

// From left to right. On a locked level the stars are 30 lower and a thousandth of their size, so
// they can't be seen although they count as visible. `unlockButton` makes them leap out from
// there.
constexpr Layout starLayouts[] = {
    {{-47, 95, 0.001}, {-47, 65, 1}},
    {{0, 105, 0.001}, {0, 75, 1}},
    {{47, 95, 0.001}, {47, 65, 1}},
};

// Both types have scale 1 when open, on which `resetSize` relies. An open x stands 45 higher than
// a locked one.
const Layout& layoutOf(ButtonType type) {
    static constexpr Layout button{{0, 0, 1.2}, {0, 0, 1}}, x{{15, 10, 0.65}, {15, -35, 1}};
    return type == ButtonType::button ? button : x;
}

// Ties a level type to its picture and to the place of that picture beside the open graphic.
struct IconRow {
    LevelType type;
    std::string_view sequence;
    Placing placing; ///< from the graphic
    double lift;     ///< by so many of its own heights
    double rotation = 0;
};
constexpr IconRow iconRows[] = {
    {LevelType::coin, "coin", {-15, 0, 1}, 1, 90},         {LevelType::time, "clock", {0, 0, 0.9}, 0.5},
    {LevelType::artifact, "artifact", {-15, -15, 1}, 0.5}, {LevelType::collapse, "collapse", {0, 0, 0.7}, 0},
    {LevelType::shovel, "limitedMoves", {0, -15, 1}, 0.5}, {LevelType::movie, "movie", {0, -8, 0.9}, 0},
};

/// Null for a type without an icon.
const IconRow* iconOf(LevelType type) {
    // Types such as `normal` and `scroll` have no row.
    const auto row = std::ranges::find(iconRows, type, &IconRow::type);
    return row == std::end(iconRows) ? nullptr : row;
}

Ref<BorrowedSprite> addHidden(Game& game, Group& parent, std::string_view sequence, Point place = {}) {
    const Ref<BorrowedSprite> sprite = putInto(parent, stageSelect_data::newSprite(game, sequence), place);
    sprite->isVisible = false;
    return sprite;
}

} // namespace

MapButton::MapButton(Game& game, MapButtonHost& map, const MapButtonOptions& options)
    : name(options.name),
      graphic(putInto(*view, stageSelect_data::newSprite(game, "buttonLocked"))),
      levelTypeIcon(addHidden(game, *view, "coin")),
      crown(addHidden(game, *view, "crown", {5, -15})),
      game(game),
      map(map),
      buttonType(options.buttonType),
      levelType(options.levelType),
      number(game, *view, name, {0, 10}, {.size = 70, .room = 100, .color = grey, .shadowOffset = {3, 3}}),
      touch(newTouchArea({120, 120})),
      timers(game.tnt) {
    for (Ref<BorrowedSprite>& star : stars) star = addHidden(game, *view, "starEmpty");
    putInto(*view, touch, {-5, 25});
}

// Takes the area from the player's current position, so it is right only while the player stays in
// the area of this button.
CurrentPosition MapButton::place() const {
    CurrentPosition position = game.profileManager->getCurrentPosition();
    position.level = name;
    return position;
}

// For example, "button" and "Unlock" give "buttonUnlock".
std::string MapButton::sequenceOf(std::string_view ending) const {
    return std::string(nameOf(buttonType)).append(ending);
}

void MapButton::setupButton() {
    const LevelProgress progress = game.profileManager->getProgress(place());
    // Passed outweighs unlocked: a level that is stored as passed shows as cleared whatever its
    // other flag says.
    state = progress.passed ? LevelState::cleared : progress.unlocked ? LevelState::unlocked : LevelState::locked;
    // With two stars stored, the first two are full and the third is empty.
    for (int i = 0; i < int(stars.size()); ++i) stars[i]->setSequence(i < progress.stars ? "starFull" : "starEmpty");
    // Set before `showState`, which hides the icon if the crown is visible.
    crown->isVisible = progress.isPerfect;
    placeIcon();
    showState();

    touch->onTouch = [this](const Touch& event) {
        onPress(event);
        return true;
    };
    // The same condition as in `onPress`, so a script can't press what a finger couldn't.
    scriptName.emplace(game, name, touch, [this] { return !map.isUpdating && state != LevelState::locked; });
}

// Leaves out `showState`, so the stars and the icon stay hidden, and sets no touch handler.
void MapButton::setupGate() {
    state = LevelState::locked;
    graphic->play("crown");
    layoutOf(buttonType).locked.put(*graphic);
}

/// The icon shows only while the level is open, so it stands by the open graphic.
void MapButton::placeIcon() {
    const IconRow* row = iconOf(levelType);
    if (!row) return;
    const Placing& beside = layoutOf(buttonType).unlocked;
    // The sequence and the scale come first, because the drawn height that is used below depends
    // on both.
    levelTypeIcon->play(row->sequence);
    row->placing.put(*levelTypeIcon);
    levelTypeIcon->x += beside.x;
    // For an artifact on an x whose icon is drawn 60 high, y becomes -15 - 35 - 0.5 * 60 = -80.
    levelTypeIcon->y += beside.y - row->lift * levelTypeIcon->drawnHeight();
    levelTypeIcon->rotation = row->rotation;
}

/// The crown takes the icon's place.
void MapButton::showIcon() {
    levelTypeIcon->isVisible = iconOf(levelType) && state != LevelState::locked && !crown->isVisible;
}

// Sets absolute places and scales, so it can be called again in any state without adding up.
void MapButton::showState() {
    graphic->play(sequenceOf(nameOf(state)));
    layoutOf(buttonType).in(state).put(*graphic);
    for (std::size_t i = 0; i < stars.size(); ++i) {
        stars[i]->isVisible = true;
        starLayouts[i].in(state).put(*stars[i]);
    }
    number.setColor(state == LevelState::locked ? grey : green);
    showIcon();
}

void MapButton::setOpen(LevelState newState) {
    state = newState;
    showState();
}

void MapButton::resetSize() {
    // A locked graphic has a scale of 1.2 or 0.65, which this would overwrite.
    if (state != LevelState::locked) graphic->xScale = graphic->yScale = 1;
}

// The beginning of a touch makes the badge grow, and the end starts the level. The touch is
// ignored on a locked level and while the map is busy.
void MapButton::onPress(const Touch& event) {
    constexpr double steadyWay = 10; // units that a finger may move before the press looks like a drag
    if (map.isUpdating || state == LevelState::locked) return;
    if (event.phase == Phase::began) graphic->xScale = graphic->yScale = 1.1;
    else if (event.phase != Phase::moved) startLevel();
    else if (std::abs(event.y - event.startY) > steadyWay) resetSize();
}

void MapButton::startLevel() {
    // Set before anything else, so that no second tap on any button gets through during the
    // squash.
    map.isUpdating = true;
    map.resetButtonSizes();
    game.audioManager->playSound({.cue = stageSelectAudioData::levelSelect});
    // Each pose has a time, an offset from the resting y, the two scales and an easing.
    constexpr Pose squash[] = {{42, 15, 1.2, 0.8, outQuad}, {150, 0, 0.95, 1.1, inOutQuad}, {250, 0, 1, 1, inQuad}};
    playPoses(timers, graphic, {.y = layoutOf(buttonType).unlocked.y, .scale = 1, .delay = 0}, squash);
    // Fires after 42 + 150 + 250 = 442 ms, when the last pose ends. The level is changed first, so
    // the player's position is up to date when the map is told to enter it.
    timers.newTimer(squash[0].time + squash[1].time + squash[2].time, [this] {
        game.profileManager->changeLevel(name);
        map.enterLevel(name);
    });
}

// Animates from the locked look to the open one. The state changes at once, so the button answers
// touches before the animation ends. Nothing is stored.
void MapButton::unlockButton() {
    state = LevelState::unlocked;
    const auto [x, y, scale] = layoutOf(buttonType).unlocked;
    graphic->play(sequenceOf("Unlock"));
    timers.newTransition(graphic,
                         {.time = 400, .x = x, .y = y, .xScale = scale, .yScale = scale, .transition = outBack});
    showIcon();
    timers.newTimer(240, [this] { game.audioManager->playSound({.cue = stageSelectAudioData::levelUnlocked}); });
    timers.newTimer(600, [this] { number.setColor(green); });

    for (std::size_t i = 0; i < stars.size(); ++i) {
        // The offset is measured from the resting place, but the leap from where the star is now.
        // An outer star that starts at 95 and rests at 65 gets 95 - 60 - 65 = -30, so it peaks at
        // y = 35, which is 60 above its start.
        const double restY = starLayouts[i].unlocked.y, peak = stars[i]->y - 60 - restY;
        // Up, down to rest, flattened by the landing, and back in shape: 630 ms in all.
        const Pose leap[] = {{210, peak, 0.9, 1.2, outExpo},
                             {168, 0, 1, 1, inExpo},
                             {84, 0, 1.2, 0.8, outExpo},
                             {168, 0, 1, 1, inOutExpo}};
        stars[i]->isVisible = true;
        // The stars start at 200, 280 and 360 ms, so the last one comes to rest at 990 ms.
        playPoses(timers, stars[i], {.y = restY, .scale = 1, .delay = 200 + 80.0 * i}, leap);
    }
}

void MapButton::clearButton() {
    graphic->play(sequenceOf("Clear"));
    game.audioManager->playSound({.cue = stageSelectAudioData::levelClear});
    state = LevelState::cleared;
    // The whole record is read, changed and written back, so that the stored stars and the crown
    // survive.
    LevelProgress progress = game.profileManager->getProgress(place());
    progress.unlocked = true;
    game.profileManager->setProgress(place(), progress);
}

// A count above three fills three stars, and zero or less fills none.
void MapButton::awardStars(int count) {
    double delay = 0;
    for (int i = 0; i < std::min(count, int(stars.size())); ++i) {
        BorrowedSprite& star = *stars[i];
        star.isVisible = true;
        if (star.sequence() != "starEmpty") continue;
        // Grows only for a star that is still empty, so full ones leave no gap. If the first of
        // three is full, the second fills at 250 ms and the third at 500 ms.
        delay += 250;
        timers.newTimer(delay, [this, &star] {
            if (star.sequence() != "starEmpty") return; // An earlier award has filled it meanwhile.
            star.play("starFill");
            game.bus.send(AddMapStats{.type = "stars", .area = place().area});
        });
    }
    numStars = count;
}

void MapButton::awardCrown() {
    // The crown becomes visible only 50 ms after the award, so a second award within that time is
    // caught by the pending timer.
    if (crown->isVisible || crownArrival.isPending()) return;
    // The alpha goes back to 1 once the icon is hidden, so that visibility alone decides later
    // whether it is seen.
    const auto hideIcon = [this] {
        levelTypeIcon->isVisible = false;
        levelTypeIcon->alpha = 1;
    };
    timers.newTransition(levelTypeIcon, {.time = 300, .alpha = 0, .transition = outBack, .onComplete = hideIcon});
    // The crown appears while the icon, which takes 300 ms, is still fading.
    crownArrival = timers.newTimer(50, [this] {
        crown->isVisible = true;
        crown->play("crownEarn");
        game.bus.send(AddCrownCount{.area = place().area});
    });
}

} // namespace older
