#pragma once
#include "protocol/records/FriendBoss.h"
#include "protocol/records/Friendship.h"
#include "tables/friends/FriendSettings.h"

/// The player's friends, who might become one, and the bosses that friends fight together.
class qyFriendHandler {
public:
    // --- friends -----------------------------------------------------------------------------------------
    /// Nothing until the server has told.
    std::optional<FriendsData> frienddata;
    /// Those who were found, and those whom the server recommends, as last asked for; nothing before.
    std::optional<std::vector<PlayerInfo>> FriendsSearchAckData, FriendsRecommendAckData;
    /// Of those, whom the player has asked to be a friend.
    std::set<ToldId> asked;
    /// The player has seen the page of things to do with friends.
    bool firstInJhUI = false;

    /// The player waits for the friends window, which opens when the friends are known.
    bool bfriendinfoReq = false;
    void updateFriendinfo(const Value& data);
    void updateFriendsBaseInfo(const Value& info);
    void updateFriendList(const Value& list);
    /// Takes in one friend's new state.
    void updateFriendsData(const Value& detail);
    void delFriendsById(const ToldId& playerId);
    /// An applicant has become a friend.
    void passFriendApply(const Value& detail);
    void delFriendsApplyListById(const ToldId& playerId);
    void clearFriendsApplyList();

    /// None while they aren't known.
    const std::vector<FriendEntry>& friends() const;
    /// Null for anybody else.
    const FriendEntry* getFriendInfoById(const ToldId& playerId) const;
    bool isFriendByRoleId(const ToldId& playerId) const { return getFriendInfoById(playerId) != nullptr; }
    /// Sorts the friends for good: first with whom least was done today, then by friendship.
    const std::vector<FriendEntry>& getFriendJhList();
    int friendLimit() const;
    /// What friendship needs at a level to reach the next.
    static int getFriendlyByLv(int level);
    /// Type 0 for what can't be done.
    static FriendSettings::Action getActionInfo(int actionType);
    FriendsBaseInfo today() const { return frienddata ? frienddata->FriendsBaseInfo : FriendsBaseInfo(); }

    // Why friends have a red point: an application, points to give or take, a friend not yet greeted.
    bool hasFriendsApply() const;
    bool hasFriendPointNotify() const;
    bool hasFriendsJhNotify() const;

    // --- bosses ------------------------------------------------------------------------------------------
    /// Those that the player and friends have found, and whether one is yet unseen.
    std::vector<FriendBoss> bossList;
    bool haveNewFriendBoss = false;
    /// Those that haven't gone yet.
    std::vector<FriendBoss> presentBosses() const;
    /// The boss that was found last.
    FriendBoss newBossInfo;
    /// The boss that the player fights or fought last, and the damage done.
    FriendBoss curBossInfo;
    double hitStat = 0;

    /// That boss as told last: the friends have struck it since.
    FriendBoss asToldLast(FriendBoss boss) const;
    void updateFriendBossinfo(const Value& answer);
    void addFriendBossinfo(const Value& answer);
    /// After a fight against it.
    void updateCurBoss(const Value& answer);
};
