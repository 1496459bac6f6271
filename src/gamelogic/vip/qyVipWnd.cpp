/*
 * Holds the four VIP pages under a header with the player's level and growth. The openers lead to
 * the methods that select a tab, and selecting the privileges also turns to a gift on offer. When
 * diamonds, base info or the daily award change, an event redraws the header and the page that is
 * shown.
 */
#include "base/event/qyGameEvent.h"
#include "base/text/AmountText.h"
#include "base/text/texts.h"
#include "gamebase/widget/RedDot.h"
#include "gamecore/player/gift/qyGiftHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/told.h"
#include "gamecore/player/vip/qyVipHandler.h"
#include "gamecore/player/welfare/Events.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/vip/Openers.h"
#include "gamelogic/vip/VipPages.h"
#include "gamelogic/vip/qyPurpleDiamondItemList.h"
#include "protocol/records/VipInfo.h"

namespace {

// Tabs count from 1, and these numbers are also in the control names "tab3" and "tab4" used in
// build(). kTabs must equal the last tab.
enum Tab { Buy = 1, Purple, Privileges, DailyAwards, kTabs = DailyAwards };
enum Text { UntilNextLevel = 27204, HighestLevel = 27205 };

/// The player's VIP level, and all that money buys.
class qyVipWnd : public qyTabWnd {
public:
    qyVipWnd() : qyTabWnd("vip/vip") {}

    void refresh() {
        const auto growth = told(&VipInfo::VipBaseInfo);
        const int level = g_Self->getVipLevel();
        // With 300 of 1000 gained, 700 are missing and the bar stands at 30 percent. When nothing
        // is missing, the text says that the highest level is reached.
        const double missing = growth.NextTotalExp - growth.Exp;
        setText("lbVip", formatText(texts::VipNumber, level));
        // The lower bound of 1 keeps the division from meeting a total of 0.
        part<Progress>("bar").setPercent(100 * growth.Exp / std::max(growth.NextTotalExp, 1.0));
        setText("lbGrowth", amountText(growth.Exp) + "/" + amountText(growth.NextTotalExp));
        setText("lbNext", missing > 0 ? formatText(UntilNextLevel, amountText(missing), level + 1)
                                      : getStringTable(HighestLevel));
    }

    void showVipBuy() { selectTab(Buy); }
    void showPurpleBuy() { selectTab(Purple); }
    void showVipTequan() { selectTab(Privileges); }
    void showVipGift() { selectTab(DailyAwards); }

private:
    void build() override {
        addPage<VipBuyPage>(Buy);
        addPage<qyPurpleDiamondItemList>(Purple);
        addPage<VipPrivilegePage>(Privileges);
        addPage<VipDailyAwardPage>(DailyAwards);
        // In the chosen tab the button bears it.
        RedDot::on(part("tab3")).setGrowth([this] {
            return currTab() != Privileges && g_Self->kVipHandler->canBuyLevelGift();
        });
        redDot("tab4", [] { return g_Self->kGiftHandler->hasVipDailyGift(); });
        onTap("btnBook", [] { showVipBookWnd(); });
        // Event_Activity_Ack is needed for the daily award, whose answer tells that event and not
        // the diamond one.
        on({qyGameEvent::Event_Update_Diamond, qyGameEvent::Event_Update_BaseInfo,
            qyGameEvent::Event_Activity_Ack},
           [this] { refreshAll(); });
        initTab(kTabs);
    }

    void doSelectTab() override {
        // The pointer is null while another tab is shown. Turning happens here and not in
        // refreshAll(), so an update doesn't take the player away from the level being read.
        if (auto* privileges = shownPage<VipPrivilegePage>()) privileges->turnToOffer();
    }

    void refreshAll() {
        refresh();
        refreshPage();
    }
};

// One window class stands behind all four openers.
const RegisterWnd<qyVipWnd> registered(showVipBuyWnd, showPurpleBuyWnd, showVipTequan, showVipGift);

}  // namespace
