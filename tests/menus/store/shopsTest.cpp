/*
 * Plays purchases in the shops and offers against a scripted store and checks what the player
 * owns, what the screen shows and which states and events follow. Shopping builds a stage whose
 * store answers from a JSON text and records events and resumes, which the tests read after
 * pressing buttons by name. Bought packs are in the profile at the purchase, while the counters in
 * view catch up later, so several checks compare the two. Time moves only as the stage is stepped,
 * so waits have to outlast the scripted delays. The last test builds its own HUD and goes through
 * PowerCuts.
 */
#include "common/profile/powerCuts.h"
#include "menus/hudStage.h"
#include "ports/devicePort.h"
#include "profile/analyticsManager.h"
#include "store/storeManager.h"

#include <source_location>

namespace {

using namespace hudState;

constexpr const char* starterPack = "kv_starter_pack_1";

/// Stands in for the popup that shows a refill, and goes on at once.
class InstantLivesPopup final : public HudState {
    using HudState::HudState;
    void enterState(const HudRequest& request) override { request.get<GetEnergy>()->callback(); }
    void exitState(const HudRequest&) override { hud.enterNext(300); }
};

/// A phone that is online, and whose store answers as told.
struct Shopping : HudStage {
    explicit Shopping(const std::string& answers = "{}", RootState root = RootState::mainMenu, const char* platform = "Android")
        : HudStage(root, 1080, 1920, [&](Engine& engine) {
              Value told = decode(answers).value();
              // Asks whether the key is there, not whether it is true: a script that says online
              // false stays offline, one that leaves it out is online.
              if (!told["online"]) told.make("online") = true;
              engine.ports.device->facts.platform = platform;
              useScriptedPorts(engine, told);
          }) {
        game.hudStates->add<GetEnergy, InstantLivesPopup>();
        host.resumeGame = [this] { ++resumes; };
        host.resumePaused = [this] { ++pausedResumes; };
        // Set after the base is built, so events sent during its construction are not in the list.
        game.bus.log = [this](std::string_view name, const Value& event) { events.emplace_back(name, event); };
        game.kv_storeManager->checkInternet();
        game.kv_storeManager->loadProducts();
        wait(50);
    }

    void open(const HudRequest& state) {
        enter(state);
        waitUntilFree();
    }
    // A state that was asked for but not yet entered counts as unfinished too; otherwise the wait
    // could end between two menus.
    void waitUntilFree() { EXPECT_TRUE(timeUntil([this] { return !host.isHudBusy && !hud.pendingState(); })); }
    /// Presses each button as soon as it answers.
    void route(std::initializer_list<std::string_view> names) {
        // The assertion returns from route at the first button that does not come, so later
        // presses do not land on the wrong menu; the calling test still runs on.
        for (const std::string_view name : names) {
            const auto answers = [&](const ButtonInView& button) { return button.name == name && button.answers; };
            ASSERT_TRUE(timeUntil([&] { return std::ranges::any_of(buttonsInView(game), answers); })) << name;
            wait(300); // for the button to arrive
            press(name);
        }
    }
    /// One field of all events of a name, with blanks between.
    std::string all(std::string_view name, const char* field) const {
        std::string found;
        for (const auto& [sent, event] : events) {
            // Strings are taken as they are and other values in their encoded form, so a time of
            // 2845 reads 2845 and two phases read start success. Events without the field are left
            // out.
            if (sent == name && event[field]) found += (found.empty() ? "" : " ") + event[field].as(encode(event[field]));
        }
        return found;
    }
    int storeCalls() const {
        return int(std::ranges::count_if(events, [](const auto& event) { return event.second["call"] == "purchase"; }));
    }
    // Takes the full count of five, which also sets the timer that brings a life back after 1200
    // s.
    void loseAllLives() { profile.setEnergyPointsAndTimer(-5); }

