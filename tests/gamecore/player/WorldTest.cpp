/*
 * Checks the world map: open places and their cells, stores that fill, conquest, the mark on the
 * building and the boss's hours. The constructor enters a player with two heroes and a small world
 * whose times are set relative to kNow. Handler updates then change the stored lists, and the
 * clock is moved by hand. The mark is recomputed by onSecond, so it must run before the mark is
 * read.
 */
#include "base/text/TimeText.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/world/qyWorldHandler.h"
#include "tables/world/qyWorldTaskTable.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using enum EWorldNodeOccupyType;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

constexpr double kNow = 1'700'000'000;  // a Tuesday

class World : public PlayerTest {
protected:
    World() { enterWith("[1, 20, 21, 11]"); }

    // nodeList is pasted in as JSON text. Place 21 is full two hours after kNow, and the team at
    // place 11, with hero 2001, is back after 60 seconds.
    void enterWith(std::string_view nodeList) {
        enter(R"({"BaseInfo": {"Level": 60}, "TechList": [{"TechId": 3001, "Level": 3}],
                  "HeroList": [{"HeroBaseInfo": {"TemplateId": 2001}}, {"HeroBaseInfo": {"TemplateId": 2002}}]})");
        g_Self->kTimeHandler->setServerTime(kNow);
        world().updateWorldInfo(json(fmt::format(
            R"({{"NodeList": {}, "ViewNodeList": [{{"NodeId": 20, "NpcLevel": 7}}],
                "HoldNodeList": [{{"NodeId": 21, "FullTm": {}, "Output": 2}}],
                "TaskList": [{{"NodeId": 11, "DailyCount": 3, "TeamList": [{{"EndTm": {}, "HeroList": [2001]}}]}}]}})",
            nodeList, kNow + 7200, kNow + 60)));
    }
    static qyWorldHandler& world() { return *g_Self->kWorldHandler; }
    static void pass(double seconds) { g_Self->kTimeHandler->setServerTime(serverNow() + seconds); }
    bool isLit() {
        world().onSecond(1);
        return world().worldhasNotify;
    }
};

TEST_F(World, OpenPlacesShareTheirCells) {
    // Naming a place twice doesn't double its four cells.
    enterWith("[1, 1]");
    EXPECT_THAT(world().openGridList,
                ElementsAre(WorldCell{0, 0}, WorldCell{0, 1}, WorldCell{1, 0}, WorldCell{1, 1}));
    EXPECT_TRUE(world().isNodeOpenByIndex(1, 0));
    EXPECT_EQ(world().getNodeIdByIndex(1, 0), 1);
    EXPECT_EQ(world().getNodeIdByIndex(99, 0), std::nullopt);
    // Place 20 comes after the unknown 777 and so adds no cells.
    enterWith("[1, 777, 20]");
    EXPECT_THAT(world().openGridList, SizeIs(4)) << "an unknown place ends the counting";
}

TEST_F(World, AStoreFillsUntilItIsFull) {
    // An empty store needs its limit divided by the hourly output of 2, times 3600 seconds. With
    // 7200 seconds to go, full - 7200 are held.
    const int full = g_WorldNodeTable.getOrEmpty(21).maxOut / 2 * 3600;
    EXPECT_EQ(world().getHoldAndFullSecondsByNodeId(21).full, full);
    EXPECT_NEAR(world().getHoldAndFullSecondsByNodeId(21).held, full - 7200, 1);
    pass(999999);
    EXPECT_EQ(world().getHoldAndFullSecondsByNodeId(21).held, full);
    EXPECT_EQ(world().getHoldAndFullSecondsByNodeId(20).full, 0);
}

TEST_F(World, AConqueredPlaceChangesHands) {
    // A conquest takes two calls: the place leaves the visible list first and then joins the held
    // ones.
    world().delNodeFromViewNodeList(20);
    world().updateWorldHoldNode(json(R"({"NodeId": 20, "Output": 10})"));
    EXPECT_EQ(world().getWorldResTypeByNodeId(20), E_HOLD);
    EXPECT_THAT(world().worldInfo->ViewNodeList, IsEmpty());
    world().updateWorldViewNode(json(R"({"NodeId": 20})"));
    EXPECT_THAT(world().worldInfo->ViewNodeList, IsEmpty()) << "what isn't known isn't added";
    world().updateWorldHoldNode(json("[]"));
    world().updateWorldHoldNodeList(json("{}"));
    EXPECT_THAT(world().worldInfo->HoldNodeList, SizeIs(2)) << "senseless answers change nothing";
}

