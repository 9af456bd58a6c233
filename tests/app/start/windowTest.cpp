// The game as players start it: a process of its own, in the window of a virtual display, with a mouse.
#include "base/boxes.h"
#include "films.h"

#include <chrono>
#include <csignal>
#include <fcntl.h>
#include <fstream>
#include <poll.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <thread>

#include <X11/Xutil.h> // Its short names are macros, so it comes last.
#include <X11/extensions/XTest.h>

namespace {

using namespace std::chrono_literals;

/// Does something again and again until the condition holds. A busy machine may take its time.
bool await(const std::function<bool()>& condition, const std::function<void()>& act = [] {}) {
    constexpr std::chrono::milliseconds patience = 120s, pause = 200ms;
    // The condition is tested before each act, so nothing is done if it holds at once. The steady
    // clock keeps the limit of 120 seconds right even if the system's time is changed.
    for (const auto start = std::chrono::steady_clock::now(); !condition(); std::this_thread::sleep_for(pause)) {
        if (std::chrono::steady_clock::now() - start > patience) return false;
        act();
    }
    return true;
}

/// A command that runs beside the test, and ends with it.
class Program {
public:
    // The child becomes a shell, and "exec" lets the command take the shell's place. So id is the
    // process of the command itself, and a signal reaches it directly.
    explicit Program(const std::string& command) : id(fork()) {
        if (id != 0) return;
        execl("/bin/sh", "sh", "-c", ("exec " + command).c_str(), nullptr);
        // Reached only if the shell can't be started. Unlike exit(), it runs none of the exit
        // handlers that the child has inherited from the test.
        _exit(127);
    }
    Program(const Program&) = delete;
    ~Program() {
        // The id of a process that has been waited for may already belong to another one, so no
        // signal may be sent to it.
        if (hasEnded()) return;
        kill(id, SIGTERM);
        if (await([this] { return hasEnded(); })) return;
        kill(id, SIGKILL);
        // SIGKILL can't be refused, so this wait ends, and it leaves no zombie behind.
        waitpid(id, nullptr, 0);
    }

    // While the command runs, waitpid gives 0 and the status is emptied again. A process can be
    // waited for only once, so the status is kept and later calls answer from it.
    bool hasEnded() { return status || waitpid(id, &status.emplace(), WNOHANG) == id || (status.reset(), false); }

    std::optional<int> status; ///< once it has ended

private:
    const pid_t id;
};

// A file that doesn't exist gives an empty string, so callers can poll for one that is still to be
// written.
std::string textOf(const std::filesystem::path& path) {
    std::ifstream file(path);
    return {std::istreambuf_iterator<char>(file), {}};
}

class GameWindow : public testing::Test {
protected:
    void SetUp() override {
        std::filesystem::create_directories(folder);
        // The path is relative, so the test has to run in the directory that holds the program.
        std::filesystem::copy("kovalt", folder / "kovalt");
        std::filesystem::create_symlink(films.folder, folder / "resources");
        // OpenAL Soft also reads this file from beside the program. Its null driver needs no sound
        // device.
        std::ofstream(folder / "alsoft.conf") << "drivers = null\n";
        // Xvfb picks a free display itself and writes its number to descriptor 3, which the shell
        // has opened on a file. So test runs side by side don't compete for a display.
        server.emplace("Xvfb -displayfd 3 -screen 0 480x800x24 3>" + number.string() + " 2>&1");
        // The number is complete only with its newline. A server that has ended stops the waiting
        // too, and the next line reports it.
        ASSERT_TRUE(await([&] { return textOf(number).ends_with("\n") || server->hasEnded(); }));
        ASSERT_FALSE(server->hasEnded()) << "Xvfb doesn't start.";
        // The file holds the newline as well, so "7\n" becomes ":7\n" and then ":7".
        name = ":" + textOf(number);
        name.pop_back();
        XSetErrorHandler([](Display*, XErrorEvent*) { return 0; }); // The window may close at any time.
        display = XOpenDisplay(name.c_str());
        ASSERT_TRUE(display);
    }
    void TearDown() override {
        game.reset();
        closeDisplay();
        std::filesystem::remove_all(folder);
    }
    void closeDisplay() {
        // The connection is closed before its server ends, because Xlib ends the whole process
        // when it finds a connection broken.
        if (display) XCloseDisplay(std::exchange(display, nullptr));
        server.reset();
    }

