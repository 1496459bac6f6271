#pragma once
#include <bitset>
#include <list>

#include "battle/Hit.h"

class Battle;
struct ChanceReduce;
class qyBaseBuff;

/// What becomes of a hit. Every step has its place, since the order of roundings and of the dice is part of
/// the rules.
class qyCombatFormula {
public:
    explicit qyCombatFormula(Battle& battle);

    /// A fixed damage takes the place of what attack and defence would give.
    Hit calcDamage(qyHero& attacker, qyHero& target, qyBaseSkill& skill,
                   std::optional<double> fixedDamage = {});
    /// The same for embers, in the name of who lit them.
    void burn(qyHero& lighter, qyHero& target, double damage);

    /// A battle treasure strikes: no attacker, no critical hit, no dodge.
    void calcLegendDamage(qyHero& target, EAttackType attackType, double value);

    /// A passive of that unit changes hits at that place.
    void addRule(HitPlace place, EHitRole role, const qyHero& holder, HitRule rule);
    /// The same for the rules of a buff's kind, whenever its unit has such a buff.
    void addRulesOf(const qyBaseBuff& buff);
    /// Units that left the field take their rules along.
    void removeRulesOf(const qyHero& holder);

private:
    void resolve(Hit& hit, std::optional<double> fixedDamage);
    bool calcHit(Hit& hit, bool isFixed);
    void calcLanding(Hit& hit, std::optional<double> fixedDamage);
    bool calcImmune(Hit& hit);
    bool calcViolent(Hit& hit);
    bool calcUnhit(Hit& hit);
    double calcStepBase(const Hit& hit) const;
    double calcStepSkill(double damage, Hit& hit) const;
    double run(EHitStep first, EHitStep last, double value, Hit& hit);
    double run(EHitStep step, double value, Hit& hit) {
        return filled_[static_cast<std::size_t>(step)] ? run(step, step, value, hit) : value;
    }
    double calcLegendReduce(qyHero& target, EAttackType attackType, double damage);
    void showGuard(const qyHero& target, const ChanceReduce& guard);
    void showShield(const qyHero& target);
    double useShields(double damage, Hit& hit);
    double land(double damage, Hit& hit);
    double landBlow(double damage, Hit& hit);
    void kill(Hit& hit);

    using Step = double (qyCombatFormula::*)(double damage, Hit& hit);
    void addStep(EHitStep step, Step how);
    double calcStepViolent(double damage, Hit& hit);
    double calcTargetDebuffDamageAdd(double damage, Hit& hit);
    double calcExtraDamage(double damage, Hit& hit);
    double calcZhulingDamage(double damage, Hit& hit);
    double calcReduce(double damage, Hit& hit);
    double calcRoundShieldDefend(double damage, Hit& hit);
    double calcDongBuffReduce(double damage, Hit& hit);
    double calcPvPPowerAdd(double damage, Hit& hit);

    struct Rule {
        HitPlace place;
        EHitRole role{};
        /// Nobody for the general steps.
        const qyHero* holder = nullptr;
        HitRule run;
        /// The buff that it stands for, if any.
        int buffId = 0;
        bool concerns(const Hit& hit) const;
    };
    void insert(Rule rule);

    Battle& battle_;
    /// In the order of their places. A list, since a rule may give a buff that brings in another.
    std::list<Rule> rules_;
    std::bitset<static_cast<std::size_t>(EHitStep::Count)> filled_;
    /// No two dodges in a row, whoever dodges.
    bool lastUnHit_ = false;
};
