/*
 * Carries a skill from its cast to the reactions that it draws. execSkill resets the state of the
 * last cast and calls actFor, which notes in srcSkill whose turn it is, lets the skill lay out a
 * Cast and starts it. Blows go through strike at once or through launch after a flight; both use
 * hurt for the damage and answerHit for the skill's own hooks. Units to be asked gather in
 * hitedTargetList by way of addHitedTarget, and settleHit lets them strike back or answer their
 * death, now or through settleSoon. Acting, ending and that list belong to the source skill, so
 * code that may run for a sibling must go through srcSkill.
 */
#include "battle/skill/qyBaseSkill.h"

#include "battle/Battle.h"
#include "battle/buff/kind/PropertyBuffs.h"
#include "battle/skill/Cast.h"
#include "battle/skill/qyTargetHandler.h"

namespace {

/// Nobody strikes back at the dead.
bool answers(const qyBaseSkill& skill) {
    return skill.passiveTriggerType == EPassiveTriggerType::Beattacked ||
           skill.passiveTriggerType == EPassiveTriggerType::DeathAttack;
}

}  // namespace

// Here, since every class of a skill would have a copy of its own.
qyBaseSkill::qyBaseSkill() = default;

int qyBaseSkill::getLevel() const { return hero->getSkillLevel(skillId); }

// ---------------------------------------------------------------------------------------------- casting

void qyBaseSkill::execSkill(bool isQteRedo) {
    // Leaves before any state is touched, so a promised nextMustViolent isn't spent on a cast that
    // never begins.
    if (hero->is(EStatus::Liufang) || hero->is(EStatus::Daocaoren)) return;
    if (isUltimate()) battle().round.beginHold();
    // Must come before the new isQteRedo_ and the clearing below: it judges the old list by the
    // old flag and moves it into a deferred call, or those hit by the last cast would never be
    // asked.
    settleSoon();
    isQteRedo_ = isQteRedo;
    battle().buffs.castBegins(*hero);
    mustViolent = std::exchange(hero->nextMustViolent, false);
    // Marks the death as answered, so that settleHit doesn't set off the same answer a second
    // time.
    if (hero->isDie() && passiveTriggerType == EPassiveTriggerType::DeathAttack) hero->isDeathAnswered = true;
    hitedTargetList.clear();
    thisRoundHitCount = 0;
    // An ultimate whose end is still owed from the last cast is told before the new one begins.
    tellUltimateEnd();
    actFor(*this);
    // What came to nothing leaves the promise to the next.
    if (!actioning_ && thisRoundHitCount == 0)
        hero->nextMustViolent = std::exchange(mustViolent, false) || hero->nextMustViolent;
    // Only a cast that is still running owes its end; one that came to nothing tells nobody.
    owesUltimateEnd_ = isUltimate() && actioning_;
}

bool qyBaseSkill::actFor(qyBaseSkill& source) {
    forgetHits();
    return actFor(source, [this](Cast& cast) { action(cast); });
}

/// The dead do nothing but what answers their death, and who may cast no ultimate casts none in another
/// skill's turn either.
bool qyBaseSkill::mayActFor(const qyBaseSkill& source) const {
    if (hero->isDie() && (&source != this || passiveTriggerType != EPassiveTriggerType::DeathAttack))
        return false;
    return !isUltimate() || &source == this || !hero->isKeptFromUltimate();
}

// Unlike the short form, this one leaves hasKilled and damageDealt as they are, so a further
// layout goes on adding to them. The old srcSkill has to be released before it is overwritten, as
// nothing here would know it afterwards.
bool qyBaseSkill::actFor(qyBaseSkill& source, const std::function<void(Cast&)>& layout) {
    if (!mayActFor(source)) return false;
    hasStruck_ = false;
    if (&source != this) joinCast(source.mustViolent);
    // Missiles that still fly can't end what it did for another skill any more.
    if (srcSkill != &source && srcSkill->ending_.caster == this) srcSkill->setActioning(false);
    srcSkill = &source;
    Cast cast(*this);
    layout(cast);
    return cast.start();
}

/// It strikes in another's turn, and no longer for its own last combo, which nobody answers.
void qyBaseSkill::joinCast(bool isPromised) {
    mustViolent = isPromised;
    // Targets of a combo are never settled while the flag stands. Dropping the flag alone would
    // let a later settling ask them after all, so the list goes with it.
    if (std::exchange(isQteRedo_, false)) hitedTargetList.clear();
}

