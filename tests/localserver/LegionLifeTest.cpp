/*
 * Follows a veteran through the daily life of a legion: blessings, training, the lucky cat,
 * parties, red packets and bosses. Requests go through send(), which returns the error code and
 * keeps the answer's data in told for the checks that follow. Time moves by hand from noon, so a
 * test decides itself whether an hour, a night or a week passes. Where no request leads to the
 * wanted state, the tests change the role's legion, its bosses or the shared settings directly.
 */
#include <gmock/gmock.h>

#include <numeric>

#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/hero/Heroes.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/legion/LegionBosses.h"
#include "protocol/hero/Messages.h"
#include "tables/legion/LegionSettings.h"
#include "tables/season/qyMonthTaskAwardTable.h"
#include "tables/season/qyMonthTaskTable.h"
#include "tests/localserver/ServerFixture.h"

namespace {

using enum EErrorCode;

constexpr std::int64_t kHour = 3600;

/// A veteran, who leads a legion whose buildings all have level 8, at noon.
class LegionLife : public LocalServerTest {
protected:
    // The start has to be chosen before enter(). Noon is reckoned in the server's zone: were that
    // 8 hours ahead, it would be 4 hours after midnight UTC. From there a few hours stay within
    // the day and 13 lead to one o'clock at night. The high VIP level and the diamonds keep
    // purchases from failing for other reasons than the tested ones.
    LegionLife() {
        server->game().start = Start::Veteran;
        clock.now = serverDay() * kSecondsADay + (12 - kServerTimeZone) * kHour;
        enter();
        role().game.BaseInfo.VipLevel = 15;
        role().earn(ECommonAwardType::Diamond, 100'000);
    }

    double diamonds() { return wealth(ECommonAwardType::Diamond); }
    // The body must be valid JSON, as the parsed value is used without a check. Every call
    // replaces told, so what is needed from an answer has to be read before the next one.
    EErrorCode send(std::string_view name, std::string_view body = "{}") {
        const Value answer = ask(name, *readJson(body));
        told = answer["RetData"];
        return refusal(answer);
    }
    // The only member is the player, so no comrade can open a party. Each call founds another
    // legion, which lets a test change legions by calling it twice.
    void leadAlone() {
        foundLegion(role(), "独行", 1005);
        for (LegionTech& tech : kLegion.of(role()).Techs) tech.Level = 5;
    }
    // Asks directly and not through send(), so told keeps the answer before it.
    Value detail() { return ask("WS_Legion_GetData_Req")["RetData"]; }

    ManualServerClock clock;
    /// By the last answer.
    Value told;
};

TEST_F(LegionLife, BlessingsStrengthenHeroesUntilTheirTimeIsUp) {
    // The life of the first hero stands for all. It is read from the role itself, not from an
    // answer.
    const auto life = [this] {
        const auto& attributes = role().game.HeroList.begin()->HeroAttr;
        return std::ranges::find(attributes, EAttrType::HP, &AttributeValue::type)->value;
    };
    // Reads told, so it is of use after an answer that lists the blessings.
    const auto blessing = [this] { return told["LegionBless"].entryWith("AttrType", 4); };
    const double before = life(), paid = diamonds();
    ASSERT_EQ(send("WS_LegionGame_BuyBless_Req", R"({"AttrType": 4})"), kServed);
    EXPECT_EQ(diamonds(), paid - 100);
    EXPECT_NEAR(life() / before, 1.05, 0.001);
    // The battle carries the blessing in a list of its own, with the same 0.05 by which the hero's
    // life has grown.
    const Value bonuses = battleAgainst(role(), BattleInfo::Wave()).SelfFormation[0].BattleAttrList;
    EXPECT_EQ(writeJson(bonuses.entryWith("BattleAttrType", 3)["AttrList"]), "[[4,2,0.05]]");
    ASSERT_EQ(send("WS_LegionGame_BuyBless_Req", R"({"AttrType": 4})"), kServed);
    EXPECT_EQ(blessing()["Level"].integer(), 2);
    EXPECT_EQ(blessing()["EndTm"].whole(), clock.now + 4 * kHour);
    EXPECT_EQ(blessing()["Cost"].integer(), 200);
    EXPECT_EQ(send("WS_LegionGame_BuyBless_Req", R"({"AttrType": 1})"), IllegalRequest);

    // Two levels were bought above, so these eight reach the tenth. The one after them is refused,
    // costs nothing and leaves no entry in the log.
    for (int level = 3; level <= 10; ++level) send("WS_LegionGame_BuyBless_Req", R"({"AttrType": 4})");
    const double left = diamonds();
    EXPECT_EQ(send("WS_LegionGame_BuyBless_Req", R"({"AttrType": 4})"), HeroAtItsHeight);
    EXPECT_EQ(diamonds(), left);
    ASSERT_EQ(send("WS_LegionGame_GetBlessLog_Req"), kServed);
    EXPECT_EQ(told["LogList"].size(), 10);

    clock.now += 12 * kHour;
    ASSERT_EQ(send("WS_LegionGame_GetBless_Req"), kServed);
    EXPECT_EQ(blessing()["Level"].integer(), 0);
    // Exactly equal, not nearly: an expired blessing may leave no rounding behind in the
    // attributes.
    EXPECT_EQ(life(), before);
    send("WS_Common_HeartBeat_Req");
    EXPECT_TRUE(role().outdated.contains(MSG_ID::WS_SyncData_HeroList_Req)) << "the client must hear of it";
}

TEST_F(LegionLife, HeroesTrainInFreePlacesAndLearnOnce) {
    std::vector<int> ids;
    for (const HeroEntry& hero : role().game.HeroList) ids.push_back(hero.id());
    // Ten different heroes are sent below to overfill nine places; with fewer the refusal would
    // have another cause.
    ASSERT_GT(ids.size(), 10U);
    const auto start = [this](const std::vector<int>& chosen) {
        const Value request = Value::record({{"TemplateList", toValue(chosen)}, {"TrainMode", 2}});
        return send("WS_LegionGame_TrainStart_Req", writeJson(request));
    };
    const double paid = diamonds();
    EXPECT_EQ(start({ids.begin(), ids.begin() + 10}), NoTrainingPlaceFree) << "there are nine";
    EXPECT_EQ(start({ids[0], ids[0]}), HeroInTraining);
    EXPECT_EQ(start({}), IllegalRequest);
    // All three refusals come before payment. Two heroes then cost 40, which is 20 for each.
    EXPECT_EQ(diamonds(), paid);

    ASSERT_EQ(start({ids[0], ids[1]}), kServed);
    EXPECT_EQ(diamonds(), paid - 40);
    EXPECT_EQ(told["Train"][1]["TemplateId"].integer(), ids[1]);
    const int points = ownedHero(role(), ids[1])->HeroSubInfo.SkillPoint;
    // Places are counted from 1 in requests and from 0 in the list, so index 2 is Train[1], the
    // second hero.
    EXPECT_EQ(send("WS_LegionGame_TrainComplete_Req", R"({"Index": 2})"), CoolingDown);
    clock.now += kHour;
    ASSERT_EQ(send("WS_LegionGame_TrainComplete_Req", R"({"Index": 2})"), kServed);
    // Completing empties the place. A second request finds nothing there, so the 40 points are
    // added once.
    EXPECT_EQ(send("WS_LegionGame_TrainComplete_Req", R"({"Index": 2})"), IllegalRequest);
    EXPECT_EQ(ownedHero(role(), ids[1])->HeroSubInfo.SkillPoint, points + 40);
}

TEST_F(LegionLife, TheLuckyCatPaysEachGameOnceAndHasSomeEveryDay) {
    for (int game = 1; game <= 5; ++game) {
        ASSERT_EQ(send("WS_LegionGame_RollingOpen_Req"), kServed);
        // A game has to be paid out before the next is opened, and paying out twice is refused in
        // the same way.
        EXPECT_EQ(send("WS_LegionGame_RollingOpen_Req"), IllegalRequest);
        const double gold = wealth(ECommonAwardType::Gold);
        ASSERT_EQ(send("WS_LegionGame_RollingGain_Req"), kServed);
        EXPECT_GE(wealth(ECommonAwardType::Gold), gold + 1000);
        EXPECT_EQ(send("WS_LegionGame_RollingGain_Req"), IllegalRequest);
    }
    EXPECT_EQ(send("WS_LegionGame_RollingOpen_Req"), NoLuckyCatGamesLeft);
    EXPECT_EQ(deedsToday(role(), Deed::PlayLegionTreasure), 5);
    // The five games belong to the day, so the next day opens the cat again.
    clock.now += kSecondsADay;
    EXPECT_EQ(send("WS_LegionGame_RollingOpen_Req"), kServed);
}

TEST_F(LegionLife, TheLuckyCatHoldsHeadsAndAsksForDiamondsAfterFiveRounds) {
    // A reference into the settings that the whole process shares, which is why the usual chances
    // are put back at the end. With 100 for the first head and 0 for the others, the first must
    // show and stay while the second never does, and the rounds can go on.
    std::vector<int>& chances = m_kLegionBaseCfg.rolling.rate;
    const auto usual = std::exchange(chances, {100, 0, 0, 0, 0});
    ASSERT_EQ(send("WS_LegionGame_RollingOpen_Req"), kServed);
    const double before = diamonds();
    // Sums since the start, not prices: five rounds are free, two cost 10 each, two cost 20, and
    // the last four cost 50, together 260.
    for (const double paid : {0, 0, 0, 0, 0, 10, 20, 40, 60, 110, 160, 210, 260}) {
        ASSERT_EQ(send("WS_LegionGame_RollingContinue_Req"), kServed);
        EXPECT_EQ(before - diamonds(), paid);
        EXPECT_EQ(told["Rolling"]["LevelState"][0].integer(), 7);
        EXPECT_FALSE(told["Rolling"]["LevelState"][1].integer() == 7);
    }
    // Now every head is certain, so the next round completes the row and ends the game.
    chances.assign(5, 100);
    ASSERT_EQ(send("WS_LegionGame_RollingContinue_Req"), kServed);
    EXPECT_EQ(send("WS_LegionGame_RollingContinue_Req"), IllegalRequest) << "five heads are all";
    chances = usual;
}

TEST_F(LegionLife, APartyHasOneShareForEveryoneAndLeavesSomethingOvernight) {
    const auto stamina = [this] { return wealth(ECommonAwardType::Tili); };
    const auto share = [this](int kind) {
        return send("WS_LegionGame_DinnerGain_Req", fmt::format(R"({{"Type": {}}})", kind));
    };
    EXPECT_EQ(detail()["LegionDinner"]["OpenState"].integer(), 1) << "another officer has opened it";
    double before = stamina();
    const double paid = diamonds();
    // The dearer share costs 50 diamonds and brings 240 stamina. Having it also uses up the free
    // one.
    ASSERT_EQ(share(2), kServed);
    EXPECT_EQ(stamina(), before + 240);
    EXPECT_EQ(diamonds(), paid - 50);
    EXPECT_EQ(share(0), LegionPartyTaken);
    EXPECT_EQ(deedsToday(role(), Deed::JoinLegionParty), 1);

    clock.now += 13 * kHour;
    EXPECT_EQ(share(0), LegionPartyTaken) << "at one o'clock it is still the same party";
    // It is one o'clock again, a day later. The party in between was not visited: its paid share
    // is gone, but a free one of 96 is still left over.
    clock.now += kSecondsADay;
    EXPECT_EQ(share(2), NoLegionParty);
    before = stamina();
    ASSERT_EQ(share(0), kServed);
    EXPECT_EQ(stamina(), before + 96);
}

TEST_F(LegionLife, ALegionWithoutOtherOfficersHasItsPartyToo) {
    leadAlone();
    EXPECT_EQ(detail()["LegionDinner"]["OpenState"].integer(), 1);
    EXPECT_EQ(send("WS_LegionGame_DinnerGain_Req", R"({"Type": 0})"), kServed);
    ASSERT_EQ(send("WS_LegionGame_GetDinnerLog_Req"), kServed);
    // With nobody else to take part, the latest entry must be the player's own.
    EXPECT_EQ(told["LogList"].items().back()["RoleName"].text(), role().game.BaseInfo.RoleName);
    leadAlone();
    EXPECT_EQ(send("WS_LegionGame_DinnerGain_Req", R"({"Type": 0})"), LegionPartyTaken)
        << "another legion is no second helping";
}

TEST_F(LegionLife, ARedPacketGivesEachMemberOneShare) {
    const double paid = diamonds();
    ASSERT_EQ(send("WS_LegionGame_SendHongbao_Req", R"({"Type": 3, "Desc": "新年好"})"), kServed);
    EXPECT_EQ(diamonds(), paid - 188);
    // New packets are added at the end of the list, so the last is the one just sent.
    const Value packet = told["LegionHongbao"].items().back();
    EXPECT_EQ(packet["Desc"].text(), "新年好");
    EXPECT_EQ(packet["LeftCount"].integer(), 10);

    const std::string request = fmt::format(R"({{"UUID": "{}"}})", packet["UUID"].text());
    // Read after the packet was paid for, so the difference is the gain alone.
    const double before = diamonds();
    ASSERT_EQ(send("WS_LegionGame_GainHongbao_Req", request), kServed);
    const double gain = diamonds() - before;
    EXPECT_GE(gain, 5);
    EXPECT_EQ(told["HongbaoDetail"]["State"].integer(), 1);
    EXPECT_EQ(told["LegionInfo"]["Hongbao"]["GainCount"].integer(), 1);
    ASSERT_EQ(send("WS_LegionGame_GainHongbao_Req", request), kServed) << "now it only tells who took what";
    EXPECT_EQ(diamonds() - before, gain);
    EXPECT_EQ(told["LogList"][0]["Gain"].number(), gain);

    clock.now += kHour;
    ASSERT_EQ(send("WS_LegionGame_GainHongbao_Req", request), kServed);
    // The player is among the members, whose shares are all taken within the hour: 8 members leave
    // 2 of the 10, and 12 leave none.
    const auto takers = static_cast<int>(kLegion.of(role()).Members.size());
    EXPECT_EQ(told["HongbaoDetail"]["LeftCount"].integer(), std::max(10 - takers, 0))
        << "the others have found it";

    // One packet was sent above, so these four fill the day's five and the next is refused.
    for (int sent = 2; sent <= 5; ++sent)
        ASSERT_EQ(send("WS_LegionGame_SendHongbao_Req", R"({"Type": 1})"), kServed);
    EXPECT_EQ(send("WS_LegionGame_SendHongbao_Req", R"({"Type": 1})"), NoRedPacketsLeft);
    clock.now += kSecondsADay;
    EXPECT_EQ(send("WS_LegionGame_GainHongbao_Req", request), RedPacketGone);
}

TEST_F(LegionLife, WhoComesBackFindsBuildingsAndBossesAsTheyWere) {
    // The first boss that still has life is the one to fight. It is found and read in one
    // expression, because the iterator points into an answer that is a temporary. One living boss
    // has to be there.
    const auto atHand = [this] {
        const auto isNext = [](const Value& boss) { return boss["LeftHp"].number() > 0; };
        return (*std::ranges::find_if(detail()["BossInfoList"].items(), isNext))["BossId"].integer();
    };
    const auto levels = [this] {
        const Value seen = detail();
        return fmt::format("{} {}", seen["LegionBaseInfo"]["Level"].integer(),
                           writeJson(seen["LegionTechInfo"]["LegionTech"]));
    };
    // Training is raised first, so that the legion differs from how it began and a fresh one could
    // not pass for it.
    growLegion(kLegion.of(role()), ELegionTechType::Training, 1020);
    const std::string before = levels();
    const int beaten = atHand();
    // The boss is slain by hand, with damage noted for the player, so that both can be looked for
    // after the return.
    findBoss(role(), beaten)->LeftHp = 0;
    findBoss(role(), beaten)->HurtHp = 1000;
    leaveLegion(role());
    endJoinCooling(role());
    ASSERT_EQ(send("WS_Legion_Search_Req", R"({"LegionName": "桃园义军"})"), kServed);
    EXPECT_EQ(told["LegionList"][0]["Level"].integer(), 8) << "before one comes back, too";
    joinLegion(role(), castLegions().front());
    EXPECT_EQ(levels(), before);
    EXPECT_EQ(atHand(), beaten + 1) << "none pays twice";
    EXPECT_EQ(findBoss(role(), beaten)->HurtHp, 1000) << "who has beaten it is still known";

    leaveLegion(role());
    joinLegion(role(), castLegions()[1]);
    // What was built in the first legion stays there; another one has the level it would have
    // anyway.
    EXPECT_EQ(kLegion.of(role()).level(), levelOf(castLegions()[1]));
    for (const char* newOne : {"独行", "再起"}) {
        leaveLegion(role());
        foundLegion(role(), newOne, 1005);
        EXPECT_EQ(atHand(), 1) << newOne;
        // Slain before the next legion is founded, so a boss that was carried over would show up
        // as number 2 there.
        findBoss(role(), 1)->LeftHp = 0;
    }
}

TEST_F(LegionLife, TheMonthsLastAwardIsInReachWithTheBossFightsThatThereAre) {
    // The month begins on a Monday and has exactly four weeks, so the bosses come back as seldom
    // as they can within a month. If the last award is in reach here, longer months have no less
    // time.
    constexpr std::int64_t kFebruary = 1801411200;  // 2027, which has four weeks. A Monday
    role().game.BaseInfo.Level = 100;
    for (int week = 0; week < 4; ++week) {
        clock.now = kFebruary + week * 7 * kSecondsADay + 12 * kHour;
        // Each round slays one boss, which moves the next into the fighting state; the loop ends
        // when none is left. A refused result stops the test, as the same boss would otherwise
        // come again without end.
        while (true) {
            const Value boss = detail()["BossInfoList"].entryWith("State", ELegionBossState::Fighting);
            if (!boss.has("BossId")) break;
            const Value id = Value::record({{"BossId", boss["BossId"]}});
            const Value battle = ask("WS_LegionBoss_StartFight_Req", id)["RetData"]["BattleInfo"];
            // Built on a copy of the request, so the report names the same boss. It is signed
            // after the last field is set.
            Value slain =
                Value(id).set("RandomSeed", battle["RandomSeed"]).set("HpPercent", 100).set("HurtHp", 1e9);
            sign(slain);
            ASSERT_EQ(refusal(ask("WS_LegionBoss_FightResult_Req", slain)), kServed);
        }
    }
    int inReach = 0;
    for (const qyMonthTaskRecord& task : g_MonthTaskTable.records()) {
        const Value id = Value::record({{"TaskId", task.taskid}});
        // Other tasks are taken as done and add their score unasked. For tasks about bosses the
        // server is asked, and the score counts if it grants the award.
        if (task.event != "LegionBoss" || refusal(ask("WS_MonthTask_TaskAward_Req", id)) == kServed)
            inReach += task.score;
    }
    EXPECT_GE(inReach, g_MonthTaskAwardTable.records().back().score);
}

TEST_F(LegionLife, AnotherLegionsBossesPayOnlyInAnotherWeek) {
    const auto claim = [this] { return send("WS_LegionBoss_GetAward_Req", R"({"BossId": 1})"); };
    // The request in between reaches the server while the role has no legion, so the time away is
    // noticed before joining again.
    const auto changeLegion = [this](int days) {
        leaveLegion(role());
        clock.now += days * kSecondsADay;
        ask("WS_Legion_GetSelfInfo_Req");
        joinLegion(role(), castLegions().front());
    };
    // The veteran's legion has this award ready without a fight.
    ASSERT_EQ(claim(), kServed);
    changeLegion(0);
    EXPECT_NE(claim(), kServed);
    // Seven days lead into another week from whichever weekday the clock began, so the same boss
    // pays again.
    changeLegion(7);
    EXPECT_EQ(claim(), kServed);
}

}  // namespace
