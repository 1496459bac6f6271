#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "testbed/Walk.h"

namespace {

constexpr int kGoldForScore = 5;

double owned(ECommonAwardType currency) { return g_GameData.Wealth[currency]; }
int score() { return g_Self->kGmActivityHandler->getTimeHeroes().at(0).LeftScore; }

}  // namespace

WALK(tavern_time_hero, Veteran) {
    player.tap("btnLimitHero");
    CHECK(player.find("head2"));
    player.tap("btnBar");
    CHECK_EQ(score(), 10);
    player.rest(1.5);
    picture("drawing");
    const double tallies = owned(ECommonAwardType::TigerTally);
    player.tap("btnBar");
    CHECK(score() == 20 && owned(ECommonAwardType::TigerTally) == tallies - 1);

    const double gold = owned(ECommonAwardType::Gold);
    player.tap("btnScore");
    player.tapRow(kGoldForScore, "btnExchange");
    CHECK(owned(ECommonAwardType::Gold) > gold && score() == 10);
    player.rest(3);
    player.tapEach({"btnClose", "btnRate"});
    CHECK(player.seesText("19.98%"));
}
