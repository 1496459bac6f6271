/*
 * Puts the effects of one buff on its unit and takes them back. What begin adds from the kind, end
 * must undo with the same params, so nobody may change param1 or param2 in between without
 * correcting the unit as well. The hooks initMy and free run last on either side.
 */
#include "battle/buff/qyBaseBuff.h"

#include "battle/Battle.h"
#include "platform/Log.h"

Battle& qyBaseBuff::battle() const { return hero->battle; }
void qyBaseBuff::bubble(const qyHero& over, ECombatBubble which) const { battle().view.bubble(over, which); }

bool qyBaseBuff::isDebuff() const {
    return kind->isDebuff == BuffKind::EDebuff::Always ||
           (kind->isDebuff == BuffKind::EDebuff::WhenNegative && param1 < 0);
}

// In its last turn the buff holds until the unit has finished that turn.
bool qyBaseBuff::hasRunOut() const {
    return hero->accumRoundCount == heroEndActionIndex_ && hero->isRoundEnd();
}

void qyBaseBuff::begin(int rounds) {
    heroEndActionIndex_ = hero->accumRoundCount + rounds;
    // Asked once and kept, so that end takes back only what was really applied, even if the
    // condition has changed since.
    applies_ = !kind->condition || kind->condition(*hero);
    setStatuses(true);
    if (applies_) {
        for (const auto& change : kind->damage) changeDamage(change, true);
        if (kind->changesRoundHp) hero->buffRoundHpAdd += param1;
        if (kind->pool) hero->shields.set(kind->type, *kind->pool, param1);
        if (kind->reduce) hero->*kind->reduce = {true, param1, param2};
        battle().formula.addRulesOf(*this);
    }
    if (kind->words) bubble(*hero, *kind->words);
    initMy();
}

void qyBaseBuff::end() {
    setStatuses(false);
    if (applies_) {
        for (const auto& change : kind->damage) changeDamage(change, false);
        if (kind->changesRoundHp) hero->buffRoundHpAdd -= param1;
        if (kind->pool) hero->shields.set(kind->type, *kind->pool, 0);
        if (kind->reduce) hero->*kind->reduce = {};
    }
    free();
}

void qyBaseBuff::setStatuses(bool on) {
    if (applies_) hero->set(kind->statuses, on);
}

void qyBaseBuff::changeDamage(const BuffKind::DamageChange& change, bool on) {
    double ratio = change.ratio.value_or(param1);
    if (on && std::abs(ratio) > 10) platform::logWarning("Buff {} takes a fraction, not {}", buffId(), ratio);
    // Nobody becomes so hard that there is no way back.
    if (change.taken && ratio >= 1) ratio = 0.99;
    const double abs = change.ratio ? 0 : param2;
    const double sign = on ? 1 : -1;
    for (const EAttackType type : {EAttackType::Physic, EAttackType::Magic}) {
        if (!touches(change.kind, type)) continue;
        DamageModifier& damage = hero->damageOf(type);
        if (change.taken) {
            // Ratios multiply here, so dividing restores the value: with 0.2, 1 becomes 0.8, and
            // 0.8 / 0.8 is 1 again. A ratio of 1 would make that a division by zero, hence the
            // limit above.
            damage.defendRatio = on ? damage.defendRatio * (1 - ratio) : damage.defendRatio / (1 - ratio);
            damage.defendAbs += sign * abs;
        } else {
            damage.ratio += sign * ratio;
            damage.abs += sign * abs;
        }
    }
}
