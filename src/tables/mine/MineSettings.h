#pragma once
#include "base/data/Described.h"
#include "base/text/TimeText.h"
#include "base/util/Durations.h"
#include "tables/common/Award.h"
#include "tables/mine/MineEnums.h"

/// The mines that servers take from each other.
struct MineSettings {
    /// Of war, as times of day.
    struct Hours {
        std::string beginTime, endTime;

        /// Seconds since midnight.
        double begin() const { return qyUtil::GetTimeByStr(beginTime); }
        double end() const { return qyUtil::GetTimeByStr(endTime); }
    };
    /// How a server's mines do, by how many places are held there.
    struct MapState {
        EServerMineState state{};
        int min = 0, max = 0;
    };

    /// Attacks that a player begins with, and has at most.
    int initAttackNum = 0;
    // In minutes.
    int attackCD = 0, attackRecoverCD = 0, occupyProtectCD = 0, breakRepairCD = 0;
    /// Of one more attack, by how many were bought today.
    std::vector<int> buyNumCost;
    Award crossServerWinAward;
    std::vector<Hours> openTime;
    std::vector<MapState> serverMapState;

    /// Of a wait that is told in minutes.
    std::int64_t seconds(int MineSettings::* wait) const { return this->*wait * kMinute; }
};
BOOST_DESCRIBE_STRUCT(MineSettings::Hours, (), (beginTime, endTime))
BOOST_DESCRIBE_STRUCT(MineSettings::MapState, (), (state, min, max))
BOOST_DESCRIBE_STRUCT(MineSettings, (),
                      (initAttackNum, attackCD, attackRecoverCD, occupyProtectCD, breakRepairCD, buyNumCost,
                       crossServerWinAward, openTime, serverMapState))

extern MineSettings m_kmineBaseCfg;
