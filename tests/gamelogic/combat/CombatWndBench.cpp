// A whole frame of the client with ten fighters on the battle screen: network, rules, show, display, and
// drawing up to the point where pixels are filled.
#include <benchmark/benchmark.h>

#include "battle/Battle.h"
#include "battle/qyCombatTest.h"
#include "engine/Renderer.h"
#include "engine/Stage.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "testbed/LocalGame.h"

// Each frame's time is also kept in a vector, because the counters at the end need the whole
// distribution and the library's own timing gives only an average.
static void battleScreenFrame(benchmark::State& state) {
    LocalGame game;
    game.enterGame();
    const Value ready = Value::record(
        {{"BattleInfo",
          toValue(qyCombatTest::createRecord(qyCombatTest::readTeam("1001,2001,2002,3001,5"),
                                             qyCombatTest::readTeam("1001,2001,2002,3001,5"), 1))}});
    auto& stage = engine::Stage::instance();
    engine::Renderer renderer;
    std::vector<double> frames;
    for (auto _ : state) {
        // Whenever the last battle is over, the next one is set up with the timer paused and
        // before the frame's own stopwatch starts, so neither figure includes the cost of starting
        // a battle.
        if (!g_CombatSystem->isFighting()) {
            state.PauseTiming();
            g_CombatSystem->startCombatTest(ready);
            g_CombatSystem->setAutoCombat(true);
            g_CombatSystem->setSpeed(static_cast<double>(state.range(0)));
            state.ResumeTiming();
        }
        const auto start = std::chrono::steady_clock::now();
        game.player.rest(Traveller::kFrame);
        renderer.beginFrame({1480, 720});
        stage.draw(renderer);
        renderer.endFrame();
        frames.push_back(
            std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::ranges::sort(frames);
    // Needs the sorted vector. With 10,000 frames the index is 9,900, which leaves 99 frames
    // behind it.
    state.counters["p99_ms"] = frames[frames.size() * 99 / 100];
    state.counters["longest_ms"] = frames.back();
    // Counts the frames strictly longer than 16.67 ms, so one that takes exactly the budget is not
    // missed.
    state.counters["missed_60fps"] =
        static_cast<double>(frames.end() - std::ranges::upper_bound(frames, 1000.0 / 60));
}
BENCHMARK(battleScreenFrame)
    ->ArgName("speed")
    ->Arg(1)
    ->Arg(2)
    ->Iterations(10'000)
    ->Unit(benchmark::kMicrosecond);
