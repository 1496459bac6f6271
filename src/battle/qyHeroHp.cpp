/*
 * Turns wanted changes of hit points and morale into what a unit really gains or loses. Cures,
 * resurrections and growth of the maximum all end in addHp, which reads the sign as cure or wound,
 * lets statuses refuse or scale it, and then updates statistics, hit points, the marks of death,
 * skills and view in that order. Morale takes its own way through addMp, with its own rounding and
 * refusals. The maximum is worked out anew from a base and a sum of fractions before current hit
 * points are held to it.
 */
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "platform/Log.h"

// How a unit's hit points and morale change. The order of the rules decides what comes out.

namespace {

/// What a cure brings the unit, if it can be cured.
std::optional<double> curedBy(const qyHero& hero, double amount) {
    if (hero.battle.isSkiped && hero.isDie()) return {};
    // BeyondHelp bars cures for the living alone, so its carrier can still be resurrected; Dianran
    // bars both.
    if (hero.is(EStatus::Dianran) || (hero.is(EStatus::BeyondHelp) && !hero.isDie())) return {};
    amount *= 1 + hero.cureExtraPercent;
    if (hero.is(EStatus::Zhongshang)) amount *= 0.7;
    if (hero.is(EStatus::Lijie)) amount /= 2;
    // Rounding comes last: 101 under Lijie alone is 50.5 and heals 51.
    return std::ceil(amount);
}

/// What a wound takes from the unit, below 0, if it can be wounded.
std::optional<double> woundedBy(const qyHero& hero, double change) {
    if (hero.is(EStatus::Dark) || hero.is(EStatus::Yikong) || hero.is(EStatus::Liufang) ||
        hero.is(EStatus::Linghun))
        return {};
    if (hero.battle.isSkiped && hero.forceType == ForceType::Left) return {};
    const bool isCapped = hero.isBigBoss() && hero.battle.options.combatType != COMBAT_TYPE_FRIENDBOSS;
    // Rounds away from 0, so a wound of 10.2 takes 11. With the cap, a boss of 10000 maxHp loses
    // at most 500 to one wound.
    return std::floor(isCapped ? std::max(change, -0.05 * hero.maxHp) : change);
}

}  // namespace

void qyHero::addHp(qyHero* source, double wanted, HpShow show, HpRule rule) {
    if (wanted == 0) return;
    const bool heals = wanted > 0;
    if (heals && isDie() && rule != HpRule::Resurrects) return;
    const std::optional<double> reached = heals ? curedBy(*this, wanted) : woundedBy(*this, wanted);
    if (!reached) return;
    const double change = *reached;
    // Must come while the unit still counts as dead: leaving Die early runs endDying, which
    // settles the death before revive takes it back.
    if (heals && isDie()) setCurrState(HeroState::Revive);

    // Overkill and overheal count in full.
    if (source && heals) source->cureStat += change;
    // What a unit takes from itself and its own side is no damage that it dealt.
    if (source && !heals && !source->isSameSide(*this)) source->damageStat -= change;
    if (!heals) behitStat -= change;

    const bool lived = !isDie();
    if (heals || !is(EStatus::GathersWounds)) {
        // From 30 hit points a wound of 50 leaves 1 under KeepsOne, else 0. The dead get no such
        // floor.
        curHp = std::clamp(curHp + change, lived && rule == HpRule::KeepsOne ? 1.0 : 0.0, maxHp);
        if (isDie() && !is(EStatus::KeepsMpOnDeath)) curMp = 0;
        if (lived && isDie()) {
            isDeathAnswered = false;
            // Without a source from the other side, the kill goes to the last attacker.
            killer_ = source && !source->isSameSide(*this) ? source : lastAttacker;
            cutCast();
        }
    }
    tellSkills(ESkillEvent::HpChanged,
               [&](qyBaseSkill& each) { each.onHpChanged(source, change, show.absorbed); });
    // The battle may wait for who dies, and for who comes back before it has fallen.
    if (isDie() || !lived) battle.clock.stir();
    const double shown = show.absorbed > 0 ? std::floor(change - show.absorbed) : change;
    // Wounds gathered here never touched curHp. A change of -80 with 20 absorbed is shown as -100
    // and adds 100, up to the accumulator's max.
    if (!heals && is(EStatus::GathersWounds))
        accumulator.value = std::min(accumulator.value - shown, accumulator.max);
    battle.view.hpChanged(*this, shown, show);
}

