/*
 * Opens the world map for an advanced role and checks its places, its offers of new ones and the
 * windows that belong to them. Many tests write into the client's WorldInfo directly and then let
 * the map read it again, so that rare combinations can be shown without the server. Others use the
 * role at the server, with refused or lost answers, to see that the client catches up and locks
 * nothing. The last group opens the windows of single places, also for ids and states that make no
 * sense.
 */
#include "base/text/TimeText.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/tech/qyTechHandler.h"
#include "gamecore/player/world/Events.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "gamelogic/world/Openers.h"
#include "gamelogic/world/qyWorld.h"
#include "localserver/Cast.h"
#include "localserver/ServerTime.h"
#include "localserver/world/WorldMap.h"
#include "protocol/world/Messages.h"
#include "tests/gamelogic/InGame.h"

namespace {

using enum EWorldSpecialNode;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

// The test puts caravans, specials and the merchant on kBlank, which is found among the map's
// random nodes and not among its fixed ones.
constexpr int kCity = 1, kFarm = 20, kGoldMine = 22, kTask = 11, kBoss = 47, kBlank = 48;

/// The veteran before the open map.
class WorldMapTest : public AsVeteran {
protected:
    void SetUp() override {
        AsVeteran::SetUp();
        showWorld();
        // info dereferences the state of the world, so no test may begin before it has arrived.
        player.waitFor("the state of the world", [] { return world().worldInfo.has_value(); });
        player.rest(1);
    }

    static qyWorldHandler& world() { return *g_Self->kWorldHandler; }
    // The client's own copy: what is written here the server doesn't learn, and its next answer
    // may replace it. Must not be called after worldInfo was reset.
    static WorldInfo& info() { return *world().worldInfo; }
    // Needs the map window to exist, which SetUp sees to.
    static qyWorldMap& map() { return *g_MainScene->wnd<qyWorld>()->wordMap; }
    static qyMapNodeMgr& places() { return map().mapNodeMgr; }

