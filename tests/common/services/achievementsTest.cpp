// Ranks and achievements, and what the game service hears of them.
#include "common/services/scriptedGame.h"
#include "profile/achievementManager.h"
#include "profile/playerRankManager.h"
#include "profile/totals.h"
#include "services/gameNetworkService.h"

namespace {

// A scripted game that notes the code name of each achievement in the order of the announcements.
// Tests feed `stats` and compare `earned`, which grows until a test clears it.
struct Earning : ScriptedGame {
    explicit Earning(const Setup& setup = {}) : ScriptedGame(setup) {
        listeners.listen<AchievementEarned>([this](const AchievementEarned& event) { earned.emplace_back(event.codeName); });
    }
    void signIn() {
        game.kv_gameNetworkService->initialize();
        // Signing in is answered later, so a step is needed before the game counts as signed in.
        step();
    }
    void add(Statistic category, double value) { stats.recordStats({.category = category, .type = "total", .value = value}); }
    // Records just the two fields that achievements look at here. A level may be a number or, for
    // a side level, a text such as "2a".
    void win(int area, Key level, bool isPerfect) {
        stats.recordStats({.category = "levelStats", .type = "table", .value = Value::List{true, isPerfect},
                           .index = {1, area, level}, .valueName = {"completed", "perfect"}, .valueType = {"bool", "bool"}});
    }

    AchievementManager& stats = *game.achievementManager;
    Lines earned;
};

/// Brings a statistic to its mark, or to just short of it.
using Deed = std::function<void(Earning&, bool reachesMark)>;

Deed count(Statistic category, int mark) {
    // The first call adds mark - 1 and the second adds 1: for 30 deaths that is 29 and then 1. The
    // order matters, because the amounts only reach the mark together.
    return [=](Earning& run, bool reachesMark) { run.add(category, reachesMark ? 1 : mark - 1); };
}

Deed winLevel(int area, int level) {
    // Just short of the mark is the side level of the same number: winning 18a must not count as
    // winning 18.
    return [=](Earning& run, bool reachesMark) { run.win(area, reachesMark ? Key(level) : Key(std::to_string(level) + "a"), false); };
}

/// The 18th perfect level is a side level.
Deed perfectArea(int area) {
    return [=](Earning& run, bool reachesMark) {
        if (reachesMark) return run.win(area, "2a", true);
        // All 18 numbered levels are completed, but the last one without perfection. That makes 17
        // perfect levels and also shows that completing the area is not enough.
        for (int level = 1; level <= 18; ++level) run.win(area, level, level < 18);
    };
}

Deed completePack(int pack) {
    return [=](Earning& run, bool reachesMark) {
        // The pack is recorded as incomplete first, so the mere presence of its entry must earn
        // nothing.
        run.stats.recordStats({.category = "artifactPacks", .type = "table", .value = Value::List{reachesMark},
                               .index = {pack}, .valueName = {"completed"}, .valueType = {"bool"}});
    };
}

} // namespace

