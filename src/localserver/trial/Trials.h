#pragma once
#include "localserver/Note.h"

/// What a player has won in the trials, and how often they fought in each today.
struct TrialInfo {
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

inline const Note<TrialInfo> kTrials{"TrialInfo", Told::AtLogin};

/// With today's limit, which rises with the player's VIP level.
TrialInfo::Trial& trialOf(Role& role, int trialId);
/// The most stars won in a difficulty.
int trialStars(const TrialInfo::Trial& trial, int difficulty);
/// Keeps the best result.
void noteTrialStars(Role& role, int trialId, int difficulty, int stars);
