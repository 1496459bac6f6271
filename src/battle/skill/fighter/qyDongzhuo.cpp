#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/qyBoostedSkill.h"

// A tyrant who taunts, heals himself and swells when he is nearly beaten.

namespace {

/// Once, before the first cast at three tenths of his hit points, he grows by half.
class qyDongzhuo_4 final : public qyBaseSkill {
    void initMy() override { sequenceName = ANIMATION_SEQUENCE_SHOW; }
    void actionEx(Cast& cast) override {
        if (hero->getHpPercent() > 30 || !isFirstTime()) return;
        cast.rise().at(17_f).run([this] {
            if (!hero->isAwake()) hero->addMpAndTell(30);
            hero->addBuffMaxHp(hero, 0.5 + getDamageAbsBase() / hero->baseMaxHp());
            bubble(*hero, ECombatBubble::MaxHpUp, 0.8_s);
        });
        cast.rest();
    }
};

/// He heals; awake also after his other casts, once in a round.
class qyDongzhuo_2 final : public qyBaseSkill {
    void action(Cast& cast) override { heal(cast.weave<qyDongzhuo_4>()).finish(); }
    void actionEx(Cast& cast) override {
        const int round = battle().round.getCurRound();
        if (hero->isAwake() && std::exchange(lastRound_, round) != round) heal(cast);
    }
    Cast& heal(Cast& cast) {
        cast.rise().at(22_f).run([this] { cure(*hero, hero->maxHp * 0.2 + getDamageAbsBase()); });
        return cast.rest().retreat();
    }

    int lastRound_ = 0;
};

/// Adds to his normal attack. Awake, his entrance gives those of Qun a tenth of his hit points.
class qyDongzhuo_3 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Self, ETargetType::Random_5);
        passiveTriggerType = EPassiveTriggerType::InitShow;
        sequenceName = ANIMATION_SEQUENCE_SHOW;
        damageRatio = 0.2;
    }
    void action(Cast& cast) override {
        if (!hero->isAwake()) return;
        cast.rise().at(10_f).aimAnew().each([this](qyHero& ally) {
            if (!ally.isCountryQun()) return;
            ally.addBuffMaxHp(hero, hero->maxHp * 0.1 / ally.baseMaxHp());
            bubble(ally, ECombatBubble::MaxHpUp);
        });
        cast.sound("audio/sound/skill_buff1.mp3").rest().finish();
    }
};

/// Taunts; his heal may follow a blow on an enemy that already had a debuff.
class qyDongzhuo_0 final : public qyBoostedSkill<qyDongzhuo_3> {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().weave<qyDongzhuo_4>().charge().rise().at(10_f).strike().rest().retreat();
        if (!targetList.empty() && buffs().heroHasDebuffThisRound(*targetList.first()))
            cast.weave<qyDongzhuo_2>();
        cast.finish();
    }
    void onHurt(const Hit& hit) override {
        if (!isQteRedoing()) createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
    }
};

/// Three blows on all enemies, each of which may silence.
class qyDongzhuo_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
        damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qyDongzhuo_4>().rise().at(32_f).sound("audio/sound/sunquan_skill1.mp3");
        cast.at(35_f).strike().at(43_f).strike().undark().at(53_f).strike();
        cast.rest().retreat().weave<qyDongzhuo_2>().finish();
    }
    void onHurt(const Hit& hit) override {
        if (isSucceedRate((hero->isAwake() ? 500 : 300) / 3.0))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHENMO);
    }
};

const bool added = qySkillSystem::add<qyDongzhuo_0, qyDongzhuo_1, qyDongzhuo_2, qyDongzhuo_3, qyDongzhuo_4>(
    4011, "Dongzhuo");

}  // namespace
