#include "gamelogic/net/connectionTrouble.h"

#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/net/MessageHandlers.h"
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/login/loginServerMessages.h"
#include "gamelogic/net/ErrorCode_Ack.h"
#include "gamelogic/net/catchUp.h"
#include "gamelogic/scene/whereabouts.h"
#include "gamelogic/state/qyGameStateMachine.h"
#include "protocol/activity/Messages.h"
#include "protocol/tavern/Messages.h"

namespace {

void sayServerIsOutOfReach() { g_Bubble.bubbleInfo(texts::ServerOutOfReach); }

void offerReconnecting() {
    if (isInFight()) return;  // it is offered again as long as the line is broken
    if (isInGameScene()) return showWsConnectWaitWnd(), void();
    sayServerIsOutOfReach();
    AS_ServerSelect_Req(g_Login->selectServerId);  // it may be under maintenance by now
}

/// Each battle is fought, and each draw shown, before the next.
int groupOf(MessageId request) {
    constexpr int kFights = 1, kDraws = 2;
    if (startsFight(request)) return kFights;
    const bool isDraw =
        request == MSG_ID::WS_Bar_Draw_Req || request == MSG_ID::WS_ActivityGm_LimitTimeHero_Req;
    return isDraw ? kDraws : 0;
}

}  // namespace

void plugConnectionTrouble(MessageHandlers& into) {
    into.error = ErrorCode_Ack;
    into.isPlaying = isInGameScene;
    into.reconnectWindow = offerReconnecting;
    into.unanswered = sayServerIsOutOfReach;
    into.lost = noteLostAnswer;
    into.place = wherePlayerIs;
    into.group = groupOf;
}
