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

void countBuyers(FundWelfare& shared, int more) {
    shared.FundCount += more;
    for (FundWelfare::Step& step : shared.WelfareList) {
        if (step.State == ClaimState::NotReached && step.Count <= shared.FundCount)
            step.State = ClaimState::Waiting;
    }
}
void countBuyers(Role& role, int more) {
    changeRunning(role, [&](FundWelfare& shared) { return countBuyers(shared, more), false; });
}

/// Its end is that of the sale: who has bought it is paid until nothing is left.
void keepForBuyer(Fund& fund) {
    const bool isLeft = std::ranges::count(fund.IncomeList, 0, &Fund::Income::State) > 0;
    if (fund.BuyState != 0 && isLeft) fund.GmBaseInfo = {fund.GmBaseInfo.Title, fund.GmBaseInfo.Content};
}

Reply buy(const Request& request) {
    Role& role = request.role;
    Reply reply = changeActivity(request, [&](Fund& fund) -> std::optional<EErrorCode> {
        if (fund.BuyState != 0) return EErrorCode::AwardTaken;
        if (role.game.BaseInfo.VipLevel < fund.NeedVip) return EErrorCode::NotOffered;
        fund.BuyState = 1;
        keepForBuyer(fund);
        return payCosts(role, {{Diamond, 0, fund.DiamondCost}});
    });
    if (reply.refusal) return reply;
    countBuyers(role, 1);
    reply.data.set(FundWelfare::kToldAs, role.game["ActivityGm"][FundWelfare::kToldAs]);
    return reply;
}

Reply payOut(const Request& request) {
    return changeActivity(request, [&](Fund& fund) -> std::optional<EErrorCode> {
        auto* income = entryWith(fund.IncomeList, &Fund::Income::Level, request.body["Level"].integer());
        if (!income) return EErrorCode::IllegalRequest;
        if (const auto refusal = refusalOf(fund.stateOf(*income, request.role.level()))) return refusal;
        income->State = 1;
        giveAwards(request.role, {{Diamond, 0, income->Diamond}});
        return std::nullopt;
    });
}

Reply share(const Request& request) {
    return changeShownActivity(request, [&](FundWelfare& welfare) {
        const int buyers = request.body["Count"].integer();
        return claimRow(request.role, entryWith(welfare.WelfareList, &FundWelfare::Step::Count, buyers));
    });
}

/// Without the others its last steps would stay out of reach.
const OnNewDay othersBuy{[](Role& role) {
    const bool isFirstDay = serverTime() - role.game["CreateTime"].whole() < kSecondsADay;
    if (!isFirstDay) countBuyers(role, kOthersADay);
}};

const auto offered = whenOffered<Fund>([](const Role&, Fund& fund, const Value&) { keepForBuyer(fund); });
const auto shared = whenOffered<FundWelfare>(
    [](const Role&, FundWelfare& welfare, const Value&) { countBuyers(welfare, 0); });

/// The operators have taken it away, or put another one in its place: all that it would have paid.
const auto paidOut = whenOver<Fund>([](Role&, Fund& fund, std::vector<Award>& left) {
    for (Fund::Income& income : fund.IncomeList)
        if (fund.BuyState != 0 && std::exchange(income.State, 1) == 0)
            left.push_back({Diamond, 0, income.Diamond});
});

const RegisterActivity<Fund> services{
    {MSG_ID::WS_ActivityGm_FundBuy_Req, buy},
    {MSG_ID::WS_ActivityGm_FundAward_Req, payOut},
    {MSG_ID::WS_ActivityGm_FundWelfare_Req, share, openingOf(FundWelfare::kToldAs)},
};

}  // namespace
