// Times the first opening of every window that the walks reach: the touch or frame that shows it (without the
// local server's work for it), its first picture, for which its art is painted, and a later one.
// Hardly a pixel is filled.
#include <benchmark/benchmark.h>

#include "testbed/ClientTime.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/OnePixel.h"

namespace {

struct Timekeeper : Sightseer {
    void onOpened(const std::string& wndClass, double seconds) override {
        if (!met.insert(wndClass).second) return;
        openings.push_back({seconds * 1000, 0, 0, wndClass});
    }
    /// A window that fades in isn't drawn in its first frame.
    void onSight(const std::string& name) override {
        // When the first picture has filled the graphics memory, the second loads everything again.
        const double first = draw(), next = std::min({draw(), draw(), draw()});
        for (Opening& opening : openings) {
            if (opening.drawMs > 0 || !name.starts_with(opening.wndClass)) continue;
            opening.paintMs = std::max(first - next, 0.0);
            opening.drawMs = next;
        }
    }
    double draw() {
        const double start = clientSeconds();
        screen.draw();
        return (clientSeconds() - start) * 1000;
    }

    struct Opening {
        double openMs, drawMs, paintMs;
        std::string wndClass;
        /// Once its pictures are loaded.
        double ms() const { return openMs + drawMs; }
    };
    std::vector<Opening> openings;
    std::set<std::string> met;
    OnePixel screen;
};

void openEveryWindow(benchmark::State& state) {
    Timekeeper timekeeper;
    auto& openings = timekeeper.openings;
    for (auto _ : state) {
        for (const Walk& walk : walks()) walk.take(timekeeper);
        std::ranges::sort(openings, std::greater(), &Timekeeper::Opening::ms);
        state.SetIterationTime(openings.at(openings.size() / 2).ms() / 1000);
    }
    fmt::print("{:>9} {:>9} {:>9}\n", "open ms", "draw ms", "paint ms");
    for (const auto& [open, draw, paint, wndClass] : openings)
        fmt::print("{:9.1f} {:9.1f} {:9.1f}  {}\n", open, draw, paint, wndClass);
    state.SetLabel("the median window");
    state.counters["windows"] = static_cast<double>(openings.size());
    state.counters["slowestMs"] = openings.front().ms();
}
BENCHMARK(openEveryWindow)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
