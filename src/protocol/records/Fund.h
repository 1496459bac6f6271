#pragma once
#include "protocol/records/GmActivity.h"
#include "tables/common/Award.h"
#include "tables/common/ClaimState.h"

/// The growth fund: bought once, it pays diamonds at each of its levels.
struct Fund : GmActivity {
    static constexpr const char* kToldAs = "Fund";

    struct Income {
        int Level = 0;
        int Diamond = 0;
        /// 1 once taken.
        int State = 0;
    };
    /// 1 once bought.
    int BuyState = 0;
    int NeedVip = 0;
    int DiamondCost = 0;
    std::vector<Income> IncomeList;

    ClaimState stateOf(const Income& income, int playerLevel) const {
        return claimState(BuyState != 0 && income.Level <= playerLevel, income.State != 0);
    }
};
BOOST_DESCRIBE_STRUCT(Fund::Income, (), (Level, Diamond, State))
BOOST_DESCRIBE_STRUCT(Fund, (GmActivity), (BuyState, NeedVip, DiamondCost, IncomeList))

/// Awards for all, the more players have bought it.
struct FundWelfare : GmActivity {
    static constexpr const char* kToldAs = "FundWelfare";

    struct Step {
        int Count = 0;
        ClaimState State{};
        std::vector<Award> AwardList;
    };
    int FundCount = 0;
    std::vector<Step> WelfareList;
};
BOOST_DESCRIBE_STRUCT(FundWelfare::Step, (), (Count, State, AwardList))
BOOST_DESCRIBE_STRUCT(FundWelfare, (GmActivity), (FundCount, WelfareList))
