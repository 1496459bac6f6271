/*
 * Climbs the tower layer by layer, where a layer may hold an opponent, cards to turn or buffs to
 * buy, and each must be dealt with before the way up opens. standOn() puts a veteran on the layer
 * a test needs; tower() asks the server for the state after each step. Battles are mostly not
 * fought but reported with a chosen number of stars. A sweep does many layers at once and stops
 * for choices, and a new day sends the player back to the first layer.
 */
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "localserver/Deeds.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/tower/Climb.h"
#include "tests/localserver/ServerFixture.h"

namespace {

class TowerTest : public LocalServerTest {
protected:
    /// Signs in a veteran who stands on a layer.
    void standOn(int layer) {
        server->game().start = Start::Veteran;
        // Runs while the role is being made, so it has to be set before enter(). The day is
        // started first, because a new day would put the climb back to layer 1. The layer is
        // captured by value, as the hook outlives this call.
        server->game().test.prepareRole = [layer](Role& role) {
            startDay(role);
            enterLayer(role, layer);
        };
        game = enter();
    }
    Value pata(const std::string& request, const Value& body = Value::record()) {
        return ask("WS_Pata_" + request + "_Req", body);
    }
    bool refuses(const std::string& request, const Value& body = Value::record()) {
        return pata(request, body).has("RetCode");
    }
    PataInfo tower() { return readAs<PataInfo>(ask("WS_Pata_GetInfo_Req")["RetData"]["PataInfo"]); }

    /// Fights the opponent at hand and reports so many stars.
    Value fight(int stars) {
        // Starts the battle first, since the report has to carry the seed of a battle that the
        // server has begun. Zero stars report a defeat.
        const Value started = ask("WS_Pata_FightStart_Req", on(tower().BaseInfo.Layer));
        return report(started["RetData"]["BattleInfo"]["RandomSeed"], stars)["RetData"];
    }
    Value report(const Value& seed, int stars) {
        // Kept in a member so that a test can send the very same report again.
        last = Value::record(
            {{"RandomSeed", seed}, {"Result", stars}, {"Energy", 0}, {"Layer", tower().BaseInfo.Layer}});
        sign(last);
        return ask("WS_Pata_FightResult_Req", last);
    }
    static Value on(int layer) { return Value::record({{"Layer", layer}}); }

