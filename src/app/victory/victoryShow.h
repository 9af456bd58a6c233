// The count on the victory scroll. This class has what all modes share: the sum, the stars and the rank title. A mode
// adds two rows, lists their entrances in its constructor, and counts them.
#pragma once

#include "victory/scoring.h"
#include "victory/starRow.h"
#include "victory/victoryScroll.h"

/// All of these outlive the show.
struct ShowSetup {
    ShowKit& kit;
    VictoryScroll& scroll;
    Group& rank; ///< receives the rank title
    const VictoryParams& win;
    const PlayerScore& score;
};

/// The digs of a dig level are counted in the phase `time`. `skipping` lies between a finishing step and the next
/// phase.
enum class ScorePhase { waiting, animation, time, chests, gold, coins, keys, skipping, title };

class VictoryShow {
public:
    virtual ~VictoryShow();

    /// Brings the rows in and counts them. The end is told by `FinishedVictory`.
    void showVisuals();
    /// Starts the count at once, with the rows at rest. `showVisuals` counts by itself.
    void countAtOnce();
    /// For a tap: ends the present phase, if it is one that may be skipped.
    void skipPhase();
    /// Opens the collected chests that are still closed, and calls back when they are open.
    void exitVictoryScreen(std::function<void()> callback);

    ScorePhase scorePhase() const { return phase; }
    int shownSum() const { return sum; }
    const StarRow& starRow() const { return stars; }

protected:
    struct Row {
        Ref<Group> view; ///< its origin is the middle of the band
        Ref<Image> highlight;
    };
    /// The heights are those of the two rows, which share the paper between the title and the divider.
    VictoryShow(const ShowSetup& setup, double upperHeight, double lowerHeight);

    virtual void beginCountScoreAnimation() = 0;
    /// Returns whether there was one.
    virtual bool openClosedChests() { return false; }

    /// A tap runs the finishing step. In a phase without one, a tap does nothing.
    void enterPhase(ScorePhase next, std::function<void()> finishingStep = {});

    enum class SumEntrance { inTurn, asOne };
    /// Adds the last entrances: divider, sum and stars.
    void enterSumAndStars(SumEntrance way);
    void setScoreCount(int value);
    /// Stamps the doubler's badge if it is owned, and drops the rank title.
    void showRankTitle(bool endsShow = true);
    void finish();

    static constexpr double entranceDelay = 100; ///< ms before the first
    static constexpr double phasePause = 1000;   ///< ms

    ShowKit& kit;
    const VictoryParams& win;
    const PlayerScore& score;
    StarRow stars;
    Row upper, lower;
    int scoreCount = 0;
    bool canSkipEntrances = true;

private:
    void addScoreRow(Group& content, double y);
    Row addRow(Group& content, double y, double height, double scale);
    void showSum(int value);

    Ref<Rectangle> divider;
    Ref<Group> scoreRow;
    DropShadowText* number = nullptr;
    Ref<Image> goldIcon, coinDoubler, rankTitle;
    int sum = 0;
    ScorePhase phase = ScorePhase::waiting;
    std::function<void()> onSkip;
};

std::unique_ptr<VictoryShow> newNormalShow(const ShowSetup& setup);
std::unique_ptr<VictoryShow> newTimeShow(const ShowSetup& setup);
std::unique_ptr<VictoryShow> newDigShow(const ShowSetup& setup);
std::unique_ptr<VictoryShow> newCoinShow(const ShowSetup& setup);
std::unique_ptr<VictoryShow> newArtifactShow(const ShowSetup& setup);
/// The show of the level's mode.
std::unique_ptr<VictoryShow> newVictoryShow(const ShowSetup& setup);
