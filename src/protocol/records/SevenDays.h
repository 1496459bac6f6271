#pragma once
#include <cmath>

#include "base/util/Durations.h"
#include "protocol/records/GmActivity.h"
#include "tables/activity/qySevenDaysLevelTable.h"
#include "tables/common/ClaimState.h"

/// The seven days: tasks give experience, levels give awards to everybody and more to who bought them, and
/// what is earned beyond the last level can be exchanged.
struct SevenDays : GmActivity {
    static constexpr const char* kToldAs = "SevenDays";

    struct Task {
        int TaskId = 0;
        int Count = 0;
        int Target = 0;
        ClaimState State{};
    };
    struct Offer {
        /// Its number in requests.
        int Index = 0;
        int ScoreCost = 0;
        /// How often it can be had, 0 for any number of times; and how often it was.
        int LimitCount = 0;
        int ExchangeCount = 0;
        std::vector<Award> AwardList;

        bool isLeft(int times = 1) const { return LimitCount == 0 || ExchangeCount + times <= LimitCount; }
    };

    int HeroId = 0;
    int Level = 0;
    int Exp = 0;
    /// 1 once the player has bought the second track.
    int ActiveState = 0;
    /// Up to these levels the awards of both tracks are taken.
    int LowAwardLevel = 0;
    int HighAwardLevel = 0;
    /// What was earned beyond the last level, and what of it was spent.
    int TotalScore = 0;
    int ExchangeScore = 0;
    std::vector<Task> TaskList;
    std::vector<Offer> ScoreExchangeList;

    /// 1 to 6; 0 in the very second in which they begin.
    int today(std::int64_t moment) const {
        constexpr double kTaskDays = 6;
        const auto elapsed = static_cast<double>(moment - GmBaseInfo.ActStartTm);
        return static_cast<int>(std::min(std::ceil(elapsed / kDay), kTaskDays));
    }
    bool isBought() const { return ActiveState != 0; }
    int points() const { return TotalScore - ExchangeScore; }
    bool canExchange() const { return isBought() && Level >= g_SevenDaysLevelTable.maxLevel(); }
};
BOOST_DESCRIBE_STRUCT(SevenDays::Task, (), (TaskId, Count, Target, State))
BOOST_DESCRIBE_STRUCT(SevenDays::Offer, (), (Index, ScoreCost, LimitCount, ExchangeCount, AwardList))
BOOST_DESCRIBE_STRUCT(SevenDays, (GmActivity),
                      (HeroId, Level, Exp, ActiveState, LowAwardLevel, HighAwardLevel, TotalScore,
                       ExchangeScore, TaskList, ScoreExchangeList))
