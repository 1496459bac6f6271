/*
 * Leads energy balls from a unit's fall to their burst. `gather` only sets the moment; `update`
 * bursts what is due, and the energy goes to the side opposite the fallen unit.
 */
#include "battle/EnergyBalls.h"

#include "battle/Battle.h"

void EnergyBalls::heroDied(const qyHero& hero) {
    if (battle_.leftPlayer.legend.isEmpty()) return;
    if (hero.forceType == ForceType::Left && !battle_.options.isPvP()) return;
    // The first combat skips the throw, as do the returns above, so their order affects later
    // dice.
    if (!battle_.firstCombat.isActive() && !battle_.dice.isSucceedRate(400)) return;
    CombatPos above = hero.getFixPosition();
    above.y += 50;
    balls_.push_back({++lastId_, hero.forceType, above, 10, battle_.clock.now()});
    battle_.clock.stir();
    battle_.view.ballDropped(balls_.back());
}

void EnergyBalls::gather(int id) {
    for (EnergyBall& ball : balls_) {
        if (ball.id == id) gather(ball);
    }
}

void EnergyBalls::gather(EnergyBall& ball) {
    // A ball lasts at least 40 frames: gathered at frame 10 it bursts at 40, at frame 55 at once.
    // Gathering again changes nothing.
    if (ball.bursts == kNever) ball.bursts = std::max(battle_.clock.now(), ball.appeared + 40_f);
}

void EnergyBalls::gatherAll() {
    for (const EnergyBall& ball : std::exchange(balls_, {})) burst(ball);
}

void EnergyBalls::update() {
    for (EnergyBall& ball : balls_) {
        if (ball.forceType == ForceType::Left || battle_.options.autoCombat) gather(ball);
    }
    for (std::size_t i = 0; i < balls_.size();) {
        // Asking also tells the clock this moment, so a leap won't pass it.
        if (!battle_.clock.reached(balls_[i].bursts)) {
            ++i;
            continue;
        }
        burst(balls_[i]);
        balls_.erase(balls_.begin() + static_cast<std::ptrdiff_t>(i));
    }
}

void EnergyBalls::burst(const EnergyBall& ball) {
    battle_.getCombatPlayer(getFlipForceType(ball.forceType)).legend.addEnergy(ball.energy);
    battle_.view.ballGathered(ball);
}
