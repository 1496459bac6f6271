/*
 * Fills the rows of a page where things are traded for others, with offers taken from
 * MutualExchangeDetail. The base class handles the limits, the taps and the batch windows.
 */
#include "gamelogic/activity/GmExchangePage.h"
#include "gamelogic/common/qyItem.h"

namespace {

enum Text { Title = 14035, Words = 14064 };

/// Trades things that the player has too many of.
class GmMutualExchangePage : public GmExchangePage {
public:
    GmMutualExchangePage(qyBaseWnd& window, const GmTab& tab)
        : GmExchangePage(window, tab, EBatchType::E_MutualExchange, "trades",
                         &GmExchange::MutualExchangeDetail) {}

private:
    void showOffer(Row& row, const Offer& trade) override {
        const auto price = activity().priceOf(trade);
        showAwards(row.part("price"), price);
        // Has to follow showAwards(), which fills the icons that are paired here with the same
        // price by position.
        greyWhatLacks(row.part("price"), price);
        showAwards(row.part("awards"), trade.ExchangeList, {.name = false, .glow = true});
    }
};

const GmPages registered = {gmPage<GmMutualExchangePage>("MutualExchange", Title, Words)};

}  // namespace
