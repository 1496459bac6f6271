/*
 * Plays the arena through the requests a client sends and checks both the answers and the role's
 * stored state. A fight takes two requests: the start yields the opponent's battle data and a
 * seed, and a signed report with that seed brings rank, coins and awards. A refused request is
 * recognised by a RetCode in its answer. Tests about days and settlements replace the server's
 * clock and move it by hand, and a heartbeat is what lets the server catch up.
 */
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "localserver/arena/ArenaLadder.h"
#include "protocol/records/BattleStatistics.h"
#include "tables/arena/qyArenaDailyAwardTable.h"
#include "tests/localserver/ServerFixture.h"
#include "tests/mailsOfKind.h"

namespace {

class ArenaServer : public LocalServerTest {
protected:
    Value signIn(Start start) {
        // The kind of start has to be chosen before entering, because entering is what creates the
        // role.
        server->game().start = start;
        return enter();
    }
    Value arena(const std::string& request, const Value& body = Value::record()) {
        return ask("WS_Arena_" + request + "_Req", body);
    }
    static Value with(const Value& playerId) { return Value::record({{"PlayerId", playerId}}); }
    /// The best or the worst of those on offer.
    Value offered(bool best) {
        // Asks the server anew on each call, so the offer fits the rank reached by then. The first
        // entry is the best for a veteran, but for a newcomer the list runs the other way.
        const auto players = arena("GetData")["RetData"]["PlayerList"].items();
        return (best ? players.front() : players.back())["PlayerFormationInfo"]["PlayerTipsInfo"];
    }
    // Starts and reports a whole fight. Zero stars is a defeat, and one or more a victory.
    Value fight(const Value& opponent, int stars) {
        const Value battle = arena("FightStart", with(opponent))["RetData"]["BattleInfo"];
        const Value hero = battle["SelfFormation"][0]["HeroList"][0]["HeroBaseInfo"]["TemplateId"];
        // Kept in the fixture so that a test can send the identical report again. ResultInfo holds
        // one list per side: a single hero of ours, whose 700 is later read back as Damage and 90
        // as Behit, and nobody for the enemy.
        report = Value::record(
            {{"PlayerId", opponent},
             {"RandomSeed", battle["RandomSeed"]},
             {"Result", stars},
             {"ResultInfo",
              Value::list({Value::list({Value::list({hero, 700, 30, 90, 1, 2, 0})}), Value::list()})},
             {"Energy", 0}});
        // Comes after all fields are filled in, since the signature belongs to the finished
        // report.
        sign(report);
        return arena("FightResult", report);
    }
    double has(const char* currency) {
        return ask("WS_Common_HeartBeat_Req")["RetData"]["Wealth"][currency].number();
    }

