/*
 * Ties the five skills of fighter 3105 together through hero->energy. The passive qySunjianSP_3
 * adds a point when a blow triggers it, and the three attacks weave it in right after aiming,
 * where a full bar buys an extra qySunjianSP_2. That extra blow runs through actionEx, which
 * doesn't weave the passive again, so it can't set itself off. qySunjianSP_1 and qySunjianSP_2
 * both leave the DONGYAO buff, and the latter looks for it to take MP.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/MiscBuffs.h"
#include "battle/skill/Skills.h"

// SunjianSP gains energy from every blow that he takes. At five he strikes once more before his next skill.

namespace {

class qySunjianSP_2;

/// Every point of energy softens the blows on him.
class qySunjianSP_3 final : public qyBaseSkill {
    void initMy() override {
        passiveTriggerType = EPassiveTriggerType::Beattacked;
        damageRatio = 0.1;
        hero->energy.show(5);
        // With no points the damage goes through unchanged and softened isn't called, so an empty
        // bar leaves no trace on the hit.
        changesHit({EHitStep::RoundShield, 180}, EHitRole::Target, [this](double damage, Hit& hit) {
            const int points = hero->energy.getCount();
            return points > 0 ? hit.softened(lessened(damage, hit, points)) : damage;
        });
    }
    void action(Cast&) override { hero->energy.addCount(); }
    void actionEx(Cast& cast) override {
        if (hero->energy.spendIfFull()) cast.weave<qySunjianSP_2>();
    }
};

/// Three sweeps that taunt everybody.
class qySunjianSP_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Random_5);
        // Must match the number of strikes in action.
        damageSectionCount = 3;
    }
    void action(Cast& cast) override {
        cast.aim().weaveInCombosToo<qySunjianSP_3>().move(getFormationRowFrontPos(hero->forceType, 2),
                                                          FIGHT_CHARGE_TIME);
        cast.rise().at(10_f).strike().at(15_f).strike().at(24_f).strike().rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override { createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG); }
};

/// Shakes the enemy with most MP, whose hits then heal.
class qySunjianSP_1 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 3;
    }
    void action(Cast& cast) override {
        cast.aim().opening().weave<qySunjianSP_3>().rise().targetEffect().undark().at(27_f).strike();
        // Covers what is left of the animation after the strike: with 40 frames it waits 13. The
        // abs keeps the wait from going negative when the animation ends before frame 27.
        cast.wait(std::chrono::abs(hero->getAnimDuration(sequenceName) - 27_f)).retreat().finish();
    }
    void onHurt(const Hit& hit) override { createBuff(hit.target, BUFF_TYPE_MISC_DONGYAO); }
};

/// The same, and from one who is shaken already he takes all MP.
class qySunjianSP_2 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MaxMp);
        damageRatio = 2;
    }
    void action(Cast& cast) override { pounce(cast.aim().weave<qySunjianSP_3>()).finish(); }
    void actionEx(Cast& cast) override { pounce(cast.aim()); }
    // Stops short of finish, because only action owns its cast; in actionEx the skill that wove
    // this in still has its own blows to add.
    static Cast& pounce(Cast& cast) {
        return cast.charge().rise({.name = false}).at(20_f).strike().rest().retreat();
    }
    void onHurt(const Hit& hit) override {
        if (hit.target.has(BUFF_TYPE_MISC_DONGYAO)) {
            // Read before the MP is taken, so that he gains exactly the amount asked of the
            // target.
            const double all = hit.target.curMp;
            hit.target.addMpAndTell(-all);
            hero->addMp(all);
            bubble(*hero, ECombatBubble::MpUp);
        }
        // Comes after the check above; otherwise the first hit would find its own buff and drain
        // the target at once.
        createBuff(hit.target, BUFF_TYPE_MISC_DONGYAO);
    }
};

/// Rises again once, with four points of energy.
class qySunjianSP_4 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    void action(Cast& cast) override {
        if (!isFirstTime()) return;
        cast.lastBreath().riseEffect().at(COMBAT_DEATHATTACK_HITFRAME).run([this] {
            // With 1000 maxHp he gets up with 300 plus the flat part. From an empty bar, the four
            // points then leave him one blow short of the extra strike.
            hero->resurrect(hero, hero->maxHp * 0.3 + getDamageAbsBase());
            hero->energy.addCount(4);
        });
        cast.rest().finish();
    }
};

const bool added =
    qySkillSystem::add<qySunjianSP_0, qySunjianSP_1, qySunjianSP_2, qySunjianSP_3, qySunjianSP_4>(
        3105, "SunjianSP");

}  // namespace
