#include "localserver/Services.h"
#include "localserver/login/Openings.h"
#include "protocol/Frame.h"
#include "protocol/WireIds.h"
#include "protocol/common/Messages.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/InGame.h"

void PrintTo(const Walk& walk, std::ostream* out);

// Players come to a feature at the level at which it opens, long before the veteran's.
namespace {

int levelOf(const Opening& opening) {
    const auto* feature = g_FunctionUnlockTable.getRecord(opening.feature);
    return std::max({opening.level, levelOfOffer(opening.offer), feature ? feature->requireLevel : 0});
}

/// Notes what is asked on the way, and what is refused because the level is too low.
class Newcomer : public Sightseer {
public:
    std::set<int> openings;
    std::vector<std::string> refused;

private:
    void onEntered(LocalGame& game) override {
        game.lines().beforeRequest = [this](const std::string& text) {
            const auto frame = readFrame(text);
            const ServedRequest* served = findService(frame->id);
            if (served && served->opening && !toldToAsk_.contains(frame->id))
                openings.insert(levelOf(*served->opening));
            return std::vector<std::string>();
        };
        game.lines().beforeAnswer = [this](const std::string& text) {
            const auto frame = readFrame(text);
            if (frame->id == MSG_ID::WS_SyncData_Ntf) toldToAsk_.insert(readMessageId(frame->body["SyncId"]));
            if (frame->body["RetCode"].integer() == static_cast<int>(EErrorCode::LevelLocked))
                refused.emplace_back(messageName(frame->id));
            return std::vector<std::string>();
        };
    }

    /// By the server, wherever the way leads.
    std::set<MessageId> toldToAsk_;
};

/// Of the player who takes the walk.
int g_level = 0;

/// As far as it comes: many end at a door that is still locked.
Newcomer take(Walk walk, int level) {
    static void (*prepared)(Role&) = nullptr;
    prepared = std::exchange(walk.prepareRole, [](Role& role) {
        if (prepared) prepared(role);
        if (g_level > 0) role.game.BaseInfo.Level = g_level;
    });
    g_level = level;
    Newcomer newcomer;
    try {
        walk.take(newcomer);
    } catch (const Lost&) {
    }
    return newcomer;
}

/// It opens its window past the lock.
constexpr std::string_view kThroughTheWall = "arena_worship_across_servers";

/// COPIES=1 takes all walks.
std::vector<Walk> walksToOpenings() {
    constexpr std::string_view kAlways[] = {"mine_conquer"};
    std::vector<Walk> chosen;
    std::ranges::copy_if(walks(), std::back_inserter(chosen), [&](const Walk& walk) {
        return walk.from == Walk::From::Veteran && walk.name != kThroughTheWall &&
               (std::getenv("COPIES") || std::ranges::count(kAlways, walk.name));
    });
    return chosen;
}

using WalksToOpenings = testing::TestWithParam<Walk>;

TEST_P(WalksToOpenings, AreNotRefusedForTheLevel) {
    for (const int level : take(GetParam(), 0).openings) {
        if (level > 1)
            EXPECT_THAT(take(GetParam(), level).refused, testing::IsEmpty()) << "at level " << level;
    }
}

INSTANTIATE_TEST_SUITE_P(Every, WalksToOpenings, testing::ValuesIn(walksToOpenings()),
                         testing::PrintToStringParamName());

}  // namespace
