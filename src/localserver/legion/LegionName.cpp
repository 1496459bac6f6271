/*
 * Renames the legion for diamonds and lets players pay to end the pause that follows. Both
 * requests hang on RenamedTm: rename sets it and is refused while isCooling holds, and endCooling
 * clears it. A quick second name thus takes two requests and two payments.
 */
#include "localserver/Calendar.h"
#include "localserver/Costs.h"
#include "localserver/Services.h"
#include "localserver/legion/Legion.h"
#include "localserver/legion/LegionList.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"

// The legion gets another name for diamonds, and for more of them another one soon after.
namespace {

const LegionSettings::Renaming& terms() { return m_kLegionBaseCfg.nameChange; }

// The pause is over at the very moment that freeAgain gives, not one tick later.
bool isCooling(const Legion& legion) { return serverTime() < terms().freeAgain(legion.RenamedTm); }

Reply tellName(const Role& role) {
    return Value::record({{"LegionBaseInfo", toValue(legionDetail(role)->LegionBaseInfo)}});
}

Reply rename(const Request& request) {
    Role& role = request.role;
    const std::string name(trimmed(request.body["LegionName"].text()));
    if (const auto refusal = refusalBelow(role, ELegionOffice::Adviser)) return *refusal;
    if (isCooling(kLegion.of(role))) return EErrorCode::CoolingDown;
    // Checked before paying. Keeping the present name is refused as well, since the list of names
    // includes the own legion.
    if (!isLegionName(name) || !isLegionNameFree(role, name)) return EErrorCode::LegionNameTaken;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, terms().costDiamond}})) return *lack;
    kLegion.of(role).LegionName = name;
    // Starts the next pause, counted from the moment of the paid change.
    kLegion.of(role).RenamedTm = serverTime();
    return tellName(role);
}

Reply endCooling(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalBelow(role, ELegionOffice::Adviser)) return *refusal;
    if (!isCooling(kLegion.of(role))) return EErrorCode::LegionNameNotCooling;
    const int price = terms().clearCDCostDiamond;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, price}})) return *lack;
    // Forgets when the last renaming was, so that no pause is counted from it. The name itself
    // stays.
    kLegion.of(role).RenamedTm = 0;
    return tellName(role);
}

const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_Legion_NameChange_Req, rename},
                                                   {MSG_ID::WS_Legion_ClearNameChangeCD_Req, endCooling}};

}  // namespace
