// What every walk costs beyond its openings: the slowest frames, and the memory that stays taken.
#include <benchmark/benchmark.h>

#include <fstream>

#include "engine/Texture.h"
#include "platform/Memory.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/NoPixel.h"
#include "tests/gamelogic/OnePixel.h"

namespace {

/// Follows every frame up to the point where pixels are filled.
struct FrameWatcher : Sightseer {
    struct Frame {
        double stepMs = 0, drawMs = 0;
        std::string_view walk;
        std::string lastOpened;
        double ms() const { return stepMs + drawMs; }
    };
    /// A window's first picture belongs to its opening.
    void onOpened(const std::string& wndClass, double) override {
        lastOpened = wndClass;
        drawMs();
    }
    void onFrame(double seconds) override {
        ++frames;
        Frame frame{seconds * 1000, drawMs(), slowest.walk, lastOpened};
        if (frame.ms() > slowest.ms()) slowest = std::move(frame);
    }
    double drawMs() {
        const double start = clientSeconds();
        screen.draw();
        return (clientSeconds() - start) * 1000;
    }
    Frame slowestOf(const Walk& walk) {
        slowest = {0, 0, walk.name, ""};
        walk.take(*this);
        return slowest;
    }

    NoPixel screen;
    Frame slowest;
    std::string lastOpened;
    int frames = 0;
};

/// A busy machine holds up any frame now and then, but not the same one thrice.
FrameWatcher::Frame slowestOfThree(FrameWatcher& watcher, const Walk& walk) {
    constexpr double kFastMs = 5;
    auto slowest = watcher.slowestOf(walk);
    for (int again = 0; again < 2 && slowest.ms() > kFastMs; ++again)
        slowest = std::min(slowest, watcher.slowestOf(walk),
                           [](const auto& a, const auto& b) { return a.ms() < b.ms(); });
    return slowest;
}

void frameOfEveryWalk(benchmark::State& state) {
    constexpr std::size_t kTold = 10;
    FrameWatcher watcher;
    std::vector<FrameWatcher::Frame> slow;
    for (auto _ : state) {
        for (const Walk& walk : walks()) slow.push_back(slowestOfThree(watcher, walk));
        std::ranges::sort(slow, std::greater(), &FrameWatcher::Frame::ms);
        state.SetIterationTime(slow.front().ms() / 1000);
    }
    fmt::print("{:>9} {:>9}\n", "step ms", "draw ms");
    for (const auto& [step, draw, walk, wndClass] : slow | std::views::take(kTold))
        fmt::print("{:9.1f} {:9.1f}  {}, after {} has opened\n", step, draw, walk, wndClass);
    state.SetLabel("the slowest frame");
    state.counters["frames"] = watcher.frames;
}
BENCHMARK(frameOfEveryWalk)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

struct Spectator : Sightseer {
    void onSight(const std::string&) override { screen.draw(); }
    OnePixel screen;
};

double residentMegabytes() {
    constexpr double kPage = 4096, kMegabyte = 1e6;
    double all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * kPage / kMegabyte;
}

/// The local server's share included.
double memoryInCity(Spectator& spectator) {
    constexpr double kMinute = 60;
    LocalGame game;
    game.enterGame(Start::Veteran);
    spectator.screen.draw();
    game.player.rest(kMinute);
    spectator.screen.draw();
    // Pictures rest in real time, of which hardly any has passed: what the client does after a real minute.
    engine::TextureCache::instance().dropUnused();
    spectator.screen.draw();
    platform::returnFreedMemory();
    return residentMegabytes();
}

void memoryAfterEveryWalk(benchmark::State& state) {
    Spectator spectator;
    for (auto _ : state) {
        state.counters["cityMB"] = memoryInCity(spectator);
        for (const Walk& walk : walks()) walk.take(spectator);
        state.counters["afterWalksMB"] = memoryInCity(spectator);
    }
}
BENCHMARK(memoryAfterEveryWalk)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
