/*
 * Checks the campaign's progress and what depends on it: harder modes, star boxes, unlocked
 * features and the ways to an item. The tests play by sending chapter details to the war path
 * handler through win and winAll, then ask that handler, qyFunHelper or the get-way handler what
 * is now open. Progress and player level are global and count together, so a test sets both before
 * it asks. Required chapters and last levels are mostly read from the tables, which keeps the
 * tests right when the design data changes.
 */
#include "gamecore/player/bag/qyGetWayHandler.h"
#include "gamecore/player/campaign/Events.h"
#include "gamecore/player/campaign/qyWarPathHandler.h"
#include "gamecore/player/city/qyFunHelper.h"
#include "tables/campaign/qyForceSetTable.h"
#include "tables/campaign/qyForceTable.h"
#include "tables/city/qyFunctionUnlockTable.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using testing::ElementsAre;

class Campaign : public PlayerTest {
protected:
    // Level 30 keeps the player level from being the obstacle in tests about progress. Tests that
    // are about the level enter again or update it.
    Campaign() { enter(R"({"BaseInfo": {"Level": 30}})"); }

    const qyWarPathHandler& campaign() { return *g_Self->kWarPathHandler; }

    /// Wins levels of a chapter with so many stars each.
    void win(ELevelType type, int chapter, const std::vector<int>& levels, int stars = 3,
             const char* boxes = "[]") {
        // Passed is 1 even if only some levels are listed, so the handler has to find the next
        // level from LevelList. The boxes are the star awards already taken.
        Value detail = Value::record({{"LevelType", type}, {"StarAwardList", json(boxes)}, {"Passed", 1}});
        for (const int level : levels) {
            // Level ids join chapter and number: level 3 of chapter 2 is 20003. An answer replaces
            // the chapter's earlier entry, so levels won before have to be listed again.
            detail.member("LevelList")
                .push(Value::record({{"LevelId", chapter * 10000 + level}, {"StarCount", stars}}));
        }
        g_Self->kWarPathHandler->updateForceDetail(chapter, detail);
    }
    /// The chapter that a feature asks for.
    static int chapterOf(EFuncType function) {
        // The record is used without a check, so the feature must have a row in the table.
        return g_FunctionUnlockTable.getRecord(function)->requireForce;
    }
    void winAll(ELevelType type, int chapter) {
        std::vector<int> levels;
        // The table gives full ids, while win expects the number within the chapter and adds the
        // chapter itself.
        for (const auto* level : g_ForceSetTable.getForceLevelRecordList(chapter))
            levels.push_back(level->numberInChapter());
        win(type, chapter, levels);
    }
};

TEST_F(Campaign, LeadsFromLevelToLevel) {
    // The mode is held by reference, so the checks below see each update. Its curLevelId is the
    // level to fight next, whereas getCurLevelId gives the last one won, which is 0 at the start.
    const qyLevelMode& normal = campaign().levelMode(ELevelType::Normal);
    EXPECT_EQ(normal.curForceId, 1);
    EXPECT_EQ(normal.curLevelId, 10001);
    EXPECT_EQ(campaign().getCurLevelId(), 0);

    listen(qyGameEvent::Event_Update_ForceDetail);
    // One star is enough to move on.
    win(ELevelType::Normal, 1, {1, 2, 3}, 1);
    EXPECT_EQ(normal.curLevelId, 10004);
    winAll(ELevelType::Normal, 1);
    EXPECT_EQ(heard.size(), 2u);
    EXPECT_EQ(normal.curForceId, 2);
    EXPECT_EQ(normal.curLevelId, 20001);
    EXPECT_EQ(campaign().getCurLevelId(), 10006);
    EXPECT_TRUE(campaign().bForcePassed(1));
    EXPECT_TRUE(campaign().blevelPassed(1, 10006));
    EXPECT_EQ(g_GameData.ForceSection.size(), 1u) << "each answer replaces the chapter's entry";

    // An empty answer changes nothing and so must not raise the event: the count stays at 2.
    g_Self->kWarPathHandler->updateForceDetail(1, {});
    EXPECT_EQ(heard.size(), 2u);

    // There is no chapter after the last, so the mode stays on its final level and doesn't point
    // past the table.
    const int last = g_ForceTable.getMaxForceId();
    winAll(ELevelType::Normal, last);
    EXPECT_EQ(normal.curForceId, last);
    EXPECT_EQ(normal.curLevelId, g_ForceSetTable.getLastLevelId(last));
}

