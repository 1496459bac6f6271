/*
 * Answers the requests for the war's two rankings and its logs. The rankings are built afresh from
 * rankedLegions or warFighters, reduced to one number per entry, and then sorted, cut and numbered
 * by placed. Nothing is stored here, and each request enters the war before it reads any of its
 * state.
 */
#include "localserver/Services.h"
#include "localserver/legionwar/WarFighters.h"
#include "protocol/legionwar/Messages.h"

// The war's rankings, and what has happened in it.
namespace {

constexpr std::size_t kPlacesTold = 50;

// Red legions come before blue ones, and since placed sorts stably, a red legion stays ahead of a
// blue one with equal merit.
std::vector<WarLegionRank> allLegions(const Role& role) {
    std::vector<WarLegionRank> legions;
    for (const int forceId : {kRedForce, kBlueForce}) {
        for (const WarLegion& legion : rankedLegions(role, forceId))
            legions.push_back({{.ForceId = forceId, .LegionName = legion.LegionName}, legion.LegionDKP});
    }
    return legions;
}

/// Those of the cast have fought as often as their merit says.
int countOf(const Role& role, const WarFighter& fighter, ELegionWarRankType type) {
    // Only the player has real counters, and the player is known by the address of their game
    // data, so the fighters must point to the role's own data and not to a copy. For the others
    // the number is merit divided and rounded down: a merit of 660 gives 11 attacks, 6 kills and 7
    // defences. The larger divisor for kills keeps them from exceeding the attacks.
    const LegionWar& war = kLegionWar.of(role);
    const bool isPlayer = fighter.game == &role.game;
    switch (type) {
        case ELegionWarRankType::Attack:
            return isPlayer ? war.Attacks : fighter.DKP / 60;
        case ELegionWarRankType::Kills:
            return isPlayer ? war.Kills : fighter.DKP / 110;
        case ELegionWarRankType::Defend:
            return isPlayer ? war.Defends : fighter.DKP / 90;
        default:
            return fighter.DKP;
    }
}

/// The first places, each with its rank, as `Score` says.
template <class Entry, class Score>
Value placed(std::vector<Entry> entries, Score score) {
    // Equal scores keep their incoming order yet get different ranks: 100, 100 and 80 become 1, 2
    // and 3. Ranks are given after the cut, so whoever is beyond the fiftieth place isn't told at
    // all.
    std::ranges::stable_sort(entries, std::greater(), score);
    if (entries.size() > kPlacesTold) entries.resize(kPlacesTold);
    int rank = 0;
    for (Entry& entry : entries) entry.Rank = ++rank;
    return toValue(entries);
}

Reply rankLegions(const Request& request) {
    enterWar(request.role);
    return Value::record({{"LegionRankList", placed(allLegions(request.role), &WarLegionRank::LegionDKP)}});
}

Reply rankPlayers(const Request& request) {
    const Role& role = request.role;
    enterWar(request.role);
    const auto type = readAs<ELegionWarRankType>(request.body["RankType"]);
    // The number comes from the client and may lie outside the enumeration. Without this check
    // countOf would treat any unknown type as merit.
    if (type < ELegionWarRankType::DKP || type > ELegionWarRankType::Defend)
        return EErrorCode::IllegalRequest;
    std::vector<WarPlayerRank> players;
    for (const WarFighter& fighter : warFighters(role)) {
        const BaseInfo& player = fighter.game->BaseInfo;
        players.push_back({{.ForceId = fighter.ForceId, .LegionName = fighter.LegionName},
                           {player.PlayerId, player.RoleName},
                           countOf(role, fighter, type)});
    }
    return Value::record(
        {{"RankType", type}, {"RankList", placed(std::move(players), &WarPlayerRank::RankValue)}});
}

Reply tellLog(const Request& request) {
    const LegionWar& war = enterWar(request.role);
    const auto type = readAs<ELegionWarLogType>(request.body["LogType"]);
    // Past this check the type is one of two, so whatever isn't Buff below means the player's own
    // log.
    if (type != ELegionWarLogType::Buff && type != ELegionWarLogType::Self) return EErrorCode::IllegalRequest;
    return Value::record({{"LogType", type},
                          {"LogList", toValue(type == ELegionWarLogType::Buff ? war.BuffLog : war.SelfLog)}});
}

const RegisterServices<EFuncType::Legion> services{
    {MSG_ID::WS_LegionWar_LegionRank_Req, rankLegions},
    {MSG_ID::WS_LegionWar_SelfRank_Req, rankPlayers},
    {MSG_ID::WS_LegionWar_LogData_Req, tellLog},
};

}  // namespace
