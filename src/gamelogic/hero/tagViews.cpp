/*
 * Draws the two blocks that the tag windows share. Given a fielded count, showTag picks the icon
 * for the step reached and colours the step texts by whether they count; without it, the tag's
 * plain icon is used and the colours are left alone. showCarriers leaves it to the caller's
 * predicate which heads keep their colour.
 */
#include "gamelogic/hero/tagViews.h"

#include "battle/buff/kind/LabelBuffs.h"
#include "gamebase/ui/qyColor.h"
#include "gamebase/window/RowList.h"
#include "tables/combat/qyBuffTable.h"
#include "tables/common/qyIconHelper.h"
#include "tables/hero/qyHeroTagTable.h"

namespace {

using Steps = std::vector<qyHeroTagTable::Step>;

constexpr int kStepLabels = 4;

/// What so many carriers have in battle. Riders must be just as many as a step says; each healer has the step
/// of its own place.
bool counts(int tagId, const Steps& steps, int step, int fielded) {
    // With steps 1, 2 and 3 and two fielded, riders light step 2 alone and healers light steps 1
    // and 2. Other tags light the step whose count getTagCount returns.
    if (tagId == BUFF_TYPE_LABEL_QIBING) return step == fielded;
    if (tagId == BUFF_TYPE_LABEL_YIZHE) return step <= fielded;
    return step == qyHeroTagTable::getTagCount(fielded, steps);
}

void showSteps(Parts& view, int tagId, const Steps& steps, std::optional<int> fielded) {
    // A short text stands in the middle.
    const int first = steps.size() < 3 ? 2 : 1;
    // Two steps take labels 2 and 3, three take 1 to 3. A fifth step would have no label and is
    // not shown.
    for (int line = 1; line <= kStepLabels; ++line) {
        auto& label = view.part<Label>(fmt::format("lbStep.{}", line));
        label.setVisible(line >= first && line - first < std::ssize(steps));
        if (!label.isVisible()) continue;
        const auto& step = steps[static_cast<std::size_t>(line - first)];
        label.setText(step.desc);
        if (!fielded) continue;
        // A step with count 0 beside others is a description and stays white; standing alone, it
        // is coloured like the rest.
        const bool isDescription = step.count == 0 && steps.size() > 1;
        label.setColor(isDescription                                ? FONT_COLOR_WHITE
                       : counts(tagId, steps, step.count, *fielded) ? FONT_COLOR_GREEN
                                                                    : FONT_COLOR_GRAY);
    }
}

}  // namespace

void showTag(Parts& view, int tagId, std::optional<int> fielded) {
    const Steps steps = g_HeroTagTable.getTagListById(tagId);
    std::optional<int> reached;
    if (fielded) reached = qyHeroTagTable::getTagCount(*fielded, steps);
    view.setPicture("spTag", reached ? g_HeroTagTable.getHeroTagIconPath(tagId, *reached)
                                     : g_HeroTagTable.getHeroTagIconPath(tagId));
    view.setText("lbName", g_BuffTable.getOrEmpty(tagId).name.text);
    showSteps(view, tagId, steps, fielded);
}

void showCarriers(Parts& view, const qyHeroTable::List& heroes, std::function<bool(int)> standsOut) {
    // The predicate moves into the list's callback, so it should own the data it reads, as the one
    // from showActiveTag does.
    const auto showHead = [standsOut = std::move(standsOut)](Row& cell, const qyHeroRecord* hero) {
        cell.setPicture("spHead", qyIconHelper::getPlayerHeadIconPath(hero->avatarId));
        cell.setText("lbHero", hero->name.text);
        cell.root().setGrey(!standsOut(hero->id));
    };
    view.list("carriers").fill(heroes, showHead);
    view.list("carriers").scrollTo(0);
}
