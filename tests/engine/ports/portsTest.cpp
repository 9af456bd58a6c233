/*
 * Checks how the engine's ports and alerts answer a game, with frames stepped by hand. The tests
 * install scripted or desktop ports on the fixture's engine, ask them something, and collect the
 * answers as text in `heard`. Nothing is expected to arrive within the asking call itself; the
 * answers are looked for after a step. The web test opens a real socket on the loopback address,
 * while the alert tests feed touches and keys in and compare what reaches the game beneath.
 */
#include "ports/desktopPorts.h"
#include "ports/notificationsPort.h"
#include "ports/scriptedPorts.h"
#include "ports/storePort.h"
#include "ports/webPort.h"
#include "log.h"

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <thread>
#include <unistd.h>

namespace {

struct PortsTest : testing::Test {
    void step(int frames = 1) {
        for (int i = 0; i < frames; ++i) engine.step(frameTime);
    }
    void tap(Point place) {
        // Both phases are added before the first step, and two frames then run, so a tap is over
        // when this returns.
        for (const Phase phase : {Phase::began, Phase::ended}) engine.touches.add(phase, 1, place);
        step(2);
    }

    Engine engine{{.resources = RESOURCES}};
    std::vector<std::string> heard;
    using Lines = std::vector<std::string>;
};

} // namespace

TEST_F(PortsTest, aScriptedStoreAnswersLaterAndAsItWasTold) {
    // The script fixes what the store will say: how a purchase ends, what is already owned, which
    // products exist, and which transaction was left over from before. "dust" is not among the
    // products, so it has to come back as unknown.
    useScriptedPorts(engine, decode(R"({"purchase": "cancelled", "owned": ["hat"], "products": [{"productIdentifier": "gem"}],
                                        "unfinished": [{"productIdentifier": "old", "state": "purchased"}]})").value());
    StorePort& store = *engine.ports.store;
    store.init([&](const Transaction& done) { heard.push_back(done.productIdentifier + " " + std::string(nameOf(done.state))); });
    store.loadProducts({"gem", "dust"}, [&](auto found, auto unknown) {
        heard.push_back(found.at(0).productIdentifier + ", no " + unknown.at(0));
    });
    store.purchase("gem");
    store.restore();
    // All four requests are made by now, yet no answer may come before the next step. They then
    // come in the order of asking, starting with the leftover transaction that init() reports.
    EXPECT_TRUE(heard.empty());
    step();
    EXPECT_EQ(heard, (Lines{"old purchased", "gem, no dust", "gem cancelled", "hat restored"}));
}

TEST_F(PortsTest, aNotificationArrivesUnlessItIsCancelled) {
    useScriptedPorts(engine, {});
    Listeners listeners(engine.bus);
    listeners.listen<Notification>([&](const Notification& note) { heard.push_back(note.custom.as<std::string>()); });
    NotificationsPort& notifications = *engine.ports.notifications;
    notifications.schedule(0.5, {.alert = "", .custom = "kept"});
    // The number that schedule() returns is what cancel() needs. This one is due after 0.2 s, well
    // within the 29 steps below, so a failed cancel would put "dropped" into `heard`.
    notifications.cancel(notifications.schedule(0.2, {.alert = "", .custom = "dropped"}));
    // Half a second is not yet over after 29 frames and is over with the 30th, so the test pins
    // the arrival to one frame.
    step(29);
    EXPECT_TRUE(heard.empty());
    step();
    EXPECT_EQ(heard, Lines{"kept"});
}

