/*
 * Decides what happens next in a round and when the round is through. update first settles a combo
 * whose blow has ended, then either opens the next round or lets updateCurrRound begin the next
 * action, in a fixed order: death skills, the repeat of a combo, a script, ultimates, ordinary
 * turns. attackerHero_ names whose turn is running, fightIndex_ where each side goes on looking,
 * and the two timers stop a turn or its answers from blocking the rest. start has to come before
 * the first update, and again for each new wave.
 */
#include "battle/Battle.h"
#include "platform/Log.h"

namespace {

/// A turn in which nothing has happened for that long is passed over.
constexpr BattleTime kLostTurn = 6.5_s;

std::size_t placeOf(ForceType side) { return side == ForceType::Left ? 0 : 1; }

/// For how long the answers to a turn keep the next one waiting.
constexpr BattleTime kLongestHold = 6.5_s;

// Skills with these triggers react to what others do. They delay the next turn, but no longer than
// kLongestHold.
bool answers(const qyBaseSkill& skill) {
    return skill.passiveTriggerType == EPassiveTriggerType::Beattacked ||
           skill.passiveTriggerType == EPassiveTriggerType::DeathAttack ||
           skill.passiveTriggerType == EPassiveTriggerType::NonMyDied;
}

bool isAnsweringBlow(const qyHero& hero) {
    return hero.casting.busy() && std::ranges::any_of(hero.skillList, [](const auto& skill) {
               return skill->passiveTriggerType == EPassiveTriggerType::Beattacked && skill->isActioning();
           });
}

}  // namespace

// accumRound_ is left alone, because it counts across waves: after five rounds of the first wave,
// the second begins with curRound_ 1 and accumRound_ 6.
void qyCombatRound::start() {
    curRound_ = 0;
    attackerHero_ = redoHero_ = nullptr;
    fightIndex_ = {};
    nextRound();
}

void qyCombatRound::beginHold() { turnSince_ = heldSince_ = battle_.clock.now(); }

void qyCombatRound::update() {
    // A blow of the combo that missed is its last. One that landed has brought a ring, whose tap may be older
    // than the end of that blow.
    if (attackerHero_ && attackerHero_->isRoundEnd() && !isRedoDue() &&
        battle_.qte.getTargetOf(*attackerHero_))
        battle_.qte.redoEnded();
    // Comes after the combo is settled, so that a missed blow ends its combo even while turns are
    // suspended.
    if (suspended) return restartTurnTime();
    // Past maxRound no further round opens. With maxRound 20 the counter stops at 21, which is how
    // others see that the rounds have run out.
    if (!curRoundIsOver() || curRound_ > maxRound) return updateCurrRound();
    announceNext();
    nextRound();
}

// Repeats the conditions of update because it can also be called from outside. The flag holds
// until nextRound clears it, so each round is announced once, and the last one has no successor to
// announce.
void qyCombatRound::announceNext() {
    if (isNextAnnounced_ || curRound_ < 1 || curRound_ >= maxRound || !curRoundIsOver()) return;
    if (suspended || !battle_.isInRounds() || battle_.isLegendActing()) return;
    if (battle_.leftPlayer.isAllDied() || battle_.rightPlayer.isAllDied()) return;
    isNextAnnounced_ = true;
    battle_.view.roundDue(curRound_ + 1);
}

void qyCombatRound::nextRound() {
    // A beaten side makes curRoundIsOver true, so update still gets here; without this the counter
    // would run on with nobody to fight.
    if (battle_.leftPlayer.isAllDied() || battle_.rightPlayer.isAllDied()) return;
    ++accumRound_;
    ++curRound_;
    isNextAnnounced_ = false;
    fightIndex_ = {};
    attackerHero_ = nullptr;
    currAttackForceType_ = currBigSkillAttackForceType_ = ForceType::Left;
    beginHold();
    battle_.clock.stir();
    battle_.view.roundBegan(curRound_);

    // Flags and skills are handled unit by unit: while one unit's skills hear of the round, the
    // units after it still carry the flags of the last one.
    for (qyHero* hero : battle_.getAllHeros()) {
        hero->clearRoundFlag();
        hero->tellSkills(ESkillEvent::NewBigRound,
                         [this](qyBaseSkill& each) { each.newBigRound(curRound_); });
    }
    battle_.leftPlayer.legend.newRound(curRound_);
    battle_.rightPlayer.legend.newRound(curRound_);
    battle_.focus.newRound();
    battle_.buffs.newBigRound(curRound_);
    battle_.buffs.update();
}

