/*
 * Plays one unseen game again and again and turns each place it reaches into an Outcome that a
 * search can compare. follow brings the game to a known place with goTo, plays a press and hands
 * over to settle, which waits for the digger, looks for an end and otherwise has findPresses and
 * describe fill in the rest. Listeners count along meanwhile: the giants' pushes and, in a hurried
 * search, how long each watched thing has been doing the same. lastWay tells whether the game
 * still stands where the last Outcome left it.
 */
#include "checker/replayer.h"

#include "beasts/beast.h"
#include "scene/gameManager.h"
#include "scene/letters.h"
#include "script/hands.h"
#include "tiles/gear.h"
#include "tiles/pushGiant.h"

namespace {

constexpr int reach = 9; // rows below the digger in which the moment matters

/// Gears and geysers count as shut, and moles are only counted, row by row.
std::string calmDown(Rows& rows, int top) {
    std::string moles;
    for (int y = 0; std::string & row : rows) {
        // y is raised before the test, so it counts rows from 1 and the row right above top is
        // included, as in describe. Two moles in row 4, counted from 0, add the byte 5 twice. They
        // must be counted before their letters are replaced.
        if (++y >= top) moles.append(std::size_t(std::ranges::count(row, 'M')), char(y));
        for (const auto& [restless, calm] : {std::pair{'M', '.'}, {'o', 'c'}, {'z', 'y'}}) {
            std::ranges::replace(row, restless, calm);
        }
    }
    return moles;
}

void removeCoins(Rows& rows) {
    for (std::string& row : rows) {
        std::ranges::replace_if(row, [](char letter) { return isAmong(letter, coinLetters); }, '.');
    }
}

} // namespace

std::uintptr_t Replayer::Watched::findDoing() const {
    // This number is only compared from frame to frame, where 0 means that nothing goes on. The
    // keys get the state's name instead, from describeDoing.
    if (beast) return reinterpret_cast<std::uintptr_t>(beast->currentState);
    return gear ? std::uintptr_t(gear->index) : occupant->isBusy();
}

std::string Replayer::Watched::describeDoing() const {
    std::string text{occupant->letter(), char(occupant->posX), char(occupant->posY)};
    if (gear) text += char(gear->index);
    if (beast) text += char(beast->facing) + std::string(beast->currentState->name);
    return text;
}

Replayer::Replayer(const Files& resources, const LevelData& level, Aim aim, Pace pace)
    : run(resources, level, {.isUnseen = true}), aim(aim), pace(pace) {
    for (const auto& one : scene.occupants) {
        if (one.get() == scene.digger || !one->letter() || isFirm(one->letter())) continue;
        // The pointers are taken once and used after every restart, so they rely on the scene
        // keeping its occupants. The order of this list is also that of Outcome::ages.
        watched.push_back({.occupant = one.get(),
                           .beast = dynamic_cast<const Beast*>(one.get()),
                           .gear = dynamic_cast<const Gear*>(one.get()),
                           .neverRests = isAmong(one->letter(), "Mocyz")});
    }
    listeners.listen<PushGiant>([this](const PushGiant&) { ++giantPushes; });
}

Outcome Replayer::begin() {
    goTo({.way = "", .ages = std::vector<short>(watched.size())});
    return settle("");
}

std::optional<Outcome> Replayer::follow(const Outcome& from, char press) {
    goTo(from);
    if (!run.play({&press, 1}) && !run.isOver()) return {};
    return settle(from.way + press);
}

/// Nobody is watched on the way there, which is most of the work. The place itself knows everyone's age.
void Replayer::goTo(const Outcome& place) {
    // Clearing lastWay keeps a refused press or an ended run from passing for a known place;
    // settle sets it again. So the first press from a place just reached goes straight on, while
    // the next one from there replays the way.
    if (std::exchange(lastWay, {}) == place.way) return;
    frames.removeAll();
    run.restart();
    startTime = scene.playTime;
    giantPushes = 0;
    run.play(place.way);
    // The start has time 0, and settle does its waiting while the ages count. For later places
    // that wait is over and in their ages, so it is repeated here unwatched.
    if (place.time > 0) run.awaitDigger();
    for (std::size_t i = 0; Watched & one : watched) {
        one.doing = one.findDoing();
        one.age = place.ages[i++];
    }
    if (pace == Pace::hurried) frames.listen<Frame>([this](const Frame&) { watch(); });
}

