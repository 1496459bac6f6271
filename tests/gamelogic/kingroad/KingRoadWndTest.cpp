#include "gamelogic/kingroad/Openers.h"
#include "tests/gamelogic/InGame.h"

namespace {

using KingRoadWnd = InGame;

TEST_F(KingRoadWnd, AsksWhatAPurchaseBroughtAlsoWhenTheOfferWasClosedMeanwhile) {
    showKingRoadActiveWnd();
    showKingRoadActiveWnd.hide();
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Diamond);
    EXPECT_THAT(game.sent(MSG_ID::WS_KingRoad_GetBaseInfo_Req), testing::SizeIs(1));
}

}  // namespace
