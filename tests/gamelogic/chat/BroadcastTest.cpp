/*
 * Tests the banner that scrolls news across the screen: which message comes next, when it stands
 * aside for other windows, and how many may wait. Messages go in through refresh or arrive as a
 * notice from the server, and the test reads what the banner shows. Each message has a time from
 * which it is due, so the fixture's clock decides together with the priority.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/chat/qyChatHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/chat/Openers.h"
#include "gamelogic/chat/qyBroadcast.h"
#include "gamelogic/tavern/Openers.h"
#include "localserver/ServerTime.h"
#include "protocol/Frame.h"
#include "protocol/chat/Messages.h"
#include "tables/common/Award.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::ElementsAre;
using testing::SizeIs;

class BroadcastTest : public InGame {
protected:
    ManualServerClock clock;
    std::string shown() { return player.read("lbBroadcast"); }
};

TEST_F(BroadcastTest, ShowsWhatIsDueByPriorityAndCutsNothingShort) {
    g_Broadcast->refresh({.Content = "running", .Tm = serverNow()});
    player.rest(0.5);
    // Not due yet, but it has the first priority. The running message lasts longer than five
    // seconds, so this one is due by the time it ends and goes before the two that have waited
    // longer.
    g_Broadcast->refresh({.Priority = 1, .Content = "due\nin five", .Tm = serverNow() + 5});
    g_Broadcast->refresh({.Priority = 3, .Content = "unimportant", .Tm = serverNow()});
    g_Broadcast->refresh({.Priority = 2, .Content = "second", .Tm = serverNow()});
    std::vector<std::string> order{shown()};
    const std::int64_t begun = clock.now;
    for (int i = 0; i < 350; ++i) {
        // Each round plays a tenth of a second, and the whole-number division moves the clock on
        // by one second every ten rounds, 35 rounds of ten in all.
        clock.now = begun + i / 10;
        player.rest(0.1);
        // Notes a text only when it changes, and skips the pauses in which nothing is shown.
        if (!shown().empty() && shown() != order.back()) order.push_back(shown());
        // After about 2.5 seconds others are due, but the running message must not be cut off.
        if (i == 25) EXPECT_EQ(shown(), "running");
    }
    EXPECT_THAT(order, ElementsAre("running", "due in five", "second", "unimportant"));
    EXPECT_FALSE(g_Broadcast->isScrolling());
}

TEST_F(BroadcastTest, LeavesNewHeroesUncovered) {
    showPubGetNewHeroWnd(Award{ECommonAwardType::Hero, 2001, 1});
    g_Broadcast->refresh({.Content = "recruited", .Tm = serverNow()});
    player.rest(1);
    EXPECT_FALSE(g_Broadcast->isScrolling());
    // The message was held back, not dropped, and starts once the hero's window is gone.
    showPubGetNewHeroWnd.hide();
    player.rest(1);
    EXPECT_EQ(shown(), "recruited");
}

TEST_F(BroadcastTest, StandsAsideForPopUpsAndShortMessages) {
    const auto covers = [this] { return player.find("lbBroadcast") != nullptr; };
    g_Broadcast->refresh({.Content = "  ", .Tm = serverNow()});
    player.rest(1);
    EXPECT_FALSE(g_Broadcast->isScrolling()) << "nothing to read";

    g_Broadcast->refresh({.Content = "a horn", .Tm = serverNow()});
    player.rest(1);
    EXPECT_TRUE(covers());
    const Vec2 words = player.middleOf(*player.find("banner/window"));
    const Vec2 banner = player.middleOf(*player.find("banner"));
    EXPECT_LT(std::hypot(words.x - banner.x, words.y - banner.y), 1) << "they run within the banner";
    // A short message hides the banner only while it lasts.
    g_Bubble.bubbleInfo("no gold", 0, 0.2);
    player.rest(0.2);
    EXPECT_FALSE(covers());
    player.rest(1);
    EXPECT_TRUE(covers());
    showChat();
    player.rest(0.2);
    EXPECT_FALSE(covers());
}

TEST_F(BroadcastTest, WhatAPopUpHasHiddenAtOnceComesAgain) {
    g_Broadcast->refresh({.Content = "maintenance", .Tm = serverNow()});
    player.rest(1);
    // Hidden after one second, too early to be read, so the message starts again when the chat
    // closes. The second time it has had about five seconds and counts as read.
    showChat();
    player.rest(20);
    showChat.hide();
    player.rest(1);
    EXPECT_EQ(shown(), "maintenance");
    player.rest(4);
    showChat();
    player.rest(20);
    showChat.hide();
    player.rest(1);
    EXPECT_FALSE(g_Broadcast->isScrolling()) << "it could be read";
}

TEST_F(BroadcastTest, RepeatsNoticesButSaysThemInChatOnce) {
    g_Self->kChatHandler->systemChats.clear();
    const Value notice = Value::record({{"Priority", 1},
                                        {"Repeat", 3},
                                        {"Interval", 60},
                                        {"SysChat", 1},
                                        {"Content", "维护通知#Maintenance"},
                                        {"Tm", serverNow() + 100}});
    game.lines().tell(writeFrame(MSG_ID::WS_Scroll_Ntf, Value::record({{"RetData", notice}})));
    player.rest(0.2);
    ASSERT_THAT(g_Broadcast->scrollDataList(), SizeIs(3));
    // Three showings 60 seconds apart, at 100, 160 and 220 from now, so the last is 120 after the
    // first.
    EXPECT_EQ(g_Broadcast->scrollDataList().back().Tm, g_Broadcast->scrollDataList().front().Tm + 120);
    ASSERT_THAT(g_Self->kChatHandler->systemChats, SizeIs(1));
    // Only the part before the # appears in the chat.
    EXPECT_EQ(g_Self->kChatHandler->systemChats[0].ChatMsg, "维护通知");

    // Neither many messages nor an enormous repeat count may make the list grow past 50.
    for (int i = 0; i < 1000; ++i) g_Broadcast->refresh({.Repeat = 1'000'000, .Tm = serverNow() + 100});
    EXPECT_LE(g_Broadcast->scrollDataList().size(), 50u);
}

TEST_F(BroadcastTest, WhereNewsComesTooFastTheLatestIsHeard) {
    g_Broadcast->clear();
    // All sixty are due already, and the list holds fifty, so it is the older news that must give
    // way.
    for (int i = 0; i < 60; ++i)
        g_Broadcast->refresh({.Content = fmt::format("news {}", i), .Tm = serverNow() - 60 + i});
    EXPECT_THAT(g_Broadcast->scrollDataList(), SizeIs(50));
    EXPECT_EQ(g_Broadcast->scrollDataList().back().Content, "news 59");
}

}  // namespace
