/*
 * Sends the client answers whose RetData is empty and compares the stored game data with what it
 * was before. An answer that lacks a state must not wipe it.
 */
#include "base/data/Json.h"
#include "protocol/Frame.h"
#include "protocol/campaign/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/season/Messages.h"
#include "protocol/shop/Messages.h"
#include "protocol/vip/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using namespace MSG_ID;

TEST_F(AsVeteran, AnAnswerLeavesTheStateOfWhichItDoesntTell) {
    const Value before = g_GameData.written();
    // Each answer stands with the states that it could overwrite.
    const std::pair<MessageId, std::vector<const char*>> kAnswers[] = {
        {WS_HeroAtlas_Active_Ack, {"HeroAtlas"}},
        {WS_HeroSoul_GetInfo_Ack, {"HeroSoulHallInfo"}},
        {WS_Temple_Upgrade_Ack, {"TempleInfo"}},
        {WS_Treasure_GetInfo_Ack, {"TreasureInfo"}},
        {WS_SyncData_GameInfo_Ack,
         {"SelfArenaInfo", "CDInfo", "LegionInfo", "ActivityAct", "OfficeBaseInfo", "VipInfo"}},
        {WS_Common_DiamondExchange_Ack, {"ExchangeInfo"}},
        {WS_Season_DailyAward_Ack, {"SeasonInfo"}},
        {WS_Vip_SubscribeData_Ack, {"VipInfo"}},
        {WS_Vip_SuccessOrder_Ack, {"ActivityGm"}},
    };
    for (const auto& [answer, states] : kAnswers) {
        // Put back before each answer, so that a loss caused by one isn't blamed on the next.
        g_GameData.storeAll(before);
        game.lines().tell(writeFrame(answer, *readJson(R"({"RetData": {}})")));
        player.rest(0.2);
        for (const char* state : states) {
            // Without this, a state that was missing from the start would equal itself and prove
            // nothing.
            EXPECT_TRUE(before[state].isTable()) << state;
            EXPECT_EQ(g_GameData.written()[state], before[state]) << messageName(answer) << ": " << state;
        }
    }
}

}  // namespace
