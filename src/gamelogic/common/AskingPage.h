#pragma once
#include "gamebase/window/qyTabWnd.h"

/// A page for which the server is asked whenever its tab is selected. What it told last shows meanwhile.
class AskingPage : public Page {
public:
    using Page::Page;

    void refresh() final {
        ask();
        showTold();
    }
    virtual void showTold() = 0;

protected:
    /// Some are told without being asked.
    virtual void ask() {}
};

/// A window of such pages.
class AskingTabWnd : public qyTabWnd {
protected:
    using qyTabWnd::qyTabWnd;

    /// Shows what that event tells. A tab that isn't selected is refreshed when it is.
    void follow(GameEvent told, Enumeration auto tab) {
        on(told, [this, tab] {
            auto* shown = page<AskingPage>(tab);
            if (shown && shown == shownPage()) shown->showTold();
        });
    }
};
