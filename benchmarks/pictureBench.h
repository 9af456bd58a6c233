#pragma once

/// Registers the benchmarks for which pixels must be drawn.
void addPictureBenchmarks();