TEST_F(Campaign, OpensHarderWaysOnceTheEasierOneIsWon) {
    const auto visible = [this](ELevelType type, int chapter) {
        return campaign().isVisibleForce(type, chapter);
    };
    winAll(ELevelType::Normal, 1);
    EXPECT_FALSE(visible(ELevelType::Elite, 1)) << "the second chapter opens the elite way";
    winAll(ELevelType::Normal, 2);
    EXPECT_TRUE(visible(ELevelType::Elite, 1));
    // The first elite level of a chapter is its third, so the mode starts at 10003 and not 10001.
    EXPECT_EQ(campaign().levelMode(ELevelType::Elite).curLevelId, 10003);
    EXPECT_FALSE(visible(ELevelType::Nightmare, 1));
    // The nightmare way follows the same pattern one step up: its first chapter is checked after
    // the first two elite chapters are won.
    winAll(ELevelType::Elite, 1);
    winAll(ELevelType::Elite, 2);
    EXPECT_TRUE(visible(ELevelType::Nightmare, 1));

    EXPECT_TRUE(visible(ELevelType::Normal, 3));
    // The progress stays as it was. Only the level drops, which shows that winning the chapter
    // before isn't enough.
    g_Self->updateBaseInfo(json(R"({"Level": 4})"));
    EXPECT_FALSE(visible(ELevelType::Normal, 3)) << "chapters ask for a player level, too";
}

TEST_F(Campaign, GivesBoxesForStars) {
    // Levels 3, 6 and 9 of the second chapter count.
    win(ELevelType::Normal, 2, {1, 2, 3, 6}, 2, "[3]");
    // Levels 3 and 6 have two stars each, which makes 4, and three counting levels allow 9. Levels
    // 1 and 2 add nothing. With box 3 taken, 4 stars reach no further box.
    EXPECT_EQ(campaign().getForceStarCount(ELevelType::Normal, 2), (qyLevelMode::Stars{4, 9}));
    EXPECT_FALSE(campaign().hasAvailableForceAward(ELevelType::Normal, 2));
    // Three stars each make 6, enough for the next box, yet the chapter isn't full because level 9
    // is missing.
    win(ELevelType::Normal, 2, {1, 2, 3, 6}, 3, "[3]");
    EXPECT_TRUE(campaign().hasAvailableForceAward(ELevelType::Normal, 2));
    EXPECT_TRUE(campaign().hasAvailableAward());
    EXPECT_FALSE(campaign().isFullStar(ELevelType::Normal, 2));

    win(ELevelType::Nightmare, 2, {9}, 2, "[1]");
    // On the nightmare way a single level counts, so 3 is the most. Box 1 is taken and the second
    // star opens another.
    EXPECT_EQ(campaign().getForceStarCount(ELevelType::Nightmare, 2), (qyLevelMode::Stars{2, 3}));
    EXPECT_TRUE(campaign().hasAvailableForceAward(ELevelType::Nightmare, 2));
}

TEST_F(Campaign, UnlocksFeatures) {
    // Level 11 is one below what the arena asks for, so the update to 12 further down crosses
    // exactly that limit.
    enter(R"({"BaseInfo": {"Level": 11}})");
    EXPECT_TRUE(qyFunHelper::isLockNoTip(EFuncType::Arena));
    EXPECT_TRUE(qyFunHelper::isBuildingLockNoTip(EBuildingType::Arena));
    EXPECT_FALSE(qyFunHelper::isBuildingLockNoTip(EBuildingType::Preview));
    EXPECT_FALSE(qyFunHelper::isLockNoTip(EFuncType{99}));
    EXPECT_EQ(qyFunHelper::getNextFunction()->id, EFuncType::Arena);

    g_Self->updateBaseInfo(json(R"({"Level": 12})"));
    EXPECT_FALSE(qyFunHelper::isLockNoTip(EFuncType::Arena));
    // With true the question is what the new level has opened. No fought level is needed for it.
    EXPECT_EQ(qyFunHelper::getCurNewFunction(true, {})->id, EFuncType::Arena);

    EXPECT_TRUE(qyFunHelper::isLockNoTip(EFuncType::Trial));
    winAll(ELevelType::Normal, chapterOf(EFuncType::Trial));
    EXPECT_FALSE(qyFunHelper::isLockNoTip(EFuncType::Trial));

    const int chapter = chapterOf(EFuncType::NightmareLevel);
    winAll(ELevelType::Normal, chapter);
    EXPECT_TRUE(qyFunHelper::isLockNoTip(EFuncType::NightmareLevel)) << "it asks for the elite chapter";
    winAll(ELevelType::Elite, chapter);
    EXPECT_FALSE(qyFunHelper::isLockNoTip(EFuncType::NightmareLevel));

    EXPECT_TRUE(qyFunHelper::isLockNoTip(EFuncType::Temple));
    // Nine stars don't make up for the rarity. The hero stored next has one star less and still
    // opens the temple. Each store replaces the whole list, so the two heroes never count
    // together.
    g_GameData.store("HeroList", json(R"([{"HeroBaseInfo": {"TemplateId": 2003, "Star": 9}}])"));
    EXPECT_TRUE(qyFunHelper::isLockNoTip(EFuncType::Temple)) << "of too low a rarity";
    g_GameData.store("HeroList", json(R"([{"HeroBaseInfo": {"TemplateId": 2002, "Star": 8}}])"));
    EXPECT_FALSE(qyFunHelper::isLockNoTip(EFuncType::Temple));
}

