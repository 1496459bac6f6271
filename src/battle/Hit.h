#pragma once
#include "battle/ECombatBubble.h"
#include "battle/qyCombatDefine.h"

class qyBaseSkill;
class qyHero;

/// One hit and what became of it.
struct Hit {
    qyHero& attacker;
    qyHero& target;
    qyBaseSkill& skill;
    EDamageResult result = EDamageResult::Unhit;
    /// Hit points taken and what shields absorbed.
    double damage = 0;
    double absorbed = 0;
    bool killed = false;
    bool critical = false;
    /// What the skill answered as its ratio.
    double ratio = 0;
    /// The hit points that it cost, known once it has landed.
    double lost = 0;
    /// A rule has made something else of it, and nothing more comes of it.
    bool isSpent = false;
    /// Embers burn on without a blow: the living don't answer, and nothing that goes with blows happens.
    bool isBurn = false;

    /// Into how many hits its skill splits the damage; flat amounts are shared out among them.
    double sections() const;
    /// Answers that damage, and says over the target that it was lessened.
    double softened(double to, ECombatBubble says = ECombatBubble::JianMian) const;
    /// Answers that it does nothing, and says why over the target.
    double keptOff(ECombatBubble why = ECombatBubble::ImmuneAll) const;
    /// Heals the attacker. Embers and missiles may outlive who sent them, and don't bring him back.
    void drain(double amount) const;
};

/// Whose passive changes a hit.
enum class EHitRole {
    Attacker,
    Target,
    /// Each of the living on that side.
    AttackerSide,
    TargetSide,
    /// The first of them alone, however many have it.
    TargetSideOnce,
    /// Each of the living.
    Anybody,
};

/// The general steps through which every hit goes, in their order.
enum class EHitStep {
    /// Only told: the hit met a unit that nothing touches.
    Untouchable,
    /// Above 0 for a hit that does nothing.
    Immune,
    /// The chance in per mille, after its bounds.
    ViolentRate,
    /// Above 0 for a hit that nobody dodges.
    Sure,
    /// The target's attribute.
    Dodge,
    /// Only told: it got past the guard, critical or not.
    Through,
    /// That of the skill; `Hit::ratio` stays as it was.
    SkillRatio,
    /// How often a critical hit counts.
    ViolentFactor,

    // From here to the shields the damage itself.
    /// What attack, defence and skill make of it.
    Skill,
    Violent,
    /// The attacker's advantage over the stunned, silenced and sealed.
    TargetDebuff,
    /// What each of them deals and takes more or less.
    Extra,
    /// The three types of heroes against each other.
    Zhuling,
    /// Guards that hold by chance.
    Reduce,
    /// Shields that take a part off every hit.
    RoundShield,
    /// Frost.
    DongBuff,
    /// Between players the stronger and the paying.
    PvPPower,

    /// Only told: what got through the shields.
    Reflect,
    /// Only told: the damage and what shields took, before hit points go.
    Landing,
    /// Damage on top, beyond the cap of bosses and without MP for the target.
    LandingExtra,
    /// Only told: the same as `Landing`, afterwards; and once more for a hit that killed.
    Landed,
    Killed,

    // Only told, once a cast is over.
    /// For each of those it hit who now lie dead.
    KillSettled,
    /// An ultimate, whose caster is its target too.
    UltimateOver,

    Count,
};

/// Where a rule of a skill or buff joins the hit: after that general step. Of several there the one with the
/// lower number comes first; theirs are tens, so that others find room between them.
struct HitPlace {
    constexpr HitPlace(EHitStep after, int number = 0) : step(after), order(number) {}
    auto operator<=>(const HitPlace&) const = default;

    EHitStep step;
    int order;
};

/// Answers the value after its step.
using HitRule = std::function<double(double value, Hit& hit)>;
