#include "base/text/qyLanguage.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/SevenDaysPages.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/ScoreOffer.h"
#include "tables/activity/qySevenDaysLevelTable.h"

namespace {

constexpr int kOpensAt = 11731;
constexpr std::size_t kMostOffers = 4;

const qyGmActivityHandler& activities() { return *g_Self->kGmActivityHandler; }

int points(const Value& event) { return event["TotalScore"].integer() - event["ExchangeScore"].integer(); }

void showOffer(Row& row, const Value& offer, const Value& event) {
    const int top = g_SevenDaysLevelTable.maxLevel(), index = offer["Index"].integer();
    const bool isOpen = event["Level"].integer() >= top && event["ActiveState"].truth();
    const Award award = readAward(offer["AwardList"][0]);
    showScoreOffer(row, {.award = award,
                         .price = offer["ScoreCost"].integer(),
                         .limit = offer["LimitCount"].integer(),
                         .made = offer["ExchangeCount"].integer(),
                         .points = points(event),
                         .lock = isOpen ? "" : formatText(kOpensAt, top),
                         .isWaiting = [index] { return activities().hasScoreExchangeGiftByIndex(index); },
                         .isReminded = activities().isScoreReminded(index),
                         .remind = [index](bool reminded) { activities().setScoreReminded(index, reminded); },
                         .choose =
                             [offer, award, id = event["ActId"]](int most) {
                                 showItemBatchWnd(EBatchType::E_GMSEVENDAYS, offer, most, id, toValue(award));
                             }});
}

}  // namespace

void SevenDaysScorePage::refresh() {
    const Value event = activities().getSevenDaysInfo();
    if (!event.isTable()) return;
    setText("lbScore", std::to_string(points(event)));
    Value::List offers = event["ScoreExchangeList"].items();
    std::ranges::sort(offers, {}, [](const Value& offer) { return offer["Index"].integer(); });
    offers.resize(std::min(offers.size(), kMostOffers));
    list().fill(offers, [event](Row& row, const Value& offer) { showOffer(row, offer, event); });
}
