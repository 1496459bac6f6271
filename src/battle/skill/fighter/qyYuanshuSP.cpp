#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// YuanshuSP confuses his enemies, which makes them count as Qun, and Qun can hardly hurt him. Both give
// energy for an ultimate that costs no MP.

namespace {

class qyYuanshuSPSpell : public qyBaseSkill {
protected:
    void confuse(qyHero& enemy) {
        createBuff(enemy, BUFF_TYPE_CONTROL_HUNLUAN);
        hero->energy.addCount();
    }
};

/// Ends all confusion, and strikes the weakest enemy once more for each that it ended.
class qyYuanshuSP_1 final : public qyYuanshuSPSpell {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        const std::size_t strikes = confused().size() + 1;
        cast.aim().opening().rise().bombEffect(skillRecord->riseAttackEffectId).run([this] {
            for (qyHero* enemy : confused()) {
                effect(*enemy, skillRecord->targetEffectId);
                buffs().removeHeroBuffById(*enemy, BUFF_TYPE_CONTROL_HUNLUAN);
            }
        });
        cast.at(50_f);
        for (std::size_t i = 0; i < strikes; ++i)
            cast.each([this](qyHero& target) { effect(target, skillRecord->flyEffectId); })
                .wait(10_f)
                .strike();
        cast.rest().undark().retreat().finish();
    }
    HeroList confused() const {
        return enemies().where([](const qyHero& enemy) { return enemy.is(EStatus::Hunluan); });
    }
    void onHurt(const Hit& hit) override {
        if (!hit.target.isCountryQun()) confuse(hit.target);
    }
    double getDamageRatio(const qyHero& target) override { return target.isTiliHero() ? 1.2 : 1; }
};

/// With full energy his next skill is his ultimate, and he hits harder.
class qyYuanshuSP_3 final : public qyBaseSkill {
public:
    bool usurp(qyBaseSkill& skill) {
        if (!hero->energy.isFull() || !sibling<qyYuanshuSP_1>()->actFor(skill)) return false;
        createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.3, getDamageAbsBase(), 2);
        popupSkillBubble();
        hero->energy.clearCount();
        return true;
    }
};

/// Confuses the enemy with most MP; one of Qun loses MP instead.
class qyYuanshuSP_0 final : public qyYuanshuSPSpell {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        hero->energy.show(5);
    }
    void action(Cast& cast) override {
        if (auto* third = sibling<qyYuanshuSP_3>(); third && !isQteRedoing() && third->usurp(*this)) return;
        cast.aim().rise().at(1_s).targetEffect().wait(0.1_s).strike().rest().finish();
    }
    void onHurt(const Hit& hit) override {
        hit.target.isCountryQun() ? hit.target.addMpAndTell(-20) : confuse(hit.target);
    }
};

/// Confuses two enemies; twice as hard on units of stamina, and it steals MP from those of intelligence.
class qyYuanshuSP_2 final : public qyYuanshuSPSpell {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_2); }
    void action(Cast& cast) override {
        if (auto* third = sibling<qyYuanshuSP_3>(); third && third->usurp(*this)) return;
        cast.aim().rise().at(1_s).targetEffect().wait(0.1_s).strike().rest().finish();
    }
    void onHurt(const Hit& hit) override {
        confuse(hit.target);
        if (hit.target.isIntelligenceHero()) stealMp(hit.target, 10);
    }
    double getDamageRatio(const qyHero& target) override { return target.isTiliHero() ? 2 : 1; }
    double getDamageAbs(const qyHero& target) override { return getDamageAbsBase() * getDamageRatio(target); }
};

/// Hits from Qun count half and give him energy.
class qyYuanshuSP_4 final : public qyBaseSkill {
    void initMy() override {
        damageRatio = 0.5;
        changesHit({EHitStep::DongBuff, 30}, EHitRole::Target, [this](double damage, Hit& hit) {
            if (!hit.attacker.isCountryQun()) return damage;
            hero->energy.addCount();
            return hit.softened(lessened(damage, hit));
        });
    }
};

const bool added =
    qySkillSystem::add<qyYuanshuSP_0, qyYuanshuSP_1, qyYuanshuSP_2, qyYuanshuSP_3, qyYuanshuSP_4>(
        4113, "YuanshuSP");

}  // namespace
