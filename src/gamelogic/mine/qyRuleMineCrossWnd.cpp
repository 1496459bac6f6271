#include "gamelogic/mine/Openers.h"
#include "gamelogic/scene/RegisterWnd.h"

namespace {

/// The rules of the war for the mines.
class qyRuleMineCrossWnd : public qyBaseWnd {
public:
    qyRuleMineCrossWnd() : qyBaseWnd("mine/rules") {}
    void refresh() { part<ScrollView>("scroll").scrollToTop(); }
};

const RegisterWnd<qyRuleMineCrossWnd> registered(showRuleMineCrossWnd);

}  // namespace
