#pragma once
#include "protocol/records/PlayerInfo.h"

/// A friend's gift of points, of which there is one a day.
enum class EFriendGift { Waiting, Taken, None };

/// How two friends stand, as one of them sees it.
struct Friendship {
    /// From 0; players see one more.
    int Level = 0;
    /// How far it has come to the next level.
    int Friendly = 0;
    /// What this one did with the other today.
    int ActionCount = 0;
    /// 1 when this one has given today.
    int GiveFriendPoint = 0;
    EFriendGift GetFriendPoint = EFriendGift::None;

    bool mayGive() const { return GiveFriendPoint == 0; }
    bool mayTake() const { return GetFriendPoint == EFriendGift::Waiting; }
};
BOOST_DESCRIBE_STRUCT(Friendship, (), (Level, Friendly, ActionCount, GiveFriendPoint, GetFriendPoint))

/// What one friend did with the other.
struct FriendAction {
    ToldId PlayerId;
    /// As the settings number them.
    int ActionType = 0;
    std::int64_t ActionTm = 0;
    /// What friendship gained by it; of a duel whether it was won.
    int ActionValue = 0;
};
BOOST_DESCRIBE_STRUCT(FriendAction, (), (PlayerId, ActionType, ActionTm, ActionValue))

constexpr int kFriendDuel = 7;

/// A friend as the player is told of them.
struct FriendEntry {
    PlayerInfo PlayerBaseInfo;
    Friendship FriendsBaseData;
    /// The latest first.
    std::vector<FriendAction> ActionList;

    ToldId id() const { return PlayerBaseInfo.PlayerId; }
};
BOOST_DESCRIBE_STRUCT(FriendEntry, (), (PlayerBaseInfo, FriendsBaseData, ActionList))

/// Somebody who would like to be one.
struct FriendApplicant {
    PlayerInfo PlayerBaseInfo;
    std::int64_t ApplyTm = 0;
};
BOOST_DESCRIBE_STRUCT(FriendApplicant, (), (PlayerBaseInfo, ApplyTm))

/// What the player did with all friends today.
struct FriendsBaseInfo {
    int FriendPointCount = 0, FriendPointMax = 0;
    int DelCount = 0;

    bool mayExchangePoints() const { return FriendPointCount < FriendPointMax; }
};
BOOST_DESCRIBE_STRUCT(FriendsBaseInfo, (), (FriendPointCount, FriendPointMax, DelCount))

struct FriendsData {
    std::vector<FriendEntry> FriendsList;
    std::vector<FriendApplicant> FriendsApplyList;
    ::FriendsBaseInfo FriendsBaseInfo;
};
BOOST_DESCRIBE_STRUCT(FriendsData, (), (FriendsList, FriendsApplyList, FriendsBaseInfo))

/// Players who could be asked to become one: those with a name, and those whom the server names.
struct PossibleFriends {
    std::vector<PlayerInfo> SearchList, RecommendList;
};
BOOST_DESCRIBE_STRUCT(PossibleFriends, (), (SearchList, RecommendList))
