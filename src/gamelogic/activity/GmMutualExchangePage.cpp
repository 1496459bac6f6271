#include "gamelogic/activity/GmExchangePage.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/qyItem.h"

namespace {

constexpr int kWords = 14064;
constexpr std::size_t kMostResults = 2;

/// Trades things that the player has too many of.
class GmMutualExchangePage : public GmExchangePage {
public:
    GmMutualExchangePage(qyBaseWnd& window, const GmTab& tab)
        : GmExchangePage(window, tab, "trades", "MutualExchangeDetail", kWords) {}

private:
    std::vector<Award> priceOf(const Value& trade) const override {
        return readAwards(trade["TemplateList"]);
    }

    void showOffer(Row& row, const Value& trade) override {
        auto results = readAwards(trade["ExchangeList"]);
        if (results.size() > kMostResults) results.resize(kMostResults);
        showAwards(row.part("price"), priceOf(trade));
        greyWhatLacks(row.part("price"), priceOf(trade));
        showAwards(row.part("awards"), results, {.name = false, .glow = true});
    }

    void choose(const Value& trade, int times) const override {
        showItemBatchWnd(EBatchType::E_MutualExchange, trade, times, actId().integer());
    }
};

const GmPages registered = {{"MutualExchange", gmPage<GmMutualExchangePage>}};

}  // namespace
