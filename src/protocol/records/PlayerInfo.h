#pragma once
#include "base/data/Described.h"
#include "base/data/ToldId.h"

/// Who another player is.
struct PlayerIdentity {
    ToldId PlayerId;
    std::string RoleName;
    int HeadId = 0;
    int HeadBorderId = 0;
    int Level = 0;
    double FV = 0;
    int OfficeQuality = 0;
    std::string LegionName;
    int ServerId = 0;
    /// 1 while they play, and when they did last.
    int Online = 0;
    std::int64_t LastTm = 0;
};
BOOST_DESCRIBE_STRUCT(PlayerIdentity, (),
                      (PlayerId, RoleName, HeadId, HeadBorderId, Level, FV, OfficeQuality, LegionName,
                       ServerId, Online, LastTm))

/// Another player as lists show them. Servers tell more of some than of others, and a card shows what there
/// is:
///
///     showPlayer(row.part("player"), member.PlayerBaseInfo.told);
struct PlayerInfo : PlayerIdentity {
    Value told;

    void readFrom(const Value& from) {
        static_cast<PlayerIdentity&>(*this) = readAs<PlayerIdentity>(from);
        told = from;
    }
    const Value& written() const { return told; }
};
BOOST_DESCRIBE_STRUCT(PlayerInfo, (PlayerIdentity), ())
