#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// LvbuSP seeks out the strongest enemy for a duel. All damage that he deals is stored, and comes back in one
// arrow.

namespace {

/// His stance: in even rounds he hits harder, in odd ones he takes less; more so with every round.
class qyLvbuSP_3 final : public qyBaseSkill {
public:
    bool isAttacking() const { return round() % 2 == 0; }

private:
    int round() const { return battle().round.getCurRound(); }
    double getDamageRatio(const qyHero&) override { return 0.12 * round(); }
    void initMy() override {
        changesHit({EHitStep::RoundShield, 120}, EHitRole::Target, [this](double damage, Hit& hit) {
            return hit.softened(std::max(damage * (1 - (isAttacking() ? 0 : 0.15 * round())), 1.0));
        });
    }
    void actionEx(Cast& cast) override {
        cast.rise().at(40_f).run([this] {
            bubble(*hero,
                   isAttacking() ? ECombatBubble::PhysicMagicDamageUp : ECombatBubble::PhysicMagicDefendUp);
        });
        cast.sound("audio/sound/rise_normal.mp3").rest();
    }
};

/// Stores the damage of his attacks, and at five points of energy shoots it all at the weakest enemy.
class qyLvbuSP_4 final : public qyBaseSkill {
public:
    void store(qyBaseSkill& source, double damage) {
        saveDamageValue_ += damage;
        actFor(source);
    }

private:
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        cast.rise().sound("audio/sound/rise_normal.mp3").at(15_f).rest().retreat().offer([this](Cast& shot) {
            if (hero->energy.has(5)) shoot(shot);
        });
        cast.finish();
    }
    void onStruck(const Hit&) override { saveDamageValue_ = 0; }
    double getDamageAbs(const qyHero&) override { return saveDamageValue_ + getDamageAbsBase(); }

    void shoot(Cast& cast) {
        cast.aim().rise({.sequence = ANIMATION_SEQUENCE_SKILL2, .effect = false}).run([this] {
            hero->energy.clearCount();
        });
        cast.at(28_f).volley().sound("audio/sound/vo_male.mp3").rest().retreat().finishMissile();
    }

    double saveDamageValue_ = 0;
};

/// An attack on the strongest enemy, which gains from his stance and whose damage is stored.
class LvbuSPAttack : public qyBoostedSkill<qyLvbuSP_3> {
public:
    LvbuSPAttack() { aimAt(ESideType::Enemy, ETargetType::Condition_MaxForce); }

protected:
    bool isInAttackingStance() const { return booster() && sibling<qyLvbuSP_3>()->isAttacking(); }
    void storeAndFinish(Cast& cast) {
        cast.run([this] {
            if (auto* bank = sibling<qyLvbuSP_4>()) bank->store(*srcSkill, damageDealt);
        });
        cast.finish();
    }
    bool isBoosted(const qyHero&) override { return isInAttackingStance(); }
};

/// Always critical on the weaker. One blow more in the attacking stance, and one more after his second skill.
class qyLvbuSP_0 final : public LvbuSPAttack {
    void initMy() override { hero->energy.show(5); }
    void action(Cast& cast) override {
        cast.aim();
        if (srcSkill == this) cast.weave<qyLvbuSP_3>();
        const int blows = 1 + (srcSkill != this) + isInAttackingStance();
        for (int blow = 0; blow < blows; ++blow)
            cast.charge().rise({.effect = false}).at(31_f).strike().rest().retreat();
        storeAndFinish(cast);
    }
    void onHurt(const Hit&) override { hero->energy.addCount(); }
    bool isMustViolent(const qyHero& target) override { return target.force < hero->force; }
};

/// Shakes off his debuffs, and opens a duel with three blows that nobody dodges.
class qyLvbuSP_1 final : public LvbuSPAttack {
    void initMy() override {
        damageRatio = 3;
        damageSectionCount = 3;
        hero->set(EStatus::BreaksControlImmunity);
    }
    void action(Cast& cast) override {
        buffs().removeHeroAllDebuff(*hero);
        cast.aim()
            .opening()
            .weave<qyLvbuSP_3>()
            .rise({.effect = false})
            .sound("audio/sound/rise_normal.mp3")
            .rest();
        for (int blow = 0; blow < damageSectionCount; ++blow) {
            cast.rise({.sequence = "skill1_1", .effect = false}).charge(0_f);
            cast.at(13_f).strike([this] { return HeroList{targetList.first()}; }).wait(10_f);
        }
        cast.undark().animate("skill1_2").move(hero->getFixPosition(), 13_f).wait(32_f);
        storeAndFinish(cast.run([this] { hero->energy.addCount(); }));
    }
    void onHurt(const Hit& hit) override {
        qyHero& rival = hit.target;
        if (rival.isBigBoss() || rival.has(BUFF_TYPE_MISC_DUIJUE) || hero->has(BUFF_TYPE_MISC_DUIJUE)) return;
        if (!createBuff(rival, BUFF_TYPE_MISC_DUIJUE)) return;
        createBuff(*hero, BUFF_TYPE_MISC_DUIJUE);
        hero->targetDuijue = &rival;
        rival.sourceDuijue = hero;
    }
    bool isMustHit(const qyHero&) override { return true; }
};

/// Gathers MP and hit points, then attacks.
class qyLvbuSP_2 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_WIN; }
    void action(Cast& cast) override {
        cast.weave<qyLvbuSP_3>()
            .rise({.effect = false})
            .at(17_f)
            .run([this] { hero->addMpAndTell(30); })
            .sound("audio/sound/rise_normal.mp3");
        cast.at(27_f).run([this] { hero->cure(hero, hero->physicAttack + getDamageAbsBase()); });
        cast.rest().retreat().offer<qyLvbuSP_0>().finish();
    }
};

const bool added =
    qySkillSystem::add<qyLvbuSP_0, qyLvbuSP_1, qyLvbuSP_2, qyLvbuSP_3, qyLvbuSP_4>(4102, "LvbuSP");

}  // namespace
