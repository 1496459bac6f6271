#pragma once
#include "base/data/Described.h"
#include "base/data/ToldId.h"

/// A boss that a player has found and fights together with friends.
struct FriendBoss {
    /// Who found it.
    ToldId BossRoleId;
    std::string RoleName;
    int RoleLevel = 0;
    int RoleHeadIcon = 0;
    int HeadBorderId = 0;

    int BossTid = 0;
    /// 2 is a strong one.
    int BossDegree = 1;
    int Level = 0;
    double HpPercent = 100;
    std::int64_t EndTm = 0;
    int Killed = 0;
    ToldId KillerId;
    std::string KillerName;

    /// The fights of whoever is told of it.
    int FightCount = 0;
    int TotalFightCount = 0;

    bool isStrong() const { return BossDegree == 2; }
    int fightsLeft() const { return std::max(TotalFightCount - FightCount, 0); }
};
BOOST_DESCRIBE_STRUCT(FriendBoss, (),
                      (BossRoleId, RoleName, RoleLevel, RoleHeadIcon, HeadBorderId, BossTid, BossDegree,
                       Level, HpPercent, EndTm, Killed, KillerId, KillerName, FightCount, TotalFightCount))

struct FriendBosses {
    std::vector<FriendBoss> BossList;
};
BOOST_DESCRIBE_STRUCT(FriendBosses, (), (BossList))
