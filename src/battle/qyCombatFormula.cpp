/*
 * Works out what one hit does to its target. resolve() asks for immunity, then for critical and
 * dodge, and only then for the damage; either of the first two can end the hit. The Hit is passed
 * along and gathers the result, the absorbed part and the life lost. At named steps run() is given
 * the current number, and where its answer is used, that takes the number's place. Treasures take
 * the shorter way through calcLegendDamage(), which has no attacker and throws neither critical
 * nor dodge.
 */
#include "battle/qyCombatFormula.h"

#include "battle/Battle.h"

namespace {

/// The level's share in the chances for critical hits and dodges.
double chanceBase(const qyHero& hero) { return std::max(100 + 10.0 * hero.getLevel(), 600.0); }

// Hits within one side don't count, even in a battle between players.
bool isPvPBetween(const Battle& battle, const Hit& hit) {
    return battle.options.isPvP() && !hit.attacker.isSameSide(hit.target);
}

}  // namespace

Hit qyCombatFormula::calcDamage(qyHero& attacker, qyHero& target, qyBaseSkill& skill,
                                std::optional<double> fixedDamage) {
    Hit hit{attacker, target, skill};
    resolve(hit, fixedDamage);
    return hit;
}

// The damage is booked on the lighter's skill 0; without one nothing burns. Being fixed, it can't
// be dodged or turn critical, and isBurn keeps it out of the skill's hit count and of combos.
void qyCombatFormula::burn(qyHero& lighter, qyHero& target, double damage) {
    qyBaseSkill* attack = lighter.skill(0);
    if (!attack) return;
    Hit hit{.attacker = lighter, .target = target, .skill = *attack, .isBurn = true};
    resolve(hit, damage);
}

// Runs a single step on a hit made up for it, with 0 as the number, and drops the answer. The
// skill must have a hero.
void qyCombatFormula::tell(EHitStep step, qyBaseSkill& skill, qyHero& target) {
    Hit hit{*skill.hero, target, skill};
    run(step, 0, hit);
}

void qyCombatFormula::resolve(Hit& hit, std::optional<double> fixedDamage) {
    if (battle_.firstCombat.isActive()) {
        battle_.firstCombat.calcDamage(hit);
    } else if (calcImmune(hit)) {
        hit.result = EDamageResult::Immune;
    } else if (calcHit(hit, fixedDamage.has_value())) {
        calcLanding(hit, fixedDamage);
    }
    // Told of every hit, including immune and dodged ones.
    battle_.view.struck(hit);
}

/// Whether it gets through the target's guard, and how well.
bool qyCombatFormula::calcHit(Hit& hit, bool isFixed) {
    // Both are thrown for whatever comes of them.
    bool critical = calcViolent(hit);
    // Has a side effect: it updates lastUnHit_, which decides whether the next dodge may succeed.
    // Skipping it for critical hits would change later ones.
    bool dodged = calcUnhit(hit);
    if (hit.skill.isMustViolent(hit.target) || hit.skill.mustViolent) {
        critical = true;
        dodged = false;
    }
    if (dodged && !critical && !isFixed) {
        battle_.view.bubble(hit.target, ECombatBubble::Unhit);
        return false;
    }
    // When both throws succeed, they cancel out and the blow lands as a plain hit.
    hit.critical = critical && !dodged && !isFixed;
    hit.result = hit.critical ? EDamageResult::Violent : EDamageResult::Hit;
    return true;
}

void qyCombatFormula::calcLanding(Hit& hit, std::optional<double> fixedDamage) {
    qyHero& attacker = hit.attacker;
    qyHero& target = hit.target;
    run(EHitStep::Through, 0, hit);
    // Remembered so that a further hit on a dead unit doesn't count as another kill.
    const bool wasDead = target.isDie();
    // Nobody strikes back at himself.
    if (&attacker != &target) target.lastAttacker = &attacker;

    // Worked out for fixed damage too, because the boss cap and hit.ratio come from it.
    double damage = calcStepSkill(calcStepBase(hit), hit);
    // Taken before the shake and all later bonuses: a skill damage of 200 caps the blow at 1000,
    // however much a critical adds.
    const double bossCap = damage * 5;
    damage *= battle_.dice.randomRange(0.98, 1.02);
    // Fixed damage replaces the base, the skill's share and the shake, but still goes through the
    // remaining steps.
    damage = takeSteps(fixedDamage.value_or(damage), hit);
    // A spent hit stops here, before shields, reflection and loss of life.
    if (hit.isSpent) return;

    damage = useShields(std::max(damage, 0.0), hit);
    run(EHitStep::Reflect, damage, hit);
    damage = std::ceil(damage);
    // The cap comes after the shields, so what they absorbed doesn't count towards it.
    if (target.isBigBoss()) damage = std::min(damage, bossCap);
    if (damage > 0) damage = land(damage, hit);
    // Includes what the shields took, and must be set before kill(), which hands it to the Killed
    // step.
    hit.damage = damage + hit.absorbed;
    if (!wasDead && target.isDie()) kill(hit);
}

