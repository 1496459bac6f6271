#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Skills.h"

// Dianwei at his last stand feeds on energy: each point hardens him, and three bring him back from death.

namespace {

/// Outnumbered, he cries out before his casts and gains energy. With three points he heals and throws twice.
class qyDianweiSP_3 final : public qyBaseSkill {
public:
    bool attackAdd = false;

private:
    void initMy() override { skillDurationTime = 37_f; }
    void actionEx(Cast& cast) override {
        attackAdd = false;
        if (enemies().size() <= allies().size()) return;
        cast.sound("audio/sound/rise_normal.mp3").rise().at(10_f).run([this] {
            attackAdd = hero->energy.has(3);
            if (attackAdd) hero->cure(hero, hero->physicAttack + getDamageAbsBase());
            hero->energy.addCount();
        });
        cast.rest();
    }
};

/// An axe for each of the two enemies with the fewest hit points; the more MP they have, the likelier it
/// stuns.
class qyDianweiSP_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 0.7;
        hero->energy.show(3);
        changesHit({EHitStep::RoundShield, 200}, EHitRole::Target, [this](double damage, Hit& hit) {
            const int points = hero->energy.getCount();
            return points > 0 ? hit.softened(damage * (1 - 0.2 * points)) : damage;
        });
    }
    void action(Cast& cast) override {
        isEncore_ = false;
        throwAxes(cast.aim().weave<qyDianweiSP_3>());
    }
    HeroList chooseTargets() override {
        HeroList weakest = qyBaseSkill::chooseTargets();
        std::ranges::stable_sort(weakest, {}, &qyHero::curHp);
        return heeding(weakest.size() > 2 ? HeroList{weakest[0], weakest[1]} : weakest);
    }
    void throwAxes(Cast& cast) {
        axesDue_ = targetList.size();
        cast.rise();
        for (std::size_t axe = 0; axe < axesDue_; ++axe)
            cast.at(axe == 0 ? 9_f : 16_f).volley([this, axe, target = targetList[axe]] {
                // He may have had to choose anew.
                launch(whoStandsFor(axe < targetList.size() ? *targetList[axe] : *target), *hero);
            });
        cast.at(16_f).rest().retreat().finishMissile(ECastEnd::LastMissile);
    }
    void onStruck(const Hit& hit) override {
        if (hit.killed) hero->energy.addCount();
        if (hit.damage > 0 && isSucceedRate(hit.target.curMp * 10))
            createControlBuff(hit.target, BUFF_TYPE_CONTROL_HUNMI);
        if (!isActioning() || --axesDue_ > 0) return;
        if (auto* cry = sibling<qyDianweiSP_3>(); cry && cry->attackAdd && !std::exchange(isEncore_, true))
            actFor(*this, [this](Cast& cast) { throwAxes(cast.aim()); });
    }

    std::size_t axesDue_ = 0;
    bool isEncore_ = false;
};

/// Energy and a shield; with three points, slaughter.
class qyDianweiSP_1 final : public qyBaseSkill {
    void initMy() override { skillDurationTime = 130_f; }
    void action(Cast& cast) override {
        cast.opening().weave<qyDianweiSP_3>().rise().at(28_f).sound("audio/sound/vo_male.mp3").run([this] {
            hero->energy.addCount();
        });
        cast.at(47_f).run([this] {
            createShield(*hero, BUFF_TYPE_SHIELD_PHYSICMAGIC, hero->physicAttack * 3 + getDamageAbsBase());
        });
        cast.at(70_f).run([this] {
            if (!hero->energy.has(3)) return;
            sound("audio/sound/rise_normal.mp3");
            createBuff(*hero, BUFF_TYPE_MISC_SHALU);
        });
        cast.rest().undark().retreat().finish();
    }
};

/// Leaps at the weakest enemy.
class qyDianweiSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        damageRatio = 2;
    }
    void action(Cast& cast) override {
        cast.aim().weave<qyDianweiSP_3>().rise().charge(19_f).at(49_f).strike().rest().retreat().finish();
    }
    void onStruck(const Hit& hit) override {
        if (hit.killed) hero->energy.addCount();
    }
};

/// Three points bring him back from death, as often as he has them.
class qyDianweiSP_4 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        hero->set(EStatus::KeepsEnergyOnDeath);
    }
    bool deathActionDue() const override { return hero->energy.has(3); }
    void action(Cast& cast) override {
        if (!deathActionDue()) return;
        hero->energy.clearCount();
        cast.wait(hero->getDiedDeltaTime()).rise().sound("audio/sound/rise_normal.mp3");
        cast.at(12_f)
            .run([this] { hero->resurrect(hero, hero->physicAttack * 3 + getDamageAbsBase()); })
            .rest()
            .finish();
    }
};

const bool added =
    qySkillSystem::add<qyDianweiSP_0, qyDianweiSP_1, qyDianweiSP_2, qyDianweiSP_3, qyDianweiSP_4>(
        1107, "DianweiSP");

}  // namespace
