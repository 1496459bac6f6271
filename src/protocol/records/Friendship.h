#pragma once
#include "base/data/Described.h"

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
};
BOOST_DESCRIBE_STRUCT(Friendship, (), (Level, Friendly, ActionCount, GiveFriendPoint, GetFriendPoint))

/// What one friend did with the other.
struct FriendAction {
    std::int64_t PlayerId = 0;
    /// As the settings number them.
    int ActionType = 0;
    std::int64_t ActionTm = 0;
    /// What friendship gained by it; of a duel whether it was won.
    int ActionValue = 0;
};
BOOST_DESCRIBE_STRUCT(FriendAction, (), (PlayerId, ActionType, ActionTm, ActionValue))

constexpr int kFriendDuel = 7;