// ---------------------------------------------------------------------------------- whether it hits at all

bool qyCombatFormula::calcImmune(Hit& hit) {
    qyHero& target = hit.target;
    const qyHero& attacker = hit.attacker;
    const auto immune = [&](ECombatBubble why) {
        battle_.view.bubble(target, why);
        return true;
    };

    if (target.isUntouchable()) {
        run(EHitStep::Untouchable, 0, hit);
        return immune(ECombatBubble::ImmuneAll);
    }
    // Has to come before the status checks, or the shield would still stop the very skill that
    // clears it.
    if (hit.skill.canClearImmuneShield(target)) battle_.buffs.clearHeroImmuneShield(target);
    if (target.is(EStatus::ImmunePhysic) && target.is(EStatus::ImmuneMagic))
        return immune(ECombatBubble::ImmuneAll);
    if (target.is(EStatus::ImmunePhysic) && attacker.isPhysic()) return immune(ECombatBubble::ImmunePhysic);
    if (target.is(EStatus::ImmuneMagic) && attacker.isMagic()) return immune(ECombatBubble::ImmuneMagic);
    // Without such a status, the Immune step can still stop the hit by answering more than 0.
    return run(EHitStep::Immune, 0, hit) > 0;
}

bool qyCombatFormula::calcViolent(Hit& hit) {
    const qyHero& attacker = hit.attacker;
    const qyHero& target = hit.target;
    if (hit.skill.isQteRedoing()) return false;
    // Outside battles between players the right side has no critical hits by chance. A skill that
    // must be critical still is, since calcHit() sees to that.
    if (attacker.forceType == ForceType::Right && !battle_.options.isPvP()) return false;

    // Against a target of level 30 the base is 600, so a lead of 60 gives 60 * 1000 / 600 = 100
    // per mille. The base grows only above level 50.
    double chance = (attacker.violent - target.tough) * 1000 / chanceBase(target);
    if (isPvPBetween(battle_, hit)) {
        if (attacker.fv > target.fv) chance += 50;
        if (attacker.vip < target.vip) chance -= 50;
    }
    chance = std::clamp(chance, 50.0, 350.0);
    // Comes after the clamp, so the step's answer may leave the range of 50 to 350.
    chance = run(EHitStep::ViolentRate, chance, hit);
    if (hit.skill.isMustViolent(target) || hit.skill.mustViolent) chance = 1000;
    return battle_.dice.isSucceedRate(chance);
}

bool qyCombatFormula::calcUnhit(Hit& hit) {
    const qyHero& attacker = hit.attacker;
    const qyHero& target = hit.target;
    // These returns leave lastUnHit_ as it was; only a real throw below changes it.
    if (hit.skill.isQteRedoing() || run(EHitStep::Sure, 0, hit) > 0 || hit.skill.isMustHit(target))
        return false;
    if (target.forceType == ForceType::Right && !battle_.options.isPvP()) return false;

    double chance = (run(EHitStep::Dodge, target.dodge, hit) - attacker.hit) * 1000 / chanceBase(attacker);
    if (isPvPBetween(battle_, hit)) {
        const double ratio = attacker.fv > 0 ? target.fv / attacker.fv : 1;
        if (ratio <= 0.7) {
            // The addition for vip still follows, so such a target may keep 50 per mille.
            chance = 0;
        } else if (ratio < 1) {
            chance -= ratio > 0.9 ? 50 : 100;
        }
        if (attacker.vip < target.vip) chance += 50;
    }
    const bool dodged = battle_.dice.isSucceedRate(std::clamp(chance, 0.0, 250.0));
    // No two throws in a row end in a dodge, whoever the targets are. Of three successful throws
    // the first dodges, the second is turned down and clears the flag, and the third dodges again.
    return lastUnHit_ = dodged && !lastUnHit_;
}