void Replayer::watch() {
    for (Watched& one : watched) {
        const std::uintptr_t doing = one.findDoing();
        // An age grows while the same thing goes on and falls to 0 when it changes. A calm search
        // never attaches watch, so there the ages stay 0.
        one.age = short(doing && doing == one.doing ? one.age + 1 : 0);
        one.doing = doing;
    }
}

Outcome Replayer::settle(std::string way) {
    run.awaitDigger();
    if (pace == Pace::calm && !run.isOver() && !scene.isAtRest()) {
        run.play("_");
        // The wait becomes part of the way, so that a replay makes it too.
        way += '_';
    }
    const bool wantsAll = aim == Aim::everything;
    if (scene.hasWon && (!wantsAll || run.isPerfect())) return {.way = way, .end = won};
    const Rows rows = lettersOf(scene);
    // When everything is wanted, an imperfect win also gets this far, and is dead if the run is
    // over.
    if (run.isOver() || (wantsAll && hasLostTreasure(scene, rows))) return {.way = way, .end = dead};

    Outcome outcome{.way = way, .time = scene.playTime - startTime, .presses = findPresses(rows)};
    describe(outcome, rows);
    for (const Watched& one : watched) outcome.ages.push_back(one.age);
    lastWay = way;
    return outcome;
}

std::string Replayer::findPresses(const Rows& rows) const {
    std::string presses;
    for (const char press : allPresses) {
        // A double press that gets no further than two single ones still gets there sooner.
        const bool savesTime = pace == Pace::hurried && std::islower(press) && scene.digger->actionOf(buttonOf(press));
        if (savesTime || isWorthTrying(scene, rows, press)) presses += press;
    }
    const auto isRestless = [](const Watched& one) { return one.neverRests && one.occupant->inGrid; };
    if (std::ranges::any_of(watched, isRestless) || (pace == Pace::hurried && !scene.isAtRest())) presses += '~';
    return presses;
}

std::string Replayer::describeTally() const {
    const Score score = scene.gameManager->getScore();
    std::string tally{char(score.time.collected), char(giantPushes)};
    if (aim == Aim::exit) return tally;
    for (const Bucket* bucket : {&score.gold, &score.chest, &score.key, &score.coin, &score.diamond}) {
        tally += char(bucket->collected);
    }
    return tally;
}

void Replayer::describe(Outcome& outcome, Rows rows) const {
    // The top must be found before calmDown, which takes away the 'M' that findTopRow looks for.
    const int top = findTopRow(scene, rows, pace);
    // On the way out, coins matter only as fences for beasts.
    if (aim == Aim::exit && std::ranges::none_of(watched, &Watched::beast)) removeCoins(rows);
    outcome.layout = calmDown(rows, top);
    outcome.layout += describeGrid(scene, rows, top) + describeTally();

    const Rows near = markNearCells(scene, rows);
    std::string beyond;
    outcome.situation = outcome.layout;
    for (const Watched& one : watched) {
        const Occupant& occupant = *one.occupant;
        const int x = occupant.posX - 1, y = occupant.posY - 1;
        if (!occupant.inGrid || y < top - 1 || occupant.posY > scene.digger->posY + reach) continue;
        // Ages count in steps of 250 ms: 600 ms gives 2, and 750 ms gives 3.
        const char age = char(one.age * frameTime / blur);
        if (occupant.isBusy()) {
            outcome.situation += one.describeDoing() + age;
        } else if (one.neverRests) {
            // Out of the digger's reach, or penned in, a restless thing goes to `beyond` and so
            // tells only moments apart, not situations. A penned beast nearby still leaves its
            // column in the situation.
            const bool matters = near[y][x] && !(one.beast && isPenned(rows, x, y));
            (matters ? outcome.situation : beyond) += one.describeDoing();
            if (one.beast && near[y][x]) outcome.situation += char(x);
            beyond += age;
        } else if (one.beast) { // A frog that only breathes, or a bat that sleeps.
            outcome.situation += char(one.beast->facing);
        }
    }
    outcome.moment = outcome.situation + beyond;
}
