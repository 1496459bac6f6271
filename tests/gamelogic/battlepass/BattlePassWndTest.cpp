/*
 * Checks that each tab of the battle pass window opens scrolled to where its own track stands: the
 * first has ten steps taken, the second still begins at step 0.
 */
#include "gamebase/window/RowList.h"
#include "gamelogic/battlepass/Openers.h"
#include "localserver/Deeds.h"
#include "protocol/battlepass/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

TEST_F(AsVeteran, EachTrackOfTheBattlePassBeginsAtTheNextStep) {
    constexpr int kTaken = 10, kScoreOfEach = 20;
    // Ten steps of 20 make a score of 200.
    reportDeed(game.role(), Deed::DrawInTavern, kTaken * kScoreOfEach);
    ask::WS_ActivityZhanLing_BarMoney_Req(kTaken * kScoreOfEach);
    player.rest(5);
    const auto isInSight = [](int step) {
        return dynamic_cast<RowList&>(*Traveller::find("list")).rowOf(step) != nullptr;
    };
    showZhanlingWnd();
    player.rest(2);
    EXPECT_TRUE(isInSight(kTaken));
    player.tap("tab2");
    EXPECT_TRUE(isInSight(0));
    player.tap("tab1");
    EXPECT_TRUE(isInSight(kTaken));
}

}  // namespace
