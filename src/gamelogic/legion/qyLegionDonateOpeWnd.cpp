#include "base/event/qyGameEvent.h"
#include "base/text/qyLanguage.h"
#include "gamebase/widget/qyBubble.h"
#include "gamebase/widget/qyMessageBox.h"
#include "gamecore/net/qyWsMsgHandler.h"
#include "gamecore/player/legion/qyLegionHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/diamonds.h"
#include "gamelogic/legion/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "gamelogic/shop/wares.h"
#include "tables/legion/LegionSettings.h"

namespace {

struct Kind {
    const char* name;
    ECommonAwardType currency;
    bool (*canPay)(double price);
};
constexpr Kind kKinds[] = {{"gold", ECommonAwardType::Gold, hasGoldOrOffer},
                           {"diamond", ECommonAwardType::Diamond, hasDiamondsOrTell}};
constexpr int kNoneLeft = 10232, kLegionIsFull = 11175;

Award costOf(const Kind& kind) { return {kind.currency, 0, m_kLegionBaseCfg.donate.in(kind.currency).cost}; }

bool hasDonationsLeft() { return g_Self->kLegionHandler->info().donationsLeft() > 0; }

/// More donations only bring the player something.
bool isLegionFull() { return g_Self->kLegionHandler->detail().DonateBaseInfo.areEnough(); }

/// Offers to donate gold or diamonds for one of the legion's buildings.
class qyLegionDonateOpeWnd : public qyBaseWnd {
public:
    qyLegionDonateOpeWnd() : qyBaseWnd("legion/donate_choice") {}

    void refresh(ELegionTechType tech) {
        tech_ = tech;
        showKinds();
    }

private:
    void build() override {
        for (const Kind& kind : kKinds)
            part<Button>(buttonOf(kind)).on(ControlEvent::Down, [this, &kind] { onDonate(kind); });
        on(qyGameEvent::Event_LegionDetailAck, [this] { showKinds(); });
        on(qyGameEvent::Event_LegionTickOutAck, [this] { hide(); });
    }

    static std::string buttonOf(const Kind& kind) { return fmt::format("{}.btnDonate", kind.name); }

    void showKinds() {
        for (const Kind& kind : kKinds) {
            const LegionSettings::Donation& terms = m_kLegionBaseCfg.donate.in(kind.currency);
            Parts card(part(kind.name));
            card.setText("lbExp", fmt::format("+{}", terms.exp));
            card.setNumber("lbMoney", terms.legionMoney);
            card.part<CostSlot>("price").show(costOf(kind));
            card.part("btnDonate").setGrey(!hasDonationsLeft());
        }
    }

    void onDonate(const Kind& kind) const {
        if (!hasDonationsLeft()) return g_Bubble.bubbleInfo(kNoneLeft);
        if (!kind.canPay(costOf(kind).awardCount)) return;
        const auto donate = [tech = tech_, type = kind.currency] {
            g_WsMsgHandler->WS_Legion_Donate_Req(tech, type);
        };
        if (isLegionFull()) return g_MessageBox.showYesNo(getStringTable(kLegionIsFull), donate);
        donate();
    }

    ELegionTechType tech_ = ELegionTechType::Legion;
};

const RegisterWnd<qyLegionDonateOpeWnd> registered(showLegionDonateOpe);

}  // namespace