void qyBaseSkill::setActioning(bool acting) {
    // A second call with the same value does nothing, so a cast that is ended from two places
    // settles its targets and tells its end once.
    if (actioning_ == acting) return;
    actioning_ = acting;
    battle().setActing(*this, acting);
    if (acting) return;
    if (!hitedTargetList.empty() && !isSettledByTurn()) {
        // Adds the controlled units first, so that settleSoon takes them along in the same list.
        checkControlledAnswer();
        settleSoon();
    }
    tellUltimateEnd();
}

/// The end of its unit's turn asks those whom it has hit.
bool qyBaseSkill::isSettledByTurn() const { return hero->curSkill == this && battle().round.isTurnOf(*hero); }

/// Those whom a cast has hit and nobody else will ask: it came after its unit's turn, or a missile late.
void qyBaseSkill::settleSoon() {
    if (isQteRedo_ || hitedTargetList.empty()) return;
    // The list is moved into the callback, which leaves the member empty for the next cast to fill
    // while this one waits.
    battle().later({}, [this, struck = std::exchange(hitedTargetList, {})] {
        if (!battle().isInRounds()) return;
        for (qyHero* each : struck) settleHit(*each);
    });
}

void qyBaseSkill::immediatelyEnd() {
    // While the unit's own turn settles the hits, setActioning leaves the list alone, and the next
    // call works it off.
    setActioning(false);
    checkHitedTargetPassiveSkill();
}

void qyBaseSkill::breakOff() {
    // Both are cleared before setActioning, which would otherwise settle the targets and announce
    // the ultimate's end.
    hitedTargetList.clear();
    owesUltimateEnd_ = false;
    setActioning(false);
}

void qyBaseSkill::enterIdle() {
    checkHitedTargetPassiveSkill();
    enterIdleMissile();
}

void qyBaseSkill::enterIdleMissile() { hero->returnHome(); }

/// A blow goes to the living, but for those of a combo.
void qyBaseSkill::aimAtTheLiving() {
    // all_of is true for an empty list, hence the check before it: a skill without targets hasn't
    // missed anybody.
    const bool isMissed = !targetList.empty() && std::ranges::all_of(targetList, &qyHero::isDie);
    if (!isMissed || hasStruck_ || answers(*this) || !isDamageSkill() || srcSkill->isQteRedo_) return;
    const HeroList living = chooseTargets();
    // With nobody left to choose, the fallen targets stay on the list.
    if (living.empty()) return;
    targetList = living;
    showTargets();
}

void qyBaseSkill::showTargets() const {
    if (!battle().isDarkFor(*hero)) return;
    for (const qyHero* target : targetList) view().lifted(*target);
}

// ------------------------------------------------------------------------------------------------- hits

void qyBaseSkill::forgetHits() {
    hasKilled = false;
    damageDealt = 0;
}

// Takes the list by value, since the hooks that run after each hit may change targetList during
// the loop.
void qyBaseSkill::strike(HeroList targets) {
    for (qyHero* target : targets) {
        if (answers(*this) && target->isDie()) continue;
        hasStruck_ = true;
        // An ultimate resumes its target even if the hit then does no damage; for the rest hurt
        // does so only above 0.
        if (isUltimate()) target->resume();
        answerHit(hurt(*target));
    }
}

Hit qyBaseSkill::hurt(qyHero& target, std::optional<double> fixedDamage) {
    const Hit hit = battle().formula.calcDamage(*hero, target, *this, fixedDamage);
    if (hit.damage > 0) target.resume();
    hasKilled = hasKilled || hit.killed;
    // Adds up over all hits since forgetHits: blows of 120 and 80 leave 200, and one kill keeps
    // hasKilled true whatever follows.
    damageDealt += hit.damage;
    return hit;
}

void qyBaseSkill::answerHit(const Hit& hit) {
    if (hit.damage > 0) onHurt(hit);
    onStruck(hit);
}

void qyBaseSkill::launch(qyHero& target, const qyHero& from) {
    if (answers(*this) && target.isDie()) return;
    hasStruck_ = true;
    const BattleTime flight = battle().missileFlight(*this, from.position, target.position);
    view().missile(from, target, *this, flight);
    // The damage falls when the flight is over, the hooks FIGHT_RANGEWAIT_TIME later. The cast's
    // number is taken now, at the launch, so that on arrival it can be told from a later cast. The
    // target is held by reference and must outlive the flight.
    battle().later(flight, [this, &target, cast = missileLeaves()] {
        target.resume();
        const Hit hit = hurt(target);
        battle().later(FIGHT_RANGEWAIT_TIME, [this, hit, cast] { missileArrived(cast, &hit); });
    });
}

