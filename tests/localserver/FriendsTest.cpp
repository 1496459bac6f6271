/*
 * Plays friendships, gifts and friend bosses between veterans on one server, where one player's
 * request shows in the other's role, notices or mails. Notices wait until they are heard, so the
 * helpers clear them at the right moments and some tests drop those of the arrival by hand. A boss
 * is found by sweeping a level. A fight against it has two halves, a start and a signed report,
 * and several tests put something between the two. The clock moves only where a test moves it.
 */
#include "base/util/BattleSign.h"
#include "localserver/Cast.h"
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "localserver/friends/Friendships.h"
#include "localserver/mail/Mailbox.h"
#include "protocol/campaign/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/records/FriendBoss.h"
#include "tests/localserver/TwoPlayers.h"
#include "tests/mailsOfKind.h"

namespace {

using namespace MSG_ID;
using testing::IsEmpty;
using testing::SizeIs;

/// Two veterans, who don't know each other yet.
class FriendsTest : public testing::Test, public FreshServer {
protected:
    static Value of(const Visitor& player) {
        return Value::record({{"PlayerId", const_cast<Visitor&>(player).id()}});
    }
    /// Whether the client was told to ask for its friends again since the last call.
    static bool isToldOfFriends(Visitor& player) {
        // The heartbeat gives the server an occasion to deliver its notices, which are then
        // searched for the one about friends. Asking for the data afterwards settles it, so that
        // the next call sees only what is new.
        player.ask(WS_Common_HeartBeat_Req);
        const bool isTold = std::ranges::any_of(player.hear(WS_SyncData_Ntf), [](const Value& notice) {
            return notice["SyncId"].text() == "WS_Friends_GetData_Req";
        });
        player.ask(WS_Friends_GetData_Req);
        return isTold;
    }
    // Level -1 stands for no friendship at all.
    static Friendship friendship(Visitor& player, Visitor& with) {
        const Friend* found = findFriend(player.role(), with.id());
        return found ? found->FriendsBaseData : Friendship{.Level = -1};
    }
    void makeFriends() {
        liubei.ask(WS_Friends_Apply_Req, of(caocao));
        caocao.ask(WS_Friends_ApplyPass_Req, of(liubei));
        // Clears the notices of the new friendship on both sides, so that a test hears only of
        // what it does itself.
        isToldOfFriends(liubei);
        isToldOfFriends(caocao);
    }
    /// What the player is told of it.
    static Value findBoss(Visitor& player) {
        const Value sweep =
            Value::record({{"ForceId", 1}, {"LevelId", 10003}, {"LevelType", 1}, {"Count", 10}});
        EXPECT_EQ(refusal(player.ask(WS_GameLevel_SaoDang_Req, sweep)), kServed);
        // Each sweep must bring exactly one notice of a boss, and hearing it removes it, so the
        // next call counts afresh. If none came, the test fails but goes on with an empty value,
        // instead of reading an entry that isn't there.
        const std::vector<Value> heard = player.hear(WS_FriendsBoss_GetBossInfo_Ack);
        EXPECT_THAT(heard, SizeIs(1));
        return heard.empty() ? Value() : heard[0]["RetData"]["BossInfo"];
    }
    /// Takes so much from liubei's, and answers how it is then.
    Value fightBoss(Visitor& player, double percent) {
        beginFight(player);
        return endFight(player, percent);
    }
    Value liubeisBoss() { return Value::record({{"BossRoleId", liubei.id()}, {"LevelIndex", 1}}); }
    void beginFight(Visitor& player) { player.ask(WS_FriendsBoss_FightStart_Req, liubeisBoss()); }
    // The signature comes last, over the fields set before, and is made with the player's own id
    // and ticket.
    Value endFight(Visitor& player, double percent) {
        Value result = liubeisBoss().set("HpPercent", percent).set("HurtHp", 1000);
        result.set("Sign", qyUtil::fightResultReqSign(result, player.id(), player.ticket["Ticket"].text()));
        return player.ask(WS_FriendsBoss_FightResult_Req, result)["RetData"]["BossInfo"];
    }

