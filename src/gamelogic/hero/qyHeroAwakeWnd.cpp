/*
 * Compares a hero before and after awakening and sends the request for it. refresh draws both
 * portraits and the costs and remembers the template id, from which the button looks the hero up
 * again.
 */
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/hero/HeroPortrait.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"

namespace {

/// A hero before and after its awakening, and what that takes.
class qyHeroAwakeWnd : public qyBaseWnd {
public:
    qyHeroAwakeWnd() : qyBaseWnd("hero/hero_awake") {}

    void refresh(int templateId) {
        const auto hero = findOwnedHero(templateId);
        if (!hero) return;
        templateId_ = templateId;
        // A copy, so that changing the awake level for the two portraits leaves the player's own
        // entry alone.
        HeroEntry::Base shown = hero->base;
        shown.AwakeLevel = 0;
        showPortrait(part("before"), shown);
        shown.AwakeLevel = 1;
        showPortrait(part("after"), shown);
        showCosts(part("costs"), awakeCosts(hero->base));
    }

private:
    void build() override {
        onTap("btnHeroAwake", [this] { onHeroAwake(); });
    }

    void onHeroAwake() {
        const auto hero = findOwnedHero(templateId_);
        // Costs are worked out anew at the tap, as the player's means may have changed since the
        // drawing. If they can't be paid, the window stays open.
        if (!hero || !canPayOrOffer(awakeCosts(hero->base))) return;
        hide();
        ask::WS_Hero_AwakeUpgrade_Req(templateId_);
    }

    int templateId_ = 0;
};

const RegisterWnd<qyHeroAwakeWnd> registered(showHeroAwakeWnd);

}  // namespace
