/*
 * Brings new members into the player's legion and serves the requests about them. A heart beat
 * reaches letTimePass, which lets letSomebodyCome pick one candidate at most; that one goes to
 * Applicants or straight to Members, depending on Confirm. accept and refuse then empty the
 * waiting list, and setTerms changes who is picked and which way they go. All of it works on the
 * Legion in kLegion, with kLastVisit spacing out the visits.
 */
#include "localserver/Cast.h"
#include "localserver/HeartBeat.h"
#include "localserver/ServerTime.h"
#include "localserver/friends/Friendships.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/legion/LegionPeople.h"
#include "localserver/role/NewRole.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"

// Who would like to join a legion that the player leads or advises. Those of the cast who belong to none come
// by from time to time; they join at once, or wait where the leaders want to approve of them.
namespace {

constexpr std::int64_t kPause = 180;
constexpr int kWaitingForVeteran = 4;

const Note<std::int64_t> kLastVisit{"LastLegionVisit"};

// The player counts as one of the members here.
bool isFull(const Legion& legion) {
    return std::ssize(legion.Members) >= legion.limitOf(ELegionTechType::Member);
}

// Those already waiting or already in must be left out: the search takes the first match in the
// cast's order, so it would otherwise stop at the same person each time.
bool mayCome(const Legion& legion, const GameData& other) {
    const ToldId id = other.BaseInfo.PlayerId;
    return !legionOf(other) && other.BaseInfo.Level >= legion.LimitLvl &&
           !std::ranges::count(legion.Applicants, id) &&
           !std::ranges::count(legion.Members, id, &LegionMember::PlayerId);
}

// Doesn't look whether there is room; callers ask isFull first.
void takeIn(Role& role, const GameData& other) {
    kLegion.of(role).Members.push_back({.PlayerId = other.BaseInfo.PlayerId, .JoinTm = serverTime()});
    noteInLegion(role, ELegionLogType::Join, other.BaseInfo.RoleName);
}

void letSomebodyCome(Role& role) {
    Legion& legion = kLegion.of(role);
    const auto other =
        std::ranges::find_if(cast(), [&](const GameData& one) { return mayCome(legion, one); });
    if (other == cast().end()) return;
    // Somebody may wait even when the legion is full, as accept checks for room. Where no approval
    // is asked for, a full legion takes nobody.
    if (legion.Confirm == 1) {
        legion.Applicants.push_back(other->BaseInfo.PlayerId);
        role.outdated.insert(MSG_ID::WS_Legion_GetApply_Req);
    } else if (!isFull(legion)) {
        takeIn(role, *other);
    }
}

void letTimePass(Role& role) {
    if (refusalBelow(role, ELegionOffice::Adviser)) return;
    // The absolute value matters when the clock has gone back: with the last visit at 10000 and
    // the clock at 5000 the gap is 5000 and a visit follows, while a plain difference of -5000
    // would hold visitors off until the clock had caught up.
    if (std::abs(serverTime() - kLastVisit.of(role)) < kPause) return;
    kLastVisit.of(role) = serverTime();
    letSomebodyCome(role);
}

// Confirm comes first, so that the visitors wait and don't join. Each call finds somebody else,
// because mayCome skips those already waiting; if the cast has no more candidates, fewer than four
// wait.
void letSomeWaitForVeteran(Role& role) {
    kLegion.of(role).Confirm = 1;
    for (int i = 0; i < kWaitingForVeteran; ++i) letSomebodyCome(role);
}

// --- what the leaders do about it ------------------------------------------------------------------------

Value applicants(const Request& request) {
    Value list = Value::list();
    for (const ToldId& id : kLegion.of(request.role).Applicants) list.push(playerInfo(request.players, id));
    return list;
}

Reply tellApplicants(const Request& request) {
    if (kLegion.of(request.role).LegionId == 0) return EErrorCode::NoLegion;
    return Value::record({{"LegionApply", applicants(request)}});
}

Reply accept(const Request& request) {
    const ToldId id = request.body["PlayerId"];
    if (const auto refusal = refusalBelow(request.role, ELegionOffice::Adviser)) return *refusal;
    Legion& legion = kLegion.of(request.role);
    const GameData* applicant = findInCast(id);
    if (!applicant || !std::ranges::count(legion.Applicants, id)) return EErrorCode::LegionApplicantGone;
    // Checked before the applicant is taken off the list, so they go on waiting until there is
    // room.
    if (isFull(legion)) return EErrorCode::LegionFull;
    std::erase(legion.Applicants, id);
    takeIn(request.role, *applicant);
    return memberDetail(request).set("LegionApply", applicants(request));
}

Reply refuse(const Request& request) {
    const ToldId id = request.body["PlayerId"];
    if (const auto refusal = refusalBelow(request.role, ELegionOffice::Adviser)) return *refusal;
    // The number 0 turns everybody away: of 3, 5 and 8, a 5 leaves 3 and 8, a 0 leaves none.
    // Nothing remembers a refusal, so the same person may apply again.
    std::erase_if(kLegion.of(request.role).Applicants,
                  [id](const ToldId& applicant) { return id == 0 || applicant == id; });
    return Value(id);
}

Reply setTerms(const Request& request) {
    const int level = request.body["LimitLvl"].integer(), confirm = request.body["Confirm"].integer(-1);
    if (const auto refusal = refusalBelow(request.role, ELegionOffice::Adviser)) return *refusal;
    if (level < LegionSettings::kLowestTerm || level > LegionSettings::kHighestTerm ||
        (confirm != 0 && confirm != 1))
        return EErrorCode::IllegalRequest;
    // Those who already wait stay on the list, even if they no longer meet the new terms.
    kLegion.of(request.role).LimitLvl = level;
    kLegion.of(request.role).Confirm = confirm;
    return toValue(legionDetail(request.role)->LegionBaseInfo);
}

// The first visitor comes no sooner than kPause after the player has entered.
const OnLegionEntered quietAtFirst{[](Role& role) { kLastVisit.of(role) = serverTime(); }};
const OnHeartBeat visited{letTimePass};
const VeteranShare waiting{letSomeWaitForVeteran, Turn::Last};
const RegisterServices<EFuncType::Legion> services{
    {MSG_ID::WS_Legion_GetApply_Req, tellApplicants},
    {MSG_ID::WS_LegionManage_ApplyPass_Req, accept},
    {MSG_ID::WS_LegionManage_ApplyRefuse_Req, refuse},
    {MSG_ID::WS_LegionManage_JoinSet_Req, setTerms},
};

}  // namespace
