/*
 * Fills a list with the soul ranking that the rank handler already holds. It sends no request of
 * its own, so the data should be there before the window opens.
 */
#include "gamebase/widget/RankMark.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/records/Ranks.h"

namespace {

void showRanked(Row& row, const RankedEntry& entry) {
    // The rank is simply the place in the list: row index 0 shows as 1.
    row.part<RankMark>("rank").show(row.index() + 1);
    showPlayer(row.part("player"), entry.PlayerBaseInfo.told);
    row.setDigits("dgValue", entry.RankInfo.RankValue);
}

/// Who has gathered the most souls.
class qyHeroSoulRankWnd : public qyBaseWnd {
public:
    qyHeroSoulRankWnd() : qyBaseWnd("hero/soul_rank") {}
    void refreshDetail() { list().fill(rankedPlayers(g_Self->kRankHandler->HeroSoulRankData), showRanked); }
};

const RegisterWnd<qyHeroSoulRankWnd> registered(showHeroSoulRank);

}  // namespace
