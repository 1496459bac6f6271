#include "battle/buff/kind/ControlBuffs.h"
#include "battle/skill/Manoeuvres.h"

// XunyouSP curses his enemies and lives on the cursed.

namespace {

/// His skills are harder on the cursed, and heal him by what they do to them.
class qyXunyouSP_3 final : public qyBaseSkill {};

/// He rises again at his killer's cost. That takes three rounds to be ready again, in which his hits curse.
class qyXunyouSP_4 final : public qyBaseSkill {
public:
    bool isSpent() const { return spentInRound_.has_value(); }

private:
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::DeathAttack;
        sequenceName = "skill4_2";
        skillDurationTime = 20_f;
    }
    void action(Cast& cast) override {
        if (isSpent()) return;
        spentInRound_ = battle().round.getAccumRound();
        cast.rise().at(0.5_s).run([this] {
            resurrect(*hero, cureValue());
            if (qyHero* killer = hero->lastAttacker) killer->addMpAndTell(-killer->curMp);
        });
        cast.rest().run([this] { endCast(); });
    }
    void newRound(int) override {
        if (isSpent() && battle().round.getAccumRound() - *spentInRound_ >= 3) spentInRound_.reset();
    }

    std::optional<int> spentInRound_;
};

class qyXunyouSPSpell : public qyBaseSkill {
protected:
    void feedAndCurse(const Hit& hit) {
        if (bonusOn(hit.target)) cure(*hero, hit.damage);
        if (const auto* revival = sibling<qyXunyouSP_4>(); revival && revival->isSpent())
            createBuff(hit.target, BUFF_TYPE_MISC_ZUZHOU);
    }

private:
    const qyBaseSkill* bonusOn(const qyHero& target) const {
        return target.has(BUFF_TYPE_MISC_ZUZHOU) ? sibling<qyXunyouSP_3>() : nullptr;
    }
    double getDamageRatio(const qyHero& target) override { return damageRatio * (bonusOn(target) ? 1.3 : 1); }
    double getDamageAbs(const qyHero& target) override {
        const qyBaseSkill* bonus = bonusOn(target);
        return getDamageAbsBase() + (bonus ? bonus->getDamageAbsBase() : 0);
    }
};

/// Two missiles: the cursed give him energy, the others lose MP.
class qyXunyouSP_0 final : public qyXunyouSPSpell {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_2);
        damageRatio = 0.5;
        hero->energy.show(5);
    }
    void action(Cast& cast) override { cast.aim().rise().at(0.9_s).volley().rest().finishMissile(); }
    void onHurt(const Hit& hit) override {
        hit.target.has(BUFF_TYPE_MISC_ZUZHOU) ? hero->energy.addCount() : hit.target.addMpAndTell(-10);
        feedAndCurse(hit);
    }
};

/// Strikes everybody, and spends each point of energy on some debuff for a survivor.
class qyXunyouSP_1 final : public qyXunyouSPSpell {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        survivors_.clear();
        cast.aim().opening().rise().bombEffect(skillRecord->targetEffectId).at(65_f).strike().run([this] {
            for (; !survivors_.empty() && hero->energy.getCount() > 0; hero->energy.decCount())
                afflictAtRandom(*hero, {anySurvivor()});
        });
        cast.rest().undark().finish();
    }
    void onHurt(const Hit& hit) override {
        if (!hit.killed) survivors_.add(&hit.target);
    }
    qyHero* anySurvivor() const {
        const int last = static_cast<int>(survivors_.size()) - 1;
        return survivors_[static_cast<std::size_t>(battle().dice.random(0, last))];
    }

    HeroList survivors_;
};

/// Curses one more enemy and hands its MP to each of his side. With all cursed, it strikes them all.
class qyXunyouSP_2 final : public qyXunyouSPSpell {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        damageRatio = 2;
    }
    HeroList chooseTargets() override {
        HeroList uncursed =
            enemies().where([](const qyHero& enemy) { return !enemy.has(BUFF_TYPE_MISC_ZUZHOU); });
        qyTargetHandler::randomTargetList(battle(), uncursed);
        robs_ = !uncursed.empty();
        return robs_ ? heeding({uncursed.first()}) : qyXunyouSPSpell::chooseTargets();
    }
    void action(Cast& cast) override { cast.aim().rise().targetEffect().at(35_f).strike().rest().finish(); }
    void onHurt(const Hit& hit) override {
        feedAndCurse(hit);
        if (!robs_) return;
        createBuff(hit.target, BUFF_TYPE_MISC_ZUZHOU);
        const double loot = std::ceil(hit.target.curMp);
        if (loot > 0) {
            for (qyHero* ally : allies()) ally->addMpAndTell(loot);
        }
        hit.target.addMpAndTell(-loot);
    }

    bool robs_ = false;
};

const bool added = qySkillSystem::add<qyXunyouSP_0, qyXunyouSP_1, qyXunyouSP_2, qyXunyouSP_3, qyXunyouSP_4>(
    1116, "XunyouSP");

}  // namespace
