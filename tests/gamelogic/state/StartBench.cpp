#include <benchmark/benchmark.h>

#include <ctime>

#include "testbed/LocalGame.h"
#include "tests/gamelogic/OnePixel.h"

namespace {

/// What the program did before any benchmark began.
const std::clock_t kLoading = std::clock();

/// From the program's call to its first picture, its own servers included. Benchmarks that ran before have
/// warmed up a part of it: by itself it tells the truth.
void startToFirstPicture(benchmark::State& state) {
    for (auto _ : state) {
        const std::clock_t start = std::clock();
        OnePixel screen;
        LocalGame game;
        game.player.rest(Traveller::kFrame);
        screen.draw();
        state.SetIterationTime(static_cast<double>(kLoading + std::clock() - start) / CLOCKS_PER_SEC);
    }
}
BENCHMARK(startToFirstPicture)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
