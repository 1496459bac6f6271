/*
 * Lays out a skill's performance as a list of timed steps and hands it to its unit to play. Calls
 * such as rise, wait and strike return at once: they append closures that run later, so what they
 * capture is fixed now and what they read through the skill is read then. Waits gather in pause_
 * and go to the next step, while sinceRise_ keeps the time since the skill rose. aim has to come
 * early, since with no targets no more steps are added and start refuses the cast. The source
 * skill holds the ending, by which steps and volleys tell when the cast is over.
 */
#include "battle/skill/Cast.h"

#include "battle/Battle.h"

/// How a skill shows that it begins.
struct Cast::RiseStep {
    qyBaseSkill* skill;
    Rise how;
    /// When its first blow falls, if any.
    BattleTime strikeAfter = kNever;

    void operator()() const {
        const qyHero& hero = *skill->hero;
        BattleView& view = hero.battle.view;
        skill->aimAtTheLiving();
        // Without a strike laid out after the rise, strikeAfter is still kNever and the view hears
        // of none.
        if (strikeAfter != kNever) view.strikeDue(hero, strikeAfter);
        if (how.name) skill->popupSkillBubble();
        view.animated(hero, how.sequence, false);
        if (how.effect && skill->skillRecord->riseEffectId)
            view.effect(hero, skill->skillRecord->riseEffectId, how.effectAfter, {});
        skill->showTargets();
    }
};

Cast::Cast(qyBaseSkill& skill)
    : skill_(&skill),
      hero_(*skill.hero),
      steps_(std::exchange(hero_.battle.spareSteps, {})),
      ending_{.caster = &skill, .with = ECastEnd::FirstMissile} {
    constexpr std::size_t kUsualSteps = 12;
    steps_.reserve(kUsualSteps);
}

Cast::~Cast() {
    // Clearing destroys the closures but keeps the capacity for the next cast.
    steps_.clear();
    hero_.battle.spareSteps = std::move(steps_);
}

bool Cast::start() {
    // Frees the source skill, which would otherwise count as acting with no step to end it.
    if (nobody_) skill_->srcSkill->setActioning(false);
    if (nobody_ || steps_.empty()) return false;
    CastEnding& running = skill_->srcSkill->ending_;
    // One that no earlier cast of the skill had, be it in its own turn or in a sibling's.
    int& last = skill_->ending_.number;
    // With 4 on the source skill and 6 here, the new cast gets 7.
    ending_.number = last = std::max(running.number, last) + 1;
    // Must be in place before the steps play, since they count down volleys and mark the end on
    // this copy.
    running = ending_;
    hero_.cast(*skill_, steps_);
    return true;
}

Cast& Cast::run(Task&& step) {
    if (nobody_) return *this;
    // Takes the whole pause gathered so far: waits of 0.2 s and 0.3 s delay this step by 0.5 s,
    // and the next starts from none. A wait with no step after it is lost.
    steps_.emplace_back(std::exchange(pause_, {}), std::move(step));
    return *this;
}

Cast& Cast::aim() { return aim(skill_->chooseTargets()); }

Cast& Cast::aim(const HeroList& targets) {
    const bool takesTheFallen = !skill_->isDamageSkill() || skill_->srcSkill->isQteRedoing();
    skill_->hasStruck_ = false;
    // A damage skill drops fallen targets unless its source is redoing a QTE; other skills may aim
    // at the dead.
    skill_->targetList = takesTheFallen ? targets : targets.where(std::not_fn(&qyHero::isDie));
    // Once nobody was found, a later aim in the same layout can't undo it.
    nobody_ = nobody_ || skill_->targetList.empty();
    return *this;
}

Cast& Cast::aimAnew(std::function<HeroList()> choose) {
    // The list is still the old one during layout, so targetSide must not judge by its first
    // target.
    aimsLate_ = true;
    return run([skill = skill_, choose = std::move(choose)] {
        skill->targetList = choose ? choose() : skill->chooseTargets();
        skill->showTargets();
    });
}

ForceType Cast::targetSide() const {
    const qyHero* first = aimsLate_ ? nullptr : skill_->targetList.first();
    if (first) return first->forceType;
    return skill_->sideType == ESideType::Self ? hero_.forceType : skill_->enemySide();
}

Cast& Cast::opening() {
    const Battle& battle = hero_.battle;
    const bool splash =
        hero_.forceType == ForceType::Left || battle.options.isPvP() || battle.firstCombat.isActive();
    run([hero = &hero_, splash] { hero->battle.darken(*hero, splash); });
    // The wait goes with the splash; without it the screen darkens and the next step follows at
    // once.
    return splash ? wait(FX_DAZHAO_SCREEN_DURATION - 10_f) : *this;
}