    ProfileManager& profile = *game.profileManager;
    std::vector<std::pair<std::string, Value>> events;
    int resumes = 0, pausedResumes = 0;
};

} // namespace

TEST(DiamondShop, storesAPackAtThePurchaseAndShowsItAtTheClaim) {
    for (const char* platform : {"Android", "iPhone OS"}) {
        Shopping shop(R"({"products": [{"productIdentifier": "kv_diamonds_1100", "title": "1,100 Diamonds",
                          "localizedPrice": "$9.99", "priceAmountMicros": 9990000}]})", RootState::mainMenu, platform);
        shop.open(BuyDiamondMenu{});
        shop.press("buy3");
        shop.waitUntilFree();
        // The 1100 diamonds are in the profile while the counter still shows 0. The claim brings
        // the counter up and must add nothing, hence the same total after it.
        EXPECT_EQ(shop.profile.getDiamondTotal(), 1100);
        EXPECT_EQ(shop.shown("diamonds"), R"("0")");
        EXPECT_EQ(shop.shown("buttons"), R"(["claim"])");
        EXPECT_EQ(shop.all("analyticsEvent", "buyPath"), "mainMenu/diamondMenu/buy_1100 mainMenu/diamondMenu/buy_1100");
        // Money is summed in millionths, as in priceAmountMicros: 9.99 counts as 9990000.
        EXPECT_EQ(shop.profile.analyticsManager->get("totalMoneySpent"), 9990000);

        shop.press("claim");
        shop.waitUntilFree();
        EXPECT_EQ(shop.entries, "buyDiamondMenu mainMenu ");
        EXPECT_EQ(shop.all("diamondsValueChanged", "time"), "2845");
        EXPECT_EQ(shop.profile.getDiamondTotal(), 1100);
        EXPECT_TRUE(shop.hud.isDiggerHome());
    }
}

TEST(DiamondShop, canBeUsedAgainAfterAFailureAndLosesNoLateAnswer) {
    // Each row scripts one way a purchase goes wrong. A cancelled one ends in fail; silence, a
    // refund and an answer after 20 s run into the timeout, but the late one still pays its 550
    // diamonds.
    const struct {
        const char *answers, *phases, *apology;
        int diamonds;
        std::source_location line = std::source_location::current();
    } cases[] = {
        {R"({"purchase": "cancelled"})", "start fail", "unablePurchase", 0},
        {R"({"purchase": "none"})", "start timeout", "unableServer", 0},
        {R"({"purchase": "refunded"})", "start timeout", "unableServer", 0},
        {R"({"purchaseDelay": 20000})", "start timeout", "unableServer", 550},
    };
    for (const auto& [answers, phases, apology, diamonds, line] : cases) {
        const testing::ScopedTrace trace(line.file_name(), int(line.line()), answers);
        Shopping shop(answers);
        shop.open(BuyDiamondMenu{});
        shop.press("buy2");
        EXPECT_TRUE(shop.timeUntil([&, key = apology] { return shop.hud.speechText() == shop.profile.getText({key}); }));
        // Outlasts the 20 s delay of the last row, so its late answer has come before the total is
        // read.
        shop.wait(21000);
        EXPECT_EQ(shop.all("purchase", "phase"), phases);
        EXPECT_EQ(shop.shown("buttons"), R"(["back","goldButton","buy1","buy2","buy3","buy4","buy5"])");
        EXPECT_EQ(shop.profile.getDiamondTotal(), diamonds);
        EXPECT_EQ(shop.hud.upperHud.diamonds.text(), std::to_string(diamonds));
    }
}

