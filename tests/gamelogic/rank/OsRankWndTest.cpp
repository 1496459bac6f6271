/*
 * Gives the client hand-written rankings and checks the tabs, times and rows of the window that
 * shows them. The cases go through open, which stores the list, shows the window and rests a
 * second. Calling it again within a case replaces the list and shows the window anew.
 */
#include "base/data/Json.h"
#include "gamecore/login/qyLogin.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/rank/Openers.h"
#include "tests/gamelogic/InGame.h"

namespace {

class OsRankWnd : public InGame {
protected:
    // The level is set in the constructor because gtest runs that before SetUp.
    OsRankWnd() { startAtLevel(20); }
    void open(std::string_view rankings) {
        g_GameData.store("ActivityOp",
                         *readJson(fmt::format(R"({{"EndTm": 4e9, "RankActList": {}}})", rankings)));
        showOsRankWnd();
        player.rest(1);
    }
};

TEST_F(OsRankWnd, ASettledRankingTellsNoChangesAndNoOwnPlace) {
    // 3000050400 is 24 January, 19:20 in UTC. The server's calendar is eight hours ahead, which
    // gives 25 January, 03:20.
    open(R"([{"RankType": 1, "State": 0, "EndTm": 3000050400}, {"RankType": 2, "State": 1, "EndTm": 1}])");
    EXPECT_EQ(player.countRows(), 52) << "the player comes first, and once more among the others";
    EXPECT_TRUE(player.find("lbTitle2"));
    EXPECT_EQ(player.read("lbResultTime"), "结算时间：01月25日 03:20") << "by the server's calendar";
    player.tap("tab2");
    EXPECT_FALSE(player.find("lbTitle2"));
    EXPECT_EQ(player.read("lbRefreshTime"), "");
}

TEST_F(OsRankWnd, StaysOpenAsARankingEnds) {
    // The ranking ends three seconds from now. One of them passes in open, so it still runs when
    // the row is tapped, and the rest of six seconds goes well past its end while the other window
    // is on top.
    open(fmt::format(R"([{{"RankType": 1, "State": 0, "EndTm": {}}}])",
                     static_cast<std::int64_t>(serverNow()) + 3));
    player.tapRow(5);
    player.waitForWindow("qyTipPlayerWnd");
    player.rest(6);
    EXPECT_EQ(visibleWindows().back(), showTipPlayerWnd.wnd()) << "the player is looking at somebody";
    player.pressBack();
    player.rest(2);
    EXPECT_TRUE(player.seesText("充值排行")) << "with what the server tells now";
}

TEST_F(OsRankWnd, RechargesAreRankedOnSomeChannelsOnly) {
    constexpr auto kBoth = R"([{"RankType": 7, "EndTm": 4e9}, {"RankType": 1, "EndTm": 4e9}])";
    open(kBoth);
    EXPECT_TRUE(player.seesText("充值排行"));
    // The platform is changed between two calls of open, so the same two rankings are judged anew
    // and one of them disappears.
    g_Login->platformType = EPlatformType::Android1;
    open(kBoth);
    EXPECT_FALSE(player.seesText("充值排行"));
    EXPECT_TRUE(player.seesText("战力排行"));
}

TEST_F(OsRankWnd, StaysUsableWithoutAnyRanking) {
    open("[]");
    EXPECT_TRUE(player.seesWindow("qyOsRankWnd"));
    // A ranking of an unknown type must not leave an empty tab behind.
    open(R"([{"RankType": 99, "EndTm": 4e9}])");
    EXPECT_FALSE(player.find("tab1"));
}

}  // namespace
