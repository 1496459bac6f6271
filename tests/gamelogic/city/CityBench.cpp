// The way into the city and a frame there, with every picture loaded but hardly a pixel filled.
#include <benchmark/benchmark.h>

#include "gamelogic/scene/qyMainScene.h"
#include "testbed/LocalGame.h"
#include "tests/gamelogic/OnePixel.h"

namespace {

/// A player who has played before, and sees every frame from the login screen on.
struct Returning {
    explicit Returning(Start start) {
        game.enterGame(start);
        game.restartClient();
        screen.emplace();
        game.player.afterEachFrame = [this] { noteFrame(); };
        game.player.waitForWindow("qyServerNoticeWnd");
        game.player.tap("btnClose");
        game.player.waitForControl("btnLogin");
    }

    void noteFrame() {
        screen->draw();
        const double now = clientSeconds();
        lastFrame = now - std::exchange(before, now);
    }
    /// Answers how long the player waits: a frame lasts its interval, or its work where that takes longer.
    double enterCity() {
        double waited = 0;
        const auto isInCity = [&] {
            waited += std::max(lastFrame, engine::Stage::instance().frameInterval());
            return g_MainScene && g_MainScene->isMainVisible();
        };
        game.player.tap("btnLogin");
        game.player.waitFor("the city", isInCity);
        return waited;
    }

    std::optional<OnePixel> screen;
    LocalGame game;
    double before = 0, lastFrame = 0;
};

void openCity(benchmark::State& state) {
    for (auto _ : state) {
        Returning player(static_cast<Start>(state.range(0)));
        state.SetIterationTime(player.enterCity());
        state.counters["firstFrameMs"] = player.lastFrame * 1000;
    }
}
BENCHMARK(openCity)
    ->ArgName("start")
    ->Arg(static_cast<int>(Start::Newcomer))
    ->Arg(static_cast<int>(Start::Veteran))
    ->UseManualTime()
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

void frameInCity(benchmark::State& state) {
    Returning player(Start::Veteran);
    player.enterCity();
    double longest = 0;
    for (auto _ : state) {
        player.game.player.rest(Traveller::kFrame);
        state.SetIterationTime(player.lastFrame);
        longest = std::max(longest, player.lastFrame);
    }
    state.counters["longestMs"] = longest * 1000;
}
BENCHMARK(frameInCity)->UseManualTime()->Iterations(900)->Unit(benchmark::kMillisecond);

}  // namespace
