#include "gamebase/window/qyTabWnd.h"

namespace {

std::string buttonOf(int tab) { return fmt::format("tab{}", tab); }

}  // namespace

Page::Page(qyBaseWnd& window, std::string_view layoutTemplate)
    : Page(window, *window.layout(), layoutTemplate) {}

Page::Page(qyBaseWnd& window, const engine::Layout& layout, std::string_view layoutTemplate)
    : Parts(layout.buildTemplate(layoutTemplate, window.part("page").contentSize()),
            std::string(layoutTemplate)),
      wnd(window) {}

void qyTabWnd::initTab(int tabs) {
    tabs_ = tabs;
    currTab_ = 0;
    for (int tab = 1; hasPart(buttonOf(tab)); ++tab) {
        setShown(buttonOf(tab), tab <= tabs);
        onTap(buttonOf(tab), [this, tab] { selectTab(tab); });
    }
    for (int tab = 1; tab <= tabs && currTab_ == 0; ++tab) selectTab(tab);
}

void qyTabWnd::selectTab(int tab) {
    if (tab < 1 || tab > tabs_ || !bopen(tab)) return;
    currTab_ = tab;
    for (int other = 1; other <= tabs_; ++other) part<Button>(buttonOf(other)).setSelected(other == tab);
    showPage(tab);
    doSelectTab();
}

void qyTabWnd::showPage(int tab) {
    for (const auto& [other, shown] : pages_) shown->root().setVisible(other == tab);
    if (const auto maker = makers_.find(tab); maker != makers_.end() && !pages_.contains(tab)) {
        auto made = maker->second();
        part("page").addChild(made->root().shared_from_this());
        made->build();
        pages_[tab] = std::move(made);
    }
    refreshPage();
}

void qyTabWnd::removePage(int tab) {
    if (const auto old = pages_.extract(tab)) old.mapped()->root().remove();
}

Page* qyTabWnd::findPage(int tab) const {
    const auto found = pages_.find(tab);
    return found == pages_.end() ? nullptr : found->second.get();
}

void qyTabWnd::refreshPage() const {
    if (Page* shown = shownPage()) shown->refresh();
}

void qyTabWnd::onFrame(double seconds) {
    if (Page* shown = shownPage()) shown->onFrame(seconds);
}

void qyTabWnd::onSecond() {
    if (Page* shown = shownPage()) shown->onSecond();
}
