#include "battle/Battle.h"
#include "battle/qyCombatFormula.h"

// The general steps, and the rules of skills and buffs between them, through which every hit goes.

bool qyCombatFormula::Rule::concerns(const Hit& hit) const {
    if (!holder) return true;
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
    }
    return false;
}

double qyCombatFormula::run(EHitStep first, EHitStep last, double value, Hit& hit) {
    HitPlace takenOnce = EHitStep::Count;
    for (const Rule& rule : rules_) {
        if (rule.place.step > last) break;
        if (rule.place.step < first || !rule.concerns(hit)) continue;
        if (rule.role == EHitRole::TargetSideOnce && std::exchange(takenOnce, rule.place) == rule.place)
            continue;
        value = rule.run(value, hit);
    }
    return value;
}

void qyCombatFormula::insert(Rule rule) {
    filled_.set(static_cast<std::size_t>(rule.place.step));
    const auto next = std::ranges::upper_bound(rules_, rule.place, {}, &Rule::place);
    rules_.insert(next, std::move(rule));
}

void qyCombatFormula::addStep(EHitStep step, Step how) {
    insert({step, {}, nullptr, [this, how](double damage, Hit& hit) { return (this->*how)(damage, hit); }});
}

void qyCombatFormula::addRule(HitPlace place, EHitRole role, const qyHero& holder, HitRule rule) {
    insert({place, role, &holder, std::move(rule)});
}

void qyCombatFormula::addRulesOf(const qyBaseBuff& buff) {
    const qyHero* holder = buff.hero;
    const int buffId = buff.buffId();
    const auto isItsOwn = [&](const Rule& rule) { return rule.holder == holder && rule.buffId == buffId; };
    if (buff.kind->hitChanges.empty() || std::ranges::any_of(rules_, isItsOwn)) return;
    for (const BuffKind::HitChange& change : buff.kind->hitChanges) {
        const auto whileHeld = [=, this](double value, Hit& hit) {
            qyBaseBuff* held = battle_.buffs.getHeroHasBuff(*holder, buffId);
            return held ? change.rule(*held, value, hit) : value;
        };
        insert({change.place, change.role, holder, whileHeld, buffId});
    }
}

void qyCombatFormula::removeRulesOf(const qyHero& holder) {
    std::erase_if(rules_, [&](const Rule& rule) { return rule.holder == &holder; });
}
