/*
 * Lists those who hurt the world boss most, each with damage and the award of the place, and below
 * them the player's own rank and damage. All of it comes from the one answer given to refresh;
 * only the awards are looked up in a table.
 */
#include "base/text/AmountText.h"
#include "base/text/formatText.h"
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/RankMark.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/world/Openers.h"
#include "protocol/records/WorldBoss.h"
#include "tables/world/qyWorldBossRankAwardTable.h"

namespace {

std::string damageText(double damage) { return formatText(texts::DamageDealt, amountText(damage)); }

void showPlace(Row& row, const WorldBossRanking::Hunter& hunter) {
    // Rows count from 0, places from 1, so row 0 gets the award of place 1. The order of the list
    // alone decides the place.
    const int place = row.index() + 1;
    row.part<RankMark>("rank").show(place);
    showPlayer(row.part("player"), hunter.PlayerInfo.told);
    row.setText("lbHurt", damageText(hunter.HurtHp));
    showAwards(row.part("awards"), g_WorldBossRankAwardTable.getRankAward(place));
}

/// Who has hurt the world boss most, and what every place will get.
class qyWorldBossRankWnd : public qyBaseWnd {
public:
    qyWorldBossRankWnd() : qyBaseWnd("world/boss_rank") {}

    void refresh(const Value& told) {
        const auto ranking = readAs<WorldBossRanking>(told);
        list().fill(ranking.RankList, showPlace);
        const int own = ranking.SelfRank;
        // A rank of 0 or less means that the player has none; his damage is shown all the same.
        setText("lbRank", getStringTable(texts::OwnRank) +
                              (own > 0 ? std::to_string(own) : getStringTable(texts::Unranked)));
        setText("lbHurt", damageText(ranking.SelfHurtHp));
    }
};

const RegisterWnd<qyWorldBossRankWnd> registered(showWorldBossRank);

}  // namespace