    // A place that was never made counts as unseen, so null is allowed.
    static bool isSeen(const qyMapNodeBase* node) { return node && node->layer.root().isVisible(); }
    // A part counts as shown only together with its place, as the part's own flag may be on while
    // the place is hidden. A part of that name has to exist.
    static bool shows(const qyMapNodeBase* node, std::string_view part) {
        return isSeen(node) && node->layer.root().find(part)->isVisible();
    }
    void tap(int nodeId) {
        // The map is larger than the screen, and a tap reaches only what is in view.
        map().centreOn(nodeId);
        player.tap(fmt::format("place.{}", nodeId));
        player.rest(0.5);
    }
    // Collects the ids of the nodes whose title is on show, in the order of the table, which is
    // the order the tests expect. The title's first child tells whether it shows, since the title
    // itself stays in the layer.
    static std::vector<int> offers() {
        std::vector<int> shown;
        for (const auto& node : g_WorldNodeTable.records())
            if (const Node* offer = map().openTitleMgr.nodeLayer.find(fmt::format("open.{}", node.id));
                offer && offer->children().front()->isVisible())
                shown.push_back(node.id);
        return shown;
    }
};

TEST_F(WorldMapTest, ShowsWhatTheServerTellsAndHidesTheRest) {
    // The farm is already among the seen places. Being held as well, it must show the sign of the
    // held ones and not both.
    info().HoldNodeList.push_back({kFarm, 0, 10});
    info().TaskList.clear();
    // The same place stands in both lists, yet it has to end up as one node with one picture.
    info().HorseCarList = {{kBlank, 1}};
    info().SpecialList = {kBlank};
    // Writing into the lists tells the map nothing, so both kinds of nodes are set up again by
    // hand.
    places().initNodes();
    places().initRandNodeInfo();
    EXPECT_TRUE(shows(places().getNodeById(kFarm), "holdHud")) << "seen and held: it is held";
    EXPECT_FALSE(shows(places().getNodeById(kFarm), "hud"));
    EXPECT_FALSE(isSeen(places().getNodeById(kTask)));
    // A hidden place must not catch taps either.
    EXPECT_EQ(places().pick(places().getNodeById(kTask)->position()), nullptr);
    EXPECT_EQ(places().randNodelist.at(kBlank)->resBg.path(), "image/world/special_1.png");

    // Without any state, places that depend on the player vanish, while the city and the boss
    // stand there regardless.
    world().worldInfo.reset();
    places().initNodes();
    places().initRandNodeInfo();
    EXPECT_FALSE(isSeen(places().getNodeById(kFarm)));
    EXPECT_FALSE(isSeen(places().randNodelist.at(kBlank).get()));
    EXPECT_TRUE(isSeen(places().getNodeById(kCity)));
    EXPECT_TRUE(isSeen(places().getNodeById(kBoss)));
    map().openTitleMgr.refreshInfo();
    EXPECT_THAT(offers(), IsEmpty()) << "nobody knows yet what is open";
}

TEST_F(WorldMapTest, APlaceIsMadeOnceHoweverOftenItIsOpened) {
    const std::size_t before = places().nodeLayer.children().size();
    // unlock reads this answer. The boss's place exists already, so neither two calls nor a
    // doubled entry in the list of nodes may add another child to the layer.
    world().WorldUnlockAckData = Value::record({{"NodeId", kBoss}, {"NodeType", EWorldNodeType::WorldBoss}});
    map().unlock();
    map().unlock();
    info().NodeList.insert(info().NodeList.begin(), kBoss);
    places().initNodes();
    EXPECT_THAT(places().nodeLayer.children(), SizeIs(before));
    // An opened node without type or special has nothing to show, and so no random node may be
    // made for it.
    world().WorldUnlockAckData =
        Value::record({{"NodeId", 7}, {"NodeType", EWorldNodeType::NullNode}, {"SpecialNode", 0}});
    map().unlock();
    EXPECT_FALSE(places().randNodelist.contains(7)) << "nothing waits there";
}

TEST_F(WorldMapTest, ATapFindsAPlaceUpToItsEdges) {
    const qyMapNodeBase& farm = *places().getNodeById(kFarm);
    // The corner itself still belongs to the place, and one unit further to the right doesn't.
    const Vec2 corner = farm.position() + Vec2{110, 150};
    EXPECT_TRUE(farm.pickTest(corner));
    EXPECT_FALSE(farm.pickTest(corner + Vec2{1, 0}));
    // The layer disappears as a whole at an opacity of 150 and comes back at 151.
    places().setLayerOpacity(150);
    EXPECT_FALSE(places().nodeLayer.isVisible());
    places().setLayerOpacity(151);
    EXPECT_TRUE(places().nodeLayer.isVisible());
}

TEST_F(WorldMapTest, ATapOnAPlaceDoesNothingAnyMoreWhenTheMapIsLeft) {
    places().getNodeById(kFarm)->doClickAction();
    // The action waits for the little animation of the tap. Leaving after 0.05 seconds falls into
    // that time; the pending action must be dropped and the shrunken place restored to full size.
    player.rest(0.05);
    showWorld.hide();
    player.rest(0.5);
    showWorld();
    player.rest(0.5);
    EXPECT_FALSE(showWorldResInfoWnd.isShown());
    EXPECT_EQ(places().getNodeById(kFarm)->scaleX(), 1);
}

TEST_F(WorldMapTest, OffersWhatTheScoutsCanOpenAndElseNamesTheNextLevel) {
    // Sets the level of the scouts, tech 3001, in the client's data alone. The titles don't watch
    // it and are refreshed by hand.
    const auto setScouts = [](int level) {
        for (TechEntry& tech : g_GameData.TechList)
            if (tech.TechId == 3001) tech.Level = level;
        map().openTitleMgr.refreshInfo();
    };
    setScouts(4);
    // At level 4 these three can be opened. At level 3 the same three appear, now as a preview
    // with the needed level in place of the button.
    EXPECT_THAT(offers(), ElementsAre(13, 27, 28));
    setScouts(3);
    EXPECT_THAT(offers(), ElementsAre(13, 27, 28)) << "the next level's, which can't be opened yet";
    map().centreOn(27);
    player.rest(0.1);
    EXPECT_FALSE(player.find("open.27/btnTouch"));
    EXPECT_TRUE(player.find("open.27/lblLevelNeed"));
    setScouts(4);
    player.tap("open.27/btnTouch");
    player.rest(0.5);
    EXPECT_TRUE(world().isNodeOpenById(27));
    // The opened place leaves the offers, while the two others of the same level stay.
    EXPECT_THAT(offers(), ElementsAre(13, 28));
}

TEST_F(WorldMapTest, ACaravanThatWasLetGoIsGoneThoughTheAnswerGotLost) {
    // The caravan is given to the role at the server and fetched from there, since the server has
    // to know it in order to let it go.
    kWorld.of(game.role()).HorseCarList = {{kBlank, cast().back().BaseInfo.PlayerId}};
    ask::WS_World_GetInfo_Req();
    player.rest(0.5);
    showWorldRobInfoWnd(kBlank);
    player.tap("btnGiveUp");
    // Set after the first tap, so that it strikes the request that btnYes sends.
    game.switches().hangUpNext = true;
    player.tap("btnYes");
    player.waitFor("its end", [] { return !showWorldRobInfoWnd.isShown(); }, 5);
    // The server did let the caravan go; only the news of it was lost, and the window had to find
    // out by itself.
    EXPECT_TRUE(kWorld.of(game.role()).HorseCarList.empty());
}

TEST_F(WorldMapTest, GathersFromATwentiethOfTheStoreOn) {
    WorldInfo::HoldNode& mine = *entryAt(info().HoldNodeList, kGoldMine);
    // Seconds that an empty store takes to fill: a store of 1000 with an output of 200 an hour
    // needs 1000 / 200 * 3600 = 18000.
    const int full = static_cast<int>(g_WorldNodeTable.getOrEmpty(kGoldMine).maxOut / mine.Output * 3600);
    const auto fill = [&](double share) {
        // The store is described by the moment when it will be full. At a share of 0.04, 96
        // percent of the filling time still lies ahead.
        mine.FullTm = static_cast<std::int64_t>(serverNow() + full * (1 - share));
        player.rest(1.1);
    };
    // The limit is 0.05. Below it no sign shows, and a tap opens the window of the place; above it
    // the same tap sends the harvest and opens nothing.
    fill(0.04);
    EXPECT_FALSE(shows(places().getNodeById(kGoldMine), "holdHud"));
    tap(kGoldMine);
    EXPECT_TRUE(showWorldResWnd.isShown());
    player.tap("btnClose");
    fill(0.06);
    tap(kGoldMine);
    EXPECT_THAT(game.sent(MSG_ID::WS_WorldRes_Gain_Req), SizeIs(1));
    EXPECT_FALSE(showWorldResWnd.isShown());
}

TEST_F(WorldMapTest, TheMerchantLeavesWhenHisTimeIsUp) {
    info().SpecialList.clear();
    // The merchant stays three seconds, which the label counts down from 00:00:03 at most. After
    // the rest of 5 he must have left by himself, and his record is cleared too.
    info().ShopInfo = {kBlank, static_cast<std::int64_t>(serverNow()) + 3};
    places().initRandNodeInfo();
    map().centreOn(kBlank);
    player.rest(0.1);
    EXPECT_THAT(player.read(fmt::format("place.{}/shopLeftTm", kBlank)), testing::StartsWith("00:00:0"));
    player.rest(5);
    EXPECT_FALSE(isSeen(places().randNodelist.at(kBlank).get()));
    EXPECT_EQ(info().ShopInfo.NodeId, 0);
}

TEST_F(WorldMapTest, CountsDownToTheBossAndToItsEnd) {
    const auto left = [&](std::string_view time) {
        constexpr double kTuesday = 1'699'920'000;
        // The constant is a multiple of 86400 and thus midnight in UTC. Adding the time of day and
        // subtracting the offset of the time zone makes the client's local clock read the given
        // time.
        g_Self->kTimeHandler->setServerTime(kTuesday + qyUtil::GetTimeByStr(time) -
                                            g_Self->kTimeHandler->getTimeZoneDelt());
        places().refreshBosses();
        const qyMapNodeBase* boss = places().getNodeById(kBoss);
        const auto* label = boss->layer.root().find<Label>("shopLeftTm");
        return label->isVisible() ? label->text() : "";
    };
    // The label appears three hours before the boss does: at 9 it counts to 12, and from 12 on to
    // 20. Outside these hours it is hidden.
    EXPECT_EQ(left("08:59:59"), "");
    EXPECT_EQ(left("09:00:00"), "03:00:00");
    EXPECT_EQ(left("12:00:00"), "08:00:00");
    EXPECT_EQ(left("20:00:00"), "");
}

using FromTheCity = AsVeteran;

// Starts from the city without opening the map, so the red point can come only from what the
// client asks for by itself.
TEST_F(FromTheCity, AFullStoreIsKnownBeforeTheMapWasOpened) {
    player.waitFor("the world's red point", [] { return g_Self->kWorldHandler->worldhasNotify; }, 15);
    EXPECT_FALSE(g_MainScene->wnd<qyWorld>());
}

TEST_F(FromTheCity, BetterScoutsPointToTheMapUntilItIsSeen) {
    qyWorldHandler& world = *g_Self->kWorldHandler;
    player.waitFor("the state of the world", [&] { return world.worldInfo.has_value(); }, 15);
    // Raises one level in a copy and hands it over the way an answer from the server would be.
    // Until then the old levels stay in place, so the handler can still see what has changed.
    const auto study = [](int techId) {
        auto techs = g_GameData.TechList;
        std::ranges::find(techs, techId, &TechEntry::TechId)->Level += 1;
        g_Self->kTechHandler->updateTechList(toValue(techs));
    };
    constexpr int kGold = 3002, kScouts = 3001;
    study(kGold);
    // Other techs open no places and must not raise the hint; opening the map then counts as
    // having seen it.
    EXPECT_FALSE(world.hasNewNodeCanOpen());
    study(kScouts);
    EXPECT_TRUE(world.hasNewNodeCanOpen());
    showWorld();
    EXPECT_FALSE(world.hasNewNodeCanOpen());
}

// --- windows -----------------------------------------------------------------------------------------------

TEST_F(WorldMapTest, ClearsACoolDownWithTheLastDiamonds) {
    showWorldResInfoWnd(kFarm);
    player.tap("btnRefresh");
    player.rest(0.5);
    // The first tap refreshes and starts the cool-down; during it the same button offers to clear
    // it for 30 diamonds.
    player.tap("btnRefresh");
    // One diamond too few: the client asks something else instead of sending the request, and
    // declining that leads back to the offer.
    g_GameData.Wealth.set(ECommonAwardType::Diamond, 29);
    player.tap("btnSure");
    EXPECT_THAT(game.sent(MSG_ID::WS_WorldRes_ClearCD_Req), IsEmpty());
    player.tap("btnNo");
    EXPECT_TRUE(showCDClearWnd.isShown());
    g_GameData.Wealth.set(ECommonAwardType::Diamond, 30);
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.tap("btnSure");
    player.rest(1);
    EXPECT_TRUE(showCDClearWnd.isShown()) << "refused: the player may try again";
    player.tap("btnSure");
    player.rest(0.5);
    EXPECT_FALSE(showCDClearWnd.isShown());
}

TEST_F(WorldMapTest, WhereNothingHasGatheredNothingIsAskedFor) {
    // Emptied in the client's copy alone, so the toast without a request shows that the client
    // looks there first.
    info().HoldNodeList.clear();
    player.tap("btnGainAll");
    EXPECT_EQ(player.toast(), "暂无可收获的资源");
    EXPECT_THAT(game.sent(MSG_ID::WS_WorldRes_GainAll_Req), IsEmpty());
}

TEST_F(WorldMapTest, ARefusedHarvestCanBeTriedAgainAtOnce) {
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    player.tap("btnGainAll");
    player.rest(1);
    // A refusal brings no harvest, so whatever kept the button from a second request must be
    // released by it as well.
    player.tap("btnGainAll");
    player.waitForWindow("qyWorldFastGetResWnd");
}

TEST_F(WorldMapTest, ALostLineUpKeepsNobodyElsesFromOpening) {
    info().HorseCarList = {{kBlank, 1}};
    // Refuses the request for the line-up that the window sends while it opens. The window still
    // has to appear, without a fight to offer.
    game.switches().refuseNext = EErrorCode::IllegalRequest;
    showWorldRobInfoWnd(kBlank);
    player.rest(1);
    EXPECT_TRUE(showWorldRobInfoWnd.isShown());
    EXPECT_FALSE(player.find("btnFight")) << "there is nobody to fight yet";
}

TEST_F(WorldMapTest, WindowsOfPlacesThatAreNoneStayHarmless) {
    // Calls the openers one after the other with an id that is no place, and leaves each a moment
    // to draw itself. There is nothing to expect here: getting through to the end is the test.
    const auto openEach = [&](const auto&... openers) { ((openers(777), player.rest(0.3)), ...); };
    openEach(showWorldResWnd, showWorldResInfoWnd, showWorldRobInfoWnd, showWorldGameWnd, showWorldBoxWnd,
             showWorldTaskWnd, showWorldTaskSetWnd);
    // The remaining windows are opened without any state, and then values of the wrong type take
    // the place of answers.
    world().worldInfo.reset();
    showWorldYuanZheng();
    showWorldHeroSelectWnd();
    player.rest(1);
    world().updateWorldInfo(Value("senseless"));
    openSpecialAck(Value(7));
}

TEST_F(WorldMapTest, NobodyIsPaidForTheWayToTombsWhoseClueIsGone) {
    info().BgzInfo = {.NodeId = kBlank};
    showWorldYuanZheng();
    player.rest(1);
    EXPECT_TRUE(player.find("btnBribe"));
    // The clue disappears while the window still offers btnBribe. On the event the window has to
    // close, so that nobody can pay any more.
    info().BgzInfo = {};
    g_GameEventMgr->sendEvent(qyGameEvent::Event_UpdateWorldInfo);
    EXPECT_FALSE(showWorldYuanZheng.isShown());
}

TEST_F(WorldMapTest, AFullTeamTakesNobodyElse) {
    showWorldTaskSetWnd(kTask);
    player.tap("btnSend");
    EXPECT_EQ(player.toast(), getStringTable(24410));
    player.tap("slot.1");
    // Five heroes fit into a team. The sixth tap is turned down with a message that names the
    // limit, and the selection stays at 5.
    for (int hero = 0; hero < 6; ++hero) player.tapRow(hero);
    EXPECT_EQ(player.toast(), formatText(24413, 5));
    player.tap("btnSure");
    EXPECT_THAT(world().wndTaskHeroSelList, SizeIs(5));
    player.tap("btnSend");
    player.rest(0.5);
    // Checked before the entry of the task is dereferenced below.
    ASSERT_THAT(info().TaskList, testing::Not(IsEmpty()));
    EXPECT_THAT(world().getWorldTaskInfoById(kTask)->TeamList, SizeIs(1));
    EXPECT_FALSE(showWorldTaskSetWnd.isShown());
}

}  // namespace
