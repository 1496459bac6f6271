#pragma once
#include "battle/BattleTime.h"
#include "battle/ECombatBubble.h"
#include "battle/qyCombatGrid.h"

class qyBaseBuff;
class qyBaseSkill;
class qyCombatLegend;
class qyHero;
struct EnergyBall;
struct Hit;
enum class EQTEEval;

/// How a change of hit points shows.
struct HpShow {
    bool critical = false;
    /// Into how many numbers the change is split; 0 shows none.
    int bubbles = 1;
    /// What shields took of the same hit; the change that is told has it already.
    double absorbed = 0;
    /// One of several blows, whose numbers mustn't cover each other.
    bool scattered = false;
    BattleTime delay{};
    /// Between its numbers.
    BattleTime interval = 0.125_s;
};

/// How an animation or an effect plays, where it isn't as it was drawn.
struct Playback {
    /// It starts that far in.
    BattleTime from{};
    double speed = 1;
    /// For effects: their size, and how many points higher they stand.
    double scale = 1;
    double raised = 0;
};

/// Whoever watches a battle: the screen, a log, a test. The rules tell it what happens; nothing comes back
/// from it, so a battle ends the same whoever watches.
///
/// A call comes at its moment of battle time, `battle.clock.now()`, and what belongs together comes in the
/// order of cause and effect:
///
/// - `waveEntered` for each side and `entered` for each of its units; `fightBegan` once all stand; rounds of
///   turns; `finished`. A later wave comes in between rounds, and its units replace the side's.
/// - A turn: `turnBegan`, what its buffs do, `skillBegan`, and the steps of the cast as they fall due. An
///   ultimate puts `darkened` first and `lightened` when the others go on.
/// - A hit: what it changes (`hpChanged`, `mpChanged`, buffs, bubbles), and `struck` last. A missile is told
///   when it leaves; its hit follows after the flight.
/// - A death: `hpChanged` down to 0, then `died` when the unit falls, within a second. A heal may call it
///   back at any time: `revived`.
///
/// Times are battle time, too: a screen that runs at double speed has half as long for everything. What isn't
/// told can be read from the battle between two ticks: hit points, shields, energy counters and the like.
class BattleView {
public:
    virtual ~BattleView() = default;

    // The course of the battle.
    virtual void waveEntered(ForceType, int /*wave*/) {}
    /// The first round follows 0.7 s later.
    virtual void fightBegan() {}
    /// All units of a later wave have arrived.
    virtual void waveStands() {}
    /// A round is through, and that one follows: the moment to hold the battle before it.
    virtual void roundDue(int /*round*/) {}
    virtual void roundBegan(int /*round*/) {}
    virtual void turnBegan(const qyHero&) {}
    /// The result stands, and nothing moves any more.
    virtual void finished() {}

    // What becomes of units.
    /// Runs in from behind and stands at home after that time.
    virtual void entered(const qyHero&, BattleTime /*duration*/) {}
    virtual void struck(const Hit&) {}
    virtual void hpChanged(const qyHero&, double /*change*/, const HpShow&) {}
    virtual void mpChanged(const qyHero&, double /*change*/) {}
    virtual void buffAdded(const qyBaseBuff&) {}
    virtual void buffRemoved(const qyBaseBuff&) {}
    /// It does its work, and its effect plays that once.
    virtual void buffFlared(const qyBaseBuff&, std::string_view /*sequence*/) {}
    virtual void died(const qyHero&) {}
    virtual void revived(const qyHero&) {}

    // How a cast plays.
    virtual void skillBegan(const qyBaseSkill&) {}
    /// The skill's name shows over its unit.
    virtual void skillNamed(const qyBaseSkill&) {}
    /// Plays it from its beginning, over and over or once; after that the unit rests.
    virtual void animated(const qyHero&, std::string_view /*sequence*/, bool /*loop*/) {}
    /// Plays it once, from the middle or at another speed.
    virtual void replayed(const qyHero&, std::string_view /*sequence*/, const Playback&) {}
    /// The first blow of the cast, or its first missile, comes so long after the animation that begins now.
    virtual void strikeDue(const qyHero&, BattleTime /*after*/) {}
    /// At once when the time is 0.
    virtual void moved(const qyHero&, CombatPos /*to*/, BattleTime /*duration*/) {}
    /// The same in the middle of a swing, which goes on.
    virtual void lunged(const qyHero&, CombatPos /*to*/, BattleTime /*duration*/) {}
    /// Hits the target after the flight.
    virtual void missile(const qyHero& /*from*/, const qyHero& /*to*/, const qyBaseSkill&,
                         BattleTime /*flight*/) {}
    /// The same between two places; it bursts where it lands.
    virtual void missileAt(const qyBaseSkill&, CombatPos /*from*/, CombatPos /*to*/, BattleTime /*flight*/) {}
    /// An ultimate: the field darkens but for its caster, with a splash over the whole screen or without.
    virtual void darkened(const qyHero& /*caster*/, bool /*splash*/) {}
    /// The target of an ultimate shows above the darkness.
    virtual void lifted(const qyHero& /*target*/) {}
    virtual void lightened() {}
    /// Stands still while another's ultimate plays, and goes on.
    virtual void frozen(const qyHero&, bool /*still*/) {}

    // What the player may answer with an order.
    /// A ring closes around the target of a combo and is gone after that time: `BattleOrder::Kind::Tap`. Told
    /// for every blow of the combo but the last.
    virtual void ringShown(const qyHero& /*attacker*/, const qyHero& /*target*/, BattleTime /*closes*/) {}
    virtual void ringTapped(const qyHero& /*attacker*/, EQTEEval) {}
    /// A blow of a combo has landed, the first one aside.
    virtual void comboCounted(const qyHero& /*attacker*/, int /*blows*/) {}
    virtual void ballDropped(const EnergyBall&) {}
    virtual void ballGathered(const EnergyBall&) {}
    /// A side's treasure strikes, while everybody stands still.
    virtual void legendBegan(const qyCombatLegend&) {}
    /// It hurts a unit, with that effect.
    virtual void jolted(const qyHero&, int /*effectId*/) {}
    virtual void legendEnded(const qyCombatLegend&) {}

    // What only adorns it.
    virtual void bubble(const qyHero&, ECombatBubble) {}
    virtual void effect(const qyHero&, int /*effectId*/, BattleTime /*delay*/, const Playback& = {}) {}
    /// At a place, facing as that side does.
    virtual void groundEffect(const qyHero& /*by*/, ForceType, CombatPos, int /*effectId*/,
                              const Playback& = {}) {}
    /// What lies on a slot of a side, whoever stands there, plays that animation of that skeleton.
    virtual void slotMarked(ForceType, int /*slot*/, std::string_view /*path*/,
                            std::string_view /*animation*/, bool /*loop*/) {}
    /// Those of that id that are on the unit or were made by it.
    virtual void effectRemoved(const qyHero&, int /*effectId*/) {}
    /// The glow of a heal; it looks as the healer's do.
    virtual void cured(const qyHero& /*healer*/, const qyHero& /*target*/) {}
    virtual void sound(std::string_view /*path*/) {}
};
