/*
 * Holds the numbers of the contest between servers, grouped by scores, matches, challenges and the
 * ladder race, along with the awards for fighting and worshipping. All counts start at zero and
 * all lists empty, which is what readers see until the settings are loaded.
 */
#pragma once
#include "base/data/Described.h"
#include "tables/common/Award.h"

/// The rules of the contest between servers. Pauses are in minutes.
struct CrossServerSettings {
    struct Score {
        int danGradingWin = 0, danGradingFail = 0;
        int matchWin = 0, matchFail = 0;
    };
    struct Matches {
        int dailyInitNum = 0;
        int recoverCD = 0;
    };
    // What one more costs, by how many were bought today.
    struct Challenges {
        int dailyInitNum = 0;
        std::vector<int> buyNumCost;
    };
    struct LadderRace {
        int dailyInitNum = 0;
        int fightCD = 0;
        std::vector<int> resetCost;
    };

    Score score;
    Matches match;
    Challenges combat;
    LadderRace ladderRace;
    std::vector<Award> fightAwardList, worshipAwardList;
};
// Reflection knows just the members listed here, under these names. A field added to a struct
// above must be added to its list too, or generic code passes over it.
BOOST_DESCRIBE_STRUCT(CrossServerSettings::Score, (), (danGradingWin, danGradingFail, matchWin, matchFail))
BOOST_DESCRIBE_STRUCT(CrossServerSettings::Matches, (), (dailyInitNum, recoverCD))
BOOST_DESCRIBE_STRUCT(CrossServerSettings::Challenges, (), (dailyInitNum, buyNumCost))
BOOST_DESCRIBE_STRUCT(CrossServerSettings::LadderRace, (), (dailyInitNum, fightCD, resetCost))
BOOST_DESCRIBE_STRUCT(CrossServerSettings, (),
                      (score, match, combat, ladderRace, fightAwardList, worshipAwardList))

extern CrossServerSettings m_kCrossServerCfg;
