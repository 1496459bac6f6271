/*
 * Tests the treasure hunt: searches, the boxes they open, and the award for a chapter's first
 * pass. The tests start from a veteran's role and either tap the window's buttons or send requests
 * directly, then compare the bag, the wealth or the requests sent. Lost answers, quick repeats and
 * leaving halfway are played through as well, since neither the award nor the display may suffer
 * from them.
 */
#include "gamecore/player/campaign/qyTreaSureHandler.h"
#include "gamelogic/campaign/Openers.h"
#include "protocol/campaign/Messages.h"
#include "protocol/task/Messages.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/campaign/qyTreaSureTable.h"
#include "testbed/Road.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::IsEmpty;
using testing::SizeIs;

class TreasureTest : public AsVeteran {
protected:
    void open(int chapter) {
        showTreasureWnd(chapter, ELevelType::Normal);
        player.rest(1);
    }
    // An item the bag has no entry for counts as 0.
    static int held(int itemId) {
        const ItemEntry* item = g_GameData.BagItemList.find(itemId);
        return item ? item->Count : 0;
    }
};

TEST_F(TreasureTest, EnoughHuntsOpenABoxOnce) {
    constexpr int kInFirstBox = 2040401;
    open(1);
    // The first box takes five hunts: after four a tap shows only its contents, and the one
    // further down makes it ready.
    searchTreasure(4);
    player.rest(1.5);
    player.tap("box.1");
    player.rest(0.5);
    EXPECT_THAT(game.sent(MSG_ID::WS_Treasure_GetBoxAward_Req), IsEmpty()) << "it only shows what is in it";
    player.pressBack();
    player.rest(0.5);
    searchTreasure(1);
    player.rest(2);
    EXPECT_TRUE(g_Self->kTreaSureHandler->hasRedPoint(1));
    const int before = held(kInFirstBox);
    ask::WS_Treasure_GetBoxAward_Req(1, ELevelType::Normal, 1);
    // Sent again before the first answer is in; the box must still pay its ten only once.
    ask::WS_Treasure_GetBoxAward_Req(1, ELevelType::Normal, 1);
    player.rest(1);
    EXPECT_EQ(held(kInFirstBox), before + 10);

    // A new client has nothing in memory, so the state it shows must come from the server.
    game.restartClient();
    player.waitForWindow("qyServerNoticeWnd");
    travel(player, {"loading", "city"});
    EXPECT_EQ(g_Self->kTreaSureHandler->getTreaSureInfoById(1).value().Box1State, TreasureInfo::Taken);
}

TEST_F(TreasureTest, NothingIsSearchedWithoutMagnifiersOrBeforeItsLevelIsWon) {
    // This chapter isn't won yet. The search is sent and refused, which is the one request counted
    // at the end.
    open(36);
    const int before = held(kMagnifier);
    player.tap("btnGo");
    player.rest(0.5);
    EXPECT_EQ(held(kMagnifier), before) << "refused";
    // Removed from the client's bag only, so it is the client that must hold back all three
    // buttons and show where to get more.
    g_GameData.BagItemList.remove(kMagnifier);
    open(1);
    for (const char* button : {"btnGo", "btnFast", "btnMany"}) {
        player.tap(button);
        player.rest(0.5);
        EXPECT_TRUE(player.seesWindow("qyGetWayWnd")) << button;
        player.pressBack();
        player.rest(0.5);
    }
    EXPECT_THAT(game.sent(MSG_ID::WS_Treasure_Start_Req), SizeIs(1));
}

TEST_F(TreasureTest, LeavingInMidSearchShowsNothingOverTheNextScreen) {
    open(1);
    player.tap("btnGo");
    // Leaves the window while the search is still running; its award must not pop up later.
    player.rest(0.2);
    showTreasureWnd.hide();
    player.rest(1.5);
    EXPECT_FALSE(player.seesWindow("qyAwardWnd"));
    open(1);
    EXPECT_FALSE(player.find("lens"));
}

TEST_F(TreasureTest, SearchesInQuickSuccessionShowAllTheyFound) {
    constexpr int kFindsGold = 2;
    // A fixed seed makes each search find the same 3000 gold, so three of them add up to 9000.
    game.switches().seed = kFindsGold;
    open(1);
    for (int search = 0; search < 3; ++search) {
        player.tap("btnGo");
        player.rest(0.3);
    }
    player.waitForWindow("qyAwardWnd");
    player.rest(0.5);
    EXPECT_EQ(player.read("awards/lbNum"), "9000") << "3000 each";
}

TEST_F(TreasureTest, WhatALostAnswerHasChangedShows) {
    open(1);
    // The request is carried out but its answer is lost, here and twice more below. After ten
    // seconds the window must show the change all the same.
    game.switches().hangUpNext = true;
    player.tap("btnFast");
    player.rest(10);
    EXPECT_EQ(player.read("lbHunts"), "10");
    game.switches().hangUpNext = true;
    player.tap("box.1");
    player.rest(10);
    EXPECT_FALSE(player.find("box.1/spriteEffect"));

    showWarforceFirstAward(ELevelType::Elite, 3);
    game.switches().hangUpNext = true;
    player.tap("btnClaim");
    player.rest(10);
    EXPECT_TRUE(player.seesText("已领取"));
}

TEST_F(TreasureTest, AChapterPaysForItsFirstPassOnce) {
    showWarforceFirstAward(ELevelType::Elite, 3);
    const double before = g_GameData.Wealth[ECommonAwardType::Gold];
    player.tap("btnClaim");
    player.rest(1);
    player.pressBack();
    EXPECT_EQ(g_GameData.Wealth[ECommonAwardType::Gold], before + 30000);
    // This chapter isn't passed, and the client refuses by itself: the only request is that of the
    // first claim.
    showWarforceFirstAward(ELevelType::Elite, 30);
    player.tap("btnClaim");
    EXPECT_EQ(player.toast(), "尚未通关该章节，无法领取");
    EXPECT_THAT(game.sent(MSG_ID::WS_TargetTask_Award_Req), SizeIs(1));
}

}  // namespace
