/*
 * Fights the opponent of a climb's layer in two requests. start rebuilds the opponent, adds the
 * player's buffs and stores the fought layer in the battle's terms. finish reads the layer from
 * there once endBattle has accepted the report, wears the buffs whether the fight was won or lost,
 * and then either pays the win or notes that the player was held up.
 */
#include "localserver/Cast.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/activity/doubleDrops.h"
#include "localserver/combat/HeldUp.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/tower/Climb.h"
#include "protocol/tower/Messages.h"
#include "tables/tower/TowerSettings.h"
#include "tables/tower/qyPataAwardBaseTable.h"
#include "tables/tower/qyPataMatchBossTable.h"

namespace {

/// Not "Layer", by which the client calls the layer where it stands when it reports: that may have changed
/// over midnight.
constexpr std::string_view kFoughtLayer = "FoughtLayer";

Reply start(const Request& request) {
    const PataInfo& tower = kTower.of(request.role);
    const PataInfo::FightLayer& layer = tower.FightLayerInfo;
    const GameData* opponent =
        layer.PlayerInfo ? findInCast(layer.PlayerInfo->PlayerBaseInfo.PlayerId) : nullptr;
    // A layer already won isn't fought again, and one without an opponent, such as a buff layer,
    // can't be fought at all.
    if (tower.BaseInfo.Mode != EPataStateType::Normal || !opponent || layer.FightResultState != 0 ||
        request.body["Layer"].integer() != tower.BaseInfo.Layer)
        return EErrorCode::IllegalRequest;
    // As strong as the layer has shown them.
    BattleInfo::Wave enemies = towerWave(*opponent, tower.BaseInfo.Layer);
    double fightValue = 0;
    for (const BattleInfo::Hero& hero : enemies.HeroList) fightValue += hero.HeroBaseInfo.FV;
    // The wave is built at full strength, while the shown value may have been lowered: 1000
    // against a shown 800 gives 1.25. The lower bound of 1 keeps a shown value of 0 from dividing
    // by zero.
    enemies.Factor = fightValue / std::max(layer.PlayerInfo->PlayerBaseInfo.FV, 1.0);
    BattleInfo battle = battleAgainst(request.role, std::move(enemies));
    battle.EnemyBaseInfo = {layer.PlayerInfo->PlayerBaseInfo};
    for (const PataInfo::Buff& buff : tower.BaseInfo.BuffList)
        battle.SelfFormation.front().BuffList.push_back(buff.BuffId);
    return startBattle(request, std::move(battle), MSG_ID::WS_Pata_FightResult_Req,
                       Value::record({{std::string(kFoughtLayer), tower.BaseInfo.Layer}}));
}

/// Every battle takes one of the times for which they were bought.
void wearBuffs(std::vector<PataInfo::Buff>& held) {
    for (PataInfo::Buff& buff : held) --buff.Count;
    // A buff with one battle left was part of the battle just reported, and goes now.
    std::erase_if(held, [](const PataInfo::Buff& buff) { return buff.Count <= 0; });
}

std::vector<Award> payWin(Role& role, int layer, int stars) {
    PataInfo& tower = kTower.of(role);
    // After midnight the player stands on layer 1 again. A win on layer 12 reported then still
    // pays for 12, but doesn't mark layer 1 as won.
    if (layer == tower.BaseInfo.Layer) tower.FightLayerInfo.FightResultState = 1;
    addScore(tower,
             g_PataMatchBossTable.getOrEmpty(layer).baseScore * rateOf(kPataCommonTable.scoreRate, stars));
    const auto awards =
        withDoubleDrops(role, EActDoubleDropType::Pata, g_PataAwardBaseTable.getOrEmpty(layer).baseAwardList);
    giveAwards(role, awards);
    return awards;
}

Reply finish(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    // A report that isn't accepted wears no buff and pays nothing.
    if (!fight) return EErrorCode::WrongBattleResult;
    const int stars = request.body["Result"].integer();
    wearBuffs(kTower.of(role).BaseInfo.BuffList);
    reportDeed(role, Deed::FightInTower);
    std::vector<Award> awards;
    const int layer = fight->Terms[kFoughtLayer].integer();
    if (stars > 0)
        awards = payWin(role, layer, stars);
    else
        noteHeldUp(role, kTowerName, layer);

    Value answer = towerAnswer(role, {"BaseInfo", "FightLayerInfo"});
    answer.set("Result", stars);
    answer.set("AwardList", awardList(awards));
    answer.set("GodInfo", toValue(role.game.GodInfo));
    return answer;
}

const RegisterServices<EFuncType::Pata> services{
    {MSG_ID::WS_Pata_FightStart_Req, start},
    {MSG_ID::WS_Pata_FightResult_Req, finish},
};

}  // namespace
