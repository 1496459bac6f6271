#include "localserver/Services.h"
#include "localserver/legion/Legion.h"
#include "protocol/legion/Messages.h"

// What the client asks of its legion whenever something may have changed there.
namespace {

Reply tellDetail(const Request& request) {
    if (kLegion.of(request.role).LegionId == 0) return EErrorCode::NoLegion;
    return toValue(legionDetail(request.role));
}

Reply tellMembership(const Request& request) {
    return Value::record({{"LegionInfo", toValue(legionInfo(request.role))}});
}

/// What waits for the player in the legion is marked in the city already.
const OnArrival asked{[](Role& role, Players&) {
    if (kLegion.of(role).LegionId != 0) role.outdated.insert(MSG_ID::WS_Legion_GetData_Req);
}};

const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_Legion_GetData_Req, tellDetail},
                                                   {MSG_ID::WS_Legion_GetSelfInfo_Req, tellMembership}};

}  // namespace
