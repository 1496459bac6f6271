/*
 * Moves a unit from state to state and settles what each change brings with it. setCurrState
 * closes the old state, prepares the new one and then records it, while update asks the clock when
 * an entrance, a return or a wait before falling is over. Death has two stages: die starts the
 * fall, and endDying settles it when the body's timer runs out or the state is left early. Around
 * that, answerDeath lets the dead use their DeathAttack skills once. The same update also ends
 * finished turns and notes since when morale has been full.
 */
#include "battle/Battle.h"
#include "battle/laojunStatue.h"
// A unit's life on the field: entrance, fight, death, return and victory.

void qyHero::setCurrState(HeroState next) {
    // Asking for the present state doesn't restart its timer.
    if (next == state) return;
    leaveState();
    stateSince_ = battle.clock.now();
    // While this runs, state still holds the old value, but stateSince_ is already the new one.
    enterState(next);
    // Also who died as it entered, and has risen: the next wave awaits everybody.
    isReadyFight |= next == HeroState::Fight;
    const bool wasReviving = std::exchange(state, next) == HeroState::Revive;
    // The answer is dropped; the clock just hears of the moment that update will ask for. It must
    // follow enterState, which sets the duration.
    if (next == HeroState::Show) battle.clock.reached(stateSince_ + stateDuration_);
    // Who returns holds the others, and who is through with its entrance waits for the last.
    const bool isLastToEnter = next == HeroState::Fight && battle.state.isEverybodyReady();
    if (wasReviving || next == HeroState::Revive || isLastToEnter) battle.clock.stir();
}

void qyHero::update() {
    if (state == HeroState::None) return;
    if (state == HeroState::Show && battle.clock.reached(stateSince_ + stateDuration_)) {
        setCurrState(HeroState::Fight);
    } else if (state == HeroState::Revive && battle.clock.passed(stateDuration_, stateSince_)) {
        setCurrState(HeroState::Fight);
    }

    if (isCastCut_) endCutCast();
    // Keeps the first moment of death: dead at 10 s and still dead at 10.5 s, it stays 10 s. Any
    // life in between resets it.
    deadSince_ = isDie() ? std::min(deadSince_, battle.clock.now()) : kNever;
    if (isDie() && state != HeroState::Die && isFallDue()) setCurrState(HeroState::Die);

    // roundEnded_ keeps a turn from ending twice, and curSkill must be there because endTurn uses
    // it unchecked.
    if (!roundEnded_ && curSkill && !curSkill->isActioning()) endTurn();
    if (curMp < maxMp) {
        mpFullSince_ = kNever;
    } else if (mpFullSince_ == kNever) {
        // Stamped once when morale becomes full, since checkAutoBigSkill measures its delay from
        // here.
        mpFullSince_ = battle.clock.now();
        battle.clock.passed(kBeforeUltimate, mpFullSince_);
    }
}

/// The target of a combo stays on its feet until that is over.
bool qyHero::isFallDue() const {
    if (battle.isSkiped) return true;
    // Comes before DiesAtOnce, so even such a unit waits for the combo to end.
    if (battle.qte.getTarget() == this) return false;
    return is(EStatus::DiesAtOnce) || battle.clock.passed(0.8_s, deadSince_);
}

void qyHero::enterState(HeroState next) {
    switch (next) {
        case HeroState::None:
        case HeroState::Fight:
            break;
        case HeroState::Enter:
            enterField();
            break;
        case HeroState::Show:
            execPassiveSkill(EPassiveTriggerType::InitShow);
            stateDuration_ = getAnimDuration(showSequence) + 0.3_s;
            battle.view.animated(*this, showSequence, false);
            break;
        case HeroState::Die:
            die();
            break;
        case HeroState::Revive:
            revive();
            break;
        case HeroState::Win:
            battle.view.animated(*this, ANIMATION_SEQUENCE_WIN, true);
            break;
    }
}

void qyHero::leaveState() {
    if (state == HeroState::Die && !diedEnded_) endDying();
}