// ------------------------------------------------------------------------------------------ how much it does

double qyCombatFormula::calcStepBase(const Hit& hit) const {
    const qyHero& attacker = hit.attacker;
    const qyHero& target = hit.target;
    const double attack = attacker.isMagic() ? attacker.magicAttack : attacker.physicAttack;
    double defend = attacker.isMagic() ? target.magicDefend : target.physicDefend;
    // Such a skill meets the weaker of the two defences, whatever kind the attacker is.
    if (hit.skill.weakDefendFormula) defend = std::min<double>(target.physicDefend, target.magicDefend);
    // Against no defence either, the formula has no answer.
    if (attack <= 0) return 1;

    // With an attack of 1000, a defence of 400 leaves 600, and one of 800 leaves 1000000 / 3400,
    // about 294. A defence of 0 takes the first branch, so the division never meets it.
    const double base = defend < attack * 0.6 ? attack - defend : attack * attack / (defend * 4.25);
    // Against level 20 a lead of 60 gives 1 + 60 / 300 = 1.2; the clamp keeps the factor between
    // 0.8 and 1.25.
    const double pierce = 1 + (attacker.pierceDamage - target.block) / (100 + 10.0 * target.getLevel());
    // Each section of a blow carries its share, but at least one point.
    return std::max(base * std::clamp(pierce, 0.8, 1.25) / hit.sections(), 1.0);
}

double qyCombatFormula::calcStepSkill(double damage, Hit& hit) {
    hit.ratio = hit.skill.getDamageRatio(hit.target);
    const double ratio = run(EHitStep::SkillRatio, hit.ratio, hit);
    // The base is already divided by the sections, so the skill's flat amount has to be divided
    // here.
    return run(EHitStep::Skill, damage * ratio + hit.skill.getDamageAbs(hit.target) / hit.sections(), hit);
}

double qyCombatFormula::calcStepViolent(double damage, Hit& hit) {
    if (!hit.critical) return damage;
    // A critical hit doubles the damage before extras: an extraViolentPercent of 0.3 makes it 2.3
    // times.
    const double factor = run(EHitStep::ViolentFactor, 2 + hit.attacker.extraViolentPercent, hit);
    return damage * factor + hit.attacker.extraViolentAbs;
}

double qyCombatFormula::calcTargetDebuffDamageAdd(double damage, Hit& hit) {
    const qyHero& target = hit.target;
    // Without one of these three states the damage passes unchanged, and the floor of 1 doesn't
    // apply either.
    if (!target.is(EStatus::Hunmi) && !target.is(EStatus::Chenmo) && !target.is(EStatus::Fengyin))
        return damage;
    const qyHero& attacker = hit.attacker;
    return std::max(damage * (1 + attacker.targetDebuffDamageAddRatio) +
                        attacker.targetDebuffDamageAddAbs / hit.sections(),
                    1.0);
}

double qyCombatFormula::calcExtraDamage(double damage, Hit& hit) {
    const DamageModifier& deals = hit.attacker.damageOf(hit.attacker.attackType());
    const DamageModifier& takes = hit.target.damageOf(hit.attacker.attackType());
    // A defendRatio of 1 changes nothing. With a ratio of 0.2 against a defendRatio of 0.9, the
    // sum is 0.2 - 0.1, so 1000 becomes 1100 before the flat part.
    damage +=
        damage * (deals.ratio - (1 - takes.defendRatio)) + (deals.abs - takes.defendAbs) / hit.sections();
    return std::max(damage, 1.0);
}

