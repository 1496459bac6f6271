/*
 * Covers the windows around the legion war: joining a side, achievements, the map of points and
 * the result. LegionWarJoin writes phase, applicants and results straight into the handler.
 * LegionWarMap lets a WarClock and the local server play the fighting; its tests change kLegionWar
 * or kLegion at the server and then ask, or pass news through tell. A request for the base info is
 * dropped if it follows another within three seconds, which explains the rests before some of
 * them.
 */
#include "base/data/Json.h"
#include "gamebase/window/RowList.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/legionwar/warEntrance.h"
#include "gamelogic/net/onTheseTerms.h"
#include "localserver/legion/Legion.h"
#include "localserver/legionwar/LegionWar.h"
#include "protocol/legion/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legionwar/LegionWarEnums.h"
#include "tables/legionwar/qyWarMapPointTable.h"
#include "testbed/legionwar/WarClock.h"
#include "tests/gamelogic/InGame.h"
#include "tests/gamelogic/places.h"

namespace {

using enum ELegionWarState;
using testing::SizeIs;

constexpr int kRed = kRedForce;

qyLegionWarHandler& war() { return *g_Self->kLegionWarHandler; }
Value json(std::string_view text) { return *readJson(text); }

class LegionWarJoin : public AsVeteran {
protected:
    /// Every phase ends in an hour.
    static void setWar(ELegionWarState state, int forceId = 0) {
        const double end = serverNow() + 3600;
        Value info = Value::record({{"State", state}, {"ApplyForceId", forceId}});
        // All four moments are the same, so the cases differ by State and side alone. A forceId of
        // 0 stands for a legion that has applied nowhere.
        for (const char* moment : {"ApplyStartTm", "ApplyEndTm", "FightStartTm", "FightEndTm"})
            info.set(moment, end);
        war().updateLegionWarBaseInfo(info);
    }
    static WarApplicants legions(int count) {
        WarApplicants applied;
        for (int id = 1; id <= count; ++id) {
            WarLegion& legion = applied.LegionList.emplace_back();
            legion.LegionName = fmt::format("军团{}", id);
            legion.IconId = 1005;
            legion.Level = 3;
        }
        return applied;
    }
    void open() {
        showLegionWarJoinWnd();
        player.rest(1.2);
    }
};

TEST_F(LegionWarJoin, ShowsEachPhaseWithWhatCanBeDoneInIt) {
    // Red comes first. Its six legions are enough for legion.4 to exist, while blue has none and
    // shows lbNobody in each phase tried here.
    war().forceApplyList = {legions(6), legions(0)};
    struct Case {
        ELegionWarState state;
        int side;
        bool canJoin, isApplied, isOver;
    };
    // Force 2101 has won and 1101 has lost with 70 points. The red half must find its score by
    // force id, in FailForce here, and not take the winner's.
    war().ResultInfo = readAs<LegionWarResult>(json(
        R"({"WinForce": {"ForceId": 2101, "ScoreCount": 900}, "FailForce": {"ForceId": 1101, "ScoreCount": 70},
                                "WinLegionList": [], "FailLegionList": []})"));
    for (const Case& each :
         {Case{Apply, 0, true, false, false}, Case{Apply, kRed, false, true, false},
          Case{BeforeWar, 0, true, false, false}, Case{Normal, kRed, false, false, true}}) {
        setWar(each.state, each.side);
        open();
        const int state = static_cast<int>(each.state);
        EXPECT_EQ(player.find("red/btnJoin") != nullptr, each.canJoin) << state;
        EXPECT_EQ(player.find("red/spApplied") != nullptr, each.isApplied) << state;
        EXPECT_EQ(player.find("blue/spApplied") != nullptr, false) << state;
        EXPECT_EQ(player.find("red/spStamp") != nullptr, each.isOver) << state;
        EXPECT_EQ(player.find("red/legion.4") != nullptr, !each.isOver) << state;
        EXPECT_TRUE(player.find("blue/lbNobody")) << state;
    }
    // Reads the window the loop left open, so the case with the result has to stay last.
    EXPECT_TRUE(player.read("red/lbScore").ends_with("70")) << "the blue force has won";
}

TEST_F(LegionWarJoin, WithoutAResultItTellsWhenTheNextWarBegins) {
    war().ResultInfo = {};
    for (const ELegionWarState state : {Unopen, Normal, EndWar}) {
        setWar(state);
        open();
        EXPECT_TRUE(player.find("lbOpens")) << static_cast<int>(state);
        EXPECT_FALSE(player.find("red")) << static_cast<int>(state);
    }
}

TEST_F(LegionWarJoin, WhileTheyFightNobodyJoinsAndNobodyHasWon) {
    setWar(Fighting, kRed);
    open();
    for (const char* control : {"btnJoin", "spApplied", "spStamp", "lbScore"})
        EXPECT_FALSE(player.find(control)) << control;
}

TEST_F(LegionWarJoin, APlainMemberLeavesTheChoiceToTheOfficers) {
    setWar(Apply);
    war().forceApplyList = {legions(1), legions(1)};
    g_Self->kLegionHandler->updateLegionManagerInfo(json(R"({"LeaderId": 1, "Adviser": []})"));
    open();
    player.tap("red/btnJoin");
    player.rest(0.2);
    EXPECT_EQ(player.toast(), getStringTable(11657));
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionWar_Apply_Req), SizeIs(0));
}

