/*
 * Shows the rules of the war on four tabs, each with a page of its own; the three text pages share
 * one class that puts the scroll view back to its top on refresh.
 */
#include "gamebase/window/qyTabWnd.h"
#include "gamelogic/legionwar/EWarRuleTab.h"
#include "gamelogic/legionwar/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

class TextPage : public Page {
public:
    using Page::Page;
    void build() override { part<ScrollView>("scroll").setBounces(false); }
    void refresh() override { part<ScrollView>("scroll").scrollToTop(); }
};

/// How the war between the legions goes, and the rules of its stages.
class qyLegionWarRuleWnd : public qyTabWnd {
public:
    qyLegionWarRuleWnd() : qyTabWnd("legionwar/rules") {}
    // Values below 1 are raised to 1, so an argument of 0 still selects a tab.
    void refresh(EWarRuleTab tab) { selectTab(std::max(static_cast<int>(tab), 1)); }

private:
    void build() override {
        addPage<Page>(EWarRuleTab::Process, "process");
        addPage<TextPage>(EWarRuleTab::Apply, "apply");
        addPage<TextPage>(EWarRuleTab::Fight, "fight");
        addPage<TextPage>(EWarRuleTab::Attack, "attack");
        initTab(EWarRuleTab::Attack);
    }
};

const RegisterWnd<qyLegionWarRuleWnd> registered(showLegionWarRuleWnd);

}  // namespace
