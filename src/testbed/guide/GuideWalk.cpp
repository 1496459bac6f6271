#include "localserver/campaign/CampaignProgress.h"
#include "testbed/Walk.h"
#include "testbed/guide/Pupil.h"

namespace {

void giveName(Role& role) { role.game.BaseInfo.RoleName = "初学者"; }

}  // namespace

WALK(guide_first_levels, Beginner, giveName) {
    constexpr int kLastLedTo = 20001;
    constexpr double kLongest = 1200;
    const auto isThrough = [&] { return isLevelWon(game.role(), kLastLedTo, ELevelType::Normal); };
    Pupil(player).playUntil("the end of the first lessons", isThrough, kLongest);
    CHECK(game.role().game.HeroList.size() > 2);
}
