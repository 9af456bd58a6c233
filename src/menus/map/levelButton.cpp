/*
 * Shows a level on the map as a badge with its name, perhaps an icon, stars and a crown, and plays
 * its changes. The constructor picks the resting look from state and progress. A locked button has
 * no stars until `unlock` makes them, so `clear` and `showRecord`, which work on the stars, belong
 * after it. Animations are queued in advance as delayed transitions and timers: `clear` adds up a
 * running delay and hands it to the stars and then to the crown. Once `crown` is set, later calls
 * pulse it or leave it as it is and do not make another.
 */
#include "map/levelButton.h"

#include "map/mapMoves.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"
#include "sprites/mapSheets.h"

namespace {

struct IconRow {
    LevelType type;
    std::string_view sequence;
    Point offset;
};
// Types without a row get no icon, and their name stands on the badge itself.
constexpr IconRow iconRows[] = {
    {LevelType::artifact, "artifactLevel_idle", {10, 0}}, {LevelType::coin, "coinLevel", {-3, 8}},
    {LevelType::collapse, "collapseLevel", {0, 18}},      {LevelType::time, "timeLevel", {0, 0}},
    {LevelType::scroll, "scrollLevel", {0, 0}},           {LevelType::shovel, "shovelLevel", {0, 0}},
};

struct StarPlace {
    double x, y, rotation, scale;
    double spread; ///< -1 or 1 for the side to which the star makes room for a crown
};
constexpr StarPlace starPlaces[] = {{-30, 40, 10, 0.8, -1}, {0, 48, 0, 1, 0}, {30, 40, -10, 0.8, 1}};
constexpr double spreadWay = 6, spreadTurn = -4; // units, degrees
constexpr double crownY = 46;
constexpr double nameOnBadge = -13, nameOverIcon = -70;
constexpr double widestOnBadge = 58; // a longer name shrinks, so that the colour of the badge stays in sight

// Of a badge with its stars, from the middle of the cell.
constexpr double puckSide = 53, puckBottom = 72, crossSide = 78, crossBottom = 98;

// These types use the animations that start with "x"; the rest use those that start with "puck".
bool isMarkedByCross(LevelType type) {
    return type == LevelType::artifact || type == LevelType::scroll || type == LevelType::coin;
}

} // namespace

LevelButton::LevelButton(Game& game, const LevelEntry& level)
    : game(game),
      sheet(game.spriteLoader->get(sprites::levelSelectMap)),
      buttonType(isMarkedByCross(level.levelType) ? "x" : "puck"),
      timers(game.timeline),
      name(game, level.name, {.fontSize = 55}),
      nameY(nameOnBadge) {
    // The badge of a cleared level belongs to the crown.
    const bool hasCrown = level.state == LevelState::cleared && level.currentProgress.isPerfect;
    // A cleared level that is not perfect is capped to the unlocked look. This rests on the order
    // of the values in `LevelState`.
    const LevelState look = hasCrown ? LevelState::cleared : std::min(level.state, LevelState::unlocked);
    const std::string idle = buttonType + std::string(nameOf(look)) + "Idle";
    badge = std::make_shared<SpineHelper>(game, SpineParams{.spineJson = "data/spine/map/button/skeleton.json",
                                                            .spriteData = sprites::levelSelectMap,
                                                            .animationName = idle,
                                                            .animLoop = false});
    const bool isCross = buttonType == "x";
    badge->x = isCross ? 0 : 4;
    badge->y = isCross ? 32 : 42;
    view->insert(badge);

    addIcon(level.levelType);
    name.view->y = nameY;
    // A name 100 wide is scaled to 0.58, and one of 58 or less keeps its size. Over an icon there
    // is no badge to keep in sight, so the name is left alone.
    if (!icon) name.view->xScale = name.view->yScale = std::min(1.0, widestOnBadge / name.textObject->width());
    view->insert(name.view);
    if (level.state == LevelState::locked) setLocked();
    else addStars(level.currentProgress.stars);
    if (hasCrown) setCrowned();

    // The touch area reaches up to the top of the content, but at least 53 above the middle. With
    // a top of -90, a puck gets a height of 72 + 90 = 162 about a centre of -9.
    const double upper = std::min(top(), -puckSide), lower = isCross ? crossBottom : puckBottom;
    touchCatch->rectWidth = 2 * (isCross ? crossSide : puckSide);
    touchCatch->rectHeight = lower - upper;
    touchCatch->y = (upper + lower) / 2;
    touchCatch->isVisible = false;
    // An invisible object has to ask for touches expressly.
    touchCatch->hitTestable = true;
    view->insert(touchCatch);
}