double qyCombatFormula::calcZhulingDamage(double damage, Hit& hit) {
    const qyCombatPlayer& side = battle_.getCombatPlayer(hit.attacker.forceType);
    const auto meets = [&](EHeroType attacker, EHeroType target) {
        return hit.attacker.heroRecord.heroType == attacker && hit.target.heroRecord.heroType == target;
    };
    double more = 0;
    // The pairs form a ring and exclude one another, so at most one bonus applies.
    if (meets(EHeroType::Force, EHeroType::Intelligence)) more = side.lizhiDamageAdd;
    if (meets(EHeroType::Intelligence, EHeroType::Tili)) more = side.zhitiDamageAdd;
    if (meets(EHeroType::Tili, EHeroType::Force)) more = side.tiliDamageAdd;
    return more > 0 ? std::max(damage * (1 + more), 1.0) : damage;
}

/// Guards that hold by chance. A fifth of the damage gets past each.
double qyCombatFormula::calcReduce(double damage, Hit& hit) {
    qyHero& target = hit.target;
    // The second guard works on what the first has left: 1000 can fall to 200 and then to 40. With
    // a ratio of 0.5 and 100 flat, an unsectioned blow of 1000 falls to 400.
    for (const ChanceReduce* by : {&target.damageOf(hit.attacker.attackType()).reduce, &target.pmReduce}) {
        if (!battle_.dice.isSucceedRate(by->rate * 1000)) continue;
        damage = std::max(damage * (1 - by->ratio) - by->abs / hit.sections(), damage * 0.2);
        showGuard(target, *by);
    }
    return std::max(damage, 1.0);
}

void qyCombatFormula::showGuard(const qyHero& target, const ChanceReduce& guard) {
    // The skill's pointer is copied, so the guard may change meanwhile, but the skill must still
    // exist when its name is shown.
    if (guard.skill) battle_.later(0.15_s, [this, named = guard.skill] { battle_.view.skillNamed(*named); });
    battle_.view.bubble(target, ECombatBubble::JianMian);
}

double qyCombatFormula::calcRoundShieldDefend(double damage, Hit& hit) {
    qyHero& target = hit.target;
    const auto reduce = [&](const RoundReduce& by, ECombatBubble bubble) {
        if (!by.enable) return;
        damage = std::max(damage * (1 - by.ratio) - by.abs / hit.sections(), 1.0);
        battle_.view.bubble(target, bubble);
    };
    // No chance is thrown here. Each enabled guard works on what the one before has left, so their
    // order matters as soon as flat amounts are involved.
    reduce(target.roundReduce, ECombatBubble::JianMian);
    if (hit.attacker.isPhysic()) reduce(target.physicRoundReduce, ECombatBubble::JianMianPhysic);
    reduce(target.sideRoundReduce, ECombatBubble::JianMian);
    return damage;
}

double qyCombatFormula::calcPvPPowerAdd(double damage, Hit& hit) {
    if (!isPvPBetween(battle_, hit)) return damage;
    // A lead in fv and a lower vip cancel out, which leaves the factor at 1.
    double factor = 1;
    if (hit.attacker.fv > hit.target.fv) factor += 0.1;
    if (hit.attacker.vip < hit.target.vip) factor -= 0.1;
    return damage * factor;
}

// ------------------------------------------------------------------------------------ what shields do to it

/// At least one point gets through.
double qyCombatFormula::useShields(double damage, Hit& hit) {
    qyHero& target = hit.target;
    const double left = target.shields.useDamageShield(damage, hit.attacker.attackType());
    // A last hair may be used up without a change of the damage.
    battle_.buffs.shieldsUsed(target);
    if (left < damage) battle_.view.bubble(target, ECombatBubble::XiShou);
    // If 500 damage comes out as 200, 300 is absorbed. A difference of up to one point isn't
    // booked, though the bubble above shows for it.
    if (damage - left > 1) hit.absorbed = damage - left;
    return std::max(left, 1.0);
}

// ---------------------------------------------------------------------------------------- what comes of it

