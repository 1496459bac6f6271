/*
 * Walks a table of requests that have nothing left to give and checks that client and server agree
 * on it. Each row spoils the server's role, and SetUp then cuts the connection so that a new login
 * brings the spoiled state to the client. The test first asks the ordinary way, where the client
 * must hold the request back with a reason, and then packs the same message directly, so that the
 * server has to answer it.
 */
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/activity/gmActivities.h"
#include "gamelogic/net/onTapSend.h"
#include "localserver/activity/GmActivities.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/expedition/Expedition.h"
#include "localserver/mine/Mines.h"
#include "localserver/trial/Trials.h"
#include "protocol/activity/Messages.h"
#include "protocol/arena/Messages.h"
#include "protocol/expedition/Messages.h"
#include "protocol/mine/Messages.h"
#include "protocol/records/ExchangeInfo.h"
#include "protocol/records/ScratchCards.h"
#include "protocol/records/TimeForce.h"
#include "protocol/shop/Messages.h"
#include "protocol/trial/Messages.h"
#include "tables/vip/qyVipTable.h"
#include "tests/gamelogic/InGame.h"

// What is used up for today greys its buttons, and the server would refuse it.
namespace {

using namespace MSG_ID;
// Written into the counters below in place of real limits; a row holds only while its limit stays
// under this number.
constexpr int kMany = 1000;

struct UsedUp {
    MessageId request{};
    Value (*arguments)() = nullptr;
    void (*use)(Role& role) = nullptr;
    /// What the window asks for as it opens.
    MessageId told{};
};
void PrintTo(const UsedUp& row, std::ostream* out) { *out << messageName(row.request); }

Value nothing() { return {}; }
// The type is a template argument, so each exchange remains a plain function that fits the pointer
// in UsedUp.
template <EExchangeType type>
Value exchange() {
    return Value::record({{"ExchangeType", toValue(type)}, {"CountTime", 1}});
}
Value scratchCard() { return Value::record({{"ActId", currentGmActivity("ScratchCard")["ActId"]}}); }
Value forceOfTheDay() { return Value::record({{"ActId", currentGmActivity("LimitTimeForce")["ActId"]}}); }

// A row without a fourth value leaves told at zero, and SetUp then asks for nothing. The lambdas
// can't capture, because use is a plain function pointer.
const UsedUp kRows[] = {
    // A reset brings back fights, so the last one goes before it.
    {WS_Arena_Reset_Req, nothing, [](Role& role) { kArena.of(role).ArenaCombatInfo = {4, 5}; },
     WS_Arena_GetData_Req},
    {WS_Arena_Reset_Req, nothing, [](Role& role) { kArena.of(role).ArenaCombatInfo = {5, 5, kMany}; },
     WS_Arena_GetData_Req},
    {WS_Bgz_Reset_Req, nothing, [](Role& role) { kExpedition.of(role).ResetCount = kMany; },
     WS_Bgz_GetInfo_Req},
    {WS_Bgz_SaoDang_Req, nothing, [](Role& role) { kExpedition.of(role).FightCount = kMany; },
     WS_Bgz_GetInfo_Req},
    {WS_MineWar_BuyCount_Req, nothing, [](Role& role) { kMines.of(role).BoughtToday = kMany; },
     WS_MineWar_GetData_Req},
    {WS_Common_DiamondExchange_Req, exchange<EExchangeType::Gold>,
     [](Role& role) { role.game.store("ExchangeInfo", toValue(ExchangeInfo{.GoldCount = kMany})); }},
    {WS_Common_DiamondExchange_Req, exchange<EExchangeType::Tili>,
     [](Role& role) {
         // Here the stock is full rather than a counter spent, so the amount comes from the table
         // row of the role's own VIP level.
         const int most = g_VipTable.getOrEmpty(role.game.BaseInfo.VipLevel).tiliMax;
         role.game.Wealth.set(ECommonAwardType::Tili, most);
     }},
    {WS_ActivityGm_ScratchReset_Req, scratchCard,
     [](Role& role) {
         changeAll(role, "ScratchCard", [](ScratchCards& cards) { cards.ResetCount = kMany; });
     }},
    // A new card would be the same.
    {WS_ActivityGm_ScratchReset_Req, scratchCard, [](Role&) {}},
    {WS_ActivityGm_ForceBuyFight_Req, forceOfTheDay,
     [](Role& role) { changeAll(role, "LimitTimeForce", [](TimeForce& force) { force.BuyCount = kMany; }); }},
    {WS_Trial_SaoDang_Req, [] { return Value::record({{"TrialType", 1}, {"Level", 1}}); },
     [](Role& role) { trialOf(role, 1).FightCount = kMany; }, WS_Trial_GetInfo_Req},
};

class WhatIsUsedUp : public InGame, public testing::WithParamInterface<UsedUp> {
protected:
    void SetUp() override {
        game.enterGame(Start::Veteran);
        // Needs the role that enterGame provides, and must come before the cut, or the next login
        // would still tell the old state.
        GetParam().use(game.role());
        game.lines().cut();  // a new game login tells it
        player.rest(2);
        if (GetParam().told != MessageId{}) g_WsMsgHandler->ask({GetParam().told});
        player.rest(1);
    }
};

TEST_P(WhatIsUsedUp, IsGreyAndWouldBeRefused) {
    const MessageId request = GetParam().request;
    const Value arguments = GetParam().arguments();
    const UnsentRequest unsent{request, arguments};
    // inTheWayOf gives back a function, which is called at once; an empty text would mean that
    // nothing is in the way.
    const std::string reason = inTheWayOf([=] { return unsent; })();
    EXPECT_NE(reason, "");
    g_WsMsgHandler->ask(unsent);
    EXPECT_EQ(player.toast(), reason);
    EXPECT_THAT(game.sent(request), testing::IsEmpty());

    // Skips the check that stopped ask above. The server's own toast is recognised by its closing
    // bracket, which also tells it from the client's reason.
    g_WsMsgHandler->wsPackMsg(arguments, request);
    player.rest(1);
    EXPECT_TRUE(player.toast().ends_with("]")) << "the server has another opinion: " << player.toast();
}

// GoogleTest demands distinct names, and WS_Arena_Reset_Req alone fills two rows, so the row's
// index is appended.
INSTANTIATE_TEST_SUITE_P(Every, WhatIsUsedUp, testing::ValuesIn(kRows), [](const auto& row) {
    return fmt::format("{}_{}", messageName(row.param.request), row.index);
});

}  // namespace
