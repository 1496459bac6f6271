/*
 * Raises techs with food and checks how the player's level limits them. Requests go through
 * study(), which gives back the refusal alone, while levels and food are read from the role. What
 * can be studied is asked of the server as a list, which has to follow the player's level.
 */
#include "localserver/Served.h"
#include "protocol/tech/Messages.h"
#include "tests/localserver/ServerFixture.h"

namespace {

/// A player of level 20 with 1100 food: four levels at 200, the next one at 300.
class Techs : public LocalServerTest {
protected:
    Techs() {
        enter();
        role().game.BaseInfo.Level = 20;
        role().game.Wealth.set(ECommonAwardType::Food, 1100);
    }

    double food() { return role().game.Wealth[ECommonAwardType::Food]; }
    // EErrorCode{} means that the request was granted.
    EErrorCode study(std::string_view name, int tech) {
        return refusal(ask(name, Value::record({{"TechId", tech}})));
    }
};

TEST_F(Techs, RiseLevelByLevelOrAsFarAsTheFoodLasts) {
    ASSERT_EQ(study("WS_Tech_Upgrade_Req", 1001), EErrorCode{});
    // The first level costs 200. The fast upgrade then buys four more for 800 and stops at level
    // 5, because the 100 left don't pay for another.
    EXPECT_EQ(role().game.TechList.at(0).Level, 1);
    EXPECT_EQ(food(), 900);
    ASSERT_EQ(study("WS_Tech_FastUpgrade_Req", 1001), EErrorCode{});
    EXPECT_EQ(role().game.TechList.at(0).Level, 5);
    EXPECT_EQ(food(), 100);
    EXPECT_EQ(study("WS_Tech_FastUpgrade_Req", 1001), EErrorCode::NotEnoughFood);
    EXPECT_EQ(study("WS_Tech_Upgrade_Req", 1001), EErrorCode::NotEnoughFood);
    EXPECT_EQ(food(), 100);
}

/// The academy's mark looks at what is listed alone.
TEST_F(Techs, AreListedAsSoonAsTheyCanBeStudied) {
    const auto listed = [this](int tech) {
        // A tech that isn't listed gives a value that is no record.
        return ask("WS_Tech_GetData_Req")["RetData"]["TechList"].entryWith("TechId", tech).isRecord();
    };
    EXPECT_TRUE(listed(1003));
    EXPECT_FALSE(listed(1004)) << "opens at level 30";
    EXPECT_FALSE(listed(2001)) << "a formation";
    role().game.BaseInfo.Level = 30;
    ask("WS_Common_HeartBeat_Req");
    // Has to be looked at before listed() asks the question for which the mark stands.
    EXPECT_TRUE(role().outdated.contains(MSG_ID::WS_Tech_GetData_Req));
    EXPECT_TRUE(listed(1004));
}

TEST_F(Techs, WaitForThePlayersLevel) {
    // 1002 already stands at 20, the player's own level, and 1004 opens only at 30. Both ways of
    // upgrading have to refuse them.
    role().game.TechList = {{1002, 20}, {3001, 2}};
    for (const int tech : {1002, 1004, 3001}) {
        EXPECT_EQ(study("WS_Tech_Upgrade_Req", tech), EErrorCode::HeroAtItsHeight) << tech;
        EXPECT_EQ(study("WS_Tech_FastUpgrade_Req", tech), EErrorCode::HeroAtItsHeight) << tech;
    }
    EXPECT_EQ(study("WS_Tech_Upgrade_Req", 77), EErrorCode::IllegalRequest);
    EXPECT_EQ(role().game.TechList.size(), 2U) << "a refused tech leaves no entry";
}

}  // namespace