TEST_F(LegionWarJoin, AchievementsBeginAtTheAwardThatWaitsOrWithWhatIsStillToDo) {
    // Entries 0 to 7 are taken. With an award waiting at 14 the list must begin there, past six
    // that aren't reached; without one it begins at 8, the first not taken.
    constexpr std::size_t kTaken = 8, kWaiting = 14;
    for (const bool waits : {true, false}) {
        war().AchieveList.assign(20, WarAchievement{.State = ClaimState::NotReached});
        std::fill_n(war().AchieveList.begin(), kTaken, WarAchievement{.State = ClaimState::Taken});
        if (waits) war().AchieveList[kWaiting].State = ClaimState::Waiting;
        showLegionWarAchieveWnd();
        player.rest(1);
        auto& list = dynamic_cast<RowList&>(*player.find("list"));
        EXPECT_TRUE(list.rowOf(static_cast<int>(waits ? kWaiting : kTaken))) << waits;
        showLegionWarAchieveWnd.hide();
        player.rest(1);
    }
}

TEST_F(LegionWarJoin, TheCalendarIsAskedForOnceInThreeSeconds) {
    // Lets the pause after an earlier request run out. Then 6 goes at once, the first 7 is dropped
    // after 2.8 seconds, and the second 7 goes after 3.1. The argument travels as test, which
    // tells the requests apart.
    player.rest(3);
    const auto asked = [this] { return game.sent(MSG_ID::WS_LegionWar_GetBaseInfo_Req); };
    const std::size_t before = asked().size();
    ask::WS_LegionWar_GetBaseInfo_Req(6);
    player.rest(2.8);
    ask::WS_LegionWar_GetBaseInfo_Req(7);
    EXPECT_THAT(asked(), SizeIs(before + 1));
    EXPECT_EQ(asked().back()["test"].integer(), 6);
    player.rest(0.3);
    ask::WS_LegionWar_GetBaseInfo_Req(7);
    EXPECT_THAT(asked(), SizeIs(before + 2));
}

