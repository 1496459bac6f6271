/*
 * Shows a hero's quality beside the next one, with growth and costs, and sends the request to
 * raise it. show works out whether a next quality exists and whether the hero's level allows it,
 * and offers either the button or a line that says what is in the way. The required level comes
 * from levelForStep, both for drawing and for the tap.
 */
#include "base/text/texts.h"
#include "gamebase/widget/qyBubble.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/CostSlot.h"
#include "gamelogic/common/showQuality.h"
#include "gamelogic/hero/GrowthRows.h"
#include "gamelogic/hero/HeroPage.h"
#include "protocol/hero/GrowthRules.h"
#include "protocol/hero/Messages.h"
#include "tables/hero/qyHeroQualityUpgradeTable.h"

namespace {

constexpr int kHighestQuality = 10685, kNeedsLevel = 23013;

// The level needed to leave the present quality is kept in the record of that quality, not of the
// next.
int levelForStep(const OwnedHero& hero) {
    return g_HeroQualityUpgradeTable.getOrEmpty(hero.record.qualityUpId, hero.base.Quality).heroLvl;
}

/// Raises the hero's quality by a level.
class qyHeroDetailWnd_Juexing : public HeroPage {
public:
    using HeroPage::HeroPage;

private:
    void build() override {
        onTap("btnStarup", [this] { withHero(&qyHeroDetailWnd_Juexing::onStarUpgrade); });
    }

    void show(const OwnedHero& hero) override {
        const HeroEntry::Base& base = hero.base;
        const bool canRise = base.Quality < hero.record.qualityMax;
        setHeroName({.TemplateId = hero.id(), .Quality = base.Quality}, part<Label>("currName"));
        setHeroName({.TemplateId = hero.id(), .Quality = base.Quality + 1}, part<Label>("nextName"));
        // At the highest quality there is no next growth and an empty list of costs, so nothing
        // from an earlier hero is left standing.
        showGrowth(*this, getHeroGrow(base, base.Star, base.Quality),
                   canRise ? std::optional(getHeroGrow(base, base.Star, base.Quality + 1)) : std::nullopt);
        setShown("nextStep", canRise);
        showCosts(part("costs"), canRise ? qualityCosts(base) : std::vector<Award>{});

        // Having the level exactly is enough: with 40 required, level 39 shows the limit and level
        // 40 the button. Costs are not part of this.
        const bool isReady = canRise && base.Level >= levelForStep(hero);
        setShown("btnStarup", isReady);
        setShown("lbLimitLevel", !isReady);
        setText("lbLimitLevel", canRise
                                    ? "（" + formatText(texts::OpensAtHeroLevel, levelForStep(hero)) + "）"
                                    : getStringTable(kHighestQuality));
    }

    void onStarUpgrade(const OwnedHero& hero) {
        // Tested again at the tap, with the hero as it is then.
        if (hero.base.Level < levelForStep(hero)) return g_Bubble.bubbleInfo(kNeedsLevel, levelForStep(hero));
        ask::WS_Hero_UpgradeQuality_Req(hero.id());
    }
};

}  // namespace

std::unique_ptr<Page> createHeroDetailJuexingPanel(qyBaseWnd& window, const int& templateId) {
    return std::make_unique<qyHeroDetailWnd_Juexing>(window, "hero/hero_quality", templateId);
}
