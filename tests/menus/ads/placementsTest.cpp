// The five placements and their networks, through the facade.
#include "menus/ads/adStage.h"

namespace {

using Answers = std::vector<bool>;

// The inner quotes belong to the text, because these names are put into the lists of the
// configuration as they are.
const std::string interstitial = "'interstitial'", video = "'incentivizedInterstitial'", both = interstitial + ", " + video;
const std::string loadsInterstitial = report("cacheInterstitial", 100, "InterstitialLoaded", loaded);
const std::string closesInterstitial = report("showInterstitial", 1000, "InterstitialClosed");
const std::string loadsVideo = report("cacheIncentivizedInterstitial", 100, "IncentivizedInterstitialLoaded", loaded);
const std::string debug = "{'debug': true}";

// A video that ends `after` ms from its start, with the reward unless told otherwise. A number
// limits the report to that one showing.
std::string endsVideo(double after, const std::string& with = rewardEarned, int call = 0) {
    return report("showIncentivizedInterstitial", after, "IncentivizedInterstitialClosed", with, call);
}
// This bridge is a factory, so the reports belong to each object it makes. Those objects appear in
// the calls as QVNAdXFactory.1, .2 and so on.
std::string adxBridges(const Lines& reports) { return "'QVNAdXFactory': {'makes': {'reports': " + listOf(reports) + "}}"; }

} // namespace

// Setting the bridges up

TEST(AdsBridges, areSetUpOnceAndInOrder) {
    const std::string closed = "registerInterstitialClosedCallback", videos = "registerVideoCallbacks", loads = "registerInterstitialLoadedCallback";
    const std::string videoLoads = "registerIncentivizedInterstitialLoadedCallback", videoEnds = "registerIncentivizedInterstitialClosedCallback";
    const std::string refresh = "setAutorefresh {'autorefresh':false}", banners = "registerBannerLoadedCallback";
    struct Row {
        std::string network, bridge;
        Lines calls;
        std::string told{}, model{};
    };
    // Every network is asked for four types and must still be set up once. Closing is registered
    // before init where there is an init, so that no early report is lost. Vungle's missing
    // operation is left out of its list, and mopub on an iPad skips init because its interstitial
    // id is for phones.
    for (const Row& row : {
             Row{"applovin", "QVNAppLovin", {closed, "init", videos, loads, videoLoads, videoEnds}},
             Row{"chartboost", "QVNChartboost", {closed, "init {'appId':'secret1','appSignature':'secret2'}", videos, loads, videoLoads, videoEnds,
                                                 "registerMoreGamesClosedCallback", "registerMoreGamesFailCallback"}},
             Row{"vungle", "QVNVungle", {closed, "init {'appId':'secret1'}", videos, "registerInterstitialInvalidatedCallback", videoEnds},
                 "'lacks': ['registerIncentivizedInterstitialAvailabilityChangedCallback']"},
             Row{"mopub", "QVNMoPub", {closed, "init {'interstitialId':'secret5','appstoreID':'7'}", videos, refresh, banners, loads, videoLoads, videoEnds}},
             Row{"mopub", "QVNMoPub", {closed, videos, refresh, banners, loads, videoLoads, videoEnds}, "", "iPad"},
             Row{"adx", "QVNAdXFactory", {"new", "registerBlockInterface", "init {'bannerId':'secret3','interstitialId':'secret4'}", refresh, banners, loads, closed},
                 "'makes': {}"},
         }) {
        AdStage stage({.networks = {network(row.network, both + ", 'banner', 'moreGames'")}, .types = "{}", .bridges = bridge(row.bridge, {}, row.told),
                       .facts = {.platform = "iPhone OS", .model = row.model}});
        // Delivers the configuration without running a frame, which keeps calls that load ads out
        // of the list.
        stage.engine.inbox.deliver();
        Lines calls = stage.takeCalls();
        // Cuts off the name of the bridge, up to and including the first space.
        for (std::string& call : calls) call.erase(0, call.find(' ') + 1);
        EXPECT_EQ(calls, row.calls) << row.network;
    }
}

