/*
 * Has two players of one server ask for the same shared lists and expects the same rows in the
 * same order. `lists` names the requests, `told` fetches one list for one player without the field
 * that depends on the asker, and the main test compares the two after each step of a small story.
 * Two more tests check that a player who stays away is still listed after a restart, and that a
 * newly served ranking request can't be left out of the table unnoticed.
 */
#include "base/util/Durations.h"
#include "localserver/arena/ArenaLadder.h"
#include "localserver/rank/Ranking.h"
#include "protocol/activity/Messages.h"
#include "protocol/arena/Messages.h"
#include "protocol/artifact/Messages.h"
#include "protocol/combat/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/crossserver/Messages.h"
#include "protocol/hero/Messages.h"
#include "protocol/kingroad/Messages.h"
#include "protocol/legion/Messages.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/rank/Messages.h"
#include "protocol/tower/Messages.h"
#include "protocol/world/Messages.h"
#include "tests/localserver/TwoPlayers.h"

// What people share is the same for whoever asks.
namespace {

using namespace MSG_ID;

class SharedListsTest : public testing::Test, public FreshServer {
protected:
    // A request with the body it needs and the member of `RetData` that holds the rows; the
    // defaults fit a ranking that takes no arguments.
    struct List {
        MessageId request;
        Value body = Value::record();
        /// Of the answer.
        std::string member = "RankList";
    };

    /// Every list of this server in which people meet.
    static std::vector<List> lists() {
        std::vector<List> all = {
            {WS_Rank_Arena_Req},
            {WS_Rank_Hero_Req},
            {WS_WorldBoss_DamageRank_Req},
            {WS_KingRoad_GetRankList_Req},
            {WS_ActivityAct_ArtifactWheelRank_Req},
            {WS_ActivityGm_LocalTurntableRank_Req},
            {WS_HeroComment_PullComment_Req, Value::record({{"HeroTemplateId", kHero}}), "CommentList"},
            {WS_Barrage_Pull_Req, kTopic, "BarrageList"},
        };
        // Taken from the server's own register, so a ranking added there is compared without a
        // change here, once through each of the two requests that read it.
        for (const Ranking* ranking : Rankings::all()) {
            all.push_back({WS_Rank_Comm_Req, Value::record({{"RankType", ranking->type}})});
            all.push_back({WS_Rank_GetData_Req, Value::record({{"RankType", ranking->type}})});
        }
        for (const ERankType type : {ERankType::FV, ERankType::Level, ERankType::Consume})
            all.push_back({WS_ActivityOpenSer_GetRank_Req, Value::record({{"RankType", type}})});
        return all;
    }

    static Value told(Visitor& player, const List& list) {
        Value rows = player.ask(list.request, list.body)["RetData"][list.member];
        // What isn't a list goes back as it is, so that the caller's `isList` check can report it
        // with the request's name.
        if (!rows.isList()) return rows;
        for (Value& row : rows.changeItems()) row.remove("hasThumb");  // which of them are one's own
        return rows;
    }

    static constexpr int kHero = 2002;
    static inline const Value kTopic = Value::record({{"DungeonType", 1}, {"LevelId", 10001}});

