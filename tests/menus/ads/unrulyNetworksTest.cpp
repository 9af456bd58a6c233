// Networks that answer late, twice or never, and damaged configurations. SEEDS=4000 ./test AdsUnruly runs longer.
#include "menus/ads/adStage.h"
#include "ports/adsPort.h"

#include <malloc.h>

extern "C" [[gnu::weak]] std::size_t __sanitizer_get_current_allocated_bytes(); // null in a build without sanitizers

namespace {

constexpr double hour = 3'600'000; // ms

// Text that atoi cannot read counts as 0, which leaves the seed loops without a single run.
int seedCount() { return std::getenv("SEEDS") ? std::atoi(std::getenv("SEEDS")) : 10; }

// Heap bytes held by the whole process. A sanitizer brings its own allocator, which mallinfo2 does
// not count, so the sanitizer's counter is asked wherever the weak symbol was linked.
std::size_t bytesInUse() {
    return __sanitizer_get_current_allocated_bytes ? __sanitizer_get_current_allocated_bytes() : mallinfo2().uordblks;
}

struct Whims {
    Whims(Engine& engine, int seed) : timers(engine.timeline), chance(seed) {}

    bool happens(double share) { return chance.fraction() < share; }
    /// Calls never, once or twice, after anything from a frame to several minutes.
    void answer(const std::function<void()>& call) {
        // The exponent is drawn evenly, not the delay, so short and long waits are both common: a
        // fraction of 0 gives 1 ms, 0.5 about 548 ms, and one near 1 almost 300,000 ms. Separate
        // timers let answers overtake each other.
        for (int times = chance.whole(0, 5) / 2 + happens(0.3); times > 0; --times) {
            timers.newTimer(std::pow(300'000, chance.fraction()), call);
        }
    }

    Timers timers;
    Random chance;
};

class UnrulyBridge final : public AdBridge {
public:
    explicit UnrulyBridge(Whims& whims) : whims(whims) {}

    bool offers(std::string_view) const override { return true; }
    void listen(std::string_view operation, Listener listener) override { listeners[std::string(operation)] = listener; }
    Value call(std::string_view operation, const Value& arguments) override {
        static const std::map<std::string_view, std::string> reports{
            {"cacheInterstitial", "InterstitialLoaded"}, {"cacheIncentivizedInterstitial", "IncentivizedInterstitialLoaded"},
            {"showInterstitial", "InterstitialClosed"},  {"showIncentivizedInterstitial", "IncentivizedInterstitialClosed"},
            {"showBanner", "BannerLoaded"},              {"showMoreGames", "MoreGamesFail"}};
        if (reports.contains(operation)) {
            // The timer fires after this call has returned, so the lambda owns copies of the
            // report's name and the screen; operation is only a view and may be gone by then.
            whims.answer([this, to = reports.at(operation), screen = arguments["screen"]] { tell("register" + to + "Callback", screen); });
        }
        return operation == "new" ? Value("made") : Value(whims.happens(0.5));
    }
    void tellUnasked() {
        if (!listeners.empty()) tell(std::next(listeners.begin(), whims.chance.whole(0, double(listeners.size() - 1)))->first, "Post-Game");
    }

private:
    void tell(const std::string& operation, const Value& screen) {
        const bool flag = whims.happens(0.7);
        // Copied before the call, since the listener may register anew and replace the entry it is
        // running from. The lookup leaves an empty entry for an unknown operation, hence the test
        // below.
        const Listener listener = listeners[operation];
        if (listener) listener(Value::Record{{"loaded", flag}, {"giveReward", flag}, {"available", flag}, {"screen", screen}});
    }

    Whims& whims;
    std::map<std::string, Listener> listeners;
};

struct UnrulyPort final : AdsPort {
    explicit UnrulyPort(Whims& whims) : whims(whims) {}
    AdBridge* find(std::string_view name) override {
        // Asking again for a name returns the same bridge with its listeners. A map keeps its
        // nodes in place, so pointers handed out here, and those held by waiting answers, stay
        // valid as bridges are added.
        return name == "QVNNativeInfo" ? nullptr : &bridges.try_emplace(std::string(name), whims).first->second;
    }
    Whims& whims;
    std::map<std::string, UnrulyBridge> bridges;
};

/// Every caching pass asks it first. The pass cannot be over before it has answered or been passed over.
class PassWatcher final : public NetworkAdapter {
public:
    PassWatcher(Engine& engine, Whims& whims) : engine(engine), whims(whims) {}

    bool init(const Value&, const AdCallbacks&) override { return true; }
    void prepareInterstitial(const std::string& screen, PrepareCallback callback) override {
        EXPECT_GE(engine.time(), busyUntil) << "two passes run at once";
        // The earliest start of the next pass if this one gets no answer: 13,000 ms from now for
        // alone, 3000 ms for other screens. The longest frame is taken off as slack, because time
        // advances in steps of up to 2000 ms.
        busyUntil = engine.time() + (screen == "alone" ? 15'000 : 5000) - longestFrame;
        whims.answer([this, callback, pass = ++passes] {
            // A late answer to pass 3 must not free the way while pass 4 is running. The time is
            // cleared before the callback, which may start the next pass at once.
            if (pass == passes) busyUntil = 0;
            callback(nullptr);
        });
    }

    static constexpr double longestFrame = 2000; // ms

private:
    Engine& engine;
    Whims& whims;
    double busyUntil = 0;
    int passes = 0;
};

const std::string allTypes = "'banner', 'interstitial', 'incentivizedInterstitial', 'moreGames', 'native'";
const std::string busyRank = "'weight': 1, 'interstitialWeight': 0, 'incentivizedInterstitialSimulateAutoCache': true";
const AdStage::Setup everything{
    .networks = {network("watcher", "'interstitial'"), network("applovin", allTypes, busyRank), network("chartboost", allTypes, busyRank),
                 network("vungle", allTypes, busyRank), network("adx", allTypes, busyRank), network("mopub", allTypes, busyRank)},
    .configs = "{'debug': false, 'banner': {'cyclingPeriod': 20}, 'interstitial': {'cutOffTimer': 10, 'showAfterCalls': 1}, "
               "'incentivizedInterstitial': {}, 'moreGames': {'cache': true, 'delayCacheFor': 10}}",
    .types = "{'interstitials': {'Post-Game': {'prob': 0.9, 'initialLoadPriority': 1, 'ignoreCutOff': true}, "
             "'alone': {'networks': ['watcher', {'name': 'adx', 'interstitialWeight': 0, 'interstitialBackfillPriority': 0}]}}, "
             "'native': {'feed': {'networks': ['adx']}}}"};

struct UnrulyRun : AdStage {
    UnrulyRun(int seed, const Setup& setup) : AdStage(setup), whims(engine, seed) {
        engine.seed(seed);
        engine.ports.ads = std::make_unique<UnrulyPort>(whims);
    }

    void watchPasses() {
        library.networkLoader.addModule({.name = "watcher", .types = {AdType::interstitial}, .make = [this](AdLibrary&) {
                                             return std::make_unique<PassWatcher>(engine, whims);
                                         }});
    }

    void play(double ms) {
        for (const double end = engine.time() + ms; engine.time() < end;) {
            if (whims.happens(0.1)) act();
            step();
        }
    }

    void step() {
        engine.step(whims.happens(0.5) ? frameTime : whims.chance.fraction() * PassWatcher::longestFrame);
        // An offer must be answered within a minute, whatever the networks do; the extra 0.001 ms
        // absorbs rounding. A failed ASSERT leaves only this step, and play goes on.
        for (const auto& [number, time] : openOffers) ASSERT_LT(engine.time() - time, 60'000.001) << "offer " << number << " is overdue";
        // Emptied after each frame, or the records of a long run would pile up and count as growth
        // in memoryStaysLevel.
        calls.clear(), signals.clear();
        EXPECT_EQ(takeLog().find("secret"), std::string::npos);
    }

    void act() {
        static const std::string tags[] = {"Post-Game", "alone", "other"};
        switch (whims.chance.whole(0, 9)) {
        case 0:
        case 1: return offerOnce();
        case 2: return void(ads.showInterstitial(whims.chance.pick(tags)));
        case 3: return suspendFor(std::pow(100'000, whims.chance.fraction()));
        case 4: return whims.happens(0.7) ? ads.showBanner() : ads.setBannerPosition({1, 2});
        case 5: return whims.happens(0.5) ? ads.showMoreGames() : void(ads.createNative("feed"));
        case 6: return shown().empty() ? void() : tap({620, 20});
        default:
            for (auto& [name, bridge] : static_cast<UnrulyPort&>(*engine.ports.ads).bridges) {
                if (whims.happens(0.2)) bridge.tellUnasked();
            }
        }
    }

    void offerOnce() {
        const int number = ++offers;
        const auto hear = [this, number](bool completed) {
            EXPECT_EQ(openOffers.erase(number), 1u) << "offer " << number << " was answered twice, or inside the call";
            rewards += completed;
        };
        ads.showIncentivizedOffer(hear, kQVAdsIncentivizedInterstitialType);
        // Noted only after the call returns. An answer from inside the call therefore finds
        // nothing to erase, as does a second answer, and erase gives 0 instead of 1.
        openOffers[number] = engine.time();
    }

    Whims whims;
    std::map<int, double> openOffers; ///< with their times
    int offers = 0, rewards = 0;
};

// Lists a value and everything nested in it, parents first, so the root itself can be picked. The
// pointers hold only until one of the values is replaced.
void collect(Value& value, std::vector<Value*>& all) {
    all.push_back(&value);
    if (auto* list = value.get<Value::List>()) {
        for (Value& item : *list) collect(item, all);
    } else if (auto* record = value.get<Value::Record>()) {
        for (auto& [key, field] : *record) collect(field, all);
    }
}

std::string damagedFile(Random& chance) {
    static const Value::List oddities = json("[null, true, false, 0, -1, 0.0001, 1e308, -1e308, '', '%s%n', '../../x', 'a\\nb', [], {}, [[]], [null], "
                                             "'adx-2', 'vungle-7', 'dummyBanner-2', 'dummyInterstitial', 'dummyIncentivizedInterstitial']").list();
    Value file = json(AdStage::fileOf(everything));
    file.make("configs").make("debug") = chance.fraction() < 0.3;
    for (int changes = chance.whole(1, 12); changes > 0; --changes) {
        // Gathered afresh in every round, because replacing a list or record destroys the children
        // that older pointers lead to.
        std::vector<Value*> all;
        collect(file, all);
        // A copy, since the source may lie inside the value about to be overwritten, or contain
        // it. Three times in ten a part of the file itself is reused, which puts valid pieces in
        // wrong places.
        const Value other = chance.fraction() < 0.7 ? chance.pick(oddities) : *chance.pick(all);
        if (other.get<std::string>() && other.as<std::string>().starts_with("secret")) continue; // As a name it would be logged.
        *chance.pick(all) = other;
    }
    std::string text = encode(file);
    if (chance.fraction() < 0.1) chance.pick(text) = char(chance.whole(0, 255));
    return text;
}

} // namespace

TEST(AdsUnruly, everyOfferIsAnsweredOnceAndPassesNeverOverlap) {
    int offers = 0, rewards = 0;
    for (int seed = 0; seed < seedCount() && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        UnrulyRun run(seed, everything);
        run.watchPasses();
        run.play(2 * hour);
        offers += run.offers, rewards += run.rewards;
    }
    // With 1000 offers more than 200 must be rewarded; with none the check fails too, as 0 is not
    // above 0.
    EXPECT_GT(rewards, offers / 5) << "the videos must not dry up";
}

TEST(AdsUnruly, memoryStaysLevel) {
    UnrulyRun run(1, everything);
    // Ten hours let caches and pools fill up first. The next 40 may then add less than 30,000
    // bytes, so even a steady growth of 750 bytes an hour fails.
    run.play(10 * hour);
    const std::size_t before = bytesInUse();
    run.play(40 * hour);
    EXPECT_LT(bytesInUse(), before + 30'000) << "after " << run.offers << " offers";
}

TEST(AdsUnruly, aDamagedConfigurationHarmsNothing) {
    // Ten times the seeds, as a run lasts only five minutes of game time. The checks in step()
    // still apply, so offers must be answered under a broken configuration as well.
    for (int seed = 0; seed < 10 * seedCount() && !HasFailure(); ++seed) {
        Random chance(seed);
        const std::string body = damagedFile(chance);
        SCOPED_TRACE(body);
        UnrulyRun(seed, {.body = body}).play(300'000);
    }
}
