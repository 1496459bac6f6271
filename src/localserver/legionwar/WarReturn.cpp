#include "localserver/Costs.h"
#include "localserver/ServerTime.h"
#include "localserver/Services.h"
#include "localserver/legionwar/LegionWar.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legionwar/LegionWarSettings.h"

// The ways out of the rest at home.
namespace {

/// Back to where the player came from, for a point of action power.
std::optional<EErrorCode> turnBack(WarSelfInfo& own) {
    if (own.ActionPower <= 0) return EErrorCode::ActionPowerTooLow;
    --own.ActionPower;
    std::swap(own.FromPoint, own.ToPoint);
    own.BackCityTm = 0;
    return std::nullopt;
}

/// The rest is over at once.
std::optional<EErrorCode> revive(Role& role, WarSelfInfo& own) {
    const int price = m_kLegionWarBasetable.reviveDiamond;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, price}})) return lack;
    own.BackCityTm = serverTime();
    enterWar(role);
    return std::nullopt;
}

Reply endRest(const Request& request) {
    Role& role = request.role;
    LegionWar& war = enterWar(role);
    if (war.state() != ELegionWarState::Fighting) return EErrorCode::LegionWarPhaseOver;
    if (war.Self.BackCityTm == 0) return EErrorCode::IllegalRequest;
    const bool isPaid = request.body["Diamond"].integer() == 1;
    if (const auto refusal = isPaid ? revive(role, war.Self) : turnBack(war.Self)) return *refusal;
    return withWarDetail(role);
}

const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_LegionWar_CancelBackCity_Req, endRest}};

}  // namespace
