#pragma once
#include "localserver/Services.h"
#include "protocol/records/toldName.h"

// Records that know under which name they are told (`kToldAs`):
//
//     return answerWith(mainTasks(role));
//     const OnLoginAnswer toldAtLogin{tellOf<mainTasks>};
//     const OnServed followed{askAgain<mainTasks, MSG_ID::WS_MainTask_GetData_Req>};

template <class Record>
Value& tell(Value& answer, const Record& record) {
    return answer.set(toldName<Record>(), toValue(record));
}
template <class Record>
Value answerWith(const Record& record) {
    Value answer;
    tell(answer, record);
    return answer;
}

/// The same of what a function works out from the role.
template <auto record>
void tellOf(const Role& role, Value& answer) {
    tell(answer, record(role));
}
template <auto record>
Reply tellWhenAsked(const Request& request) {
    return answerWith(record(request.role));
}
/// Whoever changes it by another request has the client ask for it.
template <auto record, MessageId question>
void askAgain(const Role& before, Role& role, const Value& answer) {
    const auto now = record(role);
    if (!answer.has(toldName<std::remove_const_t<decltype(now)>>()) && !(record(before) == now))
        role.outdated.insert(question);
}
