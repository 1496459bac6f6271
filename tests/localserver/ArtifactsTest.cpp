/*
 * Sends artifact and wheel requests for a signed-in role and checks the refusals, the costs and
 * the stored result. Each test first gives the role the items or coins it needs by writing to its
 * state directly, then goes through the server for everything else. Later requests rely on what
 * earlier ones spent or unlocked, so the steps cannot be reordered.
 */
#include <gmock/gmock.h>

#include "localserver/ServerTime.h"
#include "localserver/hero/Recount.h"
#include "protocol/records/ArtifactWheel.h"
#include "tables/artifact/qyArtiFactTable.h"
#include "tests/localserver/ServerFixture.h"

namespace {

// The item that artifact 101 consumes when its level rises.
constexpr int kItsCopy = 2013701;

class ArtifactsOnTheServer : public LocalServerTest {
protected:
    // Every test begins signed in, so role() can be used from its first line.
    ArtifactsOnTheServer() { enter(); }

    // The first set and its first artifact are the ones the requests below address as SetId 1 and
    // Id 101. The checks would look at the wrong entries if that order changed.
    ArtifactSet& set() { return role().game.ArtifactInfo.front(); }
    ArtifactEntry& first() { return set().ArtifactList.front(); }
    // Reads the stored record afresh on each call and returns a copy, so call it again after a
    // request to see the change.
    ArtifactWheel wheel() { return readAs<ArtifactWheel>(role().game["ActivityAct"]["ArtifactWheel"]); }

