/*
 * Answers who is in the legion and what its log holds, and lets players quit, expel others or hand
 * out offices. Offices are not stored with the members: LeaderId and the Adviser list hold them,
 * and officeOf reads them for an id. Whoever removes or promotes somebody therefore has to keep
 * those and Members in step. Expelling and appointing both go through refusalBelow for the
 * player's own office and then refusalToRule for the other person's.
 */
#include "localserver/legion/LegionPeople.h"

#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/NewDay.h"
#include "localserver/SetBack.h"
#include "localserver/friends/Friendships.h"
#include "localserver/legion/Legion.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"

// Who belongs to the player's legion, who holds an office there, and what has happened among them.
namespace {

// Kept beside the Legion in a note of its own. The count lasts for the day, even if the player
// changes legions, while the time is cleared on entering another.
struct LegionRule {
    int ExpelledToday = 0;
    /// When the legion may have another leader.
    std::int64_t LeaderFreeTm = 0;
};
BOOST_DESCRIBE_STRUCT(LegionRule, (), (ExpelledToday, LeaderFreeTm))

const Note<LegionRule> kRule{"LegionRule"};
const OnNewDay freshExpulsions{[](Role& role) { kRule.of(role).ExpelledToday = 0; }};
const OnLegionDetail toldRule{[](const Role& role, LegionDetail& detail) {
    detail.ManagerInfo.LeaderChangeCD = kRule.of(role).LeaderFreeTm;
}};

ToldId ownId(const Role& role) { return role.game.BaseInfo.PlayerId; }

/// Somebody else in the legion, of a lower office. Nothing when the player may do with them as they like.
std::optional<EErrorCode> refusalToRule(const Role& role, const ToldId& memberId) {
    const Legion& legion = kLegion.of(role);
    if (!std::ranges::count(legion.Members, memberId, &LegionMember::PlayerId))
        return EErrorCode::IllegalRequest;
    // Equal offices are refused too, so advisers cannot expel each other. It also keeps players
    // from choosing themselves, as their own office equals itself.
    if (legion.officeOf(memberId) >= legion.officeOf(ownId(role))) return EErrorCode::LegionOfficeTooLow;
    return {};
}

// Searches all players rather than the members, so it still works after expel has removed the
// person. Empty when nobody has the id.
std::string nameOf(const Request& request, const ToldId& playerId) {
    const GameData* player = findGame(request.players, playerId);
    return player ? player->BaseInfo.RoleName : "";
}

// --- who is there ----------------------------------------------------------------------------------------

/// The others were there before the player came.
void rememberHowTheyCame(Role& role) {
    // The pause belonged to the former legion and must not bind the new one.
    kRule.of(role).LeaderFreeTm = 0;
    Legion& legion = kLegion.of(role);
    std::int64_t day = serverTime();
    // Goes from the last member to the first, each 30 hours earlier: with three members the third
    // came 30 hours ago, the second 60 and the first 90. Those not found in the cast are skipped
    // and take up no step.
    for (const LegionMember& member : std::views::reverse(legion.Members)) {
        const GameData* other = findInCast(member.PlayerId);
        if (other)
            legion.Log.push_back({ELegionLogType::Join, other->BaseInfo.RoleName, 0, {}, day -= 30 * kHour});
    }
}

Reply tellMembers(const Request& request) {
    if (kLegion.of(request.role).LegionId == 0) return EErrorCode::NoLegion;
    return memberDetail(request);
}

Reply tellLog(const Request& request) {
    if (kLegion.of(request.role).LegionId == 0) return EErrorCode::NoLegion;
    return Value::record({{"LogList", toValue(kLegion.of(request.role).Log)}});
}

/// A legion ends with its last member.
Reply quit(const Request& request) {
    const Legion& legion = kLegion.of(request.role);
    if (legion.LegionId == 0) return EErrorCode::NoLegion;
    // A leader has to appoint an heir before quitting, unless nobody else is left.
    if (legion.LeaderId == ownId(request.role) && legion.Members.size() > 1)
        return EErrorCode::LeaderMustStay;
    leaveLegion(request.role);
    return Value::record({{"LegionInfo", toValue(legionInfo(request.role))}});
}

// --- who may stay, and as what ---------------------------------------------------------------------------

Reply expel(const Request& request) {
    Role& role = request.role;
    const ToldId id = request.body["PlayerId"];
    if (const auto refusal = refusalBelow(role, ELegionOffice::Adviser)) return *refusal;
    if (const auto refusal = refusalToRule(role, id)) return *refusal;
    if (kRule.of(role).ExpelledToday >= m_kLegionBaseCfg.dailyKickLimit)
        return EErrorCode::NoLegionExpulsionsLeft;
    // Counted only once nothing can refuse any more, so failed attempts use up none of the day's
    // expulsions.
    ++kRule.of(role).ExpelledToday;
    Legion& legion = kLegion.of(role);
    std::erase_if(legion.Members, [id](const LegionMember& member) { return member.PlayerId == id; });
    // An adviser is in both lists, and would keep the office if removed from Members alone.
    std::erase(legion.Adviser, id);
    noteInLegion(role, ELegionLogType::Kick, nameOf(request, id));
    return memberDetail(request);
}

// Names the same length of pause that handOver sets, so the two have to change together.
const OnSetBack free{
    [](Role& role) { endPause(kRule.of(role).LeaderFreeTm, m_kLegionBaseCfg.leaderChangeCD * kHour); }};

/// The former leader stays an adviser.
void handOver(Role& role, const ToldId& heirId) {
    Legion& legion = kLegion.of(role);
    // The exchange puts the heir in place and yields the former leader in one step. The heir must
    // already be off the Adviser list, which appoint sees to.
    legion.Adviser.push_back(std::exchange(legion.LeaderId, heirId));
    kRule.of(role).LeaderFreeTm = serverTime() + m_kLegionBaseCfg.leaderChangeCD * kHour;
}

Reply appoint(const Request& request) {
    Role& role = request.role;
    const ToldId id = request.body["PlayerId"];
    const ELegionOffice office{request.body["Office"].integer()};
    if (const auto refusal = refusalBelow(role, ELegionOffice::Leader)) return *refusal;
    if (const auto refusal = refusalToRule(role, id)) return *refusal;
    if (office < ELegionOffice::Member || office > ELegionOffice::Leader) return EErrorCode::IllegalRequest;

    // Comes first for each office: it is all that a demotion to Member needs, it keeps an adviser
    // who is appointed again from being listed twice, and it takes an heir off the list.
    std::erase(kLegion.of(role).Adviser, id);
    if (office == ELegionOffice::Leader) handOver(role, id);
    if (office == ELegionOffice::Adviser) kLegion.of(role).Adviser.push_back(id);
    // A demotion to Member leaves no entry in the log.
    if (office != ELegionOffice::Member)
        noteInLegion(role, office == ELegionOffice::Leader ? ELegionLogType::Leader : ELegionLogType::Adviser,
                     nameOf(request, id));
    return Value::record({{"ManagerInfo", toValue(legionDetail(role)->ManagerInfo)}});
}

const OnLegionEntered remembered{rememberHowTheyCame};
const RegisterServices<EFuncType::Legion> services{
    {MSG_ID::WS_Legion_GetMembers_Req, tellMembers},
    {MSG_ID::WS_Legion_GetLog_Req, tellLog},
    {MSG_ID::WS_Legion_Quit_Req, quit},
    {MSG_ID::WS_LegionManage_Kick_Req, expel},
    {MSG_ID::WS_LegionManage_OfficeSet_Req, appoint},
};

}  // namespace

Value memberDetail(const Request& request) {
    const Legion& legion = kLegion.of(request.role);
    // A copy is sorted, because rememberHowTheyCame reads the order of legion.Members as the order
    // of joining.
    std::vector<LegionMember> members = legion.Members;
    std::ranges::stable_sort(members, std::greater(), [&](const LegionMember& member) {
        // The office decides before the donations: an adviser who gave 0 stands above a member who
        // gave 500. Equal pairs keep their order.
        return std::pair(legion.officeOf(member.PlayerId), member.Donate);
    });
    LegionPeople people;
    for (const LegionMember& member : members)
        people.MemberList.push_back(
            {readAs<PlayerInfo>(playerInfo(request.players, member.PlayerId)), {member.Donate}});
    return toValue(people).set("ManagerInfo", toValue(legionDetail(request.role)->ManagerInfo));
}
