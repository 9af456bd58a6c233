// What the placements stand on: configuration, registry, ordering, loader, signals and device facts.
#include "ads/adObjectLoader.h"
#include "menus/ads/adStage.h"

namespace {

// A network without a bridge, ranked for interstitials as soon as it is made. It makes newAd
// public, so that a test can hand out ads itself.
struct QuietNetwork final : NetworkAdapter {
    QuietNetwork(const std::string& given, NetworkRank rank = {}) {
        name = given;
        addConfiguration(AdType::interstitial, rank);
    }
    bool init(const Value&, const AdCallbacks&) override { return true; }
    using NetworkAdapter::newAd;
};

} // namespace

// A faulty value is reported by its path and then treated as absent, while its neighbours are
// still read. Places in lists count from 1, so the 7 is networks.1. The log shows neither the
// faulty value nor a line break from a key, which becomes a question mark.
TEST(AdsConfiguration, eachFaultGivesOneLineWithItsKeyAndTheRestIsRead) {
    const RemoteAdConfig config = readRemoteAdConfig(json(R"({
        'configs': {'debug': 'yes', 'banner': {'cyclingPeriod': '5'}, 'interstitial': {'cutOffTimer': 60}},
        'networks': [7, {'type': []}, {'name': 'adx'}, {'name': 'a\nb', 'type': ['banner', 3], 'weight': [], 'bannerWeight': 2,
                                                        'networkParams': {'appId': ['secret']}}],
        'types': {'interstitials': {'bad\n': 1, 'good': {'prob': true, 'networks': [{}, 'adx']}}, 'native': []}})"));
    EXPECT_EQ(takeLog(), "ad configuration: configs.debug has the wrong type\n"
                         "ad configuration: configs.banner.cyclingPeriod has the wrong type\n"
                         "ad configuration: networks.1 has the wrong type\n"
                         "ad configuration: networks.2.name is missing\n"
                         "ad configuration: networks.3.type is missing\n"
                         "ad configuration: networks.4.weight has the wrong type\n"
                         "ad configuration: networks.4.type.2 has the wrong type\n"
                         "ad configuration: networks.4.networkParams.appId has the wrong type\n"
                         "ad configuration: types.interstitials.bad? has the wrong type\n"
                         "ad configuration: types.interstitials.good.networks.1.name is missing\n"
                         "ad configuration: types.interstitials.good.prob has the wrong type\n"
                         "ad configuration: types.native has the wrong type\n");
    EXPECT_FALSE(config.debug);
    // The text '5' is not taken for a number, so the default holds.
    EXPECT_EQ(config.banner->cyclingPeriod, 30);
    EXPECT_EQ(config.interstitial->cutOffTimer, 60);
    // Three of the four entries are dropped for want of an object, a name or a type. The last one
    // stays in spite of its faulty fields, because its name and one of its types can be used.
    ASSERT_EQ(config.networks.size(), 1u);
    EXPECT_EQ(config.networks[0].name, "a?b");
    // The general weight was faulty, but the one for banners stands on its own.
    EXPECT_EQ(config.networks[0].forType(AdType::banner).rank.weight, 2);
    // The entry without a name is gone, so adx has moved up to the first place.
    EXPECT_EQ(config.interstitialScreens->at(0).networks->at(0).name, "adx");
}

TEST(AdsConfiguration, aFileWithoutNetworksAndTypesStillSetsTheVideosUp) {
    AdStage stage({.body = "{}"});
    stage.wait(10);
    stage.offer();
    EXPECT_FALSE(stage.ads.showInterstitial("Post-Game"));
    for (const char* line : {"networks is missing", "types is missing", "No networks configured for incentivizedInterstitial",
                             "Unknown screen, QVInterstitial not configurated"}) {
        EXPECT_EQ(takeLogLines(line), 1) << line;
    }
    // This line would mean that the offer was turned away because the placement did not exist yet.
    // Even an empty configuration must create it.
    EXPECT_EQ(takeLogLines("Incentivzed interstitial not configured"), 0);
}

