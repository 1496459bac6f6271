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
#include "protocol/Questions.h"
#include "protocol/activity/Messages.h"
#include "protocol/featureOf.h"
#include "protocol/tavern/Messages.h"

namespace {

void sayServerIsOutOfReach() { g_Bubble.bubbleInfo(texts::ServerOutOfReach); }

void offerReconnecting() {
    if (isInFight()) return;  // it is offered again as long as the line is broken
    if (isInGameScene()) return showWsConnectWaitWnd(), void();
    sayServerIsOutOfReach();
    AS_ServerSelect_Req(g_Login->selectServerId);  // it may be under maintenance by now
}

bool isDraw(MessageId request) {
    return request == MSG_ID::WS_Bar_Draw_Req || request == MSG_ID::WS_ActivityGm_LimitTimeHero_Req;
}

/// Each draw is shown, and each battle fought, before the next. Nor does anything change meanwhile in the
/// part of the game that the battle belongs to: after a sweep or a reset the server wouldn't know it any
/// more.
bool waitsFor(MessageId request, MessageId underWay) {
    if (!startsFight(underWay)) return isDraw(request) && isDraw(underWay);
    return startsFight(request) || (featureOf(request) == featureOf(underWay) && !onlyReads(request));
}

}  // namespace

void plugConnectionTrouble(MessageHandlers& into) {
    into.error = ErrorCode_Ack;
    into.isPlaying = isInGameScene;
    into.reconnectWindow = offerReconnecting;
    into.unanswered = sayServerIsOutOfReach;
    into.lost = noteLostAnswer;
    into.place = wherePlayerIs;
    into.waitsFor = waitsFor;
}
