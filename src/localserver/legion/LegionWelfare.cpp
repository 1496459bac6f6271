#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/legion/Legion.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/qyLegionDailyAwardTable.h"

// What the legion gives its people once a day, by its level and their office.
namespace {

/// Of the player, not of the legion: another legion on the same day gives nothing more.
const Note<bool> kTaken{"LegionWelfare"};

Reply claim(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalAt(role, ELegionTechType::LegionWelfare)) return *refusal;
    if (std::exchange(kTaken.of(role), true)) return EErrorCode::AwardTaken;
    const Legion& legion = kLegion.of(role);
    giveAwards(role, g_LegionDailyAwardTable.getOrEmpty(legion.level())
                         .awardOf(legion.officeOf(role.game.BaseInfo.PlayerId)));
    return Value::record({{"LegionInfo", toValue(legionInfo(role))}});
}

const OnNewDay givesAgain{[](Role& role) { kTaken.of(role) = false; }};
const OnLegionInfo told{[](const Role& role, LegionInfo& info) { info.Welfare = kTaken.of(role); }};
const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_LegionGame_Welfare_Req, claim}};

}  // namespace