Cast& Cast::weave(qyBaseSkill* sibling) {
    if (!sibling || nobody_) return *this;
    // The sibling gets its own rise, timing and targets, and finding nobody doesn't stop the outer
    // cast. Steps and pause_ aren't saved: they run on, so what follows waits for the sibling's
    // last pause.
    const auto outer = std::tuple(skill_, sinceRise_, lasts_, riseStep_, nobody_, aimsLate_, swings_);
    // Comes before the layout, so that the sibling's steps act on the ending of this cast's source
    // skill.
    sibling->forgetHits();
    sibling->srcSkill = skill_->srcSkill;
    // What was promised isn't for passives, which strike on their own account.
    sibling->joinCast(sibling->skillSeqIndex <= 2 && skill_->srcSkill->mustViolent);
    skill_ = sibling;
    sibling->actionEx(*this);
    std::tie(skill_, sinceRise_, lasts_, riseStep_, nobody_, aimsLate_, swings_) = outer;
    return *this;
}

Cast& Cast::charge(BattleTime duration) {
    // Chosen at layout: lungeTo while an attack swings, moveTo before it or after rest.
    run([skill = skill_, duration, go = swings_ ? &qyHero::lungeTo : &qyHero::moveTo] {
        qyHero& hero = *skill->hero;
        skill->aimAtTheLiving();
        if (const qyHero* target = skill->targetList.first())
            (hero.*go)(target->getBeattackPosition(hero, skill->skillSeqIndex), duration);
    });
    // The time passes even if there is no target left to run to.
    return wait(duration);
}

Cast& Cast::chargeAtFront(double points, BattleTime duration) {
    return move(getFormationCenterFrontPos(targetSide(), points), duration);
}

Cast& Cast::rise(Rise how) {
    if (how.sequence.empty()) {
        how.sequence = skill_->sequenceName;
        how.lasts = skill_->skillDurationTime;
    }
    lasts_ = how.lasts > BattleTime{} ? how.lasts : hero_.getAnimDuration(how.sequence);
    run(RiseStep{skill_, how});
    // An index and not a pointer, because later steps may move the list in memory.
    riseStep_ = steps_.size() - 1;
    sinceRise_ = {};
    swings_ = true;
    return *this;
}

Cast& Cast::animate(std::string_view sequence, Playback how) {
    swings_ = true;
    return run([hero = &hero_, sequence, how] { hero->battle.view.replayed(*hero, sequence, how); });
}

Cast& Cast::lastBreath(BattleTime lasts) {
    run([skill = skill_] {
        skill->popupSkillBubble();
        skill->effect(*skill->hero, COMBAT_DEATHATTACK_EFFECT);
        skill->sound(COMBAT_DEATHATTACK_SOUND);
    });
    lasts_ = lasts;
    sinceRise_ = {};
    return *this;
}

// After 0.5 s since the rise, at 0.8 s waits 0.3 s. A moment already past adds nothing.
Cast& Cast::at(BattleTime sinceRise) { return wait(std::max(sinceRise - sinceRise_, BattleTime{})); }

Cast& Cast::wait(BattleTime time) {
    if (nobody_) return *this;
    pause_ += time;
    sinceRise_ += time;
    return *this;
}

/// Figures strike when the rules do.
void Cast::markStrike() {
    if (!riseStep_ || nobody_) return;
    // Goes back to the stored rise and keeps the earliest blow: strikes at 0.4 s and 0.9 s leave
    // 0.4 s.
    if (auto* rise = steps_[*riseStep_].run.find<RiseStep>())
        rise->strikeAfter = std::min(rise->strikeAfter, sinceRise_);
}

Cast& Cast::strike() {
    markStrike();
    return run([skill = skill_] {
        skill->aimAtTheLiving();
        skill->strike(skill->targetList);
    });
}

Cast& Cast::strike(std::function<HeroList()> whom) {
    markStrike();
    return run([skill = skill_, whom = std::move(whom)] {
        skill->aimAtTheLiving();
        skill->strike(whom());
    });
}

Cast& Cast::volley() {
    return volley([skill = skill_] {
        // Walks a copy, so that launches may change the target list.
        for (qyHero* target : HeroList(skill->targetList)) skill->launch(*target, *skill->hero);
    });
}

