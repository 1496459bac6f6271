/*
 * Drives a battle by playing scheduled steps in order of time and then letting the rules look
 * around. advance() does so tick by tick, while run() leaps over ticks in which the rules have
 * nothing to do. Steps come from the units' casts and bodies and from later(), and dues_ holds the
 * next moment of each source. Orders are queued with their tick and obeyed at the start of a look,
 * which makes a battle repeatable. What concerns the rules must stir the clock or name it a
 * moment, or run() may leap past it.
 */
#include "battle/Battle.h"

#include "platform/Log.h"

namespace {

/// For how long a cast without steps may go on.
constexpr BattleTime kLostCast = 5_s;
/// An ultimate's darkness doesn't outlast it by more.
constexpr BattleTime kLongestDarkness = 4.5_s;

}  // namespace

Battle::Battle(const BattleInfo& info, const BattleOptions& how, BattleView& watcher)
    : record(info),
      options(how),
      view(watcher),
      dice(record.RandomSeed),
      formula(*this),
      buffs(*this),
      focus(*this),
      qte(*this),
      balls(*this),
      firstCombat(*this, options.isFirstCombat),
      round(*this),
      state(*this),
      leftPlayer(*this, ForceType::Left, record.SelfBaseInfo, record.SelfFormation),
      rightPlayer(*this, ForceType::Right, record.EnemyBaseInfo, record.EnemyFormation) {
    // Records come from outside, and every battle must end.
    constexpr int kMostRounds = 999;
    // A record that asks for 5000 rounds gets 999; a smaller number stays.
    round.maxRound = std::min(record.MaxRound, kMostRounds);
    // The waves come in here and not in the players' constructors, because members declared after
    // the players, such as allHeros_ and dues_, don't exist until the body runs.
    leftPlayer.initHeros(1);
    rightPlayer.initHeros(1);
}

Battle::~Battle() = default;

void Battle::advance() {
    if (isFinished()) return;
    clock.beginTick();
    // The board is asked again after each step, since a step may schedule another that is due in
    // the same tick.
    for (auto next = dues_.findFirst(); next.when <= clock.tick(); next = dues_.findFirst()) play(next);
    lookAround();
}

void Battle::run() {
    // Whoever calls it may have changed anything.
    clock.stir();
    while (!isFinished() && leap()) lookAround();
    if (!isFinished()) platform::logError("The battle stands still in round {}", round.getAccumRound());
}

/// Plays steps up to the first tick in which the rules may have anything to do. Most steps only show
/// something.
bool Battle::leap() {
    DueBoard::Due next = dues_.findFirst();
    do {
        if (!clock.leap(next.when)) return false;
        for (; next.when <= clock.tick(); next = dues_.findFirst()) play(next);
    } while (!clock.isLookDue());
    return true;
}

void Battle::lookAround() {
    clock.beginLook();
    obeyOrders();
    state.update();
    // The state may just have finished the battle, and then nothing below may change its outcome.
    if (isFinished()) return;
    qte.update();
    balls.update();
    for (qyHero* hero : allHeros_) {
        if (hero->isRestless()) hero->update();
    }
    updateCasts();
    buffs.update();
    // The limit doesn't end the darkness while a treasure strikes; the first look after the strike
    // can.
    if (darkCaster_ && !isLegendActing() && clock.passed(kLongestDarkness, darkSince_)) endDarkness();
    // Nothing is over that hasn't stirred anybody.
    if (clock.isStirred()) round.announceNext();
}

void Battle::listHeros() {
    for (qyHero* hero : allHeros_) {
        // The units of the former list must still exist here. They let go of the board before its
        // places go to others.
        hero->casting.noteOn(nullptr);
        hero->body.noteOn(nullptr);
    }
    allHeros_ = leftPlayer.getHeros();
    allHeros_.add(rightPlayer.getHeros());
    // This also forgets when the next step of later_ is due, so noteLater() has to enter it again
    // below.
    dues_ = {};
    std::size_t place = 0;
    for (qyHero* hero : allHeros_) {
        // Each unit takes two places in a row, the even one for its cast and the odd one for its
        // body. play() relies on this.
        hero->casting.noteOn(&dues_, place++);
        hero->body.noteOn(&dues_, place++);
    }
    noteLater();
}