/// The veteran before the map, while all fight.
class LegionWarMap : public AsVeteran {
protected:
    void SetUp() override {
        AsVeteran::SetUp();
        clock.emplace(Fighting);
        // The war must be under way before the details are asked for, and passing true makes the
        // answer open the map. The clock is an optional because it is to start after AsVeteran has
        // set up the game.
        ask::WS_LegionWar_GetDetail_Req(true);
        player.waitForWindow("qyLegionWarForceMain");
        player.rest(1);
    }
    /// As if the server had told it with the latest map.
    void tell(const Value& detail) {
        // Lays the given parts over all that the handler holds and sends the whole back through
        // it, so the rest of the map stays as it was; the event then makes the open window look.
        Value all = toValue(war().LegionWarDetail);
        for (const auto& [name, part] : detail.members()) all.set(name, part);
        war().updateLegionWarDetail(all);
        g_GameEventMgr->sendEvent(qyGameEvent::Event_NodeDetail_Ack);
        player.rest(0.3);
    }

    std::optional<WarClock> clock;
};

TEST_F(LegionWarMap, ABeatenPlayerIsAskedHomeOnceADefeat) {
    const Value defeat = json(R"({"BeBackInfo": {"PointId": 1102, "RoleName": "吕布"}})");
    tell(defeat);
    EXPECT_TRUE(player.seesText("吕布"));
    // The refusal keeps the player from setting out, so the same defeat can be told twice. btnNo
    // sends the request too. Repeated news brings no second question, but opening the map anew
    // does.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.tap("btnNo");
    player.rest(0.5);
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionWar_BackCity_Req), SizeIs(1)) << "there is no other way";
    tell(defeat);
    EXPECT_FALSE(player.seesText("吕布"));
    showLegionWarForceWnd(EWarVisit::TakePart);
    player.rest(0.5);
    EXPECT_TRUE(player.seesText("吕布")) << "until they have set out";
}

/// Whatever lies over the map.
TEST_F(LegionWarMap, WhoIsLedToTheirPlaceSeesItAndCanUseItAtOnce) {
    // Tells whether a visible sprite from skin/ overlaps the place, in node or below it. A hidden
    // node rules out its whole branch. The overlap needs both width and height, so touching edges
    // don't count. The lambda is handed itself as self because it can't name itself.
    const auto covers = [](const Node& node, const Node& place, const auto& self) -> bool {
        if (!node.isVisible()) return false;
        const auto* ground = dynamic_cast<const Sprite*>(&node);
        const Size both = common(onScreen(node), onScreen(place, {40, 20}, {130, 150})).size;
        const bool isThere =
            ground && ground->path().starts_with("skin/") && std::min(both.width, both.height) > 0;
        return isThere || std::ranges::any_of(node.children(),
                                              [&](const auto& child) { return self(*child, place, self); });
    };
    for (const int side : {kRedForce, kBlueForce}) {
        // The side changes at the server, and the client hears of it through the base info. Four
        // seconds get past the three in which a repeated request is dropped.
        kLegionWar.of(game.role()).ForceId = side;
        player.rest(4);
        ask::WS_LegionWar_GetBaseInfo_Req(3);
        player.rest(1);
        ASSERT_EQ(war().base().ApplyForceId, side);
        for (const qyWarNodeRecord& point : g_WarMapPointTable.records()) {
            // The player's goal moves to each point in turn, and btnOwnPlace has to bring it out
            // from under the controls.
            kLegionWar.of(game.role()).Self.ToPoint = point.pointId;
            ask::WS_LegionWar_GetDetail_Req(true);
            player.rest(0.5);
            player.tap("btnOwnPlace");
            player.rest(1);
            const std::string place = fmt::format("point.{}", point.pointId);
            EXPECT_FALSE(covers(showLegionWarForceMainWnd.wnd()->root(), *player.find(place), covers))
                << place;
            player.tap(place);
            player.rest(0.5);
            EXPECT_TRUE(showLegionWarStageWnd.isShown()) << place;
            const bool isHome = point.pointId == kRedForce || point.pointId == kBlueForce;
            EXPECT_EQ(player.find("btnEnter") && player.find("btnGather"), !isHome) << place;
            showLegionWarStageWnd.hide();
        }
    }
}

