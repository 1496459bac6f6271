/*
 * Runs a fight against a legion boss from the purchase of buffs to the settling of the result.
 * sellBuffs fills BuffList, start puts those buffs into the battle and signs it with the boss and
 * the week, and finish checks these terms, books the damage through hurt and pays. The state lives
 * in the kBosses note, which is also where the chain of bosses and its weekly change are kept.
 */
#include "battle/ECombatType.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/Gains.h"
#include "localserver/ServerTime.h"
#include "localserver/combat/Enemies.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/combat/lifeLeft.h"
#include "localserver/legion/Legion.h"
#include "localserver/legion/LegionBosses.h"
#include "protocol/legion/Messages.h"
#include "tables/legion/LegionSettings.h"

// The player's fights against the legion's bosses, and what can be bought for them.
namespace {

using Boss = LegionBosses::Boss;

Reply sellBuffs(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::LegionBoss)) return *refusal;
    LegionBosses& bosses = kBosses.of(request.role);
    const auto isAtHand = [&](const Boss& boss) {
        return stateOf(request.role, boss) == ELegionBossState::Fighting;
    };
    // Buffs are sold only while some boss can be fought, that is, open, unbeaten and next in the
    // chain.
    if (std::ranges::none_of(bosses.Chain, isAtHand)) return EErrorCode::LegionBossNotAtHand;
    for (const Value& id : request.body["BuffId"].items()) {
        const auto& offers = m_kLegionBaseCfg.legionBoss.BuffBuy;
        const auto offer = std::ranges::find(offers, id.integer(), &LegionSettings::BossBuff::buffId);
        if (offer == offers.end() || fightsOf(request.role).hasBuff(id.integer()))
            return EErrorCode::IllegalRequest;
        bosses.BuffList.push_back({id.integer()});
    }
    const auto price = m_kLegionBaseCfg.legionBoss.priceOf(readAs<std::vector<int>>(request.body["BuffId"]));
    if (const auto lack = payCosts(request.role, price)) return *lack;
    return Value::record({{"BaseInfo", toValue(fightsOf(request.role))}});
}

Reply start(const Request& request) {
    if (const auto refusal = refusalAt(request.role, ELegionTechType::LegionBoss)) return *refusal;
    const Role& role = request.role;
    const LegionBosses& bosses = kBosses.of(role);
    const Boss* boss = findBoss(request.role, request.body["BossId"]);
    if (!boss || stateOf(role, *boss) != ELegionBossState::Fighting) return EErrorCode::LegionBossNotAtHand;
    if (fightsOf(role).left() == 0) return EErrorCode::NoFightsLeft;
    BattleInfo battle = battleAgainst(role, waveOf(*boss));
    // The buffs go to the first formation only. There may be none, and front() must not be called
    // then.
    if (!battle.SelfFormation.empty()) {
        for (const auto& buff : bosses.BuffList) battle.SelfFormation.front().BuffList.push_back(buff.BuffId);
    }
    // BossId and Week travel with the battle so that finish knows which boss was meant and whether
    // its week still lasts. FightCount and BuffList stay as they are here; finish settles both.
    return startBattle(request, std::move(battle), MSG_ID::WS_LegionBoss_FightResult_Req,
                       Value::record({{"BossId", boss->BossId}, {"Week", bosses.Week}}));
}

void hurt(Role& role, Boss& boss, double percent, double damage) {
    /// The percentage of its life that the others take while the player fights once.
    constexpr double kTakenByOthers = 8;
    // HurtHp adds up damage in points, while LeftHp is a percentage of the boss's life. HurtHp has
    // to be raised before payPlace, which ranks the player by it.
    boss.HurtHp += damage;
    boss.LeftHp = lifeLeft(boss.LeftHp, std::clamp(percent, 0.0, 100.0));
    // The others strike only if the boss has survived the player's blow, so a victory by the
    // player stays theirs.
    if (!boss.isBeaten()) return takeByOthers(boss, kTakenByOthers);
    // A time from an earlier week is kept, as newChain hands it on.
    if (boss.FirstKillTm == 0) boss.FirstKillTm = serverTime();
    payPlace(role, boss);
}

Reply finish(const Request& request) {
    Role& role = request.role;
    const auto fight = endBattle(request);
    Boss* boss = fight ? findBoss(role, fight->Terms["BossId"]) : nullptr;
    if (!boss) return EErrorCode::WrongBattleResult;
    LegionBosses& bosses = kBosses.of(role);
    bosses.FightCount += countsToday(*fight);
    // Buffs last for one fight, whatever its outcome.
    bosses.BuffList.clear();
    // Over the end of a week the boss has come back to its strength.
    if (fight->Terms["Week"].whole() == bosses.Week && !boss->isBeaten())
        hurt(role, *boss, request.body["HpPercent"].number(),
             damageReported(request, waveOf(*boss), COMBAT_TYPE_LEGIONBOSS));
    // Paid for taking part: also when the week has changed or the boss was already beaten, and
    // hurt was therefore passed over.
    giveAwards(role, boss->design().combatAward);
    reportDeed(role, Deed::FightLegionBoss);
    return Value::record({{"AwardList", awardList(boss->design().combatAward)},
                          {"BossInfoList", toValue(chainOf(role))},
                          {"BaseInfo", toValue(fightsOf(role))}});
}

const RegisterServices<EFuncType::Legion> services{
    {MSG_ID::WS_LegionBoss_BuyBuff_Req, sellBuffs},
    {MSG_ID::WS_LegionBoss_StartFight_Req, start},
    {MSG_ID::WS_LegionBoss_FightResult_Req, finish},
};

}  // namespace
