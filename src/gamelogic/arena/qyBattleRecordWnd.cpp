/*
 * Shows battles of several kinds from records handed in by the caller, not from a handler. refresh
 * reads them as BattleRecord values and showBattle fills a row for each; tapping a row asks the
 * server for that battle's statistics by its UUID and kind.
 */
#include "base/text/AmountText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/arena/canShowArenaInfo.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/momentText.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/common/Messages.h"
#include "protocol/records/BattleRecords.h"
#include "tables/combat/CombatEnums.h"

namespace {

constexpr int kStars = 3;

std::string nameOf(EBattleType kind) {
    enum Text { Arena = 10580, CrossServer = 10581, MineWar = 10582 };
    // Relies on the order of EBattleType: kinds after Arena and before MineWar get the CrossServer
    // text, those from MineWar to MineWarCrossServer the MineWar text, and a kind outside the
    // range gets an empty name.
    if (kind < EBattleType::Arena || kind > EBattleType::MineWarCrossServer) return "";
    if (kind == EBattleType::Arena) return getStringTable(Arena);
    return getStringTable(kind < EBattleType::MineWar ? CrossServer : MineWar);
}

void showHeroes(Row& row, const std::vector<BattleStatistics::Fighter>& heroes, bool hidesLevels) {
    row.fillPlaces("hero.", heroes, [hidesLevels](Parts& cell, const BattleStatistics::Fighter& hero) {
        auto& icon = cell.part<qyItem>("icon");
        icon.setNeedTip(false);
        icon.refreshHero(hero.HeroBaseInfo);
        // Set after refreshHero, so that this mark is what remains in place of the hero's level.
        if (hidesLevels) icon.setItemLevel("==");
        cell.setShown("spMvp", hero.IsBest == 1);
    });
}

void showBattle(Row& row, const BattleRecord& battle) {
    // The result doubles as the number of stars: 2 leaves the third star grey, while 0 or less
    // shows the lost picture instead of the stars.
    const int stars = battle.Result;
    const EBattleType kind = battle.BattleType;
    // Levels are hidden in arena battles alone; other kinds show them whatever canShowArenaInfo
    // says.
    const bool hidesLevels = kind == EBattleType::Arena && !canShowArenaInfo();
    row.setPicture("spLost", getLanguageImagePath("balance_lose1.png"));
    row.setShown("spLost", stars <= 0);
    row.setShown("stars", stars > 0);
    for (int star = 1; star <= kStars; ++star) row.part(fmt::format("star.{}", star)).setGrey(star > stars);
    showHeroes(row, battle.EnemyResultList, hidesLevels);
    showPlayer(row.part("player"), battle.EnemyBaseInfo.told);
    if (hidesLevels) row.setText("lbLevel", secretLevelText());
    row.setText("lbKind", nameOf(kind));
    row.setText("lbTime", dayAndTimeText(static_cast<double>(battle.RecordTm)));
    row.onTap([uuid = battle.UUID, kind] { ask::WS_Common_RecordInfo_Req(uuid, kind); });
}

/// The player's last battles against others, of every kind, and the statistics of each.
class qyBattleRecordWnd : public qyBaseWnd {
public:
    qyBattleRecordWnd() : qyBaseWnd("arena/battle_record") {}
    void refresh(const Value& records) {
        list().fill(readAs<std::vector<BattleRecord>>(records), showBattle);
        setShown("spEmpty", records.empty());
    }
};

const RegisterWnd<qyBattleRecordWnd> registered(showBattleRecord);

}  // namespace
