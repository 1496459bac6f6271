/*
 * Endings for rules of the hit formula: the bubble and the value it explains go out in one return.
 */
#include "battle/Hit.h"

#include "battle/Battle.h"

double Hit::softened(double to, ECombatBubble says) const {
    target.battle.view.bubble(target, says);
    return to;
}

double Hit::keptOff(ECombatBubble why) const {
    target.battle.view.bubble(target, why);
    return 1;
}

void Hit::drain(double amount) const {
    if (!attacker.isDie()) attacker.addHp(&attacker, amount);
}
