/*
 * Fills the list of the season's leaders from the ranks the handler holds. It requests nothing
 * itself; the window asks for the ranks when their tab is selected and refreshes the page when
 * they arrive.
 */
#include "gamebase/widget/RankMark.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/serverNumber.h"
#include "gamelogic/kingroad/KingRoadPages.h"
#include "tables/kingroad/qyKingRoadRankTable.h"

void KingRoadRankPage::refresh() {
    const auto& ranks = g_Self->kKingRoadHandler->KingRoadRankList;
    list().fill(ranks, [](Row& row, const KingRoadInfo::Ranked& entry) {
        const Value& player = entry.PlayerBaseInfo;
        showPlayer(row.root(), player);
        row.setText("lbName", nameWithServer(player, entry.Serverid));
        row.part<RankMark>("rank").show(entry.Rank);
        row.setDigits("dgRoadLevel", entry.KingRoadLevel);
        // The awards come from the table by rank, not from the server's entry.
        showAwards(row.part("awards"), g_KingRoadRankTable.getAwardByRank(entry.Rank));
    });
}
