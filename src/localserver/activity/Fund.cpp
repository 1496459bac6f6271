#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/NewDay.h"
#include "localserver/ServerTime.h"
#include "localserver/activity/GmActivities.h"
#include "tables/common/ClaimState.h"

// The growth fund pays back more than it cost, level by level, and all players profit from each who buys it.
namespace {

using enum ECommonAwardType;

constexpr int kOthersADay = 50;

/// Answers what all players have of it now.
Value countBuyers(Role& role, int more) {
    Value welfare = role.game["ActivityGm"]["FundWelfare"];
    const int buyers = welfare["FundCount"].integer() + more;
    welfare.set("FundCount", buyers);
    for (Value& step : welfare.member("WelfareList").changeItems()) {
        if (step["State"].integer() == 0 && step["Count"].integer() <= buyers)
            step.set("State", ClaimState::Waiting);
    }
    role.game.store("ActivityGm.FundWelfare", welfare);
    return welfare;
}

Reply buy(const Request& request) {
    Role& role = request.role;
    Reply reply = changeActivity(request, "Fund", [&](Value& fund) -> std::optional<EErrorCode> {
        if (fund["BuyState"].truth()) return EErrorCode::AwardTaken;
        if (role.game.BaseInfo.VipLevel < fund["NeedVip"].integer()) return EErrorCode::NotOffered;
        fund.set("BuyState", 1);
        return payCosts(role, {{Diamond, 0, fund["DiamondCost"].integer()}});
    });
    if (reply.refusal) return reply;
    reply.data.set("FundWelfare", countBuyers(role, 1));
    return reply;
}

Reply payOut(const Request& request) {
    return changeActivity(request, "Fund", [&](Value& fund) -> std::optional<EErrorCode> {
        Value* row = rowWith(fund.member("IncomeList"), "Level", request.body["Level"]);
        if (!row) return EErrorCode::IllegalRequest;
        if ((*row)["State"].truth()) return EErrorCode::AwardTaken;
        if (!fund["BuyState"].truth() || (*row)["Level"].integer() > request.role.level())
            return EErrorCode::TaskNotDone;
        row->set("State", 1);
        giveAwards(request.role, {{Diamond, 0, (*row)["Diamond"].integer()}});
        return std::nullopt;
    });
}

Reply share(const Request& request) {
    return changeActivity(request, "FundWelfare", [&](Value& welfare) {
        return claimRow(request.role, rowWith(welfare.member("WelfareList"), "Count", request.body["Count"]));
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
