/*
 * Keeps the list of bosses, and opens its window if the request asked for that.
 */
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/friends/Openers.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"

namespace {

void keepBosses(const Answer& answer) {
    if (!g_MainScene) return;
    g_Self->kFriendHandler->bossList = answer.data["BossInfo"]["BossList"];
    // openList is read from the last call of the request, so a refresh without it leaves the
    // screen alone.
    if (g_WsMsgHandler->lastCall(MSG_ID::WS_FriendsBoss_GetInfo_Req)["openList"].truth())
        showFriendBossListWnd();
}

const Acks registered = {{MSG_ID::WS_FriendsBoss_GetInfo_Ack, {keepBosses}}};

}  // namespace
