#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"

// Zhangchunhua slips into the dark, where nothing touches her, and comes out of it with a blow that disarms.

namespace {

/// She rests otherwise there, however weak she is.
class qyMiscZhangchunhua final : public qyBaseBuff {
    void initMy() override { hero->look.pose = "skill1_2"; }
    void free() override { hero->look.pose = {}; }
};
const BuffKinds kinds{
    BuffKind(BUFF_TYPE_MISC_ZHANGCHUNHUA).lasts(30).sets(EStatus::Dark).by<qyMiscZhangchunhua>()};

/// Every death heals her and gives her MP.
class qyZhangchunhua_4 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::NonMyDied; }
    void action(Cast&) override {
        popupSkillBubble();
        hero->addMpAndTell(20);
        cure(*hero, hero->physicAttack * 0.2 + getDamageAbsBase());
    }
};

/// After an attack of her own she may strike back once, and stun. Awake she is sure to when outnumbered, and
/// strikes twice as hard when alone.
class qyZhangchunhua_3 final : public qyBaseSkill {
public:
    bool canTrigger = false;

private:
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        sequenceName = ANIMATION_SEQUENCE_PHYATTACK;
    }
    void action(Cast& cast) override {
        if (!canTrigger || !hero->lastAttacker) return;
        if (!isSucceedRate(hero->isAwake() && allies().size() < enemies().size() ? 1000 : 200)) return;
        cast.move(hero->lastAttacker->getBeattackPosition(*hero, 0), FIGHT_CHARGE_TIME);
        cast.rise().run([this] { canTrigger = false; });
        cast.at(7_f).strike([this] { return HeroList{hero->lastAttacker}; }).rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI); }
    double getDamageRatio(const qyHero&) override {
        return sibling<qyZhangchunhua_4>() && hero->isAwake() && allies().size() == 1 ? 2 : 1;
    }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * getDamageRatio(target); }
};

/// She enters the dark. Its numbers are those of the blow with which she leaves it.
class qyZhangchunhua_1 final : public qyBaseSkill {
    void initMy() override {
        sequenceName = "skill1_1";
        skillDurationTime = 1_s;
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.opening().rise().run([this] { createBuff(*hero, BUFF_TYPE_MISC_ZHANGCHUNHUA); });
        cast.rest().retreat().undark().finish();
    }
};

/// An attack before which she strikes out of the dark, if she is in it.
class AttackFromTheDark : public qyBaseSkill {
    virtual void attack(Cast&) = 0;

    void action(Cast& cast) override {
        cast.aim();
        if (hero->is(EStatus::Dark)) {
            cast.charge().rise({.sequence = ANIMATION_SEQUENCE_PHYATTACK}).run([this] {
                isDarkStrike = true;
            });
            cast.at(8_f).strike().rest().retreat();
        }
        attack(cast.run([this] { isDarkStrike = false; }));
        auto* counter = sibling<qyZhangchunhua_3>();
        if (counter && !targetList.empty() && !isQteRedoing()) counter->canTrigger = true;
    }
    double getDamageRatio(const qyHero&) override { return figures().damageRatio; }
    double getDamageAbs(const qyHero&) override { return figures().getDamageAbsBase(); }
    const qyBaseSkill& figures() const { return *hero->skill(isDarkStrike ? 1 : skillSeqIndex); }

protected:
    void disarmFromTheDark(qyHero& target) {
        if (!hero->is(EStatus::Dark)) return;
        createBuff(target, BUFF_TYPE_MISC_JIAOXIE);
        buffs().removeHeroBuffById(*hero, BUFF_TYPE_MISC_ZHANGCHUNHUA);
    }

    bool isDarkStrike = false;
};

/// A stab at the enemy before her.
class qyZhangchunhua_0 final : public AttackFromTheDark {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void attack(Cast& cast) override { cast.charge().rise().at(8_f).strike().rest().retreat().finish(); }
    void onStruck(const Hit& hit) override { disarmFromTheDark(hit.target); }
};

/// A dagger thrown at the enemy with the most MP.
class qyZhangchunhua_2 final : public AttackFromTheDark {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 1.5;
    }
    void attack(Cast& cast) override { cast.rise().at(6_f).volley().rest().retreat().finishMissile(); }
    void onStruck(const Hit& hit) override {
        if (isDarkStrike || hit.damage > 0) disarmFromTheDark(hit.target);
    }
};

const bool added = qySkillSystem::add<qyZhangchunhua_0, qyZhangchunhua_1, qyZhangchunhua_2, qyZhangchunhua_3,
                                      qyZhangchunhua_4>(1015, "Zhangchunhua");

}  // namespace
