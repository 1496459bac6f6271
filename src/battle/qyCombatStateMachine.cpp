/*
 * Leads a battle from the entrance of its units to its result. update moves from Ready to Fight
 * once everybody stands, and from then on each tick asks in turn whether the battle hangs, whether
 * a team has to be replaced and whether the fight is over, before the rounds get their tick.
 * gotoNextSection interrupts the rounds until the new team is in place. finish grades the battle,
 * clears up and leaves a state in which update does nothing more.
 */
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "platform/Log.h"

namespace {

/// From the moment the fight is on to the first round.
constexpr BattleTime kFirstRoundAfter = 0.7_s;
/// What a fight against another player may last: five minutes for who watches it at double speed. It is
/// battle time, so that it ends alike at every speed.
constexpr BattleTime kPvPTimeLimit = 600_s;

/// Skills that answer each other for ever mustn't hang whoever waits for the result.
bool isEndless(Battle& battle) {
    // The limit is a total from the start of the battle clock and grows with the rounds: 1800 s
    // before the first round, 7200 s in the third.
    constexpr BattleTime kLongestRound = 1800_s;
    return battle.clock.passed(kLongestRound * (battle.round.getAccumRound() + 1), {});
}

}  // namespace

void qyCombatStateMachine::enterReady() {
    state_ = CombatState_Ready;
    for (const ForceType side : {ForceType::Left, ForceType::Right}) {
        battle_.view.waveEntered(side, 1);
        for (qyHero* hero : battle_.getHeros(side)) enterField(*hero);
    }
}

void qyCombatStateMachine::enterField(qyHero& hero) {
    // The other side's may only take off its guard what its own has added.
    for (const ForceType side : {hero.forceType, getFlipForceType(hero.forceType)})
        battle_.getCombatPlayer(side).legend.execInitPassiveSkill(hero);
    hero.setCurrState(HeroState::Enter);
}

// These are separate checks on purpose: a battle whose units are ready at once goes from Invalid
// to Fight in a single call.
void qyCombatStateMachine::update() {
    if (state_ == CombatState_Invalid) enterReady();
    if (state_ == CombatState_Ready) updateReady();
    if (state_ == CombatState_Fight) updateFight();
}

void qyCombatStateMachine::updateReady() {
    // The exchange lets this run once, after both sides have entered. Later teams get their label
    // buffs in gotoNextSection.
    if (!std::exchange(labelActived_, true)) {
        battle_.buffs.activeLabelBuff(battle_.getHeros(ForceType::Left));
        battle_.buffs.activeLabelBuff(battle_.getHeros(ForceType::Right));
    }
    if (!isEverybodyReady()) return;
    state_ = CombatState_Fight;
    fightSince_ = battle_.clock.now();
    battle_.view.fightBegan();
}

bool qyCombatStateMachine::isEverybodyReady() const {
    return std::ranges::all_of(battle_.getAllHeros(),
                               [](const qyHero* hero) { return hero->isReadyFight || hero->isDie(); });
}

void qyCombatStateMachine::updateFight() {
    // Asked before anything that can return early, so that a legend whose action never ends can't
    // keep the battle from being stopped.
    if (isEndless(battle_)) {
        platform::logWarning("Round {} of battle {} never ends", battle_.round.getAccumRound(),
                             battle_.record.RandomSeed);
        return finish();
    }
    if (battle_.isLegendActing()) return;
    if (checkSections()) return;
    if (isFightOver()) return finish();
    updateSubState();
}

bool qyCombatStateMachine::checkSections() {
    qyCombatPlayer& left = battle_.leftPlayer;
    qyCombatPlayer& right = battle_.rightPlayer;
    const bool isRoundsOver = battle_.round.getCurRound() > battle_.round.maxRound;
    const ETrialType trial = battle_.options.trialType;
    if (isRoundsOver && trial == ETrialType::NarrowMeet) {
        const bool leftLoses = left.getCurrHpPercent() < right.getCurrHpPercent();
        // At 40 percent against 55 the left side loses its team. If another one follows, the
        // result is false and the rest of the tick goes on with it.
        endSection(leftLoses ? ForceType::Left : ForceType::Right);
        return state_ == CombatState_Finish;
    }
    // Comes before the change of teams, so that a trial that has run out of rounds ends instead of
    // bringing in another wave.
    if ((trial == ETrialType::LimitRoundKill || trial == ETrialType::LimitRoundSurvival) && isFightOver()) {
        finish();
        return true;
    }
    // isInRounds keeps this from acting again while a team is still walking in.
    if (isRoundsOver && isInRounds() && !left.isLastSection()) {
        gotoNextSection(ForceType::Left);
        return true;
    }
    // One side at a time, the left first. The tick then continues, so the end of the fight is
    // still checked with the new team in place.
    if (left.needNextSection()) {
        gotoNextSection(ForceType::Left);
    } else if (right.needNextSection()) {
        gotoNextSection(ForceType::Right);
    }
    return false;
}

