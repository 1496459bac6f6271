/*
 * Shows the text that ruleText finds for a rule's name.
 */
#include "gamelogic/common/Openers.h"
#include "gamelogic/common/ruleText.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// How a feature works, in a text that scrolls.
class qyRuleCommonWnd : public qyBaseWnd {
public:
    qyRuleCommonWnd() : qyBaseWnd("common/rule") {}

    void refreshRuleType(std::string rule) {
        // An unknown rule gives "", and the label then keeps the text it has.
        if (const std::string text = ruleText(rule); !text.empty()) setText("detail", text);
        // Arranged before scrolling, as the new text may differ in height.
        arrange(part("scroll"));
        part<ScrollView>("scroll").scrollToTop();
    }
};

const RegisterWnd<qyRuleCommonWnd> registered(showRuleWnd);

}  // namespace
