#include <benchmark/benchmark.h>

#include <ctime>

#include "testbed/LocalGame.h"
#include "tests/gamelogic/OnePixel.h"

namespace {

/// All that the program has done since it was called, its own servers included. A program starts once: this
/// is only true without other benchmarks before it.
void startToFirstPicture(benchmark::State& state) {
    for (auto _ : state) {
        OnePixel screen;
        LocalGame game;
        game.player.rest(Traveller::kFrame);
        screen.draw();
        state.SetIterationTime(static_cast<double>(std::clock()) / CLOCKS_PER_SEC);
    }
}
BENCHMARK(startToFirstPicture)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
