/*
 * Drives the store against scripted answers and checks what is paid, announced and finished. A
 * test tells the ports what to answer, calls the store, steps the game so that the answers can
 * arrive, and then reads the profile, the boxes or the recorded events. The same purchases also
 * run under power cuts and on a full disk, with an account shared between the games of a run. The
 * last test sets the calendar by hand to follow the starter offer through its days.
 */
#include "store/storeManager.h"

#include "common/profile/powerCuts.h"
#include "ports/devicePort.h"
#include "ports/scriptedPorts.h"
#include "ports/webPort.h"
#include "store/specialOfferManager.h"

#include <source_location>

namespace {

constexpr const char *android = "Android", *apple = "iPhone OS";

// The lambda copies the text of the answers, so a temporary string may be passed. Of the platform
// it copies just the pointer, which must outlive the preparation, as the literals here do.
std::function<void(Engine&)> phone(const char* platform, const std::string& answers, Ref<StoreAccount> account = {}) {
    return [=](Engine& engine) {
        engine.ports.device->facts.platform = platform;
        useScriptedPorts(engine, decode(answers).value(), account);
    };
}

// Runs whole steps of 100 ms, so a time in between is rounded up: 250 would run 300. Zero runs
// nothing.
void pass(Game& game, double ms) {
    for (double left = ms; left > 0; left -= 100) game.step(100);
}

/// Lists the calls of the store and the events of the bridge in their order.
struct Shop {
    // The log is set after initialize(), so events sent during that first call are not recorded.
    // The lambda keeps this, so a Shop must stay where it was built.
    Shop(const char* platform, const std::string& answers) : game({.resources = RESOURCES, .prepare = phone(platform, answers)}) {
        store.initialize();
        game.bus.log = [this](std::string_view name, const Value& event) {
            log += encode(event);
            if (!heard.empty()) heard += ", ";
            // A call to the store is noted by its "call" field, any other event by its name. A
            // state follows after a space, as in "consumablePurchased consumed".
            heard += event["call"].as<std::string>(std::string(name));
            if (event["state"]) heard += " " + event["state"].as<std::string>();
        };
    }

    // The game must stand before the two references, since members are initialized in the order of
    // their declaration and both are bound to objects of the game.
    Game game;
    StoreManager& store = *game.kv_storeManager;
    ProfileManager& profile = *game.profileManager;
    std::string heard, log;
};

} // namespace

// Each row scripts the state in which a transaction comes back. The first row hears two finishes
// and still expects 550 diamonds, not 1100: the purchase and its consumption are paid once between
// them.
TEST(StoreBridge, paysAnnouncesAndFinishesEachTransactionAsItsStateAsks) {
    const struct {
        const char *platform, *product, *state;
        // Tells whether the product is set as awaited before the purchase. It decides the outcome
        // for "restored" on the iPhone: awaited, it pays 100 diamonds; otherwise it pays none and
        // is merely announced and finished.
        bool isAwaited;
        int diamonds;
        const char* heard;
        // As a default member initializer this takes the line of the row that is being built, so a
        // failure points to its row and not to the loop.
        std::source_location line = std::source_location::current();
    } cases[] = {
        {android, "kv_diamonds_550", "purchased", true, 550,
         "consume, consumablePurchased consumed, consumablePurchased purchased, finish, consumablePurchased consumed, finish"},
        {apple, "kv_diamonds_1100", "purchased", true, 1100, "consumablePurchased purchased, finish"},
        {apple, "kv_diamonds_100", "purchased", false, 100, "diamondsValueChanged, consumablePurchased purchased, finish"},
        {apple, "kv_diamonds_100", "restored", true, 100, "consumablePurchased restored, finish"},
        {android, "kv_diamonds_100", "consumed", true, 100, "consumablePurchased consumed, finish"},
        {apple, "kv_diamonds_100", "restored", false, 0, "consumablePurchased restored, finish"},
        {android, "kv_diamonds_100", "cancelled", true, 0, "consumablePurchased cancelled, finish"},
        {android, "kv_diamonds_100", "refunded", true, 0, "consumablePurchased refunded, finish"},
        {android, "kv_maps_mine", "purchased", false, 0, "mapPurchased purchased, finish"},
        {android, "kv_socks", "purchased", false, 0, "finish"},
    };
    for (const auto& [platform, product, state, isAwaited, diamonds, heard, line] : cases) {
        const testing::ScopedTrace trace(line.file_name(), int(line.line()), product);
        Shop shop(platform, std::string(R"({"purchase": ")") + state + "\"}");
        if (isAwaited) shop.store.awaitedProduct = product;
        shop.store.purchase(product);
        // Drops what purchase() itself has sent. The expected text starts with what arrives during
        // the steps.
        shop.heard.clear();
        pass(shop.game, 300);
        EXPECT_EQ(shop.heard, heard);
        EXPECT_EQ(shop.profile.getDiamondTotal(), diamonds);
        // A product is to be recorded as purchased exactly in the rows that pay diamonds. The map
        // pack and the unknown socks, neither of them awaited, stay unrecorded.
        EXPECT_EQ(shop.profile.getPurchases(product), diamonds > 0);
    }
}

