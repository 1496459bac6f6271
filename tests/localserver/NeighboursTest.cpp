/*
 * Checks that people who play on one server meet each other and the cast: in rankings, in the
 * search, on the arena's ladder, in comments on heroes and in the chat. Two visitors stay
 * connected, and further ones come and go within a test. Requests go through Visitor::ask, while
 * levels, offers and ladders are written into the roles to bring about a situation. The later
 * tests move the clock and check that the cast has lived on in the meantime, at moments that don't
 * depend on who asks or how often.
 */
#include "localserver/Cast.h"
#include "localserver/Servers.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/legion/CastLegions.h"
#include "localserver/legion/Legion.h"
#include "localserver/rank/Ranking.h"
#include "protocol/arena/Messages.h"
#include "protocol/artifact/Messages.h"
#include "protocol/chat/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/friends/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/rank/Messages.h"
#include "tables/arena/qyArenaDailyAwardTable.h"
#include "tables/chat/ChatLimits.h"
#include "tables/hero/qyHeroTable.h"
#include "tests/localserver/TwoPlayers.h"
#include "tests/mailsOfKind.h"

// People and the cast live on one server.
namespace {

using testing::Contains;
using testing::Not;

class NeighboursTest : public TwoPlayersTest {
protected:
    // Some lists hold the players' cards themselves and others wrap them in PlayerBaseInfo; both
    // give the ids in the order of the list.
    static std::vector<ToldId> idsIn(const Value& list) {
        std::vector<ToldId> ids;
        for (const Value& entry : list.items())
            ids.push_back((entry.has("PlayerBaseInfo") ? entry["PlayerBaseInfo"] : entry)["PlayerId"]);
        return ids;
    }
    static Value ranking(Visitor& player, ERankType type) {
        return player.ask(MSG_ID::WS_Rank_Comm_Req, Value::record({{"RankType", type}}))["RetData"];
    }