    Value report;
};

TEST_F(ArenaServer, AVictoryOverABetterPlayerTakesTheirPlaceAndPaysOnce) {
    signIn(Start::Veteran);
    const Value opponent = offered(true);
    // Read after the offer was requested, because looking at the arena is what gives a role its
    // rank.
    const int before = kArena.of(role()).ArenaBaseInfo.Rank;
    ASSERT_LT(opponent["Rank"].integer(), before);
    const double diamonds = has("Diamond"), coins = has("Arena");
    role().notes.GodEnergy = 80;

    // Starts the fight a first time without reporting it. The start inside fight() follows, and
    // the count of 1 below shows that starting alone uses up nothing.
    arena("FightStart", with(opponent["PlayerId"]));
    const Value won = fight(opponent["PlayerId"], 2)["RetData"];
    EXPECT_EQ(won["ArenaInfo"]["ArenaBaseInfo"]["Rank"], opponent["Rank"]);
    // The field holds the number of places gained, not a flag: rising from 4000 to 3900 would give
    // 100.
    EXPECT_EQ(won["IsBestRank"].integer(), before - opponent["Rank"].integer());
    // The two players swap places, so the loser now stands where the winner came from.
    EXPECT_EQ(arenaRankOf(role(), opponent["PlayerId"]), before);
    EXPECT_EQ(has("Arena"), coins + 20);
    EXPECT_EQ(has("Diamond"), diamonds + won["AwardList"][0]["Count"].number());
    EXPECT_GT(has("Diamond"), diamonds);
    EXPECT_EQ(won["ArenaInfo"]["ArenaCombatInfo"]["CombatCount"].integer(), 1) << "begun twice, fought once";
    EXPECT_EQ(arena("FightResult", report)["RetData"], won) << "reported twice, paid once";
    EXPECT_EQ(has("Arena"), coins + 20);

    const int reached = opponent["Rank"].integer();
    // This victory and the defeat after it leave the rank alone, but both count as fights:
    // together they add 25 coins to the first 20 and bring the day's deeds to 3.
    fight(offered(false)["PlayerId"], 3);
    EXPECT_EQ(kArena.of(role()).ArenaBaseInfo.Rank, reached) << "nothing to gain further down";
    fight(offered(true)["PlayerId"], 0);
    EXPECT_EQ(kArena.of(role()).ArenaBaseInfo.Rank, reached);
    EXPECT_EQ(has("Arena"), coins + 45);
    EXPECT_EQ(deedsToday(role(), Deed::FightInArena), 3);
    EXPECT_EQ(role().notes.GodEnergy, 80) << "the treasure saves it for the campaign";
}

TEST_F(ArenaServer, KeepsWhatHappenedInEveryFightOverARestart) {
    signIn(Start::Veteran);
    fight(offered(true)["PlayerId"], 3);
    fight(offered(true)["PlayerId"], 0);
    // Destroys the old server before a new one opens the folder. The session ended with it, so the
    // player connects, signs in by password and trades the ticket for a game login again.
    server.reset();
    server = std::make_unique<LocalServer>(folder);
    session = connect();
    const Value ticket =
        ticketFor(post("/user/login", {{"account", "liubei"}, {"password", "taoyuan"}}))["Msg"];
    ask("WS_Login_Game_Req",
        Value::record({{"AccountId", ticket["AccountId"]}, {"Ticket", ticket["Ticket"]}}));

    // The latest fight comes first: entry 0 is the defeat and entry 1 the victory that changed the
    // rank.
    const Value records = arena("RecordList")["RetData"]["RecordList"];
    ASSERT_EQ(records.size(), 2U);
    EXPECT_EQ(records[0]["Result"].integer(), 0);
    EXPECT_GT(records[1]["ChangeRank"].integer(), 0);
    const Value told = ask("WS_Common_RecordInfo_Req", Value::record({{"UUID", records[1]["UUID"]}}));
    const auto battle = readAs<BattleStatistics>(told["RetData"]["ResultInfo"]);
    EXPECT_EQ(battle.Result, 3);
    EXPECT_EQ(battle.EnemyBaseInfo.RoleName, records[1]["PlayerBaseInfo"]["RoleName"].text());
    ASSERT_EQ(battle.SelfResultList.size(), 1U);
    EXPECT_EQ(battle.SelfResultList[0].Damage, 700);
    EXPECT_EQ(battle.SelfResultList[0].Behit, 90);
    EXPECT_EQ(ask("WS_Common_RecordList_Req")["RetData"]["RecordList"].size(), 2U);
    EXPECT_TRUE(ask("WS_Common_RecordInfo_Req", Value::record({{"UUID", "?"}})).has("RetCode"));
}

TEST_F(ArenaServer, SweepsAllFightsOfTheDayAndSellsMore) {
    signIn(Start::Veteran);
    // The number of resets a day depends on the VIP level, so it is fixed at 0 to make the second
    // reset fail.
    role().game.BaseInfo.VipLevel = 0;
    const Value better = offered(true)["PlayerId"];
    EXPECT_TRUE(arena("SaoDang", with(better)).has("RetCode")) << "only who stands lower can be swept";
    EXPECT_TRUE(arena("Reset").has("RetCode")) << "fights are left";
    const double coins = has("Arena"), diamonds = has("Diamond");
    const Value lower = offered(false)["PlayerId"];
    // One sweep uses up the five fights of the day, and the five awards bring 20 coins each, 100
    // in all.
    EXPECT_EQ(arena("SaoDang", with(lower))["RetData"]["AwardList"].size(), 5U);
    EXPECT_EQ(has("Arena"), coins + 100);
    EXPECT_TRUE(arena("SaoDang", with(lower)).has("RetCode"));
    EXPECT_TRUE(arena("FightStart", with(lower)).has("RetCode"));

    const Value reset = arena("Reset")["RetData"]["ArenaCombatInfo"];
    EXPECT_EQ(reset["CombatCount"].integer(), 0);
    EXPECT_EQ(has("Diamond"), diamonds - 20);
    // Uses up the fights that the reset gave back. Otherwise the next reset would be refused
    // because fights are left, and the daily limit would go untested.
    arena("SaoDang", with(lower));
    EXPECT_TRUE(arena("Reset").has("RetCode")) << "one a day without VIP";
    EXPECT_TRUE(arena("FightStart", with(999)).has("RetCode")) << "nobody offered them";
    EXPECT_GT(arenaRankOf(role(), role().game.BaseInfo.PlayerId), 0)
        << "a refusal sets everything back, and no more";
}

TEST_F(ArenaServer, NewcomersBeginAtTheEndAndAreRankedOnlyOnceTheyLook) {
    EXPECT_EQ(signIn(Start::Newcomer)["SelfArenaInfo"]["ArenaBaseInfo"]["Rank"].integer(), 0);
    // Viewing the ranking does not rank the newcomer. The request for the arena's own data does,
    // which is why the order of these calls matters.
    EXPECT_EQ(ask("WS_Rank_Arena_Req")["RetData"]["RankList"].size(), 30U);
    const Value first = arena("GetData")["RetData"];
    EXPECT_GT(first["ArenaBaseInfo"]["Rank"].integer(), 5000);
    EXPECT_EQ(first["PlayerList"].size(), 5U);
    EXPECT_GT(offered(true)["Rank"].integer(), offered(false)["Rank"].integer())
        << "the tutorial's finger leads to the first";
    // With the list reversed, the last entry is the best opponent, and beating them lifts the
    // newcomer above place 5000 at once.
    fight(offered(false)["PlayerId"], 1);
    EXPECT_LT(kArena.of(role()).ArenaBaseInfo.Rank, 5000);
}

TEST_F(ArenaServer, TheTopPlayerIsWorshippedOnceADay) {
    // Created before signing in, so that the role's whole day runs on this clock and can be ended
    // by adding one day.
    ManualServerClock clock;
    signIn(Start::Veteran);
    const auto ranking = [&] { return ask("WS_Rank_Arena_Req")["RetData"]["RankList"]; };
    const Value best = ranking()[0], second = ranking()[1];
    EXPECT_EQ(best["Rank"].integer(), 1);
    EXPECT_TRUE(arena("Like", with(second["PlayerId"])).has("RetCode"));
    const double gold = has("Gold");
    EXPECT_EQ(arena("Like", with(best["PlayerId"]))["RetData"]["SelfArenaInfo"]["ArenaBaseInfo"]["LikeState"]
                  .integer(),
              1);
    EXPECT_EQ(has("Gold"), gold + 10000);
    EXPECT_EQ(ranking()[0]["LikeCount"].integer(), best["LikeCount"].integer() + 1);
    EXPECT_TRUE(arena("Like", with(best["PlayerId"])).has("RetCode"));
    clock.now += kSecondsADay;
    EXPECT_FALSE(arena("Like", with(best["PlayerId"])).has("RetCode"));
}

TEST_F(ArenaServer, EverySettlementPaysTheRankByMail) {
    ManualServerClock clock;
    // Sets the time to 12:59 on day 20,000, counted in whole server days. Adding 60 seconds
    // reaches 13:00, when the settlement falls due.
    clock.now = 20'000 * kSecondsADay + 13 * 3600 - 60;
    signIn(Start::Veteran);
    // The heartbeat makes the server settle whatever has come due, so it must precede the look
    // into the mailbox.
    const auto mails = [&] {
        ask("WS_Common_HeartBeat_Req");
        return mailsOfKind(role(), 2);
    };
    const ArenaInfo::Base first = kArena.of(role()).ArenaBaseInfo;
    const std::size_t before = mails().size();
    EXPECT_EQ(mails().size(), before);
    clock.now += 60;
    const std::vector<MailEntry> paid = mails();
    ASSERT_EQ(paid.size(), before + 1);
    const auto awards = readAwards(paid.back().AwardList);
    EXPECT_EQ(awards, g_ArenaDailyAwardTable.getRankAwards(kArena.of(role()).ArenaBaseInfo.Rank));
    EXPECT_EQ(mails().size(), before + 1);
    // Three more days bring three more settlements, which makes four mails with the first. All of
    // them arrive on one heartbeat.
    clock.now += 3 * kSecondsADay;
    EXPECT_EQ(mails().size(), before + 4) << "also for the days that the player was away";
    EXPECT_EQ(kArena.of(role()).ArenaBaseInfo.Rank, first.Rank + 1) << "somebody came past overnight";
    EXPECT_EQ(kArena.of(role()).ArenaBaseInfo.BestRank, first.BestRank);
}

}  // namespace