TEST_F(LegionWarMap, TheEndOfTheWarIsAskedForOnce) {
    war().LegionWarMapInfo.ForceScoreList = {{320000}, {320001}};
    player.rest(2.5);
    EXPECT_THAT(game.sent(MSG_ID::WS_LegionWar_ResultInfo_Req), SizeIs(1));
    EXPECT_FALSE(showLegionWarForceMainWnd.isShown());
    EXPECT_FALSE(showLegionWarForceWnd.isShown());
}

TEST_F(LegionWarMap, ItClosesAtTheEndThoughThatIsKnownAlready) {
    clock->goTo(Normal);
    // Puts the handler into Normal by hand, so the map can't depend on seeing the change of state
    // itself. The next ApplyStartTm lies 300 seconds ahead.
    war().updateLegionWarBaseInfo(Value(g_GameData["LegionWarBaseInfo"])
                                      .set("State", Normal)
                                      .set("ApplyStartTm", static_cast<double>(clock->now + 300)));
    player.rest(2);
    EXPECT_FALSE(showLegionWarForceWnd.isShown());
    EXPECT_TRUE(player.seesWindow("qyLegionWarResultWnd"));
}

TEST_F(LegionWarMap, AResultThatComesBeforeTheNewsOfTheEndIsShownWithIt) {
    player.rest(3);
    ask::WS_LegionWar_GetBaseInfo_Req(3);  // the next ones come too soon
    // Goes exactly to the start of Normal. Because the request above used up the three seconds,
    // the result gets there first while the handler still says Fighting, and the state follows
    // later.
    clock->pass(nextStartOf(Normal) - clock->now);
    player.waitForWindow("qyLegionWarResultWnd");
    EXPECT_EQ(war().getState(), Fighting);
    player.waitFor("the news", [] { return war().getState() == Normal; });
    // The leading 0 lets stoi read an empty figure as 0 instead of throwing.
    EXPECT_GT(std::stoi("0" + player.read("dgRed")), 0);
}

TEST_F(LegionWarMap, ATapOnTheGroundClearsTheViewOrClosesAPoint) {
    constexpr Vec2 kGround{600, 250};
    // A tap on empty ground switches the controls off and on. While a point's window is open, the
    // same tap closes that window and leaves the controls as they were.
    player.tapAt(kGround);
    player.rest(0.3);
    EXPECT_FALSE(showLegionWarForceMainWnd.isShown());
    player.tap("point.1101");
    player.waitForWindow("qyLegionWarStageWnd");
    player.tapAt(kGround);
    player.rest(0.3);
    EXPECT_FALSE(showLegionWarStageWnd.isShown());
    EXPECT_FALSE(showLegionWarForceMainWnd.isShown());
    player.tapAt(kGround);
    player.rest(0.3);
    EXPECT_TRUE(showLegionWarForceMainWnd.isShown());
    player.pressBack();
    player.rest(0.5);
    EXPECT_FALSE(showLegionWarForceWnd.isShown()) << "the way back leaves the map with its controls";
}

TEST_F(LegionWarMap, WhoeverFoundsALegionMeanwhileLooksOn) {
    player.rest(3);
    showLegionWarForceWnd.hide();
    kLegion.of(game.role()) = {};
    onTheseTerms(request::WS_Legion_Create("常山", 1005))();
    player.waitFor("the new legion's side", [] { return !war().isLegionWarApplied(); });
    enterLegionWar();
    player.waitForWindow("qyLegionWarForceMain");
    EXPECT_TRUE(player.find("onlyLooking"));
}

TEST_F(LegionWarMap, WhoeverOnlyLooksOnSeesTheScoresAlone) {
    // Without EWarVisit::TakePart the map is opened for looking on, even for a player whose legion
    // takes part.
    showLegionWarForceWnd();
    player.rest(0.5);
    EXPECT_TRUE(player.find("onlyLooking"));
    EXPECT_FALSE(player.find("btnBack"));
    player.tap("point.1102");
    player.rest(0.5);
    EXPECT_FALSE(showLegionWarStageWnd.isShown());
    EXPECT_TRUE(showLegionWarForceMainWnd.isShown());
}

}  // namespace