    void start(const std::string& options = "") {
        const std::string here = folder.string();
        // A second start first ends the program of the one before. The shell empties the log each
        // time, so hasTold() knows only the words of the latest start. XDG_DATA_HOME keeps the
        // saves in the test's own folder, where they outlast a start.
        game.emplace("env DISPLAY=" + name + " SDL_VIDEODRIVER=x11 ASAN_OPTIONS=detect_leaks=0:intercept_tls_get_addr=0" +
                     " XDG_DATA_HOME=" + here + "/saves " + here + "/kovalt " + options + " 2>" + log.string());
    }
    bool hasTold(const char* words) const { return textOf(log).find(words) != std::string::npos; }

    /// The game's window, or 0. It is the only one that has a name.
    Window window() {
        Window root = 0, parent = 0, *all = nullptr, found = 0;
        unsigned count = 0;
        // This lists only the direct children of the root. The game's window is among them because
        // no window manager runs here that would put it into a frame.
        XQueryTree(display, DefaultRootWindow(display), &root, &parent, &all, &count);
        for (unsigned i = 0; i < count; ++i) {
            char* title = nullptr;
            if (XFetchName(display, all[i], &title)) found = all[i];
            if (title) XFree(title);
        }
        if (all) XFree(all);
        return found;
    }

    /// Whether the game has drawn something in most of its window.
    bool isPainted() {
        int x = 0, y = 0;
        unsigned width = 0, height = 0, border = 0, depth = 0;
        Window root = 0;
        const Window shown = window();
        // Without a window, shown is 0 and the call fails. The picture below fails likewise while
        // the window is unmapped. Both give false, so await() simply tries again, as the error
        // handler from SetUp() lets the test live on.
        if (!XGetGeometry(display, shown, &root, &x, &y, &width, &height, &border, &depth)) return false;
        XImage* picture = XGetImage(display, shown, 0, 0, width, height, AllPlanes, ZPixmap);
        if (!picture) return false;
        unsigned painted = 0;
        for (unsigned i = 0; i < width * height; ++i) painted += XGetPixel(picture, int(i % width), int(i / width)) != 0;
        XDestroyImage(picture);
        // At 300 by 500 pixels, more than 75,000 must differ from 0.
        return painted > width * height / 2;
    }

    void click() {
        // This is the middle of the 480 by 800 screen. XTest makes the server treat the events as
        // those of a real mouse.
        XTestFakeMotionEvent(display, 0, 240, 400, 0);
        XTestFakeButtonEvent(display, 1, true, 0);
        XTestFakeButtonEvent(display, 1, false, 0);
        XFlush(display);
    }

    /// As the button in the window's frame does.
    void closeWindow() {
        XEvent event{};
        event.xclient.type = ClientMessage;
        event.xclient.window = window();
        event.xclient.message_type = XInternAtom(display, "WM_PROTOCOLS", false);
        event.xclient.format = 32;
        event.xclient.data.l[0] = long(XInternAtom(display, "WM_DELETE_WINDOW", false));
        // With an empty event mask the server sends the event to the client that created the
        // window, which is the game.
        XSendEvent(display, event.xclient.window, false, NoEventMask, &event);
        XFlush(display);
    }

    const TinyFilms films;
    // The process id keeps test runs side by side out of each other's folders.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("kovalt-window-" + std::to_string(getpid()));
    const std::filesystem::path number = folder / "display", log = folder / "log";
    std::string name;
    std::optional<Program> server, game;
    Display* display = nullptr;
};

} // namespace

