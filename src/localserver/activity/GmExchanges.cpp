#include "localserver/Costs.h"
#include "localserver/Gains.h"
#include "localserver/activity/GmActivities.h"
#include "protocol/activity/tokenPrice.h"

// Four kinds of operators' activities give things for others, each row so many times.
namespace {

using enum ECommonAwardType;
using Price = std::vector<Award> (*)(const Value& activity, const Value& row);

std::vector<Award> tokens(const Value& activity, const Value& row) {
    return tokenPrice(activity["TemplateId"].integer(), row);
}

std::vector<Award> oneOfEach(const Value&, const Value& row) {
    std::vector<Award> price;
    for (const Value& item : row["TemplateList"].items()) price.push_back({Item, item.integer(), 1});
    return price;
}

struct ExchangeKind {
    MSG_ID request;
    std::string_view name, rows, gains;
    Price price;
};

constexpr ExchangeKind kKinds[] = {
    {MSG_ID::WS_ActivityGm_ItemExchange_Req, "ItemExchange", "ExchangeList", "AwardList", tokens},
    {MSG_ID::WS_ActivityGm_JiZiGet_Req, "JiZiYouLi", "ExchangeList", "AwardList", oneOfEach},
    {MSG_ID::WS_ActivityGm_MutualExchange_Req, "MutualExchange", "MutualExchangeDetail", "ExchangeList",
     [](const Value&, const Value& row) { return readAwards(row["TemplateList"]); }},
    {MSG_ID::WS_ActivityGm_LimitTimeShop_Req, "LimitTimeShop", "GoodsList", "AwardList",
     [](const Value&, const Value& row) {
         return std::vector<Award>{{Diamond, 0, row["SalePrice"].integer()}};
     }},
};

constexpr int kMostAtOnce = 999999;

/// Nothing when it can't be counted.
std::optional<std::vector<Award>> times(int count, std::vector<Award> awards) {
    for (Award& award : awards) {
        if (award.awardCount > std::numeric_limits<int>::max() / count) return std::nullopt;
        award.awardCount *= count;
    }
    return awards;
}

/// What was paid in tokens fills the bar over the exchanges, whose boxes open one after another.
void fillThemeBar(Value& theme, int tokens) {
    if (!theme.isRecord()) return;
    theme.set("Count", theme["Count"].integer() + tokens);
    for (Value& box : theme.member("BoxList").changeItems()) {
        if (box["State"].integer() < 0 && box["Count"].integer() <= theme["Count"].integer())
            box.set("State", 0);
    }
}

Reply exchange(const Request& request) {
    const ExchangeKind& kind = *std::ranges::find(kKinds, request.id, &ExchangeKind::request);
    const int count = request.body["Count"].integer();
    return changeActivity(request, kind.name, [&](Value& activity) -> std::optional<EErrorCode> {
        Value* row = rowWith(activity.member(kind.rows), "Index", request.body["Index"]);
        if (!row || count < 1 || count > kMostAtOnce) return EErrorCode::IllegalRequest;
        const int limit = (*row)["LimitNum"].integer(), made = (*row)["ExchangeNum"].integer() + count;
        if (limit > 0 && made > limit) return EErrorCode::ExchangedOut;
        const auto gains = times(count, readAwards((*row)[kind.gains]));
        if (!gains) return EErrorCode::IllegalRequest;
        if (const auto lack = payCosts(request.role, kind.price(activity, *row), count)) return lack;

        giveAwards(request.role, *gains);
        row->set("ExchangeNum", made);
        if (activity.has("ThemeInfo"))
            fillThemeBar(activity.member("ThemeInfo"), (*row)["CostNum"].integer() * count);
        return std::nullopt;
    });
}

Reply openThemeBox(const Request& request) {
    return changeActivity(request, "ItemExchange", [&](Value& activity) -> std::optional<EErrorCode> {
        Value::List& boxes = activity.member("ThemeInfo").member("BoxList").changeItems();
        const int position = request.body["Index"].integer();
        if (position < 1 || position > std::ssize(boxes)) return EErrorCode::IllegalRequest;
        Value& box = boxes[static_cast<std::size_t>(position - 1)];
        if (box["State"].integer() != 0)
            return box["State"].integer() < 0 ? EErrorCode::TaskNotDone : EErrorCode::AwardTaken;
        box.set("State", 1);
        giveAwards(request.role, readAwards(box["AwardList"]));
        return std::nullopt;
    });
}

const RegisterServices<"ActivityGm.ItemExchange"> services{
    {MSG_ID::WS_ActivityGm_ItemExchange_Req, exchange},
    {MSG_ID::WS_ActivityGm_GetThemeBox_Req, openThemeBox},
    {MSG_ID::WS_ActivityGm_JiZiGet_Req, exchange, "ActivityGm.JiZiYouLi"},
    {MSG_ID::WS_ActivityGm_MutualExchange_Req, exchange, "ActivityGm.MutualExchange"},
    {MSG_ID::WS_ActivityGm_LimitTimeShop_Req, exchange, "ActivityGm.LimitTimeShop"},
};

}  // namespace
