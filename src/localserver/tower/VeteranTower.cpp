#include "localserver/role/NewRole.h"
#include "localserver/tower/Climb.h"

namespace {

constexpr int kBestLayer = 46;
constexpr int kTotalScore = 4600;

/// The awards for both are still to be claimed.
void haveClimbed(Role& role) {
    PataInfo::Base& base = kTower.of(role).BaseInfo;
    base.BestLayer = kBestLayer;
    base.TotalScore = kTotalScore;
}

const VeteranShare share{haveClimbed};

}  // namespace
