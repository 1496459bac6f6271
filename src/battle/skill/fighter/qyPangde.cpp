#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Pangde lends his own hit points to his side.

namespace {

/// A last stand before his other skills, at three tenths of his hit points or less.
class qyPangde_4 final : public qyBaseSkill {
    void actionEx(Cast& cast) override {
        if (hero->getHpPercent() > 30) return;
        cast.rise().at(18_f).run([this] {
            cure(*hero, hero->physicAttack * 0.1 + getDamageAbsBase());
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.5, 0, 1);
        });
        cast.rest();
    }
};

class qyPangde_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().weave<qyPangde_4>().charge().rise().at(14_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Shields everybody.
class qyPangde_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyPangde_4>().rise().at(27_f).targetEffect().each([this](qyHero& ally) {
            createShield(ally, BUFF_TYPE_SHIELD_PHYSICMAGIC, hero->maxHp * 0.2 + getDamageAbsBase());
        });
        cast.rest().undark().retreat().finish();
    }
};

/// Shakes off his debuffs and heals himself.
class qyPangde_2 final : public qyBaseSkill {
    void action(Cast& cast) override {
        cast.weave<qyPangde_4>().rise().at(15_f).run([this] {
            buffs().removeHeroAllDebuff(*hero);
            hero->cure(hero, hero->physicAttack + getDamageAbsBase());
        });
        cast.rest().retreat().finish();
    }
};

/// His entrance gives everybody a tenth of his hit points on top.
class qyPangde_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
    }
    void action(Cast& cast) override {
        cast.rise().at(10_f).aimAnew().each([this](qyHero& ally) {
            ally.addBuffMaxHp(hero, (hero->maxHp * 0.1 + getDamageAbsBase()) / ally.baseMaxHp());
            bubble(ally, ECombatBubble::MaxHpUp);
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyPangde_0, qyPangde_1, qyPangde_2, qyPangde_3, qyPangde_4>(4004, "Pangde");

}  // namespace
