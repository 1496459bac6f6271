/*
 * Fights the boss of a limited-time activity, which keeps its wounds from one fight to the next
 * and leaves a chest when it falls. A fight takes two requests: start() gives the battle with its
 * seed, and finish() sends back a signed report that names the share of life taken. The tests
 * follow the boss's remaining life, the fights left in a day, the allies brought along and the end
 * of the activity.
 */
#include "localserver/ServerTime.h"
#include "localserver/friends/Friendships.h"
#include "tests/localserver/ServerFixture.h"

namespace {

class TimeForceTest : public LocalServerTest {
protected:
    TimeForceTest() {
        // Has to be set before enter(), since signing in is what creates the role.
        server->game().start = Start::Veteran;
        game = enter();
    }
    const Value& force() { return role().game["ActivityGm"]["LimitTimeForce"][0]; }
    // Puts the current activity's id into the body, so callers need to pass only what is special
    // to their request.
    Value act(const std::string& request, Value body = Value::record()) {
        return ask("WS_ActivityGm_Force" + request + "_Req", body.set("ActId", force()["ActId"]));
    }
    Value start(const Value& team = Value::list()) {
        return act("FightStart", Value::record({{"TeamList", team}}));
    }
    // Repeats the activity, team and seed of the fight that was started, so that the report
    // belongs to it. It is signed last, when all fields are filled in.
    Value finish(const Value& ready, double percent) {
        Value report = Value::record({{"ActId", ready["ActId"]},
                                      {"TeamList", ready["TeamList"]},
                                      {"RandomSeed", ready["BattleInfo"]["RandomSeed"]},
                                      {"HpPercent", percent},
                                      {"HurtHp", 1000}});
        sign(report);
        return act("FightResult", report)["RetData"];
    }

    ManualServerClock clock;
    Value game;
};

TEST_F(TimeForceTest, TheBossFallsInSeveralFightsAndItsChestOpensOnce) {
    EXPECT_TRUE(act("GetAward").has("RetCode"));
    role().notes.GodEnergy = 80;
    // 100 - 60.5 leaves 39.5, which the second fight takes exactly. Both numbers are exact in
    // binary, so they can be compared without a tolerance.
    const Value first = finish(start()["RetData"], 60.5);
    EXPECT_EQ(role().notes.GodEnergy, 80) << "its report doesn't tell of the treasure";
    EXPECT_EQ(first["Result"].integer(), 0);
    EXPECT_EQ(force()["LeftHpPercent"].number(), 39.5);
    EXPECT_EQ(first["LimitTimeForce"][0]["LeftCount"].integer(), 2);
    EXPECT_FALSE(first["AwardList"].empty());
    EXPECT_EQ(finish(start()["RetData"], 39.5)["Result"].integer(), 1);
    EXPECT_TRUE(start().has("RetCode")) << "it has fallen";

    const double diamonds = role().game.Wealth[ECommonAwardType::Diamond];
    EXPECT_FALSE(act("GetAward").has("RetCode"));
    EXPECT_EQ(role().game.Wealth[ECommonAwardType::Diamond], diamonds + 100);
    EXPECT_TRUE(act("GetAward").has("RetCode"));
    // With the chest opened a fight can begin again. It is the day's third, as two were left after
    // the first, so the next one is refused for want of fights.
    finish(start()["RetData"], 1);
    EXPECT_EQ(EErrorCode{start()["RetCode"].integer()}, EErrorCode::NoFightsLeft);
    clock.now += kSecondsADay;
    EXPECT_FALSE(start().has("RetCode")) << "a new day";
}

TEST_F(TimeForceTest, AlliesAreFriendsOrMembersAndHelpOnceADay) {
    ASSERT_GE(kFriends.of(role()).List.size(), 2U);
    const Value friendly = kFriends.of(role()).List[0].PlayerId;
    const Value ready = start(Value::list({friendly}))["RetData"];
    // The player's own line-up and the friend's.
    EXPECT_EQ(ready["BattleInfo"]["SelfFormation"].items().size(), 2U);
    // Takes only 1 percent and one of three fights, so the refusals below are due to the team: a
    // friend who has helped today, the player himself and a stranger.
    finish(ready, 1);
    EXPECT_TRUE(start(Value::list({friendly})).has("RetCode"));
    EXPECT_TRUE(start(Value::list({game["BaseInfo"]["PlayerId"]})).has("RetCode"));
    EXPECT_TRUE(start(Value::list({123456})).has("RetCode"));
}

TEST_F(TimeForceTest, AFightBegunInTimeCountsAfterTheEnd) {
    const Value ready = start()["RetData"];
    // Well past the activity's end: the fight already begun is still paid, but no new one can
    // start.
    clock.now += 30 * kSecondsADay;
    EXPECT_FALSE(finish(ready, 10)["AwardList"].empty());
    EXPECT_TRUE(start().has("RetCode"));
}

}  // namespace
