/*
 * Plays through the king road's windows and checks what is asked of the player and of the server.
 * Two tests move the server's clock to a day on which the road is open, then tap their way in.
 * Requests are counted where the outcome isn't visible.
 */
#include "base/event/qyGameEvent.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamelogic/kingroad/Openers.h"
#include "localserver/Calendar.h"
#include "localserver/ServerTime.h"
#include "protocol/kingroad/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using KingRoadWnd = InGame;

TEST_F(KingRoadWnd, AsksWhatAPurchaseBroughtAlsoWhenTheOfferWasClosedMeanwhile) {
    showKingRoadActiveWnd();
    showKingRoadActiveWnd.hide();
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Diamond);
    EXPECT_THAT(game.sent(MSG_ID::WS_KingRoad_GetBaseInfo_Req), testing::SizeIs(1));
}

TEST_F(AsVeteran, ATaskWithoutAnotherInItsPlaceIsNotOfferedToBeChangedForDiamonds) {
    ManualServerClock clock;
    // Ten days past the end of this month, which falls into the next one.
    clock.now = monthAt(clock.now).end + 10 * kSecondsADay;  // the road is open
    player.rest(12);
    player.tapEach({"btnKingRoad", "tab2"});
    // The tap throws because this row has no such button to find.
    EXPECT_ANY_THROW(player.tapRow("累计充值", "btnRefresh")) << "shows none";
    EXPECT_FALSE(g_MessageBox.isAsking());
    player.tapRow(1, "btnRefresh");
    EXPECT_TRUE(g_MessageBox.isAsking());
}

TEST_F(AsVeteran, WhoHasTurnedTheQuestionOffInTheSettingsIsAskedOnceBeforeBuyingLevels) {
    ManualServerClock clock;
    clock.now = monthAt(clock.now).end + 10 * kSecondsADay;  // the road is open
    player.rest(12);
    g_Self->kSetHandler->setKingRoadNotifyState(false);
    // The first purchase still brings the question, answered by btnLeftRed.
    player.tapEach({"btnKingRoad", "btnBuyLevel", "offer.1/btnUpgrade", "btnLeftRed"});
    player.rest(2);
    player.tap("offer.1/btnUpgrade");
    player.rest(1);
    EXPECT_FALSE(player.seesWindow("qyMessageNewBoxWnd"));
    // One request for the confirmed purchase and one for that without a question.
    EXPECT_THAT(game.sent(MSG_ID::WS_KingRoad_BuyLevel_Req), testing::SizeIs(2));
}

}  // namespace
