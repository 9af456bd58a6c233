/*
 * Places the paper, its ways and the two rolls, and turns touches into either a scroll or the
 * start of a level. Scroll positions fall as the view goes down the paper: a level at the height y
 * is shown at about -y, and the range ends at topLimit above and farEnd() below. changeState
 * drives the map and locks it outside `idle`, and both the touch handler and canStart obey that
 * lock. Heights in sight are reckoned from finalY(), not from where the view is, so scroll targets
 * are right even while the map is off the screen.
 */
#include "map/treasureMap.h"

#include "core/scenes.h"
#include "hud/lowerHudBar.h"
#include "profile/profileManager.h"
#include "sound/audioManager.h"
#include "sound/menuAudio.h"

namespace {

// All in units.
constexpr double rollHeight = 90;
constexpr double rollCover = 30;  // of the window, by the upper roll
constexpr double topLimit = 30;   // the scroll position beyond which the paper cannot be pulled down
constexpr double spareEnd = 150;  // below the paper
constexpr double tapTravel = 10;  // a finger that moves further up or down scrolls
constexpr double paperAbove = 60; // at a scale of 1, the paper begins so far above the top of the scroll content

constexpr double rollUpTime = 200, unrollTime = 650; // ms, before and after the polaroids
constexpr int framesPerCheck = 5;

} // namespace

// The initialisers depend on the order of the members: the layout needs the graph's map, and
// windowHeight() needs `game` and `params`. They read `this->params`, as the argument has been
// moved from.
TreasureMap::TreasureMap(Game& game, MapParams params)
    : game(game),
      params(std::move(params)),
      graph(game.files, this->params.area),
      layout(game.screen.visible.width(), graph.map.height),
      title(game, this->params.world, this->params.area),
      timers(game.timeline),
      listeners(game.bus),
      topScroll(game, game.screen.visible.width() - 2 * layout.sideSpacing, PaperRoll::Turn::down),
      botScroll(game, game.screen.visible.width() - 2 * layout.sideSpacing, PaperRoll::Turn::up),
      scrollView(game, {.width = game.screen.visible.width(),
                        .height = windowHeight(),
                        .scrollHeight = layout.paperHeight() + spareEnd}) {
    graph.readProgress(*game.profileManager, this->params.world, this->params.area);
    // The ways are built from the graph once it holds the progress, and arrange() and listenTo()
    // then need them.
    ways.emplace(game, graph, layout);
    arrange();
    // The handlers keep references to these levels, so `graph.levels` must not be changed
    // afterwards.
    for (const LevelEntry& level : graph.levels) listenTo(level);

    // Setting scrollLast as well keeps the first check from taking the jump to the far end for a
    // movement.
    scrollView.setPosition(scrollLast = farEnd());
    scrollView.onMove = [this] {
        if (scrollView.position() > topLimit) scrollView.setPosition(topLimit);
    };
    listeners.listen<Frame>([this](const Frame&) { watchScrolling(); });
    lockMap();
}

void TreasureMap::arrange() {
    const Box& screen = game.screen.visible;
    const auto content = std::make_shared<Group>();
    content->x = screen.width() / 2;
    content->y = contentY();
    content->insert(newMapPaper(game, layout, graph.map, params.area));
    content->insert(title.text);
    content->insert(ways->view);
    content->insert(botScroll.view);
    botScroll.view->y = layout.paperTop() + layout.paperHeight();
    scrollView.content->insert(content);
    scrollView.view->y = params.botSpacing - 0.7 * params.topSpacing + 25;
    topScroll.view->y = scrollView.view->y - windowHeight() / 2;

    const auto shadow = std::make_shared<Rectangle>(MapLayout::columns * layout.cellSize + 20, 44, 6);
    shadow->fill = rgb(0, 0, 0, 50.0 / 255);
    shadow->y = topScroll.view->y + 23;

    view->insert(scrollView.view);
    view->insert(shadow);
    view->insert(topScroll.view);
    view->x = (screen.left + screen.right) / 2;
    view->y = offscreenY();
}

// With 1000 units visible and 100 for either bar, 1000 - 100 - 130 - 90 + 8 leaves 688.
double TreasureMap::windowHeight() const {
    return game.screen.visible.height() - params.botSpacing - 1.3 * params.topSpacing - rollHeight + 8;
}

double TreasureMap::contentY() const { return -layout.paperTop() - paperAbove * layout.contentScale; }

