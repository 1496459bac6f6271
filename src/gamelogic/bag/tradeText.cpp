#include "gamelogic/bag/tradeText.h"

#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "gamelogic/common/awardsText.h"
#include "protocol/activity/tokenPrice.h"
#include "tables/kingroad/qyKingRoadWeekScoreTable.h"

namespace {

enum Text { Points = 10449, Trade = 23125 };

std::string pointsText(int points) { return getStringTable(Points) + "×" + amountText(points); }

std::vector<Award> oneOfEach(const Value& items) {
    std::vector<Award> all;
    for (const Value& id : items.items()) all.push_back({ECommonAwardType::Item, id.integer(), 1});
    return all;
}

std::string severalText(std::vector<Award> awards, int times) {
    for (Award& award : awards) award.awardCount *= times;
    return awardsText(awards);
}

std::string priceText(EBatchType mode, const Value& offer, int times) {
    switch (mode) {
        case EBatchType::E_JIZI:
            return severalText(oneOfEach(offer["TemplateList"]), times);
        case EBatchType::E_MutualExchange:
            return severalText(readAwards(offer["TemplateList"]), times);
        case EBatchType::E_BUY:
            return severalText({{ECommonAwardType::Diamond, 0, offer["SalePrice"].integer()}}, times);
        case EBatchType::E_GMSEVENDAYS:
            return pointsText(offer["ScoreCost"].integer() * times);
        case EBatchType::E_KINGROAD:
            return pointsText(g_KingRoadWeekScoreTable.getOrEmpty(offer["Index"].integer()).score * times);
        default:
            return awardsText(tokenPrice(offer["TemplateId"].integer(), offer, times));
    }
}

}  // namespace

std::string tradeText(EBatchType mode, const Value& offer, int times, const Value& award) {
    const auto given =
        award.isNothing()
            ? readAwards(offer[mode == EBatchType::E_MutualExchange ? "ExchangeList" : "AwardList"])
            : std::vector{readAward(award)};
    return formatText(Trade, priceText(mode, offer, times), severalText(given, times));
}
