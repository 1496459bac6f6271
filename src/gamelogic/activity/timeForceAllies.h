#pragma once
#include "protocol/records/BattleInfo.h"

/// Somebody who may be taken along against the operators' boss.
struct Ally {
    /// As cards show players.
    Value PlayerBaseInfo;

    std::int64_t id() const { return readAs<BattleInfo::Player>(PlayerBaseInfo).PlayerId; }
    double strength() const { return readAs<BattleInfo::Player>(PlayerBaseInfo).FV; }
};
BOOST_DESCRIBE_STRUCT(Ally, (), (PlayerBaseInfo))

/// The player's friends.
std::vector<Ally> friendlyAllies();
/// The others of the legion; nobody outside one.
std::vector<Ally> legionAllies();
