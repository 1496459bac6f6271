/*
 * Sets up the shield kinds: most hold a pool of points that soaks up hits, the rest lower hits by
 * a ratio or an amount. Each row of the table at the end joins a type to its pool, its rules for
 * hits and, where needed, a subclass. Subclasses act when the buff begins, ends or its carrier was
 * struck; the free functions act inside the calculation of a hit and return the damage that goes
 * on. Pools lie in the shields of the unit under the type, and rules ask there whether one still
 * holds.
 */
#include "battle/buff/kind/ShieldBuffs.h"

#include "battle/buff/Buffs.h"
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"

namespace {

/// Who stands in grace is healed when it ends.
class qyShieldPM final : public qyBaseBuff {
    // Runs from end(), when the pool is already zero and the buff no longer counts as standing. An
    // attack of 300 gives a cure of 600. The test for a finished battle keeps the final clearing
    // of buffs from healing.
    void free() override {
        constexpr int kGrace = 21170031;
        if (!battle().buffs.heroHasBuff(*hero, BUFF_TYPE_MISC_ENZE) || battle().isFinished()) return;
        hero->cure(hero, 2 * (hero->isMagic() ? hero->magicAttack : hero->physicAttack));
        battle().view.effect(*hero, kGrace, {});
    }
};

/// Who stands in glory hits harder when it ends.
class qyShieldPMSunquan final : public qyBaseBuff {
    // The strength 0.2 and the 2 turns are passed here, so those in the record of the new buff
    // aren't used.
    void free() override {
        if (battle().buffs.heroHasBuff(*hero, BUFF_TYPE_MISC_RONGGUANG) && !battle().isFinished())
            battle().buffs.createBuff(hero, *hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.2, 0, 2);
    }
};

/// Drains who struck its carrier.
class qyShieldPMDaqiao : public qyBaseBuff {
protected:
    // There may be no last attacker, and a dead carrier takes no revenge.
    void carrierStruck() override {
        if (!hero->isDie() && hero->lastAttacker) hero->lastAttacker->addMpAndTell(-10);
    }
};

/// The same, while the shield still holds, and it washes off a debuff.
class qyShieldCangHaiDun final : public qyShieldPMDaqiao {
    // An empty pool ends its buff only at the next look, so this can still be called with nothing
    // left in it. All three tests stand here because the washing needs them too, not just the
    // drain.
    void carrierStruck() override {
        if (hero->isDie() || !hero->lastAttacker || hero->shields.get(BUFF_TYPE_SHIELD_CANGHAIDUN) <= 0)
            return;
        qyShieldPMDaqiao::carrierStruck();
        battle().buffs.removeHeroOneDebuff(*hero);
    }
};

/// Covers everybody of the side who lives when it is raised.
class qyShieldReduceXusheng final : public qyBaseBuff {
    static constexpr int kWall = 30170011;

