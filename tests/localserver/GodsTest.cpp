/*
 * Checks the battle treasures by sending requests to the local server and then reading the role
 * that they change. The fixture enters the game once, and gods() hands out the live record, so a
 * test can set a level or a skill directly and see how the next request treats it. Items go into
 * the bag first, and held() tells afterwards what a request has used up. Refusals are compared as
 * error codes, with kServed for a request that went through.
 */
#include "localserver/campaign/CampaignProgress.h"
#include "localserver/god/Gods.h"
#include "localserver/hero/Recount.h"
#include "protocol/god/GodRules.h"
#include "tests/localserver/ServerFixture.h"

namespace {

constexpr int kSplinter = 2022101, kStone = 2042301, kScroll = 2042201;

/// The battle treasures of a new player of level 10. A splinter gives 500 experience.
class Gods : public LocalServerTest {
protected:
    Gods() { enter(); }

    GodInfo& gods() { return role().game.GodInfo; }
    int held(int item) {
        const ItemEntry* entry = role().game.BagItemList.find(item);
        return entry ? entry->Count : 0;
    }
    EErrorCode send(std::string_view name, std::string_view body = "{}") {
        return refusal(ask(name, *readJson(body)));
    }
    EErrorCode feed(int count) {
        return send("WS_God_Upgrade_Req", fmt::format(R"({{"ItemTid": {}, "Count": {}}})", kSplinter, count));
    }
};

TEST_F(Gods, EatNoMoreThanBringsThemToThePlayersLevel) {
    Role::add(role().game.BagItemList, kSplinter, 100);
    ASSERT_EQ(feed(2), kServed);
    EXPECT_EQ(std::pair(gods().Level, gods().Exp), std::pair(1, 1000.)) << "just full";
    ASSERT_EQ(feed(98), kServed);
    // Of the 98 only 89 are eaten. With the first two that makes 91 * 500 = 45500 experience, of
    // which 45400 fill the nine levels below the player's and 100 stay over.
    EXPECT_EQ(std::pair(gods().Level, gods().Exp), std::pair(10, 100.));
    EXPECT_EQ(held(kSplinter), 100 - 91);
    EXPECT_EQ(feed(1), EErrorCode::HeroAtItsHeight);
    EXPECT_EQ(send("WS_God_FastUpgrade_Req"), EErrorCode::HeroAtItsHeight);
    EXPECT_EQ(held(kSplinter), 100 - 91);

    role().game.BaseInfo.Level = 12;
    ASSERT_EQ(send("WS_God_FastUpgrade_Req"), kServed);
    // The nine that were left give 4500 on top of the 100, and all of them are used although no
    // level is gained.
    EXPECT_EQ(std::pair(gods().Level, gods().Exp), std::pair(10, 4600.));
    EXPECT_EQ(send("WS_God_FastUpgrade_Req"), EErrorCode::NotEnoughItems);
}

TEST_F(Gods, StrengthenEveryHeroAndOpenASkillWithEachStar) {
    EXPECT_EQ(send("WS_God_UpgradeStar_Req"), EErrorCode::NotEnoughItems);
    const double before = role().game.Formation.FV;
    Role::add(role().game.BagItemList, kStone, 25);
    role().earn(ECommonAwardType::Gold, 800'000);
    gods().Level = 2;
    ASSERT_EQ(send("WS_God_UpgradeStar_Req"), kServed);
    EXPECT_EQ(held(kStone), 5);
    // A twentieth more than 1310 is 1375.5, which is rounded up to 1376.
    EXPECT_EQ(gods().Power, std::ceil(1310 * 1.05));
    EXPECT_EQ(gods().SkillList.at(1).Level, 1);
    EXPECT_EQ(gods().SkillList.at(2).Level, 0);
    EXPECT_GT(role().game.Formation.FV, before);
}

TEST_F(Gods, LearnForSureWhenFailuresHaveGatheredTheFullBlessing) {
    // The seed fixes the dice, so that the first try below fails. A lucky one would reach level 10
    // without the full blessing.
    server->game().test.seed = 1;
    Role::add(role().game.BagItemList, kScroll, 100);
    const auto raiseFirst = [this] { return send("WS_God_UpgradeSkill_Req", R"({"Index": 1})"); };
    const auto reached = [this] { return std::pair(gods().SkillList[0].Level, gods().SkillList[0].Bless); };
    gods().SkillList.at(0) = {1, 501, 9, 99};
    EXPECT_EQ(raiseFirst(), EErrorCode::GodLevelTooLow);
    gods().Level = 40;
    ASSERT_EQ(raiseFirst(), kServed);
    EXPECT_EQ(reached(), std::pair(9, kFullBlessing));
    ASSERT_EQ(raiseFirst(), kServed);
    EXPECT_EQ(reached(), std::pair(10, 0));
    // Each try costs five scrolls, whether it fails or not, and the refused one cost nothing.
    EXPECT_EQ(held(kScroll), 100 - 5 - 5);
    EXPECT_EQ(send("WS_God_UpgradeSkill_Req", R"({"Index": 2})"), EErrorCode::IllegalRequest) << "not open";
}

TEST_F(Gods, OpenWithTheirChaptersAndTakeOverTheSkillLevels) {
    constexpr const char* kChange = R"({"GodId": 4})";
    EXPECT_EQ(send("WS_God_Change_Req", kChange), EErrorCode::NotOwned);
    noteStars(role(), {4, g_ForceSetTable.getLastLevelId(4), ELevelType::Normal}, 1);
    openGods(role());
    EXPECT_EQ(gods().GodList, (std::vector{5, 4}));

    gods().SkillList.at(0).Level = 3;
    ASSERT_EQ(send("WS_God_Change_Req", kChange), kServed);
    EXPECT_EQ(gods().GodId, 4);
    EXPECT_EQ(gods().SkillList.at(0).SkillId, 401);
    EXPECT_EQ(gods().SkillList.at(0).Level, 3);

    const Value layout = toValue(role().game.Formation.Layout);
    // Saving a formation changes the treasure too, so the skills turn back to those of 5.
    ask("WS_Formation_Save_Req", Value::record({{"TechId", 0}, {"GodId", 5}, {"Layout", layout}}));
    EXPECT_EQ(gods().SkillList.at(0).SkillId, 501);
}

}  // namespace
