#pragma once
#include "gamebase/data/Value.h"

/// The player's friends, and who might become one.
class qyFriendHandler {
public:
    /// FriendsList, FriendsApplyList and FriendsBaseInfo; nothing until the server has told.
    Value frienddata;
    /// RecommendList, as last asked for.
    Value FriendsRecommendAckData;

    /// Opens the friends window, as soon as the friends are known.
    void openFriend();
    void updateFriendinfo(const Value& data);

private:
    bool bfriendinfoReq_ = false;
};
