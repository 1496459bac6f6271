/*
 * Shows what a hero has gained after a successful step up. The windows differ only in the title
 * and in the field that they name to cheer, which does the rest. The hero is found through the
 * request that was sent, and its earlier state is worked back from the present one. So the hero
 * list must already hold the new values when a window opens.
 */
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
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/hero/qyHeroTable.h"

namespace {

constexpr int kQualityRose = 11904, kStarRose = 11908, kAwakened = 23000, kSkillOpened = 23001;

/// The skill that the hero's quality has just opened; "" for none.
std::string openedSkill(const HeroEntry::Base& hero) {
    // The first skill with a real id whose level equals the quality wins: at quality 3 that is one
    // with skillLvl 3.
    for (const auto& skill : g_HeroTable.getOrEmpty(hero.TemplateId).skills)
        if (skill.skillId > 0 && skill.skillLvl == hero.Quality)
            return g_HeroSkillTable.getOrEmpty(skill.skillId).name.text;
    return {};
}

// Star and quality are passed from the same record, so a copy with one of them lowered gives the
// growth before the step.
HeroGrowth growthOf(const HeroEntry::Base& hero) { return getHeroGrow(hero, hero.Star, hero.Quality); }

/// Cheers the hero that the answer is about, until the player taps.
class GrowthSuccessWnd : public qyBaseWnd {
public:
    GrowthSuccessWnd() : qyBaseWnd("hero/hero_success") {}

protected:
    /// `risen` is what has gone up by one.
    void cheer(int title, int HeroEntry::Base::* risen) {
        const auto hero = findOwnedHero(askedWith()["TemplateId"].integer());
        // Without the hero there is nothing to compare, so the window closes again.
        if (!hero) return hide();
        HeroEntry::Base before = hero->base;
        // Only the copy is lowered. A hero now at star 4 is compared with itself at star 3, all
        // other fields being equal.
        --(before.*risen);
        setText("lbTitle", getStringTable(title));
        // Skills open with quality alone, so a new star or awakening leaves the line hidden.
        const std::string skill = risen == &HeroEntry::Base::Quality ? openedSkill(hero->base) : "";
        setShown("lbSkill", !skill.empty());
        setText("lbSkill", formatText(kSkillOpened, skill));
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
        // Any tab other than Phase is taken as a new star, so a caller with a quality step must
        // pass Phase.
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
