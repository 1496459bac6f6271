/*
 * Sets two owned heroes side by side, shows what each would become if their growth changed hands,
 * and builds the request for it. heroes_ holds template ids, and findOwnedHero looks the heroes up
 * again on each use, so the page keeps no copy that could fall behind. A choice writes one side
 * and redraws both, and objection tells what stands in the way of the pair.
 */
#include "gamecore/player/bag/Events.h"
#include "gamelogic/bag/recycle/InheritancePage.h"
#include "gamelogic/bag/recycle/pages.h"
#include "gamelogic/common/Pedestal.h"
#include "gamelogic/common/qyItem.h"
#include "gamelogic/common/showQuality.h"
#include "gamelogic/hero/Openers.h"
#include "gamelogic/hero/OwnedHero.h"
#include "protocol/bag/Messages.h"
#include "protocol/bag/recycle/Inheritance.h"
#include "protocol/hero/Training.h"

namespace {

enum Text { TwoNeeded = 10167, RaritiesDiffer = 10168, AskToPay = 11140 };

void showSkills(Parts& parts, const std::vector<HeroEntry::Skill>& skills) {
    constexpr std::size_t kIcons = 5;
    // The loop runs over the icons and not the skills, so a hero with three skills hides icons 4
    // and 5 that the last hero may have filled. Skills past the fifth are not drawn.
    for (std::size_t place = 0; place < kIcons; ++place) {
        auto& icon = parts.part<qyItem>(fmt::format("skill.{}", place + 1));
        icon.setVisible(place < skills.size() && skills[place].SkillId > 0);
        // A visible icon has a skill behind it, so the index is within the list here.
        if (icon.isVisible()) icon.refreshSkill(skills[place]);
    }
}

// Puts a whole list into one figure to compare: levels 3, 2 and 1 give 6.
int levelsOf(const std::vector<HeroEntry::Skill>& skills) {
    int levels = 0;
    for (const HeroEntry::Skill& skill : skills) levels += skill.Level;
    return levels;
}

/// Passes one hero's growth on to another of its rarity.
class qyHeroChuangongWnd : public InheritancePage {
public:
    explicit qyHeroChuangongWnd(qyBaseWnd& centre)
        : InheritancePage(centre, {"heroInheritance", qyGameEvent::Event_HeroChuangongSuccess, AskToPay}) {}

private:
    void forgetSides() override { heroes_ = {}; }

    void choose(Side side) override {
        const auto chosen = [this, alive = wnd.weak(), side](int templateId) {
            // The hero may be chosen after this page is gone, and then its members must not be
            // touched.
            if (alive.expired()) return;
            heroes_[side] = templateId;
            showSides();
        };
        selectHeroToInherit(chosen, std::vector{heroes_[Left], heroes_[Right]});
    }

    bool show(Side side, Parts& parts) override {
        const auto hero = findOwnedHero(heroes_[side]);
        auto& figure = parts.part<Pedestal>("figure");
        // Set before the early return, so that a side without a hero loses the figure of the last
        // one.
        figure.avatar().setVisible(hero.has_value());
        if (!hero) return false;
        figure.show(hero->id(), hero->base.isAwake());
        parts.setPicture("spRarity", rarityPicture(aptitudeOf(hero->base)));
        setHeroName(hero->base, parts.part<Label>("lbName"));
        const HeroEntry after = afterwards(side);
        showGrowth(parts, "level", hero->base.Level, after.HeroBaseInfo.Level);
        showGrowth(parts, "training", hero->entry.WashInfo.Level, after.WashInfo.Level);
        showGrowth(parts, "skills", levelsOf(hero->entry.SkillList), levelsOf(after.SkillList));
        showSkills(parts, hero->entry.SkillList);
        return true;
    }

    // Works on copies, so the owned heroes do not change. The hero on this side must exist, as
    // show has checked, and the other is looked up only under isOffered.
    HeroEntry afterwards(Side side) const {
        HeroEntry hero = findOwnedHero(heroes_[side])->entry;
        if (!isOffered()) return hero;
        HeroEntry other = findOwnedHero(heroes_[otherSide(side)])->entry;
        exchangeGrowth(hero, other);
        return hero;
    }

    int objection() const override {
        const auto giver = findOwnedHero(heroes_[Left]), taker = findOwnedHero(heroes_[Right]);
        if (!giver || !taker) return TwoNeeded;
        // Rarity is compared once both heroes are known to exist, and before growth, so an unequal
        // pair hears of its rarity even when it is grown alike.
        if (aptitudeOf(giver->base) != aptitudeOf(taker->base)) return RaritiesDiffer;
        return areGrownAlike(giver->entry, taker->entry) ? kGrownAlike : 0;
    }

    UnsentRequest request() const override {
        return request::WS_Hero_Chuangong(heroes_[Left], heroes_[Right]);
    }

    // An answer counts for this page only if both heroes are still on the sides they were sent
    // from. One whose request names no SrcHero cannot be compared and is let through.
    bool isForChosen(const Value& asked) const override {
        return !asked.has("SrcHero") ||
               (asked["SrcHero"].integer() == heroes_[Left] && asked["DstHero"].integer() == heroes_[Right]);
    }

    // Indexed by Side, the giver on Left and the taker on Right; 0 marks an empty side.
    std::array<int, 2> heroes_{};
};

}  // namespace

std::unique_ptr<Page> createHeroChuangongWnd(qyBaseWnd& centre) {
    return std::make_unique<qyHeroChuangongWnd>(centre);
}
