/*
 * Drives the home screen of a running game and checks which buttons, countdowns, dots and tips it
 * shows. A test puts records into g_GameData or queues a server answer, lets the panels refresh,
 * and then reads controls by their names. store and setLevel refresh the panels at once through
 * look; after setTime, an event or an answer, the test calls look itself or lets frames pass with
 * player.rest. Server time is set by hand where a countdown or a weekday decides the outcome.
 */
#include "base/data/Json.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/RedDot.h"
#include "gamecore/player/formation/Events.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/season/qySeasonHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/city/qyMainWnd.h"
#include "gamelogic/city/qyMainWnd_Scene.h"
#include "gamelogic/home/MainTips.h"
#include "gamelogic/home/qyMainMenu.h"
#include "gamelogic/home/qyMainWnd_Info.h"
#include "gamelogic/home/qyMainWnd_Shortcut.h"
#include "platform/Log.h"
#include "protocol/Frame.h"
#include "protocol/friends/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/rank/Messages.h"
#include "protocol/welfare/Messages.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tables/hero/qyHeroTable.h"
#include "tables/legion/LegionEnums.h"
#include "tables/newcomer/qyNewerTaskTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/city/passOverNewFunctions.h"

namespace {

using testing::IsEmpty;
using testing::SizeIs;

constexpr double kHour = 3600, kDay = 24 * kHour;
/// 4 January 2027, midnight in UTC.
constexpr double kMonday = 1799020800;

// Adds to InGame a copy of the log, shortcuts for changing the player's records, and readers for
// the controls. The helpers are static where they need nothing but the game's globals.
class HomePanels : public InGame {
protected:
    // The sink collects each line in log and hands it on to the sink that was there before. log is
    // declared ahead of usualLog_, so it already exists when the sink is installed.
    HomePanels()
        : usualLog_(platform::setLogSink([this](platform::LogLevel level, std::string_view line) {
              log += line;
              usualLog_(level, line);
          })) {}
    // The sink holds this, so the former one has to be back before the members are destroyed.
    ~HomePanels() override { platform::setLogSink(usualLog_); }

    /// The events lie behind a button.
    void SetUp() override {
        InGame::SetUp();
        player.tap("btnMore");
    }
    static qyMainWnd& home() { return *g_MainScene->wnd<qyMainWnd>(); }
    static void setTime(double time) { g_Self->kTimeHandler->setServerTime(time); }

    /// Stores a record in which %d stand for the values, and lets the panels look at it.
    template <class... Values>
    static void store(std::string_view path, std::string_view json, Values... values) {
        // Writes to the client's data alone; the role that the local server keeps stays as it was.
        // Tests that need both sides to agree must also store into game.role().
        g_GameData.store(path, readJson(formatText(json, values...)).value());
        look();
    }
    // The order matters: the level is written first, then the functions it unlocks are passed over
    // so that their announcements don't stand in the way of later taps, and the panels are
    // refreshed last.
    static void setLevel(int level) {
        g_GameData.BaseInfo.Level = level;
        passOverNewFunctions();
        home().mainInfo->refresh();
        look();
    }
    // Calls the refreshes directly, so that a test sees new data without letting a second of game
    // time go by.
    static void look() {
        home().mainMenu->onSecond();
        home().mainShortcut->refresh();
    }

    static bool shows(std::string_view control) { return home().part(control).isVisibleInTree(); }
    /// "caption time" of an entry; "" while it is hidden.
    static std::string entry(const std::string& name) {
        if (!shows(name)) return "";
        const std::string time = home().part<Label>(name + ".lbTime").text();
        return home().part<Label>(name + ".lbCaption").text() + (time.empty() ? "" : " " + time);
    }
    /// Closes the window again.
    static bool opened(const std::string& wndClass) {
        qyBaseWnd* wnd = g_MainScene->wnd(wndClass);
        const bool isShown = g_isWndShowOk(wnd);
        if (wnd) wnd->hide();
        return isShown;
    }

    // Queues the answer for the next request, so it has to be called before the tap or the ask
    // that sends one. The JSON becomes the RetData of the frame.
    void answerNextWith(MessageId answer, std::string_view json) {
        game.switches().replaceNext =
            writeFrame(answer, Value::record({{"RetData", readJson(json).value()}}));
    }