TEST_F(GameWindow, leadsIntoALevelAndFindsAllAgainAtTheNextStart) {
    const auto isInLevel = [this] { return hasTold("stage-1-1, enterExitState = Start"); };
    // Reads the files with boxes of its own, apart from the game. Two empty boxes give "{}{}".
    const auto saved = [this] {
        Boxes boxes(folder / "saves/kovalt");
        return boxes.box("progress").dump() + boxes.box("museum").dump();
    };
    start();
    // The clicks go on until the log tells of the level, so they carry the game through whatever
    // comes before it.
    ASSERT_TRUE(await(isInLevel, [this] { click(); })) << textOf(log);
    XResizeWindow(display, window(), 300, 500);
    ASSERT_TRUE(await([this] { return isPainted(); }));
    XUnmapWindow(display, window());
    XSync(display, false);
    // Leaves the game running for a while without a visible window, after which it must be able to
    // draw again.
    std::this_thread::sleep_for(500ms);
    XMapWindow(display, window());
    ASSERT_TRUE(await([this] { return isPainted(); }));
    closeWindow();
    ASSERT_TRUE(await([this] { return game->hasEnded(); }));
    // This is the status from waitpid, and 0 means a regular exit with code 0.
    EXPECT_EQ(game->status, 0) << textOf(log);
    EXPECT_TRUE(hasTold("player-stats-1"));
    const std::string before = saved();
    EXPECT_NE(before, "{}{}");

    start();
    ASSERT_TRUE(await([this] { return isPainted(); }));
    XDestroyWindow(display, window()); // X11 now calls exit() in the midst of the game.
    XFlush(display);
    ASSERT_TRUE(await([this] { return game->hasEnded(); }));
    // Only a regular exit is asked for, whatever its code. A crash would end the game by a signal
    // and fail here.
    EXPECT_TRUE(WIFEXITED(*game->status)) << textOf(log);
    EXPECT_FALSE(hasTold("device not closed")) << "The libraries cleaned up while other threads still used them.";
    EXPECT_FALSE(hasTold("player-stats-1")) << "It is told once in a player's life.";
    EXPECT_EQ(saved(), before);
}

TEST_F(GameWindow, endsWithItsDisplayWhateverTheGameWaitsFor) {
    // It saves a picture to a pipe that is full at once, so it waits in the midst of a frame.
    const std::string picture = folder / "picture.png", script = folder / "script.txt";
    ASSERT_EQ(mkfifo(picture.c_str(), 0600), 0);
    // Without O_NONBLOCK, opening the pipe would wait for a writer, and the game that is to write
    // hasn't started yet.
    pollfd reader{.fd = open(picture.c_str(), O_RDONLY | O_NONBLOCK), .events = POLLIN, .revents = 0};
    // The kernel rounds the size up to one page, the smallest that a pipe can have.
    ASSERT_GE(fcntl(reader.fd, F_SETPIPE_SZ, 1), 0);
    std::ofstream(script) << "level 1 1 1\n1000 shot " << picture << '\n';
    start("--script " + script + " --window >/dev/null");
    // The pipe becomes readable with the first bytes of the picture. Nobody reads them, so the
    // game stays in the midst of writing.
    EXPECT_TRUE(await([&] { return poll(&reader, 1, 0) == 1; })) << textOf(log);
    closeDisplay();
    EXPECT_TRUE(await([this] { return game->hasEnded(); }));
    // The reader is closed only now, because a pipe without a reader would make the write fail and
    // so free the game from its waiting.
    close(reader.fd);
}

TEST_F(GameWindow, playsMusicOnASingleSpeaker) {
    const std::string script = folder / "script.txt", heard = folder / "heard.wav";
    // Replaces the settings from SetUp() before the game starts and sends the sound to a file.
    // Dither would put noise into silence, and the check below knows silence by its zero bytes.
    std::ofstream(folder / "alsoft.conf") << "drivers = wave\nchannels = mono\ndither = false\n[wave]\nfile = " << heard;
    std::ofstream(script) << "scene mainMenu\n5000 end\n";
    start("--script " + script + " --window >/dev/null");
    ASSERT_TRUE(await([this] { return game->hasEnded(); })) << textOf(log);
    const std::string wave = textOf(heard);
    ASSERT_GT(wave.size(), 100'000U);
    EXPECT_NE(wave.find_first_not_of('\0', wave.size() - 100'000), std::string::npos) << "The last half second is silent.";
}
