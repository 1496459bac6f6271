#pragma once
#include "base/data/Value.h"

/// The player's friends, and who might become one.
class qyFriendHandler {
public:
    /// FriendsList, FriendsApplyList and FriendsBaseInfo; nothing until the server has told.
    Value frienddata;
    /// RecommendList, as last asked for.
    Value FriendsRecommendAckData;
    /// The friend's boss that the player fights.
    Value curBossInfo;
    /// The player has seen the page of things to do with friends.
    bool firstInJhUI = false;
    /// The bosses that the player and friends have found, and whether one is yet unseen.
    Value bossList;
    bool haveNewFriendBoss = false;
    /// The server has told of news among the friends.
    bool bfriendNotify = false;

    /// Opens the friends window, once the friends are known.
    void openFriend();
    void updateFriendinfo(const Value& data);
    bool isFriendByRoleId(std::int64_t playerId) const;

    /// The boss that was found last.
    Value newBossInfo;
    /// Shows a boss that the player has just found, once; false without one.
    bool haveNewBoss();

    // Why friends have a red point: an application, points to give or take, a friend not yet greeted.
    bool hasFriendsApply() const;
    bool hasFriendPointNotify() const;
    bool hasFriendsJhNotify() const;

private:
    bool bfriendinfoReq_ = false;
};
