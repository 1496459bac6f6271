/*
 * Searches for an opponent, then counts down to the battle. onSecond() drives both stages, and
 * untilBattle_ tells them apart: empty means that the search still runs. The start events only
 * signal that an answer has come; meet() and later fight() both read the record itself from the
 * handler's matchFightData.
 */
#include "base/text/TimeText.h"
#include "base/text/texts.h"
#include "base/util/qyUtil.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/crossserver/Events.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/crossserver/qyCrossServerHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/combat/qyCombatSystem.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/crossserver/contestant.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/crossserver/Messages.h"
#include "tables/rank/qyOfficeTable.h"

namespace {

using namespace qyGameEvent;

enum Text { BeginsIn = 10384, Found = 10385 };

// Seconds
constexpr int kAskFirstFrom = 3, kAskFirstTo = 5, kAskAgain = 10, kGiveUpAfter = 15;
constexpr int kFaceToFace = 4;

/// Looks for an opponent on all servers, and shows both players before their battle.
class qyCSMatchWnd : public qyBaseWnd {
public:
    qyCSMatchWnd() : qyBaseWnd("crossserver/match") {}

    void refresh(ECSFightType wanted) {
        wanted_ = wanted;
        searched_ = 0;
        // The first request waits for a random moment; a second follows at 10 seconds if nobody
        // has been met by then.
        askFirst_ = qyUtil::random(kAskFirstFrom, kAskFirstTo);
        untilBattle_.reset();
        showAlone(part("searching"));
        showSearchTime();
    }

private:
    void build() override {
        on(Event_CSMatchStart_Ack, [this] { meet(ECSFightType::Match); });
        on(Event_CSDanRaceStart_Ack, [this] { meet(ECSFightType::DanRace); });
        on(Event_CSFightStart_Ack, [this] { hide(); });
        onTap("btnCancel", [this] { hide(); });
    }

    void onSecond() override { untilBattle_ ? awaitBattle() : search(); }

    void showSearchTime() { setText("lbTime", qyUtil::timeLeftText(searched_)); }

    void search() {
        ++searched_;
        showSearchTime();
        if (searched_ == askFirst_ || searched_ == kAskAgain) ask();
        // Through second 15 the search goes on regardless. From second 16 it ends as soon as the
        // request no longer counts as undecided.
        if (searched_ <= kGiveUpAfter || g_WsMsgHandler->isUndecided(request())) return;
        hide();
        g_Bubble.bubbleInfo(texts::NobodyFound);
    }

    // Must name the same message that ask() sends for wanted_, or search() would wait on the wrong
    // request.
    MessageId request() const {
        return wanted_ == ECSFightType::Match ? MSG_ID::WS_CrossServer_MatchFightStart_Req
                                              : MSG_ID::WS_CrossServer_DanRaceFightStart_Req;
    }

    void ask() const {
        if (wanted_ == ECSFightType::Match)
            ask::WS_CrossServer_MatchFightStart_Req();
        else
            ask::WS_CrossServer_DanRaceFightStart_Req(
                g_Self->kCrossServerHandler->detail().SelfBaseInfo.nextRaceFight());
    }

    /// An answer to a search that was given up leads nowhere.
    void meet(ECSFightType found) {
        // The second check drops an answer of the other kind, such as a race found while wanted_
        // is Match.
        if (!isShow() || found != wanted_) return;
        untilBattle_ = kFaceToFace;
        setText("lbCountdown", getStringTable(Found));
        showAlone(part("found"));

        const Contestant self = ownContestant();
        const auto opponent = readAs<Contestant>(g_Self->kCrossServerHandler->matchFightData["RetData"]);
        showContestant(part("self"), self);
        showContestant(part("opponent"), opponent);
        // An office that this client doesn't know looks like the player's own.
        const int office = opponent.PlayerAchieveInfo.value_or(ContestAchievements()).OfficeId;
        // An opponent without achievements is looked up by the OfficeId of a default
        // ContestAchievements. If the player has none either, nothing is replaced.
        if (!g_OfficeTable.getRecord(office) && self.PlayerAchieveInfo)
            showContestOffice(part("opponent"), *self.PlayerAchieveInfo);
    }

    void awaitBattle() {
        // Counts down before showing: from 4 the label reads 3, 2, 1 and 0, and the battle starts
        // in the same second as the 0.
        setText("lbCountdown", formatText(BeginsIn, --*untilBattle_));
        if (*untilBattle_ <= 0) fight();
    }

    void fight() {
        const Value record = g_Self->kCrossServerHandler->matchFightData["RetData"];
        // A record that the combat system doesn't accept closes the window without the event
        // below, so the hall, which hides on that event, stays open.
        if (!g_CombatSystem->accepts(record)) return hide();
        if (wanted_ == ECSFightType::Match)
            g_CombatSystem->startCSMatchBattle(record);
        else
            g_CombatSystem->startCSDanRaceBattle(record);
        // Closes this window too, through the handler set up in build().
        g_GameEventMgr->sendEvent(Event_CSFightStart_Ack);
    }

    ECSFightType wanted_ = ECSFightType::Match;
    int searched_ = 0;
    int askFirst_ = 0;
    /// Once somebody is found.
    std::optional<int> untilBattle_;
};

const RegisterWnd<qyCSMatchWnd> registered(showCSMatchWnd);

}  // namespace