// Nothing is bought here: both transactions are left over in the account and come by themselves
// after the start. They share the id 7, so the total must be 100 and not 200.
TEST(StoreBridge, paysATransactionThatComesTwiceOnceAndKeepsItsDetailsOutOfTheLog) {
    const std::string again = R"({"productIdentifier": "kv_diamonds_100", "state": "purchased", "id": "7", "details": "receipt"})";
    Shop shop(android, R"({"unfinished": [)" + again + "," + again + "]}");
    pass(shop.game, 300);
    EXPECT_EQ(shop.profile.getDiamondTotal(), 100);
    // The log holds the encoded events in full, so the receipt would be found in whichever of them
    // carried it. The box of purchases does keep it.
    EXPECT_EQ(shop.log.find("receipt"), std::string::npos);
    EXPECT_EQ(shop.game.boxes.box("purchases").get<Value>("kv_diamonds_100")["details"], "receipt");
}

TEST(StoreBridge, restoresMapsAndOutfitsButOpensNoAreaAndBringsNoStarterPack) {
    Shop shop(apple, R"({"owned": ["kv_maps_bundle_1", "kv_outfit_ninja", "kv_starter_pack_1"]})");
    std::vector<MapPurchased::Stage> stages;
    std::vector<std::string_view> outfits;
    Listeners listeners(shop.game.bus);
    listeners.listen<MapPurchased>([&](const MapPurchased& event) { stages = event.stages; });
    // The views are kept after the event has gone, so the comparison below relies on the names
    // living longer than the event.
    listeners.listen<OutiftPurchased>([&](const OutiftPurchased& event) { outfits = event.outfits; });
    shop.store.restore();
    pass(shop.game, 100);
    EXPECT_EQ(stages, (std::vector<MapPurchased::Stage>{{1, 2}, {1, 3}, {1, 4}}));
    EXPECT_EQ(outfits, std::vector<std::string_view>{"ninja"});
    EXPECT_TRUE(shop.profile.getPurchases("kv_maps_bundle_1") && shop.profile.getPurchasedOutfits("kv_outfit_ninja"));
    // Restoring the bundle brings back its stages 2 to 4 but leaves area 2 locked, and the starter
    // pack is passed over although the account owns it.
    EXPECT_FALSE(shop.profile.getAreaUnlocks(2) || shop.profile.getPurchases("kv_starter_pack_1"));
}