TEST_F(PortsTest, theWebIsAskedBesideTheGameAndOnlyOverHttps) {
    const int server = socket(AF_INET, SOCK_STREAM, 0);
    // Port 0 lets the system choose a free port, so the test does not collide with other programs.
    // getsockname() then reads back which one it was.
    sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t length = sizeof address;
    ASSERT_EQ(bind(server, reinterpret_cast<sockaddr*>(&address), length), 0);
    // Nobody accepts the connection. The system completes it for a listening socket by itself,
    // which is enough to be reachable.
    listen(server, 4);
    getsockname(server, reinterpret_cast<sockaddr*>(&address), &length);
    const int port = ntohs(address.sin_port);

    useDesktopPorts(engine);
    WebPort& web = *engine.ports.web;
    bool isReachable = false;
    web.checkInternet("127.0.0.1", port, 2000, [&](bool found) { isReachable = found; });
    // A local file stands for an address that is not https. Reading it would put "read" into
    // `heard`.
    web.get("file://" + std::filesystem::absolute(RESOURCES "/data/fonts.json").string(), [&](bool isError, auto) { heard.push_back(isError ? "refused" : "read"); });
    EXPECT_FALSE(isReachable);
    // The answers come from real work beside the game, so real time has to pass between the steps.
    // The loop ends as soon as both are in, or after 5000 turns of at least 1 ms.
    for (int i = 0; i < 5000 && (!isReachable || heard.empty()); ++i, step()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_TRUE(isReachable);
    EXPECT_EQ(heard, Lines{"refused"});
    close(server);
    // With the server closed, nothing listens on that port any more, so the same check now has to
    // fail.
    EXPECT_FALSE(web.canConnect("127.0.0.1", port, 2000));
}

TEST_F(PortsTest, alertsWaitForEachOtherAndKeepTouchesFromTheGame) {
    Listeners listeners(engine.bus);
    listeners.listen<Touch>([&](const Touch&) { heard.push_back("touch"); });
    const auto note = [&](int button) { heard.push_back(std::to_string(button)); };
    engine.alerts.alert({"Title", "Message", {"No", "Yes"}, note});
    // This second alert is opened while the first is still waiting for its answer, so it has to
    // stay back until then.
    engine.alerts.alert({"Title", "Message", {"OK"}, note});
    constexpr Point onTheRight{440, 640};
    // The first tap misses the buttons and is heard by nobody. The next two hit "Yes" of the first
    // alert, button 2, and "OK" of the second, button 1. The fourth finds no alert, so the game
    // hears its beginning and its end.
    tap({20, 20});
    tap(onTheRight);
    tap(onTheRight);
    tap(onTheRight);
    EXPECT_EQ(heard, (Lines{"2", "1", "touch", "touch"}));
}

/// `+` is the back key going down and `-` coming up, `x` and `y` another key. `1` and `2` open an alert with so many
/// buttons, and `t` taps its first one. `(` lays down another finger and `)` lifts it. `w` begins the wipe.
TEST_F(PortsTest, theBackKeyClosesAnAlertOfOneButtonAndNothingBeneathHearsAKey) {
    // In `heard`, `a` is an alert answered, brackets are touches that reached the game, and the
    // other signs are keys that reached the listener beneath. In "1+-+-" the first press closes
    // the alert and its release is swallowed too, so only the second pair passes: "a+-".
    const struct { const char *acts, *heard; } cases[] = {
        {"+-", "+-"},
        {"1+-+-", "a+-"},
        {"11+-+-+-", "aa+-"},
        {"2+-+-t+-", "a+-"},
        {"1xy+-xy", "axy"},
        {"+1-+-+-", "+a+-"},      // pressed before the alert came
        {"1+t-+-", "a()+-"},      // It closes as the key goes down.
        {"2+t-+-", "a+-"},        // released after it had gone
        {"1-+-", "a"},            // released under it only
        {"1w+-+-", "a"},          // The wipe takes the second press.
        {"1(+-)()", "a()"},
        {"1(t)()", "a()"},
    };
    for (const auto& [acts, expected] : cases) {
        std::string told;
        Listeners listeners(engine.bus);
        // A phase other than `began` is written as `)`, so a cancelled touch would look like a
        // lifted one.
        listeners.listen<Touch>([&](const Touch& touch) { told += touch.phase == Phase::began ? '(' : ')'; });
        const KeyListener beneath(engine.keys, [&](const KeyEvent& key) {
            told += key.key == "back" ? (key.isDown ? '+' : '-') : (key.isDown ? 'x' : 'y');
            return true;
        });
        // The wipe is empty until `w` comes, then stays to the end of its case. It takes each key
        // it is asked about, in the covering layer.
        std::optional<KeyListener> wipe;
        for (const char act : std::string(acts)) {
            constexpr Point onTheLeft{200, 640}, elsewhere{20, 20};
            if (act == '+' || act == '-') engine.keys.add({"back", act == '+'});
            if (act == 'x' || act == 'y') engine.keys.add({"x", act == 'x'});
            if (act == '(' || act == ')') engine.touches.add(act == '(' ? Phase::began : Phase::ended, 2, elsewhere);
            if (act == '1') engine.alerts.alert({"Title", "Message", {"OK"}, [&](int) { told += 'a'; }});
            if (act == '2') engine.alerts.alert({"Title", "Message", {"No", "Yes"}, [&](int) { told += 'a'; }});
            if (act == 'w') wipe.emplace(engine.keys, [](const KeyEvent&) { return true; }, KeyLayer::cover);
            if (act == 't') tap(onTheLeft);
            step();
        }
        EXPECT_EQ(told, expected) << acts;
    }
}
