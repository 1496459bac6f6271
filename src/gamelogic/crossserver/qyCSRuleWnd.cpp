/*
 * Shows two rule texts on two tabs. Both use the same page class and differ only in the key that
 * is passed to ruleText().
 */
#include "gamebase/window/qyTabWnd.h"
#include "gamelogic/common/ruleText.h"
#include "gamelogic/crossserver/ECSRuleTab.h"
#include "gamelogic/crossserver/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

class RulePage : public Page {
public:
    RulePage(qyBaseWnd& window, std::string_view rule) : Page(window, "rule"), rule_(rule) {}

    void build() override {
        setText("detail", ruleText(rule_));
        arrange(root());
    }
    // The text is already set by build(); coming back to a page only returns it to the top.
    void refresh() override { part<ScrollView>("scroll").scrollToTop(); }

private:
    // Doesn't own its characters: keys must outlive the page, as the literals in
    // qyCSRuleWnd::build() do.
    std::string_view rule_;
};

/// The rules of the contests between servers, and of their ladder.
class qyCSRuleWnd : public qyTabWnd {
public:
    qyCSRuleWnd() : qyTabWnd("crossserver/cross_server_rule") {}
    // Values below 1 open the first tab.
    void refresh(ECSRuleTab tab) { selectTab(std::max(static_cast<int>(tab), 1)); }

private:
    void build() override {
        addPage<RulePage>(ECSRuleTab::Base, "CrossServer");
        addPage<RulePage>(ECSRuleTab::Ladder, "CrossServerLadder");
        initTab(2);
    }
};

const RegisterWnd<qyCSRuleWnd> registered(showCSRuleWnd);

}  // namespace
