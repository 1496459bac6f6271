#include "localserver/arena/ArenaLadder.h"
#include "localserver/role/NewRole.h"

namespace {

/// Some are still to be beaten, and all others can be swept.
constexpr std::size_t kTenth = 9;

const VeteranShare share{[](Role& role) { enterArena(role, kTenth); }};

}  // namespace
