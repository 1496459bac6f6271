#pragma once
#include "localserver/Ending.h"
#include "localserver/Note.h"
#include "localserver/Services.h"
#include "protocol/records/Friendship.h"

/// A friend of the player: another person, or one of the cast.
struct Friend {
    ToldId PlayerId;
    Friendship FriendsBaseData;
    /// The latest first.
    std::vector<FriendAction> ActionList;
    bool HasDueledToday = false;
    /// Of points that wait: a person gives some every day.
    int Gifts = 0;
};
BOOST_DESCRIBE_STRUCT(Friend, (), (PlayerId, FriendsBaseData, ActionList, HasDueledToday, Gifts))

/// Somebody who would like to be one.
struct Applicant {
    ToldId PlayerId;
    std::int64_t ApplyTm = 0;
};
BOOST_DESCRIBE_STRUCT(Applicant, (), (PlayerId, ApplyTm))

struct Friends {
    std::vector<Friend> List;
    std::vector<Applicant> Applicants;
    /// Of today.
    int FriendPointCount = 0;
    int DelCount = 0;
    std::vector<Friend> Parted;
};
BOOST_DESCRIBE_STRUCT(Friends, (), (List, Applicants, FriendPointCount, DelCount, Parted))

extern const Note<Friends> kFriends;

/// Null for anybody else.
Friend* findFriend(Role& role, const ToldId& playerId);
bool isFriend(const Role& role, const ToldId& playerId);
/// Who makes up on the same day finds everything as it was: no gift comes twice.
void befriend(Role& role, const ToldId& playerId);
void partFrom(Role& role, const ToldId& playerId);
/// Whichever of the two has ended the friendship.
using OnFriendParted = Ending<struct FriendPartedMoment, Friend&>;
/// The player as a friend sees them, to change together with the player's own side. The friend's client is
/// told. Null when that friend is one of the cast.
Friend* otherSide(const Request& request, const ToldId& friendId);

/// Notes on both sides what the player did with a friend, and lets the friendship grow.
void noteAction(const Request& request, Friend& with, int actionType, int value, int friendly);
/// The same for a duel, which does the friendship good once a day. Nothing happens among strangers.
void noteDuel(const Request& request, const ToldId& playerId, bool isWon);

/// How answers tell of a friend, of all friends, and of what was done today.
Value friendDetail(const Request& request, const Friend& told);
Value friendsList(const Request& request);
Value friendsToday(const Role& role);
/// Anybody's card, and when they were there last.
Value playerInfo(Players& players, const ToldId& playerId);

/// More than all friends of a day give: whoever has taken so many can't give any more.
constexpr int kMostFriendPoints = 500;
