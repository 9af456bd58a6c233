// The benchmarks run in two halves. In the first a software driver draws no pixels, which leaves what a phone's
// processor has to do; the second measures the pixels. The driver reads its settings once, so each half is a process.
#include "pictureBench.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <iostream>
#include <sstream>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

namespace {

/// Returns whether the filter chose any.
bool runChosen() {
    std::ostringstream unread; // A filter may well choose nothing of one half.
    benchmark::ConsoleReporter table(benchmark::ConsoleReporter::OO_None);
    table.SetErrorStream(&unread);
    return benchmark::RunSpecifiedBenchmarks(&table) > 0;
}

} // namespace

int main(int count, char** words) {
    char briefly[] = "--benchmark_min_time=0.1";
    std::vector<char*> options(words, words + count);
    options.insert(options.begin() + 1, briefly);
    benchmark::Initialize(&++count, options.data());
    if (benchmark::ReportUnrecognizedArguments(count, options.data())) return 2;
    setenv("XDG_RUNTIME_DIR", "/tmp", false); // A library of SDL complains where this is missing.

    if (fork() == 0) {
        setenv("GALLIUM_NOOP", "1", true);
        setenv("GALLIUM_THREAD", "0", true);
        return runChosen() ? 0 : 1;
    }
    int status = 0;
    wait(&status);
    if (!WIFEXITED(status)) {
        std::cerr << "A benchmark has crashed.\n";
        return 2;
    }

    benchmark::ClearRegisteredBenchmarks();
    addPictureBenchmarks();
    if (runChosen() || WEXITSTATUS(status) == 0) return 0;
    std::cerr << "No benchmark has such a name.\n";
    return 1;
}
