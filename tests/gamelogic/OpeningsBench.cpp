// Takes every walk in a process of its own, as players do who have just started the game, and scrolls its
// lists: how long each window takes until it shows on a slow phone, the first time and the second, and which
// frames keep the game's own thread for long, the local server's share included. All of it is processor time,
// so that others may work on the machine; since a virtual one steals some now and then, walks with long
// frames are taken up to three times, and the best of each frame counts. WALK=tower takes the walks whose
// names begin so.
#include <benchmark/benchmark.h>
#include <malloc.h>
#include <sys/wait.h>

#include <deque>

#include "engine/ScrollView.h"
#include "platform/AllCores.h"
#include "testbed/LocalGame.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/Phone.h"

namespace {

/// Here, which is a tenth of a second on a slow phone.
constexpr double kLongMs = 20;

struct Opening {
    std::string wnd;
    double phoneMs = 0;
};
struct LongFrame {
    std::string wnd;  ///< which was opened last
    double ms = 0, serverMs = 0;
};
/// What one takes in on a walk.
struct Look {
    std::vector<Opening> openings;
    std::map<int, LongFrame> longFrames;  ///< by number
};
/// The first and the second.
using Looks = std::array<Look, 2>;

/// Virtual machines take long to hand out fresh memory, which phones don't.
void takeMemoryAhead() {
    constexpr int kMegabyte = 1 << 20;
    mallopt(M_TRIM_THRESHOLD, 1000 * kMegabyte);
    std::vector<std::vector<char>> taken;
    for (int i = 0; i < 60; ++i) taken.emplace_back(8 * kMegabyte, '\1');
}

class Onlooker : public Sightseer {
public:
    Look look;

private:
    void onEntered(LocalGame& game) override {
        game.lines().serveLater();
        takeMemoryAhead();
        served_ = serverSeconds();
        frame_ = 0;
    }
    void onOpened(const std::string& wndClass, double seconds) override {
        lastOpened_ = wndClass;
        opening_ = Opening{wndClass};
        onFrame(seconds);
    }
    void onFrame(double seconds) override {
        const double serverMs = (serverSeconds() - std::exchange(served_, serverSeconds())) * 1000;
        phone_.drawFrame(seconds * 1000 + serverMs);
        ++frame_;
        if (phone_.longestMs > kLongMs) look.longFrames[frame_] = {lastOpened_, phone_.longestMs, serverMs};
        if (!opening_) return;
        opening_->phoneMs += phone_.isShown ? phone_.phoneMs : std::max(phone_.phoneMs, Phone::kFrameMs);
        if (phone_.isShown) look.openings.push_back(*std::exchange(opening_, std::nullopt));
    }

    void onSight(const std::string&) override {
        if (std::exchange(isScrolling_, true)) return;
        std::vector<std::weak_ptr<engine::ScrollView>> lists;
        findLists(*engine::Stage::instance().scene(), lists);
        for (const auto& each : lists) {
            const auto list = each.lock();
            if (list && engine::ScrollView::at(Traveller::middleOf(*list)) == list.get()) scroll(*list);
        }
        isScrolling_ = false;
    }
    static void findLists(engine::Node& node, std::vector<std::weak_ptr<engine::ScrollView>>& found) {
        if (!node.isVisible()) return;
        if (auto list = std::dynamic_pointer_cast<engine::ScrollView>(node.shared_from_this()))
            found.push_back(list);
        for (const engine::NodePtr& child : node.children()) findLists(*child, found);
    }
    /// From its beginning to its end, and back to where it was.
    void scroll(engine::ScrollView& list) {
        constexpr float kFramesASight = 8, kMostFrames = 60;
        const engine::Vec2 before = list.contentOffset(), least = list.minimumOffset();
        const engine::Size sight = list.contentSize();
        const float frames =
            std::min(kMostFrames, kFramesASight * std::max(-least.x / sight.width, -least.y / sight.height));
        for (float frame = 0; frame < frames; ++frame) {
            const float share = frame / frames;
            list.setContentOffset({least.x * share, least.y * (1 - share)});
            player().rest(Traveller::kFrame);
        }
        list.setContentOffset(before);
        player().rest(Traveller::kFrame);
    }

    Phone phone_;
    double served_ = serverSeconds();
    int frame_ = 0;
    bool isScrolling_ = false;
    std::string lastOpened_ = "-";
    std::optional<Opening> opening_;
};

/// A walk that is being taken twice, by a process of its own.
class Outing {
public:
    explicit Outing(const Walk& walk) {
        std::array<int, 2> ends{};
        if (pipe(ends.data()) != 0) return;
        player_ = fork();
        if (player_ == 0) {
            go(walk, fdopen(ends[1], "w"));
            _exit(0);
        }
        close(ends[1]);
        news_ = fdopen(ends[0], "r");
    }