void LevelButton::addIcon(LevelType type) {
    const auto row = std::ranges::find(iconRows, type, &IconRow::type);
    if (row == std::end(iconRows)) return;
    icon = sheet.newSprite(row->sequence);
    icon->x = row->offset.x;
    // `iconY` stays the resting height while the icon itself moves: `setLocked` lowers the icon
    // from it and `unlock` brings it back.
    icon->y = iconY = row->offset.y - 20;
    icon->play();
    view->insert(icon);
    nameY = nameOverIcon;
    if (type != LevelType::scroll) return;

    // The way out takes 500 ms, then follow a pause of 10 and 500 for the way back. That fills the
    // period of 1010, so that a new swing begins where the last one ended.
    timers.newTimer(1010, forever, [this, x = icon->x] {
        timers.newTransition(icon, {.time = 500, .x = x - 5, .y = iconY - 9, .rotation = -10, .transition = inOutQuad});
        timers.newTransition(icon,
                             {.time = 500, .delay = 510, .x = x, .y = iconY, .rotation = 8, .transition = inOutQuad});
    });
}

// A count of 2 fills the left and the middle star, since the index runs from left to right while
// the loop follows the depth.
void LevelButton::addStars(int count) {
    for (const int i : {0, 2, 1}) { // the middle one lies in front
        const StarPlace& place = starPlaces[i];
        const Ref<Sprite>& star = stars[i] = sheet.newSprite(i < count ? "star_full" : "star_empty");
        star->x = place.x;
        star->y = place.y;
        star->rotation = place.rotation;
        star->xScale = star->yScale = place.scale / sheet.scale;
        view->insert(star);
    }
}

// The crowned look without animation. The left star goes from -30 to -36 and from 10 to 14
// degrees, the right one mirrors it. The shifts are added to the present place, so a second call
// would push the stars further out. The stars must exist already.
void LevelButton::setCrowned() {
    for (const int i : {0, 2}) {
        stars[i]->x += starPlaces[i].spread * spreadWay;
        stars[i]->rotation += starPlaces[i].spread * spreadTurn;
    }
    // Hidden but kept, so that the array stays full and `starsShown` still counts it.
    stars[1]->isVisible = false;
    crown = std::make_shared<Group>();
    crown->insert(sheet.newImage("puckCrown"));
    crown->y = crownY;
    view->insert(crown);
}

void LevelButton::setLocked() {
    name.view->alpha = 0;
    if (!icon) return;
    icon->isVisible = false;
    icon->y = iconY + 15;
    icon->xScale = icon->yScale = vanished;
}

void LevelButton::playBadge(std::string_view animation) {
    // For a puck, "Unlock" plays "puckUnlock".
    badge->changeAnimation({.newAnimation = buttonType + std::string(animation), .loop = false});
}

// Undoes what `setLocked` did. The stars pop in from left to right after 200, 450 and 700 ms, the
// icon joins at 550 and the name at 750.
void LevelButton::unlock() {
    addStars(0);
    for (std::size_t i = 0; i < stars.size(); ++i) popIn(stars[i], 200 + 250.0 * i);
    if (icon) {
        const double scale = 1 / sheet.scale;
        icon->isVisible = true;
        timers.newTransition(
            icon, {.time = 500, .delay = 550, .y = iconY, .xScale = scale, .yScale = scale, .transition = outBack});
    }
    name.view->y = nameY + 20;
    timers.newTransition(name.view, {.time = 500, .delay = 750, .y = nameY, .alpha = 1, .transition = outBack});
    playBadge("Unlock");
    game.audioManager->playSound({.cue = stageSelectAudioData::levelUnlocked});
}

void LevelButton::popIn(const Ref<Sprite>& star, double delay) {
    constexpr Pose poses[] = {{200, -10, 0.8, 1.15, outQuad}, {120, 3, 1.08, 0.85, inOutQuad}, {80, 0, 1, 1, outQuad}};
    // The resting height and scale are read here, before the star is lowered and shrunk for its
    // start. In the other order the star would come to rest too low and too small to see.
    playPoses(timers, star, {.y = star->y, .scale = star->xScale, .delay = delay}, poses);
    star->y += 10;
    star->xScale = star->yScale = vanished;
}

// Gives back the time at which the caller may go on; motions started before it may still be
// running then.
double LevelButton::clear(const LevelProgress& before, const LevelProgress& after) {
    // From no stars to three, they are collected at 100, 330 and 530 ms with pitches of 90, 100
    // and 110, and a crown follows at 700 with 120; the result is 750. With no new star the pulses
    // start at 100, 200 and 300, and the result is 450.
    double delay = 100, gap = 130, pitch = 90;
    for (int i = 0; i < int(stars.size()); ++i) {
        pulse(stars[i], starPlaces[i].scale / sheet.scale, delay);
        // Just the stars gained since `before` are collected. If `after` has no more than before,
        // the range is empty.
        if (before.stars <= i && i < after.stars) {
            timers.newTimer(delay, [this, i, pitch] { collect(stars[i], pitch); });
            pitch += 10;
            delay += gap;
            gap -= 30;
        }
        delay += 100;
    }
    if (after.isPerfect && crown) pulse(crown, 1, delay);
    else if (after.isPerfect) awardCrown(delay, pitch);
    return delay + 50;
}

