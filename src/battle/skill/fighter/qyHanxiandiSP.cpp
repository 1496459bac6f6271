#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// The emperor draws blows on himself: he invites critical hits, shrugs them off and punishes them.

namespace {

/// A shot that taunts.
class qyHanxiandiSP_0 final : public qyBaseMissileAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        hitFrame = 33_f;
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Makes the strongest of his side untouchable, and stronger by a tenth of his own life.
class qyHanxiandiSP_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Condition_MaxForce); }
    void action(Cast& cast) override {
        qyHero* champion = selectTarget(sideType, targetType).first();
        if (!champion) return;
        cast.opening().rise().at(37_f).sound("audio/sound/rise_normal.mp3").run([this, champion] {
            if (champion != hero) effect(*champion, skillRecord->targetEffectId);
            createWudiImmuneShield(*champion, 1);
            createBuff(*champion, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0,
                       0.1 * hero->curHp + getDamageAbsBase(), 2);
        });
        cast.rest().undark().retreat().finish();
    }
};

/// Two blows that confuse.
class qyHanxiandiSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        damageRatio = 2;
        damageSectionCount = 2;
    }
    void action(Cast& cast) override {
        cast.aim().charge().rise().effect(skillRecord->riseAttackEffectId).targetEffect();
        cast.at(23_f).strike().at(31_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_CONTROL_HUNLUAN); }
};

/// A critical hit does a tenth to him, and he answers it with a blow that confuses.
class qyHanxiandiSP_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        skillDurationTime = 14_f;
        changesHit({EHitStep::RoundShield, 210}, EHitRole::Target, [this](double damage, const Hit& hit) {
            if (!hit.critical) return damage;
            isHitViolent_ = true;
            return hit.softened(damage * (1 - 0.9));
        });
    }
    void action(Cast& cast) override {
        if (!hero->lastAttacker || !std::exchange(isHitViolent_, false)) return;
        cast.aim({hero->lastAttacker}).charge().rise().at(14_f).strike([this] {
            return targetList.where(std::not_fn(&qyHero::isDie));
        });
        cast.rest().retreat().finish();
    }
    /// Nobody takes the place of an attacker who has fallen.
    HeroList chooseTargets() override { return {}; }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_CONTROL_HUNLUAN); }

    bool isHitViolent_ = false;
};

/// Physical hits do half to him, are often critical, and rid him of his debuffs even while he is stunned.
class qyHanxiandiSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 0.5;
        hero->set(EStatus::ActsWhileControlled);
        changesHit(EHitStep::ViolentRate, EHitRole::Target, [](double chance, const Hit& hit) {
            return hit.attacker.isPhysic() ? chance + 500 : chance;
        });
        changesHit({EHitStep::RoundShield, 210}, EHitRole::Target, [this](double damage, const Hit& hit) {
            return hit.attacker.isPhysic() ? hit.softened(lessened(damage, hit)) : damage;
        });
    }
    void action(Cast& cast) override {
        if (!hero->lastAttacker || !hero->lastAttacker->isPhysic() ||
            !buffs().heroHasDebuffThisRound(*hero)) {
            if (auto* counter = sibling<qyHanxiandiSP_4>()) counter->actFor(*this);
            return;
        }
        cast.rise().at(20_f).sound("audio/sound/rise_normal.mp3").run([this] {
            buffs().removeHeroAllDebuff(*hero);
        });
        cast.rest().retreat().offer<qyHanxiandiSP_4>().finish();
    }
};

const bool added =
    qySkillSystem::add<qyHanxiandiSP_0, qyHanxiandiSP_1, qyHanxiandiSP_2, qyHanxiandiSP_3, qyHanxiandiSP_4>(
        4107, "HanxiandiSP");

}  // namespace
