/*
 * Lists the awards for each place in the damage ranking straight from the game's table, without
 * asking the server.
 */
#include "base/text/AmountText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "tables/legion/qyLegionBossAwardRankTable.h"

namespace {

void showPlace(Row& row, const qyLegionBossAwardRankRecord& place) {
    // Rows count from 0, so the first record is shown as place 1; the table's records must
    // therefore stand in order of place.
    row.setText("lbPlace", rankText(row.index() + 1));
    showAwards(row.part("awards"), place.rankAward);
}

/// What the places in a boss's damage ranking bring.
class qyLegionBossAwardRankWnd : public qyBaseWnd {
public:
    qyLegionBossAwardRankWnd() : qyBaseWnd("legion/boss_award_rank") {}
    void refresh() { list().fill(g_LegionBossAwardRankTable.records(), showPlace); }
};

const RegisterWnd<qyLegionBossAwardRankWnd> registered(showLegionBossAwardRank);

}  // namespace