    std::string log;

private:
    platform::LogSink usualLog_;
};

TEST_F(HomePanels, ANewPlayersHomeAsksNothingThatIsRefused) {
    EXPECT_TRUE(shows("btnSign"));
    EXPECT_TRUE(shows("btnBanner"));
    EXPECT_EQ(entry("btnNewerTask"), "新手任务 6天");
    // Ten seconds give the panels' own timers the chance to send requests, whose refusals would
    // turn up in the log.
    player.rest(10);
    EXPECT_THAT(log, testing::Not(testing::HasSubstr("refused")));
}

// The same button leads to different windows: menuLegion opens the lock tip at level 10, the
// window for players without a legion at level 30 with LegionId 0, and the legion's scene with
// LegionId 7.
TEST_F(HomePanels, TheMenuLeadsWhereThePlayerMayGo) {
    // Taken from the table, so that the cases below keep their distance to the unlocking level
    // when the table changes.
    const int artifactLevel = g_FunctionUnlockTable.getRecord(EFuncType::Artifact)->requireLevel;
    struct Case {
        int level;
        const char *legion, *button, *window;
    };
    for (const auto& [level, legion, button, window] : {
             Case{10, "{}", "menuLegion", "qyLockTipWnd"},
             Case{30, R"({"LegionId": 0})", "menuLegion", "qyLegionNoWnd"},
             Case{30, R"({"LegionId": 7})", "menuLegion", "qyLegionScene"},
             Case{artifactLevel - 5, "{}", "menuArtiFact", "qyLockTipWnd"},
             Case{10, "{}", "menuTask", "qyTaskWnd"},
             Case{10, "{}", "btnFight", "qyWarPathWnd"},
         }) {
        setLevel(level);
        store("LegionInfo", legion);
        player.tap(button);
        // opened also closes the window, which leaves the home screen free for the next tap.
        EXPECT_TRUE(opened(window)) << button << " at level " << level;
    }
    // One level below the case above. If the table asks for level 40, the button is there but
    // locked at 35, and gone at 34.
    setLevel(artifactLevel - 6);
    EXPECT_FALSE(shows("menuArtiFact"));
}

TEST_F(HomePanels, TheMenuPointsYoungPlayersToTheFightAndEverybodyToSignIn) {
    // Both ends of the range are tried from either side: the hint stands from level 5 to level 20
    // inclusive.
    for (const auto& [level, isShown] : {std::pair{4, false}, {5, true}, {20, true}, {21, false}}) {
        setLevel(level);
        EXPECT_EQ(shows("hint"), isShown) << level;
    }
    store("ActivityAct.DailySign", R"({"SignToday": 1})");
    EXPECT_FALSE(shows("btnSign"));
}

// The drag begins 52 to the side of the middle of menuBag and pulls 200 to the left. The menu has
// to swallow it: were it passed on to the scene behind, the offset would change.
TEST_F(HomePanels, ADragFromTheMenuLeavesTheCityWhereItIs) {
    const Vec2 gap = Traveller::middleOf(home().part("menuBag")) + Vec2{52, -30};
    const float offset = home().mainScene->offset();
    player.drag(gap, gap + Vec2{-200, 0});
    EXPECT_EQ(home().mainScene->offset(), offset);
}

// Buttons fill their row leftwards from btnWelfare, 98 apart, and what finds no place there
// becomes a child of "second". The records are emptied first, so that events from the start of the
// game don't take up places.
TEST_F(HomePanels, ShortcutsCloseRanksFromTheRightAndTheSeventhStandsBehindMore) {
    for (const char* record : {"ActivityAct", "ActivityGm", "ActivityNewer", "ActivityOp", "VipInfo"})
        store(record, "{}");
    // Counted leftwards, so it is positive for a button to the left of btnWelfare: 294 means the
    // third place from it.
    const auto distance = [](const char* name) {
        return home().part("btnWelfare").position().x - home().part(name).position().x;
    };
    setTime(qyUtil::GetTimeByDate("2027-01-27 12:00:00"));
    setLevel(48);
    EXPECT_EQ(home().part("btnKingRoad").parent()->name(), "second") << "begins with the next month";
    // Early in the month btnKingRoad has moved into the row, to the third place, with
    // btnRechargeTotal after it at 392. btnZhanling is still behind the button.
    setTime(qyUtil::GetTimeByDate("2027-01-05 12:00:00"));
    setLevel(49);
    EXPECT_EQ(distance("btnKingRoad"), 3 * 98);
    EXPECT_EQ(distance("btnRechargeTotal"), 4 * 98);
    EXPECT_EQ(home().part("btnZhanling").parent()->name(), "second");
    // One level more brings btnZhanling out of "second" and into the fifth place, 490 from
    // btnWelfare.
    setLevel(50);
    EXPECT_EQ(distance("btnZhanling"), 5 * 98);
}

// Sets the frame for as long as the object lives and then restores the design size, since the
// stage is shared with the tests that follow.
struct NarrowFrame {
    NarrowFrame() { engine::Stage::instance().setFrameSize({1278, 720}); }
    ~NarrowFrame() { engine::Stage::instance().setFrameSize(engine::kDesignSize); }
};
// Bases are built in the order they are named, so the frame is narrow before the game of
// HomePanels starts, and it is widened again after that game has gone. Swapping the two would lay
// out the home screen at the usual size.
struct NarrowHome : NarrowFrame, HomePanels {
    NarrowHome() { startAtLevel(30); }
};

TEST_F(NarrowHome, ManyEventsLeaveWhatStandsOnTheLeftFree) {
    const Node& events = home().part("second");
    // Without enough visible events the comparison below would pass without having tested a
    // crowded row.
    ASSERT_GT(std::ranges::count_if(events.children(), &Node::isVisible), 10);
    for (const NodePtr& feature : home().part("column").children())
        if (feature->isVisible())
            EXPECT_LE(feature->toWorld({feature->contentSize().width, 0}).x, events.toWorld({0, 0}).x)
                << feature->name();
}

TEST_F(HomePanels, EventsCountDownAndGo) {
    // More than a day is told in days rounded up, so 1.5 days read as 2. Half an hour reads as
    // minutes and seconds, and at zero or below the entry is gone.
    for (const auto& [left, text] :
         {std::pair{1.5 * kDay, "夺宝奇兵 剩余2天"}, {1800.0, "夺宝奇兵 30:00"}, {0.0, ""}, {-5.0, ""}}) {
        // Set anew in each round, because the clock runs on while the end is reckoned from
        // kMonday.
        setTime(kMonday);
        store("ActivityGm.RobTreasure", R"([{"GmBaseInfo": {"ActStartTm": 1, "ActEndTm": %d}}])",
              kMonday + left);
        EXPECT_EQ(entry("btnRobber"), text);
    }

    setTime(qyUtil::GetTimeByDate("2027-01-05 12:00:00"));
    // ActEnd and ShowEnd are filled in separately: between them the event is over but its button
    // still stands. At noon an ActEnd of 11:00 with a ShowEnd of 13:00 gives the red closing word,
    // while 12:10 gives a green 10:00.
    constexpr auto kTurntable =
        R"([{"GmBaseInfo": {"ActEnd": "2027-01-05 %s", "ShowEnd": "2027-01-05 %s"}}])";
    const auto color = [] { return home().part<Label>("btnTurntable.lbTime").color(); };
    store("ActivityGm.LocalTurntable", kTurntable, "11:00:00", "13:00:00");
    EXPECT_EQ(entry("btnTurntable"), "财富转盘 已结束");
    EXPECT_EQ(color(), styleColor("red"));
    store("ActivityGm.LocalTurntable", kTurntable, "12:10:00", "13:00:00");
    EXPECT_EQ(entry("btnTurntable"), "财富转盘 10:00");
    EXPECT_EQ(color(), styleColor("green"));
    // Now both times have passed, so the entry vanishes.
    store("ActivityGm.LocalTurntable", kTurntable, "10:00:00", "11:00:00");
    EXPECT_EQ(entry("btnTurntable"), "");
}

// The boss keeps the time zone of the server, set to 8 here, and not UTC.
TEST_F(HomePanels, TheWorldBossComesOnWorkdaysByTheServersClock) {
    setLevel(33);
    g_GameData.GameEnvInfo.TimeZone = 8;
    // Four in the morning in UTC is twelve o'clock at UTC+8.
    const double noon = kMonday + 4 * kHour;
    const std::string soon = getStringTable(11364), there = getStringTable(11365);
    // An hour ahead there is nothing, from half an hour ahead a countdown, and at noon the boss.
    // One second past midnight must not be taken for one second past noon. Four days on is a
    // Friday and still counts; five days on is a Saturday and doesn't.
    for (const auto& [time, text] :
         std::vector<std::pair<double, std::string>>{{noon - kHour, ""},
                                                     {noon - 1800, soon + " 30:00"},
                                                     {noon + 1, there},
                                                     {noon + 8 * kHour, ""},
                                                     {noon - kDay / 2 + 1, ""},
                                                     {noon + 4 * kDay + 1, there},
                                                     {noon + 5 * kDay + 1, ""}}) {
        setTime(time);
        // setTime alone leaves the panels as they were.
        look();
        EXPECT_EQ(entry("btnWorldBoss"), text) << time - noon;
    }
}

/// It opens long after the world on whose map it stands.
TEST_F(HomePanels, TheWorldBossCallsNobodyWhoMayNotFightItYet) {
    g_GameData.GameEnvInfo.TimeZone = 8;
    // One second past noon at UTC+8, on a Monday: the hour at which the boss stands there for
    // those who may fight it, so that the level alone decides.
    setTime(kMonday + 4 * kHour + 1);
    for (const auto& [level, isThere] : {std::pair{10, false}, {32, false}, {33, true}}) {
        setLevel(level);
        EXPECT_EQ(shows("btnWorldBoss"), isThere) << "level " << level;
    }
}

// Goes through the states of the war, with and without a side chosen, and checks the caption, the
// request that a tap sends and the window that its answer opens.
TEST_F(HomePanels, TheLegionWarTellsItsStateAndAsksForWhatFitsIt) {
    using namespace MSG_ID;
    store("LegionInfo", R"({"LegionId": 7})");
    struct Case {
        ELegionWarState state;
        int side, title;
        MessageId request, answer;
        const char* window;
    };
    // While the war is fought, a player without a side asks for the map and one with side 1101 for
    // the details, yet both end in the same window. While sides are chosen, the side changes the
    // caption but not the request.
    for (const auto& [state, side, title, request, answer, window] : {
             Case{ELegionWarState::Normal, 0, 11534, WS_LegionWar_ResultInfo_Req, WS_LegionWar_ResultInfo_Ack,
                  "qyLegionWarResultWnd"},
             Case{ELegionWarState::Apply, 0, 11532, WS_LegionWar_ApplyList_Req, WS_LegionWar_ApplyList_Ack,
                  "qyLegionWarJoinWnd"},
             Case{ELegionWarState::Apply, 1101, 11533, WS_LegionWar_ApplyList_Req, WS_LegionWar_ApplyList_Ack,
                  "qyLegionWarJoinWnd"},
             Case{ELegionWarState::Fighting, 0, 11535, WS_LegionWar_MapInfo_Req, WS_LegionWar_MapInfo_Ack,
                  "qyLegionWarForceWnd"},
             Case{ELegionWarState::Fighting, 1101, 11535, WS_LegionWar_GetDetail_Req,
                  WS_LegionWar_GetDetail_Ack, "qyLegionWarForceWnd"},
         }) {
        // Ten minutes ahead for all three ends, so that a countdown is running whichever of them
        // the state refers to. The caption is therefore followed by a space and a time.
        const double end = serverNow() + 600;
        store("LegionWarBaseInfo",
              R"({"State": %d, "ApplyForceId": %d, "ApplyStartTm": %d, "ApplyEndTm": %d, "FightEndTm": %d})",
              state, side, end, end, end);
        EXPECT_THAT(entry("btnLegionWar"), testing::StartsWith(getStringTable(title) + " "));
        // Cases share requests, as the two with Apply do, so the growth by one is checked and not
        // the total.
        const std::size_t before = game.sent(request).size();
        answerNextWith(answer, "{}");
        player.tap("btnLegionWar");
        player.rest(0.2);
        EXPECT_THAT(game.sent(request), SizeIs(before + 1)) << title;
        EXPECT_TRUE(opened(window)) << title;
        player.rest(0.5);
    }
}

// The details are asked for without a tap, so their answer may update the dot but must not open
// the war's window.
TEST_F(HomePanels, NewsOfTheLegionWarLightsItsDotAndOpensNothing) {
    store("LegionWarBaseInfo", R"({"State": %d})", ELegionWarState::Fighting);
    qyLegionWarHandler& war = *g_Self->kLegionWarHandler;
    war.firstFight = true;
    // An achievement in state 1 lights the dot even behind one in state 2. Resources light it when
    // there are some and their time has come: none at time 1 don't, one at time 1 does, and one
    // whose time lies far ahead doesn't. The second case also shows that the light of the first
    // goes out again.
    for (const auto& [detail, isLit] : {
             std::pair{R"({"AchieveList": [{"State": 2}, {"State": 1}]})", true},
             {R"({"LegionWarSelfInfo": {"ResGainNum": 0, "ResGainNextTm": 1}})", false},
             {R"({"LegionWarSelfInfo": {"ResGainNum": 1, "ResGainNextTm": 1}})", true},
             {R"({"LegionWarSelfInfo": {"ResGainNum": 1, "ResGainNextTm": 9000000000}})", false},
         }) {
        answerNextWith(MSG_ID::WS_LegionWar_GetDetail_Ack, detail);
        ask::WS_LegionWar_GetDetail_Req();
        player.rest(0.2);
        EXPECT_EQ(war.hasNotifyLegionWar(), isLit) << detail;
        EXPECT_FALSE(opened("qyLegionWarForceWnd"));
    }
}

TEST_F(HomePanels, TheLegionsWarCallsBeforeWhatWaitsUntilTonight) {
    // A dot that was not created counts like a hidden one.
    const auto calls = [](const char* button) {
        const Node* dot = home().part(button).find("redDot");
        return dot && dot->isVisible();
    };
    setLevel(MAX_ROLE_LEVEL);
    player.rest(1.2);
    EXPECT_FALSE(calls("btnLegionWar"));
    store("LegionInfo", R"({"LegionId": 7})");
    store("LegionWarBaseInfo", R"({"State": %d, "ApplyForceId": 1101, "FightEndTm": %d})",
          ELegionWarState::Fighting, static_cast<int>(serverNow() + 80 * 60));
    player.rest(2.2);
    EXPECT_TRUE(calls("btnLegionWar"));
    // The dots don't call together: while the war calls, the welfare button has to keep quiet.
    EXPECT_FALSE(calls("btnWelfare"));
    // SetUp opened the events with this button, so a second tap folds them away. The call then has
    // to pass to btnMore, or nobody would see it.
    player.tap("btnMore");
    player.rest(2.2);
    EXPECT_TRUE(calls("btnMore"));
}

// The same answer can come to a request the game sent by itself or to a tap; it may open the
// window in the latter case alone.
TEST_F(HomePanels, TheFriendsBossesOpenOnlyWhenThePlayerAsked) {
    setLevel(MAX_ROLE_LEVEL);
    answerNextWith(MSG_ID::WS_FriendsBoss_GetInfo_Ack, R"({"BossInfo": {"BossList": [{"BossRoleId": 7}]}})");
    ask::WS_FriendsBoss_GetInfo_Req();
    player.rest(1.2);
    EXPECT_FALSE(opened("qyFriendBossListWnd"));

    // The tap opens the window even though the list has become empty meanwhile, and the empty list
    // then takes the button away.
    answerNextWith(MSG_ID::WS_FriendsBoss_GetInfo_Ack, R"({"BossInfo": {"BossList": []}})");
    player.tap("btnFriendBoss");
    player.rest(1.2);
    EXPECT_TRUE(opened("qyFriendBossListWnd"));
    EXPECT_FALSE(shows("btnFriendBoss"));

    // An end at 1 is long past, so a boss that is still listed doesn't bring the button back.
    answerNextWith(MSG_ID::WS_FriendsBoss_GetInfo_Ack,
                   R"({"BossInfo": {"BossList": [{"BossRoleId": 7, "EndTm": 1}]}})");
    ask::WS_FriendsBoss_GetInfo_Req();
    player.rest(1.2);
    EXPECT_FALSE(shows("btnFriendBoss")) << "it has gone";
}

TEST_F(HomePanels, TheSeasonPointsToTheLegionsBoss) {
    // With these values neither the season's own awards nor the sign-in light the dot, which
    // leaves the decision to the legion's boss.
    store("SeasonInfo", R"({"MonthAwardState": 1, "DailyAwardState": 1})");
    store("ActivityAct.DailySign", R"({"SignToday": 1})");
    struct Case {
        int legionLevel, fights, awardState;
        bool isLit;
    };
    // At legion level 3 the dot is lit by a fight that is left, 1 of 2 used, or by an award in
    // state 1 once both are used. At level 2 neither counts.
    for (const auto& [legionLevel, fights, awardState, isLit] :
         {Case{3, 1, 0, true}, Case{3, 2, 0, false}, Case{3, 2, 1, true}, Case{2, 1, 1, false}}) {
        store("LegionInfo", R"({"LegionId": 7, "LegionBoss": {"FightCount": %d, "FightMax": 2}})", fights);
        constexpr auto kDetail =
            R"({"LegionBaseInfo": {"Level": %d}, "BossInfoList": [{"State": %d, "AwardState": %d}]})";
        g_Self->kLegionHandler->updateLegionDetail(
            readJson(formatText(kDetail, legionLevel, ELegionBossState::Fighting, awardState)).value());
        EXPECT_EQ(g_Self->kSeasonHandler->hasRedPoint(), isLit) << legionLevel << fights << awardState;
    }
}

// Unlike the season's dot, that of the legion's menu entry ignores fights that are left.
TEST_F(HomePanels, TheLegionCallsForAwardsAndNotForFightsThatAreLeft) {
    setLevel(MAX_ROLE_LEVEL);
    store("LegionInfo", R"({"LegionId": 7, "Welfare": 1, "LegionBoss": {"FightCount": 0, "FightMax": 2}})");
    // The menu lets one entry call at a time, and an earlier one would keep the legion's dot from
    // showing.
    for (const char* before : {"menuHero.icon", "menuBag.icon", "menuFriend.icon", "menuTask.icon"})
        home().part(before).removeAllChildren();  // whose dots would go first
    const auto calls = [](int awardState) {
        constexpr auto kDetail = R"({"LegionBaseInfo": {"Level": 3}, "LegionHongbao": [],
            "Rolling": {"OpenCount": 99}, "BossInfoList": [{"State": %d, "AwardState": %d}]})";
        g_Self->kLegionHandler->updateLegionDetail(
            readJson(formatText(kDetail, ELegionBossState::Fighting, awardState)).value());
        look();
        const Node* dot = home().part("menuLegion.icon").find("redDot");
        return dot && dot->isVisible();
    };
    EXPECT_FALSE(calls(0));
    // Shows that the fight was indeed open when the dot stayed dark; otherwise the check before it
    // would prove nothing.
    EXPECT_TRUE(g_Self->kLegionHandler->hasBossFight());
    EXPECT_TRUE(calls(1));
}

