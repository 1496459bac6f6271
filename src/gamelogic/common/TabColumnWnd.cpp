/*
 * Builds a column of tabs from a list of offers and flags those out of sight that call.
 * `buildTabs` adds a numbered cell for each tab, and a page where the tab can make one, then marks
 * the arrows at both ends and starts the tabs. The order matters: `markEnd` finds the red dots by
 * the names "tab1" onwards, which `cellFor` gives to the buttons.
 */
#include "gamelogic/common/TabColumnWnd.h"

#include "gamebase/widget/edgeArrows.h"
#include "gamebase/widget/qyUIEffect.h"

namespace {

bool isBeyond(const engine::CellList& column, const RedDot& dot, bool isBehind) {
    const Size size = dot.contentSize();
    // The middle of the dot decides; heights grow upwards, so below 0 is past the lower end.
    const float height = column.toLocal(dot.toWorld({size.width / 2, size.height / 2})).y;
    return isBehind ? height < 0 : height > column.contentSize().height;
}

}  // namespace

void TabColumnWnd::buildTabs(const std::vector<Tab>& tabs) {
    auto& column = part<CellList>("tabs");
    for (const Tab& tab : tabs) {
        column.addCell(cellFor(tab, column.cellCount() + 1));
        // The cell is already added, so the count is now this tab's own number.
        if (tab.makePage) addPage(column.cellCount(), tab.makePage);
    }
    column.refresh();
    showEdgeArrows(column, part("spBefore"), part("spBehind"));
    for (const bool isBehind : {false, true}) markEnd(isBehind);
    initTab(column.cellCount());
}

/// Once no tab in sight calls, the arrow does for those beyond.
void TabColumnWnd::markEnd(bool isBehind) {
    const auto& column = part<CellList>("tabs");
    std::vector<const RedDot*> dots;
    for (int tab = 1; tab <= column.cellCount(); ++tab)
        dots.push_back(&RedDot::on(part(fmt::format("tab{}", tab))));
    RedDot& mark = RedDot::on(part(isBehind ? "spBehind" : "spBefore"));
    mark.setPosition(isBehind ? -18.0F : 48.0F, 17);  // to its right: the lower arrow is turned round
    mark.takeTurns("tabs");
    mark.setUrgency([] { return Urgency{Urgency::OnlyNews}; });
    // The dots are captured as pointers, so the cells must live as long as this check is in use.
    mark.setWanted([&column, dots, isBehind] {
        return std::ranges::any_of(
            dots, [&](const RedDot* dot) { return dot->calls() && isBeyond(column, *dot, isBehind); });
    });
}

NodePtr TabColumnWnd::cellFor(const Tab& tab, int number) const {
    NodePtr node = engine::Layout::load("common/tab_column")->buildTemplate("tabCell");
    Parts cell(node, "tabCell");
    auto& button = cell.part<Button>("tab");
    button.setName(fmt::format("tab{}", number));
    button.setTitle(tab.title);
    RedDot::on(button).setWanted(tab.hasGift);
    if (tab.urgency) RedDot::on(button).setUrgency(tab.urgency);
    cell.setShown("new", tab.isNew);
    if (tab.isNew) qyUIEffect::createNotifyTagScaleAction(cell.part("new"));
    return node;
}

void TabColumnWnd::goToTab(int tab) {
    constexpr int kTabsInSight = 6;
    selectTab(tab);
    // Tab 9 scrolls to cell 3, while tabs up to 6 scroll to 0.
    part<CellList>("tabs").scrollToCell(std::max(tab - kTabsInSight, 0));
}
