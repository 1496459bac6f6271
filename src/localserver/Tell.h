#pragma once
#include "localserver/Services.h"
#include "protocol/records/toldName.h"

// Records that know under which name they are told (`kToldAs`):
//
//     return answerWith(mainTasks(role));
//     const OnLoginAnswer toldAtLogin{tellOf<mainTasks>};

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
