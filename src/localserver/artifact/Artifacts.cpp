/*
 * Raises artifacts, their stars and their sets, and lists the sets a player can work on. Requests
 * about a single artifact pass through forArtifact, which finds it, lets the work change it in
 * place and then recounts its set; a set's own level is raised by a separate handler that recounts
 * for itself. Either way the fight values follow the change before the answer is written, and the
 * answer holds the whole artifact record.
 */
#include "localserver/artifact/Artifacts.h"

#include "localserver/Costs.h"
#include "localserver/NewDay.h"
#include "localserver/Services.h"
#include "localserver/artifact/ArtifactPower.h"
#include "localserver/entryOf.h"
#include "protocol/artifact/Messages.h"
#include "tables/artifact/qyArtiFactQualityTable.h"
#include "tables/artifact/qyArtiFactSetTable.h"
#include "tables/artifact/qyArtiFactStarTable.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tables/artifact/qyArtiFactUpGradeTable.h"

namespace {

Value tellArtifacts(const Role& role) {
    return Value::record({{"ArtifactInfo", toValue(role.game.ArtifactInfo)}});
}

/// Serves a request about the artifact in its Id, and counts the artifact's set anew.
template <Reply (*work)(const Request&, ArtifactEntry&)>
Reply forArtifact(const Request& request) {
    const int id = request.body["Id"].integer();
    for (ArtifactSet& set : request.role.game.ArtifactInfo) {
        const auto artifact = std::ranges::find(set.ArtifactList, id, &ArtifactEntry::Id);
        if (artifact == set.ArtifactList.end()) continue;
        // The work's own answer is used only when it refuses. On success it is dropped for the
        // full record, which is why the works return an empty one.
        if (const Reply reply = work(request, *artifact); reply.refusal) return reply;
        recount(set);
        return tellArtifacts(request.role);
    }
    return EErrorCode::NotOwned;
}

/// The first level wakes it.
Reply raiseLevel(const Request& request, ArtifactEntry& artifact) {
    const int copy = g_ArtiFactTable.getOrEmpty(artifact.Id).templateId;
    const int levels = request.body["Count"].integer();
    if (levels < 1) return EErrorCode::IllegalRequest;
    for (int raised = 0; raised < levels; ++raised) {
        // Each level has its own row of costs, so levels are paid one by one: Count 2 at level 3
        // pays rows 4 and 5. A missing row marks the greatest level.
        const auto* next = g_ArtiFactUpGradeTable.getRecord(artifact.Level + 1);
        if (!next) return EErrorCode::HeroAtItsHeight;
        std::vector<Award> costs = next->costList;
        // Besides the row's common costs, a level takes costSelf copies of the artifact's own
        // item.
        costs.push_back({ECommonAwardType::Item, copy, next->costSelf});
        if (const auto lack = payCosts(request.role, costs)) return *lack;
        ++artifact.Level;
    }
    return Value::record();
}

/// Enough temperings bring a star.
Reply temper(const Request& request, ArtifactEntry& artifact) {
    const int times = request.body["Count"].integer();
    const int highest = g_ArtiFactStarTable.maxStar();
    if (artifact.Level <= 0) return EErrorCode::IllegalRequest;
    if (artifact.Star >= highest) return EErrorCode::HeroAtItsHeight;
    // Temperings past the last star are refused and not wasted: if that star needs 100 and 90 are
    // done, 10 more are the limit.
    if (times > g_ArtiFactStarTable.getOrEmpty(highest).upgradeNum - artifact.CExp)
        return EErrorCode::IllegalRequest;
    const EItemQuality quality = g_ArtiFactTable.getOrEmpty(artifact.Id).quality;
    const Award price{ECommonAwardType::ArtifactMoney, 0,
                      g_ArtiFactQualityTable.getOrEmpty(quality).cuilianCost};
    if (const auto lack = payCosts(request.role, {price}, times)) return *lack;

    artifact.CExp += times;
    // CExp is a running total that no star resets, and upgradeNum is measured against that total.
    // One request can bring several stars: with stars at 10 and 30, going from 8 to 33 passes
    // both.
    while (artifact.Star < highest &&
           artifact.CExp >= g_ArtiFactStarTable.getOrEmpty(artifact.Star + 1).upgradeNum)
        ++artifact.Star;
    return Value::record();
}

/// A set costs nothing, but never outgrows its artifacts.
Reply raiseSet(const Request& request) {
    auto& sets = request.role.game.ArtifactInfo;
    const auto set = std::ranges::find(sets, request.body["SetId"].integer(), &ArtifactSet::SetId);
    // The check for an empty set must come first, since the minimum below needs at least one
    // artifact.
    if (set == sets.end() || set->ArtifactList.empty()) return EErrorCode::NotOwned;
    const int levels = request.body["Count"].integer();
    const int lowest = std::ranges::min(set->ArtifactList, {}, &ArtifactEntry::Level).Level;
    // The weakest artifact sets the limit: if it stands at 5 and the set at 3, the set can rise by
    // 2 at most. One sleeping artifact holds the whole set at 0.
    if (levels < 1 || levels > lowest - set->SetLevel) return EErrorCode::IllegalRequest;
    set->SetLevel += levels;
    recount(*set);
    return tellArtifacts(request.role);
}

const RegisterServices<EFuncType::Artifact> services{
    {MSG_ID::WS_Artifact_Upgrade_Req, forArtifact<raiseLevel>},
    {MSG_ID::WS_Artifact_Cuilian_Req, forArtifact<temper>, EFuncType::ArtifactStar},
    {MSG_ID::WS_Artifact_UpgradeSet_Req, raiseSet},
};
// Running this on new days brings sets that were added to the tables to players who already exist.
const OnNewDay newSets{listArtifacts};

}  // namespace

void listArtifacts(Role& role) {
    for (const qyArtiFactSetRecord& record : g_ArtiFactSetTable.records()) {
        // A preshow of 0 keeps a set from being listed, and a set that is not listed cannot be
        // raised by the requests above.
        if (record.preshow == 0) continue;
        ArtifactSet& set = entryOf(role.game.ArtifactInfo, &ArtifactSet::SetId, record.id);
        for (const int id : record.setList) entryOf(set.ArtifactList, &ArtifactEntry::Id, id);
    }
}
