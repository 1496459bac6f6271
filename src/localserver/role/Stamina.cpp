/*
 * Fills stamina up to the player's capacity on a new day, leaving any surplus alone.
 */
#include "localserver/NewDay.h"

namespace {

void refillStamina(Role& role) {
    const double missing = role.game.CapacityInfo.Tili - role.game.Wealth[ECommonAwardType::Tili];
    if (missing > 0) role.earn(ECommonAwardType::Tili, missing);
}

const OnNewDay rested{refillStamina};

}  // namespace
