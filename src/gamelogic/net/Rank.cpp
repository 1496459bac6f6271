#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/qyMainScene.h"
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

const Acks registered = {{MSG_ID::WS_Rank_Arena_Ack, {showArenaRanks}}};

}  // namespace
