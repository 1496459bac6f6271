/*
 * Hands requests that cost the player something to the message handler and checks that a question
 * comes up first and that nothing goes out before the yes. The first test goes through a table of
 * such requests by way of g_WsMsgHandler->ask; the second follows a single one through no and yes.
 * Both compare g_MessageBox.isAsking() with what game.sent() lists for the same id.
 */
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "protocol/activity/Messages.h"
#include "protocol/bag/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/newcomer/Messages.h"
#include "protocol/vip/Messages.h"
#include "protocol/welfare/Messages.h"
#include "protocol/world/Messages.h"
#include "tables/newcomer/qyNewerDiscountTable.h"
#include "tests/gamelogic/InGame.h"

namespace {

/// Each as its own window sends it. What a row reads must be where the server keeps it, or nobody is asked.
TEST_F(AsVeteran, DearRequestsWaitForAYes) {
    using namespace MSG_ID;
    // A list of pairs of template id and count, here five of the first fragment that the player
    // owns. The player must own at least one kind.
    const Value fragments = Value::list({Value::list({g_GameData.HeroFragList.begin()->TemplateId, 5})});
    // The fields differ by request, since the question is put together from them. Being a map, it
    // holds each id once and runs in the order of the ids.
    const std::map<MessageId, Value> requests = {
        {WS_HeroSoul_Buy_Req, Value::record({{"HeroSoulId", 13}})},
        {WS_Hero_ConfirmReset_Req, Value::record({{"TemplateId", g_GameData.HeroList.begin()->id()}})},
        {WS_HeroFrag_Decompose_Req, Value::record({{"FragList", fragments}})},
        {WS_ActivityGm_FundBuy_Req, Value::record()},
        {WS_ActivityAct_TiliAdded_Req, Value::record({{"Index", 1}})},
        {WS_Vip_VipGiftBuy_Req, Value::record({{"VipLevel", 12}})},
        {WS_ActivityNewer_Discount_Req, Value::record({{"Day", 7}})},
        {WS_Vip_SubscribeShop_Req, Value::record({{"Index", 1}})},
        {WS_LegionBoss_BuyBuff_Req, Value::record({{"BuffId", Value::list({20001, 20002})}})},
        {WS_LegionGame_TrainStart_Req,
         Value::record({{"TemplateList", Value::list({1001, 1002, 1003})}, {"TrainMode", 3}})},
        {WS_Friends_Action_Req, Value::record({{"ActionType", 6}})},
        {WS_WorldSpe_HCGiveUp_Req, Value::record({{"NodeId", 1}})},
    };
    for (const auto& [id, request] : requests) {
        g_WsMsgHandler->ask({id, request});
        EXPECT_TRUE(g_MessageBox.isAsking()) << messageName(id);
        EXPECT_TRUE(game.sent(id).empty()) << messageName(id);
        // The box is shared. Left open, it would make isAsking() true for the next request even if
        // that one asked nothing.
        g_MessageBox.hide();
    }
}

TEST_F(AsVeteran, TheFundIsBoughtOnlyAfterAYes) {
    ask::WS_ActivityGm_FundBuy_Req();
    ASSERT_TRUE(g_MessageBox.isAsking());
    // Going back counts as a no: nothing is sent, and the same request can be asked again.
    player.pressBack();
    EXPECT_TRUE(game.sent(MSG_ID::WS_ActivityGm_FundBuy_Req).empty());
    ask::WS_ActivityGm_FundBuy_Req();
    player.tap("btnYes");
    // Exactly one, so the refused request isn't sent along with the confirmed one.
    EXPECT_THAT(game.sent(MSG_ID::WS_ActivityGm_FundBuy_Req), testing::SizeIs(1));
}

}  // namespace