void qyCombatStateMachine::endSection(ForceType loser) {
    if (battle_.getCombatPlayer(loser).isLastSection()) return finish();
    gotoNextSection(loser);
}

bool qyCombatStateMachine::isFightOver() const {
    // Running out of rounds or time ends the fight even if somebody could still rise.
    if (battle_.round.isTimeOver() || isTimeUp()) return true;
    // Where both sides lie dead, one may still rise and win.
    const auto mayRise = [](const qyCombatPlayer& side) { return side.isAllDied() && !side.isBeaten(); };
    const qyCombatPlayer& left = battle_.leftPlayer;
    const qyCombatPlayer& right = battle_.rightPlayer;
    // If the left side is over while the right lies dead but not beaten, the fight waits to see
    // whether the right gets up.
    return (left.isOver() && !mayRise(right)) || (right.isOver() && !mayRise(left));
}

bool qyCombatStateMachine::hasTimeLimit() const {
    const ECombatType type = battle_.options.combatType;
    // Duels of the type COMBAT_TYPE_FRIEND have no limit even if they count as PvP, while two boss
    // types have one.
    return (isPvPCombatType(type) && type != COMBAT_TYPE_FRIEND) || type == COMBAT_TYPE_FRIENDBOSS ||
           type == COMBAT_TYPE_WORLDBOSS;
}

bool qyCombatStateMachine::isTimeUp() const {
    return hasTimeLimit() && battle_.clock.reached(fightSince_ + kPvPTimeLimit);
}

BattleTime qyCombatStateMachine::getTimeLeft() const {
    // The full 600 s are reported until the fight begins; 250 s into it, 350 s are left, and never
    // less than zero. Whether the limit applies has to be asked of hasTimeLimit.
    if (state_ < CombatState_Fight) return kPvPTimeLimit;
    return std::max(fightSince_ + kPvPTimeLimit - battle_.clock.now(), BattleTime{});
}

void qyCombatStateMachine::gotoNextSection(ForceType side) {
    // A second call during the entrance would skip the team that is just coming in.
    if (subState_ == FightSubState_NextSection) return;
    battle_.balls.gatherAll();
    // The combo points to units of the team that is about to be replaced, so it has to end first.
    battle_.qte.exit();
    battle_.cancelLater();
    qyCombatPlayer& entering = battle_.getCombatPlayer(side);
    entering.gotoNextSection();
    battle_.getCombatPlayer(getFlipForceType(side)).clearHeroAddedProperty();
    battle_.view.waveEntered(side, entering.getCurSection());
    for (qyHero* hero : entering.getHeros()) enterField(*hero);
    battle_.buffs.activeLabelBuff(entering.getHeros());
    // Needs the new team in place, because nextRound refuses to open a round while a side lies
    // dead.
    battle_.round.start();
    battle_.endDarkness();
    subState_ = FightSubState_NextSection;
}

void qyCombatStateMachine::updateSubState() {
    if (subState_ == FightSubState_NextSection) {
        if (!isEverybodyReady()) return;
        // Returns after this switch, so the rounds go on with the next tick.
        subState_ = FightSubState_Fight;
        battle_.clock.stir();
        battle_.view.waveStands();
        return;
    }
    // Applies to the first wave only; gotoNextSection starts the rounds of the later ones itself.
    if (!roundsStarted_) {
        if (!battle_.clock.reached(fightSince_ + kFirstRoundAfter)) return;
        roundsStarted_ = true;
        battle_.round.start();
    }
    battle_.round.update();
}

void qyCombatStateMachine::finish() {
    state_ = CombatState_Finish;
    battle_.balls.gatherAll();
    // Grade and statistics are taken before the buffs are removed, so that they show the units as
    // the fight left them.
    battle_.result.calcFightResult(battle_);
    battle_.result.calcHeroFightData(battle_);
    battle_.buffs.removeAll();
    battle_.endDarkness();
    // Who was still on its feet with its last blow won't get there by itself any more.
    for (const qyHero* hero : battle_.getAllHeros()) {
        if (hero->isDie() && hero->state != HeroState::Die) battle_.view.died(*hero);
    }
    // Without a winner nobody takes the victory pose.
    if (const auto winner = battle_.result.winForce) {
        for (qyHero* hero : battle_.getLivedHeros(*winner)) hero->setCurrState(HeroState::Win);
    }
    battle_.view.finished();
}