TEST(AdsRegistry, aNumberedNameIsItsOwnNetworkOnlyWhereTheModuleSaysSo) {
    AdStage stage({});
    NetworkLoader& registry = stage.library.networkLoader;
    // Each breaks the pattern of a known name, a hyphen and a number: the number is missing,
    // followed by more, or not set off by a hyphen, or the name itself is missing.
    for (const char* name : {"adx-", "adx-2x", "adx-2-3", "adx2", "-2", "2", ""}) EXPECT_FALSE(registry.networkExists(name)) << name;
    EXPECT_NE(registry.getInstance("adx"), registry.getInstance("adx-2"));
    NetworkAdapter* shared = registry.getInstance("vungle");
    // For vungle a number makes no new network. The one adapter is returned and takes over the
    // name it was last asked by.
    EXPECT_EQ(registry.getInstance("vungle-12"), shared);
    EXPECT_EQ(shared->name, "vungle-12");
    // Two adx adapters were made, but the missing bridge is reported once.
    EXPECT_EQ(takeLogLines("QVNAdXFactory is missing"), 1);
    EXPECT_EQ(registry.availableNetworksOfType(AdType::interstitial), (Lines{"adx", "applovin", "chartboost", "mopub", "vungle", "dummyInterstitial"}));
}

TEST(AdsRegistry, aNetworkThatCannotServeIsLeftOutAndTheOthersGoOn) {
    // Only applovin has all it needs. Chartboost and adx come without ids, the dummy is not
    // enabled, vungle has no bridge, and mopub is asked for banners without a banner id that it
    // knows.
    AdStage stage({.networks = {"{'name': 'chartboost', 'enabled': true, 'type': ['interstitial', 'moreGames', 'alert']}",
                                "{'name': 'adx', 'enabled': true, 'type': ['banner']}", "{'name': 'dummyInterstitial', 'type': ['interstitial']}",
                                network("vungle", "'interstitial'"), network("mopub", "'banner'"), network("applovin", "'interstitial'")},
                   .bridges = bridge("QVNAppLovin") + ", " + bridge("QVNChartboost") + ", " + bridge("QVNMoPub")});
    stage.wait(10);
    const NetworkLoader& registry = stage.library.networkLoader;
    EXPECT_EQ(textOf(registry.getInitializedNetworkOfType(AdType::interstitial)), "{ applovin, }");
    EXPECT_TRUE(registry.initializedFor(AdType::banner).empty());
    for (const char* line : {"QVAds :: Warning :: Network 'chartboost': Couldn't load module or failed to initialize: QVChartboost - missing app info",
                             "QVAds - QVAdsMoreGames :: Warning :: Network 'chartboost': Couldn't load module or failed to initialize.",
                             "QVAds - QVBanner :: Warning :: Network 'adx': Couldn't load module or failed to initialize.", "alert network"}) {
        EXPECT_EQ(takeLogLines(line), 1) << line;
    }
}

TEST(AdsOrdering, oneIsDrawnByWeightAndTheOthersFollowByPriority) {
    // The pairs are weight and priority. The first place is drawn among A and B, 3 to 1. The
    // others follow by rising priority, so C with weight 0 never leads but still appears, and D
    // with priority 0 is left out.
    QuietNetwork a("A", {3, 2}), b("B", {1, 1}), c("C", {0, 5}), d("D", {0, 0});
    // On this screen A loses its weight, so B leads each time and A follows by its priority 2,
    // before C with 5.
    a.addExtraConfiguration(AdType::interstitial, "shop", {.weight = 0});
    // The fixed seed makes the counts repeatable.
    Random random(1);
    const auto countLists = [&](const std::string& screen) {
        NetworkOrdering ordering(random, {AdType::interstitial, screen, {&a, &b, &c, &d}});
        EXPECT_EQ(textOf(ordering.generateOrderedNetworkListWithOnly({&d, &c})), "{ C, }");
        std::map<std::string, int> counts;
        for (int i = 0; i < 4000; ++i) ++counts[textOf(ordering.generateNewOrderedNetworkList())];
        return counts;
    };
    auto counts = countLists("map");
    // A leads in three of four draws, so 3000 of 4000 are expected.
    EXPECT_NEAR(counts["{ A, B, C, }"], 3000, 100);
    EXPECT_EQ(counts["{ A, B, C, }"] + counts["{ B, A, C, }"], 4000);
    EXPECT_EQ(countLists("shop")["{ B, A, C, }"], 4000);
}

