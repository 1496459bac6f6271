// Takes every walk twice in a process of its own, as players do who have just started the game, and scrolls
// its lists: how long each window takes until it shows, the first time and the second, and how many frames
// keep the game's own thread for long. Pictures are painted beside, in real time, so a busy machine shows
// windows later; the frames are counted in processor time. WALK=tower takes the walks whose names begin so.
#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include <thread>

#include "engine/ScrollView.h"
#include "engine/draw/GraphicsMemory.h"
#include "testbed/ClientTime.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/OnePixel.h"

namespace {

using Clock = std::chrono::steady_clock;
constexpr std::chrono::milliseconds kFrame(33);
/// Here, which is a tenth of a second on a slow phone.
constexpr double kLongMs = 20;

double msSince(Clock::time_point start) {
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count();
}

struct Looks {
    std::vector<std::pair<std::string, double>> openings;  ///< milliseconds until the window showed
    int longFrames = 0;
};

class Onlooker : public Sightseer {
public:
    Looks looks;

private:
    void onEntered(LocalGame&) override { engine::graphicsMemory()->paintBeside(); }
    void onOpened(const std::string& wndClass, double seconds) override {
        opening_ = wndClass;
        opened_ = Clock::now() -
                  std::chrono::duration_cast<Clock::duration>(std::chrono::duration<double>(seconds));
        onFrame(seconds);
    }
    /// As the window's client does, it draws one that waits for pictures as soon as they are there.
    void onFrame(double seconds) override {
        const auto start = Clock::now();
        const auto* memory = engine::graphicsMemory();
        draw(seconds * 1000);
        while (memory->isWaiting() && Clock::now() < start + kFrame) {
            if (memory->isWaitOver()) draw(0);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        if (opening_.empty() || memory->isWaiting()) return;
        looks.openings.emplace_back(std::exchange(opening_, ""), msSince(opened_));
    }
    void draw(double msBefore) {
        const double start = clientSeconds();
        screen_.draw();
        looks.longFrames += msBefore + (clientSeconds() - start) * 1000 > kLongMs;
    }

    void onSight(const std::string&) override {
        std::vector<std::shared_ptr<engine::ScrollView>> lists;
        findLists(*engine::Stage::instance().scene(), lists);
        for (const auto& list : lists) {
            const engine::Vec2 offset = list->contentOffset(), middle = Traveller::middleOf(*list);
            if (engine::ScrollView::at(middle) != list.get()) continue;
            for (int i = 0; i < 3; ++i) player().drag(middle, middle + engine::Vec2{-150, 150});
            list->setContentOffset(offset);
        }
    }
    static void findLists(engine::Node& node, std::vector<std::shared_ptr<engine::ScrollView>>& found) {
        if (!node.isVisible()) return;
        if (auto list = std::dynamic_pointer_cast<engine::ScrollView>(node.shared_from_this()))
            found.push_back(list);
        for (const engine::NodePtr& child : node.children()) findLists(*child, found);
    }

    OnePixel screen_;
    std::string opening_;
    Clock::time_point opened_;
};

/// The first look and the second.
std::array<Looks, 2> takeTwice(const Walk& walk) {
    std::array<int, 2> ends{};
    if (pipe(ends.data()) != 0) return {};
    const pid_t player = fork();
    if (player == 0) {
        FILE* out = fdopen(ends[1], "w");
        Onlooker onlooker;
        for (int look = 0; look < 2; ++look) {
            onlooker.looks = {};
            try {
                walk.take(onlooker);
            } catch (const Lost&) {
                // A list stands elsewhere than the walk expects it; what was seen counts.
            }
            for (const auto& [wnd, ms] : onlooker.looks.openings)
                fmt::print(out, "{} {} {}\n", look, wnd, ms);
            fmt::print(out, "{} frames {}\n", look, onlooker.looks.longFrames);
        }
        std::fclose(out);
        _exit(0);
    }
    close(ends[1]);
    std::array<Looks, 2> looks;
    FILE* in = fdopen(ends[0], "r");
    std::array<char, 128> name{};
    double figure = 0;
    for (int look = 0; std::fscanf(in, "%d %127s %lf", &look, name.data(), &figure) == 3;) {
        Looks& seen = looks.at(static_cast<std::size_t>(look));
        if (std::string_view(name.data()) == "frames")
            seen.longFrames = static_cast<int>(figure);
        else
            seen.openings.emplace_back(name.data(), figure);
    }
    std::fclose(in);
    waitpid(player, nullptr, 0);
    return looks;
}

double medianOf(std::vector<std::pair<std::string, double>>& openings) {
    if (openings.empty()) return 0;
    std::ranges::sort(openings, std::greater(), [](const auto& opening) { return opening.second; });
    return openings[openings.size() / 2].second;
}

void openEveryWindow(benchmark::State& state) {
    constexpr std::size_t kTold = 30;
    const char* wanted = std::getenv("WALK");
    std::array<Looks, 2> all;
    for (auto _ : state) {
        for (const Walk& walk : walks()) {
            if (wanted && !walk.name.starts_with(wanted)) continue;
            const auto looks = takeTwice(walk);
            for (std::size_t i = 0; i < all.size(); ++i) {
                std::ranges::copy(looks[i].openings, std::back_inserter(all[i].openings));
                all[i].longFrames += looks[i].longFrames;
            }
        }
        state.SetIterationTime(medianOf(all[0].openings) / 1000);
    }
    for (const auto& [wnd, ms] : all[0].openings | std::views::take(kTold))
        fmt::print("{:7.0f} ms  {}\n", ms, wnd);
    state.SetLabel("the median window, seen for the first time");
    state.counters["secondTimeMs"] = medianOf(all[1].openings);
    state.counters["longFrames"] = all[0].longFrames;
    state.counters["longFramesAgain"] = all[1].longFrames;
}
BENCHMARK(openEveryWindow)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
