#pragma once
#include "protocol/records/GmActivity.h"
#include "tables/common/Award.h"

/// What score buys in a timed activity.
struct ScoreExchange {
    /// Its number in requests.
    int Index = 0;
    /// Its price.
    int Score = 0;
    /// How often it can be taken, 0 for any number of times; and how often it was.
    int LimitNum = 0;
    int ExchangeNum = 0;
    std::vector<Award> AwardList;

    bool isLeft() const { return LimitNum == 0 || ExchangeNum < LimitNum; }
};
BOOST_DESCRIBE_STRUCT(ScoreExchange, (), (Index, Score, LimitNum, ExchangeNum, AwardList))

/// A hero whom the tavern offers for a while. Draws bring score too.
struct TimeHero : GmActivity {
    int TemplateId = 0;
    /// When the next free draw comes; below 0 where there is none.
    std::int64_t FreeTm = -1;
    int LeftScore = 0;
    int TotalScore = 0;
    std::vector<ScoreExchange> ScoreList;

    bool isFree(double now) const { return FreeTm >= 0 && static_cast<double>(FreeTm) <= now; }
    bool canExchange() const {
        return std::ranges::any_of(
            ScoreList, [this](const ScoreExchange& row) { return row.isLeft() && row.Score <= LeftScore; });
    }
    bool hasGift(double now) const { return isFree(now) || canExchange(); }
};
BOOST_DESCRIBE_STRUCT(TimeHero, (GmActivity), (TemplateId, FreeTm, LeftScore, TotalScore, ScoreList))
