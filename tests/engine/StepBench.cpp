/*
 * Measures what a large tree costs per frame, per touch and per showing of a window. Each
 * benchmark builds its tree before the timed loop and takes the scene off the shared stage
 * afterwards, so that the next one starts without it.
 */
#include <benchmark/benchmark.h>

#include "engine/Node.h"
#include "engine/Stage.h"

namespace {
using namespace engine;

/// 3,000 nodes in windows, panels and rows, as a full screen has them. Every n-th runs an endless action.
NodePtr fullScreen(int acting) {
    // 10 panels, 300 lines and 2700 cells make 3010 nodes below the scene.
    auto scene = make<Node>();
    int count = 0;
    for (int window = 0; window < 10; ++window) {
        Node* panel = addNew<Node>(*scene);
        for (int row = 0; row < 30; ++row) {
            Node* line = addNew<Node>(*panel);
            for (int cell = 0; cell < 9; ++cell) addNew<Node>(*line)->setContentSize({40, 40});
        }
        for (const auto& line : panel->children()) {
            for (const auto& cell : line->children()) {
                // The count runs on across panels, which spreads the acting cells evenly: 10 gives
                // 270 of them, 1 gives all 2700. Zero is tested first, as it can't be divided by.
                if (acting > 0 && ++count % acting == 0) {
                    // Up and down cancel out, so cells don't drift however long the benchmark
                    // runs.
                    cell->run(forever(sequence(moveBy(0.5, {0, 10}), moveBy(0.5, {0, -10}))));
                }
            }
        }
    }
    return scene;
}

void step3000Nodes(benchmark::State& state) {
    Stage::instance().runScene(fullScreen(static_cast<int>(state.range(0))));
    for (auto _ : state) Stage::instance().step(1 / 60.0);
    Stage::instance().runScene(nullptr);
}
BENCHMARK(step3000Nodes)->ArgName("oneInActing")->Arg(0)->Arg(10)->Arg(1)->Unit(benchmark::kMicrosecond);

void touch3000Nodes(benchmark::State& state) {
    auto& stage = Stage::instance();
    stage.runScene(fullScreen(0));
    for (auto _ : state) {
        // No node here has a touch handler, so this times a search that finds nobody.
        stage.touch(TouchPhase::Began, {700, 300});
        stage.touch(TouchPhase::Ended, {700, 300});
    }
    stage.runScene(nullptr);
}
BENCHMARK(touch3000Nodes)->Unit(benchmark::kMicrosecond);

void showAndHide3000Nodes(benchmark::State& state) {
    const NodePtr scene = make<Node>();
    Stage::instance().runScene(scene);
    // Holding the tree here keeps it alive through detach, so the loop times entering and leaving
    // but not building. 270 of its cells have actions that come and go with it.
    const NodePtr window = fullScreen(10);
    for (auto _ : state) {
        scene->addChild(window);
        window->detach();
    }
    Stage::instance().runScene(nullptr);
}
BENCHMARK(showAndHide3000Nodes)->Unit(benchmark::kMicrosecond);

}  // namespace
