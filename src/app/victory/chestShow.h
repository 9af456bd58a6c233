// The shows that open chests: those of the normal, time and dig modes.
#pragma once

#include "victory/lootRow.h"
#include "victory/victoryShow.h"

class ChestShow : public VictoryShow {
protected:
    enum class Chests { above, below };
    /// The height is that of the mode's own row.
    ChestShow(const ShowSetup& setup, Chests where, double rowHeight);

    /// The first chest is taken one `chestOpenTime` after the delay.
    void countChests(double delay);

    /// A collected chest has just opened.
    virtual void rewardChest(int index) = 0;
    /// Puts the stars and the sum as they are when all chests are counted.
    virtual void finalizeRewards(bool isSkipped) = 0;
    /// Comes one `phasePause` after the chests.
    virtual void afterChests() = 0;

    LootRow lootRow;

private:
    bool openClosedChests() override;
    void takeChest(int index);
    void finalizeChests(bool isSkipped);
};

/// A show whose first star is a bonus, counted before the chests. The collected chests give the other two stars and
/// then the crown.
class BonusShow : public ChestShow {
protected:
    BonusShow(const ShowSetup& setup, double rowHeight) : ChestShow(setup, Chests::below, rowHeight) {}

    /// Adds the entrances that follow those of the mode's own row.
    void enterRest();
    void awardBonusStar();

    Ref<Sprite> bonusMark; ///< set by the mode if the bonus was earned

private:
    void rewardChest(int index) override;
    void finalizeRewards(bool isSkipped) override;
    void afterChests() override { showRankTitle(); }

    int chestsRewarded = 0;
};
