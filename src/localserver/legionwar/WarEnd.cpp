/*
 * Draws up the outcome of a war: the ranking of both forces for the client, and the awards that
 * reach the player by mail. Both rest on the fighters and legions as ranked from the war's present
 * state, so `payWar` has to run while the role still holds the war to be paid.
 */
#include "localserver/legionwar/WarEnd.h"

#include "localserver/Services.h"
#include "localserver/legion/Legion.h"
#include "localserver/legionwar/WarFighters.h"
#include "localserver/mail/Mailbox.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legionwar/WarBalanceTables.h"

namespace {

// Counts on from 22, so `ForLegion` is 25.
enum MailKind { ForForce = 22, ForVictors, ForLosers, ForLegion };

int otherForce(int forceId) { return forceId == kRedForce ? kBlueForce : kRedForce; }

// The player is found by the address of their game data, which `warFighters` puts in the list once
// they have a side. `payWar` makes sure of that; otherwise the rank would be one past the last.
int rankOfPlayer(const Role& role) {
    const auto comrades = rankedFighters(role, kLegionWar.of(role).ForceId);
    return 1 +
           static_cast<int>(std::ranges::find(comrades, &role.game, &WarFighter::game) - comrades.begin());
}

// Counts the legions of both forces with more merit, so equals share a place: 900, 700, 700 and
// 400 rank 1, 2, 2 and 4. A legion that isn't listed counts as having no merit.
int rankOfLegion(const Role& role) {
    const auto legions = rankedLegions(role, kLegionWar.of(role).ForceId);
    const auto own = std::ranges::find(legions, kLegion.of(role).LegionId, &WarLegion::LegionId);
    const int merit = own == legions.end() ? 0 : own->LegionDKP;
    int rank = 1;
    for (const int force : {kRedForce, kBlueForce}) {
        for (const WarLegion& legion : rankedLegions(role, force)) rank += legion.LegionDKP > merit;
    }
    return rank;
}

LegionWarResult::Player player(const WarFighter& fighter) {
    const BaseInfo& info = fighter.game->BaseInfo;
    return {.PlayerId = info.PlayerId,
            .RoleName = info.RoleName,
            .Level = info.Level,
            .LegionName = fighter.LegionName,
            .DKP = fighter.DKP,
            .HeadId = info.HeadId,
            .FV = fighter.game->Formation.FV};
}

std::vector<LegionWarResult::Player> playersOf(const Role& role, int forceId) {
    std::vector<LegionWarResult::Player> players;
    for (const WarFighter& fighter : rankedFighters(role, forceId)) players.push_back(player(fighter));
    return players;
}

LegionWarResult::Force forceResult(const LegionWar& war, int forceId) {
    return {forceId, std::floor(war.scoreOf(forceId))};
}

Reply tellResult(const Request& request) {
    const Role& role = request.role;
    // Comes before the question whether the war is over, since catching up may be what ends it.
    const LegionWar& war = enterWar(request.role);
    if (!warBaseInfo(role).isOver()) return EErrorCode::LegionWarPhaseOver;
    const int winner = war.winner(), loser = otherForce(winner);
    LegionWarResult result{.WinLegionList = rankedLegions(role, winner),
                           .FailLegionList = rankedLegions(role, loser),
                           .WinPlayerList = playersOf(role, winner),
                           .FailPlayerList = playersOf(role, loser),
                           .AchieveList = warDetail(role).AchieveList};
    result.WinForce = forceResult(war, winner);
    result.FailForce = forceResult(war, loser);
    return toValue(result);
}

const RegisterServices<EFuncType::Legion> services{{MSG_ID::WS_LegionWar_ResultInfo_Req, tellResult}};

}  // namespace

void payWar(Role& role) {
    LegionWar& war = kLegionWar.of(role);
    // The flag is set in the same step that reads it, before any mail goes out, so a second call
    // sends nothing. Without a side the flag stays untouched.
    if (war.ForceId == 0 || std::exchange(war.IsPaid, true)) return;
    // Equal scores count as a victory of the red force.
    const bool hasWon = war.ForceId == war.winner();
    const ELegionOffice office = kLegion.of(role).officeOf(role.game.BaseInfo.PlayerId);
    // Record 1 holds the victors' awards and 2 the losers', graded by office in the legion.
    if (const auto* force = g_WarForceWinAwardTable.getRecord(hasWon ? 1 : 2))
        sendMail(role, ForForce, force->awardOf(office));
    if (const auto* place = g_WarPlayerScoreAwardTable.forRank(rankOfPlayer(role)))
        sendMail(role, hasWon ? ForVictors : ForLosers, hasWon ? place->awardList : place->failAwardList);
    // This award goes by the legion's place among both forces, whichever side has won.
    const int legionRank = rankOfLegion(role);
    if (const auto* place = g_WarLegionScoreAwardTable.first(&qyWarLegionScoreAwardRecord::rank, legionRank))
        sendMail(role, ForLegion, place->awardList);
}