Cast& Cast::volley(std::function<void()> launch) {
    markStrike();
    // Volleys of a woven sibling aren't counted; the ending waits for those of the skill that
    // began the cast.
    const bool isAwaited = skill_ == ending_.caster;
    if (isAwaited) ++ending_.volleysDue;
    return run([skill = skill_, isAwaited, launch = std::move(launch)] {
        // Counted up at layout and down when played: two volleys start at 2, and each is taken off
        // just before its launch.
        if (isAwaited) --skill->srcSkill->ending_.volleysDue;
        skill->aimAtTheLiving();
        launch();
    });
}

Cast& Cast::each(std::function<void(qyHero&)> step) {
    return run([skill = skill_, step = std::move(step)] {
        for (qyHero* target : HeroList(skill->targetList)) step(*target);
    });
}

Cast& Cast::rest() { return rest(sinceRise_); }

Cast& Cast::rest(BattleTime sinceRise) {
    swings_ = false;
    // Waits out the animation: 1.2 s long and 0.5 s in, that is 0.7 s. If it is already over, 0.1
    // s remains as the least.
    return wait(std::max(lasts_ - sinceRise, BattleTime{0.1_s}));
}

Cast& Cast::undark() {
    return run([hero = &hero_] { hero->battle.lighten(*hero); });
}

Cast& Cast::retreat() {
    swings_ = false;
    // Whatever it does after that is another attack.
    run([skill = skill_] { skill->hasStruck_ = false; });
    return move(hero_.getFixPosition(), FIGHT_RETREAT_TIME);
}

Cast& Cast::move(CombatPos to, BattleTime duration) {
    // Read before the step is stored, so a later rest or retreat doesn't change how this move
    // goes.
    const auto go = swings_ ? &qyHero::lungeTo : &qyHero::moveTo;
    return run([hero = &hero_, go, to, duration] { (hero->*go)(to, duration); }).wait(duration);
}

Cast& Cast::offer(qyBaseSkill* sibling, std::function<bool()> condition) {
    if (!sibling) return *this;
    return run([skill = skill_, sibling, condition = std::move(condition)] {
        // The condition is asked when the step plays, with the results of earlier blows known.
        if (!condition || condition()) sibling->actFor(*skill->srcSkill);
    });
}

Cast& Cast::offer(std::function<void(Cast&)> layout) {
    return run([skill = skill_, layout = std::move(layout)] { skill->actFor(*skill->srcSkill, layout); });
}

Cast& Cast::endWith(ECastEnd with) {
    ending_.with = with;
    // No step marks the end here, so the caller has to release the skill itself, as finish does.
    if (with == ECastEnd::NoMissile) return *this;
    if (CastEnding::waitsForSteps(with)) wait(FIGHT_MISSILE_WAIT_TIME);
    return run([source = skill_->srcSkill] {
        // Set before endIfDue, which is asked right after.
        source->ending_.stepsAreThrough = true;
        source->endIfDue();
    });
}

Cast& Cast::settle(ECastEnd with) {
    return run([skill = skill_] { skill->srcSkill->enterIdle(); }).endWith(with);
}

Cast& Cast::finish() {
    // The skill goes idle first but counts as acting through this wait, so the turn doesn't end
    // before it.
    settle(ECastEnd::NoMissile).wait(FIGHT_NORMAL_WAIT_TIME);
    return run([skill = skill_] { skill->srcSkill->setActioning(false); });
}

Cast& Cast::finishMissile(ECastEnd with) {
    return run([skill = skill_] { skill->srcSkill->enterIdleMissile(); }).endWith(with);
}

Cast& Cast::sound(std::string_view path) {
    return run([skill = skill_, path] { skill->sound(path); });
}

Cast& Cast::effect(int effectId, Playback how) {
    return run([skill = skill_, effectId, how] { skill->effect(*skill->hero, effectId, {}, how); });
}

Cast& Cast::riseEffect() { return effect(skill_->skillRecord->riseEffectId); }

Cast& Cast::groundEffect(CombatPos place) {
    return run([skill = skill_, place] {
        const qyHero& hero = *skill->hero;
        skill->view().groundEffect(hero, hero.forceType, place, skill->skillRecord->targetEffectId);
    });
}

Cast& Cast::bombEffect(int effectId, int slot, Playback how) {
    // The side is fixed at layout, so the place stays right even if the targets change before it
    // plays.
    return run([skill = skill_, side = targetSide(), effectId, slot, how] {
        skill->bombEffect(side, getFormationRowCenterPos(side, slot), effectId, how);
    });
}

Cast& Cast::targetEffect() {
    return run([skill = skill_] {
        // Reads the targets at play time, so those chosen by aimAnew are the ones that show it.
        for (const qyHero* target : skill->targetList)
            skill->effect(*target, skill->skillRecord->targetEffectId);
    });
}