TEST(StoreBridge, loadsProductsAndFollowsTheNetworkAsEachPlatformDoes) {
    const std::string answers = R"({"online": true, "networkChanges": [3000], "products":
        [{"productIdentifier": "kv_maps_mine"}, {"productIdentifier": "kv_outfit_viking"}]})";
    const struct {
        const char* platform;
        bool loadsItself;
        std::size_t products;
        bool isOnlineLater;
    } cases[] = {{android, false, 1, true}, {apple, true, 2, false}, {"Linux", false, 0, true}};
    for (const auto& [platform, loadsItself, products, isOnlineLater] : cases) {
        SCOPED_TRACE(platform);
        Shop shop(platform, answers);
        // The answer comes later, so right after the question the store still counts as offline.
        shop.store.checkInternet();
        EXPECT_FALSE(shop.store.getCheckInternet());
        shop.game.tnt.cancelAll(); // as the restart of a level does
        pass(shop.game, 2200);
        EXPECT_TRUE(shop.store.getCheckInternet());
        // After 2200 ms the iPhone has its products without having been asked. The other platforms
        // have none until loadProducts() is called.
        EXPECT_EQ(shop.store.validProducts.empty(), !loadsItself);
        shop.store.loadProducts();
        // The steps now add up to 3200 ms, past the network change scripted at 3000. Just the
        // iPhone is expected to notice it and go offline.
        pass(shop.game, 1000);
        EXPECT_EQ(shop.store.validProducts.size(), products);
        EXPECT_EQ(shop.store.getProductInfo("kv_maps_mine") != nullptr, products > 0);
        EXPECT_EQ(shop.store.getStatus(), products > 0);
        EXPECT_EQ(shop.store.getCheckInternet(), isOnlineLater);
    }
}

TEST(StoreBridge, asksNobodyForTheNetworkUnlessTheSettingsNameAHost) {
    struct Silence : WebPort {
        // The comma reports the failure first and then yields the false that the method has to
        // return.
        bool canConnect(const std::string&, int, double) override { return ADD_FAILURE(), false; }
        void checkInternet(const std::string&, int, double, Reachability) override { ADD_FAILURE(); }
        void watchNetwork(const std::string&, Reachability) override { ADD_FAILURE(); }
    };
    for (const char* platform : {android, apple, "Linux"}) {
        Shop shop(platform, "{}");
        shop.game.ports.web = std::make_unique<Silence>();
        // The port was exchanged after the Shop had initialized its store, so the store is
        // initialized again to meet the silent one.
        shop.store.initialize();
        shop.store.checkInternet();
        // Without a host nothing can be asked, and the store then counts as online instead of
        // waiting for an answer.
        EXPECT_TRUE(shop.store.getCheckInternet()) << platform;
    }
}

class StoreOnAFailingDisk : public testing::TestWithParam<std::tuple<const char*, const char*, Fault>> {};

TEST_P(StoreOnAFailingDisk, givesTheGoodsExactlyOnce) {
    const auto [platform, product, fault] = GetParam();
    const bool isRestored = std::string_view(product) == "kv_outfit_ninja";
    const auto account = std::make_shared<StoreAccount>();
    // Empties the account in place. The prepared phone shares this object, so pointing the
    // variable to a new one would leave the phone with the old transactions.
    PowerCuts cuts{.before = [&](Game&) { *account = {}; },
                   .deed = [&, product = product](Game& game) {
                       game.kv_storeManager->initialize();
                       game.kv_storeManager->purchase(product);
                       pass(game, 300);
                   },
                   .check = [&, product = product](Game& game) {
                       // Nothing is bought a second time here. Goods that the deed could not store
                       // have to come from the transaction still unfinished in the account, and
                       // 550 diamonds must not become 1100.
                       game.kv_storeManager->initialize();
                       pass(game, 300);
                       const ProfileManager& profile = *game.profileManager;
                       EXPECT_TRUE(isRestored ? profile.getPurchasedOutfits(product) : profile.getPurchases(product));
                       EXPECT_EQ(profile.getDiamondTotal(), std::string_view(product) == "kv_diamonds_550" ? 550 : 0);
                       EXPECT_TRUE(game.boxes.box("purchases").has(product));
                       EXPECT_TRUE(account->unfinished.empty());
                   },
                   .fault = fault,
                   .prepare = phone(platform, isRestored ? R"({"purchase": "restored"})" : "{}", account)};
    // After a cut the check follows with a new start. A full disk needs a further step, in which
    // there is room again and the game goes on.
    if (fault != Fault::full) return cuts.run();

    for (const bool exits : {false, true}) {
        // The goods must be stored both when the game is left and when it simply runs on for 5100
        // ms. The lambda refers to the loop variable, so it is set anew in each round and run
        // within it.
        cuts.withRoomAgain = [&](Game& game) {
            if (exits) game.hear({"applicationExit"});
            else pass(game, 5100);
            EXPECT_TRUE(account->unfinished.empty());
        };
        cuts.run();
    }
}

