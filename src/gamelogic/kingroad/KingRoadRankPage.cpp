#include "gamebase/widget/RankMark.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/serverNumber.h"
#include "gamelogic/kingroad/KingRoadPages.h"
#include "tables/kingroad/qyKingRoadRankTable.h"

void KingRoadRankPage::refresh() {
    list().fill(g_Self->kKingRoadHandler->KingRoadRankList.items(), [](Row& row, const Value& entry) {
        const Value& player = entry["PlayerBaseInfo"];
        showPlayer(row.root(), player);
        row.setText("lbName", nameWithServer(player, entry["Serverid"]));
        row.part<RankMark>("rank").show(entry["Rank"].integer());
        row.setDigits("dgRoadLevel", entry["KingRoadLevel"].text());
        showAwards(row.part("awards"), g_KingRoadRankTable.getAwardByRank(entry["Rank"].integer()));
    });
}
