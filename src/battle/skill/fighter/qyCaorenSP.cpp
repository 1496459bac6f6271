#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/FrostBuffs.h"
#include "battle/skill/Manoeuvres.h"

// Caoren of the frost: he taunts and chills his enemies and clads his side in ice.

namespace {

/// After his casts he heals for every enemy that was frostbitten when they began.
class qyCaorenSP_4 final : public qyBaseSkill {
    void actionEx(Cast& cast) override {
        const auto isChilled = [](const qyHero& enemy) { return enemy.has(BUFF_TYPE_MISC_DONGSHANG); };
        const auto chilled = static_cast<double>(enemies().where(isChilled).size());
        if (chilled == 0) return;
        cast.rise().at(13_f).run(
            [this, chilled] { hero->cure(hero, chilled * hero->maxHp * 0.08 + getDamageAbsBase()); });
        cast.rest();
    }
};

/// Taunts and frostbites.
class qyCaorenSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().rise({.effect = false}).charge(0.6_s).riseEffect().at(29_f).strike();
        cast.rest().retreat().weave<qyCaorenSP_4>().finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        createBuff(hit.target, BUFF_TYPE_MISC_DONGSHANG);
    }
};

/// The same through a row, from front to back; who was frostbitten before freezes.
class qyCaorenSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise({.effect = false}).charge(20_f).riseEffect();
        sweepColumns(cast.at(55_f), *this);
        cast.rest().retreat().undark().weave<qyCaorenSP_4>().finish();
    }
    void onHurt(const Hit& hit) override {
        if (hit.target.has(BUFF_TYPE_MISC_DONGSHANG)) createBuff(hit.target, BUFF_TYPE_MISC_BINGDONG);
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        createBuff(hit.target, BUFF_TYPE_MISC_DONGSHANG);
    }
};

class qyCaorenSPArmour : public qyBaseSkill {
protected:
    void cladInIce(qyHero& ally) {
        createShield(ally, BUFF_TYPE_SHIELD_BINGJIA, hero->maxHp * 0.2 + getDamageAbsBase());
    }
};

/// Ice armour for everybody.
class qyCaorenSP_2 final : public qyCaorenSPArmour {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().rise().at(28_f).each([this](qyHero& ally) { cladInIce(ally); }).targetEffect();
        cast.rest().retreat().weave<qyCaorenSP_4>().finish();
    }
};

/// Magic hurts him less. A physical blow passes his armour on to an ally, and may give him more.
class qyCaorenSP_3 final : public qyCaorenSPArmour {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_1_EXCLUDESELF);
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        changesHit({EHitStep::DongBuff, 10}, EHitRole::Target, [](double damage, Hit& hit) {
            return hit.attacker.isMagic() ? hit.softened(damage * 0.7) : damage;
        });
    }
    void action(Cast& cast) override {
        if (!hero->lastAttacker || hero->lastAttacker->isMagic()) return;
        cast.rise().run([this] {
            if (hero->shields.get(BUFF_TYPE_SHIELD_BINGJIA) > 0) {
                for (qyHero* ally : selectTarget(sideType, targetType)) cladInIce(*ally);
            }
            if (isSucceedRate(500)) cladInIce(*hero);
        });
        cast.wait(0.1_s).retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyCaorenSP_0, qyCaorenSP_1, qyCaorenSP_2, qyCaorenSP_3, qyCaorenSP_4>(
    1113, "CaorenSP");

}  // namespace
