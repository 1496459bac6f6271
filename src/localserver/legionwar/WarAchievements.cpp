/*
 * Measures the player's counters in the war against the targets of a table, and gives out each
 * award that has been reached once per war. Whether an award waits is worked out anew each time
 * from the war and from the ids already taken. The client's request, the war's detail message and
 * the collection at the end of a war all go by that same state.
 */
#include "localserver/Claims.h"
#include "localserver/Gains.h"
#include "localserver/Services.h"
#include "localserver/legion/Legion.h"
#include "localserver/legionwar/LegionWar.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legionwar/qyWarAchieveAwardTable.h"

// What a player can achieve in a war. Its awards can be taken until the next one begins.
namespace {

/// The achievements whose awards were taken, in the war that began its applications then.
struct TakenInWar {
    std::int64_t ApplyStartTm = 0;
    std::vector<int> Ids;
};
BOOST_DESCRIBE_STRUCT(TakenInWar, (), (ApplyStartTm, Ids))

const Note<TakenInWar> kTaken{"LegionWarAchievements"};

// A list left from an earlier war counts for nothing: its start time differs, so all is untaken
// again even before `take` has replaced it.
bool isTaken(const Role& role, int id) {
    const TakenInWar& taken = kTaken.of(role);
    return taken.ApplyStartTm == kLegionWar.of(role).ApplyStartTm && std::ranges::count(taken.Ids, id) > 0;
}

int reached(const LegionWar& war, EWarAchievementType type) {
    switch (type) {
        case EWarAchievementType::DKP:
            return war.Self.DKP;
        case EWarAchievementType::Attack:
            return war.Attacks;
        case EWarAchievementType::Kills:
            return war.Kills;
        default:
            return war.Defends;
    }
}

ClaimState stateOf(const Role& role, const qyWarAchieveAwardRecord& achievement) {
    return claimState(reached(kLegionWar.of(role), achievement.type) >= achievement.target,
                      isTaken(role, achievement.id));
}

void tell(const Role& role, LegionWarDetail& detail) {
    const LegionWar& war = kLegionWar.of(role);
    for (const qyWarAchieveAwardRecord& achievement : g_WarAchieveAwardTable.records())
        detail.AchieveList.push_back({.AchieveId = achievement.id,
                                      .Reach = reached(war, achievement.type),
                                      .Target = achievement.target,
                                      .State = stateOf(role, achievement)});
}

// Whoever isn't among the members adds no donation, but the awards are still handed out.
void donate(Role& role, int points) {
    auto& members = kLegion.of(role).Members;
    const auto self = std::ranges::find(members, role.game.BaseInfo.PlayerId, &LegionMember::PlayerId);
    if (self != members.end()) self->Donate += points;
}

// Expects that the caller has found the award waiting, for it adds the id without looking. The
// first award of a war drops the ids of the one before.
const std::vector<Award>& take(Role& role, const qyWarAchieveAwardRecord& achievement) {
    const std::int64_t war = kLegionWar.of(role).ApplyStartTm;
    TakenInWar& taken = kTaken.of(role);
    if (taken.ApplyStartTm != war) taken = {.ApplyStartTm = war};
    taken.Ids.push_back(achievement.id);
    donate(role, achievement.donate);
    return achievement.awardList;
}

Reply takeAward(const Request& request) {
    Role& role = request.role;
    // This may begin another war, with counters at zero, so the state is judged only afterwards.
    enterWar(role);
    const auto* achievement = g_WarAchieveAwardTable.getRecord(request.body["AchieveId"].integer());
    if (!achievement) return EErrorCode::IllegalRequest;
    if (const auto refusal = refusalOf(stateOf(role, *achievement))) return *refusal;
    giveAwards(role, take(role, *achievement));
    return withWarDetail(role);
}

// Runs through `take`, so a second pass over the same war finds nothing waiting. The awards are
// only added to `left`; giving them is up to the caller.
void collectLeft(Role& role, std::vector<Award>& left) {
    for (const qyWarAchieveAwardRecord& achievement : g_WarAchieveAwardTable.records()) {
        if (stateOf(role, achievement) == ClaimState::Waiting)
            std::ranges::copy(take(role, achievement), std::back_inserter(left));
    }
}

const OnWarOver mailed{"warAchievements", collectLeft};
const OnWarDetail told{tell};
const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_LegionWar_AchieveAward_Req, takeAward}};

}  // namespace
