#pragma once
#include "battle/qyCombatGrid.h"

class Battle;
class qyHero;

/// What a fallen unit leaves on the field: energy for the treasure of the other side.
struct EnergyBall {
    int id = 0;
    /// Whose unit fell.
    ForceType forceType{};
    CombatPos position;
    double energy = 0;
    BattleTime appeared{};
    /// When it bursts and gives its energy.
    BattleTime bursts = kNever;
};

/// The player taps those of the enemy's units, unless his battle plays by itself; all others gather
/// themselves.
class EnergyBalls {
public:
    explicit EnergyBalls(Battle& battle) : battle_(battle) {}

    /// Only the player's treasure makes units leave any.
    void heroDied(const qyHero& hero);
    void gather(int id);
    /// At the end of a wave nothing is left behind.
    void gatherAll();
    void update();

private:
    void gather(EnergyBall& ball);
    void burst(const EnergyBall& ball);

    Battle& battle_;
    std::vector<EnergyBall> balls_;
    int lastId_ = 0;
};
