// With TRIAL in its environment, the program only tries whether all benchmarks still work, as ./test does.
#pragma once

#include <cstdlib>

inline bool isTrial() { return std::getenv("TRIAL"); }

/// So many times, or once in a trial.
inline int often(int count) { return isTrial() ? 1 : count; }
