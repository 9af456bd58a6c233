/*
 * Checks that logging never blocks its caller when standard error is an unread pipe: 200 lines of
 * 1000 characters exceed the usual 65,536 bytes of a Linux pipe.
 */
#include "base/log.h"

#include <gtest/gtest.h>

#include <unistd.h>

TEST(Log, holdsNobodyUpWhenItsReaderStandsStill) {
    const auto fillTheLog = [] {
        int ends[2];
        if (pipe(ends) || dup2(ends[1], STDERR_FILENO) < 0) _exit(1);
        redirectLog({});
        alarm(60); // ends a process that waits for ever
        const std::string line(1000, '.');
        for (int i = 0; i < 200; ++i) logLine(line);
        _exit(0);
    };
    EXPECT_EXIT(fillTheLog(), testing::ExitedWithCode(0), "");
}
