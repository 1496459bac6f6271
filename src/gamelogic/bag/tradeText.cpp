/*
 * Works out what a trade costs and brings when it is made several times, and puts the two into one
 * sentence.
 */
#include "gamelogic/bag/tradeText.h"

#include "base/text/formatText.h"
#include "gamelogic/common/awardsText.h"
#include "protocol/records/GmExchange.h"
#include "tables/common/addAward.h"
#include "tables/kingroad/qyKingRoadWeekScoreTable.h"

namespace {

enum Text { Trade = 23125 };

// Only the count is set; type and id keep their defaults, as points are no item.
std::vector<Award> points(int count) { return {{.awardCount = count}}; }

std::vector<Award> priceOf(EBatchType mode, const Value& offer) {
    switch (mode) {
        case EBatchType::E_GMSEVENDAYS:
            return points(offer["ScoreCost"].integer());
        case EBatchType::E_KINGROAD:
            return points(g_KingRoadWeekScoreTable.getOrEmpty(offer["Index"].integer()).score);
        default:
            return readAs<GmExchange::Offer>(offer).price(offer["TemplateId"].integer());
    }
}

}  // namespace

Deal tradeOf(EBatchType mode, const Value& offer, int times, const Value& award) {
    // An award passed in replaces the offer's own gains; without one they are read from the offer.
    const auto given =
        award.isNothing() ? readAs<GmExchange::Offer>(offer).gains() : std::vector{readAward(award)};
    // Both sides are multiplied alike: 10 points for 2 gems, taken 3 times, make 30 for 6.
    return {timesOver(priceOf(mode, offer), times), timesOver(given, times)};
}

std::string tradeText(const Deal& trade) {
    return formatText(Trade, awardsText(trade.price), awardsText(trade.brings));
}
