/*
 * Sets the role's VIP level to 12 as a `VeteranShare` step in the first turn.
 */
#include "localserver/role/NewRole.h"

namespace {

constexpr int kVipLevel = 12;

const VeteranShare share{[](Role& role) { role.game.BaseInfo.VipLevel = kVipLevel; }, Turn::First};

}  // namespace
