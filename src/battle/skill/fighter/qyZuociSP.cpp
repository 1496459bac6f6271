#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/FormBuffs.h"
#include "battle/skill/Skills.h"
#include "battle/skill/qyBoostedSkill.h"

// ZuociSP confuses his enemies and saves up energy, each point of which is one more strike of his ultimate.

namespace {

/// From this count on the ultimate follows for free. The last gain may carry it further.
constexpr int kEnergyToRelease = 10;

/// While he is banished his normal attack seeks the weakest, is harder and confuses.
class qyZuociSP_4 final : public qyBaseSkill {
    void initMy() override { damageRatio = 0.5; }
};

bool hasBanishedArt(const qyHero& hero) {
    return hero.has(BUFF_TYPE_MISC_FANGZHU) && siblingOf<qyZuociSP_4>(hero);
}

/// Strikes anybody, once and once more for each point of energy; confuses.
class qyZuociSP_1 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_1); }
    void action(Cast& cast) override {
        cast.aim().opening().rise().at(28_f);
        for (int blow = 0; blow <= hero->energy.getCount(); ++blow) {
            cast.run([this] { hero->energy.clearCount(); }).aimAnew([this, first = targetList] {
                const HeroList next = selectTarget(sideType, targetType);
                return next.empty() ? first : next;
            });
            cast.targetEffect().strike().wait(8_f);
        }
        cast.rest().undark().finish();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_CONTROL_HUNLUAN); }
};

/// A hit gives him energy for every enemy of Qun, as which the confused count.
class qyZuociSP_0 final : public qyBoostedSkill<qyZuociSP_4, qyBaseMissileAttack> {
    void initMy() override {
        hitFrame = 9_f;
        hero->energy.show(2 * kEnergyToRelease);
        hero->reviveSequence = ANIMATION_SEQUENCE_SKILL4;
    }
    void action(Cast& cast) override {
        targetType = hasBanishedArt(*hero) ? ETargetType::Condition_MinHpPercent : ETargetType::Default;
        qyBaseMissileAttack::action(cast);
    }
    void onHurt(const Hit& hit) override {
        if (hasBanishedArt(*hero)) createBuff(hit.target, BUFF_TYPE_CONTROL_HUNLUAN);
        hero->energy.addCount(battle().getLiveCountryCount(enemySide(), ECountryType::Qun));
        // He may have cast his ultimate while the missile still flew.
        if (isActioning() && !isQteRedoing() && hero->energy.has(kEnergyToRelease))
            sibling<qyZuociSP_1>()->actFor(*this);
    }
    bool isBoosted(const qyHero&) override { return hasBanishedArt(*hero); }
};

/// Turns all the MP of the enemy who has most into energy, and confuses it.
class qyZuociSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().rise().targetEffect().at(24_f).strike().rest(54_f);
        cast.offer<qyZuociSP_1>([this] { return hero->energy.has(kEnergyToRelease); }).finish();
    }
    void onHurt(const Hit& hit) override {
        hero->energy.addCount(static_cast<int>(hit.target.curMp / 10));
        if (hit.target.curMp > 1) hit.target.addMpAndTell(-hit.target.curMp);
        createBuff(hit.target, BUFF_TYPE_CONTROL_HUNLUAN);
        if (hasBanishedArt(*hero)) createBuff(hit.target, BUFF_TYPE_CONTROL_HUNLUAN);
    }
};

/// He rises once, banished and with five energy.
class qyZuociSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        damageRatio = 2;
    }
    bool deathActionDue() const override { return !triggered; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.lastBreath(hero->getAnimDuration(sequenceName)).at(28_f).run([this] {
            resurrect(*hero, cureValue(), skillRecord->riseEffectId);
            createBuff(*hero, BUFF_TYPE_MISC_FANGZHU);
            hero->energy.addCount(5);
        });
        cast.rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qyZuociSP_0, qyZuociSP_1, qyZuociSP_2, qyZuociSP_3, qyZuociSP_4>(4104, "ZuociSP");

}  // namespace
