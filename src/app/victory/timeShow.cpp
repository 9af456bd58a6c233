// The show of time levels: the clock runs up to the time taken, then the chests open.
#include "profile/profileManager.h"
#include "sprites/itemSheets.h"
#include "victory/chestShow.h"

namespace {

constexpr double rowHeight = 146;
constexpr double tickTime = 25;   // ms
constexpr double clockSpeed = 30; // seconds of the level in one of the count

// 7 becomes "07". Longer numbers are not cut, so 125 minutes stay "125".
std::string twoDigits(long number) { return (number < 10 ? "0" : "") + std::to_string(number); }

class TimeShow final : public BonusShow {
public:
    explicit TimeShow(const ShowSetup& setup) : BonusShow(setup, rowHeight) {
        Group& row = *upper.view;
        const Ref<Sprite> clockIcon = putInto(row, kit.sheet(sprites::time).newSprite("time_count"), {-140, -22});
        const std::string label = kit.game.profileManager->getText({"time"});
        const View& clockText = kit.addText(row, label, {-140, 46}, {.fontSize = kit.sizeToFit(label, 45, 124)}).view;
        // The pointer stays good for the ticks, because the kit keeps its texts in place for its
        // whole life.
        clockTime = &kit.addText(row, "00:00", {24, 0}, {.fontSize = 68});
        bonusMark = kit.addMark(row, true, {162, 0});

        kit.entrances.pop(clockIcon, WithWoosh::yes);
        kit.entrances.wait(shortStep);
        kit.entrances.pop(clockText, WithWoosh::yes);
        kit.entrances.wait(shortStep);
        kit.entrances.pop(clockTime->view, WithWoosh::yes);
        enterRest();
    }

private:
    void beginCountScoreAnimation() override {
        enterPhase(ScorePhase::time);
        // A time of 90 s gives 100 + 3000 = 3100 ms, which is 124 ticks. The extra 100 ms gives
        // even a time of 0 four ticks, so `tick` never divides by zero.
        const double length = 100 + std::round(win.loot.timeTotal / clockSpeed * 1000);
        ticks = int(std::round(length / tickTime));
        kit.count.newTimer(300,
                           [this] { kit.count.newTimer(tickTime, ticks, [this] { tick(); }, [this] { payPar(); }); });
    }

    void tick() {
        // The count goes up before the division, so the last tick shows exactly the time taken.
        // Tick 62 of 124 shows half of 90 s, "00:45". Reckoning from the total each time keeps
        // rounding errors from adding up.
        const long seconds = std::lround(double(win.loot.timeTotal) * ++ticksDone / ticks);
        clockTime->setText(twoDigits(seconds / 60) + ":" + twoDigits(seconds % 60));
    }

    // Runs once the ticks are used up, so the clock already shows the final time when the star and
    // points arrive.
    void payPar() {
        awardBonusStar();
        setScoreCount(pointValues::perPar);
        countChests(500);
    }

    DropShadowText* clockTime = nullptr;
    int ticks = 0, ticksDone = 0;
};

} // namespace

std::unique_ptr<VictoryShow> newTimeShow(const ShowSetup& setup) { return std::make_unique<TimeShow>(setup); }
