/*
 * Sends requests that nobody tapped for: one that a sync message names, one whose answer got lost,
 * or one that other code picks. They all pass through `askUnnoticed`, which marks the arguments
 * and asks without cover.
 */
#include "gamelogic/net/WS_SyncData_Ntf.h"

#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/net/Acks.h"
#include "protocol/Questions.h"
#include "protocol/WireIds.h"
#include "protocol/common/Messages.h"
#include "protocol/legionwar/Messages.h"

namespace {

const Acks registered = {
    {MSG_ID::WS_SyncData_Ntf, {[](const Answer& answer) { WS_SyncData_Ntf(answer.msg); }}},
};

}  // namespace

void WS_SyncData_Ntf(const Value& msg) {
    const MessageId request = readMessageId(msg["SyncId"]);
    if (!g_Self || !std::ranges::count(syncedRequests(), request)) return;
    askUnnoticed(request);
}

void askUnnoticed(MessageId request, Value arguments) {
    // A caller given by the arguments wins over this default.
    if (request == MSG_ID::WS_LegionWar_GetBaseInfo_Req && !arguments.has("caller"))
        arguments.set("caller", 1);
    arguments.set(kUnnoticed, true);
    g_WsMsgHandler->ask({request, std::move(arguments)}, Cover::Nothing);
}

void askAgainFor(MessageId lostAnswer) {
    // The list holds requests but the id is an answer's, so each entry is compared by its
    // `answerOf`.
    const auto request = std::ranges::find(syncedRequests(), lostAnswer, answerOf);
    if (request != syncedRequests().end()) askUnnoticed(*request);
}