TEST_F(HomePanels, AwardsThatLieReadyCallBeforeHeroesToBe) {
    setLevel(MAX_ROLE_LEVEL);
    const auto calls = [](std::string_view feature) {
        const Node* dot = home().part(feature).find("redDot");
        return dot && dot->isVisible();
    };
    // A thousand fragments of each hero make sure that there are heroes to be gained. The tasks
    // are emptied so that no award competes at first.
    for (const qyHeroRecord& hero : g_HeroTable.records()) g_GameData.HeroFragList.put({hero.id, 1000});
    store("MainTask", "[]");
    store("DailyTask", "{}");
    player.rest(2);
    EXPECT_TRUE(calls("menuHero.icon"));
    // One award that waits is enough to move the dot from the heroes to the tasks, though the
    // fragments are still there.
    store("MainTask", R"([{"TaskId": 1, "State": %d}])", ClaimState::Waiting);
    player.rest(2);
    EXPECT_TRUE(calls("menuTask.icon"));
    EXPECT_FALSE(calls("menuHero.icon"));
}

TEST_F(HomePanels, AnArrowPointsToTheLineUpWhileAFighterIsMissing) {
    const auto isArrow = [this] {
        player.rest(2);
        // The arrow goes by the name redDot too, so the picture has to tell it from an ordinary
        // dot.
        const auto* mark = dynamic_cast<const RedDot*>(home().part("menuFormation.icon").find("redDot"));
        return mark && mark->isVisible() && mark->path().ends_with("arrow_up.png");
    };
    EXPECT_FALSE(isArrow());
    g_Self->kFormation->removeHero(g_Self->kFormation->getWorkingHeroIds().front());
    // Tells the panels of the change; the rest within isArrow gives them time to act on it.
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Update_Formation);
    EXPECT_TRUE(isArrow());
}