// Interstitials

TEST(AdsInterstitial, skipsFirstCallsAndKeepsTheCutOff) {
    // Two calls are skipped, then a cut-off of 60 s holds for Post-Game but not for shop. Both
    // screens draw on the same loaded ad.
    AdStage stage({.networks = {network("applovin", interstitial)},
                   .configs = "{'interstitial': {'showAfterCalls': 2, 'cutOffTimer': 60}}",
                   .types = "{'interstitials': {'Post-Game': {}, 'shop': {'ignoreCutOff': true}}}",
                   .bridges = bridge("QVNAppLovin", {loadsInterstitial, closesInterstitial})});
    EXPECT_FALSE(stage.ads.showInterstitial("Post-Game")); // It counts, though nothing is configured yet.
    stage.wait(500);
    EXPECT_FALSE(stage.ads.showInterstitial("Post-Game"));
    // The first call was counted before there was a configuration and logged nothing, so the line
    // comes from the second call alone.
    EXPECT_EQ(takeLogLines("Still skipping calls"), 1);
    EXPECT_TRUE(stage.ads.showInterstitial("Post-Game"));
    EXPECT_FALSE(stage.ads.hasInterstitialReadyForScreen("shop")) << "both screens shared the ad";
    EXPECT_FALSE(stage.ads.showInterstitial("shop"));
    stage.calls.clear();
    // The ad closes 1000 ms after it opens, so it is still up at this point.
    stage.wait(900);
    EXPECT_EQ(stage.takeCalls(), Lines{}) << "nothing is cached under an ad";

    stage.wait(58'000);
    EXPECT_EQ(stage.signals, (Lines{"kQVWillBlockUI", "closedInterstitial"}));
    // The calendar leaps far past the cut-off, but 58.9 s of playing time have passed since the ad
    // opened. The cut-off counts the latter and still holds.
    stage.suspendFor(1000);
    EXPECT_FALSE(stage.ads.showInterstitial("Post-Game"));
    EXPECT_TRUE(stage.ads.showInterstitial("shop"));
    // One frame more than the cut-off, so it is over even if the ad for shop has started it anew.
    // That ad closed a second into this wait.
    stage.wait(60'010);
    EXPECT_TRUE(stage.ads.showInterstitial("Post-Game"));
    EXPECT_EQ(stage.takeCalls("show").size(), 2u);
}

TEST(AdsInterstitial, cachesOneScreenAtATimeByPriority) {
    // The keys stand out of order on purpose: the priorities 0 and 2 come first, then the screen
    // without one. A priority of -1, a chance of 0 or an empty list of networks keeps a screen
    // from being loaded.
    AdStage stage({.networks = {network("chartboost", interstitial)},
                   .types = "{'interstitials': {'last': {}, 'never': {'initialLoadPriority': -1}, 'off': {'prob': 0}, 'lonely': {'networks': []},"
                            " 'second': {'initialLoadPriority': 2}, 'first': {'initialLoadPriority': 0}}}",
                   .bridges = bridge("QVNChartboost", {report("cacheInterstitial", 16'000, "InterstitialLoaded", "{'loaded': true, 'screen': 'first'}", 1)})});
    // Each wait must see exactly one request, for the next screen in order.
    for (const std::string screen : {"first", "second", "last"}) {
        stage.wait(14'900);
        EXPECT_EQ(stage.takeCalls("cache"), Lines{"QVNChartboost cacheInterstitial {'screen':'" + screen + "'}"});
    }
    stage.wait(60'000);
    EXPECT_EQ(stage.takeCalls(), Lines{});
    EXPECT_EQ(takeLogLines("QVAds :: WARNING :: No networks configured for lonely"), 1);

    // The late ad reached the callback of the second screen, which ignored it. The adapter still holds it.
    EXPECT_FALSE(stage.ads.hasInterstitialReadyForScreen("first") || stage.ads.hasInterstitialReadyForScreen("second"));
    EXPECT_TRUE(stage.ads.showInterstitial("first"));
    EXPECT_EQ(stage.takeCalls(), Lines{"QVNChartboost showInterstitial {'screen':'first'}"});
}

TEST(AdsInterstitial, aSlowNetworkStillFillsTheCacheAfterTheNextHasFailed) {
    // Applovin is drawn first by its weight and answers after 12 s. Mopub has weight 0, so it is
    // asked next, and refuses after 100 ms.
    AdStage stage({.networks = {network("applovin", interstitial), network("mopub", interstitial, "'weight': 0")},
                   .bridges = bridge("QVNAppLovin", {report("cacheInterstitial", 12'000, "InterstitialLoaded", loaded)}) + ", " +
                              bridge("QVNMoPub", {report("cacheInterstitial", 100, "InterstitialLoaded", notLoaded)})});
    stage.wait(4900);
    EXPECT_EQ(stage.takeCalls("cache"), Lines{"QVNAppLovin cacheInterstitial"});
    // True although no ad is there yet: the display is put off until the loading ends.
    EXPECT_TRUE(stage.ads.showInterstitial("Post-Game"));
    // Brings the time to 12.9 s, past the refusal of mopub and past the late ad of applovin.
    stage.wait(8000);
    EXPECT_EQ(stage.takeCalls(), Lines{"QVNMoPub cacheInterstitial"}) << "the pass has answered false, so nothing is shown";
    // The late ad no longer opens by itself but is kept for the next request.
    EXPECT_TRUE(stage.ads.hasInterstitialReadyForScreen("Post-Game"));
}

TEST(AdsInterstitial, anUnknownTagShowsThreeTimesInTenAndLeavesTheRulesChanceAlone) {
    AdStage stage({.networks = {network("applovin", interstitial)}, .bridges = bridge("QVNAppLovin", {loadsInterstitial, closesInterstitial})});
    // A copy of the generator's state. If it is equal at the end, the ads have drawn their chances
    // elsewhere and the course of the game does not depend on them.
    const Random rules = stage.engine.random;
    for (int i = 0; i < 500; ++i) {
        // Long enough for an ad to close after 1000 ms and for the next to load in 100 ms, so that
        // each attempt finds one ready and only chance decides.
        stage.wait(1300);
        stage.ads.showInterstitial("unknown");
    }
    // 500 attempts at three in ten give 150. The tolerance is more than three standard deviations,
    // which are about 10 each.
    EXPECT_NEAR(double(stage.takeCalls("show").size()), 150, 35);
    EXPECT_EQ(stage.engine.random, rules);
}

TEST(AdsInterstitial, aPutOffDisplayComesUnlessAVideoCameBetween) {
    for (const bool hasVideo : {false, true}) {
        // The interstitial needs 3 s to load, while the video is ready after 100 ms and over 500
        // ms after its start. It has thus long ended when the interstitial arrives, and yet it
        // cancels the display.
        AdStage stage({.networks = {network("applovin", both)},
                       .bridges = bridge("QVNAppLovin", {report("cacheInterstitial", 3000, "InterstitialLoaded", loaded), loadsVideo, endsVideo(500)})});
        stage.wait(500);
        EXPECT_TRUE(stage.ads.showInterstitial("Post-Game"));
        if (hasVideo) stage.offer();
        stage.wait(3000);
        EXPECT_EQ(stage.takeCalls("showInterstitial").size(), hasVideo ? 0u : 1u);
        EXPECT_EQ(takeLogLines("Display aborted due to ignore pending"), int(hasVideo));
    }
}

TEST(AdsInterstitial, anAdThatNeverClosesEndsWithTimeOrASuspension) {
    // The bridge reports no closing, so the library itself must end the ad. The two scripted
    // answers are used up further down, after the long suspensions.
    AdStage stage({.networks = {network("applovin", interstitial)},
                   .bridges = bridge("QVNAppLovin", {loadsInterstitial}, "'answers': {'hasInterstitialReady': [true, false]}")});
    stage.wait(500);
    stage.ads.showInterstitial("Post-Game");
    // One frame short of 15 s, the ad still counts as open. The next frame frees the place for
    // another.
    stage.wait(14'990);
    EXPECT_FALSE(stage.ads.showInterstitial("Post-Game"));
    stage.wait(10);
    EXPECT_TRUE(stage.ads.showInterstitial("Post-Game"));
    stage.wait(500);
    stage.suspendFor(29);
    // The first ad, which ended by time, has sent no closing signal either. The one below comes
    // from the suspension of 31 s.
    EXPECT_EQ(std::ranges::count(stage.signals, "closedInterstitial"), 0);
    stage.suspendFor(31);
    EXPECT_EQ(std::ranges::count(stage.signals, "closedInterstitial"), 1);

    stage.wait(500);
    // Up to 28'800 s the ad is kept. After a longer suspension the bridge is asked whether it
    // still has the ad: the first such time it answers true, the second time false, and the ad is
    // dropped.
    for (const auto& [seconds, isKept] : {std::pair{28'799, true}, {28'801, true}, {28'801, false}}) {
        stage.suspendFor(seconds);
        EXPECT_EQ(bool(stage.ads.hasInterstitialReadyForScreen("Post-Game")), isKept);
    }
    // Enough to load a replacement for the dropped ad.
    stage.wait(500);
    EXPECT_TRUE(stage.ads.hasInterstitialReadyForScreen("Post-Game"));
}

// Rewarded videos

TEST(AdsVideo, eachOfferIsAnsweredOnceAndLater) {
    // The first video reports its end twice, the second gives no reward, and the third ends only
    // after 61 s.
    AdStage stage({.networks = {network("applovin", video)},
                   .bridges = bridge("QVNAppLovin", {loadsVideo, endsVideo(1000, rewardEarned, 1), endsVideo(1100, rewardEarned, 1),
                                                     endsVideo(1000, "{'giveReward': false}", 2), endsVideo(61'000, rewardEarned, 3),
                                                     "{'on': 'showIncentivizedInterstitial', 'call': 1, 'to': 'registerVideoCallbacks', 'with': {'isPlaying': true}}"})});
    // These three come before the configuration. The first and third are ignored with a log line
    // each, and the first is answered false, but not inside the call. The other type gets no
    // answer at all, and the error thrown by the third callback must do no harm.
    stage.offer();
    stage.ads.showIncentivizedOffer([](bool) { ADD_FAILURE(); }, "another type");
    stage.ads.showIncentivizedOffer([](bool) { throw std::runtime_error(""); }, kQVAdsIncentivizedInterstitialType);
    EXPECT_EQ(stage.answers, Answers{});
    stage.wait(500);
    EXPECT_EQ(takeLogLines("QVAds :: WARNING :: Incentivzed interstitial not configured, ignoring call"), 2);

    stage.offer();
    // Refused, because the video of the offer before it is running.
    stage.offer();
    EXPECT_FALSE(stage.ads.showInterstitial("Post-Game"));
    stage.wait(900);
    EXPECT_EQ(stage.takeCalls("cacheInc").size(), 1u) << "the refill waits for the video's end";
    EXPECT_EQ(stage.signals, (Lines{"kQVAdsIncentivizedInterstitialLoaded", "kQVAdsIncentivizedInterstitialUnavailable", "kQVAdsWillStartVideo"}));
    stage.wait(1000);
    stage.offer();
    stage.wait(2000);
    // In order of arrival: the offer before the configuration, the one made during the video, the
    // rewarded video, and the video without a reward. The doubled end at 1100 ms has added
    // nothing.
    EXPECT_EQ(std::exchange(stage.answers, {}), (Answers{false, false, true, false}));

    stage.offer();
    // The third video is given up within this minute, before its end is reported.
    stage.wait(60'000);
    EXPECT_EQ(stage.answers, Answers{false});
    // The real end comes at 61 s and must not answer the same offer a second time.
    stage.wait(2000);
    EXPECT_EQ(stage.answers, Answers{false});
    EXPECT_TRUE(stage.ads.hasIncentivizedOfferAvailable());
}

TEST(AdsVideo, aReplacedVideoLeavesTheStorage) {
    // With this setting a second video is loaded as soon as the first is stored, and takes its
    // place.
    AdStage stage({.networks = {network("chartboost", video, "'incentivizedInterstitialSimulateAutoCache': true")},
                   .bridges = bridge("QVNChartboost", {loadsVideo, endsVideo(100)})});
    stage.wait(500);
    EXPECT_EQ(stage.takeCalls("cacheInc").size(), 2u);
    // The replacement is not announced again, as a video was available all along.
    EXPECT_EQ(stage.signals, Lines{"kQVAdsIncentivizedInterstitialLoaded"});
    // If replaced videos stayed in the storage, a later offer could pick one that is gone. Each
    // wait covers the video and the loading of the next.
    for (int i = 0; i < 3; ++i) stage.offer(), stage.wait(500);
    EXPECT_EQ(stage.answers, (Answers{true, true, true}));
}

TEST(AdsVideo, aVideoThatServesBothTypesLeavesBoth) {
    // One loaded ad stands in both stores. Whichever way it goes, neither store may offer it
    // afterwards.
    const std::pair<const char*, std::function<void(AdStage&)>> endings[] = {
        {"as an interstitial", [](AdStage& stage) { stage.ads.showInterstitial("Post-Game"); }},
        {"as a video", [](AdStage& stage) { stage.offer(); }},
        {"by a long suspension", [](AdStage& stage) { stage.suspendFor(30'000); }},
        {"by the bridge", [](AdStage& stage) { stage.wait(1000); }},
    };
    for (const auto& [how, end] : endings) {
        // The invalidation at 1000 ms is the ending by the bridge, and the report at 2000 ms
        // brings a new ad in all four cases. The scripted answers let the ad be ready when it
        // loads and no longer after the long suspension.
        AdStage stage({.networks = {network("vungle", both)},
                       .bridges = bridge("QVNVungle", {report("", 1000, "InterstitialInvalidated"),
                                                       report("", 2000, "IncentivizedInterstitialAvailabilityChanged", "{'available': true}")},
                                         "'answers': {'hasInterstitialReady': [true, false]}")});
        stage.wait(500);
        EXPECT_TRUE(stage.ads.hasIncentivizedOfferAvailable() && stage.ads.hasInterstitialReadyForScreen("Post-Game"));
        end(stage);
        EXPECT_FALSE(stage.ads.hasIncentivizedOfferAvailable() || stage.ads.hasInterstitialReadyForScreen("Post-Game")) << how;
        stage.wait(2000);
        EXPECT_TRUE(stage.ads.hasIncentivizedOfferAvailable()) << how;
    }
}

TEST(AdsVideo, aVideoThatGoesBeforeItIsAnnouncedIsNotStored) {
    // The question whether the ad is ready itself sets off the invalidation, so the ad goes
    // between that answer and its announcement.
    AdStage stage({.networks = {network("vungle", video)},
                   .bridges = bridge("QVNVungle", {report("hasInterstitialReady", 0, "InterstitialInvalidated")}, "'answers': {'hasInterstitialReady': [true, false]}")});
    stage.wait(500);
    EXPECT_FALSE(stage.ads.hasIncentivizedOfferAvailable());
}

TEST(AdsVideo, aNetworkLoadsVideosOnlyWithAnIdForThem) {
    for (const bool hasId : {false, true}) {
        AdStage stage({.bridges = bridge("QVNMoPub", {loadsVideo, endsVideo(100)})});
        NetworkAdapter& adapter = *stage.library.networkLoader.getInstance("mopub");
        Value params = json("{'phoneInterstitialId': 'a'}");
        // The device is a phone, so the id for tablets does not help, nor does the one for plain
        // interstitials.
        params.make(hasId ? "phoneIncentivizedInterstitialId" : "tabletIncentivizedInterstitialId") = "b";
        adapter.init(params, {.type = AdType::incentivizedInterstitial});
        // Without an id the ad is null. It is passed on all the same, since showing it must then
        // answer false and not fall silent.
        adapter.prepareIncentivizedInterstitial([&](const LoadedAd& ad) {
            adapter.showIncentivizedInterstitial(ad, [&](bool completed) { stage.answers.push_back(completed); });
        });
        stage.wait(500);
        EXPECT_EQ(stage.answers, Answers{hasId});
    }
}

// Banners

TEST(AdsBanner, failingNetworksAreWalkedByPriority) {
    // The first adx is drawn by its weight of 100. The others follow by rising priority, -3 before
    // -2, and -4 with priority 0 is not asked.
    AdStage stage({.networks = {network("adx", "'banner'", "'weight': 100"), network("adx-2", "'banner'", "'bannerBackfillPriority': 2"),
                                network("adx-3", "'banner'", "'bannerBackfillPriority': 1"), network("adx-4", "'banner'", "'bannerBackfillPriority': 0")},
                   .bridges = adxBridges({report("showBanner", 100, "BannerLoaded", notLoaded, 1)})});
    stage.wait(10);
    stage.ads.showBanner();
    stage.wait(60'000);
    std::string asked;
    // Takes the number of the object from a line such as "QVNAdXFactory.1 showBanner". The objects
    // are numbered in the order of the networks.
    for (const std::string& call : stage.takeCalls("showBanner")) asked += call[call.find('.') + 1];
    EXPECT_EQ(asked, "1321");
}

TEST(AdsBanner, cyclesUntilItIsOpenedAndQueuesARequestWhileOneIsOut) {
    // The banner changes after 45 s. At 50 s the network reports that it has been opened, which
    // must stop the changes.
    AdStage stage({.networks = {network("adx", "'banner'")}, .configs = "{'banner': {'cyclingPeriod': 45}}",
                   .bridges = adxBridges({report("showBanner", 100, "BannerLoaded", loaded), "{'after': 50000, 'to': 'registerBlockInterface'}"})});
    stage.wait(10);
    stage.ads.setBannerAnchorPoint(QVAds::bottomCenter);
    stage.ads.showBanner();
    // The banner is still loading, so both moves wait and the last one wins.
    stage.ads.setBannerPosition({100, 100});
    stage.ads.setBannerPosition({320, 1024});
    EXPECT_EQ(stage.takeCalls("showBanner").size(), 1u);
    // The anchor is the middle of the lower edge, which fits a banner of 320 by 50: 320 - 160 =
    // 160 and 1024 - 50 = 974.
    const std::string show = "QVNAdXFactory.1 showBanner {'x':160,'y':974,'size':'phone'}";
    const std::string hide = "QVNAdXFactory.1 hideBanner";
    stage.wait(45'000);
    // The request that had waited, sent once the first had loaded. The earlier position at 100,
    // 100 never reaches the bridge.
    EXPECT_EQ(stage.takeCalls(), Lines{show});
    stage.wait(200'000);
    // One change, though 200 s would have room for four: the opening at 50 s has ended the cycle.
    EXPECT_EQ(stage.takeCalls(), (Lines{hide, show}));
    EXPECT_EQ(stage.signals, Lines{"kQVWillBlockUI"});
    // Coming back to the game takes an opened banner away.
    stage.suspendFor(1);
    EXPECT_EQ(stage.takeCalls(), Lines{hide});
    EXPECT_FALSE(stage.ads.isShowingBanner());
}

TEST(AdsBanner, itsSizeFollowsDeviceAndNetwork) {
    struct Row {
        std::string network, params, call;
    };
    for (const Row& row : {
             // The point is the lower right corner. The results fit 480 by 60 for the small
             // banner, 640 - 480 = 160 and 1024 - 60 = 964, and 728 by 90 for the large one, 640 -
             // 728 = -88 and 1024 - 90 = 934.
             Row{"adx", "{'bannerId': 'a'}", "{'x':160,'y':964,'size':'smallBanner'}"},
             Row{"adx", "{'bannerId': 'a', 'tabletBannerSize': 'large'}", "{'x':-88,'y':934,'size':'large'}"},
             Row{"adx", "{'interstitialId': 'a'}", ""},
             Row{"mopub", "{'tabletBannerId': 'a', 'phoneBannerId': 'b'}", "{'x':-88,'y':934,'isPhone':false} {'bannerId':'a'}"},
             Row{"mopub", "{'phoneBannerId': 'b'}", ""},
         }) {
        SCOPED_TRACE(row.params);
        AdStage stage({.bridges = adxBridges({}) + ", " + bridge("QVNMoPub"), .facts = {.platform = "iPhone OS", .model = "iPad"}});
        NetworkAdapter& adapter = *stage.library.networkLoader.getInstance(row.network);
        ASSERT_TRUE(adapter.init(json(row.params), {.type = AdType::banner}));
        // Starts empty, so a network that never answers differs from one that answers false.
        std::optional<bool> answer;
        adapter.showBanner({{640, 1024}, QVAds::bottomRight}, [&](bool isLoaded) { answer = isLoaded; });
        if (row.call.empty()) EXPECT_EQ(answer, false);
        else EXPECT_TRUE(stage.calls.back().ends_with(" showBanner " + row.call)) << stage.calls.back();
    }
}

// More games and native ads

TEST(AdsMoreGames, preloadsOpensAndTellsOfItsEnd) {
    AdStage stage({.networks = {network("chartboost", "'moreGames', 'interstitial'", "'weight': 0")},
                   .configs = "{'moreGames': {'cache': true, 'delayCacheFor': 5000}}",
                   .bridges = bridge("QVNChartboost", {report("", 100, "MoreGamesFail"), report("showMoreGames", 100, "MoreGamesClosed"),
                                                       report("showMoreGames", 200, "MoreGamesFail"), report("showMoreGames", 300, "MoreGamesFail")}),
                   .hasNoAds = true});
    stage.wait(4900);
    EXPECT_TRUE(stage.ads.hasMoreGamesNetwork());
    // Also forgets the calls so far. The cache call found below was therefore made after 4900 ms,
    // as the delay of 5000 ms demands.
    EXPECT_EQ(stage.takeCalls("cacheInterstitial"), Lines{}) << "the player has paid for no ads";
    stage.wait(200);
    stage.ads.showMoreGames();
    stage.wait(1000);
    EXPECT_EQ(stage.takeCalls(), (Lines{"QVNChartboost enableMoreGamesCache", "QVNChartboost showMoreGames"}));
    EXPECT_EQ(stage.signals, Lines(2, "kMoreGamesClosedNotification"));
}

TEST(AdsNative, aScreenWithoutAnAdIsCachedAgain) {
    struct FailsOnce final : NetworkAdapter {
        bool init(const Value&, const AdCallbacks&) override { return false; } // The answer is not used.
        // The first request fails and later ones succeed, so the screen must be asked for again to
        // get an ad at all.
        void prepareNative(const std::string& screen, PrepareCallback callback) override { callback(asked++ ? newAd(screen) : nullptr); }
        Value createNative(const LoadedAd& ad, const std::string& screen, const Value& params) override {
            // The number of the ad shows in the result, which proves that each one is a new ad.
            return screen + encode(ad->number) + params["colour"].as<std::string>();
        }
        int asked = 0;
    };
    // With weight 0 the network serves only the screen that names it, so bare is left without one.
    AdStage stage({.networks = {network("own", "'native'", "'weight': 0")}, .types = "{'native': {'feed': {'networks': ['own']}, 'bare': {}}}"});
    // The module must be known before the first frame, because the configuration that names it
    // arrives then.
    stage.library.networkLoader.addModule({.name = "own", .types = {AdType::native}, .make = [](AdLibrary&) { return std::make_unique<FailsOnce>(); }});
    Value::List made;
    for (int i = 0; i < 3; ++i) {
        stage.wait(100);
        made.push_back(stage.ads.createNative("feed", json("{'colour': 'red'}")));
        // The ad was used up by the call before, or there was none yet.
        EXPECT_FALSE(stage.ads.createNative("feed"));
    }
    EXPECT_EQ(encode(made), R"([null,"feed1red","feed2red"])");
    EXPECT_FALSE(stage.ads.createNative("other"));
    // One failed request and two that gave an ad.
    EXPECT_EQ(takeLogLines(">>---> network own"), 3);
    EXPECT_EQ(takeLogLines("QVAds - QVNativeAd :: WARNING :: No networks configured for bare"), 1);
    EXPECT_EQ(takeLogLines("QVAds - QVNativeAd :: WARNING :: Unknown screen other"), 1);
}

// The placeholders

TEST(AdsPlaceholders, replaceTheRealNetworksAndOpenThePublishersSite) {
    // Debug mode brings the placeholders in on a device and in a simulator alike, although a real
    // network is configured.
    for (const bool isSimulated : {false, true}) {
        AdStage stage({.networks = {network("applovin", both)}, .configs = debug, .bridges = bridge("QVNAppLovin"),
                       .facts = {.platform = "Android", .isSimulated = isSimulated}});
        const Lines opened{"openUrl 'https://publisher.invalid'"};
        stage.wait(2600);
        stage.ads.setBannerAnchorPoint(QVAds::bottomCenter);
        stage.ads.setBannerPosition({320, 1024});
        stage.ads.showBanner();
        EXPECT_EQ(stage.shown(), "|Dummy Banner Ad|");
        // The banner begins at 160, 974. The first tap is one pixel too far left and the second
        // one too high, so only the third opens the site.
        for (const Point place : {Point{159, 975}, {161, 973}, {161, 975}}) stage.tap(place);
        EXPECT_EQ(stage.takeCalls(), opened);

        stage.ads.showInterstitial("Post-Game");
        // The banner has made way for the interstitial, and it does not return when that closes.
        EXPECT_EQ(stage.shown(), "|Dummy Interstitial Ad\nPost-Game|");
        stage.tap({300, 300});
        // A tap on the ad opens the site and closes the ad on a device. In the simulator it does
        // neither, and the close button is needed.
        EXPECT_EQ(stage.takeCalls(), isSimulated ? Lines{} : opened);
        if (isSimulated) stage.closeAd();
        EXPECT_EQ(stage.shown(), "");
        EXPECT_EQ(stage.signals.back(), "closedInterstitial");
    }
}

TEST(AdsPlaceholders, theVideoRewardsOnlyAfterFiveSeconds) {
    AdStage stage({.configs = debug});
    // The remaining time is rounded up: at 4900 ms there are 100 ms left, shown as 1 second.
    // Closing then gives no reward, while at 5000 ms it does.
    for (const auto& [time, text] : {std::pair{4900, "1 seconds left for reward"}, {5000, "Thanks for \"watching\"."}}) {
        stage.wait(2100);
        stage.offer();
        stage.wait(time);
        EXPECT_EQ(stage.shown(), "|Dummy Interstitial Video||" + std::string(text) + "|");
        stage.closeAd();
    }
    // The answer comes after the closing and not within it, so one more frame is needed.
    stage.wait(10);
    EXPECT_EQ(stage.answers, (Answers{false, true}));
}
