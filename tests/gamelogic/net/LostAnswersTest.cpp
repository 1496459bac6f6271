/*
 * Loses chosen answers during scripted walks through the game and compares what the screen then
 * says with the truth. takeUntil() plays a walk until a flag is set by the callback that decides
 * on losses, then looks at the game and breaks the walk off. On it rest a search for untrue
 * screens after each kind of loss and a comparison of battle results with and without one. The
 * last test takes its walks to the end and counts windows.
 */
#include "protocol/arena/Messages.h"
#include "protocol/common/Messages.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/Sight.h"

// Googletest looks for this by the type of its argument, so it has to stand outside the unnamed
// namespace.
void PrintTo(const Walk& walk, std::ostream* out);

namespace {

// Thrown out of the frame callback to leave the walk's steps, however deep they are.
struct SeenEnough {};

/// Takes a walk until `hasCome`, then looks around. False when it never came.
bool takeUntil(const bool& hasCome, const Walk& walk, std::function<bool(MessageId)> losesAnswerTo,
               const std::function<void(LocalGame&)>& look) {
    LocalGame game;
    game.switches().prepareRole = walk.prepareRole;
    game.enterGame(walk.from == Walk::From::Veteran ? Start::Veteran : Start::Newcomer);
    // Set only after entering, so no answer is lost on the way into the game.
    game.lines().setQuality({.losesAnswerTo = std::move(losesAnswerTo)});
    Sightseer sightseer;
    sightseer.follow(game.player);
    // Wraps the callback that is in place after follow(), so follow() has to come first.
    game.player.afterEachFrame = [&, lookAround = game.player.afterEachFrame, isLooking = false]() mutable {
        if (!hasCome) return lookAround();
        // Looking rests, and resting runs frames that call this again. The flag lets those pass.
        if (std::exchange(isLooking, true)) return;
        look(game);
        throw SeenEnough();
    };
    try {
        walk.steps(game, sightseer);
    } catch (const SeenEnough&) {
        return true;
    }
    return false;
}

constexpr double kResultIsSentAgain = 9;

/// Takes a walk until the answer to a request gets lost that has changed something.
class LossyWalk {
public:
    explicit LossyWalk(const Walk& walk) : walk_(walk) {}

    /// What the screen says after the next loss, though it isn't so; nothing when all have been tried.
    std::optional<std::vector<std::string>> lie() {
        bool isLost = false;
        const auto loses = [&](MessageId request) {
            const bool isHeartBeat = request == MSG_ID::WS_Common_HeartBeat_Req;
            // The insertion stands last, so only a request that is really lost is noted. If a walk
            // asks A, B, A, the first run loses A, the second B, and the third nothing, which ends
            // the search.
            if (isLost || isHeartBeat || !lost_.insert(request).second) return false;
            lostNow_ = request;
            return isLost = true;
        };
        std::vector<std::string> lies;
        const auto look = [&](LocalGame& game) { lies = liesIn(game); };
        // An empty list means a loss without lies, and the search goes on.
        return takeUntil(isLost, walk_, loses, look) ? std::optional(lies) : std::nullopt;
    }

private:
    std::vector<std::string> liesIn(LocalGame& game) const {
        game.player.rest(kResultIsSentAgain);
        std::vector<std::string> lies = liesOnScreen(game);
        for (std::string& lie : lies) lie += fmt::format(", after {} got lost", messageName(lostNow_));
        return lies;
    }

    const Walk& walk_;
    std::set<MessageId> lost_;
    MessageId lostNow_{};
};

/// PHONES=1 takes all walks.
std::vector<Walk> walksWithLosses(std::initializer_list<std::string_view> always) {
    std::vector<Walk> chosen;
    std::ranges::copy_if(walks(), std::back_inserter(chosen), [&](const Walk& walk) {
        return (walk.from == Walk::From::Veteran || walk.from == Walk::From::Newcomer) &&
               (std::getenv("PHONES") || std::ranges::count(always, walk.name));
    });
    return chosen;
}

using LostAnswers = testing::TestWithParam<Walk>;

TEST_P(LostAnswers, LeaveNothingUntrueOnTheScreen) {
    LossyWalk walk(GetParam());
    while (const auto lies = walk.lie()) EXPECT_THAT(*lies, testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(Every, LostAnswers,
                         testing::ValuesIn(walksWithLosses({"legion_applicants", "mail_take"})),
                         [](const auto& each) { return std::string(each.param.name); });

/// The screen some seconds after the end of the walk's first battle; empty when nobody fights.
Sight resultOf(const Walk& walk, bool losesItsAnswer) {
    bool isReported = false;
    const auto loses = [&](MessageId request) {
        // The flag is set before losesItsAnswer is asked, so both runs look at the same moment,
        // whether the answer is lost or not.
        return requestInfo(request).isSigned && !std::exchange(isReported, true) && losesItsAnswer;
    };
    Sight result;
    takeUntil(isReported, walk, loses, [&](LocalGame& game) {
        game.player.rest(kResultIsSentAgain + 3);
        result = readStill(game);
    });
    return result;
}

using LostResults = testing::TestWithParam<Walk>;

TEST_P(LostResults, AreToldWholeAfterConnectingAgain) {
    const Sight whole = resultOf(GetParam(), false), told = resultOf(GetParam(), true);
    std::vector<std::pair<std::string, std::string>> missing;
    // Only what the undisturbed run shows and the other lacks is counted; anything extra is let
    // pass.
    std::ranges::set_difference(whole, told, std::back_inserter(missing));
    EXPECT_THAT(missing, testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(Every, LostResults,
                         testing::ValuesIn(walksWithLosses({"arena_challenge", "crossserver_match",
                                                            "expedition_level", "mine_conquer"})),
                         [](const auto& each) { return std::string(each.param.name); });

/// Counts how often each window opens.
struct Counter : Sightseer {
    std::map<std::string, int> openings;

private:
    void onOpened(const std::string& wndClass, double) override { ++openings[wndClass]; }
};

TEST(ArenaRise, IsCelebratedOnceAlsoWhenTheLineWasCut) {
    for (const Walk& walk : walks()) {
        if (walk.name != "arena_challenge" && walk.name != "arena_rise") continue;
        bool isLost = false;
        LineQuality line;
        line.losesAnswerTo = [&](MessageId request) {
            return request == MSG_ID::WS_Arena_FightResult_Req && !std::exchange(isLost, true);
        };
        Counter counter;
        walk.take(counter, line);
        EXPECT_TRUE(isLost);
        // A window that never opened counts 0. A sum of 2 would mean that the repeated result was
        // celebrated again.
        EXPECT_EQ(counter.openings["qyArenaHistoryBestWnd"] + counter.openings["qyArenaRankUpWnd"], 1)
            << walk.name;
    }
}

}  // namespace