void qyBaseSkill::launchAt(CombatPos from, CombatPos to) {
    // A straight missile takes 0.125 s more: with a flight of 0.5 s it lands after 0.625 s. The
    // same sum goes to the view and to the clock, which keeps picture and hit together.
    const BattleTime fadeIn = missilePathType == EPathType::Line ? 0.125_s : BattleTime{};
    const BattleTime flight = fadeIn + battle().missileFlight(*this, from, to);
    view().missileAt(*this, from, to, flight);
    battle().later(flight, [this] { hitTarget(); });
    battle().later(flight + FIGHT_RANGEWAIT_TIME,
                   [this, cast = missileLeaves()] { missileArrived(cast, nullptr); });
}

int qyBaseSkill::missileLeaves() {
    CastEnding& ending = srcSkill->ending_;
    // A missile of a skill that isn't the caster of the running ending isn't counted, so it
    // neither holds that cast open nor ends it.
    if (ending.caster != this) return 0;
    ++ending.flying;
    return ending.number;
}

/// What follows the hit may send the missile on, or begin another cast.
void qyBaseSkill::missileArrived(int castNumber, const Hit* hit) {
    // Kept as a reference, because the hooks below may change srcSkill, while the count belongs to
    // the source as it was on arrival.
    qyBaseSkill& source = *srcSkill;
    CastEnding& ending = source.ending_;
    const auto isAwaited = [&] { return ending.caster == this && ending.number == castNumber; };
    if (isAwaited()) {
        // Taken off before the hooks run. If onStruck sends a single missile on, flying goes from
        // 1 to 0 and back to 1, and endIfDue sees the new one still in the air.
        --ending.flying;
        ending.hasArrived = true;
    }
    hit ? answerHit(*hit) : hitEnd();
    if (isAwaited()) source.endIfDue();
    if (!source.isActioning() && !source.isSettledByTurn()) source.settleSoon();
}

void qyBaseSkill::endIfDue() {
    if (ending_.isDue()) setActioning(false);
}

/// On the list of the cast that it is part of, which asks them as it ends. Blows outside of one, and missiles
/// that outlive it, are settled by themselves.
void qyBaseSkill::addHitedTarget(qyHero& target) {
    qyBaseSkill* cast = srcSkill;
    // If the source is already idle but the unit is busy with another skill, that skill takes the
    // target over and asks it at its own end.
    if (!cast->isActioning() && hero->curSkill && hero->curSkill->isActioning()) cast = hero->curSkill;
    cast->hitedTargetList.add(&target);
    if (cast->isActioning() || cast->isSettledByTurn()) return;
    // One tick longer than a missile waits between hit and hooks, so for a target noted at the hit
    // missileArrived comes first. A cast begun meanwhile is left to do its own asking.
    battle().later(FIGHT_RANGEWAIT_TIME + kBattleTick, [cast] {
        if (!cast->isActioning()) cast->settleSoon();
    });
}

// --------------------------------------------------------------------------------- what others make of it

void qyBaseSkill::checkHitedTargetPassiveSkill() {
    // A combo returns here without clearing, so its targets stay listed until the next cast drops
    // them.
    if (isQteRedo_ || !battle().isInRounds()) return;
    checkControlledAnswer();
    // Reactions may bring in further units.
    for (std::size_t i = 0; i < hitedTargetList.size(); ++i) settleHit(*hitedTargetList[i]);
    hitedTargetList.clear();
}

/// Some passives answer control itself, after every cast for as long as it lasts.
void qyBaseSkill::checkControlledAnswer() {
    for (qyHero* each : battle().getAllHeros()) {
        // These units needn't have been hit at all. The caster itself is left out, as are the
        // dead.
        if (!each->is(EStatus::AnswersControl) || each == hero || each->isDie()) continue;
        if (each->is(EStatus::Chenmo) || each->is(EStatus::Hunmi) || each->is(EStatus::Fengyin) ||
            each->is(EStatus::Jiaoxie))
            addHitedTarget(*each);
    }
}

