// The services that no screen uses.
#include "common/services/scriptedGame.h"
#include "ports/scriptedAds.h"
#include "services/dormant/adServices.h"
#include "services/dormant/facebookService.h"
#include "services/dormant/iCloudService.h"
#include "services/dormant/rewards.h"
#include "services/finishedShowingAdd.h"

namespace {

constexpr double day = 86'400;

// Single quotes stand for double ones, which json() puts back before decoding. Each key is a call
// and its value the answer to it. Some entries are odd on purpose: a friend whose id is a path, a
// request without a sender, and a share answer in which the post id 77 sits between other text.
// The likes lie under '1_77', the player's own id joined to that of the post.
const std::string network = R"({'social': {
    'login': 'secret', 'me': {'id': '1'},
    '/scores': {'data': [{'score': 9, 'user': {'id': '1', 'name': 'Me'}}, {'score': 4, 'user': {'id': '22', 'name': 'Ana'}}]},
    'me/friends': {'data': [{'id': '22', 'name': 'Ana'}, {'id': '../../profile', 'name': 'Thief'}]},
    'me/apprequests': {'data': [{'id': 'a', 'message': 'give me an energy!', 'from': {'id': '22'}},
                                {'id': 'b', 'message': 'here is your energy', 'from': {'id': '22'}},
                                {'id': 'c', 'message': 'test'}]},
    'share': 'done?post_id=77&more', '1_77': {'likes': {'summary': {'total_count': 5}}}}})";

// Both events land in one list in order of arrival, so a test can count the updates and look at
// the latest.
struct Socializing : ScriptedGame {
    Socializing() : ScriptedGame({.answers = network}) {
        listeners.listen<UpdateAllFacebookInfo>([this](const auto& event) { news.push_back(event.target); });
        listeners.listen<UpdateRequestsAndCampaigns>([this](const auto& event) { news.push_back(event.target); });
    }
    std::vector<SocialNews> news;
    // Optional, so that a test can destroy the service while answers are still on their way.
    std::optional<FacebookService> service{std::in_place, game};
};

struct Advertising : ScriptedGame {
    // Each map entry becomes one scripted report: "on" names the call that sets it off and "with"
    // holds the decoded answer. The port is replaced here, so the ad service under test has to be
    // built after this object.
    Advertising(const std::string& bridge, const std::map<std::string, std::string>& reportsByCall) : ScriptedGame({.answers = "{'online': true}"}) {
        Value::List reports;
        for (const auto& [call, report] : reportsByCall) reports.push_back(Value::Record{{"on", call}, {"to", "setListener"}, {"with", json(report)}});
        game.ports.ads = newScriptedAds(game, Value::Record{{bridge, Value::Record{{"reports", reports}}}});
        listeners.listen<FinishedShowingAdd>([this](const FinishedShowingAdd&) { ++finished; });
    }
    int videosWatched() { return game.boxes.box("criticalSave").get<int>("videoReward_timesWatched"); }
    int finished = 0;
};

} // namespace

TEST(Dormant, friendsEarnTheNextTier) {
    // The tier found lies above the number of friends, so 10 friends lead to 20 and not to 10. At
    // 140 the answer is tier 3 again, while 80000 below yields nothing at all, so a caller must
    // test the result before using it.
    for (const auto& [friends, tier] : {std::pair{0, 3}, {4, 5}, {10, 20}, {139, 80000}, {140, 3}}) {
        EXPECT_EQ(getNextFriendRewards(friends)->tier, tier) << friends;
    }
    EXPECT_EQ(getNextFriendRewards()->tier, 10);
    EXPECT_FALSE(getNextFriendRewards(80000));
}

TEST(Dormant, aStreakOffersItsRewardOnceADay) {
    ScriptedGame run;
    DailyRewardManager daily(run.game);
    // Each row moves the calendar on from the row before. One day later the streak grows from 1 to
    // 2 to 3; a gap of two days puts it back to 1.
    for (const auto& [daysLater, streak] : {std::pair{0, 1}, {1, 2}, {1, 3}, {2, 1}}) {
        run.pass(daysLater * day);
        EXPECT_TRUE(daily.canShowPopUp());
        // Asked twice because asking must not use up the offer; popUpIsShown() does that.
        EXPECT_TRUE(daily.canShowPopUp());
        EXPECT_EQ(daily.getCurrentDay(), streak);
        daily.popUpIsShown();
        EXPECT_FALSE(daily.canShowPopUp());
    }
}

