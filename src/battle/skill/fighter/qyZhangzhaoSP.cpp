#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/LayerBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// ZhangzhaoSP drains MP and marks his enemies with reproofs. At twelve energy his ultimate follows for free.

namespace {

/// Gives him the energy counter; the ultimate that it releases is stronger and silences.
class qyZhangzhaoSP_3 final : public qyBaseSkill {
    void initMy() override {
        damageRatio = 0.4;
        hero->energy.show(12);
    }
};

void reprove(qyHero& hero, qyHero& target, int layers) {
    hero.battle.buffs.createLayers(&hero, target, BUFF_TYPE_MISC_CHI, layers);
    if (siblingOf<qyZhangzhaoSP_3>(hero)) hero.energy.addCount(layers);
}

/// Strikes and marks all enemies, and stuns the healthiest.
class qyZhangzhaoSP_1 final : public qyBoostedSkill<qyZhangzhaoSP_3> {
public:
    /// Also at the end of the ultimate itself, in whose midst he may have been silenced.
    void releaseFor(qyBaseSkill& source) {
        if (!sibling<qyZhangzhaoSP_3>() || !hero->energy.isFull() || hero->isKeptFromUltimate()) return;
        if (actFor(source, [this](Cast& cast) { thunder(cast, true); })) hero->energy.clearCount();
    }

private:
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        skillDurationTime = hero->getAnimDuration(sequenceName) + 8_f;
    }
    void action(Cast& cast) override { thunder(cast, false); }
    void thunder(Cast& cast, bool isReleased) {
        isReleased_ = isReleased;
        cast.aim().opening().rise().targetEffect().at(61_f).run([this] {
            healthiest_ = targetList.most(&qyHero::getHpPercent);
            readiest_ = targetList.most(&qyHero::getMpPercent);
        });
        cast.strike().rest().undark().run([this] { releaseFor(*this); }).finish();
    }
    void onHurt(const Hit& hit) override {
        reprove(*hero, hit.target, 1);
        if (&hit.target == healthiest_) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        if (&hit.target == readiest_ && isReleased_) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
    bool isBoosted(const qyHero&) override { return isReleased_; }

    bool isReleased_ = false;
    const qyHero* healthiest_ = nullptr;
    const qyHero* readiest_ = nullptr;
};

/// Scrolls for a column, which take MP and mark.
class qyZhangzhaoSP_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Column);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(1_s).volley().rest();
        cast.run([this] { sibling<qyZhangzhaoSP_1>()->releaseFor(*this); });
        cast.finishMissile(ECastEnd::LastMissile);
    }
    void onHurt(const Hit& hit) override {
        stealMp(hit.target, 10);
        reprove(*hero, hit.target, 2);
        // The scrolls land when the steps are through.
        if (isActioning() && !isQteRedoing()) sibling<qyZhangzhaoSP_1>()->releaseFor(*this);
    }
};

/// The same and more for the weakest enemy, whom no immunity saves.
class qyZhangzhaoSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(28_f).strike().rest();
        cast.run([this] { sibling<qyZhangzhaoSP_1>()->releaseFor(*this); }).finish();
    }
    void onHurt(const Hit& hit) override {
        stealMp(hit.target, 15);
        reprove(*hero, hit.target, 3);
    }
    bool canClearImmuneShield(const qyHero&) override { return true; }
};

/// Three times a round a mage's attack on him is halved, costs the mage MP and makes him stronger.
class qyZhangzhaoSP_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_SKILL3;
        changesHit({EHitStep::RoundShield, 320}, EHitRole::Target, [this](double damage, Hit& hit) {
            return answers(hit.attacker) ? hit.softened(damage / 2) : damage;
        });
    }
    void newBigRound(int) override { triggerCount_ = 0; }
    void action(Cast& cast) override {
        if (!hero->lastAttacker || !answers(*hero->lastAttacker)) return;
        ++triggerCount_;
        cast.aim({hero->lastAttacker}).rise().targetEffect().at(12_f).run([this] {
            hero->lastAttacker->addMpAndTell(-10);
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.1, getDamageAbsBase(), 1);
        });
        cast.rest().finish();
    }
    bool answers(const qyHero& attacker) const { return attacker.isMagic() && triggerCount_ < 3; }

    int triggerCount_ = 0;
};

const bool added =
    qySkillSystem::add<qyZhangzhaoSP_0, qyZhangzhaoSP_1, qyZhangzhaoSP_2, qyZhangzhaoSP_3, qyZhangzhaoSP_4>(
        3112, "ZhangzhaoSP");

}  // namespace
