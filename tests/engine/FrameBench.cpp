// A busy frame, stepped and drawn up to the point where pixels would be filled: it must stay below 3 ms.
#include <benchmark/benchmark.h>

#include "engine/Label.h"
#include "engine/Renderer.h"
#include "engine/Skeleton.h"
#include "engine/Sprite.h"
#include "engine/Stage.h"

using namespace engine;

// The scene is built before the loop, so only stepping and drawing are timed. The stage is shared
// by the whole program, hence the scene is taken off it at the end.
static void busyFrame(benchmark::State& state) {
    auto scene = make<Node>();
    scene->setContentSize({1480, 720});
    const auto place = [](int i) {
        // Scatters the nodes over the screen in the same way on every run: 50 gives 1850 % 1480 =
        // 370 and 4550 % 720 = 230.
        return Vec2{static_cast<float>(i * 37 % 1480), static_cast<float>(i * 91 % 720)};
    };
    for (int group = 0; group < 150; ++group) {
        auto* row = addNew<Node>(*scene);
        // Neighbours alternate between two pictures; the 150 rows make 2850 sprites.
        for (int i = 0; i < 19; ++i)
            addNew<Sprite>(*row, i % 2 == 0 ? "skin/row.png" : "image/frame/frame_3.png")
                ->setPosition(place(group * 19 + i));
    }
    for (int i = 0; i < 200; ++i)
        addNew<Label>(*scene, fmt::format("武将等级 {}", i), TextStyle{.outline = 1.1f})
            ->setPosition(place(i));
    for (int i = 0; i < 40; ++i) {
        // Forty heroes share ten animations, four to each.
        auto* hero = addNew<Skeleton>(*scene, fmt::format("animation/hero/a{0}/a{0}", i % 10));
        hero->setPosition(place(i));
        hero->play("run", true);
    }
    auto& stage = Stage::instance();
    stage.runScene(scene);
    Renderer renderer;
    for (auto _ : state) {
        stage.step(1.0 / 60);
        renderer.beginFrame({1480, 720});
        stage.draw(renderer);
        renderer.endFrame();
    }
    state.counters["triangles"] = renderer.statistics().triangles;
    stage.runScene(nullptr);
}
BENCHMARK(busyFrame)->Unit(benchmark::kMillisecond);
