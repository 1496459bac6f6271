/*
 * Lists what points can be exchanged for. refresh() takes the event from the handler, sorts its
 * offers and fills at most four rows. showOffer() turns an offer into the description that
 * showScoreOffer() draws, with handlers that go back to the activity handler or open the batch
 * window.
 */
#include "base/text/qyLanguage.h"
#include "gamecore/player/activity/qyGmActivityHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/activity/SevenDaysPages.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/ScoreOffer.h"
#include "gamelogic/common/firstAward.h"

namespace {

constexpr int kOpensAt = 11731;
constexpr std::size_t kMostOffers = 4;

const qyGmActivityHandler& activities() { return *g_Self->kGmActivityHandler; }

void showOffer(Row& row, const SevenDays::Offer& offer, const SevenDays& event) {
    // The handlers below outlive this call, so they hold copies of the index, the offer and the
    // award rather than references.
    const int index = offer.Index;
    const Award award = firstAward(offer.AwardList);
    // Names the highest level of the table. It is called only while the exchange is closed; an
    // open one gets an empty lock.
    const auto lock = [] { return formatText(kOpensAt, g_SevenDaysLevelTable.maxLevel()); };
    showScoreOffer(row, {.award = award,
                         .price = offer.ScoreCost,
                         .limit = offer.LimitCount,
                         .made = offer.ExchangeCount,
                         .points = event.points(),
                         .lock = event.canExchange() ? "" : lock(),
                         .isWaiting = [index] { return activities().hasScoreExchangeGiftByIndex(index); },
                         .isReminded = activities().isScoreReminded(index),
                         .remind = [index](bool reminded) { activities().setScoreReminded(index, reminded); },
                         .choose =
                             [offer, award, id = event.ActId](int most) {
                                 showItemBatchWnd(EBatchType::E_GMSEVENDAYS, toValue(offer), most, id,
                                                  toValue(award));
                             }});
}

}  // namespace

void SevenDaysScorePage::refresh() {
    const auto event = activities().getSevenDaysInfo();
    if (!event) return;
    setText("lbScore", std::to_string(event->points()));
    // A list of its own, since it is sorted and cut below while *event goes to the rows whole.
    std::vector<SevenDays::Offer> offers = event->ScoreExchangeList;
    std::ranges::sort(offers, {}, &SevenDays::Offer::Index);
    // Follows the sort, so the lowest indexes stay: of 3, 1, 5, 2, 4 the offer 5 falls away.
    // Without min, resize would pad a shorter list with empty offers.
    offers.resize(std::min(offers.size(), kMostOffers));
    list().fill(offers,
                [event = *event](Row& row, const SevenDays::Offer& offer) { showOffer(row, offer, event); });
}
