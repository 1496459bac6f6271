/*
 * Keeps a player's office and pays its daily salary. The salary can be taken once until the daily
 * refresh makes it due again, and its size follows the office held at that moment. The cast have
 * no stored office; theirs is computed from their level.
 */
#include "localserver/rank/Offices.h"

#include "localserver/DailyRefresh.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/role/NewRole.h"
#include "protocol/rank/Messages.h"
#include "tables/rank/qyOfficeTable.h"

const Note<OfficeInfo> kOffice{"OfficeBaseInfo", Told::AtLogin};

namespace {

constexpr int kLowest = 1001;
/// High enough for the ladder between the servers.
constexpr int kVeteran = 1042;

Reply paySalary(const Request& request) {
    OfficeInfo& office = kOffice.of(request.role);
    // 0 means that the salary is due, 1 that it was taken.
    if (office.AwardState != 0) return EErrorCode::IllegalRequest;
    office.AwardState = 1;
    giveAwards(request.role, g_OfficeTable.getDailyAwardByOfficeId(office.OfficeId));
    return Value::record({{"OfficeBaseInfo", toValue(office)}});
}

const RegisterServices<EFuncType::CrossServer> services{{MSG_ID::WS_Office_GetAward_Req, paySalary}};
const OnDailyRefresh payday{[](Role& role) { kOffice.of(role).AwardState = 0; }};
const VeteranShare share{[](Role& role) { appoint(role, kVeteran); }};

}  // namespace

void appoint(Role& role, int officeId) {
    const qyOfficeRecord* office = g_OfficeTable.getRecord(officeId);
    // An unknown id leaves the present office as it is.
    if (!office) return;
    kOffice.of(role).OfficeId = officeId;
    kOffice.of(role).OfficeQuality = office->quality;
}

int officeOf(const GameData& other) {
    // Two levels make one office: level 41 gives 1001 + 20 = 1021. The table's highest office is
    // the upper limit.
    return std::clamp(kLowest + other.BaseInfo.Level / 2, kLowest, g_OfficeTable.getMaxLevel());
}
