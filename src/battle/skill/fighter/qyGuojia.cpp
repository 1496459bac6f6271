#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// Guojia fights from his place. When he falls he comes back once, for a last struggle of two turns.

namespace {

/// While it is on, its unit lives on borrowed time; only the end of the battle forgives the debt.
class qyMiscChuisi final : public qyBaseBuff {
    void free() override {
        if (!battle().isFinished()) hero->addHp(hero, -(hero->maxHp + 2));
    }
};
const BuffKinds kinds{
    BuffKind(BUFF_TYPE_MISC_GUOJIA_CHUISI).lasts(2).endsWithHero().sets(EStatus::Chuisi).by<qyMiscChuisi>(),
};

/// Makes every ultimate of the struggle critical, and harder. For that he takes his MP along.
class qyGuojia_4 final : public qyBaseSkill {
    void initMy() override {
        damageRatio = 0;
        hero->set(EStatus::KeepsMpOnDeath);
    }
    void action(Cast& cast) override {
        hero->set(EStatus::KeepsMpOnDeath, false);
        cast.lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).run([this] {
            bubble(*hero, ECombatBubble::MagicDamageUp);
        });
        cast.rest().finish();
    }
};

class qyGuojia_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override { cast.aim().rise().at(14_f).strike().rest().finish(); }
};

/// Strikes everybody and may silence them.
class qyGuojia_1 final : public qyBoostedSkill<qyGuojia_4> {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = ANIMATION_SEQUENCE_SKILL2;
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(18_f).strike().rest().undark().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(300)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
    bool isBoosted(const qyHero&) override { return hero->is(EStatus::Chuisi); }
    bool isMustViolent(const qyHero& target) override {
        return mustViolent || (booster() && isBoosted(target));
    }
};

/// Heals the weakest of his side, by no more than the strongest enemy has left.
class qyGuojia_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp);
        sequenceName = ANIMATION_SEQUENCE_SKILL1;
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(22_f).run([this] {
            if (qyHero* ally = selectAllies(ETargetType::Condition_MinHpPercent).first())
                cure(*ally, std::min(targetList.first()->curHp, cureValue()));
        });
        cast.rest().finish();
    }
};

/// His fall encourages the others, and he rises again, once in a battle.
class qyGuojia_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 0.5;
    }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).run([this] {
            for (qyHero* ally : allies()) {
                if (ally == hero) continue;
                ally->addMpAndTell(50);
                cure(*ally, cureValue());
            }
            hero->resurrect(hero, hero->maxHp);
            createBuff(*hero, BUFF_TYPE_MISC_GUOJIA_CHUISI);
            view().cured(*hero, *hero);
        });
        cast.rest().offer<qyGuojia_4>().finish();
    }
};

const bool added =
    qySkillSystem::add<qyGuojia_0, qyGuojia_1, qyGuojia_2, qyGuojia_3, qyGuojia_4>(1003, "Guojia");

}  // namespace