double TreasureMap::upperEdge() const { return finalY() + topScroll.view->y + rollCover; }

// `right` is the right edge of the thing to be shown. If it reaches into the digger's width, the
// limit is the digger's top instead of that of the lower bar.
double TreasureMap::lowerEdge(double right) const {
    const Box& screen = game.screen.visible;
    const bool isAtDigger = right > screen.right - LowerHudBar::diggerSize.width;
    return screen.bottom - (isAtDigger ? LowerHudBar::diggerSize.height : params.botSpacing);
}

bool TreasureMap::isInSight(Point place) const {
    return place.y >= upperEdge() && place.y < lowerEdge(0) && !LowerHudBar::isBehindDigger(game.screen.visible, place);
}

double TreasureMap::finalY() const { return (game.screen.visible.top + game.screen.visible.bottom) / 2 + 100; }

double TreasureMap::offscreenY() const { return game.screen.visible.bottom + (windowHeight() + rollHeight) / 2; }

// A paper 2000 high gives -1850.
double TreasureMap::farEnd() const { return spareEnd - layout.paperHeight(); }

// The first two checks look at the state being left, so they must come before it is overwritten.
void TreasureMap::changeState(MapState next) {
    const LevelEntry* current = currentLevel();
    if (state == MapState::polaroid && current)
        scrollView.scrollTo(positionBehind(*current, positionOf(*current)), unrollTime);
    // An area that has just been bought gets no pass, so its map unrolls here.
    if (state == MapState::offscreen && next == MapState::idle && scrollView.position() < farEnd() + 1)
        scrollToCurrentLevel(unrollTime, {});
    state = next;
    // The lock is set before enterProgressUpdate, which can call onProgressStored before it
    // returns.
    setLocked(state != MapState::idle);
    if (state == MapState::progressUpdate) enterProgressUpdate();
    if (state == MapState::polaroid) {
        scrollView.scrollTo(farEnd(), rollUpTime);
        // The map starts to sink 150 ms after the call, while the paper is still rolling up, and
        // is gone after 750 ms.
        timers.newTransition(view, {.time = 600, .delay = 150, .y = offscreenY(), .transition = inBack});
    }
}

void TreasureMap::setLocked(bool shallLock) {
    isMapLocked = shallLock;
    scrollView.lock(shallLock);
    // Otherwise a finger that went down before the lock could still start a level if the map were
    // unlocked before it lifts.
    if (shallLock) tappingFinger.reset();
}

const LevelEntry* TreasureMap::currentLevel() {
    const LevelEntry* level = graph.find(params.level);
    return level || graph.levels.empty() ? level : &graph.levels.front();
}

// Each button allows a range of positions, and the result is `wanted` clamped to what all ranges
// share. With edges at 200 and 900 and buttons 100 high, one at 1000 allows -750 to -150 and one
// at 1300 allows -1050 to -450. Together they allow -750 to -450, so a wanted -300 becomes -450.
double TreasureMap::positionBehind(const LevelEntry& level, double wanted) {
    if (level.state != LevelState::cleared) return wanted;
    std::vector<const LevelEntry*> shown(level.childrenLevels.begin(), level.childrenLevels.end());
    // The next number may be among the children already; counting it twice changes nothing.
    if (const LevelEntry* next = nextNumber(level)) shown.push_back(next);
    constexpr double infinity = std::numeric_limits<double>::infinity();
    // With no button to show, the infinite limits leave `wanted` as it is.
    double least = -infinity, most = infinity;
    for (const LevelEntry* each : shown) {
        const Rectangle& button = *ways->buttonOf(*each).touchCatch;
        const Point centre = layout.centreOf(each->room.cell);
        const double y = finalY() + topScroll.view->y + contentY() + centre.y + button.y; // at the position 0
        least = std::max(least, upperEdge() - y + button.rectHeight / 2);
        most = std::min(most, lowerEdge(view->x + centre.x + button.rectWidth / 2) - y - button.rectHeight / 2);
    }
    return std::max(least, std::min(most, wanted)); // Where they don't all fit, the upper ones are shown whole.
}

void TreasureMap::scrollToCurrentLevel(double time, std::function<void()> done) {
    const LevelEntry* level = currentLevel();
    // A higher position moves the paper down, so level "1" is wanted 80 units lower than others.
    // An empty map goes to its top.
    const double position =
        !level ? topLimit : positionBehind(*level, positionOf(*level) + (level->name == "1" ? 80 : 0));
    scrollView.scrollTo(position, time, std::move(done));
}

