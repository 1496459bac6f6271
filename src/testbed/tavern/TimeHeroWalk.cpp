/*
 * Draws for the limited hero, watches the score rise by 10 a draw, then trades score for gold.
 */
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "testbed/Walk.h"
#include "testbed/home/tapEvent.h"
#include "testbed/wealth.h"

namespace {

// The row of the exchange list to tap. Its price is 50 points: six draws make 60, and 10 are left.
constexpr int kGoldForScore = 5;

int score() { return g_Self->kGmActivityHandler->getTimeHeroes().at(0).LeftScore; }

}  // namespace

WALK(tavern_time_hero, Veteran) {
    tapEvent(player, "btnLimitHero");
    CHECK(player.find("head2"));
    player.tap("btnBar");
    CHECK_EQ(score(), 10);
    player.rest(1.5);
    picture("drawing");
    const double tallies = wealth(ECommonAwardType::TigerTally);
    player.tap("btnBar");
    // The tallies were read after the first draw, so this is the price of the second alone.
    CHECK(score() == 20 && wealth(ECommonAwardType::TigerTally) == tallies - 1);
    for (int draws = 3; draws <= 6; ++draws) {
        player.tap("btnBar");
        CHECK_EQ(score(), 10 * draws);
    }

    const double gold = wealth(ECommonAwardType::Gold);
    player.tap("btnScore");
    player.tapRow(kGoldForScore, "btnExchange");
    CHECK(wealth(ECommonAwardType::Gold) > gold && score() == 10);
    player.rest(3);
    player.tapEach({"btnClose", "btnRate"});
    CHECK(player.seesText("19.98%"));
}
