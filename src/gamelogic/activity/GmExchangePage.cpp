/*
 * Fills the list of an exchange page and decides where a tap on an offer leads. The offers come
 * from the member of the record that offers_ points to, and the derived page paints each one's
 * price and awards through showOffer(). A tap has to pass the period and the price; exchange()
 * then works out how often the offer can be had and opens the chooser for several times or the
 * confirmation for one.
 */
#include "gamelogic/activity/GmExchangePage.h"

#include "base/text/texts.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/window/childrenOf.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/timesLeftText.h"

void GmExchangePage::show() {
    showHead();
    showAbove();
    list().fill(activity().*offers_, [this](Row& row, const Offer& offer) { showRow(row, offer); });
}

void GmExchangePage::showRow(Row& row, const Offer& offer) {
    showOffer(row, offer);
    row.setShown("lbLeft", offer.isLimited());
    row.setText("lbLeft", timesLeftText(offer.ExchangeNum, offer.LimitNum));
    row.root().setGrey(!offer.isLeft());
    row.part<Button>("btnExchange").setEnabled(offer.isLeft());
    // Both lambdas copy the offer, because a refresh replaces the record and with it the list that
    // the reference points into.
    onTapUnless(
        row.part<Button>("btnExchange"),
        [this, offer] {
            const std::string reason = notNow();
            return reason.empty() ? tellIf(timesPayable(offer) < 1, texts::TooFewItems) : reason;
        },
        [this, offer] { exchange(offer); });
}

void GmExchangePage::exchange(const Offer& offer) const {
    int times = std::min(timesPayable(offer), offer.mostAtOnce());
    if (offer.isLimited()) times = std::min(times, offer.timesLeft());
    if (times > 1) return choose(offer, times);
    Value single = toValue(offer);
    single.set("TemplateId", activity().TemplateId);
    showItemBatchConfirmWnd(mode_, single, actId(), 1);
}

void GmExchangePage::choose(const Offer& offer, int times) const {
    showItemBatchWnd(mode_, toValue(offer), times, actId());
}

int GmExchangePage::timesPayable(const Offer& offer) const {
    // The scarcest cost decides: 10 owned at 3 each and 4 owned at 2 each give 3 and 2, so 2
    // times. A cost with a count below 1 is reckoned as 1, which avoids dividing by zero.
    const auto price = activity().priceOf(offer);
    if (price.empty()) return timesForNothing;
    double times = std::numeric_limits<int>::max();
    for (const Award& cost : price)
        times = std::min(
            times, std::floor(g_Self->kWealthHandler->getOwnedCount(cost) / std::max(cost.awardCount, 1)));
    return static_cast<int>(times);
}

void greyWhatLacks(Node& icons, const std::vector<Award>& price) {
    // Icons and costs are paired by position, so the price must be in the order in which the icons
    // were filled. Icons beyond its end stay as they are.
    std::size_t place = 0;
    for (qyItem* icon : childrenOf<qyItem>(icons)) {
        if (place == price.size()) return;
        icon->setGrey(!g_Self->kWealthHandler->canPay(price[place++]));
    }
}
