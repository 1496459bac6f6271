#include "battle/skill/Cast.h"

#include "battle/Battle.h"

Cast::Cast(qyBaseSkill& skill) : skill_(&skill), hero_(*skill.hero) {}

bool Cast::start() {
    if (nobody_) skill_->srcSkill->setActioning(false);
    if (nobody_ || steps_.empty()) return false;
    hero_.cast(*skill_, std::move(steps_));
    return true;
}

Cast& Cast::step(std::function<void()> run) {
    constexpr std::size_t kUsualSteps = 16;
    if (nobody_) return *this;
    if (steps_.empty()) steps_.reserve(kUsualSteps);
    steps_.push_back({std::exchange(pause_, {}), std::move(run)});
    return *this;
}

Cast& Cast::aim() {
    return aim(skill_->selectTarget(skill_->sideType, skill_->targetType, skill_->subTargetType));
}

Cast& Cast::aim(const HeroList& targets) {
    skill_->targetList = targets;
    nobody_ = nobody_ || targets.empty();
    return *this;
}

Cast& Cast::opening() {
    const bool splash = hero_.forceType == ForceType::Left || hero_.battle.options.isPvP();
    run([hero = &hero_, splash] { hero->battle.darken(*hero, splash); });
    return splash ? wait(FX_DAZHAO_SCREEN_DURATION - 10_f) : *this;
}

Cast& Cast::weave(qyBaseSkill* sibling) {
    if (!sibling || nobody_) return *this;
    const auto outer = std::tuple(skill_, sinceRise_, lasts_, strikeAfter_, nobody_);
    sibling->srcSkill = skill_->srcSkill;
    skill_ = sibling;
    sibling->actionEx(*this);
    std::tie(skill_, sinceRise_, lasts_, strikeAfter_, nobody_) = outer;
    return *this;
}

Cast& Cast::charge(BattleTime duration) {
    if (nobody_) return *this;
    const qyHero& target = *skill_->targetList.first();
    return move(target.getBeattackPosition(hero_, skill_->skillSeqIndex), duration);
}

Cast& Cast::chargeAtFront(double points, BattleTime duration) {
    if (nobody_) return *this;
    return move(getFormationCenterFrontPos(skill_->targetList.first()->forceType, points), duration);
}

Cast& Cast::rise(Rise how) {
    if (how.sequence.empty()) {
        how.sequence = skill_->sequenceName;
        how.lasts = skill_->skillDurationTime;
    }
    lasts_ = how.lasts > BattleTime{} ? how.lasts : hero_.getAnimDuration(how.sequence);
    strikeAfter_ = std::make_shared<BattleTime>(kNever);
    run([skill = skill_, how, strikeAfter = strikeAfter_] {
        const qyHero& hero = *skill->hero;
        if (*strikeAfter != kNever) skill->view().strikeDue(hero, *strikeAfter);
        if (how.name) skill->popupSkillBubble();
        skill->view().animated(hero, how.sequence, false);
        if (how.effect) skill->effect(hero, skill->skillRecord->riseEffectId, how.effectAfter);
        if (hero.battle.isDarkFor(hero)) {
            for (const qyHero* target : skill->targetList) skill->view().lifted(*target);
        }
    });
    sinceRise_ = {};
    return *this;
}

Cast& Cast::lastBreath() {
    run([skill = skill_] {
        skill->popupSkillBubble();
        skill->effect(*skill->hero, COMBAT_DEATHATTACK_EFFECT);
        skill->sound(COMBAT_DEATHATTACK_SOUND);
    });
    lasts_ = COMBAT_DEATHATTACK_EFFECT_TIME;
    sinceRise_ = {};
    return *this;
}

Cast& Cast::at(BattleTime sinceRise) { return wait(std::max(sinceRise - sinceRise_, BattleTime{})); }

Cast& Cast::wait(BattleTime time) {
    if (nobody_) return *this;
    pause_ += time;
    sinceRise_ += time;
    return *this;
}

/// Figures strike when the rules do.
void Cast::markStrike() {
    if (strikeAfter_) *strikeAfter_ = std::min(*strikeAfter_, sinceRise_);
}

Cast& Cast::strike() {
    markStrike();
    return step([skill = skill_] { skill->strike(); });
}

Cast& Cast::volley() {
    markStrike();
    return step([skill = skill_] {
        for (qyHero* target : HeroList(skill->targetList)) skill->launch(*target, *skill->hero);
    });
}

Cast& Cast::run(std::function<void()> run) { return step(std::move(run)); }

Cast& Cast::each(std::function<void(qyHero&)> run) {
    return step([skill = skill_, run = std::move(run)] {
        for (qyHero* target : HeroList(skill->targetList)) run(*target);
    });
}

Cast& Cast::rest() { return rest(sinceRise_); }

Cast& Cast::rest(BattleTime sinceRise) { return wait(std::max(lasts_ - sinceRise, BattleTime{0.1_s})); }

Cast& Cast::undark() {
    return step([hero = &hero_] { hero->battle.lighten(*hero); });
}

Cast& Cast::retreat() { return move(hero_.getFixPosition(), FIGHT_RETREAT_TIME); }

Cast& Cast::move(CombatPos to, BattleTime duration) {
    return run([hero = &hero_, to, duration] { hero->moveTo(to, duration); }).wait(duration);
}

Cast& Cast::offer(qyBaseSkill* sibling, std::function<bool()> condition) {
    if (!sibling || isCombo()) return *this;
    return step([skill = skill_, sibling, condition = std::move(condition)] {
        if (!condition || condition()) sibling->actFor(*skill->srcSkill);
    });
}

Cast& Cast::offer(std::function<void(Cast&)> layout) {
    return step([skill = skill_, layout = std::move(layout)] { skill->actFor(*skill->srcSkill, layout); });
}

Cast& Cast::settle() {
    return run([skill = skill_] { skill->srcSkill->enterIdle(); });
}

Cast& Cast::finish() {
    settle().wait(FIGHT_NORMAL_WAIT_TIME);
    return run([skill = skill_] { skill->srcSkill->setActioning(false); });
}

Cast& Cast::finishMissile() {
    return run([skill = skill_] { skill->srcSkill->enterIdleMissile(); });
}

Cast& Cast::sound(std::string_view path) {
    return run([skill = skill_, path] { skill->sound(path); });
}

Cast& Cast::effect(int effectId) {
    return run([skill = skill_, effectId] { skill->effect(*skill->hero, effectId); });
}

Cast& Cast::riseEffect() { return effect(skill_->skillRecord->riseEffectId); }

Cast& Cast::groundEffect(CombatPos place) {
    return run([skill = skill_, place] {
        const qyHero& hero = *skill->hero;
        skill->view().groundEffect(hero, hero.forceType, place, skill->skillRecord->targetEffectId);
    });
}

Cast& Cast::bombEffect(int effectId, int slot) {
    if (nobody_) return *this;
    return run([skill = skill_, side = skill_->targetList.first()->forceType, effectId, slot] {
        skill->view().groundEffect(*skill->hero, side, getFormationRowCenterPos(side, slot), effectId);
    });
}

Cast& Cast::targetEffect() {
    return run([skill = skill_] {
        for (const qyHero* target : skill->targetList)
            skill->effect(*target, skill->skillRecord->targetEffectId);
    });
}