TEST(Dormant, aLoginReadsFriendsAndRequestsAndKeepsItsSecret) {
    Socializing run;
    run.pass(15 * day + 1);
    run.service->facebookLogin();
    run.step(10);
    ASSERT_EQ(run.news.size(), 1u);
    // The friend whose id is a path must not turn up in the table, nor in the pictures loaded
    // below.
    EXPECT_EQ(valueOf(run.news[0].facebookTableForFriendsWithPhotos),
              json("{'1': {'id': '1', 'name': 'Me', 'displayPicture': '', 'score': 9, 'me': true},"
                   "'22': {'id': '22', 'name': 'Ana', 'displayPicture': 'temporary/22.png', 'score': 4, 'me': false}}"));
    // The text of a request decides its list: 'a' asks, 'b' gives, and 'c', which has no sender,
    // is in neither.
    EXPECT_EQ(valueOf(run.news[0].askEnergyRequests), json("{'a': {'message': 'give me an energy!', 'from': '22'}}"));
    EXPECT_EQ(run.news[0].giveEnergyRequests.size(), 1u);
    // This has to come before take(), which forgets all calls; afterwards the search would have no
    // calls to look through.
    EXPECT_EQ((encode(run.calls) + run.game.boxes.box("profile").dump()).find("secret"), std::string::npos);
    EXPECT_EQ(run.take("loadPicture"), Value::List{"22.png"});

    run.service->facebookLogin();
    run.step(10);
    ASSERT_EQ(run.news.size(), 2u);
    EXPECT_FALSE(run.news[1].facebookTableForFriendsWithPhotos) << "the last full update is fresh";
    EXPECT_TRUE(run.news[1].askEnergyRequests.empty()) << "they are known";

    // The service goes away right after the login, before any frame has run. The ten frames that
    // follow must neither reach it nor add to the news.
    run.service->facebookLogin();
    run.service.reset();
    run.step(10);
    EXPECT_EQ(run.news.size(), 2u);
}

TEST(Dormant, aCampaignCollectsLikesForThreeDays) {
    Socializing run;
    run.service->facebookLogin();
    run.service->startCampaign();
    run.step(10);
    run.service->getPostLikes("77");
    // Two days after its start the campaign is active and after four it is over, so the two rounds
    // lie on either side of the three days. The likes stay at 5 when it ends.
    for (const bool isActive : {true, false}) {
        run.pass(2 * day);
        run.service->updateRequestsAndCampaigns();
        run.step(10);
        EXPECT_EQ(run.news.back().currentCampaign.isCampaignActive, isActive);
        EXPECT_EQ(run.news.back().currentCampaign.likes, 5);
    }
}

TEST(Dormant, anInterstitialWaitsForPlayAndMoreThanFiveMinutes) {
    Advertising run("admob", {{"load", "{'phase': 'loaded'}"}, {"show", "{'phase': 'shown'}"}});
    AdmobService ads(run.game);
    ads.userIsPlaying();
    // Exactly 300 seconds are not enough yet, and showAd() then finishes nothing.
    run.pass(300);
    EXPECT_FALSE(ads.checkIfReady());
    ads.showAd();
    run.step();
    ads.userIsPlaying();
    EXPECT_EQ(run.take("load").size(), 1u);
    EXPECT_EQ(run.finished, 0);

    // Ten seconds before the year ends, so that the pass(10) below crosses into the next one. The
    // ad is ready again then, although far less than five minutes have gone by since the last was
    // shown.
    run.game.calendar.time = secondsOf({.year = 2026, .month = 12, .day = 31, .hour = 23, .min = 59, .sec = 50});
    EXPECT_TRUE(ads.checkIfReady());
    ads.showAd();
    run.step();
    EXPECT_EQ(run.finished, 1);
    ads.userIsPlaying();
    EXPECT_FALSE(ads.checkIfReady());
    run.pass(10);
    EXPECT_TRUE(ads.checkIfReady()) << "a new year has begun";
}

TEST(Dormant, aVideoTellsWhenTheNextMayCome) {
    // The wait is read out of the text of the response. Of its 90 seconds 20 have passed at the
    // end, which leaves 70, told as 1 minute and 10 seconds.
    Advertising run("vungle", {{"show", "{'type': 'adEnd', 'response': 'wait for at least 90 seconds'}"}});
    VungleService ads(run.game);
    ads.showAd();
    EXPECT_EQ(run.videosWatched(), 0);
    run.pass(2);
    ads.showAd();
    run.step();
    run.pass(20);
    EXPECT_EQ(run.finished, 1);
    EXPECT_EQ(run.videosWatched(), 1);
    EXPECT_EQ(ads.timeRemainingForNextAd(), (TimeRemaining{.minutes = 1, .seconds = 10}));
}

TEST(Dormant, onlyAShownRewardedAdStampsItsDate) {
    // Both rounds report 'shown' and both finish, so the game goes on even after an error. The
    // five minutes until the next rewarded ad begin only in the round without one.
    for (const bool isError : {false, true}) {
        Advertising run("fuse", {{"show", "{'phase': 'shown', 'isError': " + encode(isError) + "}"}});
        FuseService ads(run.game);
        run.pass(400);
        ads.showAdRewarded();
        run.step();
        ads.userIsPlaying();
        EXPECT_EQ(run.finished, 1);
        EXPECT_EQ(ads.timeRemainingForNextAdRewarded().minutes, isError ? 0 : 5);
        EXPECT_FALSE(ads.checkIfReadyNonRewarded());
    }
}

TEST(Dormant, theCloudGivesBackItsRecord) {
    ScriptedGame run({.answers = "{'cloudAccount': 'ok'}"});
    ICloudService cloud(*run.game.ports.cloud);
    cloud.checkIfiCloudAvailable();
    // Saving and retrieving are called back to back, with no frame between them, so the caller
    // need not wait for one to end before it starts the other.
    cloud.saveSimpleRecord();
    cloud.retrieveRecord();
    run.step();
    EXPECT_TRUE(cloud.isAvailable);
    EXPECT_EQ(cloud.record.value().content["amount"], 1);
}