TEST(DiamondShop, waitsOnThroughOtherProductsAndTransactionsPaidBefore) {
    Shopping shop(R"({"purchaseDelay": 3000, "owned": ["kv_starter_pack_1"]})");
    // Marked as paid before the purchase starts. Sent again below for the very product that is
    // awaited, it must neither end the wait nor pay, or the total would be 200 instead of 100.
    shop.profile.setTransactionPaid("old");
    shop.open(BuyDiamondMenu{});
    shop.press("buy1");
    shop.game.kv_storeManager->restore();
    const Transaction old{.productIdentifier = "kv_diamonds_100", .state = TransactionState::purchased, .id = "old"};
    shop.game.bus.send(ConsumablePurchased{{old.state, old}, true});
    shop.wait(3000);
    EXPECT_EQ(shop.all("purchase", "phase"), "start");
    shop.wait(1500);
    EXPECT_EQ(shop.all("purchase", "phase"), "start success");
    EXPECT_EQ(shop.profile.getDiamondTotal(), 100);
    EXPECT_FALSE(shop.profile.getPurchases(starterPack));
}

TEST(DiamondShop, asksTheStoreNoMoreWhenAnEarlierPurchaseAnswersFirst) {
    Shopping shop;
    shop.open(BuyDiamondMenu{});
    shop.press("buy1");
    // Bought past the panel right after the tap, this purchase answers before the panel has asked
    // the store. The panel takes the answer, shows the claim and makes no second call.
    shop.game.kv_storeManager->purchase("kv_diamonds_100");
    shop.wait(2500);
    EXPECT_EQ(shop.storeCalls(), 1);
    EXPECT_EQ(shop.shown("speech"), R"("")");
    EXPECT_EQ(shop.shown("buttons"), R"(["claim"])");
}

TEST(DiamondShop, isRefusedWithoutAStoreAndLeavesTheDiggerOnTheMap) {
    // The reason tells two refusals apart: on Linux there is no store, while offline there is one
    // that cannot be reached. From the gold shop, too, the way ends on the map.
    const struct {
        HudRequest from;
        const char *platform, *answers, *reason;
    } cases[] = {
        {MainMenu{}, "Linux", "{}", "noStore"},
        {BuyGoldMenu{}, "Linux", "{}", "noStore"},
        {MainMenu{}, "Android", R"({"online": false})", "unableServer"},
    };
    for (const auto& [from, platform, answers, reason] : cases) {
        Shopping shop(answers, RootState::mainMenu, platform);
        shop.open(from);
        shop.press("diamondButton");
        shop.wait(2000);
        EXPECT_EQ(shop.hud.speechText(), shop.profile.getText({reason}));
        shop.waitUntilFree();
        // The HUD may be free before the card has faded, so a further second passes before the
        // card is expected at 0.
        shop.wait(1000);
        EXPECT_EQ(shop.hud.currentState().name, "mainMenu");
        EXPECT_TRUE(shop.hud.isDiggerHome() && shop.hud.isDiggerTall());
        EXPECT_EQ(shop.shown("card"), "0");
    }
}

TEST(GoldShop, sendsAShortPlayerForDiamondsAndDoublesForTheOwnerOfThePack) {
    Shopping shop;
    shop.profile.setDiamondTotal({.total = 200});
    shop.profile.storePurchase(starterPack, {});
    shop.open(BuyGoldMenu{});
    // The second gold pack costs 300, so with 200 diamonds the first tap leads to the diamond
    // shop. There buy1 adds 100, and after the claim the same tap pays and leaves 0.
    shop.route({"buy2", "buy1", "claim", "buy2"});
    shop.waitUntilFree();
    EXPECT_EQ(shop.profile.getDiamondTotal(), 0);
    // The owner of the starter pack gets 8000 twice, while the events below report the plain 8000.
    EXPECT_EQ(shop.profile.getGoldTotal(), 16000);
    EXPECT_EQ(shop.shown("gold"), R"("0")");
    EXPECT_EQ(shop.all("purchaseComplete", "value"), "100 8000");
    EXPECT_TRUE(shop.all("analyticsEvent", "spendPath").ends_with("goldMenu/goldPack_8000"));

    shop.press("claim");
    shop.waitUntilFree();
    EXPECT_EQ(shop.entries, "buyGoldMenu buyDiamondMenu buyGoldMenu mainMenu ");
    EXPECT_EQ(shop.all("goldValueChanged", "time"), "3220");
    EXPECT_EQ(shop.shown("backActions"), "1");
}

