#include "gamecore/player/friends/qyFriendHandler.h"

#include "gamebase/window/WindowHost.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "tables/vip/qyVipTable.h"

void qyFriendHandler::openFriend() {
    bfriendinfoReq_ = frienddata.isNothing();
    if (bfriendinfoReq_) return g_WsMsgHandler->WS_Friends_GetData_Req();
    WindowHost::current().open("showFriendWnd", WndArgs());
}

void qyFriendHandler::updateFriendinfo(const Value& data) {
    frienddata = data;
    if (bfriendinfoReq_ && !data.isNothing()) openFriend();
}

bool qyFriendHandler::isFriendByRoleId(std::int64_t playerId) const {
    return std::ranges::any_of(frienddata["FriendsList"].items(), [playerId](const Value& entry) {
        return entry["PlayerBaseInfo"]["PlayerId"].whole() == playerId;
    });
}

bool qyFriendHandler::haveNewBoss() {
    if (!haveNewFriendBoss || newBossInfo["BossRoleId"] != Value(g_Self->getPlayerId())) return false;
    haveNewFriendBoss = false;
    WindowHost::current().open("showFriendBossWnd", WndArgs(newBossInfo));
    return true;
}

bool qyFriendHandler::hasFriendsApply() const {
    constexpr int kMostFriends = 20;
    const auto* vip = g_VipTable.getRecord(g_Self->getVipLevel());
    return !frienddata["FriendsApplyList"].empty() &&
           std::ssize(frienddata["FriendsList"].items()) < (vip ? vip->friendsNum : kMostFriends);
}

bool qyFriendHandler::hasFriendPointNotify() const {
    const Value& today = frienddata["FriendsBaseInfo"];
    return today["FriendPointCount"].integer() < today["FriendPointMax"].integer() &&
           std::ranges::any_of(frienddata["FriendsList"].items(), [](const Value& entry) {
               const Value& state = entry["FriendsBaseData"];
               return !state["GiveFriendPoint"].truth() || !state["GetFriendPoint"].truth();
           });
}

bool qyFriendHandler::hasFriendsJhNotify() const {
    return !firstInJhUI && std::ranges::any_of(frienddata["FriendsList"].items(), [](const Value& entry) {
        return entry["FriendsBaseData"]["ActionCount"].integer() <= 0;
    });
}
