/*
 * Plays the veteran on the mine map: taking places, fighting for them, choosing another server and
 * looking at its map. SetUp opens the map and waits for its data. From there a test either lets
 * the local server answer, or writes into the client's mine data through mines(), own() and tell()
 * and looks at what the window makes of it. Several tests count requests, because the rule they
 * guard is that nothing is sent, or nothing twice. Where data is edited by hand, the window learns
 * of it through an event or the passing of time.
 */
#include "gamecore/player/mine/Events.h"
#include "gamecore/player/mine/qyMineCrossHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/mine/Openers.h"
#include "localserver/ServerTime.h"
#include "protocol/mine/Messages.h"
#include "tables/mine/qyMinenodeTable.h"
#include "tests/gamelogic/InGame.h"

namespace {

using testing::SizeIs;

// Not the veteran's own point at the start, which is 12. Some tests spell its controls out as
// "mine.13", so they have to change along with it.
constexpr int kPalace = 13;

/// The veteran before the open map of the own server.
class MineWnd : public AsVeteran {
protected:
    void SetUp() override {
        AsVeteran::SetUp();
        showMineCrossScene();
        player.waitFor("the map", [] { return mines().currentMap() != nullptr; });
        player.rest(1);
    }

    // A reference to what the client holds, not a copy: writing through it changes what the window
    // believes and tells the server nothing.
    static qyMineCrossHandler& mines() { return *g_Self->kMineCrossHandler; }
    static MineWarBaseInfo& own() { return mines().mineWarData->MineWarBaseInfo; }
    void open(int pointId) {
        player.tap(fmt::format("mine.{}", pointId));
        player.waitForWindow("qyMineCrossNodeInfoWnd");
        // Gives the server's detail of the point time to arrive; coming later, it could overwrite
        // what a test puts there with tell().
        player.rest(0.5);
    }
    // Takes the same way into the handler as an answer of the server, but without a request.
    static void tell(const std::vector<MinePointDetail::Slot>& slots) {
        mines().updatePointData(toValue(MinePointDetail{slots}));
    }
    // Both times are seconds from now. Left at 0 they give the present moment, so the place is
    // neither protected nor fought for. A slot with nothing but its index, such as {3}, is a free
    // place.
    static MinePointDetail::Slot held(int index, double protectedFor = 0, double foughtFor = 0) {
        const auto now = static_cast<std::int64_t>(serverNow());
        return {index, Value::record({{"PlayerId", 900 + index}, {"RoleName", "甲"}, {"HeadId", 2001}}),
                now + static_cast<std::int64_t>(protectedFor), now + static_cast<std::int64_t>(foughtFor)};
    }
    // False for a grey button and for a missing one alike. The short rest lets the window redraw
    // after tell().
    bool canTap(int place) {
        player.rest(0.05);
        const auto* button = dynamic_cast<Button*>(player.find(fmt::format("place.{}/btnPlace", place)));
        return button && !button->isGrey();
    }
};

TEST_F(MineWnd, FreePlacesAreTakenInOrderAndTheProtectedLeftAlone) {
    open(kPalace);
    // Place 1 may be attacked, 2 is protected for 75 seconds, 3 and 4 are free. Of the free ones
    // only the first can be taken.
    tell({held(1), held(2, 75), {3}, {4}});
    EXPECT_TRUE(canTap(1));
    EXPECT_FALSE(canTap(2));
    // 75 seconds are 01:15, less what was rested since; the last digit is left open.
    EXPECT_TRUE(player.read("place.2/btnPlace").starts_with("01:1"));
    EXPECT_TRUE(canTap(3));
    EXPECT_FALSE(canTap(4));
    tell({held(1, 0, 60), {2}, {3}, {4}});
    EXPECT_FALSE(canTap(1)) << "somebody else is at it";
    EXPECT_TRUE(canTap(2));

    // The player holds place 2 now: a held slot with the player's own id in it. Whoever already
    // sits at a point can take no other place there.
    auto self = held(2);
    self.PlayerBaseInfo.set("PlayerId", g_Self->getPlayerId());
    tell({held(1), self, {3}, {4}});
    for (int place = 1; place <= 4; ++place) EXPECT_FALSE(canTap(place)) << place;
    EXPECT_TRUE(player.find("btnOutput"));
}

TEST_F(MineWnd, ALateListOfServersBeginsNoFightAtAnotherPoint) {
    open(kPalace);
    // Set once the window is filled. The list of servers, which a fight asks for first, now comes
    // three seconds after the client has stopped waiting.
    game.lines().setQuality({.delay = NET_TIMEOUT + 3});
    player.tap("place.1/btnPlace");
    player.rest(NET_TIMEOUT + 0.5);
    player.pressBack();
    open(8);
    // The late list is due about 2.5 seconds after the back press (3 less 0.5), so it arrives
    // while point 8 is open and must not start the fight meant for the palace.
    player.rest(10);
    EXPECT_TRUE(player.seesWindow("qyMineCrossNodeInfoWnd"));
    EXPECT_THAT(game.sent(MSG_ID::WS_MineWar_FightStart_Req), SizeIs(0));
}

TEST_F(MineWnd, AFightWaitsForTheLatestListOfServersAndForTheCoolDown) {
    open(kPalace);
    // 91 seconds read as 01:31 or slightly less, so the toast begins with 01: however it is
    // rounded.
    own().NextAttackTm = static_cast<std::int64_t>(serverNow()) + 91;
    player.tap("place.1/btnPlace");
    player.rest(0.5);
    EXPECT_TRUE(player.toast().starts_with("进攻冷却中，剩余01:"));
    EXPECT_THAT(game.sent(MSG_ID::WS_MineWar_FightStart_Req), SizeIs(0));

    own().NextAttackTm = 0;
    // This meets the request for the list, since no fight request goes out. The list asked for
    // below is answered, and must not revive the fight that was given up.
    game.switches().refuseNext = EErrorCode::Unknown;
    player.tap("place.1/btnPlace");
    player.rest(1);
    player.pressBack();
    ask::WS_MineWar_ServerList_Req();
    player.rest(1);
    EXPECT_THAT(game.sent(MSG_ID::WS_MineWar_FightStart_Req), SizeIs(0)) << "a refused fight is over";

    open(kPalace);
    own().AttackNum = 0;
    // The toast is read straight after the tap: without attacks left, no answer is waited for.
    player.tap("place.1/btnPlace");
    EXPECT_EQ(player.toast(), "进攻次数不足");
}

TEST_F(MineWnd, WhomTheServerSellsNoMoreAttacksIsAskedOnlyOnce) {
    game.switches().refuseNext = EErrorCode::ExchangedOut;
    player.tapEach({"btnPlus", "btnYes"});
    player.rest(1);
    // A price is still there, so the button is grey because of the refusal and not for want of a
    // price.
    EXPECT_GT(own().BuyCost, 0) << "still named";
    EXPECT_TRUE(dynamic_cast<Button&>(*player.find("btnPlus")).isGrey());
    // The refusal holds for the VIP level it was given at; one level more opens the button again.
    ++g_GameData.BaseInfo.VipLevel;
    player.rest(0.1);
    EXPECT_FALSE(dynamic_cast<Button&>(*player.find("btnPlus")).isGrey()) << "may buy more";
}

TEST_F(MineWnd, WhoeverTakesAPlaceIsToldWhichOneIsGivenUp) {
    // Looked up before the move, because OccupyPointId names the new point afterwards.
    const auto& market = g_MinenodeTable.getOrEmpty(own().OccupyPointId);
    open(kPalace);
    tell({held(1), {2}, {3}, {4}});
    EXPECT_EQ(player.read("lbCost"), "消耗进攻次数：1（占领空位不消耗）");
    // A plain number, as own() would show the later value.
    const int attacks = own().AttackNum;
    player.tap("place.2/btnPlace");
    EXPECT_TRUE(player.seesText(fmt::format("占领后将离开{}（每小时体力×{}）。该位置无人驻守，是否直接占领？",
                                            market.name.text, market.resOut.awardCount)));
    player.tap("btnYes");
    player.rest(1);
    EXPECT_EQ(own().OccupyPointId, kPalace);
    EXPECT_EQ(own().AttackNum, attacks);
}

TEST_F(MineWnd, AnotherPointNeverShowsWhoHoldsTheLastOne) {
    open(kPalace);
    // Without a holder here, finding none at point 8 would prove nothing.
    ASSERT_TRUE(player.find("place.1/holder"));
    player.pressBack();
    // Point 8 gets no detail, so whatever the window showed of its places could only be left over
    // from the palace.
    game.switches().refuseNext = EErrorCode::Unknown;
    open(8);
    EXPECT_FALSE(player.find("place.1/holder"));
    EXPECT_FALSE(player.find("place.1/btnPlace"));
}

TEST_F(MineWnd, OtherServersAreNotForEverybody) {
    showMineCrossServerListWnd();
    player.rest(1);
    auto& servers = mines().mineWarServerListData;
    // The second entry is edited below, so there have to be two.
    ASSERT_THAT(servers, SizeIs(testing::Ge(2u)));
    EXPECT_EQ(player.countRows("groups"), 1);
    // Puts the second server into a state, taps its row and returns the toast. The protection lies
    // 600 seconds ahead each time, so it is the state that decides the text. The event makes the
    // window take up the edited entry, since no answer announces it.
    const auto look = [&](EServerMineState state) {
        servers[1].MineState = state;
        servers[1].ProtectTm = static_cast<std::int64_t>(serverNow()) + 600;
        player.rest(1.1);
        g_GameEventMgr->sendEvent(qyGameEvent::Event_MineCrossServerList_Ack);
        player.tapRow(1, "", "servers");
        return player.toast();
    };
    own().IsDestroy = 0;
    EXPECT_EQ(look(EServerMineState::Idle), "该服务器几乎无人占矿，请另选一个服务器");
    EXPECT_EQ(look(EServerMineState::Protect), "该服务器处于保护状态，无法进攻");
    // The first two refusals come while the player holds a point; without one, even a server in
    // the normal state can't be entered.
    own().OccupyPointId = 0;
    EXPECT_EQ(look(EServerMineState::Normal), "占领本服矿点后才能进攻其他服务器");
    EXPECT_TRUE(mines().isAtHome());
    EXPECT_THAT(game.sent(MSG_ID::WS_MineWar_CrossServerData_Req), SizeIs(0));
}

TEST_F(MineWnd, ARefusedMapLeadsBackToTheOwnOne) {
    MineMap other;
    other.PointList = {{.PointId = kPalace, .PlayerCount = 4}};
    // Goes before the update, so that the map counts as that of server 3 and not as the own one.
    mines().curServerId = 3;
    mines().updateMineWarServerData(toValue(other));
    // Four holders at the palace are the mark of the foreign map; they have to be seen before
    // their absence means something.
    ASSERT_TRUE(player.find("mine.13/holder.4"));
    mines().curServerId = 4;
    game.switches().refuseNext = EErrorCode::Unknown;
    ask::WS_MineWar_CrossServerData_Req(4);
    player.rest(0.2);
    EXPECT_TRUE(mines().isAtHome());
    EXPECT_FALSE(player.find("mine.13/holder.4")) << "the other server's holders";
}

TEST_F(MineWnd, ServersComeInGroupsOfTen) {
    showMineCrossServerListWnd();
    player.rest(1);
    auto& servers = mines().mineWarServerListData;
    servers.clear();
    // 25 servers make groups of 10, 10 and 5. Rows count from 0, so group 2 holds 21 to 25 and its
    // row 4 is server 25.
    for (int id = 1; id <= 25; ++id) servers.push_back({.ServerId = id, .SortId = id});
    g_GameEventMgr->sendEvent(qyGameEvent::Event_MineCrossServerList_Ack);
    EXPECT_EQ(player.countRows("groups"), 3);
    EXPECT_EQ(player.countRows("servers"), 10);
    player.tapRow(2, "", "groups");
    EXPECT_EQ(player.countRows("servers"), 5);
    EXPECT_EQ(player.readRow(4, "lbName", "servers"), "S-25");
}

TEST_F(MineWnd, TheListOfServersIsAskedForAnewWhenAProtectionEnds) {
    showMineCrossServerListWnd();
    player.rest(1);
    // Opening the window has asked already, so only what comes on top is counted.
    const std::size_t asked = game.sent(MSG_ID::WS_MineWar_ServerList_Req).size();
    auto& servers = mines().mineWarServerListData;
    const auto isProtected = [](const MineServer& server) { return server.ProtectTm > 0; };
    const auto found = std::ranges::find_if(servers, isProtected);
    ASSERT_NE(found, servers.end());
    // Ends two seconds from now, well within the five rested. Exactly one more request may follow,
    // not one for each frame after the end.
    found->ProtectTm = static_cast<std::int64_t>(serverNow()) + 2;
    player.rest(5);
    EXPECT_THAT(game.sent(MSG_ID::WS_MineWar_ServerList_Req), SizeIs(asked + 1));
}

TEST_F(MineWnd, ANewHourAsksForAnotherServersMapAndLeavesTheListOfServersOpen) {
    ManualServerClock clock;
    mines().curServerId = 3;
    showMineCrossServerListWnd();
    player.rest(1);
    // A whole hour always lands in the next one, whatever the minute.
    clock.now += 3600;
    player.rest(15);
    EXPECT_THAT(game.sent(MSG_ID::WS_MineWar_CrossServerData_Req), SizeIs(1));
    EXPECT_TRUE(player.seesWindow("qyMineCrossServerListWnd"));
    // The same request made openly counts as the player's choice and closes the list, while the
    // hourly one went unnoticed behind it.
    ask::WS_MineWar_CrossServerData_Req(3);
    player.rest(1);
    EXPECT_FALSE(player.seesWindow("qyMineCrossServerListWnd")) << "what the player has chosen closes it";
}

TEST_F(MineWnd, ARaidNamesItsServerAndWhetherItLeavesAName) {
    mines().curServerId = 3;
    mines().pointId = kPalace;
    showMineCrossFightNotifyWnd();
    player.tap("btnSecret");
    player.rest(0.5);
    const auto asked = game.sent(MSG_ID::WS_MineWar_CrossServerFightStart_Req);
    ASSERT_THAT(asked, SizeIs(1));
    // The request carries no word of secrecy; that choice is kept in IsNtf.
    EXPECT_EQ(asked[0], Value::record({{"ServerId", 3}, {"PointId", kPalace}}));
    EXPECT_EQ(mines().IsNtf, 0);
}

TEST_F(MineWnd, ATapReachesThePointThatIsSeenThere) {
    player.tap("mine.12/bubble");
    player.rest(0.5);
    EXPECT_THAT(game.sent(MSG_ID::WS_MineWar_CollectRes_Req), SizeIs(1));
    player.rest(2);
    for (const int point : {kPalace, 8, 12}) {
        player.tap(fmt::format("mine.{}/holder.1", point));
        player.waitForWindow("qyMineCrossNodeInfoWnd");
        EXPECT_EQ(player.read("lbTitle"), g_MinenodeTable.getOrEmpty(point).name.text);
        // Title and latest request both have to name the tapped point, so a tap that lands on a
        // neighbour is noticed.
        EXPECT_EQ(game.sent(MSG_ID::WS_MineWar_GetPointData_Req).back()["PointId"].integer(), point);
        player.pressBack();
    }
}

TEST_F(MineWnd, TheOwnPointShowsWhenCollectingIsWorthIt) {
    // Pretends that collecting began so many hours ago and is full ten hours after its start. The
    // bubble comes up somewhere between 1.4 and 1.6 hours.
    const auto gathered = [&](double hours) {
        own().ResCollectTm = static_cast<std::int64_t>(serverNow() - hours * 3600);
        own().ResFullTm = own().ResCollectTm + 10 * 3600;
        player.rest(1.1);
        return player.find("mine.12/bubble") != nullptr;
    };
    EXPECT_FALSE(gathered(1.4));
    EXPECT_TRUE(gathered(1.6));
    // Five hours would be plenty, but the player now sits at another point than 12.
    own().OccupyPointId = kPalace;
    EXPECT_FALSE(gathered(5)) << "it isn't there";
}

TEST_F(MineWnd, AnAltarTellsItsNameToAFingerThatStays) {
    bool isTold = false;
    // The tip is gone once the finger lifts, so it has to be looked for in each frame of the hold.
    player.afterEachFrame = [&] { isTold = isTold || player.find("altar.3/tip"); };
    player.tap("altar.3");
    EXPECT_FALSE(isTold);
    player.hold("altar.3", 0.8);
    EXPECT_TRUE(isTold);
    player.rest(0.1);
    EXPECT_FALSE(player.find("altar.3/tip"));
}

TEST_F(MineWnd, ARepairCountsOnAndThenShowsThePointAgain) {
    mines().curServerId = 3;
    MineMap map;
    map.PointList = {{.PointId = kPalace, .BreakRepairTm = static_cast<std::int64_t>(serverNow()) + 3}};
    mines().updateMineWarServerData(toValue(map));
    player.tap("mine.13");
    EXPECT_TRUE(player.toast().starts_with("矿点修复中"));
    // One second longer than the repair. The second tap then gets past it and meets the next
    // reason for refusal.
    player.rest(4);
    player.tap("mine.13");
    EXPECT_EQ(player.toast(), "当前无法进攻，开放时间见规则");
}

}  // namespace