TEST_F(HomePanels, ARecordThatHasRunOutIsAskedForEverMoreSeldom) {
    // Stored in the server's role as well, because a refreshed answer would otherwise bring a
    // record that is still running and end the repeated asking.
    game.role().game.store("CreateTime", 1);
    store("ActivityOp", R"({"EndTm": 1})");
    setLevel(18);
    player.rest(30);
    // Asking once a second would have sent about thirty requests in this time.
    EXPECT_THAT(game.sent(MSG_ID::WS_ActivityOpenSer_GetData_Req), SizeIs(4));
    EXPECT_FALSE(shows("btnMainOsRank"));
    EXPECT_TRUE(shows("btnZhanling")) << "the rest of the bar lives on";
}

TEST_F(HomePanels, TheBannerAdvertisesTheNextGreatDayUntilItIsClosed) {
    const std::string left = getStringTable(10421), tonight = left + g_Self->kTimeHandler->getDayLeftTime();
    // On days 1 and 2 the next great day is tomorrow, so the time left is that until midnight. Day
    // 4 reads three days, which leads to day 7, and so day 6 again counts until midnight. On day 8
    // the text stays but has no time.
    for (const auto& [day, text, time] :
         std::vector<std::tuple<int, int, std::string>>{{1, 11509, tonight},
                                                        {2, 11510, tonight},
                                                        {4, 11511, left + "3天"},
                                                        {6, 11511, tonight},
                                                        {8, 11511, ""}}) {
        store("ActivityNewer.Day", "%d", day);
        EXPECT_EQ(Traveller::read("lbBanner"), getStringTable(text)) << day;
        EXPECT_EQ(Traveller::read("lbBannerTime"), time) << day;
    }
    const auto second = std::ranges::find_if(g_NewerTaskTable.records(), [](const auto& task) {
        return task.day == 2 && task.is("Player", "Login");
    });
    // An award of day 2 that can be claimed takes precedence over the advertisement of a later
    // day, although the stored day is still 8.
    store("ActivityNewer.TaskList", R"([{"TaskId": %d, "State": %d}])", second->id, 1);
    EXPECT_EQ(Traveller::read("lbBanner"), getStringTable(11509)) << "it waits since the second day";
    EXPECT_EQ(Traveller::read("lbBannerTime"), "可领取");
    player.tap("btnBannerClose");
    // Two seconds let the panels refresh, which must not bring the closed banner back.
    player.rest(2);
    EXPECT_FALSE(shows("btnBanner"));
}

