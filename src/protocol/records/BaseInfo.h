#pragma once
#include "base/data/Described.h"
#include "base/data/ToldId.h"

/// Who the player is.
struct BaseInfo {
    ToldId PlayerId;
    std::string RoleName;
    int Level = 0;
    /// Into the level.
    double Exp = 0;
    int VipLevel = 0;
    int Sex = 0;
    int HeadId = 0;
    int HeadBorderId = 0;
    /// The head borders that the player may use.
    std::vector<int> HeadBorderInfo;
    int AvatarId = 0;
    std::string Signature;
};
BOOST_DESCRIBE_STRUCT(BaseInfo, (),
                      (PlayerId, RoleName, Level, Exp, VipLevel, Sex, HeadId, HeadBorderId, HeadBorderInfo,
                       AvatarId, Signature))

/// How much the player can hold: stamina that comes by itself, and places in the bag.
struct CapacityInfo {
    int Tili = 0;
    int Bag = 0;
};
BOOST_DESCRIBE_STRUCT(CapacityInfo, (), (Tili, Bag))

/// The server's clock: seconds since 1970, and its zone's hours ahead of UTC.
struct GameEnvInfo {
    double ServTime = 0;
    double TimeZone = 0;
};
BOOST_DESCRIBE_STRUCT(GameEnvInfo, (), (ServTime, TimeZone))
