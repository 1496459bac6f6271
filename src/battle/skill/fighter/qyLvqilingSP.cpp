#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// LvqilingSP's ultimate opens a feast of blood: she hunts the weakest, feeds on kills and outlives one death.

namespace {

bool isFeasting(const qyHero& hero) { return hero.has(BUFF_TYPE_MISC_XUEYESHENGYAN); }

/// An attack on anybody; in the feast on the weakest, and a kill heals her by its damage.
class LvqilingSPAttack : public qyBaseSkill {
protected:
    Cast& hunt(Cast& cast) {
        aimAt(ESideType::Enemy,
              isFeasting(*hero) ? ETargetType::Condition_MinHpPercent : ETargetType::Random_1);
        return cast.aim();
    }
    void feed(const Hit& hit) {
        if (hit.killed && isFeasting(*hero)) hero->cure(hero, hit.damage);
    }
};

/// Locks on; always critical on those who are worse off than she.
class qyLvqilingSP_0 final : public LvqilingSPAttack {
    void action(Cast& cast) override {
        hunt(cast).charge().rise().at(46_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        createBuff(hit.target, BUFF_TYPE_MISC_SUODING);
        feed(hit);
    }
    bool isMustViolent(const qyHero& target) override { return hero->getHpPercent() > target.getHpPercent(); }
};

/// Opens the feast, free of debuffs and twice as strong for a turn.
class qyLvqilingSP_1 final : public qyBaseSkill {
    void action(Cast& cast) override {
        cast.opening().rise().at(42_f).run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 1, getDamageAbsBase(), 1);
            buffs().removeHeroAllDebuff(*hero);
            createBuff(*hero, BUFF_TYPE_MISC_XUEYESHENGYAN);
        });
        cast.sound("audio/sound/cure.mp3").rest().undark().retreat().finish();
    }
};

/// Each kill of her second skill makes her stronger for good, and she strikes again.
class qyLvqilingSP_3 final : public qyBaseSkill {
public:
    void actionKillTarget() {
        popupSkillBubble();
        createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.3, getDamageAbsBase(), 1000);
    }
};

/// Leaves an enemy vulnerable; one that survives is stunned and gives her MP.
class qyLvqilingSP_2 final : public LvqilingSPAttack {
    void initMy() override { damageRatio = 2; }
    void action(Cast& cast) override {
        isBackFromDeath_ = srcSkill != this;
        pounce(cast);
    }
    void onHurt(const Hit& hit) override {
        createBuff(hit.target, BUFF_TYPE_MISC_YISUN);
        if (!hit.killed) {
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
            hero->addMp(30);
        }
        feed(hit);
        if (isBackFromDeath_) hero->cure(hero, hit.damage);
    }

    void pounce(Cast& cast) {
        hunt(cast).rise({.sequence = "skill2_1"}).sound("audio/sound/rise_normal.mp3").at(30_f).charge();
        cast.rise({.sequence = "skill2_2", .name = false, .effect = false})
            .effect(skillRecord->riseAttackEffectId)
            .sound("audio/sound/rise_normal.mp3");
        cast.at(26_f).strike().wait(14_f).retreat();
        cast.animate("skill2_3")
            .effect(skillRecord->targetEffectId)
            .sound("audio/sound/rise_normal.mp3")
            .wait(40_f);
        cast.offer([this](Cast& next) { goOnAfterKill(next); }).finish();
    }
    void goOnAfterKill(Cast& cast) {
        auto* reward = sibling<qyLvqilingSP_3>();
        if (!std::exchange(hasKilled, false) || !reward) return;
        reward->actionKillTarget();
        isBackFromDeath_ = false;
        pounce(cast);
    }

    bool isBackFromDeath_ = false;
};

/// Killed in the feast, she rises once with a breath of life, and pounces to heal by the damage.
class qyLvqilingSP_4 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    bool deathActionDue() const override { return !triggered && isFeasting(*hero); }
    void action(Cast& cast) override {
        if (!isFeasting(*hero) || !isFirstTime()) return;
        cast.rise().run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.5, getDamageAbsBase(), 1);
            hero->resurrect(hero, 10);
        });
        cast.wait(0.1_s).offer<qyLvqilingSP_2>().finish();
    }
};

const bool added =
    qySkillSystem::add<qyLvqilingSP_0, qyLvqilingSP_1, qyLvqilingSP_2, qyLvqilingSP_3, qyLvqilingSP_4>(
        4116, "LvqilingSP");

}  // namespace
