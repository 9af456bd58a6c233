// Each benchmark runs in a process of its own, so that none meets what another has left, and a crash has a name.
// For the first half a software driver draws no pixels, which leaves what a phone's processor has to do; the second
// half measures the pixels.
#include "base/log.h"
#include "often.h"
#include "pictureBench.h"

#include <SDL.h>
#include <benchmark/benchmark.h>
#include <cstring>
#include <iostream>
#include <map>
#include <regex>
#include <sstream>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace {

using Run = benchmark::BenchmarkReporter::Run;

/// Version 1.8 of the library renamed a field, and wants a unit after a time.
template <class AnyRun> constexpr bool isOlder = requires(AnyRun run) { run.error_occurred; };

bool hasFailed(const auto& run) {
    if constexpr (isOlder<decltype(run)>) return run.error_occurred;
    else return run.skipped;
}

/// In a trial it shows only what fails.
class Table final : public benchmark::ConsoleReporter {
public:
    explicit Table(bool hasHeader) : ConsoleReporter(OO_None) {
        name_field_width_ = 45;
        printed_header_ = !hasHeader;
    }
    bool hasError = false;

private:
    bool ReportContext(const Context&) override { return true; }
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) hasError |= hasFailed(run);
        if (hasError || !isTrial()) ConsoleReporter::ReportRuns(runs);
    }
};

/// Returns whether the library knows all of these. Their first word is the program's name.
bool setOptions(std::vector<std::string> options) {
    std::vector<char*> words;
    for (std::string& option : options) words.push_back(option.data());
    int count = int(words.size());
    benchmark::Initialize(&count, words.data());
    return !benchmark::ReportUnrecognizedArguments(count, words.data());
}

/// Returns the names that the filter chooses.
std::vector<std::string> listChosen() {
    std::stringstream text, unread; // A filter may well choose nothing of one half.
    benchmark::ConsoleReporter list;
    list.SetOutputStream(&text);
    list.SetErrorStream(&unread);
    setOptions({"", "--benchmark_list_tests"});
    benchmark::RunSpecifiedBenchmarks(&list);
    std::vector<std::string> names;
    for (std::string name; std::getline(text, name);) names.push_back(name);
    return names;
}

/// Returns whether all went well.
bool run(const std::vector<std::string>& names, const std::vector<std::string>& options) {
    const unsigned atOnce = isTrial() ? std::max(1u, std::thread::hardware_concurrency()) : 1;
    bool isGood = true;
    std::map<pid_t, std::string> running;
    const auto awaitOne = [&] {
        int status = 0;
        const std::string name = running.extract(wait(&status)).mapped();
        if (WIFSIGNALED(status)) std::cerr << name << ": " << strsignal(WTERMSIG(status)) << '\n';
        isGood &= status == 0;
    };
    for (const std::string& name : names) {
        if (running.size() == atOnce) awaitOne();
        if (const pid_t id = fork()) {
            running.emplace(id, name);
            continue;
        }
        alarm(600); // seconds; it ends a benchmark that hangs
        redirectLog([](std::string_view) {});
        setOptions(options);
        Table table(name == names.front());
        const std::string pattern = std::regex_replace(name, std::regex(R"([.[\\()*+?{|^$])"), R"(\$&)");
        const bool hasRun = benchmark::RunSpecifiedBenchmarks(&table, "^" + pattern + "$") > 0;
        std::exit(table.hasError || !hasRun);
    }
    while (!running.empty()) awaitOne();
    return isGood;
}

} // namespace

// Some drivers crash when a canvas goes on which they drew no pixels. So it stays until its process ends: these stand
// in for the functions of SDL that a canvas calls as it goes.
void SDL_GL_DeleteContext(SDL_GLContext) {}
void SDL_DestroyWindow(SDL_Window*) {}
void SDL_QuitSubSystem(Uint32) {}

int main(int count, char** words) {
    std::vector<std::string> options(words, words + count);
    const std::string shortestTime = isTrial() ? "0" : "0.1";
    options.insert(options.begin() + 1, {"--benchmark_list_tests=false",
                                         "--benchmark_min_time=" + shortestTime + (isOlder<Run> ? "" : "s")});
    if (!setOptions(options)) return 2;
    setenv("XDG_RUNTIME_DIR", "/tmp", false); // A library of SDL complains where this is missing.

    setenv("GALLIUM_NOOP", "1", true);
    setenv("GALLIUM_THREAD", "0", true);
    const std::vector<std::string> withoutPixels = listChosen();
    bool isGood = run(withoutPixels, options);

    unsetenv("GALLIUM_NOOP");
    unsetenv("GALLIUM_THREAD");
    benchmark::ClearRegisteredBenchmarks();
    addPictureBenchmarks();
    const std::vector<std::string> withPixels = listChosen();
    isGood &= run(withPixels, options);

    if (withoutPixels.empty() && withPixels.empty()) {
        std::cerr << "No benchmark has such a name.\n";
        return 1;
    }
    return isGood ? 0 : 1;
}