void qyHero::cure(qyHero* source, double amount, HpShow show) {
    addHp(source, amount, show);
    battle.view.sound("audio/sound/cure.mp3");
}

void qyHero::resurrect(qyHero* source, double amount, HpShow show) {
    if (isDie()) {
        const bool isOwnDoing = !source || source == this;
        // Yanmie stops resurrection by others, but not the unit's own or one without a source.
        if (is(EStatus::Yanmie) && !isOwnDoing) return;
        battle.buffs.leaveWithTheDead(*this);
    }
    addHp(source, amount, show, HpRule::Resurrects);
    battle.view.sound("audio/sound/cure.mp3");
}

void qyHero::addMp(double change) {
    if (isDie() || is(EStatus::Yikong) || is(EStatus::Liufang)) return;
    if (change > 0 && (is(EStatus::Canfei) || is(EStatus::GathersWounds))) return;
    change = change > 0 ? std::ceil(change) : std::floor(change);
    // Halved after rounding, so a gain may end in a half: 4.2 becomes 5, then 2.5.
    if (change > 0 && is(EStatus::Lijie)) change /= 2;
    const double before = std::exchange(curMp, std::clamp(curMp + change, 0.0, maxMp));
    if (curMp == before) return;
    // Reaching or leaving full morale matters to update, which times the ultimate by it.
    if (before >= maxMp || curMp >= maxMp) battle.clock.stir();
    battle.view.mpChanged(*this, curMp - before);
}

void qyHero::addMpAndTell(double change) {
    addMp(change);
    if (change > 0 && is(EStatus::Canfei)) return;
    battle.view.bubble(*this, change > 0 ? ECombatBubble::MpUp : ECombatBubble::MpDown);
}

/// As a sum: 1000 * 1.1 is a hair more than 1100, and heals round up.
void qyHero::takeMaxHp() { maxHp = std::max(1.0, baseMaxHp_ + baseMaxHp_ * buffMaxHpAdd_); }

void qyHero::addBuffMaxHp(qyHero* source, double fraction, HpShow show) {
    if (fraction < 0) return platform::logWarning("invalid addBuffMaxHp param: {}", fraction);
    buffMaxHpAdd_ += fraction;
    const double before = maxHp;
    takeMaxHp();
    // The growth arrives as a cure, so cure statuses apply: from 1000 to 1100 brings 100, or 70
    // under Zhongshang. It needs the new maxHp, to which addHp clamps.
    addHp(source, maxHp - before, show);
}

void qyHero::addBuffMaxHpPoint(double points) {
    if (points < 0) return reduceBuffMaxHp(-points / baseMaxHp_);
    addBuffMaxHp(nullptr, points / baseMaxHp_, {.bubbles = 0});
}

void qyHero::reduceBuffMaxHp(double fraction) {
    if (fraction < 0) return platform::logWarning("invalid reduceBuffMaxHp param: {}", fraction);
    buffMaxHpAdd_ -= fraction;
    takeMaxHp();
    // Current hit points aren't scaled down, just held to the new maximum, and this can't kill the
    // living.
    if (!isDie()) curHp = std::clamp(curHp, 1.0, maxHp);
}

double qyHero::getBigBossDamagePercent() const {
    // Counts from the boss's initial hit points but as a share of maxHp: 5000 down to 4000 of
    // 30000 gives 3.333. Healed above the start, it is 0.
    const double percent = std::max((bigBossInitHp_ - curHp) / maxHp * 100, 0.0);
    return std::min(std::round(percent * 1000) / 1000, 100.0);
}
