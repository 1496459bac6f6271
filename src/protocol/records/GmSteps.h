#pragma once
#include "protocol/records/GmActivity.h"
#include "tables/common/Award.h"
#include "tables/common/ClaimState.h"

/// Ten kinds of operators' activities count what the player does and give an award at each step. Each has one
/// of these lists and totals.
struct GmSteps : GmActivity {
    struct Step {
        /// Where it lies: one of these.
        int Day = 0;
        int Diamond = 0;
        int Count = 0;
        ClaimState State{};
        std::vector<Award> AwardList;
    };
    std::vector<Step> DayList;
    std::vector<Step> RechargeList;
    std::vector<Step> ConsumList;
    std::vector<Step> DrawList;
    std::vector<Step> CollectList;
    int Count = 0;
    int TotalCount = 0;
    /// What was recharged today, and makes the day count.
    int Diamond = 0;
    int NeedDiamond = 0;
    /// Those on which it was enough.
    std::vector<std::int64_t> CountedDays;
    /// Of the heroes that count; better ones do too.
    int Rarity = 0;
};
BOOST_DESCRIBE_STRUCT(GmSteps::Step, (), (Day, Diamond, Count, State, AwardList))
BOOST_DESCRIBE_STRUCT(GmSteps, (GmActivity),
                      (DayList, RechargeList, ConsumList, DrawList, CollectList, Count, TotalCount, Diamond,
                       NeedDiamond, CountedDays, Rarity))

/// Which of them a kind has.
struct GmStepKind {
    std::string_view name;
    std::vector<GmSteps::Step> GmSteps::* steps;
    int GmSteps::Step::* step;
    /// Null where one deed alone must reach a step.
    int GmSteps::* total = nullptr;
};
inline constexpr GmStepKind kGmStepKinds[] = {
    {"RechargeDaily", &GmSteps::DayList, &GmSteps::Step::Day, &GmSteps::Count},
    {"RechargeDailySum", &GmSteps::RechargeList, &GmSteps::Step::Diamond, &GmSteps::Count},
    {"RechargeDailySingle", &GmSteps::RechargeList, &GmSteps::Step::Diamond},
    {"RechargeSingle", &GmSteps::RechargeList, &GmSteps::Step::Diamond},
    {"RechargeSum", &GmSteps::RechargeList, &GmSteps::Step::Diamond, &GmSteps::Count},
    {"ConsumSum", &GmSteps::ConsumList, &GmSteps::Step::Diamond, &GmSteps::Count},
    {"ConsumDailySum", &GmSteps::ConsumList, &GmSteps::Step::Diamond, &GmSteps::Count},
    {"LoginDailySum", &GmSteps::DayList, &GmSteps::Step::Day, &GmSteps::Count},
    {"BarDrawGift", &GmSteps::DrawList, &GmSteps::Step::Count, &GmSteps::TotalCount},
    {"CollectHeroGift", &GmSteps::CollectList, &GmSteps::Step::Count, &GmSteps::TotalCount},
};
inline const GmStepKind& gmStepKind(std::string_view name) {
    return *std::ranges::find(kGmStepKinds, name, &GmStepKind::name);
}
