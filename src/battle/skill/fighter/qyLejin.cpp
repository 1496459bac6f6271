#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Lejin catches his breath before every attack, and thrives on kills.

namespace {

/// A small heal before his attacks; awake, 10 MP too.
class qyLejin_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_BLOCK; }
    void actionEx(Cast& cast) override {
        cast.rise().at(5_f).run([this] {
            cure(*hero, hero->physicAttack * 0.1 + getDamageAbsBase());
            if (hero->isAwake()) hero->addMpAndTell(10);
        });
        cast.rest();
    }
};

/// A kill heals him and makes him stronger.
class qyLejin_4 final : public qyBaseSkill {
public:
    void celebrate(qyBaseSkill& killer, double healedShare) {
        actFor(killer, [&](Cast& cast) {
            cast.rise({.effectAfter = 8_f}).at(11_f).run([this, healedShare] {
                hero->addHp(hero, hero->maxHp * healedShare);
                view().cured(*hero, *hero);
                createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, 0.3, getDamageAbsBase(), 2);
            });
            cast.sound("audio/sound/skill_buff1.mp3").rest().retreat().finish();
        });
    }
};

/// An attack whose kill heals him; more so if, awake, he struck somebody cursed.
class LejinAttack : public qyBaseSkill {
protected:
    void comeBack(Cast& cast) {
        haveZuzhou_ = false;
        cast.retreat().run([this] {
            auto* reward = sibling<qyLejin_4>();
            if (reward && hasKilled) reward->celebrate(*this, haveZuzhou_ ? 0.3 : 0.2);
        });
        cast.finish();
    }
    bool noticesCurse(const qyHero& target) {
        const bool notices = hero->isAwake() && target.is(EStatus::Zuzhou);
        haveZuzhou_ = haveZuzhou_ || notices;
        return notices;
    }

private:
    bool haveZuzhou_ = false;
};

/// Sweeps a row; awake, he curses it.
class qyLejin_0 final : public LejinAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default, ESubTargetType::Row);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        comeBack(cast.aim().weave<qyLejin_3>().charge().rise({.effectAfter = 8_f}).at(12_f).strike().rest());
    }
    void onHurt(const Hit& hit) override {
        noticesCurse(hit.target);
        if (hero->isAwake()) createBuff(hit.target, BUFF_TYPE_MISC_ZUZHOU);
    }
};

/// Stuns the strongest enemy; awake, he burns the MP of a cursed one.
class qyLejin_1 final : public LejinAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxForce);
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        comeBack(cast.aim().opening().weave<qyLejin_3>().charge().rise().at(50_f).strike().rest().undark());
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        if (noticesCurse(hit.target)) hit.target.addMpAndTell(-20);
    }
};

/// Two blows that lock on to the weakest enemy.
class qyLejin_2 final : public LejinAttack {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 2;
        damageSectionCount = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyLejin_3>().charge().rise().targetEffect();
        comeBack(cast.at(13_f).strike().at(20_f).strike().rest());
    }
    void onHurt(const Hit& hit) override {
        createBuff(hit.target, BUFF_TYPE_MISC_SUODING);
        noticesCurse(hit.target);
    }
};

const bool added = qySkillSystem::add<qyLejin_0, qyLejin_1, qyLejin_2, qyLejin_3, qyLejin_4>(1008, "Lejin");

}  // namespace
