/*
 * Draws one exchange offer and works out whether and how often the player can take it. While a
 * lock text is set, the row shows it with a plain price; otherwise the price is on the button. The
 * button is greyed by the same `obstacle` that a tap checks, so a grey one answers with a bubble
 * that gives the reason.
 */
#include "gamelogic/common/ScoreOffer.h"

#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/timesLeftText.h"

namespace {

enum Text { LimitReached = 10224 };

// Taking at least 1 as the price keeps a price of 0 from dividing by zero.
int payable(const ScoreOffer& offer) { return offer.points / std::max(offer.price, 1); }

/// What keeps it from being had; 0 for nothing.
int obstacle(const ScoreOffer& offer) {
    if (offer.limit != 0 && offer.made >= offer.limit) return LimitReached;
    return payable(offer) < 1 ? texts::TooFewPoints : 0;
}

void choose(const ScoreOffer& offer) {
    if (const int reason = obstacle(offer)) return g_Bubble.bubbleInfo(reason);
    // With 500 points, a price of 100, a limit of 10 and 7 made, the most is min(5, 3) = 3.
    offer.choose(offer.limit == 0 ? payable(offer) : std::min(payable(offer), offer.limit - offer.made));
}

}  // namespace

void showScoreOffer(Row& row, const ScoreOffer& offer) {
    row.setText("lbName", offer.award.name());
    row.part<qyItem>("icon").refreshAward(offer.award, {.name = false});
    row.setShown("lbLimit", !offer.lock.empty());
    row.setText("lbLimit", offer.lock);
    row.setShown("lbPrice", !offer.lock.empty());
    row.setText("lbPrice", formatText(texts::PriceInPoints, offer.price));
    row.setShown("btnScore", offer.lock.empty());
    row.part<Button>("btnScore").setTitle(formatText(texts::PriceInPoints, offer.price));
    row.part("btnScore").setGrey(obstacle(offer) != 0);
    row.redDot("btnScore", offer.isWaiting);
    // The handler keeps its own copy of the offer, since the caller's may be gone by the time of a
    // tap.
    row.onTap("btnScore", [offer] { choose(offer); });
    row.setShown("lbExchange", offer.limit != 0);
    row.setText("lbExchange", timesLeftText(offer.made, offer.limit));
    auto& reminder = row.part<TickBox>("tkRemind");
    reminder.setTicked(offer.isReminded);
    reminder.onChange([remind = offer.remind, &reminder] { remind(reminder.isTicked()); });
}
