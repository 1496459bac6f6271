#include <benchmark/benchmark.h>

#include "tables/common/qyDataConfig.h"
#include "tables/hero/qyHeroTable.h"

namespace {

/// Tables and texts are read once in a program's life, so there is one round: repeat the program, not the
/// loop.
void readAndTranslateAllTables(benchmark::State& state) {
    for (auto _ : state) g_DataConfig = std::make_unique<qyDataConfig>();
    state.counters["fighters"] = static_cast<double>(g_HeroTable.records().size());
}
BENCHMARK(readAndTranslateAllTables)->Iterations(1)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

}  // namespace
