#include "localserver/Services.h"
#include "localserver/legionwar/WarFighters.h"

// The war's rankings, and what has happened in it.
namespace {

constexpr std::size_t kPlacesTold = 50;

Value::List allLegions(const Role& role) {
    Value::List legions;
    for (const int forceId : {kRedForce, kBlueForce}) {
        for (Value legion : rankedLegions(role, forceId))
            legions.push_back(Value::record({{"LegionName", legion["LegionName"]},
                                             {"LegionDKP", legion["LegionDKP"]},
                                             {"ForceId", forceId}}));
    }
    std::ranges::stable_sort(legions, std::greater(),
                             [](const Value& legion) { return legion["LegionDKP"].number(); });
    return legions;
}

/// Those of the cast have fought as often as their merit says.
double countOf(const Role& role, const WarFighter& fighter, ELegionWarRankType type) {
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

/// The first places, each with its rank.
Value placed(Value::List entries) {
    if (entries.size() > kPlacesTold) entries.resize(kPlacesTold);
    int rank = 0;
    for (Value& entry : entries) entry.set("Rank", ++rank);
    return entries;
}

Reply rankLegions(const Request& request) {
    enterWar(request.role);
    return Value::record({{"LegionRankList", placed(allLegions(request.role))}});
}

Reply rankPlayers(const Request& request) {
    const Role& role = request.role;
    enterWar(request.role);
    const auto type = readAs<ELegionWarRankType>(request.body["RankType"]);
    if (type < ELegionWarRankType::DKP || type > ELegionWarRankType::Defend)
        return EErrorCode::IllegalRequest;
    Value::List players;
    for (const WarFighter& fighter : warFighters(role)) {
        const BaseInfo& player = fighter.game->BaseInfo;
        players.push_back(Value::record({{"PlayerBaseInfo", Value::record({{"PlayerId", player.PlayerId},
                                                                           {"RoleName", player.RoleName}})},
                                         {"LegionName", fighter.LegionName},
                                         {"ForceId", fighter.ForceId},
                                         {"RankValue", countOf(role, fighter, type)}}));
    }
    std::ranges::stable_sort(players, std::greater(),
                             [](const Value& player) { return player["RankValue"].number(); });
    return Value::record({{"RankType", type}, {"RankList", placed(std::move(players))}});
}

Reply tellLog(const Request& request) {
    const LegionWar& war = enterWar(request.role);
    const auto type = readAs<ELegionWarLogType>(request.body["LogType"]);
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
