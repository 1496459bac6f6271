/*
 * Gives a veteran role its opened battle treasures at level 40 with three stars, recounting once
 * both are set.
 */
#include "localserver/god/Gods.h"
#include "localserver/role/NewRole.h"

namespace {

constexpr int kLevel = 40;
constexpr int kStar = 3;

void raiseGods(Role& role) {
    GodInfo& gods = role.game.GodInfo;
    openGods(role);
    gods.Level = kLevel;
    gods.Star = kStar;
    recountGods(gods);
}

const VeteranShare share{raiseGods};

}  // namespace