TEST_F(HomePanels, OnlyAFreshGrowthGiftOpensByItselfAndOnlyOnce) {
    // The offer in question is 40025. The record in front of it, bought and without an end,
    // mustn't be taken for it.
    constexpr auto kOffer =
        R"({"BuyRecordList": [{"GoodsId": 1, "BuyCount": 1, "EndTm": 0}, {"GoodsId": 40025, "BuyCount": %d, "EndTm": %d}]})";
    // Checks by hand what the game would check by itself. opened closes the window, so a later
    // true means that it was opened anew.
    const auto opensByItself = [&] {
        home().mainShortcut->mainFunCheckGiftWnd();
        return opened("qyGrowthGiftWnd");
    };
    // The player comes in with an offer.
    store("VipInfo.GrowthGift", kOffer, 1, serverNow() + kDay);
    EXPECT_FALSE(shows("btnGrowth"));
    // With a day to run, an end 60 seconds short of a day from now means an offer a minute old: it
    // has its button but no longer opens by itself. Three seconds short, as further down, counts
    // as fresh.
    store("VipInfo.GrowthGift", kOffer, 0, serverNow() + kDay - 60);
    EXPECT_TRUE(shows("btnGrowth"));
    EXPECT_FALSE(opensByItself());
    store("VipInfo.GrowthGift", kOffer, 1, serverNow() + kDay - 60);
    EXPECT_FALSE(shows("btnGrowth"));
    store("VipInfo.GrowthGift", kOffer, 0, serverNow() + kDay - 3);
    EXPECT_TRUE(opensByItself());
    // The offer is still there and still fresh after the refresh, so what holds the window back is
    // that it has been shown.
    look();
    EXPECT_FALSE(opensByItself());
}

