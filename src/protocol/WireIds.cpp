#include "protocol/WireIds.h"

#include <algorithm>

#include "base/util/ClientSettings.h"
#include "protocol/Messages.h"

namespace {

using enum MSG_ID;

struct OtherAnswer {
    MSG_ID answer, request;
};
constexpr OtherAnswer kOtherAnswers[] = {
    {WS_LegionWar_BossFightStart_Ack, WS_LegionWar_FightStart_Req},
    {WS_ActivityOpenSer_GetLegionRank_Ack, WS_ActivityOpenSer_GetRank_Req},
};

}  // namespace

Value wireId(MSG_ID id) {
    const std::string_view name = messageName(id);
    const std::int64_t number = serverNumbers("messageIds").of(name, 0);
    return number != 0 ? Value(number) : Value(name);
}

MSG_ID readMessageId(const Value& wireId) {
    const MSG_ID named = messageId(wireId.text());
    return named != None ? named : messageId(serverNumbers("messageIds").nameOf(wireId.whole()));
}

bool answers(MSG_ID answer, MSG_ID request) {
    if (answer == None) return false;
    return answer == answerOf(request) || std::ranges::any_of(kOtherAnswers, [=](const OtherAnswer& other) {
               return other.answer == answer && other.request == request;
           });
}
