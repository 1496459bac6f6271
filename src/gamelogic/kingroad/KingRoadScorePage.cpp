/*
 * Shows the player's points and a row for each exchange the server lists. The server's entry gives
 * the index and how often it was made; the table gives award, price, limit and the level that
 * unlocks it.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/ScoreOffer.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/kingroad/KingRoadPages.h"
#include "tables/kingroad/qyKingRoadWeekScoreTable.h"

namespace {

enum Text { UnlockedAt = 10700 };

const qyKingRoadHandler& road() { return *g_Self->kKingRoadHandler; }

// Called through refresh() alone, which has checked that the exchange data is there; the points
// below are read without another check.
void showExchange(Row& row, const KingRoadInfo::Exchange& entry) {
    const int grid = entry.Index;
    const auto& exchange = g_KingRoadWeekScoreTable.getOrEmpty(grid);
    const Award award = firstAward(exchange.award);
    // The unlocking level itself is enough: with unlockLv 20, level 19 shows the lock's text and
    // level 20 leaves it empty.
    const bool isOpen = road().level() >= exchange.unlockLv;
    showScoreOffer(row, {.award = award,
                         .price = exchange.score,
                         .limit = exchange.numLimit,
                         .made = entry.ExchangeCount,
                         .points = road().KingRoadExchangeInfo->LeftScore,
                         .lock = isOpen ? "" : formatText(UnlockedAt, exchange.unlockLv),
                         .isWaiting = [grid] { return road().hasKingRoadExchangeGiftByIndex(grid); },
                         .isReminded = road().isReminded(grid),
                         .remind = [grid](bool reminded) { road().setReminded(grid, reminded); },
                         .choose =
                             [entry, award](int most) {
                                 showItemBatchWnd(EBatchType::E_KINGROAD, toValue(entry), most, {},
                                                  toValue(award));
                             }});
}

}  // namespace

void KingRoadScorePage::refresh() {
    const auto& exchanges = road().KingRoadExchangeInfo;
    if (!exchanges) return;
    setText("lbLessScore", getStringTable(texts::PointsNow) + std::to_string(exchanges->LeftScore));
    setText("lbScoreLevel", levelText(road().level()));
    list().fill(exchanges->ExchangeList, showExchange);
}