TEST_F(HomePanels, TheHeadFollowsThePlayer) {
    const auto percent = [] { return home().part<Progress>("spriteProgress").percent(); };
    BaseInfo changed = g_GameData.BaseInfo;
    changed.RoleName = "玄德";
    // Half of what the level needs, which the bar has to show as 50.
    changed.Exp = g_PlayerUpgradeTable.getExpNeed(changed.Level) / 2.0;
    g_Self->updateBaseInfo(toValue(changed));
    EXPECT_EQ(home().mainInfo->part<Label>("lbName").text(), "玄德");
    EXPECT_EQ(percent(), 50);
    // Written past updateBaseInfo, so the name on the screen changes only because of the event
    // that follows.
    g_GameData.BaseInfo.RoleName = "孔明";
    g_GameEventMgr->sendEvent(qyGameEvent::Event_Activity_Ack);
    EXPECT_EQ(home().mainInfo->part<Label>("lbName").text(), "孔明");

    store("OfficeBaseInfo", R"({"OfficeId": 1001, "OfficeQuality": 2, "AwardState": 0})");
    setLevel(10);
    EXPECT_TRUE(home().part("btnOffice").isGrey());
    setLevel(MAX_ROLE_LEVEL);
    EXPECT_FALSE(home().part("btnOffice").isGrey());
    // At the highest level the bar stands at 99, although Exp is still the half of what the
    // earlier level needed.
    EXPECT_EQ(percent(), 99);
}

