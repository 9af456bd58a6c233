// The show of dig levels: digs granted, digs used and digs left, then the chests.
#include "core/spineHelper.h"
#include "sprites/itemSheets.h"
#include "victory/chestShow.h"

namespace {

constexpr double rowHeight = 170;
constexpr double iconX = -162;
constexpr Point grantedPlace{-58, -38};
constexpr double tallyStep = 160;                        // ms
constexpr double digsLeftDelay = 1350, timePerDig = 250; // ms
constexpr double digsLeftGaps[] = {260, 220, 180, 160};  // ms after each step; the last one repeats

// Steps count from 1: step 1 gives 260 ms, step 4 gives 160, and so does step 9. Step 0 would read
// before the array, so callers must have at least one dig.
double gapAfter(int step) { return digsLeftGaps[std::min(step, int(std::size(digsLeftGaps))) - 1]; }

class DigShow final : public BonusShow {
public:
    explicit DigShow(const ShowSetup& setup) : BonusShow(setup, rowHeight) {
        Group& row = *upper.view;
        const SpineParams figure{
            .spineJson = "data/spine/flag/skeleton.json", .spriteData = sprites::timeFlag, .animationName = "inactive"};
        flag = putInto(row, std::make_shared<SpineHelper>(kit.game, figure), {iconX - 8, -28}, 0.9);
        // Both tallies are sized for the total of digs granted, the largest number they count up
        // to.
        const DropShadowStyle tallyStyle{.fontSize = kit.sizeToFit("+" + std::to_string(win.loot.dig.total), 54, 110)};
        flagText = &kit.addText(row, "+0", grantedPlace, tallyStyle);
        shovel = putInto(row, kit.sheet(sprites::shovel).newSprite("shovel"), {iconX, 44}, 1.35);
        shovelText = &kit.addText(row, "-0", {grantedPlace.x, 44}, tallyStyle);
        const double leftSize = kit.sizeToFit("+" + std::to_string(digsLeft()), 72, 126);
        digsLeftText = &kit.addText(row, "+0", {70, 2}, {.fontSize = leftSize, .color = victoryGold});
        // The mark exists only if digs are left. `countDigsLeft` returns early on the same
        // condition, so `awardBonusStar` never meets an empty mark. Change the two together.
        if (digsLeft() > 0) bonusMark = kit.addMark(row, true, {172, 2});

        Entrances& entrances = kit.entrances;
        entrances.pop(flag, WithWoosh::yes, {.onSquashed = [this] { wave("activate"); }});
        entrances.wait(shortStep);
        entrances.pop(flagText->view, WithWoosh::yes);
        entrances.wait(longStep);
        entrances.pop(shovel);
        entrances.wait(longStep);
        entrances.pop(shovelText->view, WithWoosh::yes);
        entrances.wait(longStep);
        entrances.pop(digsLeftText->view);
        enterRest();
    }

private:
    int digsLeft() const { return win.loot.dig.collected; }
    void wave(std::string_view animation) { flag->changeAnimation({.newAnimation = animation, .loop = false}); }

    // All steps are scheduled here at once, from the numbers of digs. With 3 used and 2 left, the
    // shovel counts at 720, 880 and 1040 ms, the digs left start from 2100, and `countChests` is
    // called at 2600. Its own delay and the opening time put the first chest at 3350.
    void beginCountScoreAnimation() override {
        enterPhase(ScorePhase::time);
        // Never below zero, even if more digs are left than the checkpoints granted. A negative
        // number would pull the later steps forward.
        const int used = std::max(0, win.loot.dig.total - digsLeft());
        kit.count.newTimer(300, [this] { wave("activated"); });
        countCheckpoints();
        kit.count.newTimer(700, [this] { shovel->play(); });
        for (int dig = 1; dig <= used; ++dig) {
            kit.count.newTimer(720 + tallyStep * (dig - 1),
                               [this, dig] { bump(*shovelText, "-" + std::to_string(dig), 200); });
        }
        countDigsLeft(digsLeftDelay + timePerDig * used);
        kit.count.newTimer(digsLeftDelay + timePerDig * (used + digsLeft()), [this] { countChests(150); });
    }

    // A checkpoint's `type` is used as the number of digs it grants. Types 5 and 3 set the tally
    // to +5 at 320 ms and +8 at 480, while +5 and +3 float up. Each timer copies its numbers,
    // because the running sum goes on changing before the timer fires.
    void countCheckpoints() {
        double delay = 320;
        int granted = 0;
        for (const CameraObject& checkpoint : win.camera) {
            granted += checkpoint.type;
            kit.count.newTimer(delay, [this, granted, digs = checkpoint.type] {
                flagText->setText("+" + std::to_string(granted));
                floatUp("+" + std::to_string(digs));
            });
            delay += tallyStep;
        }
    }

    // The label rises 40 in the first 160 ms, rests for as long, then drifts on to 130 above its
    // start while it fades.
    void floatUp(const std::string& text) {
        const View& label = kit.addText(*upper.view, text, grantedPlace, {.fontSize = 36}).view;
        kit.count.newTransition(label, {.time = tallyStep, .y = grantedPlace.y - 40, .transition = outQuad});
        kit.count.newTransition(
            label,
            {.time = tallyStep, .delay = 2 * tallyStep, .y = grantedPlace.y - 130, .alpha = 0, .transition = outQuad});
    }

    void countDigsLeft(double start) {
        if (digsLeft() <= 0) return;
        double delay = start + 20;
        for (int dig = 1; dig <= digsLeft(); ++dig) {
            kit.count.newTimer(delay, [this, dig] {
                // The bump lasts 0.9 of the gap after the last dig, which is the shortest gap in
                // use, so each bump is over before the next begins. With 2 digs left that is 198
                // ms, with 4 or more 144.
                bump(*digsLeftText, "+" + std::to_string(dig), 0.9 * gapAfter(digsLeft()));
                kit.ringCoin();
                setScoreCount(scoreCount + pointValues::perDig);
            });
            delay += gapAfter(dig);
        }
        // `delay` has already moved past the last dig by one gap, so the star follows that dig and
        // does not coincide with it. It still comes before the first chest is taken.
        kit.count.newTimer(delay, [this] { awardBonusStar(); });
    }

    void bump(DropShadowText& label, const std::string& text, double time) {
        label.setText(text);
        kit.bump(label.view, 1.2, time);
    }

    Ref<SpineHelper> flag;
    Ref<Sprite> shovel;
    DropShadowText *flagText = nullptr, *shovelText = nullptr, *digsLeftText = nullptr;
};

} // namespace

std::unique_ptr<VictoryShow> newDigShow(const ShowSetup& setup) { return std::make_unique<DigShow>(setup); }
