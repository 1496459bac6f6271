/*
 * Challenges other players from the places where they can be met, wins, and checks that leaving
 * the result opens the same place again. Each test opens a window, picks a player and starts the
 * duel, then hands over to returnTo with the window it expects.
 */
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/rank/RankedPlayer.h"
#include "gamelogic/scene/qyLinkHelper.h"
#include "localserver/ServerTime.h"
#include "localserver/crossserver/Season.h"
#include "tables/rank/RankEnums.h"
#include "testbed/combat/decideBattle.h"
#include "tests/gamelogic/InGame.h"

// Duels for honour alone lead back to where the other was met.
namespace {

class Duel : public AsVeteran {
protected:
    // The duel must already have been asked for, as this wins the battle that is coming up.
    void returnTo(std::string_view wndClass) {
        winComingBattle(player);
        player.tap("btnReturn");
        player.waitForWindow(wndClass);
    }
};

TEST_F(Duel, WithWhoeverTalksLeadsBackToTheChat) {
    player.tap("btnChat");
    player.tapRow(0, "btnHead");
    player.tapEach({"btnDuel", "btnStart"});
    returnTo("qyChatWnd");
}

TEST_F(Duel, WithWhoeverRanksOrWalksInTheLegionsTownLeadsBackThere) {
    showRankListWnd(ERankTab::Level);
    player.tapRow(3, "", "listCommon");
    player.tapEach({"btnDuel", "btnStart"});
    returnTo("qyRankListWnd");
    // The list must also come back with the ranking it had, not just open.
    EXPECT_EQ(rankingOnShow(), ERankTab::Level);
    player.pressBack();

    showLegionSceneWnd();
    player.rest(1);
    // Takes the second member, so the legion needs at least two; at throws otherwise.
    lookAtPlayer(g_Self->kLegionHandler->members().at(1).id());
    player.tapEach({"btnDuel", "btnStart"});
    returnTo("qyLegionScene");
}

TEST_F(Duel, WithWhomOneWorshipsLeadsBackToThem) {
    showArenaWorshipWnd();
    player.rest(1);
    player.tap("btnChallenge");
    returnTo("qyArenaWorshipWnd");

    showArenaWorshipWnd.hide();
    showCSWorshipWnd();
    player.tapRow(3);
    player.tap("btnChallenge");
    returnTo("qyCSWorshipWnd");
}

TEST_F(Duel, WithSomebodyOnTheLadderLeadsBackToIt) {
    ManualServerClock clock;
    // Sets the server's time to one hour, 3,600 seconds, before the season ends, so the duel falls
    // within it.
    clock.now = presentSeason().end - 3600;
    qyLinkHelper::execLink("kuafuzhan");
    player.waitForWindow("qyShowLadderUpWnd");
    player.pressBack();
    player.tap("place.3/figure");
    player.waitForWindow("qyCSLadderPlayerWnd");
    player.tap("btnChallenge");
    returnTo("qyCSLadderWnd");
}

}  // namespace
