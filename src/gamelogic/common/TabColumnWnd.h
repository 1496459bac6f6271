#pragma once
#include "gamebase/widget/RedDot.h"
#include "gamebase/window/qyTabWnd.h"

/// A window that has as many tabs as there are offers, in a column that scrolls. Its layout includes the
/// template "column" of common/tab_column.xml. The player sees the offers change when the window opens:
/// `isOutdated` compares those that it was built for.
class TabColumnWnd : public qyTabWnd {
protected:
    using qyTabWnd::qyTabWnd;

    struct Tab {
        std::string title;
        /// Marks the tab while it holds something new.
        std::function<bool()> hasGift;
        /// Without one the tab stays empty.
        std::function<std::unique_ptr<Page>()> makePage;
        /// Says "new" on the tab.
        bool isNew = false;
        /// The tab where something presses most calls first.
        std::function<Urgency()> urgency = nullptr;
    };
    /// In place of `initTab`.
    void buildTabs(const std::vector<Tab>& tabs);
    /// Selects a tab and brings it into sight.
    void goToTab(int tab);

private:
    void markEnd(bool isBehind);
    NodePtr cellFor(const Tab& tab, int number) const;
};