TEST(AdsLoader, asksTheNextAfterAWhileAndGivesUpLater) {
    // The second is a point on the timeline of the case, not a delay after the network was asked.
    // An ad with a screen is meant for that screen.
    struct Answer {
        char network;
        double second;
        bool hasAd;
        std::optional<std::string> screen{};
    };
    // The next network is asked after 30 s or at once after a refusal. When the last one refuses,
    // the answer is false, and an earlier one may still follow with true, as B does at 80 s. With
    // no answer the end comes 240 s after the last asking: 60 + 240 = 300. In the last case the
    // first ad is for another screen, and the second comes 241 s after A was asked; neither
    // counts.
    const std::pair<std::vector<Answer>, std::string> cases[] = {
        {{{'A', 1, true}, {'A', 2, true}}, "A@0 true@1 "},
        {{{'A', 1, false}, {'B', 2, false}, {'C', 3, false}}, "A@0 B@1 C@2 false@3 "},
        {{}, "A@0 B@30 C@60 false@300 "},
        {{{'A', 45, true}, {'B', 50, true}}, "A@0 B@30 true@45 true@50 "},
        {{{'A', 45, false}, {'C', 70, false}, {'B', 80, true}}, "A@0 B@30 C@60 false@70 true@80 "},
        {{{'A', 1, true, "elsewhere"}, {'A', 241, true}}, "A@0 B@30 C@60 false@300 "},
    };
    for (const auto& [answers, expected] : cases) {
        AdStage stage({});
        QuietNetwork a("A"), b("B"), c("C");
        AdObjectLoader loader(stage.library, {.timeToTryNext = 30'000, .prepareTimeLimit = 240'000, .networkType = AdType::native});
        Timers timers(stage.engine.timeline);
        std::string story;
        const auto note = [&](const std::string& what) { story += what + "@" + encode(int(stage.engine.time() / 1000)) + " "; };
        const auto ask = [&](NetworkAdapter& asked, PrepareCallback callback) {
            note(asked.name);
            for (const Answer& answer : answers) {
                const LoadedAd ad = answer.hasAd ? a.newAd(answer.screen) : nullptr;
                // The time already passed is taken off, as B and C are asked later than A. The
                // callback and the ad are copied into the timer, because it fires after this
                // function has returned.
                if (answer.network == asked.name[0]) timers.newTimer(answer.second * 1000 - stage.engine.time(), [=] { callback(ad); });
            }
        };
        loader.prepareNetwork({.networks = {&a, &b, &c}, .prepareAdObject = ask, .callback = [&](const LoadedAd& ad) { note(ad ? "true" : "false"); }});
        // The first network is not asked inside the call itself but once time moves on.
        EXPECT_EQ(story, "");
        stage.wait(400'000);
        EXPECT_EQ(story, expected);
    }
}

// Each listener adds its letter to one string, and notify returns that string and empties it. A
// test can thus read off who was called and in which order.
struct AdsSignals : testing::Test {
    SignalFunction noting(char letter) {
        return SignalFunction([this, letter](const auto&) { heard += letter; });
    }
    std::string notify(const SignalPath& signal) {
        centre.notify(signal);
        return std::exchange(heard, "");
    }

    QVNotification centre{true};
    std::string heard;
    const SignalFunction a = noting('a'), b = noting('b'), c = noting('c');
};

TEST_F(AdsSignals, theNewestIsFirstAndTheLastFillsAGap) {
    // The number 5 and the text "5" name the same signal, so c joins a and b.
    centre.registerListeners({{5, a}, {5, b}, {"5", c}, {{"5", "sub"}, a}});
    EXPECT_EQ(notify("5"), "cba");
    centre.deregister(5, a);
    // The newest is called first. Removing a from the row a, b, c moves c into its place, which
    // leaves c, b and so the calls b, c. Then comes the deeper part of the path, where a still
    // listens; none has no listener.
    EXPECT_EQ(notify({5, "sub", "none"}), "bca");
    centre.deregisterAll(5);
    // Removing all from a signal also removes those further down its path.
    EXPECT_EQ(notify({5, "sub"}), "");
}

TEST_F(AdsSignals, anObserverEndsItsListenersAndTheirErrorsStayWithThem) {
    auto observer = std::make_shared<int>();
    centre.registerListener("s", a);
    centre.registerListeners({{"s", b}, {"s", b}, {"s", SignalFunction([](const auto&) { throw std::runtime_error(""); })}}, observer);
    // Removes nothing, because these listeners belong to another observer.
    centre.deregister("s", b, std::make_shared<int>());
    // The listener that throws is the newest and so is called first. Its error must neither reach
    // the caller nor keep the others from being called.
    EXPECT_EQ(notify("s"), "bba");
    // Letting go of the observer is enough to end its listeners, so the centre must not keep it
    // alive itself.
    observer.reset();
    EXPECT_EQ(notify("s"), "a");
    // Without an observer the error is passed on to whoever sent the signal.
    centre.registerListener("s", SignalFunction([](const auto&) { throw std::runtime_error(""); }));
    EXPECT_THROW(centre.notify("s"), std::runtime_error);
}

TEST_F(AdsSignals, listenersMayRemoveEachOtherWhileTheyAreCalled) {
    // As the newest it is called first, and it removes a and b before their turn, then itself
    // while it is still running.
    const SignalFunction remover([this](const auto&) { centre.deregisterListeners({{"s", a}, {"s", b}}), centre.deregisterAll("s"); });
    centre.registerListeners({{"s", a}, {"s", b}, {"s", remover}});
    EXPECT_EQ(notify("s"), "");
    EXPECT_NE(takeLog().find("that does not exist. This probably means the following signal is order-dependent at index 1"), std::string::npos);
    centre.registerListeners({{"s", a}, {"s", a}});
    // The same function registered twice is called once for each signal sent, and the log tells of
    // the second.
    EXPECT_EQ(notify("s"), "a");
    EXPECT_NE(takeLog().find("twice in the same loop"), std::string::npos);
}

TEST(AdsDevice, sizesAndPointsBecomeNativeOnes) {
    struct Row {
        DeviceFacts facts;
        int pixelsWide;
        bool isTablet;
        double scale;
        // Filled in where a row is written, so that the trace names the row that failed.
        std::source_location line = std::source_location::current();
    };
    // The third and second row differ in pixels but share a scale, so it does not hang on the
    // width of the screen there. On Android the diagonal separates the devices: 3 by 5 inches make
    // 5.8 and a phone, 4 by 6 make 7.2 and a tablet.
    for (const Row& row : {
             Row{{.platform = "iPhone OS"}, 1280, false, 1},
             Row{{.platform = "iPhone OS", .model = "iPad"}, 2560, true, 0.5},
             Row{{.platform = "iPhone OS", .model = "iPad"}, 1280, true, 0.5},
             Row{{.platform = "Android", .widthInInches = 3, .heightInInches = 5, .dotsPerInch = 320}, 1280, false, 1},
             Row{{.platform = "Android", .widthInInches = 4, .heightInInches = 6, .dotsPerInch = 160}, 1280, true, 0.5},
             Row{{.platform = "Android"}, 1280, false, 0.5},
         }) {
        SCOPED_TRACE(row.line.line());
        Engine engine({.resources = RESOURCES, .screenWidth = row.pixelsWide, .screenHeight = 2 * row.pixelsWide});
        engine.ports.device->facts = row.facts;
        AdLibrary library(engine, {});
        EXPECT_EQ(library.platform.tablet, row.isTablet);
        EXPECT_EQ(library.nativeInfo().convertContentSizeToNative({320, 50}), (Size{320 * row.scale, 50 * row.scale}));
        // Points are converted the other way round from sizes: at a scale of 0.5 the size 320 by
        // 50 becomes 160 by 25, but the point 100, 200 becomes 200, 400.
        EXPECT_EQ(library.nativeInfo().convertContentPointToNative({100, 200}), (Point{100 / row.scale, 200 / row.scale}));
        EXPECT_EQ(takeLogLines("QVNNativeInfo is missing"), 1);
    }
}

TEST(AdsDevice, theBridgeAnswersWhereItCan) {
    // The answers are given out in turn. The empty user agent forces the built-in one for Android,
    // and the next call gets the one from the bridge.
    const std::string told = "'answers': {'getUserAgent': ['', 'mine'], 'getDeviceId': ['secret'], 'hasAppInstalled': [true], "
                             "'convertContentPointToNative': [{'x': 1, 'y': 2}]}, 'lacks': ['getAdvertisingId']";
    AdStage with({.bridges = bridge("QVNNativeInfo", {}, told), .facts = {.platform = "Android"}});
    const QVNativeInfo& info = with.library.nativeInfo();
    EXPECT_TRUE(info.getUserAgent().starts_with("Mozilla/5.0 (Linux"));
    EXPECT_EQ(info.getUserAgent(), "mine");
    EXPECT_EQ(info.getDeviceId(), "secret");
    EXPECT_TRUE(info.hasAppInstalled("other.game"));
    EXPECT_EQ(info.convertContentPointToNative({50, 50}), (Point{1, 2}));
    EXPECT_FALSE(info.getAdvertisingId());
    // An operation that the bridge lacks is not even tried.
    EXPECT_EQ(with.takeCalls("getAdvertisingId"), Lines{});

    for (const std::string platform : {"Android", "iPhone OS"}) {
        AdStage without({.facts = {.platform = platform, .deviceId = "secret"}});
        EXPECT_TRUE(without.library.nativeInfo().getUserAgent().starts_with("Mozilla/5.0 (iPhone"));
        // Without a bridge the id comes from the device facts, and only on iPhone OS.
        EXPECT_EQ(without.library.nativeInfo().getDeviceId().has_value(), platform == "iPhone OS");
    }
}
