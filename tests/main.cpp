#include <gtest/gtest.h>

#include <filesystem>

int main(int count, char** arguments) {
    testing::InitGoogleTest(&count, arguments);
    // The tests name their files from the folder of this program, wherever it is started.
    std::filesystem::current_path(std::filesystem::canonical("/proc/self/exe").parent_path());
    return RUN_ALL_TESTS();
}
