#pragma once
#include "gamebase/window/RowList.h"
#include "gamebase/window/qyBaseWnd.h"

/// What one tab of a window shows. Built when its tab is first selected.
class Page : public Parts {
public:
    Page(qyBaseWnd& wnd, std::string_view layoutTemplate);
    /// Of a layout other than the window's.
    Page(qyBaseWnd& wnd, const engine::Layout& layout, std::string_view layoutTemplate);
    virtual ~Page() = default;
    /// Binds the controls, once.
    virtual void build() {}
    /// Every time the tab is selected, and whenever the window asks.
    virtual void refresh() {}
    virtual void onFrame(double /*seconds*/) {}
    virtual void onSecond() {}

protected:
    qyBaseWnd& wnd;
};

template <class T>
concept Enumeration = std::is_enum_v<T>;

/// A window whose content is divided into tabs, numbered from 1. The layout's buttons "tab1", "tab2" ...
/// select them; a page added with `addPage` fills the node "page".
class qyTabWnd : public qyBaseWnd {
public:
    using qyBaseWnd::qyBaseWnd;

    /// Shows a tab, also the present one again, unless the window refuses it.
    void selectTab(int tab);
    int currTab() const { return currTab_; }

    // The same for a window that names its tabs: currTab<EBagTab>() == EBagTab::Item.
    void selectTab(Enumeration auto tab) { selectTab(static_cast<int>(tab)); }
    template <Enumeration Tab>
    Tab currTab() const {
        return static_cast<Tab>(currTab_);
    }

protected:
    /// Call it at the end of `build`, and when the tabs have changed: binds as many buttons, hides the others
    /// and selects the lowest tab that is allowed.
    void initTab(int tabs);
    void initTab(Enumeration auto last) { initTab(static_cast<int>(last)); }
    /// The tab is a number or a member of the window's own enumeration. An earlier page of that tab goes.
    template <class P, class... Args>
    void addPage(auto tab, Args... args) {
        addPage(tab, [this, args...] { return std::make_unique<P>(*this, args...); });
    }
    /// The same for a page whose class the window doesn't know.
    void addPage(auto tab, std::function<std::unique_ptr<Page>()> make) {
        removePage(static_cast<int>(tab));
        makers_[static_cast<int>(tab)] = std::move(make);
    }
    /// Whether a tab may be selected; says why not in a toast of its own.
    virtual bool bopen(int /*tab*/) { return true; }
    /// After every selection, with `currTab` set.
    virtual void doSelectTab() {}
    /// Null until the tab has been selected once, and where its page is no P.
    template <class P = Page>
    P* page(auto tab) const {
        return dynamic_cast<P*>(findPage(static_cast<int>(tab)));
    }
    template <class P = Page>
    P* shownPage() const {
        return page<P>(currTab_);
    }
    void refreshPage() const;

    void onFrame(double seconds) override;
    void onSecond() override;

private:
    Page* findPage(int tab) const;
    void showPage(int tab);
    void removePage(int tab);
    std::map<int, std::function<std::unique_ptr<Page>()>> makers_;
    std::map<int, std::unique_ptr<Page>> pages_;
    int tabs_ = 0;
    int currTab_ = 0;
};
