#include "localserver/expedition/Expedition.h"
#include "localserver/role/NewRole.h"

namespace {

constexpr int kBestLevel = 4;
constexpr int kTotalScore = 12'000;

/// Two awards for the score are still to be claimed.
void haveExplored(Role& role) {
    BgzInfo& run = kExpedition.of(role);
    run.BestLevel = kBestLevel;
    run.TotalScore = kTotalScore;
}

const VeteranShare share{haveExplored};

}  // namespace