    // Fills one slot on each unit, replacing what was there instead of adding to it. Units that
    // aren't alive now get nothing later.
    void initMy() override {
        for (qyHero* ally : battle().getLivedHeros(hero->forceType))
            ally->sideRoundReduce = {true, param1, param2};
        battle().view.groundEffect(*hero, hero->forceType, getFormationRowCenterPos(hero->forceType, 5),
                                   kWall);
    }
    void free() override {
        // Not limited to the living, unlike the loop that set it.
        for (qyHero* ally : battle().getHeros(hero->forceType)) ally->sideRoundReduce = {};
        battle().view.effectRemoved(*hero, kWall);
    }
};

// ------------------------------------------------------------------------------ what shields do to hits

double calcSunquanShieldReduce(qyBaseBuff&, double damage, Hit& hit) {
    // 400 from such an attacker becomes 200, and 1.5 becomes 1 instead of 0.75.
    return hit.attacker.isChaofeng() ? hit.softened(std::max(damage * 0.5, 1.0)) : damage;
}

double calcPanshidunReduce(qyBaseBuff&, double damage, Hit& hit) {
    return hit.attacker.heroRecord.heroType == EHeroType::Force ? hit.softened(damage * 0.5) : damage;
}

double drainHalf(qyBaseBuff&, double damage, Hit& hit) {
    // Takes only what got past the shields: of 500 with 200 absorbed, 150 is drained. The damage
    // itself stays as it is.
    hit.drain((damage - hit.absorbed) * 0.5);
    return damage;
}

double calcHuoyanDunReduce(qyBaseBuff&, double damage, Hit& hit) {
    // Without points in the pool there is neither the counter nor the softening. Otherwise the
    // attacker gets the buff from the target, and 500 becomes 400.
    if (hit.target.shields.get(BUFF_TYPE_SHIELD_HUOYANDUN) <= 0) return damage;
    hit.target.battle.buffs.createBuff(&hit.target, hit.attacker, BUFF_TYPE_CONTROL_DIANRAN);
    return hit.softened(damage * 0.8);
}

double calcXuedunAddhp(qyBaseBuff&, double damage, Hit& hit) {
    // A magic hit of 300 gives back 150 hit points, and the hit itself isn't lowered.
    if (hit.target.shields.get(BUFF_TYPE_SHIELD_XUEDUN) > 0 && hit.attacker.isMagic())
        hit.target.addHp(&hit.target, damage * 0.5);
    return damage;
}

/// Hits drain the lower places first.
BuffKind pool(int place, int type, EDamageKind attacks = EDamageKind::Both) {
    return BuffKind(type).absorbs(place, attacks);
}
constexpr EHitRole kStruck = EHitRole::Target;

// The places are all different, so the order of draining is fixed: the pools for one kind of
// damage, at 10 and 20, go before those for both, from 30 up.
const BuffKinds kinds{
    pool(30, BUFF_TYPE_SHIELD_PHYSICMAGIC).by<qyShieldPM>(),
    pool(10, BUFF_TYPE_SHIELD_PHYSIC, EDamageKind::Physic),
    pool(20, BUFF_TYPE_SHIELD_MAGIC, EDamageKind::Magic),
    pool(70, BUFF_TYPE_SHIELD_PHYSICMAGIC_DAQIAO).by<qyShieldPMDaqiao>(),
    pool(90, BUFF_TYPE_SHIELD_PHYSICMAGIC_QIDUN),
    pool(50, BUFF_TYPE_SHIELD_PHYSICMAGIC_SUNQUAN)
        .changesHit({EHitStep::RoundShield, 70}, kStruck, calcSunquanShieldReduce)
        .by<qyShieldPMSunquan>(),
    pool(60, BUFF_TYPE_SHIELD_PHYSICMAGIC_XUHUANG),
    pool(40, BUFF_TYPE_SHIELD_PHYSICMAGIC_DONGBAI).rises(false),
    pool(120, BUFF_TYPE_SHIELD_XUEDUN).changesHit({EHitStep::PvPPower, 10}, kStruck, calcXuedunAddhp),
    pool(130, BUFF_TYPE_SHIELD_HUOYANDUN)
        .changesHit({EHitStep::RoundShield, 310}, kStruck, calcHuoyanDunReduce),
    pool(80, BUFF_TYPE_SHIELD_CANGHAIDUN).by<qyShieldCangHaiDun>(),
    pool(100, BUFF_TYPE_SHIELD_ZHAOYUNSP)
        .lasts(2)
        .lastsEmpty()
        .rises(false)
        .sets(EStatus::ShedsAllButDisarming),

    BuffKind(BUFF_TYPE_SHIELD_ROUNDREDUCE).reducesHits(&qyHero::roundReduce),
    BuffKind(BUFF_TYPE_SHIELD_ROUNDREDUCE_DINGFENG).reducesHits(&qyHero::physicRoundReduce),
    BuffKind(BUFF_TYPE_SHIELD_ROUNDREDUCE_XUSHENG).shield().endsWithHero().by<qyShieldReduceXusheng>(),
    BuffKind(BUFF_TYPE_SHIELD_ZHAOYUN).shield().endsWithHero().takesLess(),
    BuffKind(BUFF_TYPE_SHIELD_PANSHIDUN)
        .lasts(2)
        .shield()
        .endsWithHero()
        .changesHit({EHitStep::RoundShield, 270}, kStruck, calcPanshidunReduce)
        .changesHit({EHitStep::Landed, -10}, EHitRole::Attacker, drainHalf),
};

}  // namespace
