/*
 * Draws the page on which an owned hero gains a star, and sends the request for it. The record's
 * startMax divides the page: below it the next step, the price and the button are shown, and at it
 * a hint takes their place, joined from rarity S upwards by the button to the temple. The tap
 * handlers test the hero again before they ask for anything, and leave its data as it is.
 */
#include "base/text/texts.h"
#include "gamebase/widget/RedDot.h"
#include "gamebase/widget/StarRow.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/bag/qyBagItemHandler.h"
#include "gamecore/player/hero/qyHeroFragHandler.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/city/lockTips.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/hero/GrowthRows.h"
#include "gamelogic/hero/HeroPage.h"
#include "gamelogic/hero/Openers.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"

namespace {

/// Their place among the costs.
constexpr std::size_t kFragments = 1;

/// Raises the hero by a star. One at its highest leads on to the temple.
class qyHeroDetailWnd_Starup : public HeroPage {
public:
    using HeroPage::HeroPage;

private:
    void build() override {
        onTap("btnStarup", [this] { withHero(&qyHeroDetailWnd_Starup::onStarUpgrade); });
        onTap("btnZhuling", [this] { withHero(&qyHeroDetailWnd_Starup::onZhuling); });
        onTap("btnUniversal", [this] { showUniversalFragWnd(templateId()); });
    }

    void show(const OwnedHero& hero) override {
        const HeroEntry::Base& base = hero.base;
        const bool canRise = base.Star < hero.record.startMax;
        part<StarRow>("starsCurr").show(base.Star, base.isAwake());
        part<StarRow>("starsNext").show(base.Star + 1, base.isAwake());
        // The quality stays the same on both sides, so the difference is what the star alone
        // brings. With startMax 5, a hero at 4 is compared with itself at 5, and one at 5 has no
        // second growth.
        showGrowth(*this, getHeroGrow(base, base.Star, base.Quality),
                   canRise ? std::optional(getHeroGrow(base, base.Star + 1, base.Quality)) : std::nullopt);
        for (const auto* name : {"nextStep", "costs", "btnStarup"}) setShown(name, canRise);
        setShown("lbMaxHint", !canRise);
        setShown("btnZhuling", !canRise && hero.record.rarity >= ERarityType::S);
        // The hero type is cast straight to a temple room, so the two enums have to keep the same
        // numbers.
        const auto room = static_cast<ETempleRoomType>(hero.record.heroType);
        RedDot::on(part("btnZhuling")).setGrowth(g_Self->kHeroFragHandler->getHeroCanTemple(room));
        if (canRise) showPrice(hero);
        showUniversal(hero);
    }

    void showPrice(const OwnedHero& hero) {
        showCosts(part("costs"), starCosts(hero.base), {.leads = false});
        // Slot names count from 1 and the costs from 0, so place 1 is drawn in "cost.2". The
        // handler copies the id, because it runs long after this reference to the hero is gone.
        part<CostSlot>(fmt::format("cost.{}", kFragments + 1)).part<qyItem>("icon").onTap([id = hero.id()] {
            showHeroGetWay(id);
        });
    }

    void showUniversal(const OwnedHero& hero) {
        const int item = g_HeroTable.getUniversalFragIdByHeroId(hero.id());
        const int held = g_Self->kBagItemHandler->getItemCountByTemplateId(item);
        // A hero without a universal item (0) is ruled out first. If the record asks for 30, the
        // node is hidden at 29 held and shown at 30; the icon then gives all that is held.
        const bool canExchange = item > 0 && held >= hero.record.fragment;
        setShown("nodeUniversal", canExchange);
        if (!canExchange) return;
        part<qyItem>("itemUniversal").refreshAward({ECommonAwardType::Item, item, held}, {.name = false});
        part<qyItem>("itemUniversal").onTap([id = hero.id()] { showUniversalFragWnd(id); });
    }

    void onStarUpgrade(const OwnedHero& hero) {
        if (hero.base.Star >= hero.record.startMax) return g_Bubble.bubbleInfo(texts::HighestStar);
        const std::vector<Award> costs = starCosts(hero.base);
        // Fragments are tested alone first, so a lack of them comes up before a lack of anything
        // else. The index is unchecked: starCosts must return at least two entries.
        if (!canPayOrOffer({costs[kFragments]})) return;
        if (canPayOrOffer(costs)) ask::WS_Hero_UpgradeStar_Req(hero.id());
    }

    void onZhuling(const OwnedHero& hero) {
        if (!qyFunHelper::isBuildingLockAndTip(EBuildingType::Home))
            showHeroTempleWnd(static_cast<int>(hero.record.heroType));
    }
};

}  // namespace

std::unique_ptr<Page> createHeroDetailWnd_StarupPanel(qyBaseWnd& window, const int& templateId) {
    return std::make_unique<qyHeroDetailWnd_Starup>(window, "hero/hero_star", templateId);
}
