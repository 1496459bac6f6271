/*
 * Carries each fight through two requests: the start checks whether it may happen and hands
 * startBattle both sides with the terms, and the result reads those terms back through endBattle.
 * Attacks are paid, and a victory takes effect in kMines, with the result. A fight won at home
 * moves the player into the beaten one's place; a raid won abroad leaves a ruin there and the
 * player where they are. Both starts run enterMines before they read the counts, which would
 * otherwise be out of date.
 */
#include "localserver/Cast.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/SetBack.h"
#include "localserver/combat/BattleRecords.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/mine/Mines.h"
#include "protocol/mine/Messages.h"
#include "tables/mine/MineSettings.h"

// Fights for a place at the mines, and raids of other servers.
namespace {

constexpr int kScoreOfVictory = 10;

/// The server's words on its mine war, by the number of their text.
enum LogText {
    BeatHolder = 2,
    Destroyed = 4,
    FailedToDestroy = 5,
    DestroyedInSecret = 7,
    FailedInSecret = 8
};

// The pause is looked at before the count, so a player with neither rest nor attacks left is told
// CoolingDown. The cost is 1 at home and the server's AttackCost abroad.
std::optional<EErrorCode> whyNotAttack(const MineWarBaseInfo& own, int cost) {
    if (own.NextAttackTm > serverTime()) return EErrorCode::CoolingDown;
    if (own.AttackNum < cost) return EErrorCode::NoFightsLeft;
    return std::nullopt;
}

const OnSetBack rested{[](Role& role) {
    MineWarState& mines = kMines.of(role);
    endPause(mines.BaseInfo.NextAttackTm, m_kmineBaseCfg.seconds(&MineSettings::attackCD));
    endPause(mines.BaseInfo.AttackRecoverTm, m_kmineBaseCfg.seconds(&MineSettings::attackRecoverCD));
    for (auto& ruin : mines.Ruins)
        endPause(ruin.RepairTm, m_kmineBaseCfg.seconds(&MineSettings::breakRepairCD));
    for (auto& garrison : mines.Garrisons)
        for (auto& holder : garrison.Holders) endPause(holder.Since, 0);
}};

/// Only a battle that was fought costs attacks: the answer that starts it may get lost.
void spendAttacks(Role& role, int cost) {
    // Attacks that came back during the battle must be in the count before the cost is taken off.
    enterMines(role);
    MineWarBaseInfo& own = kMines.of(role).BaseInfo;
    // The clock of recovery starts when the count leaves its full height. With 5 of 5 a fight
    // starts it; with 4 of 5 it is running already, and a new start would throw away the time
    // waited so far.
    if (own.AttackNum >= own.AttackMaxNum)
        own.AttackRecoverTm = serverTime() + m_kmineBaseCfg.seconds(&MineSettings::attackRecoverCD);
    own.AttackNum = std::max(own.AttackNum - cost, 0);
    own.NextAttackTm = serverTime() + m_kmineBaseCfg.seconds(&MineSettings::attackCD);
}

/// Lit altars help those who stand in their line.
void addAltars(BattleInfo::Wave& fighters, const MineMap& map, int pointId) {
    // A point has one row and one column, so altars of both kinds can help it at once. Additions
    // to the same attribute multiply: two of 0.1 make 1.1 * 1.1 = 1.21 times the value.
    for (const MineMap::Buff& buff : map.BuffList) {
        const qyMinebuffRecord& altar = g_MinebuffTable.getOrEmpty(buff.BuffId);
        if (buff.BuffState == 0 || !helps(altar, pointId)) continue;
        for (BattleInfo::Hero& hero : fighters.HeroList) {
            for (AttributeValue& attribute : hero.HeroAttr) {
                if (attribute.type == altar.buffAttrType) attribute.value *= 1 + altar.buffAddition;
            }
        }
    }
}

// Each side is helped by the altars of its own ground: the defender by those around the point
// attacked, the player by those around their place at home, even in a raid abroad. Without a place
// the player gets no help.
BattleInfo battleAt(const Role& role, int serverId, int pointId, const GameData& holder) {
    BattleInfo battle = battleAgainst(role, defenderOf(role, serverId, holder));
    addAltars(battle.EnemyFormation.front(), mapOf(role, serverId), pointId);
    const int ownPoint = kMines.of(role).BaseInfo.OccupyPointId;
    if (ownPoint != 0) addAltars(battle.SelfFormation.front(), mapOf(role, kOwnServer), ownPoint);
    return battle;
}

Reply startFight(const Request& request) {
    Role& role = request.role;
    enterMines(role);
    const int pointId = request.body["PointId"].integer(), index = request.body["Index"].integer();
    const ToldId playerId = request.body["PlayerId"];
    const auto holders = holdersOf(role, kOwnServer, pointId);
    const GameData* holder = findInCast(playerId);
    // The index counts from 1. Its range is tested first, since later tests subtract 1 and use it
    // as a subscript: with two holders, 0 and 3 are turned away before that. Index and id must
    // name the same holder, or the client was looking at an old map.
    if (index < 1 || index > std::ssize(holders) || !holder ||
        holders[static_cast<std::size_t>(index - 1)].PlayerId != playerId ||
        isProtected(holders[static_cast<std::size_t>(index - 1)]) ||
        kMines.of(role).BaseInfo.OccupyPointId == pointId)
        return EErrorCode::MineWarPointDataChanged;
    if (const auto refusal = whyNotAttack(kMines.of(role).BaseInfo, 1)) return *refusal;
    return startBattle(request, battleAt(role, kOwnServer, pointId, *holder),
                       MSG_ID::WS_MineWar_FightResult_Req,
                       Value::record({{"PointId", pointId}, {"PlayerId", playerId}, {"Index", index}}));
}

/// What every result tells. The battle can be looked at again.
Value settled(const Request& request, EBattleType kind, const Fight& fight, const GameData* holder,
              const std::vector<Award>& awards) {
    if (holder) recordBattle(request.role, kind, rivalIn(fight, *holder), request.body);
    giveAwards(request.role, awards);
    return Value::record({{"Result", request.body["Result"]},
                          {"ResultInfo", request.body["ResultInfo"]},
                          {"AwardList", awardList(awards)}});
}

Reply finishFight(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    // Comes before every change, so a refused result spends no attack and moves nobody.
    if (!fight) return EErrorCode::WrongBattleResult;
    spendAttacks(role, 1);
    const int pointId = fight->Terms["PointId"].integer();
    const ToldId holderId = fight->Terms["PlayerId"];
    const GameData* holder = findInCast(holderId);
    std::vector<Award> awards, gathered;
    if (request.body["Result"].integer() > 0) {
        gathered = takePlace(role, pointId, holderId);
        kMines.of(role).Score += kScoreOfVictory;
        awards = g_MinenodeTable.getOrEmpty(pointId).awardList;
        logMines(role, BeatHolder,
                 {role.game.BaseInfo.RoleName, holder ? holder->BaseInfo.RoleName : "", mineName(pointId)});
    }
    // takePlace has already given what was gathered. It joins the list only after settled has
    // given the awards, or the player would get it twice.
    Value answer = settled(request, EBattleType::MineWar, *fight, holder, awards);
    std::ranges::copy(gathered, std::back_inserter(awards));
    answer.set("AwardList", awardList(awards));
    const Value map = mineWarDataAt(role, pointId);
    for (const auto& [name, told] : map.members()) answer.set(name, told);
    return answer;
}

/// Whom a raid of another server's point meets: the first who can be attacked.
const GameData* defenderAt(const Role& role, int serverId, int pointId) {
    // The search ends at the first holder without protection, even if the cast doesn't know them.
    // A ruined point has no holders and so gives null.
    for (const MineWarState::Holder& holder : holdersOf(role, serverId, pointId))
        if (!isProtected(holder)) return findInCast(holder.PlayerId);
    return nullptr;
}

Reply startRaid(const Request& request) {
    Role& role = request.role;
    enterMines(role);
    MineWarBaseInfo& own = kMines.of(role).BaseInfo;
    const int serverId = request.body["ServerId"].integer(), pointId = request.body["PointId"].integer();
    const auto servers = mineServers(role);
    const auto server = std::ranges::find(servers, serverId, &MineServer::ServerId);
    if (server == servers.end() || serverId == kOwnServer || own.OccupyPointId == 0)
        return EErrorCode::IllegalRequest;
    if (!isRaidingTime()) return EErrorCode::MineWarClosed;
    const GameData* defender = defenderAt(role, serverId, pointId);
    // A server in peace can't be raided at all, and an idle one only once enterMines has set
    // IsDestroy, in the last of the opening hours.
    if (!defender || server->MineState == EServerMineState::Protect ||
        (server->MineState == EServerMineState::Idle && own.IsDestroy == 0))
        return EErrorCode::MineWarPointDataChanged;
    if (const auto refusal = whyNotAttack(own, server->AttackCost)) return *refusal;
    // The cost goes into the terms because the server's state may change before the result comes:
    // a raid begun for 2 attacks still costs 2 when the server is no longer busy.
    return startBattle(request, battleAt(role, serverId, pointId, *defender),
                       MSG_ID::WS_MineWar_CrossServerFightResult_Req,
                       Value::record({{"ServerId", serverId},
                                      {"PointId", pointId},
                                      {"PlayerId", defender->BaseInfo.PlayerId},
                                      {"AttackCost", server->AttackCost}}));
}

/// The player may have chosen to leave no name behind.
void logRaid(const Request& request, bool isWon, const std::string& defender, const std::string& point) {
    Role& role = request.role;
    const std::string home = serverName(kOwnServer), raider = role.game.BaseInfo.RoleName;
    // The wish comes with the result, not with the start. The texts differ in order too: point
    // before defender when the raid was won, defender before point when it failed.
    const bool isNamed = request.body["IsNtf"].integer() == 1;
    if (isWon && isNamed) return logMines(role, Destroyed, {home, raider, point, defender});
    if (isWon) return logMines(role, DestroyedInSecret, {home, point, defender});
    if (isNamed) return logMines(role, FailedToDestroy, {home, raider, defender, point});
    logMines(role, FailedInSecret, {home, defender, point});
}

Reply finishRaid(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    if (!fight) return EErrorCode::WrongBattleResult;
    spendAttacks(role, fight->Terms["AttackCost"].integer());
    const int serverId = fight->Terms["ServerId"].integer(), pointId = fight->Terms["PointId"].integer();
    const GameData* defender = findInCast(fight->Terms["PlayerId"]);
    const bool isWon = request.body["Result"].integer() > 0;
    std::vector<Award> awards;
    if (isWon) {
        // Until this moment holdersOf finds nobody at the point, so it can't be raided again,
        // counts for nothing in the server's state and puts out the altars of its row and column.
        const std::int64_t repaired = serverTime() + m_kmineBaseCfg.seconds(&MineSettings::breakRepairCD);
        kMines.of(role).Ruins.push_back({serverId, pointId, repaired});
        kMines.of(role).Score += kScoreOfVictory;
        awards = {m_kmineBaseCfg.crossServerWinAward};
    }
    logRaid(request, isWon, defender ? defender->BaseInfo.RoleName : "", mineName(pointId));
    reportDeed(role, Deed::FightAcrossServers);
    Value answer = settled(request, EBattleType::MineWarCrossServer, *fight, defender, awards);
    answer.set("MineWarData", mineWarData(role));
    return answer.set("TargetServerMapInfo", toValue(mapOf(role, serverId)));
}

const RegisterServices<EFuncType::MineWar> services{
    {MSG_ID::WS_MineWar_FightStart_Req, startFight},
    {MSG_ID::WS_MineWar_FightResult_Req, finishFight},
    {MSG_ID::WS_MineWar_CrossServerFightStart_Req, startRaid, EFuncType::CrossServerMineWar},
    {MSG_ID::WS_MineWar_CrossServerFightResult_Req, finishRaid, EFuncType::CrossServerMineWar},
};

}  // namespace
