#pragma once
#include "base/data/Described.h"
#include "tables/common/Award.h"

/// What a player has won in the trials, and how often they fought in each today.
struct TrialInfo {
    static constexpr const char* kToldAs = "TrialInfo";

    struct Level {
        int TrailLevel = 0;
        int MaxStar = 0;
    };
    struct Trial {
        int TrialType = 0;
        int FightCount = 0;
        /// 0 while the trial is closed.
        int LimitCount = 0;
        std::vector<Level> LevelList;
    };
    std::vector<Trial> TrialList;
};
BOOST_DESCRIBE_STRUCT(TrialInfo::Level, (), (TrailLevel, MaxStar))
BOOST_DESCRIBE_STRUCT(TrialInfo::Trial, (), (TrialType, FightCount, LimitCount, LevelList))
BOOST_DESCRIBE_STRUCT(TrialInfo, (), (TrialList))

/// What sweeping a trial has brought.
struct TrialSweep {
    int TrialType = 0;
    int Level = 0;
    std::vector<Award> AwardList;
    TrialInfo::Trial TrialInfo;
};
BOOST_DESCRIBE_STRUCT(TrialSweep, (), (TrialType, Level, AwardList, TrialInfo))