TEST(PackShops, leftWithoutTheClaimShowWhatWasBought) {
    Shopping shop;
    shop.profile.setDiamondTotal({.total = 100});
    // Gold comes first: 100 less 80 leaves 20 diamonds and gives 2,000 gold, then 100 bought
    // diamonds make 120. Neither is claimed, so the counters have to catch up on the way out.
    for (const HudRequest& state : {HudRequest(BuyGoldMenu{}), HudRequest(BuyDiamondMenu{})}) {
        shop.open(state);
        shop.press("buy1");
        shop.waitUntilFree();
        shop.hud.hearBackKey({"back", false});
        shop.wait(2000);
        EXPECT_TRUE(shop.hud.currentState().is<MainMenu>());
    }
    EXPECT_EQ(shop.shown("gold") + shop.shown("diamonds"), R"("2,000""120")");
}

TEST(PackShops, leaveOnTheScreenJustWhatTheNextMenuHas) {
    const struct {
        RootState root;
        HudRequest menu;
        std::vector<HudRequest> shops{BuyGoldMenu{}, BuyDiamondMenu{}};
    } cases[] = {
        {RootState::mainMenu, MainMenu{}},
        {RootState::mainMenu, OutfitShop{}},
        {RootState::mainMenu, PolaroidMenu{}},
        {RootState::mainMenu, BuyEnergyMenu{}, {BuyDiamondMenu{}}},
        {RootState::pauseMenu, PauseMenu{}},
        {RootState::game_buyEnergy, GameBuyEnergy{}, {BuyDiamondMenu{}}},
        {RootState::game_buyUndo, GameBuyUndo{}},
    };
    for (const auto& [root, menu, shops] : cases) {
        for (const HudRequest& state : shops) {
            SCOPED_TRACE(std::string(menu.name) + " " + std::string(state.name));
            Shopping shop("{}", root);
            // With a life in hand the energy menus would close by themselves, and there would be
            // nothing to come back to.
            shop.loseAllLives();
            shop.hud.start();
            shop.wait(1000);
            if (!shop.hud.isRoot(menu)) shop.open(menu);
            shop.wait(2000);
            // A hidden card counts as alpha 0 whatever value it still holds, so hidden and faded
            // out compare equal.
            const auto look = [&hud = shop.hud] {
                return std::array{hud.colorCard->isVisible ? hud.colorCard->alpha : 0, hud.lowerHud.barGroup->x, hud.upperHud.level->x};
            };
            const auto before = look();
            shop.open(state);
            shop.wait(1000);
            auto last = look();
            shop.hud.goBack();
            // On the way back each part may only come nearer to where it stood before the shop. If
            // the card was at 0 and is now at 0.4, 0.3 may follow, but a flash to 0.5 fails; 0.001
            // allows for rounding.
            for (int frame = 0; frame < 180; ++frame) {
                shop.wait(frameTime);
                const auto now = look();
                for (std::size_t i = 0; i < now.size(); ++i) {
                    EXPECT_LE(std::abs(now[i] - before[i]), std::abs(last[i] - before[i]) + 0.001) << "part " << i << ", frame " << frame;
                }
                last = now;
            }
            EXPECT_TRUE(shop.hud.currentState().name == menu.name && last == before);
        }
    }
}

