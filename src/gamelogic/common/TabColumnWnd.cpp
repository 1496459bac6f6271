#include "gamelogic/common/TabColumnWnd.h"

#include "gamebase/widget/edgeArrows.h"
#include "gamebase/widget/qyUIEffect.h"

void TabColumnWnd::buildTabs(const std::vector<Tab>& tabs) {
    auto& column = part<CellList>("tabs");
    for (const Tab& tab : tabs) {
        column.addCell(cellFor(tab, column.cellCount() + 1));
        if (tab.makePage) addPage(column.cellCount(), tab.makePage);
    }
    column.refresh();
    showEdgeArrows(column, part("spBefore"), part("spBehind"));
    initTab(column.cellCount());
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
    part<CellList>("tabs").scrollToCell(std::max(tab - kTabsInSight, 0));
}
