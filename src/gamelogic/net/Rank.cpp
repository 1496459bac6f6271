#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
#include "platform/Log.h"
#include "tables/rank/RankEnums.h"

namespace {

void showArenaRanks(const Answer& answer) {
    if (!g_MainScene) return;
    g_Self->kRankHandler->ArenaRankList = answer.data["RankList"];
    const bool refreshOnly = g_WsMsgHandler->lastCall(MSG_ID::WS_Rank_Arena_Req)["refreshOnly"].truth();
    if (refreshOnly || g_isWndShowOk(g_MainScene->wnd("qyRankListWnd")))
        g_GameEventMgr->sendEvent(qyGameEvent::Event_UpdateArenaRankAck);
    else
        showRankListWnd(ERankTab::Arena);
}

/// Two requests ask for the same lists.
template <MSG_ID request>
void updateCommRankData(const Answer& answer) {
    if (!g_MainScene) return;
    if (!answer.data.isTable()) return platform::logWarning("warning: invalid commRankData");
    const auto type = readAs<ERankType>(g_WsMsgHandler->lastCall(request)["RankType"]);
    if (type != ERankType::HeroSoul) return;
    g_Self->kRankHandler->HeroSoulRankData = answer.data;
    showHeroSoulRank();
}

const Acks registered = {
    {MSG_ID::WS_Rank_Arena_Ack, {showArenaRanks}},
    {MSG_ID::WS_Rank_Comm_Ack, {updateCommRankData<MSG_ID::WS_Rank_Comm_Req>}},
    {MSG_ID::WS_Rank_GetData_Ack, {updateCommRankData<MSG_ID::WS_Rank_GetData_Req>}},
};

}  // namespace