    Looks end() {
        Looks looks;
        std::array<char, 128> wnd{};
        int number = 0, frame = 0;
        for (double ms = 0, serverMs = 0;
             std::fscanf(news_, "%d %d %127s %lf %lf", &number, &frame, wnd.data(), &ms, &serverMs) == 5;) {
            Look& look = looks.at(static_cast<std::size_t>(number));
            if (frame == 0)
                look.openings.push_back({wnd.data(), ms});
            else
                look.longFrames[frame] = {wnd.data(), ms, serverMs};
        }
        std::fclose(news_);
        waitpid(player_, nullptr, 0);
        return looks;
    }

private:
    static void go(const Walk& walk, FILE* out) {
        Onlooker onlooker;
        for (int look = 0; look < 2; ++look) {
            onlooker.look = {};
            try {
                walk.take(onlooker);
            } catch (const Lost&) {
                // A list stands elsewhere than the walk expects it; what was seen counts.
            }
            for (const auto& [wnd, ms] : onlooker.look.openings)
                fmt::print(out, "{} 0 {} {} 0\n", look, wnd, ms);
            for (const auto& [frame, seen] : onlooker.look.longFrames)
                fmt::print(out, "{} {} {} {} {}\n", look, frame, seen.wnd, seen.ms, seen.serverMs);
        }
        std::fclose(out);
    }

    pid_t player_ = 0;
    FILE* news_ = nullptr;
};

/// Some at a time, in their order.
std::vector<Looks> takeAll(const std::vector<const Walk*>& walks) {
    const std::size_t atOnce = std::max<std::size_t>(platform::countCores() / 2, 1);
    std::deque<Outing> outings;
    std::vector<Looks> all;
    for (auto next = walks.begin(); all.size() < walks.size();) {
        for (; next != walks.end() && outings.size() < atOnce; ++next) outings.emplace_back(**next);
        all.push_back(outings.front().end());
        outings.pop_front();
    }
    return all;
}

/// What was long each time, at its shortest.
void keepBest(std::map<int, LongFrame>& frames, const std::map<int, LongFrame>& again) {
    std::erase_if(frames, [&](const auto& frame) { return !again.contains(frame.first); });
    for (auto& [number, frame] : frames)
        frame = std::min(frame, again.at(number), [](const auto& a, const auto& b) { return a.ms < b.ms; });
}

/// Each walk once, and those with long frames up to three times.
std::vector<Looks> takeThoroughly(const std::vector<const Walk*>& walks) {
    std::vector<Looks> all = takeAll(walks);
    for (int again = 0; again < 2; ++again) {
        std::vector<const Walk*> doubted;
        std::vector<Looks*> seen;
        for (std::size_t i = 0; i < walks.size(); ++i) {
            if (all[i][0].longFrames.empty() && all[i][1].longFrames.empty()) continue;
            doubted.push_back(walks[i]);
            seen.push_back(&all[i]);
        }
        const std::vector<Looks> anew = takeAll(doubted);
        for (std::size_t i = 0; i < anew.size(); ++i)
            for (std::size_t look = 0; look < anew[i].size(); ++look)
                keepBest((*seen[i])[look].longFrames, anew[i][look].longFrames);
    }
    return all;
}

double medianOf(std::vector<Opening>& openings) {
    if (openings.empty()) return 0;
    std::ranges::sort(openings, std::greater(), &Opening::phoneMs);
    return openings[openings.size() / 2].phoneMs;
}

void openEveryWindow(benchmark::State& state) {
    constexpr std::size_t kTold = 30;
    const char* wanted = std::getenv("WALK");
    std::vector<const Walk*> chosen;
    for (const Walk& walk : walks())
        if (!wanted || walk.name.starts_with(wanted)) chosen.push_back(&walk);

    Looks all;
    std::array<std::size_t, 2> longFrames{};
    for (auto _ : state) {
        const std::vector<Looks> taken = takeThoroughly(chosen);
        for (std::size_t i = 0; i < chosen.size(); ++i) {
            for (std::size_t look = 0; look < all.size(); ++look) {
                std::ranges::copy(taken[i][look].openings, std::back_inserter(all[look].openings));
                longFrames[look] += taken[i][look].longFrames.size();
            }
            for (const auto& [number, frame] : taken[i][0].longFrames)
                fmt::print("{:7.0f} ms here, {:.0f} of them the server's: {}, after {}\n", frame.ms,
                           frame.serverMs, chosen[i]->name, frame.wnd);
        }
        state.SetIterationTime(medianOf(all[0].openings) / 1000);
    }
    for (const auto& [wnd, ms] : all[0].openings | std::views::take(kTold))
        fmt::print("{:7.0f} ms until it shows on a phone: {}\n", ms, wnd);
    state.SetLabel("the median window, seen for the first time on a slow phone");
    state.counters["secondTimeMs"] = medianOf(all[1].openings);
    state.counters["longFrames"] = static_cast<double>(longFrames[0]);
    state.counters["longFramesAgain"] = static_cast<double>(longFrames[1]);
}
BENCHMARK(openEveryWindow)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
