/*
 * Shows the tip window for a player when the formation answer arrives, combining the answer's data
 * with three arguments kept from the request.
 */
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamelogic/net/Acks.h"
#include "gamelogic/scene/qyMainScene.h"

namespace {

void showPlayerTip(const Answer& answer) {
    if (!g_MainScene) return;
    const Value& asked = g_WsMsgHandler->lastCall(MSG_ID::WS_Player_Formation_Req);
    g_MainScene->showTipPlayerWnd(answer.data, asked["tipType"], asked["tipParam"], asked["showFriend"]);
}

const Acks registered = {{MSG_ID::WS_Player_Formation_Ack, {showPlayerTip}}};

}  // namespace
