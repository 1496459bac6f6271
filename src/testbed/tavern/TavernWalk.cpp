/*
 * Visits the tavern's side windows, claims a chapter reward and picks a country, then claims a
 * target award and makes a draw without cards. Both walks start from a role prepared on the
 * server, so the rewards are already waiting when the tavern opens.
 */
#include "gamecore/player/tavern/qyPubHandler.h"
#include "localserver/NewDay.h"
#include "localserver/campaign/CampaignProgress.h"
#include "localserver/tavern/Pools.h"
#include "testbed/Walk.h"
#include "testbed/city/visitBuilding.h"
#include "testbed/wealth.h"

namespace {

using enum ECommonAwardType;

// Gives three stars to the last level of chapters 1 to 4 and leaves the other levels alone. That
// is enough for the chapter 3 reward in tavern_offers.
void passFourChapters(Role& role) {
    for (int chapter = 1; chapter <= 4; ++chapter)
        noteStars(role, {chapter, g_ForceSetTable.getLastLevelId(chapter), ELevelType::Normal}, 3);
}

/// One award waits, and friend points are there in place of cards.
void drawOften(Role& role) {
    startDay(role);
    kBarInfo.of(role).Normal.TargetAward.Count = 30;
    role.game.Wealth.set(BarCard, 0);
    role.earn(FriendPoint, 1000);
}

}  // namespace

WALK(tavern_offers, Newcomer, passFourChapters) {
    visitBuilding(player, EBuildingType::Pub);
    for (const auto* button : {"btnRate", "btnPreview", "btnTarget"}) {
        player.tap(button);
        player.rest(0.5);
        player.pressBack();
    }

    player.tap("btnBar50");
    const double tickets = wealth(BarMoney);
    player.tapRow("通关第3章", "btnAward");
    CHECK_EQ(wealth(BarMoney), tickets + 20);
    player.rest(3);
    player.pressBack();

    player.tapEach({"tab2", "tab3", "btnCountry", "country.3/btnCountry", "btnYes"});
    CHECK(qyPubHandler::pool(EBarType::Country)->Country == ECountryType::Wu);
}

WALK(tavern_target, Veteran, drawOften) {
    visitBuilding(player, EBuildingType::Pub);
    const double tickets = wealth(BarMoney);
    player.tap("btnTarget");
    CHECK_EQ(wealth(BarMoney), tickets + 3);
    player.rest(3);
    player.tapEach({"tab2", "btnOne"});
    player.waitForWindow("qyItemBatchWnd");
    player.tap("btnSure");
    // The role began with 0 cards, so the draw led to the batch window, and confirming there
    // leaves exactly one.
    CHECK_EQ(wealth(BarCard), 1);
}