    Value game, last;
};

TEST_F(TowerTest, LeadsUpwardsOnlyPastABeatenOpponent) {
    standOn(1);
    EXPECT_TRUE(refuses("NextLayer", on(1)));
    EXPECT_EQ(fight(0)["FightLayerInfo"]["FightResultState"].integer(), 0) << "a lost battle opens nothing";
    EXPECT_TRUE(refuses("NextLayer", on(1)));

    // Read after the lost battle, so that only the victory makes the difference.
    const int before = tower().BaseInfo.TotalScore;
    const Value won = fight(2);
    EXPECT_EQ(won["BaseInfo"]["TotalScore"].integer(), before + 75)
        << "50 for the layer, by 1.5 for two stars";
    EXPECT_FALSE(won["AwardList"].empty());
    EXPECT_EQ(ask("WS_Pata_FightResult_Req", last)["RetData"], won) << "reported twice, paid once";
    EXPECT_TRUE(ask("WS_Pata_FightStart_Req", on(1)).has("RetCode")) << "nobody is left to fight";

    // The request names the layer being left, not the one to go to.
    EXPECT_TRUE(refuses("NextLayer", on(2))) << "that isn't where the player stands";
    EXPECT_FALSE(refuses("NextLayer", on(1)));
    EXPECT_EQ(tower().BaseInfo.Layer, 2);
    EXPECT_FALSE(tower().FightLayerInfo.PlayerInfo.value().HeroList.empty());
}

TEST_F(TowerTest, AVeteranBeatsTheFirstOpponent) {
    standOn(1);
    // Takes the battle as the server sends it and really fights it out, with both sides left to
    // themselves.
    const auto record = readAs<BattleInfo>(ask("WS_Pata_FightStart_Req", on(1))["RetData"]["BattleInfo"]);
    EXPECT_TRUE(Battle::fight(record, {.combatType = COMBAT_TYPE_PATA, .autoCombat = true}).isWon());
}

TEST_F(TowerTest, SellsCardsDearerOneByOneAndHigherUp) {
    standOn(23);
    const auto turn = [](int card) { return Value::record({{"BrandIndex", card}}); };
    EXPECT_TRUE(refuses("NextLayer", on(23))) << "the free card waits";
    EXPECT_TRUE(refuses("GetAward", turn(4)));
    double before = game["Wealth"]["Diamond"].number();
    int card = 0;
    // The first card is free and each further one costs 15 more: 0, 15, 30. Cards are numbered
    // from 1, and there is no fourth.
    for (const double price : {0, 15, 30}) {
        EXPECT_FALSE(refuses("GetAward", turn(++card)));
        // Any answer that carries the wealth will do; before then moves on, so each price is
        // checked by itself.
        const double now = ask("WS_Common_HeartBeat_Req")["RetData"]["Wealth"]["Diamond"].number();
        EXPECT_EQ(now, before - price) << card;
        before = now;
    }
    EXPECT_TRUE(refuses("GetAward", turn(1))) << "it is open";
    EXPECT_FALSE(refuses("NextLayer", on(23)));
}

TEST_F(TowerTest, SellsBuffsThatWearOffBattleByBattle) {
    standOn(6);
    // Copied, because tower() returns a temporary that is gone after this line.
    const PataInfo::Offer offer = tower().BuffLayerInfo.BuffBuyList.front();
    const Value buff = Value::record({{"BuffId", offer.BuffId}});
    EXPECT_FALSE(refuses("BuyBuff", buff));
    EXPECT_TRUE(refuses("BuyBuff", buff)) << "once a layer";
    EXPECT_FALSE(refuses("NextLayer", on(6)));

    // A battle that is started but never reported doesn't wear the buff off: the first fight()
    // below still leaves Count - 1.
    const Value battle = ask("WS_Pata_FightStart_Req", on(7))["RetData"]["BattleInfo"];
    EXPECT_EQ(battle["SelfFormation"][0]["BuffList"][0].integer(), offer.BuffId);
    // With a Count of 3, two battles leave 2 and then 1, and the third removes the buff. Defeats
    // count too, and they keep the player before the same opponent, so the loop can go on.
    for (int left = offer.Count - 1; left > 0; --left) {
        fight(0);
        EXPECT_EQ(tower().BaseInfo.BuffList.at(0).Count, left);
    }
    fight(0);
    EXPECT_TRUE(tower().BaseInfo.BuffList.empty());
}

TEST_F(TowerTest, SweepsEveryLayerOnceAndStopsWhereThereIsAChoice) {
    standOn(1);
    // Beats layer 1 by hand, so the sweep has only the layers above it to pay for.
    fight(3);
    const int last = tower().BaseInfo.TodaySaoDangLayer;
    ASSERT_EQ(last, 45);
    EXPECT_FALSE(refuses("StartSaoDang"));
    EXPECT_TRUE(refuses("StartSaoDang"));
    EXPECT_TRUE(refuses("NextLayer", on(1))) << "the sweep comes first";
    const PataInfo::Sweep sweep = tower().SaoDangInfo.SaoDangInfo;
    EXPECT_EQ(sweep.AwardList.front().Layer, 2) << "the first opponent was beaten by hand, and has paid";
    EXPECT_EQ(sweep.AwardList.back().Layer, last);
    const Value today = ask("WS_DailyTask_GetData_Req")["RetData"]["DailyTask"]["TaskList"];
    EXPECT_EQ(today.entryWith("TaskType", static_cast<int>(Deed::FightInTower))["Count"].integer(), 3);

    // The sweep stops at the buff layers first. One is passed by itself, to 16, and then
    // SaoDangNext leaves out the rest of them and goes on to the cards.
    EXPECT_EQ(sweep.BuffLayerInfo.Layer, 6);
    EXPECT_FALSE(refuses("SaoDangBuyBuffNext"));
    EXPECT_EQ(tower().SaoDangInfo.SaoDangInfo.BuffLayerInfo.Layer, 16);
    EXPECT_FALSE(refuses("SaoDangNext"));

    // The layers with cards below 45, in the order in which the sweep offers them. The free card
    // has to be turned on each before either way on is open.
    for (const int layer : {3, 10, 13, 20, 23, 30, 33, 40, 43}) {
        EXPECT_EQ(tower().SaoDangInfo.SaoDangInfo.TurnBrandInfo.Layer, layer);
        EXPECT_TRUE(refuses("SaoDangNext") && refuses("SaoDangTurnBrandNext")) << "the free card waits";
        EXPECT_FALSE(refuses("SaoDangTurnBrand", Value::record({{"Layer", layer}, {"Index", 2}})));
        // After 43 there is no further layer with cards, so only SaoDangNext leads on from there.
        EXPECT_EQ(refuses("SaoDangTurnBrandNext"), layer == 43);
    }
    EXPECT_FALSE(refuses("SaoDangNext"));
    EXPECT_EQ(tower().SaoDangInfo.SaoDangInfo.Index, EPataSaoDangStateType::GetAward);
    // The first step came to the awards; this second one ends the sweep and puts the player on
    // layer 46, one above the last one swept.
    EXPECT_FALSE(refuses("SaoDangNext"));
    EXPECT_EQ(tower().BaseInfo.Mode, EPataStateType::Normal);
    EXPECT_EQ(tower().BaseInfo.Layer, last + 1);
}

TEST_F(TowerTest, ABattleThatWasSweptIsNotPaidAgain) {
    standOn(1);
    // The seed is taken before the sweep, so the report itself belongs to a battle that was really
    // begun.
    const Value seed = ask("WS_Pata_FightStart_Req", on(1))["RetData"]["BattleInfo"]["RandomSeed"];
    EXPECT_FALSE(refuses("StartSaoDang"));
    EXPECT_TRUE(report(seed, 3).has("RetCode"));
}

TEST_F(TowerTest, PaysEachScoreStepOnce) {
    standOn(1);
    const auto step = [](int score) { return Value::record({{"AwardScore", score}}); };
    // A veteran's score already reaches this step, so no battle is needed here.
    EXPECT_FALSE(refuses("GetScoreAward", step(300)));
    EXPECT_TRUE(refuses("GetScoreAward", step(300)));
    EXPECT_TRUE(refuses("GetScoreAward", step(301))) << "no such step";
    EXPECT_TRUE(refuses("GetScoreAward", step(144800))) << "out of reach";
}

TEST_F(TowerTest, KeepsTheClimbOverARestartAndBeginsAnewEachDay) {
    // Set up before standOn(), so that the role's first day is already counted by this clock.
    ManualServerClock clock;
    standOn(60);
    // The old server has to be gone before the new one opens the same folder; a plain assignment
    // would build the new one first.
    server.reset();
    server = std::make_unique<LocalServer>(folder);
    // The old session belonged to the server that was just closed.
    session = connect();
    // Goes through the whole login again, as each sign-in here fetches its own ticket before
    // entering the game.
    const auto signIn = [&] {
        const Value ticket =
            ticketFor(post("/user/login", {{"account", "liubei"}, {"password", "taoyuan"}}))["Msg"];
        return readAs<PataInfo>(
            ask("WS_Login_Game_Req", Value::record({{"AccountId", ticket["AccountId"]},
                                                    {"Ticket", ticket["Ticket"]}}))["RetData"]["PataInfo"]);
    };
    EXPECT_EQ(signIn().BaseInfo.Layer, 60);
    clock.now += kSecondsADay;
    const PataInfo tomorrow = signIn();
    EXPECT_EQ(tomorrow.BaseInfo.Layer, 1);
    EXPECT_EQ(tomorrow.BaseInfo.BestLayer, 60);
    // The new day's sweep reaches up to one layer below the best one: 60 - 1.
    EXPECT_EQ(tomorrow.BaseInfo.TodaySaoDangLayer, 59);
}

}  // namespace
