#include "protocol/Frame.h"
#include "protocol/Questions.h"
#include "protocol/common/Messages.h"
#include "protocol/login/Messages.h"
#include "protocol/welfare/Messages.h"
#include "testbed/Sightseer.h"
#include "testbed/Walk.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/WayHome.h"

void PrintTo(const Walk& walk, std::ostream* out);

// What the server refuses once, it may refuse for good: its disc is full, or it knows better what the player
// has done. No window may hold the player for it, nor come up again and again.
namespace {

constexpr double kLongestWalk = 60;

/// Serves so many requests that change something, and refuses all after them. `isRefusing` tells when it
/// begins.
void refuseChangesAfter(int served, LocalGame& game, bool& isRefusing) {
    game.lines().beforeRequest = [=, &game, &isRefusing](const std::string& text) mutable {
        const auto frame = readFrame(text);
        const bool isChange = frame && !onlyReads(frame->id) && frame->id != MSG_ID::WS_Login_Game_Req &&
                              frame->id != MSG_ID::WS_Common_HeartBeat_Req;
        if (isChange && --served < 0) {
            isRefusing = true;
            game.switches().refuseNext = EErrorCode::SaveFailed;
        }
        return std::vector<std::string>();
    };
}

/// Out of all windows and battles, as on phones without a back key, and there is peace. What opens by itself
/// may do so once.
void expectAWayHome(Traveller& player) {
    constexpr int kOpenByThemselves = 4;
    for (int times = 0; times <= kOpenByThemselves; ++times) {
        WayHome(player, WayHome::BackKey::None).find();
        player.rest(3);
        if (!isInGameScene() || g_MainScene->isOnlyMainVisible()) return;
    }
    throw Lost("A window comes up again and again");
}

using Refusals = testing::TestWithParam<Walk>;

/// False when the walk came to its end before that.
bool isRefusedAfter(int served, const Walk& walk) {
    bool isRefusing = false;
    LocalGame game;
    game.switches().prepareRole = walk.prepareRole;
    game.enterGame(walk.from == Walk::From::Veteran ? Start::Veteran : Start::Newcomer);
    refuseChangesAfter(served, game, isRefusing);
    Sightseer sightseer;
    try {
        sightseer.follow(game.player);
        endAfter(kLongestWalk, game.player);
        walk.steps(game, sightseer);
    } catch (const Lost&) {
    }
    game.player.afterEachFrame = nullptr;
    if (isRefusing) expectAWayHome(game.player);
    return isRefusing;
}

TEST_P(Refusals, HoldNobody) {
    for (int served = 0; isRefusedAfter(served, GetParam()); ++served) continue;
}

/// PHONES=1 takes all walks.
std::vector<Walk> walksRefused() {
    constexpr std::string_view kAlways[] = {"world_caravan"};
    std::vector<Walk> chosen;
    std::ranges::copy_if(walks(), std::back_inserter(chosen), [&](const Walk& walk) {
        return (walk.from == Walk::From::Veteran || walk.from == Walk::From::Newcomer) &&
               (std::getenv("PHONES") || std::ranges::count(kAlways, walk.name));
    });
    return chosen;
}

INSTANTIATE_TEST_SUITE_P(Every, Refusals, testing::ValuesIn(walksRefused()),
                         [](const auto& each) { return std::string(each.param.name); });

/// Others' servers let everybody take it, ours gives it to those who come as beginners.
TEST_F(InGame, ARefusedAwardStaysClosedUntilTheNextSignIn) {
    bool isRefusing = false;
    refuseChangesAfter(0, game, isRefusing);
    g_GameData.store("ActivityAct.AccountAward.CreateRole.IsAward", 0);
    showBagWnd();
    player.tap("btnClose");
    player.waitForWindow("qyCreateRoleAwardWnd");
    player.tap("btnGet");
    expectAWayHome(player);
    EXPECT_THAT(game.sent(MSG_ID::WS_ActivityAct_CreateRoleAward_Req), testing::SizeIs(1));
}

}  // namespace
