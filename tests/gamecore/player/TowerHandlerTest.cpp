/*
 * Checks how the tower handler finds the next score award and merges partial answers. Parts
 * missing from an answer keep their stored values, and the red point follows the result.
 */
#include "gamecore/player/qyRedPointHandler.h"
#include "gamecore/player/tower/qyPataHandler.h"
#include "tables/tower/qyPataScoreAwardTable.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

class TowerHandler : public PlayerTest {
protected:
    qyPataHandler& tower = *g_Self->kPataHandler;

    // Marks the first count awards as taken, naming them by score; count mustn't exceed the table.
    void takeSteps(std::size_t count) {
        Value taken = Value::list();
        for (std::size_t step = 0; step < count; ++step)
            taken.push(Value::record({{"Score", g_PataScoreAwardTable.records()[step].score}}));
        tower.updateParts(Value::record({{"ScoreAwardInfo", Value::record({{"IndexList", taken}})}}));
    }
};

TEST_F(TowerHandler, FindsTheFirstStepThatIsNotTaken) {
    struct Case {
        std::size_t taken;
        int page, index;
    };
    const std::size_t all = g_PataScoreAwardTable.records().size();
    // Ten steps make a page, and the tenth has index 0. With 9 taken the next is step 10, so page
    // 1, index 0; with 14 it is step 15, so page 2, index 5. With nothing left the answer is the
    // first place again.
    for (const Case& each : {Case{0, 1, 1}, {9, 1, 0}, {10, 2, 1}, {14, 2, 5}, {all, 1, 1}}) {
        takeSteps(each.taken);
        const StepPlace place = tower.getJiFenPageAndIndex();
        EXPECT_EQ(place.page, each.page) << each.taken;
        EXPECT_EQ(place.index, each.index) << each.taken;
    }
}

TEST_F(TowerHandler, TakesOnlyThePartsThatAnAnswerCarries) {
    const auto redPoint = [] { return g_Self->kRedPointHandler->hasRedPoint(ERedPointType::Bgz); };
    g_GameData.BaseInfo.Level = 90;
    g_GameData.store("BgzInfo", *readJson(R"({"CurLevel": 9})"));
    tower.updatePataInfo(*readJson(R"({"BaseInfo": {"Layer": 2, "BestLayer": 1, "TotalScore": 299}})"));
    EXPECT_FALSE(redPoint());
    tower.updateParts(*readJson(R"({"BaseInfo": {"Layer": 3, "BestLayer": 1}, "FightLayerInfo": null})"));
    EXPECT_TRUE(redPoint()) << "chests wait";
    // No BaseInfo here, so layer 3 stays.
    tower.updateParts(*readJson(R"({"AwardLayerInfo": {"AwardLayerInfo": {"BrandList": [{"Index": 2}]}}})"));
    EXPECT_EQ(tower.getLayer(), 3);
    EXPECT_EQ(tower.info().AwardLayerInfo.AwardLayerInfo.BrandList.at(0).Index, 2);
    tower.updatePataInfo({});
    EXPECT_EQ(tower.getLayer(), 3);
}

}  // namespace