// Two platforms, three products and three faults make 18 runs.
INSTANTIATE_TEST_SUITE_P(StoreBridge, StoreOnAFailingDisk,
                         testing::Combine(testing::Values(android, apple),
                                          testing::Values("kv_diamonds_550", "kv_starter_pack_1", "kv_outfit_ninja"),
                                          testing::Values(Fault::powerCut, Fault::tornCut, Fault::full)));

TEST(StarterOffer, runsForADayRestsForADayAndEndsWithThePurchase) {
    Game game({.resources = RESOURCES});
    ProfileManager& profile = *game.profileManager;
    constexpr double start = 1.8e9; // seconds
    // Builds a new manager for each question, so whatever it remembers must have been stored. The
    // result counts from the start, with 0 for no offer. The extra half second shows that
    // fractions are cut off: at 0.5 the offer ends at 86399.
    const auto endOfOfferAt = [&](double seconds) {
        game.calendar.time = start + seconds + 0.5;
        const auto offer = SpecialOfferManager(game).checkForOffer();
        return offer ? offer->timeStampExpire - start : 0;
    };
    profile.changeLevel("2");
    EXPECT_EQ(endOfOfferAt(0), 0);
    profile.changeLevel("2a");
    EXPECT_EQ(endOfOfferAt(-5000), 0) << "nobody knows the price";
    game.kv_storeManager->validProducts["kv_starter_pack_1"].localizedPrice = "$1.99";
    EXPECT_EQ(endOfOfferAt(0), 86399);
    EXPECT_EQ(endOfOfferAt(86399), 86399);
    EXPECT_EQ(endOfOfferAt(86400), 0);
    EXPECT_EQ(endOfOfferAt(2 * 86399), 0);
    // The rest counts from the end of the offer: 86399 + 86400 = 172799 = 2 * 86399 + 1. One
    // second earlier there is still none.
    EXPECT_EQ(endOfOfferAt(2 * 86399 + 1), 3 * 86399 + 1);

    constexpr int day = 86400;
    // The check that finds an offer run out returns none, however late it comes. The next one, at
    // the same time, may start a new offer.
    EXPECT_EQ(endOfOfferAt(365 * day), 0);
    EXPECT_EQ(endOfOfferAt(365 * day), 366 * day - 1);
    // The stored end lies a year ahead, further than an offer can last, so it is dropped and a new
    // day begins at once.
    EXPECT_EQ(endOfOfferAt(4 * day), 5 * day - 1) << "the clock was a year ahead";
    EXPECT_EQ(endOfOfferAt(6 * day), 0);
    EXPECT_EQ(endOfOfferAt(365 * day), 366 * day - 1);
    EXPECT_EQ(endOfOfferAt(367 * day), 0);
    // The clock has gone back again, so the stored end of the last offer lies ahead. The rest is
    // then counted from now: none on day 7, a new offer on day 8.
    EXPECT_EQ(endOfOfferAt(7 * day), 0) << "the last one has ended just now";
    EXPECT_EQ(endOfOfferAt(8 * day), 9 * day - 1);

    // An end that is not a number must count as no offer at all, and not block the next one.
    game.boxes.box("specialOffer").set("currentOffers", Value::Record{{"name", "starterPack"}, {"timeStampExpire", "soon"}});
    EXPECT_EQ(endOfOfferAt(20 * day), 21 * day - 1);

    profile.storePurchase("kv_starter_pack_1", {});
    // The running offer would have lasted until 21 * day - 1. The purchase ends it at once, and
    // ten days later no other has come.
    EXPECT_EQ(endOfOfferAt(20 * day + 1), 0);
    EXPECT_EQ(endOfOfferAt(30 * day), 0);
    EXPECT_EQ(game.boxes.box("specialOffer").get<Value>("currentOffers"), Value(Value::Record{}));
}