    /// 0 for a request that is served.
    EErrorCode send(std::string_view name, std::string_view body) {
        return refusal(ask(name, *readJson(body)));
    }
};

TEST_F(ArtifactsOnTheServer, RiseForTheirCostsAndNoFurtherThanTheyCan) {
    using enum EErrorCode;
    using enum ECommonAwardType;
    EXPECT_EQ(role().game.ArtifactInfo.size(), 30U);
    Role::add(role().game.BagItemList, kItsCopy, 3);
    role().game.Wealth.set(ArtifactSoul, 10);
    role().game.Wealth.set(ArtifactMoney, 6);
    // Runs from top to bottom on one role. Refining is refused until the artifact has been
    // upgraded, three copies last for exactly two levels, and the wealth covers a refinement of 6
    // but not of 7. Refused steps must cost nothing, or the later ones would fail.
    const std::tuple<const char*, const char*, EErrorCode> steps[] = {
        {"WS_Artifact_Upgrade_Req", R"({"Id": 7, "Count": 1})", NotOwned},
        {"WS_Artifact_Upgrade_Req", R"({"Id": 101, "Count": 0})", IllegalRequest},
        {"WS_Artifact_Cuilian_Req", R"({"Id": 101, "Count": 1})", IllegalRequest},
        {"WS_Artifact_Upgrade_Req", R"({"Id": 101, "Count": 3})", NotEnoughItems},
        {"WS_Artifact_Upgrade_Req", R"({"Id": 101, "Count": 1})", kServed},
        {"WS_Artifact_Upgrade_Req", R"({"Id": 101, "Count": 1})", kServed},
        {"WS_Artifact_Upgrade_Req", R"({"Id": 101, "Count": 1})", NotEnoughItems},
        {"WS_Artifact_Cuilian_Req", R"({"Id": 101, "Count": -1})", IllegalRequest},
        {"WS_Artifact_Cuilian_Req", R"({"Id": 101, "Count": 7})", NotEnoughItems},
        {"WS_Artifact_Cuilian_Req", R"({"Id": 101, "Count": 6})", kServed},
        {"WS_Artifact_UpgradeSet_Req", R"({"SetId": 1, "Count": 1})", IllegalRequest},
        {"WS_Artifact_UpgradeSet_Req", R"({"SetId": 99, "Count": 1})", NotOwned},
    };
    for (const auto& [name, body, expected] : steps) EXPECT_EQ(send(name, body), expected) << name << body;
    EXPECT_EQ(first().Level, 2);
    EXPECT_EQ(first().Star, 1);
    EXPECT_EQ(first().CExp, 6);
    EXPECT_FALSE(role().game.BagItemList.find(kItsCopy));
    EXPECT_EQ(wealth(ArtifactSoul), 0);

    // The set was refused while its first artifact alone had risen. Lifting them all to level 2
    // allows one set level, but not three at once.
    for (ArtifactEntry& artifact : set().ArtifactList) artifact.Level = 2;
    EXPECT_EQ(send("WS_Artifact_UpgradeSet_Req", R"({"SetId": 1, "Count": 3})"), IllegalRequest);
    EXPECT_EQ(send("WS_Artifact_UpgradeSet_Req", R"({"SetId": 1, "Count": 1})"), kServed);
    EXPECT_EQ(set().SetLevel, 1);
}

TEST_F(ArtifactsOnTheServer, AreWorthTheirFightValueToTheLineUp) {
    Role::add(role().game.BagItemList, kItsCopy, 1);
    // Brings the fight value up to date first, so that the difference measured below comes from
    // the artifact alone.
    recountHeroes(role());
    const double before = role().game.Formation.FV;
    // A zero in the layout is an empty place, which gains nothing from an artifact.
    const auto fighters = static_cast<double>(
        std::ranges::count_if(role().game.Formation.Layout, [](int hero) { return hero != 0; }));
    ASSERT_EQ(send("WS_Artifact_Upgrade_Req", R"({"Id": 101, "Count": 1})"), kServed);
    // Makes the next check meaningful: with more than 5, the expected gain exceeds the tolerance,
    // so an unchanged line-up would fail.
    EXPECT_GT(first().FV, 5);
    // Each placed hero gains a fifth of the artifact's value. With a value of 50 and three heroes
    // that is 30, give or take one per hero for rounding.
    EXPECT_NEAR(role().game.Formation.FV, before + first().FV * fighters / 5, fighters);
}

TEST_F(ArtifactsOnTheServer, TheWheelPaysEverySlotAndEveryBoxOnce) {
    using enum EErrorCode;
    using enum ECommonAwardType;
    EXPECT_EQ(send("WS_ActivityAct_ArtifactWheel_Req", R"({"Count": 1})"), NotEnoughItems);
    // Pays for 1 + 7 + 8 + 8 = 24 turns and one refresh. The 4 coins left at the end fit a price
    // of one coin for each of these 25.
    role().game.Wealth.set(ArtifactWheelCoin, 29);
    const auto items = [&] {
        int count = 0;
        for (const ItemEntry& item : role().game.BagItemList) count += item.Count;
        return count;
    };
    const int before = items();
    for (const char* refused : {R"({"Count": 0})", R"({"Count": 9})"})
        EXPECT_EQ(send("WS_ActivityAct_ArtifactWheel_Req", refused), IllegalRequest);
    EXPECT_EQ(send("WS_ActivityAct_ArtifactWheel_Req", R"({"Count": 1})"), kServed);
    EXPECT_EQ(std::ranges::count_if(wheel().SlotList, &ArtifactWheel::Slot::isWon), 1);
    // One of the eight slots is already won, so 8 asks for more than remain, while 7 completes the
    // round and clears the wheel.
    EXPECT_EQ(send("WS_ActivityAct_ArtifactWheel_Req", R"({"Count": 8})"), IllegalRequest);
    EXPECT_EQ(send("WS_ActivityAct_ArtifactWheel_Req", R"({"Count": 7})"), kServed);
    EXPECT_EQ(std::ranges::count_if(wheel().SlotList, &ArtifactWheel::Slot::isWon), 0) << "a new round";
    EXPECT_EQ(items(), before + 8);

    EXPECT_EQ(send("WS_ActivityAct_ArtifactWheelRefresh_Req", "{}"), kServed);
    // Eight turns are too few for this box. The same request is served after 24 turns, and once
    // only, paying one coin.
    EXPECT_EQ(send("WS_ActivityAct_ArtifactWheelScore_Req", R"({"Score": 20})"), IllegalRequest);
    for (const char* all : {R"({"Count": 8})", R"({"Count": 8})"})
        EXPECT_EQ(send("WS_ActivityAct_ArtifactWheel_Req", all), kServed);
    EXPECT_EQ(wealth(ArtifactWheelCoin), 4);
    EXPECT_EQ(send("WS_ActivityAct_ArtifactWheelScore_Req", R"({"Score": 20})"), kServed);
    EXPECT_EQ(send("WS_ActivityAct_ArtifactWheelScore_Req", R"({"Score": 20})"), IllegalRequest);
    EXPECT_EQ(wealth(ArtifactWheelCoin), 5);

    const Value ranks = ask("WS_ActivityAct_ArtifactWheelRank_Req")["RetData"];
    EXPECT_EQ(ranks["SelfRank"]["RunCount"].integer(), 24);
    // Starts at the second place and compares each with the one before it, so equal counts are
    // allowed.
    for (std::size_t place = 1; place < ranks["RankList"].size(); ++place)
        EXPECT_LE(ranks["RankList"][place]["RunCount"].integer(),
                  ranks["RankList"][place - 1]["RunCount"].integer());
}

TEST_F(ArtifactsOnTheServer, TheWheelOpensAgainWhenItsTimeIsOver) {
    ManualServerClock clock;
    role().game.Wealth.set(ECommonAwardType::ArtifactWheelCoin, 2);
    ASSERT_EQ(send("WS_ActivityAct_ArtifactWheel_Req", R"({"Count": 1})"), kServed);
    // Moves past the end of the wheel's period. The next turn then counts as the first of a new
    // one, with RunCount 1 instead of 2 and an end that lies ahead again.
    clock.now += 20 * kSecondsADay;
    ASSERT_EQ(send("WS_ActivityAct_ArtifactWheel_Req", R"({"Count": 1})"), kServed);
    EXPECT_EQ(wheel().RunCount, 1);
    EXPECT_GT(wheel().EndTm, clock.now);
}

}  // namespace
