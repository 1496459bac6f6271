#include "localserver/Cast.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/hero/Recount.h"
#include "localserver/role/NewRole.h"

namespace {

/// Whoever is stronger is still to be beaten, and all others can be swept.
void enterByStrength(Role& role) {
    recountHeroes(role);
    enterArena(role, static_cast<std::size_t>(std::ranges::count_if(cast(), [&](const GameData& other) {
                   return other.Formation.FV > role.game.Formation.FV;
               })));
}

const VeteranShare share{enterByStrength, Turn::Last};

}  // namespace
