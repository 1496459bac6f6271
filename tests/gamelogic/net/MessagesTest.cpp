#include <gtest/gtest.h>

#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/net/qyHttpMsgHandler.h"
#include "localserver/Services.h"
#include "protocol/activity/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/login/Messages.h"
#include "protocol/welfare/Messages.h"
#include "protocol/world/Messages.h"

// Whatever stands in the catalogue, somebody deals with it.
namespace {

using namespace MSG_ID;

/// Requests for which the game server has no service.
const std::set<MessageId> kUnserved = {
    // Lets the player in before there is a role to serve.
    WS_Login_Game_Req,
    // No window sends them.
    WS_Player_GameInfo_Req, WS_ActivityAct_SerialLogin_Req, WS_ActivityAct_AppReviewAward_Req,
    WS_ActivityAct_FollowOfficialAward_Req, WS_ActivityGm_SevenDaysBuyLevel_Req, WS_ForKing_BuyCombatNum_Req,
    WS_WorldRes_Settle_Req, WS_Hero_UpgradeSatisfy_Req,
    // An event of a new server's first week, which has no window.
    WS_ActivityOs_GetData_Req, WS_ActivityOs_LevelAward_Req, WS_ActivityOs_StarAward_Req,
    WS_ActivityOs_PataAward_Req, WS_ActivityOs_FVAward_Req, WS_ActivityOs_ArenaAward_Req,
    WS_ActivityOs_LoginAward_Req, WS_ActivityOs_HalfPacks_Req, WS_ActivityOs_RechargeAward_Req};

std::vector<MessageId> messages(std::string_view beginning, std::string_view end) {
    std::vector<MessageId> found;
    for (const MessageId id : allMessages()) {
        const std::string_view name = messageName(id);
        if (name.starts_with(beginning) && name.ends_with(end)) found.push_back(id);
    }
    return found;
}

TEST(Messages, AllAnswersAndNoticesHaveTheirSteps) {
    MessageHandlers game;
    plugAcks(game);
    qyHttpMsgHandler login(nullptr);
    plugLoginServerAnswers(login);
    for (const std::string_view kind : {"_Ack", "_Ntf"})
        for (const MessageId message : messages("", kind))
            EXPECT_TRUE(game.answers.contains(message) || login.answers.contains(message))
                << messageName(message);
}

TEST(Messages, AllRequestsAreServedButThoseThatNobodySends) {
    for (const MessageId request : messages("WS_", "_Req"))
        EXPECT_EQ(findService(request) == nullptr, kUnserved.contains(request)) << messageName(request);
}

}  // namespace