void qyCombatRound::updateCurrRound() {
    // A hold older than kLostTurn is overridden: the turn is logged and counted as lost, and the
    // steps below go on as if nothing held them.
    if (isHeld()) {
        if (!battle_.clock.passed(kLostTurn, turnSince_)) return;
        platform::logWarning("A turn of round {} never ended", curRound_);
        ++battle_.lostCasts;
    }
    if (fireDeathSkill(ForceType::Left) || fireDeathSkill(ForceType::Right)) return;
    // A tap has set redoHero_ while the ring was still closing, so the ring is asked first and the
    // repeat begins after it.
    if (battle_.qte.isRingShown() || redoAttack()) return;
    if (battle_.firstCombat.isActive()) return followScript();
    if (battle_.leftPlayer.legend.checkAutoExecBigSkill() ||
        battle_.rightPlayer.legend.checkAutoExecBigSkill())
        return;
    if (castAutoBigSkill()) return;
    pickNext();
}

bool qyCombatRound::isTurnOf(const qyHero& hero) const {
    return attackerHero_ == &hero && !hero.isRoundEnd();
}

// Nothing new begins during an unfinished turn, an ultimate, or answers that are still within
// their time. A pending repeat lifts only the last reason, a decided battle.
bool qyCombatRound::isHeld() const {
    if (attackerHero_ && !attackerHero_->isRoundEnd()) return true;
    if (battle_.isAnyActing([](const qyBaseSkill& skill) { return skill.isUltimate(); })) return true;
    if (isHeldByAnswers()) return true;
    // The last enemy stays on its feet for the rest of a combo.
    return !isRedoDue() && isDecided();
}

/// A side lies dead, and what it has still to run waits for the end of a combo.
bool qyCombatRound::isDecided() const {
    // During a combo this holds even if a death skill is due. Without one, a due death skill lifts
    // the hold so that updateCurrRound can reach fireDeathSkill.
    if (!battle_.leftPlayer.isAllDied() && !battle_.rightPlayer.isAllDied()) return false;
    return battle_.qte.isRunning() || std::ranges::none_of(battle_.getAllHeros(), [](const qyHero* hero) {
               return hero->dueDeathSkill();
           });
}

/// Two who answer each other's blows would hold the others for good.
bool qyCombatRound::isHeldByAnswers() const {
    // Units that are reviving count like answers. heldSince_ moves only with beginHold, so a new
    // answer doesn't prolong the hold: one begun at 10 s ends at 16.5 s, even if an answer started
    // at 16 s.
    const bool isAnybody =
        battle_.isAnyActing(answers) || std::ranges::any_of(battle_.getAllHeros(), [](const qyHero* hero) {
            return hero->state == HeroState::Revive;
        });
    return isAnybody && !battle_.clock.passed(kLongestHold, heldSince_);
}

bool qyCombatRound::fireDeathSkill(ForceType side) {
    for (const qyHero* hero : battle_.getHeros(side)) {
        qyBaseSkill* skill = hero->dueDeathSkill();
        if (!skill) continue;
        // What comes to nothing lets the next one begin.
        if (!skill->actFor(*skill, [&](Cast& cast) { skill->deathAction(cast); })) battle_.clock.stir();
        return true;
    }
    return false;
}

bool qyCombatRound::isRedoDue() const { return redoHero_ && !redoHero_->isDie(); }

bool qyCombatRound::redoAttack() {
    // Taken out before the checks, so a repeat is used once and that of a dead unit lapses.
    // fightIndex_ and the side to move stay as they are: the repeat costs nobody a turn.
    qyHero* hero = std::exchange(redoHero_, nullptr);
    if (!hero || hero->isDie()) return false;
    beginHold();
    hero->roundBeginQteNormal();
    attackerHero_ = hero;
    battle_.view.bubble(*hero, ECombatBubble::Redo);
    return true;
}

bool qyCombatRound::castAutoBigSkill() {
    // Against another player the first choice has its own marker, which flips after each cast,
    // whichever side made it. Otherwise the side next to move is asked first, and its marker must
    // not flip here, or the cast would cost it a turn.
    ForceType& first = battle_.options.isPvP() ? currBigSkillAttackForceType_ : currAttackForceType_;
    if (!checkAutoBigSkill(first) && !checkAutoBigSkill(getFlipForceType(first))) return false;
    if (battle_.options.isPvP()) first = getFlipForceType(first);
    return true;
}

bool qyCombatRound::checkAutoBigSkill(ForceType side) {
    // Stops at the first unit that agrees, so the ones after it aren't asked in the same call.
    return std::ranges::any_of(battle_.getHeros(side),
                               [](qyHero* hero) { return hero->isMpFull() && hero->checkAutoBigSkill(); });
}

