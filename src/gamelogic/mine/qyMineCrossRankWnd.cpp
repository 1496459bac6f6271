#include "base/text/qyLanguage.h"
#include "gamebase/widget/RankMark.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/mine/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

constexpr int kScore = 10857;

void showRanked(Row& row, const Value& entry) {
    const Value& place = entry["RankInfo"];
    row.part<RankMark>("rank").show(place["Rank"].integer());
    row.setShown("player", entry["PlayerBaseInfo"].isRecord());
    showPlayer(row.part("player"), entry["PlayerBaseInfo"]);
    row.setText("lbScore", getStringTable(kScore) + place["RankValue"].text());
}

/// Who has won most in the war for the mines.
class qyMineCrossRankWnd : public qyBaseWnd {
public:
    qyMineCrossRankWnd() : qyBaseWnd("mine/ranks") {}
    void refresh(const Value& ranks) { list().fill(ranks.items(), showRanked, false); }
};

const RegisterWnd<qyMineCrossRankWnd> registered(showMineCrossRankWnd);

}  // namespace
