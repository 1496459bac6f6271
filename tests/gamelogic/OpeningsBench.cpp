// Times the first opening of every window that the walks reach: the touch or frame that shows it (without the
// local server's work for it), its first picture, for which its art is painted, and a later one up to the
// point where pixels are filled. All is processor time of all cores, but for what the player waits for the
// first frame: art is painted on all cores at once, and this is real time, true on a quiet machine only.
#include <benchmark/benchmark.h>

#include <chrono>

#include "testbed/ClientTime.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/NoPixel.h"
#include "tests/gamelogic/OnePixel.h"

namespace {

struct Timekeeper : Sightseer {
    void onOpened(const std::string& wndClass, double seconds) override {
        if (!met.insert(wndClass).second) return;
        openings.push_back({seconds * 1000, 0, 0, 0, wndClass});
    }
    /// A window that fades in isn't drawn in its first frame.
    void onSight(const std::string& name) override {
        const auto start = std::chrono::steady_clock::now();
        const double first = drawMs(painter);
        const std::chrono::duration<double, std::milli> waited = std::chrono::steady_clock::now() - start;
        // Sounds are decoded meanwhile, which may fall into one of them.
        const double next = std::min({drawMs(screen), drawMs(screen), drawMs(screen)});
        for (Opening& opening : openings) {
            if (opening.drawMs > 0 || !name.starts_with(opening.wndClass)) continue;
            opening.paintMs = std::max(first - next, 0.0);
            opening.drawMs = next;
            opening.waitedMs = waited.count();
        }
    }
    static double drawMs(auto& screen) {
        const double start = clientSeconds();
        screen.draw();
        return (clientSeconds() - start) * 1000;
    }

    struct Opening {
        double openMs, drawMs, paintMs, waitedMs;
        std::string wndClass;
        /// Once its pictures are loaded.
        double ms() const { return openMs + drawMs; }
        double firstMs() const { return ms() + paintMs; }
    };
    std::vector<Opening> openings;
    std::set<std::string> met;
    OnePixel painter;
    NoPixel screen;
};

void openEveryWindow(benchmark::State& state) {
    Timekeeper timekeeper;
    auto& openings = timekeeper.openings;
    for (auto _ : state) {
        for (const Walk& walk : walks()) walk.take(timekeeper);
        std::ranges::sort(openings, std::greater(), &Timekeeper::Opening::ms);
        state.SetIterationTime(openings.at(openings.size() / 2).ms() / 1000);
    }
    fmt::print("{:>9} {:>9} {:>9} {:>9}\n", "open ms", "draw ms", "paint ms", "waited ms");
    for (const auto& [open, draw, paint, waited, wndClass] : openings)
        fmt::print("{:9.1f} {:9.1f} {:9.1f} {:9.1f}  {}\n", open, draw, paint, waited, wndClass);
    state.SetLabel("the median window");
    state.counters["windows"] = static_cast<double>(openings.size());
    state.counters["slowestMs"] = openings.front().ms();
    const auto most = [&](auto figure) {
        return std::invoke(figure, std::ranges::max(openings, {}, figure));
    };
    state.counters["slowestFirstMs"] = most(&Timekeeper::Opening::firstMs);
    state.counters["longestWaitMs"] = most(&Timekeeper::Opening::waitedMs);
}
BENCHMARK(openEveryWindow)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
