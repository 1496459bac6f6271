#pragma once
#include "protocol/records/GmActivity.h"
#include "protocol/records/PaidGoods.h"
#include "tables/common/ClaimState.h"

/// Three kinds of operators' activities draw prizes for coins of their own, and open boxes for many draws.
struct GmDraw : GmActivity {
    struct Prize {
        int Index = 0;
        int Rare = 0;
        Award Item;
    };
    struct Box {
        int Index = 0;
        /// The draws that it takes.
        int NeedTm = 0;
        ClaimState State{};
        std::vector<Award> AwardList;

        /// Also where the server hasn't told yet that the draws suffice.
        ClaimState stateAfter(int draws) const {
            return claimState(draws >= NeedTm, State == ClaimState::Taken);
        }
    };
    /// What places down to this one get at the end.
    struct RankAward {
        int Rank = 0;
        std::vector<Award> AwardList;
    };
    /// A row of the ranking.
    struct Ranked {
        int Rank = 0;
        int TotalTimes = 0;
        Value PlayerBaseInfo;
        std::vector<Award> AwardList;
    };

    /// In coins: of one draw, and of several at once.
    int OnceCost = 0;
    int FiveCost = 0;
    int TenCost = 0;
    /// Every draw adds to the luck; when it is full, the first prize is sure.
    int LuckyValue = 0;
    int MaxLucky = 0;
    int TotalTimes = 0;
    /// The draws after which the boxes began anew.
    int RoundStart = 0;
    std::vector<Prize> ItemList;
    std::vector<Box> BoxsState;
    /// Sells the coins.
    std::vector<PaidGoods> GoodsList;
    std::vector<RankAward> RankAwards;
    bool IsRankPaid = false;
    /// What the player's place has brought. More comes for a better one at the end.
    std::vector<Award> RankPaid;

    bool areAllBoxesTaken() const {
        return !BoxsState.empty() &&
               std::ranges::count(BoxsState, ClaimState::Taken, &Box::State) == std::ssize(BoxsState);
    }
};
BOOST_DESCRIBE_STRUCT(GmDraw::Prize, (), (Index, Rare, Item))
BOOST_DESCRIBE_STRUCT(GmDraw::Box, (), (Index, NeedTm, State, AwardList))
BOOST_DESCRIBE_STRUCT(GmDraw::RankAward, (), (Rank, AwardList))
BOOST_DESCRIBE_STRUCT(GmDraw::Ranked, (), (Rank, TotalTimes, PlayerBaseInfo, AwardList))
BOOST_DESCRIBE_STRUCT(GmDraw, (GmActivity),
                      (OnceCost, FiveCost, TenCost, LuckyValue, MaxLucky, TotalTimes, RoundStart, ItemList,
                       BoxsState, GoodsList, RankAwards, IsRankPaid, RankPaid))