void LevelButton::showRecord(const LevelProgress& record) {
    for (int i = 0; i < int(stars.size()); ++i) stars[i]->setSequence(i < record.stars ? "star_full" : "star_empty");
    // The check on `crown` also keeps `setCrowned` from moving the outer stars twice.
    if (!record.isPerfect || crown) return;
    setCrowned();
    playBadge("ClearedIdle");
}

int LevelButton::starsShown() const {
    // A star that was just collected shows "star_collect" and not "star_full", so the test is for
    // not being empty. On a locked button the entries are null and the count is 0.
    return int(
        std::ranges::count_if(stars, [](const Ref<Sprite>& star) { return star && star->sequence() != "star_empty"; }));
}

// Takes 600 ms, half up and half down. The resting scale is handed in rather than read, so the end
// does not depend on the scale at the moment of the call: a side star on a sheet of scale 2 goes
// from 0.4 to 0.56 and back.
void LevelButton::pulse(const Ref<DisplayObject>& object, double restScale, double delay) {
    constexpr double time = 300;
    for (const double scale : {1.4 * restScale, restScale}) {
        timers.newTransition(object,
                             {.time = time, .delay = delay, .xScale = scale, .yScale = scale, .transition = outQuad});
        delay += time;
    }
}

void LevelButton::collect(const Ref<Sprite>& star, double pitch) {
    star->setSequence("star_collect");
    star->play();
    giveExperience(game, XpSource::star, view, {star->x, star->y});
    game.audioManager->playSound({.cue = stageSelectAudioData::awardStars, .variant = 1, .pitch = pitch});
}

void LevelButton::awardCrown(double delay, double pitch) {
    const Ref<Image> glow = sheet.newImage("puckCrownGlow");
    // The crown is set at once, although it appears later, so a further `clear` or `showRecord`
    // takes it as awarded.
    crown = std::make_shared<Group>();
    crown->insert(sheet.newImage("puckCrown"));
    crown->insert(glow);
    crown->y = crownY + 20;
    crown->xScale = vanished;
    crown->alpha = 0;
    view->insert(crown);
    flashCrown(delay, pitch);

    timers.newTransition(stars[1], {.time = 210, .delay = delay, .alpha = 0, .transition = outExpo});
    for (const int i : {0, 2}) {
        // Relative moves, which end where `setCrowned` puts the stars. The pulses from `clear` may
        // still be running, but they change the scale and not the place.
        timers.newTransition(stars[i], {.time = 210,
                                        .delay = delay + 140,
                                        .x = starPlaces[i].spread * spreadWay,
                                        .rotation = starPlaces[i].spread * spreadTurn,
                                        .transition = outQuad,
                                        .delta = true});
    }
    timers.newTransition(crown, {.time = 100, .delay = delay + 40, .alpha = 1, .transition = outQuad});
    // The first pose plays here, and `landCrown` takes up the others when its time is over. For a
    // delay of 700 the flash comes at 700, the crown begins to show at 740 and hops at 820.
    playPoses(timers, crown, {.y = crownY, .scale = 1, .delay = delay + 120}, hop.first(1));
    timers.newTimer(delay + 120 + hop[0].time, [this, glow] { landCrown(glow); });
}

void LevelButton::flashCrown(double delay, double pitch) {
    const Ref<Sprite> flash = sheet.newSprite("crown_fx");
    flash->y = crownY;
    flash->isVisible = false;
    view->insert(flash);
    timers.newTimer(delay, [this, flash] {
        flash->isVisible = true;
        flash->play();
        playBadge("Clear");
        game.audioManager->playSound({.cue = stageSelectAudioData::levelClear});
    });
    timers.newTimer(delay + 50, [this, pitch] {
        game.audioManager->playSound({.cue = stageSelectAudioData::awardStars, .variant = 1, .pitch = pitch + 20});
    });
    // The flash doubles its size in 210 ms, stays until 410 after its start and has faded by 620.
    const double grown = 2 * flash->xScale;
    timers.newTransition(
        flash,
        {.time = 210, .delay = delay, .y = crownY - 20, .xScale = grown, .yScale = grown, .transition = outQuad});
    timers.newTransition(flash, {.time = 210, .delay = delay + 410, .alpha = 0, .transition = outQuad});
}

void LevelButton::landCrown(const Ref<Image>& glow) {
    // The height is the resting one, since the crown is in the middle of its hop.
    giveExperience(game, XpSource::crown, view, {crown->x, crownY});
    game.audioManager->playSound({.cue = stageSelectAudioData::awardCrown});
    game.audioManager->playSound({.cue = stageSelectAudioData::awardStars, .variant = 3});
    timers.newTransition(glow, {.time = 300, .alpha = 0, .transition = outQuad});
    playPoses(timers, crown, {.y = crownY, .scale = 1, .delay = 120}, hop.subspan(1));
}
