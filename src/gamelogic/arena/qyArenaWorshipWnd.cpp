/*
 * Fills the shared worship window with the arena's ranking, where each entry is itself the player
 * record. Opening it sends two requests: the ranking gives the list, and the arena data tells
 * whether the player may still worship. Choosing an entry sends a third for that player's line-up,
 * which refreshFormation draws once the answer is in the rank handler.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/RankMark.h"
#include "gamecore/player/arena/Events.h"
#include "gamecore/player/arena/qyArenaHandler.h"
#include "gamecore/player/chat/Events.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/rank/Events.h"
#include "gamecore/player/rank/qyRankHandler.h"
#include "gamelogic/arena/Openers.h"
#include "gamelogic/arena/WorshipWnd.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/common/showLineUp.h"
#include "gamelogic/rank/RankedPlayer.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/arena/Messages.h"
#include "protocol/chat/Messages.h"
#include "protocol/common/Messages.h"
#include "protocol/rank/Messages.h"

namespace {

enum Text { AlreadyWorshipped = 10114, Rank = 10461, Title = 25000 };

/// The best of the arena.
class qyArenaWorshipWnd : public WorshipWnd {
public:
    void refresh() {
        ask::WS_Rank_Arena_Req(true);
        ask::WS_Arena_GetData_Req();
    }

private:
    void build() override {
        WorshipWnd::build();
        setText("lbTitle", getStringTable(Title));
        setShown("contest", false);
        setShown("btnPast", false);
        on(qyGameEvent::Event_UpdateArenaRankAck, [this] {
            // Chooses before the list is filled, so that onRankAck marks the row just chosen and
            // draws its details.
            if (isShow() && !ranking().empty()) choose(ranking()[0]);
            onRankAck();
        });
        on(qyGameEvent::Event_AreanWorshipFormationAck, [this] { refreshFormation(); });
        // The worship button depends on LikeState, which comes with the arena data and not with
        // the ranking.
        on(qyGameEvent::Event_Update_Arena, [this] { refreshDetail(); });
        onWhileShown({qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected},
                     [] { ask::WS_Arena_GetData_Req(); });
        on(qyGameEvent::Event_ChatFight_Ack, [this] { hide(); });
    }

    const Value& ranking() const override { return g_Self->kRankHandler->ArenaRankList; }
    const Value& playerOf(const Value& entry) const override { return entry; }

    void showRow(Row& row, const Value& entry) override {
        row.part<RankMark>("rank").show(entry["Rank"].integer());
    }
    void showExtras(const Value& entry) override {
        setText("lbRank", formatText(Rank, entry["Rank"]));
        part<RankMark>("chosenRank").show(entry["Rank"].integer());
        refreshFormation();
    }
    /// The last answer may have told of another player.
    void refreshFormation() {
        const PlayerLineUp& told = g_Self->kRankHandler->ArenaFormationInfo;
        // While the chosen player's line-up is still on its way, an empty one is shown instead of
        // the previous player's heroes.
        const bool isChosen = told.PlayerTipsInfo.PlayerId == readAs<PlayerInfo>(chosen()).PlayerId;
        showLineUp(*this, isChosen ? told.HeroList : std::vector<BattleInfo::HeroBase>());
    }

    /// Only a tap opens the player's card.
    void onCell(const Value& entry) override {
        lookAtPlayer(entry["PlayerId"]);
        choose(entry);
    }
    void choose(const Value& entry) {
        const ToldId player = entry["PlayerId"];
        // The player's own entry cannot be chosen: no line-up is asked for and the selection stays
        // where it was.
        if (player == g_Self->getPlayerId()) return;
        ask::WS_Player_BaseFormation_Req(player, false);
        // Names the base method, because the override above calls choose and would recurse without
        // end.
        WorshipWnd::onCell(entry);
    }

    int worshipCount() const override { return ranking().entryWith("Rank", 1)["LikeCount"].integer(); }
    bool mayWorship() const override {
        const auto& standing = g_Self->kArenaHandler->ArenaBaseInfo;
        // Until the standing is known, worship is not offered.
        return standing && standing->LikeState == 0;
    }
    int alreadyWorshipped() const override { return AlreadyWorshipped; }
    void worship(const Value& playerId) override { ask::WS_Arena_Like_Req(playerId); }
    void challenge(const Value& player) override { ask::WS_Common_FightStart_Req(player["PlayerId"], true); }
    void go() override {
        // If the arena is locked, the player is told so and this window stays open.
        if (qyFunHelper::isLockAndTip(EFuncType::Arena)) return;
        hide();
        showArenaWnd();
    }
};

const RegisterWnd<qyArenaWorshipWnd> registered(showArenaWorshipWnd);

}  // namespace
