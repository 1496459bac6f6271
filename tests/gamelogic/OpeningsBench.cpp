// Times the first opening of every window that the walks reach: the touch or frame that shows it (without the
// local server's work for it), its pictures, and a later frame up to the point where pixels are filled. All
// is processor time of all cores. Pictures are painted over several frames where they take long: `paint` is
// what all of them take, `longest` the frame that takes most, and `again` the same after the window was out
// of sight for so long that its pictures were dropped. Under `taskset -c 0` these are the frames of one core.
#include <benchmark/benchmark.h>

#include <ranges>

#include "engine/Texture.h"
#include "engine/draw/GraphicsMemory.h"
#include "testbed/ClientTime.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/NoPixel.h"
#include "tests/gamelogic/OnePixel.h"

namespace {

struct Timekeeper : Sightseer {
    void onOpened(const std::string& wndClass, double seconds) override {
        if (!met.insert(wndClass).second) return;
        openings.push_back({seconds * 1000, 0, 0, 0, 0, wndClass});
    }
    /// A window that fades in isn't drawn in its first frame.
    void onSight(const std::string& name) override {
        const auto isNew = [&](const Opening& opening) {
            return opening.drawMs == 0 && name.starts_with(opening.wndClass);
        };
        if (std::ranges::none_of(openings, isNew)) return void(paint());
        const Painting first = paint();
        // Sounds are decoded meanwhile, which may fall into one of them.
        const double next = std::min({drawMs(screen), drawMs(screen), drawMs(screen)});
        painter.drawNothing();
        painter.drawNothing();
        engine::TextureCache::instance().dropUnused();
        const Painting again = paint();
        for (Opening& opening : openings | std::views::filter(isNew))
            std::tie(opening.paintMs, opening.longestMs, opening.againMs, opening.drawMs) =
                std::tuple(first.all, first.longest, again.longest, next);
    }

    struct Painting {
        double all = 0, longest = 0;
    };
    Painting paint() {
        Painting painting;
        do {
            const double ms = drawMs(painter);
            painting.all += ms;
            painting.longest = std::max(painting.longest, ms);
        } while (engine::graphicsMemory()->isLacking());
        return painting;
    }
    static double drawMs(auto& screen) {
        const double start = clientSeconds();
        screen.draw();
        return (clientSeconds() - start) * 1000;
    }

    struct Opening {
        double openMs, drawMs, paintMs, longestMs, againMs;
        std::string wndClass;
        /// Once its pictures are loaded.
        double ms() const { return openMs + drawMs; }
    };
    std::vector<Opening> openings;
    std::set<std::string> met;
    OnePixel painter;
    NoPixel screen;
};

void openEveryWindow(benchmark::State& state) {
    Timekeeper timekeeper;
    engine::graphicsMemory()->setLoadingTime(engine::GraphicsMemory::kBrisk);
    auto& openings = timekeeper.openings;
    for (auto _ : state) {
        for (const Walk& walk : walks()) walk.take(timekeeper);
        std::ranges::sort(openings, std::greater(), &Timekeeper::Opening::ms);
        state.SetIterationTime(openings.at(openings.size() / 2).ms() / 1000);
    }
    fmt::print("{:>9} {:>9} {:>9} {:>9} {:>9}\n", "open ms", "draw ms", "paint ms", "longest", "again");
    for (const auto& [open, draw, paint, longest, again, wndClass] : openings)
        fmt::print("{:9.1f} {:9.1f} {:9.1f} {:9.1f} {:9.1f}  {}\n", open, draw, paint, longest, again,
                   wndClass);
    state.SetLabel("the median window");
    state.counters["windows"] = static_cast<double>(openings.size());
    state.counters["slowestMs"] = openings.front().ms();
    const auto most = [&](auto figure) {
        return std::invoke(figure, std::ranges::max(openings, {}, figure));
    };
    state.counters["longestFrameMs"] = most(&Timekeeper::Opening::longestMs);
    state.counters["longestAgainMs"] = most(&Timekeeper::Opening::againMs);
}
BENCHMARK(openEveryWindow)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
