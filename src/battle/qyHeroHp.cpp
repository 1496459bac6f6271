#include "battle/Battle.h"
#include "platform/Log.h"

// How a unit's hit points and morale change. The order of the rules decides what comes out.

void qyHero::addHp(qyHero* source, double change, HpShow show, bool keepOne) {
    if (change == 0) return;
    const bool heals = change > 0;
    if (heals) {
        if (is(EStatus::Dianran) || (is(EStatus::XiahoudunSPDeathed) && !isDie())) return;
        change *= 1 + gifts.cureExtraPercent;
        if (is(EStatus::Zhongshang)) change *= 0.7;
        if (is(EStatus::Lijie)) change /= 2;
        if (isDie()) setCurrState(HeroState::Revive);
    } else {
        if (is(EStatus::ZhangchunhuaDark) || is(EStatus::Yikong) || is(EStatus::Liufang) ||
            is(EStatus::Linghun))
            return;
        const bool isCapped = isBigBoss() && battle.options.combatType != COMBAT_TYPE_FRIENDBOSS;
        if (isCapped) change = std::max(change, -0.05 * maxHp);
    }
    change = heals ? std::ceil(change) : std::floor(change);

    // Overkill and overheal count in full.
    if (source) (heals ? source->cureStat : source->damageStat) += std::abs(change);
    if (!heals) behitStat -= change;

    if (heals || !is(EStatus::ZuociSoul)) {
        curHp = std::clamp(curHp + change, keepOne ? 1.0 : 0.0, maxHp);
        if (isDie()) curMp = 0;
    }
    for (const auto& each : skillList) each->onHpChanged(source, change, show.absorbed);
    battle.clock.stir();
    const double shown = show.absorbed > 0 ? std::floor(change - show.absorbed) : change;
    if (!heals && is(EStatus::ZuociSoul))
        accumulator.value = std::min(accumulator.value - shown, accumulator.max);
    battle.view.hpChanged(*this, shown, show);
}

void qyHero::cure(qyHero* source, double amount, HpShow show) {
    addHp(source, amount, show);
    battle.view.sound("audio/sound/cure.mp3");
}

void qyHero::addMp(double change) {
    if (isDie() || is(EStatus::Yikong) || is(EStatus::Liufang)) return;
    if (change > 0 && (is(EStatus::Canfei) || is(EStatus::ZuociSoul))) return;
    change = change > 0 ? std::ceil(change) : std::floor(change);
    if (change > 0 && is(EStatus::Lijie)) change /= 2;
    const double before = std::exchange(curMp, std::clamp(curMp + change, 0.0, maxMp));
    if (curMp == before) return;
    battle.clock.stir();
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
    if (!isDie()) curHp = std::clamp(curHp, 1.0, maxHp);
}

double qyHero::getBigBossDamagePercent() const {
    const double percent = std::max((bigBossInitHp_ - curHp) / maxHp * 100, 0.0);
    return std::min(std::round(percent * 1000) / 1000, 100.0);
}
