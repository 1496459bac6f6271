#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/FormBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Skills.h"

// XiahoudunSP punishes and outlasts: wounded he guards before every blow, and fallen he is called back by the
// ultimates of his side.

namespace {

/// Guards at his entrance, and before every skill once a fifth of his hit points is gone.
class qyXiahoudunSP_3 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::InitShow; }
    void action(Cast& cast) override {
        lastHp_ = hero->maxHp;
        guard(cast, "audio/sound/skill_buff1.mp3").finish();
    }
    void actionEx(Cast& cast) override {
        if ((lastHp_ - hero->curHp) / hero->maxHp >= 0.2) guard(cast, "audio/sound/rise_normal.mp3");
    }
    Cast& guard(Cast& cast, std::string_view cry) {
        cast.rise().at(14_f).sound(cry).run([this] {
            if (qyTargetHandler::columnHeros(*hero).size() == 1) {
                for (qyHero* enemy : enemies()) createControlBuff(*enemy, BUFF_TYPE_CONTROL_CHAOFENG);
            }
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_DEFEND_PHYSICMAGIC, 0.3, getDamageAbsBase(), 2);
        });
        return cast.rest();
    }

    double lastHp_ = 0;
};

/// Steals MP.
class qyXiahoudunSP_0 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Default); }
    void action(Cast& cast) override {
        cast.aim().weave<qyXiahoudunSP_3>().charge().rise({.effectAfter = 19_f}).at(19_f).strike();
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        if (hit.target.curMp > 1) stealMp(hit.target, 20);
    }
};

/// The bigger he and his enemy are, the harder it hits.
class qyXiahoudunSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp);
        damageRatio = 0;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyXiahoudunSP_3>().charge().rise().at(1_s).strike();
        cast.rest().undark().retreat().finish();
    }
    double getDamageAbs(const qyHero& target) override {
        return std::min(hero->maxHp * 1.2, getDamageAbsBase() + (hero->maxHp + target.maxHp) * 0.15);
    }
};

/// Leaps at the best fighter, the best mage and the toughest enemy, and silences those still in good health.
class qyXiahoudunSP_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Condition_MaxHp); }
    void action(Cast& cast) override {
        using enum ETargetType;
        HeroList chosen;
        for (const ETargetType rule : {Condition_MaxPhyAttack, Condition_MaxMagicAttack, Condition_MaxHp})
            chosen.add(selectTarget(sideType, rule).first());
        cast.aim(chosen).weave<qyXiahoudunSP_3>();
        for (qyHero* target : chosen) {
            cast.aimAnew([target] { return HeroList{target}; }).charge({});
            cast.rise().at(7_f).strike().rest().retreat();
        }
        cast.finish();
    }
    void onHurt(const Hit& hit) override {
        if (hit.target.getHpPercent() > 40) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
};

/// The fifth ultimate of his side calls him back; from then on neither heals nor shields reach him.
class qyXiahoudunSP_4 final : public qyBaseSkill {
    void initMy() override { hero->energy.show(5); }
    void onDied() override { createBuff(*hero, BUFF_TYPE_MISC_XIAHOUDUNSP); }
    void onUltimateEnded(const qyHero& caster) override {
        if (!hero->isDie() || &caster == hero || !caster.isSameSide(*hero)) return;
        hero->energy.addCount();
        if (!hero->energy.isFull()) return;
        hero->resurrect(hero, hero->maxHp * 0.2 + getDamageAbsBase());
        hero->energy.clearCount();
        hero->set(EStatus::BeyondHelp);
        popupSkillBubble();
        if (!hero->isDie()) view().animated(*hero, sequenceName, false);
        sound("audio/sound/rise_normal.mp3");
    }
};

const bool added =
    qySkillSystem::add<qyXiahoudunSP_0, qyXiahoudunSP_1, qyXiahoudunSP_2, qyXiahoudunSP_3, qyXiahoudunSP_4>(
        1104, "XiahoudunSP");

}  // namespace
