#include "battle/Hit.h"

#include "battle/Battle.h"

double Hit::softened(double to, ECombatBubble says) const {
    target.battle.view.bubble(target, says);
    return to;
}
