/*
 * Shows the arena's main window and what the player may do there. Buttons send requests, the
 * answers are stored in the arena handler, and Event_Update_Arena makes the window redraw from
 * that handler. The own standing has a refresh method of its own, because it is also redrawn when
 * the player's base info changes. Registered along with the window are canChanllenge, for callers
 * outside it, and the terms checked before a reset is sent.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "base/text/texts.h"
#include "battle/ECombatType.h"
#include "gamebase/audio/qyAudioSystem.h"
#include "gamebase/widget/RankMark.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/player/arena/Events.h"
#include "gamecore/player/arena/canShowArenaInfo.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/formation/qyFormation.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyTimeHandler.h"
#include "gamecore/player/result/Events.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/smallIcon.h"
#include "gamelogic/formation/Openers.h"
#include "gamelogic/formation/qyEmbattleWnd.h"
#include "gamelogic/net/onTapSend.h"
#include "gamelogic/net/onceMore.h"
#include "gamelogic/rank/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/scene/qyMainScene.h"
#include "gamelogic/shop/Openers.h"
#include "protocol/arena/Messages.h"
#include "protocol/rank/Messages.h"
#include "tables/arena/qyArenaDailyAwardTable.h"
#include "tables/formation/FormationEnums.h"
#include "tables/rank/RankEnums.h"
#include "tables/shop/ShopEnums.h"

namespace {

enum Text {
    FightsAreLeft = 10109,
    NoResetLeft = 10110,
    NobodyFights = 10112,
    SweepTimes = 11148,
    SettledIn = 11478
};

constexpr std::string_view kEntrySound = "audio/sound/pvp_show.mp3";

const qyArenaHandler& arena() { return *g_Self->kArenaHandler; }

void showOpponent(Parts& cell, const ArenaInfo::Opponent& opponent) {
    const PlayerLineUp& lineUp = opponent.PlayerFormationInfo;
    const int rank = opponent.rank();
    // A smaller number is a better place: seen from rank 50, an opponent at 60 is lower and gets
    // the "lower" part instead of btnFight. While the own standing is unknown, nobody counts as
    // lower.
    const bool isLower = arena().ArenaBaseInfo && arena().ArenaBaseInfo->Rank < rank;
    showPlayer(cell.root(), lineUp.PlayerTipsInfo.told);
    if (!canShowArenaInfo()) cell.setText("lbLevel", secretLevelText());
    cell.part<RankMark>("rank").show(rank);

    cell.setShown("btnFight", !isLower);
    cell.setShown("lower", isLower);
    cell.part<Button>("btnSweep").setTitle(formatText(SweepTimes, arena().GetArenaCanSweepCount()));
    for (const char* button : {"btnFight", "btnSmallFight", "btnSweep"})
        cell.part(button).setGrey(!arena().hasArenaCanFight());
    // The line-up is captured by value, so the tap still has it after PlayerList has been
    // replaced.
    for (const char* button : {"btnFight", "btnSmallFight"})
        cell.onTap(button, [lineUp, isLower] { showTipPlayerWnd(lineUp, EFormationTip::Arena, isLower); });
    cell.onTap("btnSweep", [id = lineUp.PlayerTipsInfo.PlayerId] { ask::WS_Arena_SaoDang_Req(id); });
}

/// The ladder of the server's players: whom to fight, and what the own place is worth every day.
class qyArenaWnd : public qyBaseWnd {
public:
    qyArenaWnd() : qyBaseWnd("arena/arena") {}

    void refresh() {
        refreshTableView();
        refreshCombatInfo();
        refreshRoleInfo();
        // Draws the remaining time at once instead of leaving the label until the next second.
        onSecond();
    }

    /// Tells the player why not.
    bool canChanllenge() const {
        const bool isReady = !g_Self->kFormation->isEmpty();
        const bool hasFights = arena().ArenaCombatInfo && arena().ArenaCombatInfo->left() > 0;
        // An empty formation is reported before missing fights, so with both wrong the bubble
        // shows NobodyFights. Counts not yet told are treated as no fights.
        if (!isReady || !hasFights) g_Bubble.bubbleInfo(isReady ? texts::TooFewFights : NobodyFights);
        return isReady && hasFights;
    }

private:
    void build() override {
        onTap("btnFormation", [] { showFormationWnd(); });
        onTap("btnRecord", [] { showArenaRecordWnd(); });
        onTap("btnRank", [] { ask::WS_Rank_Arena_Req(); });
        onTap("btnFame", [] { showArenaWorshipWnd(); });
        redDot("btnFame", [] { return arena().ArenaBaseInfo && arena().ArenaBaseInfo->LikeState == 0; });
        onTap("btnAward", [] { showRankAwardWnd(ERankAwardType::Arena); });
        onTap("btnShop", [] { showShopWnd(EShopTab::Arena); });
        onTap("btnChange", [] { ask::WS_Arena_GetData_Req(); });
        onTapSend(part<Button>("btnReset"), [] { return request::WS_Arena_Reset(); });
        on(qyGameEvent::Event_Update_Arena, [this] { refresh(); });
        on(qyGameEvent::Event_Update_BaseInfo, [this] { refreshRoleInfo(); });
        // The stored counts and standing may be out of date after a new day or a reconnection, so
        // they are asked for again.
        onWhileShown({qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected},
                     [] { ask::WS_Arena_GetData_Req(); });
        on(qyGameEvent::Event_BalanceOver_Win, [] { celebrateRise(); });
    }

    void onShown() override {
        g_Audio.playSound(kEntrySound);
        // The handler may still hold an older standing; the answer redraws the window through
        // Event_Update_Arena.
        ask::WS_Arena_GetData_Req();
    }

    void onSecond() override {
        setText("lbTime", formatText(SettledIn, g_Self->kTimeHandler->getArenaRefreshLeftTime()));
    }

    void refreshTableView() {
        fillPlaces("player.", arena().PlayerList, [](Parts& cell, const ArenaInfo::Opponent& opponent) {
            // A place whose opponent was not told is hidden and left unfilled.
            cell.root().setVisible(opponent.PlayerFormationInfo.isTold());
            if (cell.root().isVisible()) showOpponent(cell, opponent);
        });
    }

    void refreshCombatInfo() {
        const auto& today = arena().ArenaCombatInfo;
        if (!today) return;
        setText("lbFights", fmt::format("{}/{}", today->left(), today->MaxCombatCount));
    }

    void refreshRoleInfo() {
        const BaseInfo& self = g_GameData.BaseInfo;
        part<PlayerHead>("ownHead").show(self.HeadId, self.HeadBorderId);
        setText("lbOwnLevel", levelText(self.Level));
        const auto& standing = arena().ArenaBaseInfo;
        // Head and level come from the base info, so they are drawn even before the arena standing
        // is known.
        if (!standing) return;
        setDigits("dgRank", standing->Rank);
        const auto* band = g_ArenaDailyAwardTable.getRecord(standing->Rank);
        // A rank outside every band has no daily award, so the award part is hidden.
        setShown("award", band != nullptr);
        if (!band) return;
        showSmallIcon(part<Sprite>("spGift"), band->giftCard);
        setText("lbGift", fmt::format("×{}", band->giftCard.awardCount));
        setText("lbCoins", fmt::format("×{}", band->rankMoney));
    }

    /// The result window has closed, and the way back from the fight has led here.
    static void celebrateRise() {
        // Wins elsewhere may raise the same event, so both the last challenge in the line-up
        // window and the combat system's type must be the arena's.
        const auto* before = g_MainScene->wnd<qyEmbattleWnd>();
        if (!before || before->challenge().battleMode != EMBATTLE_TYPE_ARENA ||
            g_CombatSystem->combatType != COMBAT_TYPE_ARENA)
            return;
        // One window opens per win: a new best rank gets the history window, any other win the
        // rank-up count, even if the rank stayed the same.
        arena().IsBestRank > 0 ? showArenaHistoryBestWnd() : showArenaRankUp();
    }
};

const RegisterWnd<qyArenaWnd> registered(showArenaWnd, canChanllenge);

OnceMore moreFights(const Value&) {
    // Before the counts have been told, a default Combat stands in for them.
    return moreArenaFights(arena().ArenaCombatInfo.value_or(ArenaInfo::Combat()), g_Self->getVipLevel());
}
std::string fightsAtHand(const Value&) {
    const auto& today = arena().ArenaCombatInfo;
    // The text is given while fights are left, and also while the count is still unknown.
    return tellIf(!today || today->left() > 0, FightsAreLeft);
}
const AskFirst terms = {
    {MSG_ID::WS_Arena_Reset_Req, onceMore(moreFights, texts::AskToReset, NoResetLeft, fightsAtHand)}};

}  // namespace
