/*
 * A fight at the player's point runs over two requests: startFight picks an enemy and opens a
 * signed battle, and finishFight settles it once the client reports the result. Between them only
 * the enemy's PlayerId is carried, in the battle's terms. The outcome goes through beat or lose,
 * which change merit, series and log in the LegionWar state that the map answers are built from.
 * Both requests enter the war anew, because time passes in between.
 */
#include "localserver/Cast.h"
#include "localserver/Gains.h"
#include "localserver/ServerTime.h"
#include "localserver/combat/Form.h"
#include "localserver/combat/Opponents.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/legionwar/WarBoss.h"
#include "localserver/legionwar/WarFighters.h"
#include "localserver/legionwar/WarMap.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legionwar/LegionWarSettings.h"
#include "tables/legionwar/qyWarMapPointTable.h"

// The player attacks others at their point.
namespace {

constexpr std::string_view kWayToPlay = "legion war";

// Kinds of entry for logWar. Each has its own list of values, so kind and list must change
// together: BeatSeveral takes the series before the merit, WasBeaten takes no merit.
enum LogText { BeatSomebody = 5, BeatSeveral = 6, WasBeaten = 8 };

/// The enemy whose fight value is nearest to the player's.
std::optional<WarFighter> opponentOf(const Role& role) {
    // The search uses ToPoint, and fightersAt may return the player's own side too, so that side
    // is struck out before the comparison. With no enemy left min_element gives end(), which
    // becomes nullopt. Among equally near ones the first wins.
    const LegionWar& war = kLegionWar.of(role);
    std::vector<WarFighter> enemies = fightersAt(role, war.Self.ToPoint);
    std::erase_if(enemies, [&](const WarFighter& fighter) { return fighter.ForceId == war.ForceId; });
    const auto nearest = std::ranges::min_element(enemies, {}, [&](const WarFighter& enemy) {
        return std::abs(enemy.game->Formation.FV - role.game.Formation.FV);
    });
    return nearest == enemies.end() ? std::nullopt : std::optional(*nearest);
}

// The number of fights left is checked here but only taken off in finishFight, so a battle that is
// begun and never reported costs none. A boss at the point comes before any other enemy.
Reply startFight(const Request& request) {
    const Role& role = request.role;
    const LegionWar& war = enterWar(request.role);
    if (const auto refusal = whyNotAct(war)) return *refusal;
    if (war.Self.AttackNum <= 0) return EErrorCode::NoFightsLeft;
    if (isBossHere(role)) return startBossFight(request);
    const auto enemy = opponentOf(role);
    if (!enemy) return EErrorCode::NoEnemyHere;
    // The stronger ones have more fights behind them, the weaker ones come rested.
    const double share = opponentsOf(kWayToPlay, levelLike(role.game)) * formIn(role, kWayToPlay);
    // The enemy's strength is derived from the player's fight value, not from the enemy's own: a
    // share of 0.9 and a value of 10000 give 9000. The enemy's own value matters only for the
    // choice in opponentOf.
    const double strength = share * role.game.Formation.FV;
    const Rival asThere(*enemy->game, about(*enemy->game, strength));
    Reply begun = startBattle(request, battleAgainst(role, asThere), MSG_ID::WS_LegionWar_FightResult_Req,
                              Value::record({{"PlayerId", enemy->game->BaseInfo.PlayerId}}));
    // A refused start carries no battle data, so the war's details are added only to one that has
    // begun.
    if (!begun.refusal) begun.data = withWarDetails(role, begun.data);
    return begun;
}

// Hands the merit back so that beat can add up several gains for one log entry.
int earn(LegionWar& war, int merit) {
    war.Self.DKP += merit;
    return merit;
}

// The bonus for the current victory in a row; the last one in the list repeats for longer series.
// With three bonuses, a series of 2 takes index 1, and a series of 5 takes min(5, 3) - 1 = 2.
// Series must be at least 1, as 0 would wrap round to a huge index, so beat counts the victory
// first.
int earnForSeries(LegionWar& war) {
    const std::vector<int>& bonuses = m_kLegionWarBasetable.dkp.killSeries;
    if (bonuses.empty()) return 0;
    const auto victory = std::min(static_cast<std::size_t>(war.Series), bonuses.size()) - 1;
    return earn(war, bonuses[victory]);
}

void beat(LegionWar& war, const WarFighter& enemy, const std::string& point) {
    const std::string& name = enemy.game->BaseInfo.RoleName;
    // Entries whose time is up are dropped whenever a new one is added, which keeps the list from
    // growing through the whole war.
    std::erase_if(war.AtHome, [](const LegionWar::Beaten& other) { return other.UntilTm <= serverTime(); });
    war.AtHome.push_back({enemy.game->BaseInfo.PlayerId, serverTime() + m_kLegionWarBasetable.backCityCD});
    ++war.Kills;
    ++war.Series;
    const int merit = earn(war, m_kLegionWarBasetable.dkp.attackWin) + earnForSeries(war);
    if (war.Series == 1)
        logWar(war.SelfLog, BeatSomebody, {point, enemy.LegionName, name, merit});
    else
        logWar(war.SelfLog, BeatSeveral, {point, enemy.LegionName, name, war.Series, merit});
}

// Even a defeat earns merit, though the log entry doesn't tell it. Defeat keeps the point where it
// happened; backToCity accepts a set Defeat even when other actions are refused.
void lose(LegionWar& war, const WarFighter& enemy, const std::string& point) {
    war.Series = 0;
    war.Defeat = {war.Self.ToPoint, enemy.game->BaseInfo.RoleName};
    earn(war, m_kLegionWarBasetable.dkp.attackFail);
    logWar(war.SelfLog, WasBeaten, {point, enemy.LegionName, enemy.game->BaseInfo.RoleName});
}

Reply finishFight(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    if (!fight) return EErrorCode::WrongBattleResult;
    LegionWar& war = enterWar(role);
    // The enemy is looked up among all fighters, not just those at the point, so one who has moved
    // on since the start is still found.
    const auto fighters = warFighters(role);
    const auto enemy = std::ranges::find(fighters, ToldId(fight->Terms["PlayerId"]),
                                         [](const auto& fighter) { return fighter.game->BaseInfo.PlayerId; });
    // The war may have ended meanwhile.
    const bool counts = !whyNotAct(war) && enemy != fighters.end();
    const std::vector<Award>& awards = m_kLegionWarBasetable.attackAwardList;
    // A battle that no longer counts changes neither the fights left nor merit, log or form. It is
    // still answered with its result, but with an empty award list. A counted one gives the same
    // awards for victory and defeat.
    if (counts) {
        --war.Self.AttackNum;
        ++war.Attacks;
        war.ProtectTm = serverTime() + m_kLegionWarBasetable.protectCD;
        const std::string& point = g_WarMapPointTable.getOrEmpty(war.Self.ToPoint).pointName.text;
        const bool isWon = request.body["Result"].integer() > 0;
        (isWon ? beat : lose)(war, *enemy, point);
        noteForm(role, kWayToPlay, isWon);
        giveAwards(role, awards);
    }
    return withWarDetails(role,
                          Value::record({{"Result", request.body["Result"]},
                                         {"ResultInfo", request.body["ResultInfo"]},
                                         {"AwardList", awardList(counts ? awards : std::vector<Award>())}}));
}

const RegisterServices<EFuncType::Legion> services{
    {MSG_ID::WS_LegionWar_FightStart_Req, startFight},
    {MSG_ID::WS_LegionWar_FightResult_Req, finishFight},
    {MSG_ID::WS_LegionWar_FightingHeartBeat_Req, acknowledge},
};

}  // namespace