// Sides alternate until one has nobody left to act. Three units against one play left, right,
// left, left: before the fourth turn the right side has none due, and the left is chosen again.
void qyCombatRound::pickNext() {
    if (!isAnyTurnDue(ForceType::Left)) {
        currAttackForceType_ = ForceType::Right;
    } else if (!isAnyTurnDue(ForceType::Right)) {
        currAttackForceType_ = ForceType::Left;
    }
    std::size_t& next = fightIndex_[placeOf(currAttackForceType_)];
    // getCurRoundAttackHero moves the index on, so the old place is kept in case the unit has to
    // be asked again.
    const std::size_t before = next;
    qyHero* hero = getCurRoundAttackHero(currAttackForceType_);
    if (hero && isAnsweringBlow(*hero)) {
        // Its own turn would cut the answer off, whose end may stir nobody.
        next = before;
        battle_.clock.stir();
        return;
    }
    beginHold();
    if (hero) {
        // Set before roundBegin, so that isTurnOf already names this unit while its turn opens.
        attackerHero_ = hero;
        hero->roundBegin();
    }
    currAttackForceType_ = getFlipForceType(currAttackForceType_);
    // Who can't act lets the next one begin.
    if (!attackerHero_ || attackerHero_->isRoundEnd()) battle_.clock.stir();
}

void qyCombatRound::followScript() {
    beginHold();
    battle_.clock.stir();
    // The script picks each attacker from the one before, so neither fightIndex_ nor the side to
    // move plays a part. When it names nobody, an interlude plays.
    attackerHero_ = battle_.firstCombat.getNextAttackerHero(attackerHero_);
    attackerHero_ ? attackerHero_->roundBegin() : battle_.firstCombat.playInterlude();
}

qyHero* qyCombatRound::getCurRoundAttackHero(ForceType side) {
    const HeroList& heros = battle_.getHeros(side);
    std::size_t& next = fightIndex_[placeOf(side)];
    // Looks from the saved place to the end without wrapping. With three units, next = 1 and the
    // second one dead, the third is returned and next becomes 0. If the rest are dead, next stays.
    for (std::size_t place = next; place < heros.size(); ++place) {
        if (heros[place]->isDie()) continue;
        next = place + 1 < heros.size() ? place + 1 : 0;
        return heros[place];
    }
    return nullptr;
}

bool qyCombatRound::isAnyTurnDue(ForceType side, std::size_t from) const {
    const HeroList& heros = battle_.getHeros(side);
    bool isAnyDue = false;
    for (std::size_t place = from; place < heros.size(); ++place) isAnyDue |= heros[place]->isTurnDue();
    return isAnyDue;
}

bool qyCombatRound::curRoundIsOver() const {
    if (battle_.qte.isRingShown() || isRedoDue()) return false;
    if (attackerHero_ && !attackerHero_->isRoundEnd()) return false;
    bool isAnySideDead = false;
    for (const qyCombatPlayer* side : {&battle_.leftPlayer, &battle_.rightPlayer}) {
        if (!side->isAllDied()) continue;
        // A side that lies down but isn't beaten keeps the round open. A beaten one ends it at
        // once, whatever turns are left, unless the other side is still undecided in this way.
        if (!side->isBeaten()) return false;
        isAnySideDead = true;
    }
    if (isAnySideDead) return true;
    if (battle_.firstCombat.isActive()) return battle_.firstCombat.curRoundIsOver(attackerHero_);
    return isSideThrough(ForceType::Left) && isSideThrough(ForceType::Right);
}

bool qyCombatRound::isSideThrough(ForceType side) const {
    const HeroList& heros = battle_.getHeros(side);
    const std::size_t next = fightIndex_[placeOf(side)];
    // Units before the saved place have had their chance. From there on, a turn still due keeps
    // the side in the round, and so does a living unit's answer until the hold runs out.
    if (isAnyTurnDue(side, next)) return false;
    for (std::size_t place = next; place < heros.size(); ++place) {
        const qyHero& hero = *heros[place];
        if (hero.isDie()) continue;
        for (const auto& skill : hero.skillList) {
            if (skill->isActioning() && answers(*skill) && !skill->isUltimate() && isHeldByAnswers())
                return false;
        }
    }
    return true;
}

bool qyCombatRound::isTimeOver() const {
    const ETrialType trial = battle_.options.trialType;
    if (trial == ETrialType::LimitRoundKill || trial == ETrialType::LimitRoundSurvival) {
        // These trials count rounds across waves. With maxRound 10, the ninth round is never the
        // end, the eleventh always is, and the tenth is once it is through or the enemies are dead
        // for good.
        if (accumRound_ != maxRound) return accumRound_ > maxRound;
        return battle_.rightPlayer.isAllRealDied() || curRoundIsOver();
    }
    return endsWithLastRound() && (curRound_ > maxRound || (curRound_ == maxRound && curRoundIsOver()));
}

bool qyCombatRound::endsWithLastRound() const {
    return battle_.leftPlayer.isLastSection() || battle_.rightPlayer.isLastSection();
}
