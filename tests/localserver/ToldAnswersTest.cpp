/*
 * Checks how the server tells a client which of its questions have new answers. The fixture signs
 * in a player and asks everything that can be asked without changing anything; from then on a
 * heart beat brings a notice for each answer that is no longer the same. A notice has to come back
 * until its question is asked, even over a new connection, and mustn't come without need. The last
 * test looks at the comparison itself, which allows for clocks that have run on.
 */
#include "base/util/Durations.h"
#include "localserver/ToldAnswers.h"
#include "protocol/Questions.h"
#include "protocol/WireIds.h"
#include "protocol/common/Messages.h"
#include "protocol/login/Messages.h"
#include "protocol/shop/Messages.h"
#include "protocol/world/Messages.h"
#include "tests/localserver/TwoPlayers.h"

namespace {

using namespace MSG_ID;
using testing::Contains, testing::IsEmpty, testing::Not;

class ToldAnswersTest : public testing::Test, public FreshServer {
protected:
    ToldAnswersTest() {
        server->game().start = Start::Veteran;
        player.emplace(*this, "liubei");
        player->ask(WS_Login_GameComplete_Req);
        // The server can only compare with answers it has given, so each question is asked once at
        // the start.
        for (const MessageId question : syncedRequests())
            if (onlyReads(question)) player->ask(question);
        // Throws away the notices that came during sign-in, so that outdated() begins with an
        // empty line.
        player->hear(WS_SyncData_Ntf);
    }
    /// What the client is told to ask again by a heart beat.
    std::vector<MessageId> outdated() {
        player->ask(WS_Common_HeartBeat_Req);
        std::vector<MessageId> questions;
        for (const Value& notice : player->hear(WS_SyncData_Ntf))
            questions.push_back(readMessageId(notice["SyncId"]));
        return questions;
    }
    std::optional<Visitor> player;
};

TEST_F(ToldAnswersTest, WhoOnlyLooksOnIsLeftInPeace) {
    // 360 beats of 10 seconds are an hour, in which a question may be told six times, or once in
    // ten minutes on average.
    constexpr int kBeats = 360, kNowAndThen = 6;
    std::map<MessageId, int> asked;
    for (int beat = 0; beat < kBeats; ++beat) {
        serverClock.now += 10;
        for (const MessageId question : outdated()) {
            ++asked[question];
            player->ask(question);
        }
    }
    for (const auto& [question, times] : asked) {
        const bool losesLifeAllTheTime = question == WS_WorldBoss_GetInfo_Req;
        EXPECT_TRUE(times <= kNowAndThen || losesLifeAllTheTime) << messageName(question) << ": " << times;
    }
}

TEST_F(ToldAnswersTest, AMarkStaysUntilTheClientHasAskedWhateverBecomesOfTheLine) {
    serverClock.now += 7 * kHour;  // shops have other goods
    EXPECT_THAT(outdated(), Contains(WS_Shop_GetShopItems_Req));
    // Copied before the player is dropped, as the new connection signs in with it.
    const Value ticket = player->ticket;
    player.reset();
    player.emplace(*server, ticket);
    // Clears what was told on connecting; the mark must come again with the next heart beat.
    player->hear(WS_SyncData_Ntf);
    EXPECT_THAT(outdated(), Contains(WS_Shop_GetShopItems_Req));
    player->ask(WS_Shop_GetShopItems_Req);
    EXPECT_THAT(outdated(), Not(Contains(WS_Shop_GetShopItems_Req)));
}

TEST_F(ToldAnswersTest, OfWhoHasLongGoneTheServerKeepsOnlyWhatTheyAsked) {
    const Value ticket = player->ticket;
    // After 5 minutes away the shops aren't told again, after 15 they are. The limit lies
    // somewhere between the two.
    for (const int minutes : {5, 15}) {
        outdated();
        player.reset();
        serverClock.now += minutes * kMinute;
        // Somebody else comes and leaves within this line, while the player is away. The minutes
        // serve as a name, so each round has a new visitor.
        Visitor(*this, fmt::format("{}", minutes));
        player.emplace(*server, ticket);
        player->hear(WS_SyncData_Ntf);
        EXPECT_EQ(std::ranges::count(outdated(), WS_Shop_GetShopItems_Req), minutes > 10 ? 1 : 0);
    }
}

TEST_F(ToldAnswersTest, WhatIsLookedAtAfterTheAnswerIsToldAllTheSame) {
    std::vector<std::function<void()>> works;
    // Holds the work back instead of doing it, so the test decides when the server looks at the
    // answers.
    server->game().later = [&](std::function<void()> work) { works.push_back(std::move(work)); };
    // Empties the list before running its first entry, so that work which orders more work adds to
    // a fresh list. The list mustn't be empty.
    const auto doOne = [&] { std::exchange(works, {}).front()(); };
    serverClock.now += 7 * kHour;
    // The shops have changed, but the work that would notice it is still waiting.
    ASSERT_THAT(outdated(), Not(Contains(WS_Shop_GetShopItems_Req)));
    player->ask(WS_Common_HeartBeat_Req);
    EXPECT_EQ(works.size(), 1U) << "another request begins no second look";
    while (!works.empty()) doOne();
    const auto told = player->hear(WS_SyncData_Ntf);
    EXPECT_EQ(std::ranges::count(told, Value(wireId(WS_Shop_GetShopItems_Req)),
                                 [](const Value& notice) { return notice["SyncId"]; }),
              1);

    // Somebody who has gone meanwhile is told nothing.
    outdated();
    // The look is already ordered when the player leaves, and then runs without anybody to tell.
    player->leave();
    while (!works.empty()) doOne();
}

TEST_F(ToldAnswersTest, NothingComesOfAnswersForWhichNobodyHasAsked) {
    outdated();
    serverClock.now += 7 * kHour;
    outdated();
    // A copy taken after the change of goods has been noticed. Another heart beat still tells of
    // it but may not touch the role, so every area of the differences has to be empty.
    const Role before = player->role();
    EXPECT_THAT(outdated(), Contains(WS_Shop_GetShopItems_Req));
    const Value changes = player->role().changesSince(before);
    for (const auto& [area, parts] : changes.members()) EXPECT_THAT(parts.members(), IsEmpty()) << area;
}

TEST(AnAnswer, IsStillSoWhenOnlyItsClocksHaveGoneOn) {
    const auto isSo = [](const char* json) {
        const Value told = *readJson(R"({"LeftTm": 90, "Fights": [3, 4], "Count": 1})");
        // 30 is the time gone by: LeftTm may differ by that much, so both 60 and 120 pass for 90,
        // while 0 doesn't.
        return isStillSo("Tower", told, *readJson(json), 30);
    };
    EXPECT_TRUE(isSo(R"({"LeftTm": 60, "Fights": [3, 4], "Count": 1})"));
    EXPECT_TRUE(isSo(R"({"LeftTm": 120, "Fights": [3, 4], "Count": 1})"));
    // The same difference of 30 counts as a change in Fights or Count, which are no clocks. A
    // shorter list, a missing member or another kind of value is a change as well.
    for (const char* other :
         {R"({"LeftTm": 0, "Fights": [3, 4], "Count": 1})",
          R"({"LeftTm": 60, "Fights": [3, 34], "Count": 1})", R"({"LeftTm": 60, "Fights": [3], "Count": 1})",
          R"({"LeftTm": 60, "Fights": [3, 4], "Count": 31})", R"({"LeftTm": 60})", "[]"})
        EXPECT_FALSE(isSo(other)) << other;
}

}  // namespace
