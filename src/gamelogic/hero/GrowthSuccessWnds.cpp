#include "base/text/qyLanguage.h"
#include "gamecore/net/AnswerInHand.h"
#include "gamecore/player/hero/qyHeroHandler.h"
#include "gamecore/player/qySelfRole.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/hero/GrowthRows.h"
#include "gamelogic/hero/HeroPortrait.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

constexpr int kQualityRose = 11904, kStarRose = 11908, kAwakened = 23000;

HeroGrowth growthOf(const HeroEntry::Base& hero) { return getHeroGrow(hero, hero.Star, hero.Quality); }

/// Cheers the hero that the answer is about, until the player taps.
class GrowthSuccessWnd : public qyBaseWnd {
public:
    GrowthSuccessWnd() : qyBaseWnd("hero/hero_success") {}

protected:
    /// `risen` is what has gone up by one.
    void cheer(int title, int HeroEntry::Base::* risen) {
        const auto hero = findOwnedHero(askedWith()["TemplateId"].integer());
        if (!hero) return hide();
        HeroEntry::Base before = hero->base;
        --(before.*risen);
        setText("lbTitle", getStringTable(title));
        showPortrait(root(), hero->base);
        showGrowth(*this, growthOf(before), growthOf(hero->base));
        part<Pedestal>("figure").avatar().playWinAnimation();
        playHeroVoice(hero->id());
        layout()->play("appear", root());
    }

private:
    void build() override {
        onTap("btnTouch", [this] { requestClose(CloseReason::Button); });
    }
};

class qyShowHeroStarUpWnd : public GrowthSuccessWnd {
public:
    void refresh(EHeroDetailTab tab) {
        if (tab == EHeroDetailTab::Phase) return cheer(kQualityRose, &HeroEntry::Base::Quality);
        cheer(kStarRose, &HeroEntry::Base::Star);
    }
};

class qyShowHeroAwakeWnd : public GrowthSuccessWnd {
public:
    void refresh() { cheer(kAwakened, &HeroEntry::Base::AwakeLevel); }
};

const RegisterWnd<qyShowHeroStarUpWnd> starUp(showHeroStarUpWnd);
const RegisterWnd<qyShowHeroAwakeWnd> awake(showAwakeSuccessWnd);

}  // namespace
