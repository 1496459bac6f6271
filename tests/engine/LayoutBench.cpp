/*
 * Times how long a loaded layout takes to become nodes, once for the whole screen and once for its
 * template "hero"; loading happens before the loop and is not counted.
 */
#include <benchmark/benchmark.h>

#include "engine/Layout.h"
#include "engine/Node.h"

namespace {
using engine::Layout;

void BuildsAWindow(benchmark::State& state) {
    const auto layout = Layout::load("samples/demo");
    for (auto _ : state) benchmark::DoNotOptimize(layout->build());
}
BENCHMARK(BuildsAWindow)->Unit(benchmark::kMicrosecond);

void BuildsARow(benchmark::State& state) {
    const auto layout = Layout::load("samples/demo");
    for (auto _ : state) benchmark::DoNotOptimize(layout->buildTemplate("hero"));
}
BENCHMARK(BuildsARow)->Unit(benchmark::kMicrosecond);

}  // namespace
