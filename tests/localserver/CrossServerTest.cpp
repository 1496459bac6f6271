/*
 * Plays the contest across servers through its requests: matches move a score, a race of up to
 * five fights decides on the next grade, and the last part of a season is a ladder with places to
 * climb. The fixture's helpers start a fight, sign a report from the server's own terms and send
 * it, so a test only names the kind and the stars. Seasons follow the hand-set clock, and the
 * server notices a change of day or season when a request comes in. Asking for the detail is such
 * a request, so reading the state can also settle it.
 */
#include "base/text/qyLanguage.h"
#include "localserver/Deeds.h"
#include "localserver/Dice.h"
#include "localserver/ServerTime.h"
#include "localserver/crossserver/Contest.h"
#include "localserver/crossserver/Season.h"
#include "localserver/mail/Mailbox.h"
#include "localserver/rank/Offices.h"
#include "tables/crossserver/qyDanGradingTable.h"
#include "tables/rank/RankEnums.h"
#include "tests/localserver/ServerFixture.h"
#include "tests/mailsOfKind.h"

namespace {

using Base = CrossServerDetail::Base;
using Achievements = CrossServerDetail::Achievements;

class CrossServerTest : public LocalServerTest {
protected:
    CrossServerTest() {
        // Puts the clock a day beyond the end of the season found at first, so that a test begins
        // early in a season and not in its ladder race. This comes before enter, because the role
        // is made at that time.
        clock.now = presentSeason().end + kSecondsADay;
        server->game().start = Start::Veteran;
        enter();
    }
    // One hour before the end lies within the ladder race and leaves time for the pauses between
    // fights.
    void goToLadderRace() { clock.now = presentSeason().end - 3600; }

    Value contest(const std::string& request, const Value& body = Value::record()) {
        return ask("WS_CrossServer_" + request + "_Req", body);
    }
    bool refuses(const std::string& request, const Value& body = Value::record()) {
        // A refusal is known by the RetCode, which a successful answer doesn't carry.
        return contest(request, body).has("RetCode");
    }
    CrossServerDetail detail() { return readAs<CrossServerDetail>(contest("GetSelfDetail")["RetData"]); }
    Base base() { return detail().SelfBaseInfo; }
    Achievements achieved() { return detail().SelfAchieveInfo; }
    double diamonds() { return role().game.Wealth[ECommonAwardType::Diamond]; }
    // Counts the mails of kind 41, of which one is expected for each season that is paid.
    std::size_t seasonAwards() { return mailsOfKind(role(), 41).size(); }
    // Goes day by day with a request on each, as somebody would who signs in daily. Adding all the
    // days at once would be a long absence, which the server treats differently.
    void signInFor(int days) {
        for (int day = 0; day < days; ++day) {
            clock.now += kSecondsADay;
            ask("WS_Common_HeartBeat_Req");
        }
    }

    /// Fights and reports so many stars; answers nothing when the fight was refused.
    Value fight(const std::string& kind, int stars, const Value& body = Value::record()) {
        const Value ready = contest(kind + "FightStart", body)["RetData"];
        // A refused start brings no RetData. `last` then still holds the report of the fight
        // before.
        if (ready.isNothing()) return {};
        last = Value::record({{"PlayerId", ready["PlayerBaseInfo"]["PlayerId"]},
                              {"ServerId", ready["PlayerBaseInfo"]["ServerId"]},
                              {"RandomSeed", ready["BattleInfo"]["RandomSeed"]},
                              {"Result", stars},
                              {"Energy", 0}});
        if (kind != "Common") last.set("ResultInfo", Value::list());
        // These terms come from the caller's request and not from the answer; the report must
        // repeat them where they were given.
        for (const char* term : {"SeqId", "PlayerRank"}) {
            if (body.has(term)) last.set(term, body[term]);
        }
        // Signing follows after all fields are set. The signed report stays in `last`, so a test
        // can send it a second time.
        sign(last);
        return contest(kind + "FightResult", last)["RetData"];
    }
    Value raceFight(int number, int stars) {
        return fight("DanRace", stars, Value::record({{"SeqId", number}}));
    }
    /// Against whoever stands there.
    Value ladderFight(int rank, int stars) {
        // Ranks count from 1 and the list from 0: rank 46 is found at index 45.
        const ToldId id = ladderOf(role())[static_cast<std::size_t>(rank) - 1];
        return fight("Ladder", stars,
                     Value::record({{"PlayerId", id}, {"ServerId", 1}, {"PlayerRank", rank}}));
    }
    /// One more victory leads to the race for the next grade.
    void standBeforeRace() {
        auto& own = enterContest(role()).Detail.SelfAchieveInfo;
        // One point short of the next grade, so that any victory, worth 10, goes past it.
        own.Score = g_DanGradingTable.getOrEmpty(own.DanGrading + 1).score - 1;
    }

