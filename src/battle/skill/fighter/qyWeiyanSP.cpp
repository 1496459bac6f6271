/*
 * Builds five skills round two buffs that they share through the heroes: XUEDUN on himself and
 * SUODING on his enemies. One skill raises the shield, and the cleave feeds it with a part of each
 * hit's damage for as long as some of it is left. The opening attack puts SUODING on intelligence
 * heroes, and the death skill needs at least one enemy who carries it before it revives him.
 * Counters kept in members outlast a single cast, which is how the limits per round and per battle
 * hold.
 */
#include "battle/buff/kind/ControlBuffs.h"
#include "battle/buff/kind/ShieldBuffs.h"
#include "battle/skill/Manoeuvres.h"

// WeiyanSP fights behind a shield of blood, and comes back while an enemy is locked on.

namespace {

/// Leaps at the two enemies with the fewest hit points, taunts them and locks on to strategists.
class qyWeiyanSP_0 final : public qyBaseSkill {
    void initMy() override {
        aimAt(ESideType::Enemy, ETargetType::Condition_MinHpPercent);
        sequenceName = "phyattack_1";
        damageRatio = 0.5;
    }
    HeroList chooseTargets() override {
        qyHero* first = weakestBut(nullptr);
        // The second search leaves out the first pick, so the two differ; with one enemy alone it
        // has no candidate.
        return heeding({first, weakestBut(first)});
    }
    void action(Cast& cast) override {
        cast.aim().rise().at(25_f);
        // The copy keeps the picks made by aim for both leaps, whatever later steps do to
        // targetList.
        const HeroList chosen = targetList;
        if (chosen.size() > 0) leap(cast, *chosen[0], "phyattack_2", skillRecord->riseAttackEffectId, 12_f);
        if (chosen.size() > 1) leap(cast, *chosen[1], "phyattack_3", skillRecord->targetEffectId, 11_f);
        cast.wait(3_f).retreat().finish();
    }
    /// Takes a second.
    void leap(Cast& cast, qyHero& target, std::string_view sequence, int effectId, BattleTime lands) {
        // Asks standing when the step runs, not while the cast is laid out, so a target that the
        // first leap killed is replaced. The strike asks again, as he may fall in between. The
        // captured reference is to the hero himself and outlives this function.
        cast.run([this, &target] { hero->lungeTo(standing(target).getBeattackPosition(*hero, 0), {}); });
        cast.animate(sequence).effect(effectId).wait(lands).strike(
            [this, &target] { return HeroList{&standing(target)}; });
        // Fills up the second: a blow that lands at 12_f leaves 1_s - 12_f to wait.
        cast.wait(1_s - lands);
    }
    /// Or another, if that one has fallen meanwhile. A combo goes on against him.
    qyHero& standing(qyHero& target) const {
        // If the search finds nobody, the fallen target is returned after all, since a reference
        // can't be null.
        qyHero* other = target.isDie() && !isQteRedoing() ? weakestBut(nullptr) : nullptr;
        return other ? *other : target;
    }
    qyHero* weakestBut(const qyHero* taken) const {
        return enemies().where([taken](const qyHero& each) { return &each != taken; }).least(&qyHero::curHp);
    }
    void onHurt(const Hit& hit) override {
        createControlBuff(hit.target, BUFF_TYPE_CONTROL_CHAOFENG);
        if (hit.target.isIntelligenceHero()) createBuff(hit.target, BUFF_TYPE_MISC_SUODING);
    }
};

class qyWeiyanSP_1 final : public qyBaseSkill {
    void action(Cast& cast) override {
        cast.opening().rise().at(39_f).run([this] {
            // Worked out when the step runs, from his attack at that moment: 1000 physicAttack and
            // a base of 200 make 3200.
            createShield(*hero, BUFF_TYPE_SHIELD_XUEDUN, hero->physicAttack * 3 + getDamageAbsBase());
        });
        cast.rest(54_f).retreat().undark().finish();
    }
};

/// Cleaves everybody, by chance twice as hard, and feeds the shield.
class qyWeiyanSP_2 final : public qyBaseSkill {
    void initMy() override { aimAt(ESideType::Enemy, ETargetType::Random_5); }
    void action(Cast& cast) override {
        cast.aim().move(ahead(enemySide(), getCombatHeroPos(enemySide(), 5), 400), FIGHT_CHARGE_TIME);
        strikeEach(cast.rise().at(42_f), *this, [this](qyHero& target) {
            // Rolled for each target before his strike, because getDamageRatio and getDamageAbs
            // read it: a 2 makes the ratio 1.4 and doubles the flat part.
            times_ = isSucceedRate(300) ? 2 : 1;
            strike({&target});
        });
        cast.rest().retreat().finish();
    }
    void onHurt(const Hit& hit) override {
        // Feeds a shield that still stands but never raises a new one. A hit for 500 is worth 100.
        if (hero->shields.get(BUFF_TYPE_SHIELD_XUEDUN) > 0)
            createShield(*hero, BUFF_TYPE_SHIELD_XUEDUN, hit.damage * 0.2);
    }
    double getDamageRatio(const qyHero&) override { return 0.7 * times_; }
    double getDamageAbs(const qyHero&) override { return getDamageAbsBase() * times_; }

    double times_ = 1;
};

/// Recovers when he is hit for the third time in a round.
class qyWeiyanSP_3 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::Beattacked; }
    void action(Cast& cast) override {
        const int round = battle().round.getCurRound();
        // The exchange stores this round and yields the one before, so the first blow of a new
        // round starts the count at zero.
        if (std::exchange(lastRound_, round) != round) triggerCount_ = 0;
        // The count runs on past 3, so the fourth blow and later ones return too and he recovers
        // at most once a round.
        if (++triggerCount_ != 3) return;
        cast.rise({.effect = false}).at(12_f).run([this] {
            cure(*hero, hero->maxHp * 0.3 + getDamageAbsBase(), skillRecord->targetEffectId);
            hero->addMp(20);
            bubble(*hero, ECombatBubble::MpUp, 0.3_s);
        });
        cast.rest().finish();
    }

    int lastRound_ = 0;
    int triggerCount_ = 0;
};

/// Rises again, twice at most, and locks on to all the others.
class qyWeiyanSP_4 final : public qyBaseSkill {
    void initMy() override { passiveTriggerType = EPassiveTriggerType::DeathAttack; }
    void action(Cast& cast) override {
        // An attempt that fails for want of a locked enemy doesn't use up one of the two. none_of
        // is also true of an empty range, so with no enemies he isn't revived.
        if (triggerCount_ >= 2 || std::ranges::none_of(enemies(), isLocked)) return;
        ++triggerCount_;
        cast.lastBreath().riseEffect().at(COMBAT_DEATHATTACK_HITFRAME).run([this] {
            hero->resurrect(hero, hero->maxHp * 0.5 + getDamageAbsBase());
            for (qyHero* enemy : enemies()) {
                if (!isLocked(enemy)) createBuff(*enemy, BUFF_TYPE_MISC_SUODING);
            }
        });
        cast.rest().retreat().finish();
    }
    static bool isLocked(const qyHero* enemy) { return enemy->has(BUFF_TYPE_MISC_SUODING); }

    int triggerCount_ = 0;
};

const bool added = qySkillSystem::add<qyWeiyanSP_0, qyWeiyanSP_1, qyWeiyanSP_2, qyWeiyanSP_3, qyWeiyanSP_4>(
    2112, "WeiyanSP");

}  // namespace