void qyBaseSkill::settleHit(qyHero& struck) {
    if (battle().isSkiped) return;
    // Who was his own killer would take revenge for ever.
    if (&struck == hero && struck.isDie() && passiveTriggerType == EPassiveTriggerType::DeathAttack) return;
    if (!struck.isDie()) {
        // Only the counterblow is held back when an exchange has lasted too long; the buffs and
        // onBeaten below still get their call.
        if (mayAnswer(struck)) struck.execPassiveSkill(EPassiveTriggerType::Beattacked);
    } else if (!std::exchange(struck.isDeathAnswered, true)) {
        // Its side may be beaten by that.
        battle().clock.stir();
        struck.execPassiveSkill(EPassiveTriggerType::DeathAttack);
        battle().formula.tell(EHitStep::KillSettled, *this, struck);
    }
    // Comes after the answers, so buffs and skills see the unit as its own reaction has left it,
    // even risen again.
    battle().buffs.carrierStruck(struck);
    struck.tellSkills(ESkillEvent::Beaten, [](qyBaseSkill& each) { each.onBeaten(); });
}

/// Two who strike back at each other come to an end some time after the blow that began it.
bool qyBaseSkill::mayAnswer(qyHero& struck) {
    constexpr BattleTime kLongestExchange = 6.5_s;
    const BattleTime now = battle().clock.now();
    // A blow that is no answer starts the clock anew, and the struck unit's skills inherit its
    // time. After a blow at 10 s, answers at 12 s and 15 s still carry 10 s; one at 16.5 s is the
    // last allowed, at 16.6 s it is refused.
    if (passiveTriggerType != EPassiveTriggerType::Beattacked) exchangeSince_ = now;
    for (const auto& each : struck.skillList) each->exchangeSince_ = exchangeSince_;
    return now - exchangeSince_ <= kLongestExchange;
}

void qyBaseSkill::closeAsUltimate() {
    // Set by hand, since execSkill does so only for a skill that is itself the ultimate.
    owesUltimateEnd_ = true;
    tellUltimateEnd();
}

/// Once for each ultimate, however it ended and whatever followed in its turn.
void qyBaseSkill::tellUltimateEnd() {
    // The flag is cleared before anybody is told, so a listener that ends or begins a cast can't
    // bring the same news round again.
    if (!std::exchange(owesUltimateEnd_, false)) return;
    battle().formula.tell(EHitStep::UltimateOver, *this, *hero);
    for (const qyHero* each : battle().getAllHeros())
        each->tellSkills(ESkillEvent::UltimateEnded,
                         [this](qyBaseSkill& skill) { skill.onUltimateEnded(*hero); });
}

// ------------------------------------------------------------------------------------------------- words

void qyBaseSkill::changesHit(HitPlace place, EHitRole role, HitRule rule) {
    battle().formula.addRule(place, role, *hero, std::move(rule));
}

double qyBaseSkill::lessened(double damage, const Hit& hit, double times) {
    // With damage 1000, ratio 0.2, flat value 90 and 3 sections this gives 800 - 30 = 770; raised
    // passes times as -1 and gets 1200 + 30 = 1230. The flat value is shared out among the
    // sections so that the whole blow counts it once.
    return damage * (1 - getDamageRatio(hit.target) * times) -
           getDamageAbs(hit.target) * times / hit.sections();
}

bool qyBaseSkill::isSucceedRate(double perMille) const {
    // Where loadedDice is set it decides alone, and the battle's own dice aren't rolled.
    return battle().loadedDice ? battle().loadedDice(perMille) : battle().dice.isSucceedRate(perMille);
}

HeroList qyBaseSkill::selectTarget(ESideType side, ETargetType target, ESubTargetType sub) {
    return qyTargetHandler::selectTarget(*hero, *this, side, target, sub);
}

HeroList qyBaseSkill::chooseTargets() { return selectTarget(sideType, targetType, subTargetType); }

HeroList qyBaseSkill::heeding(const HeroList& chosen) const {
    return qyTargetHandler::heed(*hero, *this, chosen);
}

qyHero& qyBaseSkill::whoStandsFor(qyHero& meant) const {
    if (!meant.isDie() || srcSkill->isQteRedo_) return meant;
    const HeroList standing = targetList.where(std::not_fn(&qyHero::isDie));
    // If all targets have fallen the one that was meant comes back, dead as it is, so callers
    // can't rely on a living unit.
    return standing.empty() ? meant : *standing.first();
}

