// The way into the city, with every picture painted but hardly a pixel filled. It must take less than two
// seconds.
#include <benchmark/benchmark.h>

#include "engine/Stage.h"
#include "engine/draw/Canvas.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "testbed/LocalGame.h"
#include "testbed/Road.h"

namespace {

/// A player who sees every frame, on a screen that keeps one pixel of it.
struct Watcher {
    Watcher() {
        g_GameStateMachine->setStateImmediate(GameState_Login);
        travel(game.player, {"registration", "notice"});
        travel(game.player, {"loading"});
    }

    /// Answers the processor's seconds.
    double frame() {
        const std::clock_t start = std::clock();
        game.player.rest(Traveller::kFrame);
        screen.draw([](engine::Renderer& renderer) {
            renderer.beginFrame(engine::kDesignSize);
            engine::Stage::instance().draw(renderer);
        });
        return static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    }
    static bool isInCity() { return g_MainScene && g_MainScene->isMainVisible(); }

    engine::Canvas screen{{1, 1}};
    LocalGame game;
};

/// As long as the player waits: a frame lasts its interval, or its work where that takes longer.
void openCity(benchmark::State& state) {
    for (auto _ : state) {
        Watcher watcher;
        double waited = 0, last = 0;
        while (!Watcher::isInCity()) {
            last = watcher.frame();
            waited += std::max(last, engine::Stage::instance().frameInterval());
        }
        state.SetIterationTime(waited);
        state.counters["firstFrameMs"] = last * 1000;
    }
}
BENCHMARK(openCity)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

void frameInCity(benchmark::State& state) {
    Watcher watcher;
    while (!Watcher::isInCity()) watcher.frame();
    double longest = 0;
    for (auto _ : state) longest = std::max(longest, watcher.frame());
    state.counters["longestMs"] = longest * 1000;
}
BENCHMARK(frameInCity)->Iterations(900)->Unit(benchmark::kMillisecond);

}  // namespace
