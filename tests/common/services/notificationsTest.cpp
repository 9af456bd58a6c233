/*
 * Checks when reminders are scheduled, refused, moved or withdrawn, and what survives a new start
 * of the manager. Tests call the manager, change the player's energy or send bus events; the
 * scripted port notes the resulting calls, and Reminding replays them into a picture of what the
 * scheduler holds. Reading that picture uses up the noted calls but keeps the picture, so each
 * check builds on the ones before it in the same test. Time mostly moves by the calendar alone,
 * which keeps the delays in whole seconds. The last two tests step real frames, for pushed
 * messages and for the desktop port.
 */
#include "common/services/scriptedGame.h"
#include "log.h"
#include "ports/desktopPorts.h"
#include "profile/analyticsManager.h"
#include "profile/museumManager.h"
#include "services/notificationsManager.h"
#include "textsIn.h"

using enum NotificationType;

namespace {

struct Reminding : ScriptedGame {
    using ScriptedGame::ScriptedGame;

    NotificationsManager& manager() { return *game.notificationsManager; }
    void museumFullIn(double seconds) { game.bus.send(MuseumWillBeFull{.seconds = seconds, .cap = 100}); }
    /// The manager starts anew from what it has stored.
    void restart(double secondsLater, std::optional<std::string> launchedBy = {}) {
        pass(secondsLater);
        game.notificationsManager = std::make_unique<NotificationsManager>(game);
        // The launch is handled before lost notifications are looked for; that way the one that
        // opened the game is already over and isn't scheduled again.
        manager().handleLaunch(launchedBy);
        manager().checkNotificationsLost();
    }

    /// What the scheduler holds now, each as its type and the delay that it was scheduled with.
    Lines pending() {
        // Calls are replayed in order, so a cancel followed by a schedule of the same id leaves
        // the new one. Nothing leaves the map because its time has come: one that has fired is
        // still listed until a cancel arrives.
        for (const auto& [call, value] : std::exchange(calls, {})) {
            if (call == "cancel") held.erase(value.as<std::string>());
            if (call != "schedule") continue;
            const auto type = value["custom"]["alertType"].as<std::string>("plain");
            held[value["id"].as<std::string>()] = type + " " + encode(value["seconds"]);
        }
        Lines lines;
        // The lines come in the order of the ids, not of the delays.
        for (const auto& [id, line] : held) lines.push_back(line);
        return lines;
    }

    std::map<std::string, std::string> held;
};

} // namespace

// A life takes 1200 seconds to return, counted from the first loss. Three lost lives need 3600, of
// which 300 have passed, so 3300 remain; with five it is 6000 - 300 = 5700.
TEST(Notifications, livesAreAnnouncedFromTwoDownAndWithdrawnByARefill) {
    Reminding run;
    run.profile.changeArea(2);
    run.profile.setEnergyPointsAndTimer(-1);
    run.pass(300);
    run.profile.setEnergyPointsAndTimer(-1);
    EXPECT_EQ(run.pending(), Lines{});
    run.profile.setEnergyPointsAndTimer(-1);
    EXPECT_EQ(run.pending(), Lines{"energy 3300"});
    run.profile.setEnergyPointsAndTimer(-2);
    EXPECT_EQ(run.pending(), Lines{"energy 5700"});
    // Five lives went in four calls, and the count is 4: it grows by one for each call, not for
    // each life.
    EXPECT_EQ(run.profile.analyticsManager->getLivesSpentPolaroid(2), 4);

    run.profile.setEnergyPointsAndTimer(5);
    EXPECT_EQ(run.pending(), Lines{});
    run.restart(60);
    EXPECT_EQ(run.pending(), Lines{}) << "a cancelled notification stays cancelled";
    run.profile.setEnergyPointsAndTimer(-3);
    EXPECT_EQ(run.pending(), Lines{"energy 3600"}) << "the refill begins now";
}