TEST_F(Campaign, AnnouncesWhatALevelOpened) {
    // A null result becomes EFuncType{}, so that nothing announced can be compared like any other
    // answer.
    const auto announced = [](int level) {
        const auto* function =
            qyFunHelper::getCurNewFunction(false, qyFunHelper::FoughtLevel{ELevelType::Normal, level});
        return function ? function->id : EFuncType{};
    };
    const int chapter = chapterOf(EFuncType::EliteLevel);
    const int boss = g_ForceSetTable.getLastLevelId(chapter);
    for (int won = 1; won <= chapter; ++won) winAll(ELevelType::Normal, won);
    EXPECT_EQ(announced(boss), EFuncType{}) << "not the first time";
    // Winning the chapter alone announces nothing. The flag for a first pass must be set too, and
    // the fought level must be the chapter's last, since boss - 1 gives nothing.
    g_Self->setFirstPassForce(true);
    EXPECT_EQ(announced(boss), EFuncType::EliteLevel);
    EXPECT_EQ(announced(boss - 1), EFuncType{});
    EXPECT_EQ(qyFunHelper::getCurNewFunction(false, {}), nullptr);
}

TEST_F(Campaign, ShowsTheNearestWaysToAnItemFirst) {
    enter(R"({"BaseInfo": {"Level": 4}})");
    // Dropped by the third level of the first chapter and by many later ones.
    const auto& drops = g_ForceSetTable.getLevelAwardItems(10003, ELevelType::Normal).drops;
    // The item is taken from the table's drops, so the test stops here if the level drops nothing,
    // before front is called on an empty list.
    ASSERT_FALSE(drops.empty());
    const auto ways = g_Self->kGetWayHandler->getWays(drops.front().awardId);
    ASSERT_GT(ways.size(), 1u);
    EXPECT_TRUE(std::ranges::none_of(ways, &qyGetWayHandler::Way::passedValue));

    // Elite levels stay shut, so that the table has shut ways before open ones.
    using Way = qyGetWayHandler::Way;
    for (const int chapter : {1, 2, 3}) winAll(ELevelType::Normal, chapter);
    const auto isOpen = [](const qyItemWay& way) { return g_Self->kGetWayHandler->getPassedValue(way); };
    int reordered = 0;
    for (const auto* level : g_ForceSetTable.getForceLevelRecordList(3)) {
        for (const auto& drop : g_ForceSetTable.getLevelAwardItems(level->id, ELevelType::Normal).drops) {
            // Counts the items whose ways the table lists with a shut one before an open one. Only
            // for these does the handler have to reorder.
            reordered += !std::ranges::is_partitioned(g_GetWayItemTable.getWays(drop.awardId), isOpen);
            const auto shown = g_Self->kGetWayHandler->getWays(drop.awardId);
            // Partitioned means that no open way follows a shut one. The order within each group
            // isn't checked.
            EXPECT_TRUE(std::ranges::is_partitioned(shown, &Way::passedValue)) << drop.awardId;
        }
    }
    EXPECT_GT(reordered, 0) << "the table's own order would pass";
    EXPECT_TRUE(g_Self->kGetWayHandler->getWays(1).empty());
}

TEST_F(Campaign, OpensTheWaysThroughOtherFeaturesWithThem) {
    using enum EItemGetWayType;
    struct Case {
        EItemGetWayType way;
        int awardId;
        EFuncType opener;
    };
    const Case cases[] = {
        {GetWay_WorldNode, 2022101, EFuncType::World}, {GetWay_Yuanzheng, -1, EFuncType::Bgz},
        {GetWay_YuanzhengJiFen, 4009, EFuncType::Bgz}, {GetWay_Pata, 2041501, EFuncType::Pata},
        {GetWay_PataJiFen, 4010, EFuncType::Pata},     {GetWay_ArtifactWheel, 2013701, EFuncType::Artifact}};
    const auto reached = [](int awardId, EItemGetWayType kind) {
        std::vector<bool> passed;
        for (const auto& way : g_Self->kGetWayHandler->getWays(awardId)) {
            if (way.wayType == kind) passed.push_back(way.passedValue);
        }
        return passed;
    };
    // The level is first set one short of the requirement and then raised by one. ElementsAre with
    // a single value also checks that the way is listed exactly once, and that it is shown even
    // while shut.
    for (const Case& each : cases) {
        SCOPED_TRACE(static_cast<int>(each.way));
        g_GameData.BaseInfo.Level = g_FunctionUnlockTable.getOrEmpty(each.opener).requireLevel - 1;
        EXPECT_THAT(reached(each.awardId, each.way), ElementsAre(false));
        ++g_GameData.BaseInfo.Level;
        EXPECT_THAT(reached(each.awardId, each.way), ElementsAre(true));
    }

    // Two dozen trials give it; the way is named once.
    EXPECT_THAT(reached(2041601, GetWay_Trial), ElementsAre(false));
    winAll(ELevelType::Normal, chapterOf(EFuncType::Trial));
    EXPECT_THAT(reached(2041601, GetWay_Trial), ElementsAre(true));
}

}  // namespace