TEST_F(World, TheBuildingIsMarkedForEverythingThatWaits) {
    EXPECT_FALSE(isLit());
    // The clock now stands exactly on the team's EndTm, which already counts as back.
    pass(60);
    EXPECT_TRUE(isLit()) << "a team is back";
    // A DailyCount of 3 leaves no team to send, while 2 leaves one, provided a hero is free.
    // Below, both heroes are away until 1e12.
    world().updateWorldTaskInfoById(json(R"({"NodeId": 11, "DailyCount": 3})"));
    EXPECT_FALSE(isLit());
    world().updateWorldTaskInfoById(json(R"({"NodeId": 11, "DailyCount": 2})"));
    EXPECT_TRUE(isLit()) << "another team can go";
    world().updateWorldTaskInfoById(
        json(R"({"NodeId": 11, "DailyCount": 2, "TeamList": [{"EndTm": 1e12, "HeroList": [2001, 2002]}]})"));
    EXPECT_FALSE(isLit()) << "but nobody is left for it";
    world().changeNodeId = 20;
    EXPECT_TRUE(isLit());
    world().changeNodeId = 0;
    world().needRefreshOpenDlg = true;
    EXPECT_TRUE(isLit()) << "the scouts can open more";
    // needRefreshOpenDlg is still set, so this shows that the level outweighs the other reasons.
    g_GameData.BaseInfo.Level = 1;
    EXPECT_FALSE(isLit()) << "the world isn't open";
}

TEST_F(World, TheBossIsFoughtInItsHours) {
    // Turns a local time into server time by subtracting the zone's offset. day counts from the
    // Tuesday of kNow, so 4 is Saturday.
    const auto at = [&](std::string_view time, double day = 0) {
        constexpr double kMidnight = 1'699'920'000;
        g_Self->kTimeHandler->setServerTime(kMidnight + day * 86400 + qyUtil::GetTimeByStr(time) -
                                            g_Self->kTimeHandler->getTimeZoneDelt());
        return world().hasNotiFyWorldBossNode();
    };
    EXPECT_FALSE(at("13:00:00"));
    // The boss's record and a fight left are both needed for the mark. The hours exclude their
    // ends: 12:00:00 and 20:00:00 are outside, 12:00:01 is inside.
    world().worldBossInfo = WorldBoss::Boss();
    world().worldBossSelfInfo = {.FightCount = 1};
    EXPECT_FALSE(at("12:00:00"));
    EXPECT_TRUE(at("12:00:01"));
    EXPECT_FALSE(at("20:00:00"));
    EXPECT_FALSE(at("13:00:00", 4)) << "a Saturday";
    world().worldBossSelfInfo = WorldBoss::Self();
    EXPECT_FALSE(at("13:00:00"));
    world().worldBossSelfInfo = {.AwardState = EWorldBossAwardState::OnlyPartInAward};
    EXPECT_TRUE(at("03:00:00", 4)) << "an award waits at any time";
}

TEST_F(World, AnUnlockIsTakenOnce) {
    const Value unlocked = json(R"({"NodeId": 48, "NodeType": 1, "SpecialNode": 0})");
    world().updateUnlockInfo(unlocked);
    // The repeated answer adds nothing: four places from the constructor and one new make five.
    world().updateUnlockInfo(unlocked);
    EXPECT_THAT(world().worldInfo->NodeList, SizeIs(5));
    EXPECT_THAT(world().worldInfo->SpecialList, IsEmpty());
    EXPECT_EQ(world().getNextOpenNeedTechlv(), 4);
    g_GameData.TechList[0].Level = 16;
    EXPECT_EQ(world().getNextOpenNeedTechlv(), 100);
}

}  // namespace
