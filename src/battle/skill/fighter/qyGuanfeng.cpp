#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Manoeuvres.h"

// Guanfeng lives on the damage that she deals. Awake she also marks, stuns and shields herself.

namespace {

/// Her entrance makes her stronger for good, and her blows heal her.
class qyGuanfeng_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        cast.rise().at(17_f).run([this] { strengthen(*hero, EAttackType::Physic, 0.1, getDamageAbsBase()); });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
};

/// What her three blows have in common.
class qyGuanfengBlow : public qyBaseSkill {
protected:
    /// Her reach is long: she stops that many points short.
    Cast& approach(Cast& cast, double points) {
        if (targetList.empty()) return cast;
        const CombatPos usual = targetList.first()->getBeattackPosition(*hero, skillSeqIndex);
        return cast.move(ahead(hero->forceType, usual, -points), FIGHT_CHARGE_TIME);
    }
    bool drinks() const { return sibling<qyGuanfeng_3>(); }
    /// The heals of one sweep show one after the other.
    HpShow inTurn() const { return {.delay = 0.3_s * thisRoundHitCount}; }
};

/// Sweeps a column; awake she may mark those she hurts.
class qyGuanfeng_0 final : public qyGuanfengBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Column); }
    void action(Cast& cast) override {
        approach(cast.aim(), 30).rise().at(7_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (drinks() && !isQteRedoing()) hero->addHp(hero, hit.damage * 0.2, inTurn());
        if (hero->isAwake() && isSucceedRate(500)) createBuff(hit.target, BUFF_TYPE_MISC_SUODING);
    }
};

/// A row shares the damage; awake she stuns the hindmost of several.
class qyGuanfeng_1 final : public qyGuanfengBlow {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row); }
    void action(Cast& cast) override {
        hindmost_ = nullptr;
        cast.aim().opening().move(getFormationCenterFrontPos(hero->forceType), FIGHT_CHARGE_TIME);
        cast.rise().at(38_f).strike().run([this] {
            if (hindmost_ && hero->isAwake() && targetList.size() > 1)
                createControlBuff(*hindmost_, BUFF_TYPE_CONTROL_HUNMI);
        });
        cast.rest(33_f).undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (drinks()) hero->cure(hero, hit.damage * 0.2, inTurn());
        if (!hindmost_ || hit.target.getFormationIndex() > hindmost_->getFormationIndex())
            hindmost_ = &hit.target;
    }
    double getDamageRatio(const qyHero&) override { return 3 / shares(); }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() / shares(); }
    double shares() const { return std::max(static_cast<double>(targetList.size()), 1.0); }

    qyHero* hindmost_ = nullptr;
};

/// A heavy blow. Awake it finds the lowest guard, and a crippled or marked victim makes her untouchable.
class qyGuanfeng_2 final : public qyGuanfengBlow {
    void initMy() override {
        aimAt(ESideType::Enemy, hero->isAwake() ? ETargetType::Condition_MinPhyDefend : ETargetType::Default);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        approach(cast.aim(), 130).rise().at(11_f).targetEffect().at(14_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (drinks()) hero->cure(hero, hit.damage * 0.2);
        if (hero->isAwake() && (hit.target.is(EStatus::Canfei) || hit.target.has(BUFF_TYPE_MISC_SUODING)))
            createWudiImmuneShield(*hero, 1);
    }
};

/// She may recover when she is hit; awake, no cast takes more than three tenths of her life.
class qyGuanfeng_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        if (!hero->isAwake()) return;
        changesHit({EHitStep::RoundShield, 80}, EHitRole::Target, [this](double damage, const Hit& hit) {
            return std::min(damage, hero->maxHp * 0.3) / hit.sections();
        });
    }
    void action(Cast& cast) override {
        if (!isSucceedRate(200)) return;
        cast.rise().at(15_f).run([this] { cure(*hero, hero->physicAttack * 0.5 + getDamageAbsBase()); });
        cast.rest().retreat().settle();
    }
};

const bool added = qySkillSystem::add<qyGuanfeng_0, qyGuanfeng_1, qyGuanfeng_2, qyGuanfeng_3, qyGuanfeng_4>(
    2015, "Guanfeng");

}  // namespace
