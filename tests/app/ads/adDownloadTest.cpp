// The whole game with the real web client, against a server on this machine.
#include "ads/adsNetwork.h"
#include "ads/qvAds.h"
#include "log.h"
#include "ports/webClient.h"
#include "start/startUp.h"
#include "textsIn.h"
#include "wipe/transitionManager.h"

#include <gtest/gtest.h>
#include <thread>

namespace {

using namespace std::chrono_literals;
using Clock = std::chrono::steady_clock;

// Compared with the log as they stand, so the doubled spaces matter.
constexpr const char* downloadFailed = "QVAds :: Error ::  Download of ads information failed";
constexpr const char* invalidJson = "QVAds :: Error :: Ad info response contained invalid json";
constexpr const char* configured = "QVAds :: Warning ::  Using Dummy Ads !!!";

// Runs a server process of its own for each test. The game is stepped by hand, while the server
// answers in real time.
struct AdsDownload : testing::Test {
    void SetUp() override {
        // Keeps a proxy from the environment out of the way of requests to this machine.
        setenv("no_proxy", "127.0.0.1", 1);
        // mkdtemp() writes the real name over the X's, so from here on the string holds the folder
        // that exists.
        ASSERT_TRUE(mkdtemp(folder.data()));
        // exec puts the server in the place of the shell, so pclose() waits for the server itself.
        server = popen(("exec python3 " PROJECT "/tests/app/ads/httpsServer.py '" + folder + "'").c_str(), "r");
        // Blocks until the server has printed its port, which start() needs for the address.
        ASSERT_EQ(std::fscanf(server, "%d", &port), 1);
    }
    ~AdsDownload() override {
        // Null if SetUp() failed before it came to the server.
        if (server) pclose(server);
        std::filesystem::remove_all(folder);
        takeLog();
    }

    void start(const std::string& path, bool isTrusted = true, double patience = WebClientSetup().patience) {
        // Captures the arguments by reference, so it may be called only while start() runs.
        const auto prepare = [&](Engine& engine) {
            engine.ports.device->facts.platform = "iPhone OS";
            engine.ports.web = newWebClient(engine.inbox, {patience, isTrusted ? folder + "/certificate.pem" : ""});
            engine.settings.make("ads").make("iosConfiguration") = "https://127.0.0.1:" + std::to_string(port) + path;
        };
        end();
        game.emplace(EngineSetup{.resources = RESOURCES, .prepare = prepare});
        startUp.emplace(*game, LaunchArguments{.seed = 1, .scene = [](Pages&) {}});
    }
    // StartUp is built on the game and has to go before it.
    void end() { startUp.reset(), game.reset(); }
    void play(double ms) {
        for (double time = 0; time < ms; time += frameTime) game->step(frameTime);
    }
    /// Returns the first line that tells how the download has ended.
    std::string awaitAnswer() {
        // The limit is 20 s of real time, however much game time the steps add up to.
        for (const auto start = Clock::now(); Clock::now() - start < 20s; std::this_thread::sleep_for(1ms)) {
            game->step(frameTime);
            // Failures are looked for first, so a frame that logs both a failure and the dummy ads
            // counts as a failure.
            for (const char* line : {downloadFailed, invalidJson, configured}) {
                if (takeLogLines(line) > 0) return line;
            }
        }
        return "no answer";
    }

    std::string folder = std::filesystem::temp_directory_path() / "adServerXXXXXX";
    FILE* server = nullptr;
    int port = 0;
    std::optional<Game> game;
    std::optional<StartUp> startUp;
};

} // namespace

TEST_F(AdsDownload, aGoodFileEndsInAShownAd) {
    for (const char* path : {"/good", "/moved", "/longest"}) {
        start(path);
        ASSERT_EQ(awaitAnswer(), configured) << path;
        game->transitionManager->cover({.showAd = ShowAd::interstitial});
        play(3000);
        EXPECT_EQ(textsIn(*game->stage.ads), "|Dummy Interstitial Ad\nPost-Game|");
    }
}

TEST_F(AdsDownload, everyFailureGivesItsLineAndAGameThatPlaysOn) {
    struct Row {
        const char* path;
        const char* line = downloadFailed;
        bool isTrusted = true;
        double patience = 30'000;
    };
    // Rows that name no line expect a failed download. The silent server gets a patience of 300
    // ms, as the usual 30 s would outlast the 20 s of awaitAnswer().
    for (const Row& row : {Row{"/errorStatus"}, Row{"/empty"}, Row{"/cutOff"}, Row{"/endless"}, Row{"/tooLong"}, Row{"/toHttp"},
                           Row{"/notJson", invalidJson}, Row{.path = "/good", .isTrusted = false}, Row{.path = "/silence", .patience = 300}}) {
        SCOPED_TRACE(row.path);
        start(row.path, row.isTrusted, row.patience);
        EXPECT_EQ(awaitAnswer(), row.line);
        // Even without a download, the cover for a rewarded ad must call back within 2500 ms of
        // game time.
        bool isPaid = false;
        game->transitionManager->cover({.showAd = ShowAd::rewarded, .uncoverParams = {[&] { isPaid = true; }}});
        play(2500);
        EXPECT_TRUE(isPaid);
    }
}

TEST_F(AdsDownload, neitherTheStartNorTheEndWaitsForASilentServer) {
    const auto began = Clock::now();
    start("/silence");
    play(1000);
    // Game time may pass in an instant, so this gives the request real time to get under way.
    std::this_thread::sleep_for(200ms);
    end();
    EXPECT_LT(Clock::now() - began, 10s) << "a request gives up only after 30 s";
    // A request that is dropped at the end must not be logged as failed.
    EXPECT_EQ(takeLogLines(downloadFailed), 0);
}