TEST(StarterOffer, goesOnWithThePassOnceHoweverItEnds) {
    const struct {
        const char* answers;
        std::initializer_list<std::string_view> presses;
        bool isOwned;
    } cases[] = {{"{}", {"back"}, false}, {"{}", {"buy", "claim"}, true}, {R"({"purchase": "failed"})", {"buy", "back"}, false}};
    for (const auto& [answers, presses, isOwned] : cases) {
        Shopping shop(answers);
        shop.open(SpecialOffer{.isUpdateSequence = true});
        shop.route(presses);
        // The pass is still under way after the last press, so the HUD stays busy. One update is
        // expected in the end, whether the offer was left, bought or failed.
        EXPECT_TRUE(shop.host.isHudBusy);
        shop.open(MainMenu{});
        EXPECT_EQ(shop.map.updates, 1);
        EXPECT_EQ(shop.shown("backActions"), "1");
        EXPECT_EQ(shop.profile.getPurchases(starterPack), isOwned);
    }
}

TEST(StarterOffer, doesNotSellAPackThatCameLateAgain) {
    Shopping shop(R"({"purchaseDelay": 20000})");
    shop.open(SpecialOffer{});
    shop.press("buy");
    shop.wait(22000);
    // The pack arrived after 20 s, when the offer could be used again. This second buy leads to
    // the claim without asking the store, so one call remains the total.
    shop.route({"buy", "claim"});
    shop.waitUntilFree();
    EXPECT_EQ(shop.storeCalls(), 1);
    EXPECT_EQ(shop.entries, "specialOffer mainMenu ");
}

TEST(EnergyShop, refillsAfterAVisitToTheDiamondShop) {
    for (const RootState root : {RootState::mainMenu, RootState::game_buyEnergy}) {
        Shopping shop("{}", root);
        const bool isMap = root == RootState::mainMenu;
        shop.loseAllLives();
        // One diamond short of the 80 a refill costs. With the 100 bought there are 179, and 99
        // are left after paying.
        shop.profile.setDiamondTotal({.total = 79});
        shop.open(isMap ? HudRequest(BuyEnergyMenu{}) : GameBuyEnergy{});
        shop.route({"refill", "buy1", "claim", "refill"});
        shop.wait(6000);
        EXPECT_EQ(shop.entries, isMap ? "buyEnergyMenu buyDiamondMenu buyEnergyMenu getEnergy mainMenu "
                                      : "game_buyEnergy buyDiamondMenu game_buyEnergy getEnergy offscreen ");
        EXPECT_EQ(shop.profile.getDiamondTotal(), 99);
        EXPECT_EQ(shop.profile.getPlayerEnergy(), 5);
        EXPECT_EQ(shop.resumes, isMap ? 0 : 1);
    }
}

TEST(EnergyShop, closesWhenALifeComesBackButNeverInTheMiddleOfAPurchase) {
    // Each row sets the moment at which a life returns. In the last it is due after 4 s while the
    // store takes 5 s to answer, so the diamond shop must stay open until its claim.
    const struct {
        RootState root;
        double secondsLeft;
        bool buysDiamonds;
        const char* entries;
        std::source_location line = std::source_location::current();
    } cases[] = {
        {RootState::mainMenu, 0, false, "buyEnergyMenu mainMenu "},
        {RootState::mainMenu, 125, false, "buyEnergyMenu mainMenu "},
        {RootState::game_buyEnergy, 0, false, "game_buyEnergy "},
        {RootState::game_buyEnergy, 3, false, "game_buyEnergy game_buyEnergy "},
        {RootState::game_buyEnergy, 4, true, "game_buyEnergy buyDiamondMenu game_buyEnergy "},
    };
    for (const auto& [root, secondsLeft, buysDiamonds, entries, line] : cases) {
        const testing::ScopedTrace trace(line.file_name(), int(line.line()), entries);
        Shopping shop(R"({"purchaseDelay": 5000})", root);
        shop.loseAllLives();
        // A life takes 1200 s to return. Moving the clock on by 1200 - 125 = 1075 s leaves 125 s
        // to wait; with 0 the life is due at once.
        shop.game.calendar.time += 1200 - secondsLeft;
        shop.enter(root == RootState::mainMenu ? HudRequest(BuyEnergyMenu{}) : GameBuyEnergy{});
        if (buysDiamonds) shop.route({"refill", "buy1", "claim"});
        shop.wait(1000 * secondsLeft + 3000);
        EXPECT_EQ(shop.entries, entries);
        // A life that came back by itself continues the game through resumePaused; resumeGame is
        // left to the paid refill.
        EXPECT_EQ(shop.pausedResumes, root == RootState::mainMenu ? 0 : 1);
        EXPECT_EQ(shop.resumes, 0);
        EXPECT_EQ(shop.shown("card") == "0", !buysDiamonds);
    }
}

