#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// Chengyu strikes all enemies from where he stands, and finishes off the last of them.

namespace {

/// Adds to his normal attack, twice as much awake, and lets it silence.
class qyChengyu_3 final : public qyBaseNamedPassive {
    double getDamageRatio(const qyHero&) override { return hero->isAwake() ? 0.4 : 0.2; }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * (hero->isAwake() ? 2 : 1); }
};

/// Adds to his ultimate while fewer than three enemies live.
class qyChengyu_4 final : public qyBaseSkill {
    double getDamageRatio(const qyHero&) override { return areFewLeft() ? 1 : 0; }
    double getDamageAbs(const qyHero&) override { return areFewLeft() ? getDamageAbsBase() : 0; }

    void actionEx(Cast& cast) override {
        if (!areFewLeft()) return;
        cast.run([this] {
            popupSkillBubble();
            bubble(*hero, ECombatBubble::PhysicMagicDamageUp);
        });
        cast.wait(0.1_s);
    }
    bool areFewLeft() const { return enemies().size() < 3; }
};

/// Strikes all enemies.
class qyChengyu_0 final : public qyBoostedSkill<qyChengyu_3, qyBaseMagicAttack> {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.3;
        hitFrame = 20_f;
        attackHitDelayTime = 7_f;
    }
    void onHurt(const Hit& hit) override {
        if (sibling<qyChengyu_3>() && isSucceedRate(100))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
};

/// Strikes all enemies, or the weakest of the last two. It may stun; awake it curses.
class qyChengyu_1 final : public qyBoostedSkill<qyChengyu_4> {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        targetType = enemies().size() < 3 ? ETargetType::Condition_MinHpPercent : ETargetType::Random_5;
        cast.aim().opening().weave<qyChengyu_4>().rise().at(37_f).bombEffect(skillRecord->targetEffectId);
        cast.sound("audio/sound/bomb_2.mp3").wait(0.7_s).strike().rest().undark().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate(hero->isAwake() && sibling<qyChengyu_4>() ? 500 : 300))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        if (hero->isAwake()) createBuff(hit.target, BUFF_TYPE_MISC_ZUZHOU);
    }
};

/// Steps before his own side and steals the MP of a row.
class qyChengyu_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim();
        if (targetList.empty()) return;
        const CombatPos front{getFormationCenterFrontPos(hero->forceType).x,
                              targetList.first()->getBeattackPosition(*hero, skillSeqIndex).y};
        cast.move(front, FIGHT_CHARGE_TIME).rise().at(10_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { stealMp(hit.target, hero->isAwake() ? 20 : 10); }
};

const bool added =
    qySkillSystem::add<qyChengyu_0, qyChengyu_1, qyChengyu_2, qyChengyu_3, qyChengyu_4>(1018, "Chengyu");

}  // namespace
