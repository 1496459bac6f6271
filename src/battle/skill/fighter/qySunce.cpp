/*
 * Five skills work through two buffs: BAOFENG, which qySunce_0 puts on enemies, and BAWANG, which
 * qySunce_3 puts on the hero. The skills 0, 1 and 2 weave qySunce_3 into their casts, so he can
 * also change at the start of his own turn. BAOFENG then decides how many spears qySunce_1 throws
 * and whom qySunce_2 stuns, and BAWANG opens the second thrust of qySunce_0. qySunce_4 stands
 * apart and answers his death.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"

// Sunce marks his enemies with the storm. Hurt or taunted, he turns into the overlord.

namespace {

/// The overlord: free of debuffs and stronger until he dies.
class qySunce_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        if (isCanTrigger()) rage(cast).retreat().finish();
    }
    // Woven into the cast of another skill, so it leaves out retreat and finish, which belong to
    // that skill's own chain.
    void actionEx(Cast& cast) override {
        if (isCanTrigger()) rage(cast);
    }
    // Both entries share this test. The buff is its own latch: while BAWANG is on him he can't
    // change again. At exactly 50 percent he needs a taunt.
    bool isCanTrigger() const {
        return !hero->isDie() && !hero->has(BUFF_TYPE_MISC_BAWANG) &&
               (hero->getHpPercent() < 50 || hero->isChaofeng());
    }
    Cast& rage(Cast& cast) {
        cast.rise().sound("audio/sound/rise_normal.mp3").at(14_f).run([this] {
            buffs().removeHeroAllDebuff(*hero);
            createBuff(*hero, BUFF_TYPE_MISC_BAWANG, 0.3, getDamageAbsBase(), 1000);
        });
        return cast.rest();
    }
};

/// May leave the mark; the overlord may strike twice.
class qySunce_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        thrust(cast.aim().weave<qySunce_3>());
        const bool isOverlord = sibling<qySunce_3>() && hero->has(BUFF_TYPE_MISC_BAWANG);
        // The roll stands last, so it is made only when a second thrust is otherwise allowed.
        if (!targetList.empty() && !isQteRedoing() && isOverlord && isSucceedRate(300)) thrust(cast);
        cast.finish();
    }
    static void thrust(Cast& cast) { cast.charge().rise().at(6_f).strike().rest().retreat(); }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(500)) createBuff(hit.target, BUFF_TYPE_MISC_BAOFENG);
    }
};

/// A spear at the strongest enemy, and one more for every mark on the field.
class qySunce_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxForce);
        damageRatio = 1.5;
        skillDurationTime = hero->getAnimDuration(sequenceName) + 6_f;
    }
    void action(Cast& cast) override {
        // One spear is certain. Two marked enemies make three, with 30_f of waiting between throws
        // and a rest of 30_f.
        const auto spears =
            1 +
            std::ssize(enemies().where([](const qyHero& each) { return each.has(BUFF_TYPE_MISC_BAOFENG); }));
        cast.aim().weave<qySunce_3>().opening().rise().at(26_f);
        for (int thrown = 0; thrown < spears; ++thrown) cast.volley().wait(10_f);
        cast.rest(10_f * spears).retreat().undark().finishMissile(ECastEnd::LastMissile);
    }
    double getDamageAbs(const qyHero&) override {
        // The flat damage of qySunce_0 is added on top; the sibling is tested because it may be
        // absent.
        const auto* thrust = sibling<qySunce_0>();
        return getDamageAbsBase() + (thrust ? thrust->getDamageAbsBase() : 0);
    }
};

/// Hits everybody and stuns the marked.
class qySunce_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qySunce_3>().rise().at(15_f).targetEffect().sound("audio/sound/bomb_2.mp3");
        cast.at(17_f).strike().rest().finish();
    }
    void onHurt(const Hit& hit) override {
        // The mark is only read here, not used up.
        if (hit.target.has(BUFF_TYPE_MISC_BAOFENG)) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// Whenever he is killed he stuns the strongest enemy.
class qySunce_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxForce);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
    }
    void action(Cast& cast) override {
        cast.aim().lastBreath().targetEffect().at(COMBAT_DEATHATTACK_HITFRAME).strike().rest().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
};

const bool added = qySkillSystem::add<qySunce_0, qySunce_1, qySunce_2, qySunce_3, qySunce_4>(3003, "Sunce");

}  // namespace
