/*
 * Changes the legion's icon for diamonds and its signature for free. Both need at least the office
 * of Adviser, write to the kLegion note, and answer with the base info read back from there.
 */
#include "localserver/Costs.h"
#include "localserver/Services.h"
#include "localserver/legion/Legion.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"

// The flag and the signature that the legion shows to others.
namespace {

Value baseInfo(const Role& role) { return toValue(legionDetail(role)->LegionBaseInfo); }

Reply changeIcon(const Request& request) {
    Role& role = request.role;
    const int icon = request.body["IconId"].integer();
    if (const auto refusal = refusalBelow(role, ELegionOffice::Adviser)) return *refusal;
    if (!isLegionIcon(icon)) return EErrorCode::IllegalRequest;
    const int price = m_kLegionBaseCfg.iconChange.costDiamond;
    // The icon is checked before and set after the payment, so neither a wrong icon nor a lack of
    // diamonds leaves anything half done.
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, price}})) return *lack;
    kLegion.of(role).IconId = icon;
    return Value::record({{"LegionBaseInfo", baseInfo(role)}});
}

Reply changeSignature(const Request& request) {
    Role& role = request.role;
    const std::string words(trimmed(request.body["Signature"].text()));
    if (const auto refusal = refusalBelow(role, ELegionOffice::Adviser)) return *refusal;
    if (!isLegionSignature(words)) return EErrorCode::IllegalRequest;
    kLegion.of(role).Signature = words;
    // The bare base info is the whole answer here, whereas changeIcon wraps it in a record under
    // "LegionBaseInfo".
    return baseInfo(role);
}

const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_Legion_IconChange_Req, changeIcon},
                                                   {MSG_ID::WS_LegionManage_Signature_Req, changeSignature}};

}  // namespace
