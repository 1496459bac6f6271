/*
 * Lists the player's recent arena fights, newest first. refresh merely asks the server; the list
 * is filled when the record event reports that the handler has taken the answer.
 */
#include "base/text/AmountText.h"
#include "base/text/TimeText.h"
#include "base/text/qyLanguage.h"
#include "gamecore/player/arena/Events.h"
#include "gamecore/player/arena/canShowArenaInfo.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/arena/Messages.h"
#include "protocol/common/Messages.h"
#include "tables/combat/CombatEnums.h"

namespace {

constexpr int kNoChange = 10459;

void showFight(Row& row, const ArenaRecord& fight) {
    const bool isWon = fight.Result == 1;
    // The direction comes from the result, not from the sign: a won fight with a ChangeRank of -5
    // shows the up arrow and 5.
    const int change = std::abs(fight.ChangeRank);
    row.setShown("lbWon", isWon);
    row.setShown("lbLost", !isWon);
    row.setShown("spUp", isWon && change > 0);
    row.setShown("spDown", !isWon && change > 0);
    row.setText("lbChange", change > 0 ? std::to_string(change) : getStringTable(kNoChange));
    showPlayer(row.part("player"), fight.PlayerBaseInfo.told);
    if (!canShowArenaInfo()) row.setText("lbLevel", secretLevelText());
    // A past moment gives negative seconds, hence the minus; a time slightly ahead of the clock
    // counts as 0 seconds ago.
    row.setText("lbTime", qyUtil::getPassTime(std::max(-secondsUntil(fight.RecordTm), 0.0)));
    row.onTap("btnRecord", [uuid = fight.UUID] { ask::WS_Common_RecordInfo_Req(uuid, EBattleType::Arena); });
}

/// The player's last fights in the arena, and the statistics of each.
class qyArenaRecordWnd : public qyBaseWnd {
public:
    qyArenaRecordWnd() : qyBaseWnd("arena/arena_record") {}
    void refresh() { ask::WS_Arena_RecordList_Req(); }

private:
    void build() override {
        on(qyGameEvent::Event_ArenaRecord_Ack, [this] { showFights(); });
    }

    void showFights() {
        // Sorts a copy, so the handler's list keeps its order; fights with the same time stay in
        // the order they were told.
        std::vector fights = g_Self->kArenaHandler->RecordList;
        std::ranges::stable_sort(fights, std::greater(), &ArenaRecord::RecordTm);
        list().fill(fights, showFight);
    }
};

const RegisterWnd<qyArenaRecordWnd> registered(showArenaRecordWnd);

}  // namespace