// Each row gets a game of its own and runs its deed three times: once short of the mark, once
// reaching it and once beyond. Gold for the first mark goes 9999, 10000, 10001, and only the
// middle step may announce anything.
TEST(Achievements, eachIsEarnedOnItsMarkAndNotBefore) {
    const std::pair<const char*, Deed> cases[] = {
        {"kv_progress_01", winLevel(1, 1)},
        {"kv_progress_02", count("artifacts_total", 1)},
        {"kv_progress_03", count("collapseEscaped_total", 1)},
        {"kv_progress_04", winLevel(1, 18)},
        {"kv_progress_05", winLevel(2, 18)},
        {"kv_progress_06", winLevel(3, 18)},
        {"kv_progress_07", winLevel(4, 18)},
        {"kv_progress_08", completePack(1)},
        {"kv_progress_09", completePack(2)},
        {"kv_progress_10", completePack(3)},
        {"kv_progress_11", completePack(4)},
        {"kv_skill_01", [](Earning& run, bool reachesMark) { run.win(2, 3, reachesMark); }},
        {"kv_skill_02", perfectArea(1)},
        {"kv_skill_03", perfectArea(2)},
        {"kv_skill_04", perfectArea(3)},
        {"kv_skill_05", perfectArea(4)},
        {"kv_unlock_01", count("maps_purchased_total", 1)},
        {"kv_unlock_02", count("outfits_purchased_total", 1)},
        {"kv_luck_01", count("junk_jackpot_total", 1)},
        {"kv_luck_02", count("gems_jackpot_total", 1)},
        {"kv_grind_01", count("moleCrushed_total", 30)},
        {"kv_grind_02", count("batCrushed_total", 15)},
        {"kv_grind_03", count("frogCrushed_total", 10)},
        {"kv_grind_04", count("gold_total", 10'000)},
        {"kv_grind_05", count("gold_total", 25'000)},
        {"kv_grind_06", count("gold_total", 60'000)},
        {"kv_grind_07", count("diggerFall_total", 1000)},
        {"kv_grind_08", count("deaths_total", 30)},
        {"kv_grind_09", count("bounces_total", 50)},
        {"kv_grind_10", count("slides_total", 50)},
        {"kv_social_01", [](Earning& run, bool reachesMark) {
             // The first record is false, so being recorded is not enough here either.
             run.stats.recordStats({.category = "likedUs", .type = "bool", .value = reachesMark});
         }},
    };
    for (const auto& [codeName, deed] : cases) {
        SCOPED_TRACE(codeName);
        Earning run;
        deed(run, false);
        EXPECT_EQ(std::ranges::count(run.earned, codeName), 0);
        // The approach may earn other achievements on its way: 24,999 gold passes the mark of
        // 10,000. They are dropped so that the comparison below can demand exactly one name.
        run.earned.clear();
        deed(run, true);
        deed(run, true);
        // Two deeds but one entry: passing the mark again must not announce it again, nor may
        // anything else be earned by this last step.
        EXPECT_EQ(run.earned, Lines{codeName});
        EXPECT_TRUE(run.game.boxes.box("achievements").get<bool>(codeName));
    }
}

TEST(Achievements, anOlderProfileEarnsAtItsNextRecordWhatItsStatisticsMerit) {
    const std::string boxes = "{'achievements': {'kv_grind_04': true}, 'stats': {'gold_total': 30000, 'perfect_total': 1,"
                              "'levelStats': {'1': {'1': {'1': {'completed': true}}}}}}";
    // Even a record with an empty value must start the check.
    for (const Value& value : {Value(1), Value()}) {
        Earning run({.boxes = boxes});
        EXPECT_EQ(run.earned, Lines{});
        run.stats.recordStats({.category = "dirtTiles_total", .type = "total", .value = value});
        // The statistic recorded has nothing to do with these three, so each record looks at all
        // achievements. With 30,000 gold the mark of 25,000 is met and that of 60,000 is not, and
        // the one for 10,000 is held already and stays silent.
        EXPECT_EQ(run.earned, (Lines{"kv_progress_01", "kv_skill_01", "kv_grind_05"}));
    }
}

TEST(Achievements, whatWasEarnedSignedOutIsReportedAtSignInWithoutABanner) {
    Earning run({.answers = "{'signedIn': true}"});
    run.add("deaths_total", 30);
    // Nothing may go to the service before sign-in, though the achievement is already earned in
    // the game.
    EXPECT_EQ(run.take("unlock"), Value::List{});
    run.signIn();
    run.add("slides_total", 50);
    // The same list shows both ways: what waited for the sign-in goes without a banner, and what
    // is earned afterwards goes with one.
    EXPECT_EQ(Value(run.take("unlock")), json("[{'id': 'kv_grind_08', 'showBanner': false}, {'id': 'kv_grind_10', 'showBanner': true}]"));

    // Changed while the game runs, so the store is looked up at the time of the report.
    run.game.ports.device->facts.targetStore = "google";
    run.stats.recordStats({.category = "likedUs", .type = "bool", .value = true});
    EXPECT_EQ(run.earned.back(), "kv_social_01");
    EXPECT_EQ(run.take("unlock"), Value::List{}) << "it has no id in that store";
}

TEST(Achievements, theListOfTheGameServiceIsTakenOverWhenItArrives) {
    Earning run({.answers = "{'signedIn': true, 'achievements': [{'id': 'kv_luck_01', 'isCompleted': true},"
                            "{'id': 'kv_luck_02'}, {'id': 'kv_grind_08'}, {'id': 'other', 'isCompleted': true}]}",
                 .boxes = "{'achievements': {'kv_luck_02': true, 'kv_grind_08': true}, 'stats': {'deaths_total': 30}}"});
    // Asked while signed out, this request is not made up for by the later sign-in, so the list
    // must be unchanged at first.
    run.stats.setupAchievements();
    run.signIn();
    EXPECT_EQ(run.stats.getEarnedCodeNames(), (std::vector<std::string_view>{"kv_luck_02", "kv_grind_08"})) << "asked signed out";
    run.stats.setupAchievements();
    // The list arrives only with this step.
    run.step();
    // The service adds kv_luck_01 and takes away kv_luck_02. It denies kv_grind_08 too, but the 30
    // deaths in the statistics still merit that one. Names unknown to the game are not stored.
    EXPECT_EQ(run.stats.getEarnedCodeNames(), (std::vector<std::string_view>{"kv_luck_01", "kv_grind_08"}));
    EXPECT_FALSE(run.game.boxes.box("achievements").has("other"));
}

// Experience grows at once, but the rank moves by one with each claim. A rank-up that waits for
// its claim also holds back the announcement of the next.
TEST(Ranks, aRankUpWaitsForItsClaim) {
    ScriptedGame run({.boxes = "{'profile': {'playerExperience': 340}}"});
    std::string heard;
    run.listeners.listen<XpValueChanged>([&](const XpValueChanged& event) { heard += encode(event.value) + " "; });
    run.listeners.listen<XpRankUp>([&](const XpRankUp&) { heard += "up "; });
    run.listeners.listen<XpRankUpClaimed>([&](const XpRankUpClaimed&) { heard += "claimed "; });
    ProfileManager& profile = run.profile;
    for (const int amount : {9, 1, 1000}) profile.setPlayerExperience(amount);
    // Starting from 340, the 350 needed for rank 2 is met by the second amount, and `up` comes
    // before the new value. The 1000 that follow add no second `up`, as the first is still
    // unclaimed.
    EXPECT_EQ(std::exchange(heard, {}), "349 up 350 1350 ");
    EXPECT_EQ(profile.getPlayerCurrentRank(), 1);
    EXPECT_FALSE(profile.hasLevelUpBeenClaimed());

    profile.claimRankUp();
    EXPECT_FALSE(profile.hasLevelUpBeenClaimed()) << "it suffices for the third rank too";
    profile.claimRankUp();
    EXPECT_TRUE(profile.hasLevelUpBeenClaimed());
    // The first claim finds 1350 enough for rank 3 and announces that at once. The second claim
    // leaves nothing open.
    EXPECT_EQ(heard, "claimed up claimed ");
    EXPECT_EQ(profile.getPlayerCurrentRank(), 3);
}

// Stored ranks outside 1 to 21 are brought back to the nearest end, so 0 reads as 1 and 22 as 21.
// The marks are running totals: rank 12 is left at 17,300 + 2,900 = 20,200, so 20,100 are missing
// when 100 are there. At the top rank there is no next mark, and both figures are expected to be
// -100.
TEST(Ranks, thePanelKnowsEveryStoredRank) {
    const struct {
        int stored, rank;
        const char* next;
        int missing, span, reward;
    } cases[] = {{1, 1, "2", 250, 350, 500},       {11, 11, "12", 17200, 2700, 1500}, {12, 12, "13", 20100, 2900, 1700},
                 {20, 20, "21", 52100, 4900, 3300}, {21, 21, "MAX", -100, -100, 3500}, {0, 1, "2", 250, 350, 500},
                 {22, 21, "MAX", -100, -100, 3500}};
    for (const auto& row : cases) {
        SCOPED_TRACE(row.stored);
        ScriptedGame run({.boxes = "{'profile': {'playerLevel': " + std::to_string(row.stored) + "}}"});
        PlayerRankManager& ranks = *run.profile.playerRankManager;
        // 100 points keep the missing amount and the whole span apart, as in 250 of 350 for rank
        // 1, and are too few for a rank-up.
        run.profile.setPlayerExperience(100);
        EXPECT_TRUE(run.profile.hasLevelUpBeenClaimed());
        EXPECT_EQ(ranks.getPlayerCurrentLevel(), row.rank);
        EXPECT_EQ(ranks.getPlayerNextLevel(), row.next);
        EXPECT_EQ(ranks.getExpNumbersForLevelPanel().current, row.missing);
        EXPECT_EQ(ranks.getExpNumbersForLevelPanel().next, row.span);
        EXPECT_EQ(ranks.getReward(row.rank).value, row.reward);
    }
}
