#pragma once
#include <list>

#include "battle/Hit.h"

class Battle;
struct ChanceReduce;
class qyBaseBuff;

/// What becomes of a hit. Every step has its place, since the order of roundings and of the dice is part of
/// the rules.
class qyCombatFormula {
public:
    explicit qyCombatFormula(Battle& battle) : battle_(battle) {}

    /// A fixed damage takes the place of what attack and defence would give.
    Hit calcDamage(qyHero& attacker, qyHero& target, qyBaseSkill& skill,
                   std::optional<double> fixedDamage = {});
    /// The same for embers, in the name of who lit them.
    void burn(qyHero& lighter, qyHero& target, double damage);
    /// What comes after the hits: rules are told of the end of that skill's cast.
    void tell(EHitStep step, qyBaseSkill& skill, qyHero& target);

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
    double calcStepSkill(double damage, Hit& hit);
    /// The general steps, each with the rules after it.
    double takeSteps(double damage, Hit& hit);
    /// The rules alone.
    double run(EHitStep step, double value, Hit& hit) {
        return rulesAt(step).empty() ? value : runRules(step, value, hit);
    }
    double runRules(EHitStep step, double value, Hit& hit);
    double calcLegendReduce(qyHero& target, EAttackType attackType, double damage);
    void showGuard(const qyHero& target, const ChanceReduce& guard);
    double useShields(double damage, Hit& hit);
    double land(double damage, Hit& hit);
    double landBlow(double damage, Hit& hit);
    void kill(Hit& hit);

    double calcStepViolent(double damage, Hit& hit);
    double calcTargetDebuffDamageAdd(double damage, Hit& hit);
    double calcExtraDamage(double damage, Hit& hit);
    double calcZhulingDamage(double damage, Hit& hit);
    double calcReduce(double damage, Hit& hit);
    double calcRoundShieldDefend(double damage, Hit& hit);
    double calcPvPPowerAdd(double damage, Hit& hit);

    struct Rule {
        HitPlace place;
        EHitRole role{};
        const qyHero* holder = nullptr;
        HitRule run;
        /// The buff that it stands for, if any.
        int buffId = 0;
        bool concerns(const Hit& hit) const;
    };
    void insert(Rule rule);

    Battle& battle_;
    /// Those of each step in their order. Lists, since a rule may give a buff that brings in another.
    using Rules = std::list<Rule>;
    std::array<Rules, static_cast<std::size_t>(EHitStep::Count)> rules_;
    Rules& rulesAt(EHitStep step) { return rules_[static_cast<std::size_t>(step)]; }
    /// No two dodges in a row, whoever dodges.
    bool lastUnHit_ = false;
};
