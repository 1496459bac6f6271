#include "base/text/qyLanguage.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/bag/Openers.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/kingroad/KingRoadPages.h"
#include "tables/kingroad/qyKingRoadWeekScoreTable.h"

namespace {

enum Text {
    TooFewPoints = 10094,
    LimitReached = 10224,
    Price = 10395,
    TimesLeft = 10404,
    UnlockedAt = 10700,
    PointsLeft = 10724,
};

const qyKingRoadHandler& road() { return *g_Self->kKingRoadHandler; }

/// How often the player can exchange now.
int timesPayable(const qyKingRoadWeekScoreRecord& exchange, int made) {
    const int payable = road().KingRoadExchangeInfo["LeftScore"].integer() / std::max(exchange.score, 1);
    return exchange.numLimit == 0 ? payable : std::min(payable, exchange.numLimit - made);
}

void choose(const Value& entry, const qyKingRoadWeekScoreRecord& exchange, const Award& award) {
    const int made = entry["ExchangeCount"].integer();
    if (exchange.numLimit != 0 && made >= exchange.numLimit) return g_Bubble.bubbleInfo(LimitReached);
    const int times = timesPayable(exchange, made);
    if (times < 1) return g_Bubble.bubbleInfo(TooFewPoints);
    showItemBatchWnd(EBatchType::E_KINGROAD, entry, times, {}, toValue(award));
}

void showExchange(Row& row, const Value& entry) {
    const int grid = entry["Index"].integer(), made = entry["ExchangeCount"].integer();
    const auto& exchange = g_KingRoadWeekScoreTable.getOrEmpty(grid);
    const Award award = exchange.award.empty() ? Award() : exchange.award.front();
    const bool isOpen = road().KingRoadAwardInfo["KingLevel"].integer() >= exchange.unlockLv;
    row.setText("lbName", award.name());
    row.part<qyItem>("icon").refreshAward(award, {.name = false});
    row.setShown("lbLimit", !isOpen);
    row.setText("lbLimit", formatText(getStringTable(UnlockedAt), exchange.unlockLv));
    row.setShown("btnScore", isOpen);
    row.part<Button>("btnScore").setTitle(formatText(getStringTable(Price), exchange.score));
    row.redDot("btnScore", [grid] { return road().hasKingRoadExchangeGiftByIndex(grid); });
    row.onTap("btnScore", [entry, &exchange, award] { choose(entry, exchange, award); });
    row.setShown("lbExchange", exchange.numLimit != 0);
    row.setText("lbExchange", fmt::format("{}{}/{}", getStringTable(TimesLeft), exchange.numLimit - made,
                                          exchange.numLimit));
    auto& reminder = row.part<TickBox>("tkRemind");
    reminder.setTicked(road().isReminded(grid));
    reminder.onChange([grid, &reminder] { road().setReminded(grid, reminder.isTicked()); });
}

}  // namespace

void KingRoadScorePage::refresh() {
    const Value& exchanges = road().KingRoadExchangeInfo;
    if (!exchanges.isRecord()) return;
    setText("lbLessScore", getStringTable(PointsLeft) + exchanges["LeftScore"].text());
    setText("lbScoreLevel", fmt::format("Lv.{}", road().KingRoadAwardInfo["KingLevel"].integer()));
    list().fill(exchanges["ExchangeList"].items(), showExchange);
}
