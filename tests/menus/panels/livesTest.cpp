// The four scenes of the lives popup.
#include "menus/hudStage.h"
#include "panels/useEnergyHud.h"
#include "textsIn.h"

#include <source_location>

namespace {

TEST(LivesPopup, ShowsItsSceneAndCallsBackOnce) {
    using enum UseEnergyHud::Show;
    const struct {
        UseEnergyHud::Show show;
        int lives;
        const char *first, *last;
        double time;               ///< ms until the callback
        std::optional<int> shield; ///< seconds left then
        // As a default member initialiser this gives the place of the row that leaves it out, so
        // the trace in the loop names the failing row.
        std::source_location line = std::source_location::current();
    } cases[] = {
        {loseLife, 5, "|5/5|", "|4/5|", 2000, 15}, // stamped again at the end
        {loseLife, 1, "|1/5|", "|0/5|", 1500, 14},
        {defendLife, 3, "|3/5|", "|3/5|", 1200, {}},
        {refillLife, 5, "|0/5|", "|5/5|", 2000, {}},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(row.line.line());
        HudStage stage;
        stage.game.calendar.time = std::ceil(stage.game.calendar.time); // stamps are whole seconds
        ProfileManager& profile = *stage.game.profileManager;
        stage.game.boxes.box("criticalSave").set("energyPoints", row.lives);
        int calls = 0;
        // The refill scene counts up from livesBefore, here 0, though the save already holds 5;
        // the other scenes start from the stored number.
        UseEnergyHud popup(stage.game, {.show = row.show, .livesBefore = 0, .callback = [&] { ++calls; }});
        EXPECT_TRUE(textsIn(*popup.view).starts_with(row.first));
        popup.initialize();
        // If the callback stays away, value_or gives 0, far outside the tolerance around 1200 to
        // 2000 ms, and the row fails.
        EXPECT_NEAR(stage.timeUntil([&] { return calls > 0; }).value_or(0), row.time, 2 * frameTime);
        EXPECT_EQ(profile.checkForEnergyShield(), row.shield);
        // Runs on for 3 s so that a second callback would be counted.
        stage.wait(3000);
        EXPECT_TRUE(textsIn(*popup.view).starts_with(row.last));
        EXPECT_EQ(calls, 1);
    }
}

} // namespace
