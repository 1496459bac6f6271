/*
 * Takes the player's choice of target and starts its lock.
 */
#include "battle/Battle.h"

bool qyCombatFocus::setTarget(qyHero& hero) {
    if (cdRound_ > 0 || &hero == target_) return false;
    cdRound_ = 3;
    target_ = &hero;
    battle_.view.bubble(hero, ECombatBubble::Focus);
    return true;
}
