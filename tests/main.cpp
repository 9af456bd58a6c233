#include "base/log.h"
#include "log.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

/// Libraries stay loaded. The leak check would count what an unloaded graphics driver had kept, and stumble over its
/// thread memory.
extern "C" int dlclose(void*) { return 0; }
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

namespace {

std::vector<std::string> logged;

/// Checks the log after each test, and keeps a diary, which names the test that hangs or ends the program.
class Observer final : public testing::EmptyTestEventListener {
public:
    Observer() {
        if (const char* path = std::getenv("TEST_DIARY")) diary.open(path, std::ios::app);
    }

private:
    void OnTestStart(const testing::TestInfo& test) override {
        diary << '\n' << test.test_suite_name() << '.' << test.name() << std::flush;
    }
    void OnTestEnd(const testing::TestInfo& test) override {
        if (!logged.empty()) ADD_FAILURE_AT(test.file(), test.line()) << "Unexpected in the log:\n" << takeLog();
        const testing::TestResult& result = *test.result();
        diary << (result.Failed() ? " failed" : result.Skipped() ? " skipped" : " passed") << std::flush;
    }
    void OnTestProgramEnd(const testing::UnitTest&) override { diary << ", and no test was left" << std::flush; }

    std::ofstream diary;
};

} // namespace

std::string takeLog() {
    std::string text;
    for (const std::string& line : std::exchange(logged, {})) text += line + '\n';
    return text;
}

int takeLogLines(std::string_view part) {
    return int(std::erase_if(logged, [&](const std::string& line) { return line.find(part) != std::string::npos; }));
}

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    // The tests name their files from the folder of this program, wherever it is started.
    std::filesystem::current_path(std::filesystem::canonical("/proc/self/exe").parent_path());
    redirectLog([](std::string_view line) { logged.emplace_back(line); });
    testing::UnitTest::GetInstance()->listeners().Append(new Observer);
    return RUN_ALL_TESTS();
}
