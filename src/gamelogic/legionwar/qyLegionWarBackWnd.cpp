/*
 * Offers two ways to cut short the player's return to the own city: with action power after a
 * question, or with diamonds at once. refresh() shows the price and prepares the paid request, so
 * it has to run before the revive button can be used.
 */
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/player/legionwar/qyLegionWarHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/legionwar/warPoint.h"
#include "gamelogic/net/onTheseTerms.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/legionwar/Messages.h"
#include "tables/legionwar/LegionWarSettings.h"

namespace {

enum Text { NoActionPower = 11662, AskCancel = 11663 };

/// How the return to the own city ends early.
enum Way { ByActionPower = 0, ByDiamonds = 1 };

int revivePrice() { return m_kLegionWarBasetable.reviveDiamond; }

/// The ways out of the return to the own city.
class qyLegionWarBackWnd : public qyBaseWnd {
public:
    qyLegionWarBackWnd() : qyBaseWnd("legionwar/back") {}
    void refresh() {
        part<CostSlot>("price").show({ECommonAwardType::Diamond, 0, revivePrice()});
        revive_ = onTheseTerms(request::WS_LegionWar_CancelBackCity(ByDiamonds));
    }

private:
    void build() override {
        onTap("btnBack", [this] { onBack(); });
        onTap("btnRevive", [this] { onRevive(); });
    }

    void onBack() {
        const WarSelfInfo own = g_Self->kLegionWarHandler->LegionWarDetail.own();
        // The question makes sense only while the player is heading home; at any other time the
        // tap does nothing.
        if (!isHomePoint(own.ToPoint)) return;
        if (own.ActionPower <= 0) return g_Bubble.bubbleInfo(NoActionPower);
        // The answer comes later, so the callback captures nothing and hides the window through
        // its opener instead of through this.
        g_MessageBox.showYesNo(getStringTable(AskCancel), [] {
            ask::WS_LegionWar_CancelBackCity_Req(ByActionPower);
            showLegionWarBackWnd.hide();
        });
    }

    void onRevive() {
        // If the player can't pay, nothing is sent and the window stays open.
        if (!canPayOrOffer(inDiamonds(revivePrice()))) return;
        revive_();
        hide();
    }

    // Empty until the first refresh(); calling it before that would throw.
    std::function<void()> revive_;
};

const RegisterWnd<qyLegionWarBackWnd> registered(showLegionWarBackWnd);

}  // namespace