    ManualServerClock clock;
    // Stands before the visitors because members are initialised in this order, and both have to
    // come as veterans.
    const Start start_ = server->game().start = Start::Veteran;
    Visitor liubei{*this, "liubei"};
    Visitor caocao{*this, "caocao"};
};

TEST_F(FriendsTest, PeopleAskEachOtherAndPart) {
    EXPECT_EQ(refusal(caocao.ask(WS_Friends_ApplyPass_Req, of(liubei))), EErrorCode::IllegalRequest)
        << "nobody makes a friend who hasn't asked";

    EXPECT_EQ(refusal(liubei.ask(WS_Friends_Apply_Req, of(caocao))), kServed);
    // Asking again is served but adds no second entry, as the count below shows.
    EXPECT_EQ(refusal(liubei.ask(WS_Friends_Apply_Req, of(caocao))), kServed);
    EXPECT_TRUE(isToldOfFriends(caocao));
    const Value asked = caocao.ask(WS_Friends_GetData_Req)["RetData"]["FriendsApplyList"];
    EXPECT_EQ(std::ranges::count(asked.items(), liubei.id(),
                                 [](const Value& one) { return ToldId(one["PlayerBaseInfo"]["PlayerId"]); }),
              1);

    const Value made = caocao.ask(WS_Friends_ApplyPass_Req, of(liubei))["RetData"]["FriendsDetail"];
    EXPECT_EQ(made["PlayerBaseInfo"]["RoleName"].text(), liubei.role().game.BaseInfo.RoleName);
    EXPECT_EQ(made["PlayerBaseInfo"]["Online"].integer(), 1);
    EXPECT_TRUE(isToldOfFriends(liubei));
    EXPECT_TRUE(isFriend(liubei.role(), caocao.id()));
    EXPECT_TRUE(isFriend(caocao.role(), liubei.id()));
    EXPECT_NE(refusal(liubei.ask(WS_Friends_Apply_Req, of(caocao))), kServed);

    EXPECT_EQ(
        liubei.ask(WS_Friends_Delete_Req, of(caocao))["RetData"]["FriendsBaseInfo"]["DelCount"].integer(), 1);
    EXPECT_TRUE(isToldOfFriends(caocao));
    EXPECT_FALSE(isFriend(caocao.role(), liubei.id()));
}

TEST_F(FriendsTest, AFullListTakesNobody) {
    // Sent while there is still room: with a full list caocao's own request would be refused, and
    // liubei would have nothing to accept.
    caocao.ask(WS_Friends_Apply_Req, of(liubei));
    for (const GameData& other : cast()) befriend(caocao.role(), other.BaseInfo.PlayerId);
    const Value stranger = Value::record({{"PlayerId", 4711}});
    EXPECT_EQ(refusal(caocao.ask(WS_Friends_Apply_Req, stranger)), EErrorCode::FriendsFull);
    EXPECT_EQ(refusal(liubei.ask(WS_Friends_ApplyPass_Req, of(caocao))), EErrorCode::OtherFriendsFull);
}

TEST_F(FriendsTest, AGiftIsGivenAndTakenOnceADay) {
    makeFriends();
    const auto points = [&] { return caocao.role().game.Wealth[ECommonAwardType::FriendPoint]; };
    const double before = points();
    EXPECT_EQ(refusal(caocao.ask(WS_Friends_GetFriendPoint_Req, of(liubei))), EErrorCode::NoneToTake);
    EXPECT_EQ(refusal(liubei.ask(WS_Friends_GiveFriendPoint_Req, of(caocao))), kServed);
    EXPECT_EQ(refusal(liubei.ask(WS_Friends_GiveFriendPoint_Req, of(caocao))), EErrorCode::NoneToGive);
    EXPECT_TRUE(isToldOfFriends(caocao));
    EXPECT_EQ(refusal(caocao.ask(WS_Friends_GetFriendPoint_Req, of(liubei))), kServed);
    EXPECT_EQ(refusal(caocao.ask(WS_Friends_GetFriendPoint_Req, of(liubei))), EErrorCode::NoneToTake);
    EXPECT_EQ(points(), before + 10);

    liubei.ask(WS_Friends_Delete_Req, of(caocao));
    makeFriends();
    EXPECT_EQ(refusal(liubei.ask(WS_Friends_GiveFriendPoint_Req, of(caocao))), EErrorCode::NoneToGive)
        << "they have only made up";

    clock.now += kSecondsADay;
    EXPECT_EQ(refusal(liubei.ask(WS_Friends_GiveFriendPoint_Req, of(caocao))), kServed);
    EXPECT_EQ(refusal(caocao.ask(WS_Friends_GetFriendPointAll_Req)), kServed);
    // 10 from the first day and 10 from liubei now make 20; what is above that comes from the
    // cast.
    EXPECT_GT(points(), before + 20) << "the cast has given too";
    EXPECT_EQ(refusal(caocao.ask(WS_Friends_GetFriendPointAll_Req)), EErrorCode::NoneToTake);
}

TEST_F(FriendsTest, TheGiftsOfSeveralDaysAllArrive) {
    makeFriends();
    const auto points = [&] { return caocao.role().game.Wealth[ECommonAwardType::FriendPoint]; };
    const auto give = [&] {
        EXPECT_EQ(refusal(liubei.ask(WS_Friends_GiveFriendPoint_Req, of(caocao))), kServed);
    };
    const auto take = [&] {
        EXPECT_EQ(refusal(caocao.ask(WS_Friends_GetFriendPoint_Req, of(liubei))), kServed);
    };
    const double before = points();
    // This gift is left until the next day, when it is taken before that day's own is given: twice
    // 10.
    give();
    clock.now += kSecondsADay;
    take();
    give();
    take();
    EXPECT_EQ(points(), before + 20) << "yesterday's and today's";
    // Two gifts in a row stay untaken, and one request then takes both: 20 more, 40 in all.
    for (int day = 0; day < 2; ++day) {
        clock.now += kSecondsADay;
        give();
    }
    take();
    EXPECT_EQ(points(), before + 40);

    clock.now += kSecondsADay;
    give();
    kFriends.of(caocao.role()).FriendPointCount = 1000;  // more than a day allows
    // The gift can't be taken any more today, so when the friendship ends, its 10 points come by
    // mail.
    liubei.ask(WS_Friends_Delete_Req, of(caocao));
    const MailEntry& last = kMailbox.of(caocao.role()).MailList.back();
    EXPECT_EQ(readAwards(last.AwardList), (std::vector<Award>{{ECommonAwardType::FriendPoint, 0, 10}}));
}

TEST_F(FriendsTest, WhatOneDoesBothRemember) {
    makeFriends();
    const double diamonds = liubei.role().game.Wealth[ECommonAwardType::Diamond];
    const Value flowers = of(caocao).set("ActionType", 5);
    const Value detail = liubei.ask(WS_Friends_Action_Req, flowers)["RetData"]["FriendsDetail"];
    EXPECT_EQ(detail["ActionList"][0]["ActionValue"].integer(), 10);
    EXPECT_EQ(liubei.role().game.Wealth[ECommonAwardType::Diamond], diamonds - 20);
    EXPECT_EQ(refusal(liubei.ask(WS_Friends_Action_Req, flowers)), EErrorCode::MetFriendToday);
    EXPECT_EQ(deedsToday(liubei.role(), Deed::MeetFriend), 1);

    // The deed is in caocao's list under liubei's id and its 10 points count for caocao too, but
    // the number of actions belongs to whoever acted.
    EXPECT_EQ(findFriend(caocao.role(), liubei.id())->ActionList.front().PlayerId, liubei.id());
    EXPECT_EQ(friendship(caocao, liubei).Friendly, 10);
    EXPECT_EQ(friendship(caocao, liubei).ActionCount, 0) << "caocao hasn't done anything yet";
    for (const int type : {0, 7, 8})
        EXPECT_NE(refusal(caocao.ask(WS_Friends_Action_Req, of(liubei).set("ActionType", type))), kServed)
            << type;

    // The first level ends at 50.
    findFriend(caocao.role(), liubei.id())->FriendsBaseData.Friendly = 45;
    // Type 6 adds 20: 45 and 20 make 65, of which 50 complete the level and 15 carry over.
    caocao.ask(WS_Friends_Action_Req, of(liubei).set("ActionType", 6));
    EXPECT_EQ(friendship(caocao, liubei).Level, 1);
    EXPECT_EQ(friendship(caocao, liubei).Friendly, 15);
}

TEST_F(FriendsTest, FriendsOfTheCastHelpAgainstABoss) {
    findBoss(liubei);
    // Leaves exactly the four helpers added below, whatever friends the veteran came with.
    kFriends.of(liubei.role()).List.clear();
    liubei.hear(WS_FriendsBoss_GetInfo_Ack);  // of the arrival
    for (std::size_t i = 0; i < 4; ++i) befriend(liubei.role(), cast()[i].BaseInfo.PlayerId);
    // The minutes add up, so the last question comes 50 minutes after the first. 8 percent are
    // gone after ten minutes and 16 by the end.
    const auto lifeAfter = [this](int minutes) {
        clock.now += minutes * 60;
        const Value bosses = liubei.ask(WS_FriendsBoss_GetInfo_Req)["RetData"]["BossInfo"]["BossList"];
        return bosses.entryWith("BossRoleId", liubei.id())["HpPercent"].number();
    };
    EXPECT_EQ(lifeAfter(0), 100);
    EXPECT_EQ(lifeAfter(10), 92);
    EXPECT_EQ(lifeAfter(40), 84) << "each once";
}

TEST_F(FriendsTest, WhoeverTakesTheLastOfABossBeatsIt) {
    findBoss(liubei);
    makeFriends();
    // Compared exactly: the rest has to be the very double that 97.942 stands for, so that taking
    // this much next leaves nothing.
    EXPECT_EQ(fightBoss(caocao, 2.058)["HpPercent"].number(), 97.942);
    const Value beaten = fightBoss(liubei, 97.942);
    EXPECT_EQ(beaten["Killed"].integer(), 1);
    EXPECT_EQ(beaten["KillerId"].whole(), liubei.id());
    for (Visitor* player : {&liubei, &caocao}) {
        EXPECT_EQ(kMailbox.of(player->role()).MailList.back().Title.written()["Data"].text(),
                  "mailList.title.5")
            << "all who took part are paid";
    }
}

TEST_F(FriendsTest, OfTwoBossesFoundInTheSameSecondTheLatestIsFought) {
    // The clock doesn't move between the two, so their times can't tell them apart.
    for (int found = 0; found < 2; ++found) findBoss(liubei);
    liubei.hear(WS_FriendsBoss_GetInfo_Ack);  // of the arrival
    Value fight = Value::record({{"BossRoleId", liubei.id()}, {"LevelIndex", 1}});
    liubei.ask(WS_FriendsBoss_FightStart_Req, fight);
    fight.set("HpPercent", 30).set("HurtHp", 1000);
    fight.set("Sign", qyUtil::fightResultReqSign(fight, liubei.id(), liubei.ticket["Ticket"].text()));
    liubei.ask(WS_FriendsBoss_FightResult_Req, fight);
    const Value bosses = liubei.ask(WS_FriendsBoss_GetInfo_Req)["RetData"]["BossInfo"]["BossList"];
    EXPECT_EQ(bosses.entryWith("BossRoleId", liubei.id())["HpPercent"].number(), 70)
        << "what is told is what was hurt";
}

TEST_F(FriendsTest, TheNextBossHasTheLifeThatTheLastOneHadLeft) {
    makeFriends();
    const auto lifeOfNext = [&] { return findBoss(liubei)["HpPercent"].number(); };
    findBoss(liubei);
    // 50 and 26 leave 24 of the boss's 100, and that is where the next one starts.
    fightBoss(liubei, 50);
    fightBoss(caocao, 26);
    const Value next = findBoss(liubei);
    EXPECT_EQ(next["HpPercent"].number(), 24);
    EXPECT_EQ(next["FightCount"].integer(), 0) << "who has fought the last one may fight this one";
    EXPECT_EQ(lifeOfNext(), 100) << "a strong one is another";
    // The strong boss found meanwhile doesn't replace the other: level index 1 still leads to the
    // one with 24 left.
    EXPECT_EQ(fightBoss(caocao, 24)["Killed"].integer(), 1);
    EXPECT_EQ(lifeOfNext(), 100) << "the last one was beaten";
    fightBoss(liubei, 50);
    clock.now += 2 * 3600;
    EXPECT_EQ(lifeOfNext(), 100) << "the last one has gone";
}

TEST_F(FriendsTest, WhoHurtTheLastBossIsPaidOnceForTheNext) {
    makeFriends();
    findBoss(liubei);
    // Leaves 10 percent, which pass to the next boss.
    fightBoss(liubei, 90);
    findBoss(liubei);
    const auto timesPaid = [](Visitor& player) { return mailsOfKind(player.role(), 5).size(); };
    // Begun before caocao's blow and ended after it. By then liubei has been paid for the fall, so
    // the late report must not pay again.
    beginFight(liubei);
    EXPECT_EQ(fightBoss(caocao, 10)["Killed"].integer(), 1);
    EXPECT_EQ(timesPaid(liubei), 1U) << "most of its life was taken from the one before";
    endFight(liubei, 10);
    for (Visitor* player : {&liubei, &caocao}) EXPECT_EQ(timesPaid(*player), 1U);
}

TEST_F(FriendsTest, AFightCountsForTheNextBossThatGoesOnWithTheLifeOfItsOwn) {
    makeFriends();
    findBoss(liubei);
    const Value toLiubeis = Value::record({{"BossRoleId", liubei.id()}, {"LevelIndex", 1}});
    EXPECT_EQ(refusal(caocao.ask(WS_FriendsBoss_FightStart_Req, toLiubeis)), kServed);
    clock.now += 60;
    // Found between the start and the report. The 70 percent hit the new boss, which has taken
    // over the full life of the first, so both players see 30.
    findBoss(liubei);
    Value report = Value(toLiubeis).set("HpPercent", 70).set("HurtHp", 1000);
    report.set("Sign", qyUtil::fightResultReqSign(report, caocao.id(), caocao.ticket["Ticket"].text()));
    EXPECT_EQ(refusal(caocao.ask(WS_FriendsBoss_FightResult_Req, report)), kServed);
    for (Visitor* player : {&liubei, &caocao}) {
        player->hear(WS_FriendsBoss_GetInfo_Ack);  // of the arrival
        const Value bosses = player->ask(WS_FriendsBoss_GetInfo_Req)["RetData"]["BossInfo"]["BossList"];
        const Value own = bosses.entryWith("BossRoleId", liubei.id());
        EXPECT_EQ(own["HpPercent"].number(), 30) << "the next one";
    }
}

TEST_F(FriendsTest, WhoStruckABossIsPaidOnceForItsFallWhateverIsFoundMeanwhile) {
    Visitor sunquan{*this, "sunquan"};
    makeFriends();
    befriend(sunquan.role(), liubei.id());
    // The test's own account of what should be paid. One entry stands for a weak boss together
    // with those that take over its life, so its fall is counted once.
    struct Boss {
        std::set<Visitor*> struckBy;
        bool isBeaten = false;
    };
    std::vector<Boss> bosses(1);
    std::map<Visitor*, std::size_t> fights;
    // Enough for all the sweeps, so that finding a boss isn't refused for want of either.
    for (const auto spent : {ECommonAwardType::Tili, ECommonAwardType::Sweep})
        liubei.role().game.Wealth.set(spent, 1e6);
    findBoss(liubei);
    // The standard fixes this generator's sequence for a given seed, so the same steps come with
    // each run.
    std::mt19937 dice(1);
    for (int step = 0; step < 200; ++step) {
        // 200 steps of 10 seconds make 2000 seconds. A boss is still there after 50 minutes in a
        // test above, so none ends by time here.
        clock.now += 10;
        Visitor& player = *std::array{&liubei, &caocao, &sunquan}[dice() % 3];
        if (dice() % 5 == 0) {
            const bool isStrong = findBoss(liubei)["BossDegree"].integer() == 2;
            // A strong boss is left out of the account, and a weak one starts a new entry only if
            // the last was beaten.
            if (!isStrong && bosses.back().isBeaten) bosses.emplace_back();
        } else if (const auto fight = fights.extract(&player)) {
            // The entry is the one that was current when the fight began, even if more have been
            // added since. An index is kept rather than a reference, as a growing vector moves its
            // elements.
            Boss& boss = bosses[fight.mapped()];
            boss.struckBy.insert(&player);
            boss.isBeaten |= endFight(player, 10 + dice() % 60)["Killed"].integer() == 1;
        } else if (refusal(player.ask(WS_FriendsBoss_FightStart_Req, liubeisBoss())) == kServed) {
            fights[&player] = bosses.size() - 1;
        }
    }
    // Makes sure that enough bosses fell for the counts below to mean something.
    EXPECT_GT(bosses.size(), 5U);
    for (Visitor* player : {&liubei, &caocao, &sunquan}) {
        // One mail for each beaten boss that the player struck, however many fights it took.
        const auto falls = std::ranges::count_if(
            bosses, [&](const Boss& boss) { return boss.isBeaten && boss.struckBy.contains(player); });
        EXPECT_EQ(std::ssize(mailsOfKind(player->role(), 5)), falls);
    }
}

TEST_F(FriendsTest, FriendsHearOfABossAndMayFightIt) {
    findBoss(liubei);
    EXPECT_THAT(caocao.hear(WS_FriendsBoss_GetBossInfo_Ack), IsEmpty()) << "they aren't friends";
    const Value toLiubeis = Value::record({{"BossRoleId", liubei.id()}, {"LevelIndex", 1}});
    EXPECT_EQ(refusal(caocao.ask(WS_FriendsBoss_FightStart_Req, toLiubeis)), EErrorCode::FriendBossGone);

    makeFriends();
    // The boss was found before they became friends and may be fought all the same. The parting
    // that follows falls between the start and the report.
    EXPECT_EQ(refusal(caocao.ask(WS_FriendsBoss_FightStart_Req, toLiubeis)), kServed);
    liubei.ask(WS_Friends_Delete_Req, of(caocao));
    Value report = Value(toLiubeis).set("HpPercent", 1).set("HurtHp", 1000);
    report.set("Sign", qyUtil::fightResultReqSign(report, caocao.id(), caocao.ticket["Ticket"].text()));
    EXPECT_EQ(refusal(caocao.ask(WS_FriendsBoss_FightResult_Req, report)), kServed)
        << "a fight counts though the friendship has ended";

    makeFriends();
    findBoss(caocao);
    const auto heard = liubei.hear(WS_FriendsBoss_GetBossInfo_Ack);
    // Stops on failure, since the next line reads the first entry.
    ASSERT_THAT(heard, SizeIs(1));
    EXPECT_EQ(heard[0]["RetData"]["BossInfo"]["BossRoleId"], caocao.id());

    clock.now += 3600;
    EXPECT_EQ(refusal(caocao.ask(WS_FriendsBoss_FightStart_Req, toLiubeis)), EErrorCode::FriendBossGone);
}

}  // namespace
