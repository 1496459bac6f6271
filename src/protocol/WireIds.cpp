/*
 * Translates between message ids and their form on the wire, and matches answers to requests.
 * Messages with a configured number and those without can travel side by side.
 */
#include "protocol/WireIds.h"

#include <algorithm>

#include "base/util/ClientSettings.h"
#include "protocol/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/rank/Messages.h"

namespace {

using namespace MSG_ID;

struct OtherAnswer {
    MessageId answer, request;
};
// Answers whose names don't follow from the request's.
constexpr OtherAnswer kOtherAnswers[] = {
    {WS_LegionWar_BossFightStart_Ack, WS_LegionWar_FightStart_Req},
    {WS_ActivityOpenSer_GetLegionRank_Ack, WS_ActivityOpenSer_GetRank_Req},
};

}  // namespace

Value wireId(MessageId id) {
    const std::string_view name = messageName(id);
    const std::int64_t number = serverNumbers("messageIds").of(name, 0);
    // 0 means that no number is configured, so it can't serve as one.
    return number != 0 ? Value(number) : Value(name);
}

MessageId readMessageId(const Value& wireId) {
    const MessageId named = messageId(wireId.text());
    return named != MessageId::None ? named : messageId(serverNumbers("messageIds").nameOf(wireId.whole()));
}

bool answers(MessageId answer, MessageId request) {
    // Otherwise None would match a request that has no answer, for which answerOf() gives None
    // too.
    if (answer == MessageId::None) return false;
    return answer == answerOf(request) || std::ranges::any_of(kOtherAnswers, [=](const OtherAnswer& other) {
               return other.answer == answer && other.request == request;
           });
}
