/*
 * Turns a landed blow into a chain of timed taps. checkQte either opens a combo, when mayStart and
 * the dice agree, or counts the next blow of the pair that is already in one. showRing opens the
 * window for a tap, evaluate grades it, and a grade above Bad asks the round for a repeated
 * attack, which comes back through checkQte if it lands. update closes the ring when its time is
 * up, and exit resets what these steps share.
 */
#include "battle/Battle.h"
#include "platform/Log.h"

namespace {

constexpr int COMBAT_QTE_MAX_COMBO = 5;
constexpr int COMBAT_QTE_ROUND_PROTECT = 3;
constexpr BattleTime kFirstRing = 2.2_s;
constexpr BattleTime COMBAT_QTE_CIRCLE_TIME = 1.2_s;

/// Force beats intelligence, that beats stamina, and that force.
double typeFactor(EHeroType attacker, EHeroType target) {
    // With the values 1 to 3 this runs in a circle: 1 beats 2, 2 beats 3, and 3 % 3 + 1 = 1 lets 3
    // beat 1.
    const auto beats = [](EHeroType one, EHeroType other) {
        return static_cast<int>(other) == static_cast<int>(one) % 3 + 1;
    };
    return beats(attacker, target) ? 2 : beats(target, attacker) ? 0.5 : 1;
}

}  // namespace

void qyCombatQte::checkQte(qyHero& attacker, qyHero& target, const qyBaseSkill& skill, double damage) {
    if (!battle_.options.withCombos || battle_.options.isPvP() || skill.thisRoundHitCount > 1) return;
    if (attacker.is(EStatus::Linghun) || !attacker.canExecQte) return;
    // The opening blow set count_ to 1, so blows two to four each bring a ring, and the fifth ends
    // the combo.
    if (&attacker == attacker_ && &target == target_) {
        battle_.view.comboCounted(attacker, ++count_);
        return count_ < COMBAT_QTE_MAX_COMBO ? showRing() : exit();
    }
    if (!mayStart(attacker, target, skill, damage)) return;
    if (!battle_.dice.isSucceedRate(calcTriggerRate(attacker, target, skill))) return;
    // The last enemy isn't kept from a death that is near. The dice are thrown by then.
    if (battle_.getLivedHeroCount(ForceType::Right) <= 1 &&
        skill.damageSectionCount * damage * 8 >= target.curHp)
        return;

    attacker_ = &attacker;
    target_ = &target;
    count_ = 1;
    eval_ = EQTEEval::Bad;
    attacker.lastQteLeftRound = target.lastQteRightRound = battle_.round.getCurRound();
    showRing();
}

bool qyCombatQte::mayStart(const qyHero& attacker, const qyHero& target, const qyBaseSkill& skill,
                           double damage) const {
    const int round = battle_.round.getCurRound();
    const int sections = skill.damageSectionCount;
    if (isRunning() || attacker.forceType == ForceType::Right) return false;
    // Some strike their own side.
    if (attacker.isSameSide(target)) return false;
    // With three sections of 100 damage, a target at 330 HP or less is refused, as the rest of the
    // skill may kill it. A single section skips the estimate.
    if (target.isDie() || (sections > 1 && sections * damage * 1.1 >= target.curHp)) return false;
    if (round - target.lastQteRightRound < COMBAT_QTE_ROUND_PROTECT) return false;
    // The limit on skillSeqIndex also keeps calcTriggerRate inside its table of three factors, so
    // this check has to come first.
    if (attacker.lastQteLeftRound == round || skill.skillSeqIndex > 2) return false;
    return !target.curSkill || !target.curSkill->isActioning();
}

double qyCombatQte::calcTriggerRate(const qyHero& attacker, const qyHero& target,
                                    const qyBaseSkill& skill) const {
    constexpr std::array kSkillFactors{1.0, 2.0, 1.5};
    const double boss = target.hasBossHalo() ? 5 : 1;
    const double hp = target.getHpPercent() <= 50 ? 5 : 2;
    // A second skill (factor 2) against an ordinary target above half health, with no type
    // advantage, gives 1 * 2 * 1 * 2 * 10 = 40.
    return boss * hp * typeFactor(attacker.heroRecord.heroType, target.heroRecord.heroType) *
           kSkillFactors[static_cast<std::size_t>(skill.skillSeqIndex)] * 10;
}

void qyCombatQte::showRing() {
    ringSince_ = battle_.clock.now();
    isTapped_ = false;
    battle_.clock.stir();
    battle_.view.ringShown(*attacker_, *target_, count_ == 1 ? kFirstRing : COMBAT_QTE_CIRCLE_TIME);
}

void qyCombatQte::tap() {
    if (!isRunning() || attacker_->isDie()) return platform::logInfo("invalid qte attacker");
    if (!isRingShown() || isTapped_) return;
    const BattleTime lasts = count_ == 1 ? kFirstRing : COMBAT_QTE_CIRCLE_TIME;
    // Scaled so that a 1.2 s ring yields the seconds gone: Great after 0.5 s, Perfect after 1 s.
    // On the first ring of 2.2 s, a tap at 1.1 s yields 0.6, which is Great.
    const double gone = toSeconds(battle_.clock.now() - ringSince_) / toSeconds(lasts) * 1.2;
    evaluate(gone > 1 ? EQTEEval::Perfect : gone > 0.5 ? EQTEEval::Great : EQTEEval::Good);
}

void qyCombatQte::update() {
    if (isRingShown()) updateRing();
    // Its target would wait for the next blow for good, and never fall.
    if (isRunning() && !isRingShown() && attacker_->isDie()) exit();
}

void qyCombatQte::updateRing() {
    battle_.round.restartTurnTime();
    if (!battle_.clock.reached(ringSince_ + (count_ == 1 ? kFirstRing : COMBAT_QTE_CIRCLE_TIME))) return;
    ringSince_ = kNever;
    battle_.clock.stir();
    if (!isTapped_) evaluate(EQTEEval::Bad);
}

void qyCombatQte::evaluate(EQTEEval grade) {
    isTapped_ = true;
    eval_ = grade;
    // The view needs attacker_, which exit clears, so it is told first. After a good tap the ring
    // stays until its time is up, and the repeat waits for that.
    battle_.view.ringTapped(*attacker_, grade);
    if (grade == EQTEEval::Bad) return exit();
    battle_.round.setRedoHero(attacker_);
}

double qyCombatQte::getEvalDamage(const qyHero& attacker) const {
    if (&attacker != attacker_) return 1;
    switch (eval_) {
        case EQTEEval::Good:
            return 1.1;
        case EQTEEval::Great:
            return 1.3;
        case EQTEEval::Perfect:
            return 1.5;
        default:
            return 1;
    }
}

void qyCombatQte::exit() {
    attacker_ = target_ = nullptr;
    count_ = 0;
    eval_ = EQTEEval::Bad;
    ringSince_ = kNever;
    // A repeat still pending would otherwise strike without a combo.
    battle_.round.setRedoHero(nullptr);
    battle_.clock.stir();
}
