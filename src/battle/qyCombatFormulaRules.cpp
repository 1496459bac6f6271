/*
 * Folds a hit's damage through one sorted list of rules per step. addRule and addRulesOf file the
 * rules through insert; takeSteps works out the general steps and passes each result to runRules,
 * where the rules that concern the hit change it in turn. Rules keep bare pointers to their
 * holders, so a unit must outlive its rules.
 */
#include "battle/Battle.h"
#include "battle/qyCombatFormula.h"

// The general steps, and the rules of skills and buffs between them, through which every hit goes.

bool qyCombatFormula::Rule::concerns(const Hit& hit) const {
    // Attacker and target rules ask for the very unit, dead or alive, while the others rest once
    // their holder is dead.
    switch (role) {
        case EHitRole::Attacker:
            return holder == &hit.attacker;
        case EHitRole::Target:
            return holder == &hit.target;
        case EHitRole::AttackerSide:
            return holder->isSameSide(hit.attacker) && !holder->isDie();
        case EHitRole::TargetSide:
        case EHitRole::TargetSideOnce:
            return holder->isSameSide(hit.target) && !holder->isDie();
        case EHitRole::Anybody:
            return !holder->isDie();
    }
    return false;
}

double qyCombatFormula::takeSteps(double damage, Hit& hit) {
    const auto take = [&](EHitStep step, double (qyCombatFormula::*how)(double, Hit&)) {
        damage = run(step, (this->*how)(damage, hit), hit);
    };
    take(EHitStep::Violent, &qyCombatFormula::calcStepViolent);
    take(EHitStep::TargetDebuff, &qyCombatFormula::calcTargetDebuffDamageAdd);
    take(EHitStep::Extra, &qyCombatFormula::calcExtraDamage);
    take(EHitStep::Zhuling, &qyCombatFormula::calcZhulingDamage);
    take(EHitStep::Reduce, &qyCombatFormula::calcReduce);
    take(EHitStep::RoundShield, &qyCombatFormula::calcRoundShieldDefend);
    damage = run(EHitStep::DongBuff, damage, hit);
    take(EHitStep::PvPPower, &qyCombatFormula::calcPvPPowerAdd);
    return damage;
}

double qyCombatFormula::runRules(EHitStep step, double value, Hit& hit) {
    // Remembers just the last order taken, so rules of equal order must be neighbours. With two at
    // order 5, the first sets 5 and the second gets 5 back and is skipped.
    std::optional<int> takenOnce;
    for (const Rule& rule : rulesAt(step)) {
        if (!rule.concerns(hit)) continue;
        const int order = rule.place.order;
        if (rule.role == EHitRole::TargetSideOnce && std::exchange(takenOnce, order) == order) continue;
        value = rule.run(value, hit);
    }
    return value;
}

void qyCombatFormula::insert(Rule rule) {
    Rules& rules = rulesAt(rule.place.step);
    // The upper bound puts a rule behind those of equal place, so equals run in the order they
    // came.
    const auto next = std::ranges::upper_bound(rules, rule.place, {}, &Rule::place);
    rules.insert(next, std::move(rule));
}

void qyCombatFormula::addRule(HitPlace place, EHitRole role, const qyHero& holder, HitRule rule) {
    insert({place, role, &holder, std::move(rule)});
}

void qyCombatFormula::addRulesOf(const qyBaseBuff& buff) {
    const qyHero* holder = buff.hero;
    const int buffId = buff.buffId();
    if (buff.kind->hitChanges.empty()) return;
    const auto isItsOwn = [&](const Rule& rule) { return rule.holder == holder && rule.buffId == buffId; };
    // All changes of a kind go in together, so one found at the first change's step stands for the
    // rest.
    if (std::ranges::any_of(rulesAt(buff.kind->hitChanges.front().place.step), isItsOwn)) return;
    for (const BuffKind::HitChange& change : buff.kind->hitChanges) {
        // Looks the buff up at each hit, so the rule rests while the buff is gone and works again
        // when it returns.
        const auto whileHeld = [=, this](double value, Hit& hit) {
            qyBaseBuff* held = battle_.buffs.getHeroHasBuff(*holder, buffId);
            return held ? change.rule(*held, value, hit) : value;
        };
        insert({change.place, change.role, holder, whileHeld, buffId});
    }
}

void qyCombatFormula::removeRulesOf(const qyHero& holder) {
    for (Rules& rules : rules_)
        std::erase_if(rules, [&](const Rule& rule) { return rule.holder == &holder; });
}