TEST(Notifications, typesKeepAnHourApart) {
    Reminding run;
    run.museumFullIn(4000);
    run.manager().createEnergyNotification(7600);
    EXPECT_EQ(run.pending(), (Lines{"museum 4000", "energy 7600"})) << "exactly an hour apart";
    // This would be 3599 seconds before the energy at 7600, one too few.
    run.museumFullIn(4001);
    EXPECT_EQ(run.pending(), (Lines{"museum 4000", "energy 7600"})) << "a refused museum keeps the earlier one";
    run.manager().createEnergyNotification(3600);
    EXPECT_EQ(run.pending(), Lines{"museum 4000"}) << "a refused energy leaves none";

    // The museum fired 600 seconds ago. An energy in 2999 would follow it by 3599 seconds and is
    // refused; one in 3000 makes the full hour.
    run.pass(4600);
    run.manager().createEnergyNotification(2999);
    EXPECT_EQ(run.pending(), Lines{"museum 4000"}) << "one that fired ten minutes ago still counts";
    run.manager().createEnergyNotification(3000);
    EXPECT_EQ(run.pending().back(), "energy 3000");
}

TEST(Notifications, aStartSchedulesAgainWhatIsStillDue) {
    Reminding run;
    run.museumFullIn(9000);
    run.manager().createEnergyNotification(1000);
    // The delays shrink by the time away: 9000 - 1800 leaves 7200 for the museum, and 7000 seconds
    // later 200. The energy was due after 1000, so it is withdrawn and its flag is cleared.
    run.restart(1800);
    EXPECT_EQ(run.pending(), Lines{"museum 7200"});
    EXPECT_FALSE(run.manager().getNotificationBools()[energy]);
    run.restart(7000);
    EXPECT_EQ(run.pending(), Lines{"museum 200"});
    run.restart(100, "museum");
    EXPECT_TRUE(run.calls.empty()) << "the notification that launched the game is over";
}

TEST(Notifications, aScheduleWithoutDateOrSecondsIsNone) {
    // Both flags claim a notification, but the museum has no date and the weekly one an empty date
    // and seconds that are no number. The energy asks for the museum's very delay, so it would be
    // refused if that entry still counted.
    Reminding run({.boxes = "{'profile': {'notificationBools': {'museum': true, 'weekly': true}, 'enabledTypes': 3,"
                            "'notificationInfo': {'museum': {'seconds': 500}, 'weekly': {'date': {}, 'seconds': 'x'}}}}"});
    run.restart(0);
    run.manager().createEnergyNotification(500);
    EXPECT_EQ(run.pending(), Lines{"energy 500"});
}

TEST(Notifications, theWeeklyOneGivesWayAndComesOnlyOnce) {
    Reminding run;
    // From Monday 9:00, where the calendar starts, to Sunday 15:00.
    constexpr int untilSunday = 6 * 86'400 + 6 * 3600;
    run.manager().createWeeklyNotification();
    EXPECT_EQ(run.pending(), Lines{"plain " + encode(untilSunday)});
    // The index moves on by one per round, although each round starts the manager twice, and after
    // 5 it begins again at 1.
    for (const int index : {2, 3, 4, 5, 1}) {
        run.restart(0);
        run.restart(0, "unknown");
        EXPECT_EQ(run.manager().records.getWeeklyNotificationIndex(), index);
    }
    // The museum would come 2000 seconds after the energy and is refused, so the energy and the
    // weekly one remain. At untilSunday it is 4000 away from the energy and takes the place of the
    // weekly one, which is then refused when asked for again.
    run.manager().createEnergyNotification(untilSunday - 4000);
    run.museumFullIn(untilSunday - 2000);
    EXPECT_EQ(run.pending().size(), 2u) << "the energy refuses the museum before the weekly one gives way";
    run.museumFullIn(untilSunday);
    run.manager().createWeeklyNotification();
    EXPECT_EQ(run.pending(), (Lines{"energy " + encode(untilSunday - 4000), "museum " + encode(untilSunday)}));
}

