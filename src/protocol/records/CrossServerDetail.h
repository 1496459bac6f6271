#pragma once
#include "base/data/Described.h"
#include "tables/crossserver/CrossServerEnums.h"

/// How a player stands in the contest between servers.
struct CrossServerDetail {
    struct Base {
        ECrossServerFightType FightType = ECrossServerFightType::Match;
        // Challenges of an opponent on offer: done and allowed today.
        int CombatNum = 0;
        int CombatMaxNum = 0;
        int CombatBuyNum = 0;
        int CombatBuyCost = 0;
        // Matches at hand, and when the next one comes back; 0 for none on its way.
        int MatchNum = 0;
        int MatchMaxNum = 0;
        std::int64_t MatchRecoverTm = 0;
        // Fights on the ladder at hand, and from when on.
        int LadderNum = 0;
        int LadderMaxNum = 0;
        std::int64_t LadderFightTm = 0;
        int LadderResetNum = 0;
        /// 0 when no more resets can be bought.
        int LadderBuyCost = 0;
        /// The five fights of the present race for the next grade.
        std::vector<ECrossServerDanRaceState> DanRaceList;
    };
    struct Achievements {
        int Score = 0;
        int DanGrading = 1;
        int OfficeId = 0;
        int OfficeQuality = 0;
        /// Of this season, and of all.
        int BestOfficeId = 0;
        int HistoryBestOfficeId = 0;
        /// 0 off the ladder.
        int LadderRank = 0;
        int FightCount = 0;
        int FightWinCount = 0;
    };

    Base SelfBaseInfo;
    Achievements SelfAchieveInfo;
};
BOOST_DESCRIBE_STRUCT(CrossServerDetail::Base, (),
                      (FightType, CombatNum, CombatMaxNum, CombatBuyNum, CombatBuyCost, MatchNum, MatchMaxNum,
                       MatchRecoverTm, LadderNum, LadderMaxNum, LadderFightTm, LadderResetNum, LadderBuyCost,
                       DanRaceList))
BOOST_DESCRIBE_STRUCT(CrossServerDetail::Achievements, (),
                      (Score, DanGrading, OfficeId, OfficeQuality, BestOfficeId, HistoryBestOfficeId,
                       LadderRank, FightCount, FightWinCount))
BOOST_DESCRIBE_STRUCT(CrossServerDetail, (), (SelfBaseInfo, SelfAchieveInfo))
