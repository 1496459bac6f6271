#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// Caiwenji heals. Her music stays with those she plays for, and heals them again after the next blow.

namespace {

bool isCaiwenji(const qyHero& unit);

/// Heals its unit once, when a cast has hit it and it lives. The thanks go to a Caiwenji of the side.
class qyMiscQinyin final : public qyBaseBuff {
    void carrierStruck() override {
        constexpr int kNotes = 40080021;
        if (hero->isDie()) return;
        qyHero* player = battle().getLivedHeros(hero->forceType).where(isCaiwenji).first();
        hero->addHp(player ? player : hero, param1);
        battle().view.effect(*hero, kNotes, {});
        battle().buffs.removeHeroBuffById(*hero, buffId());
    }
};
const BuffKinds kinds{BuffKind(BUFF_TYPE_MISC_QINYIN).by<qyMiscQinyin>()};

/// Makes her other heals stronger while she hears her own music.
class qyCaiwenji_3 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.5; }
};

class qyCaiwenjiHeal : public qyBoostedSkill<qyCaiwenji_3> {
protected:
    bool isBoosted(const qyHero& unit) override { return unit.has(BUFF_TYPE_MISC_QINYIN); }
    void cureAndShow(qyHero& ally) { cure(ally, cureValue(), skillRecord->targetEffectId); }
};

/// Heals three allies and leaves her music with them.
class qyCaiwenji_0 final : public qyCaiwenjiHeal {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_3);
        damageRatio = 0.5;
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(10_f).each([this](qyHero& ally) {
            cureAndShow(ally);
            createBuff(ally, BUFF_TYPE_MISC_QINYIN, hero->magicAttack * 0.5 + getDamageAbs(ally), 0, 30);
        });
        cast.rest().finish();
    }
};

bool isCaiwenji(const qyHero& unit) { return siblingOf<qyCaiwenji_0>(unit) != nullptr; }

/// Heals everybody.
class qyCaiwenji_1 final : public qyCaiwenjiHeal {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        damageRatio = 0.75;
    }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(10_f).each([this](qyHero& ally) { cureAndShow(ally); });
        cast.rest().undark().finish();
    }
};

/// Heals the weakest ally.
class qyCaiwenji_2 final : public qyCaiwenjiHeal {
    void initMy() override { aimAt(ESideType::Self, ETargetType::Condition_MinHpPercent); }
    void action(Cast& cast) override {
        cast.aim().rise().at(10_f).each([this](qyHero& ally) { cureAndShow(ally); }).rest().finish();
    }
};

/// Seals and weakens who killed her.
class qyCaiwenji_4 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Default);
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
    }
    void action(Cast& cast) override {
        if (!hero->lastAttacker) return;
        cast.aim().lastBreath().at(COMBAT_DEATHATTACK_HITFRAME).run([this] {
            qyHero* killer = hero->lastAttacker;
            if (!killer || killer->isDie()) return;
            hurt(*killer);
            createControlBuff(*killer, BUFF_TYPE_CONTROL_FENGYIN);
            createBuff(*killer, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, -0.2, -getDamageAbsBase(), 3);
            effect(*killer, skillRecord->targetEffectId);
        });
        cast.rest().finish();
    }
};

const bool added = qySkillSystem::add<qyCaiwenji_0, qyCaiwenji_1, qyCaiwenji_2, qyCaiwenji_3, qyCaiwenji_4>(
    4008, "Caiwenji");

}  // namespace