TEST(Notifications, remindersFindTheirDayOfTheWeek) {
    Reminding run;
    run.manager().canCancelAlert();
    run.manager().canCancelAlert();
    // Two calls leave a single reminder, for Friday 17:00. Days count from Sunday as 1, so Friday
    // is the 6 used below.
    EXPECT_EQ(run.pending(), Lines{"plain " + encode(4 * 86'400 + 8 * 3600)});
    run.pass(4 * 86'400 + 8 * 3600);
    // The very moment counts as 0 seconds away; one second later the next match is a week off,
    // less that second.
    EXPECT_EQ(run.manager().getSecondsToDate({.wday = 6, .hour = 17}), 0);
    run.pass(1);
    EXPECT_EQ(run.manager().getSecondsToDate({.wday = 6, .hour = 17}), 604'799);

    run.pass(18 * 3600 - 1); // Saturday, 11:00
    run.manager().canCancelAlert();
    run.manager().createDailyRewardNotification("n_weekend");
    // 23 hours lead to Sunday 10:00. The Friday reminder is gone from the list, so it was
    // cancelled as well.
    EXPECT_EQ(run.pending(), Lines{"dailyReward 82800"});
    run.restart(0, "dailyReward");
    EXPECT_FALSE(run.manager().getNotificationBools()[dailyRewards]);
}

TEST(Notifications, aRatingIsAskedForAfterThreeLevelsBeyondTheFifth) {
    Reminding run;
    for (int i = 0; i < 3; ++i) run.manager().setTimesPlayedThisSession();
    run.profile.changeLevel("5a");
    EXPECT_FALSE(run.manager().showRateUsPopUp());
    run.profile.changeLevel("10");
    EXPECT_TRUE(run.manager().showRateUsPopUp());
    EXPECT_FALSE(run.manager().showRateUsPopUp());

    run.game.ports.device->facts.platform = "Android";
    // Button 1 leaves the player unrated, so the question can come back; button 2 marks the game
    // as rated and opens the page.
    run.manager().onRateUsAlert(1);
    EXPECT_FALSE(run.profile.getIsRated());
    run.manager().onRateUsAlert(2);
    EXPECT_TRUE(run.profile.getIsRated());
    EXPECT_EQ(Value(run.take("openRatingPage")), json("[['amazon']]"));
}

TEST(Notifications, aPushedMessageBecomesAnAlertOnAPhone) {
    // The data picks the text: none shows the plain message, a discount wins over a selected
    // action, and data with neither shows nothing. On Linux no alert appears even for the plain
    // message.
    const struct {
        std::string platform, data, texts;
    } cases[] = {
        {"Android", "null", "|Message||Hello||OK|"},
        {"iPhone OS", "{'discount': 10, 'actionSelected': 2}", "|Discount!||Hello||OK|"},
        {"Android", "{'actionSelected': 2}", "|Button Pressed!||ButtonID:2||OK|"},
        {"Android", "{'other': 1}", ""},
        {"Linux", "null", ""},
    };
    for (const auto& row : cases) {
        Reminding run({.answers = "{'push': [{'after': 10, 'message': 'Hello', 'data': " + row.data + "}]}"});
        run.game.ports.device->facts.platform = row.platform;
        run.manager().signForPushNotification();
        run.step(2);
        EXPECT_EQ(textsIn(*run.game.stage.alerts), row.texts) << row.platform << row.data;
    }
}

TEST(Notifications, aDesktopLogsThemAndNeverGivesAnIdTwice) {
    Reminding run;
    int arrived = 0;
    run.listeners.listen<Notification>([&](const Notification&) { ++arrived; });
    // Every call puts new ports into the game, as a new start would. A reference from an earlier
    // call must not be used after that, which is why only the id is kept from the first.
    const auto startPort = [&]() -> NotificationsPort& {
        useDesktopPorts(run.game);
        return *run.game.ports.notifications;
    };
    const std::string saved = startPort().schedule(1, {.alert = "old"});
    // The clock goes back an hour, so an id made from the time alone, or from a count that starts
    // anew, could repeat. If it did, cancelling the saved id would also take away the new
    // notification, and none would arrive.
    run.pass(-3600);
    NotificationsPort& port = startPort();
    EXPECT_NE(port.schedule(0.1, {.alert = "new"}), saved);
    port.cancel(saved);
    run.step(10);
    EXPECT_EQ(arrived, 1);
    EXPECT_EQ(takeLogLines("notification "), 3);
}
