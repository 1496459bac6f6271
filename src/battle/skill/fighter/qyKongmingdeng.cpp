#include "battle/skill/Skills.h"

// The sky lantern goes for the sturdiest enemy, and rains fire on the whole enemy grid.

namespace {

/// Rams the enemy before each shot.
class qyKongmingdeng_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp);
        damageRatio = 0.2;
    }
    void actionEx(Cast& cast) override {
        cast.aim(srcSkill->targetList).charge().rise().at(15_f).aimAnew().strike().rest().retreat();
    }
};

/// Shoots the enemy with most hit points.
class qyKongmingdeng_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp);
        damageRatio = 0.7;
    }
    void action(Cast& cast) override {
        cast.aim().weaveInCombosToo<qyKongmingdeng_2>().rise().at(11_f).volley().rest().finishMissile();
    }
};

/// Three waves of bombs, each on all nine slots in any order.
class qyKongmingdeng_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
        damageSectionCount = 3;
        missilePathType = EPathType::Bezier;
    }
    void action(Cast& cast) override {
        if (cast.aim(); targetList.empty()) return;
        cast.opening().rise().at(25_f).undark();
        for (int wave = 0; wave < damageSectionCount; ++wave) rain(cast);
        cast.rest().retreat().finish();
    }

    void rain(Cast& cast) {
        std::vector slots{1, 2, 3, 4, 5, 6, 7, 8, 9};
        for (int left = 8; left >= 0; --left) {
            const auto next = slots.begin() + battle().dice.random(0, left);
            cast.wait(fromSeconds(0.065 + battle().dice.randomRange(0, 0.095)));
            cast.volley([this, slot = *next] { bomb(slot); });
            slots.erase(next);
            if (left % 4 == 1) cast.sound("audio/sound/bomb_2.mp3");
        }
    }
    void bomb(int slot) {
        qyHero* target = battle().getHeroOnSlot(enemySide(), slot);
        if (targetList.contains(target)) return launch(*target, *hero);
        launchAt({hero->position.x + 30, hero->position.y + 80}, getCombatHeroPos(enemySide(), slot));
    }
};

const bool added =
    qySkillSystem::add<qyKongmingdeng_0, qyKongmingdeng_1, qyKongmingdeng_2>(19, "Kongmingdeng");

}  // namespace
