/*
 * Draws prizes for a coin that belongs to the activity, and opens boxes once enough draws have
 * been made. A request's id finds its row in `kKinds`, which holds the coin, the price and how
 * many draws a choice stands for. `draw` takes the payment, lets `drawOne` pick each prize by luck
 * or by chance, and has `countDraws` mark the boxes reached. `openBox` then pays such a box, for
 * as long as the activity can be seen.
 */
#include "base/data/entryWith.h"
#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/activity/GmActivities.h"
#include "protocol/activity/Messages.h"
#include "protocol/activity/prizeRates.h"
#include "protocol/records/GmDraw.h"

// Three operators' activities draw prizes for coins of their own, one or several at once, and open boxes for
// many draws.
namespace {

struct DrawKind {
    MessageId draw, box;
    std::string_view name;
    ECommonAwardType coin;
    /// The request's member that tells how many: 1 for one draw, and this for `count` of them at that price.
    std::string_view choice;
    // The number sent and the number drawn can differ: for `RobTreasure` a choice of 2 means 5
    // draws, while the other kinds send 10 for 10.
    int several, count;
    int GmDraw::* price;
};

using namespace MSG_ID;
constexpr DrawKind kKinds[] = {
    {WS_ActivityGm_RobTreasure_Req, WS_ActivityGm_GetRobTreasureBox_Req, "RobTreasure",
     ECommonAwardType::TreasureCoin, "Type", 2, 5, &GmDraw::FiveCost},
    {WS_ActivityGm_PrivilegeDraw_Req, WS_ActivityGm_GetPrivilegeDrawBox_Req, "PrivilegeDraw",
     ECommonAwardType::PrivilegeCoin, "Count", 10, 10, &GmDraw::TenCost},
    {WS_ActivityGm_LocalTurntable_Req, WS_ActivityGm_GetLocalTurntableBox_Req, "LocalTurntable",
     ECommonAwardType::GoldenKey, "Count", 10, 10, &GmDraw::TenCost},
};

const GmDraw::Prize& prizeByChance(const DrawKind& kind, const GmDraw& activity, Dice& dice) {
    const auto rateOf = [rates = prizeRates(kind.name)](const GmDraw::Prize& prize) {
        // Without a table of rates every prize weighs the same.
        if (!rates) return 1.0;
        // Rates are listed by `Index` from 1. One outside the table takes the nearest rate: with 8
        // rates, an `Index` of 10 uses the eighth.
        const auto place = std::clamp<std::ptrdiff_t>(prize.Index, 1, std::ssize(*rates));
        return rates->at(static_cast<std::size_t>(place - 1));
    };
    return drawByWeight(activity.ItemList, rateOf, dice);
}

/// Every draw adds to the player's luck; when it is full, the first prize is sure.
const GmDraw::Prize& drawOne(const DrawKind& kind, GmDraw& activity, Dice& dice) {
    // With a `MaxLucky` of 10, nine draws raise the luck from 0 to 9, and the tenth is sure and
    // sets it back to 0. A `MaxLucky` of 0 turns this off. Winning the first prize by chance
    // doesn't reset the luck. The list of prizes must not be empty, which `draw` checks.
    const bool isSure = activity.MaxLucky > 0 && activity.LuckyValue + 1 >= activity.MaxLucky;
    if (activity.MaxLucky > 0) activity.LuckyValue = isSure ? 0 : activity.LuckyValue + 1;
    return isSure ? activity.ItemList.front() : prizeByChance(kind, activity, dice);
}

// With 0 draws the total stays as it is and the boxes are only measured against it again. Boxes
// past `NotReached` are left alone, so a taken one doesn't come back.
void countDraws(GmDraw& activity, int draws) {
    activity.TotalTimes += draws;
    for (GmDraw::Box& box : activity.BoxsState) {
        if (box.State == ClaimState::NotReached) box.State = box.stateAfter(activity.TotalTimes);
    }
}

Reply draw(const Request& request) {
    const DrawKind& kind = *std::ranges::find(kKinds, request.id, &DrawKind::draw);
    const int choice = request.body[kind.choice].integer();
    if (choice != 1 && choice != kind.several) return EErrorCode::IllegalRequest;
    const int draws = choice == 1 ? 1 : kind.count;
    // Kept outside the step, because the reply it goes into exists only after `changeActivity`
    // returns.
    Value won = Value::list();
    Reply reply = changeActivity(request, kind.name, [&](GmDraw& activity) -> std::optional<EErrorCode> {
        // Both refusals come before the luck or the total changes: `ActivityStep` writes
        // differences back whatever the step answers.
        if (activity.ItemList.empty()) return EErrorCode::NotOffered;
        const int price = choice == 1 ? activity.OnceCost : activity.*kind.price;
        if (const auto lack = payCosts(request.role, {{kind.coin, 0, price}})) return lack;
        Dice dice = diceFor(request);
        std::vector<Award> awards;
        for (int i = 0; i < draws; ++i) {
            const GmDraw::Prize& prize = drawOne(kind, activity, dice);
            won.push(Value::record({{"Index", prize.Index}, {"Item", toValue(prize.Item)}}));
            awards.push_back(prize.Item);
        }
        countDraws(activity, draws);
        for (const Award& award : awards) giveAwards(request.role, {award});
        return std::nullopt;
    });
    // The prizes go out in the order drawn, and only when the draw went through.
    if (!reply.refusal) reply.data.set("ItemList", won);
    return reply;
}

Reply openBox(const Request& request) {
    const DrawKind& kind = *std::ranges::find(kKinds, request.id, &DrawKind::box);
    return changeShownActivity(request, kind.name, [&](GmDraw& activity) {
        const int index = request.body["Index"].integer();
        // An `Index` that no box has gives null, which `claimRow` refuses.
        return claimRow(request.role, entryWith(activity.BoxsState, &GmDraw::Box::Index, index));
    });
}

// Initialising this constant registers the handlers for each row of `kKinds`, so a new row needs
// no entry of its own here.
const bool areServed = [] {
    for (const DrawKind& kind : kKinds) {
        whenOffered<GmDraw>(kind.name,
                            [](const Role&, GmDraw& activity, const Value&) { countDraws(activity, 0); });
        registerService(openingOf(kind.name), {kind.draw, draw});
        registerService(openingOf(kind.name), {kind.box, openBox});
    }
    return true;
}();

}  // namespace