TEST_F(HomePanels, TheOnlineAwardIsPaidWhenItIsDue) {
    player.tap("btnOnline");
    EXPECT_TRUE(opened("qyOnlineAwardWnd"));
    // The award isn't due yet, so the tap shows the window and sends nothing.
    EXPECT_THAT(game.sent(MSG_ID::WS_ActivityAct_OnlineAward_Req), IsEmpty());

    const double diamonds = g_GameData.Wealth[ECommonAwardType::Diamond];
    // Makes the award due for the client alone. The server still holds the later time and pays
    // nothing.
    store("ActivityAct.OnlineAward.NextTm", "1");
    player.tap("btnOnline");
    player.rest(1);
    EXPECT_EQ(g_GameData.Wealth[ECommonAwardType::Diamond], diamonds) << "the server has its own clock";

    // Now the server's own record is due as well, and the same tap brings 20 diamonds and a new
    // time in the future.
    game.role().game.store("ActivityAct.OnlineAward.NextTm", 1);
    player.tap("btnOnline");
    player.rest(1);
    EXPECT_EQ(g_GameData.Wealth[ECommonAwardType::Diamond], diamonds + 20);
    EXPECT_GT(g_GameData["ActivityAct"]["OnlineAward"]["NextTm"].number(), serverNow());
}

TEST_F(HomePanels, TipsComeToAnIdlePlayerWhoHasNothingLeftToUnlock) {
    // Counts the seconds by calling onSecond directly, without frames, so the short rest after it
    // is what lets the screen catch up.
    const auto idle = [](int seconds) {
        while (seconds-- > 0) home().mainInfo->onSecond();
    };
    // At this level there is still something to unlock, so the idle player gets the hint about
    // that and not a general tip.
    setLevel(25);
    idle(40);
    player.rest(0.1);
    EXPECT_TRUE(shows("funTip"));
    EXPECT_FALSE(shows("mainTip"));

    setLevel(MAX_ROLE_LEVEL);
    // Stops just short of the limit: 38 seconds show nothing, and the three that pass in the game
    // afterwards bring the tip. Those spent idle at level 25 don't count.
    idle(38);
    player.rest(0.1);
    EXPECT_FALSE(shows("mainTip"));
    player.rest(3);
    EXPECT_TRUE(shows("mainTip"));
    EXPECT_EQ(Traveller::read("lbMainTip"), getStringTable(findMainTip()->text));
    // The tip leaves by itself within twelve seconds.
    player.rest(12);
    EXPECT_FALSE(shows("mainTip"));
}

}  // namespace
