#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/ScoreOffer.h"
#include "gamelogic/common/firstAward.h"
#include "gamelogic/kingroad/KingRoadPages.h"
#include "tables/kingroad/qyKingRoadWeekScoreTable.h"

namespace {

enum Text { UnlockedAt = 10700, PointsLeft = 10724 };

const qyKingRoadHandler& road() { return *g_Self->kKingRoadHandler; }

void showExchange(Row& row, const Value& entry) {
    const int grid = entry["Index"].integer();
    const auto& exchange = g_KingRoadWeekScoreTable.getOrEmpty(grid);
    const Award award = firstAward(exchange.award);
    const bool isOpen = road().KingRoadAwardInfo["KingLevel"].integer() >= exchange.unlockLv;
    showScoreOffer(row, {.award = award,
                         .price = exchange.score,
                         .limit = exchange.numLimit,
                         .made = entry["ExchangeCount"].integer(),
                         .points = road().KingRoadExchangeInfo["LeftScore"].integer(),
                         .lock = isOpen ? "" : formatText(UnlockedAt, exchange.unlockLv),
                         .isWaiting = [grid] { return road().hasKingRoadExchangeGiftByIndex(grid); },
                         .isReminded = road().isReminded(grid),
                         .remind = [grid](bool reminded) { road().setReminded(grid, reminded); },
                         .choose =
                             [entry, award](int most) {
                                 showItemBatchWnd(EBatchType::E_KINGROAD, entry, most, {}, toValue(award));
                             }});
}

}  // namespace

void KingRoadScorePage::refresh() {
    const Value& exchanges = road().KingRoadExchangeInfo;
    if (!exchanges.isRecord()) return;
    setText("lbLessScore", getStringTable(PointsLeft) + exchanges["LeftScore"].text());
    setText("lbScoreLevel", levelText(road().KingRoadAwardInfo["KingLevel"].integer()));
    list().fill(exchanges["ExchangeList"].items(), showExchange);
}
