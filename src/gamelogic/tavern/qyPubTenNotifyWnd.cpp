/*
 * Asks whether to pay for ten draws and, on agreement, sends the very request and deal that were
 * shown. A ticked box also records the agreement for these amounts, which lets later draws go out
 * without the question. It closes unanswered when a new day or a reconnection has changed the
 * pool's country.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/formatText.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/role/qySetHandler.h"
#include "gamecore/player/tavern/qyPubHandler.h"
#include "gamelogic/common/awardsText.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/tavern/Openers.h"
#include "protocol/tavern/Messages.h"
#include "tables/tavern/TavernEnums.h"

namespace {

constexpr int kQuestion = 23201;

/// Asks before ten draws, until the player wants no more of it.
class qyPubTenNotifyWnd : public qyBaseWnd {
public:
    qyPubTenNotifyWnd() : qyBaseWnd("tavern/ask_ten") {}

    void refresh(EBarType pool) {
        // Must be set before `countryNow` is called, which reads it.
        pool_ = pool;
        country_ = countryNow();
        draw_ = request::WS_Bar_Draw(pool, 10);
        shown_ = dealOf(draw_);
        setText("lbQuestion", formatText(kQuestion, awardsText(shown_.price)));
        part<TickBox>("tkNoMore")
            .setTicked(g_Self->kSetHandler->isTickedAhead(CONFIG_KEY_SETTING_CHOUKA_NOTIFY));
    }

private:
    void build() override {
        onTap("btnSure", [this] {
            hide();
            if (part<TickBox>("tkNoMore").isTicked())
                g_Self->kSetHandler->agreeForGood(CONFIG_KEY_SETTING_CHOUKA_NOTIFY, amountsIn(shown_.price));
            send(draw_, shown_);
        });
        // It was asked over another country's heroes.
        onWhileShown({qyGameEvent::Event_NewDay, qyGameEvent::Event_Reconnected}, [this] {
            if (countryNow() != country_) hide();
        });
    }

    // A pool that hasn't been told of counts as having the default country, so the comparison also
    // works without the server's state.
    ECountryType countryNow() const { return qyPubHandler::pool(pool_).value_or(BarPool()).Country; }

    EBarType pool_{};
    ECountryType country_{};
    // Kept together with `shown_`, so that the price sent is the price that was asked about.
    UnsentRequest draw_;
    Deal shown_;
};

const RegisterWnd<qyPubTenNotifyWnd> registered(showPubTenNotifyWnd);

}  // namespace
