#pragma once
#include "protocol/records/GmActivity.h"
#include "tables/common/Award.h"
#include "tables/common/ClaimState.h"

/// A chain of gifts, some free and some for money, that are taken one after another. Free ones bring score,
/// and awards wait along its way.
struct InfiniteGift : GmActivity {
    static constexpr const char* kToldAs = "InfiniteGift";

    enum class GoodsState { Ahead, Ready, Taken };
    struct Goods {
        /// Its number in requests.
        int Index = 0;
        /// What the store sells; 0 for a free gift.
        int GoodsId = 0;
        GoodsState State{};
        std::vector<Award> AwardList;
        int Score = 0;
        /// Its place in the whole chain, counted from 1. The client's own.
        int ClientIndex = 0;

        bool isFree() const { return GoodsId == 0; }
    };
    /// An award for a total score.
    struct ScoreTarget {
        int Index = 0;
        int Target = 0;
        ClaimState State{};
        std::vector<Award> AwardList;
    };
    struct Stretch {
        const ScoreTarget* last = nullptr;
        const ScoreTarget* current = nullptr;
        bool areAllTaken = false;
    };

    int BuyCount = 0;
    int TotalScore = 0;
    /// The part of the chain that the server tells: it begins with the gift to take now, or with the one
    /// before it.
    std::vector<Goods> GoodsList;
    std::vector<ScoreTarget> TargetList;

    void numberGoods();
    /// The gift to take now, or null at the chain's end.
    const Goods* getCurGood() const;
    /// From the target before it to the one that the player is on the way to.
    Stretch getLastCurTarget() const;
};
BOOST_DESCRIBE_STRUCT(InfiniteGift::Goods, (), (Index, GoodsId, State, AwardList, Score))
BOOST_DESCRIBE_STRUCT(InfiniteGift::ScoreTarget, (), (Index, Target, State, AwardList))
BOOST_DESCRIBE_STRUCT(InfiniteGift, (GmActivity), (BuyCount, TotalScore, GoodsList, TargetList))
