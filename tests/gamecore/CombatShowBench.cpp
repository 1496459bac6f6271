// A battle's frame with ten fighters: rules, show, stepping and drawing up to the point where pixels are
// filled.
#include <benchmark/benchmark.h>

#include "battle/BattlePump.h"
#include "battle/qyCombatTest.h"
#include "engine/Renderer.h"
#include "engine/Stage.h"
#include "gamecore/show/CombatShow.h"
#include "tests/gamecore/DesignData.h"

// Times the whole of a frame, from the rules to the drawing, on battles that start anew as soon as
// one finishes. Only the loop's restarts are kept out of the timing.
static void battleFrame(benchmark::State& state) {
    loadDesignData();
    const auto team = qyCombatTest::readTeam("1001,5,1,1,1001");
    const BattleInfo record = qyCombatTest::createRecord(team, team, 1);
    BattleOptions options;
    options.autoCombat = true;

    auto& stage = engine::Stage::instance();
    engine::Renderer renderer;
    // Declared in the order in which they lean on each other: destruction runs backwards, so the
    // pump goes before the battle it drives, and the battle before the show it reports to.
    std::unique_ptr<CombatShow> show;
    std::unique_ptr<Battle> battle;
    std::unique_ptr<BattlePump> pump;
    const auto begin = [&] {
        show = std::make_unique<CombatShow>(1);
        battle = std::make_unique<Battle>(record, options, *show);
        pump = std::make_unique<BattlePump>(*battle);
        stage.runScene(show->scene);
    };
    begin();
    double longest = 0;
    for (auto _ : state) {
        const auto start = std::chrono::steady_clock::now();
        constexpr double kFrame = 1.0 / 60;
        pump->frame(kFrame);
        show->update(kFrame);
        stage.step(kFrame);
        renderer.beginFrame({1480, 720});
        stage.draw(renderer);
        renderer.endFrame();
        // Taken before the check for a finished battle, so the longest frame never includes a
        // restart. The counter is in milliseconds, while the benchmark itself reports
        // microseconds.
        const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
        longest = std::max(longest, taken.count());
        if (!battle->isFinished()) continue;
        state.PauseTiming();
        begin();
        state.ResumeTiming();
    }
    state.counters["triangles"] = renderer.statistics().triangles;
    state.counters["longest_ms"] = longest;
    // The stage is a singleton and outlives this function, so it gives up the scene before the
    // show goes.
    stage.runScene(nullptr);
}
BENCHMARK(battleFrame)->Unit(benchmark::kMicrosecond)->MinTime(2);
