/*
 * Lets a player uncover the fields of a card for tickets, take the prizes won and pay diamonds for
 * a new card. A field holds 0 while covered and a symbol from 1 to 4 afterwards. Scratching moves
 * a prize from NotReached to Waiting, and a reset pays what still waits before it sets all prizes
 * back to NotReached.
 */
#include "protocol/records/ScratchCards.h"

#include "base/data/entryWith.h"
#include "localserver/Costs.h"
#include "localserver/Dice.h"
#include "localserver/activity/GmActivities.h"
#include "protocol/activity/Messages.h"

// Scratch cards: a ticket uncovers a field, and a prize is won when the card shows all of its symbols.
namespace {

constexpr int kTicket = 2042001;

/// How often each symbol comes, from the first; the prizes for the rare ones are the best.
int drawSymbol(const Request& request) {
    Dice dice = diceFor(request);
    // The weights add up to 10, so symbol 1 comes in 10% of the draws and symbol 4 in 40%. One is
    // added because 0 means a covered field.
    return std::discrete_distribution<int>{1, 2, 3, 4}(dice) + 1;
}

bool isWon(const ScratchCards::Win& prize, const std::vector<int>& fields) {
    // Repeated symbols count: {1, 1, 2} needs two fields with 1 and one with 2. An empty list
    // would pass all_of and be won at once, hence the first test.
    return !prize.BallList.empty() && std::ranges::all_of(prize.BallList, [&](int symbol) {
        return std::ranges::count(fields, symbol) >= std::ranges::count(prize.BallList, symbol);
    });
}

Reply scratch(const Request& request) {
    return changeActivity(request, [&](ScratchCards& cards) -> std::optional<EErrorCode> {
        std::vector<int>& fields = cards.ScratchCard;
        // The request counts fields from 1.
        const int position = request.body["Index"].integer();
        if (position < 1 || position > std::ssize(fields)) return EErrorCode::IllegalRequest;
        int& field = fields[static_cast<std::size_t>(position - 1)];
        if (field != 0) return EErrorCode::IllegalRequest;
        // Paid after all other checks, so that a refused request costs no ticket.
        if (const auto lack = payCosts(request.role, {{ECommonAwardType::Item, kTicket, 1}})) return lack;
        field = drawSymbol(request);
        // One symbol can complete several prizes. Those already waiting or taken are left alone,
        // so each is won once per card.
        for (ScratchCards::Win& prize : cards.ScratchPrize) {
            if (prize.State == ClaimState::NotReached && isWon(prize, fields))
                prize.State = ClaimState::Waiting;
        }
        return std::nullopt;
    });
}

Reply claim(const Request& request) {
    return changeShownActivity(request, [&](ScratchCards& cards) {
        const int index = request.body["Index"].integer();
        return claimRow(request.role, entryWith(cards.ScratchPrize, &ScratchCards::Win::Index, index));
    });
}

/// A new card, on which all can be won again. What was won with the old one isn't lost.
Reply reset(const Request& request) {
    return changeActivity(request, [&](ScratchCards& cards) -> std::optional<EErrorCode> {
        if (cards.resetsLeft() <= 0) return EErrorCode::ExchangedOut;
        if (cards.isUntouched()) return EErrorCode::IllegalRequest;
        const Award price{ECommonAwardType::Diamond, 0, cards.ResetDiamond};
        if (const auto lack = payCosts(request.role, {price})) return lack;
        ++cards.ResetCount;
        std::ranges::fill(cards.ScratchCard, 0);
        std::vector<Award> won;
        // Has to come before the states are set back, or prizes won but not yet claimed would be
        // lost.
        takeWaiting(cards.ScratchPrize, won);
        giveAwards(request.role, won);
        for (ScratchCards::Win& prize : cards.ScratchPrize) prize.State = ClaimState::NotReached;
        return std::nullopt;
    });
}

// New fields are filled with 0, thus covered, and those already scratched stay. Without this an
// empty card would refuse every position.
const auto covered = whenOffered<ScratchCards>(
    [](const Role&, ScratchCards& cards, const Value&) { cards.ScratchCard.resize(ScratchCards::kFields); });
const RegisterActivity<ScratchCards> services{
    {MSG_ID::WS_ActivityGm_ScratchCard_Req, scratch},
    {MSG_ID::WS_ActivityGm_ScratchGetAward_Req, claim},
    {MSG_ID::WS_ActivityGm_ScratchReset_Req, reset},
};

}  // namespace
