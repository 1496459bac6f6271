/*
 * Exchanges universal fragments for fragments of a single hero. The counter drives the window: a
 * change redraws cost and gain, and the button prices the same count again before it sends the
 * request. Cost comes from priceOf alone, which reads templateId_, so refresh has to set that
 * first.
 */
#include "gamebase/widget/Counter.h"
#include "gamecore/player/qySelfRole.h"
#include "gamecore/player/qyWealthHandler.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/hero/Messages.h"
#include "tables/hero/qyHeroTable.h"

namespace {

/// Turns universal fragments into those of one hero; the rarer the hero, the more of them each takes.
class qyUniversalFragWnd : public qyBaseWnd {
public:
    qyUniversalFragWnd() : qyBaseWnd("hero/universal_frag") {}

    void refresh(int templateId) {
        templateId_ = templateId;
        const Award each = priceOf(1);
        // With 25 owned and 10 needed for each, the cast below leaves 2. A price of zero counts as
        // none affordable, which avoids dividing by it.
        const double most =
            each.awardCount > 0 ? g_Self->kWealthHandler->getOwnedCount(each) / each.awardCount : 0;
        // The range keeps at least 1 even if the player can't afford it; canPayOrOffer settles
        // that on the tap.
        counter().setRange(1, std::max(static_cast<int>(most), 1));
        counter().setValue(1);
        showExchange();
    }

private:
    void build() override {
        counter().onChange([this] { showExchange(); });
        onTap("btnExchange", [this] { exchange(); });
    }

    Counter& counter() { return part<Counter>("count"); }

    Award priceOf(int count) const {
        return {ECommonAwardType::Item, g_HeroTable.getUniversalFragIdByHeroId(templateId_),
                count * g_HeroTable.getOrEmpty(templateId_).fragment};
    }

    void showExchange() {
        part<CostSlot>("cost").show(priceOf(counter().value()));
        part<qyItem>("gain").refreshAward({ECommonAwardType::HeroFrag, templateId_, counter().value()});
    }

    void exchange() {
        if (canPayOrOffer({priceOf(counter().value())}))
            ask::WS_Hero_UniversalFragExchange_Req(templateId_, counter().value());
    }

    int templateId_ = 0;
};

const RegisterWnd<qyUniversalFragWnd> registered(showUniversalFragWnd);

}  // namespace