HeroList qyBaseSkill::selectFreely(ESideType side, ETargetType target) {
    // As if it did no damage.
    const ESideType own = std::exchange(sideType, ESideType::Self);
    // The side searched is still the argument. Only isDamageSkill, which reads the field, answers
    // differently during this call, and the field must be put back before anything else asks.
    const HeroList found = selectTarget(side, target);
    sideType = own;
    return found;
}

double qyBaseSkill::stealMp(qyHero& target, double most) {
    // A target with 30 MP asked for 50 gives 30; one with none gives 0, and neither unit is told
    // of a change.
    const double stolen = std::min(target.curMp, most);
    if (stolen <= 0) return 0;
    target.addMpAndTell(-stolen);
    hero->addMpAndTell(stolen);
    return stolen;
}

// Ratio and flat value are asked for the unit itself, not for whoever is healed. With magic attack
// 1000, ratio 0.5 and flat value 80 it comes to 580.
double qyBaseSkill::cureValue() { return hero->magicAttack * getDamageRatio(*hero) + getDamageAbs(*hero); }

void qyBaseSkill::cure(qyHero& target, double amount, std::optional<int> effectId) {
    target.cure(hero, amount);
    showCure(target, effectId);
}

void qyBaseSkill::resurrect(qyHero& target, double amount, std::optional<int> effectId) {
    target.resurrect(hero, amount);
    showCure(target, effectId);
}

void qyBaseSkill::showCure(const qyHero& target, std::optional<int> effectId) const {
    // No id means the usual glow, while an id of 0 shows nothing, since effect ignores it and the
    // glow is already passed over.
    if (effectId) return effect(target, *effectId);
    view().cured(*hero, target);
}

HeroList qyBaseSkill::allies() const { return battle().getLivedHeros(hero->forceType); }
HeroList qyBaseSkill::enemies() const { return battle().getLivedHeros(enemySide()); }
ForceType qyBaseSkill::enemySide() const { return getFlipForceType(hero->forceType); }

bool qyBaseSkill::createBuff(qyHero& target, int buffType, BattleTime bubbleDelay) {
    return battle().buffs.createBuff(hero, target, buffType, bubbleDelay) != nullptr;
}

bool qyBaseSkill::createBuff(qyHero& target, int buffType, double param1, double param2, int rounds,
                             BattleTime bubbleDelay) {
    return battle().buffs.createBuff(hero, target, buffType, param1, param2, rounds, bubbleDelay, this);
}

bool qyBaseSkill::createControlBuff(qyHero& target, int buffType, BattleTime bubbleDelay) {
    return battle().buffs.createControlBuff(hero, target, buffType, bubbleDelay) != nullptr;
}

bool qyBaseSkill::createShield(qyHero& target, int buffType, double amount) {
    return battle().buffs.createShield(hero, target, buffType, amount) != nullptr;
}

void qyBaseSkill::createLayers(qyHero& target, int buffType, int layers) {
    buffs().createLayers(hero, target, buffType, layers);
}

qyBuffSystem& qyBaseSkill::buffs() const { return battle().buffs; }

bool qyBaseSkill::createWudiImmuneShield(qyHero& target, int turns) {
    // Sounds even if the buff is then refused.
    sound("audio/sound/rise_normal.mp3");
    return createBuff(target, BUFF_TYPE_IMMUNE_ALLDAMAGE, 0, 0, turns);
}

void qyBaseSkill::popupSkillBubble(BattleTime delay) const {
    if (skillSeqIndex < 2) return;
    if (delay == BattleTime{}) return view().skillNamed(*this);
    // The deferred call passes no delay, so it takes the direct way above and doesn't defer itself
    // again.
    battle().later(delay, [this] { popupSkillBubble(); });
}
void qyBaseSkill::bubble(const qyHero& target, ECombatBubble kind, BattleTime delay) const {
    if (delay == BattleTime{}) return view().bubble(target, kind);
    // The unit is held by reference and has to exist until the delay is over.
    battle().later(delay, [this, &target, kind] { bubble(target, kind); });
}
void qyBaseSkill::effect(const qyHero& target, int effectId, BattleTime delay, const Playback& how) const {
    // An id of 0 stands for no effect, which spares callers the check.
    if (effectId) view().effect(target, effectId, delay, how);
}
void qyBaseSkill::bombEffect(ForceType side, CombatPos place, int effectId, const Playback& how) const {
    if (effectId) view().groundEffect(*hero, side, place, effectId, how);
}
void qyBaseSkill::sound(std::string_view path) const { view().sound(path); }