/// Answers the damage with what a combo and the like put on top.
double qyCombatFormula::land(double damage, Hit& hit) {
    qyHero& attacker = hit.attacker;
    qyHero& target = hit.target;
    run(EHitStep::Landing, damage + hit.absorbed, hit);
    // Has to be asked before landBlow(), which notes the target as hit; after that even a first
    // blow would look like a repeat.
    const bool isHitAgain = hit.skill.srcSkill->hitedTargetList.contains(&target);
    if (!hit.isBurn) damage = landBlow(damage, hit);
    // A blow worth 30 per cent of the full life gives the target 15 morale. The extra damage of
    // the next step doesn't count for it.
    target.addMp(std::max(std::ceil(damage / target.maxHp * 50), 1.0));
    damage += std::ceil(run(EHitStep::LandingExtra, 0, hit));

    const double hpBefore = target.curHp;
    const bool isScattered = hit.sections() > 1 || isHitAgain || hit.isBurn;
    target.addHp(&attacker, -damage,
                 {.critical = hit.critical, .absorbed = hit.absorbed, .scattered = isScattered});
    // Measured on the life itself, so it is what addHp() really took, not what it was asked to
    // take.
    hit.lost = hpBefore - target.curHp;
    // An attacker who has died by now starts no combo.
    if (!hit.isBurn && !attacker.isDie()) battle_.qte.checkQte(attacker, target, hit.skill, damage);
    run(EHitStep::Landed, damage + hit.absorbed, hit);
    return damage;
}

/// What goes with every blow that lands. Answers the damage with what a combo adds.
double qyCombatFormula::landBlow(double damage, Hit& hit) {
    hit.skill.addHitedTarget(hit.target);
    ++hit.skill.thisRoundHitCount;
    return damage * battle_.qte.getEvalDamage(hit.attacker);
}

void qyCombatFormula::kill(Hit& hit) {
    qyHero& attacker = hit.attacker;
    qyHero& target = hit.target;
    hit.killed = true;
    // Nothing answers the blows of a combo.
    target.isDeathAnswered = hit.skill.isQteRedoing() && !hit.isBurn;
    if (attacker.forceType == ForceType::Left || battle_.options.isPvP())
        battle_.view.bubble(attacker, ECombatBubble::KillMpBack);
    attacker.addMp(30);
    target.dieRound = battle_.round.getCurRound();
    // Runs last, so that what answers a kill finds the round of death and isDeathAnswered already
    // set.
    run(EHitStep::Killed, hit.damage, hit);
}

void qyCombatFormula::calcLegendDamage(qyHero& target, EAttackType attackType, double value) {
    if (battle_.firstCombat.isActive()) return qyFirstCombatScript::calcLegendDamage(target);
    const bool isPhysic = attackType == EAttackType::Physic;
    if (target.is(isPhysic ? EStatus::ImmunePhysic : EStatus::ImmuneMagic))
        return battle_.view.bubble(target,
                                   isPhysic ? ECombatBubble::ImmunePhysic : ECombatBubble::ImmuneMagic);
    const double shaken = std::max(value * battle_.dice.randomRange(0.95, 1.05), 0.0);
    const double damage = calcLegendReduce(target, attackType, shaken);
    // Unlike useShields(), this has no floor of one point: a shield can stop a treasure's blow
    // completely, and then the target gains no morale either.
    const double left = std::ceil(target.shields.useDamageShield(damage, attackType));
    // Less than a point may have used up a shield, which doesn't show.
    battle_.buffs.shieldsUsed(target);
    if (left < damage) battle_.view.bubble(target, ECombatBubble::XiShou);
    if (left <= 0) return;
    target.addHp(nullptr, -left);
    // Twice the rate of an ordinary blow: losing a tenth of the full life gives 10 morale, and
    // never less than 2.
    target.addMp(std::max(std::ceil(left / target.maxHp * 100), 2.0));
}

/// Against a treasure, the guard of the attack's own kind may leave as little as one point.
double qyCombatFormula::calcLegendReduce(qyHero& target, EAttackType attackType, double damage) {
    const ChanceReduce& ofKind = target.damageOf(attackType).reduce;
    // Only the flat amount of this guard counts here, not its ratio. The chance is thrown first,
    // even when there is no flat amount.
    if (battle_.dice.isSucceedRate(ofKind.rate * 1000) && ofKind.abs > 0) {
        damage = std::max(damage - ofKind.abs, 1.0);
        showGuard(target, ofKind);
    }
    const ChanceReduce& ofBoth = target.pmReduce;
    if (!battle_.dice.isSucceedRate(ofBoth.rate * 1000)) return damage;
    if (ofBoth.skill) showGuard(target, ofBoth);
    // With a ratio of 0.3 and 100 flat, 1000 falls to 600; the floor would be 200, a fifth of what
    // came in.
    return std::max(damage * (1 - ofBoth.ratio) - ofBoth.abs, damage * 0.2);
}
