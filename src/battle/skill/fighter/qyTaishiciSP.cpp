#include "battle/skill/Skills.h"

// TaishiciSP goes through every shield for the worst armoured enemy, and doesn't stay dead.

namespace {

class qyTaishiciSPBlow : public qyBaseSkill {
public:
    qyTaishiciSPBlow() { aimAt(ESideType::Enemy, ETargetType::Condition_MinPhyDefend); }

protected:
    bool canClearImmuneShield(const qyHero&) override { return true; }
    void onHurt(const Hit& hit) override { buffs().clearHeroShield(hit.target); }
};

/// One arrow more each time, up to five; twice as hard on the badly wounded.
class qyTaishiciSP_0 final : public qyTaishiciSPBlow {
    void action(Cast& cast) override {
        if (!isQteRedoing()) arrows_ = std::min(arrows_ + 1, 5);
        const auto shoot = [this] { launch(*targetList.first(), *hero); };
        cast.aim().rise().at(16_f).volley(shoot);
        for (int shot = 1; shot < arrows_; ++shot) cast.wait(5_f).volley(shoot);
        cast.rest().retreat().finishMissile(ECastEnd::LastMissile);
    }
    double getDamageRatio(const qyHero& target) override { return 0.7 * times(target); }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * times(target); }
    static double times(const qyHero& target) { return target.getHpPercent() < 50 ? 2 : 1; }

    int arrows_ = 0;
};

/// Executes an enemy below three tenths of its hit points.
class qyTaishiciSP_1 final : public qyTaishiciSPBlow {
    void initMy() override { damageRatio = 3; }
    void action(Cast& cast) override {
        cast.aim().opening().charge().rise().at(27_f).sound("audio/sound/vo_male.mp3").at(35_f).strike();
        cast.rest().undark().retreat().finish();
    }
    double getDamageAbs(const qyHero& target) override {
        return getDamageAbsBase() + (!target.isBigBoss() && target.getHpPercent() < 30 ? target.curHp : 0);
    }
};

/// Dashes through the enemy and takes its MP along.
class qyTaishiciSP_2 final : public qyTaishiciSPBlow {
    void initMy() override { damageRatio = 2; }
    void action(Cast& cast) override {
        cast.aim().rise().at(10_f).charge(12_f).strike();
        if (const qyHero* target = targetList.first())
            cast.move(ahead(hero->forceType, target->getBeattackPosition(*hero, skillSeqIndex), 300), 23_f);
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        qyTaishiciSPBlow::onHurt(hit);
        if (hit.target.curMp > 50) stealMp(hit.target, 50);
    }
};

/// No debuff holds on him, and he parries every other physical hit.
class qyTaishiciSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::InitShow;
        damageRatio = 0.5;
        changesHit({EHitStep::RoundShield, 190}, EHitRole::Target, [this](double damage, Hit& hit) {
            return hit.attacker.isPhysic() && isSucceedRate(500) ? hit.softened(lessened(damage, hit))
                                                                 : damage;
        });
    }
    void action(Cast&) override {
        popupSkillBubble();
        hero->set(EStatus::ImmuneDebuff);
    }
};

/// He lies where he fell, and gets up in the third round after.
class qyTaishiciSP_4 final : public qyBaseSkill {
    void initMy() override { hero->look.leavesBody = true; }
    void newBigRound(int round) override {
        if (!hero->isDie() || round - hero->dieRound <= 2) return;
        view().animated(*hero, sequenceName, false);
        hero->resurrect(hero, hero->physicAttack * 3 + getDamageAbsBase());
        hero->addMpAndTell(50);
        popupSkillBubble();
    }
};

const bool added =
    qySkillSystem::add<qyTaishiciSP_0, qyTaishiciSP_1, qyTaishiciSP_2, qyTaishiciSP_3, qyTaishiciSP_4>(
        3106, "TaishiciSP");

}  // namespace
