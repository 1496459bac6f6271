#pragma once
#include "battle/HeroList.h"

class Battle;
struct BattleInfo;
struct Hit;

/// The script of a new player's first battle: five heroes of Shu against Lvbu, who comes back as a demon and
/// falls to their treasure. In place of the rules and the dice it says who acts, on whom, with which skill
/// and how hard.
class qyFirstCombatScript {
public:
    qyFirstCombatScript(Battle& battle, bool active) : battle_(battle), active_(active) {}

    static BattleInfo createRecord();

    bool isActive() const { return active_; }

    /// Null after the last one of the round.
    qyHero* getNextAttackerHero(const qyHero* current) const;
    bool curRoundIsOver(const qyHero* current) const;
    /// Fills the rounds in which nobody has a turn: the second wave comes, or the treasure strikes.
    void playInterlude();

    int getAttackSlot() const;
    /// The living among those whom the unit is to hit; nobody where the script leaves it to the skill.
    HeroList selectTarget(const qyHero& attacker) const;
    void calcDamage(Hit& hit) const;
    static void calcLegendDamage(qyHero& target);

private:
    Battle& battle_;
    const bool active_;
};