qyCombatResult Battle::fight(const BattleInfo& record, const BattleOptions& options,
                             std::vector<BattleOrder> orders) {
    BattleView nobody;
    Battle battle(record, options, nobody);
    battle.replay(std::move(orders));
    battle.run();
    return battle.result;
}

// -------------------------------------------------------------------------------------------------- steps

void Battle::play(DueBoard::Due step) {
    // Within a step, now() is the moment the step was due, so that what it schedules counts from
    // there. restartTurnTime() reads now() and therefore comes after this.
    clock.setStepTime(step.when);
    round.restartTurnTime();
    if (step.place != kLaterPlace) {
        // Place 5, for example, is the body of unit 2, and place 4 its cast.
        qyHero& hero = *allHeros_[step.place / 2];
        Timeline& timeline = step.place % 2 ? hero.body : hero.casting;
        timeline.runNext();
        // A cast that ends without a word is waited for.
        if (!timeline.busy() && !acting_.empty()) clock.reached(clock.now() + kLostCast);
    } else {
        // The task is taken out and the board brought up to date before it runs, because it may
        // itself call later() or cancelLater() and change the list.
        Task run = std::move(later_.back().run);
        later_.pop_back();
        noteLater();
        run();
    }
    clock.endSteps();
}

void Battle::later(BattleTime after, Task run) {
    const BattleTime due = clock.now() + after;
    // The list runs from the latest to the earliest, so that the next step can be popped off the
    // end. A new step goes in front of those due at the same moment and so plays after them: 5
    // added to 9, 5, 2 gives 9, new 5, old 5, 2.
    const auto next = std::ranges::lower_bound(later_, due, std::greater{}, &LaterStep::due);
    later_.insert(next, {due, std::move(run)});
    noteLater();
}

void Battle::cancelLater() {
    later_.clear();
    noteLater();
}

// Has to follow every change of later_, or the board would name a moment at which the list has
// nothing due.
void Battle::noteLater() { dues_.set(kLaterPlace, later_.empty() ? kNever : later_.back().due); }

void Battle::setActing(qyBaseSkill& skill, bool acting) {
    if (!acting) std::erase(acting_, &skill);
    if (acting) acting_.push_back(&skill);
    // An answer that begins may hold the next turn, and only for a while.
    if (!acting || skill.passiveTriggerType != EPassiveTriggerType{}) clock.stir();
}

bool Battle::isStruck(const qyHero& hero) const {
    const auto willAsk = [&](const qyBaseSkill* skill) { return skill->hitedTargetList.contains(&hero); };
    // The current skill of the unit whose turn it is counts even while it isn't among the running
    // casts.
    return std::ranges::any_of(acting_, willAsk) || std::ranges::any_of(allHeros_, [&](const qyHero* each) {
               return each->curSkill && round.isTurnOf(*each) && willAsk(each->curSkill);
           });
}

/// A cast that never comes to its end would hold the battle for good. One that has no steps left waits for a
/// missile at most.
void Battle::updateCasts() {
    // Goes backwards, so that a skill that leaves acting_ when it is ended doesn't shift those
    // still to be checked.
    for (std::size_t i = acting_.size(); i-- > 0;) {
        qyBaseSkill& skill = *acting_[i];
        const Timeline& steps = skill.hero->casting;
        // A cast whose last step was at 12 s is cut off at 17 s, provided that no new steps have
        // been added.
        if (steps.busy() || !clock.reached(steps.lastStep() + kLostCast)) continue;
        platform::logWarning("{} never ended skill {}", skill.hero->describe(), skill.skillId);
        ++lostCasts;
        skill.setActioning(false);
    }
}

// ----------------------------------------------------------------------------------------------- darkness

void Battle::darken(qyHero& caster, bool splash) {
    // A later ultimate takes the darkness over, and its time starts again.
    darkCaster_ = &caster;
    darkSince_ = clock.now();
    // The answer doesn't matter here: asking tells the clock when the darkness runs out, so that
    // run() looks then.
    clock.passed(kLongestDarkness, darkSince_);
    // The caster may itself be frozen by someone else's darkness. Units in the middle of their own
    // ultimate are left running below.
    caster.resume();
    for (qyHero* hero : getAllHeros()) {
        if (hero != &caster && !(hero->bigSkill && hero->bigSkill->isActioning())) hero->pause();
    }
    view.darkened(caster, splash);
}

