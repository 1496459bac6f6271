/*
 * Checks the rules that many services of the local server lean on: registering services and notes,
 * paying costs, the change of day, notices to the client, mail, the cast of opponents, and
 * starting and ending battles. Some tests call the server's functions directly on the role, others
 * go through requests. Notices are tested by sending a heart beat as a written frame and reading
 * the frames that come back through the session. The fixture signs in and then empties the list of
 * outdated things, so a test sees just the notices it causes itself.
 */
#include "base/text/qyLanguage.h"
#include "battle/Battle.h"
#include "battle/ECombatType.h"
#include "localserver/Calendar.h"
#include "localserver/Cast.h"
#include "localserver/Costs.h"
#include "localserver/Deeds.h"
#include "localserver/ServerTime.h"
#include "localserver/campaign/CampaignProgress.h"
#include "localserver/combat/SignedBattle.h"
#include "localserver/login/LoginAnswer.h"
#include "localserver/mail/Mailbox.h"
#include "protocol/arena/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/friends/Messages.h"
#include "tests/localserver/Nobody.h"
#include "tests/localserver/ServerFixture.h"

namespace {

using enum ECommonAwardType;
using testing::Contains, testing::ElementsAre, testing::IsEmpty, testing::IsSupersetOf, testing::Not,
    testing::SizeIs;

class SharedRules : public LocalServerTest {
protected:
    SharedRules() {
        enter();
        // Drops the notices left over from the login, which would otherwise mix with those that a
        // test expects after its first beat.
        role().outdated.clear();
    }
    /// The requests that the server tells its client to send, after a heart beat.
    std::vector<std::string> noticesAfterABeat() {
        heard.clear();
        // Goes through `receive` instead of `ask`, which returns the answer directly: notices are
        // frames of their own and arrive through the session's `send`, in `heard`.
        server->game().receive(session, writeFrame(MSG_ID::WS_Common_HeartBeat_Req, Value::record()));
        std::vector<std::string> asked;
        for (const Frame& frame : heard) {
            if (frame.id == MSG_ID::WS_SyncData_Ntf) asked.push_back(frame.body["SyncId"].text());
        }
        return asked;
    }

