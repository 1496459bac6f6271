#pragma once
#include "gamecore/player/qySelfRole.h"
#include "protocol/Messages.h"

/// Sends the request that the message's SyncId names, unnoticed by the player. The server can only ask for
/// requests that read.
void WS_SyncData_Ntf(const Value& msg);
/// The argument of questions that nobody has tapped for. Their answers open no window.
constexpr std::string_view kUnnoticed = "unnoticed";
/// Sends such a request, without the waiting circle. Its arguments go by their names.
void askUnnoticed(MessageId request, Value arguments = {});
/// The same for the request whose answer got lost, if it only reads.
void askAgainFor(MessageId lostAnswer);
/// One of `Failures`: the request may have been served, and only its answer is lost.
template <MessageId... requests>
void askAnew() {
    if (g_Self) (askUnnoticed(requests), ...);
}
