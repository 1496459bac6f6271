/*
 * Three buffs that answer hits on their holder through rules in the damage formula. Frostbite may
 * stun the holder, freezing doubles the damage, and the armour puts either of these two on the
 * attacker. The armour's two rules share one flag, so biteBack has to run before burst in each
 * hit.
 */
#include "battle/buff/kind/FrostBuffs.h"

#include "battle/buff/Buffs.h"
#include "battle/buff/kind/ControlBuffs.h"

// Frost: the frostbitten may freeze stiff under a hit, the frozen break easily, and armour of ice bites back.

namespace {

double freezeStiff(qyBaseBuff&, double damage, Hit& hit) {
    Battle& battle = hit.target.battle;
    // The chance is divided by the hit's sections: with five, a roll is made at 100 instead of
    // 500.
    if (battle.dice.isSucceedRate(500 / hit.sections()))
        battle.buffs.createControlBuff(&hit.attacker, hit.target, BUFF_TYPE_CONTROL_HUNMI);
    return damage;
}

/// Frostbites who hits it, or freezes whoever is frostbitten. Who breaks it is bitten for sure.
class qyShieldBingjia final : public qyBaseBuff {
public:
    static double biteBack(qyBaseBuff& buff, double damage, Hit& hit) {
        auto& armour = static_cast<qyShieldBingjia&>(buff);
        // Set before the early return, or burst would go by the state left from an earlier hit.
        armour.stood_ = armour.stands();
        if (!armour.stood_) return damage;
        const bool isChilled = hit.attacker.has(BUFF_TYPE_MISC_DONGSHANG);
        // Freezing is the rarer outcome: with two sections, 50 against 150 for frostbite.
        if (armour.battle().dice.isSucceedRate((isChilled ? 100 : 300) / hit.sections()))
            armour.chill(hit.attacker, isChilled ? BUFF_TYPE_MISC_BINGDONG : BUFF_TYPE_MISC_DONGSHANG);
        return damage;
    }
    static double burst(qyBaseBuff& buff, double damage, Hit& hit) {
        auto& armour = static_cast<qyShieldBingjia&>(buff);
        // No dice here. The flag keeps armour that was already gone from biting again.
        if (armour.stood_ && !armour.stands()) armour.chill(hit.attacker, BUFF_TYPE_MISC_DONGSHANG);
        return damage;
    }

private:
    bool stands() const { return hero->shields.get(kind->type) > 0; }
    void chill(qyHero& enemy, int buffType) { battle().buffs.createBuff(hero, enemy, buffType); }

    /// When the hit began.
    bool stood_ = false;
};

// Only the frozen rule alters damage, 200 becoming 400; the others return it unchanged.
const BuffKinds kinds{
    BuffKind(BUFF_TYPE_MISC_DONGSHANG)
        .lasts(2)
        .debuff()
        .endsWithHero()
        .changesHit({EHitStep::DongBuff, 1}, EHitRole::Target, freezeStiff),
    BuffKind(BUFF_TYPE_MISC_BINGDONG)
        .lasts(1)
        .debuff()
        .endsWithHero()
        .sets(EStatus::Bingdong)
        .changesHit({EHitStep::DongBuff, 2}, EHitRole::Target,
                    [](qyBaseBuff&, double damage, Hit&) { return damage * 2; }),
    BuffKind(BUFF_TYPE_SHIELD_BINGJIA)
        .absorbs(110)
        .changesHit({EHitStep::DongBuff, 3}, EHitRole::Target, qyShieldBingjia::biteBack)
        .changesHit({EHitStep::Reflect, -10}, EHitRole::Target, qyShieldBingjia::burst)
        .by<qyShieldBingjia>(),
};

}  // namespace