void qyHero::enterField() {
    const bool runs = heroRecord.id != kLaojunStatue;
    // A roll of 3 makes the entrance last 1.4 s, so units don't arrive all together. The statue
    // takes 0.2 s and gets no label buffs.
    const BattleTime duration =
        runs ? 1.1_s + battle.dice.random(0, 6) * BattleTime{0.1_s} : BattleTime{0.2_s};
    if (runs) createLabelBuffs();
    battle.view.entered(*this, duration);
    body.start(duration, [this] { setCurrState(HeroState::Show); }, battle.clock.now());
}

void qyHero::createLabelBuffs() {
    for (const int label : heroRecord.buff) {
        if (label) battle.buffs.createBuff(this, *this, label);
    }
}

void qyHero::die() {
    body.thaw(battle.clock.now());
    diedEnded_ = false;
    const BattleTime fall = battle.isSkiped ? BattleTime{} : getAnimDuration(ANIMATION_SEQUENCE_DIE);
    battle.view.died(*this);
    const auto lies = [this] {
        // The first try comes before the death is settled and can't start a wait, which
        // body.stop() in endDying would drop. The second does nothing if the first succeeded, else
        // it may wait.
        answerDeath();
        endDying();
        answerDeath();
    };
    body.start(fall, lies, battle.clock.now());
    if (!is(EStatus::KeepsEnergyOnDeath)) energy.clearCount();
    for (const auto& each : skillList) each->onDied();
}

/// A cast asks those whom it has killed. Nobody asks who died of embers, a treasure or blows thrown back.
void qyHero::answerDeath() {
    if (!isDie() || isDeathAnswered || battle.isSkiped) return;
    if (battle.isStruck(*this) || !battle.isInRounds()) {
        // That cast may be broken off by another wave, which must stand first.
        if (diedEnded_) body.start(0.5_s, [this] { answerDeath(); }, battle.clock.now());
        return;
    }
    // Set before the skills run, so that nothing they cause can answer this death again.
    isDeathAnswered = true;
    // Its side may be beaten by that.
    battle.clock.stir();
    for (const auto& each : skillList) {
        if (each->passiveTriggerType == EPassiveTriggerType::DeathAttack && !each->deathActionDue())
            each->execSkill();
    }
}

qyBaseSkill* qyHero::findDueDeathSkill() const {
    if (battle.isSkiped) return nullptr;
    for (const auto& skill : skillList) {
        if (!skill->isActioning() && skill->deathActionDue()) return skill.get();
    }
    return nullptr;
}

bool qyHero::mayRise() const {
    // A dead unit may still rise while its death is unanswered or a death skill is due.
    if (!isDie() || battle.isSkiped) return false;
    return !isDeathAnswered || dueDeathSkill();
}

void qyHero::endDying() {
    // Set first: a passive below may resurrect the unit, and leaveState must not come back here
    // then.
    diedEnded_ = true;
    body.stop();
    for (qyHero* other : battle.getAllHeros()) {
        if (other != this && !other->isDie()) other->execPassiveSkill(EPassiveTriggerType::NonMyDied);
    }
    // Asked again after the passives. A unit that they brought back is no real death and gives its
    // killer no kill.
    isRealDied = isDie();
    if (!isRealDied) return;
    if (battle.getCombatPlayer(forceType).isAllRealDied()) battle.clock.stir();
    battle.focus.heroDied(*this);
    battle.balls.heroDied(*this);
    if (killer_) ++killer_->killStat;
}

void qyHero::revive() {
    // A long revival animation is cut to 1.8 s of waiting; without one it is 0.5 s.
    stateDuration_ = reviveSequence.empty() ? 0.5_s : std::min(getAnimDuration(reviveSequence), 1.8_s);
    body.thaw(battle.clock.now());
    isRealDied = false;
    battle.view.revived(*this);
}

BattleTime qyHero::getDiedDeltaTime() const {
    if (state != HeroState::Die) return 1.5_s;
    return std::clamp(1.5_s - (battle.clock.now() - stateSince_), BattleTime{1_f}, BattleTime{35_f});
}
