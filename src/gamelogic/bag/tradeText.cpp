#include "gamelogic/bag/tradeText.h"

#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamelogic/common/awardsText.h"
#include "protocol/records/GmExchange.h"
#include "tables/kingroad/qyKingRoadWeekScoreTable.h"

namespace {

enum Text { Trade = 23125 };

std::string pointsText(int points) { return getStringTable(texts::Points) + "×" + amountText(points); }

std::string severalText(std::vector<Award> awards, int times) {
    for (Award& award : awards) award.awardCount *= times;
    return awardsText(awards);
}

std::string priceText(EBatchType mode, const Value& offer, int times) {
    switch (mode) {
        case EBatchType::E_GMSEVENDAYS:
            return pointsText(offer["ScoreCost"].integer() * times);
        case EBatchType::E_KINGROAD:
            return pointsText(g_KingRoadWeekScoreTable.getOrEmpty(offer["Index"].integer()).score * times);
        default:
            return severalText(readAs<GmExchange::Offer>(offer).price(offer["TemplateId"].integer()), times);
    }
}

}  // namespace

std::string tradeText(EBatchType mode, const Value& offer, int times, const Value& award) {
    const auto given =
        award.isNothing() ? readAs<GmExchange::Offer>(offer).gains() : std::vector{readAward(award)};
    return formatText(Trade, priceText(mode, offer, times), severalText(given, times));
}
