/*
 * Shows the month's award, the daily gift and the surprise award in three windows with one layout.
 * Each refresh reads the season's record and hands title, words, awards and claim state to the
 * shared show. The claim buttons only send a request; what follows comes by events. The month's
 * award then leads on to the season window, and the daily gift opens the surprise while there is
 * one.
 */
#include "base/event/qyGameEvent.h"
#include "gamecore/player/season/Events.h"
#include "gamecore/player/told.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/season/Openers.h"
#include "protocol/records/SeasonInfo.h"
#include "protocol/season/Messages.h"
#include "tables/common/ClaimState.h"
#include "tables/season/SeasonSettings.h"

// The three awards that a season gives by itself.
namespace {

// The ids count up from 27900, so GiftTitle is 27902 and SurpriseWords 27905. An entry put in
// between would shift the texts after it.
enum Text { MonthTitle = 27900, MonthWords, GiftTitle, GiftWords, SurpriseTitle, SurpriseWords };

constexpr int kMeritBadge = 2053901;

// Serves as both the number of badges and the state of the award: 0 means there is nothing to
// take.
int surprise() { return told(&SeasonInfo::DailyBigAward); }
// Takes the field to look at as a member pointer, so one rule serves two awards. Only 1 counts as
// taken; 0 or another value leaves the award waiting.
ClaimState stateOf(int SeasonInfo::* award) {
    return told(award) == 1 ? ClaimState::Taken : ClaimState::Waiting;
}
std::vector<Award> badges(int count) { return {{ECommonAwardType::Item, kMeritBadge, count}}; }

class SeasonAwardWnd : public qyBaseWnd {
public:
    SeasonAwardWnd() : qyBaseWnd("season/award") {}

protected:
    void show(Text title, const std::string& words, const std::vector<Award>& awards, ClaimState state) {
        setText("lbTitle", getStringTable(title));
        setText("lbWords", words);
        showAwards(part("awards"), awards);
        setClaim("btnClaim", state);
    }
};

/// The season greets the player with the month's award, until it is taken.
class qySeasonSubjectWnd : public SeasonAwardWnd {
public:
    void refresh() {
        show(MonthTitle, formatText(MonthWords, told(&SeasonInfo::Season)), m_kSeasonBasetable.monthAward,
             stateOf(&SeasonInfo::MonthAwardState));
    }

private:
    void build() override {
        onTap("btnClaim", [] { ask::WS_Season_MonthAward_Req(); });
        onWhileShown({qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected}, [this] { refresh(); });
        // The answer may come after the player has closed the window. The season window mustn't
        // open by itself then.
        on(qyGameEvent::Event_Season_MonthAward_Ack, [this] {
            if (!isShow()) return;
            hide();
            showSeasonWnd();
        });
    }
};

/// Some badges of merit a day. How many is told when they are there.
class qySeasonGiftWnd : public SeasonAwardWnd {
public:
    void refresh() {
        // The words name both bounds, but the icon shows the upper one: with 3 to 8 badges a day
        // it shows 8.
        const int least = m_kSeasonBasetable.dailyGiftCardMin, most = m_kSeasonBasetable.dailyGiftCardMax;
        show(GiftTitle, formatText(GiftWords, least, most), badges(most),
             stateOf(&SeasonInfo::DailyAwardState));
        if (surprise() > 0) showSeasonBigAwardWnd();
    }

private:
    void build() override {
        onTap("btnClaim", [] { ask::WS_Season_DailyAward_Req(); });
        onWhileShown(
            {qyGameEvent::Event_Update_Season, qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected},
            [this] { refresh(); });
    }
};

/// Many badges, on a lucky day.
class qySeasonBigAwardWnd : public SeasonAwardWnd {
public:
    void refresh() {
        show(SurpriseTitle, formatText(SurpriseWords, surprise()), badges(surprise()),
             surprise() > 0 ? ClaimState::Waiting : ClaimState::Taken);
    }

private:
    void build() override {
        onTap("btnClaim", [] { ask::WS_Season_DailyBigAward_Req(); });
        // The record is told anew for other reasons too, so the window closes only when the count
        // has come down to 0.
        on(qyGameEvent::Event_Update_Season, [this] {
            if (isShow() && surprise() == 0) hide();
        });
    }
};

const RegisterWnd<qySeasonSubjectWnd> subject(showSeasonSubjectWnd);
const RegisterWnd<qySeasonGiftWnd> gift(showSeasonGiftWnd);
const RegisterWnd<qySeasonBigAwardWnd> bigAward(showSeasonBigAwardWnd);

}  // namespace
