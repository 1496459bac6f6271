#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// LingtongSP robs whoever has most MP. Every fifth theft earns him an ultimate for free.

namespace {

/// Unless an enemy is stunned, he shields himself and an ally before his attacks, and grows stronger for
/// good.
class qyLingtongSP_3 final : public qyBaseSkill {
    void actionEx(Cast& cast) override {
        if (!enemies().where([](const qyHero& enemy) { return enemy.is(EStatus::Hunmi); }).empty()) return;
        targetList = selectTarget(ESideType::Self, ETargetType::Random_1_EXCLUDESELF);
        cast.rise().at(10_f).each([this](qyHero& ally) { createBuff(ally, BUFF_TYPE_SHIELD_PANSHIDUN); });
        cast.run([this] {
            createBuff(*hero, BUFF_TYPE_PROPERTY_DAMAMGE_PHYSICMAGIC, 0.3, getDamageAbsBase(), 1000);
            createBuff(*hero, BUFF_TYPE_SHIELD_PANSHIDUN);
        });
        cast.sound("audio/sound/rise_normal.mp3").rest();
    }
};

/// Counts his thefts, and makes the ultimate that they earn him harder.
class qyLingtongSP_4 final : public qyBaseSkill {
    void initMy() override {
        hero->energy.show(5);
        damageRatio = 0;
    }
};

/// An attack that steals MP, and that the ultimate follows on a full count.
class LingtongSPTheft : public qyBaseSkill {
public:
    LingtongSPTheft() { aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp); }

protected:
    void rob(qyHero& target, double most) {
        if (stealMp(target, most) > 0 && sibling<qyLingtongSP_4>()) hero->energy.addCount();
    }
    void comeBack(Cast& cast) {
        cast.retreat().run([this] {
            if (hero->energy.isFull() && hero->bigSkill->actFor(*srcSkill)) hero->energy.clearCount();
        });
        cast.finish();
    }
};

/// Stuns an enemy who keeps more than 50 MP.
class qyLingtongSP_0 final : public LingtongSPTheft {
    void action(Cast& cast) override {
        cast.aim().weave<qyLingtongSP_3>().rise({.effect = false}).charge(16_f).at(26_f).riseEffect();
        comeBack(cast.at(53_f).sound("audio/sound/rise_normal.mp3").at(54_f).strike().rest());
    }
    void onHurt(const Hit& hit) override {
        rob(hit.target, 20);
        if (hit.target.curMp > 50) createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
    }
};

/// Strikes again if the enemy still has more MP than he.
class qyLingtongSP_1 final : public qyBoostedSkill<qyLingtongSP_4, LingtongSPTheft> {
    void initMy() override { damageRatio = 3; }
    void action(Cast& cast) override {
        cast.aim()
            .opening()
            .weave<qyLingtongSP_3>()
            .rise({.effect = false})
            .charge(16_f)
            .at(21_f)
            .riseEffect();
        cast.at(51_f).strike().at(72_f).each([this](qyHero& target) {
            if (target.curMp > hero->curMp) hurt(target);
        });
        comeBack(cast.rest().undark());
    }
    void onHurt(const Hit& hit) override { rob(hit.target, 30); }
};

/// Robs from afar, and shields two of his side.
class qyLingtongSP_2 final : public LingtongSPTheft {
    void initMy() override { damageRatio = 2; }
    void action(Cast& cast) override {
        cast.aim().weave<qyLingtongSP_3>().rise().at(30_f).strike().run([this] {
            for (qyHero* ally : selectAllies(ETargetType::Random_2))
                createBuff(*ally, BUFF_TYPE_SHIELD_PANSHIDUN);
        });
        comeBack(cast.rest());
    }
    void onHurt(const Hit& hit) override {
        effect(hit.target, skillRecord->targetEffectId);
        rob(hit.target, 30);
    }
};

const bool added =
    qySkillSystem::add<qyLingtongSP_0, qyLingtongSP_1, qyLingtongSP_2, qyLingtongSP_3, qyLingtongSP_4>(
        3109, "LingtongSP");

}  // namespace
