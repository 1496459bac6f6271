#include "gamelogic/activity/GmExchangePage.h"
#include "gamelogic/common/qyItem.h"

namespace {

constexpr int kWords = 14064;

/// Trades things that the player has too many of.
class GmMutualExchangePage : public GmExchangePage {
public:
    GmMutualExchangePage(qyBaseWnd& window, const GmTab& tab)
        : GmExchangePage(window, tab, EBatchType::E_MutualExchange, "trades",
                         &GmExchange::MutualExchangeDetail, kWords) {}

private:
    void showOffer(Row& row, const Offer& trade) override {
        const auto price = activity().priceOf(trade);
        showAwards(row.part("price"), price);
        greyWhatLacks(row.part("price"), price);
        showAwards(row.part("awards"), trade.ExchangeList, {.name = false, .glow = true});
    }
};

const GmPages registered = {{"MutualExchange", gmPage<GmMutualExchangePage>}};

}  // namespace