    /// Begins at the foot and plays three times a day. Whether the ladder is open in the end.
    bool leadsToTheLadder(const std::function<bool()>& wins) {
        auto& own = enterContest(role()).Detail.SelfAchieveInfo;
        own.DanGrading = 1, own.Score = 0;
        while (!presentSeason().isLadderRace) {
            // The steps add up to 6 + 3 + 15 = 24 hours, so the three sessions fall at the same
            // times each day.
            for (const int hours : {6, 3, 15}) {
                playAll(wins);
                clock.now += hours * 3600;
                ask("WS_Common_HeartBeat_Req");
            }
        }
        return base().FightType == ECrossServerFightType::LadderRace;
    }
    void playAll(const std::function<bool()>& wins) {
        // The state is asked for again after each round, since a match uses up one of MatchNum and
        // may turn the FightType into a race.
        for (Base now = base(); now.MatchNum > 0 && now.FightType == ECrossServerFightType::Match;
             now = base()) {
            // The bool becomes the number of stars: 1 for a victory, 0 for a defeat.
            fight("Match", wins());
            // Fights the race in order, and stops as soon as the server calls it decided, which
            // may be before the fifth fight.
            for (int number = 1; base().FightType == ECrossServerFightType::DanRace; ++number)
                raceFight(number, wins());
            // Sent after each match, whether or not there was a race. Without one it is refused,
            // and the answer isn't looked at.
            contest("DanRaceConfirm");
        }
    }

