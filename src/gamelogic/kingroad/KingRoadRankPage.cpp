#include "gamebase/widget/RankMark.h"
#include "gamecore/player/kingroad/qyKingRoadHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/kingroad/KingRoadPages.h"
#include "tables/kingroad/qyKingRoadRankTable.h"

void KingRoadRankPage::refresh() {
    list().fill(g_Self->kKingRoadHandler->KingRoadRankList.items(), [](Row& row, const Value& entry) {
        constexpr int kServersAZone = 10000;
        const Value& player = entry["PlayerBaseInfo"];
        showPlayer(row.root(), player);
        row.setText("lbName", fmt::format("S{}-{}", entry["Serverid"].integer() % kServersAZone,
                                          player["RoleName"].text()));
        row.part<RankMark>("rank").show(entry["Rank"].integer());
        row.setDigits("dgRoadLevel", entry["KingRoadLevel"].text());
        showAwards(row.part("awards"), g_KingRoadRankTable.getAwardByRank(entry["Rank"].integer()));
    });
}