TEST(UndoOffers, payAndLeaveOrOpenTheShopOfWhatIsShort) {
    // The prices are tested at their edge: 500 gold or 950 diamonds pay, 499 or 949 open the shop
    // of that currency. The profile starts with 5 tokens, so free makes 6 and buyUndos 8.
    const struct {
        const char* button;
        int gold, diamonds;
        int tokens;
        const char *undoType, *shop, *spent;
        std::source_location line = std::source_location::current();
    } cases[] = {
        {"free", 0, 0, 6, "blue", "", ""},
        {"buyUndos", 500, 0, 8, "blue", "", "/3Undos"},
        {"buyUnlimited", 0, 950, 5, "gold", "", "/unlimitedUndos"},
        {"buyUndos", 499, 0, 5, "blue", "buyGoldMenu", ""},
        {"buyUnlimited", 0, 949, 5, "blue", "buyDiamondMenu", ""},
    };
    for (const RootState root : {RootState::pauseMenu, RootState::game_buyUndo}) {
        for (const auto& [button, gold, diamonds, tokens, undoType, other, spent, line] : cases) {
            const testing::ScopedTrace trace(line.file_name(), int(line.line()), std::string(nameOf(root)));
            Shopping shop("{}", root);
            shop.profile.setGoldTotal({.total = gold});
            shop.profile.setDiamondTotal({.total = diamonds});
            shop.open(shop.hud.root());
            shop.route({button});
            EXPECT_TRUE(shop.host.isHudBusy);
            shop.wait(5000);
            // A row that names a shop is one where the money was short; there both totals must
            // stay untouched.
            const bool isBought = !*other;
            EXPECT_EQ(shop.profile.getUndoTokens(), tokens);
            EXPECT_EQ(shop.profile.getUndoType(), undoType);
            EXPECT_EQ(shop.profile.getGoldTotal() + shop.profile.getDiamondTotal(), isBought ? 0 : gold + diamonds);
            EXPECT_TRUE(shop.all("analyticsEvent", "spendPath").ends_with(spent));
            // The same purchase ends differently by its root: from the game's own offer it opens
            // the undo, from the pause it resumes the game.
            EXPECT_EQ(shop.host.openUndo, isBought && root == RootState::game_buyUndo);
            EXPECT_EQ(shop.resumes, isBought && root == RootState::pauseMenu);
            if (isBought) continue;
            EXPECT_EQ(shop.hud.currentState().name, other);
            shop.route({"back"});
            shop.waitUntilFree();
            EXPECT_TRUE(shop.hud.isRoot(shop.hud.currentState()));
            EXPECT_EQ(shop.shown("backActions"), "1");
        }
    }
}

TEST(UndoOffers, sellNoneThatHeCouldNotKeep) {
    // Tokens stop at 99. At 96 one or three more still fit; at 97 three would make 100, so only
    // the free one is offered; at 99 nothing fits.
    for (const auto& [tokens, offers] : {std::pair(96, "free buyUndos "), {97, "free "}, {98, "free "}, {99, ""}}) {
        Shopping shop("{}", RootState::game_buyUndo);
        shop.profile.addUndoTokens(tokens - shop.profile.getUndoTokens());
        shop.open(shop.hud.root());
        shop.wait(300);
        std::string found;
        for (const std::string name : {"free", "buyUndos"})
            if (shop.shown("buttons").find('"' + name + '"') != std::string::npos) found += name + ' ';
        EXPECT_EQ(found, offers) << tokens;
    }
}