    ManualServerClock clock;
    Value last;
};

TEST_F(CrossServerTest, TheLadderOpensInTheFirstSeasonOrInTheThird) {
    EXPECT_TRUE(leadsToTheLadder([] { return true; }));
    // A fixed seed makes the run of victories and defeats the same each time.
    Dice dice(1);
    int seasons = 0;
    do {
        // An hour into the following season. The limit of ten seasons only keeps the loop from
        // running on if the ladder is never reached.
        clock.now = presentSeason().end + 3600;
        ++seasons;
    } while (!leadsToTheLadder([&] { return dice() % 2 == 0; }) && seasons < 10);
    EXPECT_LE(seasons, 3) << "for who wins every other fight";
}

TEST_F(CrossServerTest, MatchesMoveTheScoreAndComeBackWithTime) {
    const Base before = base();
    const int score = achieved().Score;
    EXPECT_EQ(before.MatchNum, 8);
    const Value won = fight("Match", 3);
    EXPECT_EQ(won["Score"].integer(), 10);
    // The very same signed report is sent again. It must bring the same answer, and the score
    // below shows that it added nothing.
    EXPECT_EQ(contest("MatchFightResult", last)["RetData"], won) << "reported twice, counted once";
    EXPECT_EQ(achieved().Score, score + 10);
    EXPECT_EQ(fight("Match", 0)["Score"].integer(), -3);
    // Together with the defeat above these take 5 * 3 = 15 points from the 10 that were won.
    // Without a floor the score would end 5 below where it began.
    for (int lost = 0; lost < 4; ++lost) fight("Match", 0);
    EXPECT_EQ(achieved().Score, score) << "nobody falls out of a grade";
    // One victory and five defeats; the repeated report isn't among them.
    EXPECT_EQ(achieved().FightCount, 6);
    EXPECT_EQ(achieved().FightWinCount, 1);
    EXPECT_EQ(deedsToday(role(), Deed::FightAcrossServers), 6);

    EXPECT_EQ(base().MatchNum, 2);
    // Uses up the last two of the eight, so that the next start has to be refused.
    fight("Match", 0), fight("Match", 0);
    EXPECT_TRUE(refuses("MatchFightStart"));
    // Two hours bring back two matches, one for each hour.
    clock.now += 2 * 3600;
    EXPECT_EQ(base().MatchNum, 2);
    clock.now += kSecondsADay;
    ask("WS_Common_HeartBeat_Req");
    EXPECT_EQ(base().MatchNum, 8);
    // With all eight back no further one is on its way, so the time of recovery is zero.
    EXPECT_EQ(base().MatchRecoverTm, 0);
}

TEST_F(CrossServerTest, OffersFourOpponentsAndSellsMoreChallenges) {
    // No list has been asked for yet, so nobody has been offered and nobody can be challenged.
    EXPECT_TRUE(refuses("CombatFightStart", Value::record({{"PlayerId", 901}, {"ServerId", 1}})));
    const auto challenge = [this] {
        const Value offered = contest("CombatPlayerList")["RetData"]["PlayerList"];
        EXPECT_EQ(offered.size(), 4U);
        const Value& player = offered[3]["PlayerBaseInfo"];
        return fight("Combat", 1,
                     Value::record({{"PlayerId", player["PlayerId"]}, {"ServerId", player["ServerId"]}}));
    };
    EXPECT_EQ(challenge()["Score"].integer(), 10);
    challenge();
    EXPECT_TRUE(refuses("CombatPlayerList")) << "two a day";

    const double before = diamonds();
    EXPECT_FALSE(refuses("CombatBuy"));
    EXPECT_EQ(diamonds(), before - 10);
    // The challenge that was bought makes the list available again after the two of the day are
    // gone.
    EXPECT_FALSE(refuses("CombatPlayerList"));
    role().game.Wealth.set(ECommonAwardType::Diamond, 0);
    EXPECT_TRUE(refuses("CombatBuy"));
    // Two a day and the one that was bought. The purchase refused for want of diamonds must not
    // raise the limit.
    EXPECT_EQ(base().CombatMaxNum, 3);
}

TEST_F(CrossServerTest, ThreeOfFiveWinTheNextGradeAndItsOffice) {
    const int grade = achieved().DanGrading;
    // Neither a fight of the race nor its confirmation is open before the score has reached the
    // next grade.
    EXPECT_TRUE(refuses("DanRaceFightStart", Value::record({{"SeqId", 1}})));
    EXPECT_TRUE(refuses("DanRaceConfirm"));
    standBeforeRace();
    fight("Match", 1);
    EXPECT_EQ(base().FightType, ECrossServerFightType::DanRace);
    // While the race stands undecided no ordinary match can be started.
    EXPECT_TRUE(refuses("MatchFightStart"));

    raceFight(1, 1);
    EXPECT_TRUE(raceFight(1, 1).isNothing()) << "it has been fought";
    // With the first fight this makes victory, defeat, victory, victory. Three are enough, so the
    // race is decided after the fourth and the fifth isn't fought.
    raceFight(2, 0), raceFight(3, 2), raceFight(4, 3);
    EXPECT_EQ(base().FightType, ECrossServerFightType::DanRaceSuccess);
    const Value promoted = contest("DanRaceConfirm")["RetData"];
    EXPECT_EQ(promoted["Score"].integer(), 5);
    // Offices of the grades are numbered from 1000, so the grade after 4 would be 1005.
    EXPECT_EQ(promoted["NewOfficeId"].integer(), 1000 + grade + 1);
    EXPECT_EQ(promoted["BestOffice"].integer(), 1);
    EXPECT_FALSE(promoted["BestAwardList"].empty());
    EXPECT_EQ(kOffice.of(role()).OfficeId, 1000 + grade + 1);
    EXPECT_TRUE(refuses("DanRaceConfirm")) << "paid once";
    EXPECT_EQ(achieved().DanGrading, grade + 1);

    standBeforeRace();
    fight("Match", 1);
    // Three defeats decide it as well. The confirmation then takes 25 points, but the grade
    // already won is kept and matches begin again.
    for (int number = 1; number <= 3; ++number) raceFight(number, 0);
    EXPECT_EQ(contest("DanRaceConfirm")["RetData"]["Score"].integer(), -25);
    EXPECT_EQ(achieved().DanGrading, grade + 1);
    EXPECT_EQ(base().FightType, ECrossServerFightType::Match);
}

/// What lists tell of other players, by their ids.
void collectPeople(const Value& told, std::map<std::string, std::set<std::pair<double, int>>>& people) {
    // Any record with an id, a strength and an office counts as a person, wherever it stands in
    // the answer. The set keeps equal pairs once, so two entries for an id mean that two lists
    // disagree.
    if (told.has("PlayerId") && told.has("FV") && told.has("OfficeId"))
        people[ToldId(told["PlayerId"]).text()].emplace(told["FV"].number(), told["OfficeId"].integer());
    // Goes down into records by their members and into lists by their items, and ends at values
    // that have neither.
    for (const auto& [name, member] : told.members()) collectPeople(member, people);
    for (const Value& item : told.items()) collectPeople(item, people);
}

TEST_F(CrossServerTest, APersonHasOneStrengthAndOfficeInAllRankings) {
    std::map<std::string, std::set<std::pair<double, int>>> people;
    const auto hear = [&](const Value& answer) { collectPeople(answer, people); };
    for (const char* list : {"GetData", "GetRankInfo"}) hear(contest(list));
    for (const char* list :
         {"Rank_Arena", "Arena_GetData", "KingRoad_GetRankList", "ActivityAct_ArtifactWheelRank"})
        hear(ask(fmt::format("WS_{}_Req", list)));
    for (const ERankType type : {ERankType::FV, ERankType::Level})
        hear(ask("WS_Rank_Comm_Req", Value::record({{"RankType", type}})));
    // Makes sure that the lists were really filled; with nobody collected the loop below would
    // pass without checking anything.
    EXPECT_GE(people.size(), 80u);
    for (const auto& [id, told] : people) EXPECT_EQ(told.size(), 1u) << id;
}

TEST_F(CrossServerTest, TheLadderIsClimbedByFivePlacesAtMost) {
    EXPECT_TRUE(ladderFight(50, 1).isNothing()) << "the race hasn't begun";
    goToLadderRace();
    // Who isn't on the ladder yet starts as from place 51, behind its fifty: 51 - 5 = 46 can be
    // reached, 45 can't.
    EXPECT_TRUE(ladderFight(45, 1).isNothing()) << "that is out of reach";
    const ToldId beaten = ladderOf(role())[45];
    const Value risen = ladderFight(46, 1);
    EXPECT_EQ(risen["NewLadderRank"].integer(), 46);
    EXPECT_EQ(risen["NewOfficeId"].integer(), 1053);
    // The player came from outside and has no place to give in exchange, so whoever was beaten
    // drops off the ladder.
    EXPECT_EQ(std::ranges::count(ladderOf(role()), beaten), 0);

    EXPECT_TRUE(ladderFight(41, 1).isNothing()) << "too soon";
    // Two minutes are enough between two fights on the ladder.
    clock.now += 120;
    // A defeat leaves the place as it was. From 46 the fifth place upwards is 41.
    EXPECT_EQ(ladderFight(41, 0)["NewLadderRank"].integer(), 46);
    clock.now += 120;
    const ToldId above = ladderOf(role())[40];
    EXPECT_EQ(ladderFight(41, 1)["NewLadderRank"].integer(), 41);
    // Index 45 is place 46, which the player left: within the ladder the two are exchanged and
    // nobody drops off.
    EXPECT_EQ(ladderOf(role())[45], above) << "they change places";

    // The refused attempts took no challenge, so only the three fights have been subtracted.
    EXPECT_EQ(base().LadderNum, 2);
    const double before = diamonds();
    EXPECT_FALSE(refuses("LadderNumReset"));
    EXPECT_EQ(diamonds(), before - 200);
    // A reset bought with the full number left would be paid for nothing, so it is refused.
    EXPECT_TRUE(refuses("LadderNumReset")) << "none was used";
    // The log holds the three fights that took place, the lost one included, and none of the
    // refused attempts.
    EXPECT_EQ(
        contest("GetLogData", Value::record({{"LogType", ECrossServerLogType::Ladder}}))["RetData"]["LogList"]
            .size(),
        3U);
}

/// An earlier version counted strength otherwise.
TEST_F(CrossServerTest, TheLadderIsAsStrongAsThePlayerIsByTodaysCount) {
    // Raises only the best strength ever noted. The ladder has to be measured by the present one.
    role().game.Formation.BestFV *= 2;
    EXPECT_EQ(enterContest(role()).LadderFV, role().game.Formation.FV);
}

TEST_F(CrossServerTest, WhoHasntRisenToTheLadderGoesOnWithMatches) {
    // One grade below the condition, so this shows the border itself. During the ladder race such
    // a player keeps to ordinary matches.
    enterContest(role()).Detail.SelfAchieveInfo.DanGrading = kLadderGrade - 1;
    goToLadderRace();
    EXPECT_EQ(base().FightType, ECrossServerFightType::Match);
    EXPECT_TRUE(ladderFight(50, 1).isNothing());
    EXPECT_FALSE(fight("Match", 1).isNothing());
    const std::string& needed = g_DanGradingTable.getOrEmpty(kLadderGrade).name.text;
    // Ties the constant to the words shown to players: whoever changes kLadderGrade must have both
    // texts name the new grade.
    for (const int rules : {11394, 15006})
        EXPECT_NE(getStringTable(rules).find(needed), std::string::npos) << "the rules name the condition";
}

TEST_F(CrossServerTest, AVipLevelSellsChallengesAndResetsOfTheLadderApart) {
    role().game.BaseInfo.VipLevel = 5;
    Base& own = enterContest(role()).Detail.SelfBaseInfo;
    // Three of each are noted as bought, with the same VIP level. The challenges are then sold
    // out, shown by a cost of 0, while the ladder still has a price for its fourth reset.
    own.CombatBuyNum = own.LadderResetNum = 3;
    EXPECT_EQ(base().CombatBuyCost, 0) << "three a day";
    EXPECT_EQ(base().LadderBuyCost, 500) << "the fourth of four";
}

TEST_F(CrossServerTest, ANewSeasonPaysTheOfficeAndStartsLower) {
    const int grade = achieved().DanGrading;
    goToLadderRace();
    ladderFight(50, 1);
    const std::size_t mails = seasonAwards();
    // From an hour before the end this leads well into the next season.
    clock.now += 2 * kSecondsADay;
    const Achievements fresh = achieved();
    EXPECT_EQ(fresh.LadderRank, 0);
    // The office of the ladder remains as the best in history, whereas BestOfficeId begins again
    // with the office now held.
    EXPECT_EQ(fresh.HistoryBestOfficeId, 1053);
    EXPECT_EQ(fresh.BestOfficeId, fresh.OfficeId);
    EXPECT_NE(fresh.DanGrading, grade);
    // The new grade begins exactly at its own threshold, with no points carried over.
    EXPECT_EQ(fresh.Score, g_DanGradingTable.getOrEmpty(fresh.DanGrading).score);
    EXPECT_EQ(seasonAwards(), mails + 1);
    // Asking once more must not pay the old season a second time.
    achieved();
    EXPECT_EQ(seasonAwards(), mails + 1);

    const Value all = contest("GetData")["RetData"];
    EXPECT_EQ(all["CrossServerLadderList"]["LadderList"].size(), 50U);
    const Value best = all["CrossServerRankInfo"]["RankList"][0]["PlayerBaseInfo"]["PlayerId"];
    // Worship is only for the first of the ranking; another id is refused even before the day's
    // worship is spent.
    EXPECT_TRUE(refuses("Worship", Value::record({{"PlayerId", 1}})));
    EXPECT_FALSE(refuses("Worship", Value::record({{"PlayerId", best}})));
    EXPECT_TRUE(refuses("Worship", Value::record({{"PlayerId", best}}))) << "once a day";
    const Value last = all["CrossServerRankInfo"]["HistoryIdList"].items().back();
    EXPECT_EQ(
        contest("HistoryRankInfo", Value::record({{"HistoryId", last}}))["RetData"]["HistoryRankList"].size(),
        3U);
    // One beyond the last id in the list stands for a season that has no history.
    EXPECT_TRUE(refuses("HistoryRankInfo", Value::record({{"HistoryId", last.integer() + 1}})));
}

TEST_F(CrossServerTest, NobodyHearsOfAPromotionAsASeasonBeginsLower) {
    // The first place is set by hand, and takeOffice then gives the office that goes with it and
    // announces it.
    enterContest(role()).Detail.SelfAchieveInfo.LadderRank = 1;
    Value untold;
    takeOffice(role(), untold);
    // Counts the announcements of this template whose second parameter is the player's name, so
    // that news about others doesn't matter.
    const auto promotions = [&] {
        return std::ranges::count_if(role().notices, [&](const auto& notice) {
            return notice.second["Content"]["Data"].text() == "scrollNotify.temp.32" &&
                   notice.second["Content"]["Params"][1].text() == role().game.BaseInfo.RoleName;
        });
    };
    EXPECT_EQ(promotions(), 1);
    const int office = kOffice.of(role()).OfficeId;
    // Seven days contain the end of a season, whichever day it is at the start.
    signInFor(7);
    EXPECT_LT(kOffice.of(role()).OfficeId, office);
    EXPECT_EQ(promotions(), 1);
}

TEST_F(CrossServerTest, SeasonsEndAlsoForWhoOnlySignsIn) {
    signInFor(7);
    // Signing in alone doesn't enter anybody. Season stays 0 until the contest is first opened, as
    // the request below does.
    EXPECT_EQ(kContest.of(role()).Season, 0) << "who never came to the contest stays out of it";
    const int first = kOffice.of(role()).OfficeId;
    contest("GetData");
    for (std::size_t seasons = 1; seasons <= 5; ++seasons) {
        signInFor(7);
        // Each week holds one end of a season, and the daily requests must have settled it without
        // the contest being opened.
        EXPECT_EQ(seasonAwards(), seasons);
    }
    const int office = kOffice.of(role()).OfficeId;
    EXPECT_LT(office, first);
    // Opening the contest afterwards finds everything settled: no further mail and no other
    // office.
    contest("GetData");
    EXPECT_EQ(seasonAwards(), 5U);
    EXPECT_EQ(kOffice.of(role()).OfficeId, office);

    // Three seasons go by with a single request at the end. Only the one that the player was still
    // in is paid, so five mails become six and not eight.
    clock.now += 21 * kSecondsADay;
    ask("WS_Common_HeartBeat_Req");
    EXPECT_EQ(seasonAwards(), 6U) << "who was away hasn't been in the seasons between";
}

TEST_F(CrossServerTest, AClockThatWasWrongForAnEveningTakesNoOffice) {
    contest("GetData");
    const int office = kOffice.of(role()).OfficeId;
    // Eight days ahead lies beyond the end of the season, so the office falls as it would in a new
    // one.
    clock.now += 8 * kSecondsADay;
    ask("WS_Common_HeartBeat_Req");
    EXPECT_LT(kOffice.of(role()).OfficeId, office);
    // Once the clock is right again, the season that was left too early is still running and its
    // office has to come back.
    clock.now -= 8 * kSecondsADay;
    ask("WS_Common_HeartBeat_Req");
    EXPECT_EQ(kOffice.of(role()).OfficeId, office);
}

}  // namespace
