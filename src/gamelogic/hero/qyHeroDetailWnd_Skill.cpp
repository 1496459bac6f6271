/*
 * Holds the skill tab: up to five rows, the points left, and a layer of tips over them. The rows
 * do their own pressing and requests; through two callbacks they ask the tab to open the tips or
 * to show what the points would be after spending. show redraws the rows from the hero and then
 * the points with nothing spent, which also ends a preview.
 */
#include "base/text/qyLanguage.h"
#include "base/text/texts.h"
#include "gamebase/widget/RichLabel.h"
#include "gamelogic/hero/HeroPage.h"
#include "gamelogic/hero/qyHeroDetailWnd_SkillDesc.h"
#include "protocol/hero/GrowthRules.h"
#include "tables/hero/qyHeroSkillTable.h"
#include "tables/role/qyPlayerUpgradeTable.h"

namespace {

constexpr int kPlaces = 5;
constexpr int kEffect = 10344;

/// What a skill does at its level and at the next, over the tab until it is tapped.
class qyHeroDetailWnd_SkillTips : Parts {
public:
    explicit qyHeroDetailWnd_SkillTips(Node& layer) : Parts(layer) {
        onTap("btnAway", [this] { hide(); });
    }

    void refresh(int level, const qyHeroSkillRecord& skill, int index) {
        const auto words = qyHeroSkillTable::getSkillLabel(level, skill);
        // A skill not yet learned, at level 0, and one at MAX_ROLE_LEVEL have no pair of levels to
        // compare, so one text is shown under a plain title.
        const bool canRise = level > 0 && level < MAX_ROLE_LEVEL;
        showSkillHead(*this, skill, index);
        setDigits("lbLevel", level);
        part<RichLabel>("txtDescription").setRichString(words.description);
        part<RichLabel>("txtCurrent").setRichString(words.level);
        part<RichLabel>("txtNext").setRichString(words.nextLevel);
        setText("lbCurrentTitle", getStringTable(canRise ? texts::PresentEffect : kEffect));
        for (const auto* name : {"spriteLevel", "lbNextTitle", "txtNext"}) setShown(name, canRise);
        root().setVisible(true);
    }

    void hide() { root().setVisible(false); }
};

/// The hero's skills, and the points and books that raise them.
class qyHeroDetailWnd_Skill : public HeroPage {
public:
    using HeroPage::HeroPage;

private:
    void build() override {
        for (int index = 1; index <= kPlaces; ++index) {
            // The callbacks hold this; the rows that keep them are owned by skill_ and go with the
            // page.
            const qyHeroDetailWnd_SkillDesc::Tab tab{
                [this, index](int level, const qyHeroSkillRecord& skill) {
                    layerTips_.refresh(level, skill, index);
                },
                [this](int points) { withHero(&qyHeroDetailWnd_Skill::showPointsLeft, points); }};
            skill_.push_back(
                std::make_unique<qyHeroDetailWnd_SkillDesc>(part(fmt::format("skill{}", index)), index, tab));
        }
    }

    void show(const OwnedHero& hero) override {
        for (const auto& row : skill_) row->refresh(hero);
        showPointsLeft(hero, 0);
    }

    // spent is the total of the press, not of its last step. Points are used first and books cover
    // the shortage: with 3 points, 10 to spend and books worth 5, a shortage of 7 takes two books,
    // which leaves 3 + 10 - 10 = 3 points.
    void showPointsLeft(const OwnedHero& hero, int spent) {
        const int own = hero.entry.HeroSubInfo.SkillPoint;
        const int books = skillBooksFor(spent - own);
        setNumber("lbHeroSkillPoint", own + books * pointsOfSkillBook() - spent);
        // What the books still unopened are worth: of four with two used, 10 points in the same
        // example.
        setNumber("lbAddSkillPoint", static_cast<double>(skillBooksHeld() - books) * pointsOfSkillBook());
        // The tips lie over the rows and would hide the change.
        layerTips_.hide();
    }

    std::vector<std::unique_ptr<qyHeroDetailWnd_SkillDesc>> skill_;
    qyHeroDetailWnd_SkillTips layerTips_{part("skillTips")};
};

}  // namespace

std::unique_ptr<Page> createHeroDetailSkillPanel(qyBaseWnd& window, const int& templateId) {
    return std::make_unique<qyHeroDetailWnd_Skill>(window, "hero/hero_skills", templateId);
}
