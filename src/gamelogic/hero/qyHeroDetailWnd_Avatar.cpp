/*
 * Draws the hero's portrait, level and fight value, and lets the differences in its attributes
 * float up. refreshDetail compares first, against the attributes kept from the last call, and then
 * draws. The changes go to the experience window if that is open, otherwise to this panel, so both
 * need a layerChange with the labels lbChange1 to lbChange3.
 */
#include "gamelogic/hero/qyHeroDetailWnd_Avatar.h"

#include "base/util/qyUtil.h"
#include "gamebase/ui/qyColor.h"
#include "gamecore/player/hero/qyHeroHelper.h"
#include "gamelogic/hero/HeroPortrait.h"
#include "gamelogic/hero/Openers.h"
#include "tables/bag/qyItemTable.h"
#include "tables/hero/HeroAttributes.h"

namespace {

constexpr double kLargestUntoldChange = 5;
constexpr int kChangeLabels = 3;

struct Change {
    EAttrType attribute;
    double by;
};

// A change of exactly 5 is still left out, and so is the kind of attack that the hero does not
// use.
bool isWorthTelling(const Change& change, const qyHeroRecord& record) {
    return change.attribute >= EAttrType::HP && change.attribute != unusedAttackOf(record) &&
           std::abs(change.by) > kLargestUntoldChange;
}

/// The label of that number rises from the origin of its parent.
engine::ActionPtr rise(Label& label, int number, Change change) {
    using namespace engine;
    // Runs only when the label's turn comes, so the change is copied; the label is held by
    // reference and has to outlive the action.
    const auto begin = [&label, change] {
        label.setText(getItemPropStr(change.attribute) + (change.by > 0 ? " +" : "") + numberText(change.by));
        label.setColor(change.by > 0 ? FONT_COLOR_GREEN : FONT_COLOR_RED);
        label.setPosition(0, 0);
    };
    const Vec2 way{0, static_cast<float>(qyUtil::random(60, 80))};
    return sequence(wait(0.15 * number), call(begin), fadeIn(0.125),
                    easeIn(moveBy(1 + 0.2 * number, way), 0.8), fadeOut(0.05));
}

/// The labels take the changes by turns.
void floatChanges(Parts& panel, const std::vector<Change>& changes) {
    panel.setShown("layerChange", true);
    for (int number = 1; number <= kChangeLabels; ++number) {
        auto& label = panel.part<Label>(fmt::format("lbChange{}", number));
        engine::Steps rises;
        // With four changes label 1 shows the first and then the fourth, labels 2 and 3 one each.
        for (int each = number - 1; each < std::ssize(changes); each += kChangeLabels)
            rises.push_back(rise(label, number, changes[each]));
        label.stopActions();
        // Stopping may catch a label halfway up, and one without a change this time would stay
        // visible.
        label.setOpacity(0);
        if (!rises.empty()) label.run(sequence(std::move(rises)));
    }
}

}  // namespace

void qyHeroDetailWnd_Avatar::refreshDetail(const OwnedHero& hero) {
    compairHeroDataChange(hero);
    showTypeAndCountry(*this, hero.record);
    setDigits("bmCombatPower", hero.base.FV);
    showLevel(hero.base.Level);
    showPortrait(root(), hero.base);
}

void qyHeroDetailWnd_Avatar::showLevel(int level) { setDigits("bmLevel", level); }

void qyHeroDetailWnd_Avatar::compairHeroDataChange(const OwnedHero& hero) {
    // Both memories are replaced before the early return, so that the next call compares with this
    // hero even when this one had nothing to compare.
    auto before = std::exchange(lastAttributes_, qyHeroHelper::getHeroAttributeTable(hero.entry));
    if (std::exchange(lastHeroTemplateId_, hero.id()) != hero.id()) return setShown("layerChange", false);

    std::vector<Change> changes;
    for (const auto& [attribute, value] : lastAttributes_) {
        // before is a copy of its own, so [] may add to it: an attribute that was missing counts
        // as 0.
        const Change change{attribute, value - before[attribute]};
        if (isWorthTelling(change, hero.record)) changes.push_back(change);
    }
    if (changes.empty()) return;
    if (showHeroDetailAddExpWnd.isShown())
        floatChanges(*showHeroDetailAddExpWnd.wnd(), changes);  // it darkens this one
    else
        floatChanges(*this, changes);
}
