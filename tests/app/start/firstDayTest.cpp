// What the outside hears of a player's first day, over three starts of the game.
#include "app/visit.h"
#include "engine/base/failingDisk.h"
#include "profile/analyticsManager.h"

#include <gtest/gtest.h>

namespace {

using Lines = std::vector<std::string>;

/// The analytics events, achievements and notifications that reached their ports, in order.
Lines reportsOf(const Visit& visit) {
    Lines reports;
    std::istringstream printed(visit.out.str());
    for (std::string line; std::getline(printed, line);) {
        const Value event = decode(line).value();
        const Value& value = event["value"];
        if (event["call"] == "logEvent") {
            // An analytics event is a record whose first key is its name, so only that key is kept
            // and the details are dropped.
            reports.push_back(value.record().at(0).first);
        } else if (event["call"] == "unlock") {
            // An achievement sent without a banner is marked " again", which tells a repeated
            // report from a newly earned one.
            reports.push_back(value["id"].as<std::string>() + (value["showBanner"] == true ? "" : " again"));
        } else if (event["call"] == "schedule") {
            reports.push_back("schedule " + value["custom"]["alertType"].as<std::string>());
        } else if (event["call"] == "cancel") {
            reports.push_back("cancel");
        }
    }
    return reports;
}

Lines only(Lines lines, std::string_view start) {
    std::erase_if(lines, [&](const std::string& line) { return !line.starts_with(start); });
    return lines;
}

} // namespace

TEST(FirstDay, isReportedInOrder) {
    FailingDisk disk; // keeps the boxes from start to start
    const std::string boxes = FailingDisk::folder;
    const std::string phone = "seed 7\nanswer signedIn true\n";
    Lines earned;
    {
        // Each visit has a block of its own, so that it has ended before the next one opens the
        // same boxes.
        const Visit win(phone + "level 1 1 1\n600 skip lessons\n600 way DRRRRDLLLL\n15000 end", boxes);
        const Lines reports = reportsOf(win);
        // Keeps the iterators below within the list. Only the first four reports are fixed, and
        // more may follow them.
        ASSERT_GE(reports.size(), 4u);
        EXPECT_EQ(Lines(reports.begin(), reports.begin() + 4),
                  (Lines{"rewardedVideosMilestone-ads-1", "rewardedVideosMilestone-player-stats-1", "firstInteraction", "stage-1-1"}));
        earned = only(reports, "kv_");
        EXPECT_EQ(earned.at(0), "kv_progress_01");
    }
    {
        const Visit deaths(phone + "date 2026-01-05 10:05:00\nlevel\nD.T...E\nsssssss\n\n"
                                   "10000 press right\n45000 press right\n80000 press right\n100000 end", boxes);
        Lines expected;
        // At the second start the achievements of the first are sent once more, without banners
        // and before anything else.
        for (const std::string& codeName : earned) expected.push_back(codeName + " again");
        expected.insert(expected.end(), {"lives", "lives", "lives", "schedule energy"});
        Lines reports = reportsOf(deaths);
        // Reports on stages are left out, so their number and place do not matter here.
        std::erase_if(reports, [](const std::string& report) { return report.starts_with("stage"); });
        EXPECT_EQ(reports, expected);
        // The three presses lead to three deaths, each reported as "lives", and leave him 2
        // points.
        EXPECT_EQ(deaths.profile().getPlayerEnergy(), 2);
    }
    // This is 61 minutes after the second start, by which time the energy is back at 5. The script
    // does not sign the player in, and no achievement is sent again either.
    const Visit back("date 2026-01-05 11:06:00\nnotification energy\nscene mainMenu\n1000 end", boxes);
    EXPECT_EQ(reportsOf(back), Lines{});
    EXPECT_EQ(back.profile().getEnergyPointsAndTimer().energyPointsCurrent, 5);
    // The count is kept in the boxes, so it shows that all three starts used the same profile.
    EXPECT_EQ(back.profile().analyticsManager->get("numberOfSessions"), 3);
}
