#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/qyYikongSkill.h"

// Yuji withdraws into the void, where he saves up the blows aimed at him, and pays them back when he returns.

namespace {

/// Saves up in the void, and spreads the store over all enemies on his way out.
class qyYuji_3 final : public qyYikongSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 0;
        hero->accumulator.max = std::max(hero->magicAttack * 10, 1.0);
        changesHit(EHitStep::Untouchable, EHitRole::Target, [this](double nothing, Hit& hit) {
            // Embers aren't a blow to answer.
            if (hit.isBurn) return nothing;
            hero->lastAttacker = &hit.attacker;
            hit.skill.addHitedTarget(*hero);
            return nothing;
        });
    }
    void action(Cast&) override {
        HeroGauge& store = hero->accumulator;
        if (hero->is(EStatus::Yikong))
            store.value = std::min(store.value + hero->magicAttack * 0.2 + getDamageAbsBase(), store.max);
    }
    void actionEx(Cast& cast) override {
        if (!isDueBack()) return;
        targetList = selectTarget(sideType, targetType);
        leaveVoid(cast, "skill1_2")
            .rise({.sequence = ANIMATION_SEQUENCE_SKILL2, .lasts = hero->getAnimDuration(sequenceName)});
        cast.targetEffect().at(28_f).strike().run([this] { hero->accumulator.value = 0; }).rest();
    }
    double getDamageAbs(const qyHero&) override {
        return targetList.empty() ? 0
                                  : hero->accumulator.value * 1.2 / static_cast<double>(targetList.size());
    }
};

class qyYujiSpell : public qyYikongSkill {
protected:
    Cast& comeBack(Cast& cast) {
        return sibling<qyYuji_3>() ? cast.weaveInCombosToo<qyYuji_3>() : leaveVoid(cast, "skill1_2");
    }
};

/// A missile that heals him when its target has a debuff.
class qyYuji_0 final : public qyYujiSpell {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        if (staysInVoid()) return;
        comeBack(cast.aim()).rise().at(11_f).volley().rest().retreat().finishMissile();
    }
    void onHurt(const Hit& hit) override {
        constexpr int kHealEffect = 2003;
        if (buffs().heroHasDebuffThisRound(hit.target)) cure(*hero, hit.damage / 2, kHealEffect);
    }
};

/// He enters bigger, and takes half the damage until his first ultimate.
class qyYuji_4 final : public qyBaseSkill {
public:
    bool yujiFirstDefendAdd = false;

private:
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_WIN;
        damageRatio = 0.5;
        changesHit({EHitStep::RoundShield, 100}, EHitRole::Target, [this](double damage, Hit& hit) {
            return yujiFirstDefendAdd ? hit.softened(lessened(damage, hit)) : damage;
        });
    }
    void action(Cast& cast) override {
        yujiFirstDefendAdd = true;
        cast.rise().at(13_f).sound("audio/sound/skill_buff1.mp3").run([this] {
            hero->addBuffMaxHp(hero, hero->magicAttack * 1.2 / hero->baseMaxHp());
            bubble(*hero, ECombatBubble::MaxHpUp);
        });
        cast.rest().finish();
    }
};

/// Heals him, rids him of every buff and takes him into the void.
class qyYuji_1 final : public qyYikongSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = "skill1_1";
        skillDurationTime = 55_f;
        damageRatio = 0.8;
    }
    void action(Cast& cast) override {
        if (auto* fourth = sibling<qyYuji_4>()) fourth->yujiFirstDefendAdd = false;
        cast.opening().rise().sound("audio/sound/rise_normal.mp3").at(13_f).run([this] {
            hero->cure(hero, cureValue());
            buffs().removeHeroAllBuff(*hero);
            enterVoid();
        });
        endInVoid(cast.rest().undark().retreat());
    }
};

/// Stuns the enemy with most force and takes half its MP, hit or not.
class qyYuji_2 final : public qyYujiSpell {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxForce);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        if (staysInVoid()) return;
        comeBack(cast.aim()).rise().targetEffect().at(28_f).strike().rest().retreat().finish();
    }
    void onStruck(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        if (hit.target.curMp > 1) stealMp(hit.target, hit.target.curMp / 2);
    }
};

const bool added = qySkillSystem::add<qyYuji_0, qyYuji_1, qyYuji_2, qyYuji_3, qyYuji_4>(4007, "Yuji");

}  // namespace
