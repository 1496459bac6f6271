/*
 * Answers the client's requests to list, search, join and found legions, and to buy off the wait
 * before joining again. Each way in asks refusalToEnterAny first, so a player who has a legion or
 * is still waiting gets nowhere. A legion that asks first only leaves its id in kApplication,
 * which approve takes up at a heart beat. The other ways call joinLegion or foundLegion within the
 * request.
 */
#include "localserver/Costs.h"
#include "localserver/HeartBeat.h"
#include "localserver/Services.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/legion/LegionList.h"
#include "protocol/legion/Messages.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/legion/LegionSettings.h"

// How a player comes to a legion.
namespace {

constexpr int kLegionsAPage = 5;

/// A legion that wants to approve of who joins considers it until the next heart beat.
struct LegionApplication {
    int LegionId = 0;
};
BOOST_DESCRIBE_STRUCT(LegionApplication, (), (LegionId))
const Note<LegionApplication> kApplication{"LegionApplication"};
// Entering a legion by whichever way drops the pending application, so approve has nothing left to
// act on.
const OnLegionEntered settled{[](Role& role) { kApplication.of(role) = {}; }};

// --- looking for one ---------------------------------------------------------------------------------------

Reply tellPage(const Request& request) {
    const std::vector<ListedLegion> legions = listLegions(request.role);
    const int count = static_cast<int>(legions.size());
    // Rounds up: 11 legions make (11 + 4) / 5 = 3 pages. An empty list still counts as one page,
    // because the clamp below needs an upper bound of at least 1.
    const int pages = std::max((count + kLegionsAPage - 1) / kLegionsAPage, 1);
    const int page = std::clamp(request.body["Page"].integer(), 1, pages);
    // Pages count from 1, so page 3 skips 10 legions and of 11 shows just the last.
    const int first = (page - 1) * kLegionsAPage;
    const auto shown = legions | std::views::drop(first) | std::views::take(kLegionsAPage);
    return toValue(LegionPage{page, kLegionsAPage, count, {shown.begin(), shown.end()}});
}

Reply search(const Request& request) {
    const std::string name = request.body["LegionName"].text();
    std::vector<ListedLegion> found = listLegions(request.role);
    // An empty name is found in every string, so it is ruled out by itself and brings an empty
    // list instead of all legions. The comparison heeds upper and lower case.
    std::erase_if(found, [&](const ListedLegion& legion) {
        return name.empty() || legion.LegionName.find(name) == std::string::npos;
    });
    return Value::record({{"LegionList", toValue(found)}});
}

// --- joining -----------------------------------------------------------------------------------------------

std::optional<EErrorCode> refusalToEnterAny(const Role& role) {
    if (kLegion.of(role).LegionId != 0) return EErrorCode::HasLegion;
    if (legionInfo(role).LeftTm > 0) return EErrorCode::CoolingDown;
    return {};
}

bool takes(const CastLegion& legion, const Role& role) { return role.level() >= legion.lowestLevel; }

// Null for an unknown id. The pointer leads into castLegions(), which therefore has to give the
// same lasting container on each call.
const CastLegion* findLegion(int id) {
    const auto found = std::ranges::find(castLegions(), id, &CastLegion::id);
    return found == castLegions().end() ? nullptr : &*found;
}

Reply tellEntry(const Role& role) {
    return Value::record(
        {{"LegionInfo", toValue(legionInfo(role))}, {"LegionDetail", toValue(legionDetail(role))}});
}

Reply apply(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalToEnterAny(role)) return *refusal;
    const CastLegion* legion = findLegion(request.body["LegionId"].integer());
    if (!legion) return EErrorCode::LegionGone;
    if (!takes(*legion, role)) return EErrorCode::NoLegionTakesYou;
    // There is room for one application, so a later one replaces the earlier. The answer then
    // still shows the player without a legion.
    if (legion->asksFirst)
        kApplication.of(role).LegionId = legion->id;
    else
        joinLegion(role, *legion);
    return tellEntry(role);
}

Reply joinAny(const Request& request) {
    Role& role = request.role;
    if (const auto refusal = refusalToEnterAny(role)) return *refusal;
    // Takes the first match in the order of castLegions(), not the strongest. Legions that ask
    // first are passed over, since this request has to end with the player inside.
    const auto open = std::ranges::find_if(
        castLegions(), [&](const CastLegion& legion) { return !legion.asksFirst && takes(legion, role); });
    if (open == castLegions().end()) return EErrorCode::NoLegionTakesYou;
    joinLegion(role, *open);
    return tellEntry(role);
}

// Asks for refusals again, because the player may have entered another legion since applying.
// While only the waiting time stands in the way, the application is kept and tried again at a
// later heart beat.
void approve(Role& role) {
    const CastLegion* legion = findLegion(kApplication.of(std::as_const(role)).LegionId);
    if (!legion || refusalToEnterAny(role)) return;
    joinLegion(role, *legion);
    // No request is being answered here, so the legion's data is marked as outdated instead of
    // being sent along.
    role.outdated.insert(MSG_ID::WS_Legion_GetData_Req);
}
const OnHeartBeat approval{approve};

Reply endCooling(const Request& request) {
    Role& role = request.role;
    // Without a wait to end, the request is refused before it can cost diamonds.
    if (legionInfo(role).LeftTm <= 0) return EErrorCode::IllegalRequest;
    const int price = m_kLegionBaseCfg.clearCDDiamond;
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, price}})) return *lack;
    endJoinCooling(role);
    return Value::record({{"LegionInfo", toValue(legionInfo(role))}});
}

// --- founding ----------------------------------------------------------------------------------------------

bool mayFound(const Role& role) {
    return role.game.BaseInfo.VipLevel >= LegionSettings::kLowestVip && role.level() >= OPEN_LEGION_LEVEL;
}

Reply found(const Request& request) {
    Role& role = request.role;
    const std::string name(trimmed(request.body["LegionName"].text()));
    const int icon = request.body["IconId"].integer();
    if (const auto refusal = refusalToEnterAny(role)) return *refusal;
    if (!mayFound(role) || !isLegionIcon(icon)) return EErrorCode::IllegalRequest;
    // A malformed name and one already in use bring the same error.
    if (!isLegionName(name) || !isLegionNameFree(role, name)) return EErrorCode::LegionNameTaken;
    const int price = m_kLegionBaseCfg.createDiamond;
    // Payment is the last step that can refuse, so a bad icon or name costs nothing.
    if (const auto lack = payCosts(role, {{ECommonAwardType::Diamond, 0, price}})) return *lack;
    foundLegion(role, name, icon);
    return tellEntry(role);
}

const RegisterServices<EFuncType::Legion> services{
    {MSG_ID::WS_Legion_PageList_Req, tellPage}, {MSG_ID::WS_Legion_Search_Req, search},
    {MSG_ID::WS_Legion_Apply_Req, apply},       {MSG_ID::WS_Legion_JoinQuick_Req, joinAny},
    {MSG_ID::WS_Legion_Create_Req, found},      {MSG_ID::WS_Legion_ClearJoinCD_Req, endCooling},
};

}  // namespace
