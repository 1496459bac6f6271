#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// A guard of the front line, who taunts and lives on the wounds he deals.

namespace {

/// Lets his normal attack taunt, and heals him by a fifth of its damage.
class qyChenwu_2 final : public qyBaseSkill {
public:
    void feedOn(double damage) {
        popupSkillBubble();
        cure(*hero, damage * 0.2 + getDamageAbsBase());
    }
};

class qyChenwu_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().charge().rise().at(8_f).strike().rest().retreat().run([this] {
            if (thirst() && damageDealt > 0) thirst()->feedOn(damageDealt);
        });
        cast.finish();
    }
    void onHurt(const Hit& hit) override {
        if (thirst()) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
    }
    qyChenwu_2* thirst() const { return isQteRedoing() ? nullptr : sibling<qyChenwu_2>(); }
};

/// For two turns he takes a quarter of physical damage.
class qyChenwu_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Self); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(1_s).run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSIC, 0.75, getDamageAbsBase(), 2);
        });
        cast.rest().undark().retreat().finish();
    }
};

const bool added = qySkillSystem::add<qyChenwu_0, qyChenwu_1, qyChenwu_2>(3019, "Chenwu");

}  // namespace