    /// While a king's road is open.
    const std::int64_t begin_ = serverClock.now -= 14 * kSecondsADay;
    // This member and the one before exist for their side effects. Initialisers run in the order
    // of declaration, so the clock is set back and the start chosen before the two visitors below
    // are made; moved further down, they would come too late.
    const Start start_ = server->game().start = Start::Veteran;
    Visitor liubei{*this, "liubei"};
    Visitor caocao{*this, "caocao"};
};

TEST_F(SharedListsTest, BothReadTheSameAfterEveryStep) {
    // Changes the role directly, which no request tells the server about; the heart beat
    // afterwards is the occasion on which the lists are expected to take it in.
    const auto become = [](Visitor& player, const std::function<void(Role&)>& change) {
        change(player.role());
        player.ask(WS_Common_HeartBeat_Req);
    };
    const auto spin = [](Visitor& player) {
        // Puts coins in the purse first, so that the spin doesn't fail for want of them.
        player.role().game.Wealth.set(ECommonAwardType::ArtifactWheelCoin, 10);
        return player.ask(WS_ActivityAct_ArtifactWheel_Req, Value::record({{"Count", 1}}));
    };
    // The order matters, as each step starts from what the earlier ones left. Both must be in the
    // arena before places change: liubei takes the front place, caocao then takes it from liubei,
    // and so it is caocao whom liubei can worship as the first. Level 99 and the single spin are
    // each reached by one player and then by the other, because a tie is where the order could
    // come to depend on who asks.
    const std::vector<std::pair<std::string, std::function<void()>>> steps = {
        {"both are new", [] {}},
        {"both come into the arena",
         [&] {
             caocao.ask(WS_Arena_GetData_Req);
             liubei.ask(WS_Arena_GetData_Req);
         }},
        {"one rises in the arena", [&] { changePlaces(liubei.role(), arenaPlaces(liubei.role()).front()); }},
        {"the other takes that place", [&] { changePlaces(caocao.role(), liubei.id()); }},
        {"one worships the first",
         [&] {
             EXPECT_EQ(refusal(liubei.ask(WS_Arena_Like_Req, Value::record({{"PlayerId", caocao.id()}}))),
                       kServed);
         }},
        {"one reaches a level", [&] { become(liubei, [](Role& role) { role.game.BaseInfo.Level = 99; }); }},
        {"the other reaches it an hour later",
         [&] {
             serverClock.now += kHour;
             become(caocao, [](Role& role) { role.game.BaseInfo.Level = 99; });
         }},
        {"one spins the wheel", [&] { spin(caocao); }},
        {"both have spun as often", [&] { spin(liubei); }},
        {"one comments on a hero",
         [&] {
             liubei.ask(WS_HeroComment_AddComment_Req,
                        Value::record({{"HeroTemplateId", kHero}, {"Content", "a friend indeed"}}));
         }},
        {"the other comments on a battle",
         [&] { caocao.ask(WS_Barrage_Send_Req, Value(kTopic).set("SMsg", "well fought")); }},
        {"a night has passed",
         [&] {
             serverClock.now += kSecondsADay;
             for (Visitor* player : {&liubei, &caocao}) player->ask(WS_Common_HeartBeat_Req);
         }},
    };
    for (const auto& [step, take] : steps) {
        take();
        // All lists are read again after each step, also those the step has nothing to do with, so
        // a side effect on another list shows up under the step that caused it.
        for (const List& list : lists()) {
            const Value seen = told(liubei, list);
            EXPECT_TRUE(seen.isList()) << messageName(list.request);
            // Comparing the written text covers the order of the rows as well as their content.
            EXPECT_EQ(writeJson(seen), writeJson(told(caocao, list)))
                << step << ": " << messageName(list.request) << writeJson(list.body);
        }
    }
}

/// Earlier versions kept nothing ready.
TEST_F(SharedListsTest, ListsShowWhoHasntComeBackSinceAnEarlierVersion) {
    // Both are read while the first server runs: `liubei` and `caocao` were made for it and aren't
    // used once it is gone.
    const ToldId away = caocao.id();
    const Value comeBack = liubei.ticket;
    // Ends the server before the test opens its save file directly, so that two owners don't write
    // to it at once.
    server.reset();
    Database saves(folder + "/saves.sqlite");
    // Empties the table `shown`, as if nothing had been kept ready. The comma runs the statement
    // and then gives the empty value that a transaction has to answer.
    saves.transaction([&]() -> Reply { return saves.run("DELETE FROM shown"), Value(); });
    // The same folder, so the accounts and roles saved before are found again.
    server = std::make_unique<LocalServer>(folder);
    // Only liubei comes back, with the old ticket. Caocao doesn't sign in, so the row looked for
    // below can't come from a new login.
    Visitor again(*server, comeBack);
    const Value ranks = again.ask(WS_Rank_Comm_Req, Value::record({{"RankType", ERankType::FV}}));
    EXPECT_TRUE(std::ranges::any_of(ranks["RetData"]["RankList"].items(), [&](const Value& place) {
        return place["PlayerBaseInfo"]["PlayerId"] == away;
    }));
}

/// A new ranking belongs into the table above, or is no list of people's.
TEST_F(SharedListsTest, HasAllRankings) {
    // Requests with "Rank" in their names that the comparison leaves out on purpose. One that is
    // served and stands neither here nor in `lists` fails the test.
    const std::set<MessageId> ofOnesOwn = {
        // Legions, their wars and the contests between servers are each player's own, among the cast.
        WS_Rank_Legion_Req, WS_LegionBoss_GetHurtRank_Req, WS_LegionDispute_RankList_Req,
        WS_LegionWar_LegionRank_Req, WS_LegionWar_SelfRank_Req, WS_CrossServer_GetRankInfo_Req,
        WS_CrossServer_HistoryRankInfo_Req,
        // No ranking.
        WS_Pata_RankData_Req};
    std::set<MessageId> known = ofOnesOwn;
    for (const List& list : lists()) known.insert(list.request);
    for (const MessageId request : allMessages()) {
        // Requests without a service are passed over, since nobody answers them. The name is the
        // only sign of a ranking here: shared lists called otherwise, such as the comments on a
        // hero, have to be put into `lists` without this reminder.
        if (findService(request) && messageName(request).find("Rank") != std::string_view::npos)
            EXPECT_TRUE(known.contains(request)) << messageName(request);
    }
}

}  // namespace
