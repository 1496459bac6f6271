/*
 * Fills a list with ranked players and their scores. The ranks come with the call to refresh,
 * which reads them into entries and has showRanked draw each; nothing is asked of the server here.
 */
#include "base/text/qyLanguage.h"
#include "gamebase/widget/RankMark.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/Ranks.h"

namespace {

constexpr int kScore = 10857;

void showRanked(Row& row, const RankedEntry& entry) {
    row.part<RankMark>("rank").show(entry.RankInfo.Rank);
    // An entry may come without a player's record; its rank and score are shown all the same.
    row.setShown("player", entry.PlayerBaseInfo.told.isRecord());
    showPlayer(row.part("player"), entry.PlayerBaseInfo.told);
    row.setText("lbScore", getStringTable(kScore) + numberText(entry.RankInfo.RankValue));
}

/// Who has won most in the war for the mines.
class qyMineCrossRankWnd : public qyBaseWnd {
public:
    qyMineCrossRankWnd() : qyBaseWnd("mine/ranks") {}
    void refresh(const Value& ranks) { list().fill(readAs<std::vector<RankedEntry>>(ranks), showRanked); }
};

const RegisterWnd<qyMineCrossRankWnd> registered(showMineCrossRankWnd);

}  // namespace
