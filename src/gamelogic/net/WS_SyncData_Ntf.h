#pragma once
#include <functional>

#include "gamecore/player/qySelfRole.h"
#include "protocol/Messages.h"

/// Sends the request that the message's SyncId names, unnoticed by the player. The server can only ask for
/// requests that read.
void WS_SyncData_Ntf(const Value& msg);
/// Sends such a request, without the waiting circle.
void askUnnoticed(MSG_ID request);
/// The same for all that `ask` sends, even if it fails halfway.
void askUnnoticed(const std::function<void()>& ask);
/// The same for the request whose answer got lost, if it only reads.
void askAgainFor(MSG_ID lostAnswer);
/// One of `Failures`: the request may have been served, and only its answer is lost.
template <MSG_ID... requests>
void askAnew() {
    if (g_Self) (askUnnoticed(requests), ...);
}
