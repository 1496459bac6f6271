#include "base/util/Durations.h"
#include "localserver/ServerTime.h"
#include "localserver/mine/Mines.h"
#include "localserver/role/NewRole.h"

namespace {

constexpr int kMarket = 12;
constexpr std::int64_t kHoursGathered = 4;

/// Something waits to be collected, and an attack is yet to come back.
void settleDown(Role& role) {
    enterMines(role);
    takePlace(role, kMarket);
    MineWarState& mines = kMines.of(role);
    mines.BaseInfo.ResCollectTm -= kHoursGathered * kHour;
    mines.BaseInfo.ResFullTm -= kHoursGathered * kHour;
    mines.BaseInfo.AttackRecoverTm = serverTime() + 1800;
    --mines.BaseInfo.AttackNum;
    mines.Score = 60;
}

const VeteranShare share{settleDown, Turn::Last};

}  // namespace