void TreasureMap::forceButton(const std::string& name) {
    const LevelEntry* level = graph.find(name);
    if (!level) return;
    forcedLevel = level;
    ways->pointAt(*level);

    // The arrow needs room above the button, and the digger's bubble covers the lower part of the window.
    constexpr double takenHeight = 650; // units of the window, by these two and the button itself
    // The level may stand at its usual place or lower by the room that is left: 150 units in a
    // window of 800. The max keeps the bounds in order, as std::clamp requires.
    const double highest = positionOf(*level), lowest = highest + std::max(0.0, windowHeight() - takenHeight);
    const double inSight = std::clamp(scrollView.position(), highest, lowest);
    if (inSight != scrollView.position()) scrollView.scrollTo(inSight);
}

void TreasureMap::watchScrolling() {
    if (++tickCount % framesPerCheck != 0) return;
    const double position = scrollView.position();
    // The way covers five frames. scrollLast is renewed even at the top limit, so that the next
    // way doesn't include older movement.
    const double way = position - std::exchange(scrollLast, position);
    if (position < topLimit) topScroll.follow(way);
    else topScroll.stop();
}

void TreasureMap::listenTo(const LevelEntry& level) {
    const Ref<Rectangle>& touchCatch = ways->buttonOf(level).touchCatch;
    touchCatch->onTouch = [this, &level](const Touch& touch) { return hearTouch(level, touch); };
    names.emplace_back(game, level.name, touchCatch, [this, &level, area = touchCatch.get()] {
        return canStart(level) && isInSight(area->toContent({}));
    });
}

// What this does not take goes on to the scroll view.
bool TreasureMap::hearTouch(const LevelEntry& level, const Touch& touch) {
    // A touch on a button counts as a tap until it has moved more than 10 units up or down. Moving
    // sideways doesn't end it.
    if (isMapLocked || level.state == LevelState::locked) return false;
    if (touch.phase == Phase::began) {
        // Buttons scroll along with the paper, so one may lie under the roll, a bar or the digger,
        // where it must not react.
        if (!isInSight({touch.x, touch.y})) return false;
        tappingFinger = touch.finger;
        game.touches.setFocus(touch.finger, ways->buttonOf(level).touchCatch);
    } else if (touch.finger != tappingFinger) {
        return false;
    } else if (std::abs(touch.y - touch.startY) > tapTravel && touch.phase == Phase::moved) {
        tappingFinger.reset();
        // The scroll view takes over the same finger, so a scroll can begin on a button.
        scrollView.takeFocus(touch);
    } else if (touch.phase != Phase::moved) {
        tappingFinger.reset();
        // Any other phase than `ended` drops the tap without a start. A level barred by
        // forceButton still takes the touch, but fails here.
        if (touch.phase == Phase::ended && canStart(level)) start(level);
    }
    return true;
}

bool TreasureMap::canStart(const LevelEntry& level) const {
    return !isMapLocked && level.state != LevelState::locked && (!forcedLevel || forcedLevel == &level);
}

void TreasureMap::start(const LevelEntry& level) {
    ProfileManager& profile = *game.profileManager;
    // Without energy nothing may change, so this comes before the new level is stored.
    if (profile.getEnergyPointsAndTimer().energyPointsCurrent <= 0) return game.bus.send(NotEnoughEnergy{});
    // `params` is const, but its `level` is a reference, so this writes the scene's own string.
    profile.changeLevel(params.level = level.name);
    game.audioManager->playSound({.cue = stageSelectAudioData::levelSelect});
    game.pages.open(scenes::loadGameScene);
}

Value TreasureMap::describe() {
    Value::Record levels, stars, crowns;
    for (const LevelEntry& level : graph.levels) {
        const LevelButton& button = ways->buttonOf(level);
        levels.emplace_back(level.name, nameOf(level.state));
        stars.emplace_back(level.name, button.starsShown());
        crowns.emplace_back(level.name, button.isCrowned());
    }
    return Value::Record{{"area", params.area},
                         {"level", params.level},
                         {"state", nameOf(state)},
                         {"isMapLocked", isMapLocked},
                         {"position", std::round(scrollView.position())},
                         {"forceButton", forcedLevel ? Value(forcedLevel->name) : Value(false)},
                         {"levels", std::move(levels)},
                         {"stars", std::move(stars)},
                         {"crowns", std::move(crowns)}};
}
