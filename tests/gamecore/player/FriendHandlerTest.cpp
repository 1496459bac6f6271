/*
 * Checks the friend list, the applicants and the marks that call the player to them. A test loads
 * a whole state with haveFriends, then reads it back through the handler or watches the events
 * collected in heard. Sorting, notices and changes all work on the one list the handler keeps.
 */
#include "gamecore/player/friends/Events.h"
#include "gamecore/player/friends/qyFriendHandler.h"
#include "tests/gamecore/player/PlayerFixture.h"

namespace {

using namespace qyGameEvent;
using testing::ElementsAre;

class FriendHandlerTest : public PlayerTest {
protected:
    FriendHandlerTest() { enter(R"({"BaseInfo": {"Level": 30}})"); }

    qyFriendHandler& friends() { return *g_Self->kFriendHandler; }
    /// [id, level, actions of today, given, to get] each.
    void haveFriends(const std::vector<std::array<int, 5>>& list) {
        // A std::array fills what is left out with 0, so {1} is friend 1 with no level and no
        // actions. Each call also puts player 7 back among the applicants and sets the points to 0
        // of 200.
        Value entries = Value::list();
        for (const auto& [id, level, actions, given, toGet] : list) {
            entries.push(Value::record({{"PlayerBaseInfo", Value::record({{"PlayerId", id}})},
                                        {"FriendsBaseData", Value::record({{"Level", level},
                                                                           {"ActionCount", actions},
                                                                           {"GiveFriendPoint", given},
                                                                           {"GetFriendPoint", toGet}})}}));
        }
        friends().updateFriendinfo(
            Value::record({{"FriendsList", entries},
                           {"FriendsApplyList", json(R"([{"PlayerBaseInfo": {"PlayerId": 7}}])")},
                           {"FriendsBaseInfo", json(R"({"FriendPointCount": 0, "FriendPointMax": 200})")}}));
    }
    std::vector<ToldId> ids() {
        std::vector<ToldId> all;
        for (const FriendEntry& entry : friends().friends()) all.push_back(entry.id());
        return all;
    }
};

TEST_F(FriendHandlerTest, WhomLeastWasDoneWithComesFirstAndStaysThere) {
    EXPECT_TRUE(friends().getFriendJhList().empty());
    haveFriends({{1, 0, 2}, {2, 1, 0}, {3, 3, 0}});
    // Called for its side effect: it sorts the stored list itself. 3 and 2 both have no actions,
    // so the higher level goes first.
    friends().getFriendJhList();
    EXPECT_THAT(ids(), ElementsAre(3, 2, 1));
}

TEST_F(FriendHandlerTest, MarksWhatIsLeftToDoToday) {
    haveFriends({{1, 0, 1, 1, 2}});
    EXPECT_FALSE(friends().hasFriendPointNotify()) << "given, and nothing to get";
    EXPECT_FALSE(friends().hasFriendsJhNotify());
    // Only the actions and the last number change, both to 0, and both notices turn on.
    haveFriends({{1, 0, 0, 1, 0}});
    EXPECT_TRUE(friends().hasFriendPointNotify());
    EXPECT_TRUE(friends().hasFriendsJhNotify());
    // With the points at their maximum the notice goes out, although the friend is unchanged.
    friends().updateFriendsBaseInfo(json(R"({"FriendPointCount": 200, "FriendPointMax": 200})"));
    EXPECT_FALSE(friends().hasFriendPointNotify());
    friends().firstInJhUI = true;
    EXPECT_FALSE(friends().hasFriendsJhNotify());

    EXPECT_TRUE(friends().hasFriendsApply());
    // Exactly as many blank friends as the limit allows, so the list is full while applicant 7
    // still waits.
    haveFriends(std::vector<std::array<int, 5>>(friends().friendLimit()));
    EXPECT_FALSE(friends().hasFriendsApply()) << "there is no room for another friend";
    g_GameData.BaseInfo.VipLevel = 99;
    EXPECT_EQ(friends().friendLimit(), 20);
}

TEST_F(FriendHandlerTest, TellsOnlyOfWhatHasChanged) {
    listen(Event_UpdateFriendApplyAck);
    listen(Event_UpdateFriendsAck);
    friends().delFriendsById(1);
    friends().passFriendApply(json(R"({"PlayerBaseInfo": {"PlayerId": 7}})"));
    EXPECT_TRUE(heard.empty()) << "nothing is known yet";

    haveFriends({{1}, {2}});
    friends().delFriendsApplyListById(8);
    friends().delFriendsById(8);
    EXPECT_TRUE(heard.empty());
    // 7 joins the end of the friends; with 1 deleted, 2 and 7 remain.
    friends().passFriendApply(json(R"({"PlayerBaseInfo": {"PlayerId": 7}})"));
    friends().delFriendsById(1);
    friends().clearFriendsApplyList();
    EXPECT_THAT(heard,
                ElementsAre(Event_UpdateFriendApplyAck, Event_UpdateFriendsAck, Event_UpdateFriendApplyAck));
    EXPECT_THAT(ids(), ElementsAre(2, 7));
}

}  // namespace
