#include "gamelogic/activity/GmExchangePage.h"

#include "gamebase/widget/Obstacle.h"
#include "gamebase/window/childrenOf.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/common/qyItem.h"

namespace {

constexpr int kTooLittle = 10083;

int limitOf(const Value& offer) { return offer["LimitNum"].integer(); }
int timesLeft(const Value& offer) { return std::max(limitOf(offer) - offer["ExchangeNum"].integer(), 0); }

}  // namespace

void GmExchangePage::show() {
    showHead(words_);
    showAbove();
    list().fill(activity()[offers_].items(), [this](Row& row, const Value& offer) { showRow(row, offer); });
}

void GmExchangePage::showRow(Row& row, const Value& offer) {
    const bool isLimited = limitOf(offer) != 0, isUsedUp = isLimited && timesLeft(offer) == 0;
    showOffer(row, offer);
    row.setShown("lbLeft", isLimited);
    row.setText("lbLeft", fmt::format("{}/{}", timesLeft(offer), limitOf(offer)));
    row.root().setGrey(isUsedUp);
    row.part<Button>("btnExchange").setEnabled(!isUsedUp);
    onTapUnless(
        row.part<Button>("btnExchange"),
        [this, offer] { return tellIf(timesPayable(offer) < 1, kTooLittle); },
        [this, offer] { exchange(offer); });
}

void GmExchangePage::exchange(const Value& offer) const {
    int times = timesPayable(offer);
    if (limitOf(offer) != 0) times = std::min(times, timesLeft(offer));
    choose(offer, times);
}

int GmExchangePage::timesPayable(const Value& offer) const {
    const auto price = priceOf(offer);
    if (price.empty()) return timesForNothing;
    double times = std::numeric_limits<int>::max();
    for (const Award& cost : price)
        times = std::min(
            times, std::floor(g_Self->kWealthHandler->getOwnedCount(cost) / std::max(cost.awardCount, 1)));
    return static_cast<int>(times);
}

void greyWhatLacks(Node& icons, const std::vector<Award>& price) {
    std::size_t place = 0;
    for (qyItem* icon : childrenOf<qyItem>(icons)) {
        if (place == price.size()) return;
        icon->setGrey(!g_Self->kWealthHandler->canPay(price[place++]));
    }
}