TEST(UndoOffers, haveNoVideoOfflineAndAreGoneFromThePauseWithUnlimitedUndo) {
    Shopping shop(R"({"online": false})", RootState::pauseMenu);
    shop.open(PauseMenu{});
    shop.wait(300);
    EXPECT_TRUE(shop.shown("buttons").ends_with(R"("diamondButton","buyUndos","buyUnlimited"])"));
    shop.profile.storePurchase("kv_undo_unlimited", {});
    // Opened a second time so that the offers follow the purchase just stored.
    shop.open(PauseMenu{});
    shop.wait(300);
    EXPECT_TRUE(shop.shown("buttons").ends_with(R"("diamondButton"])"));
}

TEST(StorePanels, endWithPriceAndGoodsOrWithNeitherWhenThePowerIsCut) {
    const struct {
        RootState root;
        HudRequest state;
        const char* button;
        Price price;
        // A plain function pointer captures nothing, so the goods are judged from the profile
        // alone, for whichever Game is handed in.
        bool (*hasGoods)(ProfileManager&);
    } cases[] = {
        {RootState::mainMenu, BuyGoldMenu{}, "buy1", {.diamonds = 80}, [](ProfileManager& p) { return p.getGoldTotal() == 2000; }},
        {RootState::mainMenu, BuyEnergyMenu{}, "refill", {.diamonds = 80}, [](ProfileManager& p) { return p.getPlayerEnergy() == 5; }},
        {RootState::pauseMenu, PauseMenu{}, "buyUndos", {.gold = 500}, [](ProfileManager& p) { return p.getUndoTokens() == 8; }},
        {RootState::game_buyUndo, GameBuyUndo{}, "buyUnlimited", {.diamonds = 950}, [](ProfileManager& p) { return p.getUndoType() == "gold"; }},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(row.button);
        const auto before = [&](Game& game) {
            game.profileManager->loadLanguage();
            // Gives exactly the price, so a purchase that was paid leaves 0 and the check needs no
            // sum.
            game.profileManager->setGoldTotal({.total = row.price.gold});
            game.profileManager->setDiamondTotal({.total = row.price.diamonds});
            game.profileManager->setEnergyPointsAndTimer(-5);
        };
        // Sets up its own host and HUD instead of using Shopping, because the Game is handed in.
        // The 15 steps of 100 ms let the menu open before its buttons are looked up.
        const auto buy = [&](Game& game) {
            game.hudStates->add<GetEnergy, InstantLivesPopup>();
            HudHost host{.game = game, .rootState = row.root};
            GameHud hud(host);
            game.stage.scenes->insert(hud.view);
            hud.changeState(row.state);
            for (int i = 0; i < 15; ++i) game.step(100);
            for (const ButtonInView& button : buttonsInView(game)) {
                if (button.name != row.button) continue;
                for (const Phase phase : {Phase::began, Phase::ended}) game.touches.add(phase, 1, button.middle);
            }
            // A single frame carries the tap through, and the goods must be in the profile right
            // after it, not at the end of an animation.
            game.step(frameTime);
            EXPECT_TRUE(row.hasGoods(*game.profileManager));
        };
        const auto check = [&](Game& game) {
            ProfileManager& profile = *game.profileManager;
            // Goods and payment must agree, both or neither: for the gold pack that is 2000 gold
            // with 0 diamonds left, or no such gold with the 80 still there.
            EXPECT_EQ(row.hasGoods(profile), (row.price.gold ? profile.getGoldTotal() : profile.getDiamondTotal()) == 0);
        };
        PowerCuts{.before = before, .deed = buy, .check = check}.run();
    }
}
