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
        for (const Phase phase : {Phase::began, Phase::ended}) engine.touches.add(phase, 1, place);
        step(2);
    }

    Engine engine{{.resources = RESOURCES}};
    std::vector<std::string> heard;
    using Lines = std::vector<std::string>;
};

} // namespace

TEST_F(PortsTest, aScriptedStoreAnswersLaterAndAsItWasTold) {
    useScriptedPorts(engine, decode(R"({"purchase": "cancelled", "owned": ["hat"], "products": [{"productIdentifier": "gem"}],
                                        "unfinished": [{"productIdentifier": "old", "state": "purchased"}]})").value());
    StorePort& store = *engine.ports.store;
    store.init([&](const Transaction& done) { heard.push_back(done.productIdentifier + " " + std::string(nameOf(done.state))); });
    store.loadProducts({"gem", "dust"}, [&](auto found, auto unknown) {
        heard.push_back(found.at(0).productIdentifier + ", no " + unknown.at(0));
    });
    store.purchase("gem");
    store.restore();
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
    notifications.cancel(notifications.schedule(0.2, {.alert = "", .custom = "dropped"}));
    step(29);
    EXPECT_TRUE(heard.empty());
    step();
    EXPECT_EQ(heard, Lines{"kept"});
}

TEST_F(PortsTest, theWebIsAskedBesideTheGameAndOnlyOverHttps) {
    const int server = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}, .sin_zero = {}};
    socklen_t length = sizeof address;
    ASSERT_EQ(bind(server, reinterpret_cast<sockaddr*>(&address), length), 0);
    listen(server, 4);
    getsockname(server, reinterpret_cast<sockaddr*>(&address), &length);
    const int port = ntohs(address.sin_port);

    useDesktopPorts(engine);
    WebPort& web = *engine.ports.web;
    bool isReachable = false;
    web.checkInternet("127.0.0.1", port, 2000, [&](bool found) { isReachable = found; });
    web.get("file://" + std::filesystem::absolute(RESOURCES "/data/fonts.json").string(), [&](bool isError, auto) { heard.push_back(isError ? "refused" : "read"); });
    EXPECT_FALSE(isReachable);
    for (int i = 0; i < 5000 && (!isReachable || heard.empty()); ++i, step()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_TRUE(isReachable);
    EXPECT_EQ(heard, Lines{"refused"});
    close(server);
    EXPECT_FALSE(web.canConnect("127.0.0.1", port, 2000));
}

TEST_F(PortsTest, alertsWaitForEachOtherAndKeepTouchesFromTheGame) {
    Listeners listeners(engine.bus);
    listeners.listen<Touch>([&](const Touch&) { heard.push_back("touch"); });
    const auto note = [&](int button) { heard.push_back(std::to_string(button)); };
    engine.alerts.alert({"Title", "Message", {"No", "Yes"}, note});
    engine.alerts.alert({"Title", "Message", {"OK"}, note});
    constexpr Point onTheRight{440, 640};
    tap({20, 20});
    tap(onTheRight);
    tap(onTheRight);
    tap(onTheRight);
    EXPECT_EQ(heard, (Lines{"2", "1", "touch", "touch"}));
}
