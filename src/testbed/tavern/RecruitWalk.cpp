/*
 * Draws heroes in the tavern, singly and by ten, and then draws with cards on the second tab. The
 * number of result screens depends on the heroes drawn, so the walk leafs on until a known state
 * is reached instead of counting taps.
 */
#include "gamecore/player/tavern/qyPubHandler.h"
#include "localserver/TestSwitches.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"

namespace {

bool isBackInTavern() { return visibleWindows().size() == 1 && !Traveller::find("btnTouch"); }

/// Through the results of a draw, however many heroes there are among them.
void leafThroughResults(Traveller& player) {
    // Without this wait the tavern could still be the sole window, and the loop below would end
    // before the results open.
    player.waitFor("the results", [] { return visibleWindows().size() > 1; });
    while (!player.comesTrue(isBackInTavern, 2.5)) player.pressBack();
}

}  // namespace

WALK(tavern_recruit, Veteran) {
    game.switches().seed = 1;
    visitBuilding(player, EBuildingType::Pub);
    const std::size_t heroes = g_GameData.HeroList.size();
    player.tap("btnOne");
    leafThroughResults(player);
    CHECK(qyPubHandler::pool(EBarType::Normal)->DailyFree == 0);

    player.tapEach({"btnTen", "btnSure"});
    // Stops at the tenth award and not back in the tavern, as btnAgain is tapped from there.
    player.waitFor("the ten", [] { return visibleWindows().size() > 1; });
    while (!player.comesTrue([] { return Traveller::find("award10"); }, 2.5)) player.pressBack();
    player.rest(0.5);
    picture("ten");
    player.tap("btnAgain");
    player.tap("btnSure");
    leafThroughResults(player);
    CHECK(g_GameData.HeroList.size() > heroes);

    player.tap("tab2");
    const double cards = g_GameData.Wealth[ECommonAwardType::BarCard];
    player.tap("btnOne");
    player.waitForWindow("qyPubGetItemWnd");
    player.rest(3);
    player.tap("btnOneMore");
    leafThroughResults(player);
    // Two single draws at one card each.
    CHECK_EQ(g_GameData.Wealth[ECommonAwardType::BarCard], cards - 2);
}
