#pragma once
#include "base/data/Described.h"

/// A player's way on the king road.
struct KingRoadInfo {
    /// Levels for diamonds.
    struct LevelOffer {
        /// Its number in requests.
        int Index = 0;
        int AddLevel = 0;
        int Price = 0;
        /// How often it can be bought, 0 for any number of times; and how often it was.
        int LimitNum = 0;
        int BuyCount = 0;

        bool isLeft(int times = 1) const { return LimitNum == 0 || BuyCount + times <= LimitNum; }
    };
    struct Awards {
        int KingLevel = 0;
        int KingExp = 0;
        /// Up to these levels the awards of both tracks are taken.
        int NormalAwardLv = 0;
        int KingAwardLv = 0;
        /// 1 once the king's track is bought.
        int KingState = 0;
        int HeroId = 0;
        int GoodsId = 0;
        std::vector<LevelOffer> BuyLevelList;

        bool isBought() const { return KingState == 1; }
    };
    struct Task {
        int Index = 0;
        int TaskId = 0;
        int CompleteCount = 0;
    };
    struct Week {
        int TaskCompleteCount = 0;
        int TaskTotalCount = 0;
        int TaskRefreshPrice = 0;
        std::vector<Task> WeekTaskList;

        bool isFull() const { return TaskCompleteCount >= TaskTotalCount; }
    };
    struct Exchange {
        int Index = 0;
        int ExchangeCount = 0;
    };
    struct Exchanges {
        int LeftScore = 0;
        std::vector<Exchange> ExchangeList;
    };
    /// A row of the ranking.
    struct Ranked {
        int Rank = 0;
        int KingRoadLevel = 0;
        int Serverid = 0;
        Value PlayerBaseInfo;
    };
    Awards KingRoadAwardInfo;
    Week KingRoadWeekTaskInfo;
    Exchanges KingRoadExchangeInfo;
};
BOOST_DESCRIBE_STRUCT(KingRoadInfo::LevelOffer, (), (Index, AddLevel, Price, LimitNum, BuyCount))
BOOST_DESCRIBE_STRUCT(KingRoadInfo::Awards, (),
                      (KingLevel, KingExp, NormalAwardLv, KingAwardLv, KingState, HeroId, GoodsId,
                       BuyLevelList))
BOOST_DESCRIBE_STRUCT(KingRoadInfo::Task, (), (Index, TaskId, CompleteCount))
BOOST_DESCRIBE_STRUCT(KingRoadInfo::Week, (),
                      (TaskCompleteCount, TaskTotalCount, TaskRefreshPrice, WeekTaskList))
BOOST_DESCRIBE_STRUCT(KingRoadInfo::Exchange, (), (Index, ExchangeCount))
BOOST_DESCRIBE_STRUCT(KingRoadInfo::Exchanges, (), (LeftScore, ExchangeList))
BOOST_DESCRIBE_STRUCT(KingRoadInfo::Ranked, (), (Rank, KingRoadLevel, Serverid, PlayerBaseInfo))
BOOST_DESCRIBE_STRUCT(KingRoadInfo, (), (KingRoadAwardInfo, KingRoadWeekTaskInfo, KingRoadExchangeInfo))
