/*
 * Lets a legion choose its side and answers the requests that merely look at the war. Each request
 * calls enterWar first and builds its answer from the state afterwards. The calendar, the
 * applications, the map and the tips of a point are open to everybody, while the detail and the
 * player's own point need a legion with a side.
 */
#include "localserver/Services.h"
#include "localserver/legion/Legion.h"
#include "localserver/legionwar/WarFighters.h"
#include "localserver/legionwar/WarMap.h"
#include "protocol/legionwar/Messages.h"

// Choosing a side, and looking at the war.
namespace {

/// Red first.
Value applications(const Role& role) {
    // The entries don't name their force, so the client can tell the sides apart only by their
    // position in the list.
    const auto side = [&](int forceId) {
        const auto ranked = rankedLegions(role, forceId);
        // Their merit is for the result.
        const std::vector<ListedLegion> legions(ranked.begin(), ranked.end());
        return Value::record({{"LegionList", toValue(legions)}});
    };
    return Value::list({side(kRedForce), side(kBlueForce)});
}

Value toldOfApplications(const Role& role) {
    return Value::record(
        {{"ForceApplyList", applications(role)}, {"LegionWarBaseInfo", toValue(warBaseInfo(role))}});
}

// A side is taken once and for the whole legion: only during the application phase, by somebody of
// sufficient office, and not if there is one already, not even the same. The checks all come
// before takeSide, and the answer is built after it, so it shows the new choice.
Reply apply(const Request& request) {
    Role& role = request.role;
    LegionWar& war = enterWar(role);
    const int forceId = request.body["ForceId"].integer();
    if (forceId != kRedForce && forceId != kBlueForce) return EErrorCode::IllegalRequest;
    if (const auto refusal = refusalAt(role, ELegionTechType::LegionBattle)) return *refusal;
    if (const auto refusal = refusalBelow(role, ELegionOffice::Adviser)) return *refusal;
    if (war.state() != ELegionWarState::Apply) return EErrorCode::LegionWarPhaseOver;
    if (war.ForceId != 0) return EErrorCode::LegionHasSide;
    takeSide(war, forceId);
    return toldOfApplications(role);
}

Reply listApplications(const Request& request) {
    enterWar(request.role);
    return toldOfApplications(request.role);
}

Reply tellCalendar(const Request& request) {
    enterWar(request.role);
    return toValue(warBaseInfo(request.role));
}

Reply tellMap(const Request& request) {
    enterWar(request.role);
    return toValue(warMap(request.role));
}

Reply tellDetail(const Request& request) {
    const Role& role = request.role;
    // Whoever has no side has no state of their own to tell. tellMap, which needs none, still
    // shows them the map.
    if (enterWar(request.role).ForceId == 0) return EErrorCode::LegionNotInWar;
    return toValue(warDetail(role))
        .set("LegionWarBaseInfo", toValue(warBaseInfo(role)))
        .set("LegionWarMapInfo", toValue(warMap(role)));
}

Reply tellPoint(const Request& request) {
    enterWar(request.role);
    // Works for any point of the war, not just the player's; an id that isn't among its points
    // yields nothing and is refused.
    const auto tips = warPointTips(request.role, request.body["PointId"].integer());
    return tips ? Reply(toValue(*tips)) : EErrorCode::IllegalRequest;
}

Reply tellOwnPoint(const Request& request) {
    const LegionWar& war = enterWar(request.role);
    if (war.ForceId == 0) return EErrorCode::LegionNotInWar;
    return toValue(warPointDetail(request.role));
}

const RegisterServices<EFuncType::Legion> services{
    {MSG_ID::WS_LegionWar_Apply_Req, apply},
    {MSG_ID::WS_LegionWar_ApplyList_Req, listApplications},
    {MSG_ID::WS_LegionWar_GetBaseInfo_Req, tellCalendar},
    {MSG_ID::WS_LegionWar_MapInfo_Req, tellMap},
    {MSG_ID::WS_LegionWar_GetDetail_Req, tellDetail},
    {MSG_ID::WS_LegionWar_PointTipsInfo_Req, tellPoint},
    {MSG_ID::WS_LegionWar_GetPointDetail_Req, tellOwnPoint},
};

}  // namespace
