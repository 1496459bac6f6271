#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// MachaoSP marks his victims, hardens with every mark and answers the blows of the marked.

namespace {

/// Each mark makes him stronger for a turn, and takes 8% off the hits on him for good.
class qyMachaoSP_3 final : public qyBaseSkill {
public:
    static void harden(const qyHero& machao) {
        if (auto* learnt = siblingOf<qyMachaoSP_3>(machao)) learnt->gain();
    }

private:
    void initMy() override {
        hero->energy.show(5);
        changesHit({EHitStep::RoundShield, 290}, EHitRole::Target, [this](double damage, Hit& hit) {
            const int count = hero->energy.getCount();
            return count > 0 ? hit.softened(damage * (1 - 0.08 * count)) : damage;
        });
    }
    void gain() {
        popupSkillBubble();
        hero->energy.addCount();
        createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.3, getDamageAbsBase(), 1);
    }
};

/// Marks the best mage.
class qyMachaoSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MaxMagicAttack); }
    void action(Cast& cast) override {
        cast.aim()
            .rise({.effect = false})
            .charge(18_f)
            .riseEffect()
            .at(31_f)
            .strike()
            .rest()
            .retreat()
            .finish();
    }
    void onHurt(const Hit& hit) override {
        createBuff(hit.target, BUFF_TYPE_MISC_BIAOJI);
        if (!isQteRedoing()) qyMachaoSP_3::harden(*hero);
    }
};

/// Dashes at two enemies, or twice at the last; always critical on the marked.
class qyMachaoSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_2);
        damageRatio = 1.5;
    }
    void action(Cast& cast) override {
        if (cast.aim(); targetList.empty()) return;
        cast.opening().rise({.sequence = "skill1_1"}).at(40_f);
        dash(cast, *targetList.first(), "skill1_2", 21090011, 11_f).wait(14_f);
        dash(cast, *targetList[targetList.size() > 1 ? 1 : 0], "skill1_3", 21090012, 14_f).wait(16_f);
        cast.retreat()
            .animate("skill1_4")
            .effect(skillRecord->riseAttackEffectId)
            .wait(20_f)
            .undark()
            .finish();
    }
    void onHurt(const Hit& hit) override {
        createBuff(hit.target, BUFF_TYPE_MISC_BIAOJI);
        qyMachaoSP_3::harden(*hero);
    }
    bool isMustViolent(const qyHero& target) override { return target.has(BUFF_TYPE_MISC_BIAOJI); }

    Cast& dash(Cast& cast, qyHero& target, std::string_view sequence, int effectId, BattleTime hitAt) {
        cast.rise({.sequence = sequence, .effect = false})
            .move(target.getBeattackPosition(*hero, skillSeqIndex), 0_f);
        cast.run([this, &target, effectId] { effect(target, effectId); });
        return cast.at(hitAt).sound("audio/sound/vo_male.mp3").strike([this, &target] {
            return HeroList{&whoStandsFor(target)};
        });
    }
};

/// Shakes off his debuffs, and keeps the best mage from giving buffs.
class qyMachaoSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMagicAttack);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().rise({.name = false}).run([this] { buffs().removeHeroAllDebuff(*hero); });
        cast.at(37_f).volley().rest().finishMissile();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_MISC_PANSHAN); }
};

/// Heals and strikes back when the marked hit him; not twice running at the same one in a round.
class qyMachaoSP_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 0.2;
    }
    void action(Cast& cast) override {
        if (!hero->lastAttacker || !hero->lastAttacker->has(BUFF_TYPE_MISC_BIAOJI)) return;
        const Answer answer{hero->lastAttacker, battle().round.getCurRound()};
        if (std::exchange(last_, answer) == answer) return;
        cast.rise().at(11_f).run(
            [this] { hero->cure(hero, hero->physicAttack * damageRatio + getDamageAbsBase()); });
        cast.strike([this] { return HeroList{hero->lastAttacker}; }).rest().retreat().finish();
    }

    /// To whom, in which round.
    using Answer = std::pair<const qyHero*, int>;
    Answer last_;
};

const bool added = qySkillSystem::add<qyMachaoSP_0, qyMachaoSP_1, qyMachaoSP_2, qyMachaoSP_3, qyMachaoSP_4>(
    2109, "MachaoSP");

}  // namespace
