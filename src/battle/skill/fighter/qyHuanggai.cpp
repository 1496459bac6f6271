#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBaseTroopSkills.h"

// Huanggai taunts whomever he hurts, and strikes the harder the more he has suffered.

namespace {

/// Before each cast his wounds make him stronger for the turn; awake and at half his life, twice over.
class qyHuanggai_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        if (hero->getHpPercent() >= 100) return;
        cast.rise().at(15_f).run([this] {
            const double left = hero->getHpPercent();
            const double times = (100 - left) / 10 * (hero->isAwake() && left <= 50 ? 2 : 1);
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSIC, times * 0.03, times * getDamageAbsBase(), 1);
        });
        cast.rest();
    }
};

class qyHuanggai_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        missilePathType = EPathType::Bezier;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyHuanggai_4>().rise().at(8_f).volley().rest().finishMissile();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Five bombs, each of which hits everybody. Awake, they cost each enemy MP once.
class qyHuanggai_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageSectionCount = 5;
        missilePathType = EPathType::Bezier;
    }
    void action(Cast& cast) override {
        drained_.clear();
        cast.aim().opening().weave<qyHuanggai_4>().rise();
        for (const BattleTime frame : {29_f, 36_f, 42_f, 48_f, 59_f})
            cast.at(frame).volley([this] { throwBomb(); });
        cast.rest().undark().finishMissile(ECastEnd::LastMissile);
    }
    void throwBomb() {
        CombatPos to = getCombatHeroPos(targetList.first()->forceType, 5);
        to.x += battle().dice.random(-120, 120);
        to.y += battle().dice.random(-120, 120);
        launchAt({hero->position.x + 30, hero->position.y + 80}, to);
    }
    void hitTarget() override { strike(targetList); }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (!hero->isAwake() || drained_.contains(&hit.target)) return;
        drained_.add(&hit.target);
        hit.target.addMpAndTell(-30);
    }

    HeroList drained_;
};

/// A heavy blow from afar; awake it steals MP.
class qyHuanggai_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_1);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyHuanggai_4>().rise().at(10_f).targetEffect().at(15_f).strike().rest().finish();
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (hero->isAwake()) stealMp(hit.target, 20);
    }
};

/// His death strikes everybody; awake it marks his killer.
class qyHuanggai_3 final : public qyBaseDeathBlast {
    void onHurt(const Hit&) override {
        if (hero->isAwake() && hero->lastAttacker) createBuff(*hero->lastAttacker, BUFF_TYPE_MISC_SUODING);
    }
};

const bool added = qySkillSystem::add<qyHuanggai_0, qyHuanggai_1, qyHuanggai_2, qyHuanggai_3, qyHuanggai_4>(
    3012, "Huanggai");

}  // namespace
