#include "gamelogic/net/WS_SyncData_Ntf.h"

#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/Acks.h"

namespace {

constexpr MSG_ID kSyncedRequests[] = {
    MSG_ID::WS_SyncData_GameInfo_Req,     MSG_ID::WS_SyncData_UpgradeInfo_Req,
    MSG_ID::WS_Arena_GetData_Req,         MSG_ID::WS_Arena_RecordList_Req,
    MSG_ID::WS_SyncData_Formation_Req,    MSG_ID::WS_SyncData_HeroList_Req,
    MSG_ID::WS_MainTask_GetData_Req,      MSG_ID::WS_DailyTask_GetData_Req,
    MSG_ID::WS_Mail_GetList_Req,          MSG_ID::WS_Friends_GetData_Req,
    MSG_ID::WS_Legion_GetSelfInfo_Req,    MSG_ID::WS_Legion_GetApply_Req,
    MSG_ID::WS_Legion_GetData_Req,        MSG_ID::WS_LegionGame_GetDinner_Req,
    MSG_ID::WS_WorldRes_GetInfo_Req,      MSG_ID::WS_ActivityGm_GetData_Req,
    MSG_ID::WS_Vip_SuccessOrder_Req,      MSG_ID::WS_LegionGame_GetBless_Req,
    MSG_ID::WS_LegionBoss_GetInfo_Req,    MSG_ID::WS_WorldBoss_GetInfo_Req,
    MSG_ID::WS_Treasure_GetInfo_Req,      MSG_ID::WS_World_GetInfo_Req,
    MSG_ID::WS_World_GetLog_Req,          MSG_ID::WS_LegionGame_GetHongbao_Req,
    MSG_ID::WS_GameLevel_GetData_Req,     MSG_ID::WS_Shop_GetShopItems_Req,
    MSG_ID::WS_Tech_GetData_Req,          MSG_ID::WS_Pata_GetInfo_Req,
    MSG_ID::WS_CrossServer_GetData_Req,   MSG_ID::WS_MineWar_GetData_Req,
    MSG_ID::WS_ActivityAct_GetData_Req,   MSG_ID::WS_KingRoad_GetBaseInfo_Req,
    MSG_ID::WS_ActivityNewer_GetData_Req, MSG_ID::WS_ActivityNewerNext_GetData_Req,
    MSG_ID::WS_LegionWar_GetDetail_Req,   MSG_ID::WS_LegionWar_GetPointDetail_Req,
    MSG_ID::WS_LegionWar_GetBaseInfo_Req, MSG_ID::WS_LegionWar_ResultInfo_Req,
    MSG_ID::WS_LegionWar_MapInfo_Req,     MSG_ID::WS_LegionWar_ApplyList_Req,
    MSG_ID::WS_MonthTask_GetData_Req,
};

const Acks registered = {
    {MSG_ID::WS_SyncData_Ntf, {[](const Answer& answer) { WS_SyncData_Ntf(answer.msg); }}},
};

}  // namespace

void WS_SyncData_Ntf(const Value& msg) {
    const MSG_ID request = messageId(msg["SyncId"].text());
    if (!g_Self || !std::ranges::count(kSyncedRequests, request)) return;
    askUnnoticed(request);
}

void askUnnoticed(MSG_ID request) {
    g_WsMsgHandler->sendMsgNeedCircle = false;
    if (request == MSG_ID::WS_LegionWar_GetBaseInfo_Req)
        g_WsMsgHandler->WS_LegionWar_GetBaseInfo_Req(1);
    else
        g_WsMsgHandler->ask(request);
    g_WsMsgHandler->sendMsgNeedCircle = true;
}

void askAgainFor(MSG_ID lostAnswer) {
    const auto* request = std::ranges::find(kSyncedRequests, lostAnswer, answerOf);
    if (request != std::end(kSyncedRequests)) askUnnoticed(*request);
}
