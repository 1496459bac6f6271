#include "gamelogic/net/connectionTrouble.h"

#include "gamebase/widget/qyBubble.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/MessageHandlers.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/net/ErrorCode_Ack.h"
#include "gamelogic/net/catchUp.h"
#include "gamelogic/state/qyGameStateMachine.h"

namespace {

constexpr int kServerOutOfReach = 10030;

void sayServerIsOutOfReach() { g_Bubble.bubbleInfo(kServerOutOfReach); }

void offerReconnecting() {
    if (isInGameScene()) return showWsConnectWaitWnd(), void();
    sayServerIsOutOfReach();
    AS_ServerSelect_Req(g_Login->selectServerId);  // it may be under maintenance by now
}

}  // namespace

void plugConnectionTrouble(MessageHandlers& into) {
    into.error = ErrorCode_Ack;
    into.isPlaying = isInGameScene;
    into.reconnectWindow = offerReconnecting;
    into.unanswered = sayServerIsOutOfReach;
    into.lost = noteLostAnswer;
}
