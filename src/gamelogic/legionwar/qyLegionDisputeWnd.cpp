/*
 * Takes the player from an idle view through a timed search and a short countdown into a battle
 * between two sides of up to three. The one-second tick drives it: a tap starts the search, a
 * randomly drawn second sends the request, and the server's answer comes as an event that begins
 * the countdown. stage_ and seconds_ belong together, as the count runs up while searching and
 * down while face to face. Once an attack is spent, cancelling, refreshing and most ways of
 * closing are held back. The match stays in the dispute handler, where the battle's start reads it
 * again.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "base/util/qyUtil.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/widget/Obstacle.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/GameData.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legionwar/Events.h"
#include "gamecore/player/legionwar/qyLegionDisputeHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/serverNow.h"
#include "gamecore/player/told.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/PlayerCard.h"
#include "gamelogic/common/askWhenOver.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legionwar/Messages.h"
#include "protocol/records/OfficeInfo.h"
#include "tables/legionwar/qyFightResultAwardTable.h"

namespace {

using namespace qyGameEvent;

enum Text {
    AttacksLeft = 10251,
    JoinedLately = 10252,
    NoAttacksLeft = 10253,
    Ranked = 10781,
    Unranked = 10782,
    BeginsIn = 10784,
    TroopsRest = 26406
};

// Seconds
constexpr int kAskFrom = 3, kAskTo = 5, kGiveUpAfter = 10;
constexpr int kFaceToFace = 5;

constexpr int kFighters = 3;
constexpr int kBestGrade = 3;
constexpr std::size_t kAwardsShown = 3;

qyLegionDisputeHandler& dispute() { return *g_Self->kLegionDisputeHandler; }
LegionDisputeBaseInfo base() { return dispute().base(); }

// Goes through a record and readAs, as the players of a match do, so that showSide() can treat
// both alike: it reads the fields and hands told on to showPlayer().
PlayerInfo ownCard() {
    const auto office = told<OfficeInfo>();
    return readAs<PlayerInfo>(Value::record({{"RoleName", g_GameData.BaseInfo.RoleName},
                                             {"HeadId", g_GameData.BaseInfo.HeadId},
                                             {"OfficeQuality", office.OfficeQuality},
                                             {"FV", g_GameData.Formation.FV}}));
}

/// The dispute between legions: how the own one stands, the search for another, and both sides before they
/// fight.
class qyLegionDisputeWnd : public qyBaseWnd {
public:
    qyLegionDisputeWnd() : qyBaseWnd("legionwar/dispute") {}

    /// Ends a search that has cost nothing. Sides that have met stay face to face.
    void refresh() {
        // Several events lead here and can come in the middle of a search. Without this check one
        // of them would enter Idle and drop a match that the server may already have granted.
        if (isSpent()) return;
        enter(Stage::Idle);
        showPeriod();
        showOwnLegion();
    }

private:
    enum class Stage { Idle, Searching, FaceToFace };

    void build() override {
        // A match that got lost with the line shows in the attacks that are left.
        on({Event_Update_LegionDisputeBaseInfo, Event_Reconnected}, [this] { refresh(); });
        on(Event_Update_SelfLegionInfo, [this] { refresh(); });
        on(Event_LegionDispute_Match_Ack, [this] { meet(); });
        // fight() sends this event itself after it has started the battle, and that is what closes
        // the window.
        on(Event_LegionDispute_FightStart_Ack, [this] { hide(); });
        // The same obstacle() fills lbClosed in showPeriod(), so the text on show and the
        // condition on this tap can't drift apart.
        onTapUnless(part<Button>("btnFight"), obstacle, [this] { onFight(); });
        onTap("btnCancel", [this] {
            if (!isSpent()) enter(Stage::Idle);
        });
        onTap("btnRank", [] { ask::WS_LegionDispute_RankList_Req(); });

        std::vector<Award> best = g_FightResultAwardTable.getOrEmpty(kBestGrade).awards();
        // The minimum lets resize only shorten the list: five awards become three, while two stay
        // two instead of being padded with an empty one.
        best.resize(std::min(best.size(), kAwardsShown));
        showAwards(part("awards"), best, {.name = false, .tip = false});
    }

    static bool mayBeMatched() {
        return g_WsMsgHandler->isUndecided(MSG_ID::WS_LegionDispute_FightStart_Req);
    }
    /// Once the server has been asked for an enemy, the attack is spent: it is to be fought, too.
    bool isSpent() const {
        // With askAt_ at 4, a search can be cancelled during seconds 0 to 3. From 4 on it depends
        // on the request: once that is decided without a match, the player is free again although
        // the search still runs.
        return stage_ == Stage::FaceToFace ||
               (stage_ == Stage::Searching && seconds_ >= askAt_ && mayBeMatched());
    }
    void requestClose(CloseReason reason) override {
        if (!isSpent() || reason == CloseReason::Event) qyBaseWnd::requestClose(reason);
    }

    /// Whoever leaves calls off the search or the fight.
    void onHidden() override {
        // Also covers the hide that follows a started battle. The window can be opened again, so
        // neither stage nor count may survive.
        enter(Stage::Idle);
        for (const char* side : {"self", "enemy"}) {
            for (int place = 1; place <= kFighters; ++place)
                fighter(side, place).part<Pedestal>("figure").avatar().free();
        }
    }

    void onSecond() override {
        // Without the base info there are no times to compare with, so the whole tick is skipped,
        // a running search included.
        if (!isTold<LegionDisputeBaseInfo>()) return;
        showPeriod();
        askWhenOver(base().FightEndTm, MSG_ID::WS_LegionDispute_GetDetail_Req);
        if (stage_ == Stage::Searching) search();
        if (stage_ == Stage::FaceToFace) awaitBattle();
    }

    // Sets stage_ before showButtons(), which reads it, and starts the count at 0. A caller that
    // needs another count, as meet() does, has to set it afterwards.
    void enter(Stage stage) {
        stage_ = stage;
        seconds_ = 0;
        setShown("search", stage == Stage::Searching);
        showAlone(part("lbVersus"));
        showButtons();
    }

    // --- how things stand ---------------------------------------------------------------------------------

    void showPeriod() {
        const double untilStart = secondsUntil(base().FightStartTm);
        // The waiting time and the fight panel exclude each other; at exactly 0 seconds the panel
        // is shown.
        setShown("lbTime", untilStart > 0);
        setShown("fight", untilStart <= 0);
        setText("lbTime", getStringTable(BeginsIn) + qyUtil::timeLeftText(untilStart));
        setText("lbAttacks", getStringTable(AttacksLeft) + numberText(base().AttackNum));
        setText("lbClosed", obstacle());
        showButtons();
    }

    void showButtons() {
        for (const char* button : {"btnClose", "btnRank", "btnRule", "btnFight"})
            part<Button>(button).setEnabled(stage_ == Stage::Idle);
        // showPeriod() repeats this with each tick, so the button comes back by itself when the
        // request is decided in mid-search.
        part<Button>("btnCancel").setEnabled(!isSpent());
    }

    /// What keeps the player from an attack, and for how long.
    static std::string obstacle() {
        // The first reason found wins: a new member who has no attacks left reads about the
        // membership. An empty text means that nothing is in the way.
        if (const double left = dispute().secondsAsNewMember(); left > 0)
            return formatText(JoinedLately, qyUtil::timeLeftText(left));
        if (base().AttackNum <= 0) return getStringTable(NoAttacksLeft);
        const double rest = secondsUntil(base().AttackNextTm);
        return rest > 0 ? formatText(TroopsRest, qyUtil::timeLeftText(rest)) : "";
    }

    void showOwnLegion() {
        const auto& own = dispute().selfLegionInfo;
        // The legion's data may not be there yet. The labels then stay as they are until
        // Event_Update_SelfLegionInfo calls refresh() again.
        if (!own) return;
        const int rank = own->Rank;
        setText("lbRank", rank > 0 ? formatText(Ranked, rank) : getStringTable(Unranked));
        setText("lbPrestige", getStringTable(texts::LegionPrestige) + amountText(own->Prestige));
        setText("lbSelf", own->LegionName);
        setText("lbEnemy", "?");
        showSide("self", {ownCard()}, true);
        showSide("enemy", {}, true);
    }

    Parts fighter(std::string_view side, int place) { return Parts(part(fmt::format("{}.{}", side, place))); }

    /// Places that nobody takes are open to others, or gone.
    void showSide(std::string_view side, const std::vector<PlayerInfo>& players, bool isOpen) {
        // With one player, place 1 is filled, while 2 and 3 depend on isOpen: before a match they
        // show as empty, after it they vanish.
        for (int place = 1; place <= kFighters; ++place) {
            const bool isTaken = place <= std::ssize(players);
            Parts shown = fighter(side, place);
            shown.root().setVisible(isTaken || isOpen);
            shown.setShown("player", isTaken);
            shown.setShown("empty", !isTaken);
            qyHeroAvatar& avatar = shown.part<Pedestal>("figure").avatar();
            if (!isTaken) {
                // Going back from a match to the idle view empties places that were taken, and
                // their figures have to go as well.
                avatar.free();
                continue;
            }
            const PlayerInfo& player = players[static_cast<std::size_t>(place - 1)];
            showPlayer(shown.root(), player.told);
            shown.part<Label>("lbName").setColor(qyColor::getItemColor(player.OfficeQuality));
            avatar.refreshAvatar(player.HeadId);
            avatar.setMirrored(side == "self");  // figures are drawn facing left
        }
    }

    // --- from the search to the battle --------------------------------------------------------------------

    void onFight() {
        // Drawn before enter(), whose call to showButtons() already compares seconds_ with askAt_.
        // On the first search askAt_ would otherwise still be 0, and 0 >= 0 would pass for a
        // request already sent.
        askAt_ = qyUtil::random(kAskFrom, kAskTo);
        enter(Stage::Searching);
        setText("lbSearched", "00:00");
    }

    void search() {
        // With askAt_ at 4, ticks 1 to 3 show 00:01 to 00:03, and tick 4 sends the request and
        // leaves the label alone. The test for equality keeps it to one request per search.
        if (++seconds_ == askAt_) {
            ask::WS_LegionDispute_FightStart_Req();
            return showButtons();
        }
        setText("lbSearched", fmt::format("00:{:02}", seconds_));
        // The search ends at tick 11 at the earliest. It goes on for as long as the request is
        // undecided, because a match may still come.
        if (seconds_ <= kGiveUpAfter || mayBeMatched()) return;
        enter(Stage::Idle);
        g_Bubble.bubbleInfo(texts::NobodyFound);
    }

    /// An answer that comes late counts too, as long as the player is still here.
    void meet() {
        if (!isShow()) return;
        enter(Stage::FaceToFace);
        // Has to follow enter(), which sets the count to 0.
        seconds_ = kFaceToFace;
        if (const auto& enemy = dispute().enemyLegionInfo) setText("lbEnemy", enemy->LegionName);
        const Value& record = dispute().legionDispute_FightStartData["BattleInfo"];
        // Without a record the places stay as they were, and fight() leads back to the idle view
        // when the countdown is over.
        if (!record.isTable()) return;
        showSide("self", readAs<std::vector<PlayerInfo>>(record["SelfBaseInfo"]), false);
        showSide("enemy", readAs<std::vector<PlayerInfo>>(record["EnemyBaseInfo"]), false);
    }

    void awaitBattle() {
        // From 5 on, six ticks show 5 down to 0, and the seventh finds seconds_ at -1 and begins
        // the battle.
        if (seconds_ < 0) return fight();
        showAlone(part("dgCountdown"));
        setDigits("dgCountdown", seconds_--);
    }

    void fight() {
        // Comes first because refresh() does nothing while isSpent() holds: the window would be
        // stuck face to face with a match that can't be fought.
        stage_ = Stage::Idle;
        const Value match = dispute().legionDispute_FightStartData;
        if (!match["BattleInfo"].isTable() || !g_CombatSystem->accepts(match)) return refresh();
        g_CombatSystem->startLegionDisputeCombatBattle(match);
        g_GameEventMgr->sendEvent(Event_LegionDispute_FightStart_Ack);
    }

    Stage stage_ = Stage::Idle;
    /// Searched so far, or left until the battle.
    int seconds_ = 0;
    int askAt_ = 0;
};

const RegisterWnd<qyLegionDisputeWnd> registered(showLegionDisputeWnd);

}  // namespace
