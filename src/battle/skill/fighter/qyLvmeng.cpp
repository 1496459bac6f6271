/*
 * A fighter whose skills all turn on one shared counter, hero->energy. The skills he chooses from
 * weave in two helpers through actionEx(): one before the main action, which may add energy, and
 * one after it, which turns the energy into protection. The first skill either gathers and taunts
 * or, at three points, empties the counter for four blows. Since the counter changes during a
 * cast, the order of the steps decides which value each of them sees.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// Lvmeng bides his time and taunts. At three points of energy he falls on all enemies.

namespace {

/// After his skills he takes less damage by his energy.
class qyLvmeng_3 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_WIN; }
    void actionEx(Cast& cast) override {
        cast.rise({.effect = false}).at(15_f).run([this] {
            // Read when the step runs, so energy gained earlier in the same cast counts. Two
            // points give a ratio of 0.4 and twice the flat part.
            const int count = hero->energy.getCount();
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC, 0.2 * count,
                       getDamageAbsBase() * count, 2);
        });
        cast.at(40_f);
    }
};

/// With two of Wu on his side he gains strength and energy before his skills.
class qyLvmeng_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_WIN; }
    void actionEx(Cast& cast) override {
        if (battle().getLiveCountryCount(hero->forceType, ECountryType::Wu) < 2) return;
        cast.rise({.effect = false}).at(15_f).run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.4, getDamageAbsBase(), 2);
            hero->energy.addCount();
        });
        cast.at(40_f);
    }
};

/// Gathers energy and taunts an enemy, or spends it on four blows that taunt all.
class qyLvmeng_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = "skill1_1";
        skillDurationTime = 40_f;
        damageRatio = 1.5;
        damageSectionCount = 4;
        hero->energy.show(3);
    }
    // Three points may be there from the start, for instance after his other skills. Then he
    // attacks at once, without the two helpers.
    void action(Cast& cast) override { hero->energy.has(3) ? actionAttack(cast) : actionAddEnergy(cast); }
    void onHurt(const Hit& hit) override { taunt(hit.target); }

    void actionAddEnergy(Cast& cast) {
        cast.weave<qyLvmeng_4>()
            .rise({.effect = false})
            .at(38_f)
            .effect(30050002)
            .sound("audio/sound/rise_normal.mp3")
            .run([this] {
                hero->energy.addCount();
                // Picks a single enemy here and leaves targetType alone, because the four blows
                // still need the wide aim.
                for (qyHero* enemy : selectTarget(sideType, ETargetType::Random_1)) taunt(*enemy);
            });
        // The protection comes first, while the energy is still unspent. The check waits inside
        // the offered step, so it sees what this cast has gathered, and the blows can follow in
        // the same turn.
        cast.rest().retreat().weave<qyLvmeng_3>().offer([this](Cast& next) {
            if (hero->energy.has(3)) actionAttack(next);
        });
        cast.finish();
    }
    void actionAttack(Cast& cast) {
        const CombatPos middle = ahead(hero->forceType, getCombatHeroPos(hero->forceType, 5), 80);
        cast.aim()
            .rise()
            .run([this] { hero->energy.clearCount(); })
            .sound("audio/sound/attact_daoshi_skill1.mp3");
        cast.at(47_f).groundEffect({middle.x, middle.y - 80});
        // Four strikes to match damageSectionCount. Each one that hurts an enemy taunts him again
        // through onHurt().
        cast.at(55_f).strike().at(64_f).strike().at(73_f).strike().at(83_f).strike().wait(18_f).finish();
    }
    void taunt(qyHero& enemy) { createControlBuff(enemy, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Hits all enemies and may weaken them.
class qyLvmeng_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        sequenceName = "skill1_3";
        skillDurationTime = 45_f;
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim()
            .opening()
            .weave<qyLvmeng_4>()
            .rise()
            .sound("audio/sound/vo_male.mp3")
            .at(30_f)
            .strike()
            .rest()
            .retreat();
        // The point is added after the protection, which therefore doesn't grow with it until a
        // later skill.
        cast.weave<qyLvmeng_3>().undark().run([this] { hero->energy.addCount(); }).finish();
    }
    void onHurt(const Hit& hit) override {
        // The same buff type that strengthens him in qyLvmeng_4, turned into a weakness by the
        // negative ratio.
        if (isSucceedRate(300)) createBuff(hit.target, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, -0.25, 0, 2);
    }
};

/// Heals himself, and more by his energy.
class qyLvmeng_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Self); }
    void action(Cast& cast) override {
        cast.aim().weave<qyLvmeng_4>().rise().at(13_f).run([this] {
            // With 10000 maximum hit points and two points of energy this is 1500 + 1000 plus the
            // flat part. The energy isn't spent, so the protection woven in afterwards uses it
            // too.
            hero->addHp(
                hero, hero->maxHp * 0.15 + getDamageAbsBase() + hero->energy.getCount() * hero->maxHp * 0.05);
        });
        cast.rest().retreat().weave<qyLvmeng_3>().finish();
    }
};

const bool added =
    qySkillSystem::add<qyLvmeng_0, qyLvmeng_1, qyLvmeng_2, qyLvmeng_3, qyLvmeng_4>(3005, "Lvmeng");

}  // namespace
