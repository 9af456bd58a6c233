/*
 * Runs the chest count that several shows share. Timers mark one chest after another, and each
 * collected one opens, adds its points and is passed to the mode's `rewardChest`. Both the normal
 * end and a skip go through `finalizeChests`, which settles loot, stars and sum before
 * `afterChests`.
 */
#include "victory/chestShow.h"

namespace {

constexpr double chestOpenTime = 600, markTime = 150; // ms

} // namespace

ChestShow::ChestShow(const ShowSetup& setup, Chests where, double rowHeight)
    : VictoryShow(setup, where == Chests::above ? LootRow::height : rowHeight,
                  where == Chests::above ? rowHeight : LootRow::height),
      lootRow(kit, *(where == Chests::above ? upper : lower).view, win) {
    kit.entrances.widen(upper.highlight);
    kit.entrances.widen(lower.highlight);
    kit.entrances.wait(entranceDelay + shortStep);
}

// With a delay of 150, chests are taken at 750, 1350 ms and so on. A reward follows its mark by
// 150 ms, well before the next chest.
void ChestShow::countChests(double delay) {
    enterPhase(ScorePhase::chests, [this] { finalizeChests(true); });
    for (int i = 0; i < chestCount; ++i) {
        kit.count.newTimer(delay + (i + 1) * chestOpenTime, [this, i] { takeChest(i); });
    }
    kit.count.newTimer(delay + (chestCount + 1) * chestOpenTime, [this] { finalizeChests(false); });
}

void ChestShow::takeChest(int index) {
    lootRow.mark(index);
    if (!win.hasChest(index)) return;
    kit.count.newTimer(markTime, [this, index] {
        lootRow.openChest(index);
        setScoreCount(scoreCount + win.chestContents[index]->points);
        rewardChest(index);
    });
}

void ChestShow::finalizeChests(bool isSkipped) {
    enterPhase(ScorePhase::skipping);
    lootRow.finalize();
    if (isSkipped) lootRow.settleLoot();
    finalizeRewards(isSkipped);
    kit.count.newTimer(phasePause, [this] { afterChests(); });
}

bool ChestShow::openClosedChests() {
    bool hasOpened = false;
    // `|=` does not short-circuit, so every chest gets its call even after one has opened.
    for (int i = 0; i < chestCount; ++i) hasOpened |= lootRow.openChest(i);
    return hasOpened;
}

void BonusShow::enterRest() {
    kit.entrances.wait(2 * longStep + shortStep);
    lootRow.enter();
    kit.entrances.wait(longStep);
    enterSumAndStars(SumEntrance::inTurn);
}

void BonusShow::awardBonusStar() {
    playFromStart(*bonusMark);
    stars.fillAndRing(0);
}

// The counter rises before it is used, so the first chest fills star 1 and star 0 is left to the
// bonus.
void BonusShow::rewardChest(int) {
    if (++chestsRewarded < StarRow::starCount) stars.fillAndRing(chestsRewarded);
    else stars.awardCrown();
}

void BonusShow::finalizeRewards(bool isSkipped) {
    // Replaces the running count, which a skip may have left incomplete.
    setScoreCount(score.result.gold);
    if (!isSkipped) {
        while (chestsRewarded < score.result.stars) rewardChest(chestCount); // for chests beyond the third
        return;
    }
    if (bonusMark) {
        showLastFrame(*bonusMark);
        stars.showFull(0);
    }
    for (int star = 1; star <= score.result.stars && star < StarRow::starCount; ++star) stars.showFull(star);
    if (score.result.isPerfect) stars.showCrown();
}