void Battle::lighten(const qyHero& caster) {
    if (darkCaster_ == &caster) return endDarkness();
    // The darkness belongs to another caster by now or is over: the others move again, but
    // darkCaster_ and the view stay as they are.
    for (qyHero* hero : getAllHeros()) {
        if (hero != &caster) hero->resume();
    }
}

void Battle::endDarkness() {
    for (qyHero* hero : getAllHeros()) hero->resume();
    // The exchange tells the view once for each darkness, and not at all when there was none.
    if (std::exchange(darkCaster_, nullptr)) view.lightened();
}

// ------------------------------------------------------------------------------------------------- orders

void Battle::order(BattleOrder::Kind kind, int which) {
    // Ticks are stored as a count. An order given in tick 40 carries 41, as the look of tick 40
    // may already be under way.
    const std::int64_t nextTick = clock.tick() / kBattleTick + 1;
    orders_.push_back({kind, which, nextTick});
    clock.stir();
}

void Battle::obeyOrders() {
    if (!awaitingLegend_.empty() && !isLegendActing()) {
        // The list is emptied before the casts, because castUltimate() puts a slot back into it if
        // a treasure strikes again.
        for (const int slot : std::exchange(awaitingLegend_, {})) castUltimate(slot);
    }
    // Orders must stand in ascending ticks, since one that isn't due yet holds back those behind
    // it. An index survives the growth of orders_ during obey(), which an iterator would not.
    const std::int64_t tick = clock.tick() / kBattleTick;
    while (obeyed_ < orders_.size() && orders_[obeyed_].tick <= tick) obey(orders_[obeyed_++]);
    // Names the clock the tick of the next order, so that a replay under run() doesn't leap over
    // it.
    if (obeyed_ < orders_.size()) clock.reached(orders_[obeyed_].tick * kBattleTick);
}

/// By value: whoever watches may give another order meanwhile.
void Battle::obey(BattleOrder order) {
    clock.stir();
    // Ultimate, Focus and Legend are dropped, not postponed, when the player's taps don't count.
    // An ultimate asked for during a treasure's strike waits in awaitingLegend_.
    switch (order.kind) {
        case BattleOrder::Kind::Ultimate:
            if (takesTaps()) castUltimate(order.which);
            break;
        case BattleOrder::Kind::Focus:
            if (qyHero* enemy = getLiveHeroByFormationIndex(ForceType::Right, order.which);
                enemy && takesTaps() && isInRounds() && !qte.isRunning())
                focus.setTarget(*enemy);
            break;
        case BattleOrder::Kind::AutoCombat:
            options.autoCombat = order.which != 0;
            break;
        case BattleOrder::Kind::Legend:
            if (takesTaps()) leftPlayer.legend.execBigSkill();
            break;
        case BattleOrder::Kind::Tap:
            qte.tap();
            break;
        case BattleOrder::Kind::Gather:
            balls.gather(order.which);
            break;
        case BattleOrder::Kind::Skip:
            skip();
            break;
        case BattleOrder::Kind::Combos:
            options.withCombos = order.which != 0;
            break;
    }
}

void Battle::castUltimate(int slot) {
    if (isLegendActing()) return awaitingLegend_.push_back(slot);
    if (qyHero* hero = getHeroOnSlot(ForceType::Left, slot)) hero->checkAndExecBigSkill();
}

/// The stronger side wins at once; the player can't skip into a defeat. Nothing that still plays or flies may
/// change that, nor a state that keeps wounds off.
void Battle::skip() {
    if (state.getCurrStateId() != CombatState_Fight || isBossCombatType(options.combatType)) return;
    // Equal strength is enough: 500 against 500 may skip, 499 against 500 may not.
    if (leftPlayer.getTotalFightValue() < rightPlayer.getTotalFightValue() || leftPlayer.isAllDied()) return;
    isSkiped = true;
    // What still runs is stopped before the wounds are dealt, so that no cast can act on the
    // result.
    qte.exit();
    endDarkness();
    for (qyHero* hero : getAllHeros()) {
        hero->casting.stop();
        for (const auto& skill : hero->skillList) skill->breakOff();
    }
    for (qyHero* hero : rightPlayer.getHeros()) {
        hero->addHp(hero, -(hero->maxHp + 2), {.bubbles = 0});
        // A state that keeps wounds off can hold back addHp(), so the hit points are set to zero
        // in any case.
        hero->curHp = 0;
    }
    rightPlayer.skipSections();
}
