#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/Gains.h"
#include "localserver/activity/GmActivities.h"
#include "tables/common/ClaimState.h"

// Scratch cards: a ticket uncovers a field, and a prize is won when the card shows all of its symbols.
namespace {

constexpr std::string_view kKind = "ScratchCard";
constexpr int kTicket = 2042001;

/// How often each symbol comes, from the first; the prizes for the rare ones are the best.
int drawSymbol(const Request& request) {
    Dice dice = diceFor(request);
    return std::discrete_distribution<int>{1, 2, 3, 4}(dice) + 1;
}

/// A symbol that a prize names three times must have been uncovered three times.
bool isWon(const Value& prize, const Value& card) {
    const Value::List &balls = prize["BallList"].items(), &fields = card.items();
    return !balls.empty() && std::ranges::all_of(balls, [&](const Value& ball) {
        return std::ranges::count(fields, ball) >= std::ranges::count(balls, ball);
    });
}

Reply scratch(const Request& request) {
    return changeActivity(request, kKind, [&](Value& activity) -> std::optional<EErrorCode> {
        Value::List& fields = activity.member("ScratchCard").changeItems();
        const int position = request.body["Index"].integer();
        if (position < 1 || position > std::ssize(fields)) return EErrorCode::IllegalRequest;
        Value& field = fields[static_cast<std::size_t>(position - 1)];
        if (field.truth()) return EErrorCode::IllegalRequest;
        if (const auto lack = payCosts(request.role, {{ECommonAwardType::Item, kTicket, 1}})) return lack;
        field = drawSymbol(request);
        for (Value& prize : activity.member("ScratchPrize").changeItems()) {
            if (readAs<ClaimState>(prize["State"]) == ClaimState::NotReached &&
                isWon(prize, activity["ScratchCard"]))
                prize.set("State", ClaimState::Waiting);
        }
        return std::nullopt;
    });
}

Reply claim(const Request& request) {
    return changeActivity(request, kKind, [&](Value& activity) {
        return claimRow(request.role,
                        rowWith(activity.member("ScratchPrize"), "Index", request.body["Index"]));
    });
}

/// A new card, on which all can be won again. What was won with the old one isn't lost.
Reply reset(const Request& request) {
    return changeActivity(request, kKind, [&](Value& activity) -> std::optional<EErrorCode> {
        const int resets = activity["ResetCount"].integer();
        if (resets >= activity["ResetMax"].integer()) return EErrorCode::ExchangedOut;
        const Award price{ECommonAwardType::Diamond, 0, activity["ResetDiamond"].integer()};
        if (const auto lack = payCosts(request.role, {price})) return lack;
        activity.set("ResetCount", resets + 1);
        for (Value& field : activity.member("ScratchCard").changeItems()) field = 0;
        for (Value& prize : activity.member("ScratchPrize").changeItems()) {
            if (readAs<ClaimState>(prize["State"]) == ClaimState::Waiting)
                giveAwards(request.role, readAwards(prize["AwardList"]));
            prize.set("State", ClaimState::NotReached);
        }
        return std::nullopt;
    });
}

const RegisterServices<"ActivityGm.ScratchCard"> services{
    {MSG_ID::WS_ActivityGm_ScratchCard_Req, scratch},
    {MSG_ID::WS_ActivityGm_ScratchGetAward_Req, claim},
    {MSG_ID::WS_ActivityGm_ScratchReset_Req, reset},
};

}  // namespace