    ManualServerClock clock;
};

TEST_F(NeighboursTest, PeopleAreRankedAmongEachOtherWhetherTheyAreThereOrNot) {
    ToldId away;
    {
        // The guest lives only in this block, so they have left before the ranking is asked for.
        // The heartbeat comes after the new level, so that it is written down.
        Visitor guest{*this, "sunquan"};
        away = guest.id();
        guest.role().game.BaseInfo.Level = 500;
        guest.ask(MSG_ID::WS_Common_HeartBeat_Req);
    }
    caocao.role().game.BaseInfo.Level = 400;
    caocao.ask(MSG_ID::WS_Common_HeartBeat_Req);
    // Levels 500 and 400 are above those of the cast, so the two people must be the first two.
    const Value levels = ranking(liubei, ERankType::Level);
    EXPECT_EQ(levels["RankList"][0]["PlayerBaseInfo"]["PlayerId"], away);
    EXPECT_EQ(levels["RankList"][1]["PlayerBaseInfo"]["PlayerId"], caocao.id());
    EXPECT_THAT(idsIn(liubei.ask(MSG_ID::WS_Rank_Hero_Req)["RetData"]["RankList"]), Contains(caocao.id()));
    EXPECT_THAT(idsIn(liubei.ask(MSG_ID::WS_ActivityAct_ArtifactWheelRank_Req)["RetData"]["RankList"]),
                Not(Contains(caocao.id())))
        << "who hasn't spun";

    const Value found =
        liubei.ask(MSG_ID::WS_Friends_Search_Req, Value::record({{"RoleName", "主公" + away.text()}}));
    EXPECT_THAT(idsIn(found["RetData"]["SearchList"]), testing::ElementsAre(away));
}

/// There is one ladder, on which a fight swaps two places.
TEST_F(NeighboursTest, PeopleMeetInTheArena) {
    // The places of both as this player sees them, counted from 0. Asked of either one, they must
    // be the same, as there is only one ladder. Somebody who isn't listed would get the length of
    // the list.
    const auto ranks = [&](Visitor& player) {
        player.ask(MSG_ID::WS_Arena_GetData_Req);
        const auto ids = idsIn(player.ask(MSG_ID::WS_Rank_Arena_Req)["RetData"]["RankList"]);
        const auto placeOf = [&](Visitor& one) { return std::ranges::find(ids, one.id()) - ids.begin(); };
        return std::pair(placeOf(liubei), placeOf(caocao));
    };
    // Fights and reports in one go. The body of the first request grows into that of the second,
    // and the signature, made with the attacker's id and ticket, is added when everything else is
    // in. With 3 stars the attacker wins, with 0 they lose.
    const auto fight = [&](Visitor& attacker, const ToldId& opponent, int stars) {
        Value result = Value::record({{"PlayerId", opponent}});
        const Value battle = attacker.ask(MSG_ID::WS_Arena_FightStart_Req, result)["RetData"]["BattleInfo"];
        result.set("RandomSeed", battle["RandomSeed"]).set("Result", stars).set("Energy", 0);
        result.set("ResultInfo", Value::list({Value::list(), Value::list()}));
        result.set("Sign",
                   qyUtil::fightResultReqSign(result, attacker.id(), attacker.ticket["Ticket"].text()));
        return refusal(attacker.ask(MSG_ID::WS_Arena_FightResult_Req, result));
    };
    // Replaces the attacker's offers by a single one, with the rank that the opponent holds at
    // this moment.
    const auto offer = [](const ToldId& opponent, Visitor& to) {
        kArenaLadder.of(to.role()).Offers = {{opponent, arenaRankOf(to.role(), opponent)}};
    };
    // caocao comes in at place 4 and pushes everybody from there on down by one, so liubei moves
    // from 8 to 9.
    enterArena(liubei.role(), 8);
    enterArena(caocao.role(), 4);
    EXPECT_EQ(ranks(liubei), std::pair(9L, 4L));
    EXPECT_EQ(ranks(caocao), std::pair(9L, 4L));

    // Both choose an opponent, and one of them is beaten before they fight.
    const ToldId chosen = kArenaLadder.of(caocao.role()).Offers.front().PlayerId;
    offer(caocao.id(), liubei);
    EXPECT_EQ(fight(liubei, caocao.id(), 3), kServed);
    // The winner takes the place of the beaten one and the other way round; nobody between them
    // moves.
    EXPECT_EQ(ranks(liubei), std::pair(4L, 9L));
    EXPECT_EQ(ranks(caocao), std::pair(4L, 9L));
    // Asking again may bring new offers, and caocao's own place has changed as well. The opponent
    // chosen before all that must still be accepted.
    for (int again = 0; again < 3; ++again) caocao.ask(MSG_ID::WS_Arena_GetData_Req);
    EXPECT_EQ(fight(caocao, chosen, 0), kServed) << "whom the client still shows";

    for (const bool isAttacker : {true, false}) {
        Visitor& player = isAttacker ? liubei : caocao;
        const Value records = player.ask(MSG_ID::WS_Arena_RecordList_Req)["RetData"]["RecordList"];
        // caocao has fought somebody else since, yet the last entry is the first fight, the one
        // between the two.
        const Value& met = records[records.size() - 1];
        EXPECT_EQ(met["PlayerBaseInfo"]["PlayerId"], (isAttacker ? caocao : liubei).id());
        EXPECT_EQ(met["Result"].integer(), isAttacker ? 1 : 0);
        // From place 9 to 4 are five ranks up for the one and five down for the other.
        EXPECT_EQ(met["ChangeRank"].integer(), isAttacker ? 5 : -5);
    }

    // Each evening is paid by the rank that was held then, also to who is beaten before they come back.
    clock.now += kSecondsADay;
    offer(liubei.id(), caocao);
    caocao.ask(MSG_ID::WS_Common_HeartBeat_Req);
    // Ranks count from 1, so place 4 is rank 5. It was held in the evening, before caocao wins
    // below, and liubei hasn't asked for anything since; the mail must still pay for rank 5.
    EXPECT_EQ(kArena.of(liubei.role()).ArenaBaseInfo.Rank, 5);
    EXPECT_EQ(fight(caocao, liubei.id(), 3), kServed);
    const auto paid = mailsOfKind(liubei.role(), 2);
    ASSERT_FALSE(paid.empty());
    EXPECT_EQ(readAwards(paid.back().AwardList), g_ArenaDailyAwardTable.getRankAwards(5));
}

/// Earlier versions kept an arena for each player, and several could be first.
TEST_F(NeighboursTest, EverybodyBringsTheirPlaceIntoTheSharedArena) {
    // Both claim place 2 on a ladder of their own, among the same cast. In the shared one liubei
    // gets it, caocao comes right behind, and the member of the cast who stood at 2 moves on to 4.
    for (Visitor* player : {&liubei, &caocao}) {
        std::vector<ToldId>& own = kArenaLadder.of(player->role()).Places;
        for (const GameData& other : cast()) own.push_back(other.BaseInfo.PlayerId);
        own.insert(own.begin() + 2, player->id());
    }
    const auto ids = idsIn(liubei.ask(MSG_ID::WS_Rank_Arena_Req)["RetData"]["RankList"]);
    EXPECT_EQ(ids[2], liubei.id());
    EXPECT_EQ(ids[3], caocao.id());
    EXPECT_EQ(ids[4], cast()[2].BaseInfo.PlayerId);
}

TEST_F(NeighboursTest, PeopleReadAndLikeEachOthersWordsOnAHero) {
    const int heroId = 2002;
    caocao.role().game.BaseInfo.VipLevel = liubei.role().game.BaseInfo.VipLevel = 5;
    // Finds the comment by its text, as the cast may have written others on the same hero. Without
    // a match the value is empty, and the comparison of names fails.
    const auto comment = [&](Visitor& reader) {
        const Value all = reader.ask(MSG_ID::WS_HeroComment_PullComment_Req,
                                     Value::record({{"HeroTemplateId", heroId}}))["RetData"]["CommentList"];
        const auto found = std::ranges::find(all.items(), "a friend indeed",
                                             [](const Value& one) { return one["Content"].text(); });
        return found == all.items().end() ? Value() : *found;
    };
    caocao.ask(MSG_ID::WS_HeroComment_AddComment_Req,
               Value::record({{"HeroTemplateId", heroId}, {"Content", "a friend indeed"}}));
    ASSERT_EQ(comment(liubei)["RoleName"].text(), caocao.role().game.BaseInfo.RoleName);

    const Value thumb = Value::record({{"HeroTemplateId", heroId}, {"UUID", comment(liubei)["UUID"]}});
    EXPECT_FALSE(liubei.ask(MSG_ID::WS_HeroComment_Thumb_Req, thumb).has("RetCode"));
    EXPECT_TRUE(liubei.ask(MSG_ID::WS_HeroComment_Thumb_Req, thumb).has("RetCode")) << "once is enough";
    // The count is the same for whoever reads, while hasThumb speaks of the reader alone: caocao
    // sees one thumb and hasn't given it.
    EXPECT_EQ(comment(caocao)["ThumbCnt"].integer(), 1);
    EXPECT_EQ(comment(caocao)["hasThumb"].integer(), 0) << "it was the other one";
}

TEST_F(NeighboursTest, NobodyLivesOnTwoServers) {
    for (const GameData& other : cast()) EXPECT_EQ(serverOf(other), kOwnServer);
    // Those from abroad aren't in any legion here, so none of them may turn up among the members
    // of one.
    for (const GameData& other : castAbroad()) {
        EXPECT_NE(serverOf(other), kOwnServer);
        EXPECT_EQ(legionOf(other), nullptr);
    }
    EXPECT_EQ(serverOf(liubei.role().game), kOwnServer);
}

TEST_F(NeighboursTest, TheCastDoesThingsAtTheSameMomentsHoweverOftenOneAsks) {
    const GameData& other = cast().front();
    const std::int64_t from = clock.now, to = from + 10 * kSecondsADay;
    // At 2.5 a day, ten days make 25 moments.
    const auto all = momentsOf(other, 2.5, from, to);
    EXPECT_EQ(all.size(), 25u);
    std::vector<std::int64_t> piecewise;
    for (std::int64_t at = from; at < to; at += 1800) {
        // A span leaves out its beginning and includes its end. So spans that join miss nothing
        // and count nothing twice, and 480 half hours give the same list as ten days at once.
        for (const std::int64_t time : momentsOf(other, 2.5, at, at + 1800)) {
            EXPECT_GT(time, at);
            EXPECT_LE(time, at + 1800);
            piecewise.push_back(time);
        }
    }
    EXPECT_EQ(piecewise, all);
}

// Nobody asks for anything during the three days. A single heartbeat afterwards has to make up for
// the donations of the members and the spins on the wheel.
TEST_F(NeighboursTest, LifeGoesOnWhileThePlayerLooksOnOrIsAway) {
    joinLegion(liubei.role(), castLegions().front());
    const auto given = [&] {
        int sum = 0;
        for (const LegionMember& member : kLegion.of(liubei.role()).Members) sum += member.Donate;
        return sum;
    };
    const auto spins = [&] {
        return liubei.ask(MSG_ID::WS_ActivityAct_ArtifactWheelRank_Req)["RetData"]["RankList"][0]["RunCount"]
            .integer();
    };
    const int before = given(), spun = spins();
    clock.now += 3 * kSecondsADay;
    liubei.ask(MSG_ID::WS_Common_HeartBeat_Req);
    EXPECT_GT(given(), before);
    EXPECT_GT(spins(), spun);
    const Legion& legion = kLegion.of(liubei.role());
    // The newest entry comes first, so the last one is the oldest. It must be more than a day old:
    // if all that was made up for had been noted at the moment of the heartbeat, it would bear the
    // present time.
    EXPECT_TRUE(std::ranges::is_sorted(legion.Log, std::greater(), &LegionLogEntry::Tm));
    EXPECT_LT(legion.Log.back().Tm, clock.now - kSecondsADay) << "at the hours when they did it";
}

TEST_F(NeighboursTest, TheChannelsAreNeverSilentAndTellWhatIsRare) {
    // The record of the chat is sent on arrival, so the same player comes in once more each time.
    const auto record = [&] {
        Visitor again{*server, liubei.ticket};
        return again.hear(MSG_ID::WS_ChatRecord_Ntf).front()["RetData"];
    };
    for (int day = 0; day < 3; ++day, clock.now += kSecondsADay) {
        const Value told = record();
        EXPECT_GT(told["ChatWorldRecord"].size(), 3u) << day;
        // Speakers need the VIP level for what they use, the horn or the plain channel, just as
        // players do.
        for (const Value& line : told["ChatWorldRecord"].items())
            EXPECT_GE(line["SenderVipLevel"].integer(),
                      line["IsHorn"].integer() ? kHornVipLevel : kChatVipLevel);
        EXPECT_GT(told["ChatSystemRecord"].size(), 1u) << day;
        EXPECT_LT(told["ChatSystemRecord"].size(), 30u) << day;
        // A percent sign would mean that a placeholder in the text hasn't been filled in.
        for (const Value& line : told["ChatSystemRecord"].items())
            EXPECT_THAT(line["ChatMsg"].text(), Not(testing::AnyOf("", testing::HasSubstr("%"))));
    }

    // Takes out what has come until now, so that only the messages of the following day are
    // counted.
    caocao.hear(MSG_ID::WS_Scroll_Ntf);
    int heard = 0;
    // One heartbeat for each of the 1440 minutes, as an onlooker would send them. The messages are
    // taken out each time and added up.
    for (int minute = 0; minute < 24 * 60; ++minute, clock.now += 60) {
        caocao.ask(MSG_ID::WS_Common_HeartBeat_Req);
        heard += static_cast<int>(caocao.hear(MSG_ID::WS_Scroll_Ntf).size());
    }
    EXPECT_GT(heard, 8);
    EXPECT_LT(heard, 40) << "of what is told to all, there isn't much in a day";
}

}  // namespace