    ManualServerClock clock;
};

TEST_F(SharedRules, WhatIsRegisteredTwiceIsAnError) {
    // The friends' request already has its service. The extra parentheses keep the macro from
    // splitting its argument at the comma inside the braces.
    EXPECT_THROW((RegisterServices<kAlways>{{MSG_ID::WS_Friends_GetData_Req, acknowledge}}),
                 std::logic_error);
    EXPECT_THROW(Note<int>{"Mailbox"}, std::logic_error);
}

// Made once for the whole program, as a second note of the same name would throw.
const Note<std::vector<int>> kLuckyNumbers{"LuckyNumbers", Told::AtLogin};

TEST_F(SharedRules, NotesAreKeptUnopenedAndToldOnlyOnDemand) {
    kLuckyNumbers.of(role()).push_back(7);
    sendMail(role(), 1);
    // Two trips through a document. The role in the middle is written out again without its notes
    // having been opened, so it has to pass them on as it got them.
    const Role loaded(Role(role().document()).document());
    EXPECT_THAT(kLuckyNumbers.of(loaded), ElementsAre(7));
    EXPECT_EQ(loginAnswer(loaded)["LuckyNumbers"], Value::list({7}));
    // The mailbox is filled too, but it wasn't marked to be told at login.
    EXPECT_FALSE(loginAnswer(loaded).has("Mailbox"));
}

TEST_F(SharedRules, CostsArePaidWholeOrNotAtAll) {
    constexpr int kPills = 2020301;  // 50 of them
    // The role owns 5000 diamonds. The first row can pay its gold but lacks one diamond; the
    // second has to add up two prices in the same currency, 600000 together. In the third, 65536
    // times 65536 is 4294967296, which would wrap to 0 in 32 bits and look free. Twice 26 is 52,
    // more than the 50 pills, and the same number asked for as fragments doesn't find the pills. A
    // negative price would give gold away, and paying zero times is refused as well.
    const struct {
        std::vector<Award> costs;
        int times;
        EErrorCode lack;
    } refused[] = {
        {{{Gold, 0, 1}, {Diamond, -1, 5001}}, 1, EErrorCode::NotEnoughDiamond},
        {{{Gold, 0, 300000}, {Gold, -1, 300000}}, 1, EErrorCode::NotEnoughGold},
        {{{Food, 0, 65536}}, 65536, EErrorCode::NotEnoughFood},
        {{{Item, kPills, 26}}, 2, EErrorCode::NotEnoughItems},
        {{{HeroFrag, kPills, 1}}, 1, EErrorCode::NotEnoughItems},
        {{{Gold, 0, -5}}, 1, EErrorCode::IllegalRequest},
        {{{Gold, 0, 5}}, 0, EErrorCode::IllegalRequest},
    };
    const Value before = role().document();
    for (const auto& [costs, times, lack] : refused) {
        EXPECT_EQ(payCosts(role(), costs, times), lack);
        // Compares the whole role, so a part that was taken before the lack was noticed, such as
        // the one gold of the first row, would show.
        EXPECT_TRUE(role().document() == before);
    }

    // Twice 2500 diamonds and twice 25 pills is exactly what there is: having just enough must do,
    // and the emptied item leaves the bag.
    EXPECT_EQ(payCosts(role(), {{Diamond, -1, 2500}, {Item, kPills, 25}}, 2), std::nullopt);
    EXPECT_EQ(role().game.Wealth[Diamond], 0);
    EXPECT_FALSE(role().game.BagItemList.find(kPills));
    EXPECT_EQ(deedsToday(role(), Deed::SpendDiamonds), 5000);
}

TEST_F(SharedRules, ANewDayBeginsAtTheServersMidnightEvenInMidGame) {
    reportDeed(role(), Deed::MeetFriend, 10);
    role().game.Wealth.set(Tili, 3);
    const LevelChoice level{1, 10001, ELevelType::Normal};
    levelProgress(role(), level).FightCount = 2;
    EXPECT_THAT(noticesAfterABeat(), Contains("WS_DailyTask_GetData_Req"));
    // The client does as it was told, so the beat just before midnight can be expected to bring
    // nothing.
    ask("WS_DailyTask_GetData_Req");

    // The last second of the day; one second later the new day begins.
    clock.now = startOfDay(serverDay() + 1) - 1;
    EXPECT_THAT(noticesAfterABeat(), IsEmpty());
    EXPECT_EQ(deedsToday(role(), Deed::MeetFriend), 10);

    ++clock.now;
    EXPECT_THAT(noticesAfterABeat(), IsSupersetOf({"WS_SyncData_GameInfo_Req", "WS_GameLevel_GetData_Req",
                                                   "WS_DailyTask_GetData_Req"}));
    // Energy is raised from 3 to 120 and the fights of the level start again at 0, while the ten
    // meetings leave today's count but stay in the count of all time.
    EXPECT_EQ(role().game.Wealth[Tili], 120);
    EXPECT_EQ(levelProgress(role(), level).FightCount, 0);
    EXPECT_EQ(deedsToday(role(), Deed::MeetFriend), 0);
    EXPECT_EQ(deedsEver(role(), Deed::MeetFriend), 10);
    EXPECT_EQ(deedsToday(role(), Deed::StartDay), 1);
    EXPECT_THAT(noticesAfterABeat(), Not(Contains("WS_SyncData_GameInfo_Req"))) << "once";
}

TEST_F(SharedRules, WhatTheLoginLeavesOutIsAnnouncedOnce) {
    // A second login, this time without emptying the outdated things, so the notices it leaves are
    // still there to be counted.
    enter("guanyu");
    EXPECT_THAT(noticesAfterABeat(),
                testing::UnorderedElementsAre("WS_World_GetInfo_Req", "WS_WorldBoss_GetInfo_Req",
                                              "WS_Mail_GetList_Req", "WS_Friends_GetData_Req"));
    // Being told is enough: the client hasn't sent any of the four requests, and still they aren't
    // repeated.
    EXPECT_THAT(noticesAfterABeat(), IsEmpty());
}

TEST_F(SharedRules, MailIsAnnouncedAndReadable) {
    // Fetches the list first, so that the notice below can only be due to the new mail.
    ask("WS_Mail_GetList_Req");
    sendMail(role(), 2, {{Gold, 0, 500}});
    EXPECT_THAT(noticesAfterABeat(), ElementsAre("WS_Mail_GetList_Req"));
    const auto mails = readAs<std::vector<MailEntry>>(ask("WS_Mail_GetList_Req")["RetData"]["MailList"]);
    ASSERT_THAT(mails, Not(IsEmpty()));
    // The newest mail stands last.
    EXPECT_EQ(mails.back().Title.marked(), "竞技场每日奖励");
    EXPECT_THAT(readAwards(mails.back().AwardList), ElementsAre(Award{Gold, 0, 500}));
}

TEST_F(SharedRules, TheCastHasMatchesForEveryLevel) {
    for (const GameData& other : cast()) {
        EXPECT_THAT(waveOf(other).HeroList, SizeIs(5)) << other.BaseInfo.RoleName;
        // Compares addresses: looking up an id must lead to the very entry of the cast, not to a
        // copy.
        EXPECT_EQ(findInCast(other.BaseInfo.PlayerId), &other);
    }
    for (const int level : {10, 60, 110}) EXPECT_NEAR(castNear(level, 3).back()->BaseInfo.Level, level, 6);

    const auto wins = [&](const GameData& other) {
        return Battle::fight(battleAgainst(role(), other),
                             {.combatType = COMBAT_TYPE_LEVEL, .autoCombat = true})
            .isWon();
    };
    // The role has only just been made, so the last of the cast must be within a beginner's reach
    // and the first beyond it.
    EXPECT_TRUE(wins(cast().back()));
    EXPECT_FALSE(wins(cast().front()));
}

TEST_F(SharedRules, OnlyTheBattleThatWasStartedEndsAndOnlyOnce) {
    // Fixes the random seed of the battle, so that the reports below can name the right one or a
    // wrong one.
    const TestSwitches switches{.seed = 5};
    const MessageId arena = MSG_ID::WS_Arena_FightResult_Req;
    const Value nothing;
    Nobody others;
    // The start also fixes which request may end the battle and which terms come back with its
    // end, here the rank of 12.
    const Reply started = startBattle({MSG_ID::WS_Arena_FightStart_Req, role(), nothing, switches, others},
                                      battleAgainst(role(), *findInCast(901)), arena,
                                      Value::record({{"PlayerId", 901}, {"Rank", 12}}));
    EXPECT_EQ(started.data["BattleInfo"]["EnemyBaseInfo"][0]["PlayerId"].integer(), 901);

    const auto report = [&](MessageId id, int player, int seed, int result) {
        const Value body = Value::record({{"PlayerId", player}, {"RandomSeed", seed}, {"Result", result}});
        return endBattle({id, role(), body, switches, others});
    };
    // Four reports that are each wrong in one thing: the request, the opponent, the seed, the
    // result. None of them may use up the battle, or the right report after them would fail.
    EXPECT_FALSE(report(MSG_ID::WS_Friends_FightResult_Req, 901, 5, 3));
    EXPECT_FALSE(report(arena, 902, 5, 3));
    EXPECT_FALSE(report(arena, 901, 6, 3));
    EXPECT_FALSE(report(arena, 901, 5, 4));
    EXPECT_EQ(report(arena, 901, 5, 3).value().Terms["Rank"].integer(), 12);
    // The same report again: the battle ended with the first.
    EXPECT_FALSE(report(arena, 901, 5, 3));
}

TEST_F(SharedRules, ADuelLeavesTheTreasureItsEnergyForFightsThatCount) {
    role().notes.GodEnergy = 80;
    const Value opponent = Value::record({{"PlayerId", cast().back().BaseInfo.PlayerId}});
    // The result has to carry this seed back, or it wouldn't belong to the battle that was
    // started.
    const Value seed = ask("WS_Common_FightStart_Req", opponent)["RetData"]["BattleInfo"]["RandomSeed"];
    Value result = opponent;
    result.set("RandomSeed", seed);
    result.set("Result", 3);
    result.set("Energy", 10);
    // Signed last, because the signature is made from the result as it stands.
    sign(result);
    EXPECT_EQ(ask("WS_Common_FightResult_Req", result)["RetCode"].integer(), 0);
    // The result reports an energy of 10, yet the 80 from before the duel remain.
    EXPECT_EQ(role().notes.GodEnergy, 80);
}

}  // namespace
