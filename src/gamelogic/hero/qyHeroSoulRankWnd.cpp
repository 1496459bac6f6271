#include "gamebase/widget/RankMark.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

void showRanked(Row& row, const Value& entry) {
    row.part<RankMark>("rank").show(row.index() + 1);
    showPlayer(row.part("player"), entry["PlayerBaseInfo"]);
    row.setDigits("dgValue", entry["RankInfo"]["RankValue"].number());
}

/// Who has gathered the most souls.
class qyHeroSoulRankWnd : public qyBaseWnd {
public:
    qyHeroSoulRankWnd() : qyBaseWnd("hero/soul_rank") {}
    void refreshDetail() {
        list().fill(g_Self->kRankHandler->HeroSoulRankData["RankList"].items(), showRanked);
    }
};

const RegisterWnd<qyHeroSoulRankWnd> registered(showHeroSoulRank);

}  // namespace
