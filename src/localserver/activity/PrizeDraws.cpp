#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/activity/GmActivities.h"
#include "tables/common/ClaimState.h"

// Three operators' activities draw prizes for coins of their own, one or several at once, and open boxes for
// many draws.
namespace {

struct DrawKind {
    MSG_ID draw, box;
    std::string_view name;
    ECommonAwardType coin;
    /// The request's member that tells how many: 1 for one draw, and this for `count` of them at that price.
    std::string_view choice;
    int several, count;
    std::string_view price;
};

using enum MSG_ID;
constexpr DrawKind kKinds[] = {
    {WS_ActivityGm_RobTreasure_Req, WS_ActivityGm_GetRobTreasureBox_Req, "RobTreasure",
     ECommonAwardType::TreasureCoin, "Type", 2, 5, "FiveCost"},
    {WS_ActivityGm_PrivilegeDraw_Req, WS_ActivityGm_GetPrivilegeDrawBox_Req, "PrivilegeDraw",
     ECommonAwardType::PrivilegeCoin, "Count", 10, 10, "TenCost"},
    {WS_ActivityGm_LocalTurntable_Req, WS_ActivityGm_GetLocalTurntableBox_Req, "LocalTurntable",
     ECommonAwardType::GoldenKey, "Count", 10, 10, "TenCost"},
};

/// By the rates that the file hides; without any, all alike.
std::size_t placeByChance(const DrawKind& kind, const Value& activity, Dice& dice) {
    const Value& rates = hiddenPartOf(kind.name, activity)["Rates"];
    const auto rateOf = [&](std::size_t place) { return rates[place].number(rates.empty() ? 1 : 0); };
    return placeByWeight(std::views::iota(std::size_t{0}, activity["ItemList"].size()), rateOf, dice);
}

/// Every draw adds to the player's luck; when it is full, the first prize is sure.
Value drawOne(const DrawKind& kind, Value& activity, Dice& dice) {
    const int luck = activity["LuckyValue"].integer() + 1;
    const bool isSure = activity["MaxLucky"].integer() > 0 && luck >= activity["MaxLucky"].integer();
    if (activity.has("MaxLucky")) activity.set("LuckyValue", isSure ? 0 : luck);
    const Value& prize = activity["ItemList"][isSure ? 0 : placeByChance(kind, activity, dice)];
    return Value::record({{"Index", prize["Index"]}, {"Item", prize["Item"]}});
}

void countDraws(Value& activity, int draws) {
    const int total = activity["TotalTimes"].integer() + draws;
    activity.set("TotalTimes", total);
    for (Value& box : activity.member("BoxsState").changeItems()) {
        if (box["State"].integer() == 0 && box["NeedTm"].integer() <= total)
            box.set("State", ClaimState::Waiting);
    }
}

Reply draw(const Request& request) {
    const DrawKind& kind = *std::ranges::find(kKinds, request.id, &DrawKind::draw);
    const int choice = request.body[kind.choice].integer();
    if (choice != 1 && choice != kind.several) return EErrorCode::IllegalRequest;
    const int draws = choice == 1 ? 1 : kind.count;
    Value won = Value::list();
    Reply reply = changeActivity(request, kind.name, [&](Value& activity) -> std::optional<EErrorCode> {
        const int price = activity[choice == 1 ? "OnceCost" : kind.price].integer();
        if (activity["ItemList"].empty()) return EErrorCode::NotOffered;
        if (const auto lack = payCosts(request.role, {{kind.coin, 0, price}})) return lack;
        Dice dice = diceFor(request);
        for (int i = 0; i < draws; ++i) won.push(drawOne(kind, activity, dice));
        countDraws(activity, draws);
        for (const Value& prize : won.items()) giveAwards(request.role, {readAward(prize["Item"])});
        return std::nullopt;
    });
    if (!reply.refusal) reply.data.set("ItemList", won);
    return reply;
}

Reply openBox(const Request& request) {
    const DrawKind& kind = *std::ranges::find(kKinds, request.id, &DrawKind::box);
    return changeShownActivity(request, kind.name, [&](Value& activity) {
        return claimRow(request.role, rowWith(activity.member("BoxsState"), "Index", request.body["Index"]));
    });
}

const bool areServed = [] {
    for (const DrawKind& kind : kKinds) {
        registerService(openingOf(kind.name), {kind.draw, draw});
        registerService(openingOf(kind.name), {kind.box, openBox});
    }
    return true;
}();

}  // namespace
