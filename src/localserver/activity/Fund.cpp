#include "protocol/records/Fund.h"

#include "base/data/entryWith.h"
#include "localserver/Costs.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/GmActivities.h"
#include "protocol/activity/Messages.h"

// The growth fund pays back more than it cost, level by level, and all players profit from each who buys it.
namespace {

using enum ECommonAwardType;

constexpr int kOthersADay = 50;

/// Answers what all players have of it now.
Value countBuyers(Role& role, int more) {
    Value welfare = role.game["ActivityGm"]["FundWelfare"];
    const ActivityStep<void> count([more](FundWelfare& shared) {
        shared.FundCount += more;
        for (FundWelfare::Step& step : shared.WelfareList) {
            if (step.State == ClaimState::NotReached && step.Count <= shared.FundCount)
                step.State = ClaimState::Waiting;
        }
    });
    count(welfare);
    role.game.store("ActivityGm.FundWelfare", welfare);
    return welfare;
}

Reply buy(const Request& request) {
    Role& role = request.role;
    Reply reply = changeActivity(request, "Fund", [&](Fund& fund) -> std::optional<EErrorCode> {
        if (fund.BuyState != 0) return EErrorCode::AwardTaken;
        if (role.game.BaseInfo.VipLevel < fund.NeedVip) return EErrorCode::NotOffered;
        fund.BuyState = 1;
        return payCosts(role, {{Diamond, 0, fund.DiamondCost}});
    });
    if (reply.refusal) return reply;
    reply.data.set("FundWelfare", countBuyers(role, 1));
    return reply;
}

Reply payOut(const Request& request) {
    return changeActivity(request, "Fund", [&](Fund& fund) -> std::optional<EErrorCode> {
        auto* income = entryWith(fund.IncomeList, &Fund::Income::Level, request.body["Level"].integer());
        if (!income) return EErrorCode::IllegalRequest;
        if (const auto refusal = refusalOf(fund.stateOf(*income, request.role.level()))) return refusal;
        income->State = 1;
        giveAwards(request.role, {{Diamond, 0, income->Diamond}});
        return std::nullopt;
    });
}

Reply share(const Request& request) {
    return changeActivity(request, "FundWelfare", [&](FundWelfare& welfare) {
        const int buyers = request.body["Count"].integer();
        return claimRow(request.role, entryWith(welfare.WelfareList, &FundWelfare::Step::Count, buyers));
    });
}

/// Without the others its last steps would stay out of reach.
const OnNewDay othersBuy{[](Role& role) {
    const bool isFirstDay = serverTime() - role.game["CreateTime"].whole() < kSecondsADay;
    if (!isFirstDay && role.game["ActivityGm"]["FundWelfare"].isRecord()) countBuyers(role, kOthersADay);
}};

const RegisterServices<"ActivityGm.Fund"> services{
    {MSG_ID::WS_ActivityGm_FundBuy_Req, buy},
    {MSG_ID::WS_ActivityGm_FundAward_Req, payOut},
    {MSG_ID::WS_ActivityGm_FundWelfare_Req, share, "ActivityGm.FundWelfare"},
};

}  // namespace
