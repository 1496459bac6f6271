/*
 * Builds the message that tells the server how a battle ended. The facts of the fight are gathered
 * alike for every kind and thinned out to those the catalogue lets this request send; then the
 * kind's own fields are looked up by path and added. It must run before finish, since the rules
 * and the treasure it reads are null afterwards.
 */
#include "gamelogic/combat/resultRequest.h"

#include "base/util/ClientSettings.h"
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "gamecore/GameData.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/CombatKind.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "protocol/Messages.h"

namespace {

Value statistics(const qyCombatResult& result) {
    Value sides = Value::list();
    for (const auto& side : result.resultInfo) {
        Value rows = Value::list();
        for (const qyCombatResult::HeroRow& row : side) {
            // The values carry no names, so their order is their meaning; the two flags go out as
            // numbers.
            rows.push(Value::list(
                {row.templateId, row.damage, row.cure, row.behit, int{row.mvp}, row.kills, int{row.dead}}));
        }
        sides.push(rows);
    }
    return sides;
}

/// What the enemy has lost, in percent. Of the bosses that many players hurt, some servers want what is left.
double hpPercent(const qyCombatSystem& combat) {
    const Battle& battle = *combat.battle();
    if (combat.combatType == COMBAT_TYPE_TRIAL) return 100 - battle.rightPlayer.getCurrHpPercent();
    const double lost = battle.rightPlayer.getBigBossCurrHpPercent();
    const bool wantsLeft =
        clientSetting("bossHpPercent") == "left" && combat.combatType != COMBAT_TYPE_GMTIMEFORCE;
    // If the options say 60 and 15 is lost, a server that wants the rest gets 45, another one 15.
    // The rest never falls below 0.
    return wantsLeft ? std::max(battle.options.bossHpPercent - lost, 0.0) : lost;
}

/// All that any kind of battle reports of the fight itself, and of how it was begun.
Value outcome(const qyCombatSystem& combat) {
    const Battle& battle = *combat.battle();
    return Value::record({{"Result", combat.combatResult.result},
                          {"ResultInfo", statistics(combat.combatResult)},
                          {"RandomSeed", battle.record.RandomSeed},
                          {"Energy", combat.getLegend()->getEnergy()},
                          {"HpPercent", hpPercent(combat)},
                          {"HurtHp", battle.leftPlayer.getBigBossHitHpStat()},
                          {"IsNtf", g_Self->kMineCrossHandler->IsNtf}});
}

/// Takes the first name off a path.
std::string_view takeName(std::string_view& path) {
    const std::string_view name = path.substr(0, path.find('.'));
    // The dot goes too: "enemy.Name" leaves "Name". A last name has no dot, and the limit keeps
    // the cut within the path, which ends up empty.
    path.remove_prefix(std::min(name.size() + 1, path.size()));
    return name;
}

const Value& lookUp(const qyCombatData& data, std::string_view path) {
    const std::string_view source = takeName(path);
    // A first name other than these three is dropped, and the second picks the entry of
    // g_GameData. Only the chosen branch runs, so the path is shortened again just in that case.
    const Value* found = source == "ready"   ? &data.readyAckData
                         : source == "asked" ? &data.startCall
                         : source == "enemy" ? &data.readyAckData["BattleInfo"]["EnemyBaseInfo"][0]
                                             : &g_GameData[takeName(path)];
    while (!path.empty()) found = &(*found)[takeName(path)];
    return *found;
}

}  // namespace

Value resultRequest(const qyCombatSystem& combat) {
    const qyCombatData& data = *combat.combatData;
    const RequestInfo& catalogue = requestInfo(data.kind.resultRequest);
    Value request = Value::record();
    const Value facts = outcome(combat);
    for (const auto& [name, value] : facts.members()) {
        if (catalogue.sends(name)) request.set(name, value);
    }
    for (const std::string_view field : data.kind.resultFields) {
        const auto equals = field.find('=');
        // "Id=asked.LevelId" sends the value as Id, plain "asked.LevelId" as LevelId. Without an
        // equals sign, equals + 1 wraps round to 0 and the whole field is the path.
        const auto name = equals != field.npos ? field.substr(0, equals) : field.substr(field.rfind('.') + 1);
        const Value& value = lookUp(data, field.substr(equals + 1));
        if (!value.isNothing()) request.set(name, value);
    }
    return request;
}
